/*
 * Answers web requests from copies on disk and downloads only what has no usable copy.
 * getCachedWWW turns the address into a file name, looks for the copy by way of Disk.Later, and
 * falls back to DoLoad, which answers the caller first and stores the body afterwards. cachedNames
 * lists the copies that cleanup may delete, and Names.txt carries that list from one run to the
 * next. Each read or write stamps a copy's access time; cleanup, begun at the start and whenever
 * focus returns, deletes by that stamp.
 */
using System.Text;

namespace DuridaRuvir;

/// <summary>Keeps downloaded files in a folder of their own, until nobody has asked for them for some days.</summary>
public sealed class CachingService : Service<CachingService, Service.Nobody>, AppSettingsService.Observer
{
    private const string Index = "Names.txt";
    private const float SecsToCleanup = 20;

    private readonly List<string> cachedNames = new(8);
    private float slidingExpirationHrs = 72;
    /// <summary>
    /// True from the moment a cleanup is scheduled until its wait is over, so several returns of
    /// focus within that time start only one.
    /// </summary>
    private bool bInTryCleanupCache;

    private static string cacheDir => Path.Combine(Platform.DataFolder, "CachingService");
    private static string PathOf(string name) => Path.Combine(cacheDir, name);

    protected override bool Start()
    {
        ReadCachedNamesFromDisk();
        TryCleanupCache();
        return true;
    }

    protected override void FocusChanged(bool focus)
    {
        if (focus) TryCleanupCache();
    }

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings) =>
        SetSlidingExpirationHrs(AppSettingsService.GetFloatVal("CachingService.SlidingExpirationHrs", 72, false, jnSettings));
    public void SetSlidingExpirationHrs(float hrs) => slidingExpirationHrs = hrs;

    /// <summary>The file at this address, or the copy that was kept of it.</summary>
    public static WebRequest getCachedWWW(string url, int mostBytes = WebRequest.LargestAnswer)
    {
        // Without a service or a data folder, or for an asset, this is a plain request and nothing
        // is kept.
        if (Get() is not { } service || Platform.DataFolder.Length == 0 || WebRequest.IsAsset(url))
            return Util.WebRequestStartGet(url, mostBytes);
        var name = GetHashCodeInt64(url);
        return WebRequest.Answered(url, answer => Disk.Later(() => ReadCopy(PathOf(name)), copy =>
        {
            if (copy is not null) answer(new(200, copy, new Dictionary<string, string>(), null));
            else service.Run(service.DoLoad(Util.WebRequestStartGet(url, mostBytes), name, answer));
        }));
    }

    private async Routine DoLoad(WebRequest www, string name, Action<HttpAnswer> answer)
    {
        await www;
        answer(www.Answer!);
        await Yielders.PerformanceCriticalSecEnd;
        // A failed or empty answer is not stored, so the next call asks the network again.
        if (www.Answer is not { Ok: true, Body: { Length: > 0 } body }) return;
        Disk.Later(() => WriteCopy(PathOf(name), body));
        if (!cachedNames.Contains(name)) cachedNames.Add(name);
        SaveIndex();
    }

    /// <summary>Many machines do not note that a file was read.</summary>
    private static byte[]? ReadCopy(string path)
    {
        try
        {
            if (!File.Exists(path)) return null;
            var copy = File.ReadAllBytes(path);
            File.SetLastAccessTimeUtc(path, Time.UtcNow);
            // An empty file counts as no copy and leads to a new download.
            return copy.Length > 0 ? copy : null;
        }
        catch (Exception e) when (SafeFile.IsRefusal(e))
        {
            // A copy that cannot be read or stamped is dropped, and null makes the caller download
            // it anew.
            TryDelete(path);
            return null;
        }
    }

    /// <summary>Whole or not at all: nobody looks at a copy again before it is shown.</summary>
    private static void WriteCopy(string path, byte[] content)
    {
        try
        {
            Directory.CreateDirectory(cacheDir);
            File.WriteAllBytes(path + ".new", content);
            File.Move(path + ".new", path, overwrite: true);
            // The days of keeping count from the write, even if nobody ever reads the copy.
            File.SetLastAccessTimeUtc(path, Time.UtcNow);
        }
        catch (Exception e) when (SafeFile.IsRefusal(e)) { }
    }

    private static void TryDelete(string path)
    {
        try { File.Delete(path); } catch (Exception e) when (SafeFile.IsRefusal(e)) { }
    }

    private void SaveIndex()
    {
        // Joined now, not inside the disk job, so that later changes to the list cannot touch what
        // is written.
        var names = string.Join('\n', cachedNames);
        Disk.Later(() => WriteCopy(PathOf(Index), Encoding.UTF8.GetBytes(names)));
    }

    private void ReadCachedNamesFromDisk()
    {
        cachedNames.Clear();
        try
        {
            if (File.Exists(PathOf(Index)))
                cachedNames.AddRange(File.ReadAllText(PathOf(Index)).Split('\n', StringSplitOptions.TrimEntries).Where(IsName));
        }
        catch (Exception e) when (SafeFile.IsRefusal(e)) { }

        // Whatever is in the list is deleted one day, so it must be one of ours.
        static bool IsName(string line) => line.Length > 0 && line.All(static c => char.IsAsciiDigit(c) || c == '-');
    }

    private void TryCleanupCache()
    {
        if (bInTryCleanupCache || Platform.DataFolder.Length == 0) return;
        bInTryCleanupCache = true;
        Run(corCleanupCache());
    }

    private async Routine corCleanupCache()
    {
        await Wait.Seconds(SecsToCleanup);
        await Yielders.PerformanceCriticalSecEnd;
        bInTryCleanupCache = false;
        // IsOld deletes the file itself while it is asked, so the names removed here are those
        // whose files are gone.
        if (cachedNames.RemoveAll(IsOld) > 0) SaveIndex();
    }

    /// <summary>A missing file reads as very old.</summary>
    private bool IsOld(string name)
    {
        try
        {
            // With 72 hours, a copy last used 71 hours ago stays and one of 73 goes. If the
            // deletion is refused, the name stays listed for the next cleanup.
            if ((Time.UtcNow - File.GetLastAccessTimeUtc(PathOf(name))).TotalHours < slidingExpirationHrs) return false;
            File.Delete(PathOf(name));
            return true;
        }
        catch (Exception e) when (SafeFile.IsRefusal(e)) { return false; }
    }

    public void ClearCache()
    {
        foreach (var name in cachedNames) TryDelete(PathOf(name));
        cachedNames.Clear();
        // The index does not list itself, so it is deleted separately.
        TryDelete(PathOf(Index));
    }

    /// <summary>The name of the copy: one number for each half of the address.</summary>
    public static string GetHashCodeInt64(string url) =>
        Util.Format("{0}-{1}", (ulong)Hash(url.AsSpan(0, url.Length / 2)), (ulong)Hash(url.AsSpan(url.Length / 2)));

    /// <summary>
    /// Characters at even positions go into x, those at odd positions into y, and a zero character
    /// ends the text. For "a", x becomes 5381 * 33 ^ 97 = 177604 and y stays 5381. Overflow wraps
    /// on purpose. The result names files on disk: with another formula, copies already kept would
    /// no longer be found.
    /// </summary>
    private static long Hash(ReadOnlySpan<char> text)
    {
        int x = 5381, y = 5381;
        for (int i = 0; i < text.Length && text[i] != 0; i += 2)
        {
            x = unchecked(x * 33) ^ text[i];
            if (i + 1 == text.Length || text[i + 1] == 0) break;
            y = unchecked(y * 33) ^ text[i + 1];
        }
        return unchecked(x + y * 1566083941);
    }
}
