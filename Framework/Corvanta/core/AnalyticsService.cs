/*
 * Takes notice of launch steps, leaderboard fetches and mode changes, and answers questions about
 * sessions, engagement and memory. The methods here keep no totals: the notices have no effect,
 * and the answers are constants or come straight from the static fields. UtilExt builds on two of
 * them, IsFirebaseEnabled and IsMemoryLow.
 */
namespace DuridaRuvir;

/// <summary>Measures the player's behaviour over time: sessions, engagement, time per game mode, load times.</summary>
public sealed partial class AnalyticsService : Component
{
    /// <summary>
    /// Starts as null despite its type; Get returns it as nullable, so callers are made to check.
    /// </summary>
    public static AnalyticsService m_Instance = null!;
    public static bool m_Initialized;
    public static bool logDebitHCToFB = true;
    public static bool bFirstLaunch = true;
    public static string strDeviceInfo = "";

    public static void Initialize() { }
    public static AnalyticsService? Get() => m_Instance;
    public static bool ReadFirstLaunch() => bFirstLaunch;
    public static bool IsFirstLaunch() => bFirstLaunch;
    public static void SetFirstLaunchFlag() { }
    public static void ClearFirstLaunchFlag() { }
    /// <summary>
    /// While this is true, UtilExt.FirebaseTrackingEnabled depends on firebaseInitialized alone.
    /// With false, GA_Update would still empty the queue, but nothing would be written.
    /// </summary>
    public static bool IsFirebaseEnabled() => true;
    public static int GetSampleFrequency() => 100;
    public static void SetSampleFrequency(int freq) { }
    public static void OnLowMemory() { }
    /// <summary>
    /// Supplies the ninth number of the property cD_UFlags.
    /// </summary>
    public static bool IsMemoryLow() => false;
    public static float SecsSinceNoLowMemoryWarning() => 0;
    public static string GetCachedDeviceInfoString() => strDeviceInfo;

    public static void AppStarted() { }
    public static void MenuLoaded() { }
    public static void PlayPressed() { }
    public static void ActionPhaseLoaded() { }
    public static void FetchSocialLeaderboardStarted() { }
    public static void FetchSocialLeaderboardCompleted(bool bFetchSuccessful) { }
    public static void FetchGlobalLeaderboardStarted() { }
    public static void FetchGlobalLeaderboardCompleted(bool bFetchSuccessful) { }
    public static void FetchCurrWeekLeaderboardStarted() { }
    public static void FetchCurrWeekLeaderboardCompleted(bool bFetchSuccessful) { }
    public static void FetchPrevWeekLeaderboardStarted() { }
    public static void FetchPrevWeekLeaderboardCompleted(bool bFetchSuccessful) { }
    public static void FetchCountryLeaderboardStarted() { }
    public static void FetchCountryLeaderboardCompleted(bool bFetchSuccessful) { }

    /// <summary>Books the play time since the last change to the mode being left.</summary>
    public void OnGameModeChange(int prevGM) { }
    public void LogTimeSpentEvents() { }
    /// <summary>
    /// The mode passed in is the one being left, not the one being entered, as it goes on as
    /// prevGM.
    /// </summary>
    public void AddToGameModeTimeSpentAndLogEvents(int gm)
    {
        OnGameModeChange(gm);
        LogTimeSpentEvents();
    }

    public int GetReturningAfterSecs() => 0;
    public float GetEngagementLevel() => 1;
    public int GetNSessions24Hrs() => 0;
    public int GetPlayTime24Hrs() => 0;
    public void UploadDbgScreenshot(string fileName, int quality) { }
    public void Clear() { }
    /// <summary>
    /// Lowers only the flag; m_Instance stays, so Get can still return the component afterwards.
    /// </summary>
    public void Deinitialize() => m_Initialized = false;
}
