/*
 * Goes through the shop by scripted presses, with a TestStore in place of a real store, and checks
 * what arrives in the purse and which screen the player ends on. Start puts the store in and opens
 * the menu. A store without a Customer asks on the screen, where msgYes pays and msgNo declines; a
 * Customer callback lets the test answer itself, at once, later or not at all. The amounts build
 * on the 20 diamonds a new player has.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>The shop with a store behind it, as a player goes through it.</summary>
public class ShopTests
{
    private static int Diamonds => CommodityService.GetHCBalance();

    private static void Start(TestStore store)
    {
        // The store has to be there before the scene is loaded, so that the game finds it when it
        // starts.
        Platform.Store = store;
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 7");
    }

    [Fact]
    public void A_player_declines_turns_away_pays_and_leaves_over_the_question()
    {
        var data = Fresh.Folder();
        Fresh.Run(static () =>
        {
            Start(new());
            Fresh.Play("press Shop\nwait 0.5\npress €4.99\nuntil nothing is charged\nwait 0.5\npress msgNo\nuntil Nothing was bought\n"
                + "wait 0.5\npress OK\nwait 0.5\npress €4.99\nuntil nothing is charged\nwait 0.5\nsee Waiting\nkey Escape\nwait 0.5");
            // Neither the refusal nor leaving the question with Escape may change the balance.
            Assert.Equal(20, Diamonds);
            Fresh.Play("press €4.99\nuntil nothing is charged\nwait 0.5\npress msgYes\nuntil 375 diamonds are yours.\nwait 2\n"
                + "press OK\nuntil Settings\nwait 0.5");
            Assert.Equal(395, Diamonds);
            // The run ends here with the question still open. The next run uses the same folder
            // and so meets the unfinished purchase.
            Fresh.Play("press Shop\nwait 0.5\npress €1.99\nuntil nothing is charged");
        }, data);
        Fresh.Run(static () =>
        {
            Start(new());
            // 395 and the 125 of the €1.99 pack: the purchase that was left open is credited after
            // the restart, without any press.
            Assert.Equal(520, Diamonds);
            Fresh.Play("press Shop\nwait 0.5\nsee €1.99");
        }, data);
    }

    [Fact]
    public void Who_wants_another_country_comes_back_from_the_shop_to_his_question() => Fresh.Run(static () =>
    {
        Start(new());
        PlayerProgressService.Get()!.SetCountrySelection("BR,Brazil,Brazil");
        // A new country costs 90 diamonds and the player has 20, so the question speaks of the 70
        // that are missing.
        const string ToTheShop = "press Country\nwait 0.5\nsee 70\npress Go to the shop\nuntil €4.99\nwait 0.5\n";
        // Leaving the shop without buying leads back to the settings and must not bring the
        // question up again; after the purchase below it has to return.
        Fresh.Play("press Settings\nwait 0.5\n" + ToTheShop + "key Escape\nwait 1\nsee Slow motion");
        Assert.False(DialogService.Get().IsDialogActive());
        Fresh.Play(ToTheShop + "press €4.99\nuntil nothing is charged\nwait 0.5\npress msgYes\nuntil diamonds are yours\nwait 2\n"
            + "press OK\nuntil A new country costs 90 diamonds\nwait 0.5\npress No\nwait 1\nsee Slow motion");
        // Answering No spends nothing, so 20 + 375 remain, and a single active screen shows that
        // the shop has not stayed open underneath.
        Assert.Equal((395, 1), (Diamonds, BaseScreen.GetTotalActiveScreens()));
    });

    [Fact]
    public void A_payment_that_comes_during_a_match_waits_for_the_kick_and_leads_nowhere() => Fresh.Run(static () =>
    {
        Action<StoreOutcome> pays = null!;
        // Keeps the answer instead of giving it, so the test can let the payment arrive at a
        // moment of its choice.
        Start(new() { Customer = (_, answer) => pays = answer });
        // The page was closed. Back ends the waiting first, and leaves then.
        Fresh.Play("press Shop\nwait 0.5\npress €19.99\nwait 1\nsee Waiting\nkey Escape\nwait 0.5\nsee Waiting\nkey Escape\n"
            + "until Settings\nwait 0.5\npress Play\nuntil pause\nwait 1");
        // The payment must fall into the critical section, or the loop below would have nothing to
        // check.
        Fresh.StepUntil(HUDFPS.IsInPerformanceCriticalSection);
        pays(StoreOutcome.Paid);
        while (HUDFPS.IsInPerformanceCriticalSection())
        {
            Assert.False(DialogService.Get().IsDialogActive());
            // Keeps the kick going by key until the section ends; the message may come only after
            // that.
            Fresh.Play("key Space\nwait 0.1");
        }
        Fresh.Play("until diamonds are yours\nwait 2\npress OK\nwait 1");
        Assert.True(Diamonds >= 2020);
        // The message closes onto the running match: the shop from which the pack was ordered must
        // not be opened again.
        Assert.True(GameScreen.IsActive() && !MenuScreen.IsActive() && !UIShop.IsActive());
        Fresh.TakeErrors();
    });

    [Fact]
    public void Who_came_for_a_lost_run_and_left_for_an_upgrade_buys_only_diamonds_the_next_time() => Fresh.Run(static () =>
    {
        Start(new() { Customer = static (_, answer) => answer(StoreOutcome.Paid) });
        PlayerProgressService.Get()!.ProgressFromString("""
            {"Commodities":{"Diamonds":0,"Lives":5},"CountrySelCSV":"FI,Finland,Finland","ProgressIndices":{"XP":60},
            "Stats":{"VuvodidOzavudUrovo":{"totalKicksLeft":250,"totalGoalsLeft":250} } }
            """);
        Fresh.Play("press Strike Turbo\nuntil Show me\nwait 1\npress Show me\nwait 1\npress Play\nuntil pause\nwait 3");
        Trial.Score(5);
        InPlay.Match.StartNewMatch();
        Trial.Score(20);
        // Empties the purse, so that going on with the run is possible only by way of the shop.
        CommodityService.DebitHC(Diamonds, "Test");
        // Put off to the next update, so the run is lost while the script below is already waiting
        // for the question.
        TimerService.Get()!.ExecuteOnNextUpdate(static () => Trial.Kick(good: false));
        Fresh.Play("until Keep playing?\nwait 2\npress Diamonds\nwait 0.5\npress Go to the shop\nuntil €1.99\nwait 0.5\npress upgrade\n"
            + "until btnPlusCoach\nwait 1\nkey Escape\nuntil Settings\nwait 1\npress Shop\nwait 0.5\npress €1.99\n"
            + "until 125 diamonds are yours.\nwait 2\npress OK\nuntil Settings\nwait 1");
        // The full 125 are left, so the lost run, which the player had turned away from, has not
        // taken its price from the later purchase.
        Assert.Equal(125, Diamonds);
    });

    [Fact]
    public void An_offer_that_comes_by_itself_is_not_bought_by_the_key_that_plays() => Fresh.Run(static () =>
    {
        int asked = 0;
        Start(new() { Customer = (_, _) => asked++ });
        SpecialOfferScreen.LoadAndShow(MenuScreen.instance);
        Fresh.Play("wait 0.3");
        var buy = SpecialOfferScreen.instance!.Node.FindDeep("btnBuy")!.Need<Button>().Center;
        // Click and key both come while the offer has only just appeared, as from someone who is
        // still playing, and must not reach the store.
        UIFixture.Click(buy.X, buy.Y);
        Fresh.Play("key Space\nwait 2\nkey Space\nwait 1");
        Assert.Equal((0, false), (asked, SpecialOfferScreen.IsActive()));
    });

    [Fact]
    public void The_shop_waits_for_a_store_that_is_away() => Fresh.Run(static () =>
    {
        var store = new TestStore { IsAway = true };
        Start(store);
        Fresh.Play("press Shop\nwait 2\nsee The store cannot be reached");
        store.IsAway = false;
        // Nothing is pressed here: the open shop has to ask the store again by itself and replace
        // its message with the prices.
        Fresh.Play("wait 62\nsee €4.99");
        Assert.DoesNotContain(UIShop.instance!.Node.GetAllBelow<Label>(), static l => l.Text.Contains("cannot"));
    });

    [Fact]
    public void Who_has_emptied_a_mine_by_keys_goes_on_with_the_other_and_then_leaves() => Fresh.Run(static () =>
    {
        Start(new());
        PlayerProgressService.Get()!.ProgressFromString("""
            {"Commodities":{"Diamonds":20,"Lives":5},"CountrySelCSV":"FI,Finland,Finland",
            "Stats":{"VuvodidOzavudUrovo":{"totalKicksLeft":250,"totalGoalsLeft":250} } }
            """);
        Fresh.Play("press Shop\nwait 1\npress info\nwait 0.5\nsee Holds 12 and digs up 12 a day\npress OK\nwait 0.5\n"
            + "press Collect\nwait 2\nkey Enter\nwait 2");
        // The diamond mine holds 12, which makes 32 out of 20. One mine is emptied by the press on
        // Collect, the other by Enter alone.
        Assert.Equal((105, 32), (CommodityService.GetSC1Balance(), Diamonds));
        // With both mines empty, the same key now leaves the shop.
        Fresh.Play("key Enter\nuntil Settings");
    });

    [Fact]
    public void The_open_shop_takes_no_memory_between_its_seconds() => Fresh.Run(static () =>
    {
        Start(new());
        // A running offer is part of the open shop here, so showing it must not allocate either.
        IAPPackService.Get()!.ActivatePercentExtraOffer(25, 3600);
        Fresh.Play("press Shop\nwait 3");
        Assert.Equal(0, Fresh.Allocated(static () => Fresh.Steps(20)));
    });

    [Fact]
    public void A_pack_can_be_the_best_value_and_on_offer_and_the_offer_shows_itself_once_a_day() => Fresh.Run(static () =>
    {
        Start(new() { Customer = static (_, answer) => answer(StoreOutcome.Paid) });
        TimerService.Get()!.m_TotalUpdateTimeAllSessions = 3600;
        IAPPackService.Get()!.ActivatePercentExtraOffer(25, 3600);
        // The €4.99 pack has 375 diamonds, and a quarter more is 468.75, cut to 468. The offer
        // comes up after the first visit to the shop; after the second, Escape leads straight to
        // the menu and the offer has to be opened by its button.
        Fresh.Play("press Shop\nwait 0.5\nsee 40% off\nsee Best value\nsee 25% more diamonds\nkey Escape\n"
            + "until Special offer\nwait 0.5\nsee 468\nkey Escape\nuntil Settings\nwait 1\npress Shop\nwait 0.5\nkey Escape\n"
            + "until Settings\nwait 1\npress Special offer\nwait 0.5\npress €2.99\nuntil 468 diamonds are yours.\nwait 2\npress OK\n"
            + "until Settings\nwait 1");
        Assert.Equal(488, Diamonds);
        // The purchase uses the offer up, although its 3600 have not run out.
        Assert.Null(SpecialOfferService.GetOffer());
    });
}
