using DuridaRuvir;

namespace Tests;

/// <summary>The services that everything stands on, started as the game starts them.</summary>
internal static class Services
{
    public static void Start(bool meter = true)
    {
        foreach (var start in FrameworkServices.All.TakeWhile(static s => s != HUDFPS.Initialize)) start();
        if (meter) HUDFPS.Initialize();
    }

    /// <summary>The window is away for so long: no frame runs, the machine goes on.</summary>
    public static void Away(double seconds)
    {
        World.SetFocus(false);
        Time.Pass(seconds);
        World.SetFocus(true);
    }

    public static void OnAnotherThread(Action work)
    {
        var thread = new Thread(() => work());
        thread.Start();
        thread.Join();
    }

    /// <summary>Frames beside a real server: its answers take real time, on a busy machine a lot of it.</summary>
    public static void FramesUntil(Func<bool> condition, string what)
    {
        for (var limit = DateTime.UtcNow.AddMinutes(2); !condition(); Thread.Sleep(1))
        {
            if (DateTime.UtcNow > limit) Assert.Fail("Never happened: " + what);
            Host.Frame();
        }
    }

    /// <summary>Events written so far, one JSON object each.</summary>
    public static List<Json> Events()
    {
        AnalyticsFile.Close();
        return File.Exists(AnalyticsFile.FilePath) ? [.. File.ReadLines(AnalyticsFile.FilePath).Select(static l => Json.Parse(l)!)] : [];
    }
}
