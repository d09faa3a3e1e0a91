/*
 * Checks the figures on the statistics screens against kicks whose number and outcome are known. A
 * test brings in progress either as kicks through StatsService or as JSON through
 * ProgressFromString, opens the screen for one mode or, with GameMode.None, for all of them, and
 * lets a Fresh.Play script look for the texts. The progress has to be there before the screen
 * opens. Most scripts wait 0.8 first, because the figures count up and would be read too early.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>The screens that tell how good somebody is.</summary>
public class StatisticsTests
{
    /// <summary>
    /// good is meant from the player's side, while KickResult wants to know first whether it was a
    /// goal. So good == strikes turns it round for a keeper: a good kick against him is no goal, a
    /// bad one is. Modes with both sides count as striking here, and modes that are no run are
    /// entered as PenaltyShootout03.
    /// </summary>
    private static void Kicks(GameMode gm, int n, GoalRegion gr, bool good)
    {
        (Globals.gameMode, Globals.subGameMode) = (gm, Modes.Of(gm)!.IsRun ? SubGameMode.None : SubGameMode.PenaltyShootout03);
        bool strikes = Modes.Of(gm)!.Side != Side.Keeps;
        for (int i = 0; i < n; i++) StatsService.Get()!.KickResult(new(good == strikes, gr, strikes));
    }

    private static void Opens(GameMode gm) => UIStats.LoadAndShow(null, gm);

    [Fact]
    public void Seven_goals_from_nine_kicks_are_the_same_after_a_restart()
    {
        var data = Fresh.Folder();
        // From the kicks below: left 3 of 4, centre 2 of 2, right 2 of 3, together 7 of 9 or
        // 77.8%. Two matches were begun, so 7 / 2 gives 3.5 goals for each.
        const string Seen = """
            see 7
            see of 9 scored
            see 77.8%
            see 3 of 4
            see 75%
            see 2 of 2
            see 100%
            see 2 of 3
            see 66.7%
            see 3.5
            """;
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            StatsService.Get()!.GetGMStats(GameMode.VuvodidOzavudUrovo)!.OnNewMatchStart();
            Kicks(GameMode.VuvodidOzavudUrovo, 3, GoalRegion.Left, good: true);
            Kicks(GameMode.VuvodidOzavudUrovo, 2, GoalRegion.Center, good: true);
            Kicks(GameMode.VuvodidOzavudUrovo, 1, GoalRegion.Left, good: false);
            // Begins the second match; without it the average would be 7 and not 3.5.
            StatsService.Get()!.GetGMStats(GameMode.VuvodidOzavudUrovo)!.OnNewMatchStart();
            Kicks(GameMode.VuvodidOzavudUrovo, 2, GoalRegion.Right, good: true);
            Kicks(GameMode.VuvodidOzavudUrovo, 1, GoalRegion.Right, good: false);
            Opens(GameMode.VuvodidOzavudUrovo);
            Fresh.Play("until Stats\nwait 0.8\n" + Seen);
            // The other modes had no kicks, so their pages must say so and not show the figures of
            // the page before.
            foreach (var other in (string[])["Strike Relax", "Save Turbo", "Save Relax", "Shoot-out Turbo", "Shoot-out Relax"])
                Fresh.Play($"press {other}\nwait 0.1\nsee You have not played this yet.");
            Player.Saves();
        }, data);
        // The same texts again from the saved progress alone; no kick is made in this run.
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            Opens(GameMode.VuvodidOzavudUrovo);
            Fresh.Play("until Stats\nwait 0.8\n" + Seen);
        }, data);
    }

    [Fact]
    public void A_picture_for_friends_has_a_title_and_nothing_to_press() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        Kicks(GameMode.PenaltyShootoutTurbo, 3, GoalRegion.Left, good: true);
        Opens(GameMode.PenaltyShootoutTurbo);
        Fresh.Play("until Stats\nwait 0.8\npress Share");
        var page = BaseScreen.Instance<UIStats>()!.Node;
        // Kicks entered the shoot-out as PenaltyShootout03, so PS03 is the one tab left in the
        // picture; the others would be something to press.
        Assert.Equal(["PS03"], Tabs());
        Assert.Contains(page.GetAllBelow<Label>(), static l => l.Text == Words.Loc("PenaltyShootoutTurbo"));
        Fresh.Play("until ShareScreen\nwait 0.5\nkey Escape\nwait 0.5");
        // Closing the shared picture must bring all tabs back to the same page.
        Assert.Equal(7 + 5, Tabs().Count());

        // Searches the page anew at each call, which lets the same name serve before and after.
        IEnumerable<string> Tabs() => page.GetAllBelow<TabFace>().Select(static t => t.Node.Name);
    });

    /// <summary>
    /// Goals add up over the striking mode and the shoot-out, 4 + 1 = 5, and the 9 saves stand
    /// apart.
    /// </summary>
    [Fact]
    public void The_wheel_adds_up_all_modes_and_leads_back() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        Kicks(GameMode.PenaltyStrikeRelax, 4, GoalRegion.Left, good: true);
        Kicks(GameMode.PenaltyShootoutTurbo, 1, GoalRegion.Right, good: true);
        Kicks(GameMode.PenaltySaveRelax, 9, GoalRegion.Center, good: true);
        Opens(GameMode.None);
        // A key ends the counting.
        Fresh.Play("until Stats\nwait 0.1\nkey Space\nwait 0.05\nsee of 5 scored\nsee of 9 saved\nsee 100%");
        // The wheel takes the 5 goals without the saves: 4 to the left are 80%, 1 to the right is
        // 20%.
        Fresh.Play("press Shot wheel\nuntil WagonWheel\nwait 0.8\nsee 5\nsee 4\nsee 80%\nsee 20%");
        Fresh.Play("key Escape\nuntil Statistics\nsee Save Turbo");
    });

    [Fact]
    public void Who_never_kept_goal_sees_the_other_one_only() => Fresh.Run(static () =>
    {
        Player.ArrivesAndIsReady();
        // Only kicks of a striking mode are given, so there is nothing to show for a keeper. The
        // numbers are long enough to need a space between the thousands.
        PlayerProgressService.Get()!.ProgressFromString("""
            {"Stats":{"VuvodidOzavudUrovo":{"totalKicksLeft":20000,"totalGoalsLeft":12494} } }
            """);
        Opens(GameMode.None);
        Fresh.Play("until Stats\nwait 0.8\nsee 12 494\nsee of 20 000 scored");
        Assert.Single(UIStats.instance!.Node.GetAllBelow<StatsGoal>());
    });

    [Fact]
    public void Each_length_of_a_cup_has_its_own_figures() => Fresh.Run(static () =>
    {
        Player.ArrivesAndIsReady();
        // The lengths have different counts, so figures of the wrong one would be noticed. PS03
        // gives 6 of 8 or 75% and 3 of 10 or 30%; PS11 gives 11 of 20 or 55% and 4 of 25 or 16%.
        PlayerProgressService.Get()!.ProgressFromString("""
            {"Stats":{"PenaltyShootoutTurbo":{
            "tournamentStatsPS03":{"nPWL":"4,3,1","tKicks":"8,0,0","tGoals":"6,0,0","tKeeps":"10,0,0","tSaves":"3,0,0"},
            "tournamentStatsPS11":{"nPWL":"2,0,2","tKicks":"20,0,0","tGoals":"11,0,0","tKeeps":"25,0,0","tSaves":"4,0,0"} } } }
            """);
        Opens(GameMode.PenaltyShootoutTurbo);
        Fresh.Play("until Stats\nwait 0.8\nsee of 8 scored\nsee of 10 saved\nsee 75%\nsee 30%\npress PS11\nwait 0.8\n"
            + "see of 20 scored\nsee of 25 saved\nsee 55%\nsee 16%\nsee 100%");
    });

    [Fact]
    public void A_mode_without_a_page_opens_none_and_is_named() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        Opens(GameMode.HighScore);
        Fresh.Play("until Stats\nwait 0.2");
        // The screen itself still opens. The error is expected here, and TakeErrors hands it over
        // to be read.
        Assert.Contains(Fresh.TakeErrors(), static e => e.Contains("Unknown game mode: HighScore"));
    });
}
