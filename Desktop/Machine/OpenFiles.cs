using System.Runtime.InteropServices;

namespace DuridaRuvir;

/// <summary>
/// Linux gives a program room for 64 open files. Whoever opens the next one waits some 25 ms until there is more, and at the start that
/// would be the window. Room that is asked for at once is there in time.
/// </summary>
internal static partial class OpenFiles
{
    private const int DuplicateFrom = 0, Enough = 200;

    public static void MakeRoom()
    {
        int file = Control(0, DuplicateFrom, Enough);
        if (file >= 0) Close(file);
    }

    [LibraryImport("libc", EntryPoint = "fcntl")]
    private static partial int Control(int file, int command, int least);

    [LibraryImport("libc", EntryPoint = "close")]
    private static partial int Close(int file);
}
