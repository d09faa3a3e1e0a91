/*
 * Tests the batsman's stroke table, his movement, his saved timing window and his hitting. For the
 * hitting tests the practice is left and the bowler hidden, then Throw launches each ball itself.
 * Play runs a series of such balls, lets the test choose how to strike, and collects the misses
 * and wrong directions. Its listener Ears must be attached before the first ball, since the end of
 * a ball is known from what it heard.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>The man with the bat in the nets.</summary>
public class BatsmanTests
{
    [Fact]
    public void His_table_has_a_stroke_for_every_direction_and_height_and_a_bad_row_costs_only_itself() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        var b = InPlay.Batsman;
        for (int dir = 0; dir < 9; dir++)
            for (int aerial = 0; aerial < 2; aerial++)
            {
                // Directions 0 to 3 have strokes both along the ground and in the air, direction 7
                // only along the ground. That makes nine filled places with three strokes each.
                bool some = dir < 4 || dir == 7 && aerial == 0;
                Assert.Equal(some ? 3 : 0, b.shots[dir, aerial]?.Count ?? 0);
                if (!some) continue;
                var (center, extents) = b.shotBounds[dir, aerial];
                foreach (var s in b.shots[dir, aerial]!)
                {
                    // The table counts in frames at 30 a second, so frame 7 is 0.233 seconds.
                    Assert.Equal(7 / 30f, s.strikeTime, 1e-5f);
                    Assert.True(s.strikeBallSegP1.Y > s.strikeBallSegP2.Y + 0.3f && s.strikeBallSegP1.Z != s.strikeBallSegP2.Z, s.name);
                    Assert.Equal(0.984f, Vector3.Distance(s.strikeBallSegP1, s.strikeBallSegP2), 0.001f);
                    Assert.True(s.camSlowMo!.Node.Name == (aerial == 1 ? "CamAerial" : "CamGrounded"));
                    // Both ends of each hitting segment must lie within the bounds of their group,
                    // in width and height; depth is not compared.
                    foreach (var p in (Vector3[])[s.strikeBallSegP1, s.strikeBallSegP2])
                        Assert.True(Vector3.Abs(p - center) is var off && off.X <= extents.X + 1e-4f && off.Y <= extents.Y + 1e-4f);
                }
            }
        Assert.Equal("Idle_TapLiftBat", b.Node.Find("Man")!.Need<Animation>().Current!.Name);
        Assert.Empty(Fresh.TakeErrors());
    });

    [Fact]
    public void A_row_that_cannot_be_read_costs_only_itself() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        string folder = Directory.CreateTempSubdirectory("penalty-test-").FullName;
        Directory.CreateDirectory(Path.Combine(folder, "Text"));
        // Two rows are good, the second with spaces and half a frame: 7.5 / 30 gives 0.25. The
        // others are a comment, a blank, a row too short, a direction out of range, a time that is
        // no number and an unknown animation.
        File.WriteAllText(Path.Combine(folder, "Text", "ShotData.txt"), string.Join("\r\n",
            "  # straight", "   ", "0,0,One,OffDrive_Low,7,0,0",
            "0,0,Short,OffDrive_Low,7", "9,0,Where,OffDrive_Low,7,0,0", "0,0,When,OffDrive_Low,soon,0,0", "0,0,Which,Nothing,7,0,0",
            " 0 , 0 , Two , OffDrive_Mid , 7.5 , 0 , 0 "));
        Resources.AddFolder(folder);
        var b = InPlay.Batsman;
        b.ReloadShotData();
        Assert.Equal(["One 0.233", "Two 0.25"], b.shots[0, 0]!.Select(static s => $"{s.name} {s.strikeTime:0.###}"));
        // Direction 7 had strokes before, so this shows that a reload replaces the table and does
        // not add to it.
        Assert.Null(b.shots[7, 0]);
        Fresh.Steps(30);
        Assert.Equal("Idle_TapLiftBat", b.Node.Find("Man")!.Need<Animation>().Current!.Name);
        Directory.Delete(folder, true);
    });

    [Fact]
    public void He_steps_as_far_as_he_may_and_gets_out_of_the_way_of_a_wide_ball() => Fresh.Run(static () =>
    {
        Open();
        var b = InPlay.Batsman;
        // The player's own push ends at 0.5 however large it is, while MoveBatsman reaches from
        // -0.9 to 2.9.
        b.UserLateralMovement(new Vector3(50, 3, 0));
        Assert.Equal(0.5f, b.Node.Position.X, 1e-4f);
        // A value that is no number must leave the position alone; once in, it would spoil each
        // sum after it, and 2.9 would not be reached.
        b.UserLateralMovement(new Vector3(float.NaN, 0, 0));
        b.MoveBatsman(5);
        Assert.Equal(2.9f, b.Node.Position.X, 1e-4f);
        b.MoveBatsman(-9);
        Assert.Equal((-0.9f, 1.6f), (b.Node.Position.X, b.Node.Position.Z));

        // A ball at -1.4 makes him move over to 0.9, one at 2.6 lets him stay. In both cases he
        // plays no stroke and is not touched.
        foreach (var (x, leaves) in (ReadOnlySpan<(float, float)>)[(-1.4f, 0.9f), (2.6f, 0)])
        {
            b.Reset();
            b.StartBatting();
            Throw(new Vector3(x, 1.2f, 2), 50, default);
            b.SelectShot(0, bUseLastShot: false);
            Assert.True(b.IsPlayingLeaveAlone() && !b.AIStrokePlayed());
            // Two steps in he must still stand at 0: he moves aside during the stroke and does not
            // jump at its start.
            Fresh.Steps(2);
            Assert.Equal(0, b.Node.Position.X);
            Fresh.Steps(40);
            Assert.Equal(leaves, b.Node.Position.X, 1e-4f);
            Assert.False(InPlay.Ball.DidHitBatOrBody());
        }
    });

    /// <summary>
    /// Two worlds share one folder, so the second reads the width that the first has saved.
    /// </summary>
    [Fact]
    public void The_green_zone_keeps_its_width_from_day_to_day()
    {
        var data = Fresh.Folder();
        Fresh.Run(static () =>
        {
            NetsTests.Open();
            var b = InPlay.Batsman;
            Assert.Equal(0.16f, b.dynamicPerfectTimingMaxDelay);
            // Takes far more than there is, and the window stops at its lower limit of 0.04.
            b.UpdateDDTT(-1);
            Assert.Equal(0.04f, b.dynamicPerfectTimingMaxDelay);
            Globals.SaveLastPlayedGameMode(GameMode.Practice, SubGameMode.None);
            // Low engagement after practice changes nothing. After a high score game the window
            // widens from 0.04 to 0.08, and the last mode is cleared.
            b.OnLowEngagement();
            Assert.Equal((0.04f, GameMode.Practice), (b.dynamicPerfectTimingMaxDelay, Globals.GetLastPlayedGameMode()));
            Globals.SaveLastPlayedGameMode(GameMode.HighScore, SubGameMode.None);
            b.OnLowEngagement();
            Assert.Equal((0.08f, GameMode.None), (b.dynamicPerfectTimingMaxDelay, Globals.GetLastPlayedGameMode()));
        }, data);
        Fresh.Run(static () =>
        {
            NetsTests.Open();
            Assert.Equal(0.08f, InPlay.Batsman.dynamicPerfectTimingMaxDelay, 1e-5f);
        }, data);
    }

    /// <summary>
    /// Degrees from straight ahead for directions 0 to 3, positive towards greater X.
    /// </summary>
    private static readonly float[] Aim = [40, 10, -10, -50];

    [Fact]
    public void By_himself_he_meets_the_ball_and_sends_it_where_he_aims() => Fresh.Run(static () =>
    {
        Open();
        var b = InPlay.Batsman;
        var (bad, count) = Play(400, i =>
        {
            (b.edgeProb, b.missTimeProb) = (0, 0);
            // Uses the direction that Play has just set. With edges and mistimings switched off,
            // only his own aim can spoil a ball, and 8 of the 400 may go wrong.
            b.SelectShot(0, bUseLastShot: true);
            return true;
        });
        Assert.True(bad.Count <= 0.02f * count, $"{count} balls: {string.Join("; ", bad)}");
    });

    /// <summary>
    /// Presses at a chosen moment and compares the meter's verdict with what becomes of the ball.
    /// In the green 2 percent may go wrong and early 25 percent, but a press that is too early must
    /// miss every time.
    /// </summary>
    [Theory]
    [InlineData("in the green", 0.02f)]
    [InlineData("early", 0.25f)]
    [InlineData("too early", 1)]
    public void The_meter_never_lies_to_the_player(string press, float mayMiss) => Fresh.Run(() =>
    {
        Open();
        var (ball, b, hint) = (InPlay.Ball, InPlay.Batsman, InPlay.TimingHint);
        hint.dynamicPerfectTimingMaxDelay = b.dynamicPerfectTimingMaxDelay;
        var (bad, count) = Play(200, i =>
        {
            // A defence that comes too early waits for the ball.
            if (press == "too early" && b.IsPlayingDefense()) return false;
            // He stands on the mark, within a hand's breadth.
            b.SelectShotAnim(false);
            b.ComputeDispForPerfectStrike(b.arrf1, out float disp);
            b.MoveBatsman(disp + Rng.Range(-0.05f, 0.05f));
            hint.UpdatePerfectDelay();
            // Both edges are counted back from the perfect moment. If that is 0.90 and the window
            // 0.16, green begins at 0.74, and the press is drawn between 0.76 and 0.88.
            float green = hint.perfectDelay - hint.dynamicPerfectTimingMaxDelay, yellow = hint.perfectDelay - Batsman.EARLY_TIMING_SECS;
            float at = press switch
            {
                "early" => Rng.Range(yellow + 0.02f, green - 0.02f),
                "too early" => Rng.Range(0, yellow - 0.03f),
                _ => Rng.Range(green + 0.02f, hint.perfectDelay - 0.02f),
            };
            // There is no room for such a press on this ball, so it is left out of the count and
            // does not pass as a hit or a miss.
            if (at < 0) return false;
            while (ball.GetTime() < at) Fresh.Steps();
            b.PlayStrokeUser();
            var verdict = press == "early" ? eTimingStatus.Early : press == "too early" ? eTimingStatus.TooEarly : eTimingStatus.Perfect;
            Assert.Equal(verdict, hint.timingStatus);
            // Only an early stroke loses power, down to 0.7 at the least; the other two must keep
            // exactly 1.
            Assert.InRange(b.strokePower, press == "early" ? 0.7f : 1, press == "early" ? 0.999f : 1);
            return true;
        });
        bool fine = press == "too early" ? bad.Count == count : bad.Count <= mayMiss * count;
        Assert.True(fine, $"{count} balls: {string.Join("; ", bad)}");
    });

    /// <summary>Gives the balls that were missed, or left him by more than ten degrees beside the chosen direction.</summary>
    private static (List<string> Bad, int Count) Play(int balls, Func<int, bool> strike)
    {
        var (ball, b, ears, bad, count) = (InPlay.Ball, InPlay.Batsman, new Ears(), new List<string>(), 0);
        b.observer = ears;
        for (int i = 0; i < balls; i++)
        {
            // Each fifth ball is a defence, the others go through the four directions, and the
            // height changes after every five: ball 7 is direction 2 in the air, ball 12 the same
            // along the ground.
            var (dir, aerial) = i % 5 == 4 ? (Batsman.SHOT_DIR_DEFENSE, 0) : (i % 5, i / 5 % 2);
            b.Reset();
            b.StartBatting();
            // Must be cleared for each ball, or the hit on the last one would end the waiting loop
            // at once.
            ears.Velocity = null;
            Throw(new Vector3(Rng.Range(-0.6f, 1.7f), Rng.Range(0.7f, 2.2f), 2), Rng.Range(42f, 66f),
                new Vector2(Rng.Range(-5f, 5f), Rng.Range(-5f, 5f)));
            b.SetSelectedShot(dir, aerial);
            if (!strike(i)) continue;
            count++;
            while (ball.Node.Position.Z > -1 && ears.Velocity is null && ball.GetTime() < 2) Fresh.Steps();
            // What is seen is what was met, to a tenth of a frame.
            if (ears.Velocity is not null)
                Assert.Equal(ball.GetTime() - b.playStrokeBallTime, b.Node.Find("Man")!.Need<Animation>().Current!.Time, 0.003f);
            // A ball leaving with equal X and Z goes at 45 degrees, which is 5 off for direction 0
            // and passes. A defence has no aim, so there only a miss counts.
            float off = ears.Velocity is { } v && dir < 4 ? MathF.Atan2(v.X, v.Z) * Mathx.Rad2Deg - Aim[dir] : 0;
            if (ears.Velocity is null) bad.Add($"{i} missed");
            else if (MathF.Abs(off) > 10) bad.Add($"{i} {off:0} degrees off");
        }
        return (bad, count);
    }

    /// <summary>
    /// Leaves the nets loaded but stops the practice and hides the bowler, so that the balls come
    /// from Throw.
    /// </summary>
    private static void Open()
    {
        NetsTests.Open();
        InPlay.Practice.Exit();
        InPlay.Bowler.Node.SetActive(false);
    }

    private static void Throw(Vector3 to, float speed, Vector2 swing)
    {
        var ball = InPlay.Ball;
        // Reset comes first, so that it cannot undo the place, swing and speed set below. These
        // are in turn set before the ball is released and its path to the target worked out.
        ball.Reset();
        ball.Node.Parent = Globals.transGame;
        ball.Node.Position = new Vector3(1.9f, 4.4f, 41);
        ball.SetSwingAcc(swing);
        ball.speed = speed;
        ball.BallReleased();
        ball.BallPhysicsInit(to);
    }

    private sealed class Ears : Batsman.Observer
    {
        /// <summary>
        /// Null means that the bat has not met the ball yet; Play waits on it and afterwards counts
        /// it as a miss.
        /// </summary>
        public Vector3? Velocity;
        public void OnBallHittingBat(Vector3 velocity, float timing) => Velocity = velocity;
        /// <summary>
        /// Passes the press on to the meter, whose verdict the test reads right after the stroke.
        /// </summary>
        public void OnUserStrokePlayed() => InPlay.TimingHint.OnStrikeBtnPressed();
    }
}
