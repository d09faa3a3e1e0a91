/*
 * Plays the same person on one or more computers, each with a data folder of its own, against a
 * server that keeps progress and scores. Computer.On is one run of the game; a second run on the
 * same folder is a restart, and one on a new folder is another computer. Computer.Elsewhere reads
 * or changes the online copy behind the game's back. Replaced Http services lose, delay or
 * overhear requests, to hit the moments at which progress could be lost or mixed up.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>What belongs to a player is neither lost, nor paid twice, nor left to the next one.</summary>
public class OwnedTests
{
    private const GameMode Strike = GameMode.VuvodidOzavudUrovo;
    /// <summary>
    /// True while this computer's progress and the online one differ and the player has not yet
    /// chosen between them.
    /// </summary>
    private static bool IsAsked => PlayerProgressService.Get()!.HasConflictedLocalProgress();

    [Fact]
    public void Who_has_paid_here_is_asked_unless_nothing_was_done_since()
    {
        var second = Fresh.Folder();
        Computer.On(Fresh.Folder(), "Pam", static () =>
        {
            Computer.Scores(5);
            Computer.SignsIn();
        });
        Computer.On(second, "Pam", static () =>
        {
            // A payment without a goal is enough for the question. The 5 seen in the script are
            // the goals online; the choice then keeps this computer's progress, with 0 goals and 5
            // paid.
            PlayerProgressService.Get()!.OnIAPSpend(5);
            Computer.SignsIn();
            Fresh.Play("until Keep this one\nwait 0.5\nsee 5\npress OnBtnSetPrev\nwait 0.5\npress Yes\nwait 0.5");
            Computer.Syncs();
            Assert.Equal((0, 5f), (Computer.Goals, PlayerProgressService.Get()!.totalIAPSpend));
        });
        Computer.On(second, "Pam", static () =>
        {
            Computer.WaitsForSync();
            // Nothing was done here since the last sync, so the change from elsewhere is taken
            // without a question, and the payment stays.
            Computer.Elsewhere("Pam", static progress => progress["Commodities"]["Diamonds"] = 3);
            Computer.Syncs();
            Assert.Equal((3, 5f, false), (CommodityService.GetHCBalance(), PlayerProgressService.Get()!.totalIAPSpend, IsAsked));
            // Somebody gives it up: that may have been another one.
            Computer.Elsewhere("Pam", static progress => progress.Clear());
            Computer.Syncs();
            Fresh.Play("until Keep this one");
        });
    }

    [Fact]
    public void Of_two_computers_that_write_at_once_neither_overwrites_the_other_unseen() =>
        Computer.On(Fresh.Folder(), "Quentin", static () =>
        {
            Computer.Scores(4);
            Computer.SignsIn();
            Fresh.Play("until msgOK\npress msgOK\nwait 1");
            Computer.Scores(2);
            // The writing elsewhere must happen once. Without the flag a later look at the
            // progress would set off another one.
            bool written = false;
            // Between the look and the writing.
            Platform.Http = new Computer.Overhears("GET /progress", () =>
            {
                if (!written) Computer.Elsewhere("Quentin", static progress => progress["Commodities"]["Diamonds"] = 9);
                return written = true;
            });
            Computer.Syncs();
            // The other computer's 9 diamonds are in play while this one's 4 + 2 = 6 goals wait
            // for the choice. Neither is gone before the player has decided.
            Assert.Equal((9, true), (CommodityService.GetHCBalance(), IsAsked));
            Fresh.Play("until Keep this one\nwait 0.5\nsee 6\npress OnBtnSetPrev\nwait 0.5\npress Yes\nwait 0.5");
            Assert.Equal(6, Computer.Goals);
        });

    [Fact]
    public void After_a_deletion_that_failed_the_game_goes_on_saving()
    {
        var data = Fresh.Folder();
        Computer.On(data, "Rita", static () =>
        {
            Computer.Scores(4);
            Computer.SignsIn();
            // The game never hears how its deletion ended, and has to report that and go on with
            // the progress it has.
            Platform.Http = new Computer.LosesAnswers(static r => r == "DELETE /progress");
            Fresh.Play("until msgOK\npress msgOK\nwait 1\npress Erase progress\nwait 0.5\npress Yes\nwait 1\npress Yes\n"
                + "until msgOK\nwait 0.5\npress msgOK\nwait 0.5");
            // With no network left, the 4 + 3 = 7 goals of the next run can only come from the
            // disk.
            Platform.Http = new Computer.Unplugged();
            Computer.Scores(3);
        });
        Computer.On(data, "Rita", static () => Assert.Equal(7, Computer.Goals));
    }

    [Fact]
    public void The_present_for_signing_in_is_known_online_at_once_and_signing_out_brings_none()
    {
        Computer.On(Fresh.Folder(), "Sal", static () =>
        {
            Computer.SignsIn();
            var copy = Computer.Elsewhere("Sal");
            // The present is worth 25: Sal has 45 online, Tom below only 20. The mark that it was
            // given has to arrive together with the diamonds, or it could be given again on
            // another computer.
            Assert.Equal((45, true), (copy["Commodities"]["Diamonds"].AsInt, copy["StrFBLogInReward"].AsBool));
        });
        Computer.On(Fresh.Folder(), "Tom", static () =>
        {
            // Tom's sign-in never learns his online progress, so no present is due yet, and
            // signing out must not bring it either.
            Platform.Http = new Computer.LosesAnswers(static r => r == "GET /progress");
            Computer.SignsIn();
            Platform.Http = new HttpService();
            Fresh.Play("press Sign out of Google\nwait 0.5\npress Yes\nwait 1");
            Fresh.StepUntil(static () => !PlayerProgressService.IsLoggedInToAnySocialNW());
            Assert.Equal(20, Computer.Elsewhere("Tom")["Commodities"]["Diamonds"].AsInt);
        });
    }

    /// <summary>The scores that the server has of a player, and the one that the game takes for his own.</summary>
    private static int Own => LeaderboardsService.Get()!.GetHighScore(Strike);

    private static void Runs(int score) =>
        LeaderboardsService.Get()!.SubmitHighScore(Strike, score, 0, Util.ToString(score), "", "", false);

    /// <summary>
    /// Either the answers about scores are lost, or they come so late that Una has already signed
    /// out. The case is part of the players' names, which gives each case accounts of its own.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_signs_out_leaves_no_scores_to_the_next_player(bool late) => Computer.On(Fresh.Folder(), $"Una {late}", () =>
    {
        Computer.SignsIn();
        Fresh.Play("until msgOK\npress msgOK\nwait 1");
        Platform.Http = late ? new Computer.Slow("/boards/", 15) : new Computer.LosesAnswers(static r => r.Contains("/boards/"));
        Runs(70);
        Fresh.Steps(30);
        Assert.Equal(70, Own);
        Fresh.Play("press Sign out of Google\nwait 0.5\npress Yes\nwait 1");
        Fresh.StepUntil(static () => !PlayerProgressService.IsLoggedInToAnySocialNW());
        Assert.Equal(0, Own);
        Platform.Http = new HttpService();
        LocalPlayer.BrowseAs($"Vito {late}");
        Computer.SignsIn();
        // These 1200 steps leave time for the answer held back since Una's run to come in while
        // Vito is signed in. It must not become his score, neither in the service nor in what is
        // saved.
        Fresh.Steps(60 * 20);
        Player.Saves();
        Assert.Equal((0, 0), (Own, PlayerProgressService.GetProgressJson()![Strike.ToString()]["SubmittedScore"].AsInt));
    });

    [Fact]
    public async Task The_last_run_stands_in_all_lists_though_the_game_was_closed_at_once()
    {
        Computer.On(Fresh.Folder(), "Xan", static () =>
        {
            PlayerProgressService.Get()!.SetCountrySelection("SE, Sweden");
            Computer.SignsIn();
            // The run of the game ends right after this, with no step in which the score could be
            // sent at leisure.
            Runs(41);
        });
        // The lists are read by another caller directly from the server, so nothing that the game
        // remembers can make the test pass. Xan's country was set before the sign-in, and his 41
        // has to be in the Swedish list too.
        var guest = Caller.New();
        await guest.Start();
        foreach (var list in new[] { "all", "current", "country?country=SE" })
            Assert.Contains((await guest.Ask("GET", "/boards/1/" + list)).Body["lines"]!.AsArray(),
                static l => (string?)l!["Nm"] == "Xan" && (int)l["TpSc"]! == 41);
    }

    [Fact]
    public void No_score_goes_out_before_the_choice_and_the_better_one_counts_after_it()
    {
        Computer.On(Fresh.Folder(), "Wim", static () =>
        {
            Computer.SignsIn();
            Runs(30);
            // The 30 has to be on the server before the second computer signs in, as it is the
            // better score there.
            Fresh.StepUntil(static () => !LeaderboardsService.Get()!.IsScorePendingSubmit(Strike));
        });
        Computer.On(Fresh.Folder(), "Wim", static () =>
        {
            Computer.Scores(3);
            Runs(12);
            bool sent = false;
            // Used only to listen: it notes whether a score went out and returns false, so no
            // answer is lost.
            Platform.Http = new Computer.LosesAnswers(r =>
            {
                sent |= r.StartsWith("PUT /boards/", StringComparison.Ordinal);
                return false;
            });
            Computer.SignsIn();
            Fresh.Play("until Keep this one\nwait 3");
            Runs(14);
            Fresh.Steps(60);
            Assert.False(sent);
            Fresh.Play("press OnBtnSetPrev\nwait 0.5\npress Yes\nwait 3");
            // The choice keeps this computer's 3 goals, but the scores are not part of it: of 12,
            // 14 and the earlier 30 the best one counts.
            Assert.Equal((3, true, 30), (Computer.Goals, sent, Own));
        });
    }
}
