/*
 * Checks when tweens end, on which value, and when they call `Finished`. Each test puts a
 * `TweenPosition` on a new persistent node through `New`, starts it, steps the world by hand and
 * reads the node's local position.
 */
using DuridaRuvir;

namespace Tests;

public class TweenTests
{
    private static TweenPosition New(TweenPosition tween) => Scenes.Persistent.Add("n").Add(tween);

    [Theory]
    [InlineData(1 / 60.0)]
    [InlineData(1 / 7.0)]
    public void It_ends_on_the_exact_value_while_game_time_stands_still(double frame) => Fresh.Run(() =>
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            int ended = 0;
            // Game time stands still here, so the tween can only end by unscaled time.
            Time.TimeScale = 0;
            var t = New(new TweenPosition
            {
                From = new Vector3(0.1f, 0, 0), To = new Vector3(0.7f, 0, 0), Duration = 0.3f, Delay = 0.2f, Ease = ease,
                Finished = () => ended++,
            });
            t.PlayForwards();
            Assert.Equal(t.From, t.Node.LocalPosition);
            // All eases share one clock, so each run is measured from its own start. Delay and
            // duration make 0.5 s, and the end may come up to a frame late: steps of 1/7 s reach
            // it with the fourth, at about 0.571.
            double start = Time.UnscaledTime;
            while (t.IsPlaying) World.Step(frame);
            // Compared without tolerance: 0.1f and 0.7f are rounded values, so a sum of small
            // steps could miss them by a hair.
            Assert.Equal(t.To, t.Node.LocalPosition);
            Assert.InRange(Time.UnscaledTime - start, 0.5 - 1e-6, 0.5 + frame);
            t.PlayBackwards();
            while (t.IsPlaying) World.Step(frame);
            Assert.Equal(t.From, t.Node.LocalPosition);
            Assert.Equal((2, 0.0), (ended, Time.GameTime));
        }
    });

    [Fact]
    public void Its_one_completion_action_may_start_the_next_run() => Fresh.Run(() =>
    {
        var seen = new List<string>();
        var t = New(new TweenPosition { From = new Vector3(0.1f, 0, 0), To = new Vector3(0.7f, 0, 0), Duration = 0.3f });
        t.Finished = () => seen.Add("replaced");
        // Replaces the action above, which must not run. While it runs it sets the next action and
        // starts the way back; that new run must survive the end of this one.
        t.Finished = () =>
        {
            seen.Add("there");
            t.Finished = () => seen.Add("and back");
            t.PlayBackwards();
        };
        t.PlayForwards();
        Fresh.Steps(60);
        Assert.Equal(["there", "and back"], seen);
        t.PlayForwards();
        Fresh.Steps(3);
        // Jumps to the end and stops there without calling `Finished`, so the count stays at 2.
        t.ToEnd();
        Assert.Equal((t.To, false, 2), (t.Node.LocalPosition, t.IsPlaying, seen.Count));
    });

    [Fact]
    public void Ping_pong_keeps_its_period_at_any_frame_rate() => Fresh.Run(() =>
    {
        var t = New(new TweenPosition { Style = TweenStyle.PingPong, To = Vector3.UnitX, Duration = 1 });
        t.PlayForwards();
        double time = 0;
        for (int i = 0; i < 500; i++)
        {
            // Every seventh frame is a long one. The 500 frames make about 28 s, or 14 periods, so
            // any time lost at a turn would add up beyond the tolerance.
            double frame = i % 7 == 0 ? 0.31 : 0.013;
            World.Step(frame);
            time += (float)frame;
            double phase = time % 2;
            // A period is 2 s, up and down again: at 1.3 s the expected place is 2 - 1.3 = 0.7.
            Assert.Equal(phase <= 1 ? phase : 2 - phase, t.Node.LocalPosition.X, 0.001);
        }
    });
}
