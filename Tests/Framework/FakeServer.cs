using System.Text;
using DuridaRuvir;

namespace Tests;

/// <summary>Answers in the place of the game's own server, in a later frame. What it does not know is a 404.</summary>
internal sealed class FakeServer : IHttp
{
    public const string Address = "https://game.example";

    public readonly List<string> Asked = [];
    /// <summary>By method and path; gets the request's body and session.</summary>
    public readonly Dictionary<string, Func<Json, string, (int Status, string Body)>> Routes = [];
    public int Sessions;
    /// <summary>The session that holds at the moment.</summary>
    public string Valid = "";
    /// <summary>Says nothing until the time of the request is over.</summary>
    public bool Silent;
    /// <summary>So many of the next answers are lost on the way: the server has done what it was asked for.</summary>
    public int Loses;
    /// <summary>Seconds until an answer comes.</summary>
    public float Late;

    public static FakeServer Start()
    {
        var server = new FakeServer();
        Deployment.Json["ServerAddress"] = Address;
        Platform.Device = new TestDevice();
        Platform.Http = server;
        server.Routes["POST /session"] = (_, _) =>
            (200, $$"""{"session":"{{server.Valid = "s" + ++server.Sessions}}","secs":3600,"identity":"us-east-1:1","accounts":{ } }""");
        return server;
    }

    public void Send(string method, string address, byte[]? body, IReadOnlyDictionary<string, string>? headers, double timeoutSeconds,
        Action<HttpAnswer> answer)
    {
        Assert.StartsWith(Address, address, StringComparison.Ordinal);
        var route = $"{method} {address[Address.Length..]}";
        Asked.Add(route);
        if (Silent)
        {
            TimerService.m_Instance.DelayedCall_SecsRealTime((float)timeoutSeconds, () => answer(new(0, [], NoHeaders, "timed out")));
            return;
        }
        var session = headers?.GetValueOrDefault("Authorization")?["Bearer ".Length..] ?? "";
        var (status, text) = !Routes.TryGetValue(route, out var serve) ? (404, "{}")
            : route != "POST /session" && session != Valid ? (401, "{}")
            : serve(Json.Parse(Encoding.UTF8.GetString(body ?? [])) ?? Json.NewObject(), session);
        if (route != "POST /session" && Loses > 0)
        {
            Loses--;
            MainThread.Post(() => answer(new(0, [], NoHeaders, "connection closed")));
            return;
        }
        Action tell = () => answer(new(status, Encoding.UTF8.GetBytes(text), NoHeaders, null));
        if (Late > 0) TimerService.m_Instance.DelayedCall_SecsRealTime(Late, tell);
        else MainThread.Post(tell);
    }

    private static readonly Dictionary<string, string> NoHeaders = [];
}
