/*
 * Plays a shoot-out, takes the stored data at chosen moments with KeptTests.Killed, and starts the
 * game again on each of those folders through After. The checks are that a toss, kick, payment or
 * reward is there completely or not at all, and is never booked twice. Two further tests need no
 * restart: one covers leaving a match early, the other the way from a result to the next kick. The
 * steps run against global match state, so each snapshot must be taken exactly where it stands in
 * the script.
 */
using DuridaRuvir;

namespace Tests;

// What a killed game still has of a shoot-out.
public partial class ShootoutTests
{
    /// <summary>
    /// Ends where the cup says what a win pays, before Start or Continue is pressed, so each look
    /// begins there.
    /// </summary>
    private const string BackToTheCup =
        "press Shoot-out Turbo\nuntil Back\nwait 0.5\npress Play\nuntil 3 kicks\nwait 0.5\npress 3 kicks\nuntil Back\nwait 0.5\npress "
        + "Play\nuntil A win pays\nwait 0.6";

    /// <summary>Starts the game again on what was there at a moment, and goes back to the cup.</summary>
    private static void After(string killed, Action look) => Fresh.Run(() =>
    {
        Start();
        Fresh.Play(BackToTheCup);
        look();
    }, killed);

    [Fact]
    public void A_toss_stands_as_it_fell_and_is_paid_once()
    {
        string data = Fresh.Folder(), inTheAir = "", landed = "", paid = "", chosen = "";
        int diamonds = 0;
        Fresh.Run(() =>
        {
            Start();
            Fresh.Play(ToTheCup);
            Match.SetToss(TossState.lost_puttobowl);
            Fresh.Play("press Start\nuntil Toss lost\nwait 1.5\nsee Egypt wants to kick first");
            landed = KeptTests.Killed(data);
            // Read while the toss is lost but nothing is paid yet, so that one diamond less is the
            // right balance in both later snapshots.
            diamonds = CommodityService.GetHCBalance();
            Fresh.Play("press Diamonds\nuntil Heads\nwait 0.2");
            paid = KeptTests.Killed(data);
            Fresh.Play("wait 0.5\npress Tails\nwait 0.5");
            inTheAir = KeptTests.Killed(data);
            Fresh.Play("wait 2");
            // How the coin falls is not fixed here; a won toss still asks for a choice, a lost one
            // does not.
            if (Match.tossState == TossState.won) Fresh.Play("press Keep first\nwait 0.2");
            chosen = KeptTests.Killed(data);
        }, data);
        After(landed, static () =>
        {
            Fresh.Play("press Start\nuntil Toss lost\nwait 0.5\nsee Egypt wants to kick first\nuntil Video\npress Video\n"
                + TipsTests.HearIt + "\nsee Heads");
            // Lost once more.
            Match.SetToss(TossState.lost_puttobowl);
        });
        // Same folder as the block before, so the order matters: the video was used up there. Even
        // after a long wait the button must not come, and the press is expected to fail.
        After(landed, static () =>
        {
            Fresh.Play("press Start\nuntil Toss lost\nwait 0.5\nsee Egypt wants to kick first\nwait 20");
            Assert.NotNull(PlayScript.Run("press Video"));
        });
        // Whether the game died before or after Tails was pressed, the player is back at the
        // choice with one diamond paid and one retry counted, and is not charged again.
        foreach (var folder in (string[])[paid, inTheAir])
            After(folder, () =>
            {
                Fresh.Play("press Start\nuntil Heads\nwait 0.5\nsee Tails");
                Assert.Equal((diamonds - 1, 1), (CommodityService.GetHCBalance(), Match.GetTossHCRetryCount()));
            });
        After(chosen, () => Assert.NotEqual(TossState.none, Match.tossState));
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(11, false)]
    public void The_coin_lies_as_it_fell(int dice, bool heads)
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            Start();
            Fresh.Play(ToTheCup + "\npress Start\nuntil Heads\nwait 0.5");
            // The seed is set right before the press, so that nothing else draws from it first: 1
            // gives heads, 11 tails.
            Rng.Seed(dice);
            Fresh.Play("press Heads\nwait 3");
            Assert.Equal(heads, IsUp());
        }, data);
        After(data, () =>
        {
            // No side is pressed after the restart, so the coin has to be laid out from what was
            // kept.
            Fresh.Play("press Start\nwait 1");
            Assert.Equal(heads, IsUp());
        });

        static bool IsUp() => Splash.Figures!.Find("Coin")!.Up.Y > 0;
    }

    [Fact]
    public void Kicks_results_and_rewards_outlive_a_kill_whole_or_not_at_all()
    {
        string data = Fresh.Folder(), drawn = "", settled = "", decided = "", tipped = "", continued = "";
        (int, int) purse = default;
        Fresh.Run(() =>
        {
            Start();
            Fresh.Play(ToTheCup);
            Match.SetToss(TossState.won_batting);
            Fresh.Play("press Start");
            Kicks("+");
            // One step is all the game gets to store a settled kick.
            Fresh.Steps(1);
            settled = KeptTests.Killed(data);
            // The second kick is the rival's: a goal is drawn, and then the power fails.
            Fresh.StepUntil(static () => Controller.GetState() == GMContPenaltyBase.State.CellSelect);
            // Sets the outcome while the cell is still being chosen, so the snapshot holds a goal
            // that is decided but not yet in the score.
            Controller.bGoal = true;
            Controller.SetRequiresCheatPrevent();
            drawn = KeptTests.Killed(data);
            Kicks("+++");
            Fresh.Play("until Continue\nwait 1");
            decided = KeptTests.Killed(data);
            purse = Purse;
            Fresh.Play("press Video\n" + TipsTests.HearIt);
            tipped = KeptTests.Killed(data);
            Fresh.Play("press Continue\nwait 0.1");
            continued = KeptTests.Killed(data);
        }, data);
        After(settled, () =>
        {
            // The player's goal is in and the rival has not kicked, so the rival is next; going on
            // must not add or lose a kick.
            Assert.Equal((1, 0, "EG", false),
                (Match.Player.Goals, Match.Rival.goals.Count, Match.VSCountryCode, Match.IsPlayerStriking()));
            Fresh.Play("press Continue\nuntil pause\nwait 3");
            Assert.Equal((1, 0, false), (Match.Player.goals.Count, Match.Rival.goals.Count, Globals.IsPlayerStriking()));
        });
        After(drawn, () =>
        {
            // Another mode first: the goal still belongs to this match, and counts once.
            Assert.Equal(0, Match.Rival.Goals);
            // The score reads 0 on the cup and 1 once the match goes on. Leaving for the menu and
            // returning must keep it at 1.
            Fresh.Play("press Continue\nuntil pause\nwait 3");
            Assert.Equal((1, 1, true), (Match.Player.Goals, Match.Rival.Goals, Globals.IsPlayerStriking()));
            Fresh.Play("press pause\nwait 0.6\npress Menu\nuntil Play\nwait 0.6\npress Play\nuntil 3 kicks\nwait 0.5\npress 3 "
                + "kicks\nuntil Back\nwait 0.5\npress Play\nuntil Continue\nwait 0.6\npress Continue\nuntil pause\nwait 3");
            Assert.Equal((1, 1), (Match.Player.Goals, Match.Rival.goals.Count));
        });
        foreach (var (folder, tip) in new[] { (decided, 0), (tipped, 1) })
            After(folder, () =>
            {
                // The tip is paid as soon as the video is seen, the win only with Continue, so no
                // match is counted as won yet.
                Assert.Equal(((purse.Item1, purse.Item2 + tip), 0), (Purse, Cup.GetTotalMatchesWon()));
                Fresh.Play("press Continue\nuntil You won\nwait 3");
                // One tip doubles the diamond of a match, and no other follows.
                Assert.Equal(($"{1 + tip}", tip == 0), (Here("Pays").GetBelow<Label>()!.Text, Here("Video").ActiveInTree));
                Fresh.Play("press Continue\nuntil Game 2\nwait 0.5");
                Paid(tip);
            });
        // Killed 0.1 seconds after Continue, the whole reward must already be there.
        After(continued, () => Paid(tip: 1));

        static Node Here(string name) => BaseScreen.OnTop!.Node.FindDeep(name)!;

        // With a tip the purse gains two diamonds over its state before the video, one for the tip
        // and one for the match. The match is cleared along with its tip, so neither can be paid
        // again.
        void Paid(int tip) =>
            Assert.Equal(((purse.Item1 + 40, purse.Item2 + 1 + tip), 1, false, 0),
                (Purse, Cup.GetTotalMatchesWon(), Match.HasBegun, Match.tipDiamonds));
    }

    [Fact]
    public void A_match_that_is_left_counts_as_lost_from_half_of_its_kicks_on() => Fresh.Run(static () =>
    {
        Start();
        Fresh.Play(ToTheCup);
        // Three kicks each make six, so half is three: two kicks cost nothing, the third makes
        // leaving a loss and moves the difficulty from 1 to 1.04.
        foreach (var (kicks, lost) in new[] { ("+-", 0), ("+-+", 1) })
        {
            Match.SetToss(TossState.won_batting);
            Fresh.Play("press Start");
            Kicks(kicks);
            Fresh.StepUntil(static () => Controller.GetState() == GMContPenaltyBase.State.CellSelect);
            Fresh.Play("until pause\nwait 0.5\npress pause\nwait 0.6");
            double paused = Time.GameTime;
            Fresh.Play("press Match stats\nwait 0.6\nsee Saves\npress Back\nwait 0.6");
            // Game time must stand still behind the statistics screen as well as in the pause
            // menu.
            Assert.Equal(paused, Time.GameTime);
            Fresh.Play("press Quit match\nwait 0.6\npress Yes\nuntil Play\nwait 1");
            Assert.Equal((lost, lost, false, 1 + lost * 0.04f),
                (Cup.TotalPlayed, Cup.TotalLost, Match.HasBegun, Match.dynamicDifficultyF));
            Assert.Equal(lost, Told("PenaltyShootoutTurbo.PenaltyShootout03").Count);
            Fresh.Play("press Play\nuntil 3 kicks\nwait 0.5\npress 3 kicks\nuntil Back\nwait 0.5\npress Play\nuntil Start\nwait 0.6");
        }
    });

    [Fact]
    public void From_a_result_to_the_next_kick_is_four_presses_and_a_short_wait_without_a_mouse() => Fresh.Run(static () =>
    {
        Start();
        Fresh.Play(ToTheCup);
        Match.SetToss(TossState.won_batting);
        Fresh.Play("press Start");
        // Four kicks are enough: at two to nothing, the rival's one remaining kick cannot draw
        // level.
        Kicks("++++");
        // Taps that go on after the last kick do not close the result.
        Fresh.Play("until Continue\nkey Enter\nwait 0.3\nkey Enter\nwait 2.5\nsee Continue");
        double start = Time.RealTime;
        // One condition for each press, in the order the player meets them: the match screen, the
        // toss, a fallen coin, the running match.
        foreach (var screen in (Func<bool>[])[static () => PreGameScreen.IsActive(), static () => TossScreen.IsActive(), static () =>
            Match.tossState != TossState.none, static () => Globals.gameMode == Turbo])
        {
            // The pad is used while a match counts as begun, the keyboard otherwise.
            Fresh.Play(Match.HasBegun ? "pad A" : "key Enter");
            Fresh.StepUntil(screen, 4);
            // As soon as somebody can see what there is to press.
            Fresh.Play("wait 0.4");
        }
        Fresh.StepUntil(static () => Globals.gameMode == Turbo && Controller.hud.CellShown >= 0, 20);
        // The span includes the four waits of 0.4, 1.6 in all, so longer waits in the loop use up
        // the limit.
        Assert.InRange(Time.RealTime - start, 3, 9);
    });
}
