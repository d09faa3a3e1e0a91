/*
 * Plays penalty shoot-outs by scripts of presses and waits and compares screens, purse, statistics
 * and ladder with what a match should leave behind. A test that goes through the menu calls Start,
 * plays ToTheCup, settles the toss and then feeds Kicks with one sign per kick. Others skip the
 * menu with KickTests.Enter or feed the statistics directly. Cup, Match, Controller and Purse look
 * up the current state on each access, so a value that is to be compared later has to be copied
 * first.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>Whole shoot-outs, from the menu to the result and on.</summary>
public partial class ShootoutTests
{
    private const GameMode Turbo = GameMode.PenaltyShootoutTurbo;
    /// <summary>
    /// Leads from the menu to the screen with Start and leaves that button unpressed, so a test can
    /// still set the toss or the ladder. It looks for Game 1 and therefore fits only a cup in which
    /// nothing has been won yet.
    /// </summary>
    private const string ToTheCup =
        "press Shoot-out Turbo\nuntil Back\nwait 0.5\npress Play\nuntil 3 kicks\nwait 0.5\npress 3 kicks\nuntil Back\nwait 0.5\nsee "
        + "Game 1\npress Play\nuntil Start\nwait 0.5";

    internal static TournamentStats Cup =>
        StatsService.Get()!.GetGMMatchesStats(Turbo)!.GetTournamentStats(SubGameMode.PenaltyShootout03)!;
    /// <summary>
    /// Once the player has gone on from a result this is the next match, not yet begun. Read what
    /// belongs to the finished one before Continue is pressed.
    /// </summary>
    private static MatchStats Match => Cup.currMatchStats;
    private static GMContPenaltyShootout Controller => (GMContPenaltyShootout)InPlay.Controller;
    /// <summary>
    /// Coins come first, diamonds second; the tests take the pair apart in that order.
    /// </summary>
    private static (int, int) Purse => (CommodityService.GetSC1Balance(), CommodityService.GetHCBalance());

    /// <summary>The clips that can be heard.</summary>
    private static string[] Sounding => [.. SoundManager.Get()!.Node.GetAllBelow<AudioSource>()
        .Where(static a => a is { IsPlaying: true, Volume: > 0 }).Select(static a => a.Clip!.Name)];

    /// <summary>What the events of that name say, in their order.</summary>
    private static List<string> Told(string action) => Services.Events().FindAll(e => e["params"]["action"].AsText == action)
        .ConvertAll(static e => e["params"]["label1"].AsText + e["params"]["label2"].AsText);

    private static void Start()
    {
        // Has to come before ToTheCup, whose first press needs the menu that is waited for here.
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 0.5");
        UserSettings.TimingHint = UserSettings.SlowMo = false;
    }

    /// <summary>The kicks of a match, each good or bad for the player, as they come.</summary>
    internal static void Kicks(string good)
    {
        // A plus is good for the player in either role: a goal when he kicks, a save when he
        // keeps. Any other sign is bad for him. In the three-kick cup "++++" ends the match at
        // 2-0, because the rival has one kick left and cannot make up two.
        foreach (char c in good)
        {
            // The loading screen may still cover the match, and a kick can be made only when a
            // cell is shown, so both are waited for before each one.
            Fresh.StepUntil(static () => Globals.gameMode == Turbo && !LoadingAPScreen.IsActive() && Controller.hud.CellShown >= 0);
            // The sum of kicks and keeps grows by one whoever kicks, so the wait below needs no
            // knowledge of the roles.
            int before = Cup.GetTotalKicks() + Cup.GetTotalKeeps();
            Trial.Kick(good: c == '+');
            Fresh.StepUntil(() => Cup.GetTotalKicks() + Cup.GetTotalKeeps() > before, 10);
        }
    }

    /// <summary>Whatever the coin does.</summary>
    private static void TossAndKickFirst()
    {
        Fresh.Play("press Start\nuntil Heads\nwait 0.5\npress Heads\nwait 2");
        // The player has a choice only after a won toss. After a lost one the button that fits the
        // rival's decision is pressed, so he may well keep first; callers must not rely on his
        // being the first kicker.
        if (Match.tossState == TossState.won)
        {
            Fresh.Play("press Kick first");
            Assert.Equal(TossState.won_batting, Match.tossState);
        }
        else
        {
            Assert.True(Match.IsInTossLostState());
            Fresh.Play(Match.tossState == TossState.lost_puttobat ? "press Kick first" : "press Keep first");
        }
    }

    /// <summary>
    /// The checks follow the toss as it falls, so a case holds whichever side the seed brings up.
    /// Just the last case demands a certain result, a lost toss.
    /// </summary>
    [Theory]
    [InlineData("Heads", 1)]
    [InlineData("Heads", 2)]
    [InlineData("Tails", 1)]
    [InlineData("Tails", 2)]
    [InlineData("Heads", 1, true)]
    public void The_coin_falls_on_the_grass_and_who_called_its_side_chooses_his(string call, long seed, bool mustLose = false) =>
        Fresh.Run(() =>
    {
        Start();
        // Has to be in place before the coin is tossed. The branch for a won toss then fails the
        // test if it is ever reached.
        if (mustLose) AppSettingsService.Get()!.Add(Json.Parse("""{"LevelConfig":{"ForcePlayerBatFirstTillLevel":10} }""")!);
        Fresh.Play(ToTheCup + $"\npress Start\nuntil Heads\nwait 0.5\npress {call}");
        // The result is stored while the coin is still in the air, which is why its height can be
        // taken here as the high point to compare with.
        Fresh.StepUntil(static () => Match.tossState != TossState.none, 3);
        var coin = Splash.Figures!.Find("Coin")!;
        float high = coin.Position.Y;
        // Nobody knows before it lies there.
        Fresh.StepUntil(static () => PlayScript.Run("see Toss " + (Match.tossState == TossState.won ? "won" : "lost")) is null, 1);
        // A script that succeeds gives null, so the wait above ended as soon as the text appeared.
        // The coin must by then be within 0.3 of the height at which it comes to rest.
        float told = coin.Position.Y;
        Assert.Contains("svCoinLand-1", Sounding);
        Fresh.Play("wait 0.8");
        // Taken once the coin should lie still; the same pair is read again after another 0.5 and
        // must not have changed at all.
        var (place, turn) = (coin.Position, coin.Rotation);
        Assert.True(place.Y < high - 1 && told < place.Y + 0.3f, $"from {high} over {told} to {place.Y}");
        // A won toss shows the side that was called, a lost one the other. With Heads called and
        // lost, the coin's up vector must not point upwards, which reads as Tails.
        Assert.Equal(Match.tossState == TossState.won ? call : call == "Heads" ? "Tails" : "Heads", coin.Up.Y > 0 ? "Heads" : "Tails");
        Fresh.Play("wait 0.5");
        Assert.Equal((place, turn), (coin.Position, coin.Rotation));
        if (Match.tossState == TossState.won)
        {
            Assert.False(mustLose);
            Fresh.Play("press Keep first\nuntil pause");
            Assert.Equal((TossState.won_bowling, false), (Match.tossState, Globals.IsPlayerStriking()));
            return;
        }
        // A beginner kicks first whatever he calls; who cannot win pays for no other toss.
        Assert.Equal(!mustLose, PlayScript.Run("wait 2\npress Diamonds") is null);
        // The script above had to fail in this case, as there is no new toss to be bought, and the
        // match must still be playable from the same screen.
        if (mustLose) Fresh.Play("press Kick first\nuntil pause");
    }, seed: seed);

    /// <summary>
    /// The side that kicks first stands on the left. If the player kicks first, his goal makes 1-0
    /// and his save leaves it so. If he keeps first, his save gives 0-0 and his own goal then
    /// counts on the right, 0-1.
    /// </summary>
    [Theory]
    [InlineData(TossState.won_batting, "1-0", "1-0")]
    [InlineData(TossState.won_bowling, "0-0", "0-1")]
    public void The_big_score_has_the_order_of_the_card(TossState toss, params string[] scores) => Fresh.Run(() =>
    {
        KickTests.Enter(Turbo, SubGameMode.PenaltyShootout03);
        // The toss is set by hand before the match starts, so no coin is thrown and the order of
        // kicks is known.
        Match.SetToss(toss);
        InPlay.Match.StartNewMatch();
        foreach (var score in scores)
        {
            Fresh.StepUntil(static () => Controller.hud.CellShown >= 0);
            Trial.Kick(good: true);
            Fresh.StepUntil(static () => Controller.hud.lblBigNumber.Node.ActiveSelf, 10);
            Assert.Equal(score, Controller.hud.lblBigNumber.Text);
        }
    });

    [Fact]
    public void A_match_is_won_and_paid_and_the_next_one_waits() => Fresh.Run(static () =>
    {
        Start();
        // What a match has won goes into a full chest too.
        CommodityService.CreditSC1(1_000_000, "Test", bOverFill: false);
        // Read after the credit, so the later comparison shows what the match alone has paid: 40
        // coins and one diamond.
        var (coins, diamonds) = Purse;
        // Until he calls there is a way back.
        Fresh.Play(ToTheCup + "\nsee Egypt\npress Start\nuntil Heads\nwait 0.5\npress Back\nuntil Start\nwait 0.5");
        TossAndKickFirst();
        Kicks("++++");
        Fresh.Play("until Continue");
        // Neither is pressed by a player who is still tapping from play.
        Assert.Equal([true, true],
            ((string[])["Continue", "Video"]).Select(static name => BaseScreen.OnTop!.Node.FindDeep(name)!.Need<Button>().Waits));
        Fresh.Play("wait 1\nsee You won\npress Match stats\nwait 0.6\nsee Saves\npress Back\nwait 0.6\npress "
            + "Continue\nuntil Start\nwait 0.6\nsee Game 2\nsee Egypt");
        // What a win of the three-kick cup pays.
        Assert.Equal((coins + 40, diamonds + 1), Purse);
        // Told of the match that was played, not of the next.
        Assert.Equal(["gm:PenaltyShootoutTurbo, sgm:PenaltyShootout03, vsCountry:EG, variation:0, %_Completion:0"],
            Told("TournamentStats"));
        // HasBegun is already asked of the next match, while the totals of the cup include the one
        // just won.
        Assert.Equal((1, 1, 1, 0, false), (Cup.GetTotalMatchesWon(), Cup.TotalPlayed, Cup.TotalWon, Cup.TotalLost, Match.HasBegun));
        // Four good kicks are two of each role, whoever began: two goals from two kicks and two
        // saves from two keeps.
        Assert.Equal((2, 2, 2, 2), (Cup.GetTotalKicks(), Cup.GetTotalGoals(), Cup.GetTotalKeeps(), Cup.GetTotalSaves()));
        Assert.Contains("Music-Menu-1", Sounding);
        TossAndKickFirst();
        Kicks("+");
        // Escape in the middle of a match must neither leave the game mode nor lose the kick that
        // has been counted.
        Fresh.Play("key Escape\nwait 0.5");
        Assert.Equal((GameMode.PenaltyShootoutTurbo, 1), (Globals.gameMode, Match.Player.GetTotalKicks() + Match.Player.GetTotalKeeps()));
    });

    [Fact]
    public void A_lost_match_can_be_saved_by_taking_the_last_kick_back_also_after_a_restart()
    {
        string data = Fresh.Folder(), lost = "";
        Fresh.Run(() =>
        {
            Start();
            Fresh.Play(ToTheCup);
            TossAndKickFirst();
            Kicks("----");
            Fresh.Play("until Continue\nwait 1\nsee You lost");
            // The copy has to be made before the kick is taken back, so that the second run finds
            // the lost match with nothing paid yet. Both runs then go through the same steps.
            lost = KeptTests.Killed(data);
            TakeBackAndLose();
        }, data);
        Fresh.Run(static () =>
        {
            Start();
            Fresh.Play("press Play again\nuntil Back\nwait 0.5\npress Play\nuntil 3 kicks\nwait 0.5\npress 3 kicks\nuntil Back\nwait "
                + "0.5\npress Play\nuntil Continue\nwait 0.5\npress Continue\nuntil Take it back\nwait 3\nsee You lost");
            TakeBackAndLose();
        }, lost);

        static void TakeBackAndLose()
        {
            // Makes sure that the price can be paid. The purse is read after this, so the
            // differences below are the cost of the undo alone.
            CommodityService.CreditHC(100, "Test");
            var (coins, diamonds) = Purse;
            Assert.Equal(0, Match.Player.Goals);
            Fresh.Play("press Take it back\nuntil Diamonds\nwait 1.5\npress Diamonds");
            RunScreensTests.SeesTheKick();
            Assert.Equal((coins, diamonds - 3), Purse);
            // The chance is raised to 100 in Standby, before the next cells appear. If the reward
            // cell stays hidden then, that is a rule and not luck.
            Fresh.StepUntil(static () => Controller.GetState() == GMContPenaltyBase.State.Standby, 10);
            (Controller.hud.rewCellShowProb, Controller.hud.rewCellRewards) = (100, [(1, 5)]);
            Fresh.StepUntil(static () => Controller.hud.CellShown >= 0, 10);
            // It has had its cell that pays.
            Assert.False(Controller.hud.rewCell.Node.ActiveSelf);
            // Four kicks were taken and one was taken back, so the two lists hold three together,
            // and the match is open again.
            Assert.Equal((3, 1, false), (Match.statsShootout.GetGoalsA().Count + Match.statsShootout.GetGoalsB().Count, Time.TimeScale,
                Match.IsEndOfMatch()));
            Fresh.Play("until pause\nsee Turbo");
            // The same kick again; it is the last once more, and the next price is higher.
            Kicks("-");
            Fresh.Play("until Continue\nwait 1\nsee You lost\npress Take it back\nuntil Diamonds\nwait 0.6\nsee 7\npress Back\nuntil "
                + "Continue\nwait 0.6\npress Continue\nuntil Start\nwait 0.6\nsee Game 1");
            // The second price, 7, was only looked at and left with Back, so no more than the
            // first 3 diamonds are gone.
            Assert.Equal((coins, diamonds - 3), Purse);
            // The cup keeps the kick that was taken back in its totals: four kicks and the
            // repeated one make five, though the card shows four.
            Assert.Equal((0, 1, 0, 1, 5),
                (Cup.GetTotalMatchesWon(), Cup.TotalPlayed, Cup.TotalWon, Cup.TotalLost, Cup.GetTotalKicks() + Cup.GetTotalKeeps()));
        }
    }

    [Fact]
    public void The_ninetieth_win_brings_the_cup_and_then_the_choice_of_the_next() => Fresh.Run(static () =>
    {
        Start();
        Fresh.Play(ToTheCup);
        // The cup of five kicks is open by then.
        Trial.Career(1);
        // Raises the ladder directly instead of playing 89 matches, so the match played next is
        // the ninetieth.
        for (int i = 0; i < 89; i++) Cup.ladder.OnWon();
        Fresh.Play("press Back\nuntil Play\nwait 0.6\nsee 89 of 90\npress Play\nuntil Start\nwait 0.6\nsee Game 90\nsee Argentina");
        // The first round wins the cup and sees the champions' screen. The second plays Game 91 in
        // the finished cup, where that screen must not come again.
        foreach (bool first in (bool[])[true, false])
        {
            // With the toss already set, Start leads straight to the kicks and no side of the coin
            // has to be called.
            Match.SetToss(TossState.won_batting);
            Fresh.Play("press Start");
            Kicks("++++");
            Fresh.Play("until You won\nwait 1\npress Continue");
            if (first) Fresh.Play("until Champions\nwait 1.5\nsee The three-kick cup is yours\npress Continue");
            Fresh.Play("until 3 kicks\nwait 0.6\nsee Won");
            Assert.Contains("Music-Menu-1", Sounding);
            Assert.DoesNotContain("CupWon-1", Sounding);
            // The count stays at 90 in the second round too, although one more match has been won
            // by then.
            Assert.Equal((90, true, GameMode.None), (Cup.GetTotalMatchesWon(), Cup.IsWon(), Globals.gameMode));
            // The yellow way leads to the next cup.
            Fresh.Play("key Enter\nuntil Back\nwait 0.6\nsee Five-kick cup\npress Back\nuntil 3 kicks\nwait 0.6");
            // A cup that is won can still be played, against the best.
            Fresh.Play("press 3 kicks\nuntil Play\nwait 0.6\nsee Completed\npress Play\nuntil Start\nwait 0.6\nsee Game 91\n"
                + "see Argentina");
        }
    });

    [Fact]
    public void Either_side_can_win_and_only_defeats_make_the_rival_slower() => Fresh.Run(static () =>
    {
        Player.ArrivesAndIsReady();
        (Globals.gameMode, Globals.subGameMode) = (Turbo, SubGameMode.PenaltyShootout03);
        // Each round is a defeat followed by a win. The win brings the factor back to 1, so the
        // second round starts from the same value as the first.
        foreach (var toss in (TossState[])[TossState.won_batting, TossState.won_bowling])
        {
            Plays(toss, wins: false);
            Assert.Equal(MatchFinishState.Lost, Match.GetResult());
            // The last kick can be taken back, each time for more, and is as if it had never been.
            Assert.Equal("3 7 18 42 105 105", Prices(Match.GetUndoHCCost, Match.OnUndoHCSpent));
            // Six payments are made without taking a kick back, which shows that the price rises
            // with the payment itself and stops rising at the fifth.
            Assert.Equal("120 300 750 1800 4500 4500", Prices(Match.GetUndoSCCost, Match.OnUndoSCSpent));
            int kicks = Match.Player.GetTotalKicks() + Match.Player.GetTotalKeeps();
            // Takes one kick from the player's card and one from the rival's, since every kick is
            // a kick for one and a keep for the other.
            Match.UndoKick();
            Assert.Equal((kicks - 1, kicks - 1), (Match.Player.GetTotalKicks() + Match.Player.GetTotalKeeps(),
                Match.Rival.GetTotalKicks() + Match.Rival.GetTotalKeeps()));
            // The undo has opened the match again; this bad kick closes it, so that it can be
            // completed as lost.
            Kick(wins: false);
            Match.OnLOMatchCompleted();
            Assert.Equal(1.08f, Match.dynamicDifficultyF);

            Plays(toss, wins: true);
            Assert.Equal(MatchFinishState.Won, Match.GetResult());
            Match.OnLOMatchCompleted();
            Assert.Equal(1, Match.dynamicDifficultyF);
        }
        Assert.Equal((2, 2), (Cup.TotalWon, Cup.TotalLost));
        // Three kicks each are worth three points.
        Assert.Equal(6, LeaderboardsService.Get()!.GetHighScore(Turbo));

        static void Plays(TossState toss, bool wins)
        {
            Match.SetToss(toss);
            Match.StartHalf1();
            while (!Match.IsEndOfMatch()) Kick(wins);
        }

        static void Kick(bool wins)
        {
            bool strikes = Match.IsPlayerStriking();
            // Goal if the striker is the one who is to win: the player strikes and wins, or the
            // rival strikes and the player loses. With the rival striking and the player winning,
            // the two flags differ and the kick is no goal.
            StatsService.Get()!.KickResult(new(strikes == wins, GoalRegion.Left, strikes));
        }

        // Reads the price before paying, so the first number is the price of the first undo.
        static string Prices(Func<int> price, Action pay) => string.Join(' ', Enumerable.Range(0, 6).Select(_ =>
        {
            int now = price();
            pay();
            return now;
        }));
    });

    /// <summary>Whoever kicks, and wherever the player dives.</summary>
    [Fact]
    public void Goals_and_saves_count_on_the_side_where_the_player_saw_them() => Fresh.Run(static () =>
    {
        KickTests.Enter(Turbo, SubGameMode.PenaltyShootout11);
        var match = StatsService.Get()!.GetCurrMatchStats()!;
        var hud = Controller.hud;
        var wrong = new List<string>();
        for (int kick = 0; kick < 14; kick++)
        {
            // One that comes near the middle is on neither side.
            while (true)
            {
                Fresh.StepUntil(() => hud.CellShown >= 0, 10);
                // Remainders 3 to 5 are the columns near the middle. Cell 13 gives 4 and is
                // excluded; it also serves below as the middle of the goal. Such a round is passed
                // over and new cells are awaited.
                if (hud.GetIndxCellMaxChance() % 9 is < 3 or > 5) break;
                InPlay.Match.StaminaAddedContinueMatch();
            }
            bool strikes = Globals.IsPlayerStriking();
            // He saves, dives away from the ball, or dives to it and is too late.
            int how = strikes ? 0 : kick / 2 % 3;
            // Stops on the best cell, or for a dive away from the ball on any other: the
            // comparison of the cells has to equal how != 1.
            Fresh.StepUntil(() => hud.CellShown >= 0 && hud.CellShown == hud.GetIndxCellMaxChance() == (how != 1), 10);
            hud.OnTapToSelect();
            Fresh.StepUntil(static () => Controller.IsDrawn);
            // Set after the draw, which would otherwise overwrite it.
            if (how > 0) Controller.bGoal = true;
            Fresh.StepUntil(static () => InPlay.Match.IsDeliveryResultPending(), 10);
            // The side is judged on the screen, as the player sees it, and while the result is
            // still pending, so before the statistics have counted the kick.
            var eye = Camera.Main!;
            var side = eye.WorldToScreen(InPlay.Ball.Node.Position).X < eye.WorldToScreen(GoalCells.Position(13)).X
                ? GoalRegion.Left : GoalRegion.Right;
            int before = Counted();
            Fresh.StepUntil(static () => !InPlay.Match.IsDeliveryResultPending(), 10);
            // Mismatches are collected instead of ending the test, so the message names each kind
            // of kick that went to the wrong side.
            if (Counted() != before + 1) wrong.Add($"{(strikes ? "goal" : how == 0 ? "save" : "goal of the rival")} on the {side}");

            // Looks at the one counter this kick should raise, on the side that was seen; it is
            // read before and after the result.
            int Counted() => strikes ? match.Player.GetTotalGoals(side) : how == 0 ? match.Player.GetTotalSaves(side)
                : match.Rival.GetTotalGoals(side);
        }
        Assert.True(wrong.Count == 0, "Not counted: " + string.Join(", ", wrong));
    });

    /// <summary>On the star, and the arrow stopped far from the middle.</summary>
    [Fact]
    public void Who_keeps_saves_as_often_as_he_was_told() => Fresh.Run(static () =>
    {
        KickTests.Enter(Turbo, SubGameMode.PenaltyShootout03);
        // There has to be an arrow.
        while (Cup.ladder.Won < 20) Cup.ladder.OnWon();
        // The player keeps from the first kick on, so the drawn percentage stands for his chance
        // of a save.
        Match.SetToss(TossState.won_bowling);
        InPlay.Match.StartNewMatch();
        var hud = Controller.hud;
        int saves = 0, told = 0;
        for (int kick = 0; kick < 200; kick++)
        {
            Fresh.StepUntil(() => hud.CellShown >= 0 && hud.CellShown == hud.GetIndxCellMaxChance());
            hud.OnTapToSelect();
            // The narrow window keeps the arrow off the middle, so the percentage that is added up
            // includes the cost of a poor stop.
            Fresh.StepUntil(() => hud.ArrowSwings && hud.GetChanceArrowPercent() is > 14 and < 23);
            hud.OnTapToSelect();
            Fresh.Steps(2);
            told += hud.GetFinalGoalProb();
            if (!Controller.bGoal) saves++;
            // Goes on without waiting for the kick's result, which lets one match serve for all
            // 200 draws.
            InPlay.Match.StaminaAddedContinueMatch();
        }
        // The sum of the percentages divided by 100 is the number of saves to expect. With 60 each
        // time it is 12000, so 105 to 135 saves would pass.
        Assert.InRange(saves, told / 100 - 15, told / 100 + 15);
    });

    /// <summary>
    /// The signs alternate between the sides, beginning with the first kicker. In "10101" he leads
    /// 3-0 and the other has three kicks left: still open, but a miss now leaves two for three
    /// goals. In "111111110011" both have scored after the level ten, so a new pair begins and its
    /// first kick cannot decide.
    /// </summary>
    [Theory]
    // Kicks of both sides in turn, whether it is over then, and whether the coming kick can be the last.
    [InlineData(5, "10101", false, true)] // 3 of 3 and 0 of 2
    [InlineData(5, "101010", true, false)]
    [InlineData(5, "1111111100", false, false)] // level after five each
    [InlineData(5, "11111111001", false, true)]
    [InlineData(5, "111111110010", true, false)]
    [InlineData(5, "111111110011", false, false)]
    [InlineData(3, "", false, false)]
    [InlineData(3, "101", false, true)]
    [InlineData(3, "1010", true, false)]
    public void A_shoot_out_ends_when_one_side_cannot_catch_up(int kicksASide, string kicks, bool over, bool canEnd)
    {
        var score = new ShootoutStats(kicksASide);
        score.Start();
        foreach (char c in kicks)
        {
            // Asked before each kick, so a row of signs must not go on after the match is decided.
            Assert.False(score.IsGameOver());
            score.KickResult(c == '1', GoalRegion.Left);
        }
        Assert.Equal((over, canEnd), (score.IsGameOver(), score.CanEndNow()));
    }

    /// <summary>
    /// The player's own nation is never among his rivals: for EG the ladder begins with PL instead,
    /// and for AR it ends with FR.
    /// </summary>
    [Theory]
    [InlineData("US", "EG", "AR")]
    [InlineData("EG", "PL", "AR")]
    [InlineData("AR", "EG", "FR")]
    [InlineData("IS", "PL", "AR")] // from outside the best
    public void The_ladder_has_thirty_nations_for_everybody(string own, string first, string last) => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        PlayerProgressService.Get()!.SetCountrySelection(own + ",Home,Home");
        var ladder = Cup.ladder;
        var met = new List<string>();
        for (int i = 0; i < 90; i++)
        {
            // A nation is met three times in a row, as variations 0, 1 and 2, which makes 90 wins
            // out of 30 nations.
            Assert.Equal((i, i % 3, false), (ladder.Won, ladder.NextVariation, ladder.IsWon));
            Assert.Equal(i == 89, Cup.IsTournamentWinMatch());
            // Adds a nation only when it differs from the one before, so its three matches leave
            // one entry.
            if (met.LastOrDefault() != ladder.Next.countryCode) met.Add(ladder.Next.countryCode);
            ladder.OnWon();
        }
        Assert.Equal((30, first, last, true, 100),
            (met.Distinct().Count(), met[0], met[^1], ladder.IsWon, Cup.GetPercentMatchesComleted()));
        Assert.DoesNotContain(own, met);
        // A win beyond the last step must leave the count at 90.
        ladder.OnWon();
        Assert.Equal((90, 2.5f), (ladder.Won, Cup.GetCurrLevelData().savemeCostF));
        // With another country one of the nations is new, and the cup can still be won.
        PlayerProgressService.Get()!.SetCountrySelection((own == "BR" ? "ES" : "BR") + ",New,New");
        // One new nation brings at most three more matches, so three wins have to be enough.
        for (int i = 0; i < 3 && !ladder.IsWon; i++) ladder.OnWon();
        Assert.True(ladder.IsWon);
    });
}
