using DuridaRuvir;

namespace Tests;

/// <summary>An installation that asks the server of the tests. They share one, and each brings players of its own.</summary>
internal sealed class Caller(LocalOnline online) : Installation(online.Server.Address, online.Names.Address)
{
    private static readonly Lazy<LocalOnline> Shared = new(static () => new(Fresh.Folder()));
    public static LocalOnline Online => Shared.Value;
    public static Caller New() => new(Online);

    /// <summary>Whoever else signs in here by the same given name is somebody else.</summary>
    public new Task<string> SignIn(string name, string network = "Google", bool force = false) =>
        base.SignIn(name + " Caller", network, force);

    /// <summary>A player who is signed in.</summary>
    public static async Task<Caller> Named(string name, string network = "Google", LocalOnline? online = null)
    {
        var player = new Caller(online ?? Online);
        await player.Start();
        Assert.Equal(network, await player.SignIn(name, network));
        return player;
    }
}
