/*
 * Tests the reward boxes that fill with kicks and are opened during a match. Most of them start
 * from EnterWithFullBox, drive the screens with scripted input through Fresh.Play, and compare
 * Purse and Hovering before and after. The box's state is read from APMysteryBoxManager, so a test
 * can tell rewards that still wait from rewards that were paid. The kill test starts the game
 * again from folders taken while the rewards fly. The last two leave the screens out and feed
 * kicks or settings straight to the services.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Boxes that fill with kicks, are opened in the middle of a match and pay once.</summary>
public class MysteryBoxTests
{
    private static APMysteryBoxManager Boxes => APMysteryBoxManager.Inst!;
    private static GMHUDPenaltyBase Hud => ((GMContPenaltyBase)InPlay.Controller).Hud;

    /// <summary>
    /// Read anew at each access: a copy kept in a local is the state before, the property is the
    /// state now. Tuples compare by value, so one assert covers all three balances.
    /// </summary>
    private static (int Diamonds, int Coins, int Stamina) Purse => (CommodityService.GetHCBalance(), CommodityService.GetSC1Balance(),
        EnergyService.Get()!.GetBalance());

    /// <summary>
    /// Compared as text, so the order of the keys counts as well as the values.
    /// </summary>
    private static string Kept => PlayerProgressService.GetProgressJson()!["MysteryBox"]["Batting"].ToString();

    /// <summary>Diamonds, coins and stamina that can be seen over the box.</summary>
    private static int Hovering() => APMysteryBoxScreen.instance!.Node.Scene!.Roots.SelectMany(static r => r.GetAllBelow<Renderer>())
        .Count(static r => r.Node.Name == "Reward" && r.Node.LocalScale.X > 0);

    /// <summary>A match whose ring runs, with a full box that holds 40 coins and 5 stamina.</summary>
    private static void EnterWithFullBox()
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        // Twenty goals are what fills the box; the tests that open it rely on this.
        Trial.Score(20);
        InPlay.Match.StaminaAddedContinueMatch();
        // Waits until the ring shows a cell, because the first test reads the best cell straight
        // afterwards.
        Fresh.StepUntil(static () => Hud.CellShown >= 0, 10);
    }

    /// <summary>
    /// The same course for three devices: only the words that open the box, open its lid and
    /// collect differ.
    /// </summary>
    [Theory]
    [InlineData("mouse", "press btnMysteryBox", "press Open", "press Collect")]
    [InlineData("keys", "key B", "key Enter", "key Enter")]
    [InlineData("pad", "pad Y", "pad A", "pad A")]
    public void It_is_opened_in_a_match_that_then_goes_on_with_the_same_kick(string device, string box, string open, string collect) =>
        Fresh.Run(() =>
        {
            EnterWithFullBox();
            var (before, kicks) = (Purse, Kicks());
            // Remembered together with the kicks so that the end of the test can show that the
            // ring is still that of the same kick.
            int best = Hud.GetIndxCellMaxChance();
            Fresh.Play($"{box}\nuntil Open\nwait 0.5\n{open}\nuntil Collect");
            // Opening alone must pay nothing; the purse may change only after the collect input
            // below.
            Assert.Equal(before, Purse);
            Fresh.Play($"wait 0.3\n{collect}");
            // Taken from the real clock, since the wait below is for the time scale to return to 1
            // and scaled time could not measure it.
            double pressed = Time.RealTime;
            // He presses on while the rewards fly, and once more when they are his.
            for (bool paid = false; !paid;)
            {
                // Read before the press, so the pass that finds the reward gone still presses once
                // more. That last press must neither pay again nor reach the match as a kick.
                paid = !Boxes.mysBxStriking.IsRewardReady();
                Fresh.Play(device == "mouse" ? "tap 511 502" : collect);
            }
            // One active screen and a time scale of 1 together mean that the box is closed and the
            // match runs again.
            Fresh.StepUntil(static () => BaseScreen.GetTotalActiveScreens() == 1 && Time.TimeScale == 1, 6);
            Assert.True(Time.RealTime - pressed < 6, device);
            // Nothing of it stands before the match, and hurried or not, the cards have given all they had.
            Assert.False(APMysteryBoxScreen.instance!.uiCam is { ActiveAndEnabled: true, Visible: true });
            foreach (var card in (string[])["SC", "Energy"])
                Assert.Equal("0", APMysteryBoxScreen.instance!.Node.FindDeep(card)!.GetBelow<Label>(includeInactive: true)!.Text);
            // Full stamina may overflow: what was won is not lost.
            Assert.Equal((before.Diamonds, before.Coins + 40, before.Stamina + 10), Purse);
            Fresh.Steps(10);
            // Ten steps later the number of kicks and the best cell are the same, so no press
            // leaked through to the ball.
            Assert.Equal((kicks, best), (Kicks(), Hud.GetIndxCellMaxChance()));
            Assert.True(Hud.CellShown >= 0 && InPlay.Ball.Node.GetBelow<Renderer>()!.Enabled);
            // One milestone on and no points left: the box was paid once.
            Assert.Equal("""{"iCurrMilestone":1,"ptsProgress":0}""", Kept);
        });

    [Fact]
    public void A_press_shows_all_that_is_in_it_at_once_and_pays_nothing_yet() => Fresh.Run(() =>
    {
        EnterWithFullBox();
        var before = Purse;
        // Space cuts the reveal short: 0.05 seconds later the 40 coins and Collect are both there.
        // Pressing the coin leads to Coins, and Escape leads back to the box with the rewards
        // still uncollected.
        Fresh.Play("key B\nuntil Open\npress Open\nwait 0.3\nkey Space\nwait 0.05\nsee 40\nsee Collect\nwait 1\npress coin\n"
            + "wait 0.3\nsee Coins\nkey Escape\nwait 0.3\nsee Collect");
        Assert.Equal(before, Purse);
    });

    /// <summary>The shade that the rewards lie on comes when the camera has made room for it, with each box.</summary>
    [Fact]
    public void It_springs_open_in_full_light() => Fresh.Run(static () =>
    {
        EnterWithFullBox();
        // The first box is left to finish by itself, the second is hurried with Space. Both must
        // end with a full shade and 15 rewards in sight.
        for (int box = 0; box < 2; box++)
        {
            Fresh.Play("key B\nuntil Open\npress Open\nwait 0.3");
            // Read 0.3 seconds after the lid opens, when the shade must still be all but
            // transparent.
            Assert.InRange(Shade(), 0, 0.05f);
            Fresh.Play(box == 0 ? "until Collect" : "key Space\nwait 0.05");
            Assert.Equal((1, 15), (Shade(), Hovering()));
            // Left is pressed before the key caps are looked at, so that the keyboard is the
            // device used last.
            Fresh.Play("wait 0.3\npress Collect\nwait 3\nkey Left\nwait 0.1");
            // Empty, it names no key.
            Assert.DoesNotContain(Globals.transUIRootHUD.GetAllBelow<KeyCap>(), static c => c.Label.Text == "B");
            // Fills the box again for the second pass, which could not open an empty one.
            Boxes.mysBxStriking.Progress(1000);
        }

        // Single demands exactly one shade on the front screen. One without a Guise counts as
        // fully opaque.
        static float Shade() => BaseScreen.Front!.Node.GetAllBelow<Scrim>().Single().Get<Guise>()?.Alpha ?? 1;
    });

    [Fact]
    public void Without_room_in_the_chest_everything_stays_in_the_box_and_there_is_a_way_out() => Fresh.Run(() =>
    {
        EnterWithFullBox();
        // Leaves room for 39 coins: balance + (capacity - balance - 39) = capacity - 39. The 40 in
        // the box miss by one.
        CommodityService.CreditSC1(CommodityService.GetSC1Capacity() - CommodityService.GetSC1Balance() - 39, "Test", true);
        var before = Purse;
        Fresh.Play("key B\nuntil Open\npress Open\nuntil Collect\nwait 0.3\npress Collect\nwait 1\nsee 40\nsee Collect");
        Assert.Equal(before, Purse);
        // A refused collect keeps the whole reward: the stamina is not paid on its own, and all 15
        // pieces stay over the box.
        Assert.True(Boxes.mysBxStriking.IsRewardReady());
        Assert.Equal(15, Hovering());
        // One coin less makes room for exactly 40, so the same press now succeeds.
        CommodityService.DebitSC1(1, "Test");
        Fresh.Play("press Collect");
        // Full stamina says so all the while, as it does at rest.
        var said = new HashSet<string>();
        // Looks at the stamina label in each of 60 steps. The set holds each text once, so any
        // passing number would appear beside "Full" in the assert below.
        for (int i = 0; i < 60; i++)
        {
            Fresh.Steps(1);
            said.Add(CurrencyBar.Inst!.Node.FindDeep("stamina")!.Need<CurrencyPlate>().Amount.Text);
        }
        Assert.Equal((0, "Full"), (Hovering(), string.Join(", ", said)));
        Fresh.Play("wait 2");
        // The purse was noted before the debit, hence the 1 that is taken off the coins.
        Assert.Equal((before.Coins - 1 + 40, before.Stamina + 10), (Purse.Coins, Purse.Stamina));
    });

    /// <summary>The offer stays in sight, with the way to the shop; who has bought lately gets none.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_offer_in_it_is_for_who_has_not_bought_lately(bool bought) => Fresh.Run(() =>
    {
        Platform.Store = new TestStore();
        EnterWithFullBox();
        // The entry under 9 is the offer: 50 is the percentage read below, and 48 the hours, of
        // which "1 d 23 h" are seen once a few seconds have gone.
        Player.GetsSettings("""{"APMysteryBox":{"Striking":{"Milestones":["15,1:4,9:50-48"]}}}""");
        // The purchase is recorded before the box is opened, since the offer is already looked for
        // while the rewards are shown.
        if (bought) PlayerProgressService.Get()!.OnIAPSpend(1);
        Fresh.Play("key B\nuntil Open\npress Open\nuntil Collect\nwait 0.3");
        var offer = APMysteryBoxScreen.Instance<APMysteryBoxScreen>()!.Node.FindDeep("Offer")!;
        Assert.Equal(!bought, offer.ActiveInTree);
        Fresh.Play("press Collect\nwait 3");
        // Collecting makes the offer count in the shop service and leaves it on the screen; a
        // recent buyer has 0 percent and sees nothing.
        Assert.Equal((bought ? 0 : 50, !bought), (IAPPackService.Get()!.GetBestPercentExtraOffer(), offer.ActiveInTree));
        if (bought) return;
        Fresh.Play("see 50%\nsee 1 d 23 h\npress Shop\nuntil Back\nwait 0.5\npress Back\nuntil pause");
        // The way back from the shop ends in the running match with its HUD in view.
        Assert.Equal((1, true), (Time.TimeScale, InPlay.HudUICam.Visible));
    });

    /// <summary>Whenever it is killed, the rewards wait in the box or are in the purse.</summary>
    [Fact]
    public void Killed_while_the_rewards_fly_nothing_is_lost_and_nothing_comes_twice()
    {
        var data = Fresh.Folder();
        var killed = new List<string>();
        Fresh.Run(() =>
        {
            EnterWithFullBox();
            Fresh.Play("key B\nuntil Open\npress Open\nuntil Collect\nwait 0.3\npress Collect");
            // Sixteen copies, 8 steps apart. The first is taken right after Collect and the last
            // 120 steps later, about two seconds at 60 steps a second.
            for (int i = 0; i < 16; i++)
            {
                killed.Add(KeptTests.Killed(data));
                Fresh.Steps(8);
            }
            File.WriteAllLines(Path.Combine(data, "killed"), killed);
        }, data);
        int paid = 0;
        foreach (var folder in File.ReadAllLines(Path.Combine(data, "killed")))
            Fresh.Run(() =>
            {
                Player.ArrivesAndIsReady();
                bool waits = Boxes.mysBxStriking.IsRewardReady();
                if (!waits) paid++;
                // Either the box is full and there are 5 coins, or it is empty and there are 5 +
                // 40 = 45. An empty box with 5 would be a loss, a full one with 45 a double
                // payment.
                Assert.Equal(waits ? 5 : 45, Purse.Coins);
            }, folder);
        // At least one of the 16 copies must lie on each side of the payment, otherwise the test
        // never caught the moment it is about.
        Assert.InRange(paid, 1, 15);
    }

    /// <summary>Kicks, of which so many were good, and the points in the box of either side.</summary>
    [Theory]
    [InlineData(GameMode.VuvodidOzavudUrovo, 12, 12, 10, 0)]
    [InlineData(GameMode.PenaltySaveRelax, 13, 12, 0, 11)]
    [InlineData(GameMode.PenaltyShootoutTurbo, 14, 12, 5, 7)]
    public void Each_side_has_a_box_of_its_own(GameMode gm, int kicks, int good, int striking, int keeping) => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        Globals.gameMode = gm;
        Globals.subGameMode = SubGameMode.PenaltyShootout11;
        // Only modes that keep match stats need a toss and a first half before kicks can be
        // counted.
        if (StatsService.Get()!.GetCurrMatchStats() is { } match)
        {
            match.SetToss(TossState.won_batting);
            match.StartHalf1();
        }
        for (int i = 0; i < kicks; i++)
        {
            bool strikes = StatsService.Get()!.GetCurrMatchStats()?.IsPlayerStriking() ?? Globals.IsPlayerStriking();
            // The first value turns with the side, so that the first kicks are good for the player
            // on either one. Striking at i = 0 gives true == true, so true; keeping gives false ==
            // true, so false. Once i reaches good, both are reversed.
            StatsService.Get()!.KickResult(new(strikes == i < good, GoalRegion.Left, strikes));
        }
        Boxes.mysBxStriking.GetProgressF(out int st, out _);
        Boxes.mysBxKeeping.GetProgressF(out int kp, out _);
        Assert.Equal((striking, keeping), (st, kp));
    });

    [Fact]
    public void Settings_that_cannot_be_read_cost_only_themselves() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        // Of these milestones only the last two can be used, and iMilestoneAfterLast points far
        // beyond them. The keeping box has none at all, so it is not there and is never ready.
        Player.GetsSettings("""
            {"APMysteryBox":{"Enabled":true,"ActivatesAt":0,"Striking":{"iMilestoneAfterLast":9,
            "Milestones":["","x,1:4","0,1:4","5","5,1:four","5,77:1","5,1:0","10,1:0.25","20,0:2.5,1:0,9:50-24"]},
            "Keeping":{"iMilestoneAfterLast":0,"Milestones":[]}}}
            """);
        var box = Boxes.mysBxStriking;
        Assert.False(Boxes.mysBxKeeping.IsThere);
        Assert.False(Boxes.mysBxKeeping.IsRewardReady());
        var seen = new List<string>();
        for (int i = 0; i < 4; i++)
        {
            box.GetProgressF(out _, out int points);
            // Adds exactly the points that the milestone asks for, so the reward is ready without
            // any surplus.
            box.Progress(points);
            seen.Add($"{points}: {string.Join(", ", box.GetCurrMilestoneReward().Select(static r => $"{r.type} {r.Amount}"))}");
            // Paying empties the box and moves it to the next milestone, which the next pass then
            // reads.
            APMysteryBoxManager.Pay(box);
            Assert.False(box.IsRewardReady());
        }
        // The targets run 10, 20, 20, 20: after the last milestone the last one is repeated. Its
        // entry with amount 0 is gone from the reward, and 2.5 is given as 2.
        Assert.Equal(["10: SC 2", "20: HC 2, IAPExtra 50", "20: HC 2, IAPExtra 50", "20: HC 2, IAPExtra 50"], seen);
        Fresh.TakeErrors();
    });

    private static int Kicks() => StatsService.Get()!.GetCurrGMHSStats()!.GetTotalStat2();
}
