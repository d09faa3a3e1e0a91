namespace DuridaRuvir;

/// <summary>The game's own start: tells the framework what it must know of the game, and adds the game's services and screens to its own.</summary>
public sealed class Splash2 : Splash
{
    private static readonly GameMode[] PlayedModes =
        [GameMode.VuvodidOzavudUrovo, GameMode.PenaltyStrikeRelax, GameMode.PenaltySaveTurbo, GameMode.PenaltySaveRelax, GameMode.PenaltyShootoutTurbo, GameMode.PenaltyShootoutRelax];

    [Scene("Splash")]
    private static void Layout(Scene scene)
    {
        var s = Layout<Splash2>(scene, MenuScreen.LayOutWords);
        // Who knows the game waits for nothing; a newcomer can read the tip.
        (s.splashHoldTime, s.firstLaunchAdditionalSplashHoldTime) = (0, 1.5f);
    }

    public Splash2()
    {
        hudFPSPrefabPath = "Prefabs/Corvanta/HUDFPS";
        NotificationsService.iconColor = new Color(1, 1, 0);
        NativeAdView.bOnAnyBtnPressHideStaticOnly = NativeAdView.s_bOffDuringTutorial = true;
        AdsService.s_SetPersonalizedAds = PersonalizedAdsSetter.SetPersonalizedAds;
        InPlayManagerBase.funcGetGameCam = Globals.GetGameCam;
        LeaderboardsService.bSetupDefaultLB = false;
        AchievementsService.bSetupDefaultAchvs = true;
        UserSettings.SetInitSpeedUnits(eSpeedUnits.MPH);
        UtilExt.bPercentStringUseCache = true;
        UtilExt.loadSceneDelayFrames = 8; // until the screen before has gone
        UtilExt.fucSetGameFirebaseUserProp = SetGameFirebaseUserProp;
        Util.s_ReadLastPlayedGameMode = Globals.ReadLastPlayedGameMode;
        Util.s_ShowStaminaToolTip = Globals.ShowStaminaToolTip;
        if (GlobalsBase.gameModeVals.Count > 0) return;
        GlobalsBase.gameModeVals.AddRange(Enum.GetValues<GameMode>().Cast<int>());
        GlobalsBase.gameModeNames.AddRange(Enum.GetNames<GameMode>());
    }

    protected override void ShowMenu() => MenuScreen.s_Show(null);
    protected override UICamera? MenuCamera => MenuScreen.instance.OrNull()?.uiCam;

    protected override async Routine corDelayedInit(float progress)
    {
        if (SoundManager.Get().OrNull() is { } sound)
        {
            sound.UpdateMusic();
            sound.PlayMusic(null, 0, true, false);
        }
        await base.corDelayedInit(progress);
        SetProgress(progress, "Init Services Splash2");
        StatsService.Initialize();
        TutorialService.Initialize();
        ServicesMediator.Initialize();
        CoachesManager.Initialize(true);
        DailyChallengeService.Initialize();

        Util.s_ClearTopScore = static gm => StatsService.Get()?.ClearTopScore((GameMode)gm);
        Util.s_GetTotalWeeklyGoldMedals = static gm => StatsService.Get()?.GetTotalWeeklyGoldMedals((GameMode)gm) ?? 0;
        Util.s_GetTotalWeeklySilverMedals = static gm => StatsService.Get()?.GetTotalWeeklySilverMedals((GameMode)gm) ?? 0;
        Util.s_GetTotalWeeklyBronzeMedals = static gm => StatsService.Get()?.GetTotalWeeklyBronzeMedals((GameMode)gm) ?? 0;
        Util.s_IsPlayerBatting = static () => StatsService.Get()?.IsPlayerBatting() ?? true;

        // A shoot-out has no week's best.
        foreach (var gm in PlayedModes) LeaderboardsService.Get()?.AddGameModeLeaderboard(gm, gm < GameMode.PenaltyShootoutTurbo);
        foreach (var gm in PlayedModes) AchievementsService.Get()?.AddGameModeAchievements(gm);
        foreach (var gm in PlayedModes) DailyChallengeService.Get()?.AddGameModeChallenges(gm);
        CurrencyBar.Load();
    }

    /// <summary>Those a player can work on: the champion's title of an open tournament, and company only for who knows the game.</summary>
    public static IReadOnlyDictionary<string, Achievement> GetActiveAchievements(GameMode gm)
    {
        bool social = PlayerProgressService.GetProgressLevelSafe(0) >= AppSettingsService.GetIntVal("AchievementsService.SocialAchUnlockXpLevel", 3, false);
        return AchievementsService.Get()!.GetAchievements(gm).Where(a => a.Key switch
        {
            GlobalsBase.kStrAchConnected or GlobalsBase.kStrAchAmbassador => social,
            "PS03Champ" => IsOpen(SubGameMode.PenaltyShootout03),
            "PS05Champ" => IsOpen(SubGameMode.PenaltyShootout05),
            "PS07Champ" => IsOpen(SubGameMode.PenaltyShootout07),
            "PS09Champ" => IsOpen(SubGameMode.PenaltyShootout09),
            "PS11Champ" => IsOpen(SubGameMode.PenaltyShootout11),
            _ => true,
        }).ToDictionary();

        bool IsOpen(SubGameMode sgm) => StatsService.Get()?.GetGMMatchesStats(gm)?.GetTournamentStats(sgm) is { } t && !t.IsLocked();
    }

    private static void SetGameFirebaseUserProp()
    {
        if (StatsService.Get() is not { } stats) return;
        UtilExt.SetFirebaseUserProp("cD_TRunsS", Util.ToString(stats.GetTotalGoals() + stats.GetTotalSaves()));
        UtilExt.SetFirebaseUserProp("cD_TBallsF", Util.ToString(stats.GetTotalKicks() + stats.GetTotalKeeps()));
    }
}
