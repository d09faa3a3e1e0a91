/*
 * Runs the support tool, GameServer.RunTool, on the folder of a live server and checks from both
 * sides what came of it. The tool gets words, a writer for its output and the Data setting, and
 * answers with an exit code. Commands that it stores are fetched by a player, and what players
 * upload is shown or forgotten by the tool. States that neither side would bring about are made in
 * the store directly, with odd rows or with triggers.
 */
using DuridaRuvir;
using Microsoft.Data.Sqlite;

namespace Tests;

public class ServerSupportTests
{
    [Fact]
    public async Task Foreign_and_unknown_commands_reach_nobody()
    {
        var folder = Fresh.Folder();
        using var online = new LocalOnline(folder);
        var ada = await Caller.Named("Ada", online: online);
        var output = new StringWriter();
        var file = Path.Combine(folder, "commands.json");
        // One command of each type, all in one array, which the tool stores as a single row: hence
        // the one entry expected below.
        File.WriteAllText(file, "[" + string.Join(",", Enum.GetNames<eCRMCommandType>().Select(static t =>
            $$"""{"cmdType":"{{t}}","cmdData":{"val":"1"} }""")) + "]");
        Assert.Equal(0, await GameServer.RunTool(["command", ada.Identity, file], output, [new("Data", folder)]));

        // Whatever else finds its way into the table.
        var table = new StoredTable("CRMCommands", "gID_awsID", "tStmp", "tStmp", IsLarge: true);
        using var tables = (IDisposable)Stores.Tables(folder, "");
        int stamp = 1;
        // In turn: a command for another player, text that is no JSON, an object in place of a
        // list, a list holding null, and an unknown type. Each needs its own stamp, as an equal
        // one would name the same row.
        foreach (var cmds in new[] { """[{"awsID":"us-east-1:other","cmdType":"Message","cmdData":{}}]""", "no list", "{}", "[null]",
            $$"""[{"awsID":"{{ada.Identity}}","cmdType":"MakeRich","cmdData":{} }]""" })
            await ((ITables)tables).Put(table, new("Penalty_" + ada.Identity, $"{stamp}", stamp++, new() { ["cmds"] = cmds }));
        for (int i = 0; i < 2; i++) Assert.Single((await ada.Ask("GET", "/commands")).Body["commands"]!.AsArray());
        // Six rows went in and one is left, so the unusable ones are removed and not merely passed
        // over.
        Assert.Single(await ((ITables)tables).Top(table, "Penalty_" + ada.Identity, 10));
    }

    /// <summary>A store that nobody has filled would hold the answer "nobody is known" for each player.</summary>
    [Theory]
    [InlineData(0, "show ID", "help")]
    [InlineData(2, "show ID", "shw", "a")]
    [InlineData(1, "\"Data\"", "show", "us-east-1:a")]
    public async Task Support_makes_no_store_of_its_own(int code, string says, params string[] words)
    {
        var folder = Path.Combine(Fresh.Folder(), "none");
        var output = new StringWriter();
        // The code is 0 for help, 2 for words that the tool does not know, and 1 for a Data folder
        // without a store.
        Assert.Equal(code, await GameServer.RunTool(words, output, [new("Data", folder)]));
        Assert.Contains(says, output.ToString());
        Assert.False(Directory.Exists(folder));
    }

    [Fact]
    public async Task Support_reaches_one_player_and_can_forget_him()
    {
        var folder = Fresh.Folder();
        using var online = new LocalOnline(folder);
        Dictionary<string, string?> same = new() { ["Data"] = folder };
        async Task<(int, string)> Tool(params string[] words)
        {
            var output = new StringWriter();
            // A tuple is built from left to right, so the output is read only after the tool has
            // ended.
            return (await GameServer.RunTool(words, output, same), output.ToString());
        }

        var (ada, bob) = (await Caller.Named("Ada", online: online), await Caller.Named("Bob", online: online));
        var file = Path.Combine(folder, "commands.json");
        File.WriteAllText(file, """[{"cmdType":"Message","cmdData":{"keys":[],"val":"Sorry!","valType":"string"}}]""");
        Assert.Equal(0, (await Tool("command", ada.Identity, file)).Item1);
        Assert.DoesNotContain("mistake", (await Tool("command", ada.Identity, file)).Item2);
        Assert.Contains("mistake", (await Tool("command", ada.Identity[..^1] + "x", file)).Item2);
        // Faulty commands must be refused before anything is stored, or the count of 2 further
        // down would be higher.
        foreach (var (commands, fault) in new[]
        {
            ("""[{"cmdType":"MakeRich","cmdData":{}}]""", "known type"), ("""{"cmdType":"Message"}""", "no JSON array"),
            ("""[{"cmdType":"Message","cmdData":{"Title":"Hi"}}]""", "needs its words"),
        })
        {
            File.WriteAllText(file, commands);
            var (code, said) = await Tool("command", ada.Identity, file);
            Assert.Equal((commands, 1, true), (commands, code, said.Contains(fault)));
        }

        Assert.Empty((await bob.Ask("GET", "/commands")).Body["commands"]!.AsArray());
        var waiting = (await ada.Ask("GET", "/commands")).Body["commands"]!.AsArray();
        Assert.Equal(2, waiting.Count);
        // The newest comes first, and the stamps differ although the two commands were sent in
        // quick succession.
        Assert.True((long)waiting[0]!["tStmp"]! > (long)waiting[1]!["tStmp"]!);
        Assert.Contains("\"Sorry!\"", (string)waiting[0]!["cmds"]!);
        // Both requests name the newest stamp only, so the older of Ada's two commands stays.
        await bob.Status("DELETE", "/commands", new { tStmps = new[] { (long)waiting[0]!["tStmp"]! } });
        await ada.Status("DELETE", "/commands", new { tStmps = new[] { (long)waiting[0]!["tStmp"]! } });
        Assert.Single((await ada.Ask("GET", "/commands")).Body["commands"]!.AsArray());

        foreach (var who in new[] { ada, bob })
        {
            // Three lists give each player three rows, the number that forgetting Bob's scores
            // reports below.
            foreach (var list in new[] { "all", "current", "country" })
                Assert.Equal("200", await who.Status("PUT", "/boards/4/" + list, new { TpSc = 9, trans = "9", Cn = "SE" }));
            Assert.Equal("200", await who.Status("PUT", "/progress", new { document = """{"secret":"diary"}""", mark = "1", seen = "" }));
            Assert.Equal("200", await who.Status("PUT", "/backups", new { document = "{}" }));
        }
        // As the game shows it: the signs are exchanged.
        const string Signs = "abcdefghijklmnopqrstuvwxyz0123456789_-", Shown = "rbcdofghijklmnepqastuvwxyz0793654182-_";
        // Each sign gives way to the one at the same place in Shown, so a becomes r. A sign
        // missing from Signs would give the index -1 and throw. The tool must find the player by
        // this form too.
        var shown = await Tool("show", string.Concat(ada.SocialId.Select(static c => Shown[Signs.IndexOf(c)])));
        foreach (var part in new[] { ada.Identity, "diary", "Sorry!", "\"Ada\"", "ProgressSaves/", "TopScores_Country" })
            Assert.Contains(part, shown.Item2);
        Assert.DoesNotContain("Bob", shown.Item2);

        // The word scores limits forgetting to the boards. Without it, as for Ada next, her
        // progress, backups and commands go as well.
        Assert.StartsWith("3 rows", (await Tool("forget", bob.SocialId, "scores")).Item2);
        Assert.Equal("200", (await bob.Ask("GET", "/progress")).Status);
        await Tool("forget", ada.Identity);
        // Her game still runs, and its session lasts for a while.
        foreach (var (method, path, body) in new (string, string, object)[]
        {
            ("PUT", "/progress", new { document = """{"secret":"diary"}""", mark = "2", seen = "1" }),
            ("PUT", "/backups", new { document = "{}" }),
            ("PUT", "/boards/4/all", new { TpSc = 9, trans = "9" }),
            ("DELETE", "/progress", new { mark = "2" }),
        })
            Assert.Equal("401 Unauthorized", await ada.Status(method, path, body));
        Assert.Equal("0 rows", (await Tool("show", ada.Identity)).Item2.Trim());
        foreach (var list in new[] { "all", "current", "country?country=SE" })
            Assert.Empty((await bob.Ask("GET", "/boards/4/" + list)).Body["lines"]!.AsArray());
        Assert.Equal("", await ada.Start()); // a guest like any other
        Assert.DoesNotContain(Directory.GetFiles(Path.Combine(folder, "objects"), "*", SearchOption.AllDirectories),
            f => f.Contains(ada.Identity.Split(':')[1]));
    }

    /// <summary>Each upload has two rows. The program ends between them, while it writes or while it deletes.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Who_is_forgotten_after_a_kill_leaves_no_row_and_no_folder(bool writing)
    {
        var folder = Fresh.Folder();
        using var online = new LocalOnline(folder);
        var ada = new Caller(online);
        await ada.Start();
        Assert.Equal("200", await ada.Status("PUT", "/backups", new { document = "{}" }));
        using var rows = new SqliteConnection("Data Source=" + Path.Combine(folder, "server.db"));
        rows.Open();
        // Refuses to delete a member's last row, so an upload that is being deleted keeps one of
        // its two rows.
        Run("""CREATE TRIGGER "last" BEFORE DELETE ON Uploads WHEN 1 = (SELECT count(*) FROM Uploads WHERE member = OLD.member) """
            + "BEGIN SELECT RAISE(ABORT, 'killed'); END");
        // Refuses a member's second row, so a new upload stops after its first. The other trigger
        // is active as well: cleaning up after the failure could not remove that single row
        // either, just as a killed program could not.
        Run("""CREATE TRIGGER "second" BEFORE INSERT ON Uploads WHEN 1 = (SELECT count(*) FROM Uploads WHERE member = NEW.member) """
            + "BEGIN SELECT RAISE(ABORT, 'killed'); END");
        if (writing) Assert.Equal("500", await ada.Status("PUT", "/backups", new { document = "{}" }));
        else await Assert.ThrowsAsync<SqliteException>(Forget);
        // From here on the store works again, with half an upload in it.
        Run("""DROP TRIGGER "last"; DROP TRIGGER "second" """);

        await Forget();
        Assert.Equal(0L, Run("SELECT count(*) FROM Uploads"));
        // ProgressSaves itself must still exist, or this call would throw; only what lay in it is
        // gone.
        Assert.Empty(Directory.GetFileSystemEntries(Path.Combine(folder, "objects", "ProgressSaves")));

        // The exit code and the output are dropped, as a failure of the store comes through as an
        // exception.
        Task Forget() => GameServer.RunTool(["forget", ada.Identity], new StringWriter(), [new("Data", folder)]);

        // Gives the count for a query, and null for a statement without a result.
        object? Run(string command)
        {
            using var c = rows.CreateCommand();
            c.CommandText = command;
            return c.ExecuteScalar();
        }
    }
}
