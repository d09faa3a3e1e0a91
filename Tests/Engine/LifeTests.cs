/*
 * Follows components through their lives by the words they leave behind. Small components add a
 * word to the shared list Told from each hook; a test steps frames or switches, moves and destroys
 * nodes, then compares the joined words. Take also empties the list, so each check sees only what
 * came since the last one and a forgotten Take spoils the next. Other tests cover delayed calls,
 * routines, exceptions and the time spent without focus.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Which hooks a component gets, and in which order.</summary>
public class LifeTests
{
    private static readonly List<string> Told = [];

    private static string Take()
    {
        var s = string.Join(", ", Told);
        Told.Clear();
        return s;
    }

    /// <summary>
    /// Prefix and OnWake have to be set in the callback of Add: under an active node the component
    /// wakes before Add returns, and "wake" would be told without them.
    /// </summary>
    private class Teller : Component
    {
        public string Prefix = "";
        public Action? OnWake;
        protected void Tell(string what) => Told.Add(Prefix + what);
        protected override void Wake() { Tell("wake"); OnWake?.Invoke(); }
        protected override void WhenEnabled() => Tell("enabled");
        protected override void FirstFrame() => Tell("first");
        protected override void Update() => Tell("update");
        protected override void LateUpdate() => Tell("late");
        protected override void WhenDisabled() => Tell("disabled");
        protected override void WhenDestroyed() => Tell("destroyed");
        protected override void FocusChanged(bool focus) => Tell("focus " + focus);
        protected override void Quitting() => Tell("quit");
    }

    [Fact]
    public void Hooks_come_in_their_order_and_only_to_what_is_active() => Fresh.Run(() =>
    {
        var node = Scenes.Persistent.Add("n");
        var c = node.Add<Teller>();
        Assert.Equal("wake, enabled", Take());
        // "first" comes once, right before the first update, and not again in the second frame.
        Fresh.Steps(2);
        Assert.Equal("first, update, late, update, late", Take());

        // The frame spent disabled leaves no word, and enabling again brings neither a second
        // "wake" nor a second "first".
        c.Enabled = false;
        Fresh.Steps();
        c.Enabled = true;
        Fresh.Steps();
        Assert.Equal("disabled, enabled, update, late", Take());

        node.SetActive(false);
        Fresh.Steps();
        // An inactive node hears nothing of focus or quitting either, so "disabled" is all there
        // is.
        World.SetFocus(false);
        World.SetFocus(true);
        World.Quit();
        Assert.Equal("disabled", Take());

        node.SetActive(true);
        World.SetFocus(false);
        // Without focus the world does not update: this frame leaves no word between the two
        // changes of focus.
        Fresh.Steps();
        World.SetFocus(true);
        World.Quit();
        Assert.Equal("enabled, focus False, focus True, quit", Take());

        // Destroy only marks the node. It still gets the updates of the next frame and goes at the
        // end of that, so Exists is true until then.
        node.Destroy();
        Assert.True(node.Exists());
        Fresh.Steps();
        Assert.Equal("update, late, disabled, destroyed", Take());
        Assert.False(node.Exists() || c.Exists());
    });

    [Fact]
    public void A_detached_node_sleeps_until_it_enters_the_tree() => Fresh.Run(() =>
    {
        var off = new Node("off");
        // Switched off before it is attached, so it stays asleep when top enters the tree, and
        // wakes only when it is switched on.
        off.SetActive(false);
        off.Add<Teller>(t => t.Prefix = "off ");
        var top = new Node("top");
        top.Add<Teller>(t => t.Prefix = "top ");
        off.Parent = top;
        top.Add("on").Add<Teller>(t => t.Prefix = "on ");
        Assert.Equal("", Take());
        Scenes.Persist(top);
        Assert.Equal("top wake, top enabled, on wake, on enabled", Take());
        off.SetActive(true);
        Assert.Equal("off wake, off enabled", Take());
        // This does not take top out of the tree: no hook is called, and all three are still
        // enabled when DestroyNow comes.
        top.Parent = null;
        Assert.Equal("", Take());
        // Works at once, without a frame. The whole branch is disabled before anything in it is
        // destroyed, parents ahead of their children, so a WhenDestroyed hook finds no neighbour
        // still running.
        top.DestroyNow();
        Assert.Equal("top disabled, off disabled, on disabled, top destroyed, off destroyed, on destroyed", Take());
    });

    /// <summary>
    /// Builds the scene that is loaded by this name. The first component to wake switches off all
    /// roots, and c is inactive from the start.
    /// </summary>
    [Scene("LifeTests")]
    private static void Layout(Scene scene)
    {
        scene.Add("a", n => n.Add<Teller>(t =>
            (t.Prefix, t.OnWake) = ("a ", () => { foreach (var root in scene.Roots) root.SetActive(false); }
        )));
        scene.Add("b", n => n.Add<Teller>(t => t.Prefix = "b "));
        scene.Add("c", n => n.SetActive(false)).Add<Teller>(t => t.Prefix = "c ");
    }

    [Fact]
    public void What_was_active_when_its_scene_loaded_wakes_whatever_an_earlier_wake_does() => Fresh.Run(() =>
    {
        Scenes.Load("LifeTests");
        Fresh.Steps();
        // b was active when the scene was loaded and still wakes, though a has switched it off by
        // then. Neither is told "enabled", as both are inactive after the first wake, and c stays
        // asleep.
        Assert.Equal("a wake, b wake", Take());
    });

    [Fact]
    public void A_newcomer_of_a_frame_is_first_updated_in_the_next() => Fresh.Run(() =>
    {
        Scenes.Persistent.Add("n").Add<Maker>();
        Fresh.Steps();
        Assert.Equal("wake, enabled", Take());
        Fresh.Steps();
        Assert.Equal("first, update, late", Take());
    });

    private sealed class Maker : Component
    {
        /// <summary>
        /// A call with no delay still comes in the same frame, so the new node wakes during the
        /// first step but has to wait for the second to be updated.
        /// </summary>
        protected override void FirstFrame() => CallAfter(0, () => Node.Add("made").Add<Teller>());
    }

    [Fact]
    public void An_exception_ends_that_call_only() => Fresh.Run(() =>
    {
        var n = Scenes.Persistent.Add("n");
        // Added ahead of the Teller, so that each of its exceptions comes before the hook that
        // must still be called.
        n.Add<Thrower>();
        n.Add<Teller>();
        Fresh.Steps();
        Assert.Equal("wake, enabled, first, update, late", Take());
        var errors = Fresh.TakeErrors();
        // Takes the message from the first line of each error. The order is that of the frame:
        // delayed calls come after Update, and the routine at the end.
        Assert.Equal(["in wake", "in update", "in a call", "in a routine"], errors.Select(static e => e.Split('\n')[0].Split(": ")[1]));
        Assert.All(errors, static e => Assert.Contains(nameof(Thrower), e));
        Fresh.Steps();
        // Only Update throws again. The call was made once, and the routine is started in frame 1
        // alone.
        Assert.Single(Fresh.TakeErrors());
    });

    private sealed class Thrower : Component
    {
        protected override void Wake()
        {
            // Asked for before the throw, to show that a failed Wake does not take back what it
            // had already set up.
            CallAfter(0, static () => throw new Exception("in a call"));
            throw new Exception("in wake");
        }

        protected override void Update()
        {
            if (Time.FrameCount == 1) Run(corThrow());
            throw new Exception("in update");
        }

        private static async Routine corThrow()
        {
            // Waiting first moves the exception out of the Update that started the routine, so it
            // has to be caught on its own.
            await Wait.EndOfFrame;
            throw new Exception("in a routine");
        }
    }

    [Fact]
    public void One_frame_runs_in_the_promised_order() => Fresh.Run(() =>
    {
        var n = Scenes.Persistent.Add("n");
        var c = n.Add<Ordered>();
        World.Draw = () => Told.Add("draw");
        Fresh.Steps();
        Take();
        // Started in the opposite order to the one expected: what a routine waits for decides its
        // place, not when it was started.
        c.Run(c.corEnd());
        c.Run(c.corNext());
        // Pushed before the frame, the key must already be seen by the fixed update, the first
        // step of it.
        Input.Push(new InputEvent(InputKind.Down, Key.Space, default, 0));
        Fresh.Steps();
        Assert.Equal("fixed with Space, update, routine, late, draw, frame end", Take());
    });

    private sealed class Ordered : Component
    {
        protected override void FixedUpdate() => Told.Add("fixed" + (Input.Pressed(Key.Space) ? " with Space" : ""));
        protected override void Update() => Told.Add("update");
        protected override void LateUpdate() => Told.Add("late");
        public async Routine corNext() { await Wait.NextFrame; Told.Add("routine"); }
        public async Routine corEnd() { await Wait.EndOfFrame; Told.Add("frame end"); }
    }

    [Fact]
    public void A_delayed_call_comes_on_game_time_and_ends_with_its_node() => Fresh.Run(() =>
    {
        var n = Scenes.Persistent.Add("n");
        var c = n.Add<Teller>();
        // A disabled component still gets its delayed calls; only its hooks stop.
        c.Enabled = false;
        Take();
        // Kept in variables because CancelCall is given the same delegate that was handed to
        // CallAfter.
        Action never = static () => Told.Add("never"), half = static () => Told.Add("half a second");
        c.CallAfter(0, static () => Told.Add("next update"));
        c.CallAfter(0.5f, half);
        c.CallAfter(0.5f, never);
        c.CancelCall(never);
        Assert.Equal("", Take());
        Fresh.Steps();
        Assert.Equal("next update", Take());
        // Delays count scaled time, so these 100 frames bring the call no nearer.
        Time.TimeScale = 0;
        Fresh.Steps(100);
        Time.TimeScale = 1;
        // With the one frame above this makes 29, or 0.483 s; the 30th reaches the half second.
        Fresh.Steps(28);
        Assert.Equal("", Take());
        Fresh.Steps();
        Assert.Equal("half a second", Take());
        // A long frame holds both: the earlier comes first, whoever asked first.
        c.CallAfter(0.2f, static () => Told.Add("goal"));
        c.CallAfter(0.1f, static () => Told.Add("kick"));
        World.Step(0.3);
        Assert.Equal("kick, goal", Take());
        c.CallAfter(0.5f, never);
        // Switching the node off drops its waiting calls, and switching it on again does not bring
        // them back: 60 frames are a full second.
        n.SetActive(false);
        n.SetActive(true);
        Fresh.Steps(60);
        Assert.Equal("", Take());
    });

    [Fact]
    public void The_time_away_falls_into_no_frame() => Fresh.Run(static () =>
    {
        // A clock moved by hand. The host is started anew so that its frames can be measured by
        // it.
        double now = 100;
        Host.Stop();
        Host.Start(new HostSetup());
        Time.Clock = () => now;
        World.SetFocus(true);
        // Eight hours pass between losing and regaining focus in the second round, yet the next
        // frame must measure just the 0.02 s after the return. The rounds with 0 set the focus
        // again without having lost it.
        foreach (double away in (double[])[0, 8 * 3600, 0])
        {
            if (away > 0) World.SetFocus(false);
            now += away;
            World.SetFocus(true);
            now += 0.02;
            Host.Frame();
            Assert.Equal(0.02f, Time.UnscaledDeltaTime, 0.001f);
        }
    });
}
