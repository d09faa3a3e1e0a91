/*
 * Checks the timer service: posted work, delays in frames and seconds, named timers, work held
 * back during a critical section, and the clocks for play time and time away. Callbacks write
 * words into Seen, and Take joins and empties them, so each assertion covers just what ran since
 * the one before. Services.Start has to come first, since it brings up the timer service. Sixty
 * frames make one second, and many of the expected values rest on that.
 */
using DuridaRuvir;

namespace Tests;

public class SchedulerTests
{
    /// <summary>
    /// Shared by the tests of this class, so a test that leaves words untaken would pass them on to
    /// the next.
    /// </summary>
    private static readonly List<string> Seen = [];
    private static void See(string what) => Seen.Add(what);

    private static string Take()
    {
        var s = string.Join(' ', Seen);
        Seen.Clear();
        return s;
    }

    [Fact]
    public void Posted_work_runs_in_order_once_and_a_failure_stops_nobody() => Fresh.Run(() =>
    {
        Services.Start();
        var timer = TimerService.m_Instance;
        timer.ExecuteOnNextUpdate(() => See("a"));
        // Null is accepted and logs nothing: the single error expected at the end belongs to the
        // work that throws.
        timer.ExecuteOnNextUpdate(null);
        timer.ExecuteOnNextUpdate(() => throw new InvalidOperationException("b failed"));
        // Work posted from inside a pass waits for a later one, so "later" is missing from the
        // first result.
        timer.ExecuteOnNextUpdate(() => timer.ExecuteOnNextUpdate(() => See("later")));
        // On the main thread this runs at once, before any frame; from another thread it queues
        // behind the work already posted.
        timer.ExecuteOnMainThread(() => See("now"));
        Services.OnAnotherThread(() => timer.ExecuteOnMainThread(() => See("posted")));
        Assert.Equal("now", Take());
        Fresh.Steps();
        Assert.Equal("a posted", Take());
        Fresh.Steps(2);
        Assert.Equal("later", Take());
        Assert.Contains("b failed", Assert.Single(Fresh.TakeErrors()));
    });

    [Fact]
    public void Frame_delays_count_from_their_registration_and_a_cancel_reaches_the_pass_under_way() => Fresh.Run(() =>
    {
        Services.Start();
        var timer = TimerService.m_Instance;
        // Kept in a variable because a cancel has to be given the same delegate that was
        // registered.
        Action victim = () => See("victim");
        timer.DelayedCall_Frames(3, () => See("three"));
        // Runs in the same pass in which both victims below are due, and has to stop the two of
        // them.
        timer.DelayedCall_Frames(1, () => { timer.DelayedCall_Frames_Cancel(victim); See("one"); });
        timer.DelayedCall_Frames(1, victim);
        timer.DelayedCall_Frames(1, victim);
        // A delay of 0 comes with the next pass, just like a delay of 1, and in order of
        // registration: "one zero".
        timer.DelayedCall_Frames(0, () => See("zero"));
        // The new call is shorter than a frame, yet it waits for the next pass instead of joining
        // the one that registers it.
        timer.DelayedCall_Secs(0, () => { timer.DelayedCall_Secs_Cancel(victim); timer.DelayedCall_Secs(0.01f, () => See("again")); });
        timer.DelayedCall_Secs(0, victim);
        Fresh.Steps();
        Assert.Equal("one zero", Take());
        Fresh.Steps();
        Assert.Equal("again", Take());
        Fresh.Steps();
        Assert.Equal("three", Take());
        Fresh.Steps(10);
        Assert.Equal("", Take());
    });

    [Fact]
    public void Seconds_count_only_while_the_game_is_in_front() => Fresh.Run(() =>
    {
        Services.Start(meter: false);
        var timer = TimerService.m_Instance;
        timer.DelayedCall_SecsRealTime(1, () => See("real"));
        timer.DelayedCall_Secs(1, () => See("game"));
        // Does not depend on the meter's clocks but on the frame count: 120 frames are too few,
        // the 30 after them pass 130.
        timer.DelayedCall_ChkFunc(() => Time.FrameCount >= 130, () => See("held"), 100);
        Fresh.Steps(120);
        Assert.Equal("", Take()); // the meter that carries the clocks is not there yet

        Resources.Instantiate("Prefabs/HUDFPS");
        Fresh.Steps(30);
        Assert.Equal("held", Take());
        // The 600 seconds away count for neither timer: both stand at 30 + 20 = 50 frames
        // afterwards, short of the 60 they need.
        Services.Away(600);
        Fresh.Steps(20);
        Assert.Equal("", Take());
        // Stops game time only. The real timer reaches 70 frames and fires; the game timer stays
        // at 50 and gets there with the 15 frames below.
        TimerService.SetTimeScale(0);
        Fresh.Steps(20);
        Assert.Equal("real", Take());
        TimerService.SetTimeScale(1);
        Fresh.Steps(15);
        Assert.Equal("game", Take());
    });

    [Fact]
    public void A_kick_holds_back_what_can_wait() => Fresh.Run(() =>
    {
        Services.Start();
        Fresh.Steps();
        var timer = TimerService.m_Instance;
        Action once = () => See("once");
        HUDFPS.inst!.PerformanceCriticalSectionStart();
        timer.DelayedCall_SecsRealTime_NCS(0.1f, () => See("delayed"));
        timer.ExecuteOnMainThread_NCS(once);
        // The same delegate waiting twice runs once.
        timer.ExecuteOnMainThread_NCS(once);
        Services.OnAnotherThread(() => timer.ExecuteOnMainThread_NCS(() => See("other thread")));
        timer.Run(corAfterKick());
        timer.DelayedCall_SecsRealTime(0.1f, () => See("urgent"));
        // Half a second, well past the 0.1 of both delays, so only the critical section can be
        // holding "delayed" back.
        Fresh.Steps(30);
        Assert.Equal("urgent", Take());
        HUDFPS.inst.PerformanceCriticalSectionEnd();
        // Ending the section runs the posted work inside that very call; the delayed call and the
        // routine need another frame.
        Assert.Equal("once other thread", Take());
        Fresh.Steps();
        Assert.Equal("delayed routine", Take());

        static async Routine corAfterKick()
        {
            await Yielders.PerformanceCriticalSecEnd;
            See("routine");
        }
    });

    private sealed class Owner : TimerService.TimerCallback
    {
        /// <summary>
        /// A null object adds nothing to the text, so "chain" with 7 gives "chain7" and "real"
        /// stays "real". The chain starts its successor from inside the callback.
        /// </summary>
        public void TimerEnded(string userString, object? userObj)
        {
            See(userString + userObj);
            if (userString == "chain") TimerService.m_Instance.StartGameTimer(0.5f, this, "next");
        }
    }

    [Fact]
    public void Named_timers_call_their_owner() => Fresh.Run(() =>
    {
        Services.Start();
        var timer = TimerService.m_Instance;
        var owner = new Owner();
        // Owner, text and object together identify a timer. The 7 is compared by value, since each
        // call boxes its own.
        timer.StartGameTimer(1, owner, "chain", 7);
        timer.StartRealTimer(1, owner, "real");
        timer.StartGameTimer(0, owner, "zero");
        timer.StartGameTimer(1, owner, "cancelled");
        timer.CancelTimer(owner, "cancelled");
        Assert.True(timer.IsTimerActive(owner, "chain", 7));
        Assert.False(timer.IsTimerActive(owner, "chain", 8));
        Fresh.Steps();
        Assert.Equal("zero", Take());
        TimerService.SetTimeScale(0);
        // With the time scale at 0, a second of frames ends the real timer and leaves the chain
        // waiting for its full second of game time.
        Fresh.Steps(61);
        Assert.Equal("real", Take());
        TimerService.SetTimeScale(1);
        Fresh.Steps(61);
        Assert.Equal("chain7", Take());
        Fresh.Steps(32);
        Assert.Equal("next", Take());
    });

    [Fact]
    public void Play_time_goes_on_over_launches_and_the_time_away_counts_since_the_first()
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            Services.Start();
            Fresh.Steps(120);
            Services.Away(3600);
            Fresh.Steps(60);
            var timer = TimerService.m_Instance;
            // 120 + 60 frames are 3 seconds of play; the hour away counts only towards the time
            // since the first launch. A whole number as third argument means decimal places here.
            Assert.Equal(3, TimerService.GetTotalUpdateTimeCurrLaunch(), 1);
            Assert.Equal(3603, timer.GetTotalTimeSinceFirstLaunch(), 0);
            Assert.Equal(1, timer.RealTimeSinceFocus, 1);
            // The 500 handed in here has no part in the next launch's total, which is 3 + 1 = 4.
            timer.Keep(Ledger.From(Json.Parse("""{"TotalSecsAllTime":500}""")!));
        }, data);
        Fresh.Run(() =>
        {
            // German writes decimals with a comma; the stored times must read back the same under
            // it.
            CultureInfo.CurrentCulture = Cultures.Of("de");
            Services.Start();
            Fresh.Steps(60);
            Assert.Equal(4, TimerService.GetTotalUpdateTimeAllSessions(), 1);
            Assert.Equal(1, TimerService.GetTotalUpdateTimeCurrLaunch(), 1);
            Assert.Equal(3604, TimerService.m_Instance.GetTotalTimeSinceFirstLaunch(), 0);
        }, data);
    }

    [Fact]
    public void Every_second_away_counts_once()
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            Services.Start();
            Services.Away(1000); // before the first frame
            Fresh.Steps(30);
            Services.Away(1000);
            Fresh.Steps(30); // back for a moment
            Services.Away(1000);
            Time.Pass(1000); // the machine sleeps with the game open
            Fresh.Steps(60);
            // Four absences of 1000 seconds plus 30 + 30 + 60 frames, or 2 seconds, make 4002.
            // Here 0.1 is a tolerance, not a number of decimals.
            Assert.Equal(4002, TimerService.m_Instance.GetTotalTimeSinceFirstLaunch(), 0.1);
            Assert.Equal(2, TimerService.GetTotalUpdateTimeCurrLaunch(), 0.1);
        }, data);
    }

    [Theory]
    [InlineData(8 * 3600, 300, 8 * 3600 + 300)]
    [InlineData(0, 300, 300)]
    [InlineData(8 * 3600, 4000, 8 * 3600 + 4000)] // on for longer now than it had been then
    [InlineData(40 * 86400, 300, 864000)]
    [InlineData(-86400, 300, 300)] // the date was set back
    public void A_machine_that_is_off_for_the_night_loses_no_second_of_it(int off, int on, int counted)
    {
        var data = Fresh.Folder();
        Fresh.Run(static () =>
        {
            Time.StartMachine();
            Time.Pass(3600);
            Services.Start();
            // Losing focus and flushing leave on disk what the second launch has to work from.
            World.SetFocus(false);
            Prefs.Flush();
        }, data);
        Fresh.Run(() =>
        {
            // The first 3600 repeats the hour before the first launch, so that only off and on lie
            // between the two. Restarting the machine sets its running time back, which is why the
            // wall clock has to supply the night.
            Time.Pass(3600 + off);
            Time.StartMachine();
            Time.Pass(on);
            Services.Start();
            Assert.Equal(counted, TimerService.m_Instance.GetTotalTimeSinceFirstLaunch(), 2.0);
        }, data);
    }
}
