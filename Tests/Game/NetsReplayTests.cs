/*
 * Checks that a recorded ball can be played again and that replays and reviews leave no trace. A
 * robot first bowls and bats real balls; Practice.ReplayLastBall or ReviewLastBall then runs the
 * record while InPlay.Match.bIsReplaying is true. Watch steps a replay to its end and catches the
 * velocity off the bat by standing in as the batting observer. Each kind of ending must give back
 * time scale, cameras and colliders. Two more tests cover replays in a penalty match and the text
 * form of the record.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>The last ball again: the same inputs lead to the same ball.</summary>
public class NetsReplayTests
{
    private const int Balls = 24;

    private static (string Name, Func<double> Frame)[] Displays => NetsRobot.Displays;

    [Theory]
    [InlineData(NetsBatsman.Computer)]
    [InlineData(NetsBatsman.OnTheMark)]
    public void A_ball_leaves_the_bat_as_it_did_the_first_time(NetsBatsman who) => Fresh.Run(() =>
    {
        NetsTests.Open();
        UserSettings.SlowMo = false;
        var robot = new NetsRobot(who);
        robot.Play(Displays[0].Frame);
        var wrong = new List<string>();
        int met = 0;
        // i counts the balls bowled and met those that were hit; only the latter end the loop,
        // with a limit of 4 * 24 = 96 balls.
        for (int i = 0; met < Balls; i++)
        {
            Assert.True(i < 4 * Balls, $"Only {met} balls were met");
            if (robot.Play(Displays[i % Displays.Length].Frame) is not { Met: true }) continue;
            met++;
            var record = InPlay.Match.rData;
            // The bowler's settings for the next ball, noted so that the replay can be shown to
            // put them back.
            var waits = (InPlay.Fielding.GetLayout(), InPlay.Bowler.swingBoost, InPlay.Bowler.type);
            // The field is set anew between the ball and its replay. The replay may use its own,
            // but this layout has to stand again afterwards.
            InPlay.Fielding.SetLayout(i % 3);
            InPlay.Practice.ReplayLastBall();
            Assert.True(InPlay.Match.bIsReplaying && Globals.replayCamManager!.iCurrCam >= 0);
            // The first velocity is read before Watch runs the replay, as tuples are evaluated
            // from left to right. In the first round of displays the replay has the frame rate of
            // the ball, in the next round that of the following display, and so on, so different
            // rates are paired.
            var (first, second) = (record.strikeBallVelNew, Watch(Displays[(i + i / Displays.Length) % Displays.Length].Frame));
            // Rounding can lift the product of two unit vectors just above 1, where Acos gives
            // NaN; Min prevents that.
            float angle = MathF.Acos(Math.Min(1, Vector3.Dot(Vector3.Normalize(first), Vector3.Normalize(second)))) / Mathx.Deg2Rad;
            // Written as a negation so that NaN, which fails any comparison, is counted as wrong.
            // Allowed are 1 percent in speed and 1 degree in direction.
            if (!(Math.Abs(second.Length() / first.Length() - 1) < 0.01f && angle < 1))
                wrong.Add($"{i}: {first} then {second}, {angle:0.0} degrees");
            Assert.Equal(record.ToString(), InPlay.Match.rData.ToString());
            Assert.Equal((i % 3, waits.swingBoost, waits.type),
                (InPlay.Fielding.GetLayout(), InPlay.Bowler.swingBoost, InPlay.Bowler.type));
            Assert.True(Time.TimeScale == 1 && !Globals.replayCamManager.IsActive());
        }
        // Deviations are gathered and judged at the end, so a failure lists them all and not just
        // the first.
        Assert.True(wrong.Count == 0, $"{wrong.Count} of {met}\n" + string.Join("\n", wrong));
        Assert.Empty(Fresh.TakeErrors());
    });

    [Theory]
    [InlineData("to its end")]
    [InlineData("paused")]
    [InlineData("skipped")]
    [InlineData("left")]
    public void A_review_slows_at_its_moments_and_gives_time_back(string how) => Fresh.Run(() =>
    {
        NetsTests.Open();
        UserSettings.SlowMo = false;
        var robot = new NetsRobot(NetsBatsman.TooEarly);
        // A review is asked for after each ball and does not start for all of them, so balls are
        // bowled until one does, 60 at most.
        for (int i = 0; !InPlay.Match.bIsReplaying; i++)
        {
            Assert.True(i < 60 && robot.Play(Displays[0].Frame) is not null, "No ball met the body");
            InPlay.Practice.ReviewLastBall();
        }
        var ball = InPlay.Ball;
        var still = new List<(float Scale, float Time)>();
        // The limit is in unscaled time, because the scaled clock stands still at the moments
        // under test.
        double end = Time.UnscaledTime + 60;
        while (InPlay.Match.bIsReplaying)
        {
            Assert.True(Time.UnscaledTime < end, "A review does not end");
            Fresh.Steps(1);
            // A stop lasts many frames. It counts as a new one only if it is the first, if the
            // scale differs, or if the ball has moved on by more than 0.01 seconds.
            bool another = still.Count == 0 || still[^1].Scale != Time.TimeScale || ball.GetTime() - still[^1].Time > 0.01f;
            if (Time.TimeScale < 0.01f && another)
                still.Add((Time.TimeScale, ball.GetTime()));
            // In a review the ball must pass through body and wicket, since the path behind them
            // is what is to be seen.
            Assert.False(!ball.IsInHand() && (ball.DidHitBatOrBody() || ball.collidedWithWicket), "Something stopped it");
            if (how == "paused" && still.Count == 1)
            {
                // A screen over it: nothing moves, and it goes on where it was.
                float pace = Time.TimeScale;
                // The list serves as the key of the pause; Release has to be given the same
                // object.
                TimePause.Hold(still, 0);
                Fresh.Steps(200);
                Assert.Equal(0, Time.TimeScale);
                TimePause.Release(still);
                // The slow pace of the review must return, not the normal 1.
                Assert.Equal(pace, Time.TimeScale);
                // Changes the case, so that the pause comes only once and the checks of the full
                // course are made as well.
                how = "to its end";
            }
            // Skipping and leaving happen at the second stop, in the middle of the slowed part.
            if (still.Count < 2) continue;
            if (how == "skipped") InPlay.Practice.OnSkip();
            if (how != "left") continue;
            InPlay.Practice.Exit();
            // After leaving nothing more is stepped, so the checks at the end must hold at once.
            break;
        }
        if (how == "to its end")
        {
            // Which time belongs to the wickets depends on how the stumps are aligned: the front
            // time for center, the center time otherwise.
            float wickets = ball.deliveryStumpAlignment == eDeliveryStumpAlignment.center ? ball.drsHittingStumpsFrontTime
                : ball.drsHittingStumpsCenterTime;
            // One that comes straight from the air has no place where it pitched.
            List<float> moments = [ball.drsHittingBatsmanTime, wickets];
            if (ball.drsPitchingTime < ball.drsHittingBatsmanTime) moments.Insert(0, ball.drsPitchingTime);
            Assert.Equal(moments.Count, still.Count);
            Assert.Equal(0, still[^1].Scale);
            // Pairs stops and moments in order. A stop may come up to 0.01 seconds after its
            // moment but not before it.
            foreach (var (shown, moment) in still.Zip(moments))
                Assert.InRange(shown.Time - moment, 0, 0.01f);
        }
        Assert.Equal(1, Time.TimeScale);
        // The bat and the stumps must be solid again for the next real ball.
        Assert.True(InPlay.Batsman.IsBatColliderEnabled() && ball.goStmpsSet1!.Get<Collider>()!.Enabled);
        Assert.False(InPlay.Match.bReviewRequested || Globals.tapToSkip.pnl.Node.ActiveSelf);
        Assert.Empty(Fresh.TakeErrors());
    });

    [Fact]
    public void A_replay_is_seen_from_every_camera_as_slowly_as_one_likes() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        UserSettings.SlowMo = false;
        // Nothing has been bowled yet.
        InPlay.Practice.ReplayLastBall();
        // With no ball on record, the request must leave everything as it was.
        Assert.False(InPlay.Match.bIsReplaying || Globals.IsReplayUIActive());
        new NetsRobot(NetsBatsman.Computer).Play(Displays[0].Frame);
        InPlay.Practice.ReplayLastBall();
        var cameras = Globals.replayCamManager!;
        Assert.True(Globals.IsReplayUIActive());
        Assert.Equal("1", InPlay.Hud.lblReplayCam!.Text);
        Press("next");
        Press("next");
        // The label counts from 1 and the index from 0, so two presses of next lead to "3" and 2.
        Assert.Equal(("3", 2), (InPlay.Hud.lblReplayCam.Text, cameras.iCurrCam));
        // Just one camera below the manager may be active, and it has to be the chosen one.
        Assert.Same(cameras.cams[2], Assert.Single(Camera.Active, c => c.Node.Parent == cameras.Node));
        Press("next");
        Press("Previous");
        Assert.Equal(2, cameras.iCurrCam);

        Press("BtnSpeedx0.5");
        Assert.Equal(0.5f, Time.TimeScale);
        Fresh.StepUntil(static () => !InPlay.Ball.IsInHand());
        // The chosen speed must outlast the release of the ball.
        Assert.Equal(0.5f, Time.TimeScale);
        Press("close");
        Fresh.StepUntil(static () => !InPlay.Match.bIsReplaying);
        Assert.Equal(1, Time.TimeScale);
        Assert.False(Globals.IsReplayUIActive() || cameras.IsActive());
        Assert.True(InPlay.Match.GetCam1Cam2().Item1.ActiveAndEnabled);
        Assert.Empty(Fresh.TakeErrors());

        // Demands exactly one button of that name, then gives it 16 steps to take effect.
        static void Press(string name)
        {
            Assert.Single(Globals.goReplay!.GetAllBelow<Button>(), b => b.Node.Name == name).Click();
            Fresh.Steps(16);
        }
    });

    [Fact]
    public void A_replay_in_a_match_costs_no_stamina_and_leads_back_to_it() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        var match = InPlay.Match;
        // Quitting comes first, while no replay runs; the stamina is read only after it, so the
        // comparison covers the replay alone.
        match.QuitReplay();
        Fresh.Steps(1);
        int stamina = EnergyService.Get()!.GetBalance();
        match.ReplayLastDelivery();
        Fresh.Steps(30);
        Assert.True(match.bIsReplaying && match.GetState() == Match.State.BattingBowling);
        match.QuitReplay();
        Fresh.Steps(60);
        Assert.False(match.bIsReplaying);
        // The match is in the same state as before, and its stamina has not been charged.
        Assert.Equal((Match.State.BattingBowling, stamina), (match.GetState(), EnergyService.Get()!.GetBalance()));
        Assert.False(match.rData.IsValid());
        Assert.Empty(Fresh.TakeErrors());
    });

    [Fact]
    public void The_record_is_one_line_of_35_values() => Fresh.Run(static () =>
    {
        var r = new Match.ReplayData { version = 2 };
        // The order of the values is a fixed format: the version is the 27th, followed by six
        // numbers with four decimals and two more values.
        Assert.Equal("0,0,0,0,0,0,0,0,0,0,0,0,False,0,0,0,0,False,0,0,0,0,0,0,0,0,2,0.0000,0.0000,0.0000,0.0000,0.0000,0.0000,0,0",
            r.ToString());
        r.bValid = true;
        r.PitchCell = 7;
        // The flag bValid alone does not make a record valid.
        Assert.False(r.IsValid());
        r.strikeBallVelNew.Z = 1.25f;
        Assert.StartsWith("7,0,", r.ToString());
        // The Z of the bat's velocity is the 33rd value, written with four decimals.
        Assert.EndsWith(",0.0000,0.0000,1.2500,0,0", r.ToString());
    });

    /// <summary>Until the replay is over. How the ball left the bat.</summary>
    private static Vector3 Watch(Func<double> frame)
    {
        var bat = new Bat();
        // Takes the place of practice as observer for the time of the replay; it is given back
        // below, or later balls would still report to this one.
        InPlay.Batting.observer = bat;
        for (int i = 0; InPlay.Match.bIsReplaying; i++)
        {
            Assert.True(i < 5000, "A replay does not end");
            World.Step(frame());
        }
        InPlay.Batting.observer = InPlay.Practice;
        return bat.Velocity;
    }

    /// <summary>Hears what practice hears.</summary>
    private sealed class Bat : BattingController.Observer
    {
        /// <summary>
        /// Tiny but not zero, so that normalizing it gives no NaN. If the replay never meets the
        /// bat, the comparison of speeds then fails plainly.
        /// </summary>
        public Vector3 Velocity = Vector3.One * 1e-9f;

        /// <summary>
        /// Keeps the velocity and passes the event on, because practice still has to run the ball.
        /// </summary>
        public void OnBallHittingBat(Vector3 velocity, float timing)
        {
            Velocity = velocity;
            InPlay.Practice.OnBallHittingBat(velocity, timing);
        }

        public void OnUserStrokePlayed() => InPlay.Practice.OnUserStrokePlayed();
        public void OnShotDirSelected() => InPlay.Practice.OnShotDirSelected();
        public void OnShotAerialSelected() => InPlay.Practice.OnShotAerialSelected();
    }
}
