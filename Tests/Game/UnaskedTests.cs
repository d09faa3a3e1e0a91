/*
 * Brings a player before an offer with a known purse, presses keys, pad or mouse at a set pace,
 * and compares the purse afterwards. UntilOver is the common way there: it plays a run up to a
 * miss, so that SaveMeScreen asks whether to keep playing. Tap and the scripts of Fresh.Play then
 * do the pressing, and the waits between presses are what is tested. Several tests check both
 * sides, that hasty presses cost nothing and that a later, deliberate one pays. Times are counted
 * in frames, 60 to the second.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Nobody pays for what he did not mean to buy.</summary>
public class UnaskedTests
{
    private static (int Coins, int Diamonds) Purse => (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance());

    /// <summary>
    /// Empties the purse before filling it, so the amounts are exact whatever the player had or the
    /// match has paid.
    /// </summary>
    private static void Has(int coins, int diamonds)
    {
        CommodityService.DebitSC1(Purse.Coins, "Test");
        CommodityService.DebitHC(Purse.Diamonds, "Test");
        CommodityService.CreditSC1(coins, "Test", true);
        CommodityService.CreditHC(diamonds, "Test");
    }

    /// <summary>
    /// The order matters: a run of 5 is over before the one that counts, and the purse is set after
    /// the scoring, so that nothing earned on the way changes it. The miss is left to the next
    /// update, so it happens within the game's own frame and not between two of them.
    /// </summary>
    private static void UntilOver(int coins, int diamonds, int score = 20)
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        Fresh.StepUntil(static () => ((GMContPenaltyBase)InPlay.Controller).GetState() == GMContPenaltyBase.State.CellSelect, 10);
        PlayerProgressService.Get()!.SetCountrySelection("BR,Brazil,Brazil");
        Trial.Score(5);
        InPlay.Match.StartNewMatch();
        Trial.Score(score);
        Has(coins, diamonds);
        TimerService.Get()!.ExecuteOnNextUpdate(static () => Trial.Kick(good: false));
        Fresh.Play("until Keep playing?");
    }

    /// <summary>
    /// Takes 4 frames, 2 with the key down and 2 after it is up. Loops that keep a pace take these
    /// 4 off their own wait. The place is counted from the middle of the screen, unlike the numbers
    /// in the scripts.
    /// </summary>
    internal static void Tap(Key key, Vector2 place = default)
    {
        foreach (var kind in (InputKind[])[InputKind.Down, InputKind.Up])
        {
            Input.Push(new InputEvent(kind, key, Screen.ToPixels(place), Time.RealTime));
            Fresh.Steps(2);
        }
    }

    /// <summary>
    /// Who skipped the scene before taps on, at whatever pace; who waits a second and a half means it. The offer comes to where the hand
    /// is, or just beside it.
    /// </summary>
    [Theory]
    [InlineData(Key.Space, 166)]
    [InlineData(Key.PadA, 166)]
    [InlineData(Key.MouseLeft, 166)]
    [InlineData(Key.MouseLeft, 36)]
    public void Taps_that_go_on_after_a_miss_buy_nothing(Key key, int x) => Fresh.Run(() =>
    {
        Fresh.Play($"move {x} 492");
        UntilOver(900, 50);
        var offer = SaveMeScreen.instance!.Node.FindDeep("Diamonds")!.Need<Button>();
        if (key != Key.MouseLeft) offer.TakeFocus();
        // From one press to the next it takes 4 + 16 + 5 * i frames: 20 at first and 85 at the
        // last, still short of the 90 that make a second and a half.
        for (int i = 0; i < 14; i++)
        {
            // It trembles, and moves on a little with each press.
            var hand = new Vector2(x - 640 + i % 2 * 9, 3 * i - 152);
            // The even presses have to lie on the button, or the test would prove nothing; the odd
            // ones may fall beside it.
            Assert.True(i % 2 == 0 || offer.Holds(hand));
            Tap(key, hand);
            Fresh.Steps(16 + 5 * i);
        }
        Assert.Equal((true, 900, 50), (SaveMeScreen.IsActive(), Purse.Coins, Purse.Diamonds));
        if (key == Key.MouseLeft)
        {
            // What a question has covered is on show anew.
            Fresh.Play("press Restart\nwait 1.5\nkey Escape\nwait 0.5");
            // Half a second after the question has gone is too soon again, though the offer had
            // been on show for long before it.
            Tap(key, offer.Center);
            Assert.Equal((true, 900, 50), (SaveMeScreen.IsActive(), Purse.Coins, Purse.Diamonds));
        }
        // 92 frames without a press are just over the 90 of a second and a half, so the next one
        // counts and pays 2 diamonds.
        Fresh.Steps(92);
        Tap(key, offer.Center);
        Assert.Equal((900, 48), Purse);
    });

    /// <summary>Three presses, a second apart: the first comes too soon.</summary>
    [Theory]
    [InlineData("move 166 492", "tap 166 492")]
    [InlineData("pad Left\npad Up", "pad A")]
    [InlineData("key Left\nkey Up", "key Enter")]
    [InlineData("key Left\nkey Tab\nkey Tab", "key Enter")]
    public void Who_goes_to_a_price_is_heard_though_he_presses_on(string there, string press) => Fresh.Run(() =>
    {
        UntilOver(900, 50);
        Fresh.Play($"wait 0.3\n{there}\n{press}\nwait 0.5");
        Assert.Equal((true, 900, 50), (SaveMeScreen.IsActive(), Purse.Coins, Purse.Diamonds));
        // The same button and the same press as before: only the time since going there has
        // changed, and 50 - 2 = 48 diamonds are left.
        Fresh.Play($"wait 0.5\n{press}\nwait 1\n{press}\nwait 0.5");
        Assert.Equal((false, 900, 48), (SaveMeScreen.IsActive(), Purse.Coins, Purse.Diamonds));

        // The next miss brings a new offer to where the hand still is, and so does a look at another window.
        string thrice = $"{press}\nwait 1\n{press}\nwait 1\n{press}\nwait 0.5";
        Fresh.StepUntil(static () => InPlay.Hud.CanPause, 12);
        TimerService.Get()!.ExecuteOnNextUpdate(static () => Trial.Kick(good: false));
        Fresh.Play($"until Keep playing?\n{thrice}");
        Assert.Equal((true, 900, 48), (SaveMeScreen.IsActive(), Purse.Coins, Purse.Diamonds));
        Fresh.Play(there);
        // Going there before the look away does not count any more: the same three presses now
        // leave the 48 diamonds alone.
        World.LookAway();
        Fresh.Play(thrice);
        Assert.Equal((true, 900, 48), (SaveMeScreen.IsActive(), Purse.Coins, Purse.Diamonds));
    });

    /// <summary>Who has just chosen it has not seen its price: he pays a moment later.</summary>
    [Theory]
    [InlineData("tap 130 440", "tap 310 628")]
    [InlineData("key Left\nkey Left\nkey Enter\nkey Down", "key Enter")]
    [InlineData("key Left\nkey Left\nkey Space\nrepeat 7\nkey Tab\nend", "key Space")]
    [InlineData("pad Left\npad Left\npad A\npad Down", "pad A")]
    public void Another_head_start_is_another_offer(string there, string press) => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        Trial.Score(60);
        InPlay.Match.StartNewMatch();
        Has(0, 90);
        // The screen opens on a start with 50, and two seconds of looking at it do not count for
        // the one with 25. That one costs 20 diamonds, so 90 become 70 only with the later press;
        // with 0 coins there is no other way to pay.
        Fresh.Play("until Head start\nwait 1\npress Head start\nwait 2\nsee Begin with 50");
        Fresh.Play($"{there}\nsee Begin with 25\n{press}\nwait 0.5");
        Assert.Equal((0, 90), Purse);
        Fresh.Play($"wait 1\n{press}\nwait 0.5");
        Assert.Equal((0, 70), Purse);
    });

    /// <summary>The second press of a double click lies on the answer, and the price stands in the question.</summary>
    [Fact]
    public void A_yes_that_pays_counts_once_the_question_could_be_read() => Fresh.Run(static () =>
    {
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 1");
        PlayerProgressService.Get()!.ProgressFromString("""
            {"Commodities":{"Diamonds":50,"Lives":900},"ProgressIndices":{"XP":1},"Stats":{"VuvodidOzavudUrovo":{"totalKicksLeft":1} } }
            """);
        Fresh.Play("until Upgrades\npress Upgrades\nuntil btnPlusCoach\nwait 1\npress btnUpgrade\nwait 2\npress Right now");
        Fresh.Steps(20);
        var yes = DialogService.Get().GetMessageDialogGame()!.Node.FindDeep("msgYes")!.Need<Button>();
        // What is left after each click: still 50 after the one that comes 20 frames into the
        // question, and 50 - 6 = 44 after the next, 104 frames later.
        foreach (int diamonds in (int[])[50, 44])
        {
            Tap(Key.MouseLeft, yes.Center);
            Fresh.Steps(100);
            Assert.Equal((900, diamonds), Purse);
        }
    });

    [Theory]
    [InlineData(12)]
    [InlineData(25)]
    public void With_an_empty_purse_hasty_presses_after_a_miss_end_no_run_and_who_presses_on_is_heard(int framesBetween) => Fresh.Run(() =>
    {
        UntilOver(0, 0);
        var run = StatsService.Get()!.GetCurrGMHSStats()!;
        // Enter for 4 s leaves the lost run as it is, with its 20 goals. Another 10 s of it begin
        // the next run: the score is back at 0, and the 20 stay as the best.
        Press(4);
        Assert.Equal((20, true), (run.GetCurrStat1(), run.IsGameOver));
        Press(10);
        Assert.Equal((0, 20), (run.GetCurrStat1(), run.GetTopScore()));

        void Press(int seconds)
        {
            // Tap has used 4 of the frames already. With 12 between presses, 4 s make 240 / 12 =
            // 20 presses.
            for (int frames = 0; frames < seconds * 60; frames += framesBetween)
            {
                Tap(Key.Enter);
                Fresh.Steps(framesBetween - 4);
            }
        }
    });

    [Fact]
    public void A_double_click_on_coins_that_are_missing_leaves_the_question_open() => Fresh.Run(static () =>
    {
        UntilOver(10, 50);
        // 2 s are enough for the offer to be heard, so the first click does open the question. The
        // clicks and Enters after it then fall on that question and must not answer it.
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
        // Nor do the clicks that did not count leave the keys on the diamonds.
        Fresh.Play("wait 0.5\nsee Not enough coins\nwait 2\nkey Enter\nwait 0.5");
        Assert.Equal((10, 50), Purse);
    });

    /// <summary>Yellow is the first thing that can be paid, else the way to the next run. There the keys start in any case.</summary>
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
        // Comparing with a list of one name also rules out a second yellow button, and the next
        // line a second focus. In the last case 10 coins do not reach the price, so Restart is the
        // yellow one.
        Assert.Equal([name], all.Where(static f => f.Kind == ButtonKind.Sun).Select(static f => f.Node.Name));
        Assert.Equal(["Restart"], all.Where(static f => f.Node.Need<Button>().HasFocus).Select(static f => f.Node.Name));
    });

    /// <summary>Whoever knows only one key comes to the next run with it, at any pace, and pays for nothing on the way.</summary>
    [Theory]
    [InlineData(Key.Space, 0.2)]
    [InlineData(Key.Space, 1.2)]
    [InlineData(Key.PadA, 1.6)]
    [InlineData(Key.Space, 2.2)]
    [InlineData(Key.PadA, 3)]
    [InlineData(Key.Space, 4)]
    public void One_key_for_ever_leads_from_a_lost_run_to_the_next(Key key, double pace) => Fresh.Run(() =>
    {
        UntilOver(900, 50);
        var run = StatsService.Get()!.GetCurrGMHSStats()!;
        double start = Time.RealTime;
        // Ends when the number of games goes up, which is when the next run has begun. Tap and the
        // wait together make the pace: 0.2 s are 12 frames, 4 of them in Tap and 8 here.
        for (int games = run.GetTotalGames(); run.GetTotalGames() == games; Fresh.Steps((int)(pace * 60) - 4))
        {
            // Past 20 s the test fails with the name of the screen that holds the player up.
            Assert.True(Time.RealTime - start < 20, BaseScreen.OnTop?.screenName);
            Tap(key);
        }
        // Nothing is paid, and the lost run has kept its 20 goals as the best.
        Assert.Equal((900, 50, 20), (Purse.Coins, Purse.Diamonds, run.GetTopScore()));
    });

    [Theory]
    [InlineData(1.2)]
    [InlineData(1.6)]
    [InlineData(4)]
    public void One_key_for_ever_leads_past_an_undo_and_past_stamina(double pace) => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.PenaltyShootoutTurbo, SubGameMode.PenaltyShootout03);
        Has(900, 500);
        // Leaves no stamina at all for the screens that offer to refill it.
        EnergyService.Get()!.ConsumeEnergy(EnergyService.Get()!.GetBalance(), "Test");
        foreach (var open in (Action[])[static () => UndoDeliveryScreen.LoadAndShow(GameScreen.instance),
            static () => RefillStaminaScreen.LoadAndShow(GameScreen.instance),
            static () => OutOfStaminaScreen.LoadAndShow(GameScreen.instance)])
        {
            open();
            Fresh.StepUntil(static () => BaseScreen.OnTop is not GameScreen, 2);
            var offer = BaseScreen.OnTop;
            // Goes on until another screen is on top, for 8 s at the most. The purse is compared
            // after each of the three offers, so a payment is blamed on the right one.
            for (double start = Time.RealTime; BaseScreen.OnTop == offer; Fresh.Steps((int)(pace * 60) - 4))
            {
                Assert.True(Time.RealTime - start < 8, offer?.screenName);
                Tap(Key.Space);
            }
            Assert.Equal((900, 500), Purse);
        }
    });

    /// <summary>As one comes from play, and when one has looked at what there is.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_double_press_ends_no_run_that_could_go_on(bool hasTips, bool isNotAsked) => Fresh.Run(() =>
    {
        if (hasTips) Platform.Adverts = new HouseAds();
        // With this set no question stands between a press and the end of the run, so the screen
        // itself has to hold back the double press.
        if (isNotAsked) Prefs.SetText("SaveMeEndMessageDontShow", "true");
        UntilOver(900, 50, 60);
        var run = StatsService.Get()!.GetCurrGMHSStats()!;
        int games = run.GetTotalGames();
        foreach (int wait in (int[])[1, 180])
        {
            Fresh.Steps(wait);
            Tap(Key.Space);
            // 17 + 4 = 21 frames lie between the two presses, about a third of a second.
            Fresh.Steps(17);
            Tap(Key.Space);
            Fresh.Steps(60);
            // An unchanged number of games and a score of 60 show that the run can still go on,
            // not merely that nothing was paid.
            Assert.Equal((games, 60, 900, 50), (run.GetTotalGames(), run.GetCurrStat1(), Purse.Coins, Purse.Diamonds));
        }
    });

    [Theory]
    [InlineData("wait 2\nkey Space", "Restart")]
    [InlineData("press Don't show this again\npress msgNo", "Menu")]
    public void After_a_no_the_next_press_does_not_ask_again(string no, string next) => Fresh.Run(() =>
    {
        UntilOver(900, 50);
        Fresh.Play($"press Quit run\nwait 0.5\n{no}\nwait 0.5\nkey LeftShift\nwait 0.1");
        // One button alone may have the focus: Restart after a plain no, Menu when the question
        // has been switched off as well.
        Assert.Equal([next],
            SaveMeScreen.instance!.Node.GetAllBelow<Button>().Where(static b => b.HasFocus).Select(static b => b.Node.Name));
    });

    /// <summary>A pointer that rests where the last run was begun taps on from play; one that goes there is heard at once.</summary>
    [Fact]
    public void Only_a_pointer_that_went_there_begins_anew_at_once() => Fresh.Run(static () =>
    {
        const string Restart = "tap 232 652\n";
        // Puts the pointer on the place before the run is played, where it then rests until the
        // miss.
        Fresh.Play(Restart);
        UntilOver(900, 50);
        Fresh.Play(Restart + Restart + "wait 0.2");
        Assert.False(DialogService.Get().IsDialogActive());
        // The same tap at the same place is heard within 0.3 s, because the pointer has been away
        // at 600 300 and come back.
        Fresh.Play("move 600 300\n" + Restart + "wait 0.3\nsee Quit this run?");
    });

    [Fact]
    public void No_press_on_the_way_to_an_offer_pays_for_it()
    {
        var data = Fresh.Folder();
        Fresh.Run(static () =>
        {
            // Saved with the lost run still open, so that the second start comes upon the offer by
            // way of the menu.
            UntilOver(900, 20);
            Player.Saves();
        }, data);
        Fresh.Run(static () =>
        {
            Scenes.Load("Splash");
            Fresh.Play("until Settings\nwait 0.5\npress Strike Turbo\nuntil Back\nwait 0.5\npress Play");
            var place = new Vector2(-500, 60);
            // Who presses on before it for 5 s is heard.
            for (int i = 0, seen = 0; i < 60 && seen < 14; i++)
            {
                if (SaveMeScreen.IsActive())
                    (place, seen) = (SaveMeScreen.instance!.Node.FindDeep("Diamonds")!.Need<Button>().Center, seen + 1);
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
        // A callback left here would be run when the shop is next closed, and could make the
        // purchase that was already settled in diamonds.
        Assert.Null(UIShop.callbackOnClosed);
    });

    [Fact]
    public void A_hand_that_presses_at_random_pays_for_nothing_it_has_not_seen() => Fresh.Run(static () =>
    {
        UntilOver(900, 300);
        var hand = new RestlessHand(3);
        // One minute of play, at 60 frames to the second.
        for (int i = 0; i < 60 * 60; i++) hand.Frame();
        Assert.Empty(hand.Unseen);
        // Without a single payment the empty list above would prove nothing.
        Assert.True(hand.Payments > 0);
        Fresh.TakeErrors();
    });
}
