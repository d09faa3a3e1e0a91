/*
 * Sends the server wrong, oversized, too frequent and outdated requests and compares the status it
 * answers with. Limits are lowered through settings so that a few requests reach them, and time is
 * moved with a HandClock where sessions or old uploads must expire. Some tests also look into the
 * data folder, because a refusal must leave the stored files as they were. Within a test the
 * requests build on each other, so their order matters.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>What strangers send.</summary>
public class ServerInputTests
{
    /// <summary>
    /// The frame around the x's takes 8 bytes, so the document has exactly the size asked for and
    /// can sit right on a limit or one byte above it. Sizes below 8 throw.
    /// </summary>
    private static string Document(int bytes) => "{\"a\":\"" + new string('x', bytes - 8) + "\"}";

    /// <summary>
    /// Carries one session through three servers on the same folder: the one that issued it, one
    /// that knows the issuing key as its last key, and one that was given neither key.
    /// </summary>
    [Fact]
    public async Task Only_a_session_of_this_server_and_of_the_last_hour_counts()
    {
        var clock = new HandClock("2026-03-05T12:00:00Z");
        var folder = Fresh.Folder();
        string before = new('a', 32), after = new('b', 32);
        Caller player;
        using (var first = new LocalOnline(folder, clock, settings: ("SessionKey", before)))
        {
            player = await Caller.Named("Gus", online: first);
            // A session is still good after 59 minutes.
            clock.Now = clock.Now.AddMinutes(59);
            Assert.Equal("200", await player.Status("GET", "/week"));
            var good = player.Session;
            // The signature is what follows the last dot.
            var signature = good.LastIndexOf('.') + 1;
            // Nothing at all, no session, the signature cut off, and a wrong signature of the
            // right length.
            foreach (var bad in new[] { "", "x", good[..signature], good[..signature] + new string('A', good.Length - signature) })
            {
                player.Session = bad;
                // The body is no document, yet the answer is 401 and not 400: the session is
                // judged before the body is.
                Assert.Equal("401 Unauthorized", await player.Status("PUT", "/progress", "no document either"));
            }
            player.Session = good;
        }
        // The key changes at night, and nobody notices.
        using (var second = new LocalOnline(folder, clock, settings: [("SessionKey", after), ("LastSessionKey", before)]))
        {
            // Takes over only the session and does not start anew, so a 200 can come only from the
            // old key being accepted.
            var same = new Caller(second) { Session = player.Session };
            Assert.Equal("200", await same.Status("GET", "/week"));
            // 59 + 3 = 62 minutes after the session was issued, its hour is over, whatever the
            // key.
            clock.Now = clock.Now.AddMinutes(3);
            Assert.Equal("401 Unauthorized", await same.Status("GET", "/week"));
        }
        using var foreign = new LocalOnline(folder, clock);
        // Back to 32 minutes of age, so that the refusal is due to the key and not to the time.
        clock.Now = clock.Now.AddMinutes(-30);
        Assert.Equal("401 Unauthorized", await new Caller(foreign) { Session = player.Session }.Status("GET", "/week"));
    }

    /// <summary>
    /// The rows run in order with one player. The first saves progress under mark "1", and the
    /// later ones send seen "1" so that they are refused for the fault they show and not for an
    /// outdated mark.
    /// </summary>
    [Fact]
    public async Task Wrong_and_large_bodies_are_refused()
    {
        const int kib = 1024;
        var player = await Caller.Named("Hal");
        // Exactly 4096 KiB with the four bytes of the PNG signature in front. "AAAA" before it
        // decodes to three more bytes, which passes the limit and also spoils the signature; the
        // expected 413 shows that size is judged before kind.
        string png = Convert.ToBase64String([0x89, (byte)'P', (byte)'N', (byte)'G', .. new byte[4096 * kib - 4]]);
        // A body given as a string is sent as it stands, which allows broken JSON, and "" means no
        // body. Limits come in pairs where possible: 256 KiB is accepted and one byte more is not,
        // 100 ids are answered and 101 are not.
        foreach (var (method, path, body, answer) in new (string, string, object, string)[]
        {
            ("PUT", "/progress", new { document = Document(256 * kib), mark = "1", seen = "" }, "200"),
            ("PUT", "/progress", new { document = Document(256 * kib + 1), mark = "2", seen = "1" }, "413"),
            ("PUT", "/progress", new { document = Document(5000 * kib), mark = "2", seen = "1" }, "413"),
            ("PUT", "/progress", new { document = "[1]", mark = "2", seen = "1" }, "400"),
            ("PUT", "/progress", new { document = "{\"a\":", mark = "2", seen = "1" }, "400"),
            ("PUT", "/progress", new { document = "{}", mark = "", seen = "1" }, "400"),
            ("PUT", "/progress", new { document = "{}", mark = "2" }, "400"),
            ("PUT", "/progress", "{\"document\":null,\"mark\":\"2\",\"seen\":\"1\"}", "400"),
            ("PUT", "/progress", "[", "400"),
            ("PUT", "/progress", new { document = "{}", mark = "2", seen = "1", clock = -1 }, "400"),
            ("PUT", "/progress", new { document = "{}", mark = "2", seen = "1", clock = 1.5 }, "400"),
            ("PUT", "/progress", new { document = "{}", mark = "2", seen = "1", clock = "soon" }, "400"),
            ("PUT", "/progress", new { document = "{}", mark = "2", seen = "1", before = new string('b', 6501) }, "400"),
            ("PUT", "/backups", new { document = Document(256 * kib + 1) }, "413"),
            ("PUT", "/backups", new { document = "soon" }, "400"),
            ("PUT", "/pictures", new { picture = png }, "200"),
            ("PUT", "/pictures", new { picture = "AAAA" + png }, "413"),
            ("PUT", "/pictures", new { picture = Convert.ToBase64String("<html>"u8) }, "400"),
            ("PUT", "/pictures", new { picture = "no base64!" }, "400"),
            ("PUT", "/shared", new { picture = png }, "200"),
            ("PUT", "/shared", new { picture = "AAAA" + png }, "413"),
            ("PUT", "/shared", new { picture = Convert.ToBase64String("<html>"u8) }, "400"),
            ("PUT", "/shared", new { picture = png, title = new string('t', 201) }, "400"),
            ("GET", "/shared/none", "", "404"),
            ("GET", "/shared/2026030100000000000000000000000000000000", "", "404"),
            ("PUT", "/reports", new { report = Report(1000), note = "ANRDumps/1.gz" }, "200"),
            ("PUT", "/reports", new { report = Report(256 * kib + 1) }, "413"),
            ("PUT", "/reports", new { report = png }, "413"),
            ("PUT", "/reports", new { report = Convert.ToBase64String("<html>"u8) }, "400"),
            ("PUT", "/reports", new { report = Report(1000), note = new string('n', 1001) }, "400"),
            ("GET", "/boards/0/all", "", "404"),
            ("GET", "/boards/7/all", "", "404"),
            ("GET", "/boards/x/all", "", "404"),
            ("GET", "/boards/1/friends", "", "404"),
            ("GET", "/boards/5/current", "", "404"),
            ("GET", "/boards/1/country", "", "400"),
            ("GET", "/boards/1/country?country=F%25", "", "400"),
            ("PUT", "/boards/1/previous", new { TpSc = 5, trans = "5" }, "404"),
            ("POST", "/boards/1/all/of", new { ids = Enumerable.Range(0, 100).Select(static i => "gl_" + i) }, "200"),
            ("POST", "/boards/1/all/of", new { ids = Enumerable.Range(0, 101).Select(static i => "gl_" + i) }, "400"),
            ("POST", "/boards/1/all/of", new { ids = new[] { "" } }, "400"),
            ("POST", "/boards/1/all/of", "{\"ids\":[null]}", "400"),
            ("DELETE", "/commands", new { tStmps = new[] { "soon" } }, "400"),
            ("POST", "/session", new { secret = "short" }, "400"),
            ("POST", "/session", new { secret = new string('+', 43) }, "400"),
            ("POST", "/session/signin", new { network = "Session", idToken = player.Session, secret = Caller.NewSecret(),
                was = player.Secret }, "400"),
            ("GET", "/back?state=80@example.org.x", "", "400"),
            ("GET", "/back?state=0.x&code=1", "", "400"),
            ("GET", "/back?state=65536.x", "", "400"),
            ("GET", "/back?state=x", "", "400"),
            ("GET", "/back", "", "400"),
            ("GET", "/back?state=80.x.y&code=1", "", "302"),
        })
            Assert.Equal((path, body, answer), (path, body, (await player.Status(method, path, body is "" ? null : body)).Split(' ')[0]));
        // None of the refused documents may have replaced the first one.
        Assert.Equal("1", (string?)(await player.Ask("GET", "/progress")).Body["mark"]);
    }

    /// <summary>
    /// One byte of 9 and the 11 letters of the text make 12, and zeros fill up to the length, which
    /// must be at least 12.
    /// </summary>
    private static string Report(int length) => Convert.ToBase64String([9, .. "ANR in Main"u8, .. new byte[length - 12]]);

    /// <summary>
    /// The server adds the time since the save to the clock that was saved: 5000 and half an hour
    /// give 5000 + 1800 = 6800. If its own time went backwards it adds nothing, so 100 stays 100. A
    /// save without a clock gives none back.
    /// </summary>
    [Fact]
    public async Task The_players_clock_goes_on_while_no_game_runs()
    {
        var clock = new HandClock("2026-03-05T12:00:00Z");
        using var online = new LocalOnline(Fresh.Folder(), clock);
        var player = await Caller.Named("Ivy", online: online);
        foreach (var (mark, sent, hours, shows) in new (string, object, double, long?)[]
        {
            ("1", new { document = "{}", mark = "1", seen = "" }, 1, null), // an earlier game
            ("2", new { document = "{}", mark = "2", seen = "1", clock = 5000 }, 0.5, 6800),
            ("3", new { document = "{}", mark = "3", seen = "2", clock = 100 }, -2, 100), // the server's own clock went back
        })
        {
            Assert.Equal("200", await player.Status("PUT", "/progress", sent));
            clock.Now = clock.Now.AddHours(hours);
            // The hours that pass can outlast the session, so the player starts again before
            // asking.
            await player.Start();
            Assert.Equal((mark, shows), (mark, (long?)(await player.Ask("GET", "/progress")).Body["clock"]));
        }
    }

    /// <summary>
    /// A guest has a session but no account, so the answer is 403 and not 401. Backups remain open
    /// to guests.
    /// </summary>
    [Fact]
    public async Task Guests_read_and_write_nothing_that_lasts_for_ever()
    {
        var guest = Caller.New();
        await guest.Start();
        Assert.Equal("403 Forbidden", await guest.Status("PUT", "/boards/1/all", new { TpSc = 5, trans = "5" }));
        Assert.Equal("403 Forbidden", await guest.Status("PUT", "/progress", new { document = "{}", mark = "1", seen = "" }));
        Assert.Equal("200", await guest.Status("PUT", "/backups", new { document = "{}" }));
    }

    [Fact]
    public async Task Whoever_asks_too_much_waits_and_nobody_else()
    {
        using var online = new LocalOnline(Fresh.Folder(),
            settings: [("Limits:RequestsOfIdentity", "60"), ("Limits:RequestsOfAddress", "100")]);
        // Both share one address but are two identities, so they use up the limit of 100 together
        // and the limit of 60 each for themselves.
        var (greedy, calm) = (new Caller(online) { Address = "203.0.113.5" }, new Caller(online) { Address = "203.0.113.5" });
        await greedy.Start();
        await calm.Start();
        for (int i = 0; i < 60; i++) Assert.Equal("200", await greedy.Status("GET", "/week"));
        // The 61st request within the identity's limit of 60 is refused, though the address still
        // has room.
        Assert.Equal("429 TooManyRequests", await greedy.Status("GET", "/week"));
        // Counts until the address is used up. With one request for each start, 2 + 60 + 1 are
        // gone and 100 - 63 = 37 remain, below calm's own limit of 60. The range leaves room for a
        // start that takes more.
        int others = 0;
        while (await calm.Status("GET", "/week") == "200") others++;
        Assert.InRange(others, 30, 37); // a refusal counts too
        // The proxy says that this one lives elsewhere.
        calm.Address = "203.0.113.6";
        // The same identity is served again at once, so it was the address that had run out.
        Assert.Equal("200", await calm.Status("GET", "/week"));
    }

    [Fact]
    public async Task Uploads_keep_the_ten_newest_for_ninety_days_and_end_at_a_size()
    {
        var (folder, clock) = (Fresh.Folder(), new HandClock("2026-03-05T12:00:00Z"));
        // Counts stored files in all folders below "objects", whoever they belong to.
        int Files() => Directory.GetFiles(Path.Combine(folder, "objects"), "*", SearchOption.AllDirectories).Length;
        using (var online = new LocalOnline(folder, clock, settings: ("Limits:Uploads", "30000")))
        {
            var (ada, bob) = (new Caller(online), new Caller(online));
            await ada.Start();
            await bob.Start();
            for (int i = 0; i < 12; i++)
            {
                // Gives every backup a time of its own, so that it is clear which ones are the
                // newest.
                clock.Now = clock.Now.AddSeconds(1);
                Assert.Equal("200", await ada.Status("PUT", "/backups", new { document = Document(2000) }));
            }
            // Two of the twelve are gone, which leaves 10 * 2000 = 20000 bytes of the 30000
            // allowed.
            Assert.Equal(10, Files());
            // 20000 + 9000 = 29000 still fits, and 2000 more would make 31000. The limit counts
            // all players together: Bob is refused because of what Ada keeps.
            Assert.Equal("200", await bob.Status("PUT", "/backups", new { document = Document(9000) }));
            Assert.Equal("507 InsufficientStorage", await bob.Status("PUT", "/backups", new { document = Document(2000) }));
            // Erasing Ada gives her 20000 bytes back, so only Bob's file is left and his next one
            // fits.
            Assert.Equal("200", await ada.Status("DELETE", "/progress", new { mark = "new" }));
            Assert.Equal(1, Files());
            Assert.Equal("200", await bob.Status("PUT", "/backups", new { document = Document(2000) }));
        }
        clock.Now = clock.Now.AddDays(92);
        // Starting the server is enough to remove what is older than ninety days; no request is
        // sent. It happens in the background, so the test looks again every 50 ms for about five
        // seconds at most.
        using (new LocalOnline(folder, clock))
            for (int i = 0; i < 100 && Files() > 0; i++) await Task.Delay(50);
        Assert.Equal(0, Files());
    }

    [Fact]
    public async Task What_a_full_disk_refuses_pushes_no_backup_out()
    {
        var folder = Fresh.Folder();
        using var online = new LocalOnline(folder);
        var ada = new Caller(online);
        await ada.Start();
        async Task<string> Sends() => await ada.Status("PUT", "/backups", new { document = "{}" });
        // Fills the ten places, so that each further backup would push out an old one.
        for (int i = 0; i < 10; i++) Assert.Equal("200", await Sends());
        var backups = Directory.GetDirectories(Path.Combine(folder, "objects", "ProgressSaves")).Single();
        // Puts a file where the folder was. Nothing can be written below it, and the server
        // answers 500 as it would for a disk that fails.
        Directory.Move(backups, backups + " away");
        File.WriteAllText(backups, "");
        for (int i = 0; i < 5; i++) Assert.Equal("500", await Sends());
        File.Delete(backups);
        Directory.Move(backups + " away", backups);
        Assert.Equal("200", await Sends());
        // Still ten after one more success: the five failures have cost none of the old backups.
        Assert.Equal(10, Directory.GetFiles(backups).Length);
    }

    /// <summary>
    /// Each call is a new guest, so a limit for single players cannot be what stops them. Two
    /// backups make 8000 bytes for the address; the third would make 12000 and gets 429, although
    /// the room for all is 1000000. Another address can still send.
    /// </summary>
    [Fact]
    public async Task One_address_with_many_guests_does_not_fill_the_room()
    {
        using var online = new LocalOnline(Fresh.Folder(), settings: [("Limits:Uploads", "1000000"), ("Limits:Picture", "10000"),
            ("Limits:Document", "10000")]);
        async Task<string> Sends(string address)
        {
            var guest = new Caller(online) { Address = address };
            await guest.Start();
            return await guest.Status("PUT", "/backups", new { document = Document(4000) });
        }

        foreach (var (address, status) in new[] { ("203.0.113.5", "200"), ("203.0.113.5", "200"), ("203.0.113.5", "429 TooManyRequests"),
            ("203.0.113.6", "200") })
            Assert.Equal((address, status), (address, await Sends(address)));
    }

    /// <summary>
    /// Each value must make the constructor throw, with a message that names at least the first
    /// part of the setting, such as "Accounts" for "Accounts:Google:Authority".
    /// </summary>
    [Theory]
    [InlineData("Accounts:Google:Authority", "http://accounts.example.org")]
    [InlineData("Accounts:Google:ClientId", "")]
    [InlineData("Proxies:0", "my-proxy")]
    [InlineData("SessionKey", "short")]
    [InlineData("Stores:DynamoDB", "https://dynamodb.example.org")]
    public void Unsafe_settings_end_the_start(string name, string value)
    {
        // Dispose runs only if the start succeeds against expectation, so that no server is left
        // running after the failed test.
        var fault = Assert.ThrowsAny<Exception>(() => new LocalOnline(Fresh.Folder(), settings: (name, value)).Dispose());
        Assert.Contains(name.Split(':')[0], fault.Message);
    }

    [Fact]
    public async Task A_network_that_cannot_be_reached_refuses_nobody()
    {
        // Nothing is expected to listen on port 1 of this machine, so the connection fails. The
        // answer must be 503 and not 401, as the sign-in was never judged. Plain http gets through
        // the start for this loopback address, unlike the http address in the test above.
        using var online = new LocalOnline(Fresh.Folder(), settings: ("Accounts:Google:Authority", "http://127.0.0.1:1"));
        Assert.Equal("503 NoAnswer", await new Caller(online).SignIn("Ida"));
    }
}
