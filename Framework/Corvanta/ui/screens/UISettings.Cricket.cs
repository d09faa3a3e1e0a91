/*
 * Swaps the picture options for a card of cricket options while the installed delegate reports
 * cricket, and answers the presses on that card. UpdateCricket runs at the start of UpdateAllUI,
 * builds the card the first time it finds cricket on, and from then on only shows or hides it. The
 * handlers write to UserSettings and then refresh the whole screen, so the rows hold no state of
 * their own. Layout must have set place and goPicture before the first refresh.
 */
namespace DuridaRuvir;

// Options of the second sport. While it is played they stand in place of those for the picture.
public sealed partial class UISettings
{
    /// <summary>Whether somebody bats.</summary>
    public static Func<bool>? funcIsCricket { get; set; }
    /// <summary>
    /// Without an installed delegate the call yields null, which counts as no cricket.
    /// </summary>
    public static bool IsCricket => funcIsCricket?.Invoke() == true;

    private Node place = null!, goPicture = null!;
    /// <summary>
    /// Null until cricket is first seen, and so also the mark that the rows below do not exist yet.
    /// </summary>
    private Node? goCricket;
    private ChoiceRow? choPlaySpeed, choSwipeSpeed, choUnits, choRunRate;
    private CheckBox? chkReady, chkTillBoundary, chkFPSCheck;

    /// <summary>
    /// When true, the Ready switch shows off and a press changes nothing, but the stored choice in
    /// UserSettings stays as it was.
    /// </summary>
    public static bool GetAppSettingsReadyForceOff(Json? settings = null) =>
        AppSettingsService.GetBoolVal("Settings.ReadyForceOff", false, true, settings);

    private void UpdateCricket()
    {
        bool cricket = IsCricket;
        // Built before the heights are counted in UpdateAllUI, because CardOf adds the new rows to
        // cards.
        if (cricket && goCricket is null) LayOutCricket();
        goPicture.SetActive(!cricket);
        goCricket?.SetActive(cricket);
        if (!cricket) return;
        choPlaySpeed!.Value.textLoc = Loc(UserSettings.PlaySpeed);
        choSwipeSpeed!.Value.textLoc = Loc(UserSettings.SwipeSpeed);
        choUnits!.Value.textLoc = Loc(UserSettings.SpeedUnits == eSpeedUnits.MPH ? "mph" : "kmph");
        choRunRate!.Value.textLoc = Loc(UserSettings.RunRateType);
        chkReady!.SetWithoutNotify(UserSettings.UseReady && !GetAppSettingsReadyForceOff());
        chkTillBoundary!.SetWithoutNotify(UserSettings.TillBoundary);
        chkFPSCheck!.SetWithoutNotify(UserSettings.FPSCheck);
    }

    /// <summary>Only who bats ever needs them.</summary>
    private void LayOutCricket()
    {
        goCricket = new Node("Cricket card");
        // The same 448 as the picture card, since only one of the two is shown at a time.
        var card = CardOf(goCricket, "Cricket", 448);
        choPlaySpeed = card.ChoiceRow("PlaySpeed", "speed", nameof(OnBtnPlaySpeed));
        choSwipeSpeed = card.ChoiceRow("SwipeSpeed", "hand", nameof(OnBtnSwipeSpeed));
        choUnits = card.ChoiceRow("SpeedUnits", "timing", nameof(OnBtnKMPH));
        choRunRate = card.ChoiceRow("RunRate", "stats", nameof(OnBtnRunRate));
        chkReady = card.SwitchRow("Ready", "tick", nameof(OnBtnReady));
        chkTillBoundary = card.SwitchRow("TillBoundary", "flag", nameof(OnBtnTillBoundary));
        chkFPSCheck = card.SwitchRow("FPSCheck", "monitor", nameof(OnBtnFPSCheck));
        goCricket.Parent = place;
        goCricket.LocalPosition = Vector3.Zero;
    }

    private void OnBtnPlaySpeed() => Step(UserSettings.SetNextPlaySpeed);
    private void OnBtnSwipeSpeed() => Step(UserSettings.SetNextSwipeSpeed);
    private void OnBtnKMPH() => Step(UserSettings.SetNextSpeedUnits);
    private void OnBtnRunRate() => Step(UserSettings.SetNextRunRateType);
    private void OnBtnTillBoundary() => Set(UserSettings.TillBoundary = !UserSettings.TillBoundary);
    private void OnBtnFPSCheck() => Set(UserSettings.FPSCheck = !UserSettings.FPSCheck);

    private void OnBtnReady()
    {
        if (GetAppSettingsReadyForceOff()) MessageToast.Show(Loc("Coming Soon"));
        else if (Util.AllTutorialsCompleted()) UserSettings.UseReady = !UserSettings.UseReady;
        else DialogService.Get().ShowMessge(Loc("msgReadyBtnToggleTitle"), Loc("msgReadyBtnToggleBody"), MessageBoxType.OK);
        // Runs after a refused press too, so that the switch shows the stored value again.
        UpdateAllUI();
    }
}
