/*
 * Plays the pack service and the special offer service against a TestStore whose Customer callback
 * decides how a payment ends. Within a run the order matters: Sells, where a test has its own
 * catalogue, comes before the player arrives, and Opens sets the store before that too. Buys then
 * starts a purchase and steps frames until its outcome has reached the balance, which begins at 20
 * diamonds. Where several calls of Fresh.Run share a data folder, the later ones start from what
 * the earlier ones stored, which is how payments that span a restart are checked.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>What a player pays for in the test store arrives, once, as it stood on the button.</summary>
public class StoreTests
{
    private static IAPPackService Packs => IAPPackService.Get()!;
    private static int Diamonds => CommodityService.GetHCBalance();
    /// <summary>
    /// Rounded to a tenth of an hour, so the seconds that go by while frames are stepped do not
    /// spoil a comparison: 47.99 hours still count as 48.
    /// </summary>
    private static double OfferHours => Math.Round(SpecialOfferService.Get()!.GetSpecialOfferSecsLeft() / 3600.0, 1);

    /// <summary>A start of the game with the store's prices there. The customer pays unless told otherwise.</summary>
    private static TestStore Opens(Action<Action<StoreOutcome>>? customer = null)
    {
        // The store must be in place before the player arrives. The callback is handed over as it
        // is, so a customer that does nothing leaves the payment open, and one that reads a
        // captured variable can change its mind between purchases.
        var store = new TestStore { Customer = (_, answer) => (customer ?? (static a => a(StoreOutcome.Paid)))(answer) };
        Platform.Store = store;
        Player.ArrivesAndIsReady();
        Fresh.StepUntil(static () => Packs.IsBillerInitSuccessful(), 20);
        return store;
    }

    private static void Buys(string pack, string commodities = "", int instant = 0)
    {
        // PurchasePack answers 3 once the purchase is on its way, even if the customer then
        // cancels, and -1 for an unknown pack or without a store. The outcome comes only in later
        // frames, hence the steps.
        Assert.Equal(3, Packs.PurchasePack(pack, "Test", commodities, instant));
        Fresh.Steps(120);
    }

    /// <summary>So many minutes played, and so many hours gone by.</summary>
    private static void Time(double played, double hours = 0)
    {
        // The two clocks move apart from each other: played minutes are added straight to the
        // counter of the sessions, while the hours move the time of day that offers run out by.
        TimerService.Get()!.m_TotalUpdateTimeAllSessions += played * 60;
        DuridaRuvir.Time.Pass(hours * 3600);
    }

    [Fact]
    public void A_payment_brings_what_stood_on_the_button() => Fresh.Run(() =>
    {
        var store = Opens();
        Buys("pouch");
        Assert.Equal(20 + 375, Diamonds);
        // The store did not hear that it arrived, and tells it again.
        store.Told!(new(StoreOutcome.Paid, "pouch", "test-1", ""));
        Fresh.Steps(60);
        Assert.Equal(20 + 375, Diamonds);
        Packs.ActivatePercentExtraOffer(10, 3600);
        Packs.ActivatePercentExtraOffer(25, 60);
        // Half an hour outlasts the 25 percent given for 60 seconds, but not the 10 percent given
        // for an hour, so 10 is the best that is left.
        Time(0, hours: 0.5);
        Assert.Equal(10, Packs.GetBestPercentExtraOffer());
        Packs.ActivatePercentExtraOffer(20, 3600);
        Buys("handful", instant: 10);
        // 125, a fifth more, and a tenth rounded up.
        Assert.Equal(395 + 150 + 13, Diamonds);
        // Both extras still had time left, the one of 10 percent about half an hour, yet a single
        // purchase uses them up together.
        Assert.Equal(0, Packs.GetBestPercentExtraOffer());
        // The larger number of diamonds counts, and coins may overfill the purse.
        int coins = CommodityService.GetSC1Balance();
        // The promise is a list parted by underscores, and parts that cannot be read do not stop
        // the others. Of the 375 in the pack and the 800 promised only the larger arrives, not
        // 1175.
        Buys("pouch", "HC=800_SC1=100000_nonsense_Up.=x");
        Assert.Equal((558 + 800, coins + 100000), (Diamonds, CommodityService.GetSC1Balance()));
        // Three purchases make up the sum. The repeated message about the first one added neither
        // diamonds nor money spent.
        Assert.Equal((0, 4.99f + 1.99f + 4.99f), (store.Unsettled, PlayerProgressService.Get()!.totalIAPSpend));
        Assert.Equal(-1, Packs.PurchasePack("nonsense", "Test"));
        Assert.Equal("Invalid commodity account id", Assert.Single(Fresh.TakeErrors().Distinct()).Split("Error: ")[^1]);
    });

    [Fact]
    public void Who_pays_late_gets_what_was_promised_and_only_once()
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            // This customer never answers, so the payment is still open when the run ends and the
            // next start has to deal with it.
            var store = Opens(static _ => { });
            Packs.ActivatePercentExtraOffer(25, 60);
            Buys("bag");
            Buys("bag");
            Assert.True(Packs.IsWaiting(Packs.GetIAPPackByID("bag")!));
            // The second click on a pack that is already waiting opens no second payment: the
            // store holds one, not two.
            Assert.Equal((20, 1), (Diamonds, store.Unsettled));
        }, data);
        // The first start pays and grants, the second must find nothing more to do. The extra of
        // 60 seconds is long over in both, as at least 40 hours have passed.
        foreach (int start in (int[])[1, 2])
            Fresh.Run(() =>
            {
                DuridaRuvir.Time.Pass(start * 40 * 3600);
                var store = Opens();
                Fresh.Steps(60);
                Assert.Equal((20 + 1093, 0), (Diamonds, store.Unsettled));
                Assert.False(Packs.IsWaiting(Packs.GetIAPPackByID("bag")!));
            }, data);
    }

    /// <summary>Brings another copy of the progress in the frame of the first payment, before the disk has answered.</summary>
    private sealed class Replaces : Component, IAPPackService.Observer
    {
        /// <summary>
        /// Zero before the first payment, 1 in the frame after it, 2 once the progress has been
        /// swapped. The repeated grant can only count further up, so the swap happens once.
        /// </summary>
        private int payments;

        public void OnIAPSuccessful(IAPPack packPurchased, IAPPack packOffered, bool userInitiated, int percentExtraHC) => payments++;

        protected override void Update()
        {
            if (payments != 1) return;
            payments++;
            Assert.Equal(395, Diamonds);
            // The new copy holds 7 diamonds and no record of the payment. Since the payment
            // belongs to the player all the same, the grant is repeated on top: 7 + 375.
            PlayerProgressService.Get()!.ProgressFromString("""{"Commodities":{"Diamonds":7,"Lives":5}}""");
        }
    }

    [Fact]
    public void A_payment_that_another_copy_of_the_progress_does_not_know_is_granted_again() => Fresh.Run(() =>
    {
        var store = Opens();
        Packs.AddObserver(Scenes.Persistent.Add("Replaces").Add<Replaces>());
        Buys("pouch");
        Assert.Equal((7 + 375, 0), (Diamonds, store.Unsettled));
    });

    [Fact]
    public void Nothing_is_taken_or_given_when_the_customer_turns_away() => Fresh.Run(() =>
    {
        var answer = StoreOutcome.Cancelled;
        // The lambda reads the variable anew for each payment, so setting answer below changes how
        // the same store behaves.
        var store = Opens(a => a(answer));
        Packs.ActivatePercentExtraOffer(25, 3600);
        var pouch = Packs.GetIAPPackByID("pouch")!;
        // Deferred has to come last, because it leaves the pouch waiting, while the other two must
        // show that it is not.
        foreach (var outcome in (StoreOutcome[])[StoreOutcome.Cancelled, StoreOutcome.Failed, StoreOutcome.Deferred])
        {
            answer = outcome;
            Buys("pouch");
            Assert.Equal((20, 25, outcome == StoreOutcome.Deferred), (Diamonds, Packs.GetBestPercentExtraOffer(), Packs.IsWaiting(pouch)));
        }
        // A payment that is still deferred does not mark the pack as bought; a pack owned for good
        // has 1 here.
        Assert.Equal(-1, pouch.purchaseStatus);
        answer = StoreOutcome.Paid;
        Buys("pouch");
        // The 25 percent survived three failed attempts: 375 * 1.25 is 468.75, and the fraction is
        // dropped. Nothing stays open from the deferred attempt.
        Assert.Equal((20 + 468, 0), (Diamonds, store.Unsettled));
    });

    [Fact]
    public void Without_a_store_nothing_looks_as_if_it_could_be_bought() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        Time(played: 600);
        Packs.ActivatePercentExtraOffer(25, 3600);
        Assert.Empty(Packs.GetIAPPacks());
        Assert.Null(IAPPackService.GetLowestPricedPack());
        Assert.Equal((0, 0d, 0L), (Packs.GetBestPercentExtraOffer(), OfferHours, SpecialOfferService.Get()!.GetPlayMoreSecsForOffer()));
        // The 600 minutes are far more than an offer asks for, so a stamp here would mean that one
        // had opened unseen and was running out.
        Assert.False(Prefs.Has("SpecialOfferService.LastOfferTimeStamp"));
        Assert.Equal(-1, Packs.PurchasePack("pouch", "Test"));
    });

    // ---- the special offer

    [Fact]
    public void An_offer_opens_after_play_lasts_its_hours_and_waits_for_more_play() => Fresh.Run(() =>
    {
        Opens();
        var service = SpecialOfferService.Get()!;
        Time(played: 58);
        Assert.Equal(0, OfferHours);
        // Two of the 60 minutes are missing, which is 120 seconds at most; frames stepped since
        // the start may have taken some off.
        Assert.InRange(service.GetPlayMoreSecsForOffer(), 60, 120);
        Time(played: 2);
        Assert.Equal(48, OfferHours);
        Time(played: 0, hours: 1);
        Assert.Equal(47, OfferHours);
        // Outside the range of diamonds it hides, and its time runs on.
        CommodityService.CreditHC(81, "Test");
        Assert.Equal(0, OfferHours);
        CommodityService.DebitHC(1, "Test");
        Assert.Equal(47, OfferHours);
        Time(played: 0, hours: 400);
        Assert.Equal(0, OfferHours);
        // After the first offer another 300 minutes of play are needed; the 400 hours that went by
        // did not open one by themselves.
        Time(played: 300);
        Assert.Equal(48, OfferHours);
        // Left by a clock that went wrong.
        foreach (var stamp in (string[])["20990101000000", "yesterday"])
        {
            // A stamp in the future and one that is no date both give a new offer of the full 48
            // hours, not one that runs for decades or an exception.
            Prefs.SetText("SpecialOfferService.LastOfferTimeStamp", stamp);
            Assert.Equal(48, OfferHours);
        }
    });

    [Theory]
    [InlineData(0, "A")]
    [InlineData(4.99f, "B")]
    [InlineData(30, "C")]
    [InlineData(60, null)]
    public void The_lowest_band_that_covers_what_was_spent_counts(float spent, string? band) => Fresh.Run(() =>
    {
        Opens();
        // The order in the settings does not matter, only the smallest limit that is not below the
        // sum: 4.99 passes A with 0 and lands at 5. B and Twice share that limit, and the one
        // listed first wins. 60 is above all limits.
        Player.GetsSettings(Bands(("C", 50, "chest"), ("A", 0, "pouch"), ("B", 5, "chest"), ("Twice", 5, "pouch")));
        Assert.Equal(band, SpecialOfferService.GetPlayerBandJson(spent)?["Name"].AsText);
        // The limit of 100 covers all four sums, but the pack named here cannot be sold, so the
        // band does not count.
        Player.GetsSettings(Bands(("A", 100, "sold out")));
        Assert.Null(SpecialOfferService.GetPlayerBandJson(spent));
    });

    /// <summary>
    /// Doubled braces come out as single ones. The bands are formatted first and put in as an
    /// argument, so their own braces are not read a second time.
    /// </summary>
    private static string Bands(params (string Name, float Spent, string Offered)[] bands) => Util.Format(
        """{{"SpecialOfferService":{{"PlayerBands":[{0}]}}}}""", string.Join(",", bands.Select(static b => Util.Format("""
            {{"Name":"{0}","MaxIAPSpent":{1},"MinPlayMins":0,"LimitedRealTimeHrs":48,"MinPlayMinsSinceLastOffer":300,
            "AtPricePack":"offer1","OfferedPack":"{2}"}}
            """, b.Name, b.Spent, b.Offered))));

    [Fact]
    public void The_offer_is_fixed_with_the_click_and_used_up_with_the_payment()
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            Opens(static _ => { });
            Player.GetsSettings(Bands(("A", 0, "chest")));
            Assert.Equal("85% off", SpecialOfferService.GetOffer()!.Tag);
            Buys("offer1");
            // The click alone does not use up the offer; it runs on while the payment is open.
            Assert.Equal(48, OfferHours);
        }, data);
        Fresh.Run(() =>
        {
            // 60 hours are more than the 48 of the offer, so it has closed by the time the
            // customer pays. The 2000 diamonds come nevertheless.
            DuridaRuvir.Time.Pass(60 * 3600);
            Opens();
            Fresh.Steps(60);
            Assert.Equal(20 + 2000, Diamonds);
            Assert.Equal("A", SpecialOfferService.Get()!.csvSpecialOfferBandsAvailed);
            // Another one would be open to a player who has spent so much.
            Player.GetsSettings(Bands(("B", 100, "chest")));
            // Shows that the band itself fits, so the 0 hours below can only come from the offer
            // already taken.
            Assert.NotNull(SpecialOfferService.GetPlayerBandJson(PlayerProgressService.Get()!.totalIAPSpend));
            Time(played: 10_000);
            Assert.Equal(0, OfferHours);
        }, data);
    }

    // ---- the catalogue

    private const string Catalogue = """
        PackID: first
        Cost: EUR 1.50
        ItemsModel: Stickers, 0-1,3
        DefinitionEnd
        PackID: broken
        Cost: 1,50 EUR
        DefinitionEnd
        no colon
        DefinitionEnd
        PackID: second
        Cost: EUR 2.50
        ItemsModel: Stickers,5
        DefinitionEnd
        PackID: both
        Cost: EUR 3
        BundledPackIDs: first, second,
        DefinitionEnd
        PackID: pouch
        Cost: EUR 5
        ConsumableAmount: 100
        DefinitionEnd
        PackID: lost
        """;

    /// <summary>
    /// Puts the test's own files in front of the game's, so the pouch holds 100 here and not 375.
    /// The services read them at the start, so call this before the player arrives.
    /// </summary>
    private static void Sells(string catalogue, string folder)
    {
        Directory.CreateDirectory(Path.Combine(folder, "Text"));
        File.WriteAllText(Path.Combine(folder, "Text", "ShopPack_Config.txt"), catalogue);
        // The first column says whether an item is owned from the start, the second is its src.
        // The blank line takes no number: a to f are 0 to 5, so the packs' 0-1,3 means a, b and d,
        // and 5 means f.
        File.WriteAllText(Path.Combine(folder, "Text", "Stickers_Config.txt"),
            "False,a\nFalse,b\n\nTrue,c\nFalse,d\nFalse,e\nFalse,f");
        Resources.AddFolder(folder);
        ItemsModelService.Table = [("Stickers", "Text/Stickers_Config", true)];
    }

    private static string Unlocked =>
        string.Concat(ItemsModelService.Get().InitModel("Stickers")!.items.Where(static i => i.bPurchased).Select(static i => i.src));

    [Fact]
    public void What_is_bought_for_good_is_there_at_every_start()
    {
        var (data, content) = (Fresh.Folder(), Fresh.Folder());
        Fresh.Run(() =>
        {
            Sells(Catalogue, content);
            Opens();
            // Bad entries do not keep the later ones from loading. The cost of "broken" has its
            // currency behind the number, and "lost" ends without DefinitionEnd, so neither
            // becomes a pack.
            Assert.Equal(2, Fresh.TakeErrors().Length);
            Assert.Null(Packs.GetIAPPackByID("broken"));
            Assert.Null(Packs.GetIAPPackByID("lost"));
            Assert.Equal("c", Unlocked);
            Buys("second");
            Assert.Equal("cf", Unlocked);
            Buys("first");
            Assert.Equal("abcdf", Unlocked);
        }, data);
        Fresh.Run(() =>
        {
            // Also when the store cannot be reached.
            Sells(Catalogue, content);
            Player.ArrivesAndIsReady();
            Fresh.TakeErrors();
            Assert.Equal("abcdf", Unlocked);
        }, data);
        // The money for the second one, which was bought first, has gone back.
        var book = Path.Combine(data, "teststore.json");
        var payments = Json.Parse(SafeFile.ReadText(book))!;
        // The store's book numbers payments in order, so test-1 is "second", which unlocked f. At
        // the next start with a store f is taken back, while a, b and d from "first" stay.
        payments["test-1"]["state"] = "void";
        SafeFile.Write(book, payments.ToString());
        Fresh.Run(() =>
        {
            Sells(Catalogue, content);
            Opens();
            Fresh.TakeErrors();
            Assert.Equal("abcd", Unlocked);
        }, data);
        Fresh.Run(() =>
        {
            Sells(Catalogue, content);
            Opens();
            Fresh.TakeErrors();
            // Without the data folder nothing has been bought yet. The bundle marks both packs as
            // owned and unlocks the items of each; the comma at the end of its list does no harm.
            Buys("both");
            Assert.Equal((1, 1), (Packs.GetIAPPackByID("first")!.purchaseStatus, Packs.GetIAPPackByID("second")!.purchaseStatus));
            Assert.Equal("abcdf", Unlocked);
        });
    }

    [Fact]
    public void A_payment_for_an_unknown_pack_waits_until_the_catalogue_knows_it()
    {
        var (data, content) = (Fresh.Folder(), Fresh.Folder());
        Fresh.Run(() =>
        {
            Opens(static _ => { });
            Buys("pouch");
        }, data);
        // With the first catalogue the paid pouch is unknown: the balance stays 20 and the payment
        // stays open. The second one knows it with 100 diamonds, so 120 are there and it is
        // settled.
        foreach (var (catalogue, diamonds) in ((string, int)[])[("PackID: other\nCost: EUR 1\nDefinitionEnd", 20), (Catalogue, 120)])
            Fresh.Run(() =>
            {
                Sells(catalogue, content);
                var store = Opens();
                Fresh.Steps(60);
                Fresh.TakeErrors();
                Assert.Equal((diamonds, diamonds == 20 ? 1 : 0), (Diamonds, store.Unsettled));
            }, data);
    }

    // ---- models of items

    [Fact]
    public void A_model_steps_through_what_the_player_has_and_starts_over() => Fresh.Run(() =>
    {
        Sells(Catalogue, Fresh.Folder());
        Player.ArrivesAndIsReady();
        Fresh.TakeErrors();
        // Items that the stored order does not name come first, as in the file, then the named
        // ones: b, d, e, f, then c, a. A name without an item is passed over.
        Prefs.SetText("ItemsModel.Stickers.CustomOrder", "c,a,nobody");
        // Far beyond the six items; the model must still find a current one.
        Prefs.SetInt("ItemsModel.Stickers.iCurr", 99);
        var m = ItemsModelService.Get().InitModel("Stickers")!;
        Assert.Equal("bdefca", string.Concat(m.itemsReordered!.Select(static i => i.src)));
        // With true only owned items count. That is c alone, so the next one after it is c again.
        Assert.Equal(("c", "c"), (m.GetCurrent(true)!.src, m.GetNext(true)!.src));
        Assert.Equal("a", m.GetNext(false)!.src);
        m.items.ForEach(static i => i.bPurchased = false);
        // With nothing owned there is still an answer, the first in the order, and not null.
        Assert.Equal("b", m.GetNext(true)!.src);
        Assert.Same(m, ItemsModelService.Get().InitModel("Stickers"));
        Assert.Null(ItemsModelService.Get().InitModel("Stamps"));
    });
}
