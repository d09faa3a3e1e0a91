using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace DuridaRuvir;

/// <summary>What drawing costs: the way to the first picture, and a frame of the gallery.</summary>
internal static class DrawingBench
{
    private static double SinceStart => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;

    [Bench("start", "milliseconds to the first picture, beside a bare window")]
    private static int Start()
    {
        double[] bare = new double[7], game = new double[7];
        for (int i = 0; i < bare.Length; i++) (bare[i], game[i]) = (Child("start-bare"), Child("start-game"));
        double a = bare.Order().ElementAt(bare.Length / 2), b = game.Order().ElementAt(game.Length / 2);
        Console.WriteLine($"bare window {a:0} ms, the game {b:0} ms: {b / a:0.00} times");
        return b <= 2 * a ? 0 : 1;
    }

    private static double Child(string command)
    {
        using var p = Process.Start(new ProcessStartInfo("dotnet", [typeof(DrawingBench).Assembly.Location, command]) { RedirectStandardOutput = true })!;
        var line = p.StandardOutput.ReadToEnd().Split('\n').Last(static l => l.StartsWith("first ", StringComparison.Ordinal));
        return double.Parse(line.AsSpan(6), System.Globalization.CultureInfo.InvariantCulture);
    }

    private static void Tell() => Console.WriteLine(string.Create(System.Globalization.CultureInfo.InvariantCulture, $"first {SinceStart}"));

    [Bench("start-bare", "a window that shows one colour")]
    private static unsafe void Bare()
    {
        if (Environment.GetEnvironmentVariable("DISPLAY") is null) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        var window = SDL_CreateWindow("Bare", 1280, 720, SDL_WindowFlags.SDL_WINDOW_OPENGL);
        SDL_GL_CreateContext(window);
        var gl = Silk.NET.OpenGL.GL.GetApi(static name => SDL_GL_GetProcAddress(name));
        gl.ClearColor(0, 0, 1, 1);
        gl.Clear(Silk.NET.OpenGL.ClearBufferMask.ColorBufferBit);
        SDL_GL_SwapWindow(window);
        Tell();
    }

    [Bench("start-game", "the game until its first picture")]
    private static void Game()
    {
        string[] where = Environment.GetEnvironmentVariable("DISPLAY") is null ? ["--offscreen"] : [];
        using var app = new App(CommandLine.Read(["--data", Scratch.Folder(), .. where]));
        app.Shown = () =>
        {
            // What is shown before the scene is there is black.
            if (Graphics.Device!.Triangles == 0) return;
            Tell();
            Platform.Exit();
        };
        app.Run();
    }

    [Bench("drawing", "bytes, draw calls and frames a second of the gallery, drawn")]
    private static int Drawing(string[] args)
    {
        const int Warm = 300, Measured = 600;
        using var app = new App(CommandLine.Read(["--offscreen", "--data", Scratch.Folder(), "--scene", args.Length > 0 ? args[0] : "Gallery"]), "Bench");
        int frame = 0;
        long bytes = 0;
        var clock = new Stopwatch();
        app.Shown = () =>
        {
            if (++frame == Warm)
            {
                bytes = GC.GetAllocatedBytesForCurrentThread();
                clock.Start();
            }
            if (frame < Warm + Measured) return;
            bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
            clock.Stop();
            Platform.Exit();
        };
        app.Run();
        var device = Graphics.Device!;
        Console.WriteLine($"{bytes / (double)Measured:0.#} bytes, {device.DrawCalls} draw calls, {device.Triangles} triangles a frame; {Measured / clock.Elapsed.TotalSeconds:0} frames a second");
        return 0;
    }
}
