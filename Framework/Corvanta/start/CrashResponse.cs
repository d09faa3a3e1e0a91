namespace DuridaRuvir;

/// <summary>
/// Runs risky one-off operations under a tag and keeps a journal of them. An operation that took the whole program down is the journal's
/// last line; the next launch reports it and leaves it out once.
/// </summary>
public static class CrashResponse
{
    private static StreamWriter? swCrashDet;
    private static string? CrashDetTagCausingCrash;
    private static readonly List<string> tagsWritten = new(8);
    private static bool bEnabled = true;

    private static string FilePath => Path.Combine(Platform.DataFolder, "crashDet.txt");

    public static void Init()
    {
        try
        {
            swCrashDet?.Dispose();
            swCrashDet = null;
            tagsWritten.Clear();
            CrashDetTagCausingCrash = null;
            if (Platform.DataFolder.Length == 0) return;
            if (File.Exists(FilePath))
            {
                var last = File.ReadLines(FilePath).LastOrDefault()?.Split(' ');
                if (last is ["start", _, var tag, ..])
                {
                    CrashDetTagCausingCrash = tag;
                    UtilExt.GA_LogException("Prev session crashed. Tag: " + tag, true);
                }
                File.Delete(FilePath);
            }
            swCrashDet = new StreamWriter(FilePath) { AutoFlush = true };
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }

    /// <summary>What the operation raises reaches the caller.</summary>
    public static void ExecuteIfNotCrashed(string tag, Action func)
    {
        if (bEnabled && tag == CrashDetTagCausingCrash) return;
        if (!bEnabled || tagsWritten.Contains(tag))
        {
            func();
            return;
        }
        tagsWritten.Add(tag);
        Write("start", tag);
        func();
        Write("end", tag);
    }

    private static void Write(string what, string tag)
    {
        try { swCrashDet?.WriteLine(Util.Format("{0} {1} {2}", what, Util.GetStringFromDateTime(Time.UtcNow), tag)); }
        catch (IOException) { /* without a journal the operations still run */ }
    }

    public static void UpdateFromAppSettings(Json jn) => bEnabled = AppSettingsService.GetBoolVal("CrashResponseEnabled", true, false, jn);
}
