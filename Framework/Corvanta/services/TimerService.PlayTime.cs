namespace DuridaRuvir;

// Play time of this launch, of this machine and of the player; the time since the first launch, which also counts the time away.
public sealed partial class TimerService
{
    public interface Observer
    {
        /// <summary>The totals are already up to date.</summary>
        void OnApplicationFocusProcessed(bool focus) { }
        void OnServerTimeFetched(DateTime? serverTime) { }
    }

    private const string KeyAllSessions = "\u0012", KeySinceFirstLaunch = "!", KeyUptime = "\"";
    private const int UPTIME_PROCESSING_COOLDOWN_FRAMES = 100;
    private const int LongestTimeAwaySecs = 864000;

    private static double totalUpdateTimeCurrLaunch;
    public double m_TotalUpdateTimeAllSessions, m_TotalTimeSinceFirstLaunch, m_TotalSecsAllTime;

    private double realtimeOnFocus;
    private int addUptimeFrame = -100;

    /// <summary>Play seconds of this launch.</summary>
    public static double GetTotalUpdateTimeCurrLaunch() => totalUpdateTimeCurrLaunch;
    /// <summary>Play seconds of all launches on this machine.</summary>
    public static double GetTotalUpdateTimeAllSessions() => m_Instance?.m_TotalUpdateTimeAllSessions ?? 0;
    public static string GetTotalUpdateTimeAllSessionsString() => Util.Format("{0:0.##}", GetTotalUpdateTimeAllSessions());
    /// <summary>Play seconds of the player, carried in the progress document.</summary>
    public double GetTotalSecsAllTime() => m_TotalSecsAllTime;
    public double GetTotalTimeSinceFirstLaunch() => m_TotalTimeSinceFirstLaunch;
    /// <summary>0 while the game has no focus.</summary>
    public float RealTimeSinceFocus => realtimeOnFocus < 0 ? 0 : (float)(Time.RealTime - realtimeOnFocus);
    public int GetSystemUptimeSecs() => PluginNative.GetUpTimeSecs();

    public void Keep(Ledger l) => l.Keep("TotalSecsAllTime", (int)m_TotalSecsAllTime, v => m_TotalSecsAllTime = v.AsInt);

    protected override bool Start()
    {
        Util.TryParseDouble(Prefs.GetText(KeyAllSessions, "0"), out m_TotalUpdateTimeAllSessions);
        Util.TryParseDouble(Prefs.GetText(KeySinceFirstLaunch, "0"), out m_TotalTimeSinceFirstLaunch);
        AddUptimeToTotalTimeSinceFirstLaunch();
        Util.s_ExecuteOnNextUpdate = ExecuteOnNextUpdate;
        return true;
    }

    private void UpdateTimes()
    {
        if (rtss_ServerTimeFetch > 0) serverTimeCurr = serverTimeFetched.AddSeconds(Time.RealTime - rtss_ServerTimeFetch);
        double dt = Time.UnscaledDeltaTime;
        if (dt >= 1) return; // the frame after a stall is no play time
        totalUpdateTimeCurrLaunch += dt;
        m_TotalUpdateTimeAllSessions += dt;
        m_TotalSecsAllTime += dt;
        m_TotalTimeSinceFirstLaunch += dt;
        UpdateTimers();
    }

    /// <summary>The time away is what the machine's uptime grew; after a restart of the machine it is the uptime alone.</summary>
    private void AddUptimeToTotalTimeSinceFirstLaunch()
    {
        if (Time.FrameCount - addUptimeFrame < UPTIME_PROCESSING_COOLDOWN_FRAMES) return;
        addUptimeFrame = Time.FrameCount;
        int uptime = GetSystemUptimeSecs();
        int gap = uptime - Prefs.GetInt(KeyUptime, uptime);
        if (gap < 0) gap = uptime;
        if (gap > LongestTimeAwaySecs) gap = 0;
        m_TotalTimeSinceFirstLaunch += gap;
    }

    protected override void FocusChanged(bool focus)
    {
        if (focus)
        {
            realtimeOnFocus = Time.RealTime;
            AddUptimeToTotalTimeSinceFirstLaunch();
        }
        else
        {
            realtimeOnFocus = -1;
            StoreTotals();
        }
        observers.Tell(o => o.OnApplicationFocusProcessed(focus));
    }

    protected override void Quitting() => StoreTotals();

    private void StoreTotals()
    {
        Prefs.SetText(KeyAllSessions, Util.ToString(m_TotalUpdateTimeAllSessions));
        Prefs.SetInt(KeyUptime, GetSystemUptimeSecs());
        Prefs.SetText(KeySinceFirstLaunch, Util.ToString(m_TotalTimeSinceFirstLaunch));
    }
}
