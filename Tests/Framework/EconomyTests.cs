/*
 * Tests the coins, diamonds, upgrades and stamina of the game and how they depend on each other
 * and on time. Most tests call Start, which loads a small catalogue with round numbers and then
 * sets the purse; two use the built-in settings instead. Time moves in several ways: Time.Pass
 * between launches, Services.Away within one, SkipTime for a single upgrade, or a direct change of
 * the timer's total. The services notice it in their next step, so a Fresh.Steps call usually
 * comes before the result is read.
 */
using DuridaRuvir;

namespace Tests;

public class EconomyTests
{
    /// <summary>
    /// An upgrade row holds, in this order, the player level it asks for, its seconds, its coins,
    /// the progress it earns, what it adds to the value and, last, the new purchase price. The
    /// first row of AimPowerup thus takes 600 seconds and 100 coins, gives 5 progress, and leads
    /// from 100 to 110 and from a price of 40 to 50.
    /// </summary>
    private const string Catalogue = """
        {"Upgradables":[
          {"Key":"SC1Capacity","InitValue":1000,"ValueIncrAddToProgressIndx":-1,"Upgrades":[]},
          {"Key":"EnergyCapacity","InitValue":30,"ValueIncrAddToProgressIndx":-1,"Upgrades":[[1,600,100,5,10,0]]},
          {"Key":"EnergyRate","InitValue":1,"ValueIncrAddToProgressIndx":-1,"Upgrades":[]},
          {"Key":"AimPowerup","InitValue":100,"InitBalance":1,"MaxBalance":2,"InitPurchaseCost":40,"LastsForDeliveries":3,"ValueIncrAddToProgressIndx":-1,
           "Upgrades":[[1,600,100,5,10,50],[1,3600,500,10,10,60],[9,60,1000,20,10,70]]}],
         "ProgressService":{"ProgressIndices":[{"Name":"XP","InitVal":1}]},
         "Energy":{"FirstLaunchBalance":10},"ResourcesToDiamonds":{"Coins":0.01}}
        """;

    /// <summary>Starts with a purse of this size, whatever the built-in settings say.</summary>
    private static void Start(int coins, int diamonds)
    {
        Player.ArrivesAndIsReady();
        Player.GetsSettings(Catalogue);
        // Coins are stored under "Lives". The blanks between the closing braces are needed, since
        // a pair of braces right after a value would be read as part of its mark.
        PlayerProgressService.Get()!.ProgressFromString($$"""{"Commodities":{"Diamonds":{{diamonds}},"Lives":{{coins}} } }""");
    }

    private static (int Coins, int Diamonds) Purse => (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance());
    /// <summary>
    /// Looks the track up anew at each call, so a test also sees the right one after new settings
    /// have arrived.
    /// </summary>
    private static Upgradable Track(string key) => UpgradesService.Get()!.GetUpradable(key)!;

    private sealed class Witness : CommodityService.Observer
    {
        /// <summary>
        /// Credits are positive and debits negative in one list, which keeps their order.
        /// </summary>
        public readonly List<int> Seen = [];
        public void OnHCCreditted(int val) => Seen.Add(val);
        public void OnHCDebitted(int val) => Seen.Add(-val);
    }

    /// <summary>With the settings of the game: after weeks of play the largest chests still take something.</summary>
    [Theory]
    [InlineData(9, 1000, 25_000, "Chest full: upgrade it")]
    [InlineData(10, 10_000, 100_000, "Chest full: spend some")]
    public void A_full_chest_says_what_helps(int level, int diamonds, int coins, string says) => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        // Both chests start one short of full, so a single unit still fits and the next does not.
        PlayerProgressService.Get()!.ProgressFromString($$"""
            {"Upgradables":{"HCCapacity":{"level":{{level}} },"SC1Capacity":{"level":{{level}} } },
             "Commodities":{"Diamonds":{{diamonds - 1}},"Lives":{{coins - 1}} } }
            """);
        Assert.True(CommodityService.CanCreditHC(1) && CommodityService.CreditSC1(1, "fits", false));
        // Two diamonds are too many for the one free place. The coin chest was filled by the line
        // before, and this refused credit brings up the message looked for next.
        Assert.False(CommodityService.CanCreditHC(2) || CommodityService.CreditSC1(1, "full", false));
        Fresh.Play("wait 0.5\nsee " + says);
        MessageToast.Hide();
        CommodityService.ShowCommodityFullHC();
        Fresh.Play("wait 0.5\nsee " + says);
    });

    [Fact]
    public void Balances_stop_at_their_capacity_and_never_go_below_nothing() => Fresh.Run(() =>
    {
        Start(990, 5);
        var witness = new Witness();
        CommodityService.m_Instance.AddObserver(witness);
        // 990 + 50 is cut to 1000 and still counts as a success. Only a chest that is already full
        // refuses.
        Assert.True(CommodityService.CreditSC1(50, "a", false));
        Assert.False(CommodityService.CreditSC1(50, "full", false));
        Assert.Equal(1000, Purse.Coins);
        // With true as the last argument the capacity is ignored.
        Assert.True(CommodityService.CreditSC1(50, "over", true));
        Assert.Equal(1050, Purse.Coins);
        Assert.False(CommodityService.DebitHC(6, "too much"));
        Assert.True(CommodityService.DebitHC(5, "all"));
        CommodityService.CreditHC(0, "nothing");
        CommodityService.CreditHC(51, "b");
        // Neither the refused debit of 6 nor the credit of 0 reaches the observer.
        Assert.Equal([-5, 51], witness.Seen);
        Assert.Equal(50, CommodityService.GetHCBalanceBand());
        // The coins would suffice but the diamonds are one short, so neither may be taken.
        Assert.False(CommodityService.Pay(1, 52, "both or none"));
        Assert.Equal((1050, 51), Purse);
        // A refusal for lack of money is no error, whereas the two negative amounts below log one
        // each.
        Assert.Empty(Fresh.TakeErrors());
        // Broken settings must not turn a price into a gift.
        Assert.False(CommodityService.DebitHC(-10, "negative"));
        CommodityService.CreditHC(-10, "negative");
        Assert.Equal(51, Purse.Diamonds);
        Assert.Equal(2, Fresh.TakeErrors().Length);
    });

    [Fact]
    public void A_balance_stands_in_the_band_of_the_last_threshold_below_it() => Fresh.Run(() =>
    {
        Start(0, 0);
        // The balances rise from row to row, because the difference is credited and a negative
        // credit is refused. A balance equal to a threshold still belongs to the band below: 50
        // gives 0, 51 gives 50.
        foreach (var (balance, band) in ((int, int)[])[(0, 0), (50, 0), (51, 50), (10000000, 5000000), (10000001, 10000000)])
        {
            CommodityService.CreditHC(balance - Purse.Diamonds, "Test");
            Assert.Equal((balance, band), (Purse.Diamonds, CommodityService.GetHCBalanceBand()));
        }
    });

    [Fact]
    public void Coins_and_waiting_have_a_price_in_diamonds() => Fresh.Run(() =>
    {
        Start(0, 0);
        // An hour comes to 0.2 x 3600 ^ 0.7, about 61.7, so 62 diamonds. The prices of coins and
        // time add up: 3 + 62 = 65.
        foreach (var (coins, secs, diamonds) in ((int, int, int)[])[(0, 0, 0), (1000, 0, 3), (0, 3600, 62), (1000, 3600, 65)])
            Assert.Equal(diamonds, UpgradesService.Get()!.ConvetResourcesToDiamonds(secs, 0, coins));
    });

    [Fact]
    public void An_upgrade_is_paid_whole_and_runs_on_while_the_game_is_closed()
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            // 30 coins pay neither the 100 of the upgrade nor the 40 of a purchase, and without
            // diamonds nothing can fill the gap.
            Start(30, 0);
            Assert.False(Track("AimPowerup").StartUpgrade());
            Assert.False(Track("AimPowerup").FinishUpgrade());
            Assert.False(Track("AimPowerup").Purchase());
            Assert.Equal((30, 0), Purse);
            CommodityService.CreditHC(1, "Test");
            Assert.True(Track("AimPowerup").StartUpgrade()); // 70 missing coins are one diamond
            Assert.Equal((0, 0), Purse);
            Assert.Equal(100, Track("AimPowerup").value);
            Assert.Equal(600, Track("AimPowerup").GetUpgadeTimeSecsLeft());
        }, data);
        Fresh.Run(() =>
        {
            // The time passes before the player arrives, so this launch has to find the finished
            // upgrade and the refilled stamina by itself.
            Time.Pass(2 * 86400);
            Player.ArrivesAndIsReady();
            Fresh.Steps(1);
            Assert.Equal(30, EnergyService.Get()!.GetBalance());
            Assert.Equal((2, 110f, 50), (Track("AimPowerup").GetLevel(), Track("AimPowerup").value,
                Track("AimPowerup").GetPurchaseCost()));
            Assert.Equal(5, PlayerProgressService.Get()!.GetProgress(0));
        }, data);
    }

    [Fact]
    public void A_running_upgrade_costs_only_its_rest_and_no_clock_holds_it_up() => Fresh.Run(() =>
    {
        Start(1000, 100);
        var track = Track("AimPowerup");
        Assert.True(track.StartUpgrade());
        Assert.Equal(18, track.GetUpgradeFinishCost()); // 0.2 x 600 ^ 0.7
        Services.Away(300);
        Fresh.Steps(1);
        Assert.Equal(11, track.GetUpgradeFinishCost()); // 0.2 x 300 ^ 0.7
        Assert.True(track.FinishUpgrade());
        Assert.Equal(((900, 89), 2), (Purse, track.GetLevel()));
        // The second row costs 500 coins and takes 3600 seconds.
        Assert.True(track.StartUpgrade());
        // An hour from now on at the most.
        TimerService.Get()!.m_TotalTimeSinceFirstLaunch -= 50_000;
        Fresh.Steps(1);
        Services.Away(3601);
        Fresh.Steps(1);
        // The diamonds are still 89, so the level came from waiting and not from a payment.
        Assert.Equal((3, 89), (track.GetLevel(), Purse.Diamonds));
    });

    [Fact]
    public void New_settings_keep_what_was_bought_since_the_last_save() => Fresh.Run(() =>
    {
        Start(1000, 100);
        Assert.True(Track("AimPowerup").Purchase());
        Assert.False(Track("AimPowerup").Purchase()); // the stock is full
        // No upgrade is running here, so this buys the whole step at once and leads to level 2.
        Assert.True(Track("AimPowerup").FinishUpgrade());
        Assert.True(Track("AimPowerup").StartUpgrade());
        var before = (Track("AimPowerup").GetLevel(), Track("AimPowerup").GetBalance(), Track("AimPowerup").IsUpgrading(), Purse);
        // The comma in the search text spares SC1Capacity, whose value of 1000 begins with the
        // same digits.
        Player.GetsSettings(Catalogue.Replace("\"InitValue\":100,", "\"InitValue\":200,"));
        Assert.Equal(before, (Track("AimPowerup").GetLevel(), Track("AimPowerup").GetBalance(), Track("AimPowerup").IsUpgrading(), Purse));
        // The new start value of 200 plus the 10 earned by the first upgrade.
        Assert.Equal(210, Track("AimPowerup").value);
        Track("AimPowerup").SkipTime(100000);
        Fresh.Steps(2);
        Assert.Equal((3, "4"), (Track("AimPowerup").GetLevel(), Track("AimPowerup").GetNextLevelString()));
        Assert.False(Track("AimPowerup").IsUpgradeAvailable()); // the third asks for a higher level of the player
    });

    [Fact]
    public void Stamina_comes_back_with_time_away_and_after_a_clock_set_back() => Fresh.Run(() =>
    {
        Start(1000, 100);
        var energy = EnergyService.Get()!;
        var timer = TimerService.Get()!;
        // Moves the game's clock, backwards too, and takes one step so that the service counts the
        // difference.
        int After(double secs)
        {
            timer.m_TotalTimeSinceFirstLaunch += secs;
            Fresh.Steps(1);
            return energy.GetBalance();
        }
        Assert.Equal((10, 30, 60), (energy.GetBalance(), energy.GetCapacity(), energy.GetSecsPerEnergyRegeneration()));
        After(0);
        energy.ConsumeEnergy(8, "Kick");
        energy.ConsumeEnergy(8, "Kick"); // more than there is: refused
        Assert.Equal(2, energy.GetBalance());
        // 150 seconds at 60 each give 2 and leave 30 over. The next 31 complete another minute.
        Assert.Equal(4, After(150));
        Assert.Equal(5, After(31)); // the half minute from before counts
        energy.RegenerationSetActive(false);
        Assert.Equal(5, After(1000));
        Fresh.Steps(100);
        // 125 seconds away give 2 even while regeneration is switched off, unlike the 1000 seconds
        // before.
        Services.Away(125); // it comes back while the player is away, even from the middle of a match
        Assert.Equal(7, energy.GetBalance());
        energy.ConsumeEnergy(2, "Kick");
        Assert.Equal(5, After(1000));
        energy.RegenerationSetActive(true);
        // Nothing was saved up during the pause, or these 59 seconds would have completed a
        // minute.
        Assert.Equal(5, After(59));
        // A clock set back takes no stamina away, and counting goes on from the new time: 61
        // seconds later there is one more.
        Assert.Equal(5, After(-5000));
        Assert.Equal(6, After(61));
        Assert.Equal(30, After(3 * 86400));
        energy.AddEnergy(5, "gift", bOverFill: true);
        // Above the capacity of 30 time adds nothing, but the gift is not cut back either.
        Assert.Equal(35, After(600));
        Assert.True(Track("EnergyCapacity").FinishUpgrade());
        // The upgrade raises the capacity to 40. An hour would give 60, but filling stops there.
        Assert.Equal(40, After(3600));
    });

    [Fact]
    public void Every_built_in_upgrade_can_be_reached_with_the_coins_that_fit_into_the_store() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        // Fetched only for what the access itself does, before LocHas is called below.
        _ = Localization.instance;
        var tracks = UpgradesService.Get()!.GetUpgradablesEnumerable().ToArray();
        Assert.Equal(8, tracks.Length);
        Assert.All(tracks, static t =>
            Assert.Equal((-1, true), (t.valueIncrAddToProgressIndx,
            LocHas(t.name) && LocHas(t.valueDescription) && LocHas(t.valueDetails))));
        // Missing coins can be paid in diamonds, which would hide a price that is too high for the
        // chest.
        CommodityService.DebitHC(Purse.Diamonds, "no help from diamonds");
        // Goes round until no track can start any more. A refused track gets another try in the
        // next round, since upgrades of other tracks may have raised the coin capacity by then.
        for (bool progress = true; progress;)
        {
            progress = false;
            foreach (var t in tracks)
            {
                // Fills the chest to its capacity before each attempt. The result is ignored, as a
                // chest that is already full refuses.
                CommodityService.CreditSC1(int.MaxValue, "played a while", false);
                if (!t.StartUpgrade()) continue;
                t.SkipTime(t.GetUpgadeTimeSecsLeft());
                Fresh.Steps(1);
                progress = true;
            }
        }
        Assert.All(tracks, static t => Assert.True(t.IsAtMaxLevel(), $"{t.key} stops at level {t.GetLevel()}"));
    });
}
