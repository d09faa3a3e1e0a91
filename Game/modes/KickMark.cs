namespace DuridaRuvir;

/// <summary>
/// The mark of a kick whose bad outcome is drawn but not yet saved. It reaches the disk at once, written beside the frames, and knows how
/// many kicks had been counted before: so a game killed at any moment counts the kick exactly once. There is one for each key, and using
/// it takes no memory.
/// </summary>
public sealed class KickMark
{
    private static readonly Dictionary<string, KickMark> marks = [];
    private static readonly Action removeSettled = RemoveSettled;
    private static int savesAwaited;

    private readonly string path;
    private readonly Action write, remove;
    /// <summary>It lies on the disk; its kick is counted but not saved yet.</summary>
    private bool isSet, isSettled;
    /// <summary>Kicks counted with the last result; and how many of them are saved, so that older marks can go.</summary>
    private int kicksCounted, kicksSaved;
    /// <summary>Read beside the frames, so both are one: the kicks counted before, and whether it went in.</summary>
    private long content;

    private KickMark(string key)
    {
        path = Path.Combine(Platform.DataFolder, "kick-" + key);
        write = () =>
        {
            long now = Interlocked.Read(ref content);
            SafeFile.Write(path, Util.ToCSV(now & 1, now >> 1));
        };
        remove = () =>
        {
            if (KicksBefore() < Volatile.Read(ref kicksSaved)) SafeFile.Delete(path);
        };
    }

    private static KickMark Of(string key) => marks.TryGetValue(key, out var mark) ? mark : marks[key] = new(key);

    public static void Set(string key, bool goal, int kicksBefore)
    {
        var mark = Of(key);
        mark.isSet = true;
        Interlocked.Exchange(ref mark.content, (long)kicksBefore << 1 | (goal ? 1L : 0));
        Disk.Later(mark.write);
    }

    /// <summary>A kick is marked, and the statistics do not hold it yet. A mark that is out of date is removed.</summary>
    public static bool Pending(string key, int kicksCounted)
    {
        Disk.Finish();
        var mark = Of(key);
        if (mark.KicksBefore() is not { } before) return false;
        mark.isSet = true;
        if (kicksCounted <= before) return true;
        mark.Remove(kicksCounted);
        return false;
    }

    /// <summary>The same, between two matches: nothing is on its way to the disk then that could change it, and nobody waits.</summary>
    public static bool IsLeft(string key, int kicksCounted) => Of(key).KicksBefore() is { } before && kicksCounted <= before;

    /// <summary>The result is among the kicks counted; its mark goes once a save on disk holds it.</summary>
    public static void ClearOnceSaved(string key, int kicksCounted)
    {
        var mark = Of(key);
        if (!mark.isSet) return;
        (mark.isSet, mark.isSettled, mark.kicksCounted) = (false, true, kicksCounted);
        savesAwaited++;
        PlayerProgressService.OnceSaved(removeSettled);
    }

    private static void RemoveSettled()
    {
        // On a slow disk the next kick may be counted before this one is saved.
        if (--savesAwaited > 0) return;
        foreach (var (_, mark) in marks)
            if (mark.isSettled) mark.Remove(mark.kicksCounted);
    }

    /// <summary>The mark of a later kick, drawn since, stays.</summary>
    private void Remove(int saved)
    {
        isSettled = false;
        Volatile.Write(ref kicksSaved, saved);
        Disk.Later(remove);
    }

    private int? KicksBefore()
    {
        if (SafeFile.ReadText(path) is not { } text) return null;
        Util.FromCSV(text, out int _, out int before);
        return before;
    }
}
