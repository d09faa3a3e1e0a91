/*
 * Checks the rewards for hearing a coach's card or an advert to its end, in a lost run, a lost
 * match, the shop and the menus. EntersRun chooses where adverts come from and enters play, Loses
 * brings a run to the question how to go on, and the scripts then press the offer and HearIt.
 * Around that the tests compare purse, stamina or score. HouseAds serves the coach's cards, while
 * TestAdverts lets a test decide when an advert fails or closes. The tests share static game
 * state, so each runs inside Fresh.Run.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>A word from the coach: heard to its end it gives what its button promised, once.</summary>
public class TipsTests
{
    /// <summary>
    /// The card counts as heard only after a while: with a wait of 4.6 GoOn brings the reward,
    /// after a wait of 1 closing brings nothing. The last wait lets the reward arrive before it is
    /// checked.
    /// </summary>
    internal const string HearIt = "until Close\nwait 4.6\npress GoOn\nwait 1";

    private static GMHSStatsBase Stats => StatsService.Get()!.GetCurrGMHSStats()!;
    private static (int Coins, int Diamonds) Purse => (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance());
    /// <summary>
    /// Run gives null when the script went through, so a true answer has also pressed the button.
    /// </summary>
    private static bool Offers(string button) => PlayScript.Run("press " + button) is null;

    private static void EntersRun(IAdverts? adverts = null)
    {
        // Set before play is entered; without an argument the coach's own cards are served.
        Platform.Adverts = adverts ?? new HouseAds();
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        Fresh.Steps(300);
        Trial.Score(9);
        InPlay.Match.StartNewMatch();
    }

    /// <summary>The run is over, and the question how to go on stands there.</summary>
    private static void Loses(int score)
    {
        // The player must be able to choose before the score is changed, and again after going on,
        // since only then can the kick be lost.
        UntilPlayerChooses();
        Trial.Score(score);
        // The next kick has the speed of that score.
        InPlay.Match.StaminaAddedContinueMatch();
        UntilPlayerChooses();
        // Leaves the kick to the timer's next update, so that it happens within a frame of the
        // game and not between two steps.
        TimerService.Get()!.ExecuteOnNextUpdate(static () => Trial.Kick(good: false));
        Fresh.Play("until Keep playing?\nwait 0.5");

        // The state alone is not enough: the panel must have faded in fully and no screen may
        // still be moving, or what comes next would be pressed too early.
        static void UntilPlayerChooses() => Fresh.StepUntil(static () => InPlay.Controller is GMContPenaltyBase c
            && c.GetState() == GMContPenaltyBase.State.CellSelect && Globals.pnlMain.Alpha == 1 && !BaseScreen.IsAnyScreenTweening(), 20);
    }

    /// <summary>The quick levels have dearer prices, but the coach says everything once.</summary>
    [Theory]
    [InlineData(11)]
    [InlineData(90)]
    public void A_lost_run_goes_on_once_for_a_tip_that_was_heard_out(int score) => Fresh.Run(() =>
    {
        EntersRun();
        Loses(score);
        // Taken after the loss and compared after the tip, to show that going on cost neither
        // coins nor diamonds.
        var purse = Purse;
        // Keys that are still tapped from play press nothing on the card, and who closes it early gets nothing.
        Fresh.Play("press Video");
        Fresh.StepUntil(static () => DialogService.Get().IsDialogActive(), 0.6);
        Fresh.Play("until Close\nkey Enter\nkey Space\nwait 1\nkey Enter\nsee Play on\nkey Escape\nwait 1");
        // Closing early leaves the run lost and the waiting sign gone, so the offer can be pressed
        // again.
        Assert.Equal((true, false), (Stats.IsGameOver, UtilExt.bActivityIndicatorActive));
        Fresh.Play("press Video\n" + HearIt);
        // The run goes on with the score it had when it was lost.
        Assert.Equal((score, false, purse), (Stats.GetCurrStat1(), Stats.IsGameOver, Purse));
        // The first misses after going on are forgiven.
        Loses(score + 4);
        // The second loss of the same run no longer has the offer.
        Assert.False(Offers("Video"));
    });

    [Theory]
    [InlineData("press GoOn", "press Close")]
    [InlineData("key Enter", "key Escape")]
    [InlineData("pad A", "pad B")]
    public void Mouse_keys_and_pad_each_hear_one_out_and_close_one_early(string takes, string leaves) => Fresh.Run(() =>
    {
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 3");
        UIShop.LoadAndShow(MenuScreen.instance, "Test");
        Fresh.Play("wait 1");
        int before = Purse.Diamonds;
        // Closed after 1 second by mouse, key or pad: the diamonds stay as they were, and the gift
        // is not used up, as the next press shows.
        Fresh.Play($"press Gift 0\nuntil Close\nwait 1\n{leaves}\nwait 1.5");
        Assert.Equal(before, Purse.Diamonds);
        Fresh.Play($"press Gift 0\nuntil Close\nwait 4.6\n{takes}\nwait 1.5");
        Assert.Equal(before + 3, Purse.Diamonds);
        // Once in 20 hours.
        Assert.False(Offers("Gift 0"));
        // 72,000 seconds, the full 20 hours, after which the gift must be there again.
        Time.Pass(20 * 3600);
        Fresh.Play("wait 2");
        Assert.True(Offers("Gift 0"));
    });

    [Fact]
    public void A_tip_in_the_menus_gives_what_its_button_says() => Fresh.Run(static () =>
    {
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 1");
        // Gives 20 diamonds to count from, and a coach at level 4 whose upgrade takes long enough
        // for 30 minutes to be taken off it.
        PlayerProgressService.Get()!.ProgressFromString("""
            {"Commodities":{"Diamonds":20,"Lives":1000},"ProgressIndices":{"XP":900},"Upgradables":{"HCCapacity":{"level":4} },
            "Stats":{"VuvodidOzavudUrovo":{"totalKicksLeft":20,"totalGoalsLeft":20} } }
            """);
        PlayerProgressService.Get()!.SetCountrySelection("BR,Brazil,Brazil");
        Fresh.Play("press Strike Turbo\nuntil Reward video\nwait 0.5\nsee +1");
        // What gives something is not guarded as a price is.
        Assert.False(BaseScreen.OnTop!.Node.FindDeep("Reward video")!.Need<Button>().Waits);
        Fresh.Play("press Reward video");
        // The ball that turns for whoever waits does not flash before the coach's card.
        for (; !DialogService.Get().IsDialogActive(); Fresh.Steps())
            Assert.Null(Scenes.FindComponent<LoadingIndicator>()?.Node.GetBelow<Sprite>());
        Fresh.Play(HearIt);
        // The 20 diamonds from the start and the +1 the button promised.
        Assert.Equal(21, Purse.Diamonds);

        var stamina = EnergyService.Get()!;
        // Leaves 100, so that there is room for the refill and the offer has a reason to appear.
        stamina.ConsumeEnergy(stamina.GetBalance() - 100, "Test");
        Fresh.Play("wait 0.5\npress Plus\nuntil Watch\nwait 1\nsee +7%");
        // Read right before the press, so that stamina growing back earlier does not count as
        // reward.
        int before = stamina.GetBalance();
        Fresh.Play("press Watch\n" + HearIt);
        // Seven percent of 700 and a bit, but not eight.
        Assert.InRange(stamina.GetBalance() - before, 49, 56);
        // The next press leads on, not to a price.
        Fresh.Play("wait 2\nkey Space\nwait 1");
        // The key has closed the refill screen, and still 21 diamonds show that it bought nothing.
        Assert.Equal((false, 21), (RefillStaminaScreen.IsActive(), Purse.Diamonds));

        var coach = UpgradesService.Get()!.GetUpradable("HCCapacity")!;
        Assert.True(coach.StartUpgrade());
        int left = coach.GetUpgadeTimeSecsLeft();
        Fresh.Play("press Back\nuntil Upgrades\nwait 0.5\npress Upgrades\nuntil btnPlusCoach\nwait 1\nsee -30 m\npress -30 m\n" + HearIt);
        // 30 minutes are 1800 seconds. The 20 seconds allowed are for the time that ran on while
        // the script played.
        Assert.Equal(left - 1800, coach.GetUpgadeTimeSecsLeft(), 20.0);
    });

    [Fact]
    public void No_card_comes_again_before_all_that_fit_were_heard_and_each_has_its_words() => Fresh.Run(static () =>
    {
        Platform.Adverts = new HouseAds();
        Player.ArrivesAndIsReady();
        Assert.True(HouseCards.All.Count >= 20);
        // A card without a condition gives null here, which is not false, so it counts as fitting.
        int fitting = HouseCards.All.Count(static c => c.Fits?.Invoke() != false);
        var heard = Enumerable.Range(0, 3 * fitting).Select(static _ => HouseCards.Next().Key).ToList();
        // Each third of the draws must have as many different keys as there are fitting cards, so
        // no card repeats within a round. With 20 cards the rounds are draws 0 to 19, 20 to 39 and
        // 40 to 59.
        foreach (int round in (int[])[0, 1, 2]) Assert.Equal(fitting, heard.Skip(round * fitting).Take(fitting).Distinct().Count());
        // Compares each draw with the one after it, which also covers the seam where one round
        // ends and the next begins.
        Assert.DoesNotContain(true, heard.Zip(heard.Skip(1), static (a, b) => a == b));
        // Cards that do not fit now are looked at too, since they may be drawn in another state of
        // the game.
        Assert.All(HouseCards.All, static c => Assert.True(BaseScreen.LocHas(c.Key) && BaseScreen.LocHas(c.Key + "Text"), c.Key));
    });

    [Fact]
    public void An_advert_that_always_fails_ends_in_a_word_about_it_within_15_seconds() => Fresh.Run(static () =>
    {
        // Each advert served reports its failure as soon as it is to be shown, so trying another
        // one does not help.
        EntersRun(new TestAdverts { Serves = static (_, _) => new TestAdvert { Viewer = static a => a.Tell(AdvertNews.Failed) } });
        Loses(11);
        Fresh.Play("press Video");
        Fresh.StepUntil(static () => DialogService.Get().IsDialogActive(), 16);
        Fresh.Play("wait 0.5\npress msgOK\nwait 1");
        // Nothing was heard, so the run stays lost; but the waiting sign is gone and the screen
        // takes touches, so another choice can be made.
        Assert.Equal((true, false, true), (Stats.IsGameOver, UtilExt.bActivityIndicatorActive, SaveMeScreen.instance!.IsTouchEnabled()));
    });

    [Theory]
    [InlineData(0)]
    [InlineData(80)]
    public void A_lost_match_is_saved_once_by_a_tip_also_with_an_empty_purse(int wins) => Fresh.Run(() =>
    {
        Platform.Adverts = new HouseAds();
        KickTests.Enter(GameMode.PenaltyShootoutTurbo, SubGameMode.PenaltyShootout03);
        for (int i = 0; i < wins; i++) StatsService.Get()!.GetCurrMatchStats()!.tStats.ladder.OnWon();
        // Pays away exactly what is there, so the offers below can only work if they cost nothing.
        CommodityService.Pay(Purse.Coins, Purse.Diamonds, "Test");
        LosesMatch();
        // A player who has not won yet is led on.
        Assert.Equal(wins > 0, Needs("Take it back").FirstFocus);
        // The tip is reached in two presses: first the offer to take the loss back, then Video as
        // the way to pay for it.
        Fresh.Play("press Take it back\nwait 1");
        Assert.True(Needs("Video").FirstFocus);
        Fresh.Play("press Video\n" + HearIt);
        LosesMatch();
        // Lost again after being saved once: now the button no longer has the first focus, however
        // many wins there are.
        Assert.False(Needs("Take it back").FirstFocus);
        Assert.Equal((0, 0), Purse);

        static Button Needs(string name) => BaseScreen.OnTop!.Node.FindDeep(name)!.Need<Button>();

        // Kicks badly whenever it is the player's turn and gives the game 360 steps in between.
        // Twelve rounds are the limit; if the match is not lost by then, the script after the loop
        // fails.
        static void LosesMatch()
        {
            for (int i = 0; i < 12 && BaseScreen.OnTop is not MatchResultScreen; i++)
            {
                if (InPlay.Controller is GMContPenaltyBase { } c && c.GetState() == GMContPenaltyBase.State.CellSelect)
                    TimerService.Get()!.ExecuteOnNextUpdate(static () => Trial.Kick(good: false));
                Fresh.Steps(360);
            }
            Fresh.Play("until You lost\nwait 0.5");
        }
    });

    [Fact]
    public void The_game_goes_on_when_what_came_between_two_screens_is_closed_and_not_before() => Fresh.Run(static () =>
    {
        // Holds the advert once it is shown, so that it stays open until the test closes it.
        TestAdvert? open = null;
        EntersRun(new TestAdverts { Serves = (_, _) => new TestAdvert { Viewer = a => open = a } });
        Player.GetsSettings("""
            {"AdsService": {"InterstitialEnabled": true, "FirstInterstitialInSecs": 0, "AdmobInterstitialActivation": {"MinRequirement": 0}}}
            """);
        Fresh.Play("until pause\nwait 1\npress pause\nwait 1\npress Menu\nwait 12");
        // Even after 12 seconds the pause screen is still there: the way to the menu waits for the
        // advert.
        Assert.Equal((true, true), (open?.IsShowing, PauseScreen.instance!.Node.ActiveInTree));
        Assert.Equal("PauseToMenu", TestAdvert.Placements[^1]);
        // Only this news lets the game go on; the change to the menu and the count of 1 below
        // follow from it.
        open!.Tell(AdvertNews.Seen, AdvertNews.Closed);
        Fresh.Steps(120);
        Assert.Equal((false, false, 1), (PauseScreen.instance!.Node.ActiveInTree, UtilExt.bActivityIndicatorActive,
            PlayerProgressService.Get()!.totalInterstitials));
        // The next one has to wait.
        Assert.True(AdsService.IsAdmobInterstitialCoolingDown());
    });

    [Fact]
    public void Who_has_just_heard_a_tip_gets_no_card_unasked() => Fresh.Run(static () =>
    {
        EntersRun();
        PlayerProgressService.Get()!.SetCountrySelection("BR,Brazil,Brazil");
        Loses(11);
        // The same settings that bring an advert on this way in the test before, so it stays away
        // here because of the tip and not because adverts are off.
        Player.GetsSettings("""
            {"AdsService": {"InterstitialEnabled": true, "FirstInterstitialInSecs": 0, "AdmobInterstitialActivation": {"MinRequirement": 0}}}
            """);
        // Leads from the heard tip through pause to the menu. A card in between would cover the
        // menu, and the script would not get to Back and Strike.
        Fresh.Play($"press Video\n{HearIt}\nuntil pause\nwait 1\npress pause\nwait 1\npress Menu\nuntil Back\nwait 2\nsee Strike");
    });
}
