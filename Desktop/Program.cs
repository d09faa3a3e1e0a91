using System.Reflection;
using static SDL.SDL3;

namespace DuridaRuvir;

internal static class Program
{
    private const string Title = "Penalty";
    private static readonly string[] Rooms = ["Engine", "Framework", "Game", "Art", "Desktop"];

    private static int Main(string[] args)
    {
        var options = Options.Read(args);
        if (options.Problem is { } problem)
        {
            Console.Error.WriteLine(problem);
            Console.Error.WriteLine(Options.Usage);
            return 2;
        }
        try
        {
            using var window = new GameWindow(Title, options.Size.Width, options.Size.Height, options.Offscreen);
            return Play(options, window);
        }
        catch (DesktopException e)
        {
            Console.Error.WriteLine(e.Message);
            unsafe { if (!options.Offscreen) SDL_ShowSimpleMessageBox(SDL.SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, Title, e.Message, null); }
            return 1;
        }
    }

    private static int Play(Options options, GameWindow window)
    {
        var atlas = new Atlas(Path.Combine(AppContext.BaseDirectory, "Fonts", "Inter.bin"));
        var device = new GlDevice(window.Find, atlas) { ForcedSamples = options.Samples, OnDemand = options.Offscreen };
        TextTools.Atlas = atlas;
        Graphics.Device = device;
        Images.Codec = new ImageCodec();
        World.Draw = device.Draw;
        Log.Sink = static (line, kind) => Console.Error.WriteLine($"{kind}: {line}");

        Platform.ResizeWindow = window.Resize;

        bool ends = false;
        Platform.Exit = () => ends = true;
        var script = options.Play is { } file ? PlayScript.Load(File.ReadAllText(file)) : null;
        var setup = new HostSetup
        {
            DataFolder = options.Data ?? Host.UsualDataFolder(Title),
            Seed = options.Seed,
            Rooms = [.. Rooms.Select(Assembly.Load)],
            SteppedFrom = script is null ? null : new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Utc),
        };
        if (!Host.Start(setup)) throw new DesktopException("The game is already running.");
        Scenes.Load(options.Scene ?? (Scenes.CanLoad("Empty") ? "Empty" : "Gallery"));

        while (!window.Closed && !ends)
        {
            window.TakeEvents(World.HasFocus || script is not null ? 0 : 100);
            script?.Step();
            if (script is { Done: true }) break;
            Host.Frame();
            if (options.Offscreen || !World.HasFocus) continue;
            device.Show(Screen.Width, Screen.Height);
            window.Swap();
        }
        Host.Stop();
        if (script?.Failure is not { } failure) return 0;
        Console.Error.WriteLine(failure);
        return 1;
    }
}
