using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace DuridaRuvir;

/// <summary>
/// The menu that stops answering when told: <c>--scene HangTest</c>, then <c>type loop 12</c>, <c>type lock 12</c> or
/// <c>type sleep 12</c> keep the main thread for as many seconds, each in a method of its own. Real time counts, also for a play script.
/// <c>type patience 4</c> is how long the game may be silent.
/// </summary>
public sealed class HangTest : Component
{
    [Scene("HangTest")]
    private static void Layout(Scene scene)
    {
        ANRDetector.WatchesSteppedRuns = true;
        scene.Add("HangTest").Add<HangTest>();
        Scenes.Load("Splash");
    }

    private static readonly Lock taken = new();

    protected override void Update()
    {
        foreach (var e in Input.Events)
            if (e is { Kind: InputKind.Text, Text: { } text } && text.Split(' ') is [var how, var secs]
                && Util.TryParseFloat(secs, out float s))
                Hang(how, s);
    }

    // What a report names must not be part of its caller.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void Hang(string how, float secs)
    {
        Log.Info($"{how} {secs}");
        switch (how)
        {
            case "patience": ANRDetector.MT_ANRTimeOutSecs = secs; break;
            case "loop": MainThreadBlock(secs); break;
            case "lock": WaitForLock(secs); break;
            case "sleep": MainThreadSleep(secs); break;
        }
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void MainThreadSleep(float secs) => Thread.Sleep((int)MathF.Round(secs * 1000));

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void MainThreadBlock(float secs)
    {
        for (long since = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(since).TotalSeconds < secs;) { }
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void WaitForLock(float secs)
    {
        using var holds = new ManualResetEventSlim();
        new Thread(() =>
        {
            lock (taken)
            {
                holds.Set();
                MainThreadSleep(secs);
            }
        })
        { IsBackground = true }.Start();
        holds.Wait();
        lock (taken) { }
    }
}
