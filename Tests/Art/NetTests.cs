/*
 * Shoots balls into a simulated goal net and checks that it holds them, reports the touch, comes
 * to rest and can be halted. Mouth builds the floor and the goal and steps the game until the net
 * is still, so each test starts from a settled net. Shots then go through Shoot, and the tests
 * read positions, velocities and the step count straight from the cloth solver.
 */
using DuridaRuvir;

namespace Tests;

public class NetTests
{
    /// <summary>A goal on the ground whose net has come to hang still, and a ball for it.</summary>
    private sealed class Mouth
    {
        public readonly ClothSolver Net;
        public readonly ClothUpdater Updater;
        public readonly Node Goal;
        private readonly Node root;

        public Mouth()
        {
            root = Scenes.Persistent.Add("World");
            // The box is 5 high with its middle at -2.5, so its top is the ground at y = 0.
            root.Add("Floor", static n =>
            {
                n.LocalPosition = new Vector3(0, -2.5f, 0);
                n.Add<BoxCollider>(static c => c.Size = new Vector3(600, 5, 600));
            });
            Goal = Resources.Instantiate("Stadium/Goal", root)!;
            (Net, Updater) = (Goal.Need<ClothSolver>(), Goal.Need<ClothUpdater>());
            Fresh.StepUntil(IsStill, 5);
        }

        public bool IsStill()
        {
            // A net that has hardly been stepped may have no speed yet and would pass for still.
            if (Net.StepCount < 10) return false;
            // Half the squared speed is compared with the solver's sleep threshold, and one
            // particle above it is enough to say no.
            foreach (var v in Net.Velocities)
                if (v.LengthSquared() / 2 > Net.SleepThreshold) return false;
            return true;
        }

        /// <summary>
        /// The start is given relative to the goal line. The ball is placed before its cloth parts
        /// and its body are switched on, so it joins the simulation where the shot begins.
        /// </summary>
        public Node Shoot(Vector3 from, Vector3 velocity)
        {
            var ball = Resources.Instantiate("Ball", root)!;
            ball.Position = from + new Vector3(0, 0, Metres.GoalLine);
            ball.Need<ClothRigidBody>().Enabled = ball.Need<ClothCollider>().Enabled = true;
            var body = ball.Need<RigidBody>();
            (body.Simulated, body.Velocity) = (true, velocity);
            return ball;
        }
    }

    [Fact]
    public void The_net_holds_the_hardest_shot_wherever_it_hits_and_hangs_still_again()
    {
        float[] runs = new float[2];
        for (int run = 0; run < 2; run++)
        {
            float sum = 0;
            Fresh.Run(() =>
            {
                var mouth = new Mouth();
                int touches = 0;
                // Adds at most one per event, however many contacts with the ball it brings.
                // Contacts that are not yet within 0.01 don't count.
                mouth.Net.Collided += (_, contacts) =>
                    touches += contacts.Any(static c => c.Distance < 0.01 && c.Owner?.Name == "d_Ball") ? 1 : 0;
                foreach (float x in (float[])[-17, 5])
                    foreach (float y in (float[])[0.6f, 11.5f])
                    {
                        // The handler outlives the single shot, so the count starts anew for each.
                        touches = 0;
                        // 150 units a second are 30 metres.
                        var ball = mouth.Shoot(new Vector3(x, y, 0), Vector3.Normalize(new Vector3(x * 0.02f, 0.03f, -1)) * 150);
                        float deepest = 0;
                        for (int i = 0; i < 90; i++)
                        {
                            Fresh.Steps();
                            var p = ball.Position - new Vector3(0, 0, Metres.GoalLine);
                            // The net lies towards negative z, so the deepest point is the
                            // smallest z.
                            deepest = Math.Min(deepest, p.Z);
                            // Checked after each step, so a ball that slips through and comes back
                            // is caught too.
                            Assert.True(MathF.Abs(p.X) < 21 && p.Y is > 0.5f and < 15 && p.Z is > -14 and < 0.5f,
                                $"({x}, {y}) was at {p} after {i} frames");
                        }
                        Assert.True(touches > 0, $"({x}, {y}) was never told");
                        Assert.True(deepest < -5.2f, $"({x}, {y}) only came to {deepest}");
                        // Different weights keep opposite errors from cancelling: 1 more in x and
                        // 1 less in y changes the sum by -2, not 0.
                        sum += ball.Position.X + ball.Position.Y * 3 + ball.Position.Z * 7;
                        ball.DestroyNow();
                    }
                Fresh.StepUntil(mouth.IsStill, 5);
                foreach (var p in mouth.Net.Positions) sum += p.X + p.Y + p.Z;
            });
            runs[run] = sum;
        }
        // Exact equality on purpose: two runs with the same shots must give the same simulation,
        // ball and net.
        Assert.Equal(runs[0], runs[1]);
    }

    [Fact]
    public void A_halted_net_keeps_its_shape_and_its_ropes_can_be_drawn()
    {
        Fresh.Run(() =>
        {
            var mouth = new Mouth();
            Assert.All(mouth.Goal.Find("GoalNet")!.GetAllBelow<ClothAttachment>(), static a => Assert.True(a.IsBound));
            mouth.Updater.Halted = true;
            int steps = mouth.Net.StepCount;
            // A copy, so that later steps can't alter what the net is compared with.
            var shape = mouth.Net.Positions.ToArray();
            mouth.Goal.Find("CornerL")!.Position += new Vector3(0, 1, 0);
            Fresh.Steps(10);
            Assert.Equal(steps, mouth.Net.StepCount);
            Assert.Equal(shape, mouth.Net.Positions);
            mouth.Updater.Halted = false;
            Fresh.Steps(10);
            // One solver step per frame, with no catching up on the ten frames spent halted.
            Assert.Equal(steps + 10, mouth.Net.StepCount);
            // The corner was raised by 1 while the net was halted; once released, its top follows
            // from 12.5 to about 13.5.
            Assert.True(mouth.Net.Positions.Max(static p => p.Y) > 13.4f);
            // Resetting brings the particles back to the height of 12.5, although the corner stays
            // raised.
            mouth.Goal.Find("GoalNet")!.Need<Cloth>().ResetParticles();
            Assert.Equal(12.5f, mouth.Net.Positions.Max(static p => p.Y), 0.001f);
        });
    }
}
