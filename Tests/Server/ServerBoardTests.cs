/*
 * Plays whole requests through a server that runs inside the test and checks the score lists it
 * answers with. A Caller signs in and sends scores with PUT, then the lists are read back and
 * flattened to text such as "Ada 30, Bob 20", so that one comparison covers names, scores and
 * order. Where weeks matter, a clock moved by hand stands behind the server. Where data must
 * outlast a server or be reached by the command line tool, both are given the same folder. The
 * last test needs no server: it compares two settings files.
 */
using System.Text.Json.Nodes;
using DuridaRuvir;

namespace Tests;

public class ServerBoardTests
{
    /// <summary>
    /// The body of a score that the server accepts: trans holds the whole score as a single entry,
    /// so its sum equals TpSc while headStart is 0.
    /// </summary>
    private static object Score(int score, string country = "FR", int headStart = 0) =>
        new
        {
            TpSc = score,
            trans = score.ToString(CultureInfo.InvariantCulture),
            Cn = country,
            headStart,
            appVer = "1.0.0",
            goldM = 2,
            platf = 1
        };

    /// <summary>"Ada 30, Bob 20": what everybody sees.</summary>
    private static async Task<string> List(Caller who, string path) => Names((await who.Ask("GET", "/boards/" + path)).Body);

    /// <summary>
    /// Keeps the order of the answer, so a wrong ranking fails the comparison as well. An empty
    /// list gives "", but an answer without "lines" throws and cannot pass for an empty one.
    /// </summary>
    private static string Names(JsonNode answer) =>
        string.Join(", ", answer["lines"]!.AsArray().Select(static l => $"{l!["Nm"]} {l["TpSc"]}"));

    [Fact]
    public async Task Each_list_holds_the_best_score_of_each_player_by_the_servers_week()
    {
        // One minute before the server's week ends, so that a small step of the clock crosses into
        // the next one.
        var clock = new HandClock("2026-03-08T23:59:00Z"); // a Sunday
        using var online = new LocalOnline(Fresh.Folder(), clock);
        var (ada, bob, guest) = (await Caller.Named("Ada", online: online), await Caller.Named("Bob", online: online), new Caller(online));
        await guest.Start();
        foreach (var list in new[] { "all", "current", "country" })
        {
            // Only a strictly better score replaces a line: after Bob's 20, both 19 and another 20
            // get 409, and 25 is taken. Bob sends first and Ada still has to come out on top.
            foreach (var (player, score, answer) in new[] { (bob, 20, "200"), (ada, 30, "200"), (bob, 19, "409"), (bob, 20, "409"),
                (bob, 25, "200") })
                Assert.Equal((list, score, answer), (list, score, await player.Status("PUT", "/boards/1/" + list, Score(score))));
            Assert.Equal("Ada 30, Bob 25", await List(guest, $"1/{list}?country=FR"));
        }
        // Every score went to board 1 with country FR, so another board and another country must
        // stay empty.
        Assert.Equal("", await List(guest, "2/all"));
        Assert.Equal("", await List(guest, "1/country?country=DE"));

        // The better line comes back, and nobody learns who hides behind a name.
        var refused = (await bob.Ask("PUT", "/boards/1/all", Score(7))).Body["line"]!;
        // The answer to the refused 7 carries the line that was kept: Bob's 25, his own id and the
        // goldM of 2 that Score sends.
        Assert.Equal((25, bob.SocialId, 2), ((int)refused["TpSc"]!, (string)refused["fbID"]!, (int)refused["goldM"]!));
        Assert.DoesNotContain("us-east-1", refused.ToJsonString());
        Assert.DoesNotContain("us-east-1", (await guest.Ask("GET", "/boards/1/all")).Body.ToJsonString());
        // An id without a line is left out of the answer and does not make the request fail.
        Assert.Equal("Bob 25",
            Names((await guest.Ask("POST", "/boards/1/all/of", new { ids = new[] { bob.SocialId, "gl_nobody" } })).Body));

        // From Sunday 23:59:00 to Monday 00:00:00 are 60 seconds.
        Assert.Equal(60, (int)(await ada.Ask("GET", "/week")).Body["secsToNext"]!);
        // Now it is Monday 00:01. The new week's list is empty, and secsToProcessed counts to
        // 01:00, which is 59 minutes or 3540 seconds.
        clock.Now = clock.Now.AddMinutes(2);
        var monday = (await guest.Ask("GET", "/boards/1/current")).Body;
        Assert.Equal(("2026-03-09T00:00:00Z", 3540, 0),
            ((string)monday["weekStart"]!, (int)monday["secsToProcessed"]!, monday["lines"]!.AsArray().Count));
        // A 3 is enough here although Bob had 25 last week, because the list of the new week holds
        // no line of his to beat.
        Assert.Equal("200", await bob.Status("PUT", "/boards/1/current", Score(3)));
        Assert.Equal(("Bob 3", "Ada 30, Bob 25", "Ada 30, Bob 25"),
            (await List(guest, "1/current"), await List(guest, "1/previous"), await List(guest, "1/all")));

        // Another week on, Bob's 3 moves to "previous" and the older week with Ada's 30 drops out
        // of it. The guest starts again first, since a session does not last that long.
        clock.Now = clock.Now.AddDays(7);
        await guest.Start();
        Assert.Equal(("", "Bob 3"), (await List(guest, "1/current"), await List(guest, "1/previous")));
    }

    /// <summary>
    /// Moving to another country replaces the line even with a lower score: 50 in AT gives way to
    /// 40 in CH. Otherwise a player could stand in two countries.
    /// </summary>
    [Fact]
    public async Task A_player_stands_in_one_country_and_can_leave_every_list()
    {
        var player = await Caller.Named("Emil");
        Assert.Equal("200", await player.Status("PUT", "/boards/3/country", Score(50, "AT")));
        Assert.Equal("200", await player.Status("PUT", "/boards/3/country", Score(40, "CH")));
        Assert.Equal(("", "Emil 40"), (await List(player, "3/country?country=AT"), await List(player, "3/country?country=CH")));
        // Also who has no country any more.
        foreach (var list in new[] { "all", "current", "country" })
            Assert.Equal("200", await player.Status("PUT", "/boards/3/" + list, new { TpSc = 1 }));
        // The body with only TpSc took the 40 out of CH. It was also answered with 200 on "all"
        // and "current", where this player had no line to lose.
        Assert.Equal("", await List(player, "3/country?country=CH"));
        // A 2 would lose against the 40, so its 200 shows that nothing of the old line is left to
        // compare with.
        Assert.Equal("200", await player.Status("PUT", "/boards/3/country", Score(2, "CH")));
    }

    /// <summary>
    /// Erasing has two ways in, the game's own DELETE and the tool's "forget" on the data folder
    /// while the server runs. Both must clear the country, overall and weekly lists.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Who_is_erased_stands_in_no_list(bool byGame)
    {
        var folder = Fresh.Folder();
        using var online = new LocalOnline(folder);
        string[] countries = ["AT", "CH", "DE", "FR"];
        var players = await Task.WhenAll(Enumerable.Range(0, 10).Select(i => Caller.Named($"Gil {i}", online: online)));
        // Counts the lines of all six lists together. It asks as players[0], so that caller must
        // still be able to sign its requests.
        async Task<int> Lines() => (await Task.WhenAll(countries.Select(static c => "1/country?country=" + c)
            .Append("1/all").Append("1/current")
            .Select(async path => (await players[0].Ask("GET", "/boards/" + path)).Body["lines"]!.AsArray().Count))).Sum();

        // One player in four countries at once stands in one of them.
        await Task.WhenAll(players.SelectMany(p => countries.Select(c => p.Status("PUT", "/boards/1/country", Score(20, c)))));
        // Forty requests run at once, ten players times four countries. Ten lines must remain, as
        // "all" and "current" are still empty. Which country wins is left open, so the single
        // answers are not compared.
        Assert.Equal(10, await Lines());
        foreach (var p in players)
        {
            foreach (var list in new[] { "all", "current" }) Assert.Equal("200", await p.Status("PUT", "/boards/1/" + list, Score(20)));
            if (byGame) Assert.Equal("200", await p.Status("DELETE", "/progress", new { mark = "1" }));
            else Assert.Equal(0, await GameServer.RunTool(["forget", p.SocialId], new StringWriter(), [new("Data", folder)]));
        }
        // The tool has forgotten players[0] too, so a new player asks. Gina has sent no score and
        // adds no line to the count.
        if (!byGame) players[0] = await Caller.Named("Gina", online: online);
        Assert.Equal(0, await Lines());
    }

    /// <summary>
    /// The entries of trans must add up to TpSc, and none may be negative: "31,-1" makes 30 and is
    /// still refused. A head start has to be the first entry, as in 1000 + 4900 + 99 = 5999, and
    /// the same row shows that it lifts the limit which refuses 5001 without one. For xpL 9999
    /// passes and 10000 does not. In the last row the sender claims another id and name, and the
    /// line must still be stored under its own.
    /// </summary>
    [Theory]
    [InlineData("""{"TpSc":30,"trans":"30"}""", "200")]
    [InlineData("""{"TpSc":5999,"headStart":1000,"trans":"1000,4900,99"}""", "200")]
    [InlineData("""{"TpSc":5001,"trans":"5001"}""", "400")]
    [InlineData("""{"TpSc":40,"headStart":30,"trans":"40"}""", "400")]
    [InlineData("""{"TpSc":20,"headStart":25,"trans":"20"}""", "400")]
    [InlineData("""{"TpSc":30,"trans":"29"}""", "400")]
    [InlineData("""{"TpSc":30,"trans":"31,-1"}""", "400")]
    [InlineData("""{"TpSc":30,"trans":""}""", "400")]
    [InlineData("""{"TpSc":0,"trans":"0"}""", "400")]
    [InlineData("""{"TpSc":-5,"trans":"-5"}""", "400")]
    [InlineData("""{"TpSc":"many","trans":"30"}""", "400")]
    [InlineData("""{"TpSc":99999999999,"trans":"1"}""", "400")]
    [InlineData("""{"trans":"30"}""", "400")]
    [InlineData("""{"TpSc":30,"trans":"30","Cn":"F,"}""", "400")]
    [InlineData("""{"TpSc":30,"trans":"30","appVer":"1,2"}""", "400")]
    [InlineData("""{"TpSc":30,"trans":"30","goldM":-1}""", "400")]
    [InlineData("""{"TpSc":30,"trans":"30","xpL":-1}""", "400")]
    [InlineData("""{"TpSc":30,"trans":"30","xpL":10000}""", "400")]
    [InlineData("""{"TpSc":30,"trans":"30","spLFld":10000}""", "400")]
    [InlineData("""{"TpSc":30,"trans":"30","xpL":9999}""", "200")]
    [InlineData("""{"TpSc":31,"trans":"31","fbID":"gl_someoneelse00","Nm":"King","awsID":"us-east-1:1"}""", "200")]
    public async Task Scores_beyond_the_rules_are_refused(string score, string answer)
    {
        // The number makes the name differ from row to row, which is why the check at the end
        // compares only its beginning.
        var player = await Caller.Named("Fay" + Random.Shared.Next());
        Assert.Equal(answer, (await player.Status("PUT", "/boards/2/all", score)).Split(' ')[0]);
        // Asks for the sender's id and the claimed one together. A refused score must leave no
        // line under either, an accepted one only under the sender's.
        var lines = (await player.Ask("POST", "/boards/2/all/of",
            new { ids = new[] { player.SocialId, "gl_someoneelse00" } })).Body["lines"]!;
        Assert.Equal(answer == "200" ? [player.SocialId] : [], lines.AsArray().Select(static l => (string)l!["fbID"]!));
        if (answer == "200") Assert.StartsWith("Fay", (string)lines[0]!["Nm"]!);
    }

    /// <summary>A line from before levels were sent says nothing about them, and the game shows none.</summary>
    [Fact]
    public async Task Each_list_says_how_far_its_players_are_also_after_a_restart()
    {
        var folder = Fresh.Folder();
        var attributes = "TpSc, Nm, fbID, Cn, xpL, appVer, platf".Split(", ");
        // The first server is disposed before the second opens the folder, so what the second
        // answers must have been stored there.
        using (var online = new LocalOnline(folder))
            foreach (var (name, more) in new[] { ("Ida", "\"xpL\":12,\"platf\":8"), ("Jon", "\"xpL\":3,\"spLBat\":1,\"platf\":7"),
                ("Kai", "\"spLBat\":1") })
            {
                var player = await Caller.Named(name, online: online);
                foreach (var list in new[] { "all", "current", "country" })
                    Assert.Equal("200", await player.Status("PUT", "/boards/1/" + list,
                        $$"""{"TpSc":30,"trans":"30","Cn":"FR",{{more}}}"""));
            }
        using var again = new LocalOnline(folder);
        var guest = new Caller(again);
        await guest.Start();
        foreach (var list in new[] { "all", "current", "country?country=FR" })
        {
            // Takes each line through ScoreLine.Write and Read with the attributes above, so the
            // game's view of it is checked too. Kai sent no xpL and reads as level 0, and only
            // Ida's platf of 8 counts as a phone. All have 30 points, so the texts are sorted
            // before they are compared.
            var lines = (await guest.Ask("GET", "/boards/1/" + list)).Body["lines"]!.AsArray()
                .Select(l => ScoreLine.Read(ScoreLine.Write(Json.Parse(l!.ToJsonString())!, attributes))!);
            Assert.Equal("Ida 12 True, Jon 3 False, Kai 0 False",
                string.Join(", ", lines.Select(static l => $"{l.Name} {l.Level} {l.IsFromPhone}").Order()));
        }
    }

    /// <summary>
    /// The two settings files must change together: a head start added to only one of them fails
    /// here.
    /// </summary>
    [Fact]
    public void The_server_knows_the_games_head_starts()
    {
        var server = JsonNode.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "appsettings.json")))!["Scores"]![
            "HeadStarts"]!;
        var game = JsonNode.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Content/Text/AppSettings.json")))!;
        // The offered head starts are the keys of each "Data" object below a "HeadStart". Doubles
        // are dropped and the rest sorted, so the server's list must be ascending, without
        // repeats, and begin with 0 for no head start.
        var offered = Nodes(game).Where(static n => n.GetPropertyName() == "HeadStart").SelectMany(static n => n["Data"]?.AsObject() ?? [])
            .Select(static d => int.Parse(d.Key, CultureInfo.InvariantCulture)).Distinct().Order();
        Assert.Equal([0, .. offered], server.AsArray().Select(static n => (int)n!));
    }

    /// <summary>
    /// Gives each object before the objects inside it; arrays and plain values are not entered. The
    /// root is not returned, since GetPropertyName throws for a node that has no object as its
    /// parent.
    /// </summary>
    private static IEnumerable<JsonNode> Nodes(JsonNode? node) => node is not JsonObject o ? []
        : o.Where(static m => m.Value is JsonObject).SelectMany(static m => Nodes(m.Value).Prepend(m.Value!));
}
