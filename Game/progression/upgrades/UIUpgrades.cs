namespace DuridaRuvir;

public enum eCloseToPanel { Previous, PanelDetails, PanelUpgrades }

/// <summary>
/// What the player saves for: the upgrade tracks, the coaches who work on them, and what is done. Its panels lead to one another and back;
/// each is about one track.
/// </summary>
public sealed partial class UIUpgrades : BaseScreenWithRewardedAd, UpgradesService.Observer
{
    private readonly Stack<UIUpgradesPanel> goBackStack = [];
    private UIUpgradesPanel currPanel = null!;
    /// <summary>Key of the track that the adverts shorten.</summary>
    private string? uKeyUsingRewAd;

    /// <summary>The player's level stands where it would lie.</summary>
    protected override bool TakesBanner => false;

    /// <summary>Opens on the list.</summary>
    public static void LoadAndShow(BaseScreen? scrBack)
    {
        UIUpgrades.instance?.ToList();
        Open<UIUpgrades>(scrBack);
    }

    protected override void Wake()
    {
        (screenName, viewSource) = ("Upgrades", "UpgradeTimeSkip");
        currPanel = uppnUpgrades;
        base.Wake();
    }

    protected override bool SavesOnShow => true;

    public override void Show()
    {
        base.Show();
        uppnUpgrades.HasPaid = false;
        currPanel.Show(currPanel.uKey);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        currPanel.Rest();
    }

    // ---- panels

    public void ShowPanelDetails(string uKey) => ShowPanel(uppnUpgradeDetails, uKey);
    public void ShowPanelFinishNow(string uKey) => ShowPanel(uppnFinishNow, uKey);
    public void ShowPanelAddCoach(string uKey) => ShowPanel(uppnAddCoach, uKey);
    public void ShowPanelAllCoachesBusy(string uKey) => ShowPanel(uppnAllCoachesBusy, uKey);

    private void ShowPanel(UIUpgradesPanel panel, string uKey)
    {
        if (panel == currPanel) return;
        if (!panel.IsPopUp) currPanel.Hide();
        goBackStack.Push(currPanel);
        currPanel = panel;
        panel.Show(uKey);
    }

    /// <param name="paid">The player has what he came for.</param>
    public void HidePanel(eCloseToPanel closeTo, bool paid = false)
    {
        if (goBackStack.Count == 0) return;
        string from = currPanel.uKey;
        currPanel.Hide();
        do currPanel = goBackStack.Pop();
        while (goBackStack.Count > 0 && (closeTo == eCloseToPanel.PanelUpgrades || closeTo == eCloseToPanel.PanelDetails
            && currPanel != uppnUpgradeDetails));
        currPanel.Show(currPanel.uKey);
        if (currPanel == uppnUpgrades) uppnUpgrades.ComeBack(from, paid);
    }

    /// <summary>From a price that its chest cannot hold to the chest.</summary>
    public void LeadTo(Upgradable chest)
    {
        ToList();
        ShowPanelDetails(chest.key);
    }

    private void ToList()
    {
        currPanel.Hide();
        goBackStack.Clear();
        currPanel = uppnUpgrades;
    }

    protected override void OnBack() => OnBtnBack();

    public void OnBtnBack()
    {
        if (goBackStack.Count > 0) HidePanel(eCloseToPanel.Previous);
        else Hide(true);
    }

    public void OnBtnPlusCoach()
    {
        if (CoachesManager.Get()?.MaxCoachesOwned() == false) ShowPanelAddCoach(currPanel.uKey);
        else DialogService.Get().ShowMessge(Loc("Limit Reached"), Loc("msgAtMaxCoaches"), MessageBoxType.OK);
    }

    public void OnBtnCoachTip(Button pressed)
    {
        if (CoachesManager.Get() is { } c)
            UIToolTip.Show(Util.FormatUI(Loc("tipCoachesAvailable"), LocNum(c.TotalCoachesAvailable()), LocNum(c.TotalCoachesOwned())),
                pressed.Node);
    }

    void UpgradesService.Observer.OnUpgradeCompleted(Upgradable u) => currPanel.OnUpgradeCompleted(u);

    // ---- time off a running upgrade, for adverts

    /// <summary>Draws whether the player is offered it: once, when the list is filled.</summary>
    public static bool DrawTimeSkip() => Util.IsEventProbable(AdsService.GetPlTypRewardedAdProb()) && IsRewAdAvailable("UpgradeTimeSkip");

    /// <summary>More than that: work that takes just as long would show the offer for its first second only.</summary>
    public static bool IsLongEnoughForTimeSkip(Upgradable u) =>
        u.GetUpgadeTimeSecsLeft() > AppSettingsService.GetIntVal("UpgradeTimeSkip.MinSecsForActivation", 900, false);

    public static int TimeSkipSecs => AppSettingsService.GetIntVal("UpgradeTimeSkip.Secs", 1800, false);

    public void AdBasedSkipTime(string uKey)
    {
        if (!IsRewAdAvailable("UpgradeTimeSkip"))
        {
            AdsService.ShowAdNotBufferedMessage();
            return;
        }
        uKeyUsingRewAd = uKey;
        hcCostForAd = AppSettingsService.GetIntVal("UpgradeTimeSkip.HCCostForAd", 80, false);
        OnBtnVideo();
    }

    public override AdPromise Promise => new("-" + UtilExt.ConvertSecondsToReadableTime(TimeSkipSecs, bShortStrings: true), "clock");

    protected override void OnGiveAdReward()
    {
        if (uKeyUsingRewAd is null) return;
        base.OnGiveAdReward();
        if (UpgradesService.Get()?.GetUpradable(uKeyUsingRewAd) is { } u) u.SkipTime(TimeSkipSecs);
        uKeyUsingRewAd = null;
        SoundList.PlayTimeSkip();
        currPanel.PopulateUI();
    }
}
