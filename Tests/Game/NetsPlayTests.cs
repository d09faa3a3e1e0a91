/*
 * Plays balls in the nets and checks how they end and what is on the screen meanwhile.
 * NetsTests.Open loads the scene; a NetsRobot then bats, at frame lengths given by a function, and
 * reports each ball. The test of endings raises the collision events by hand instead, and the one
 * of stepping drags a finger over the screen.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Whole balls in the nets, from the bowler's choice to the next one.</summary>
public class NetsPlayTests
{
    private const int Balls = 40;

    [Theory]
    [InlineData(NetsBatsman.Computer)]
    [InlineData(NetsBatsman.OnTheMark)]
    [InlineData(NetsBatsman.TooEarly)]
    public void Who_stands_right_and_presses_in_the_green_meets_the_ball(NetsBatsman who) => Fresh.Run(() =>
    {
        NetsTests.Open();
        UserSettings.SlowMo = false;
        var robot = new NetsRobot(who);
        // One ball is played before the count begins, and its result is dropped.
        robot.Play(NetsRobot.Displays[0].Frame);
        int strokes = 0, astray = 0;
        for (int i = 0; i < Balls; i++)
        {
            // Goes round the displays, so the 40 balls are spread over different frame rates.
            var (display, frame) = NetsRobot.Displays[i % NetsRobot.Displays.Length];
            var ball = robot.Play(frame);
            // A missing result fails here too, not only a ball that takes 12 seconds or longer.
            Assert.True(ball is { Seconds: < 12 }, $"Ball {i} at {display} frames a second does not end: {ball}");
            if (ball is not { Stroke: true } b) continue;
            strokes++;
            // Compares Met with whether he is not the early one: the two others must meet the ball
            // at each stroke, and TooEarly must miss each time.
            Assert.True(b.Met == who is not NetsBatsman.TooEarly, $"Ball {i} at {display} frames a second: {b}");
            if (b.Met && b.Off > 10) astray++;
        }
        // More than 40 / 3 = 13 strokes are needed. Without this a robot that never strikes would
        // pass.
        Assert.True(strokes > Balls / 3, $"Only {strokes} strokes");
        Assert.True(astray <= 2, $"{astray} of {strokes} balls went astray");
        Assert.Empty(Fresh.TakeErrors());
    });

    [Theory]
    [InlineData(3, "bat")]
    [InlineData(2, "bat", "stumps")]
    // What happens first lasts longest here, and is replaced all the same.
    [InlineData(1, "stumps", "bowler")]
    [InlineData(1, "passed")]
    [InlineData(2, "leg")]
    [InlineData(3, "passed", "bat")]
    public void A_ball_ends_so_long_after_the_last_thing_that_it_met(float seconds, params string[] met) => Fresh.Run(() =>
    {
        NetsTests.Open();
        Fresh.Steps(60);
        var practice = InPlay.Practice;
        int balls = 0;
        // Counts the balls that start from here on; the one already under way is not among them.
        practice.DeliveryStarted += () => balls++;
        foreach (var what in met)
        {
            switch (what)
            {
                case "bat": InPlay.Batting.OnBallHittingBat(Vector3.UnitZ, 1); break;
                case "stumps": practice.OnCollidedWithStumps1(); break;
                case "bowler": practice.OnCollidedWithBowler(); break;
                case "leg": practice.OnCollidedWithBatsman(default); break;
                default: practice.OnPassedStumpsWithoutCollision(); break;
            }
            // Six steps lie between the events, so the wait has to be counted from the last one
            // and not from the first.
            Fresh.Steps(6);
        }
        // At 60 steps a second, 3 seconds are 180 steps. With the 6 from the loop, 176 have passed
        // here and there is no fade yet; after 8 more it is 184, and it must have begun.
        Fresh.Steps((int)(60 * seconds) - 10);
        Assert.False(Globals.fadeEffect.IsFading());
        Fresh.Steps(8);
        Assert.True(Globals.fadeEffect.IsFading());
        // In the dark nothing counts any more.
        practice.OnPassedStumpsWithoutCollision();
        Fresh.Steps(20);
        Assert.Equal(1, balls);
        // Longer than the one second that a passed ball waits, so if the late event had counted, a
        // further ball would have started by now.
        Fresh.Steps(70);
        Assert.Equal(1, balls);
    });

    [Fact]
    public void What_is_shown_of_a_ball_goes_with_it() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        UserSettings.SlowMo = false;
        InPlay.Practice.ShowField(true);
        var (field, ball, ring) = (InPlay.Fielding, InPlay.Ball, Globals.ballHomePlaneProj!.transRing);
        // wrong gathers what broke a rule, and seen the situations that came up. The second is
        // needed because a rule whose case never arose would hold without proof. Repeats in later
        // frames are kept once.
        var (seen, wrong) = (new HashSet<string>(), new HashSet<string>());
        new NetsRobot(NetsBatsman.Computer).Play(Frame);
        // He hits the ball, or it hits him.
        foreach (var who in (ReadOnlySpan<NetsBatsman>)[NetsBatsman.Computer, NetsBatsman.TooEarly])
        {
            var robot = new NetsRobot(who);
            // The results of the balls are not used: the checks are made in Frame, which the robot
            // calls for its frame lengths.
            for (int i = 0; i < 24; i++) robot.Play(Frame);
        }
        InPlay.Practice.ReplayLastBall();
        while (InPlay.Match.bIsReplaying) World.Step(Frame());
        Assert.Equal("", string.Join(", ", wrong));
        Assert.Equal("body, replay, ring, rope, told", string.Join(", ", seen.Order()));

        // Gives the length of a frame, 1/30 second, and on the way examines the state that the
        // previous step left.
        double Frame()
        {
            bool again = InPlay.Match.bIsReplaying, runs = InPlay.Bowling.GetState() >= BowlingController.State.Runup;
            if (again) seen.Add("replay");
            // The buttons must be seen exactly when no run-up or ball is under way and no replay
            // is shown; both being there too long and missing count as wrong.
            if (field.goBtnNext.IsSeen() != (!runs && !again)) wrong.Add($"the field's buttons: {runs} {again}");
            bool rings = ring.IsSeen(), told = MessageToast.inst is { } toast && toast.Node.FindDeep("Toast")!.ActiveInTree;
            if (rings) seen.Add("ring");
            if (ball.collidedWithBatsman) seen.Add("body");
            if (rings && (again || ball.DidHitBatOrBody())) wrong.Add("the ring");
            if (told) seen.Add("told");
            if (told && ball.IsInHand()) wrong.Add("what is told");
            var at = ball.Node.Position;
            // Measured on the ground only, without height, and with a margin of 1 beyond the
            // circle.
            bool isOff = Vector2.Distance(new Vector2(at.X, at.Z), field.wallCircle_O) > field.wallCircle_R + 1;
            if (isOff) seen.Add("rope");
            if (isOff && field.goBall.IsSeen()) wrong.Add("the ball's mark");
            return 1 / 30.0;
        }
    });

    [Fact]
    public void The_batsman_steps_where_the_finger_goes_until_he_is_ready() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        Fresh.Steps(30);
        // The camera looks at him: what is left on the picture is his off side.
        Assert.InRange(Moved("drag 600 400 560 402"), 0.05f, 2);
        Assert.InRange(Moved("drag 600 400 640 402"), -2, -0.05f);
        // A touch without any travel is a step of fixed size, 0.1, towards the side that was
        // touched.
        Assert.Equal(0.1f, Moved("drag 510 412 510 412"), 0.001f);
        Assert.Equal(-0.1f, Moved("drag 770 412 770 412"), 0.001f);
        // A button under the finger is meant itself.
        Assert.Equal(0, Moved("drag 920 620 860 620"));
        // Once he is ready, the same drag that moved him above must leave him where he is.
        Fresh.Play("press btnDir1\nwait 0.7\npress Ready\nwait 0.1");
        Assert.Equal(0, Moved("drag 600 400 560 402"));

        // Returns the signed change in X; positive is left on the picture. Two steps are given for
        // the move to reach his node.
        static float Moved(string how)
        {
            float x = InPlay.Batsman.Node.Position.X;
            Fresh.Play(how);
            Fresh.Steps(2);
            return InPlay.Batsman.Node.Position.X - x;
        }
    });
}
