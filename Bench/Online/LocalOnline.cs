using System.Text.Json;
using Microsoft.Extensions.Logging;

namespace DuridaRuvir;

/// <summary>Everything that the game talks to, on this machine: its server, and the network that players sign in with.</summary>
public sealed class LocalOnline : IDisposable
{
    private static readonly string[] Networks = ["Google", "Facebook"];

    /// <summary>In a deployment: nobody minds a score that was never played.</summary>
    public const string Mark = "InventedPlayers";

    public NameServer Names { get; }
    public GameServer Server { get; }

    /// <param name="folder">Where the server keeps everything.</param>
    /// <param name="clock">What both take for now.</param>
    /// <param name="port">Of the server; the next one is the network's. 0 takes any two.</param>
    /// <param name="log">Gets what the server tells its operator.</param>
    /// <param name="settings">Further settings of the server. The number of requests is not limited otherwise.</param>
    public LocalOnline(string folder, TimeProvider? clock = null, int port = 0, ILoggerProvider? log = null,
        params (string Name, string Value)[] settings)
    {
        Names = new(clock, port == 0 ? 0 : port + 1);
        Dictionary<string, string?> own = new()
        {
            ["Address"] = $"http://127.0.0.1:{port}",
            ["Data"] = folder,
            ["Limits:RequestsOfIdentity"] = "0",
            ["Limits:RequestsOfAddress"] = "0",
        };
        foreach (var n in Networks) (own[$"Accounts:{n}:Authority"], own[$"Accounts:{n}:ClientId"]) = (Names.Address, "penalty-" + n);
        foreach (var (name, value) in settings) own[name] = value;
        Server = GameServer.Start(own, clock, log).GetAwaiter().GetResult();
    }

    /// <summary>What <c>Deployment.json</c> says of all this.</summary>
    public string Deployment => JsonSerializer.Serialize(new
    {
        SettingsBaseAddress = "",
        ServerAddress = Server.Address,
        GameId = "Penalty",
        InventedPlayers = true,
        Accounts = Networks.ToDictionary(static n => n, n => new
        {
            Authority = Names.Address,
            ClientId = "penalty-" + n,
            ClientSecret = "",
            Friends = n == "Facebook" ? $"{Names.Address}/friends/penalty-{n}" : "",
            Invite = n == "Facebook" ? $"{Names.Address}/invite" : "",
            Post = n == "Facebook" ? $"{Names.Address}/post" : "",
        }),
    });

    public void Dispose()
    {
        Server.Dispose();
        Names.Dispose();
    }
}
