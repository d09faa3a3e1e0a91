/*
 * Checks how routines start, wait, nest, fail and stop, by the number of the frame in which things
 * happen. `Runner` owns the routines: its `cor` methods note their progress in `Seen`, a test
 * moves time on with `Fresh.Steps`, and `Take` hands over the notes and clears them for the next
 * check. A routine gets going through `Run`, or by being awaited inside another one.
 * `Routine.Alive` and `Fresh.TakeErrors` show what is left running and which failures were
 * reported.
 */
using DuridaRuvir;

namespace Tests;

public class RoutineTests
{
    /// <summary>Notes what happened with the number of the frame it happened in.</summary>
    private sealed class Runner : Component
    {
        public readonly List<string> Seen = [];
        public void Note(string what) => Seen.Add($"{what} {Time.FrameCount}");

        /// <summary>
        /// Empties the list as it reads, so each check sees just what happened since the last one;
        /// an empty string means that nothing was noted.
        /// </summary>
        public string Take()
        {
            var s = string.Join(", ", Seen);
            Seen.Clear();
            return s;
        }

        public async Routine corParent()
        {
            Note("start");
            await Wait.NextFrame;
            await corChild(2);
            Note("after child");
        }

        public async Routine corChild(int frames)
        {
            await Wait.Frames(frames);
            Note("child");
        }

        public async Routine corWait(Wait wait)
        {
            await wait;
            Note("on");
        }

        public async Routine corAwait(Routine other)
        {
            await other;
            Note("on");
        }

        /// <summary>
        /// The note in `finally` tells a routine that ran to its end from one that was stopped,
        /// since stopping must not produce it.
        /// </summary>
        public async Routine corFinally()
        {
            try { await Wait.Seconds(1); }
            finally { Note("finally"); }
        }

        /// <summary>
        /// Waits for the end of a frame three times, the middle one inside a child, to show that
        /// passing through a child neither swallows nor adds a frame.
        /// </summary>
        public async Routine corTwoEnds()
        {
            await Wait.EndOfFrame;
            await corEnd();
            await Wait.EndOfFrame;
            Note("third end");
        }

        private static async Routine corEnd() => await Wait.EndOfFrame;

        /// <summary>
        /// Without a wait it fails during the call that starts it; with one it fails in a later
        /// frame. Both ways must look the same to whoever awaits it.
        /// </summary>
        public async Routine corTakeMoney(Wait? first)
        {
            if (first is { } wait) await wait;
            throw new InvalidOperationException("no money");
        }

        /// <summary>
        /// Catches nothing, so "goods" may be noted only if the payment went through.
        /// </summary>
        public async Routine corBuy(Func<Routine> pay)
        {
            await pay();
            Note("goods");
        }

        public async Routine corShop(Func<Routine> pay)
        {
            try { await corBuy(pay); }
            catch (InvalidOperationException e) { Note(e.Message); }
        }

        /// <summary>
        /// Switches off the node that owns it while it is running itself, then awaits an endless
        /// child. Any "tick" would mean that the child survived its owner.
        /// </summary>
        public async Routine corLeave()
        {
            await Wait.NextFrame;
            Node.SetActive(false);
            await corTick();
        }

        public async Routine corTick()
        {
            while (true)
            {
                await Wait.NextFrame;
                Note("tick");
            }
        }
    }

    private static Runner NewRunner() => Scenes.Persistent.Add("n").Add<Runner>();

    [Fact]
    public void It_starts_inside_the_call_and_a_parent_goes_on_in_the_step_in_which_its_child_ends() => Fresh.Run(() =>
    {
        var r = NewRunner();
        var handle = r.Run(r.corParent());
        Assert.Equal("start 0", r.Take());
        Fresh.Steps(5);
        // The parent resumes in frame 1 and its child waits two frames more, so both notes carry a
        // 3: going back to the parent costs no frame.
        Assert.Equal("child 3, after child 3", r.Take());
        Assert.False(handle.IsRunning);
    });

    [Fact]
    public void A_shared_wait_keeps_its_deadline_in_each_routine() => Fresh.Run(() =>
    {
        var r = NewRunner();
        // One `Wait` object serves two routines that start ten frames apart. Half a second is 30
        // frames, so they go on at 30 and 40; a deadline kept in the object itself would mix them
        // up.
        var half = Wait.Seconds(0.5);
        r.Run(r.corWait(half));
        Fresh.Steps(10);
        r.Run(r.corWait(half));
        Fresh.Steps(60);
        Assert.Equal("on 30, on 40", r.Take());
    });

    [Fact]
    public void Every_wait_lasts_as_long_as_it_says() => Fresh.Run(() =>
    {
        var r = NewRunner();
        bool open = false;
        // Shared by both tween cases below, which restart it, so each of them begins from a tween
        // at its start.
        var tween = Scenes.Persistent.Add("t").Add<TweenPosition>(static t => t.Duration = 0.25f);
        (string Name, Func<Wait> Wait, string Expected)[] cases =
        [
            ("no seconds cost a frame", static () => Wait.Seconds(0), "on 1"),
            ("no frames cost a frame", static () => Wait.Frames(0), "on 1"),
            ("a true predicate costs none", static () => Wait.Until(static () => true), "on 0"),
            ("a predicate", () => Wait.Until(() => open), "on 4"),
            ("real time passes in slow motion", static () => Wait.RealSeconds(0.1), "on 6"),
            ("game time slows down with it", static () => Wait.Seconds(0.05), "on 6"),
            ("a tween", () => { tween.Restart(); return Wait.For(tween); }, "on 15"),
            ("a tween whose node goes off", () => { tween.Node.SetActive(true); tween.Restart(); return Wait.For(tween); }, "on 4"),
            ("a finished task", static () => Wait.For(Task.CompletedTask), "on 0"),
        ];
        // The frame counter runs on from case to case, so the result is taken relative to `start`.
        // Twenty steps leave room for the longest wait; had a routine not ended by then, `Take`
        // would return an empty string and cutting off "on " would throw.
        foreach (var (name, wait, expected) in cases)
        {
            open = false;
            Time.TimeScale = name.Contains("slow") ? 0.5f : 1;
            int start = Time.FrameCount;
            r.Run(r.corWait(wait()));
            for (int i = 0; i < 20; i++)
            {
                // Set before the fourth step, so that step is the first in which the predicate is
                // true or the tween's node is off: both cases end on 4.
                if (i == 3) open = true;
                if (i == 3 && name.Contains("goes off")) tween.Node.SetActive(false);
                Fresh.Steps();
            }
            Assert.Equal((name, expected), (name, $"on {int.Parse(r.Take()[3..]) - start}"));
        }
    });

    [Fact]
    public void Each_end_of_a_frame_is_one_frame_later() => Fresh.Run(() =>
    {
        var r = NewRunner();
        r.Run(r.corTwoEnds());
        Fresh.Steps(5);
        Assert.Equal("third end 3", r.Take());
    });

    [Fact]
    public void Stopping_drops_it_where_it_waits_and_an_old_handle_stops_nobody_else() => Fresh.Run(() =>
    {
        var r = NewRunner();
        // The second routine waits for the first, so stopping the first also shows what becomes of
        // those who await it.
        var old = r.Run(r.corFinally());
        var waiting = r.Run(r.corAwait(old));
        old.Stop();
        Assert.False(old.IsRunning);
        Fresh.Steps();
        Assert.Equal("on 1", r.Take()); // who waited for it goes on, and no finally ran

        // Both older handles belong to routines that are over. Stopping through them must not
        // touch the one started after them.
        var fresh = r.Run(r.corFinally());
        old.Stop();
        waiting.Stop();
        Assert.True(fresh.IsRunning);

        // Stopping a parent stops the child that is part of it.
        var parent = r.Run(r.corParent());
        // Two steps bring the parent into its child, which still has a frame to wait. `Take`
        // discards the "start" note, so an empty result later means that the child did not go on.
        Fresh.Steps(2);
        r.Take();
        parent.Stop();
        Fresh.Steps(5);
        Assert.Equal("", r.Take());

        // All of an owner, with the node; a disabled component's go on.
        r.Enabled = false;
        // The routine from `corFinally` above is still under way, and its second runs out within
        // these sixty steps although its component is disabled.
        Fresh.Steps(60);
        Assert.StartsWith("finally", r.Take());
        for (int i = 1; i < 5; i++) r.Run(r.corChild(i));
        r.Node.SetActive(false);
        Assert.Equal(0, Routine.Alive);
        // A routine started on an inactive node must not get as far as its note.
        r.Run(r.corChild(1));
        Fresh.Steps(3);
        Assert.Equal("", r.Take());
    });

    [Fact]
    public void Who_awaits_one_that_fails_ends_too_unless_it_catches_that() => Fresh.Run(() =>
    {
        var r = NewRunner();
        (string Name, Func<Routine> Pay)[] cases =
        [
            ("before its first wait", () => r.corTakeMoney(null)),
            ("after a wait", () => r.corTakeMoney(Wait.Frames(2))),
            ("in what it waits for", () => r.corWait(Wait.Until(Broken()))),
            ("running on its own", () => r.Run(r.corTakeMoney(Wait.NextFrame))),
        ];
        // `pay` is called anew for each run, so the uncaught and the caught failure both start
        // from a new routine. Either way the failure is reported once, even when `corShop` catches
        // it, and nothing may be left alive.
        foreach (var (name, pay) in cases)
        {
            r.Run(r.corBuy(pay));
            Fresh.Steps(4);
            Assert.Equal((name, ""), (name, r.Take()));
            Assert.Contains("no money", Fresh.TakeErrors().Single());

            r.Run(r.corShop(pay));
            Fresh.Steps(4);
            Assert.StartsWith("no money", r.Take());
            Assert.Contains("no money", Fresh.TakeErrors().Single());
            Assert.Equal(0, Routine.Alive);
        }

        // Asked long after it failed, the handle still tells.
        var old = r.Run(r.corTakeMoney(Wait.NextFrame));
        Fresh.Steps(3);
        // The routine failed some frames ago. Awaiting its handle now still ends the buyer before
        // "goods", and the single error shows that the same failure is not reported twice.
        r.Run(r.corBuy(() => old));
        Assert.Equal("", r.Take());
        Assert.Single(Fresh.TakeErrors());

        static Func<bool> Broken()
        {
            // Counts per call of `Broken`, so every run gets its own. The predicate answers false
            // twice and throws when asked a third time, which puts the failure after the wait has
            // begun.
            int asked = 0;
            return () => asked++ > 1 ? throw new InvalidOperationException("no money") : false;
        }
    });

    [Fact]
    public void One_that_switches_its_own_node_off_leaves_nothing_running() => Fresh.Run(() =>
    {
        var r = NewRunner();
        r.Run(r.corLeave());
        Fresh.Steps(4);
        Assert.Equal(("", 0), (r.Take(), Routine.Alive));
    });

    [Fact]
    public void Starting_one_again_allocates_nothing() => Fresh.Run(() =>
    {
        var r = NewRunner();
        Action kicks = () =>
        {
            for (int i = 0; i < 100; i++)
            {
                r.Run(corKick());
                Host.Frame();
            }
        };
        // The first round is the warm-up: what has to be created once may be created here, before
        // the second round is measured. A kick lasts about 6 + 5 = 11 frames and one starts per
        // frame, so several overlap.
        kicks();
        Assert.Equal(0, Fresh.Allocated(kicks));

        static async Routine corKick()
        {
            await Wait.Seconds(0.1);
            await corBall();
        }

        static async Routine corBall() => await Wait.Frames(5);
    });
}
