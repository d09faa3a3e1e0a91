using System.Diagnostics;

namespace DuridaRuvir;

/// <summary>Steps a world without a window and prints what a frame of it costs, a row a scene.</summary>
public static class Meter
{
    /// <summary>"allocate" is the share of frames that take memory at all, in thousandths.</summary>
    public static void Head() => Console.WriteLine(
        $"{"",-34}{"bytes/frame",12}{"allocate",12}{"calls/frame",12}{"routines",10}{"frames/s",12}");

    /// <summary>Builds a scene, measures it and clears it away. Gives the bytes allocated a frame.</summary>
    /// <param name="name">Of the row.</param>
    /// <param name="build">Puts roots into the persistent scene or loads scenes.</param>
    public static double Frames(string name, Action build)
    {
        build();
        double allocated = Row(name);
        foreach (var scene in Scenes.Loaded.ToArray()) Scenes.Unload(scene);
        foreach (var root in Scenes.Persistent.Roots.ToArray()) root.DestroyNow();
        return allocated;
    }

    /// <summary>Measures the world as it stands.</summary>
    /// <param name="name">Of the row.</param>
    /// <param name="frames">Measured frames of a sixtieth of a second.</param>
    /// <param name="warmFrames">Frames before; without a number, until the compiler has settled on its best code.</param>
    /// <param name="each">Runs before each frame: what the player does.</param>
    /// <param name="counts">Whether a frame that ran belongs to what is measured; without it all do.</param>
    public static double Row(string name, int frames = 10_000, int? warmFrames = null, Action<int>? each = null, Func<bool>? counts = null)
    {
        long calls = 0, wasteful = 0, bytes = 0;
        int counted = 0;
        if (warmFrames is { } warm) Run(warm);
        else for (var clock = Stopwatch.StartNew(); clock.Elapsed.TotalSeconds < 1.5;) Run(500);
        calls = wasteful = bytes = counted = 0;
        long start = Stopwatch.GetTimestamp();
        Measured(frames);
        double seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        Console.WriteLine($"{name,-34}{bytes / (double)counted,12:0.####}{1000.0 * wasteful / counted,12:0.#}"
            + $"{calls / (double)counted,12:0}{Routine.Alive,10}{frames / seconds,12:N0}");
        return 1000.0 * wasteful / counted;

        void Measured(int n) => Run(n);

        void Run(int n)
        {
            while (n > 0)
            {
                each?.Invoke(counted);
                bool begun = counts?.Invoke() != false;
                long before = GC.GetAllocatedBytesForCurrentThread();
                Host.Frame();
                long taken = GC.GetAllocatedBytesForCurrentThread() - before;
                if (!begun || counts?.Invoke() == false) continue;
                n--;
                counted++;
                bytes += taken;
                if (taken > 0) wasteful++;
                calls += World.UpdatesLastFrame;
            }
        }
    }
}
