/*
 * Listens to the services and passes their news on to the screens, the match statistics and the
 * achievements. Ads, purchases and currency changes are booked on the shoot-out played last. A
 * routine started in the first frame fetches other players' scores while a run is being played,
 * and their arrival is reported to the statistics of the current run. A progress conflict found at
 * start-up is handed to the routine that lets the player choose.
 */
namespace DuridaRuvir;

public sealed partial class ServicesMediator
    : UpgradesService.Observer, NotificationsService.Observer, FacebookService.Observer, PlayerProgressService.Observer,
    LeaderboardsService.Observer, AppSettingsService.Observer, AdsService.Observer, IAPPackService.Observer, CommodityService.Observer
{
    /// <summary>
    /// Weights by which an ad view counts in the statistics of the last shoot-out; a video counts
    /// as much as two interstitials.
    /// </summary>
    private const int ScoreOfVideo = 10, ScoreOfInterstitial = 5, ScoreOfAudio = 4, ScoreOfNative = 2;
    private const float SecsBetweenFetches = 10;

    void UpgradesService.Observer.OnInitialized() => m_Initialized = true;

    void UpgradesService.Observer.OnUpgradeCompleted(Upgradable u)
    {
        // The recount waits for the next update instead of running inside the service's callback.
        // With the menu closed nothing is done.
        if (MenuScreen.IsActive()) TimerService.Get()?.ExecuteOnNextUpdate(MenuScreen.instance!.UpdateUpgradesUI);
    }

    void PlayerProgressService.Observer.OnInitialized(Json json)
    {
        // The game was ended before the choice.
        if (PlayerProgressService.Get()!.HasConflictedLocalProgress()) Run(corConflictResolution());
    }

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings) => UpdateAppSettings(jnSettings);
    void AppSettingsService.Observer.OnAppSettingsUpdatedNextFrame() => BaseScreen.UpdateActiveScreenUI();

    void FacebookService.Observer.OnInvitationsSent(int nCumulativeUniqueInvites) =>
        AchievementsService.Get()?.UpdateProgress(GameMode.None, GlobalsBase.kStrAchAmbassador, nCumulativeUniqueInvites);

    // ---- what a shoot-out brought in and cost

    void AdsService.Observer.OnVideoFinished() => Globals.LastPlayedLOMatchStatsOnAdView(ScoreOfVideo);
    void AdsService.Observer.OnAdmobInterstitialClosed() => Globals.LastPlayedLOMatchStatsOnAdView(ScoreOfInterstitial);
    void AdsService.Observer.OnNativeAdImpression() => Globals.LastPlayedLOMatchStatsOnAdView(ScoreOfNative);
    void AdsService.Observer.OnAudioAdImpression() => Globals.LastPlayedLOMatchStatsOnAdView(ScoreOfAudio);
    /// <summary>
    /// What counts is the pack bought, not the one offered, and the ads service is told as well.
    /// </summary>
    void IAPPackService.Observer.OnIAPSuccessful(IAPPack packPurchased, IAPPack packOffered, bool userInitiated, int percentExtraHC)
    {
        Globals.LastPlayedLOMatchStatsOnIAP((float)packPurchased.configPrice);
        AdsService.OnIAPSuccessful();
    }
    void CommodityService.Observer.OnHCDebitted(int val) => Globals.LastPlayedLOMatchStatsOnHCDebitted(val);
    void CommodityService.Observer.OnHCCreditted(int val) => Globals.LastPlayedLOMatchStatsOnHCCreditted(val);

    // ---- scores of others, which stand as milestones in a run

    void LeaderboardsService.Observer.OnFetchTopScoresSocialWeeklySucceded(GameMode gm, IReadOnlyList<string> scores) => OnScoresFetched();
    void LeaderboardsService.Observer.OnFetchCurrWeekTopScoresSucceded(GameMode gm, IReadOnlyList<string> scores) => OnScoresFetched();
    void LeaderboardsService.Observer.OnWeeklyLeaderboardMedalEarned(GameMode gm, int rank)
    {
        // The medal is booked first, if the mode has such statistics; the award screen is called
        // either way.
        StatsService.Get()?.GetGMHSStats(gm)?.OnWeeklyLeaderboardMedalEarned(rank);
        WeeklyMedalScreen.Award(gm, rank);
    }

    /// <summary>
    /// The mode that the scores belong to is not passed on: the run being played now is told, and
    /// outside a high-score mode nobody is.
    /// </summary>
    private static void OnScoresFetched()
    {
        if (Globals.IsHighScoreMode()) StatsService.Get()?.GetCurrGMHSStats()?.OnScoresFetched();
    }

    protected override void FirstFrame()
    {
        // Read once, here: if leaderboards are enabled later, this does not start the routine.
        if (LeaderboardsService.bEnabled) Run(corFetchScores());
    }

    /// <summary>Never asks during a kick, nor while no mode is played.</summary>
    private async Routine corFetchScores()
    {
        while (!PlayerProgressService.IsInitialized()) await Wait.NextFrame;
        while (true)
        {
            // Stands at the top so that the skip below comes back to it and not to the ten
            // seconds. A run that begins is thus noticed without that delay.
            await Yielders.PerformanceCriticalSecEnd;
            if (Modes.Current is not { IsRun: true } mode) continue;
            FetchScores(mode.Id);
            // Unscaled time, so a paused or slowed game does not stretch the gap.
            await Yielders.WaitUnscaledTime(SecsBetweenFetches);
        }
    }

    private static void FetchScores(GameMode gm)
    {
        if (LeaderboardsService.Get() is not { } boards) return;
        // Friends' scores need a login, the week's do not. Each is wanted only while it has not
        // been fetched for this mode.
        bool friends = !boards.FriendScoresAlreadyFetched(gm)
            && FacebookService.IsLoggedIn(), week = !boards.WeeklyScoresAlreadyFetched(gm);
        // The missing scores are checked first, so with nothing to fetch neither the network nor
        // the server state is asked.
        if (!(friends || week) || !UtilExt.IsNetworkReachable() || PlayerProgressService.CheckAWSFail(null, false)) return;
        // One request per pass. If both are missing, friends go first, and the week follows in a
        // later pass once theirs have come.
        if (friends) boards.FetchFriendScores(gm, false);
        else boards.FetchTopScoresCurrWeek(gm, false);
    }
}
