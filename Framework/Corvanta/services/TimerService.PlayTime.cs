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

    private const string KeyAllSessions = "\u0012", KeySinceFirstLaunch = "!", KeyUptime = "\"", KeyDate = "TimerService.CountedUpTo";
    private const int LongestTimeAwaySecs = 864000;

    private static double totalUpdateTimeCurrLaunch;
    public double m_TotalUpdateTimeAllSessions, m_TotalTimeSinceFirstLaunch, m_TotalSecsAllTime;

    private double realtimeOnFocus;
    /// <summary>Seconds since the machine started, up to which the time since the first launch is counted.</summary>
    private double countedUpTo;

    /// <summary>Play seconds of this launch.</summary>
    public static double GetTotalUpdateTimeCurrLaunch() => totalUpdateTimeCurrLaunch;
    /// <summary>Play seconds of all launches on this machine.</summary>
    public static double GetTotalUpdateTimeAllSessions() => m_Instance?.m_TotalUpdateTimeAllSessions ?? 0;
    public static string GetTotalUpdateTimeAllSessionsString() => Util.Format("{0:0.##}", GetTotalUpdateTimeAllSessions());
    /// <summary>Play seconds of the player, carried in the progress document.</summary>
    public double GetTotalSecsAllTime() => m_TotalSecsAllTime;
    /// <summary>
    /// The player's clock, on which everything hangs that takes its time. It comes along with the progress from another computer: then it
    /// stands so many seconds ahead of this one's own.
    /// </summary>
    public double GetTotalTimeSinceFirstLaunch() => m_TotalTimeSinceFirstLaunch + SecsAhead;
    public double SecsAhead { get; set; }
    /// <summary>0 while the game has no focus.</summary>
    public float RealTimeSinceFocus => realtimeOnFocus < 0 ? 0 : (float)(Time.RealTime - realtimeOnFocus);
    public int GetSystemUptimeSecs() => PluginNative.GetUpTimeSecs();

    public void Keep(Ledger l)
    {
        int secs = (int)m_TotalSecsAllTime;
        l.Keep("TotalSecsAllTime", ref secs);
        if (l.Reads) m_TotalSecsAllTime = secs;
    }

    protected override bool Start()
    {
        Util.TryParseDouble(Prefs.GetText(KeyAllSessions, "0"), out m_TotalUpdateTimeAllSessions);
        Util.TryParseDouble(Prefs.GetText(KeySinceFirstLaunch, "0"), out m_TotalTimeSinceFirstLaunch);
        countedUpTo = Prefs.GetInt(KeyUptime, GetSystemUptimeSecs());
        Util.TryParseDouble(Prefs.GetText(KeyDate, "0"), out double left);
        double uptime = Time.Uptime, away = left > 0 ? DateSecs - left : 0;
        // The machine was started anew since, and only the date tells how long it was off. One that was set back does not.
        if (away > uptime) countedUpTo = uptime - away;
        else if (countedUpTo > uptime) countedUpTo = uptime > LongestTimeAwaySecs ? uptime : 0;
        CountTime();
        Util.s_ExecuteOnNextUpdate = ExecuteOnNextUpdate;
        return true;
    }

    private void UpdateTimes()
    {
        if (rtss_ServerTimeFetch > 0) serverTimeCurr = serverTimeFetched.AddSeconds(Time.RealTime - rtss_ServerTimeFetch);
        CountTime();
        double dt = Time.UnscaledDeltaTime;
        if (dt >= 1) return; // the frame after a stall is no play time
        totalUpdateTimeCurrLaunch += dt;
        m_TotalUpdateTimeAllSessions += dt;
        m_TotalSecsAllTime += dt;
        UpdateTimers();
    }

    /// <summary>
    /// Every second counts once, whether somebody plays, looks away or the machine sleeps: the machine's own clock tells how many passed.
    /// After weeks away, ten days count.
    /// </summary>
    private void CountTime()
    {
        double now = Time.Uptime, passed = now - countedUpTo;
        countedUpTo = now;
        m_TotalTimeSinceFirstLaunch += Math.Clamp(passed, 0, LongestTimeAwaySecs);
    }

    protected override void FocusChanged(bool focus)
    {
        if (focus)
        {
            realtimeOnFocus = Time.RealTime;
            CountTime();
        }
        else
        {
            realtimeOnFocus = -1;
            StoreTotals();
        }
        observers.Tell(o => o.OnApplicationFocusProcessed(focus));
    }

    protected override void Quitting() => StoreTotals();

    private static double DateSecs => (Time.UtcNow - DateTime.UnixEpoch).TotalSeconds;

    /// <summary>Into the preferences, whose next writing takes them to the disk.</summary>
    internal void StoreTotals()
    {
        CountTime();
        Prefs.SetDouble(KeyAllSessions, m_TotalUpdateTimeAllSessions);
        Prefs.SetInt(KeyUptime, (int)countedUpTo);
        Prefs.SetDouble(KeyDate, DateSecs);
        // The rest of the second is counted by the next launch.
        Prefs.SetDouble(KeySinceFirstLaunch, m_TotalTimeSinceFirstLaunch - (countedUpTo - (int)countedUpTo));
    }
}
