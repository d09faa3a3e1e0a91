/*
 * Plays through the leaderboard pages with scripted presses against FakeBoards, a server inside
 * the test, and checks the words on the screen. Arrives fills the boards and brings the player in,
 * Opens shows the page, Fresh.Play and Fresh.Steps move the game on, and Texts reads what is
 * visible at that moment. Names filled in by Arrives begin with the key of their list, as in
 * "1/current Léa", so a text alone tells its mode and period, and a slash marks a line of a list.
 * Tests change the server's behaviour through Late, Loses and Routes, or by turning the week.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>The leaderboards as a player goes through them.</summary>
public class LeaderboardScreenTests
{
    private static readonly string[] Names = ["Léa", "Haruto", "João"];

    /// <summary>
    /// There is a page to read only after LoadAndShow has put one up, so open it before asking for
    /// Screen or Texts.
    /// </summary>
    private static UILeaderboards Screen => UILeaderboards.instance!;
    /// <summary>Visible texts inside the card, row by row.</summary>
    private static List<string> Texts => [.. Screen.Node.GetAllBelow<Label>().Where(static l => l.Node.ActiveInTree
        && l.Node.LossyScale.X > 0 && l.Text.Length > 0).Select(static l => l.Text)];

    /// <summary>
    /// The boards are made and filled before the player arrives, so his first requests already find
    /// them. Without signedIn the server is built with an empty JSON object, which makes him a
    /// guest. An empty country leaves the choice open, and the page then asks for one.
    /// </summary>
    private static FakeBoards Arrives(bool signedIn = true, string country = "FI, Finland")
    {
        var boards = signedIn ? new FakeBoards() : new FakeBoards("{ }");
        // Fifty lines for each list, falling by ten from 900 to 410. The names take turns, so
        // place 1 is Léa, place 2 Haruto, place 3 João and place 4 Léa again.
        foreach (var key in boards.Lists.Keys)
            for (int i = 0; i < 50; i++) boards.Has(key, "gl_" + i, 900 - i * 10, $"{key} {Names[i % 3]}");
        Player.ArrivesAndIsReady();
        if (country.Length > 0) PlayerProgressService.Get()!.SetCountrySelection(country);
        Fresh.Steps(60);
        return boards;
    }

    /// <summary>
    /// Comes back half a second after the title is seen. The default mode is the one whose keys
    /// begin with "1/"; a test with a slow or failing server may find no list yet.
    /// </summary>
    private static void Opens(GameMode gm = GameMode.VuvodidOzavudUrovo)
    {
        UILeaderboards.LoadAndShow(null, gm);
        Fresh.Play("until Leaderboards\nwait 0.5");
    }

    [Fact]
    public void A_list_never_stands_under_the_tab_of_another() => Fresh.Run(() =>
    {
        var boards = Arrives();
        Opens();
        // Set after the page is open, so only answers to the presses below are slow and a new
        // press can overtake the answer to the one before.
        boards.Server.Late = 0.3f;
        var lists = new Dictionary<string, string>
        {
            ["This week"] = "current", ["Last week"] = "previous", ["All time"] = "all",
            ["Finland"] = "country"
        };
        // The order matters: the index plus one is the number that the keys of this mode begin
        // with.
        var modes = new[] { "Strike Turbo", "Strike Relax", "Save Turbo", "Save Relax" };
        var (list, mode, seen) = ("This week", 0, 0);
        for (int i = 0; i < 60; i++)
        {
            // The press and the expected state change together, inside the script's own text, so
            // the check below is strict from the first frame after a press.
            if (Rng.Range(0, 2) == 0) Fresh.Play("press " + modes[mode = Rng.Range(0, 4)]);
            else Fresh.Play("press " + (list = lists.Keys.ElementAt(Rng.Range(0, 4))));
            // Between 10 and 79 frames pass before the next press, so some lists get time to
            // arrive and others are abandoned on their way.
            for (int frame = Rng.Range(10, 80); frame > 0; frame--)
            {
                Fresh.Steps();
                foreach (var text in Texts.Where(static t => t.Contains('/')))
                {
                    // With Strike Relax (index 1) and Finland, each line must begin with
                    // "2/country ". A page that is still empty passes, but one line left over from
                    // the former tab does not.
                    Assert.StartsWith($"{mode + 1}/{lists[list]} ", text, StringComparison.Ordinal);
                    seen++;
                }
            }
        }
        // Frames without any line prove nothing, so a minimum of checked lines keeps the test from
        // passing on empty pages.
        Assert.True(seen > 1000);
        // However impatient he was, the list comes.
        Fresh.StepUntil(static () => Texts.Exists(static t => t.Contains('/')));
    });

    /// <summary>As high as its lines, never higher than the window, and the guest's line at its foot.</summary>
    [Theory]
    [InlineData(true, 50)]
    [InlineData(false, 50)]
    [InlineData(true, 12)]
    public void A_high_window_shows_more_of_a_long_list(bool signedIn, int lines) => Fresh.Run(() =>
    {
        TextTools.Atlas = new InterfaceAtlas(Path.Combine(AppContext.BaseDirectory, "Fonts", "Inter.bin"));
        var boards = Arrives(signedIn);
        // Cuts each list down to the wanted length. The ids are copied to an array first, because
        // the list they come from shrinks inside the loop.
        foreach (var list in boards.Lists.Values)
            foreach (var id in list.Keys.Skip(lines).ToArray()) list.Remove(id);
        Opens();
        // Counts the filled-in lines only: places, scores and the guest's own line have no slash.
        int Lines() => Texts.Count(static t => t.Contains('/'));
        Assert.InRange(Lines(), 7, 10);
        Fresh.Play("size 900 1200\nwait 0.5");
        // Of fifty lines the high window shows 24 to 29, where the low one had at most ten. A list
        // of twelve is shown whole, so the count must be exactly twelve.
        Assert.InRange(Lines(), lines == 50 ? 24 : 12, lines == 50 ? 29 : 12);
        // The card does not shrink while the next list is on its way.
        boards.Server.Late = 0.3f;
        var card = Screen.Node.FindDeep("Guest")!.Parent!.Need<Box>();
        // A set keeps different heights only, so a single entry after three tabs of 60 frames each
        // means that the card never changed, not even while a list was missing.
        var heights = new HashSet<float>();
        foreach (var tab in (string[])["Finland", "Save Turbo", "All time"])
        {
            Fresh.Play("press " + tab);
            for (int i = 0; i < 60; i++, Fresh.Steps()) heights.Add(card.Height);
        }
        Assert.Single(heights);
        Assert.InRange(Lines(), lines == 50 ? 24 : 12, lines == 50 ? 29 : 12);
        Assert.Empty(WordsInView.Faults());
        // A notice needs no more room than in a low one.
        if (!signedIn) Fresh.Play("press Private\nwait 0.5");
        // The guest's private page holds a notice, and his card must come down to 528 or less. The
        // signed-in player is still on a list, and his card stays higher, even with twelve lines.
        Assert.Equal(signedIn, card.Height > 528);
        Fresh.Play("press All time\nwait 1");
        Fresh.Play("size 1280 720\nwait 0.5");
        Assert.InRange(Lines(), 7, 10);
    });

    [Fact]
    public void The_player_finds_his_place_and_scrolling_takes_no_memory() => Fresh.Run(() =>
    {
        Arrives();
        // 655 lies between two of the filled-in scores: the 25 from 900 down to 660 are better,
        // which makes him number 26.
        LeaderboardsService.Get()!.SubmitHighScore(GameMode.VuvodidOzavudUrovo, 655, 0, "655", "", "", false);
        Fresh.Steps(60);
        Opens();
        // A list is there within a fifth of a second.
        Fresh.Play("press All time");
        // Twelve steps are a fifth of a second at sixty steps a second.
        Fresh.Steps(12);
        Assert.Contains("1/all Léa", Texts);
        Fresh.Play("press This week\nwait 0.5");
        // His own row waits below the others until it is reached.
        var texts = Texts;
        // Texts come row by row, so what follows the first "1" is the name in the top row.
        Assert.Equal(["1", "1/current Léa"], texts.SkipWhile(static t => t != "1").Take(2));
        Assert.Contains("655", texts);
        Assert.Contains("26", texts);
        Assert.DoesNotContain("1/current João", texts.SkipWhile(static t => t != "26").Take(3));
        World.Draw = null;
        UIFixture.Mouse(InputKind.Move, 100, 0);
        // Expects no allocation at all over 200 frames, with the wheel turned one way for a
        // hundred of them and back for the other hundred. Anything that builds a text or a list
        // for each frame of scrolling breaks this.
        Assert.Equal(0, Fresh.Allocated(() =>
        {
            for (int i = 0; i < 200; i++)
            {
                Input.Push(new InputEvent(InputKind.Wheel, Key.None, default, 0, Wheel: i < 100 ? -2 : 2));
                Fresh.Steps(1);
            }
        }));
    });

    /// <summary>
    /// The words depend on what the player still has: with no list to show it "could not be
    /// loaded", with one on the page it "could not be refreshed" and the old lines stay.
    /// </summary>
    [Fact]
    public void Failures_say_what_helps_and_the_old_list_stays() => Fresh.Run(() =>
    {
        var boards = Arrives();
        boards.Server.Loses = 1;
        Opens();
        Fresh.Play("see The list could not be loaded. Please try again.\npress LBRefresh\nwait 0.5");
        Assert.Contains("1/current Léa", Texts);
        boards.Server.Loses = 1;
        // The key R refreshes just as the button does, and this time the lost answer must not
        // empty the page.
        Fresh.Play("key R\nwait 0.5\nsee That could not be refreshed. Please try again.");
        Assert.Contains("1/current Léa", Texts);

        ((TestDevice)Platform.Device).HasNetwork = false;
        Fresh.Play("wait 6\npress Shoot-out Turbo\nwait 0.5\nsee This needs the internet. Please check your connection.");
        ((TestDevice)Platform.Device).HasNetwork = true;
        Fresh.Play("wait 6\npress LBRefresh\nwait 0.5");
        // The shoot-out's keys begin with "5/". It has its list of all time but no tab for this
        // week, so the tab chosen before cannot be kept.
        Assert.Contains("5/all Léa", Texts);
        Assert.DoesNotContain("This week", Texts);

        // Monday's first hour.
        boards.NextWeek(minutes: 20);
        Fresh.Play("press Strike Relax\npress This week\nwait 0.5\nsee Last week is being counted.");
        Assert.DoesNotContain(Texts, static t => t.Contains('/'));
        Fresh.Play("press Last week\nwait 0.5\nsee Last week is being counted.");
    });

    /// <summary>
    /// Leaving the page while last week's list is on its way must not lose the medal, nor throw its
    /// screen over the menu. It is counted at once and shown on the next visit.
    /// </summary>
    [Fact]
    public void A_medal_waits_for_who_has_left_the_lists_too_soon() => Fresh.Run(() =>
    {
        var boards = Arrives();
        foreach (var gm in new[] { GameMode.VuvodidOzavudUrovo, GameMode.PenaltySaveRelax })
        {
            // 950 beats the best filled-in score of 900, so he leads both lists when the week
            // turns.
            LeaderboardsService.Get()!.SubmitHighScore(gm, 950, 0, "950", "", "", false);
            Fresh.Steps(60);
        }
        boards.NextWeek(minutes: 90);
        boards.Server.Late = 0.5f;
        Opens();
        // This week's list is there, and last week's is on its way.
        Fresh.Play("until Nobody has scored this week. Be the first!\npress Back\nwait 1");
        // The medal is already counted although he has left, but its screen holds back.
        Assert.Equal((1, false), (Util.GetTotalWeeklyGoldMedals(1), WeeklyMedalScreen.IsActive()));
        Opens();
        Fresh.Play("see First place in Strike Turbo\npress OK\nuntil First place in Save Relax\npress OK\nwait 0.5\n"
            + "press Last week\nwait 1");
        // Looking at last week's list again must not give the same medals a second time.
        Assert.False(WeeklyMedalScreen.IsActive());
    });

    /// <summary>
    /// Ids travel through the clipboard in a changed spelling, and are turned back when they are
    /// added. The asserts show the pairs: "gl-Zeo-7" becomes "gl_Zoe_1" and "gl-nobody" becomes
    /// "gl_nebedy".
    /// </summary>
    [Fact]
    public void Friends_get_onto_the_private_list_by_their_ids_only() => Fresh.Run(() =>
    {
        var boards = Arrives();
        boards.Has("2/all", "gl_Zoe_1", 500, "Zoé");
        string clip = "";
        (Platform.GetClipboard, Platform.SetClipboard) = (() => clip, text => clip = text);
        Opens(GameMode.PenaltyStrikeRelax);
        Fresh.Play("press Private\nwait 0.5\nsee Swap ids\npress LBPrCopy\nwait 0.2\nsee Copied");
        // What is copied is not the bare id that the server knows.
        Assert.NotEqual(FakeBoards.Me, clip);
        // One's own id, a sentence and a picture's address are nobody's.
        clip += ", hello you, https://a.b/c.png";
        Fresh.Play("press LBPrAdd\nwait 0.5\nsee Copy your friend's id first. Then press here again.\npress OK\nwait 0.5");

        // Words, a doubled comma, a tag, a line break and an address stand around two ids; just
        // these two may be taken.
        clip = "Our list. Copy these ids:\ngl-Zeo-7,,  gl-nobody, <b>\nhttps://a.b";
        Fresh.Play("press LBPrAdd\nwait 0.5\npress Yes\nwait 0.5\nsee Zoé\nsee gl-nobody (no score)");
        // An id that no list knows is kept too, and its line says that it has no score.
        Assert.Equal(["gl_Zoe_1", "gl_nebedy"], LeaderboardsService.Get()!.GetPrivateLBParticipantIDs(GameMode.PenaltyStrikeRelax));
        Player.Saves();
        Assert.Equal("gl_Zoe_1,gl_nebedy",
            PlayerProgressService.GetProgressJson()!["PenaltyStrikeRelax"]["PrivateLBParticipantIDs"].AsText);

        // Only the half of this week fails: the list is there all the same.
        var week = boards.Server.Routes["POST /boards/2/current/of"];
        boards.Server.Routes["POST /boards/2/current/of"] = static (_, _) => (500, "{}");
        Fresh.Play("press Refresh\nwait 0.5\nsee Zoé");
        boards.Server.Routes["POST /boards/2/current/of"] = week;

        Fresh.Play("press Edit\nwait 0.5\npress LBPrClear\nwait 0.5\npress Yes\nwait 0.5\nsee Swap ids");
        Assert.Empty(LeaderboardsService.Get()!.GetPrivateLBParticipantIDs(GameMode.PenaltyStrikeRelax));

        // A list of something else.
        clip = string.Join(',', Enumerable.Range(0, 30_000));
        Fresh.Play("press LBPrAdd\nwait 0.5\npress Yes\nwait 0.5");
        // However much is pasted, the private list stops at 50 ids.
        Assert.Equal(50, LeaderboardsService.Get()!.GetPrivateLBParticipantIDs(GameMode.PenaltyStrikeRelax).Count);
    });

    /// <summary>
    /// Moving to another country costs 90 diamonds and wipes the scores. Both must happen or
    /// neither, so the second case has the server refuse one of the lists.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Another_country_takes_diamonds_and_scores_or_neither(bool serverAgrees) => Fresh.Run(() =>
    {
        var boards = Arrives();
        // Empties the purse first, so that it holds exactly 150 whatever a new player is given.
        CommodityService.m_Instance.DebitCommodity("Diamonds", CommodityService.GetHCBalance(), "test");
        CommodityService.CreditHC(150, "test");
        LeaderboardsService.Get()!.SubmitHighScore(GameMode.VuvodidOzavudUrovo, 655, 0, "655", "", "", false);
        Fresh.Steps(60);
        Opens();
        Fresh.Play("press Finland\nwait 0.5\npress Change Country\nwait 0.5\npress Yes\nuntil CountrySelect\nwait 0.5\npress "
            + "Brazil\nwait 1");
        // Choosing Brazil changes nothing yet; only the Yes to the question that follows does.
        Assert.Equal("655+0(655) 655+0(655) 655+0(655)", boards.Mine(1));
        // Only this week's list refuses, so the others must not stay wiped when the whole change
        // fails.
        if (!serverAgrees) boards.Server.Routes["PUT /boards/1/current"] = static (_, _) => (500, "{}");
        Fresh.Play("press Yes\nwait 1");
        if (serverAgrees)
        {
            Assert.Equal(("- - -", 60, "Brazil", 0), State());
            Fresh.Play("see Brazil");
            return;
        }
        Fresh.Play("see Change country\npress OK\nwait 1");
        // This answer accepts but stores nothing. If a wipe were still waiting to be sent, the
        // call below would bring it out, and the state must stay as it was.
        boards.Server.Routes["PUT /boards/1/current"] = static (_, _) => (200, "{}");
        LeaderboardsService.Get()!.SubmitCachedHighScore(false);
        Fresh.Steps(60);
        Assert.Equal(("655+0(655) 655+0(655) 655+0(655)", 150, "Finland", 655), State());

        (string, int, string, int) State()
        {
            // Saving comes first, because the diamonds are read from the saved progress and not
            // from the running game.
            Player.Saves();
            return (boards.Mine(1), PlayerProgressService.GetProgressJson()!["Commodities"]["Diamonds"].AsInt,
                PlayerProgressService.Get()!.GetCountrySet()!, LeaderboardsService.Get()!.GetHighScore(GameMode.VuvodidOzavudUrovo));
        }
    });

    [Fact]
    public void A_guest_sees_all_lists_and_what_it_takes_to_be_on_them() => Fresh.Run(() =>
    {
        Arrives(signedIn: false, country: "");
        LeaderboardsService.Get()!.SubmitHighScore(GameMode.VuvodidOzavudUrovo, 214, 0, "214", "", "", false);
        // Opens would not do here: it waits for the title, and this player first gets the page
        // that asks for his country.
        UILeaderboards.LoadAndShow(null, GameMode.VuvodidOzavudUrovo);
        // A country first, as each line shows one.
        Fresh.Play("until Your country\nwait 0.5\npress Spain\nwait 0.5\npress Yes\nuntil Leaderboards\nwait 0.5\nsee 214\nsee Sign in to "
            + "send your score\nsee Sign in");
        Assert.Contains("1/current Léa", Texts);
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Without_a_server_there_is_no_way_to_the_lists(bool server) => Fresh.Run(() =>
    {
        // Making the boards is enough to give the game a server; nothing else differs between the
        // two cases.
        if (server) _ = new FakeBoards();
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 0.5");
        // Inactive buttons are searched too, so without a server the button must be missing and
        // not merely hidden.
        Assert.Equal(server, MenuScreen.instance!.Node.GetAllBelow<Button>(includeInactive: true)
            .Exists(static b => b.Node.Name == "Leaderboards"));
    });
}
