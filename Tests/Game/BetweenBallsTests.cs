/*
 * Opens the screens that can appear between deliveries and checks three things: that they stop and
 * restart time, that they take the right price once, and that they hand over what was bought.
 * Screens are opened by typed commands or by the buttons a player would use, and left by key, pad
 * or button. What a purchase gives is supplied by callbacks on InPlay.Match and
 * InningsPowerupLimitScreen; where a test sets none, the price buttons must stay dead. Purse and
 * Has read and set the balances the asserts compare. The last tests check replays, price settings,
 * the chart of overs and the wording of a skill ratio.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>The screens that stand between two balls: they show what they are given, sell only what somebody gives, and lead on.</summary>
public class BetweenBallsTests
{
    private static (int Coins, int Diamonds) Purse => (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance());

    /// <summary>
    /// Empties the purse before filling it, so the result is exactly the amounts given, whatever
    /// was there before.
    /// </summary>
    private static void Has(int coins, int diamonds)
    {
        CommodityService.DebitSC1(Purse.Coins, "Test");
        CommodityService.DebitHC(Purse.Diamonds, "Test");
        CommodityService.CreditSC1(coins, "Test", true);
        CommodityService.CreditHC(diamonds, "Test");
    }

    /// <summary>
    /// An empty way stands for the screen's own button, whose caption is the third value of each
    /// row.
    /// </summary>
    [Theory]
    [InlineData("key Escape"), InlineData("pad B"), InlineData("")]
    public void Each_opens_closes_and_leaves_time_and_purse_as_they_were(string way) => Fresh.Run(() =>
    {
        NetsTests.Open();
        Fresh.Play("wait 0.5");
        Has(100_000, 1000);
        foreach (var (screen, says, leave) in ((string, string, string)[])[
            ("EndOfOverScreen", "End of over", "Continue"), ("EndOfInningsScreen", "Finland made 35", "Continue"),
            ("DRSScreen", "OUT", "Close"), ("FastForwardScreen", "Fast-forward", "Close"),
            ("InningsPowerupLimitScreen", "More power-ups", "Close"), ("QuickMatchScreen", "Quick match", "Back"),
            ("TournamentMatchScreen", "Tournament match", "Back")])
        {
            Fresh.Play($"type screen {screen}\nuntil {says}\nwait 0.6");
            // Two active screens are the game and the one over it, and time stands still while it
            // is open. The name is repeated in the tuples below so that a failure tells which
            // screen it was.
            Assert.Equal((screen, 0, 2), (BaseScreen.Front!.GetType().Name, Time.TimeScale, BaseScreen.GetTotalActiveScreens()));
            Assert.False(InPlay.Batting.GetHUD().btnDir0.IsInReach(), $"One plays on beneath {screen}");
            // Nobody gives what three of them sell: the prices cannot be pressed.
            Assert.DoesNotContain(BaseScreen.Front.Node.GetAllBelow<Button>(), static b => b.Interactable && b.Node.Name is "Diamonds"
                or "Coins" or "Review");
            Fresh.Play((way.Length > 0 ? way : "press " + leave) + "\nwait 0.8");
            Assert.Equal((screen, 1, 1, GameMode.Practice),
                (screen, Time.TimeScale, BaseScreen.GetTotalActiveScreens(), Globals.gameMode));
            // The purse was filled well above every price, so an unchanged balance is not owed to
            // a lack of money.
            Assert.Equal((screen, (100_000, 1000)), (screen, Purse));
            Assert.True(GameScreen.IsActive() && InPlay.Ball.IsInHand(), screen);
        }
        Assert.Empty(Fresh.TakeErrors());
    });

    [Fact]
    public void What_somebody_gives_is_paid_once_and_given_once() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        var given = new List<string>();
        // The callbacks write down what they were asked for; the list shows both what was given
        // and how often.
        InPlay.Match.GivesReview = () => given.Add("review");
        InPlay.Match.FastForwards = (coins, runs) => given.Add($"forward {coins} {runs}");
        InningsPowerupLimitScreen.Raises = () => given.Add("more");
        Has(22_500, 50);
        // The purse carries over from row to row, so the order counts. Diamonds go 50, 40, 20, 20,
        // 0 and coins 22,500, 20,500, 20,500, 500, 500: the review costs 10 diamonds, the
        // fast-forward 2,000 coins or 20 diamonds, more power-ups 20,000 coins or 20 diamonds.
        foreach (var (screen, button, gives, coins, diamonds) in ((string, string, string, int, int)[])[
            ("DRSScreen", "Review", "review", 22_500, 40), ("FastForwardScreen", "Coins", "forward True -1", 20_500, 40),
            ("FastForwardScreen", "Diamonds", "forward False -1", 20_500, 20),
            ("InningsPowerupLimitScreen", "Coins", "more", 500, 20), ("InningsPowerupLimitScreen", "Diamonds", "more", 500, 0)])
        {
            // Cleared for each row, so a purchase given twice would show as "more,more" and fail.
            given.Clear();
            // Who bowls has a button for one of them. The second press comes too late.
            string opens = screen == "FastForwardScreen" ? "type bowl\nwait 1\npress faster" : $"type screen {screen}";
            Fresh.Play($"{opens}\nuntil {screen}\nwait 2.5\npress {button}\ntap 140 518\nwait 1");
            Assert.Equal((button, gives, (coins, diamonds)), (button, string.Join(",", given), Purse));
            // A purchase closes its screen by itself and lets time run again.
            Assert.Equal((1, 1), (BaseScreen.GetTotalActiveScreens(), Time.TimeScale));
        }
        // Coins rest for an hour after they have paid, and no diamond is left.
        Has(5000, 0);
        given.Clear();
        // The coin purchase in the loop above is what makes the coins rest here, although 5,000
        // would cover the price. The diamonds fail for want of any. Neither press may give or
        // charge.
        Fresh.Play("type screen FastForwardScreen\nwait 2.5\npress Coins\n"
            + "until Will become available again after the cooldown timer gets over.\npress OK\nwait 1\npress Diamonds\nwait 1");
        Assert.Equal((0, (5000, 0)), (given.Count, Purse));
        Fresh.TakeErrors();
    });

    /// <summary>Some reviews are free, the next one is not: then it is guarded as any price is.</summary>
    [Fact]
    public void A_review_that_was_free_once_is_not_paid_unseen() => Fresh.Run(static () =>
    {
        NetsTests.Open();
        int given = 0;
        InPlay.Match.GivesReview = () => given++;
        Has(0, 50);
        Fresh.Play("type screen DRSScreen\nuntil DRSScreen\nwait 1");
        var screen = (DRSScreen)BaseScreen.Front!;
        var review = screen.Node.FindDeep("Review")!.Need<Button>();
        // The same open screen is shown first as free and then at 10, so anything it remembers
        // from the free state is put to the test. Moving the pointer to the edge makes the later
        // approach to the button a new one.
        foreach (int cost in (int[])[0, 10])
        {
            screen.reviewCost = cost;
            screen.UpdateUI();
            Fresh.Play("move 640 20\nwait 0.2");
        }
        UIFixture.Mouse(InputKind.Move, review.Center.X, review.Center.Y);
        // The click follows ten frames after the pointer arrives. The purse holds 50 against a
        // price of 10, so an unspent balance means the click was held back, not that money was
        // short.
        Fresh.Steps(10);
        UIFixture.Click(review.Center.X, review.Center.Y);
        Fresh.Steps(30);
        Assert.Equal((0, (0, 50)), (given, Purse));
    });

    [Fact]
    public void Only_a_ball_that_left_a_record_can_be_seen_again() => Fresh.Run(static () =>
    {
        KickTests.Enter(GameMode.VuvodidOzavudUrovo);
        Fresh.Play("until pause\nwait 1");
        // False comes first on purpose: the round with a valid record ends in a replay, and the
        // lines after the loop need one running.
        foreach (bool valid in (bool[])[false, true])
        {
            InPlay.Match.rData.bValid = valid;
            Fresh.Play("press pause\nuntil Paused\nwait 0.5");
            // Without a record the Replay button is absent from the pause screen, so that round
            // leaves by Resume.
            Assert.Equal(valid, PauseScreen.instance!.Node.FindDeep("Replay")!.ActiveInTree);
            Fresh.Play((valid ? "press Replay" : "press Resume") + "\nwait 0.6");
            Assert.Equal((valid, 1, false), (InPlay.Match.bIsReplaying, Time.TimeScale, PauseScreen.IsActive()));
        }
        // Who plays on after it, or leaves, plays for real.
        InPlay.Match.SaveMeScreenContinue();
        Assert.False(InPlay.Match.bIsReplaying);
        // A second replay is started and paused, to show that leaving the mode clears both the
        // flag and the record, even from beneath the pause screen.
        InPlay.Match.ReplayLastDelivery();
        Fresh.Play("wait 0.5\npress pause\nuntil Paused");
        Globals.SetGameMode(GameMode.None, SubGameMode.None);
        Assert.False(InPlay.Match.bIsReplaying || InPlay.Match.rData.IsValid());
        Fresh.TakeErrors();
    });

    /// <summary>
    /// With no usable number the price is 20 diamonds or 20,000 coins. A list is read by the index
    /// asked for, and beyond its end the last entry holds: [10, 20] gives 10 at 0 and 20 at 7,
    /// while [7] gives 7 at both. A negative number or a text falls back to the usual price.
    /// </summary>
    [Theory]
    [InlineData("", 20, 20000, 20, 20000)]
    [InlineData("\"CostHC\": [10, 20], \"CostSC_scale\": [7]", 10, 7, 20, 7)]
    [InlineData("\"CostHC\": [-5], \"CostSC_scale\": [\"dear\"]", 20, 20000, 20, 20000)]
    public void A_price_that_is_none_is_the_usual_one(string prices, int diamonds, int coins, int laterDiamonds, int laterCoins) =>
        Fresh.Run(() =>
        {
            GameServices.Start();
            Fresh.StepUntil(static () => PlayerProgressService.IsInitialized());
            Player.GetsSettings($$"""{"InningsPowerupLimit": { {{prices}} } }""");
            Assert.Equal((diamonds, coins), (InningsPowerupLimitScreen.GetDiamondsCost(0), InningsPowerupLimitScreen.GetCoinsCost(0)));
            Assert.Equal((laterDiamonds, laterCoins),
                (InningsPowerupLimitScreen.GetDiamondsCost(7), InningsPowerupLimitScreen.GetCoinsCost(7)));
            Fresh.TakeErrors();
        });

    [Fact]
    public void The_chart_has_a_bar_for_each_over_and_a_mark_for_each_wicket() => Fresh.Run(static () =>
    {
        var chart = Scenes.Persistent.Add("Chart").Add<MatchStatsManhattan>(static m =>
        {
            m.grid = m.Node.Add("Bars").Add<Grid>(static g => g.CellWidth = 10);
            // The chart is built without any art. Child 0 of an over must be the bar, since the
            // asserts below read its height there.
            m.barTemplate = static at =>
            {
                var bar = at.Add("Over");
                bar.Add("Bar").LocalScale = new Vector3(3, 1, 1);
                return bar;
            };
            m.wicketTemplate = static at => at.Add("Wickets", static n => n.Add<Grid>());
            m.markTemplate = static at => at.Add("Mark");
        });
        var axis = Scenes.Persistent.Add("Axis").Add<Box>();
        var top = Scenes.Persistent.Add("Top").Add<Label>();
        // The axis is 30 high, and bar heights are shares of it: with 15 at the top, one run is
        // worth 2.
        axis.Node.LocalScale = new Vector3(1, 30, 1);
        // Runs and wickets may differ in length, and the longer one decides the number of bars. In
        // the first row 4 and 12 runs of 15 become 8 and 24, while an over without runs keeps a
        // sliver of 0.01. Negative runs get that sliver too, and negative wickets get no mark. The
        // top is 1 for an empty chart; 5, 6 and 12 runs give 5, 10 and 15.
        foreach (var (runs, wickets, label, heights, marks) in ((int[], int[], string, float[], int[])[])[
            ([4, 0, 12], [0, 2, 0, 1], "15", [8, 0.01f, 24, 0.01f], [0, 2, 0, 1]), ([], [], "1", [], []),
            ([-3, 5], [], "5", [0.01f, 30], [0, 0]), ([6], [-1], "10", [18], [0])])
        {
            // One chart serves all the rows, so bars from the row before must be gone when the
            // children are compared.
            chart.PopulateUI(axis, top, runs, wickets);
            var bars = chart.grid.Node.Children.ToArray();
            Assert.Equal(label, top.Text);
            Assert.Equal(heights, bars.Select(static b => b.Child(0).LocalScale.Y));
            // An over may have no node for wickets at all; that counts as none.
            Assert.Equal(marks, bars.Select(static b => b.Find("Wickets")?.ChildCount ?? 0));
            Assert.Equal(bars.Select(static (_, i) => 10f * i), bars.Select(static b => b.LocalPosition.X));
        }
    });

    /// <summary>
    /// The player's share is cut to a whole per cent and the other side gets the rest: 99.9 becomes
    /// 99 against 1, so 100:0 is kept for a full share.
    /// </summary>
    [Theory]
    [InlineData(0.999f, "99:1."), InlineData(1, "100:0."), InlineData(0.5f, "50:50.")]
    public void A_ratio_of_skills_rounds_nothing_up(float share, string ratio) => Fresh.Run(() =>
    {
        NetsTests.Open();
        Assert.Equal($"You v Mexico, batting skill ratio is {ratio}\n\nImprove by upgrading batting skills.",
            MatchUpScreen.SkillTip("v Mexico", share, "batting"));
    });
}
