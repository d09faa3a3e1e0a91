using System.Runtime.InteropServices;

namespace DuridaRuvir;

internal static class ServerProgram
{
    private static async Task<int> Main()
    {
        try
        {
            await using var server = await GameServer.Start();
            Console.WriteLine("The server listens on " + server.Address);
            var end = new TaskCompletionSource();
            void End(PosixSignalContext signal)
            {
                signal.Cancel = true; // what is being written will be whole
                end.TrySetResult();
            }
            using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
            using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
            await end.Task;
            return 0;
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
    }
}
