namespace DuridaRuvir;

/// <summary>
/// The mark of a kick whose bad outcome is drawn but not yet saved. It reaches the disk at once, written beside the frames, and knows how
/// many kicks had been counted before: so a game killed at any moment counts the kick exactly once.
/// </summary>
public static class KickMark
{
    /// <summary>Keys whose mark lies on the disk, and those whose kick is counted but not saved yet, with the kicks counted.</summary>
    private static readonly HashSet<string> set = [];
    private static readonly Dictionary<string, int> settled = [];

    private static string FilePath(string key) => Path.Combine(Platform.DataFolder, "kick-" + key);

    public static void Set(string key, bool goal, int kicksBefore)
    {
        set.Add(key);
        string path = FilePath(key), text = Util.ToCSV(goal ? 1 : 0, kicksBefore);
        Disk.Later(() => SafeFile.Write(path, text));
    }

    /// <summary>A kick is marked, and the statistics do not hold it yet. A mark that is out of date is removed.</summary>
    public static bool Pending(string key, int kicksCounted)
    {
        Disk.Finish();
        if (KicksBefore(FilePath(key)) is not { } before) return false;
        set.Add(key);
        if (kicksCounted <= before) return true;
        Remove(key, kicksCounted);
        return false;
    }

    /// <summary>The result is among the kicks counted; its mark goes once a save on disk holds it.</summary>
    public static void ClearOnceSaved(string key, int kicksCounted)
    {
        if (!set.Remove(key)) return;
        if (settled.Count == 0) PlayerProgressService.OnceSaved(RemoveSettled);
        settled[key] = kicksCounted;
    }

    private static void RemoveSettled()
    {
        foreach (var (key, kicksCounted) in settled) Remove(key, kicksCounted);
        settled.Clear();
    }

    /// <summary>The mark of a later kick, drawn since, stays.</summary>
    private static void Remove(string key, int kicksCounted)
    {
        string path = FilePath(key);
        Disk.Later(() =>
        {
            if (KicksBefore(path) < kicksCounted) SafeFile.Delete(path);
        });
    }

    private static int? KicksBefore(string path)
    {
        if (SafeFile.ReadText(path) is not { } text) return null;
        Util.FromCSV(text, out int _, out int before);
        return before;
    }
}
