namespace DuridaRuvir;

// Keeps what the menu shows up to date.
public partial class GMMenu
{
    private MenuCurrencyUI currUI = null!;
    private PowerupBar? powerups;
    private Badge? achievementsBadge, upgradesBadge, challengesBadge;
    private Node? goChallenges;
    private Label? lblDailyChallengeTimeLeft, lblPercent;
    private Routine countdown;
    private Breath twPlay = null!;
    /// <summary>Only in the way of somebody who has not played the mode yet.</summary>
    private readonly List<Node> gosToHideForInitialFlow = [];

    public virtual void UpdateAllUI()
    {
        UpdateCurrencyHUD();
        UpdateSocialUI();
        powerups.OrNull()?.UpdateUI();
        UpdateAchievementsUI();
        currUI.UpdateEnergyUI();
        upgradesBadge?.SetCount(ServicesMediator.Get()?.TotalUpgradesAvailableForStart() ?? 0);
        UpdateDailyChallengeUI();
        UpdateRewardButtonUI();
        bool initial = IsInitialMenuFlow();
        foreach (var n in gosToHideForInitialFlow) n.SetActive(!initial);
        // The first visit leads to the one button that matters.
        twPlay.Enabled = initial;
    }

    /// <summary>The player has not played this mode yet.</summary>
    protected virtual bool IsInitialMenuFlow() => StatsService.Get()?.GetGMStats(gameMode)?.GetTotalStat2() is null or 0;

    protected virtual void UpdateCurrencyHUD() => currUI.UpdateUI();
    protected virtual void UpdateAchievementsUI() =>
        achievementsBadge?.SetCount(AchievementsService.Get()?.GetTotalRewardsPendingClaim(gameMode) ?? 0);

    // ---- challenges of the day

    /// <summary>They open with some experience in the mode or the first that is done, and go when all is done and collected.</summary>
    private void UpdateDailyChallengeUI()
    {
        if (goChallenges is null || DailyChallengeService.Get() is not { } challenges) return;
        int points = StatsService.Get()?.GetGMStats(gameMode)?.GetTotalStat1() ?? 0,
            waiting = challenges.GetCoinsPendingCollection(gameMode);
        bool open = points > AppSettingsService.GetIntVal("DailyChallengeService.ActiveAfterTotal", 50, false) || waiting > 0
            || challenges.GetActiveChallenges(gameMode).Any(static c => c.NLeft == 0);
        bool done = challenges.AllActiveChallengesCompleted(gameMode, out float percent);
        goChallenges.SetActive(open && (waiting > 0 || !done));
        if (!open) return;
        lblPercent!.textLoc = LocNum(Util.FormatUI("{0:0.#}%", percent));
        challengesBadge!.SetCount(waiting > 0 ? 1 : 0);
        countdown.Stop();
        if (done) lblDailyChallengeTimeLeft!.Text = "";
        else countdown = Run(corCountDown(challenges));
    }

    private async Routine corCountDown(DailyChallengeService challenges)
    {
        while (true)
        {
            lblDailyChallengeTimeLeft!.textLoc =
                UtilExt.ConvertSecondsToReadableTime(challenges.GetSecsLeft(), bShortStrings: true, depth: 3);
            await Wait.RealSeconds(1);
        }
    }
}
