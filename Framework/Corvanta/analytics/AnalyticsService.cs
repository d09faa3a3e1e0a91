/*
 * Runs the life of the measuring. Start describes the device and reports a session that never
 * ended; FirstFrame then loads sessions and mode times and sets m_Initialized, without which focus
 * changes are ignored. Losing the focus books the mode time and saves the session, and regaining
 * it begins a new one. Quitting saves likewise and closes the event file.
 */
namespace DuridaRuvir;

/// <summary>
/// Measures the player's behaviour over time: sessions, engagement, time per game mode, load times. Drives the event pipeline.
/// </summary>
public sealed partial class AnalyticsService
    : Service<AnalyticsService, Service.Nobody>, TimerService.TimerCallback, AppSettingsService.Observer
{
    private const string KeyFirstLaunch = "\u001E", KeySampleFrequency = "\u0019", KEY_ANALYTICS_NEXT24HR_END_TIME = "Analytics.24hr";

    public static bool logDebitHCToFB = true;
    public static bool bFirstLaunch = true;
    public static string strDeviceInfo = "";

    /// <summary>
    /// So far back that memory does not count as low before the first warning.
    /// </summary>
    private static double timeLastLowMemWarnRec = -1e8;
    private static int lowMemIfWarnRecInLastNSecs = 300, minSecsToLogTimeSpent = 60;
    private static bool bFirebaseAnalyticsEnabled = true;

    public void Deinitialize() => m_Initialized = false;

    // ---- facts that others ask for, also before the service exists

    /// <summary>True until a start-up was completed once, and after the progress was cleared.</summary>
    public static bool ReadFirstLaunch() => bFirstLaunch = Prefs.GetInt(KeyFirstLaunch, 1) != 0;
    public static bool IsFirstLaunch() => bFirstLaunch;
    /// <summary>The next launch is no first one.</summary>
    public static void SetFirstLaunchFlag() => Prefs.SetInt(KeyFirstLaunch, 0);

    public static void ClearFirstLaunchFlag()
    {
        bFirstLaunch = true;
        // With the key gone, ReadFirstLaunch falls back to 1, and the next launch counts as a
        // first one too.
        Prefs.Delete(KeyFirstLaunch);
    }

    public static bool IsFirebaseEnabled() => bFirebaseAnalyticsEnabled;
    public static int GetSampleFrequency() => Prefs.GetInt(KeySampleFrequency, 100);
    public static void SetSampleFrequency(int freq) => Prefs.SetInt(KeySampleFrequency, freq);

    public static void OnLowMemory() => timeLastLowMemWarnRec = Time.UnscaledTime;
    /// <summary>
    /// After a warning at second 1000 and with a limit of 300, memory is low up to, but not at,
    /// second 1300.
    /// </summary>
    public static bool IsMemoryLow() => Time.UnscaledTime - timeLastLowMemWarnRec < lowMemIfWarnRecInLastNSecs;
    /// <summary>Negative while memory counts as low.</summary>
    public static float SecsSinceNoLowMemoryWarning() => (float)(Time.UnscaledTime - timeLastLowMemWarnRec - lowMemIfWarnRecInLastNSecs);
    public static string GetCachedDeviceInfoString() => strDeviceInfo;

    // ---- life

    protected override bool Start()
    {
        var device = Platform.Device;
        strDeviceInfo = Util.Format(
            "memMB:{0}, procMHz:{1}, nproc:{2}, gmemMB:{3}, texMx:{4}, model:{5}, gModel:{6}, gVer:{7}, os:{8}, dpi:{9}, refR:{10}",
            device.MemoryMegabytes, device.ProcessorMegahertz, device.ProcessorCount, device.GraphicsMemoryMegabytes,
            device.MaxTextureSize, device.Model, device.GraphicsName, device.GraphicsVersion, device.OperatingSystem,
            device.DotsPerInch, device.RefreshRate);
        // SaveSessions removes this key, so finding it means that the last session was never
        // saved. The look must come before LoadSessions, which sets the key again for the new
        // session.
        if (!Prefs.Has(KeySessionRuns)) return false;
        UtilExt.GA_LogException("Crash detected in previous session", true);
        UtilExt.GA_LogEvent("PrevSessionCrash", device.Model, device.OperatingSystem, device.MemoryMegabytes, evCode: "Crsh");
        return false;
    }

    protected override void FirstFrame()
    {
        StartDayTimer();
        LoadSessions();
        ReadTimeSpent();
        // Set last, so that FocusChanged and Quitting cannot book or save before the stored values
        // are read.
        m_Initialized = true;
    }

    private void StartDayTimer()
    {
        // The end is stored as a point in time, so a restart does not begin the day anew: with 5
        // hours left, the timer gets 18000 seconds. A missing or unreadable end starts a full day.
        if (!Util.TryParseDateTime(Prefs.GetText(KEY_ANALYTICS_NEXT24HR_END_TIME), out var end))
        {
            end = Time.UtcNow.AddSeconds(DaySecs);
            Prefs.SetText(KEY_ANALYTICS_NEXT24HR_END_TIME, Util.ToString(end));
            Prefs.FlushLater();
        }
        TimerService.m_Instance.StartRealTimer((float)(end - Time.UtcNow).TotalSeconds, this, "24");
    }

    public void TimerEnded(string userString, object? userObj) { }

    protected override void Update() => UtilExt.GA_Update();

    protected override void FocusChanged(bool focus)
    {
        if (!m_Initialized) return;
        if (focus)
        {
            PauseLoadTimers(false);
            StartSession();
            UtilExt.SetFirebaseUserProperties();
        }
        else
        {
            // The mode is not really left here; booking moves the mark, and what is played later
            // is added from there.
            AddToGameModeTimeSpentAndLogEvents(GlobalsBase.GetGameMode());
            PauseLoadTimers(true);
            SaveSessions();
        }
    }

    protected override void Quitting()
    {
        if (m_Initialized)
        {
            // If the focus went before, this adds only the play time since then, and SaveSessions
            // returns at once because no session runs.
            AddToGameModeTimeSpentAndLogEvents(GlobalsBase.GetGameMode());
            SaveSessions();
        }
        // Outside the condition and last, so that lines still waiting are written even if the
        // first frame never came.
        AnalyticsFile.Close();
    }

    public void OnAppSettingsUpdating(Json jnSettings)
    {
        var node = jnSettings["AnalyticsService"];
        // The defaults here equal the fields' first values; change both together, or behaviour
        // shifts once settings arrive.
        lowMemIfWarnRecInLastNSecs = AppSettingsService.GetIntVal("lowMemIfWarnRecInLastNSecs", 300, true, node);
        bFirebaseAnalyticsEnabled = AppSettingsService.GetBoolVal("FirebaseAnalyticsEnabled", true, true, node);
        minSecsToLogTimeSpent = AppSettingsService.GetIntVal("minSecsToLogTimeSpent", 60, true, node);
    }
}
