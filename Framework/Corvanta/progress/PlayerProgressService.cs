namespace DuridaRuvir;

/// <summary>
/// Owner of the one document that holds everything the player has achieved and owns. Every stateful part registers as an
/// <see cref="Observer"/>: it keeps its own node, which is read after a load and written before a save.
/// </summary>
public sealed partial class PlayerProgressService
    : Service<PlayerProgressService, PlayerProgressService.Observer>, AppSettingsService.Observer
{
    public interface Observer
    {
        /// <summary>Once, after the first load.</summary>
        void OnInitialized(Json json) { }
        void OnSyncStarted(string triggeredBy) { }
        void OnSyncSuccessful() { }
        void OnSyncFailed() { }
        /// <summary>
        /// Your fields, each with its key: read after a load, written before a save. For services only, as they are there at both; what a
        /// screen counts is kept by the service of its subject.
        /// </summary>
        void Keep(Ledger l) { }
        /// <summary>A document was loaded, and everybody has read it.</summary>
        void OnJsonUpdatedFromDataset(Json json) { }
    }

    /// <summary>
    /// Set by the start-up when every service exists, the game's own too. The first load waits for it: a service that comes after it would
    /// find its node already read, and write zeros over it at the next save.
    /// </summary>
    public static bool bAllServicesCreated;

    public static string playerName = "";
    public static bool bFullLogging;

    /// <summary>Ready once the document was loaded for the first time.</summary>
    protected override bool Start()
    {
        if (!AnalyticsService.IsFirstLaunch() && RateMeService.ReadCurrVersionUsageSecs() == 0)
            UtilExt.GA_LogEvent("Application_persistentDataPath", Platform.DataFolder);
        Host.HasMoreToDo = HasMoreToSend;
        OnSocialNwInit();
        return false;
    }

    public static bool IsFullLogging() => bFullLogging;
    public static string PlayerName => playerName;

    // ---- start

    /// <summary>Opens the progress once every sign-in service has reported.</summary>
    private void OnSocialNwInit()
    {
        if (AllSocialNwsInitialized()) Init();
    }

    private Routine opening;

    private void Init()
    {
        opening.Stop();
        opening = Run(corInit());
    }

    private async Routine corInit()
    {
        await Wait.NextFrame;
        ReadLastLoginProvider();
        await Wait.Until(static () => CommodityService.IsInitialized() && bAllServicesCreated);
        // A backup may hold the file for a moment. The frames go on.
        for (double end = Time.RealTime + SafeFile.Patience; store.IsBusy && Time.RealTime < end;) await Wait.NextFrame;
        if (!LoadFromDatasetLocal()) return;
        if (m_Initialized)
        {
            AnalyticsService.SetFirstLaunchFlag();
            return;
        }
        m_Initialized = true;
        if (Online.IsThere) _ = Run(corStaySignedIn());
        observers.Tell(o => o.OnInitialized(json));
        // Only now does everybody know what the player has.
        Look();
        if (SafeFile.TakeSetAside() is { Length: > 0 } damaged)
            await corAsk("Error", Util.FormatUI(Loc("msgSetAside"), string.Join(", ", damaged)), MessageBoxType.OK, "");
    }

    // ---- settings

    private void SetFromAppSettings(Json? jn)
    {
        SecsBetwDelayedSaves = AppSettingsService.GetIntVal("ProgressService.SecsBetwDelayedSaves", 300, false, jn);
        secsPerGameDay = Math.Max(1, AppSettingsService.GetIntVal("ProgressService.SecsPerGameDay", 7200, false, jn));
        bSpenderAutoSaveToS3 = AppSettingsService.GetBoolVal("ProgressService.SpenderAutoSaveToS3", true, false, jn);
        SetSegmentFromAppSettings(jn);
    }

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings) => SetFromAppSettings(jnSettings);

    // ---- frames, focus, end

    protected override void Update() => UpdateGameDay();

    protected override void FocusChanged(bool focus)
    {
        if (!m_Initialized) return;
        LeaderboardsService.Get()?.OnFocus(focus);
        if (focus)
        {
            UpdatePlayerType();
            LookSoon();
        }
        else Save(bLastSaveFrameCheckON: false);
    }

    protected override void Quitting()
    {
        if (!m_Initialized) return;
        Save(bLastSaveFrameCheckON: false);
        FinishSaving();
    }
}
