using System.Text;
using DuridaRuvir;

namespace Tests;

/// <summary>Whatever the network answers, or does not: nobody loses what he has played, and hardly anybody is asked.</summary>
public class NetworkAnswersTests
{
    private static bool IsAsked => PlayerProgressService.Get()!.HasConflictedLocalProgress();
    private const string Chooses = "until Keep this one\nwait 0.5\npress {0}\nwait 0.5\npress Yes\nwait 0.5";

    /// <summary>What is in the folder becomes what is in the other one.</summary>
    private static void Copy(string from, string to)
    {
        foreach (var file in Directory.GetFiles(to)) File.Delete(file);
        foreach (var file in Directory.GetFiles(from)) File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
    }

    /// <summary>With a server that runs only meanwhile; the network to sign in with stays the same.</summary>
    private static void On(string server, string data, string owner, Action body)
    {
        var names = Caller.Online.Names.Address;
        using var online = new LocalOnline(server, settings: ("Accounts:Google:Authority", names));
        Computer.On(data, owner, body, online, () => Deployment.Json["Accounts"]["Google"]["Authority"] = names);
    }

    /// <summary>
    /// Three computers. Two have 100 goals, and the second of them came after the backup that the server shows again; the last one has
    /// the 10 goals in it.
    /// </summary>
    /// <param name="last">Goals that it scores then, as the first one to come.</param>
    /// <param name="choice">What the second one that comes presses.</param>
    /// <param name="goals">That all have in the end.</param>
    [Theory]
    [InlineData(0, "", 100)]
    [InlineData(1, "OnBtnSetPrev", 100)]
    [InlineData(1, "OnBtnSetNew", 11)]
    public void A_restored_copy_takes_nothing_and_one_choice_holds_for_all(int last, string choice, int goals)
    {
        string server = Fresh.Folder(), backup = Fresh.Folder();
        string[] desks = [Fresh.Folder(), Fresh.Folder(), Fresh.Folder()];
        void On(int desk, Action body) => NetworkAnswersTests.On(server, desks[desk], "Ada", body);

        On(0, static () =>
        {
            Computer.Scores(10);
            Computer.SignsIn();
        });
        On(2, static () => Computer.SignsIn());
        Copy(server, backup);
        On(0, static () =>
        {
            Computer.WaitsForSync();
            Computer.Scores(60);
            Computer.Syncs();
            Computer.Scores(30);
            CommodityService.CreditHC(50, "Test");
        });
        On(1, static () =>
        {
            Computer.SignsIn();
            Assert.Equal(100, Computer.Goals);
        });
        Copy(backup, server);

        if (last > 0)
            On(2, () =>
            {
                Computer.WaitsForSync();
                Assert.Equal((10, false), (Computer.Goals, IsAsked));
                Computer.Scores(last);
            });
        On(0, () =>
        {
            Computer.WaitsForSync();
            if (choice.Length > 0) Fresh.Play(string.Format(CultureInfo.InvariantCulture, Chooses, choice));
            Computer.WaitsForSync();
            Assert.Equal((goals, goals == 100 ? 95 : 45, false), (Computer.Goals, CommodityService.GetHCBalance(), IsAsked));
        });
        foreach (int desk in (int[])[1, 2, 0])
            On(desk, () =>
            {
                Computer.WaitsForSync();
                // The server knows this computer no more.
                if (!GoogleService.Get()!.IsLoggedIn()) Computer.SignsIn();
                Assert.Equal((desk, goals, false), (desk, Computer.Goals, IsAsked));
            });
    }

    /// <summary>Nothing that the game remembers says what was before: only the count does, or the kicks.</summary>
    [Theory]
    [InlineData(true, 5, 0)]
    [InlineData(false, 0, 50)]
    public void A_restored_copy_older_than_all_marks_is_asked_about(bool keptByEarlierGame, int goals, int diamonds)
    {
        string server = Fresh.Folder(), backup = Fresh.Folder(), data = Fresh.Folder();
        void On(Action body) => NetworkAnswersTests.On(server, data, "Di", body);

        On(static () =>
        {
            Computer.Scores(10);
            Computer.SignsIn();
        });
        Copy(server, backup);
        On(() =>
        {
            Computer.Scores(goals);
            CommodityService.CreditHC(diamonds, "Test");
            Computer.Syncs();
        });
        Changes(data, copy =>
        {
            if (keptByEarlierGame) Ages(copy);
            else copy["before"] = copy["seen"].AsText;
        });
        Copy(backup, server);
        On(() =>
        {
            Computer.WaitsForSync();
            Fresh.Play(string.Format(CultureInfo.InvariantCulture, Chooses, "OnBtnSetPrev"));
            Assert.Equal((10 + goals, 45 + diamonds, false), (Computer.Goals, CommodityService.GetHCBalance(), IsAsked));
        });
    }

    /// <summary>Like a server or a game that knows no marks but the last one.</summary>
    private sealed class KnowsOnlyTheLastMark : IHttp
    {
        private readonly HttpService http = new();

        public void Send(string method, string address, byte[]? body, IReadOnlyDictionary<string, string>? headers, double timeoutSeconds,
            Action<HttpAnswer> answer) => http.Send(method, address, Without(body), headers, timeoutSeconds,
                a => answer(a with { Body = Without(a.Body)! }));

        private static byte[]? Without(byte[]? body)
        {
            if (body is null || Json.Parse(Encoding.UTF8.GetString(body)) is not { IsObject: true } json) return body;
            json.Remove("before");
            return Encoding.UTF8.GetBytes(json.ToString());
        }
    }

    /// <summary>What the game remembers of the copy online.</summary>
    private static void Changes(string data, Action<Json> change)
    {
        var file = Path.Combine(data, "progress.json");
        var kept = Json.Parse(SafeFile.ReadText(file))!;
        change(kept["copy"]);
        Assert.True(SafeFile.Write(file, kept.ToString()));
    }

    /// <summary>As games kept it that knew only the last mark.</summary>
    private static void Ages(Json copy)
    {
        copy.Remove("before");
        copy.Remove("count");
    }

    /// <summary>The window closes while the line is slow: the last write arrives, but not its answer. Two other computers go on.</summary>
    [Theory]
    [InlineData("", 0, false)]
    [InlineData("", 1, true)]
    [InlineData("server", 0, true)]
    [InlineData("others", 0, true)]
    [InlineData("files", 0, false)]
    public void Who_missed_an_answer_is_asked_only_if_he_has_played_since(string old, int offline, bool isAsked)
    {
        string first = Fresh.Folder(), second = Fresh.Folder(), third = Fresh.Folder();
        var name = $"Bo {old} {offline}";
        Action? server = old == "server" ? static () => Platform.Http = new KnowsOnlyTheLastMark() : null,
            others = old is "server" or "others" ? static () => Platform.Http = new KnowsOnlyTheLastMark() : null;
        Computer.On(first, name, () =>
        {
            Computer.Scores(3);
            Computer.SignsIn();
            Platform.Http = new Computer.LosesAnswers(static r => r == "PUT /progress");
            Computer.Scores(2);
        }, prepare: server);
        foreach (var data in (string[])[second, third])
        {
            Computer.On(data, name, static () =>
            {
                Computer.SignsIn();
                Computer.Scores(1);
            }, prepare: others);
            if (old == "files") Changes(data, Ages);
        }
        if (offline > 0)
            Computer.On(first, name, () => Computer.Scores(offline), prepare: static () => Platform.Http = new Computer.Unplugged());
        Computer.On(first, name, () =>
        {
            Computer.WaitsForSync();
            Assert.Equal((7, isAsked), (Computer.Goals, IsAsked));
            if (isAsked) Fresh.Play(string.Format(CultureInfo.InvariantCulture, Chooses, "OnBtnSetNew"));
            Computer.Scores(1);
        }, prepare: server);
        Computer.On(second, name, static () =>
        {
            Computer.WaitsForSync();
            Assert.Equal((8, false), (Computer.Goals, IsAsked));
        }, prepare: others);
    }

    /// <summary>A copy names the hundred marks before it.</summary>
    [Theory]
    [InlineData(100, false)]
    [InlineData(101, true)]
    public void An_answer_missed_long_ago_is_forgotten(int writes, bool isAsked)
    {
        string first = Fresh.Folder(), name = $"Ed {writes}";
        Computer.On(first, name, static () =>
        {
            Computer.SignsIn();
            Platform.Http = new Computer.LosesAnswers(static r => r == "PUT /progress");
            Computer.Scores(1);
        });
        Computer.On(Fresh.Folder(), name, () =>
        {
            Computer.SignsIn();
            for (int i = 1; i < writes; i++)
            {
                Computer.Scores(1);
                Computer.Syncs();
            }
            // The last one when the game ends.
            Computer.Scores(1);
        });
        Computer.On(first, name, () =>
        {
            Computer.WaitsForSync();
            Assert.Equal((1 + writes, isAsked), (Computer.Goals, IsAsked));
        });
    }

    /// <summary>A page with a good status in the server's place: a proxy under repair, or the sign-in of a guest network.</summary>
    private sealed class Portal(string method) : IHttp
    {
        private readonly HttpService http = new();

        public void Send(string asks, string address, byte[]? body, IReadOnlyDictionary<string, string>? headers, double timeoutSeconds,
            Action<HttpAnswer> answer)
        {
            if (method.Length > 0 && asks != method) http.Send(asks, address, body, headers, timeoutSeconds, answer);
            else MainThread.Post(() => answer(new(200, "<html>Back soon</html>"u8.ToArray(), new Dictionary<string, string>(), null)));
        }
    }

    [Theory]
    [InlineData("PUT")]
    [InlineData("")]
    public void A_page_in_the_servers_place_is_no_answer(string method)
    {
        string first = Fresh.Folder(), name = "Cleo " + method;
        Computer.On(first, name, static () =>
        {
            Computer.Scores(5);
            Computer.SignsIn();
        });
        void Blocked() => Platform.Http = new Portal(method);
        Computer.On(first, name, () =>
        {
            Computer.Scores(30);
            LeaderboardsService.Get()!.SubmitHighScore(GameMode.VuvodidOzavudUrovo, 12, 0, "12", "", "", false);
            Computer.Syncs();
            Fresh.Steps(120);
            Assert.True(LeaderboardsService.Get()!.IsScorePendingSubmit(GameMode.VuvodidOzavudUrovo));
            if (method.Length > 0) return;
            Fresh.Play("press Erase progress\nwait 0.5\npress Yes\nwait 1\npress Yes\nuntil Nothing was deleted here\npress OK\nwait 0.5");
        }, prepare: Blocked);
        Computer.On(first, name, static () =>
        {
            Computer.WaitsForSync();
            Assert.Equal((35, true, false), (Computer.Goals, GoogleService.Get()!.IsLoggedIn(), IsAsked));
            Fresh.StepUntil(static () => !LeaderboardsService.Get()!.IsScorePendingSubmit(GameMode.VuvodidOzavudUrovo));
        });
        Computer.On(Fresh.Folder(), name, static () =>
        {
            Computer.SignsIn();
            Assert.Equal(35, Computer.Goals);
        });
    }
}
