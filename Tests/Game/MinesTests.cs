/*
 * Tests how mines fill by the clock, how collecting moves their content into the purse, and how
 * the player hears of them and empties them on the screen. The first tests load the small mines of
 * Settings through Start, then push the clock forward with After and compare counts. The screen
 * tests set up progress with Comes and Has and drive the game by play scripts; they do not use
 * Settings, and the gold mine there holds 100 and digs 480 a day. Where a test must survive
 * closing the game, two Fresh.Run calls share one data folder, and the second depends on what the
 * first left there.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Mines dig while nobody looks, and give up only what the purse took.</summary>
public class MinesTests
{
    /// <summary>
    /// Looked up again at each use, so no test holds on to a collector from before new settings or
    /// from an earlier Fresh.Run.
    /// </summary>
    private static Collector Gold => CollectorService.Get()!.GetCollector("GoldMine")!;
    private static Collector Gems => CollectorService.Get()!.GetCollector("GemMine")!;
    /// <summary>
    /// SC1 is coins and HC is diamonds; in the progress text the coins stand under "Lives".
    /// </summary>
    private static (int Coins, int Diamonds) Purse => (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance());

    /// <summary>24 coins and 12 diamonds a day.</summary>
    private static string Settings(int capacity = 10, int rate = 24) => $$"""
        {"CollectorService":{"Collectors":[
          {"Name":"GoldMine","Currency":"SC1","UnlocksAt":40,
           "keyUpgradableCapacity":"GoldMineCapacity","keyUpgradableRate":"GoldMineRate"},
          {"Name":"GemMine","Currency":"HC","UnlocksAt":50,
           "keyUpgradableCapacity":"Gems","keyUpgradableRate":"GemRate"}]},
         "Upgradables":[
          {"Key":"SC1Capacity","InitValue":100,"ValueIncrAddToProgressIndx":-1,"Upgrades":[]},
          {"Key":"GoldMineCapacity","InitValue":{{capacity}},"ValueIncrAddToProgressIndx":-1,"Upgrades":[[0,3600,0,5,10,0]]},
          {"Key":"GoldMineRate","InitValue":{{rate}},"ValueIncrAddToProgressIndx":-1,"Upgrades":[]},
          {"Key":"Gems","InitValue":5,"ValueIncrAddToProgressIndx":-1,"Upgrades":[]},
          {"Key":"GemRate","InitValue":12,"ValueIncrAddToProgressIndx":-1,"Upgrades":[]}],
         "ProgressService":{"ProgressIndices":[{"Name":"XP","InitVal":1}]} }
        """;

    /// <summary>
    /// The progress names the gold mine only. The gem mine is left out on purpose of the first
    /// test, which expects it to be full from the beginning.
    /// </summary>
    private static void Start(int coins = 0, string mine = """{"currCount":0,"genStartTime":0}""")
    {
        Player.ArrivesAndIsReady();
        Player.GetsSettings(Settings());
        PlayerProgressService.Get()!.ProgressFromString($$"""
            {"Commodities":{"Diamonds":0,"Lives":{{coins}} },"Collectors":{"GoldMine":{{mine}} } }
            """);
        // The clock goes to 0 to agree with genStartTime 0, so the hours given to After count from
        // an empty mine that has just begun to dig.
        TimerService.Get()!.m_TotalTimeSinceFirstLaunch = 0;
    }

    /// <summary>
    /// Moves the clock by hours, which may be zero, and runs one step so that the mine can catch up
    /// before it is read. At 24 a day one hour is one coin, so expected counts can be read straight
    /// from the hours.
    /// </summary>
    private static int After(double hours)
    {
        TimerService.Get()!.m_TotalTimeSinceFirstLaunch += hours * 3600;
        Fresh.Steps(1);
        return Gold.currCount;
    }

    [Fact]
    public void A_mine_digs_by_the_clock_and_rests_when_it_is_full() => Fresh.Run(static () =>
    {
        Start();
        Assert.Equal(2, After(2.5));
        // At 12 a day, 2.5 hours would give only 1. The 5 is the whole capacity, because the
        // loaded progress has no entry for this mine.
        Assert.Equal(5, Gems.currCount); // nobody had seen it yet
        Assert.Equal(3, After(0.51)); // the half unit from before counts
        Assert.Equal(10, After(100));
        // Ten hours of rest are worth nothing, neither after collecting nor when it gets more room.
        After(10);
        Assert.Equal(4, Gold.Collect(4));
        // Tuple items are evaluated from left to right, so the purse is read before the clock
        // moves. 10 - 4 leaves 6, and half an hour more is not yet a coin; had the rest counted,
        // the mine would be full again.
        Assert.Equal((4, 6), (Purse.Coins, After(0.5)));
        Assert.Equal(10, After(20));
        After(10);
        Assert.True(UpgradesService.Get()!.GetUpradable("GoldMineCapacity")!.StartUpgrade());
        // After has to come first, since the larger capacity is there only once the clock has
        // passed the upgrade's end. The count is still 10, and the 2.1 hours that follow bring 2.
        Assert.Equal((10, 20), (After(1.1), Gold.capacity));
        Assert.Equal(12, After(2.1));
        // A clock set back begins the unit again.
        TimerService.Get()!.m_TotalTimeSinceFirstLaunch = 50;
        Assert.Equal(12, After(0));
        Assert.Equal(13, After(1.1));
    });

    [Fact]
    public void The_purse_takes_what_fits_and_the_rest_stays_in_the_mine() => Fresh.Run(static () =>
    {
        Start(coins: 94);
        After(8.1);
        // Collect(0) names no amount and takes as much as fits: 8 were dug, the purse has room for
        // 100 - 94 = 6, and 2 stay behind. The second call finds no room and gives 0.
        Assert.Equal(6, Gold.Collect(0));
        Assert.Equal(((100, 0), 2), (Purse, Gold.currCount));
        Assert.Equal(0, Gold.Collect(0));
        Assert.Equal(((100, 0), 2), (Purse, Gold.currCount));
        Assert.Equal(3, Gems.Collect(3));
        Assert.Equal(((100, 3), 2), (Purse, Gems.currCount));
        // Asking for more than there is gives what is left, 5 - 3 = 2.
        Assert.Equal(2, Gems.Collect(99));
        Assert.Equal(((100, 5), 0), (Purse, Gems.currCount));
    });

    [Fact]
    public void New_settings_change_the_mine_and_not_what_is_in_it() => Fresh.Run(static () =>
    {
        Start();
        After(8.5);
        Gold.Collect(5);
        Player.GetsSettings(Settings(capacity: 50));
        // 8 dug less 5 collected leaves 3, and new settings touch neither that nor the purse.
        Assert.Equal((5, 3, 50), (Purse.Coins, After(0), Gold.capacity));
        // The half hour from before the collecting and the new settings still counts: 8.5 + 0.51
        // hours make 9 coins, less the 5 taken.
        Assert.Equal(4, After(0.51));
        // Without a rate, or without its track, it stands still.
        Player.GetsSettings(Settings(rate: 0));
        Assert.Equal(4, After(100));
        Player.GetsSettings("""{"CollectorService":{"Collectors":[{"Name":"GoldMine","Currency":"SC1","keyUpgradableRate":"None"}]} }""");
        Assert.Equal(4, After(100));
        Player.GetsSettings(Settings());
        // The 200 hours without a working rate are not made up for afterwards; only the 2.1 new
        // hours count.
        Assert.Equal((4, 6), (After(0), After(2.1)));
        // Less room than it holds takes nothing out; it digs on once there is room again.
        Player.GetsSettings(Settings(capacity: 5));
        // IsFull has to hold with 6 in a mine for 5, so being full means at least the capacity,
        // not exactly it.
        Assert.Equal((6, true), (After(50), Gold.IsFull()));
        Assert.Equal(2, Gold.Collect(2));
        Assert.Equal(5, After(1.1));
    });

    [Fact]
    public void A_full_mine_that_gets_room_while_the_game_is_closed_starts_then()
    {
        var data = Fresh.Folder();
        Fresh.Run(static () =>
        {
            Start();
            Assert.Equal(10, After(50));
            Assert.True(UpgradesService.Get()!.GetUpradable("GoldMineCapacity")!.StartUpgrade());
            Player.Saves();
        }, data);
        Fresh.Run(static () =>
        {
            Time.Pass(3 * 86400);
            Player.ArrivesAndIsReady();
            Fresh.Steps(5);
            // Three days are far more than the upgrade needs, yet the mine holds 10 and not 20:
            // digging begins when the game sees the new room, not when the upgrade would have
            // ended.
            Assert.Equal((10, 20), (Gold.currCount, Gold.capacity));
            Assert.Equal(11, After(1.1));
        }, data);
    }

    // ---- the screen

    private static void Comes()
    {
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 1");
    }

    /// <summary>
    /// Writes progress into the running game. The goals decide which mines are open: 39 is one
    /// short of the gold mine, 40 opens it, and 250 is enough for the gem mine too.
    /// </summary>
    private static void Has(int goals, int coins) => PlayerProgressService.Get()!.ProgressFromString($$"""
        {"Commodities":{"Diamonds":20,"Lives":{{coins}} },"ProgressIndices":{"XP":60},
        "CountrySelCSV":"FI,Finland,Finland","Stats":{"VuvodidOzavudUrovo":{"totalKicksLeft":{{goals}},"totalGoalsLeft":{{goals}} } } }
        """);

    [Fact]
    public void The_news_of_a_mine_comes_once_and_leads_to_what_lies_in_it()
    {
        var data = Fresh.Folder();
        Fresh.Run(static () =>
        {
            Comes();
            Has(39, 5);
            // Going to the settings and back makes the menu appear anew, which is when it looks
            // for news.
            Fresh.Play("press Settings\nwait 1\nkey Escape\nuntil Settings\nwait 1");
            Assert.Null(Scenes.FindComponent<MenuCurrencyUI>()!.Node.GetAllBelow<Button>().Find(static b => b.Node.Name == "Mines"));
            Has(40, 5);
            Fresh.Play("press Settings\nwait 1\nkey Escape\nuntil Show me\nwait 1");
            Assert.True(IsCheered());
            Fresh.Play("press Show me\nuntil Mines\nwait 1");
            // The news has done its work once it is followed: the cheer is cut off and the hint
            // points on to the next button.
            Assert.Equal((true, false), (TouchHint.IsActive, IsCheered()));
            Fresh.Play("press Mines\nwait 1\nsee Full, so it rests\nsee 100");
            Assert.True(TouchHint.IsActive);
            // An open mines screen is drawn frame after frame, so three idle frames must not
            // allocate anything.
            Assert.Equal(0, Fresh.Allocated(static () => Fresh.Steps(3)));
            // By keys alone: the focus is on what can be collected, then on the way out.
            Fresh.Play("key Enter\nwait 2\nsee 105");
            // 5 + 100 coins are in the purse, the mine is empty, and the hint has gone with the
            // collecting.
            Assert.Equal(((105, 20), 0, false), (Purse, Gold.currCount, TouchHint.IsActive));
            Fresh.Play("key Enter\nuntil Settings\nwait 1\nsee 105");
            Player.Saves();
        }, data);
        Fresh.Run(static () =>
        {
            // A coin takes 180 seconds at 480 a day, so the extra 90 seconds keep the count half a
            // coin away from either neighbour of 40.
            Time.Pass(2 * 3600 + 90);
            Comes();
            // 480 a day are 20 an hour.
            Assert.Equal((105, 40), (Purse.Coins, Gold.currCount));
            Fresh.Play("press Mines\nwait 1\nsee of 100\npress Collect\npress Back\nuntil Settings\nwait 1\nsee 145");
            Assert.Equal(145, Purse.Coins);
            // Whoever is quicker than the cheer hears none in the menu.
            Has(250, 5);
            Fresh.Play("press Settings\nwait 1\nkey Escape\nuntil Show me\nwait 0.4\npress Show me\nwait 1");
            Assert.Equal((true, false), (TouchHint.IsActive, IsCheered()));
        }, data);

        static bool IsCheered() => SoundManager.Get()!.Node.GetAllBelow<AudioSource>().Exists(static s =>
            s.IsPlaying && s.Clip!.Name.StartsWith("Crowd-Cheer", StringComparison.Ordinal));
    }

    /// <summary>Keys alone empty the mines one after the other, the coins first. A day later they are full again.</summary>
    [Theory]
    [InlineData(40, 0, false, "Your coin")]
    [InlineData(40, 1, false, "")]
    [InlineData(40, 1, true, "")]
    [InlineData(250, 1, false, "Your diamond")]
    [InlineData(250, 1, true, "Your diamond")]
    [InlineData(250, 2, false, "")]
    public void Who_has_emptied_a_mine_is_not_told_that_it_is_open(int goals, int emptied, bool closesTheGame, string news)
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            Comes();
            Has(goals, 5);
            // Each Enter empties one mine, as the focus moves on by itself: first 5 + 100 coins,
            // then 20 + 12 diamonds.
            Fresh.Play($"until Mines\npress Mines\nwait 1\nrepeat {emptied}\nkey Enter\nwait 2\nend");
            Assert.Equal((emptied > 0 ? 105 : 5, emptied > 1 ? 32 : 20), Purse);
            Assert.Equal((emptied > 0 ? 100 : 0, emptied > 1 ? 12 : 0), (Dug("Gold"), Dug("Gem")));
            // Ends the run while the mines screen is still open, so that what was emptied has to
            // be remembered without a way back through the menu.
            if (closesTheGame) return;
            Fresh.Play("press Back\nwait 3");
            Assert.Equal(news, News());
        }, data);
        if (closesTheGame) Fresh.Run(() =>
        {
            Time.Pass(86400);
            Comes();
            Fresh.Play("wait 3");
            // A day brings 480 coins to a mine for 100, so it is full again, but being full is not
            // news to someone who has emptied it before.
            Assert.Equal((100, news), (Gold.currCount, News()));
        }, data);

        static int Dug(string what) => AchievementsService.Get()!.GetAchievements(GameMode.None)[what + "MiningTycoon"].progress;
        // PlayScript.Run gives null when the text is seen. The coin is looked for first, and an
        // empty string means that neither news is there.
        static string News() => Array.Find(["Your coin", "Your diamond"], static t => PlayScript.Run("see " + t) is null) ?? "";
    }

    [Fact]
    public void A_full_purse_takes_nothing_and_the_mine_says_how_it_grows() => Fresh.Run(static () =>
    {
        Comes();
        // The purse ends at 1000, so 40 of the 100 coins fit and 60 stay. The second press on
        // Collect must change nothing.
        Has(40, 960);
        Fresh.Play("press Settings\nwait 1\nkey Escape\nuntil Show me\nwait 1\npress Show me\nwait 1\npress Mines\nwait 1");
        Fresh.Play("press Collect\nwait 2\nsee 60\npress Collect\nwait 1\npress info\nwait 1\nsee 480 a day\npress OK\nwait 1");
        Assert.Equal((1000, 60), (Purse.Coins, Gold.currCount));
        Fresh.Play("press upgrade\nuntil btnPlusCoach\nwait 1\nsee fit in\nkey Escape\nuntil Settings");
    });
}
