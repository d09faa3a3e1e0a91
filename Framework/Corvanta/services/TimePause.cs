namespace DuridaRuvir;

/// <summary>
/// Everybody who holds the game's time, in the order they came. Each finds a pace and gives it back when it goes. One that goes from the
/// middle leaves what it found to the next above it, so that screens may close in any order and play still goes on.
/// </summary>
public static class TimePause
{
    private static readonly List<(object Holder, float Found)> Holds = new(4);

    /// <summary>Sets the pace; null leaves it. What was found is kept at the holder's first call only.</summary>
    public static void Hold(object holder, float? timeScale)
    {
        if (IndexOf(holder) < 0) Holds.Add((holder, TimerService.GetTimeScale()));
        if (timeScale is { } scale) TimerService.SetTimeScale(scale);
    }

    public static void Release(object holder)
    {
        int i = IndexOf(holder);
        if (i < 0) return;
        float found = Holds[i].Found;
        Holds.RemoveAt(i);
        if (i < Holds.Count) Holds[i] = (Holds[i].Holder, found);
        else TimerService.SetTimeScale(found);
    }

    private static int IndexOf(object holder)
    {
        int i = Holds.Count - 1;
        while (i >= 0 && !ReferenceEquals(Holds[i].Holder, holder)) i--;
        return i;
    }
}
