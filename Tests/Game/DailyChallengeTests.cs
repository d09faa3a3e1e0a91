/*
 * Drives DailyChallengeService through whole days of play: challenges are drawn from a pool,
 * counted down by kicks, paid into pending coins and replaced when the day ends. Has sets the pool
 * and forces a new draw, Kick reports one settled kick, and NextDay lets a day pass; most tests
 * then compare Described and the coins waiting for Strike. Tests about restarts and kills hand one
 * data folder from one Fresh.Run to the next. Two further tests look at the counting rule of a
 * single kick and at the screen that collects the coins.
 */
using DuridaRuvir;

namespace Tests;

public class DailyChallengeTests
{
    private const GameMode Strike = GameMode.VuvodidOzavudUrovo;
    private static DailyChallengeService Service => DailyChallengeService.Get()!;
    private static IReadOnlyList<DailyChallenge> Today => Service.GetActiveChallenges(Strike);
    /// <summary>
    /// Reads as left/target, so "Goals 3/3" is untouched and "Goals 0/3" is done.
    /// </summary>
    private static string Described => string.Join(", ", Today.Select(static c => $"{c.GetType()} {c.NLeft}/{c.GetNTarget()}"));

    /// <summary>A player with these challenges of today in Strike Turbo, and none elsewhere.</summary>
    private static void Has(params string[] pool)
    {
        // The player has to be ready before the settings arrive, and Clear comes after them, so
        // that the draw made in the following frames uses the new pool. The template's own quotes
        // enclose the first and last entry, so the join only adds the quotes and commas between
        // them.
        Player.ArrivesAndIsReady();
        Fresh.Steps(5);
        Player.GetsSettings("""{"GameMode":{"VuvodidOzavudUrovo":{"DailyChallenges":["POOL"]}}}""".Replace("POOL",
            string.Join("\",\"", pool)));
        Service.Clear();
        Fresh.Steps(30);
    }

    /// <summary>A kick as the match reports it: first to the statistics.</summary>
    private static void Kick(bool goal, GoalRegion region = GoalRegion.Left)
    {
        // The mode is set just for the report and then put back to None, because challenges do not
        // change while a match is on, and a mode left behind would hold up the next day's draw.
        Globals.gameMode = Strike;
        var kick = new SettledKick(goal, region, Struck: true);
        StatsService.Get()!.KickResult(kick);
        DailyChallengeService.KickResult(kick);
        Globals.gameMode = GameMode.None;
    }

    /// <summary>The hour at which they change is one of the player's own day.</summary>
    private static void NextDay()
    {
        Time.Pass(24 * 60 * 60);
        Fresh.Steps(30);
    }

    [Fact]
    public void Two_are_done_paid_once_and_followed_by_new_ones_in_the_morning() => Fresh.Run(() =>
    {
        Has("Goals,3,0.5", "Kicks,5,0.25");
        // Sorted, since the two may be drawn in either order.
        Assert.Equal(["Goals 3/3", "Kicks 5/5"], Described.Split(", ").Order());
        Kick(true);
        Kick(false);
        Kick(true);
        Kick(true);
        Assert.Equal(["Goals 0/3", "Kicks 1/5"], Described.Split(", ").Order());
        // A clock that is set ahead brings no new ones: the machine knows how long it has run.
        Time.Pass(24 * 60 * 60);
        Time.StartMachine();
        Fresh.Steps(30);
        Assert.Equal(["Goals 0/3", "Kicks 1/5"], Described.Split(", ").Order());
        // Three goals in four kicks finish Goals and leave one of five kicks. The percentage is
        // the mean of 100 and 80, which is 90, and only the finished challenge has paid its 200
        // coins.
        Assert.False(Service.AllActiveChallengesCompleted(Strike, out float percent));
        Assert.Equal((200, 90), (Service.GetCoinsPendingCollection(Strike), percent));
        Kick(true);
        Kick(true);
        Assert.True(Service.AllActiveChallengesCompleted(Strike, out _));
        // The fifth kick adds the 100 coins of Kicks. The sixth changes nothing, as a finished
        // challenge is paid once.
        Assert.Equal((300, 0), (Service.GetCoinsPendingCollection(Strike),
            Service.GetCoinsPendingCollection(GameMode.PenaltyStrikeRelax)));

        // In a match they stay; after it they change, and what was earned goes on waiting.
        Globals.gameMode = Strike;
        // The day runs out during the match, so the seconds left stay at 0 and the finished
        // challenges remain until the mode is None again.
        NextDay();
        Assert.True(Service.AllActiveChallengesCompleted(Strike, out _));
        Assert.Equal(0, Service.GetSecsLeft());
        Globals.gameMode = GameMode.None;
        Fresh.Steps(30);
        Assert.Equal(["Goals 3/3", "Kicks 5/5"], Described.Split(", ").Order());
        Assert.InRange(Service.GetSecsLeft(), 1, 24 * 60 * 60);
        int coins = CommodityService.GetSC1Balance();
        // The second call must find nothing to pay: the balance rises by 300 and not by 600.
        Service.CollectPendingCoins(Strike);
        Service.CollectPendingCoins(Strike);
        Assert.Equal((coins + 300, 0), (CommodityService.GetSC1Balance(), Service.GetCoinsPendingCollection(Strike)));
    });

    private sealed class Listener : DailyChallengeService.Observer
    {
        public int Heard;
        public void OnActiveChallengesRefreshed() => Heard++;
    }

    [Fact]
    public void A_document_of_yesterday_changes_nothing_today() => Fresh.Run(() =>
    {
        Has("Goals,3,0.5", "Kicks,5,0.25");
        // Three goals finish Goals for 200 coins and leave two of five kicks, and this is the
        // state kept as yesterday's document.
        for (int i = 0; i < 3; i++) Kick(true);
        Player.Saves();
        var yesterday = PlayerProgressService.GetProgressJson()!.ToString();
        NextDay();
        // Taken after the change of day and before the next kick, so it holds the new challenges
        // at their full counts. Loading yesterday's document must lead back to these counts,
        // without the kick that follows and without yesterday's 0/3.
        var (today, menu) = (Described, new Listener());
        DailyChallengeService.Get()!.AddObserver(menu);
        Kick(true);
        PlayerProgressService.Get()!.ProgressFromString(yesterday);
        Fresh.Steps(5);
        Assert.Equal((today, 200), (Described, Service.GetCoinsPendingCollection(Strike)));
        // A menu that hears of it in the next frame would miss a click.
        Assert.Equal(0, menu.Heard);
        NextDay();
        Assert.Equal(1, menu.Heard);
    });

    /// <summary>By this computer's date the hour at which they changed is still to come.</summary>
    [Fact]
    public void A_slow_date_does_not_end_the_day_at_once() => Fresh.Run(() =>
    {
        Has("Kicks,2,0.5");
        Kick(true);
        // The clock stops two seconds short of the end, then the timer's own total is moved on by
        // three. By the timer the day is over, by the date it is not, and the challenges must
        // already be new.
        Time.Pass(Service.GetSecsLeft() - 2);
        TimerService.Get()!.m_TotalTimeSinceFirstLaunch += 3;
        Fresh.Steps(5);
        Assert.Equal("Kicks 2/2", Described);
        Kick(true);
        for (int hour = 0; hour < 11; hour++)
        {
            // If the date still counted for the old end, the challenges would change again at once
            // and the one kick would be lost. The new end may be a little over 24 hours off, as
            // the date lags behind.
            Assert.InRange(Service.GetSecsLeft(), 3600, 24 * 3600 + 3);
            Assert.Equal("Kicks 1/2", Described);
            Time.Pass(3600);
            Fresh.Steps(5);
        }
    });

    /// <summary>An earlier game kept the end here, as a date, and not with the progress.</summary>
    [Theory]
    [InlineData("03/03/2026 04:00:00", true)]
    [InlineData("03/03/2027 04:00:00", true)]
    [InlineData("", true)]
    [InlineData("03/01/2026 04:00:00", false)]
    public void Who_played_an_earlier_game_goes_on(string end, bool today)
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            // The older form keeps what is left and the target under separate keys: here LeftGoals
            // is done, 0 of 4, and Goals has 5 of 12 to go. With an empty end no date is written
            // at all.
            new ProgressStore("").Put("""
                {"VuvodidOzavudUrovo":{"DailyChallenges":{"LeftGoals":0,"LeftGoals.target":4,"Goals":5,"Goals.target":12},
                "DailyChallenges.nCoinsPendingCollection":80}}
                """);
            if (end.Length > 0) Prefs.SetText("4", end);
        }, data);
        // The first start takes over the old form and saves; the second has to read the same from
        // what the first one saved.
        for (int start = 0; start < 2; start++)
            Fresh.Run(() =>
            {
                Player.ArrivesAndIsReady();
                // Within the first hour of all none change.
                if (start == 0) TimerService.Get()!.m_TotalTimeSinceFirstLaunch += 3600;
                Fresh.Steps(30);
                // The 80 coins stay even where the end has passed and the challenges are replaced.
                // An end that lies a year too late keeps the challenges, but the time left must
                // still come out at 36 hours or less.
                Assert.Equal((today, 80), (Described == "LeftGoals 0/4, Goals 5/12", Service.GetCoinsPendingCollection(Strike)));
                Assert.InRange(Service.GetSecsLeft(), 1, 36 * 3600);
                Player.Saves();
            }, data);
    }

    /// <summary>What is on the disk at any moment of a change gives no challenge that is done before it is begun.</summary>
    /// <param name="full">The disk no longer takes the progress, but still smaller files.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Killed_while_they_change_none_is_done_unpaid(bool full)
    {
        string data = Fresh.Folder(), list = Path.Combine(data, "killed");
        Fresh.Run(() =>
        {
            Has("Kicks,1,0.5");
            Kick(true);
            Player.Saves();
            // A directory of that name stands where the new progress file would be written, so
            // writing it fails while other files can still be stored.
            if (full) Directory.CreateDirectory(Path.Combine(data, "progress.json.new"));
            Time.Pass(24 * 60 * 60);
            var killed = new List<string>();
            // Takes a copy of the folder after each of eight frames around the change, so that a
            // kill between any two of them is covered.
            for (int i = 0; i < 8; i++)
            {
                Fresh.Steps(1);
                Prefs.Flush();
                killed.Add(KeptTests.Killed(data));
            }
            File.WriteAllLines(list, killed);
        }, data);
        foreach (var folder in File.ReadAllLines(list))
            Fresh.Run(() =>
            {
                // Another day passes before each copy is started, so the challenge must be new and
                // whole. Exactly 200 coins means that the finished one was neither lost nor paid a
                // second time.
                Time.Pass(25 * 60 * 60);
                Player.ArrivesAndIsReady();
                Fresh.Steps(30);
                Assert.Equal(("Kicks 1/1", 200), (Described, Service.GetCoinsPendingCollection(Strike)));
            }, folder);
    }

    [Fact]
    public void They_and_their_coins_outlive_a_restart_and_belong_to_one_player()
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            Has("Goals,3,0.5", "Kicks,2,0.25");
            Kick(true);
            Kick(true);
            Player.Saves();
            Fresh.Steps(5);
            Prefs.Flush();
        }, data);
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            Fresh.Steps(30);
            // Two goals leave one of three goals and finish the two kicks, which earns 100 coins.
            Assert.Equal(["Goals 1/3", "Kicks 0/2"], Described.Split(", ").Order());
            Assert.Equal(100, Service.GetCoinsPendingCollection(Strike));
            // An empty document stands for another player: counts go back to full and no coins are
            // carried over.
            PlayerProgressService.Get()!.ProgressFromString("{}");
            Assert.Equal(["Goals 3/3", "Kicks 2/2"], Described.Split(", ").Order());
            Assert.Equal(0, Service.GetCoinsPendingCollection(Strike));
        }, data);
    }

    /// <summary>One kick of a run that then has so many points from so many kicks.</summary>
    [Theory]
    [InlineData("HS25", true, 2, 50, 25, 30, true)]
    [InlineData("HS25", false, 2, 50, 25, 31, false)]
    [InlineData("HS25", true, 2, 50, 26, 30, false)]
    [InlineData("Perfect25", true, 2, 50, 25, 25, true)]
    [InlineData("Perfect25", true, 2, 50, 25, 26, false)]
    [InlineData("Kicks", false, 2, 50, 3, 5, true)]
    [InlineData("Goals", false, 2, 50, 3, 5, false)]
    [InlineData("LeftGoals", true, 0, 50, 3, 5, true)]
    [InlineData("LeftGoals", true, 1, 50, 3, 5, false)]
    [InlineData("LuckyLuke", true, 0, 30, 3, 5, true)]
    [InlineData("LuckyLuke", true, 0, 31, 3, 5, false)]
    [InlineData("Perfectionist", true, 0, 100, 3, 5, true)]
    [InlineData("Perfectionist", true, 0, 99, 3, 5, false)]
    [InlineData("TMPS05Win", true, 0, 50, 0, 0, true)]
    [InlineData("TMPS07Win", true, 0, 50, 0, 0, false)]
    public void A_kick_counts_for_what_it_was(string type, bool success, int region, int chance, int score, int kicks, bool counts)
    {
        // The rows sit on both sides of each limit. HS25 counts with 25 points from 30 kicks, but
        // not with 26 points, since only the kick that reaches 25 exactly does it; Perfect25
        // allows 25 kicks and not 26. LuckyLuke takes a chance of 30 and not 31, Perfectionist 100
        // and not 99. Kicks counts a miss, and the win in 5 fits a game won over 5 where the one
        // in 7 does not.
        var challenge = new DailyChallenge(new GMDailyChallenges(Modes.All[0]), type + ",2,1", 100);
        Assert.Equal(counts, challenge.Counts(new SettledKick(success, (GoalRegion)region, Struck: true, chance),
            new Standing(score, kicks, WonOver: 5)));
    }

    [Fact]
    public void What_does_not_fit_the_player_is_not_drawn() => Fresh.Run(() =>
    {
        // Only HS50 and Goals with 4 or 6 can be drawn. HS300 does not fit the mode, a target of 0
        // or x is no target, and two entries of one type never come up together. The draw is
        // repeated on twelve days, as a single lucky one would prove little.
        Has("HS50,1,1", "HS300,1,1", "Goals,0,1", "Goals,x,1", "Goals,4,1", "Goals,6,1");
        for (int day = 0; day < 12; day++)
        {
            Assert.Equal(["Goals", "HS50"], Today.Select(static c => c.GetType().ToString()).Order());
            Assert.All(Today, static c => Assert.Equal(c.GetNTarget(), c.NLeft));
            Assert.DoesNotContain(Service.GetActiveChallenges(GameMode.PenaltyShootoutTurbo), static c => c.Kind.KicksASide > 3);
            NextDay();
        }
        // Empties the list of errors without a check, so that those the bad entries may have
        // logged do not count against the test.
        Fresh.TakeErrors();
    });

    [Fact]
    public void Coins_that_do_not_fit_are_lost_only_by_a_yes() => Fresh.Run(() =>
    {
        Has("Kicks,1,0.5");
        Kick(true);
        Scenes.Load("SoundList");
        CurrencyBar.Load();
        int capacity = CommodityService.GetSC1Capacity();
        // Leaves room for 150 coins while 200 are waiting, so collecting would lose 50.
        CommodityService.CreditSC1(capacity - 150 - CommodityService.GetSC1Balance(), "Test", true);
        DailyChallengeScreen.LoadAndShow(null, Strike);
        Fresh.Play("until Collect\nwait 0.5\nkey Enter\nuntil msgNo\nwait 0.5\npress msgNo\nwait 1");
        // After No nothing has moved. After Yes the balance is at its capacity and nothing is
        // pending, so the 50 that did not fit are gone.
        Assert.Equal((capacity - 150, 200), (CommodityService.GetSC1Balance(), Service.GetCoinsPendingCollection(Strike)));
        Fresh.Play("press Collect\nuntil msgYes\nwait 0.5\npress msgYes\nwait 4");
        Assert.Equal((capacity, 0), (CommodityService.GetSC1Balance(), Service.GetCoinsPendingCollection(Strike)));
        Assert.True(DailyChallengeScreen.Instance<DailyChallengeScreen>()!.IsTouchEnabled());
    });
}
