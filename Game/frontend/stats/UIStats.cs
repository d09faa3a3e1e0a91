/*
 * Runs the statistics screen: it picks the page for a mode, opens it and prepares it for sharing.
 * LoadAndShow stores the wanted mode before the screen opens, and Show reads it; a press on a tab
 * goes to ShowMode directly. ShowMode looks up the figures, and their type decides which page
 * opens. Sharing hides tabs and buttons, and the next ShowMode brings them back.
 */
namespace DuridaRuvir;

/// <summary>The player's numbers: all of them together, and by mode.</summary>
public sealed partial class UIStats : BaseScreen
{
    /// <summary>
    /// Static because it is set before the screen is opened; ShowMode keeps it up to date, so Show
    /// comes back to the mode last looked at.
    /// </summary>
    private static GameMode s_GameMode;

    private string currStats = "";
    private StatsPage[] Pages => [total, uiPenaltyStrike, uiPenaltySave, uiPenaltyShootout];

    /// <param name="gm">Its page opens first; None for the one of all modes.</param>
    public static void LoadAndShow(BaseScreen? scrBack, GameMode gm)
    {
        s_GameMode = gm;
        Open<UIStats>(scrBack);
    }

    protected override bool TakesBanner => false;

    protected override void Wake()
    {
        screenName = "Stats";
        base.Wake();
    }

    public override void Show()
    {
        base.Show();
        ShowMode(s_GameMode);
        UpdateShareUI();
    }

    private void OnChkGM(Button tab)
    {
        // Pressing again to end the counting does not restart it.
        if (!tab.Node.Need<TabFace>().Selected) ShowMode(ModeTabs.Of(tab));
    }

    private void ShowMode(GameMode gm)
    {
        // Everything goes off first, so neither the early return below nor a page with nothing to
        // show leaves the former page standing.
        foreach (var p in Pages) p.Node.SetActive(false);
        lblNever.Node.SetActive(false);
        var stats = Array.Exists(Modes.All, m => m.Id == gm) ? StatsService.Get()?.GetGMStats(gm) : null;
        // None has no stats of its own and is let through; for any other mode null means it is not
        // in Modes.All or has no figures.
        if (gm != GameMode.None && stats is null)
        {
            Log.Error("Unknown game mode: " + gm);
            return;
        }
        (s_GameMode, currStats) = (gm, gm == GameMode.None ? "Total" : gm.ToString());
        tabs.Node.SetActive(true);
        captureRegionBC.Done();
        tabs.Open(gm);
        // Null can only be None here, because the check above has returned for the rest.
        bool played = stats switch
        {
            null => total.Open(),
            GMStatsPenaltyStrike s => uiPenaltyStrike.Open(s),
            GMStatsPenaltySave s => uiPenaltySave.Open(s),
            GMMatchesStatsBase s => uiPenaltyShootout.Open(s),
            _ => false,
        };
        lblNever.Node.SetActive(!played);
        btnShareFB.Interactable = played;
    }

    private void OnBtnClose() => Hide(true);
    private void OnBtnWagonWheel() => GoTo(() => UIWagonWheel.LoadAndShow(this));

    private void OnBtnShareFB()
    {
        tabs.Node.SetActive(false);
        foreach (var p in Pages) if (p.Node.ActiveSelf) p.LeaveButtonsOut();
        // The page of all modes is titled "Statistics", but its source is still "Total".
        captureRegionBC.Share(this, s_GameMode == GameMode.None ? "Statistics" : currStats, currStats);
    }

    /// <summary>A signed-in player sees that these are his.</summary>
    private void UpdateShareUI()
    {
        bool known = PlayerProgressService.IsLoggedInToAnySocialNW() && PlayerProgressService.IsSocialNameValid();
        lblName.Raw(known ? PlayerProgressService.GetSocialName(true) : "");
        lblName.Node.SetActive(known);
        texPic.UpdateUI();
    }
}
