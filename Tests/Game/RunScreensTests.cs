/*
 * Drives whole matches by scripted input and checks which page follows, what the statistics hold
 * and what the purse has lost or gained. A test works inside Fresh.Run: it enters a mode, lets
 * UntilPlayerChooses bring the match to the point where a kick can be made, puts a score in with
 * Trial.Score, kicks, and then steps or plays a script until the expected page is there. FailsAt
 * joins these steps for the tests that begin at the offer to play on. Stats, Purse and Controller
 * read the running game anew at each use, so a value needed for a later comparison has to be
 * copied first.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>
/// What a run leads to: the pause, the offer to play on, the celebration, the milestones and the rest for tired players.
/// </summary>
public class RunScreensTests
{
    /// <summary>
    /// Follows the current mode. After a match has been left there is none, so tests that look back
    /// at a run ask GetGMHSStats for the mode by name instead.
    /// </summary>
    private static GMHSStatsBase Stats => StatsService.Get()!.GetCurrGMHSStats()!;
    /// <summary>
    /// Coins come first, diamonds second. The tuple holds plain numbers, so a copy kept before a
    /// purchase stays as it was.
    /// </summary>
    private static (int Coins, int Diamonds) Purse => (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance());
    private static GMContPenaltyBase Controller => (GMContPenaltyBase)InPlay.Controller;

    /// <summary>
    /// Sets both balances exactly, whatever was earned before: the purse is emptied first, then
    /// credited. Without the debits, coins paid out during a match would falsify the sums that
    /// follow.
    /// </summary>
    private static void Has(int coins, int diamonds)
    {
        CommodityService.DebitSC1(Purse.Coins, "Test");
        CommodityService.DebitHC(Purse.Diamonds, "Test");
        CommodityService.CreditSC1(coins, "Test", true);
        CommodityService.CreditHC(diamonds, "Test");
    }

    /// <summary>In the middle of a frame, as in play.</summary>
    private static void Kick(bool good) => TimerService.Get()!.ExecuteOnNextUpdate(() => Trial.Kick(good));

    /// <summary>
    /// Steps to the next moment at which a kick can be made, and checks there that nothing of the
    /// page before is left behind. It is both the waiting and the check after nearly everything
    /// that should lead back to the match.
    /// </summary>
    private static void UntilPlayerChooses()
    {
        // The state alone is not enough: the choice can be open while the main panel is still
        // fading in or a page is still moving.
        Fresh.StepUntil(static () => Controller.GetState() == GMContPenaltyBase.State.CellSelect && Globals.pnlMain.Alpha == 1
            && !BaseScreen.IsAnyScreenTweening(), 20);
        // Time runs at full speed, the game screen is the one screen left, and the camera of the
        // HUD is on again. A page that closed without undoing its pause would show up here.
        Assert.Equal((1, 1, true), (Time.TimeScale, BaseScreen.GetTotalActiveScreens(),
            Globals.hudUICam is { Visible: true, Enabled: true }));
        // A failed kick hides the ball and its shadow, so their return is checked together with
        // both players.
        Assert.True(Globals.striker.Node.ActiveInTree && Globals.keeper.Node.ActiveInTree && InPlay.Ball.Node.ActiveInTree
            && InPlay.Ball.goBallShadow.ActiveInTree);
    }

    /// <summary>The first picture of a new kick: neither the page that led to it fades over it, nor a question.</summary>
    internal static void SeesTheKick()
    {
        // Compares the whole list of active screens, so one more screen is as wrong as a missing
        // one.
        Assert.Equal([GameScreen.instance!], BaseScreen.GetActive());
        // With no message dialog at all the expression is null, which also differs from true and
        // passes.
        Assert.NotEqual(true, DialogService.Get().GetMessageDialogGame()?.Node.ActiveInTree);
    }

    /// <summary>A second run, better than the first, is over.</summary>
    private static void FailsAt(int score, int best = 5)
    {
        // The first run of a mode ends in the celebration without an offer, so one with the score
        // `best` is put in before the run that matters. StartNewMatch closes it.
        Trial.Score(best);
        InPlay.Match.StartNewMatch();
        UntilPlayerChooses();
        Trial.Score(score);
        Kick(good: false);
        // Returns with the offer open and the run lost, which is where the callers begin to press
        // buttons.
        Fresh.Play("until Keep playing?\nwait 0.5");
        Assert.False(InPlay.Ball.Node.ActiveInTree || InPlay.Ball.goBallShadow.ActiveInTree);
    }

    /// <summary>
    /// Three ways to hurry through the celebration are tried: Next and then Escape, Next and then
    /// Continue, and waiting until Enter is enough. Each has to end at the first picture of a new
    /// kick.
    /// </summary>
    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo, "press Next\nkey Escape")]
    [InlineData(GameMode.PenaltySaveRelax, "press Next\npress Continue")]
    [InlineData(GameMode.PenaltySaveTurbo, "wait 2\nkey Enter")]
    public void The_first_run_of_all_ends_in_a_celebration_and_leads_to_the_next(GameMode gm, string on) => Fresh.Run(() =>
    {
        // The first of another mode too: then the page is there already.
        foreach (var mode in (GameMode[])[gm, GameMode.PenaltyStrikeRelax])
        {
            // Entered anew for the second mode, whose own statistics are still empty, so its first
            // run is celebrated as a first one too.
            KickTests.Enter(mode);
            UntilPlayerChooses();
            Trial.Score(12);
            Kick(good: false);
            Fresh.Play("until New high score\nwait 0.5\nsee 12\nsee Your first score. Now beat it.");
            Assert.False(InPlay.Ball.Node.ActiveInTree || InPlay.Ball.goBallShadow.ActiveInTree);
            Fresh.Play(on);
            SeesTheKick();
            // Whoever goes on pressing does not skip the look at the player by that.
            Fresh.Play("key Enter\nwait 0.3");
            // The sign that offers to skip is still up, so the Enter just before it did not end
            // the opening.
            Assert.True(Globals.tapToSkip.pnl.Node.ActiveInTree);
            UntilPlayerChooses();
            // The new run stands at 0, while the 12 of the finished one has become the best.
            Assert.Equal((0, 12, false), (Stats.GetCurrStat1(), Stats.GetTopScore(), Stats.IsGameOver));
        }
    });

    /// <summary>
    /// The celebration is interrupted in two ways, and the game is then opened again on what each
    /// of them left on disk. The record must be known already and its reward must not be paid
    /// twice.
    /// </summary>
    [Theory]
    [InlineData("Strike Turbo")]
    [InlineData("Save Relax")]
    public void A_record_whose_page_was_up_when_the_game_closed_is_not_celebrated_again(string mode)
    {
        // Both are filled inside the first run and read after it: the purse for comparison, and
        // the folder that KeptTests.Killed gives back.
        string data = Fresh.Folder(), killed = "";
        (int, int) purse = default;
        Fresh.Run(() =>
        {
            Plays("Play");
            PlayerProgressService.Get()!.SetCountrySelection("BR,Brazil,Brazil");
            Trial.Score(12);
            Kick(good: false);
            // The purse and the killed state are taken while the page is still up, before anything
            // has been pressed on it.
            Fresh.Play("until New high score\nwait 0.5");
            (purse, killed) = (Purse, KeptTests.Killed(data));
        }, data);
        // `data` is the folder after the first run came to its end, `killed` the state taken in
        // the middle of the page. Both have to give the same result.
        foreach (var left in (string[])[data, killed])
            Fresh.Run(() =>
            {
                Plays("Best score 12");
                // Two games: the one that scored 12 and the one just begun. An equal purse shows
                // that nothing was paid out for the record again.
                Assert.Equal((0, 12, 2, purse), (Stats.GetCurrStat1(), Stats.GetTopScore(), Stats.GetTotalGames(), Purse));
            }, left);

        // Goes the player's way from the splash scene through the page of the mode into a match.
        // `sees` is what that page must show: a plain Play at first, the best score later.
        void Plays(string sees)
        {
            Scenes.Load("Splash");
            Fresh.Play($"until Settings\nwait 0.5\npress {mode}\nuntil Back\nwait 0.5\nsee {sees}\npress Play\nuntil pause");
            // With TimingHint on, a new match can open with a hint page, which would stand in the
            // way of the first choice.
            UserSettings.TimingHint = UserSettings.SlowMo = false;
            UntilPlayerChooses();
        }
    }

    /// <summary>
    /// The lead shown is the new score less the old one: 25 - 12 gives +13, and 1002 - 998 gives
    /// +4, also where the number of digits changes.
    /// </summary>
    [Theory]
    [InlineData(12, 25, "+13")]
    [InlineData(998, 1002, "+4")]
    public void A_new_best_says_what_it_beat_and_its_paper_comes_to_rest(int old, int best, string ahead) => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        UntilPlayerChooses();
        // The score of the lost run comes first here and the earlier best second, so the run ends
        // at `best` after one that ended at `old`.
        FailsAt(best, old);
        // Restart gives up the lost run once Yes is pressed, and only then is the record
        // celebrated.
        Fresh.Play($"press Restart\nwait 0.5\npress Yes\nuntil New high score\nwait 0.5\nsee {old}\nsee {ahead}\nsee {best}");
        var screen = BaseScreen.Instance<NewHighScoreScreen>()!;
        var paper = screen.Node.GetAllBelow<Confetti>().Single();
        // The counterpart to the checks below: paper that had never moved would pass those as
        // well.
        Assert.True(MovesWithin(paper, 0.1));
        // Another window: what lay at the old one's edges would hang in the air.
        Fresh.Play("wait 5\nsize 900 1200\nwait 0.1");
        Assert.False(MovesWithin(paper, 1));
        Fresh.Play("size 1280 720\npress Continue");
        UntilPlayerChooses();

        // A best that is not below what is celebrated was not beaten.
        Trial.Score(old - 2);
        // Called directly, because a run this low would not be celebrated by itself. In the first
        // row it stands at 10 while the best is 25.
        NewHighScoreScreen.Celebrate("EndGame");
        Fresh.Play($"until New high score\nwait 0.8\nsee {old - 2}");
        // With nothing beaten, neither a lead such as +13 nor the line for a first score may be
        // shown.
        Assert.DoesNotContain(screen.Node.GetAllBelow<Label>(), static l => l.Text.StartsWith('+') || l.Text.StartsWith("Your first"));
        Fresh.Play("wait 9");
        Assert.False(MovesWithin(paper, 1));
    });

    /// <summary>
    /// Tells whether the widget was drawn anew in that time, by comparing its DrawVersion before
    /// and after. Asking lets the game run on for as many seconds.
    /// </summary>
    private static bool MovesWithin(Widget w, double seconds)
    {
        int version = w.DrawVersion;
        // The invariant culture keeps the point in 0.1; a machine set to a decimal comma would
        // write a different script.
        Fresh.Play($"wait {seconds.ToString(CultureInfo.InvariantCulture)}");
        return w.DrawVersion != version;
    }

    /// <summary>The second opening is skipped; until the choice both players wait like men who are alive.</summary>
    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo, "tap 640 300")]
    [InlineData(GameMode.PenaltySaveTurbo, "key Space")]
    [InlineData(GameMode.PenaltyStrikeRelax, "right click")]
    public void Every_run_opens_with_the_same_moving_view_and_nobody_in_it_freezes(GameMode gm, string skip) => Fresh.Run(() =>
    {
        KickTests.Enter(gm);
        // The mode decides whose camera shows the opening: the keeper's where the player saves,
        // the striker's otherwise.
        var view = (gm == GameMode.PenaltySaveTurbo ? Globals.gmhKeeping : Globals.gmhStriking).camIntro.Node;
        // Index 0 is the striker and 1 the keeper; the message in NobodyFreezes relies on this
        // order.
        var chests = new[] { Globals.striker.Node, Globals.keeper.Node }.Select(static n => n.FindDeep("spine")!).ToArray();
        var (begins, goesOn) = (Vector3.Zero, Vector3.Zero);
        // The rival is the one the player does not control, so in the saving mode it is the
        // striker.
        var rival = gm == GameMode.PenaltySaveTurbo ? Globals.striker.Node : Globals.keeper.Node;
        Color worn = default;
        // The first run sets the measure, the second is skipped, and the third shows that skipping
        // did not change the opening after it.
        for (int run = 1; run <= 3; run++)
        {
            if (run > 1) Fresh.Play("key Escape\nuntil Paused\nwait 0.5\npress Restart\nwait 0.5\npress Yes");
            Fresh.StepUntil(() => view.ActiveInTree, 2);
            // The view is sampled twice, after 5 steps and after 30, so that both its starting
            // point and its movement are compared with those of the first run.
            Fresh.Steps(5);
            var first = view.Position;
            Fresh.Steps(25);
            if (run == 1) (begins, goesOn) = (first, view.Position);
            Assert.True(Vector3.Distance(begins, first) < 0.1f && Vector3.Distance(goesOn, view.Position) < 0.1f,
                $"run {run} is seen from {first} and {view.Position}, the first one from {begins} and {goesOn}");
            // Skipping comes after both samples, so the second run has been compared before its
            // view is cut short.
            if (run == 2)
            {
                if (skip == "right click") UnaskedTests.Tap(Key.MouseRight);
                else Fresh.Play(skip);
                Fresh.Play("wait 0.05");
                Assert.False(view.ActiveInTree);
            }
            NobodyFreezes($"run {run}", 8);
            // Nor does another rival come with a restart.
            var shirt = rival.GetAllBelow<Renderer>().First().Material.GetColor("_Clr1");
            if (run == 1) worn = shirt;
            Assert.Equal(worn, shirt);
        }
        // Between the two samples the camera must have travelled; two identical still pictures
        // would pass the comparison above.
        Assert.True(Vector3.Distance(begins, goesOn) > 0.5f);
        // Before the next kick he was not looked at.
        Kick(good: true);
        // Waits for the point to count and the next kick to stand by, so that what follows watches
        // the second kick and not the end of the first.
        Fresh.StepUntil(static () => Stats.GetCurrStat1() == 1 && Controller.GetState() == GMContPenaltyBase.State.Standby);
        Fresh.Steps(10);
        NobodyFreezes("the second kick", 3);

        // Watches both chests in parts of 30 frames, half a second each by the message below, so 8
        // parts are 4 seconds. A player who stands still through one whole part fails, even if he
        // moved before and after.
        void NobodyFreezes(string when, int parts)
        {
            for (int part = 1; part <= parts; part++)
            {
                // The rotations at the start of the part are the measure. Comparing neighbouring
                // frames instead would make slow breathing look like no movement.
                var before = Array.ConvertAll(chests, static c => c.Rotation);
                float[] turned = [0, 0];
                for (int frame = 0; frame < 30; frame++)
                {
                    Fresh.Steps();
                    for (int i = 0; i < 2; i++)
                        turned[i] = MathF.Max(turned[i], 1 - MathF.Abs(Quaternion.Dot(before[i], chests[i].Rotation)));
                }
                // 1 - |dot| is 0 for equal rotations, and the absolute value is there because q
                // and -q are the same rotation. For small angles it is about the angle squared
                // over 8, so 1e-6 asks for roughly 0.16 degrees. Min makes the stiller of the two
                // decide.
                Assert.True(turned.Min() > 1e-6f, $"{when}, {part / 2f} s on: striker {turned[0]}, keeper {turned[1]}");
            }
        }
    });

    /// <summary>
    /// The page at the end of an over is asked for while the offer is open. It has to give way, and
    /// the offer must still be readable a second later.
    /// </summary>
    [Fact]
    public void Nothing_lies_over_the_offer_to_play_on() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        UntilPlayerChooses();
        FailsAt(12);
        EndOfOverScreen.LoadAndShow(GameScreen.instance);
        Fresh.Play("wait 1\nsee Keep playing?");
        Assert.False(EndOfOverScreen.IsActive());
    });

    /// <summary>
    /// The balances and the pause button must not be seen together, so the frames that show both
    /// are counted.
    /// </summary>
    [Fact]
    public void The_pause_button_waits_until_the_balances_have_gone() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        UntilPlayerChooses();
        var bar = CurrencyBar.Inst!;
        bar.Run(bar.corShow(-1, -1, -1));
        Fresh.Steps(20);
        bar.HideWhenDone();
        int together = 0;
        // HideWhenDone does not take the bar away at once, so the loop steps on until its camera
        // is off. The button is looked at in each of these frames.
        for (; bar.Node.Need<UICamera>().Visible; Fresh.Steps())
            if (InPlay.Hud.btnPause.Node.Need<Panel>().Alpha > 0) together++;
        Assert.Equal(0, together);
        Fresh.Steps(10);
        Assert.Equal(1, InPlay.Hud.btnPause.Node.Need<Panel>().Alpha);

        // A kick that begins in the middle of a pay-out takes them along.
        Trial.Score(9);
        Kick(good: true);
        Fresh.StepUntil(() => bar.IsShowing(), 10);
        // Goes on with the match while the bar is still showing; the bar then has to leave by
        // itself within the limit.
        InPlay.Match.StaminaAddedContinueMatch();
        Fresh.StepUntil(() => !bar.Node.Need<UICamera>().Visible, 3);
    });

    /// <summary>
    /// The second press follows Resume with no wait between them, as from an impatient player. It
    /// must not reach the match behind the page and be taken for the choice of a cell.
    /// </summary>
    [Fact]
    public void Who_presses_Resume_twice_does_not_kick() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        foreach (var second in new[] { "key Space", "tap 640 260" })
        {
            UntilPlayerChooses();
            Fresh.Play($"key Escape\nuntil Paused\nwait 0.5\npress Resume\n{second}");
            // A kick started by the second press would have left CellSelect within these 60 steps.
            Fresh.Steps(60);
            Assert.Equal(GMContPenaltyBase.State.CellSelect, Controller.GetState());
        }
    });

    /// <summary>
    /// The focus is lost twice: once during the choice, and once while the result of a kick is
    /// still open.
    /// </summary>
    [Fact]
    public void Who_looks_away_loses_nothing_and_finds_the_match_paused() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        UntilPlayerChooses();
        Trial.Score(7);
        LooksAway();
        Assert.Equal((GMContPenaltyBase.State.CellSelect, 7, 7), (Controller.GetState(), Stats.GetCurrStat1(), Stats.GetCurrStat2()));
        Fresh.Play("press Resume");

        // In the middle of a kick that counts: it is settled, and the next one waits.
        UntilPlayerChooses();
        Kick(good: true);
        // Looking away earlier would miss the case: the kick has to be under way with its result
        // not yet counted.
        Fresh.StepUntil(static () => InPlay.Match.IsDeliveryResultPending(), 5);
        LooksAway();
        // From 7 of 7 the good kick leads to 8 of 8, so it was counted exactly once in spite of
        // the interruption.
        Assert.Equal((8, 8), (Stats.GetCurrStat1(), Stats.GetCurrStat2()));
        Fresh.Play("press Resume");
        UntilPlayerChooses();

        // Takes the focus away, presses Space meanwhile, and gives the focus back. It returns with
        // the pause page open, which the caller has to close.
        static void LooksAway()
        {
            World.SetFocus(false);
            // Down and Up together are a whole key press, so no key stays held when the focus
            // returns.
            foreach (var kind in new[] { InputKind.Down, InputKind.Up })
                Input.Push(new InputEvent(kind, Key.Space, default, Time.RealTime));
            double time = Time.GameTime;
            Fresh.Steps(600);
            // Compared exactly, because game time must not advance at all in 600 steps without
            // focus.
            Assert.Equal(time, Time.GameTime);
            World.SetFocus(true);
            Fresh.Play("until Paused\nwait 0.5");
        }
    });

    /// <summary>What the player has is told by what is missing to the price.</summary>
    [Theory]
    [InlineData("Diamonds", 0, 0, "", true)]
    [InlineData("Diamonds", 0, -1, "press OK", false)]
    [InlineData("Coins", 0, 0, "", true)]
    [InlineData("Coins", 300, 0, "", true)]
    [InlineData("Coins", -7, 9, "press Pay with", true)]
    [InlineData("Coins", -7, 9, "press Close", false)]
    [InlineData("Coins", -7, -99, "press Pay with\nwait 0.5\npress OK\nwait 0.5\npress Close", false)]
    public void Playing_on_costs_its_price_or_nothing(string button, int moreCoins, int moreDiamonds, string then, bool playsOn) =>
        Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        UntilPlayerChooses();
        FailsAt(20);
        // Read after the run is lost and rounded with SpecialRound, so that they are the prices
        // this offer asks.
        int coins = Util.SpecialRound(Stats.GetContinueCoinsCost()), diamonds = Util.SpecialRound(Stats.GetContinueDiamondCost());
        // With 7 coins or fewer as the price, the rows with -7 would not leave exactly 7 missing.
        Assert.True(coins > 7 && diamonds > 0);
        // Max turns the row with -99 into a purse without diamonds, since a balance below zero
        // cannot be set by a credit.
        Has(coins + moreCoins, Math.Max(0, diamonds + moreDiamonds));
        var before = Purse;
        Fresh.Play($"press {button}\nwait 0.5\n{then}\nwait 0.5");
        Assert.Equal(!playsOn, SaveMeScreen.IsActive());
        if (!playsOn)
        {
            // A refusal or a closed dialog must leave the purse untouched and the run lost but
            // still on offer.
            Assert.Equal((before, true), (Purse, Stats.IsGameOver));
            return;
        }
        // Coins that are missing are paid in diamonds at the rate of UpgradesService; where none
        // are missing this is 0.
        int forMissing = moreCoins < 0 ? UpgradesService.Get()!.ConvetResourcesToDiamonds(0, 0, -moreCoins) : 0;
        // Paid in coins, the surplus remains: 300 too many leave 300, and 7 too few leave 0 and
        // take the diamonds for those 7. Paid in diamonds, the coins stay as they were.
        Assert.Equal(button == "Coins" ? (Math.Max(0, moreCoins), before.Diamonds - forMissing)
            : (before.Coins, before.Diamonds - diamonds), Purse);
        UntilPlayerChooses();
        Assert.Equal((20, false), (Stats.GetCurrStat1(), Stats.IsGameOver));
    });

    /// <summary>
    /// Escape means two things here: over a hint it closes just the hint, and at the offer it
    /// leaves the match without ending the run.
    /// </summary>
    [Fact]
    public void The_back_key_sends_a_hint_away_and_leaves_a_lost_run_waiting() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        UserSettings.TimingHint = true;
        InPlay.Match.StartNewMatch();
        Fresh.Play("until Nothing to lose yet\nwait 0.5\nkey Escape\nwait 0.6");
        // PlayScript.Run gives null when the script succeeds, so false in the first place means
        // that the hint is no longer to be seen. The second shows that the same key did not open
        // the pause as well.
        Assert.Equal((false, false, true),
            (PlayScript.Run("see Nothing to lose yet") is null, PauseScreen.IsActive(), InPlay.HudUICam.Enabled));
        UserSettings.TimingHint = false;
        UntilPlayerChooses();
        FailsAt(20);
        Fresh.Play("key Escape\nwait 1");
        var run = StatsService.Get()!.GetGMHSStats(GameMode.VuvodidOzavudUrovo)!;
        // No mode is current any more, yet the run still stands at 20 and is still lost, so it can
        // be offered again.
        Assert.Equal((GameMode.None, 20, true), (Globals.gameMode, run.GetCurrStat1(), run.IsGameOver));
    });

    /// <summary>
    /// The same rule is checked on two pages that sell for coins: the offer to play on and the one
    /// to take a kick back.
    /// </summary>
    [Fact]
    public void Missing_coins_are_on_offer_only_while_they_cost_no_more_than_diamonds_alone() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        UntilPlayerChooses();
        FailsAt(20);
        Offers(SaveMeScreen.instance!, static () => Stats.OnHSMatchContinueCoinsSpent());

        KickTests.Enter(GameMode.PenaltyShootoutTurbo, SubGameMode.PenaltyShootout03);
        UndoDeliveryScreen.LoadAndShow(GameScreen.instance);
        Fresh.Play("until Take it back?");
        Offers(UndoDeliveryScreen.instance!, static () => StatsService.Get()!.GetCurrMatchStats()!.OnUndoSCSpent());

        // `paysCoins` records one purchase for coins without taking any, which raises the price of
        // the next one on this page.
        static void Offers(BaseScreen screen, Action paysCoins)
        {
            // The order matters, for the purchases add up. With none, missing coins are on offer;
            // after four they would cost more than diamonds alone; with 9000 coins nothing is
            // missing, and the button is back although those four still count.
            foreach (var (coins, paid, offered) in (ReadOnlySpan<(int, int, bool)>)[(0, 0, true), (0, 4, false), (9000, 0, true)])
            {
                for (int i = 0; i < paid; i++) paysCoins();
                Has(coins, 500);
                screen.UpdateUI();
                // `coins` and `paid` are on both sides only so that a failure tells which row it
                // was.
                Assert.Equal((coins, paid, offered), (coins, paid, screen.Node.FindDeep("Coins")!.ActiveSelf));
            }
        }
    });

    /// <summary>
    /// Pressing the sign of a benefit asks for an explanation. It must neither take a price nor
    /// close the offer.
    /// </summary>
    [Fact]
    public void Whoever_asks_what_comes_with_a_continue_buys_nothing() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.PenaltyStrikeRelax);
        UntilPlayerChooses();
        // Adds a benefit that starts at 0 diamonds, so that the offer has a timing sign to press.
        // It has to be there before the run is lost and the page is shown.
        Modes.Current!.Setting("SaveMeScreen")["SpendBenefits"]
            .Add(Json.Parse("""{"diamonds":0,"BattingPowerupTiming":2,"BattingPowerupGaps":0}""")!);
        FailsAt(20);
        Has(0, 500);
        Fresh.Play("until Keep playing?\nwait 1.5\npress timing\nwait 0.5");
        Assert.Equal(((0, 500), true), (Purse, SaveMeScreen.IsActive()));
    });

    /// <summary>
    /// A purchase that was waiting for the shop is completed when the shop closes, at its proper
    /// price; one that was given up must not be.
    /// </summary>
    [Fact]
    public void Back_from_the_shop_the_price_is_taken_and_not_all_there_is() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.PenaltyStrikeRelax);
        UntilPlayerChooses();
        FailsAt(20);
        Has(1, 0);
        int price = Util.SpecialRound(Stats.GetContinueCoinsCost());
        Fresh.Play("press Coins\nwait 0.5\npress Pay with\nwait 0.5");
        // The player leaves for the shop, buys coins, and closes it.
        UIDialogNeedMoreDiamonds.instance!.Node.Send("OnBtnShop");
        // Stands for a purchase in the open shop: the purse goes from 1 to 901 coins.
        CommodityService.CreditSC1(900, "Shop", true);
        Fresh.Play("until Mines\nwait 0.5\nkey Escape");
        // Nothing is pressed after the shop is closed, so going on here shows that the waiting
        // purchase was carried out by itself.
        UntilPlayerChooses();
        Assert.Equal((901 - price, 0), Purse);

        // One who closes the dialogs instead has given the idea up: no later visit to the shop pays for it.
        Kick(good: false);
        Fresh.Play("until Keep playing?\nwait 0.5");
        Has(0, 0);
        Fresh.Play("press Coins\nwait 0.5\npress Close\nwait 0.5");
        // An action left here would be run when the shop is closed some other time, and would take
        // coins nobody wanted to spend.
        Assert.Null(UIShop.callbackOnClosed);
    });

    [Fact]
    public void Who_lacks_diamonds_buys_some_and_plays_on() => Fresh.Run(static () =>
    {
        // This customer pays at once, so the whole way through the shop can be played without a
        // real store.
        Platform.Store = new TestStore { Customer = static (_, answer) => answer(StoreOutcome.Paid) };
        KickTests.Enter(GameMode.PenaltyStrikeRelax);
        UntilPlayerChooses();
        FailsAt(20);
        // The shop can sell for money only when the biller is ready, so the test waits for that
        // before it goes there.
        Fresh.StepUntil(static () => IAPPackService.Get()!.IsBillerInitSuccessful());
        Has(0, 1);
        // Who comes back with nothing finds the offer where he left it.
        const string ToTheShop = "press Diamonds\nwait 0.5\npress Go to the shop\nuntil €1.99\nwait 0.5\n";
        // Goes to the shop twice: the first time Escape brings the offer back, the second time the
        // pack is bought.
        Fresh.Play($"wait 1.5\n{ToTheShop}key Escape\nuntil Keep playing?\nwait 2\n{ToTheShop}press €1.99\n"
            + "until 125 diamonds are yours.\nwait 1");
        // The 1 from before and the 125 of the pack; the price of playing on has not been taken
        // yet.
        Assert.Equal(126, Purse.Diamonds);
        Fresh.Play("press OK");
        UntilPlayerChooses();
        Assert.Equal((20, false), (Stats.GetCurrStat1(), Stats.IsGameOver));
        // Less than 126 shows that playing on was paid for, and at least 1 that not everything was
        // taken.
        Assert.InRange(Purse.Diamonds, 1, 125);
        Assert.Null(UIShop.callbackOnClosed);
    });

    /// <summary>
    /// Two runs of the game share one folder, as when a player closes it and comes back later. The
    /// lost run has to survive this and be celebrated only once it is given up.
    /// </summary>
    [Fact]
    public void A_run_left_at_the_offer_waits_for_the_player_and_ends_only_when_he_says_so()
    {
        var data = Fresh.Folder();
        Fresh.Run(static () =>
        {
            Scenes.Load("Splash");
            Fresh.Play("until Settings\nwait 0.5");
            UserSettings.TimingHint = UserSettings.SlowMo = false;
            PlayerProgressService.Get()!.SetCountrySelection("BR,Brazil,Brazil");
            Fresh.Play("press Strike Turbo\nuntil Back\nwait 0.5\npress Play\nuntil pause\nwait 3");
            UntilPlayerChooses();
            FailsAt(20);
            // The 20 is shown as the best already here, although its celebration is still to come.
            Fresh.Play("press Menu\nuntil Back\nwait 0.5\nsee Last run: 20\nsee Best score 20");
            Assert.Equal((GameMode.None, 1), (Globals.gameMode, BaseScreen.GetTotalActiveScreens()));
            Player.Saves();
            Fresh.TakeErrors();
        }, data);
        Fresh.Run(static () =>
        {
            Scenes.Load("Splash");
            // Play leads straight to the offer and not into a new match, because the lost run is
            // still open.
            Fresh.Play("until Settings\nwait 0.5\npress Strike Turbo\nuntil Back\nwait 0.5\npress Play\nuntil Keep playing?\nwait "
                + "3\nsee 20");
            Has(0, 50);
            // The run is asked about before it ends; a no changes nothing.
            Fresh.Play("press Quit run\nwait 0.5\nsee Quit this run?\npress No\nwait 0.5\npress Diamonds");
            SeesTheKick();
            UntilPlayerChooses();
            Assert.Equal(20, Stats.GetCurrStat1());
            Kick(good: false);
            // The run is lost a second time at 20 and now really given up, so the celebration put
            // off until then takes place.
            Fresh.Play("until Keep playing?\nwait 0.5\npress Quit run\nwait 0.5\npress Yes\nuntil New high score\nwait 0.5\nsee "
                + "20\npress Continue\nuntil Back\nwait 0.5");
            Assert.Equal((GameMode.None, 20),
                (Globals.gameMode, StatsService.Get()!.GetGMHSStats(GameMode.VuvodidOzavudUrovo)!.GetTopScore()));
            // The next run begins anew, and one that is no record leads straight on.
            Fresh.Play("press Play\nuntil pause\nwait 3");
            UntilPlayerChooses();
            Assert.Equal(0, Stats.GetCurrStat1());
            Trial.Score(8);
            Kick(good: false);
            // 8 is below the best of 20, so giving up leads to the next kick without a page in
            // between.
            Fresh.Play("until Keep playing?\nwait 0.5\npress Restart\nwait 0.5\npress Yes");
            SeesTheKick();
            UntilPlayerChooses();
            Assert.Equal((0, 20), (Stats.GetCurrStat1(), Stats.GetTopScore()));
            Fresh.TakeErrors();
        }, data);
    }

    /// <summary>
    /// Each kick is paused a little later than the one before, so that the pause meets many
    /// different moments. The kick must then end as it would have without one.
    /// </summary>
    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo)]
    [InlineData(GameMode.PenaltySaveTurbo)]
    public void A_pause_at_any_moment_of_a_kick_changes_nothing(GameMode gm) => Fresh.Run(() =>
    {
        KickTests.Enter(gm);
        bool sawPending = false;
        // The pause comes after 2 + 6 * at steps, from 2 up to 152. Even numbers are good kicks
        // and odd ones failures, so both kinds are met early and late.
        for (int at = 0; at < 26; at++)
        {
            UntilPlayerChooses();
            bool good = at % 2 == 0;
            // Totals over all runs are used, because the current ones begin again at 0 after each
            // failure.
            int kicks = Stats.GetTotalStat2(), points = Stats.GetTotalStat1();
            Kick(good);
            Fresh.Steps(2 + at * 6);
            // Once the kick has been counted or a fade is under way there is no moment left to
            // test, and the kick is just played to its end.
            if (Stats.GetTotalStat2() == kicks && !Globals.fadeEffect.IsFading())
            {
                InPlay.Hud.OnBtnPause();
                Fresh.StepUntil(static () => PauseScreen.IsActive() && !BaseScreen.IsAnyScreenTweening(), 2);
                // Taken when the page has come to rest; after 60 more steps the ball, the state
                // and the count must be the same.
                var (ball, state, pending) = (InPlay.Ball.Node.Position, Controller.GetState(), InPlay.Match.IsDeliveryResultPending());
                Fresh.Steps(60);
                Assert.Equal((ball, state, kicks), (InPlay.Ball.Node.Position, Controller.GetState(), Stats.GetTotalStat2()));
                var menu = PauseScreen.instance!.Node.FindDeep("Menu")!.Need<Button>();
                // While a result is pending the match cannot be left for the menu, which would let
                // a player escape a failure.
                Assert.Equal(!pending, menu.Interactable);
                sawPending |= pending;
                // The three ways to resume take turns, so each is tried at many different moments.
                Fresh.Play(at % 3 == 0 ? "key Escape" : at % 3 == 1 ? "key Enter" : "pad A");
            }
            Fresh.StepUntil(() => Stats.GetTotalStat2() > kicks, 10);
            Assert.Equal(good ? points + 1 : points, Stats.GetTotalStat1());
            bool over = Stats.IsGameOver;
            Fresh.StepUntil(static () => !Globals.cutsceneManager.IsActive(), 10);
            if (over)
            {
                // Which of the two pages comes depends on whether an offer is made for this run.
                // Either is hidden, and a new match clears the way for the next kick.
                Fresh.StepUntil(static () => SaveMeScreen.IsActive() || NewHighScoreScreen.IsActive(), 10);
                BaseScreen.Instance<SaveMeScreen>()?.Hide(false);
                BaseScreen.Instance<NewHighScoreScreen>()?.Hide(false);
                InPlay.Match.StartNewMatch();
            }
        }
        // Without at least one pause during a pending result, the locked Menu button would not
        // have been tested at all.
        Assert.True(sawPending);
    });

    /// <summary>
    /// Leaves energy for exactly three kicks, then buys some back in two steps and counts what each
    /// of them costs.
    /// </summary>
    [Fact]
    public void A_tired_player_drinks_and_goes_on() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        UntilPlayerChooses();
        var energy = EnergyService.Get()!;
        energy.ConsumeEnergy(energy.GetBalance() - 3, "Test");
        int capacity = energy.GetCapacity();
        for (int left = 2; left >= 0; left--)
        {
            Assert.False(OutOfStaminaScreen.IsActive());
            Kick(good: true);
            // After the third kick nothing is left, and the page for tired players comes instead
            // of the next choice.
            if (left > 0)
            {
                // Kick only queues the kick for the next update, so without these steps the choice
                // still open would be taken for the next one.
                Fresh.Steps(120);
                UntilPlayerChooses();
            }
        }
        Fresh.StepUntil(static () => OutOfStaminaScreen.IsActive() && !BaseScreen.IsAnyScreenTweening(), 10);
        Has(0, 90);
        // For one kick nobody goes back.
        energy.AddEnergy(1, "Test");
        // With a single unit the focus does not start on Continue; it is taken away again below,
        // so that the refill starts from 0.
        Assert.False(OutOfStaminaScreen.instance!.Node.FindDeep("Continue")!.Need<Button>().FirstFocus);
        energy.ConsumeEnergy(1, "Test");
        Fresh.Play("press Add 20%\nwait 0.5\nkey LeftShift\nwait 0.1");
        // Whole-number division rounds down. Since the balance was 0, the fifth that was bought is
        // all there is.
        Assert.Equal(capacity * 20 / 100, energy.GetBalance());
        int paid = 90 - Purse.Diamonds;
        // Pressing Enter once more goes on, and costs nothing.
        Assert.True(OutOfStaminaScreen.instance!.Node.FindDeep("Continue")!.Need<Button>().HasFocus);
        Fresh.Play("press Fill up\nwait 0.5");
        Assert.Equal(capacity, energy.GetBalance());
        // Filling up has to cost more than the fifth did, for 90 - paid is what was left after
        // that.
        Assert.True(paid > 0 && Purse.Diamonds < 90 - paid);
        Fresh.Play("press Continue");
        UntilPlayerChooses();

        // So little is missing that a fifth of it is nothing: that cannot be bought.
        energy.ConsumeEnergy(2, "Test");
        RefillStaminaScreen.LoadAndShow(GameScreen.instance);
        Fresh.StepUntil(static () => RefillStaminaScreen.IsActive() && !BaseScreen.IsAnyScreenTweening(), 3);
        // Of 2 missing units, 2 * 20 / 100 is 0 in whole numbers, so Add is locked while FillUp
        // still has something to sell.
        Assert.Equal((false, true), (Find("Add"), Find("FillUp")));

        static bool Find(string name) => RefillStaminaScreen.instance!.Node.FindDeep(name)!.Need<Button>().Interactable;
    });

    /// <summary>
    /// Playing on is paid for first, and only then does the lack of stamina matter. What was bought
    /// must not be lost over the second page.
    /// </summary>
    [Fact]
    public void Who_plays_on_with_no_stamina_left_is_offered_some() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        UntilPlayerChooses();
        FailsAt(20);
        Has(0, 50);
        EnergyService.Get()!.ConsumeEnergy(EnergyService.Get()!.GetBalance(), "Test");
        Fresh.Play("press Diamonds\nuntil Fill up\nwait 0.5");
        // The offer is gone, time stands still, and just the game screen and the page for stamina
        // are open.
        Assert.Equal((false, 0, 2), (SaveMeScreen.IsActive(), Time.TimeScale, BaseScreen.GetTotalActiveScreens()));
        Fresh.Play("press Fill up\nwait 0.5\npress Continue");
        UntilPlayerChooses();
        Assert.Equal(20, Stats.GetCurrStat1());
    });

    /// <summary>
    /// Follows the head start through its cases: paid with coins, asked for in coins again too
    /// soon, not yet open, opened by earlier runs, and dropped by a restart.
    /// </summary>
    [Fact]
    public void A_paid_head_start_puts_points_on_the_board_and_rests_its_coin_price() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.PenaltySaveTurbo);
        UntilPlayerChooses();
        Trial.Score(60);
        InPlay.Match.StartNewMatch();
        UntilPlayerChooses();
        Has(5000, 100);
        // The choice of 1000 is replaced by the one of 25 before paying, so only the last choice
        // may count.
        Fresh.Play("press Head start\nwait 1\npress chk1000\nwait 0.3\npress chk25\nwait 0.3\npress coin");
        CountsUp((0, 0), (25, 30));
        UntilPlayerChooses();
        // 30 kicks for 25 saves. Fifteen times the 60 coins of a milestone, or 20 diamonds.
        Assert.Equal((25, 30, 4100, 100), (Stats.GetCurrStat1(), Stats.GetCurrStat2(), Purse.Coins, Purse.Diamonds));

        InPlay.Match.StartNewMatch();
        UntilPlayerChooses();
        Trial.Score(4);
        // Coins are refused with a message this time, since they were used for the run before; the
        // same start is then paid with diamonds.
        Fresh.Play("press Head start\nwait 0.5\npress chk25\nwait 0.3\npress coin\nwait 0.5\npress msgOK\nwait 0.5\npress diamond");
        // The start is added to what was already scored: 4 + 25 saves and 4 + 30 kicks.
        CountsUp((4, 4), (29, 34));
        UntilPlayerChooses();
        // The coins are unchanged after the refusal, and the 20 diamonds are gone from the 100.
        Assert.Equal((29, 4100, 80), (Stats.GetCurrStat1(), Purse.Coins, Purse.Diamonds));

        // Two runs of a hundred open the start at a hundred, whatever other runs there were.
        foreach (int points in (int[])[100, 100])
        {
            InPlay.Match.StartNewMatch();
            UntilPlayerChooses();
            Fresh.Play("press Head start\nwait 0.5\npress chk100\nwait 0.3");
            // Run gives back a message when a script fails, so anything but null means that the
            // start at 100 could not be paid for yet.
            Assert.NotNull(PlayScript.Run("press diamond"));
            Fresh.Play("press Close\nwait 0.5");
            UntilPlayerChooses();
            Trial.Score(points);
        }
        InPlay.Match.StartNewMatch();
        UntilPlayerChooses();
        Fresh.Play("press Head start\nwait 0.5\npress chk100\nwait 0.3\npress diamond");
        UntilPlayerChooses();
        // 120 kicks for 100 saves is the same rate as 30 for 25. The purse goes from 80 to 20
        // diamonds.
        Assert.Equal((100, 120, 20), (Stats.GetCurrStat1(), Stats.GetCurrStat2(), Purse.Diamonds));

        // A run that is begun again before they are counted has none of them.
        InPlay.Match.StartNewMatch();
        UntilPlayerChooses();
        Trial.Score(4);
        Has(0, 100);
        Fresh.Play("press Head start\nwait 0.5\npress chk25\nwait 0.3\npress diamond\nuntil pause\npress pause\nuntil Restart\nwait 0.5\n"
            + "press Restart\nwait 0.5\npress Yes");
        CountsUp((0, 0), (0, 0));

        // What was bought is counted on the board, which never shows it before, nor falls.
        static void CountsUp((int Saves, int Kicks) from, (int Saves, int Kicks) to)
        {
            var hud = ((GMContPenaltyStrSavBase)Controller).hud;
            var shown = new List<(int, int)>();
            Fresh.StepUntil(() =>
            {
                shown.Add((int.Parse(hud.lblGoals.Text, CultureInfo.InvariantCulture),
                    int.Parse(hud.lblKicks.Text, CultureInfo.InvariantCulture)));
                return hud.CellShown >= 0;
            });
            Assert.Equal((from, to), (shown[0], shown[^1]));
            // Pairs are ordered by saves first and by kicks where the saves are equal, so a board
            // that fell back would differ from its sorted copy.
            Assert.Equal(shown.Order(), shown);
        }
    });

    /// <summary>
    /// The 25th point brings a page with as many balls as points, lying where the mode says they
    /// should: in the net for goals, in front of it for saves.
    /// </summary>
    [Theory]
    [InlineData(GameMode.PenaltyStrikeRelax, "goals")]
    [InlineData(GameMode.PenaltySaveTurbo, "saves")]
    public void Every_great_milestone_stops_the_run_for_a_moment(GameMode gm, string what) => Fresh.Run(() =>
    {
        KickTests.Enter(gm);
        UntilPlayerChooses();
        Trial.Score(24);
        Kick(good: true);
        Fresh.StepUntil(() => Stats.GetCurrStat1() == 25);
        // No choice is announced that does not come.
        Fresh.StepUntil(static () => MilestoneReachedScreen.IsActive() || Controller.Hud.pnlInfo.Alpha > 0);
        Assert.True(MilestoneReachedScreen.IsActive());
        Fresh.Play($"wait 0.5\nsee {what} and counting\nsee 25\nsee 25 {what} from 25 kicks");
        // What was saved is not in the net.
        var balls = Scenes.FindComponent<MilestoneReachedScreen>()!.Node.Scene!.Roots
            .SelectMany(static r => r.GetAllBelow<MeshRenderer>()).Where(static r => r.Mesh?.Name == "ball").ToArray();
        // One ball for each point reached; they are found by the name of their mesh in the scene
        // of that page.
        Assert.Equal(25, balls.Length);
        // Saved balls lie beyond the goal in Z, scored ones do not, so each mode is checked
        // against the opposite of the other.
        Assert.All(balls, b => Assert.Equal(what == "saves", b.Node.Position.Z > Globals.inst.goal1!.Node.Position.Z));
        Fresh.Play("pad A");
        SeesTheKick();
        UntilPlayerChooses();
        Assert.Equal((25, 25), (Stats.GetCurrStat1(), Stats.GetCurrStat2()));
    });

    /// <summary>
    /// In the moment before that page the match can still be left for another: that one has the screen to itself, and what was reached
    /// comes after it.
    /// </summary>
    [Theory]
    [InlineData("key Escape", "PauseScreen", "press Resume")]
    [InlineData("key B", "APMysteryBoxScreen", "key Escape")]
    public void A_great_milestone_waits_for_the_page_that_was_opened_before(string open, string page, string back) => Fresh.Run(() =>
    {
        KickTests.Enter(GameMode.PenaltyStrikeRelax);
        // `late` is how many steps after the first possible moment the other page is opened. It
        // grows by one per round until that page no longer gets in before the milestone.
        int late = 0, waited;
        do
        {
            UntilPlayerChooses();
            Trial.Score(24);
            Has(5, 5);
            Kick(good: true);
            Fresh.StepUntil(static () => Stats.GetCurrStat1() == 25);
            // The earliest moment at which the match can be left for another page.
            Fresh.StepUntil(static () => Controller.GetState() == GMContPenaltyBase.State.CellSelect && InPlay.Hud.CanPause);
            Fresh.Steps(late);
            Fresh.Play(open);
            waited = 0;
            for (int i = 0; i < 150; i++, Fresh.Steps())
            {
                // Counts the steps in which the other page is open. During them neither the
                // milestone nor the balances may be visible.
                if (!IsOpen(page)) continue;
                waited++;
                Assert.Equal((false, false), (MilestoneReachedScreen.IsActive(), CurrencyBar.Inst!.Node.Need<UICamera>().Visible));
            }
            // In the last round the other page did not open, so there is nothing to close.
            if (waited > 0) Fresh.Play(back);
            Fresh.StepUntil(static () => MilestoneReachedScreen.IsActive(), 5);
            // From 5 and 5 the milestone has paid 60 coins and 5 diamonds, once, whether or not it
            // had to wait.
            Assert.Equal((65, 10), Purse);
            Fresh.Play("wait 0.5\npad A");
            UntilPlayerChooses();
            Fresh.StepUntil(static () => Controller.Hud.CellShown >= 0, 5);
            InPlay.Match.StartNewMatch();
            late++;
        }
        while (waited > 0);
        // Some pages came in time, and the last one did not.
        Assert.InRange(late, 3, 60);

        static bool IsOpen(string page) => BaseScreen.GetActive().Any(s => s.GetType().Name == page);
    });
}
