using DuridaRuvir;

namespace Tests;

/// <summary>A computer with the game on it, the game's own server in reach, and a browser that knows who sits there.</summary>
internal static class Computer
{
    /// <summary>The game has started, and its settings are open.</summary>
    /// <param name="data">The same folder is the same computer.</param>
    /// <param name="owner">Signs in with this name.</param>
    /// <param name="online">Instead of the server that the tests share.</param>
    /// <param name="prepare">Before the game starts.</param>
    public static void On(string data, string owner, Action body, LocalOnline? online = null, Action? prepare = null)
    {
        var deployment = (online ?? Caller.Online).Deployment;
        Fresh.Run(() =>
        {
            Platform.Device = new TestDevice();
            LocalPlayer.Connect(deployment, owner);
            prepare?.Invoke();
            Player.ArrivesAndIsReady();
            UISettings.LoadAndShow(null);
            Fresh.StepUntil(static () => UISettings.IsActive());
            body();
        }, data);
    }

    public static void SignsIn(string network = "Google")
    {
        Fresh.Play($"until Sign in\nwait 0.5\npress Sign in\nuntil {network} account\nwait 0.5\npress {network} account\nwait "
            + $"0.5\npress Yes");
        Fresh.StepUntil(static () => PlayerProgressService.IsLoggedInToAnySocialNW());
        WaitsForSync();
    }

    public static void WaitsForSync()
    {
        Fresh.Steps(3);
        Fresh.StepUntil(static () => !PlayerProgressService.Get()!.bCloudSyncInProgress);
    }

    public static void Syncs()
    {
        // The game looks by itself when it starts.
        Fresh.StepUntil(static () => !PlayerProgressService.IsAnyAwsOperationInProgress());
        Assert.True(PlayerProgressService.Get()!.CloudSync("test", false));
        WaitsForSync();
    }

    /// <summary>Requests go out, and of those that the test names no answer comes back.</summary>
    public sealed class LosesAnswers(Func<string, bool> loses) : IHttp
    {
        private readonly HttpService http = new();

        public void Send(string method, string address, byte[]? body, IReadOnlyDictionary<string, string>? headers, double timeoutSeconds,
            Action<HttpAnswer> answer) => http.Send(method, address, body, headers, timeoutSeconds, a =>
                answer(loses($"{method} {new Uri(address).AbsolutePath}") ? new(0, [], new Dictionary<string, string>(), "lost") : a));
    }

    /// <summary>Nothing gets out.</summary>
    public sealed class Unplugged : IHttp
    {
        public void Send(string method, string address, byte[]? body, IReadOnlyDictionary<string, string>? headers, double timeoutSeconds,
            Action<HttpAnswer> answer) => MainThread.Post(() => answer(new(0, [], new Dictionary<string, string>(), "no network")));
    }

    /// <summary>The game hears of the named answer only after the test, or never if that says so.</summary>
    public sealed class Overhears(string request, Func<bool> goesOn) : IHttp
    {
        private readonly HttpService http = new();

        public void Send(string method, string address, byte[]? body, IReadOnlyDictionary<string, string>? headers, double timeoutSeconds,
            Action<HttpAnswer> answer) => http.Send(method, address, body, headers, timeoutSeconds, a =>
            {
                if (request != $"{method} {new Uri(address).AbsolutePath}" || goesOn()) answer(a);
            });
    }

    /// <summary>The game hears of these answers so many seconds later.</summary>
    public sealed class Slow(string path, float seconds) : IHttp
    {
        private readonly HttpService http = new();

        public void Send(string method, string address, byte[]? body, IReadOnlyDictionary<string, string>? headers, double timeoutSeconds,
            Action<HttpAnswer> answer) => http.Send(method, address, body, headers, timeoutSeconds, a =>
            {
                if (!address.Contains(path, StringComparison.Ordinal)) answer(a);
                else TimerService.m_Instance.DelayedCall_SecsRealTime(seconds, () => answer(a));
            });
    }

    /// <summary>The same player at another computer, at this very moment: what is online becomes something else.</summary>
    /// <returns>What was there.</returns>
    public static Json Elsewhere(string owner, Action<Json>? change = null)
    {
        var other = new Installation(Deployment.Json["ServerAddress"].AsText, Deployment.Json["Accounts"]["Google"]["Authority"].AsText);
        return Json.Parse(Task.Run(async () =>
        {
            await other.Start();
            Assert.Equal("Google", await other.SignIn(owner));
            var copy = (await other.Ask("GET", "/progress")).Body;
            var document = (string)copy["document"]!;
            if (change is null) return document;
            var changed = Json.Parse(document)!;
            change(changed);
            Assert.Equal("200", await other.Status("PUT", "/progress",
                new { document = changed.ToString(), mark = Guid.NewGuid().ToString(), seen = (string?)copy["mark"] }));
            return document;
        }).GetAwaiter().GetResult())!;
    }

    public static int Goals => StatsService.Get()!.GetTotalGoals();

    public static void Scores(int goals)
    {
        ScoresAtOnce(goals);
        Fresh.Steps(2);
    }

    /// <summary>Within the frame.</summary>
    public static void ScoresAtOnce(int goals)
    {
        Globals.gameMode = Modes.All[0].Id;
        for (int i = 0; i < goals; i++) StatsService.Get()!.KickResult(new(true, GoalRegion.Left, Struck: true));
        Globals.gameMode = GameMode.None;
    }
}
