namespace DuridaRuvir;

// dotnet run --project Server                   until Ctrl+C
// dotnet run --project Server -- show ID        and what else customer support does
internal static class ServerProgram
{
    private static async Task<int> Main(string[] words)
    {
        try
        {
            if (words.Length > 0) return await GameServer.RunTool(words, Console.Out);
            await using var server = await GameServer.Start();
            Console.WriteLine("The server listens on " + server.Address);
            await GameServer.UntilStopped();
            return 0;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
    }
}
