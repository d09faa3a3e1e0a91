namespace DuridaRuvir;

/// <summary>The waits that timed sequences share. Awaiting any of them allocates nothing.</summary>
public static class Yielders
{
    private static readonly WaitForPerformanceCriticalSectionToEnd _performanceCriticalSecEnd = new();

    /// <summary>Game time: stands still at time scale 0.</summary>
    public static Wait Get(float seconds) => Wait.Seconds(seconds);
    public static Wait EndOfFrame => Wait.EndOfFrame;
    public static WaitForPerformanceCriticalSectionToEnd PerformanceCriticalSecEnd => _performanceCriticalSecEnd;

    /// <summary>Real time without the time spent out of focus; none at all for 0 and less.</summary>
    public static async Routine WaitUnscaledTime(float secs)
    {
        double start = Time.UnscaledTime;
        while (Time.UnscaledTime - start < secs) await Wait.NextFrame;
    }

    /// <summary>While <paramref name="func"/> answers true; costs no frame when it is false at once.</summary>
    public static async Routine WaitFunc(Func<bool> func)
    {
        while (func()) await Wait.NextFrame;
    }

    public static async Routine WaitOnTween(Tween? tw)
    {
        while (tw.Exists() && tw.IsPlaying && tw.Node.ActiveInTree) await Wait.NextFrame;
    }

    /// <summary>Goes on after the end of that many frames.</summary>
    public static async Routine WaitForFrames(int frames)
    {
        for (int i = 0; i < frames; i++) await Wait.EndOfFrame;
    }
}
