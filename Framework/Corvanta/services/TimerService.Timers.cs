/*
 * Keeps a pool of timers, each of which calls its owner once with a string and an object. Starting
 * one takes a free slot or adds a new one; UpdateTimes then drives the slots through UpdateTimers,
 * except in a frame of a second or more. A slot that has run out frees itself before it calls the
 * owner. Slots stay in the list, which grows to the largest number in use at once.
 */
namespace DuridaRuvir;

// Named timers that call their owner back.
public sealed partial class TimerService
{
    public interface TimerCallback
    {
        /// <summary>An owner tells its timers apart by <paramref name="userString"/>.</summary>
        void TimerEnded(string userString, object? userObj);
    }

    private readonly List<Timer> m_Timers = new(16);

    /// <summary>Game time: stands still at time scale 0.</summary>
    public void StartGameTimer(float duration_secs, TimerCallback? callback, string user_string, object? user_obj = null) =>
        FreeTimer().Start(callback, user_string, user_obj, timeLeft: duration_secs);

    /// <summary>
    /// Keeps an end point on the real-time clock instead of seconds left, so it runs on at time
    /// scale 0.
    /// </summary>
    public void StartRealTimer(float duration_secs, TimerCallback? callback, string user_string, object? user_obj = null) =>
        FreeTimer().Start(callback, user_string, user_obj, realTimeEnd: Time.RealTime + duration_secs);

    /// <summary>Frees the first match; others of the same name run on.</summary>
    public void CancelTimer(TimerCallback? callback, string user_string, object? user_obj = null) =>
        Find(callback, user_string, user_obj)?.Reset();

    public bool IsTimerActive(TimerCallback? callback, string user_string, object? user_obj = null) =>
        Find(callback, user_string, user_obj)?.IsTicking() ?? false;

    private Timer? Find(TimerCallback? callback, string user_string, object? user_obj)
    {
        foreach (var t in m_Timers)
            if (t.active && t.IsMatching(callback, user_string, user_obj)) return t;
        return null;
    }

    private Timer FreeTimer()
    {
        foreach (var t in m_Timers)
            if (!t.active) return t;
        var timer = new Timer();
        m_Timers.Add(timer);
        return timer;
    }

    private void UpdateTimers()
    {
        // The count is taken first, so a slot that a callback adds waits for the next update. A
        // free slot further down that a callback takes is still updated in this pass.
        for (int i = 0, n = m_Timers.Count; i < n; i++)
            if (m_Timers[i].active) m_Timers[i].Update(Time.DeltaTime);
    }

    private sealed class Timer
    {
        public bool active;
        private string userString = "";
        private object? userObj;
        private TimerCallback? callback;
        /// <summary>
        /// A timeLeft other than 0 marks a game timer; at 0 the end point decides.
        /// </summary>
        private double timeLeft, realTimeEnd;

        public void Start(TimerCallback? callback, string userString, object? userObj, double timeLeft = 0, double realTimeEnd = 0)
        {
            (this.callback, this.userString, this.userObj, this.timeLeft, this.realTimeEnd) =
                (callback, userString, userObj, timeLeft, realTimeEnd);
            active = true;
        }

        public void Reset()
        {
            // Drops the references to owner and data. Start also sets active, so the flag must be
            // cleared after it.
            Start(null, "", null);
            active = false;
        }

        /// <summary>
        /// The owner must be the same object, but data is compared by Equals, so two boxed 5s
        /// match.
        /// </summary>
        public bool IsMatching(TimerCallback? c, string s, object? o) =>
            ReferenceEquals(callback, c) && userString == s && Equals(userObj, o);
        public bool IsTicking() => active && timeLeft >= 0;

        public void Update(float dt)
        {
            if (timeLeft != 0)
            {
                timeLeft -= dt;
                // Landing exactly on 0 ends the timer one update later, through the branch below,
                // as its end point is 0: 1 second in steps of 0.5 ends at the third update.
                if (timeLeft >= 0) return;
            }
            else if (Time.RealTime < realTimeEnd) return;

            // Free again before its owner hears of it, who may start the next one at once.
            var (owner, name, data) = (callback, userString, userObj);
            Reset();
            owner?.TimerEnded(name, data);
        }
    }
}
