/*
 * Starts a local server with 300 invented players, writes a deployment document that points to it,
 * prints the command that joins it, and blocks until it is told to stop.
 */
namespace DuridaRuvir;

internal static class OnlineBench
{
    [Bench("online", "the game's server with 300 players, and a network to sign in with, on this machine until Ctrl+C; "
        + "'online 6000' takes ports 6000 and 6001")]
    private static void Run(string[] args)
    {
        var folder = Scratch.Folder();
        var clock = new ShiftedClock();
        using var online = new LocalOnline(Path.Combine(folder, "server"), clock, port: KickBench.Number(args, 0, 5080));
        InventedPlayers.Invent(online, 300, clock).GetAwaiter().GetResult();
        var file = Path.Combine(folder, "Deployment.json");
        File.WriteAllText(file, online.Deployment);
        Console.WriteLine($"""
            Server: {online.Server.Address}   network that asks only for a name: {online.Names.Address}
            Start a game with them, and a second one with another --data:

                dotnet run -c Release --project Desktop -- --deployment {file} --data {Path.Combine(folder, "anna")}

            Ctrl+C ends this and removes the folder.
            """);
        // The wait has to be the last step: when it returns, the method ends and the using
        // declaration disposes the server.
        GameServer.UntilStopped().GetAwaiter().GetResult();
    }
}
