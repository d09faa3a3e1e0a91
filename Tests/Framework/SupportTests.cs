/*
 * Checks what the support can change in a player's game, with a FakeBoards server in place of the
 * real one. Command, Records and Quoted build the answers it gives to GET /commands, and the tests
 * swap them once a DELETE has come. The last test covers messages in the settings, whose state is
 * kept in Prefs over a restart.
 */
using DuridaRuvir;

namespace Tests;

public class SupportTests
{
    private const string Me = "us-east-1:1";

    /// <summary>
    /// The keys go in as they are, so callers bring them with their quotes; val is always sent as
    /// text, numbers too.
    /// </summary>
    private static string Command(string type, string keys = "", string val = "", string valType = "", string id = Me) =>
        $"{{\"awsID\":\"{id}\",\"cmdType\":\"{type}\",\"cmdData\":{{\"keys\":[{keys}],\"val\":\"{val}\",\"valType\":\"{valType}\"}}}}";

    /// <summary>
    /// Each record carries its commands as JSON inside a JSON string. The stamps fall by one from
    /// record to record, so the last argument is the oldest.
    /// </summary>
    private static string Records(params string[] newestFirst) => "{\"commands\":["
        + string.Join(',', newestFirst.Select(static (cmds, i) => $"{{\"tStmp\":{20260302110000 - i},\"cmds\":{Quoted(cmds)}}}")) + "]}";

    private static string Quoted(string text)
    {
        // Lets the JSON library do the escaping: the text goes into an array of one, and the outer
        // brackets are cut off again.
        var array = Json.NewArray();
        array.Add(text);
        return array.ToString()[1..^1];
    }

    [Fact]
    public void The_support_corrects_a_game_once_and_its_latest_word_holds() => Fresh.Run(() =>
    {
        var server = new FakeBoards().Server;
        // Records are carried out from the oldest on: A.b becomes 3, then 5, then 7. Newest first,
        // it would end at 3. The broken list, the unknown command and the amount "much" must not
        // hold up the rest.
        string waiting = Records(
            $"[{Command("SetPlayerPrefs", "\"A\",\"b\"", "5", "int")},{Command("AddPlayerPrefs", "\"A\",\"b\"", "2", "int")}]",
            "this is no list",
            $"[{Command("Dance")},{Command("SetPlayerPrefs", "\"theirs\"", "1", "int", "us-east-1:2")},"
                + $"{Command("AddPlayerProgress", "\"Commodities\",\"Diamonds\"", "much", "int")}]",
            $"[{Command("SetPlayerPrefs", "\"A\",\"b\"", "3", "int")},{Command("SetPlayerProgress", "\"Coaches\",\"Owned\"", "3")},"
                + $"{Command("AddPlayerProgress", "\"Commodities\",\"Diamonds\"", "30", "int")},"
                + $"{Command("AddPlayerProgress", "\"Stats\",\"new\",\"x\"", "3", "int")}]");
        bool deletes = false;
        string deleted = "";
        server.Routes["GET /commands"] = (_, _) => (200, waiting);
        server.Routes["DELETE /commands"] = (body, _) =>
        {
            if (!deletes) return (500, "{}");
            (deleted, waiting) = (body["tStmps"].ToString(), Records());
            return (200, "{}");
        };
        Player.ArrivesAndIsReady();
        int diamonds = CommodityService.GetHCBalance();
        // Credited before the commands are carried out: 7 + 30 must give 37 more, so the support's
        // amount is added to the balance of that moment.
        CommodityService.CreditHC(7, "test");

        // As long as the server still has them, nothing is done: it would be done again.
        Fresh.Steps(35 * 60);
        Assert.Contains("DELETE /commands", server.Asked);
        Assert.Equal(0, Prefs.GetInt("A.b"));
        deletes = true;
        Fresh.StepUntil(static () => Prefs.GetInt("A.b") != 0, 90);
        Fresh.Steps(30);
        // The unreadable record is deleted with the others, or it would come back with each
        // request. Quotes are stripped, so stamps may be sent as text or as numbers.
        Assert.Equal("[20260302110000,20260302109999,20260302109998,20260302109997]", deleted.Replace("\"", "", StringComparison.Ordinal));
        Assert.Equal((7, 0, 3, diamonds + 37),
            (Prefs.GetInt("A.b"), Prefs.GetInt("theirs"), CoachesManager.Get()!.TotalCoachesOwned(), CommodityService.GetHCBalance()));
        Player.Saves();
        Assert.Equal(3, PlayerProgressService.GetProgressJson()!["Stats"]["new"]["x"].AsInt);
        Fresh.TakeErrors();
    });

    [Fact]
    public void A_message_waits_for_its_turn() => Fresh.Run(() =>
    {
        var server = new FakeBoards().Server;
        // The older message stands second in the list and must be shown first.
        string waiting = Records($"[{Command("Message", val: "second")}]", $"[{Command("Message", val: "first")}]");
        server.Routes["GET /commands"] = (_, _) => (200, waiting);
        server.Routes["DELETE /commands"] = (_, _) => (200, waiting = Records());
        Player.ArrivesAndIsReady();
        // This box is open before the messages arrive and stays open for 40 * 60 steps; they may
        // neither cover it nor get lost.
        DialogService.Get().ShowMessge("Question", "Open all the time", MessageBoxType.OK);
        Fresh.Steps(40 * 60);
        Fresh.Play("see Open all the time\npress OK\nwait 1\nsee A word from us\nsee first\npress OK\nwait 1\nsee second\npress "
            + "OK\nwait 1");
        Assert.False(DialogService.Get().IsDialogActive());
    });

    [Fact]
    public void Messages_of_the_settings_keep_what_is_known_of_them()
    {
        var data = Fresh.Folder();
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            Assert.Equal((0, 0), Counts());
            Player.GetsSettings("""{"server_messages":[{"uid":7},{"uid":8},{"uid":9}]}""");
            Assert.Equal((3, 3), Counts());
            // The second was read, the third also answered.
            Assert.Equal((8, 9), (Prefs.GetInt("\u0002.1.\u0003"), Prefs.GetInt("\u0002.2.\u0003")));
            Prefs.SetInt("\u0002.1.\u0004", 1);
            Prefs.SetInt("\u0002.2.\u0004", 1);
            Prefs.SetInt("\u0002.2.\u0005", 1);
            // Written out now, so that the next run on the same folder finds the marks.
            Prefs.Flush();
        }, data);
        Fresh.Run(() =>
        {
            Player.ArrivesAndIsReady();
            // 7 is unread, and 7 and 8 are still to be answered.
            Assert.Equal((1, 2), Counts());
            Player.GetsSettings("""{"server_messages":[{"uid":9},{"uid":8},{"uid":8}]}""");
            // 7 has gone from the list and 9 is done with. The first 8 keeps its mark as read, but
            // the second 8 counts as new: one unread, two to answer.
            Assert.Equal((1, 2), Counts());
            // Stored by uid and not in the order of the settings: 9, 8, 8 becomes 8, 8, 9.
            Assert.Equal([8, 8, 9], Enumerable.Range(0, Prefs.GetInt("\u0001")).Select(static i => Prefs.GetInt($"\u0002.{i}.\u0003")));
        }, data);

        static (int, int) Counts() =>
            (ServerMessagingService.m_Instance.m_NMessagesUnread, ServerMessagingService.m_Instance.m_NMessagesToAction);
    }
}
