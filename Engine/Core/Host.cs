using System.Reflection;

namespace DuridaRuvir;

/// <summary>
/// Sets up the world, steps its frames and ends it. The program in its window, the play script and the tests all go through here:
/// <c>Host.Start(setup)</c>, <c>Host.Frame()</c> again and again, <c>Host.Stop()</c>.
/// </summary>
public static class Host
{
    /// <summary>Length of a frame on stepped clocks.</summary>
    public const double FixedFrame = 1 / 60.0;

    /// <summary>Seconds that the game has to send what it owes, once its window is gone.</summary>
    private const double LongestEnd = 3;

    /// <summary>
    /// Asked before each of the last frames, which nobody sees: is something on its way that should not wait for the next start?
    /// </summary>
    public static Func<bool>? HasMoreToDo { get; set; }

    private static FileStream? _lock;
    private static double _lastFrame;
    private static bool _stepped, _running;

    /// <summary>The game's folder by the system's convention.</summary>
    public static string UsualDataFolder(string name) =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData,
            Environment.SpecialFolderOption.DoNotVerify), name);

    /// <summary>False when another running copy already uses the data folder; nothing was started then.</summary>
    public static bool Start(HostSetup setup)
    {
        // If a player quits and starts again at once, the old game is still at its last frames.
        for (long end = Environment.TickCount64 + (long)(LongestEnd * 1000) + 500; setup.DataFolder.Length > 0
            && !TakeFolder(setup.DataFolder); Thread.Sleep(20))
            if (Environment.TickCount64 > end) return false;
        Platform.DataFolder = setup.DataFolder;
        _stepped = setup.SteppedFrom is not null;
        if (setup.SteppedFrom is { } date)
        {
            Time.StepClocks(date);
            Scenes.WaitForWorkers = true;
        }
        if (setup.Seed is { } seed) Rng.Seed(seed);
        if (Directory.Exists(setup.ContentFolder)) Resources.AddFolder(setup.ContentFolder);
        foreach (var room in setup.Rooms) Resources.AddRoom(room);
        Prefs.Open();
        _lastFrame = Time.RealTime;
        _running = true;
        foreach (var (_, start) in Resources.Marked<StartupAttribute>().OrderBy(static m => m.Mark.Order))
            try { start.Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null); } catch (Exception e) { Log.Exception(e); }
        if (setup.FirstScene is { } first) Scenes.Load(first);
        return true;
    }

    /// <summary>Runs what the rooms marked with <see cref="AheadAttribute"/>, for the first picture or for later ones.</summary>
    public static void WorkAhead(bool later)
    {
        foreach (var (_, make) in Resources.Marked<AheadAttribute>().Where(m => m.Mark.Later == later))
            try { make.Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null); } catch (Exception e) { Log.Exception(e); }
    }

    /// <summary>One frame as long as the time since the last one, or <see cref="FixedFrame"/> on stepped clocks.</summary>
    public static void Frame()
    {
        if (_stepped)
        {
            World.Step(FixedFrame);
            return;
        }
        double now = Time.RealTime, passed = now - _lastFrame;
        _lastFrame = now;
        World.Step(passed);
    }

    /// <summary>The time away belongs to no frame: the game learns of it from the clocks.</summary>
    internal static void SkipTimeAway() => _lastFrame = Time.RealTime;

    /// <summary>Tells the game that its window is gone and that it ends, writes what it keeps and frees the data folder.</summary>
    public static void Stop()
    {
        if (!_running) return;
        _running = false;
        World.SetFocus(false);
        if (HasMoreToDo?.Invoke() == true) RunLastFrames();
        World.Quit();
        _lock?.Dispose();
        _lock = null;
    }

    /// <summary>Everything is on the disk already: whoever is killed here loses nothing.</summary>
    private static void RunLastFrames()
    {
        Platform.ShowWindow(false);
        Time.TimeScale = 0;
        World.RunsUnseen = true;
        for (double end = Time.RealTime + LongestEnd; Time.RealTime < end && HasMoreToDo!();)
        {
            Frame();
            if (!_stepped) Thread.Sleep(5);
        }
        World.RunsUnseen = false;
    }

    private static bool TakeFolder(string folder)
    {
        _lock?.Dispose();
        try
        {
            SafeFile.MakeFolder(folder);
            _lock = new FileStream(Path.Combine(folder, "running"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            return true;
        }
        // held by another program, on Linux, macOS and Windows
        catch (IOException e) when (e.HResult is 11 or 35 or unchecked((int)0x80070020))
        {
            return false;
        }
        catch (Exception e) when (SafeFile.IsRefusal(e))
        {
            // A read-only or full disk is no reason not to play.
            Log.Warning($"The data folder cannot be written: {e.Message}");
            return true;
        }
    }
}
