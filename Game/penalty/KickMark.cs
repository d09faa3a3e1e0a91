namespace DuridaRuvir;

/// <summary>
/// The mark of a kick whose bad outcome is drawn but not yet saved. It reaches the disk at once, written beside the frames, and knows how many
/// kicks had been counted before: so a game killed at any moment counts the kick exactly once.
/// </summary>
public static class KickMark
{
    private static readonly Lock Gate = new();
    private static Task last = Task.CompletedTask;

    private static string FilePath(string key) => Path.Combine(Platform.DataFolder, "kick-" + key);

    public static void Set(string key, bool goal, int kicksBefore)
    {
        string path = FilePath(key), text = Util.ToCSV(goal ? 1 : 0, kicksBefore);
        Queue(() => SafeFile.Write(path, text));
    }

    /// <summary>A kick is marked, and the statistics do not hold it yet.</summary>
    public static bool Pending(string key, int kicksCounted)
    {
        Finish();
        if (SafeFile.ReadText(FilePath(key)) is not { } text) return false;
        Util.FromCSV(text, out int _, out int kicksBefore);
        return kicksCounted <= kicksBefore;
    }

    /// <summary>The result is counted; the mark goes once a save on disk holds it.</summary>
    public static void ClearOnceSaved(string key)
    {
        string path = FilePath(key);
        PlayerProgressService.OnceSaved(() => Queue(() => SafeFile.Delete(path)));
    }

    public static void Finish()
    {
        Task t;
        lock (Gate) t = last;
        t.Wait();
    }

    private static void Queue(Action work)
    {
        lock (Gate) last = last.ContinueWith(_ => work(), TaskScheduler.Default);
    }
}
