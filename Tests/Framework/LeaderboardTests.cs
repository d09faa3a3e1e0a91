/*
 * Tests how scores travel between the game and a pretended leaderboard server, FakeBoards, which
 * is created before the player arrives. Scores submits a run and waits a second for the answers;
 * boards.Mine then writes the player's lines in the lists of all time, of the week and of the
 * country, as score+head start(history), with "-" for no line. The tests make the server silent,
 * forgetful or refusing, turn its week, or restart the game on the same folder, and compare the
 * server's lists with what the service believes.
 */
using DuridaRuvir;

namespace Tests;

public class LeaderboardTests
{
    private const GameMode Strike = GameMode.VuvodidOzavudUrovo, Shootout = GameMode.PenaltyShootoutTurbo;

    private static LeaderboardsService Service => LeaderboardsService.m_Instance;

    /// <summary>
    /// An empty country leaves the saved one alone, for sessions that go on with an earlier player.
    /// </summary>
    private static void Arrives(string country = "FI, Finland")
    {
        Player.ArrivesAndIsReady();
        if (country.Length > 0) PlayerProgressService.Get()!.SetCountrySelection(country);
        Fresh.Steps(60);
    }

    /// <summary>A run with a head start: both stand in its history.</summary>
    private static void Scores(int score, int headStart = 0, GameMode gm = Strike)
    {
        // The score includes the head start: 120 with 25 ahead has the history "25,95", and
        // without one the history is the score itself.
        Service.SubmitHighScore(gm, score, headStart, headStart > 0 ? $"{headStart},{score - headStart}" : $"{score}", "", "", false);
        Fresh.Steps(60);
    }

    [Fact]
    public void Each_list_has_the_players_best_run_whole() => Fresh.Run(() =>
    {
        var boards = new FakeBoards();
        Arrives();
        Scores(120, 25);
        Assert.Equal("120+25(25,95) 120+25(25,95) 120+25(25,95)", boards.Mine(1));
        // A bigger head start does not make a lower score better, so nothing changes.
        Scores(90, 50);
        Assert.Equal("120+25(25,95) 120+25(25,95) 120+25(25,95)", boards.Mine(1));

        // A new week: its best goes out with its own history, and the old best with nobody else's.
        boards.NextWeek(minutes: 90);
        Scores(90, 50);
        Assert.Equal("120+25(25,95) 90+50(50,40) 120+25(25,95)", boards.Mine(1));
        // The service keeps the two bests apart: the old 120 stays, while the new week starts over
        // with 90.
        Assert.Equal((120, 90), (Service.GetHighScore(Strike), Service.GetWeeklyHighScore(Strike)));

        // While the last week is counted, the new one waits; the others do not.
        boards.NextWeek(minutes: 30);
        // Half an hour into the new week its list takes nothing yet. The score must wait for that
        // list without holding back the other two.
        Scores(130);
        Assert.Equal("130+0(130) - 130+0(130)", boards.Mine(1));
        // Together with the first 30 minutes this passes the hour, and the waiting part can be
        // sent.
        Time.Pass(31 * 60);
        Service.SubmitCachedHighScore(false);
        Fresh.Steps(60);
        Assert.Equal("130+0(130) 130+0(130) 130+0(130)", boards.Mine(1));

        // Shoot-outs have no weeks, and a single goal is no score: that number clears a line.
        Scores(40, gm: Shootout);
        Assert.Equal("40+0(40) - 40+0(40)", boards.Mine(5));
        Scores(1, gm: GameMode.PenaltySaveTurbo);
        Assert.Equal("- - -", boards.Mine(3));
        // The game itself still remembers the goal, though no list gets it.
        Assert.Equal(1, Service.GetHighScore(GameMode.PenaltySaveTurbo));
    });

    [Fact]
    public void A_score_is_never_lost_between_game_and_server()
    {
        // Three sessions on one folder: what waits at the end of one must be known to the next.
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            var boards = new FakeBoards();
            Arrives();
            // The server has it, and the game does not know.
            boards.Server.Loses = 1;
            Scores(70);
            // One list was written but its answer was lost, so the score still counts as waiting,
            // and the other two lists were not reached.
            Assert.Equal("70+0(70) - -", boards.Mine(1));
            Assert.True(Service.IsScorePendingSubmit(Strike));
            // Keeps further answers from arriving, so that the score is still waiting when the
            // session ends.
            boards.Server.Loses = 99;
        }, data);
        Fresh.Run(() =>
        {
            var boards = new FakeBoards();
            boards.Has("1/all", FakeBoards.Me, 75);
            Arrives("");
            // Another computer was better meanwhile: that score is the player's too.
            Assert.Equal("75+0(75) 70+0(70) 70+0(70)", boards.Mine(1));
            Assert.Equal((75, 70, false),
                (Service.GetHighScore(Strike), Service.GetWeeklyHighScore(Strike), Service.IsScorePendingSubmit(Strike)));
        }, data);
        Fresh.Run(() =>
        {
            var boards = new FakeBoards();
            boards.NextWeek(90);
            Arrives("");
            // Nothing waits any more, so these empty lists stay empty, and the best of the week is
            // back to 0.
            Assert.Equal("- - -", boards.Mine(1));
            Assert.Equal((75, 0), (Service.GetHighScore(Strike), Service.GetWeeklyHighScore(Strike)));
        }, data);
    }

    [Fact]
    public void A_waiting_score_is_dropped_with_its_week_and_with_its_lists() => Fresh.Run(() =>
    {
        var boards = new FakeBoards();
        Arrives();
        boards.Server.Silent = true;
        Scores(70);
        // The attempt must have ended before the week turns, or the next call would meet one still
        // under way.
        Fresh.StepUntil(static () => !LeaderboardsService.bSubmittingInProcess);
        boards.NextWeek(90);
        boards.Server.Silent = false;
        Service.SubmitCachedHighScore(false);
        Fresh.Steps(60);
        // The week that the score belonged to is over, so it goes to the other two lists and not
        // into the new week.
        Assert.Equal("70+0(70) - 70+0(70)", boards.Mine(1));

        // The makers begin anew, while a better one waits.
        boards.Server.Silent = true;
        Scores(80);
        Fresh.StepUntil(static () => !LeaderboardsService.bSubmittingInProcess);
        foreach (var list in boards.Lists.Values) list.Clear();
        boards.Server.Silent = false;
        // A new version number tells the game that the lists began anew. The waiting 80 and the
        // remembered best must both go, or they would fill the cleared lists again.
        Player.GetsSettings("""{"LeaderboardsService":{"LeaderBoardVersion":3,"CurrWeekTableName":"Week"}}""");
        Fresh.Steps(60);
        Service.SubmitCachedHighScore(false);
        Fresh.Steps(60);
        Assert.Equal(("- - -", 0), (boards.Mine(1), Service.GetHighScore(Strike)));
        Scores(20);
        Assert.Equal("20+0(20) 20+0(20) 20+0(20)", boards.Mine(1));
        Player.Saves();
        // The version is saved with the progress, so that the next start does not clear once more.
        Assert.Equal(3, PlayerProgressService.GetProgressJson()!["LeaderboardVersion"].AsInt);
    });

    [Fact]
    public void What_the_server_refuses_is_sent_once_and_holds_up_nothing() => Fresh.Run(() =>
    {
        var boards = new FakeBoards();
        Arrives();
        // The history "12" does not add up to 9000, and the server refuses the run. The shoot-out
        // sent right behind it must still arrive.
        Service.SubmitHighScore(Strike, 9000, 0, "12", "", "", false);
        Service.SubmitHighScore(Shootout, 60, 0, "60", "", "", false);
        Fresh.Steps(60);
        Assert.Equal(("- - -", "60+0(60) - 60+0(60)"), (boards.Mine(1), boards.Mine(5)));
        int asked = boards.Server.Asked.Count;
        Service.SubmitCachedHighScore(false);
        Fresh.Steps(60);
        // The same number of requests as before shows that the refused score was not kept for
        // another try, though the game still holds it as the player's best.
        Assert.Equal((asked, 9000), (boards.Server.Asked.Count, Service.GetHighScore(Strike)));
    });

    /// <summary>
    /// In the first case the clearing works and the lists are empty. In the second the server fails
    /// once on the way, and what was already cleared must come back.
    /// </summary>
    [Theory]
    [InlineData(0, "- - -", 0)]
    [InlineData(2, "70+0(70) 70+0(70) 70+0(70)", 70)]
    public void Scores_are_cleared_all_or_none(int answersBeforeTheSilence, string left, int best) => Fresh.Run(() =>
    {
        var boards = new FakeBoards();
        Arrives();
        Scores(70);
        Scores(40, gm: Shootout);
        string outcome = "";
        if (answersBeforeTheSilence > 0)
        {
            var (clear, cleared) = (boards.Server.Routes["PUT /boards/1/country"], 0);
            // Fails the first request to this list and lets later ones through, so that the scores
            // can be put back there afterwards.
            boards.Server.Routes["PUT /boards/1/country"] = (body, session) => ++cleared == 1 ? (500, "{}") : clear(body, session);
        }
        Service.ClearSubmittedScoresFromServer(() => outcome = "cleared", error => outcome = error);
        Fresh.StepUntil(() => outcome.Length > 0);
        Assert.Equal(best == 0 ? "cleared" : "1_FClrCS", outcome);
        Fresh.Steps(120);
        Assert.Equal((left, best), (boards.Mine(1), Service.GetHighScore(Strike)));
        Assert.Equal(best == 0 ? "- - -" : "40+0(40) - 40+0(40)", boards.Mine(5));
        // What they were cleared for did not happen.
        Service.RestoreClearedScores();
        // After a full clearing this brings the scores back; after a failed one they already stand
        // there, and restoring must not change them.
        Fresh.Steps(120);
        Assert.Equal(("70+0(70) 70+0(70) 70+0(70)", "40+0(40) - 40+0(40)"), (boards.Mine(1), boards.Mine(5)));
    });

    [Fact]
    public void A_country_change_that_fails_costs_nothing_and_says_so_in_words() => Fresh.Run(static () =>
    {
        var boards = new FakeBoards();
        Arrives();
        Scores(70);
        CommodityService.CreditHC(100, "Test");
        // The country's list cannot be cleared, so the change breaks off after the player has
        // confirmed it.
        boards.Server.Routes["PUT /boards/1/country"] = static (_, _) => (500, "{}");
        UISettings.LoadAndShow(null);
        Fresh.Play("until Settings\nwait 0.5\npress Country\nwait 0.5\npress Yes\nuntil CountrySelect\nwait 0.5\npress Spain\nwait 1\n"
            + "press Yes\nuntil That did not work, so nothing has changed. Please try again later.");
        // 120 is the balance with the credited 100 in it: the failed change has cost nothing.
        Assert.Equal(("Finland", 120), (PlayerProgressService.Get()!.GetCountrySet(), CommodityService.GetHCBalance()));
    });

    private sealed class Medals : LeaderboardsService.Observer
    {
        public string Earned = "";
        void LeaderboardsService.Observer.OnWeeklyLeaderboardMedalEarned(GameMode gm, int rank) => Earned += $"{(int)gm}:{rank} ";
    }

    [Fact]
    public void A_week_is_rewarded_once() => Fresh.Run(() =>
    {
        var boards = new FakeBoards();
        Arrives();
        var medals = new Medals();
        Service.AddObserver(medals);
        Scores(70);
        // With 90 above and 50 below, the player's 70 comes second.
        boards.Has("1/current", "gl_first", 90);
        boards.Has("1/current", "gl_third", 50);
        // A player who was on a train has an hour to send his score.
        boards.NextWeek(30);
        Fetches(again: false);
        Assert.Equal("", medals.Earned);
        // 30 and 31 minutes make more than the hour of grace, and the same fetch now gives the
        // medal.
        Time.Pass(31 * 60);
        Fetches(again: true);
        Assert.Equal("1:2 ", medals.Earned);
        Assert.Equal(1, Util.GetTotalWeeklySilverMedals(1));
        // A cheat's line goes: the week was rewarded all the same.
        boards.Lists["1/previous"].Remove("gl_first");
        // Without the first line the player would now rank first, but no second medal may come for
        // the same week.
        Fetches(again: true);
        Assert.Equal("1:2 ", medals.Earned);
        // Alone again, with the very same score.
        Scores(70);
        boards.NextWeek(90);
        Fetches(again: false);
        // The new week counts by itself, although the score equals the last one.
        Assert.Equal("1:2 1:1 ", medals.Earned);

        static void Fetches(bool again)
        {
            Assert.Equal(eLBFetchResult.Initiated, Service.FetchTopScoresPrevWeek(Strike, again));
            Fresh.Steps(30);
        }
    });

    [Fact]
    public void A_wrong_clock_changes_no_week() => Fresh.Run(() =>
    {
        // Noon on Monday here, Sunday evening there.
        var boards = new FakeBoards { Ahead = TimeSpan.FromHours(-13), WeekStart = new(2026, 2, 23) };
        Arrives();
        // The server is 13 hours behind, so noon is 23:00 of the day before and one hour is left:
        // 3600 seconds, less what the arrival took. By the local clock nearly a whole week would
        // remain.
        Assert.InRange(Service.GetWeeklyLBSecsLeft(), 3500, 3600);
        Scores(70);
        // By the local clock the week would be new and its list still waiting; by the server's it
        // is running, so the score enters the three lists at once.
        Assert.Equal("70+0(70) 70+0(70) 70+0(70)", boards.Mine(1));
    });
}
