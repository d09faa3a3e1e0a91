/*
 * Checks how a run's score, continue prices, high score and milestone rewards are counted, and
 * what comes back after a restart. Enter sets up a player, the test settings, a game mode and a
 * Referee as current controller; Kicks then feeds results to StatsService, and the assertions read
 * the outcome through Run and Stats. Mode, controller and match are global state, so Enter has to
 * come first inside each Fresh.Run. Progress passes from one Fresh.Run to the next through a
 * shared data folder, after Player.Saves.
 */
using DuridaRuvir;

namespace Tests;

public class RunStatsTests
{
    /// <summary>
    /// The expected prices and milestones below are worked out from these numbers, so a change here
    /// needs new figures there.
    /// </summary>
    private const string Settings = """
        {"GameMode":{"CommonData":{
          "Milestones":{"EveryN":5,"AlternatingReward":[["SC",10],["HC",1]],"SpecialReward":{"EveryN":25,"AlternatingReward":[["HC",5],["HC",10]]}},
          "SaveMeScreen":{"ContinueRunsCostEq":[0,0.1,0,1,0,100],"ContinueRunsCoinsCostEq":[0,2,0,1,0,20],"ContinueRunsAdCostEq":[]}}}}
        """;

    /// <summary>A mode in which a miss ends the run.</summary>
    private sealed class Referee : GameModeControllerBase
    {
        /// <summary>
        /// While this is set, CanShowSaveMe is false and a miss leaves the run open: the first test
        /// misses once that way, scores 26 times and is still not over.
        /// </summary>
        public bool Forgives;
        public override bool IsPlayerStriking() => Globals.IsPlayerStriking(Globals.gameMode);
        public override bool CanShowSaveMe() => !Forgives;

        public override SubGameMode GetSubGameMode() => SubGameMode.None;
        /// <summary>
        /// The null! only quiets the nullable check; a test that reaches the HUD or the camera
        /// through this referee gets null.
        /// </summary>
        public override GameModeHUDBase GetHUD() => null!;
        public override Camera GetMainCam() => null!;
        public override void UpdateHUD() { }
        public override void PrepareForCutScene() { }
        public override void ResetAfterCutscene() { }
        public override void OnGoToMenu() { }
        public override void UpdateFromAppSettings(Json jnSettings) { }
    }

    /// <summary>
    /// Stats and Run look the objects up at each use, so nothing is held over from an earlier
    /// Fresh.Run or another mode.
    /// </summary>
    private static StatsService Stats => StatsService.Get()!;
    private static GMHSStatsBase Run => Stats.GetCurrGMHSStats()!;

    private static Referee Enter(GameMode gm)
    {
        Player.ArrivesAndIsReady();
        Player.GetsSettings(Settings);
        Globals.gameMode = gm;
        var referee = Scenes.Persistent.Add("Referee").Add<Referee>(static r => r.mode = Modes.Current!);
        Globals.currGMController = referee;
        return referee;
    }

    private static void Kicks(int n, bool goal, GoalRegion where = GoalRegion.Left)
    {
        // The flag says whether the ball went in, not whether the player did well: in a mode spent
        // in goal, false is the player's success.
        for (int i = 0; i < n; i++) Stats.KickResult(new(goal, where, Globals.IsPlayerStriking()));
    }

    [Fact]
    public void A_run_goes_on_after_a_restart_and_leaves_its_score_behind()
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            var referee = Enter(GameMode.VuvodidOzavudUrovo);
            Run.OnNewMatchStart();
            referee.Forgives = true;
            Kicks(1, goal: false);
            referee.Forgives = false;
            Kicks(26, goal: true, GoalRegion.Right);
            Assert.False(Run.IsGameOver);
            Kicks(1, goal: false, GoalRegion.Center);
            Assert.True(Run.IsGameOver);
            // The forgiven miss still counts as a kick: 1 + 26 + 1 = 28 kicks for 26 goals, and 25
            // was passed once.
            Assert.Equal((26, 28, 1), (Run.GetCurrStat1(), Run.GetCurrStat2(), Run.GetTotal25s()));
            // 1 + 26 tenths of a diamond, rounded up; 43 coins and 2 a goal, at most 20
            Assert.Equal((4, 63, 1), (Run.GetContinueDiamondCost(), Run.GetContinueCoinsCost(), Run.GetContinueAdCost()));
            Run.OnHSMatchContinueDiamondsSpent();
            Assert.False(Run.IsGameOver);
            // Paying in diamonds moves the diamond price on from 4 to 6 and leaves the coin price
            // where it was.
            Assert.Equal((6, 63), (Run.GetContinueDiamondCost(), Run.GetContinueCoinsCost()));
            Kicks(1, goal: false);
            Player.Saves();
        }, data);
        Fresh.Run(() =>
        {
            Enter(GameMode.VuvodidOzavudUrovo);
            // No new match is started here: the open run, its last miss and its claim to a record
            // must all come from the saved folder.
            Assert.True(Run.IsMatchInProgress() && Run.IsGameOver && Run.IsNewHighScore());
            Assert.Equal((26, 29, 6), (Run.GetCurrStat1(), Run.GetCurrStat2(), Run.GetContinueDiamondCost()));
            Assert.Equal("23,1,1,1", Run.innStats.GetStat1TransStr());
            // The last price of the list stays.
            for (int i = 0; i < 10; i++)
            {
                Run.OnHSMatchContinueDiamondsSpent();
                Run.OnHSMatchContinueCoinsSpent();
            }
            // The 26 goals still add their share on top of the last step: 9000 + 2.6 rounded up,
            // and 390,000 + 20.
            Assert.Equal((9003, 390_020), (Run.GetContinueDiamondCost(), Run.GetContinueCoinsCost()));
            Run.OnHSMatchEnd();
            Assert.Equal((0, 26, false), (Run.GetCurrStat1(), Run.GetTopScore(), Run.IsMatchInProgress()));
            Player.Saves();
        }, data);
        Fresh.Run(() =>
        {
            Enter(GameMode.HighScore); // shares statistics and scores with mode 1
            // One game, however many continues it took; the 29 kicks are the 28 from before the
            // first continue and the miss after it.
            Assert.Equal((26, 1, 29), (Run.GetTopScore(), Run.GetTotalGames(), Stats.GetTotalKicks()));
            var strike = (GMStatsPenaltyStrike)Run;
            Assert.Equal((26, 2), (strike.GetTotalRightGoals(), strike.GetTotalLeftKicks()));
            Run.OnNewMatchStart();
            Assert.False(Run.IsNewHighScore());
        }, data);
    }

    [Fact]
    public void In_goal_a_kick_that_stays_out_is_the_point() => Fresh.Run(() =>
    {
        Enter(GameMode.PenaltySaveRelax);
        Run.OnNewMatchStart();
        Kicks(3, goal: false, GoalRegion.Center);
        // Kicks during a replay must not count, so these five are missing from the totals below;
        // the match is cleared again before the kick that ends the run.
        Globals.match = new Match { bIsReplaying = true };
        Kicks(5, goal: false);
        Globals.match = null!;
        Kicks(1, goal: true, GoalRegion.Right);
        Assert.True(Run.IsGameOver);
        // Three kept out and one let in make four keeps. Goals and kicks stay at 0 because they
        // belong to the striker's side.
        Assert.Equal((3, 4, 0, 0), (Stats.GetTotalSaves(), Stats.GetTotalKeeps(), Stats.GetTotalGoals(), Stats.GetTotalKicks()));
        Player.Saves();
        // The saved fields use the striker's names in goal too: the three saves in the centre
        // stand under totalGoalsCenter.
        var node = PlayerProgressService.GetProgressJson()!["Stats"]["PenaltySaveRelax"];
        Assert.Equal((3, 1, 3), (node["totalGoalsCenter"].AsInt, node["totalKicksRight"].AsInt, node["innStats"]["Saves"].AsInt));
    });

    [Fact]
    public void The_next_rewards_are_always_in_sight_and_each_is_paid_once() => Fresh.Run(() =>
    {
        Enter(GameMode.PenaltyStrikeRelax);
        Run.OnNewMatchStart();
        List<Milestone> list = [];
        string InSight()
        {
            Run.GetPendingMilestones(list);
            return string.Join(" ", list.Select(static m => $"{m.runs}:{m.amount}{m.type}"));
        }
        string Reached()
        {
            Run.ProcessMilestoneReward(list, out var special);
            return string.Join(" ", list.Select(static m => m.runs))
                + (special is null ? "" : " special " + special.runs + ":" + special.amount);
        }
        // Regular rewards take turns by runs / 5: 5 gives an odd 1 and so the second entry, 10 an
        // even 2 and the first. The special list starts with its first entry at 25 and gives its
        // second at 50.
        Assert.Equal("5:1Diamionds 10:10Coins 25:5Diamionds", InSight());
        Kicks(4, goal: true);
        Assert.Equal("", Reached());
        Kicks(22, goal: true);
        Assert.Equal("5 10 15 special 25:5", Reached());
        Assert.Equal("30:10Coins 35:1Diamionds 50:10Diamionds", InSight());
        Run.OnHSMatchHeadStart(50, 50);
        // The head start lifts the run from 26 to 76. The milestones jumped over are not paid, and
        // the next ones in sight are 80, 85 and 100.
        Assert.Equal("", Reached());
        Assert.Equal("80:10Coins 85:1Diamionds 100:10Diamionds", InSight());
    });
}
