using DuridaRuvir;

namespace Tests;

/// <summary>Nobody pays for what he did not mean to buy.</summary>
public class UnaskedTests
{
    private static (int Coins, int Diamonds) Purse => (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance());

    private static void Has(int coins, int diamonds)
    {
        CommodityService.DebitSC1(Purse.Coins, "Test");
        CommodityService.DebitHC(Purse.Diamonds, "Test");
        CommodityService.CreditSC1(coins, "Test", true);
        CommodityService.CreditHC(diamonds, "Test");
    }

    private static void UntilOver(int coins, int diamonds)
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        Fresh.StepUntil(static () => ((GMContPenaltyBase)InPlay.Controller).GetState() == GMContPenaltyBase.State.CellSelect, 10);
        PlayerProgressService.Get()!.SetCountrySelection("BR,Brazil,Brazil");
        Trial.Score(5);
        InPlay.Match.StartNewMatch();
        Trial.Score(20);
        Has(coins, diamonds);
        TimerService.Get()!.ExecuteOnNextUpdate(static () => Trial.Kick(good: false));
        Fresh.Play("until Keep playing?");
    }

    private static void Tap(Key key, Vector2 place = default)
    {
        foreach (var kind in (InputKind[])[InputKind.Down, InputKind.Up])
        {
            Input.Push(new InputEvent(kind, key, Screen.ToPixels(place), Time.RealTime));
            Fresh.Steps(2);
        }
    }

    /// <summary>Who skipped the scene before taps on, at whatever pace; who waits a second and a half means it.</summary>
    [Theory]
    [InlineData(Key.Space)]
    [InlineData(Key.PadA)]
    [InlineData(Key.MouseLeft)]
    public void Taps_that_go_on_after_a_miss_buy_nothing(Key key) => Fresh.Run(() =>
    {
        UntilOver(900, 50);
        var offer = SaveMeScreen.instance!.Node.FindDeep("Diamonds")!.Need<Button>();
        Input.Push(new InputEvent(InputKind.Move, Key.None, Screen.ToPixels(offer.Center), Time.RealTime));
        for (int i = 0; i < 14; i++)
        {
            Tap(key, offer.Center);
            Fresh.Steps(16 + 5 * i);
        }
        Assert.Equal((true, 900, 50), (SaveMeScreen.IsActive(), Purse.Coins, Purse.Diamonds));
        if (key == Key.MouseLeft)
        {
            // What a question has covered is on show anew.
            Fresh.Play("press Restart\nwait 1.5\nkey Escape\nwait 0.5");
            Tap(key, offer.Center);
            Assert.Equal((true, 900, 50), (SaveMeScreen.IsActive(), Purse.Coins, Purse.Diamonds));
        }
        Fresh.Steps(92);
        Tap(key, offer.Center);
        Assert.Equal((900, 48), Purse);
    });

    [Theory]
    [InlineData(12)]
    [InlineData(25)]
    public void With_an_empty_purse_hasty_presses_after_a_miss_end_no_run(int framesBetween) => Fresh.Run(() =>
    {
        UntilOver(0, 0);
        for (int frames = 0; frames < 200; frames += framesBetween)
        {
            Tap(Key.Enter);
            Fresh.Steps(framesBetween - 4);
        }
        var run = StatsService.Get()!.GetCurrGMHSStats()!;
        Assert.Equal((20, true), (run.GetCurrStat1(), run.IsGameOver));
    });

    [Fact]
    public void A_double_click_on_coins_that_are_missing_leaves_the_question_open() => Fresh.Run(static () =>
    {
        UntilOver(10, 50);
        Fresh.Steps(120);
        var offer = SaveMeScreen.instance!.Node.FindDeep("Coins")!.Need<Button>();
        Input.Push(new InputEvent(InputKind.Move, Key.None, Screen.ToPixels(offer.Center), Time.RealTime));
        var place = offer.Center;
        for (int i = 0; i < 6; i++)
        {
            Tap(Key.MouseLeft, place);
            Tap(Key.Enter);
            Fresh.Steps(5);
        }
        Fresh.Play("wait 0.5\nsee Not enough coins");
        Assert.Equal((10, 50), Purse);
    });

    /// <summary>Yellow, and under the keys, is the first thing that can be paid; with an empty purse the way to the next run.</summary>
    [Theory]
    [InlineData(900, 50, "Diamonds")]
    [InlineData(900, 0, "Coins")]
    [InlineData(10, 0, "Restart")]
    public void The_yellow_button_is_one_that_can_be_had(int coins, int diamonds, string name) => Fresh.Run(() =>
    {
        UntilOver(coins, diamonds);
        Fresh.Steps(30);
        UIFixture.Press(Key.Left); // shows where the keys stand
        var all = SaveMeScreen.instance!.Node.GetAllBelow<ButtonFace>();
        Assert.Equal([name], all.Where(static f => f.Kind == ButtonKind.Sun).Select(static f => f.Node.Name));
        Assert.Equal([name], all.Where(static f => f.Node.Need<Button>().HasFocus).Select(static f => f.Node.Name));
    });

    [Fact]
    public void No_press_on_the_way_to_an_offer_pays_for_it()
    {
        var data = Fresh.Folder();
        Fresh.Run(static () =>
        {
            UntilOver(900, 20);
            Player.Saves();
        }, data);
        Fresh.Run(static () =>
        {
            Scenes.Load("Splash");
            Fresh.Play("until Settings\nwait 0.5\npress Strike Turbo\nuntil Back\nwait 0.5\npress Play");
            var place = new Vector2(-500, 60);
            for (int i = 0; i < 60; i++)
            {
                if (SaveMeScreen.IsActive()) place = SaveMeScreen.instance!.Node.FindDeep("Diamonds")!.Need<Button>().Center;
                foreach (var key in (Key[])[Key.MouseLeft, Key.Space, Key.Enter, Key.PadA]) Tap(key, place);
            }
            Fresh.Steps(30);
            Assert.Equal((true, 20), (SaveMeScreen.IsActive(), Purse.Diamonds));
            Fresh.TakeErrors();
        }, data);
    }

    [Fact]
    public void A_purchase_given_up_is_not_made_by_a_later_visit_to_the_shop() => Fresh.Run(static () =>
    {
        UntilOver(10, 50);
        // Missing coins are paid in diamonds: done with.
        Fresh.Play("wait 1\npress Coins\nwait 1\npress Pay with\nwait 1");
        Assert.False(SaveMeScreen.IsActive());
        Assert.Null(UIShop.callbackOnClosed);
    });

    [Fact]
    public void A_hand_that_presses_at_random_pays_for_nothing_it_has_not_seen() => Fresh.Run(static () =>
    {
        UntilOver(900, 300);
        var hand = new RestlessHand(3);
        for (int i = 0; i < 60 * 60; i++) hand.Frame();
        Assert.Empty(hand.Unseen);
        Assert.True(hand.Payments > 0);
        Fresh.TakeErrors();
    });
}
