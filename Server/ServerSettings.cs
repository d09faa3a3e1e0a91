using System.Net;

namespace DuridaRuvir;

/// <summary>What <c>appsettings.json</c> says, or the environment (<c>Limits__Document=1000</c>).</summary>
internal sealed class ServerSettings
{
    /// <summary>Begins every group of scores, so that several games can share tables.</summary>
    public string GameId { get; init; } = "";
    public string Address { get; init; } = "";
    /// <summary>How others reach it, where that differs: <c>https://example.org/penalty</c>.</summary>
    public string PublicAddress { get; init; } = "";
    /// <summary>The game's page, to which pages of shared pictures lead.</summary>
    public string HomePage { get; init; } = "";
    /// <summary>The folder of everything that is kept on this machine; empty means the usual place for such data.</summary>
    public string Data { get; init; } = "";
    public StoreSettings Stores { get; init; } = new();
    public Dictionary<string, AccountSettings> Accounts { get; init; } = [];
    /// <summary>Addresses of proxies, besides one on this machine, that tell for whom they ask.</summary>
    public string[] Proxies { get; init; } = [];
    public LimitSettings Limits { get; init; } = new();
    public ScoreSettings Scores { get; init; } = new();
    /// <summary>
    /// 32 or more random characters, from the environment: what this and the other copies of the server sign sessions with.
    /// </summary>
    public string SessionKey { get; init; } = "";
    /// <summary>The key before it, whose sessions still count.</summary>
    public string LastSessionKey { get; init; } = "";

    public string Folder => Data.Length > 0 ? Data : Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create),
        "Penalty Server");

    /// <summary>The first thing that nobody should run a server with.</summary>
    public string? Fault() => Faults().FirstOrDefault();

    private IEnumerable<string> Faults()
    {
        foreach (var (network, account) in Accounts)
        {
            if (!IsSafe(account.Authority)) yield return $"Accounts:{network}:Authority must begin with https://";
            if (account.ClientId.Length == 0) yield return $"Accounts:{network}:ClientId is missing";
        }
        foreach (var (name, page) in ((string, string)[])[(nameof(PublicAddress), PublicAddress), (nameof(HomePage), HomePage)])
            if (page.Length > 0 && !IsSafe(page)) yield return $"{name} must begin with https://";
        foreach (var p in Proxies)
            if (!IPAddress.TryParse(p, out _)) yield return $"Proxies: '{p}' is no address";
        if (SessionKey.Length is > 0 and < 32 || LastSessionKey.Length is > 0 and < 32) yield return "SessionKey needs 32 characters";
        if (Stores.DynamoDB.Length > 0 && SessionKey.Length == 0) yield return "Stores: servers that share them need one SessionKey";
    }

    /// <summary>Only on this machine may an address do without encryption.</summary>
    private static bool IsSafe(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme == "https" || uri is { Scheme: "http", IsLoopback: true });
}

/// <summary>Addresses of stores that several servers share. Keys for them come from the environment.</summary>
internal sealed class StoreSettings
{
    public string DynamoDB { get; init; } = "";
    public string S3 { get; init; } = "";
    public string Bucket { get; init; } = "";
}

internal sealed class AccountSettings
{
    public string Authority { get; init; } = "";
    public string ClientId { get; init; } = "";
}

/// <summary>Sizes in bytes; requests in a minute, 0 for any number.</summary>
internal sealed class LimitSettings
{
    public int RequestsOfIdentity { get; init; }
    public int RequestsOfAddress { get; init; }
    public int Document { get; init; }
    public int Picture { get; init; }
    /// <summary>All backups and pictures together.</summary>
    public long Uploads { get; init; }
}

/// <summary>What a run can reach.</summary>
internal sealed class ScoreSettings
{
    /// <summary>0, or one that the game offers.</summary>
    public int[] HeadStarts { get; init; } = [];
    /// <summary>Above the head start.</summary>
    public int Most { get; init; }
    public int MostInShootouts { get; init; }
}
