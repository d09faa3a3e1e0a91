/*
 * Runs one scene offscreen, the gallery unless an argument names another, and prints what a frame
 * costs. The Shown callback counts frames: it notes allocated bytes and starts the clock at frame
 * 300, and at frame 900 takes the differences and asks the platform to exit, which lets Run return
 * to the printing.
 */
using System.Diagnostics;

namespace DuridaRuvir;

/// <summary>What drawing a frame of the gallery costs.</summary>
internal static class DrawingBench
{
    [Bench("drawing", "bytes, draw calls and frames a second of the gallery, drawn")]
    private static int Drawing(string[] args)
    {
        const int Warm = 300, Measured = 600;
        using var app =
            new App(CommandLine.Read(["--offscreen", "--data", Scratch.Folder(), "--scene", args.Length > 0 ? args[0] : "Gallery"]),
                "Bench");
        int frame = 0;
        long bytes = 0;
        var clock = new Stopwatch();
        app.Shown = () =>
        {
            if (++frame == Warm)
            {
                // Only this thread's allocations are counted, and those of the first 300 frames
                // are left out.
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
        Console.WriteLine($"{bytes / (double)Measured:0.#} bytes, {device.DrawCalls} draw calls, {device.Triangles} triangles a frame; "
            + $"{Measured / clock.Elapsed.TotalSeconds:0} frames a second");
        return 0;
    }
}
