/*
 * Compares the game with a bare window by starting both as processes of their own and dividing
 * their figures. Speed is the parent: it starts Child for "speed-bare" and "speed-game" and
 * FirstPicture for the players' program, then holds the ratios against Limits. Children report
 * through Tell, whose lines Child reads back from their output. In the game, Way plays a script
 * and yields once a frame, with Rests measuring processor time between its steps.
 */
using System.Diagnostics;
using static SDL.SDL3;

namespace DuridaRuvir;

/// <summary>
/// How quick and quiet the game is, as multiples of a bare window in the same run, so that the limits mean the same on every machine.
/// Needs a display. It does not see what the card or the system's own window drawing does.
/// </summary>
internal static class SpeedBench
{
    /// <summary>
    /// Runs and Starts are odd, so that the middle of the sorted values is one of them.
    /// </summary>
    private const int Runs = 3, Starts = 5, CoresOfLimits = 8;

    /// <summary>What was reached, and what it is a multiple of; nothing for seconds.</summary>
    private static readonly (string Figure, string Bare, double Limit, string What)[] Limits =
    [
        ("first", "first", 2.5, "first picture of a second start, in starts of a bare window"),
        ("menu", "", 1.5, "seconds until Play answers"),
        ("rest", "frame", 50, "a second of a menu at rest, in frames of a bare window"),
        ("settings", "frame", 50, "a second of Settings, in frames of a bare window"),
        ("match", "frame", 16, "a frame of a match, in frames of a bare window"),
    ];

    [Bench("speed", "the second start, a menu at rest and a match, beside a bare window; fails when they have become slower")]
    private static int Speed()
    {
        if (Environment.GetEnvironmentVariable("DISPLAY") is null && OperatingSystem.IsLinux())
        {
            Console.WriteLine("This needs a display, xvfb-run for one.");
            return 2;
        }
        var data = Scratch.Folder();
        Child("speed-game", data); // the newcomer's start
        var (bare, game) = (new Dictionary<string, double>[Runs], new Dictionary<string, double>[Runs]);
        for (int i = 0; i < Runs; i++)
        {
            (bare[i], game[i]) = (Child("speed-bare"), Child("speed-game", data));
            // Starts are short, and a machine has its moods.
            bare[i]["first"] = Middle(static () => Child("speed-bare")["first"]);
            // The "speed-game" child does not tell a "first", so the figure is added here from the
            // players' own program.
            game[i]["first"] = Middle(() => FirstPicture(data));
        }
        bool missed = false;
        foreach (var (figure, unit, limit, what) in Limits)
        {
            // A figure with no bare counterpart is divided by 1 and stays in seconds. The middle
            // must exceed the limit by more than the spread to count as slow: 45, 52 and 60
            // against 50 pass, since 52 - 15 is 37.
            double[] times = [.. Enumerable.Range(0, Runs).Select(i => game[i][figure] / bare[i].GetValueOrDefault(unit, 1)).Order()];
            // How far the runs lie apart is the machine's noise: on a busy one little can be said.
            double noise = times[^1] - times[0], middle = times[Runs / 2];
            // With few cores a frame of a bare window costs a third, as its threads wait less for each other.
            bool slow = middle - noise > limit && (unit != "frame" || Environment.ProcessorCount >= CoresOfLimits);
            missed |= slow;
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{middle,8:0.0} (± {noise / 2:0.0}, at most {limit:0.#})  {what}{(slow ? "  MISSED" : "")}"));
        }
        return missed ? 1 : 0;
    }

    /// <summary>
    /// Measures five times, one after another, and takes the third smallest, so one or two odd
    /// starts do not count.
    /// </summary>
    private static double Middle(Func<double> measure) => Enumerable.Range(0, Starts).Select(_ => measure()).Order().ElementAt(Starts / 2);

    /// <summary>Of the program that players open, which writes it down.</summary>
    private static double FirstPicture(string data)
    {
        var log = Path.Combine(data, "log.txt");
        // A line left by an earlier start would otherwise be taken for this one's.
        File.Delete(log);
        using var p = Process.Start(Beside("Penalty"), ["--data", data, "--size", "1280x720"]);
        while (!p.HasExited)
        {
            Thread.Sleep(100);
            if (!File.Exists(log)) continue;
            if (File.ReadLines(log).FirstOrDefault(static l => l.Contains(App.FirstPicture)) is not { } line) continue;
            // Waits until the program is really gone, so that it neither slows the next start nor
            // still uses the data folder.
            p.Kill();
            p.WaitForExit();
            // The number is the last word but one: a line ending in "0.84 s" gives 0.84. It was
            // measured by the game itself, so the pauses of 100 ms between looks do not lengthen
            // it.
            return double.Parse(line.Split(' ')[^2], CultureInfo.InvariantCulture);
        }
        throw new InvalidOperationException("The game ended before its first picture.");
    }

    private static Dictionary<string, double> Child(params string[] command)
    {
        using var p = Process.Start(new ProcessStartInfo(Beside("Bench"), command) { RedirectStandardOutput = true })!;
        // Reads until the child closes its output, then keeps the lines of exactly three words
        // that begin with "figure": "figure first 0.42" becomes first = 0.42. Telling the same
        // figure twice would make ToDictionary throw.
        return p.StandardOutput.ReadToEnd().Split('\n').Select(static l => l.Split(' ')).Where(static l => l is ["figure", _, _])
            .ToDictionary(static l => l[1], static l => double.Parse(l[2], CultureInfo.InvariantCulture));
    }

    private static string Beside(string program) => Path.Combine(AppContext.BaseDirectory, program);

    /// <summary>
    /// Writes what Child parses, so the two must change together. A figure's name may hold no
    /// space, and the invariant culture keeps the decimal point.
    /// </summary>
    private static void Tell(string figure, double value) =>
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"figure {figure} {value}"));
    /// <summary>
    /// Counts from the start of the process, so loading the runtime is part of it.
    /// </summary>
    private static double SinceStart => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;
    /// <summary>
    /// Processor time of all threads of this process. Waiting costs nothing here, and several busy
    /// threads can use more than a second in a second.
    /// </summary>
    private static double Busy => Process.GetCurrentProcess().TotalProcessorTime.TotalSeconds;

    [Bench("speed-bare", "a window that shows one colour again and again, for 'speed'")]
    internal static int Bare()
    {
        const int Frames = 300;
        using var window = new GameWindow("Bare", 1280, 720, offscreen: false);
        // Swaps do not wait for the display.
        SDL_GL_SetSwapInterval(0);
        var gl = Silk.NET.OpenGL.GL.GetApi(window.Find);
        double busy = 0;
        // The 60 frames below zero warm up; processor time is read at frame 0 and divided by the
        // 300 that follow. The first swap of all gives the time of the first picture.
        for (int i = -60; i < Frames; i++)
        {
            if (i == 0) busy = Busy;
            gl.ClearColor(0, 0, i % 2, 1);
            gl.Clear(Silk.NET.OpenGL.ClearBufferMask.ColorBufferBit);
            window.Swap();
            if (i == -60) Tell("first", SinceStart);
        }
        Tell("frame", (Busy - busy) / Frames);
        return 0;
    }

    [Bench("speed-game", "starts, rests in the menu and in Settings, and enters a match, for 'speed'")]
    private static void Game(string[] data)
    {
        using var app = new App(CommandLine.Read(["--data", data[0], "--size", "1280x720"]));
        var way = Way().GetEnumerator();
        // Advances the script by one step for each call, and ends the program when there are no
        // more steps.
        app.Shown = () =>
        {
            if (!way.MoveNext()) Platform.Exit();
        };
        app.Run();
    }

    /// <summary>What the player does; every "yield return" is a frame.</summary>
    private static IEnumerable<int> Way()
    {
        while (Graphics.Device!.Triangles < 1000) yield return 0;
        foreach (int f in Plays("until Settings")) yield return f;
        // Taken as soon as the script has found Settings, before the pause that keeps the work of
        // starting out of the next figure.
        Tell("menu", SinceStart);
        foreach (int f in Plays("wait 8")) yield return f;
        foreach (int f in Rests("rest", perFrame: false)) yield return f;
        foreach (int f in Plays("press Settings\nwait 3")) yield return f;
        foreach (int f in Rests("settings", perFrame: false)) yield return f;
        foreach (int f in Plays("press Back\nwait 1\npress Play\nuntil Stop on the star\nwait 1")) yield return f;
        foreach (int f in Rests("match", perFrame: true)) yield return f;
    }

    private static IEnumerable<int> Plays(string steps)
    {
        var script = PlayScript.Load(steps);
        for (script.Step(); !script.Done; script.Step()) yield return 0;
        // A step that failed ends the measurement, rather than letting later figures be taken on
        // the wrong screen.
        if (script.Failure is { } failure) throw new InvalidOperationException(failure);
    }

    private static IEnumerable<int> Rests(string figure, bool perFrame)
    {
        const double Seconds = 4;
        double busy = Busy, start = Time.RealTime;
        int frames = 0;
        // The measured code runs between the yields: each one hands control back for a frame, and
        // the loop counts it on return.
        for (; Time.RealTime - start < Seconds; frames++) yield return 0;
        // Divides the processor time by frames or by seconds: 0.8 s used during 4 s gives 0.2 for
        // a second, or 0.004 for a frame if there were 200.
        Tell(figure, (Busy - busy) / (perFrame ? frames : Time.RealTime - start));
    }
}
