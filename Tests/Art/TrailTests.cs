/*
 * Checks the mesh of the streak behind the ball, whose points come in threes with the middle one
 * on the ball's way. One test moves a ball by hand at three frame rates and measures the streak's
 * length; the other plays real kicks and compares the streak with the places where the ball was
 * seen.
 */
using DuridaRuvir;

namespace Tests;

public class TrailTests
{
    /// <summary>
    /// World units in one metre.
    /// </summary>
    private const float Metre = 5;

    /// <summary>A ball is moved by hand: at what speed, and how long its trail is then, in metres.</summary>
    [Theory]
    [InlineData(3, 0)]
    [InlineData(20, 4)]
    [InlineData(35, 7)]
    public void It_is_as_long_as_the_ball_flew_just_now(float speed, float length) => Fresh.Run(() =>
    {
        // The length must depend on time flown and not on the number of frames.
        foreach (double frame in (double[])[1 / 30.0, 1 / 60.0, 1 / 240.0])
        {
            var ball = Resources.Instantiate("Ball", Scenes.Persistent.Add("Place"))!;
            var trail = ball.Find("Trail")!;
            // Half a second is more than the trail holds: at 35 m/s the ball flies 17.5 m and 7 m
            // stay, the last 0.2 s. At 3 m/s no trail is expected.
            Fly(0.5);
            AssertLong(length);
            // Put on the spot for the next kick, it draws nothing across the pitch.
            ball.Position += new Vector3(0, 0, 20 * Metre);
            World.Step(frame);
            AssertLong(0);
            Fly(0.5);
            AssertLong(length);
            // Hidden in full flight, it comes back without.
            ball.SetActive(false);
            ball.SetActive(true);
            AssertLong(0);
            Fly(0.5);
            AssertLong(length);
            // A ball at rest for longer than those 0.2 s has lost its trail.
            for (double t = 0; t < 0.25; t += frame) World.Step(frame);
            AssertLong(0);
            ball.DestroyNow();

            void Fly(double seconds)
            {
                for (double t = 0; t < seconds; t += frame)
                {
                    ball.Position += new Vector3(0, 0, (float)(-speed * Metre * frame));
                    World.Step(frame);
                }
            }

            void AssertLong(float metres)
            {
                var r = trail.Need<MeshRenderer>();
                // No length means that the renderer is off, not that the mesh is empty.
                Assert.Equal(metres > 0, r.Enabled);
                if (!r.Enabled) return;
                var places = r.Mesh!.Positions;
                // The middle points of the first and the last three, head and tail. The tolerance
                // is 5 %, so 0.35 m for 7 m.
                Assert.Equal(metres, Vector3.Distance(places[1], places[^2]) / Metre, 0.05f * metres);
                Assert.True(Vector3.Distance(trail.TransformPoint(places[1]), ball.Position) < 0.01f);
            }
        }
    });

    [Fact]
    public void It_lies_along_the_way_of_every_ball_that_is_struck() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        var trail = InPlay.Ball.Node.Find("Trail")!;
        var light = trail.Need<MeshRenderer>();
        for (int kick = 1; kick <= 3; kick++)
        {
            // The next kick can only be given once the game is back at choosing a cell.
            Fresh.StepUntil(static () => ((GMContPenaltyBase)InPlay.Controller).GetState() == GMContPenaltyBase.State.CellSelect);
            TimerService.Get()!.ExecuteOnNextUpdate(static () => Trial.Kick(good: true));
            var way = new List<Vector3>();
            int seen = 0;
            for (int i = 0; i < 180; i++)
            {
                Fresh.Steps();
                // Noted before the streak is looked at, so that its head finds the ball's present
                // place in the list.
                way.Add(InPlay.Ball.Node.Position);
                if (!light.Enabled) continue;
                seen++;
                var places = light.Mesh!.Positions;
                for (int p = 1; p < places.Length; p += 3)
                {
                    var place = trail.TransformPoint(places[p]);
                    // Measured to the nearest noted place, not to the line between two, so part of
                    // a frame's flight is in it.
                    float off = way.Min(w => Vector3.Distance(w, place)) / Metre;
                    Assert.True(off < 0.5f, $"Kick {kick}, frame {i}: the streak is {off} m beside the ball's way");
                }
            }
            // A streak that never showed would otherwise pass every check above.
            Assert.True(seen > 10, $"Kick {kick}: seen in {seen} frames");
        }
    });
}
