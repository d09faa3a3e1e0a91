/*
 * Follows a delivery from the choice of spot, swing and speed through the run-up to the release,
 * with the computer bowling and with a player at the controls. BowlingController moves through its
 * states while BowlingHUD holds the chosen swing and speed, and the tests wait for a state before
 * they read either. StartDelivery begins a ball and OnDeliveryFinished closes it; a ball not
 * closed is offered again. The remaining tests check the grid of pitch cells and how settings and
 * a stored ball are read when they are damaged.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>A ball from the first choice to the hand that lets it go, by the computer and by a player.</summary>
public class BowlingTests
{
    private static BowlingController Bowling => InPlay.Bowling;
    private static BowlingHUD Display => Bowling.GetHUD();

    /// <summary>
    /// Waits until the computer has settled spot, swing and speed, which is the case at PowerUpSel.
    /// Read earlier, the tuple could still hold values of the ball before.
    /// </summary>
    private static (int, int, float, float) Chosen()
    {
        Fresh.StepUntil(static () => Bowling.GetState() == BowlingController.State.PowerUpSel, 5);
        return (Bowling.GetPitchCoords().iCell, Display.iSwing, Display.nSwing, Display.nSpeed);
    }

    [Fact]
    public void A_ball_that_was_never_bowled_to_its_end_comes_again() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        var first = Chosen();
        for (int i = 0; i < 3; i++)
        {
            // A new delivery without OnDeliveryFinished in between: the choice must stay the same,
            // so that starting over brings no easier ball.
            InPlay.Practice.StartDelivery();
            Assert.Equal(first, Chosen());
        }
        var others = new HashSet<(int, int, float, float)> { first };
        for (int i = 0; i < 6; i++)
        {
            // Finishing the ball frees the choice, even with ePitchType.None.
            Bowling.OnDeliveryFinished(ePitchType.None, true);
            InPlay.Practice.StartDelivery();
            others.Add(Chosen());
        }
        // Seven choices are in the set at most, counting the first. More than four is asked, which
        // leaves room for chance to repeat a few.
        Assert.True(others.Count > 4, $"only {others.Count} balls");
    });

    [Fact]
    public void The_ball_lies_in_his_hand_leaves_it_there_and_goes_where_it_was_meant_to() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        for (int i = 0; i < 3; i++)
        {
            InPlay.Practice.StartDelivery();
            Assert.Equal(BowlingController.State.PitchPointSel1, Bowling.GetState());
            Chosen();
            // He waits for the batsman.
            Fresh.Steps(90);
            Assert.False(InPlay.Bowler.IsBowlAnimActive());
            InPlay.Batting.GetHUD().OnBtnReady();
            Assert.Equal(BowlingController.State.Runup, Bowling.GetState());
            var (ball, palm) = (InPlay.Ball, InPlay.Bowler.goRHand);
            double began = Time.GameTime;
            Vector3 hand = default;
            // The five-second limit keeps a ball that is never let go from hanging the test. The
            // palm is read before the step, so after the loop it holds the last place where the
            // ball was still in hand.
            while (ball.IsInHand() && Time.GameTime < began + 5)
            {
                hand = palm.Position;
                Assert.True(Vector3.Distance(ball.Node.Position, hand) < 1e-3f);
                Fresh.Steps();
            }
            // The release is expected 66 frames into an animation of 30 a second, 2.2 seconds
            // after the run-up began.
            Assert.Equal(66 / 30.0, Time.GameTime - began, 0.05);
            var from = InPlay.Bowler.GetBallReleaseLoc();
            Assert.True(Vector3.Distance(hand, from) < 0.5f, $"let go at {from}, hand {hand}");
            Assert.InRange(hand.Y, 3.9f, 4.8f);
            // The flight is worked out on the plane z = 2, where the pitch point lies, and must
            // meet the point chosen before the run-up.
            ball.GetLocAndTimeAtXYplane(2, out var there);
            Assert.True(Vector3.Distance(there, Bowling.GetPitchPoint()) < 0.01f);
            Assert.Equal(Display.CellToPitchPos(Bowling.GetPitchCoords().iCell), Bowling.GetPitchPoint());
            // Speed grows in a straight line with the chosen value: 0 gives 42, 0.5 gives 54 and 1
            // gives 66.
            Assert.Equal(42 + 24 * Display.nSpeed, ball.speed, 0.01f);
            // Closes this ball, so that the next round bowls a newly chosen one.
            Bowling.OnDeliveryFinished(ePitchType.None, true);
        }
        // Whoever leaves now may save again.
        Assert.True(HUDFPS.IsInPerformanceCriticalSection());
        InPlay.Practice.Exit();
        Assert.False(HUDFPS.IsInPerformanceCriticalSection());
    });

    [Fact]
    public void A_player_bowls_by_pressing_what_he_sees() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        // The roles are swapped: the computer bats and the player bowls.
        InPlay.Batting.SetAuto(true);
        Bowling.SetAuto(false);
        var near = Globals.GetGameCam()!;
        Fresh.Play("wait 0.3\npress Choose the spot\nwait 0.2");
        // Whoever gives up on the way finds everything as it was.
        Assert.False(near.Node.ActiveInTree);
        Assert.True(HUDFPS.IsInPerformanceCriticalSection());
        // Starting again in the middle of the choice must bring back the usual camera and end the
        // critical section that choosing had opened.
        Bowling.StartBowling();
        Assert.True(near.Node.ActiveInTree && !HUDFPS.IsInPerformanceCriticalSection());

        // The drag moves the mark off its first cell, which the next assert relies on.
        Fresh.Play("wait 0.3\npress Choose the spot\nwait 1.3\ndrag 640 360 560 300\nuntil Left");
        Assert.NotEqual(BowlingHUD.FirstCell, Bowling.GetPitchCoords().iCell);
        Assert.True(InPlay.Fielding.goFielders.IsSeen() && !InPlay.Fielding.goBtnNext.IsSeen(), "Nobody stands there who could be moved");
        Assert.True(near.Node.ActiveInTree && !HUDFPS.IsInPerformanceCriticalSection());
        Fresh.Play("press btnSwing_5\nwait 0.2\npress Stop the swing\nwait 0.2\npress Stop the speed\nwait 0.2");
        Assert.Equal(5, Display.iSwing);
        // The arrows began at their ends.
        Assert.InRange(Display.nSwing, 0.1f, 1);
        Assert.InRange(Display.nSpeed, 0.1f, 1.15f);
        Assert.False(InPlay.Bowler.IsBowlAnimActive());
        // The wait is a little longer than the 2.2 seconds of the run-up, so the ball has just
        // left the hand.
        Fresh.Play("press Run up\nwait 2.3");
        Assert.False(InPlay.Ball.IsInHand());
        InPlay.Ball.GetLocAndTimeAtXYplane(2, out var there);
        Assert.True(Vector3.Distance(there, Display.CellToPitchPos(Bowling.GetPitchCoords().iCell)) < 0.01f);
    });

    [Fact]
    public void The_grid_has_its_regions_and_its_places() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        var cells = Bowling.pitchRegionTypeToCellsMap;
        // The four regions hold 24 + 66 + 18 + 100 = 208 cells, which agrees with 207 as the
        // highest cell tried below. Both x and y are greatest at cell 0.
        Assert.Equal([24, 66, 18, 100], Enumerable.Range(0, 4).Select(r => cells[(ePitchRegions)r].Count));
        foreach (var (cell, x, y) in ((int, float, float)[])[(97, 0.565f, 1.5208f), (0, 2.4783f, 2.5125f), (207, -1.3483f, 0.3875f)])
        {
            var place = Display.CellToPitchPos(cell);
            Assert.True(Vector3.Distance(new Vector3(x, y, 2), place) < 1e-3f, $"{cell}: {place}");
        }
        // Points far off the pitch still get a cell of the region asked for, the nearest one: 0 on
        // the side of positive x, 12 on the other.
        Assert.Equal(0, Bowling.GetClosestPitchCell(new Vector3(9, 9, 2), ePitchRegions.Ball));
        Assert.Equal(12, Bowling.GetClosestPitchCell(new Vector3(-9, 9, 2), ePitchRegions.Ball));
    });

    [Fact]
    public void Balls_that_cannot_be_read_are_left_out_and_an_empty_set_gives_a_straight_one() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        var bowler = InPlay.Bowler;
        // Of the Easy entries only the array can be read, so one is left of three. Medium stays
        // empty, and the short array under Hard still counts as a ball.
        bowler.UpdateAppSettings(Json.Parse("""
            {"BowlingSettings":{"BallProfileData":{"RightArm":{
             "Easy":["x",[0,100,0,0,7,0.5,0.5,0.2,0.2],3],"Medium":[],"Hard":[[0,0,100]]}},
             "AI":{"ProbConstants":{"hsBoostAero":[1,2]},"BoostScaleConstants":{"Agility":[4]}}}}
            """)!);
        Assert.Equal([1, 0, 1], bowler.btdCurr.iBallArr.Select(static set => set.Count));
        Assert.Equal([1, 2], bowler.aipcHSBoostAero);
        Assert.Equal([4], bowler.aibscAgility);
        var ball = bowler.btdCurr.GetBallData(0, 2);
        ball.Update(Bowling.pitchRegionTypeToCellsMap);
        Assert.Equal((7, 0.5f, 0.2f), (ball.iSwing, ball.swingMag, ball.speedMag));
        // Set 1 is the empty one; instead of failing it must yield a ball without swing into the
        // middle region.
        var straight = bowler.btdCurr.GetBallData(1, 1);
        straight.Update(Bowling.pitchRegionTypeToCellsMap);
        Assert.Equal(0, straight.swingMag);
        Assert.True(Bowling.IsCellInRegion(straight.iCell, ePitchRegions.Middle));
        Fresh.TakeErrors();
    });

    /// <summary>
    /// Nothing stored, broken text, a wrong kind of value and a record with too few fields all end
    /// alike. The result says it was bowled, so it is not offered again as an unfinished ball.
    /// </summary>
    [Theory]
    [InlineData(""), InlineData("{"), InlineData("[1]"), InlineData("{\"wb\":\"false\",\"sp\":\"0.9\"}")]
    public void A_stored_ball_that_is_no_whole_one_is_forgotten(string stored) => Fresh.Run(() =>
    {
        Prefs.SetText("aiPrevDelivery.HighScore", stored);
        var ball = BowlingController.LoadAIPrevDelivery(GameMode.HighScore);
        Assert.Equal((true, 0f), (ball.bWasBowled, ball.speed));
        Fresh.TakeErrors();
    });
}
