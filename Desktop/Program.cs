using SDL;
using static SDL.SDL3;

namespace DuridaRuvir;

internal static class Program
{
    public const string Title = "Penalty";

    private static int Main(string[] args)
    {
        var options = CommandLine.Read(args);
        if (options.Problem is { } problem)
        {
            Console.Error.WriteLine(problem);
            Console.Error.WriteLine(CommandLine.Usage);
            return 2;
        }
        try
        {
            using var app = new App(options);
            return app.Run();
        }
        catch (DesktopException e)
        {
            Console.Error.WriteLine(e.Message);
            unsafe { if (options.Play is null) SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, Title, e.Message, null); }
            return 1;
        }
    }
}
