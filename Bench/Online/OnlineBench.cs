namespace DuridaRuvir;

internal static class OnlineBench
{
    [Bench("online", "the game's server and a network to sign in with, on this machine, until Ctrl+C")]
    private static void Run()
    {
        var folder = Scratch.Folder();
        using var online = new LocalOnline(Path.Combine(folder, "server"), port: 5080);
        var file = Path.Combine(folder, "Deployment.json");
        File.WriteAllText(file, online.Deployment);
        Console.WriteLine($"""
            Server: {online.Server.Address}   network that asks only for a name: {online.Names.Address}
            Start a game with them, and a second one with another --data:

                dotnet run -c Release --project Desktop -- --deployment {file} --data {Path.Combine(folder, "anna")}

            Ctrl+C ends this and removes the folder.
            """);
        GameServer.UntilStopped().GetAwaiter().GetResult();
    }
}
