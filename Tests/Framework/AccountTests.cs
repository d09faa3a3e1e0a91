/*
 * Plays whole stories of signing in, syncing, leaving and erasing, with progress kept in a folder
 * and a copy of it on a server. Computer.On runs one session of the game: the same folder again is
 * a restart, another folder another computer, and the name picks the account at the network.
 * Online copies outlive a session, so names are not shared between tests. Inside a session the
 * test scores and syncs through Computer, works the screens with scripts for Fresh.Play and spoils
 * the line by replacing Platform.Http. What one session leaves behind is what the next one checks,
 * so their order matters.
 */
using DuridaRuvir;

namespace Tests;

public class AccountTests
{
    [Fact]
    public void Who_signs_in_finds_everything_on_the_second_computer_and_leaves_an_empty_one()
    {
        string first = Fresh.Folder(), second = Fresh.Folder();
        Computer.On(first, "Anna", () =>
        {
            Computer.Scores(7);
            Computer.SignsIn();
            // 20 is what a new player has, 25 the present for signing in.
            Assert.Equal(20 + 25, CommodityService.GetHCBalance());
            Assert.Equal("Anna", PlayerProgressService.GetSocialName(false));
            Fresh.Play("until Diamonds for signing in\npress OK\nwait 0.5\nsee Sign out of Google");
            // The present was given after the copy was made.
            Computer.Syncs();
        });
        Computer.On(second, "Anna", () =>
        {
            Assert.Equal(0, Computer.Goals);
            Computer.SignsIn();
            // The 45 come with the copy: neither the 20 of the new start nor a second present is
            // added.
            Assert.Equal((7, 45), (Computer.Goals, CommodityService.GetHCBalance()));
            // No sync is asked for after these two goals. Signing out has to send them first, or
            // the first computer would not find 9 below.
            Computer.Scores(2);
            Fresh.Play("until Sign out of Google\nwait 0.5\npress Sign out of Google\nwait 0.5\nsee waits online\npress Yes\nwait 1");
            Fresh.StepUntil(static () => !PlayerProgressService.IsLoggedInToAnySocialNW());
            Fresh.Steps(30);
            // The computer is as new: no goals, the first 20 diamonds and no id.
            Assert.Equal((0, 20, ""), (Computer.Goals, CommodityService.GetHCBalance(), PlayerProgressService.GetSocialId()));
        });
        // Signed in as before the restart, without a question; what was played elsewhere is there.
        Computer.On(first, "Anna", () =>
        {
            Assert.Equal("Anna", PlayerProgressService.GetSocialName(false));
            Computer.Syncs();
            Assert.Equal(9, Computer.Goals);
        });
        Computer.On(second, "Bert", static () => Assert.Equal(0, Computer.Goals));
    }

    [Fact]
    public void Only_who_played_on_both_computers_is_asked_which_progress_goes_on()
    {
        string first = Fresh.Folder(), second = Fresh.Folder();
        Computer.On(first, "Carla", static () =>
        {
            Computer.Scores(10);
            Computer.SignsIn();
        });
        Computer.On(second, "Carla", static () =>
        {
            Computer.Scores(3);
            Computer.SignsIn();
            // 3 goals stand here and 10 online. OnBtnSetNew goes on with the 10, so the next goal
            // makes 11.
            Fresh.Play("until Keep this one\nwait 0.5\nsee 3\nsee 10\npress OnBtnSetNew\nwait 0.5\npress Yes\nwait 0.5");
            Computer.Scores(1);
        });
        Computer.On(first, "Carla", static () =>
        {
            // Fewer diamonds, too: whoever has done nothing here loses nothing.
            Computer.WaitsForSync();
            Assert.Equal((11, false), (Computer.Goals, ChooseProgressScreen.IsActive()));
            // From here to the end of the session nothing reaches the server. This computer goes
            // from 11 to 15, the second one from 11 to 12: both have moved on from the same copy,
            // which makes it a question again.
            Platform.Http = new Computer.Unplugged();
            Computer.Scores(4);
        });
        Computer.On(second, "Carla", static () =>
        {
            Computer.WaitsForSync();
            Computer.Scores(1);
        });
        Computer.On(first, "Carla", static () => Fresh.Play("until Keep this one\nwait 0.5\nsee 15\nsee 12"));
        // Ended before the choice, which waits.
        Computer.On(first, "Carla", static () =>
        {
            // While the choice is open the game stands at the online 12; the 15 are kept aside,
            // and OnBtnSetPrev brings them back.
            Assert.Equal(12, Computer.Goals);
            Fresh.Play("until Keep this one\nwait 0.5\nsee 15\nsee 12\npress OnBtnSetPrev\nwait 0.5\nsee This computer\npress "
                + "Yes\nwait 0.5");
            Computer.WaitsForSync();
            Assert.Equal(15, Computer.Goals);
            Computer.Scores(1);
        });
        Computer.On(second, "Carla", static () =>
        {
            // The chosen 15 and one more goal arrive here. This computer has nothing unsent, so it
            // is not asked.
            Computer.WaitsForSync();
            Assert.Equal((16, false), (Computer.Goals, ChooseProgressScreen.IsActive()));
        });
    }

    /// <summary>
    /// Each case loses the answer to one request that the server has carried out all the same. The
    /// third also rewrites the account file before the restart.
    /// </summary>
    [Theory]
    [InlineData("PUT /progress")]
    [InlineData("POST /session/signin")]
    [InlineData("POST /session/signin", true)]
    public void An_answer_that_is_lost_makes_nobody_a_stranger(string request, bool keptByEarlierGame = false)
    {
        string first = Fresh.Folder(), second = Fresh.Folder();
        // The first word is the name that the game shows; the rest gives each case an account of
        // its own on the server.
        var name = $"Dora {request}{keptByEarlierGame}";
        Computer.On(first, name, () =>
        {
            Computer.Scores(4);
            // A copy can only be sent with an account, so this case signs in before the line goes
            // bad. In the other two the sign-in itself gets no answer.
            if (request.StartsWith("PUT", StringComparison.Ordinal)) Computer.SignsIn();
            Platform.Http = new Computer.LosesAnswers(r => r == request);
            if (PlayerProgressService.IsLoggedInToAnySocialNW()) Computer.Syncs();
            else Assert.True(GoogleService.Get()!.Login());
            Fresh.Steps(60);
            Computer.Scores(3);
        });
        if (keptByEarlierGame)
        {
            var file = Path.Combine(first, "account.json");
            var kept = Json.Parse(SafeFile.ReadText(file))!;
            // The list in next becomes its only entry, as plain text, and the game must read this
            // form as well. Single throws at any other count.
            kept["next"] = kept["next"].Items.Single().AsText;
            SafeFile.Write(file, kept.ToString());
        }
        Computer.On(first, name, static () =>
        {
            // Nothing here asks for a sign-in: the game finishes by itself what the last session
            // began.
            Fresh.StepUntil(static () => PlayerProgressService.IsLoggedInToAnySocialNW());
            Assert.Equal("Dora", PlayerProgressService.GetSocialName(false));
            Computer.Scores(1);
            Computer.Syncs();
            // 4 + 3 + 1. The copy that the lost request left on the server is the game's own and
            // must not look like progress from elsewhere.
            Assert.Equal((8, false), (Computer.Goals, PlayerProgressService.Get()!.HasConflictedLocalProgress()));
        });
        Computer.On(second, name, static () =>
        {
            Computer.SignsIn();
            Assert.Equal(8, Computer.Goals);
        });
    }

    [Fact]
    public void A_second_account_without_an_answer_costs_nobody_the_first()
    {
        var first = Fresh.Folder();
        Computer.On(first, "Rob", static () =>
        {
            Computer.Scores(4);
            Computer.SignsIn();
            Fresh.Play("until msgOK\npress msgOK\nwait 1");
            // Google is signed in already; only the sign-in with Facebook gets no answer.
            Platform.Http = new Computer.LosesAnswers(static r => r == "POST /session/signin");
            Assert.True(FacebookService.Get()!.Login());
            Fresh.Play("until Please try again later\npress OK\nwait 1");
            Computer.Scores(3);
        });
        Computer.On(first, "Rob", static () =>
        {
            // What the player was told had failed turns out to be linked after the restart,
            // without a new login.
            Fresh.StepUntil(static () => PlayerProgressService.TotalSignedIn() == 2);
            Computer.Syncs();
            Assert.Equal((7, false), (Computer.Goals, PlayerProgressService.Get()!.HasConflictedLocalProgress()));
        });
    }

    [Fact]
    public void An_account_with_progress_of_its_own_can_be_linked_to_this_one()
    {
        string first = Fresh.Folder(), second = Fresh.Folder();
        // Signing in, with no goal scored, is enough to give the Facebook account progress of its
        // own, which the first computer then runs into.
        Computer.On(second, "Finn", static () => Computer.SignsIn("Facebook"));
        Computer.On(first, "Finn", static () =>
        {
            Computer.Scores(6);
            Computer.SignsIn();
            Fresh.Play("until msgOK\npress msgOK\nwait 1");
            Assert.True(FacebookService.Get()!.Login());
            Fresh.Play("until already has progress\nwait 0.5\npress No\nwait 0.5");
            // No leaves the first account as it was and also ends the login, so that it can be
            // begun anew below.
            Assert.Equal((1, false), (PlayerProgressService.TotalSignedIn(), FacebookService.Get()!.IsLoginInProgress()));
            Assert.True(FacebookService.Get()!.Login());
            Fresh.Play("until already has progress\nwait 0.5\npress Yes\nuntil account is linked\npress OK\nwait 0.5");
            Computer.WaitsForSync();
            // The 6 goals of this computer go on; the empty progress of the Facebook account is
            // given up.
            Assert.Equal((2, 6), (PlayerProgressService.TotalSignedIn(), Computer.Goals));
            // Leaving one of two accounts takes nothing away.
            Assert.True(GoogleService.Get()!.Logout());
            Fresh.StepUntil(static () => PlayerProgressService.TotalSignedIn() == 1);
            Fresh.Steps(60);
            Assert.Equal((6, 45), (Computer.Goals, CommodityService.GetHCBalance()));
        });
        // Another account of the same network: whoever comes takes the progress along.
        Computer.On(first, "Finja", static () =>
        {
            Assert.True(GoogleService.Get()!.Login());
            Fresh.StepUntil(static () => GoogleService.Get()!.IsLoggedIn());
            Computer.WaitsForSync();
            Assert.Equal((1, 6), (PlayerProgressService.TotalSignedIn(), Computer.Goals));
        });
        // An empty folder can get the 6 goals only from the server, which shows that they went to
        // Finja's account.
        Computer.On(Fresh.Folder(), "Finja", static () =>
        {
            Computer.SignsIn();
            Assert.Equal(6, Computer.Goals);
        });
    }

    /// <summary>
    /// The settings with the one switch turned that announces the end of the Facebook login.
    /// Replace leaves a text as it is when it finds nothing, so spelling and spacing must match the
    /// settings exactly.
    /// </summary>
    private static string WithoutFacebook =>
        Resources.Text("Text/AppSettings")!.Replace("\"ShowLoginDeprication\": false", "\"ShowLoginDeprication\": true");

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_is_invited_to_an_account_that_will_end(bool ends) => Computer.On(Fresh.Folder(), "Tim", () =>
    {
        if (ends) Player.GetsSettings(WithoutFacebook);
        // 60 goals are enough for the invitation; with 59 it does not come, and the test would
        // have nothing to look at.
        Computer.Scores(60);
        Assert.True(SignInInvitation.TryShow());
        Fresh.Play("wait 0.5\nsee Sign in with Google");
        // Run answers null when the script went through. With the end announced the button must be
        // missing, so there the script has to fail.
        Assert.Equal(ends, PlayScript.Run("see Sign in with Facebook") is not null);
    });

    [Fact]
    public void Who_leaves_Facebook_takes_the_progress_to_another_account()
    {
        string first = Fresh.Folder();
        Computer.On(first, "Gil", static () =>
        {
            Computer.Scores(3);
            Computer.SignsIn("Facebook");
            Fresh.Play("until msgOK\npress msgOK\nwait 1");
            Player.GetsSettings(WithoutFacebook);
            // Each notice says whether it has something to show. Contains stops at the first that
            // says yes, so the ones behind it are not run.
            Assert.Contains(MenuNotices.All, static step => step(UISettings.instance!));
            Fresh.Play("until will end soon\nwait 0.5\npress msgOK");
            Fresh.StepUntil(static () => GoogleService.Get()!.IsLoggedIn());
            Computer.WaitsForSync();
            // Google has taken the place of Facebook with everything that was there: one account,
            // the 3 goals and 45 diamonds, so no second present.
            Assert.Equal((1, 3, 45), (PlayerProgressService.TotalSignedIn(), Computer.Goals, CommodityService.GetHCBalance()));
        });
        Computer.On(Fresh.Folder(), "Gil", static () =>
        {
            Computer.SignsIn();
            Assert.Equal(3, Computer.Goals);
        });
    }

    [Fact]
    public void Who_was_signed_in_is_asked_to_come_back()
    {
        string first = Fresh.Folder();
        Computer.On(first, "Hal", static () => Computer.SignsIn());
        // The server knows the installation no more.
        File.Delete(Path.Combine(first, "account.json"));
        // The older copy goes too, so that nothing of the account file is left. The rest of the
        // folder still knows that Google was used, which WasSignedIn tells below.
        File.Delete(Path.Combine(first, "account.json.old"));
        Computer.On(first, "Hal", static () =>
        {
            Computer.Scores(2);
            Assert.True(GoogleService.Get()!.WasSignedIn());
            Assert.Contains(MenuNotices.All, static step => step(UISettings.instance!));
            Fresh.Play("until signed in with Google before\nwait 0.5\npress Yes");
            Fresh.StepUntil(static () => GoogleService.Get()!.IsLoggedIn());
            Computer.WaitsForSync();
            // The present is given once in a player's life.
            Assert.Equal((2, 45), (Computer.Goals, CommodityService.GetHCBalance()));
        });
    }

    [Fact]
    public void Who_is_offline_is_not_asked_to_come_back_before_it_can_be_done()
    {
        var first = Fresh.Folder();
        Computer.On(first, "Ole", static () => Computer.SignsIn());
        File.Delete(Path.Combine(first, "account.json"));
        File.Delete(Path.Combine(first, "account.json.old"));
        Computer.On(first, "Ole", static () =>
        {
            var device = new TestDevice();
            Platform.Device = device;
            device.HasNetwork = false;
            Fresh.Steps(600);
            // Here every notice is run and none may say yes: without a network the player could
            // not do what it asks for.
            Assert.DoesNotContain(MenuNotices.All, static step => step(UISettings.instance!));
            device.HasNetwork = true;
            Fresh.Steps(600);
            Assert.Contains(MenuNotices.All, static step => step(UISettings.instance!));
            Fresh.Play("until signed in with Google before");
        });
    }

    [Fact]
    public void Friends_come_and_go_with_their_account()
    {
        string first = Fresh.Folder(), kept = Path.Combine(first, "account.json");
        // Pia has to sign in first, so that Quin finds a friend there.
        Computer.On(Fresh.Folder(), "Pia", static () => Computer.SignsIn("Facebook"));
        Computer.On(first, "Quin", () =>
        {
            Computer.SignsIn("Facebook");
            Assert.Contains("Pia", FacebookService.Get()!.GetCachedFriendNames().Values);
            Fresh.Play("until msgOK\npress msgOK\nwait 1\npress Sign out of Facebook\nwait 0.5\npress Yes\nwait 1");
            Fresh.StepUntil(static () => !PlayerProgressService.IsLoggedInToAnySocialNW());
            // Files are written behind the game's back; without this wait the one read next could
            // still hold the old text.
            Disk.Finish();
            Assert.DoesNotContain("Pia", File.ReadAllText(kept), StringComparison.Ordinal);
            // A game that the network has not examined may not ask for them.
            Player.GetsSettings(Resources.Text("Text/AppSettings")!.Replace("\"UserFriendsPermission\": true",
                "\"UserFriendsPermission\": false"));
            Computer.SignsIn("Facebook");
            Assert.Empty(FacebookService.Get()!.GetCachedFriendIDs());
        });
    }

    [Fact]
    public void A_silent_server_adds_nothing_to_the_start()
    {
        // Counts the frames from the splash until the menu is visible and takes input. The account
        // is made in a session before, on the same folder, so that the measured start has
        // something to ask the server. prepare runs before the scene is loaded.
        int Frames(Action prepare)
        {
            var data = Fresh.Folder();
            Computer.On(data, "Ida", static () => Computer.SignsIn());
            int frames = 0;
            Fresh.Run(() =>
            {
                prepare();
                Scenes.Load("Splash");
                for (; !MenuScreen.IsActive() || MenuScreen.instance is not { uiCam: { Visible: true, Enabled: true } }; frames++)
                    Fresh.Steps();
            }, data);
            return frames;
        }

        int without = Frames(static () => { });
        // Guards the measure itself: a start that is over at once would make the equality below
        // say nothing.
        Assert.InRange(without, 5, 1200);
        // The same to the frame: the start may not wait for the server even once.
        Assert.Equal(without, Frames(static () => FakeServer.Start().Silent = true));
    }

    [Fact]
    public void Who_stays_signed_out_loses_only_what_he_agrees_to() => Computer.On(Fresh.Folder(), "Jon", static () =>
    {
        Computer.SignsIn();
        Fresh.Play("until msgOK\npress msgOK\nwait 1");
        Computer.Scores(4);
        // From here no request gets an answer, so the game cannot know whether the 4 goals are
        // online and has to ask before it drops them.
        Platform.Http = new Computer.LosesAnswers(static _ => true);
        Fresh.Play("press Sign out of Google\nwait 0.5\npress Yes\nuntil Not everything is online\nwait 0.5\npress No\nwait 1");
        // No keeps the goals and the account, and the sign of waiting must be gone as well, or the
        // player would be stuck behind it.
        Assert.Equal((4, true, false), (Computer.Goals, GoogleService.Get()!.IsLoggedIn(), UtilExt.bActivityIndicatorActive));
        Fresh.Play("press Sign out of Google\nwait 0.5\npress Yes\nuntil Not everything is online\nwait 0.5\npress Yes\nwait 2");
        Assert.Equal((0, false), (Computer.Goals, GoogleService.Get()!.IsLoggedIn()));
    });

    /// <summary>
    /// isDone tells two ways of getting no answer apart: the server has signed the account out and
    /// word of it is lost, or the request never reaches it.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Leaving_one_of_two_accounts_takes_nothing_away_without_an_answer(bool isDone)
    {
        var data = Fresh.Folder();
        var name = $"Mia {isDone}";
        Computer.On(data, name, () =>
        {
            Computer.SignsIn();
            Fresh.Play("until msgOK\npress msgOK\nwait 1");
            Assert.True(FacebookService.Get()!.Login());
            Fresh.StepUntil(static () => PlayerProgressService.TotalSignedIn() == 2);
            Computer.WaitsForSync();
            Computer.Scores(4);
            Platform.Http = isDone ? new Computer.LosesAnswers(static r => r == "POST /session/signout")
                : new Computer.Unplugged();
            // The progress stays with the other account, so the game does not ask before it tries;
            // it only tells that it did not work.
            Fresh.Play("press Sign out of Google\nuntil Please try again later\nwait 0.5\npress OK\nwait 0.5");
            Assert.Equal((4, 2, false), (Computer.Goals, PlayerProgressService.TotalSignedIn(), UtilExt.bActivityIndicatorActive));
        });
        Computer.On(data, name, () =>
        {
            // What the server has done is completed by the game itself; what never reached it has
            // to be pressed again.
            if (!isDone) Fresh.Play("press Sign out of Google");
            Fresh.StepUntil(static () => PlayerProgressService.TotalSignedIn() == 1);
            Computer.Syncs();
            Assert.Equal((4, true), (Computer.Goals, FacebookService.IsLoggedIn()));
        });
    }

    [Fact]
    public void Scores_that_are_on_their_way_hold_up_no_progress()
    {
        string first = Fresh.Folder(), second = Fresh.Folder();
        Computer.On(first, "Sue", static () =>
        {
            Computer.Scores(5);
            Computer.SignsIn();
        });
        Computer.On(second, "Sue", static () =>
        {
            // Only the score boards are slow, so their fetch is still under way when the sign-in
            // comes.
            Platform.Http = new Computer.Slow("/boards/", 15);
            LooksAtScores();
            Computer.SignsIn();
            Assert.Equal(5, Computer.Goals);
            Computer.Scores(2);
            Fresh.StepUntil(static () => !LeaderboardsService.IsFetchingOrSubmittingInProgress());
            // A second fetch, started once the first is over, so that signing out meets one as
            // well.
            LooksAtScores();
            Fresh.Play("until Sign out of Google\npress Sign out of Google\nwait 0.5\npress Yes\nwait 1");
            Fresh.StepUntil(static () => !PlayerProgressService.IsLoggedInToAnySocialNW());
        });
        Computer.On(first, "Sue", static () =>
        {
            Computer.Syncs();
            Assert.Equal(7, Computer.Goals);
        });

        // Initiated proves that a request really set out; with another result nothing would be on
        // its way and the test would prove nothing.
        static void LooksAtScores() =>
            Assert.Equal(eLBFetchResult.Initiated, LeaderboardsService.Get()!.FetchTopScoresGlobal(Modes.All[0].Id, true));
    }

    [Fact]
    public void Who_signs_in_over_a_bad_line_gets_the_progress_as_soon_as_it_is_better()
    {
        string first = Fresh.Folder(), second = Fresh.Folder();
        Computer.On(first, "Uma", static () =>
        {
            Computer.Scores(6);
            Computer.SignsIn();
        });
        // Somebody else has just left that computer.
        Computer.On(second, "Vic", static () =>
        {
            Computer.SignsIn();
            Fresh.Play("until msgOK\npress msgOK\nwait 1\npress Sign out of Google\nwait 0.5\npress Yes\nwait 1");
            Fresh.StepUntil(static () => !PlayerProgressService.IsLoggedInToAnySocialNW());
        });
        Computer.On(second, "Uma", static () =>
        {
            // The sign-in goes through and only the copy does not arrive. The game is then signed
            // in with 0 goals and must not take these for the player's progress.
            Platform.Http = new Computer.LosesAnswers(static r => r == "GET /progress");
            Computer.SignsIn();
            Assert.Equal(0, Computer.Goals);
            Platform.Http = new HttpService();
            // The window loses the focus and gets it back, with no new sign-in: that has to be
            // enough for the copy to be fetched.
            Fresh.Play("focus off\nwait 1\nfocus on\nwait 5");
            Computer.WaitsForSync();
            Assert.Equal(6, Computer.Goals);
        });
    }

    [Fact]
    public void What_was_played_elsewhere_waits_for_the_end_of_the_match()
    {
        string first = Fresh.Folder(), second = Fresh.Folder();
        Computer.On(first, "Kim", static () => Computer.SignsIn());
        Computer.On(second, "Kim", static () =>
        {
            Computer.SignsIn();
            Computer.Scores(8);
            Computer.Syncs();
        });
        Computer.On(first, "Kim", static () =>
        {
            // An active game screen, handed out by s_GetGameScreen, is all that makes a match
            // here. It is kept over changes of scene, and switching it off is the end of the
            // match.
            var game = new Node("Game");
            var match = game.Add<BaseScreen>();
            Scenes.Persist(game);
            game.SetActive(true);
            UtilExt.s_GetGameScreen = () => match;
            Computer.Syncs();
            // The sync has run, yet the 8 goals are held back; the one after the match brings them
            // in.
            Assert.Equal(0, Computer.Goals);
            game.SetActive(false);
            Computer.Syncs();
            Assert.Equal(8, Computer.Goals);
        });
    }

    [Fact]
    public void Erased_progress_is_erased_online_too()
    {
        string first = Fresh.Folder(), second = Fresh.Folder();
        Computer.On(first, "Emil", static () =>
        {
            Computer.Scores(5);
            Computer.SignsIn();
            Fresh.Play("until msgOK\npress msgOK\nwait 1\npress Erase progress\nwait 0.5\npress Yes\nwait 1\npress Yes\nuntil fresh "
                + "start");
        });
        Computer.On(second, "Emil", static () =>
        {
            Computer.SignsIn();
            // The goals are gone online, the account is not: it can be signed into as before and
            // has 20 + 25 diamonds.
            Assert.Equal((0, 45), (Computer.Goals, CommodityService.GetHCBalance()));
        });
        Computer.On(first, "Emil", static () =>
            Assert.Equal((0, false), (Computer.Goals, PlayerProgressService.IsLoggedInToAnySocialNW())));
    }

    /// <summary>
    /// Ends at the second Yes, so that whoever uses it decides whether to wait for the fresh start
    /// or to break off right there.
    /// </summary>
    private const string Erases = "until Erase progress\nwait 0.5\npress Erase progress\nwait 0.5\npress Yes\nwait 1\npress Yes";

    [Fact]
    public void Erased_progress_never_comes_back_by_itself()
    {
        string first = Fresh.Folder(), second = Fresh.Folder();
        Computer.On(first, "Emma", static () =>
        {
            Computer.Scores(5);
            Computer.SignsIn();
            // Something wants to synchronise as soon as the copy is empty.
            Platform.Http = new Computer.Overhears("DELETE /progress", static () =>
            {
                // Asks for a sync while the erasing is not finished. If that sent up the 5 goals
                // again, the erased progress would be back. Returning true lets the answer
                // through; false, further down, withholds it.
                MainThread.Post(static () => PlayerProgressService.Get()!.CloudSync("test", false));
                return true;
            });
            Fresh.Play("until msgOK\npress msgOK\nwait 1\n" + Erases + "\nuntil fresh start");
            // Gives the posted sync time to do its damage before the session ends.
            Fresh.Steps(120);
        });
        Computer.On(second, "Emma", static () =>
        {
            Computer.SignsIn();
            Assert.Equal(0, Computer.Goals);
            Computer.Scores(3);
            Computer.Syncs();
            // Killed when the server has done it, and the game does not know yet.
            bool emptied = false;
            // The assignment yields true and the ! makes it false, so the flag is set and the
            // answer withheld in one go, just when the server has emptied the copy.
            Platform.Http = new Computer.Overhears("DELETE /progress", () => !(emptied = true));
            Fresh.Play("until msgOK\npress msgOK\nwait 1\n" + Erases);
            Fresh.StepUntil(() => emptied);
        });
        Computer.On(second, "Emma", static () =>
        {
            // The game never heard that the erasing was done, so its own 3 goals are still there.
            Assert.Equal(3, Computer.Goals);
            Computer.Syncs();
            // The 3 goals are set aside for a choice and not sent up: the game stands at the empty
            // online copy and the conflict stays marked. That is why the next computer finds 0.
            Assert.Equal((0, true), (Computer.Goals, PlayerProgressService.Get()!.HasConflictedLocalProgress()));
        });
        Computer.On(Fresh.Folder(), "Emma", static () =>
        {
            Computer.SignsIn();
            Assert.Equal(0, Computer.Goals);
        });
    }

    [Fact]
    public void What_is_played_while_the_copy_is_written_stays() => Computer.On(Fresh.Folder(), "Lea", static () =>
    {
        Computer.Scores(3);
        Computer.SignsIn();
        Computer.Scores(1);
        Platform.Http = new Computer.Overhears("PUT /progress", static () =>
        {
            // Keeps the disk busy for 300 ms, so that what is written about this sync is still on
            // its way when the next one begins.
            Disk.Later(static () => Thread.Sleep(300));
            // Runs at each PUT. With 4 goals before and two copies sent, the sum is 4 + 3 + 3 =
            // 10; fewer would mean that a finished sync had overwritten what was scored meanwhile.
            Computer.ScoresAtOnce(3);
            return true;
        });
        bool again = false;
        // The next one begins before the disk knows of this one.
        PlayerProgressService.Get()!.callbackSyncSuccess = () => again = PlayerProgressService.Get()!.CloudSync("test", false);
        Computer.Syncs();
        Assert.Equal((true, 10, false), (again, Computer.Goals, PlayerProgressService.Get()!.HasConflictedLocalProgress()));
    });

    [Fact]
    public void A_player_with_something_to_lose_is_invited_once_a_week() => Computer.On(Fresh.Folder(), "Henri", static () =>
    {
        Computer.Scores(59);
        Assert.False(SignInInvitation.TryShow());
        Computer.Scores(1);
        Assert.True(SignInInvitation.TryShow());
        Fresh.Play("wait 0.5\npress Close\nwait 0.5");
        // Six days are too few, the seventh makes the week full. It counts from the invitation
        // that was shown, not from the refused attempt in between.
        Time.Pass(6 * 86400);
        Assert.False(SignInInvitation.TryShow());
        Time.Pass(86400);
        Assert.True(SignInInvitation.TryShow());
        Fresh.Play("wait 0.5\npress Sign in with Google\nwait 0.5");
        Fresh.StepUntil(static () => PlayerProgressService.IsLoggedInToAnySocialNW());
        // More than a week has passed again, so only being signed in can be the reason for no
        // invitation.
        Time.Pass(8 * 86400);
        Assert.False(SignInInvitation.TryShow());
    });
}
