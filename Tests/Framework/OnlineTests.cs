/*
 * Drives the game's requests against a fake server whose routes, delays and accepted session the
 * tests replace. Requests go through Online.Ask, which gets a session first, repeats a refused
 * request once with a new session and answers later through a callback, with status 0 when no
 * server answered. The later tests follow sign-in, progress and backups over the same path. Routes
 * that a test depends on have to be set before the step that sends the request.
 */
using DuridaRuvir;

namespace Tests;

public class OnlineTests
{
    /// <summary>
    /// Turns the callback into a return value by stepping the game until it has come. The default
    /// of 25 seconds has to stay above the twenty after which a silent server is given up, or the
    /// wait would fail before the answer with status 0 arrives.
    /// </summary>
    private static OnlineAnswer Answer(string method, string path, double seconds = 25)
    {
        OnlineAnswer? got = null;
        Online.Ask(method, path, null, a => got = a);
        // An answer may not come from inside the call, even when it is known at once that there is
        // no server.
        Assert.Null(got);
        Fresh.StepUntil(() => got is not null, seconds);
        return got!;
    }

    [Fact]
    public void One_session_serves_all_requests_and_a_lost_one_is_renewed_once() => Fresh.Run(() =>
    {
        var server = FakeServer.Start();
        Services.Start();
        server.Routes["GET /week"] = (_, _) => (200, """{"secsToNext":5}""");
        int answers = 0;
        // The three are asked in one go, before there is a session. Each adds 5, so 15 means that
        // all were answered, and they have to share a single session.
        for (int i = 0; i < 3; i++) Online.Ask("GET", "/week", null, a => answers += a.Body["secsToNext"].AsInt);
        Fresh.StepUntil(() => answers == 15);
        Assert.Equal(1, server.Sessions);

        // The session in use is now refused. The caller sees only the 200 of the repeated request,
        // and the count of sessions goes from 1 to 2.
        server.Valid = "another server's key";
        Assert.Equal(200, Answer("GET", "/week").Status);
        Assert.Equal(2, server.Sessions);

        // Nobody knocks for ever.
        server.Routes["GET /week"] = (_, _) => (401, "{}");
        Assert.Equal(401, Answer("GET", "/week").Status);
        Assert.Equal(3, server.Sessions);

        // An hour on our own clock, whatever date the server has.
        server.Routes["GET /week"] = (_, _) => (200, "{}");
        Time.Pass(3600);
        Answer("GET", "/week");
        Assert.Equal(4, server.Sessions);
        Assert.Equal("us-east-1:1", Online.Identity);
    });

    [Fact]
    public void The_secret_stays_and_only_the_player_can_read_it()
    {
        var data = Fresh.Folder();
        var secrets = new List<string>();
        // Both rounds use the same data folder, so the first has to make and store the secret and
        // the second has to read it back.
        for (int i = 0; i < 2; i++)
            Fresh.Run(() =>
            {
                var server = FakeServer.Start();
                Services.Start();
                var open = server.Routes["POST /session"];
                // The route wraps the server's own one: it notes the secret and leaves the answer
                // as it was.
                server.Routes["POST /session"] = (body, session) =>
                {
                    secrets.Add(body["secret"].AsText);
                    return open(body, session);
                };
                Answer("GET", "/week");
            }, data);
        Assert.Equal(2, secrets.Count);
        Assert.Equal((secrets[0], 43), (secrets[1], secrets[0].Length));
        // Windows has no Unix file modes and would throw here. Elsewhere the file must be open to
        // its owner alone, for reading and writing.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(data, "account.json")));
    }

    [Fact]
    public void A_silent_server_is_given_up_after_twenty_seconds() => Fresh.Run(() =>
    {
        FakeServer.Start().Silent = true;
        Services.Start();
        double start = Time.RealTime;
        Assert.Equal(0, Answer("GET", "/week").Status);
        Assert.InRange(Time.RealTime - start, 19, 20.5);
    });

    [Fact]
    public void No_request_begins_during_a_kick() => Fresh.Run(() =>
    {
        var server = FakeServer.Start();
        Services.Start();
        // A request made in the critical section has to be held back, not dropped: nothing reaches
        // the server in 300 steps, and the answer comes within a second after the section ends.
        HUDFPS.inst!.PerformanceCriticalSectionStart();
        bool answered = false;
        Online.Ask("GET", "/week", null, _ => answered = true);
        Fresh.Steps(300);
        Assert.Empty(server.Asked);
        HUDFPS.inst.PerformanceCriticalSectionEnd();
        Fresh.StepUntil(() => answered, 1);
    });

    private const string SignedIn = """
        {"session":"s","secs":3600,"identity":"us-east-1:2","accounts":{"Google":{"socialId":"gl_x","name":"Zoe"} } }
        """;

    /// <summary>
    /// Vouches for whoever signs in. The answer is posted to the main thread, so it comes after
    /// SignIn has returned. Visit throws, so a test that opened a page would fail.
    /// </summary>
    private sealed class Vouches : IAccounts
    {
        public void SignIn(SignInRequest request, Action<SignInAnswer> answer) => MainThread.Post(() => answer(new("token")));
        public void Visit(PageRequest request, Action<PageAnswer> answer) => throw new NotSupportedException();
        public void Cancel() { }
    }

    [Fact]
    public void A_late_word_about_the_guest_signs_nobody_out() => Fresh.Run(() =>
    {
        var server = FakeServer.Start();
        Services.Start();
        Platform.Accounts = new Vouches();
        var secrets = new List<string>();
        string signedIn = "";
        // Which player is meant depends on the secret alone: the one that came with the sign-in
        // gets the account, another one gets the guest.
        server.Routes["POST /session"] = (body, _) =>
        {
            secrets.Add(body["secret"].AsText);
            return secrets[^1] == signedIn ? (200, SignedIn)
                : (200, """{"session":"g","secs":3600,"identity":"us-east-1:1","accounts":{ } }""");
        };
        server.Routes["POST /session/signin"] = (body, _) =>
        {
            signedIn = body["secret"].AsText;
            return (200, SignedIn);
        };
        // The guest's request leaves while the server is slow, and the delay is lifted before the
        // sign-in. That way the sign-in is answered first and the guest's answer comes in behind
        // it.
        server.Late = 2;
        Online.Renew();
        Fresh.Steps(2);
        server.Late = 0;
        Online.SignIn("Google", false, false, "", static _ => { });
        Fresh.StepUntil(static () => Online.SocialId == "gl_x");
        Fresh.Steps(200);
        // Asked once more, with the secret of the sign-in.
        Assert.Equal((2, 2), (secrets.Count, secrets.Distinct().Count()));
        // Pending writes have to be finished before the file is read, or it could still hold the
        // guest's secret.
        Disk.Finish();
        var kept = Json.Parse(SafeFile.ReadText(Path.Combine(Platform.DataFolder, "account.json")))!;
        Assert.Equal(("gl_x", secrets[1]), (Online.SocialId, kept["secret"].AsText));
    });

    [Theory]
    [InlineData(200, """{"document":"[1]","count":3,"mark":"m"}""")]
    [InlineData(200, """{"document":"<html>","count":3,"mark":"m"}""")]
    [InlineData(200, "<html>")]
    [InlineData(500, "")]
    [InlineData(429, """{"error":"TooManyRequests"}""")]
    public void An_answer_that_is_no_progress_changes_nothing_here(int status, string answer) => Fresh.Run(() =>
    {
        var server = FakeServer.Start();
        // The route below hands out the session "s" from SignedIn, so the server has to accept
        // that name for the requests that follow.
        server.Valid = "s";
        server.Routes["POST /session"] = static (_, _) => (200, SignedIn);
        server.Routes["GET /progress?mark="] = (_, _) => (status, answer);
        Deployment.Json["Accounts"] = Json.Parse("""{"Google":{"Authority":"https://accounts.example","ClientId":"a"} }""")!;
        Player.ArrivesAndIsReady();
        Online.Renew();
        Fresh.StepUntil(static () => GoogleService.Get()!.IsLoggedIn());
        Computer.Scores(2);
        // The second one begins as if nothing had been.
        for (int i = 0; i < 2; i++) Computer.Syncs();
        // Two looks and no writing: had a broken answer passed for an empty progress, the game
        // would have put its own over the one online. The 2 goals have to be there still.
        Assert.Equal((2, 2), (Computer.Goals, server.Asked.Count(static a => a.StartsWith("GET /progress", StringComparison.Ordinal))));
        Assert.DoesNotContain("PUT /progress", server.Asked);
        Fresh.TakeErrors();
    });

    [Fact]
    public void Who_pays_without_an_account_gets_one_backup_of_a_burst() => Fresh.Run(() =>
    {
        var server = FakeServer.Start();
        var kept = new List<string>();
        server.Routes["PUT /backups"] = (body, _) =>
        {
            kept.Add(body["document"].AsText);
            return (200, "{}");
        };
        Player.ArrivesAndIsReady();
        // Three payments of 1 and a save fall together. The single document has to hold their sum,
        // 3, so it may not be written from the first payment alone.
        for (int i = 0; i < 3; i++) PlayerProgressService.Get()!.OnIAPSpend(1);
        Player.Saves();
        Fresh.Steps(240);
        Assert.Equal(3, Json.Parse(Assert.Single(kept))!["TotalIAPSpend"].AsInt);
    });

    [Theory]
    [InlineData("", false, false)]
    [InlineData("https://game.example/", true, false)]
    [InlineData("http://127.0.0.1:5000", true, false)]
    [InlineData("http://localhost:5000", true, false)]
    [InlineData("http://game.example", false, true)]
    [InlineData("game.example", false, true)]
    public void Only_a_safe_address_is_a_server(string address, bool isThere, bool named) => Fresh.Run(() =>
    {
        Deployment.Json["ServerAddress"] = address;
        Assert.Equal(isThere, Online.IsThere);
        Assert.Equal(named, Fresh.TakeErrors().Any(e => e.Contains(address, StringComparison.Ordinal)));
        Services.Start();
        if (!isThere) Assert.Equal(0, Answer("GET", "/week").Status);
    });
}
