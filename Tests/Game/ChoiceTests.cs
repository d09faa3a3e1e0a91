/*
 * Checks the two choices a player makes in a penalty kick, first the lit cell and then the
 * swinging arrow, down to the moment a press happened within a frame. Press and Release put timed
 * events into the input queue, and Fresh.Steps runs the frames that take them up. NextKick starts
 * each round with a cell on show. Trial.Score sets the score, from which the controller derives
 * pace and chances. The last test plays whole runs with a robot to compare them and to watch the
 * memory they take.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>The two choices of a kick: a press counts as the player saw it.</summary>
public class ChoiceTests
{
    private static GMContPenaltyStrSavBase Controller => (GMContPenaltyStrSavBase)InPlay.Controller;
    private static GMHUDPenaltyStrSavBase Hud => Controller.hud;
    private static GMHSStatsBase Run => StatsService.Get()!.GetCurrGMHSStats()!;

    /// <summary>
    /// Before is how many seconds ago the press happened; a negative value dates it ahead of the
    /// present time, for a frame still to come.
    /// </summary>
    private static void Press(Key key, double before = 0, Vector2 place = default) =>
        Input.Push(new InputEvent(InputKind.Down, key, Screen.ToPixels(place), Time.RealTime - before));

    private static void Release(Key key) => Input.Push(new InputEvent(InputKind.Up, key, Screen.ToPixels(default), Time.RealTime));

    /// <summary>
    /// Returns when a cell is lit, so callers may read CellShown at once and count frames from
    /// there.
    /// </summary>
    private static void NextKick()
    {
        InPlay.Match.StaminaAddedContinueMatch();
        Fresh.StepUntil(static () => Hud.CellShown >= 0);
    }

    [Fact]
    public void A_press_takes_the_cell_that_was_on_show_and_the_arrow_where_it_stood() => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        Trial.Score(12);
        foreach (var key in new[] { Key.Space, Key.Enter, Key.PadA, Key.MouseLeft, Key.MouseRight, Key.MouseMiddle })
        {
            NextKick();
            int first = Hud.CellShown;
            // As late as can be: the frame that hears of it would have moved the highlight on.
            Fresh.Steps((int)(Hud.delaySeqCell * 60 - 0.01f));
            Assert.Equal(first, Hud.CellShown);
            Press(key);
            Fresh.Steps();
            Assert.Equal((-1, first), (Hud.CellShown, Hud.GetGoalCellSelected()));
            Release(key);

            Fresh.StepUntil(static () => Hud.ArrowSwings);
            Fresh.Steps(20);
            // The arrow covers its full width, twice the reach, in one period; this is the part
            // that falls to one frame.
            float y = Hud.arrow.LocalPosition.Y, step = 2 * Hud.arrowReach / Hud.arrowPeriod / 60;
            Fresh.Steps();
            Assert.Equal(y + step, Hud.arrow.LocalPosition.Y, 0.01f);
            // The frame that hears of it comes a sixtieth later; the press was 4 ms before that.
            Press(key, before: -1 / 60.0 + 0.004);
            Fresh.Steps();
            Assert.Equal(y + step + step * (1 - 0.004f * 60), Hud.arrow.LocalPosition.Y, 0.01f);
            Assert.False(Hud.ArrowSwings);
            Release(key);
            // From this picture on the number that swung with the arrow is the one that counts, and then the chance made of it.
            float fromMiddle = Math.Abs(Hud.arrow.LocalPosition.Y) / Hud.arrowReach;
            string counts = GameModeHUDBase.GetPercentString_Deci1(100 * (1 - fromMiddle)).Trim();
            // The number moves from one label to the other; whichever is on view must show the
            // same text in every frame until both are gone.
            for (; Hud.lblChancePercent.Node.ActiveSelf || Hud.lblFlyHelper.Node.ActiveSelf; Fresh.Steps())
                Assert.Equal(counts, (Hud.lblChancePercent.Node.ActiveSelf ? Hud.lblChancePercent : Hud.lblFlyHelper).Text);
            Assert.Equal($"{Hud.GetFinalGoalProb()}%", Hud.lblGoalSelProb.Text);
        }
    });

    [Fact]
    public void The_highlight_keeps_its_beat_and_its_last_moment_still_counts() => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        NextKick();
        var seen = new List<(int Cell, double Secs)>();
        double start = Time.GameTime, since = start;
        int cell = Hud.CellShown;
        // One round is five cells and the dark, six entries. Twenty-five are four rounds and the
        // first cell of the fifth, hence 4 * 1.3 + 0.2 = 5.4 s below.
        while (seen.Count < 4 * 6 + 1)
        {
            Fresh.Steps();
            if (Hud.CellShown == cell) continue;
            seen.Add((cell, Time.GameTime - since));
            (cell, since) = (Hud.CellShown, Time.GameTime);
        }
        // Five cells of 0.2 s and 0.3 s of dark, over and over.
        Assert.All(seen, static s => Assert.Equal(s.Cell < 0 ? 0.3 : 0.2, s.Secs, 0.001));
        Assert.Equal(4 * 1.3 + 0.2, Time.GameTime - start, 0.001);
        Assert.Equal(seen[0].Cell, seen[6].Cell);

        // The last cell of a pass, pressed as it goes dark; then in the dark, which counts for nothing.
        NextKick();
        // Five cells of twelve frames make sixty, so after 59 the last cell is still lit and the
        // press arrives with the frame that darkens it. The cell must count all the same.
        Fresh.Steps(59);
        int last = Hud.CellShown;
        Assert.True(last >= 0);
        Press(Key.Space);
        Fresh.Steps();
        Release(Key.Space);
        Assert.Equal((last, -1), (Hud.GetGoalCellSelected(), Hud.CellShown));
        NextKick();
        Fresh.StepUntil(static () => Hud.CellShown < 0);
        Press(Key.Space);
        Fresh.Steps();
        Release(Key.Space);
        // The dark lasts 0.3 s. Had the press been taken, the highlight would not return within
        // 0.6 s and stay for the frames after.
        Fresh.StepUntil(static () => Hud.CellShown >= 0, 0.6);
        Fresh.Steps(3);
        Assert.True(Hud.CellShown >= 0);
    });

    [Fact]
    public void The_score_sets_pace_chance_and_mercy() => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        // Levels begin at 5, at 5 + 5 = 10 and at 10 + 10 = 20. A Turbo row gives the number of
        // cells, the hundredths of a second for each, the chance of the other cells and the
        // arrow's period in hundredths.
        Player.GetsSettings("""
            {"GameMode":{"CommonData":{"AlwaysScoreMinProb":90,"PenStrSav":{"nScoresNoGameOver":3,"RewardCellsUnlockAt":10,"SineDifficulty":{"PercentDrop":40,"DropEveryN":5},
              "RewardCellConfigs":[{"key":"coins","MinLevel":4,"RewCellProb":55,"Rewards":[1,50]}],
              "CpuLevel":{"cellSeqRepeatSecs":7,"probCellSpecial":100,"Scores":{"Init":5,"Diffs":[5,10]},"RewCellConfigArr":["","coins"]},
              "Turbo":{"CpuLevels":[[5,20,70,0,1,[0,0]],[5,19,66,0,1,[0,0]],[5,18,62,100,1,[25,1]],[6,17,58,90,1,[25,1]]]}}}}}
            """);
        // score: level, passes, one cell's time and the arrow's, chance of a reward cell, whether a miss ends the run
        int[] others = [70, 66, 62, 58];
        // Passes fill 7 seconds, rounded up: at score 10, 7 / (5 * 0.18) = 7.8 gives 8. At 5, 19
        // and 56 the times are cut by 40 per cent, so 0.19 becomes 0.114. Level 3 names a reward
        // chance of 25 as well, but rewards need level 4. A miss is forgiven at 0 and 10, and no
        // longer at 3 and 13.
        foreach (var (score, level, passes, cell, arrow, reward, ends) in ((int, int, int, float, float, int, bool)[])
            [
                (0, 1, 7, 0.2f, 0, 0, false), (3, 1, 7, 0.2f, 0, 0, true), (5, 2, 13, 0.114f, 0, 0, true), (10, 3, 8, 0.18f, 1, 0, false),
                (13, 3, 8, 0.18f, 1, 0, true), (19, 3, 13, 0.108f, 0.6f, 0, true), (20, 4, 7, 0.17f, 0.9f, 25, true),
                (54, 4, 7, 0.17f, 0.9f, 25, true), (55, 4, 7, 0.17f, 0.9f, 25, true), (56, 4, 12, 0.102f, 0.54f, 25, true),
            ])
        {
            Trial.Score(score);
            Controller.SetLevelConfig();
            Assert.Equal((score, level, passes, reward, ends),
                (score, Controller.GetLevelNum(), Hud.seqRepeatCount, Hud.rewCellShowProb, Controller.CanShowSaveMe()));
            // What a cell beside the best is worth.
            Assert.Equal((100, others[level - 1]), (Controller.specialCellProb, Controller.otherCellProb));
            Assert.Equal((cell, arrow), (MathF.Round(Hud.delaySeqCell, 4), MathF.Round(Hud.arrowPeriod, 4)));
        }
    });

    /// <summary>The cell alone can lose a kick; the arrow can only lose another.</summary>
    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo)]
    [InlineData(GameMode.PenaltySaveTurbo)]
    public void What_the_cell_has_lost_no_arrow_wins_back(GameMode gm) => Fresh.Run(() =>
    {
        KickTests.Enter(gm);
        Trial.Score(12);
        NextKick();
        // The cell is pressed while every cell is worth nothing, the reward cell included, so the
        // kick is lost whichever one is lit.
        Controller.specialCellProb = Controller.otherCellProb = 0;
        Hud.rewCellProb = 0;
        Press(Key.Space);
        Fresh.Steps();
        Release(Key.Space);
        // Waiting for an arrow above 50 and then raising the chances to 1000 makes everything
        // after the cell speak for a goal.
        Fresh.StepUntil(static () => Hud.ArrowSwings && Hud.GetChanceArrowPercent() > 50);
        Controller.specialCellProb = Controller.otherCellProb = Hud.rewCellProb = 1000;
        Press(Key.Space);
        Fresh.Steps();
        Release(Key.Space);
        Fresh.StepUntil(static () => Run.GetCurrStat2() == 13, 10);
        // Thirteen kicks with still 12 scored: the loss stood. The final number above 100 proves
        // that the raised chances did reach the sum.
        Assert.Equal((12, true), (Run.GetCurrStat1(), Hud.GetFinalGoalProb() > 100));
    });

    [Fact]
    public void Buttons_over_the_field_keep_their_clicks() => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        NextKick();
        Fresh.Steps(20);
        var pause = InPlay.Hud.btnPause;
        // The right button comes first, because the left one opens the pause screen and that must
        // be the last thing to happen.
        foreach (var key in new[] { Key.MouseRight, Key.MouseLeft })
        {
            Input.Push(new InputEvent(InputKind.Move, Key.None, Screen.ToPixels(pause.Center), Time.RealTime));
            Press(key, place: pause.Center);
            Fresh.Steps(2);
            // A press taken as a choice would have put out the highlight.
            Assert.True(Hud.CellShown >= 0);
            Input.Push(new InputEvent(InputKind.Up, key, Screen.ToPixels(pause.Center), Time.RealTime));
            Fresh.Steps(2);
        }
        Fresh.StepUntil(PauseScreen.IsActive, 2);
    });

    [Fact]
    public void The_same_dice_and_taps_give_the_same_run_and_leave_no_garbage()
    {
        // The argument seeds the dice. The third run, with another seed, shows that the record is
        // fine enough to tell two runs apart.
        string one = Play(7), two = Play(7), other = Play(8);
        Assert.Equal(one, two);
        Assert.NotEqual(one, other);

        static string Play(long seed)
        {
            string told = "";
            Fresh.Run(() =>
            {
                KickTests.Enter(GameMode.VuvodidOzavudUrovo);
                var robot = new Robot(0.04);
                int wasteful = 0;
                var lines = new List<string>();
                while (lines.Count < 14)
                {
                    int kicks = Run.GetTotalStat2();
                    bool busy = Busy();
                    long before = GC.GetAllocatedBytesForCurrentThread();
                    Fresh.Steps();
                    // Counted when the frame was in play both before and after the step, and from
                    // the seventh kick on, so changes of phase and first-time work are left out.
                    // The measure is read before the robot acts and before a line is written,
                    // since both may allocate.
                    if (busy && Busy() && lines.Count > 6 && GC.GetAllocatedBytesForCurrentThread() > before) wasteful++;
                    robot.Play(Hud);
                    if (Run.GetTotalStat2() == kicks) continue;
                    // One line for each finished kick: the frame, both choices, the score and the
                    // ball's exact place. Any drift between two runs shows here, and the fixed
                    // culture keeps the text the same on any machine.
                    lines.Add(string.Create(CultureInfo.InvariantCulture,
                        $"{Time.FrameCount} {Hud.GetGoalCellSelected()} {Hud.GetChanceArrowPercentSel()} {Run.GetTotalStat1()} "
                        + $"{InPlay.Ball.Node.Position}"));
                    // A run may end before fourteen kicks are told; then the screens are closed
                    // and a new match goes on with the same dice.
                    if (!Run.IsGameOver) continue;
                    Fresh.Steps(200);
                    BaseScreen.CloseAllScreens();
                    GameScreen.LoadAndShow(null);
                    InPlay.Match.StartNewMatch();
                }
                // Something may happen for the first time, and a collection counts memory that nobody took; play that allocates does so in
                // hundreds of frames.
                Assert.InRange(wasteful, 0, 10);
                told = string.Join('\n', lines);
            }, seed: seed);
            return told;
        }

        // In play means a lit cell, a swinging arrow, or a struck ball on its way whose result is
        // not yet pending. The conditions joined by && belong to the striking state alone.
        static bool Busy() => Hud.CellShown >= 0 || Hud.ArrowSwings || Controller.GetState() == GMContPenaltyBase.State.Striking
            && !InPlay.Ball.IsInHand() && !InPlay.Match.IsDeliveryResultPending();
    }
}
