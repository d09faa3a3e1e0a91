/*
 * Stops play until the player has stamina or leaves for the menu. LoadAndShow opens the screen,
 * Show starts the regeneration and OnHidden stops it, so the two must stay paired. ShowLevels and
 * Lead supply the texts and the focus, and the two buttons hide the screen before they hand
 * control to the match or the menu.
 */
namespace DuridaRuvir;

/// <summary>No kick without stamina: the match waits until some is bought or has come back. While it waits, stamina returns.</summary>
public sealed partial class OutOfStaminaScreen : StaminaBaseScreen
{
    /// <summary>For one kick nobody goes back.</summary>
    private const int KicksWorthIt = 10;

    /// <summary>
    /// Enough for ten kicks: if a kick used 5, that would be 50. Without the service the comparison
    /// with null is false.
    /// </summary>
    private static bool IsRested => EnergyService.Get()?.GetBalance() >= KicksWorthIt * Match.GetStaminaUsedPerStrokeOrBall();

    public static string stackTraceLoadAndShow { get; private set; } = "";

    public static void LoadAndShow(BaseScreen? scrBack)
    {
        // Taken before the screen opens, because Show reports it when two screens collide.
        stackTraceLoadAndShow = Environment.StackTrace;
        Open<OutOfStaminaScreen>(scrBack);
    }

    protected override void Wake()
    {
        (screenName, viewSource) = ("OutOfStaminaScreen", "OutOfStamina");
        base.Wake();
    }

    public override void Show()
    {
        // While the other screen is offering, this one logs both traces and leaves before
        // regeneration, backdrop or base are started.
        if (SaveMeScreen.instance is { IsOffering: true })
        {
            UtilExt.LogDoubleScreenActiveException(SaveMeScreen.stackTraceLoadAndShow, stackTraceLoadAndShow);
            return;
        }
        EnergyService.Get()?.RegenerationSetActive(true);
        base.Show();
        backdrop.Come();
        RateMeService.Get()?.OnEngagementEvent("OutOfStamina");
    }

    protected override bool SavesOnShow => true;

    protected override void OnHidden()
    {
        base.OnHidden();
        backdrop.Go();
        EnergyService.Get()?.RegenerationSetActive(false);
    }

    private void OnBtnResume()
    {
        Hide(false);
        InPlay.Match.StaminaAddedContinueMatch();
        GALogBackScreen();
    }

    private void OnBtnMenu()
    {
        Hide(false);
        GameModeControllerBase.s_OnGoToMenu();
    }

    /// <summary>With stamina for some kicks, going on is the thing to do; with nothing to hear either, the way to the menu.</summary>
    protected override void Lead(Button? offer, bool hasTip)
    {
        // Three cases: rested leads to Continue, otherwise a tip leads to the video, otherwise the
        // menu. The offer is passed on only in the last.
        bool rested = IsRested;
        (rested ? btnContinue : hasTip ? btnVideo : btnMenu).LeadUnpaid(rested || hasTip ? null : offer,
            btnSpendDiamonds, btnSpendDiamondsPercent, btnVideo, btnContinue, btnMenu);
    }

    protected override void ShowLevels(int balance, int capacity, float now, float afterPart, float afterVideo)
    {
        lblTitle.textLoc = Loc(IsRested ? "Stamina" : "Out of stamina");
        lblBalance.Text = LocNum(balance);
        lblCapacity.textLoc = OutOf(balance, capacity);
        (barNow.Value, barFull.Value, barPart.Value, barVideo.Value) = (now, 1, afterPart, afterVideo);
        // One point unlocks Continue, while the title and the focus wait for ten kicks' worth. In
        // between, the title still says "Out of stamina" though the player may go on.
        btnContinue.Interactable = balance > 0;
        icoContinue.Name = balance > 0 ? "icon/play" : "icon/lock";
        goOffers.SetActive(balance < capacity);
    }
}
