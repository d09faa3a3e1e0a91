/*
 * Runs the app from the command line and turns the outcome into an exit code: 2 for arguments that
 * cannot be read, 1 for a DesktopException, otherwise what App.Run returns.
 */
using SDL;
using static SDL.SDL3;

namespace DuridaRuvir;

internal static class Program
{
    public const string Title = "Penalty";

    private static int Main(string[] args) => Run(args);

    /// <param name="args">The command line.</param>
    /// <param name="moreRooms">Assemblies whose scenes can be opened besides the game's own.</param>
    internal static int Run(string[] args, params string[] moreRooms)
    {
        if (OperatingSystem.IsLinux()) App.Begin(OpenFiles.MakeRoom);
        var options = CommandLine.Read(args);
        if (options.Problem is { } problem)
        {
            Console.Error.WriteLine(problem);
            Console.Error.WriteLine(CommandLine.Usage);
            return 2;
        }
        try
        {
            using var app = new App(options, moreRooms);
            return app.Run();
        }
        catch (DesktopException e)
        {
            Console.Error.WriteLine(e.Message);
            unsafe
            {
                // With Play set, the message goes to the console alone, so that no box waits for a
                // click; the null window gives the box no parent.
                if (options.Play is null) SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, Title,
                    e.Message, null);
            }
            return 1;
        }
    }
}
