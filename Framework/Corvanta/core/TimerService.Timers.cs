/*
 * Holds the running time totals, the list of observers and the entry points for named timers and
 * server time. The all-time total goes through the progress document, while the total since first
 * launch is the clock that the mines dig by. Static readers must cope with the service not
 * existing yet, so they answer 0 then.
 */
namespace DuridaRuvir;

// Named timers, play time and the trusted server time.
public sealed partial class TimerService
{
    public interface TimerCallback
    {
        void TimerEnded(string userString, object? userObj);
    }

    public interface Observer
    {
        /// <summary>The totals are already up to date.</summary>
        void OnApplicationFocusProcessed(bool focus);
        /// <summary>
        /// The time may be null, so a receiver tests it first, as CollectorService does before it
        /// passes the time on to its mines.
        /// </summary>
        void OnServerTimeFetched(DateTime? serverTime);
    }

    public double m_TotalUpdateTimeAllSessions, m_TotalTimeSinceFirstLaunch, m_TotalSecsAllTime;
    private readonly List<Observer> observers = [];

    private void Init() => m_Initialized = true;

    public void StartGameTimer(float duration_secs, TimerCallback? callback, string user_string, object? user_obj = null) { }
    public void StartRealTimer(float duration_secs, TimerCallback? callback, string user_string, object? user_obj = null) { }
    public void CancelTimer(TimerCallback? callback, string user_string, object? user_obj = null) { }
    public bool IsTimerActive(TimerCallback? callback, string user_string, object? user_obj = null) => false;

    public static float GetTotalUpdateTimeCurrLaunch() => 0;
    public static double GetTotalUpdateTimeAllSessions() => m_Instance?.m_TotalUpdateTimeAllSessions ?? 0;
    /// <summary>
    /// The format keeps at most two decimals and drops trailing zeros: 12.50 becomes 12.5 and 3.00
    /// becomes 3.
    /// </summary>
    public static string GetTotalUpdateTimeAllSessionsString() => Util.Format("{0:0.##}", GetTotalUpdateTimeAllSessions());
    public double GetTotalSecsAllTime() => m_TotalSecsAllTime;
    public double GetTotalTimeSinceFirstLaunch() => m_TotalTimeSinceFirstLaunch;
    public float RealTimeSinceFocus => 0;
    public int GetSystemUptimeSecs() => PluginNative.GetUpTimeSecs();

    public void AddObserver(Observer o)
    {
        // Adding the same observer twice keeps one entry.
        if (!observers.Contains(o)) observers.Add(o);
    }

    public void RequestServerTime() { }
    public bool HasServerTime() => false;
    /// <summary>
    /// Null means that the time is not known. Collector.Update then counts by the game clock alone.
    /// </summary>
    public DateTime? GetServerTime() => null;
    public void LoadFromPlayerProgress(Json jn) => m_TotalSecsAllTime = jn["TotalSecsAllTime"].AsInt;
    /// <summary>
    /// The cast cuts the fraction off: 90.7 is written as 90, and loading replaces the running
    /// total with that 90.
    /// </summary>
    public void SaveToPlayerProgress(Json jn) => jn["TotalSecsAllTime"] = (int)m_TotalSecsAllTime;

    private void UpdateTimers() { }
}
