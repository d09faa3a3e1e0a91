/*
 * Throws the ball from a fixed hand towards a chosen point and checks that what the ball foretells
 * agrees with its flight, and that it reports what it meets. Open makes the nets ready without
 * practice running, Throw sets up the ball and starts it, and Frames steps the game with a
 * collision check after each step. Hits arrive through Ball.Observer and are kept in order by
 * Ears. The wicket lies near z = 0 and the hand at z = 41, so a delivery flies towards smaller z.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>A ball thrown at the wicket, without anybody who bowls it.</summary>
public class ThrownBallTests
{
    private static readonly Vector3 Hand = new(1.9f, 4.4f, 41);

    [Theory]
    [InlineData(42, 0, 0)]
    [InlineData(66, 5, -5)]
    [InlineData(50, -7, 3)]
    // So short that it bounces on its way.
    [InlineData(50, 3, 0, 6, 0.11f)]
    public void What_is_told_of_its_way_is_what_it_flies(float speed, float swingX, float swingY, float z = 2, float y = 1.5f) =>
        Fresh.Run(() =>
        {
            Open();
            var (ball, to) = (InPlay.Ball, new Vector3(0.5f, y, z));
            Throw(to, speed, new Vector2(swingX, swingY));
            // The speed along z stays constant, so the time is distance by speed: (41 - 2) / 42 is
            // about 0.93 s in the first case. Swing and bounce must not change it.
            Assert.Equal((Hand.Z - z) / speed, ball.GetLocAndTimeAtXYplane(z, out var there), 0.001f);
            Near(to, there, 0.01f);

            // A bat that leans back, and its line.
            var (p1, p2) = (new Vector3(0, 2.2f, 2.4f), new Vector3(0, 0.2f, 1.8f));
            // At right angles to the line from p1 to p2 in the plane of y and z: that line runs
            // (0, -2, -0.6), this points along (0, -0.6, 2), and their product is 0.
            var n = Vector3.Normalize(new Vector3(0, p2.Z - p1.Z, p1.Y - p2.Y));
            // The plane is given as normal and distance, with n · x + d = 0; d is -n · p1 because
            // p1 lies on it.
            float meets = ball.GetLocAndTimeAtPlane(n, -Vector3.Dot(n, p1), out var atBat, p1.Z);
            Assert.Equal(0, Vector3.Dot(n, atBat - p1), 0.001f);
            Assert.True(ball.IsShotContactPossible(p1, p2, out float off));
            // off is measured along the bat: how far the meeting point, without its x, lies from
            // p2, compared with the sweet spot's distance from there.
            Assert.Equal(Math.Abs(Vector3.Distance(atBat with { X = 0 }, p2) - Batsman.GetSweetSpotDistFromBase()), off, 0.01f);
            // The same bat lifted by 3 is above the ball, so no contact is possible.
            Assert.False(ball.IsShotContactPossible(p1 + 3 * Vector3.UnitY, p2 + 3 * Vector3.UnitY, out _));

            float stumps = ball.iTimeToStumpsFront;
            Near(atBat, ball.GetBallPosition(meets), 0.01f);
            // A step of 1/60 s is shorter than the margin of 0.02 s, so the last step compared
            // still ends before the ball reaches the stumps.
            while (ball.GetTime() < stumps - 0.02f)
            {
                // Asked before the step and compared after it, so this is a forecast and not a
                // reading of the present place.
                var told = ball.GetBallPosition(ball.GetTime() + 1 / 60f);
                Fresh.Steps();
                Near(told, ball.Node.Position, 0.02f);
            }
            Assert.InRange(ball.Node.Position.Z, 0, 2);
        });

    [Theory]
    [InlineData(0, 0.7f, "stumps 1")]
    [InlineData(0.23f, 1.4f, "stumps 1")]
    [InlineData(0, 1.7f, "passed")]
    [InlineData(0.6f, 0.7f, "passed")]
    [InlineData(-0.6f, 0.7f, "leg")]
    // And from there back to the other end.
    [InlineData(-0.6f, 0.7f, "leg, stumps 2", 0, 40)]
    [InlineData(-0.6f, 0.7f, "leg, bowler", 2.4f, 44)]
    public void It_meets_what_is_in_its_way_once(float x, float y, string expected, float backX = 0, float backZ = 0) => Fresh.Run(() =>
    {
        // On slow displays, on fast ones and in slow motion alike.
        foreach (float pace in (ReadOnlySpan<float>)[1, 4, 1.6f, 0.4f])
        {
            // Runs again for each pace, as the throw before has left its hits and its place
            // behind.
            Open();
            var (ball, heard) = (InPlay.Ball, new Ears());
            ball.observer = heard;
            AddPart(InPlay.Batsman.Node, new Vector3(-0.55f, 1.1f, 1.2f), InPlay.Batsman.colliders);
            AddPart(InPlay.Bowler.Node, new Vector3(2.4f, 0.7f, 44), null);
            Time.TimeScale = pace;
            // 41 units at speed 60 take about 0.68 s, so the 0.75 s below carry the ball past the
            // stumps. At pace 4 one step of 1/60 s moves it 4 units, far more than the leg's
            // radius of 0.2, so hits must be found on the way between two places.
            Throw(new Vector3(x, y, 0), 60, default);
            Frames(0.75f);
            if (backZ > 0)
            {
                ball.Node.Position = new Vector3(backX, 0.7f, 10);
                // The upward speed is gravity times half the flight time, which brings the ball
                // back to height 0.7 at backZ. For backZ = 40 it flies 30 units in 0.5 s and needs
                // gravity times 0.25.
                ball.SetVelocity(new Vector3(0, Ball.gravityAcc * (backZ - 10) / 120, 60));
                // Takes in the jump to z = 10 with no time passing, before the way back is
                // followed.
                ball.BallPhysicsUpdate(0);
                ball.CheckCollisionBetweenCurrentAndPrevLoc();
                Frames(0.9f);
            }
            // The whole list is compared, so a hit told twice fails just as a missing one does.
            Assert.Equal($"{pace}: {expected}", $"{pace}: {string.Join(", ", heard.All)}");
        }
    });

    [Theory]
    [InlineData(0, "center")]
    [InlineData(0.5f, "left")]
    [InlineData(2.2f, "leftWide")]
    [InlineData(-0.5f, "right")]
    [InlineData(-1, "rightWide")]
    public void It_is_on_one_side_of_the_stumps(float x, string expected) => Fresh.Run(() =>
    {
        Open();
        // No step follows, and the ball is still at x = 1.9. The side must come from where it will
        // arrive, not from where it is.
        Throw(new Vector3(x, 1, 0), 60, default);
        Assert.Equal(expected, $"{InPlay.Ball.GetDeliveryAlignmentWithStumps()}");
    });

    private static void Open()
    {
        if (Nets.Pitch is null) NetsTests.Open();
        if (InPlay.Practice.Enabled) InPlay.Practice.Exit();
    }

    /// <summary>
    /// BallPhysicsInit comes last, as the way to the target depends on the place, swing and speed
    /// set before it. Reset comes first and clears the throw before.
    /// </summary>
    private static void Throw(Vector3 to, float speed, Vector2 swing)
    {
        var ball = InPlay.Ball;
        ball.Reset();
        // Out of the bowler's hand.
        ball.Node.Parent = Globals.transGame;
        ball.Node.Position = Hand;
        ball.SetSwingAcc(swing);
        ball.speed = speed;
        ball.BallReleased();
        ball.BallPhysicsInit(to);
    }

    /// <summary>
    /// Counts game time and not steps, so slow motion takes more steps for the same flight.
    /// </summary>
    private static void Frames(float seconds)
    {
        for (double end = Time.GameTime + seconds; Time.GameTime < end;)
        {
            Fresh.Steps();
            InPlay.Ball.CheckCollisionBetweenCurrentAndPrevLoc();
        }
    }

    /// <summary>
    /// Switches off the colliders the man has, parts from earlier rounds included, so that one
    /// sphere at a known place is left to be hit. A list makes it a leg of radius 0.2 that is also
    /// entered there; null makes it a bowler of radius 0.5.
    /// </summary>
    private static void AddPart(Node man, Vector3 at, List<Collider>? among)
    {
        foreach (var old in man.GetAllBelow<Collider>(includeInactive: true)) old.Enabled = false;
        var part = new Node("Part") { Parent = man, Position = at };
        among?.Add(part.Add<SphereCollider>(static c => c.Radius = 0.2f));
        if (among is null) part.Add<SphereCollider>(static c => c.Radius = 0.5f);
    }

    private static void Near(Vector3 expected, Vector3 actual, float within) =>
        Assert.True(Vector3.Distance(expected, actual) < within, $"{actual} instead of {expected}");

    private sealed class Ears : Ball.Observer
    {
        public readonly List<string> All = [];

        public void OnCollidedWithStumps1() => All.Add("stumps 1");
        public void OnCollidedWithStumps2() => All.Add("stumps 2");
        public void OnCollidedWithBatsman(LBWData lbwData) => All.Add("leg");
        public void OnCollidedWithBowler() => All.Add("bowler");
        public void OnPassedStumpsWithoutCollision() => All.Add("passed");
    }
}
