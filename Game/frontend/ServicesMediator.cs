namespace DuridaRuvir;

/// <summary>
/// The framework knows nothing of the game. Here it asks what it needs to know, and here the news of its services turn into effects on the
/// game's own data.
/// </summary>
public sealed partial class ServicesMediator : Service<ServicesMediator, Service.Nobody>
{
    /// <summary>Run when the progress is there and is the newest.</summary>
    public readonly List<Action> onPlayerProgressLoadedActions = [];

    /// <summary>Once the upgrades are loaded; until then the player counts as new.</summary>
    protected override bool Start() => false;

    /// <summary>What the framework asks and is told of the game: before anything starts.</summary>
    public static void AnswerFramework()
    {
        Splash.s_Dress = Globals.DressTeam;
        Splash.hudFPSPrefabPath = "Prefabs/Corvanta/HUDFPS";
        NotificationsService.iconColor = new Color(1, 1, 0);
        NativeAdView.bOnAnyBtnPressHideStaticOnly = NativeAdView.s_bOffDuringTutorial = true;
        BaseScreenWithRewardedAd.DressAdButton = static b => b.AsTip();
        AdsService.s_SetPersonalizedAds = PersonalizedAdsSetter.SetPersonalizedAds;
        InPlayManagerBase.funcGetGameCam = Globals.GetGameCam;
        InPlayWrapperBase.funcGetPlacementTransformKey = static () => Globals.IsPlayerStriking() ? "striking" : "keeping";
        BrandNativeManager.funShouldProcessBtnMore = static () => !Globals.fadeEffect.IsFading();
        LeaderboardsService.bSetupDefaultLB = false;
        AchievementsService.bSetupDefaultAchvs = true;
        UserSettings.SetInitSpeedUnits(eSpeedUnits.MPH);
        GlobalsBase.gameModeVals.AddRange(Enum.GetValues<GameMode>().Cast<int>());
        GlobalsBase.gameModeNames.AddRange(Enum.GetNames<GameMode>());

        Button.AnyClicked += static _ => AdsService.OnAnyButtonPress();
        PopUpChain.Steps = [.. MenuNotices.All, FeatureUnlockedScreen.TryShow, SpecialOfferScreen.TryShow];
        Util.s_GetGiftReceivedMsg = GetGiftReceivedMsg;
        UtilExt.s_OpenInternalAppUrl = OpenInternalAppUrl;
        DialogService.onShownCallback = AdsService.OnMessageDialogShown;
        BaseScreen.OnScreenShown = static _ => TutorialService.OnScreenShown();
        Util.s_TryShowRatemePrompt = TryShowRatemePrompt;
        Util.s_GetTotalStat1 = GetTotalStat1;
        Util.s_GetTotalStat2 = GetTotalStat2;
        Util.s_IsTutorialOpen = UITutorial.IsOpen;
        Util.s_IsTutorialCompleted = TutorialService.IsTutorialCompleted;
        Util.s_AllTutorialsCompleted = TutorialService.AllTutorialsCompleted;
        Util.s_ReadLastPlayedGameMode = Globals.ReadLastPlayedGameMode;
        Util.s_ShowStaminaToolTip = Globals.ShowStaminaToolTip;
        Util.s_ClearTopScore = static gm => StatsService.Get()?.ClearTopScore((GameMode)gm);
        Util.s_GetTotalWeeklyGoldMedals = static gm => StatsService.Get()?.GetTotalWeeklyGoldMedals((GameMode)gm) ?? 0;
        Util.s_GetTotalWeeklySilverMedals = static gm => StatsService.Get()?.GetTotalWeeklySilverMedals((GameMode)gm) ?? 0;
        Util.s_GetTotalWeeklyBronzeMedals = static gm => StatsService.Get()?.GetTotalWeeklyBronzeMedals((GameMode)gm) ?? 0;
        Util.s_IsPlayerBatting = static () => StatsService.Get()?.IsPlayerBatting() ?? true;
        Util.s_HasWonCup = static () => Modes.All.Any(static m =>
            StatsService.Get()?.GetGMMatchesStats(m.Id)?.Tournaments.Any(static t => t.IsWon()) == true);
        Util.s_EnableGameCam = Globals.EnableGameCam;
        UISettings.funcIsCricket = static () => Globals.batsman.Exists();
        Util.s_OnCPNDataColorChanged = OnCPNDataColorChanged;
        PlayerProgressService.funcGetProgressNum = GetTotalStat1;
        PlayerProgressService.callbackOnConflictsResolved = static () => m_Instance.Run(corConflictResolution());
        UtilExt.bPercentStringUseCache = true;
        UtilExt.loadSceneDelayFrames = 0; // the screen before stays in sight
        UtilExt.fucSetGameFirebaseUserProp = SetGameFirebaseUserProp;
        UtilExt.s_OnBtnUpgradeShopItemMine = OnBtnUpgradeShopItemMine;
        UtilExt.s_GetGameScreen = static () => GameScreen.instance;
        UtilExt.s_GetMenuScreen = static () => MenuScreen.instance;
        UtilExt.s_CannotLoadGame = static () => GameScreen.CannotLoad();
        Util.s_kStrAllPowerups = static () => Globals.kStrAllPowerups;
    }

    private static void SetGameFirebaseUserProp()
    {
        if (StatsService.Get() is not { } stats) return;
        UtilExt.SetFirebaseUserProp("cD_TRunsS", $"{stats.GetTotalGoals() + stats.GetTotalSaves()}");
        UtilExt.SetFirebaseUserProp("cD_TBallsF", $"{stats.GetTotalKicks() + stats.GetTotalKeeps()}");
    }

    /// <summary>How far the player has come: goals and saves of all modes.</summary>
    public static int GetTotalStat1() => m_Initialized && StatsService.Get() is { } s ? s.GetTotalGoals() + s.GetTotalSaves() : 0;
    /// <summary>Kicks taken and faced in all modes.</summary>
    public static int GetTotalStat2() => m_Initialized && StatsService.Get() is { } s ? s.GetTotalKicks() + s.GetTotalKeeps() : 0;

    /// <summary>Never in the middle of a lesson, nor when the player is out of stamina and out of luck.</summary>
    private static bool TryShowRatemePrompt(Node? goHideUnhide) =>
        !TutorialService.IsTutorialActiveAndStarted() && EnergyService.Get()?.GetBalance() > 0
            && RateMeService.Get()?.TryShowPrompt(goHideUnhide) == true;
}
