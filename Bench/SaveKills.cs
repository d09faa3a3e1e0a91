using System.Collections.Concurrent;
using System.Diagnostics;

namespace DuridaRuvir;

/// <summary>
/// Kills a program that saves without a pause, at any moment, and looks at what it left: always a whole save, and never an older one
/// than the program had been told was safe.
/// </summary>
public static class SaveKills
{
    [Bench("kill", "kills a saving program so many times (2000)")]
    private static int Run(string[] args)
    {
        int times = args.Length > 0 ? int.Parse(args[0], CultureInfo.InvariantCulture) : 2000;
        var folder = Scratch.Folder();
        var clock = Stopwatch.StartNew();
        var faults = Run(times, folder, out int saves);
        foreach (var f in faults) Console.WriteLine(f);
        Console.WriteLine($"{times} kills in {clock.Elapsed.TotalSeconds:0} s, {saves} saves before them, {faults.Count} faults");
        return faults.Count == 0 ? 0 : 1;
    }

    /// <summary>Gives what was wrong after a kill, a line each. Several programs save at once, each in a folder of its own.</summary>
    public static IReadOnlyCollection<string> Run(int times, string folder, out int saves)
    {
        var faults = new ConcurrentQueue<string>();
        int all = 0;
        Parallel.For(0, 4, new ParallelOptions { MaxDegreeOfParallelism = 4 }, i =>
            Interlocked.Add(ref all, RunOne((times + i) / 4, Path.Combine(folder, i.ToString(CultureInfo.InvariantCulture)), faults)));
        saves = all;
        return faults;
    }

    private static int RunOne(int times, string folder, ConcurrentQueue<string> faults)
    {
        var dice = new Random(times);
        int last = 0;
        var held = new int[2];
        for (int i = 0; i < times; i++)
        {
            using var child = Child.Start("save", folder);
            // After a few saves, somewhere in the midst of the next.
            for (int n = dice.Next(8); n >= 0 && child.StandardOutput.ReadLine() is { } line; n--) Hear(line);
            double wait = dice.NextDouble() * 3;
            for (long begin = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(begin).TotalMilliseconds < wait;) { }
            child.Kill();
            while (child.StandardOutput.ReadLine() is { } line) Hear(line);
            child.WaitForExit();

            for (int f = 0; f < held.Length; f++)
            {
                var file = f == 0 ? "preferences.json" : "progress.json";
                var kept = Json.Parse(SafeFile.ReadText(Path.Combine(folder, file))) ?? Json.NewObject();
                int n = kept["\u0006"].AsInt;
                // The last save may have been whole before its number was told; then the next program went on from it, and it must stay.
                if (n < Math.Max(last, held[f]) || n > Math.Max(last, held[0]) + 1 || kept["text"].AsText != Content(n))
                    faults.Enqueue($"kill {i}: {file} holds save {n} with {kept["text"].AsText.Length} characters; {last} was safe");
                held[f] = n;
            }
        }
        return last;

        void Hear(string line)
        {
            if (int.TryParse(line, NumberStyles.None, CultureInfo.InvariantCulture, out int n)) last = n;
        }
    }

    private static string Content(int n) => n <= 0 ? "" : new string((char)('a' + n % 26), n * 397 % 60_000);

    [Bench("save", "saves without a pause until it is killed, for 'kill'")]
    private static void Save(string[] args)
    {
        if (!Host.Start(new HostSetup { DataFolder = args[0] })) throw new InvalidOperationException("The folder is still taken");
        int n = Prefs.GetInt("\u0006");
        Console.WriteLine("ready");
        while (true)
        {
            n++;
            Prefs.SetInt("\u0006", n);
            Prefs.SetText("text", Content(n));
            var progress = Json.NewObject();
            progress["\u0006"] = n;
            progress["text"] = Content(n);
            if (!Prefs.Flush() || !SafeFile.Write(Path.Combine(args[0], "progress.json"), progress.ToString()))
                throw new IOException("The disk refused");
            Console.WriteLine(n.ToString(CultureInfo.InvariantCulture));
        }
    }
}
