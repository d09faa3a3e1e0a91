namespace DuridaRuvir;

internal static class ServerProgram
{
    private static async Task<int> Main()
    {
        try
        {
            await using var server = await GameServer.Start();
            Console.WriteLine("The server listens on " + server.Address);
            await GameServer.UntilStopped();
            return 0;
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
    }
}
