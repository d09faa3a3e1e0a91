namespace DuridaRuvir;

/// <summary>
/// Starts the game: creates every service once and in a fixed order behind the loading bar, brings in the menu and the screens it needs,
/// shows the menu and removes itself. The game derives its own from it, which adds the game's services.
/// </summary>
public partial class Splash : Component
{
    public static Splash? inst;
    public static string hudFPSPrefabPath = "Prefabs/HUDFPS";
    /// <summary>Scene loads that the bar follows; the menu adds to them.</summary>
    public static readonly List<LoadOperation> lstProgressOps = [];

    // What differs from one place of publication to another; empty means that there is none.
    public string appsettingsBasePath = "", awsAnalyticsID = "", brandPlacementBaseURL = "", gameID = "0";
    public AdsSericeConfig adsConfig = new();

    /// <summary>
    /// Least seconds that the splash stays once the services are there; more on the very first launch, so that its tip can be read.
    /// </summary>
    public float splashHoldTime = 3, firstLaunchAdditionalSplashHoldTime = 3;
    public int waitFramesLoadDone = 10, waitFramesShowDone = 10;
    public string menuScene = "Menu";
    public float[] swipeSpeedFactors = [150, 225, 300];

    private bool bDelayedInitCalled;
    /// <summary>
    /// Sees the splash for the first time, with its ways in and out and a bar that runs to its end. Those who know it have come to play.
    /// </summary>
    private bool newcomer;
    private Node[] rootGOs = [];
    private int nextService;

    /// <summary>What the game starts, in its order.</summary>
    protected virtual IReadOnlyList<Action> Services => FrameworkServices.All;

    public Splash() => AnalyticsService.AppStarted();

    protected override void Wake()
    {
        inst = this;
        (AppSettingsService.filePathBase, LeaderboardsService.gameID) = (appsettingsBasePath, gameID);
        UserSettings.SetSwipeSpeedFactors(swipeSpeedFactors);
        StartServices(before: AppSettingsService.Initialize);
        Util.ReadLastPlayedGameMode();
        newcomer = AnalyticsService.IsFirstLaunch();
        if (newcomer) splashHoldTime += firstLaunchAdditionalSplashHoldTime;
        sldProgress.Hurries = !newcomer;
        rootGOs = [.. Node.Scene!.Roots];
        LoadingIndicator.Load();
    }

    protected override void FirstFrame()
    {
        UtilExt.SetMediumFPS();
        ProcessPersistentPathChange();
        TimerService.Get()?.ExecuteOnNextUpdate(ShowTip);
        Run(corShowVersion());
        Run(CheckPixel());
    }

    /// <summary>Starts the next services of the list, up to one of them or to the end.</summary>
    private void StartServices(Action? before = null)
    {
        for (; nextService < Services.Count && Services[nextService] != before; nextService++) Services[nextService]();
    }

    /// <summary>Starts the services; most of them after the newest settings are there.</summary>
    protected virtual async Routine corDelayedInit(float progress)
    {
        if (bDelayedInitCalled) return;
        bDelayedInitCalled = true;
        StartServices(before: CommodityService.Initialize);
        SetProgress(progress, "AppSettings Wait");
        if (newcomer) await Wait.Frames(10);
        if (TimerService.Get() is not null && AppSettingsService.Get() is { } settings)
        {
            await settings.WaitIfDownloading(30);
            if (settings.IsDownloading()) UtilExt.GA_LogException("AppSettings Wait Failed", false);
        }
        SetProgress(progress, "Init Other Services Splash");
        StartServices();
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
        catch (Exception e) when (SafeFile.IsRefusal(e))
        {
            return false;
        }
        finally
        {
            try { File.Delete(file); }
            catch (Exception e) when (SafeFile.IsRefusal(e)) { /* it was never written */ }
        }
    }
}
