/*
 * Takes the server through signing in and out over its real requests, with Caller as the player's
 * computer and a local name server that issues the tokens. An identity holds the player's data, an
 * account of a network leads to it, and a secret proves which computer is asking. Sign-in and
 * sign-out each bring a new secret and name the old one. Most tests share one server; those that
 * set the clock, read the log or search the folder start their own.
 */
using DuridaRuvir;

namespace Tests;

public class ServerAccountTests
{
    /// <summary>
    /// A guest who signs in keeps his identity, and the same account on a second computer leads to
    /// it. Signing out gives the first computer a new guest and leaves the second signed in.
    /// </summary>
    [Fact]
    public async Task The_first_sign_in_links_the_guest_and_later_ones_find_him()
    {
        var first = Caller.New();
        await first.Start();
        var (guest, secret) = (first.Identity, first.Secret);
        Assert.Equal("Google", await first.SignIn("Ada"));
        Assert.Equal(guest, first.Identity);
        Assert.Matches("^gl_[a-z0-9]{16}$", first.SocialId);

        var second = await Caller.Named("Ada");
        Assert.Equal((guest, first.SocialId), (second.Identity, second.SocialId));
        Assert.Equal("Google", await first.Start()); // the first computer stays signed in

        // Whoever finds the guest's old secret does not get into the account.
        Assert.Equal("401 SignedOut", await first.Status("POST", "/session", new { secret }));
        var old = first.Secret;
        Assert.Equal("", await first.SignOut());
        Assert.NotEqual(guest, first.Identity);
        Assert.Equal("", await first.Start());
        Assert.Equal("Google", await second.Start());
        // The secret given up at sign-out still gets an answer, but for another identity than the
        // account's.
        Assert.NotEqual(guest, (string?)(await first.Ask("POST", "/session", new { secret = old })).Body["identity"]);
    }

    /// <summary>
    /// SignIn and SignOut return the networks still linked, in alphabetical order, or an empty
    /// text. The identity changes only when the last one leaves, and Facebook, which left first,
    /// still leads back to it.
    /// </summary>
    [Fact]
    public async Task Two_accounts_share_an_identity_until_the_last_one_leaves()
    {
        var player = await Caller.Named("Bea");
        var identity = player.Identity;
        Assert.Equal("Facebook Google", await player.SignIn("Bea", "Facebook"));
        Assert.Equal("Google", await player.SignOut("Facebook"));
        Assert.Equal(identity, player.Identity);
        Assert.Equal("", await player.SignOut("Google"));
        Assert.NotEqual(identity, player.Identity);
        Assert.Equal("Facebook", await player.SignIn("Bea", "Facebook"));
        Assert.Equal(identity, player.Identity);
    }

    /// <summary>
    /// Cleo's account already belongs to another identity, hence the 409; Chris would be a second
    /// Google account on Carl's, hence the 403. Neither attempt may change who is signed in.
    /// </summary>
    [Fact]
    public async Task An_identity_has_one_account_of_each_network_and_an_account_one_identity()
    {
        await Caller.Named("Cleo", "Facebook");
        var player = await Caller.Named("Carl");
        var identity = player.Identity;
        Assert.Equal("409 ResourceConflict", await player.SignIn("Cleo", "Facebook"));
        Assert.Equal("403 Logins don't match", await player.SignIn("Chris"));
        Assert.Equal("Google", await player.Start());
        Assert.Equal(identity, player.Identity);
    }

    [Fact]
    public async Task An_account_that_moves_by_force_leaves_nothing_behind()
    {
        var folder = Fresh.Folder();
        // A server of its own is needed, because the folder is searched for leftovers below and
        // the shared one holds the data of other players.
        using var online = new LocalOnline(folder);
        var left = await Caller.Named("Cora", "Facebook", online);
        Assert.Equal("200", await left.Status("PUT", "/progress", new { document = "{}", mark = "1", seen = "" }));
        Assert.Equal("200", await left.Status("PUT", "/backups", new { document = "{}" }));
        Assert.Equal("200", await left.Status("PUT", "/boards/1/all", new { TpSc = 9, trans = "9" }));
        var old = left.Identity;
        var player = await Caller.Named("Cora", online: online);
        Assert.Equal("409 ResourceConflict", await player.SignIn("Cora", "Facebook"));
        // Force moves the Facebook account to the Google player's identity. The progress and the
        // backup of the old identity go, the line on the board stays, and the computer that was
        // signed in before is a guest again.
        Assert.Equal("Facebook Google", await player.SignIn("Cora", "Facebook", force: true));

        var output = new StringWriter();
        await GameServer.RunTool(["show", old], output, [new("Data", folder)]);
        Assert.Equal("0 rows", output.ToString().Trim());
        Assert.Empty(Directory.GetFiles(Path.Combine(folder, "objects"), "*", SearchOption.AllDirectories));
        // What others see belongs to the account.
        Assert.Single((await player.Ask("GET", "/boards/1/all")).Body["lines"]!.AsArray());
        Assert.Equal("", await left.Start());
    }

    [Fact]
    public async Task The_operator_reads_once_a_minute_why_nobody_can_sign_in()
    {
        var (clock, log) = (new HandClock("2026-03-05T12:00:00Z"), new LinesOfLog());
        using var online = new LocalOnline(Fresh.Folder(), clock, log: log,
            settings: ("Accounts:Facebook:Authority", "http://127.0.0.1:1"));
        var player = new Caller(online);
        var next = Caller.NewSecret();
        var other = await player.Token("Eve Caller", Caller.Hash(next), program: "other-");
        async Task<string> Try(string network, string idToken) =>
            await player.Status("POST", "/session/signin", new { network, idToken, secret = next, was = player.Secret });

        // Each minute brings 43 refusals for three reasons, and each reason is written down once:
        // 3 lines after the first round, 6 after the second. The clock moves only by the 61
        // seconds set here, so a slow run changes nothing.
        for (int minute = 1; minute <= 2; minute++)
        {
            for (int i = 0; i < 20; i++)
                foreach (var token in new[] { "nonsense", other }) Assert.Equal("401 TokenRefused", await Try("Google", token));
            for (int i = 0; i < 3; i++) Assert.Equal("503 NoAnswer", await Try("Facebook", other));
            Assert.Equal(3 * minute, log.Lines.Count);
            clock.Now = clock.Now.AddSeconds(61);
        }
        foreach (var reason in new[] { "cannot be read", "another ClientId", "Facebook cannot be asked" })
            Assert.Equal(2, log.Lines.Count(l => l.Contains(reason)));
        // A refused token must not reach the log, not even its first 20 characters.
        Assert.DoesNotContain(log.Lines, l => l.Contains("nonsense") || l.Contains(other[..20]));
    }

    /// <summary>
    /// The player chooses the new secret himself, so the same request can be sent twice: the second
    /// time his old secret has already been replaced, and the answer must still be the same.
    /// Signing out is held to the same rule.
    /// </summary>
    [Fact]
    public async Task A_lost_answer_can_be_asked_for_again()
    {
        var player = Caller.New();
        await player.Start();
        var guest = player.Identity;
        var next = Caller.NewSecret();
        var request = new
        {
            network = "Google",
            idToken = await player.Token("Dora Caller", Caller.Hash(next)),
            secret = next,
            was = player.Secret
        };
        for (int i = 0; i < 2; i++)
            Assert.Equal(guest, (string?)(await player.Ask("POST", "/session/signin", request)).Body["identity"]);
        var leaving = new { network = "Google", secret = Caller.NewSecret(), was = next };
        for (int i = 0; i < 2; i++) Assert.Equal("200", await player.Status("POST", "/session/signout", leaving));
    }

    [Fact]
    public async Task Only_a_token_for_this_game_and_this_sign_in_opens_an_account()
    {
        var player = Caller.New();
        var next = Caller.NewSecret();
        // The token carries the hash of the secret that is sent with it, which ties it to this one
        // sign-in.
        var good = await player.Token("Eve Caller", Caller.Hash(next));
        Dictionary<string, string> refused = new()
        {
            ["of another sign-in"] = await player.Token("Eve Caller", Caller.Hash(Caller.NewSecret())),
            ["for another game"] = await player.Token("Eve Caller", Caller.Hash(next), program: "other-"),
            ["for another network"] = await player.Token("Eve Caller", Caller.Hash(next), "Facebook"),
            ["changed"] = good[..^9] + "AAAAAAAAA",
            ["nothing"] = "",
        };
        foreach (var (what, idToken) in refused)
            Assert.Equal((what, "401 TokenRefused"),
                (what, await player.Status("POST", "/session/signin",
                    new { network = "Google", idToken, secret = next, was = player.Secret })));
        // The good token comes last, to show that the requests above failed by their token alone
        // and have not used it up.
        Assert.Equal("200", await player.Status("POST", "/session/signin",
            new { network = "Google", idToken = good, secret = next, was = player.Secret }));
    }

    [Fact]
    public async Task Old_tokens_and_those_of_somebody_elses_network_open_nothing()
    {
        var clock = new HandClock("2026-03-05T12:00:00Z");
        using var online = new LocalOnline(Fresh.Folder(), clock);
        // Issues tokens like the network of the tests and by the same clock, but the server does
        // not know it.
        using var elsewhere = new NameServer(clock);
        var next = Caller.NewSecret();
        async Task<string> Try(Installation player, string idToken) => await new Caller(online).Status("POST", "/session/signin",
            new { network = "Google", idToken, secret = next, was = player.Secret });

        var (player, liar) = (new Caller(online), new Installation(online.Server.Address, elsewhere.Address));
        Assert.Equal("401 TokenRefused", await Try(liar, await liar.Token("Max", Caller.Hash(next))));
        var token = await player.Token("Max", Caller.Hash(next));
        // Two hours make the token too old. Set back, the clock lets the same token in, so its age
        // was the only reason.
        clock.Now = clock.Now.AddHours(2);
        Assert.Equal("401 TokenRefused", await Try(player, token));
        clock.Now = clock.Now.AddHours(-2);
        Assert.Equal("200", await Try(player, token));
    }

    /// <summary>
    /// Brackets, commas, underscores and signs that turn the direction of writing are dropped, and
    /// spaces at the ends go too. The first name ends after 16 characters, not at its comma, as the
    /// second row shows. Of four accents on one letter two remain. If nothing is left, the name is
    /// Player.
    /// </summary>
    [Theory]
    [InlineData("Anna-Lena O'Hara, Jr.", "Anna-Lena O'Hara")]
    [InlineData("[ff0000]1,gl_x,DE", "ff00001glxDE")]
    [InlineData("  Ali \u202eevil\n", "Ali evil")]
    [InlineData("Z\u0301\u0301\u0301\u0301algo", "Z\u0301\u0301algo")]
    [InlineData("हिन्दी", "हिन्दी")]
    [InlineData("😀😀", "Player")]
    [InlineData("\ud800", "Player")]
    public void Names_hold_what_a_list_can_show(string name, string clean) => Assert.Equal(clean, GameServer.CleanName(name));
}
