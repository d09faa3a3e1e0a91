/*
 * Plays runs by key presses and checks what they leave behind: score, record, coins, diamonds,
 * stamina and saved progress. The helpers build on one another: UntilPlayerChooses brings the
 * match to the moment of choice, Chooses and Kicks play from there, and FailsAt loses a kick at a
 * given score and stops at the offer to play on. Run, Controller, Hud and Purse are read anew at
 * each use, so they follow a change of match or mode. A score is set through Trial.Score, mostly
 * followed by StaminaAddedContinueMatch, after which a test waits for the next choice before it
 * acts.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>What a player relies on, played with his own hands and counted in his purse.</summary>
public class RunRulesTests
{
    private static GMHSStatsBase Run => StatsService.Get()!.GetCurrGMHSStats()!;
    private static GMContPenaltyStrSavBase Controller => (GMContPenaltyStrSavBase)InPlay.Controller;
    private static GMHUDPenaltyStrSavBase Hud => Controller.hud;
    private static (int Coins, int Diamonds) Purse => (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance());

    /// <summary>The third kind pays something that the game does not know.</summary>
    private const string RewardInEveryKick = """
        {"GameMode":{"PenaltySaveTurbo":{"CpuLevels":[[5,20,70,0,1,[100,0]],[5,20,70,0,1,[100,1]],[5,20,70,0,1,[100,2]]]},"CommonData":{"PenStrSav":{"nScoresNoGameOver":0,"RewardCellsUnlockAt":0,
          "RewardCellConfigs":[{"key":"coins","MinLevel":1,"RewCellProb":55,"Rewards":[1,50]},{"key":"gems","MinLevel":1,"RewCellProb":40,"Rewards":[0,2]},{"key":"odd","MinLevel":1,"RewCellProb":40,"Rewards":[7,30]}],
          "CpuLevel":{"cellSeqRepeatSecs":7,"probCellSpecial":100,"Scores":{"Init":10,"Diffs":[10]},"RewCellConfigArr":["coins","gems","odd"]},
          "Turbo":{"CpuLevels":[[5,20,70,0,1,[100,0]],[5,20,70,0,1,[100,1]],[5,20,70,0,1,[100,2]]]}}}}}
        """;

    private static void Has(int coins, int diamonds)
    {
        // Emptying the purse first makes the sums exact, whatever was earned before, and leaves
        // the full room of the store for the new diamonds.
        CommodityService.DebitSC1(Purse.Coins, "Test");
        CommodityService.DebitHC(Purse.Diamonds, "Test");
        CommodityService.CreditSC1(coins, "Test", true);
        CommodityService.CreditHC(diamonds, "Test");
    }

    /// <summary>
    /// The count of one active screen matters: with a dialog or a result still on top, a key press
    /// would go to that and not to the ring.
    /// </summary>
    private static void UntilPlayerChooses() =>
        Fresh.StepUntil(static () => Controller.GetState() == GMContPenaltyBase.State.CellSelect && Hud.CellShown >= 0
            && BaseScreen.GetTotalActiveScreens() == 1, 30);

    /// <summary>The player stops the ring on a cell of his choice, and the arrow, if there is one, in the middle or near an end.</summary>
    private static void Chooses(Func<int, bool> cell, bool middle = true)
    {
        Fresh.StepUntil(() => Hud.CellShown >= 0 && cell(Hud.CellShown), 30);
        UIFixture.Press(Key.Space);
        // Without an arrow the kick follows at once, so either sign ends the wait; waiting for the
        // arrow alone would run into the time limit.
        Fresh.StepUntil(static () => Hud.ArrowSwings || Controller.GetState() >= GMContPenaltyBase.State.Striking, 5);
        if (!Hud.ArrowSwings) return;
        Fresh.StepUntil(() => middle ? Hud.GetChanceArrowPercent() > 95 : Hud.GetChanceArrowPercent() < 15, 5);
        UIFixture.Press(Key.Space);
    }

    private static bool Star(int cell) => cell == Hud.GetIndxCellMaxChance();

    /// <summary>Whether the kick was good for the player.</summary>
    private static bool Kicks(Func<int, bool> cell, bool middle = true)
    {
        // Both totals are taken before the key is pressed, and the points are read again only once
        // the kick has been counted.
        int kicks = Run.GetTotalStat2(), points = Run.GetTotalStat1();
        Chooses(cell, middle);
        Fresh.StepUntil(() => Run.GetTotalStat2() > kicks, 15);
        return Run.GetTotalStat1() > points;
    }

    private static void FailsAt(int score)
    {
        // Waits on both sides of the score, so that the losing kick meets a match ready for it. It
        // ends with the offer open, which callers answer by a button.
        UntilPlayerChooses();
        Trial.Score(score);
        InPlay.Match.StaminaAddedContinueMatch();
        UntilPlayerChooses();
        TimerService.Get()!.ExecuteOnNextUpdate(static () => Trial.Kick(good: false));
        Fresh.Play("until Keep playing?\nwait 0.5");
    }

    /// <summary>The ring stops where the player wants it, the arrow at the given percent of a sweep that takes half a second.</summary>
    private static bool IsDrawnGood(Func<int, bool> cell, double percent)
    {
        InPlay.Match.StaminaAddedContinueMatch();
        UntilPlayerChooses();
        // A shorter sweep saves time; a period of zero is left as it is.
        if (Hud.arrowPeriod > 0) Hud.arrowPeriod = 0.5f;
        Fresh.StepUntil(() => Hud.CellShown >= 0 && cell(Hud.CellShown), 30);
        UIFixture.Press(Key.Space);
        Fresh.StepUntil(static () => Hud.ArrowSwings || Controller.GetState() >= GMContPenaltyBase.State.Striking, 5);
        if (Hud.ArrowSwings)
        {
            // Accepts less than 1 to either side, so 93 means above 92 and below 94. Where no
            // arrow comes up, the percent has no effect.
            Fresh.StepUntil(() => Math.Abs(Hud.GetChanceArrowPercent() - percent) < 1, 5);
            UIFixture.Press(Key.Space);
            Fresh.StepUntil(static () => Controller.GetState() >= GMContPenaltyBase.State.Striking, 5);
        }
        // A goal is good for the striker and bad for the keeper: a keeper without a goal against
        // him compares false with false and gets true. The result is read as soon as the strike
        // begins, without waiting for the ball.
        return Controller.IsGoal() == Controller.IsPlayerStriking();
    }

    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo)]
    [InlineData(GameMode.PenaltySaveTurbo)]
    public void A_sure_choice_never_fails_and_a_poor_one_often_does(GameMode gm) => Fresh.Run(() =>
    {
        KickTests.Enter(gm);
        UntilPlayerChooses();
        // A shot from 90 % on is a goal.
        int sure = Controller.IsPlayerStriking() ? 93 : 100;
        foreach (int score in (int[])[5, 60])
        {
            Trial.Score(score);
            // The star has to succeed in all 20 draws at a low and at a high score. The other
            // cells, even at full percent, must both succeed and fail at least once.
            Assert.Equal(20, Good(Star, sure));
            Assert.InRange(Good(static c => !Star(c), 100), 1, 19);
        }
        // Still at 60 points, the last score of the loop: the best cell does not rescue a badly
        // stopped arrow.
        Assert.InRange(Good(Star, 20), 0, 10);

        static int Good(Func<int, bool> cell, double percent) => Enumerable.Range(0, 20).Count(_ => IsDrawnGood(cell, percent));
    });

    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo)]
    [InlineData(GameMode.PenaltySaveTurbo)]
    public void A_reward_lies_beside_the_star_and_pays_what_it_shows(GameMode gm) => Fresh.Run(() =>
    {
        KickTests.Enter(gm);
        UntilPlayerChooses();
        Player.GetsSettings(RewardInEveryKick);
        // The unknown reward may be reported repeatedly, but only with one and the same message.
        Assert.Single(Fresh.TakeErrors().Where(static e => e.Contains("odd")).Distinct());
        // Levels begin at 10 points and 10 further on, so 1 point meets the coins, 11 the gems
        // and, after the loop, 21 the odd kind.
        foreach (var (score, coins, diamonds) in ((int, int, int)[])[(1, 50, 0), (11, 0, 2)])
        {
            Trial.Score(score);
            // Clears away what the previous kick may have left, a cutscene or a finished run,
            // before the match is told to go on.
            Globals.cutsceneManager.Abort();
            Run.IsGameOver = false;
            InPlay.Match.StaminaAddedContinueMatch();
            UntilPlayerChooses();
            for (int i = 0; i < 200; i++)
            {
                // Another kick: each has one ring that may pay.
                Run.innStats.Stat2Add(1);
                // Lays out the cells 200 times, since their places may change. The star must keep
                // its 100 each time, with a cell of 55 or 40 elsewhere, so a reward never takes
                // the star's place.
                Hud.InitCellSequence();
                Assert.Equal(100, Hud.GetCellGoalProb(Hud.GetIndxCellMaxChance()));
                Assert.Contains(Enumerable.Range(0, GoalCells.Count), static c => Hud.GetCellGoalProb(c) is 55 or 40);
            }
            Run.innStats.Stat2Add(1);
            InPlay.Match.StaminaAddedContinueMatch();
            // Filled just before the kick, so that the difference is what this one kick pays: with
            // the gems (10, 10) becomes (10, 12).
            Has(10, 10);
            Kicks(static c => Hud.GetCellGoalProb(c) is 55 or 40);
            Assert.Equal((10 + coins, 10 + diamonds), Purse);
        }
        Trial.Score(21);
        Run.IsGameOver = false;
        Globals.cutsceneManager.Abort();
        InPlay.Match.StaminaAddedContinueMatch();
        UntilPlayerChooses();
        // The odd kind has a chance of 40 in the settings, so no cell with 40 means that it was
        // left out.
        Assert.DoesNotContain(Enumerable.Range(0, GoalCells.Count), static c => Hud.GetCellGoalProb(c) == 40);
    });

    /// <summary>
    /// The settings name the rewards in turn: every five points 2 diamonds, 80 coins, 40, 1 diamond, 60 coins, 50; at 25 there are 5
    /// diamonds more. At 35 there are 2 again, but the store holds 100 and has 99.
    /// </summary>
    [Theory]
    [InlineData("1")]
    [InlineData("0")]
    public void A_milestone_pays_its_own_sum_at_its_own_score_also_who_hides_them(string size) => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        // The text only takes effect when the settings are loaded again.
        Prefs.SetText(UserSettings.STR_MILESTONES_SIZE, size);
        UserSettings.LoadFromPlayerPrefs();
        foreach (var (score, coins, diamonds) in ((int, int, int)[])
            [(4, 0, 0), (5, 0, 2), (6, 0, 0), (10, 80, 0), (25, 60, 5), (35, 0, 1)])
        {
            UntilPlayerChooses();
            // One point short, so that the milestone is reached by a real kick and not by setting
            // the score.
            Trial.Score(score - 1);
            InPlay.Match.StaminaAddedContinueMatch();
            UntilPlayerChooses();
            // At 35 only one of the two diamonds fits: 99 and 1 make the 100 that the store holds.
            int had = score == 35 ? 99 : 20;
            Has(100, had);
            Assert.True(Kicks(Star));
            // This milestone opens a title screen, which has to be closed before the next choice
            // can come.
            if (score == 25) Fresh.Play("until Goals and counting\nwait 0.5\npad A");
            UntilPlayerChooses();
            Assert.Equal((score, 100 + coins, had + diamonds), (Run.GetCurrStat1(), Purse.Coins, Purse.Diamonds));
            // The loop goes on after the restart, as the next round sets its own score.
            if (score != 25) continue;
            // With the end of the run nothing of it is owed any more.
            Fresh.Play("press pause\nwait 0.5\npress Restart\nwait 0.5\npress Yes");
            UntilPlayerChooses();
            Assert.Equal((0, 100 + coins, had + diamonds), (Run.GetCurrStat1(), Purse.Coins, Purse.Diamonds));
        }
    });

    [Fact]
    public void Playing_on_grows_dearer_and_starts_afresh_with_the_next_run() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.PenaltyStrikeRelax);
        UntilPlayerChooses();
        // Ends a run with 30 points, so the later failures at 20 stay below the record and no
        // record screen comes between.
        Trial.Score(30);
        InPlay.Match.StartNewMatch();
        FailsAt(20);
        // First diamonds: 1.8 x 1.2 = 2.16, so 3 and 97 are left. First coins: 77.4 x 1.2 = 92.88,
        // so 95 and 405 are left. The second diamonds then cost 4.56, so 5: each currency climbs
        // its own steps, whatever was paid in the other.
        Has(500, 100);
        // Diamonds: (1, 3, 10 and 0.8 for 20 points) times 1.2 at this level, rounded up.
        // Coins: (43, 130 and 34.4) times 1.2, in steps of 5.
        foreach (var (button, coins, diamonds) in ((string, int, int)[])
            [("Diamonds", 500, 97), ("Coins", 405, 97), ("Diamonds", 405, 92), ("Coins", 205, 92), ("Diamonds", 205, 79)])
            PlaysOn(button, coins, diamonds);
        // Back to the first prices, 3 diamonds and 95 coins.
        Fresh.Play("press Restart\nwait 0.5\npress Yes");
        FailsAt(20);
        PlaysOn("Diamonds", 205, 76);
        PlaysOn("Coins", 110, 76);

        // Fails again at the end, so the next call finds the offer open; the score stays at 20 and
        // with it that part of the price.
        static void PlaysOn(string button, int coins, int diamonds)
        {
            Fresh.Play("press " + button);
            UntilPlayerChooses();
            Assert.Equal((coins, diamonds, 20), (Purse.Coins, Purse.Diamonds, Run.GetCurrStat1()));
            FailsAt(20);
        }
    });

    [Fact]
    public void A_restart_begins_anew_from_the_pause_and_after_a_record() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.PenaltySaveRelax);
        UntilPlayerChooses();
        Trial.Score(7);
        // A player who just keeps pressing says no, and then plays on.
        Fresh.Play("press pause\nuntil Restart\nwait 0.5\nkey Down\nkey Down\nkey Space\nwait 0.5\n"
            + "see Yes\nkey Space\nwait 0.5\nkey Space\nwait 1");
        // The pause is closed and the 7 points are still there, so the repeated key did not
        // restart the run.
        Assert.Equal((false, 7), (PauseScreen.IsActive(), Run.GetCurrStat1()));
        Fresh.Play("press pause\nuntil Restart\nwait 0.5\npress Restart\nwait 0.5\npress Yes\nwait 0.02");
        RunScreensTests.SeesTheKick();
        UntilPlayerChooses();
        // The run that was given up still counts for the record.
        Assert.Equal((0, 0, 7), (Run.GetCurrStat1(), Run.GetCurrStat2(), Run.GetTopScore()));
        FailsAt(12);
        // 12 beats the 7, so the record screen comes up. Two presses of Space soon after must not
        // close it; only Continue does.
        Fresh.Play("press Restart\nwait 0.5\npress Yes\nuntil New high score\nwait 0.5\nsee 12\n"
            + "key Space\nwait 0.3\nkey Space\nwait 0.3\nsee New high score\npress Continue");
        UntilPlayerChooses();
        Assert.Equal((0, 0, 12, false), (Run.GetCurrStat1(), Run.GetCurrStat2(), Run.GetTopScore(), Run.IsGameOver));
        List<Milestone> ahead = [];
        // The milestones start over with the run: the first one ahead is at 5 again, though 12 had
        // been reached.
        Run.GetPendingMilestones(ahead);
        Assert.Equal(5, ahead[0].runs);
        // As good as the record is no record.
        FailsAt(12);
        // A record screen here would stay on top, and the wait for a single active screen would
        // fail.
        Fresh.Play("press Restart\nwait 0.5\npress Yes");
        UntilPlayerChooses();
        Assert.Equal(0, Run.GetCurrStat1());
    });

    [Fact]
    public void Quitting_is_final_even_if_the_game_ends_in_the_next_moment()
    {
        // Both runs share the folder, so the second one finds what the first has saved.
        var data = Fresh.Folder();
        Fresh.Run(static () =>
        {
            KickTests.Enter(GameMode.VuvodidOzavudUrovo);
            UntilPlayerChooses();
            // A small record of 5 is booked first, so that quitting with 20 brings the record
            // screen.
            Trial.Score(5);
            InPlay.Match.StartNewMatch();
            FailsAt(20);
            Fresh.Play("press Quit run\nwait 0.5\npress Yes\nuntil New high score");
            // What is on the disk now is all that a game killed here leaves.
            PlayerProgressService.Get()!.FinishSaving();
            // Copied while the record screen is still open, because the first run goes on from
            // here and may save again.
            File.Copy(LocalFile(), LocalFile() + ".killed");
            Fresh.Play("wait 0.5\nsee 20");
        }, data);
        Fresh.Run(static () =>
        {
            // Must happen before the game is entered, so that it starts from the state at the kill
            // and not from a later save.
            File.Move(LocalFile() + ".killed", LocalFile(), overwrite: true);
            KickTests.Enter(GameMode.VuvodidOzavudUrovo);
            UntilPlayerChooses();
            Assert.Equal((0, false), (Run.GetCurrStat1(), Run.IsGameOver));
        }, data);
    }

    [Fact]
    public void Each_mode_has_its_own_record_head_start_and_rest()
    {
        var data = Fresh.Folder();
        Fresh.Run(static () =>
        {
            KickTests.Enter(GameMode.VuvodidOzavudUrovo);
            UntilPlayerChooses();
            // The record is booked by starting the next match.
            Trial.Score(26);
            InPlay.Match.StartNewMatch();
            UntilPlayerChooses();
            Assert.Equal((26, true), (Run.GetTopScore(), Controller.IsHeadStartAvailable()));
            Controller.SaveLastCoinsHeadStartTime();
            // Noted for this mode only; the other mode below must still show 0.
            Assert.True(Controller.GetCoinHeadStartCooldownTimeLeft() > 3500);
            // The head start is offered up to 10 points and gone from 11 on.
            Trial.Score(10);
            Assert.True(Controller.IsHeadStartAvailable());
            Trial.Score(11);
            Assert.False(Controller.IsHeadStartAvailable());

            // Leaves the first mode before the second is entered by a coroutine, which needs a
            // component to run on.
            Globals.SetGameMode(GameMode.None, SubGameMode.None);
            Scenes.Persistent.Add("Next").Add<Hand>().Run(Trial.corEnter(GameMode.PenaltySaveTurbo));
            Fresh.StepUntil(static () => Globals.gameMode == GameMode.PenaltySaveTurbo, 5);
            UntilPlayerChooses();
            Assert.Equal((0, 0, 1, false, 0),
                (Run.GetTopScore(), Run.GetCurrStat1(), Controller.GetLevelNum(), Controller.IsHeadStartAvailable(),
                Controller.GetCoinHeadStartCooldownTimeLeft()));
            Trial.Score(31);
            InPlay.Match.StartNewMatch();
            Assert.True(Controller.IsHeadStartAvailable());
        }, data);
        Fresh.Run(static () =>
        {
            Player.ArrivesAndIsReady();
            // The records come back from the disk in the order of Modes.All, without the modes
            // that keep no statistics: the two played have 26 and 31, the others 0.
            Assert.Equal([26, 0, 31, 0], Modes.All.Where(static m => StatsService.Get()!.GetGMHSStats(m.Id) is not null)
                .Select(static m => StatsService.Get()!.GetGMHSStats(m.Id)!.GetTopScore()));
        }, data);
    }

    /// <summary>
    /// Has no behaviour of its own; it only carries the coroutine.
    /// </summary>
    private sealed class Hand : Component;

    [Fact]
    public void Stamina_comes_back_in_the_menus_and_while_one_waits_for_it_but_not_in_play() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        UntilPlayerChooses();
        var energy = EnergyService.Get()!;
        // Steps at 60 to the second, with half a second more so that the last period surely ends.
        // With 12 seconds a period, two periods make 1470 steps.
        int Gains(int periods)
        {
            int before = energy.GetBalance();
            Fresh.Steps((int)(periods * energy.GetSecsPerEnergyRegeneration() * 60) + 30);
            return energy.GetBalance() - before;
        }
        // Leaves one, which the kick after the pause uses up.
        energy.ConsumeEnergy(energy.GetBalance() - 1, "Test");
        Fresh.Play("press pause\nuntil Restart\nwait 0.5");
        Assert.Equal(0, Gains(1));
        Fresh.Play("press Resume\nwait 0.5");
        Assert.True(Kicks(Star));
        Fresh.Play("until Out of stamina\nwait 0.5");
        // Gains runs before the balance is read, so 2 and 2 mean that it started from zero.
        Assert.Equal((2, 2), (Gains(2), energy.GetBalance()));
        // Nobody goes back for less than ten kicks.
        foreach (var (more, goesOn) in (ReadOnlySpan<(int, bool)>)[(7, false), (1, true)])
        {
            // From a balance of 2, 7 more make 9, one too few, and another 1 makes the 10 that
            // open the way back.
            energy.AddEnergy(more, "Test");
            var page = OutOfStaminaScreen.instance!.Node;
            Assert.Equal(goesOn, page.FindDeep("Continue")!.Need<ButtonFace>().Kind == ButtonKind.Sun);
            Assert.Equal(goesOn ? "Stamina" : "Out of\nstamina", page.FindDeep("Out of stamina")!.Need<Label>().Text);
        }
        // Takes the 10 down to 2, so two periods in the menu end at 4.
        energy.ConsumeEnergy(8, "Test");
        Fresh.Play("press Menu\nwait 1");
        Assert.Equal((2, 4), (Gains(2), energy.GetBalance()));
    });

    [Fact]
    public void A_part_of_the_stamina_costs_a_part_and_the_days_surcharge_ends_with_the_day() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        UntilPlayerChooses();
        var energy = EnergyService.Get()!;
        Assert.Equal((700, 12), (energy.GetCapacity(), energy.GetSecsPerEnergyRegeneration()));
        RefillStaminaScreen.LoadAndShow(GameScreen.instance);
        int Pays(string button)
        {
            // Brings the balance to 10 before each purchase, so 690 are missing and prices can be
            // compared. The price is what is then gone from 500 diamonds.
            energy.ConsumeEnergy(energy.GetBalance() - 10, "Test");
            Has(0, 500);
            Fresh.Play($"until Stamina\nwait 0.5\npress {button}\nwait 0.3");
            return 500 - Purse.Diamonds;
        }
        // The order counts, as each purchase raises the day's surcharge. A fifth of 690 is 138, at
        // 12 seconds each 1656 seconds: 0.2 x 1656 ^ 0.7 is about 35.8, so 36, and 0.3 of that is
        // 10.8, so 11. All 690 take 8280 seconds, which gives 111 and then 34.
        int part = Pays("Add"), dearer = Pays("Add"), full = Pays("FillUp");
        // 0.3 of 0.2 x seconds ^ 0.7 for 28 and for 138 minutes, rounded up twice; the day's second refill costs 1 more, the third 2.
        Assert.Equal((11, 11 + 1, 34 + 2), (part, dearer, full));
        Fresh.Play("press info\nwait 0.5\nsee In all: 3.\nsee After 2 hours of play\nkey Escape\nwait 0.5");
        // 70 steps are a little more than a second, enough to pass the end of the day; the next
        // part costs 11 again.
        PlayerProgressService.Get()!.secsTillEndOfGameDay = 1;
        Fresh.Steps(70);
        Assert.Equal(part, Pays("Add"));
        Fresh.Play("press stamina\nwait 0.5");
        Assert.True(UIToolTip.IsOpen());
        // A fifth of what is missing: from 1% of the bar on it is sold.
        Fresh.Play("key Escape\nwait 0.5");
        foreach (var (missing, sold) in (ReadOnlySpan<(int, bool)>)[(34, false), (35, true), (0, false)])
        {
            // Filled up first, so that exactly the given amount is missing. Of 34 a fifth is 6.8,
            // below the 7 that are 1% of 700; of 35 it is 7.
            energy.AddEnergy(700, "Test");
            energy.ConsumeEnergy(missing, "Test");
            Assert.Equal(sold, RefillStaminaScreen.instance!.Node.FindDeep("Add")!.Need<Button>().Interactable);
        }
    });

    /// <summary>
    /// Finds the save by the start of its name, in upper or lower case. It throws if there is none,
    /// so something must have been saved before.
    /// </summary>
    private static string LocalFile() =>
        Directory.GetFiles(Platform.DataFolder)
        .First(static f => Path.GetFileName(f).StartsWith("progress", StringComparison.OrdinalIgnoreCase));
}
