/*
 * Plays penalty kicks in a running game through key presses, clicks and short scripts, and checks
 * that kicks, points and currency come out right when the player pauses, looks away, restarts or
 * closes the window. The body given to Fresh.Run is one session of the game; tests about closing
 * call it several times with one data folder, so a later session knows only what an earlier one
 * left on disk. KickTests.Enter comes before any use of the static shortcuts, which read the
 * current controller and run from global services.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>A kick counts as it was seen: nothing is undone, nothing paid twice, nothing lost.</summary>
public class KickCountsTests
{
    private static GMContPenaltyBase Controller => (GMContPenaltyBase)InPlay.Controller;
    private static GMHUDPenaltyBase Hud => Controller.Hud;
    private static GMHSStatsBase Run => StatsService.Get()!.GetCurrGMHSStats()!;
    /// <summary>
    /// Null where no match is being played; Kicks then reads the run instead of adding up the lists
    /// of both sides.
    /// </summary>
    private static MatchStats? Match => StatsService.Get()!.GetCurrMatchStats();
    private static (int Coins, int Diamonds) Purse => (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance());
    /// <summary>Of the run, or of the card.</summary>
    private static int Kicks => Match is { } m ? m.Player.goals.Count + m.Rival.goals.Count : Run.GetCurrStat2();

    /// <summary>
    /// A lit cell is not enough, as the ring can stay lit beneath a pause; with a single active
    /// screen nothing lies over it.
    /// </summary>
    private static void UntilPlayerChooses() =>
        Fresh.StepUntil(static () => Hud.CellShown >= 0 && BaseScreen.GetTotalActiveScreens() == 1, 20);

    private static bool Star(int cell) => cell == Hud.GetIndxCellMaxChance();

    /// <summary>
    /// The ring moves on by itself, so this steps until the lit cell passes the test and presses
    /// Space at that point, before another cell takes its place.
    /// </summary>
    private static void Chooses(Func<int, bool> cell)
    {
        Fresh.StepUntil(() => Hud.CellShown >= 0 && cell(Hud.CellShown), 20);
        UIFixture.Press(Key.Space);
    }

    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo)]
    [InlineData(GameMode.PenaltyStrikeRelax)]
    [InlineData(GameMode.PenaltySaveTurbo)]
    [InlineData(GameMode.PenaltySaveRelax)]
    public void No_head_start_throws_away_a_kick_that_is_under_way(GameMode gm) => Fresh.Run(() =>
    {
        KickTests.Enter(gm);
        Trial.Score(26);
        InPlay.Match.StartNewMatch();
        UntilPlayerChooses();
        Chooses(static c => !Star(c));
        // The new match has set the count back to 0, so the loop lasts until this kick is counted.
        // Were the count not 0 at the start, the two assertions would be skipped.
        for (; Kicks == 0; Fresh.Steps(5))
        {
            Assert.NotNull(PlayScript.Run("press Head start"));
            Assert.False(Controller.IsHeadStartAvailable());
        }
        UntilPlayerChooses();
        // The screen is built for the first time: a press meanwhile means it, not the ring.
        var button = ((GMHUDPenaltyStrSavBase)Hud).goHeadStart.GetBelow<Button>()!.Center;
        UIFixture.Mouse(InputKind.Move, button.X, button.Y);
        UIFixture.Mouse(InputKind.Down, button.X, button.Y);
        UIFixture.Mouse(InputKind.Up, button.X, button.Y);
        UIFixture.Press(Key.Space);
        Fresh.Play("until chk25\nwait 0.5\nkey Escape\nwait 0.5");
        // A cell that is still lit shows that Space, pressed right behind the click, did not
        // choose from the ring.
        Assert.True(Hud.CellShown >= 0);
    });

    [Theory]
    [InlineData("pause")]
    [InlineData("help")]
    [InlineData("another window")]
    public void Who_stops_the_time_to_look_at_the_ring_learns_nothing(string way) => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        int stars = 0;
        for (int i = 0; i < 30; i++)
        {
            InPlay.Match.StaminaAddedContinueMatch();
            UntilPlayerChooses();
            // He has seen one pass, and stops the next one beside the star, or on it.
            var order = new List<int>();
            // Notes the five cells in the order they light up, stepping one frame at a time so
            // that none is missed.
            for (; order.Count < 5; Fresh.Steps())
                if (Hud.CellShown >= 0 && !order.Contains(Hud.CellShown)) order.Add(Hud.CellShown);
            // (star + 4) % 5 is the place just before the star, wrapping round: a star at 3 gives
            // 2, a star at 0 gives 4.
            int star = order.FindIndex(Star), stop = order[way == "another window" ? star : (star + 4) % 5];
            // Between two passes no cell is lit. Waiting for that gap puts the stop into a new
            // pass, not into the one just watched.
            Fresh.StepUntil(static () => Hud.CellShown < 0, 2);
            Fresh.StepUntil(() => Hud.CellShown == stop, 2);
            if (way == "another window")
            {
                // With a click on the goal he comes back.
                World.SetFocus(false);
                Fresh.Steps(60);
                World.SetFocus(true);
                UIFixture.Mouse(InputKind.Move, 0, 100);
                UIFixture.Mouse(InputKind.Down, 0, 100);
                Fresh.Steps();
                UIFixture.Mouse(InputKind.Up, 0, 100);
                Assert.True(Hud.CellShown >= 0);
                Fresh.StepUntil(PauseScreen.IsActive, 1);
            }
            else UIFixture.Press(way == "pause" ? Key.Escape : Key.F1);
            Fresh.Steps(20);
            if (way != "help")
            {
                // Beside the buttons of the pause lies the goal.
                Assert.True(PauseScreen.IsActive());
                UIFixture.Click(0, 100);
                Assert.True(Hud.CellShown >= 0);
            }
            UIFixture.Press(way == "help" ? Key.F1 : Key.Escape);
            Fresh.StepUntil(static () => Time.TimeScale > 0 && !BaseScreen.IsFrontLeaving, 2);
            // He presses at the first change after the stopped cell, which is when knowing the old
            // order would help him.
            Fresh.StepUntil(() => Hud.CellShown != stop, 2);
            UIFixture.Press(Key.Space);
            if (Star(Hud.GetGoalCellSelected())) stars++;
        }
        // Luck alone finds the star once in five, about 6 of 30, and 13 leaves room for a good
        // streak. A ring that went on in the order already seen would give it far more often to
        // someone who stopped just before it.
        Assert.InRange(stars, 0, 13);
    });

    [Fact]
    public void Who_looks_away_from_the_arrow_finds_it_at_its_start() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        Trial.Score(12);
        InPlay.Match.StaminaAddedContinueMatch();
        Chooses(Star);
        // The arrow is left near its far end, so that going on from there cannot be mistaken for
        // the fresh start that the 0 to 10 below demands.
        Fresh.StepUntil(static () => Hud.ArrowSwings && Hud.GetChanceArrowPercent() > 95);
        World.SetFocus(false);
        Fresh.Steps(60);
        World.SetFocus(true);
        Fresh.Steps();
        Assert.True(Hud.ArrowSwings);
        UIFixture.Press(Key.Space);
        Assert.InRange(Hud.GetChanceArrowPercentSel(), 0, 10);
    });

    /// <summary>Where a start ends, the window is closed.</summary>
    [Fact]
    public void Closing_the_window_undoes_neither_a_poor_cell_nor_a_badly_stopped_arrow()
    {
        // Four sessions share this folder. The first ends with the arrow stopped below 5 and the
        // kick not yet waited for, so the later ones must learn of it from disk.
        var data = Fresh.Folder();
        Fresh.Run(static () =>
        {
            KickTests.Enter(GameMode.VuvodidOzavudUrovo);
            PlayerProgressService.Get()!.SetCountrySelection("BR,Brazil,Brazil");
            Trial.Score(12);
            InPlay.Match.StaminaAddedContinueMatch();
            Chooses(Star);
            Fresh.StepUntil(static () => Hud.ArrowSwings && Hud.GetChanceArrowPercent() < 5);
            UIFixture.Press(Key.Space);
        }, data);
        // The menu does not promise that a run goes on which is over as soon as this kick is counted.
        Fresh.Run(static () =>
        {
            Scenes.Load("Splash");
            Fresh.Play("until Settings\nwait 0.5\npress Strike Turbo\nuntil Back\nwait 0.5\nsee Play");
        }, data);
        Fresh.Run(static () =>
        {
            KickTests.Enter(GameMode.VuvodidOzavudUrovo);
            // Twelve points from twelve kicks, then the badly stopped one: the score stays at 12
            // while the kicks go to 13.
            Assert.Equal((12, 13), (Run.GetCurrStat1(), Kicks));
            Fresh.Play("until Keep playing?\nwait 1\npress Diamonds\nwait 1");
            // Both draws are thrown with the cell: at 50 % three of four are lost before the arrow swings.
            int lost = 0;
            // Starting the kick over draws again without counting. After 150 rounds the loop goes
            // on until a draw is lost, so that the session closes on a miss.
            for (int i = 0; i < 150 || Controller.IsGoal(); i++)
            {
                InPlay.Match.StaminaAddedContinueMatch();
                Fresh.StepUntil(static () => Hud.CellShown >= 0);
                Controller.specialCellProb = Controller.otherCellProb = Hud.rewCellProb = 50;
                UIFixture.Press(Key.Space);
                Fresh.StepUntil(static () => Hud.ArrowSwings);
                if (!Controller.IsGoal()) lost++;
            }
            // A goal needs both draws, 0.5 * 0.5 = 0.25, so about 112 of 150 are lost; the range
            // allows for chance.
            Assert.InRange(lost, 95, 130);
        }, data);
        Fresh.Run(static () =>
        {
            KickTests.Enter(GameMode.VuvodidOzavudUrovo);
            // Only the miss left open at closing has been added: 13 becomes 14, and the rounds
            // started over have left no trace.
            Assert.Equal((12, 14), (Run.GetCurrStat1(), Kicks));
        }, data);
    }

    /// <summary>The next ring holds a cell that pays, if it may.</summary>
    private static bool Offers(int chance)
    {
        // The odds have to be set in Standby, before the next ring is made up. With a show
        // probability of 100, a missing cell means that it was withheld, not that luck was against
        // it.
        Fresh.StepUntil(static () => Controller.GetState() == GMContPenaltyBase.State.Standby, 10);
        (Hud.rewCellShowProb, Hud.rewCellProb, Hud.rewCellRewards) = (100, chance, [(1, 5)]);
        UntilPlayerChooses();
        return Hud.rewCell.Node.ActiveSelf;
    }

    /// <summary>They fall past a full chest, and the player looks at another window meanwhile.</summary>
    [Fact]
    public void The_purse_goes_with_the_last_coin_of_a_cell() => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        Trial.Score(12);
        InPlay.Match.StaminaAddedContinueMatch();
        // Fills the coins exactly to capacity, so that the cell's payment goes over it.
        CommodityService.CreditSC1(CommodityService.GetSC1Capacity() - Purse.Coins, "Test", true);
        Assert.True(Offers(100));
        Chooses(static c => Hud.GetCellGoalProb(c) == 100 && !Star(c));
        Fresh.Play("wait 1");
        World.SetFocus(false);
        Fresh.Steps(300);
        // After 300 frames away the collection must still be open; otherwise the check that the
        // bar leaves promptly on return would prove nothing.
        Assert.True(CurrencyBar.Inst!.IsCollectionInProgress());
        World.SetFocus(true);
        Fresh.StepUntil(static () => !CurrencyBar.Inst!.Node.Need<UICamera>().Visible, 2);
    });

    /// <summary>The window is closed while the coins of a cell fly.</summary>
    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo, SubGameMode.None, 12)]
    [InlineData(GameMode.PenaltyShootoutTurbo, SubGameMode.PenaltyShootout05, 0)]
    public void A_cell_pays_once_and_keeps_its_risk_however_often_one_leaves(GameMode gm, SubGameMode sgm, int before)
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            KickTests.Enter(gm, sgm);
            if (before > 0) Trial.Score(before);
            InPlay.Match.StaminaAddedContinueMatch();
            Assert.True(Offers(100));
            // What he only looked away from is there again.
            Fresh.Play("key Escape\nwait 0.5\nkey Escape\nwait 0.5");
            Takes(100);
        }, data);
        Fresh.Run(() =>
        {
            KickTests.Enter(gm, sgm);
            // The 5 coins are kept although the kick was never finished, and that kick is not
            // counted either, so he takes it again, but without a paying cell.
            Assert.Equal((10, before), (Purse.Coins, Kicks));
            // Neither after another start nor after a look at the menu.
            Assert.False(Offers(100));
            Globals.SetGameMode(GameMode.None, SubGameMode.None);
            KickTests.Enter(gm, sgm);
            Assert.False(Offers(100));
            // A counted kick lifts the ban, and the next ring may pay again. This time the cell
            // has a chance of 0, so the kick left open at closing comes back as a lost one: before
            // + 2 kicks and 15 coins.
            Trial.Kick(good: true);
            Fresh.StepUntil(() => Kicks > before, 15);
            Assert.True(Offers(0));
            Takes(0);
        }, data);
        Fresh.Run(() =>
        {
            KickTests.Enter(gm, sgm);
            Assert.Equal((15, before + 2), (Purse.Coins, Kicks));
        }, data);

        static void Takes(int chance)
        {
            int coins = Purse.Coins;
            Chooses(c => Hud.GetCellGoalProb(c) == chance && !Star(c));
            // The purse has to grow with the press itself, not when the flying coins land, or
            // closing the window meanwhile would lose them.
            Assert.Equal(coins + 5, Purse.Coins);
        }
    }

    [Fact]
    public void A_milestone_just_reached_is_paid_to_who_restarts_at_once() => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        // Score to reach, then the coins and diamonds it brings: 25 points, for example, pay 60
        // coins and 5 diamonds.
        foreach (var (score, coins, diamonds) in ((int, int, int)[])[(5, 0, 2), (10, 80, 0), (25, 60, 5)])
        {
            UntilPlayerChooses();
            Trial.Score(score - 1);
            InPlay.Match.StaminaAddedContinueMatch();
            var had = Purse;
            Chooses(Star);
            // Some choices go straight to the strike without an arrow, so either outcome ends the
            // wait.
            Fresh.StepUntil(static () => Hud.ArrowSwings || Controller.GetState() >= GMContPenaltyBase.State.Striking, 5);
            if (Hud.ArrowSwings)
            {
                Fresh.StepUntil(static () => Hud.GetChanceArrowPercent() > 95, 5);
                UIFixture.Press(Key.Space);
            }
            Fresh.StepUntil(() => Run.GetCurrStat1() == score, 10);
            Fresh.StepUntil(static () => InPlay.Hud.CanPause, 3);
            // At the first moment a pause is allowed the milestone is not yet paid. That makes the
            // sums after the restart proof that leaving early pays it, and pays it once.
            Assert.Equal(had, Purse);
            Fresh.Play("press pause\nwait 0.5\npress Restart\nwait 0.5\npress Yes\nwait 0.5");
            UntilPlayerChooses();
            Assert.Equal((0, had.Coins + coins, had.Diamonds + diamonds), (Run.GetCurrStat1(), Purse.Coins, Purse.Diamonds));
        }
    });
}
