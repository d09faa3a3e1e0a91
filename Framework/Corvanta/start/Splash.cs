namespace DuridaRuvir;

/// <summary>
/// Starts the game: creates every service once and in a fixed order behind the loading bar, brings in the menu and the screens it needs, shows
/// the menu and removes itself. The game derives its own from it, which adds the game's services.
/// </summary>
public partial class Splash : Component
{
    public static Splash? inst;
    public static string hudFPSPrefabPath = "Prefabs/HUDFPS";
    /// <summary>Scene loads that the bar follows; the menu adds to them.</summary>
    public static readonly List<LoadOperation> lstProgressOps = [];

    // What differs from one place of publication to another; empty means that there is none.
    public string appsettingsBasePath = "", awsIdentityPoolID = "", awsAnalyticsID = "", brandPlacementBaseURL = "", gameID = "0";
    public AdsSericeConfig adsConfig = new();

    /// <summary>Least seconds that the splash stays once the services are there; more on the very first launch, so that its tip can be read.</summary>
    public float splashHoldTime = 3, firstLaunchAdditionalSplashHoldTime = 3;
    public int waitFramesLoadDone = 10, waitFramesShowDone = 10;
    public string menuScene = "Menu";
    public float[] swipeSpeedFactors = [150, 225, 300];

    private bool bDelayedInitCalled;
    private Node[] rootGOs = [];

    public Splash() => AnalyticsService.AppStarted();

    protected override void Wake()
    {
        inst = this;
        Util.RecordMainThreadID();
        Log.Received = CaptureLog;
        Util.ReadLastPlayedGameMode();
        if (AnalyticsService.ReadFirstLaunch()) splashHoldTime += firstLaunchAdditionalSplashHoldTime;
        rootGOs = [.. Node.Scene!.Roots];
        LoadingIndicator.Load();
    }

    protected override void FirstFrame()
    {
        UtilExt.SetMediumFPS();
        UtilExt.firebaseInitialized = true; // events go to a file of our own: it is always ready
        CrashResponse.Init();
        TimerService.Initialize();
        Util.s_ExecuteOnNextUpdate = TimerService.m_Instance.ExecuteOnNextUpdate;
        TimerService.m_Instance.ExecuteOnNextUpdate(ShowTip);
        UserSettings.SetSwipeSpeedFactors(swipeSpeedFactors);
        UserSettings.LoadFromPlayerPrefs();
        Run(corShowVersion());
        Run(CheckPixel());
        BrandPlacementService.Initialize(brandPlacementBaseURL);
    }

    /// <summary>Creates the services. The order counts: later ones ask earlier ones as they start.</summary>
    protected virtual async Routine corDelayedInit(float progress)
    {
        if (bDelayedInitCalled) return;
        bDelayedInitCalled = true;
        AppSettingsService.filePathBase = appsettingsBasePath;
        AppSettingsService.Initialize();
        CachingService.Initialize();
        AppleService.Initialize();
        GoogleService.Initialize();
        FacebookService.Initialize();
        PlayerProgressService.Initialize(awsIdentityPoolID, awsAnalyticsID);

        SetProgress(progress, "AppSettings Wait");
        await Wait.Frames(10);
        await AppSettingsService.m_Instance.WaitIfDownloading(30);
        if (AppSettingsService.m_Instance.IsDownloading()) UtilExt.GA_LogException("AppSettings Wait Failed", false);

        SetProgress(progress, "Init Other Services Splash");
        CommodityService.Get().Initialize();
        AnalyticsService.Initialize();
        IAPPackService.Get().Initialize();
        ServerMessagingService.Get().Initialize();
        RateMeService.Initialize();
        LeaderboardsService.Initialize(gameID);
        AchievementsService.Initialize();
        NotificationsService.Initialize();
        AdsService.Initialize(adsConfig);
        AffiliateService.Initialize();
        CRMService.Initialize();
        SpecialOfferService.Initialize();
        BrandAdService.Initialize();
        CrashResponse.ExecuteIfNotCrashed("InitAudioMob", AudioMobManager.Initialize);
        UpgradesService.Initialize();
        EnergyService.Initialize();
        CollectorService.Initialize();
        ANRDetector.Initialize();
    }

    /// <summary>Starts a scene load that the bar follows.</summary>
    public static void LoadSceneAsyncAdditive(string sceneName, List<LoadOperation> lstProgressOps)
    {
        if (Scenes.LoadAsync(sceneName) is { } load) lstProgressOps.Add(load);
        else Log.Error("LoadScene failed: " + sceneName);
    }

    /// <summary>Whether a megabyte can be written where the progress will be kept.</summary>
    private static bool CheckForWriteAndSpace()
    {
        if (Platform.DataFolder.Length == 0) return true;
        var file = Path.Combine(Platform.DataFolder, "spcchk.tmp");
        try
        {
            File.WriteAllBytes(file, new byte[1 << 20]);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
        finally
        {
            try { File.Delete(file); } catch (Exception e) when (e is IOException or UnauthorizedAccessException) { /* it was never written */ }
        }
    }
}
