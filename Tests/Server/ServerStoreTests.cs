/*
 * Runs the same checks against a store in a local folder and, if STORE_SERVERS is set, against a
 * shared one: the word "here" or "shared" decides which address the helpers hand to Stores. The
 * first cases put, read and delete rows through ITables and bytes through IObjects. The folder
 * cases look past these interfaces at the disk, so they depend on the names server.db and objects.
 * The last case starts two whole servers on one store and sends requests to each.
 */
using System.Text.Json.Nodes;
using DuridaRuvir;

namespace Tests;

/// <summary>One table of cases for both kinds of stores: what one machine keeps, and what many servers share.</summary>
public class ServerStoreTests
{
    /// <summary>
    /// In the last table member and order are one column, tStmp, which the cases must respect when
    /// they make up rows.
    /// </summary>
    private static readonly StoredTable[] Tables =
        [new("Things"), new("TopScores", "gID", "fbID", "TpSc", IsLarge: true),
            new("CRMCommands", "gID_awsID", "tStmp", "tStmp", IsLarge: true)];

    private static ITables TablesOf(string kind) =>
        Stores.Tables(Fresh.Folder(), kind == "shared" ? SharedStoresAttribute.DynamoDB.Value : "");

    /// <summary>
    /// An empty string, a number, an accent and quotation marks could each be changed on the way
    /// through a store's own format.
    /// </summary>
    private static StoredRow Row(string member, long order, string mark = "") =>
        new("group", member, order, new() { ["mark"] = mark, ["n"] = 7, ["Text"] = "é \"1\"" });

    [Theory]
    [InlineData("here")]
    [SharedStores]
    public async Task Tables_put_sort_and_delete(string kind)
    {
        var tables = TablesOf(kind);
        using var _ = (IDisposable)tables;
        foreach (var t in Tables)
        {
            async Task<string> Top(int most = 10) => string.Join(" ", (await tables.Top(t, "group", most)).Select(static r => r.Order));
            // Where member and order share a column, the member must be the order as text: 20
            // becomes "20" there and "member 20" elsewhere.
            string Member(int i) => t.Member == t.Order ? i.ToString(CultureInfo.InvariantCulture) : "member " + i;

            Assert.Empty(await tables.Top(t, "group", 10));
            // Null tells that the row was written. Sorted downwards as text, 3 would come before
            // 20 and 120, so these orders show that a store compares numbers.
            foreach (int i in new[] { 3, 120, 20 }) Assert.Null(await tables.Put(t, Row(Member(i), i)));
            Assert.Null(await tables.Put(t, Row(Member(5), 5) with { Group = "another" }));
            Assert.Equal(("120 20 3", "120 20"), (await Top(), await Top(2)));
            // One key is asked for twice and one does not exist, yet Single wants one row: a
            // duplicate counts once, and a missing row is left out.
            var row = (await tables.Get(t, "group", [Member(20), Member(4), Member(20)])).Single();
            // The keys are sorted because their order in the body is not part of the promise;
            // capitals come first. A JsonNode can have only one parent, hence the clones.
            Assert.Equal(("group", Member(20), 20, "{\"Text\":\"é \\\"1\\\"\",\"mark\":\"\",\"n\":7}"), (row.Group, row.Member, row.Order,
                new JsonObject(row.Body.OrderBy(static m => m.Key, StringComparer.Ordinal)
                    .Select(static m => KeyValuePair.Create(m.Key, m.Value?.DeepClone())))
                    .ToJsonString(new() { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping })));

            // More than fits into one request of any store.
            for (int i = 200; i < 330; i++) await tables.Put(t, Row(Member(i), i));
            string[] many = [.. Enumerable.Range(200, 130).Select(Member)];
            Assert.Equal(130, (await tables.Get(t, "group", many)).Count);
            // The 130 new rows and the first 3. A store must neither overflow on int.MaxValue nor
            // stop after a first page.
            Assert.Equal(133, (await tables.Top(t, "group", int.MaxValue)).Count);
            // 999 was never put, and naming it must not keep the others from going.
            await tables.Delete(t, "group", [.. many, Member(3), Member(999)]);
            Assert.Equal("120 20", await Top());
            Assert.Single(await tables.Top(t, "another", 10));
        }
    }

    [Theory]
    [InlineData("here")]
    [SharedStores]
    public async Task Of_many_writers_the_highest_or_the_first_wins(string kind)
    {
        var tables = TablesOf(kind);
        using var _ = (IDisposable)tables;
        var t = Tables[0];
        Assert.Null(await tables.Put(t, Row("score", 10), PutOnly.IfHigher));
        // An equal order is not higher, so the row is refused, and the answer is the stored row
        // instead of null.
        Assert.Equal(10, (await tables.Put(t, Row("score", 10), PutOnly.IfHigher))!.Order);
        Assert.Null(await tables.Put(t, Row("score", 11), PutOnly.IfHigher));
        // As 41 is prime, i * 7 % 41 takes each value from 1 to 40 once, out of order: 40 comes at
        // i = 35, and the last i gives 34. If comparing and writing were separate steps, a lower
        // score could land on top of 40.
        await Task.WhenAll(Enumerable.Range(1, 40).Select(i => Task.Run(() => tables.Put(t, Row("score", i * 7 % 41), PutOnly.IfHigher))));
        Assert.Equal(40, (await tables.Get(t, "group", ["score"]))[0].Order);

        // With no row there, nothing can be out of date, so even a mark that never existed is
        // accepted.
        Assert.Null(await tables.Put(t, Row("record", 1, "a"), PutOnly.IfSeen, "never there"));
        Assert.Equal("a", (await tables.Put(t, Row("record", 2, "b"), PutOnly.IfSeen, ""))!.Text("mark"));
        Assert.Equal("a", (await tables.Put(t, Row("record", 2, "b"), PutOnly.IfSeen, "c"))!.Text("mark"));
        // Each writer has seen "a", but the first to succeed replaces it with its own mark, which
        // turns the other 39 away.
        var all = await Task.WhenAll(Enumerable.Range(1, 40)
            .Select(i => Task.Run(() => tables.Put(t, Row("record", i, "new " + i), PutOnly.IfSeen, "a"))));
        Assert.Single(all, static there => there is null);
    }

    [Theory]
    [InlineData("here")]
    [SharedStores]
    public async Task Objects_come_back_as_they_were(string kind)
    {
        var objects = Stores.Objects(Fresh.Folder(), kind == "shared" ? SharedStoresAttribute.S3.Value : "", SharedStoresAttribute.Bucket);
        var content = new byte[300_000];
        new Random(1).NextBytes(content);
        Assert.Null(await objects.Get("Pictures/a-1/none.png"));
        await objects.Put("Pictures/a-1/one.png", [1, 2, 3]);
        await objects.Put("Pictures/a-1/one.png", content);
        Assert.Equal(content, await objects.Get("Pictures/a-1/one.png"));
        // The second round deletes what is already gone, which must not throw.
        for (int i = 0; i < 2; i++) await objects.Delete("Pictures/a-1/one.png");
        Assert.Null(await objects.Get("Pictures/a-1/one.png"));
        (objects as IDisposable)?.Dispose();
    }

    /// <summary>As after a backup that another user has put back. Here something else stands where a file of the store must be.</summary>
    [Fact]
    public async Task A_store_that_does_not_open_is_named()
    {
        var folder = Fresh.Folder();
        // SQLite keeps its write-ahead log under this name, so a folder there keeps the database
        // from opening.
        Directory.CreateDirectory(Path.Combine(folder, "server.db-wal"));
        var refused = await Assert.ThrowsAsync<IOException>(() => GameServer.Start([new("Data", folder)]));
        Assert.Contains(Path.Combine(folder, "server.db"), refused.Message);
    }

    [Fact]
    public async Task No_half_file_and_no_empty_folder_stays()
    {
        var folder = Fresh.Folder();
        var objects = Stores.Objects(folder, "", "");
        var file = Path.Combine(folder, "objects", "Pictures", "a-1", "one.png");
        // Killed while it wrote.
        await objects.Put("Pictures/a-1/one.png", [1]);
        await objects.Put("Pictures/a-1/two.png", [2]);
        // Only the .part file is left now, and deleting must clear it away though the finished
        // file is missing. The second picture keeps the folder in use meanwhile.
        File.Move(file, file + ".part");
        await objects.Delete("Pictures/a-1/one.png");
        Assert.False(File.Exists(file + ".part"));
        Assert.Equal([2], await objects.Get("Pictures/a-1/two.png"));
        await objects.Delete("Pictures/a-1/two.png");
        // The last object took a-1 with it. Pictures itself must still exist, or this call would
        // throw.
        Assert.Empty(Directory.GetFileSystemEntries(Path.Combine(folder, "objects", "Pictures")));
        // The disk refuses.
        Directory.CreateDirectory(file);
        await Assert.ThrowsAnyAsync<Exception>(() => objects.Put("Pictures/a-1/one.png", [1]));
        Assert.False(File.Exists(file + ".part"));
    }

    /// <summary>Support forgets somebody whose game is sending something in.</summary>
    [Fact]
    public async Task A_folder_that_goes_with_its_last_file_takes_no_new_one_along()
    {
        var folder = Fresh.Folder();
        // Two instances on one folder, as the server and the support tool have them: a lock held
        // inside one would not stop the other.
        IObjects server = Stores.Objects(folder, "", ""), tool = Stores.Objects(folder, "", "");
        await Task.WhenAll(Enumerable.Range(0, 4).Select(i => Task.Run(async () =>
        {
            // Each task has a file to itself, so nobody else can delete it between put and get.
            // The folder is shared by all four and may vanish with one task's file just as another
            // is about to write there.
            for (int n = 0; n < 500; n++)
            {
                await server.Put($"Pictures/a-1/{i}.png", [1]);
                Assert.NotNull(await server.Get($"Pictures/a-1/{i}.png"));
                await tool.Delete($"Pictures/a-1/{i}.png");
            }
        })));
    }

    /// <summary>The folder may be one that others need, such as /srv.</summary>
    [Fact]
    public async Task Nobody_else_reads_what_the_server_keeps_and_the_folder_around_it_stays_as_it_is()
    {
        if (OperatingSystem.IsWindows()) return;
        // In octal, others is 007, open is 755 and backups is 040, which lets the group read.
        const UnixFileMode others = (UnixFileMode)0b000_000_111, open = (UnixFileMode)0b111_101_101, backups = (UnixFileMode)0b000_100_000;
        var folder = Fresh.Folder();
        File.SetUnixFileMode(folder, open);
        string file = Path.Combine(folder, "server.db"), objects = Path.Combine(folder, "objects");
        // The first start creates everything. The second meets the modes widened at the end of the
        // first, and must take away those for others but leave the group's.
        for (int start = 0; start < 2; start++)
        {
            var tables = Stores.Tables(folder, "");
            await tables.Put(Tables[0], Row("one", 1));
            await Stores.Objects(folder, "", "").Put("Pictures/one.png", [1]);
            Assert.Equal(open, File.GetUnixFileMode(folder));
            string[] own = [objects, .. Directory.GetFiles(folder)];
            // The log exists while the tables are open. Without this check the loop could pass
            // without having looked at it.
            Assert.Contains(file + "-wal", own);
            foreach (var o in own) Assert.Equal((o, 0), (o, (int)(File.GetUnixFileMode(o) & others)));
            Assert.Equal(start > 0, File.GetUnixFileMode(file).HasFlag(backups));
            ((IDisposable)tables).Dispose();
            // The operator lets a group read them, and by mistake everybody.
            foreach (var o in new[] { file, objects }) File.SetUnixFileMode(o, File.GetUnixFileMode(o) | backups | others);
        }
    }

    [Theory]
    [InlineData("here")]
    [SharedStores]
    public async Task Several_servers_on_one_store_are_one(string kind)
    {
        // Both servers get the same session key and game id, the latter from the folder's last six
        // characters, since the second must accept the first one's session and find its rows.
        var folder = Fresh.Folder();
        (string, string)[] same = [("SessionKey", new('k', 40)), ("GameId", folder[^6..]), .. kind == "here" ? [] : new[]
        {
            ("Stores:DynamoDB", SharedStoresAttribute.DynamoDB.Value), ("Stores:S3", SharedStoresAttribute.S3.Value),
            ("Stores:Bucket", SharedStoresAttribute.Bucket),
        }];
        using var one = new LocalOnline(folder, settings: same);
        using var two = new LocalOnline(folder, settings: same);
        var ada = await Caller.Named("Ada", online: one);
        Assert.Equal("200", await ada.Status("PUT", "/boards/1/country", new { TpSc = 12, trans = "10,2", Cn = "NO" }));
        var document = "{\"a\":\"" + new string('\u00e9', 100_000) + "\"}";
        Assert.Equal("200", await ada.Status("PUT", "/progress", new { document, mark = "1", seen = "" }));
        Assert.Equal("200", await ada.Status("PUT", "/backups", new { document }));

        var elsewhere = new Caller(two) { Session = ada.Session };
        // The stored mark is "1" by now, so an empty seen is out of date, although another server
        // took that upload.
        Assert.Equal("409", await elsewhere.Status("PUT", "/progress", new { document = "{}", mark = "2", seen = "" }));
        Assert.Equal(document, (string?)(await elsewhere.Ask("GET", "/progress")).Body["document"]);
        // A player has one row for this list, so the higher score from SE also takes the one from
        // NO away.
        Assert.Equal("200", await elsewhere.Status("PUT", "/boards/1/country", new { TpSc = 13, trans = "13", Cn = "SE" }));
        Assert.Empty((await ada.Ask("GET", "/boards/1/country?country=NO")).Body["lines"]!.AsArray());
        Assert.Equal(13, (int)(await ada.Ask("GET", "/boards/1/country?country=SE")).Body["lines"]![0]!["TpSc"]!);
        Assert.Equal("200", await elsewhere.Status("DELETE", "/progress", new { mark = "3" }));
        Assert.Equal("{}", (string?)(await ada.Ask("GET", "/progress")).Body["document"]);
    }
}
