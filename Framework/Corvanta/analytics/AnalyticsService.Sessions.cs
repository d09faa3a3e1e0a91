namespace DuridaRuvir;

// The last play sessions, and what they say about the player's last 24 hours.
public sealed partial class AnalyticsService
{
    /// <summary>There while a session runs; a launch that finds it knows that the one before died.</summary>
    private const string KeySessionRuns = "\u001F";
    private const string KeySessions = "<";
    private const int DaySecs = 86400, SecsBetweenEngagementEvents = 600;
    private static readonly DateTime Epoch = new(2016, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    private List<Session>? recentSessions;
    private bool bSessionRuns;
    private int returningAfterSecs, nSessions24Hrs, playTime24Hrs;
    private float fEngagement;
    private double timeLastEngagementEventSent = double.MinValue;

    /// <summary>Seconds between the last session of the launch before and this one.</summary>
    public int GetReturningAfterSecs() => returningAfterSecs;
    /// <summary>1 is full engagement; the first day always is.</summary>
    public float GetEngagementLevel() => fEngagement;
    public int GetNSessions24Hrs() => nSessions24Hrs;
    public int GetPlayTime24Hrs() => playTime24Hrs;

    public void Clear()
    {
        recentSessions?.Clear();
        Prefs.Delete(KEY_ANALYTICS_NEXT24HR_END_TIME);
    }

    private static long Now => (long)(Time.UtcNow - Epoch).TotalSeconds;

    private void LoadSessions()
    {
        recentSessions = [];
        foreach (var entry in Prefs.GetText(KeySessions).Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            var part = entry.Split(':');
            long.TryParse(part[0], CultureInfo.InvariantCulture, out long end);
            int duration = 0;
            if (part.Length > 1) int.TryParse(part[1], CultureInfo.InvariantCulture, out duration);
            recentSessions.Add(new Session(end == 0 ? 1 : end, duration)); // a damaged entry counts as long past
        }
        returningAfterSecs = recentSessions.Count > 0 ? recentSessions[^1].SecsSinceEnd : 0;
        StartSession();
    }

    private void StartSession()
    {
        if (recentSessions is null || bSessionRuns) return;
        bSessionRuns = true;
        Prefs.SetInt(KeySessionRuns, 1);
        Prefs.FlushLater(); // a crash leaves no second chance
        UpdateEngagement(recentSessions);
        recentSessions.Add(new Session());
    }

    private void SaveSessions()
    {
        if (recentSessions is null || !bSessionRuns) return; // the end of focus and the end of the program may come together
        bSessionRuns = false;
        Prefs.Delete(KeySessionRuns);
        if (recentSessions.Count > 0) recentSessions[^1].Stop();
        int surplus = recentSessions.Count - AppSettingsService.GetIntVal("AnalyticsService.SessionHistoryCount", 20);
        if (surplus > 0) recentSessions.RemoveRange(0, surplus);
        Prefs.SetText(KeySessions, string.Join(',', recentSessions.Select(static s => Util.Format("{0}:{1}", s.EndTime, s.Duration))));
        Prefs.FlushLater();
    }

    private void UpdateEngagement(List<Session> sessions)
    {
        nSessions24Hrs = playTime24Hrs = 0;
        for (int i = sessions.Count - 1; i >= 0; i--)
        {
            var s = sessions[i];
            if (s.EndTime == 0) continue;
            if (s.SecsSinceEnd > DaySecs)
            {
                sessions.RemoveAt(i);
                continue;
            }
            nSessions24Hrs++;
            playTime24Hrs += s.DurationInLast24Hrs;
        }
        int n = AppSettingsService.GetIntVal("AnalyticsService.nSessionsPer24HrsForFullEngagement", 3);
        int minutes = AppSettingsService.GetIntVal("AnalyticsService.playMinsPer24HrsForFullEngagement", 60);
        fEngagement = 1;
        if (TimerService.Get()?.m_TotalTimeSinceFirstLaunch > DaySecs)
        {
            float level = (float)nSessions24Hrs / n + playTime24Hrs / (minutes * 60f);
            if (level >= 0) fEngagement = level;
        }
        TimerService.m_Instance.ExecuteAfterFrames(3, SendEngagementEvents);
    }

    /// <summary>Times are whole seconds since the beginning of 2016; an end of 0 means that it still runs.</summary>
    private sealed class Session
    {
        private readonly long startTime;
        public long EndTime { get; private set; }
        public int Duration { get; private set; }

        public Session() => startTime = Now;
        public Session(long endTime, int duration) => (startTime, EndTime, Duration) = (endTime - duration, endTime, duration);

        public void Stop()
        {
            EndTime = Now;
            Duration = (int)(EndTime - startTime);
        }

        public int SecsSinceEnd => (int)Math.Clamp(Now - EndTime, int.MinValue, int.MaxValue);
        public int DurationInLast24Hrs => Math.Min(Duration, Math.Max(0, DaySecs - SecsSinceEnd));
    }
}
