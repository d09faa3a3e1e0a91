using System.Diagnostics;
using DuridaRuvir;

namespace Bench;

/// <summary>Steps a world without a window and prints what a frame of it costs, a row a scene.</summary>
public static class Meter
{
    public static void Head() => Console.WriteLine($"{"",-34}{"bytes/frame",12}{"calls/frame",12}{"routines",10}{"frames/s",12}");

    /// <summary>Builds a scene, warms it up, measures it and clears it away. Gives the bytes allocated a frame.</summary>
    /// <param name="name">Of the row.</param>
    /// <param name="build">Puts roots into the persistent scene or loads scenes.</param>
    /// <param name="frames">Measured frames of a sixtieth of a second.</param>
    /// <param name="each">Runs before each frame: what the player does.</param>
    public static double Frames(string name, Action build, int frames = 10_000, Action<int>? each = null)
    {
        long calls = 0;
        build();
        // Long enough for the compiler to have settled on its best code.
        for (var warm = Stopwatch.StartNew(); warm.Elapsed.TotalSeconds < 1.5;) Run(500);
        calls = 0;
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        Run(frames);
        double seconds = Stopwatch.GetElapsedTime(start).TotalSeconds, allocated = (GC.GetAllocatedBytesForCurrentThread() - bytes) / (double)frames;
        Console.WriteLine($"{name,-34}{allocated,12:0.####}{calls / (double)frames,12:0}{Routine.Alive,10}{frames / seconds,12:N0}");
        foreach (var scene in Scenes.Loaded.ToArray()) Scenes.Unload(scene);
        foreach (var root in Scenes.Persistent.Roots.ToArray()) root.DestroyNow();
        return allocated;

        void Run(int n)
        {
            for (int i = 0; i < n; i++)
            {
                each?.Invoke(i);
                Host.Frame();
                calls += World.UpdatesLastFrame;
            }
        }
    }
}
