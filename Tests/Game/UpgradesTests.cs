/*
 * Drives the upgrades page, the hiring of coaches and the power-up shop of a running game, largely
 * by short scripts of presses and waits, and then compares the purse, the coaches and the levels.
 * Arrive loads the start scene, Open lays a known progress over it and goes to the page, and
 * Purse, Track, Coaches and ButtonOf read the result. The helpers take the services and the page
 * as present, so they belong inside Fresh.Run and after the scene has loaded. The expected sums
 * are exact, which makes a changed price, duration or starting balance show up here.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Saving up, the coach at work, the reward: as a player goes through them.</summary>
public class UpgradesTests
{
    /// <summary>Starts the game as one who has kicked once and owns this, and opens the upgrades.</summary>
    private static void Open(int coins, int diamonds)
    {
        Arrive();
        // The coins are kept under "Lives", which is why Purse finds them again as the SC1
        // balance. The spaces between closing braces are needed: in a text that begins with two
        // dollar signs, two closing braces in a row do not compile as content.
        PlayerProgressService.Get()!.ProgressFromString($$"""
            {"Commodities":{"Diamonds":{{diamonds}},"Lives":{{coins}} },"ProgressIndices":{"XP":1},"Stats":{"VuvodidOzavudUrovo":{"totalKicksLeft":1} } }
            """);
        Fresh.Play("until Upgrades\npress Upgrades\nuntil btnPlusCoach\nwait 1");
    }

    /// <summary>
    /// Waits until Settings can be seen, so that the menu stands before a test replaces the
    /// progress or asks a service.
    /// </summary>
    private static void Arrive()
    {
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 1");
    }

    /// <summary>
    /// SC1 is the balance of coins and HC that of diamonds, so Open(130, 7) reads as (130, 7).
    /// </summary>
    private static (int Coins, int Diamonds) Purse() => (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance());
    private static Upgradable Track(string key) => UpgradesService.Get()!.GetUpradable(key)!;
    /// <summary>
    /// Free counts only coaches without work: a single coach reads (1, 1) at rest and (0, 1) while
    /// a track is being upgraded.
    /// </summary>
    private static (int Free, int Owned) Coaches() =>
        (CoachesManager.Get()!.TotalCoachesAvailable(), CoachesManager.Get()!.TotalCoachesOwned());
    /// <summary>
    /// Looks below the tile of the track first, because several tiles have a button of the same
    /// name. A click on it is only the first step; the tests press btnUpgrade once more before
    /// coins are spent.
    /// </summary>
    private static Button ButtonOf(string track, string name) =>
        Scenes.FindComponent<UIUpgrades>()!.Node.FindDeep(track)!.FindDeep(name)!.Need<Button>();

    /// <summary>
    /// The first size comes again at the end to show that the layout also finds its way back. Tiles
    /// scaled to zero are left out, as they are in the tree without being seen.
    /// </summary>
    [Fact]
    public void A_high_window_shows_every_track_on_a_wide_tile_and_a_low_one_side_by_side() => Fresh.Run(static () =>
    {
        Arrive();
        PlayerProgressService.Get()!.ProgressFromString("""
            {"ProgressIndices":{"XP":900},"Stats":{"VuvodidOzavudUrovo":{"totalGoalsLeft":300,"totalKicksLeft":300} } }
            """);
        Fresh.Play("until Upgrades\npress Upgrades\nuntil btnPlusCoach\nwait 1.5");
        foreach (var (size, explained) in (ReadOnlySpan<(string, bool)>)[("1280 720", false), ("900 1200", true), ("1280 720", false)])
        {
            Fresh.Play($"size {size}\nwait 2");
            // The query is lazy and runs anew in each assertion below, so it must not be used
            // after a further change of size.
            var tiles = Scenes.FindComponent<UIUpgrades>()!.Node.GetAllBelow<UIUpgradesItem>().Where(static t => t.Node.LossyScale.X > 0);
            Assert.Equal(UIUpgradesPanelUpgrades.TracksShown.Order(), tiles.Select(static t => t.uKey).Order());
            Assert.Equal(8, tiles.Count());
            // True asks for a telling label on all tiles, while false is already met when a single
            // tile has none.
            Assert.Equal(explained, tiles.All(static t => t.Node.GetAllBelow<Label>().Exists(static l => l.Text.Contains("faster")
                || l.Text.Contains("more", StringComparison.OrdinalIgnoreCase))));
        }
    });

    /// <summary>
    /// Three runs share one folder, and each stands for a new start of the game. The first pays and
    /// saves, the second finds the work still going on and sees it end, the third sees the
    /// celebration. Without Player.Saves at the end of a run the next one would have nothing to go
    /// on from.
    /// </summary>
    [Fact]
    public void An_upgrade_is_paid_once_goes_on_while_the_game_is_closed_and_is_celebrated_once()
    {
        var data = Fresh.Folder();
        Fresh.Run(static () =>
        {
            Open(130, 7);
            // The upgrade costs 100 coins: 130 become 30, and the only coach goes from free to
            // busy.
            ButtonOf("EnergyCapacity", "btnUpgrade").Click();
            Fresh.Play("wait 0.5\npress btnUpgrade\nwait 0.5");
            Assert.Equal((30, 7), Purse());
            Assert.Equal((0, 1), Coaches());
            // The coins that are left start nothing else, and neither does a coach who works.
            ButtonOf("HCCapacity", "btnUpgrade").Click();
            Fresh.Play("wait 0.5\npress btnUpgrade\nwait 0.5\nsee Free him now\nwait 2\nkey Space\nwait 0.5");
            Assert.Equal((30, 7), Purse());
            Player.Saves();
        }, data);
        Fresh.Run(static () =>
        {
            Arrive();
            Assert.Equal((30, 7), Purse());
            Assert.Equal((0, 1), Coaches());
            Assert.True(Track("EnergyCapacity").IsUpgrading());
            // The first upgrade takes 60 seconds. The level is then 2 and the value 750, and
            // HasNews stays set because nobody has opened the page yet.
            Fresh.Play("wait 60");
            Assert.Equal((2, 750, true), (Track("EnergyCapacity").GetLevel(), (int)Track("EnergyCapacity").GetValue(),
                Track("EnergyCapacity").HasNews()));
            Assert.Equal((1, 1), Coaches());
            Player.Saves();
        }, data);
        Fresh.Run(static () =>
        {
            Arrive();
            // The page first shows the old state, 700 at level 1, and only then the new one,
            // although the track has been at level 2 since the last run. Seeing it clears HasNews,
            // so the second visit below has no Skip button.
            Fresh.Play("press Upgrades\nuntil Skip\nsee 700\nsee Level 1\nwait 3\nsee 750\nsee Level 2");
            Assert.Equal(2, PlayerProgressService.GetProgressLevelSafe(0));
            Assert.False(Track("EnergyCapacity").HasNews());
            Fresh.Play("key Escape\nuntil Settings\nwait 0.5\npress Upgrades\nwait 0.5");
            Assert.Null(Scenes.FindComponent<UIUpgrades>()!.Node.GetAllBelow<Button>().Find(static b => b.Node.Name == "Skip"));
        }, data);
    }

    /// <summary>The list celebrates both, one after the other; everywhere else the end itself is heard.</summary>
    [Theory]
    [InlineData("see Upgrades")]
    [InlineData("press btnFinishNow\nuntil Finish")]
    [InlineData("press Back\nuntil Settings")]
    public void Each_upgrade_that_ends_has_one_fanfare(string page) => Fresh.Run(() =>
    {
        // Pays for exactly two upgrades of 100 coins. They start one shortly after the other and
        // so end close together, which is when two fanfares could overlap or one could be lost.
        Open(200, 0);
        // A second coach is needed before the loop, since one coach works on one track at a time.
        CoachesManager.Get()!.HireNewCoach(free: true);
        foreach (var key in (string[])["EnergyCapacity", "HCCapacity"])
        {
            ButtonOf(key, "btnUpgrade").Click();
            Fresh.Play("wait 0.5\npress btnUpgrade\nwait 1.2");
        }
        Fresh.Play(page);
        int begun = 0;
        // The 3900 steps have to outlast both upgrades, which the levels compared at the end
        // confirm. A fanfare is counted when the number of playing sources rises: 0, 1, 1, 0, 1
        // gives two. There must be a step of silence between them for both to count.
        for (int i = 0, before = 0; i < 65 * 60; i++)
        {
            Fresh.Steps();
            int now = SoundManager.Get()!.Node.GetAllBelow<AudioSource>().Count(static s =>
                s is { IsPlaying: true, Clip.Name: "svUpgradeComplete-1" });
            Assert.InRange(now, 0, 1);
            if (now > before) begun++;
            before = now;
        }
        Assert.Equal((2, 2, 2), (begun, Track("EnergyCapacity").GetLevel(), Track("HCCapacity").GetLevel()));
    });

    /// <summary>The third level takes 15 minutes, the fourth an hour.</summary>
    [Theory]
    [InlineData(3, 0, "15 m", "14 m 59 s", "14 m 58 s")]
    [InlineData(4, 2698, "15 m 2 s -30 m", "15 m 1 s -30 m", "15 m", "14 m 59 s")]
    public void A_tip_is_offered_while_more_than_15_minutes_are_left(int level, int passed, params string[] shown) => Fresh.Run(() =>
    {
        Arrive();
        PlayerProgressService.Get()!.ProgressFromString($$"""
            {"Commodities":{"Diamonds":20,"Lives":1000},"ProgressIndices":{"XP":900},"Upgradables":{"HCCapacity":{"level":{{level}} } },
            "Stats":{"VuvodidOzavudUrovo":{"totalKicksLeft":20,"totalGoalsLeft":20} } }
            """);
        Fresh.Play("until Upgrades\npress Upgrades\nuntil btnPlusCoach\nwait 1");
        ButtonOf("HCCapacity", "btnUpgrade").Click();
        Fresh.Play("until btnInstantUpgrade\nwait 2\npress btnUpgrade");
        Time.Pass(passed);
        // Lets the labels take in the time that has just passed before the first text is noted.
        Fresh.Steps(2);
        var seen = new List<string>();
        // Notes a text only when it differs from the last one, and stops once enough are found or
        // after 200 steps. A step without any time on the tile would be noted as an empty text and
        // fail the comparison.
        for (int i = 0; i < 200 && seen.Count < shown.Length; i++, Fresh.Steps())
        {
            // The time left, and what the tip takes off.
            var now = string.Join(' ', Scenes.FindComponent<UIUpgrades>()!.Node.FindDeep("HCCapacity")!.GetAllBelow<Label>()
                .Select(static l => l.Text).Where(static t => t.Split(' ').Contains("m")));
            if (now != seen.LastOrDefault()) seen.Add(now);
        }
        Assert.Equal(shown, seen);
    });

    /// <summary>
    /// The second coach costs 100 diamonds: 99 are refused and stay untouched, while 99 + 6 = 105
    /// leave 5.
    /// </summary>
    [Fact]
    public void Diamonds_hire_a_coach_or_free_one_and_without_them_nothing_is_given() => Fresh.Run(static () =>
    {
        Open(500, 99);
        var coaches = CoachesManager.Get()!;
        Assert.False(coaches.HireNewCoach());
        Assert.Equal((500, 99), Purse());
        CommodityService.CreditHC(6, "Test");
        Fresh.Play("press btnPlusCoach\nwait 0.5\npress btnHireCoach\nwait 0.5\nsee Upgrades");
        Assert.Equal(((500, 5), (2, 2)), (Purse(), Coaches()));

        // 60 seconds cost 4 diamonds.
        foreach (var key in (string[])["HCCapacity", "SC1Capacity"])
        {
            ButtonOf(key, "btnUpgrade").Click();
            Fresh.Play("wait 0.5\npress btnUpgrade\nwait 0.5");
        }
        Assert.Equal(((300, 5), (0, 2)), (Purse(), Coaches()));
        // Both coaches are busy, so the page offers to free one. That takes 4 of the 5 diamonds,
        // then the new upgrade takes 100 coins, and the freed coach is at work again at once.
        ButtonOf("EnergyRate", "btnUpgrade").Click();
        Fresh.Play("wait 0.5\npress btnUpgrade\nwait 0.5\npress btnFreeUpCoach\nwait 0.5\nsee You recover faster\npress "
            + "btnUpgrade\nwait 0.5");
        Assert.Equal(((200, 1), (0, 2)), (Purse(), Coaches()));
        // The track that was started first is the one that gets finished; the other stays at level
        // 1.
        Assert.Equal((2, 1), (Track("HCCapacity").GetLevel(), Track("SC1Capacity").GetLevel()));
        // One diamond is left, which is too little for another 4, so the call returns false and
        // takes nothing.
        Assert.False(coaches.FreeACoach());
        Assert.Equal(((200, 1), (0, 2)), (Purse(), Coaches()));
        Assert.Empty(Fresh.TakeErrors());
    });

    /// <summary>
    /// Covers two kinds of shortage: a price that the chest of diamonds cannot hold, and an upgrade
    /// for 100 coins with only 40 in the purse.
    /// </summary>
    [Fact]
    public void A_price_above_the_chest_leads_to_the_chest_and_missing_coins_are_paid_once() => Fresh.Run(static () =>
    {
        Open(40, 50);
        // A coach for 250 does not fit into a chest of 100.
        CoachesManager.Get()!.HireNewCoach(free: true);
        Fresh.Play("press btnPlusCoach\nwait 0.5\nsee Diamond chest first\npress btnHireCoach\nwait 0.5\nsee Room for more "
            + "diamonds\nkey Escape\nwait 0.5");
        ButtonOf("EnergyCapacity", "btnUpgrade").Click();
        // A player who just keeps pressing keeps his diamonds.
        Fresh.Play("wait 0.5\npress btnUpgrade\nuntil Not enough coins\nwait 2\nkey Space\nwait 0.5");
        Assert.Equal((40, 50), Purse());
        // The 40 coins go first and 60 are missing. At 43 coins to a diamond that is 1.4, rounded
        // up to 2, so 50 diamonds become 48.
        Fresh.Play("press btnUpgrade\nuntil Not enough coins\nwait 0.5\npress Pay with\nwait 1\nsee left");
        // A diamond stands in for 43 coins.
        Assert.Equal((0, 48), Purse());
        Assert.True(Track("EnergyCapacity").IsUpgrading());
    });

    /// <summary>
    /// The settings start with 2 pieces at 40 coins and allow 5. One piece bought leaves 60 coins
    /// and 3 pieces; topping up is paid in diamonds alone and leaves those 60 coins as they are. At
    /// 5 the shop refuses and the purse stays the same.
    /// </summary>
    [Fact]
    public void Power_ups_cost_what_the_shop_shows_one_by_one_and_all_at_once() => Fresh.Run(static () =>
    {
        Player.ArrivesAndIsReady();
        Player.GetsSettings("""
            {"Upgradables":[{"Key":"BattingPowerupTiming","Name":"Timing","InitValue":12,"InitBalance":2,"MaxBalance":5,"InitPurchaseCost":40,"LastsForDeliveries":1,"ValueIncrAddToProgressIndx":-1,"Upgrades":[]}],
             "ResourcesToDiamonds":{"Coins":0.1} }
            """);
        PlayerProgressService.Get()!.ProgressFromString("""{"Commodities":{"Diamonds":10,"Lives":100},"ProgressIndices":{"XP":1} }""");
        UIPowerupShop.LoadAndShow(null);
        Fresh.Play("until btnBuy\nwait 1\npress btnBuy\nwait 0.5");
        Assert.Equal(((60, 10), 3), (Purse(), Track("BattingPowerupTiming").GetBalance()));
        // Two more cost 80 coins, which are worth 2 diamonds.
        Fresh.Play("press btnTopupAll\nwait 0.5");
        Assert.Equal(((60, 8), 5), (Purse(), Track("BattingPowerupTiming").GetBalance()));
        Fresh.Play("press btnBuy\nwait 0.5\nsee You have enough");
        Assert.Equal((60, 8), Purse());
        Fresh.TakeErrors();
    });

    /// <summary>
    /// The numbers are the units per minute from the first level to the last, in order. Ten minutes
    /// pass at each level, so 5 a minute must bring 50 and 30 a minute 300, give or take one.
    /// </summary>
    [Fact]
    public void Each_level_of_recovery_brings_as_many_units_in_a_minute_as_its_page_says() => Fresh.Run(static () =>
    {
        Arrive();
        PlayerProgressService.Get()!.IncrementProgressIndex(0, 99999, true);
        CommodityService.CreditHC(9999, "Test");
        var energy = EnergyService.Get()!;
        foreach (int perMinute in (int[])[5, 6, 7, 8, 10, 12, 15, 20, 25, 30])
        {
            // Empties the balance, or what was gained at the level before would be counted again.
            energy.ConsumeEnergy(energy.GetBalance(), "Test");
            Time.Pass(600);
            Fresh.Steps(2);
            Assert.Equal(perMinute, Track("EnergyRate").value);
            Assert.InRange(energy.GetBalance(), perMinute * 10 - 1, perMinute * 10 + 1);
            Track("EnergyRate").FinishUpgrade();
        }
        Assert.True(Track("EnergyRate").IsAtMaxLevel());
    });

    /// <summary>
    /// The last level begins at 3200 points: 3196 still lack 4, and 3201 are past it.
    /// </summary>
    [Theory]
    [InlineData(3196, "4 more for level 17", "Top level")]
    [InlineData(3201, "Top level", "more for")]
    public void At_the_last_level_the_menu_promises_no_further_one(int points, string said, string unsaid) => Fresh.Run(() =>
    {
        Arrive();
        // Adds only the difference to what is there already, so that the total is exactly the
        // wanted number.
        PlayerProgressService.Get()!.IncrementProgressIndex(0, points - PlayerProgressService.Get()!.GetProgress(0), false);
        // The menu parts the thousands with a space, so 3196 is looked for as "3 196". The
        // remainder is not padded: a number such as 3005 would be looked for as "3 5".
        Fresh.Play($"tap 100 50\nwait 0.5\nsee Experience\nsee {points / 1000} {points % 1000}\nsee {said}");
        // Run returns null when the script succeeds, so a result here means that the text is not
        // on the screen.
        Assert.NotNull(PlayScript.Run("see " + unsaid));
    });

    /// <summary>Two could work side by side while two tracks can still grow. There are four to hire.</summary>
    [Theory]
    [InlineData(1, 2, true)]
    [InlineData(1, 1, false)]
    [InlineData(1, 0, false)]
    [InlineData(3, 7, true)]
    [InlineData(4, 7, false)]
    public void Nobody_is_offered_a_coach_who_would_have_nothing_to_do(int coaches, int growing, bool offered) => Fresh.Run(() =>
    {
        Arrive();
        string[] tracks = [.. UpgradesService.Get()!.GetUpgradablesEnumerable().Select(static u => u.key)];
        // Level 10 is the top and 9 has one step to go, so exactly the first tracks up to the
        // given number can still grow. There must be more tracks than that, because the script
        // below waits to see one at its top level.
        string levels = string.Join(",", tracks.Select((key, i) => $$"""
            "{{key}}":{"level":{{(i < growing ? 9 : 10)}} }
            """));
        PlayerProgressService.Get()!.ProgressFromString($$"""
            {"Commodities":{"Diamonds":900,"Lives":9000},"ProgressIndices":{"XP":3700},"Upgradables":{ {{levels}} },
            "Stats":{"VuvodidOzavudUrovo":{"totalKicksLeft":300,"totalGoalsLeft":300} } }
            """);
        while (CoachesManager.Get()!.TotalCoachesOwned() < coaches) CoachesManager.Get()!.HireNewCoach(free: true);
        Fresh.Play("until Upgrades\npress Upgrades\nwait 1.5\nsee Top level");
        // The button and the card of the house decide about the same offer, so both are held
        // against the same expectation.
        Assert.Equal(offered, PlayScript.Run("press btnPlusCoach") is null);
        Assert.Equal(offered, HouseCards.All.Single(static c => c.Key == "chCoaches").Fits!());
    });

    /// <summary>Today no track does, and the menu shows the one level that grows.</summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(1)]
    [InlineData(3)]
    public void A_skill_has_its_level_in_the_menu_once_a_track_brings_points_for_it(int index) => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        Player.GetsSettings($$"""
            {"Upgradables":[{"Key":"BattingPowerupTiming","Name":"Timing","InitValue":12,"ValueIncrAddToProgressIndx":{{index}},"Upgrades":[]}]}
            """);
        MenuScreen.s_Show(null);
        Fresh.Play("until Settings\nwait 0.5");
        foreach (var (skill, at) in new[] { ("Striking 1", 1), ("Keeping 1", 2), ("Fielding 1", 3) })
            Assert.Equal((skill, at == index), (skill, PlayScript.Run("see " + skill) is null));
        if (index == 1) Fresh.Play("press Striking 1\nwait 0.5\nsee Striking: 0\nsee Every upgrade brings some.");
        Fresh.TakeErrors();
    });
}
