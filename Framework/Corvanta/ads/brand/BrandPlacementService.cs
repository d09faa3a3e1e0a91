/*
 * Loads the chosen sponsor's bundle and hands out its pictures. At the start StreamBundleFromCache
 * reads the kept copy; DownloadAssetBundle uses that copy if its key fits and asks the server
 * otherwise. Both put their result into downloadedOrCached, LoadAssetBundle picks it up as bundle,
 * and InstantiateAssetFromBundle reads from bundle alone. Each request raises nDownload, and a
 * result whose number is no longer current is dropped.
 */
namespace DuridaRuvir;

/// <summary>
/// A sponsor's pictures for the stadium, by country and day. The settings name who it is; the bundle comes from the publisher's server and
/// is kept. The choice is made in <c>BrandPlacementService.Choice.cs</c>.
/// </summary>
public sealed partial class BrandPlacementService
    : Service<BrandPlacementService, BrandPlacementService.Observer>, PlayerProgressService.Observer
{
    public interface Observer
    {
        void BundleLoaded() { }
        void StreamFromCacheDone(bool success) { }
    }

    private const double TimeoutSeconds = 60;

    private string baseURL = "";
    /// <summary>
    /// The first is the latest that arrived, the second the one picked for the match; both may be
    /// the same object.
    /// </summary>
    private BrandBundle? downloadedOrCached, bundle;
    /// <summary>
    /// Set when there was neither a network nor a kept copy; OnMenu looks at it.
    /// </summary>
    private bool bRetryDownload;
    /// <summary>The last one that was asked for counts.</summary>
    private int nDownload;

    protected override bool Start()
    {
        // Without an address baseURL stays empty, GetBundleURL gives nothing, and neither routine
        // loads anything.
        if (Deployment.FolderOf("BrandBaseAddress") is { Length: > 0 } address) baseURL = address + "android/";
        Run(StreamBundleFromCache());
        return true;
    }

    private string GetBundleURL() =>
        GetBrandName() is { Length: > 0 } brand && baseURL.Length > 0 ? baseURL + "brand_placement_" + brand : "";

    // ---- the copy that is kept: one, of the last brand

    private static string CachePath => Path.Combine(Platform.DataFolder, "brand.zip");
    /// <summary>
    /// The version is part of the key, so a step from 2 to 3 at the same address makes the kept
    /// copy stale and leads to a new download.
    /// </summary>
    private static string CacheKey(string url) => url + " " + Util.ToString(GetBrandVersion());
    private static bool IsCached(string url) => Prefs.GetText(KeyCached) == CacheKey(url) && File.Exists(CachePath);

    private async Routine StreamBundleFromCache()
    {
        await Wait.NextFrame;
        var url = GetBundleURL();
        bool cached = UserSettings.Ads && url.Length > 0 && IsCached(url);
        // Only read here, not raised: any download or Forget that follows makes the numbers
        // differ, and the copy is then not taken.
        int download = nDownload;
        if (!cached) observers.Tell(static o => o.StreamFromCacheDone(false));
        else Disk.Later(ReadCopy, got =>
        {
            // The sponsor may have changed meanwhile.
            if (download == nDownload) downloadedOrCached ??= got;
            if (got is null) ForgetCopy(Util.Format("Stream from cache failed: {0}\n{1}", "damaged", url));
            observers.Tell(static (o, success) => o.StreamFromCacheDone(success), got is not null);
        });
    }

    private static BrandBundle? ReadCopy() => SafeFile.Read(CachePath) is { } file ? BrandBundle.Read(file) : null;

    private static void ForgetCopy(string why)
    {
        Log.Error(why);
        // The file itself stays, but without its key IsCached no longer accepts it.
        Prefs.Delete(KeyCached);
    }

    private async Routine DownloadAssetBundle()
    {
        int download = ++nDownload;
        bRetryDownload = false;
        await Yielders.PerformanceCriticalSecEnd;
        // Read after the wait, so it names the sponsor that is stored by then.
        var url = GetBundleURL();
        if (url.Length == 0) return;
        bool cached = IsCached(url);
        if (!cached && !UtilExt.IsNetworkReachable())
        {
            bRetryDownload = true;
            return;
        }
        // From here until Take succeeds no bundle is available, also when the download fails.
        UnloadBundle();
        if (cached) Disk.Later(ReadCopy, got => Take(got, "damaged"));
        else if (!WebRequest.IsSafe(url)) Take(null, "a bundle must come by https");
        else Platform.Http.Send("GET", url, TimeoutSeconds, BrandBundle.LargestFile, answer =>
        {
            // Keep checks and writes the file as the disk work; Take then gets the finished bundle
            // or null.
            if (answer.Ok) Disk.Later(() => Keep(answer.Body), got => Take(got, "no bundle of pictures"));
            else Take(null, answer.Error ?? Util.ToString(answer.Status));
        });

        void Take(BrandBundle? got, string error)
        {
            if (download != nDownload) return;
            if (got is null)
            {
                // Lets ComputeBundleName ask for the same sponsor again. A damaged copy loses its
                // key below, so that the next try goes to the server.
                wasAsked = false;
                var failure = Util.Format("Download failed: {0}\n{1}", error, url);
                if (cached) ForgetCopy(failure);
                else Log.Error(failure);
                return;
            }
            downloadedOrCached = got;
            Prefs.SetText(KeyCached, CacheKey(url));
            UtilExt.GA_LogEvent("BrandPlacement", cached ? "Loaded" : "Downloaded", url, evCode: cached ? "BPLo" : "BPDo");
            observers.Tell(static o => o.BundleLoaded());
        }
    }

    /// <summary>Also whatever is still under way.</summary>
    private void Forget()
    {
        // Raised without a new request, so that every answer still under way fails its comparison.
        nDownload++;
        bRetryDownload = false;
        bundle = downloadedOrCached = null;
    }

    /// <summary>Only a good one takes the place of the last.</summary>
    private static BrandBundle? Keep(byte[] file)
    {
        // Checked before writing, so a bad answer leaves the older file alone. Without a data
        // folder the bundle is still returned and serves from memory.
        var bundle = BrandBundle.Read(file);
        if (bundle is not null && Platform.DataFolder.Length > 0) SafeFile.Write(CachePath, file);
        return bundle;
    }

    // ---- for the match

    public static bool IsPlacementBundleAvailable() => Get()?.downloadedOrCached is not null;

    public static void LoadAssetBundle()
    {
        // A bundle already picked stays until UnloadBundle or Forget clears it.
        if (Get() is { } s) s.bundle ??= s.downloadedOrCached;
    }

    /// <summary>A picture that runs on at its edges. It belongs to whoever asked.</summary>
    public static Texture? InstantiateAssetFromBundle(string name)
    {
        // LoadAssetBundle must have run before; until then every name ends in the log and null.
        if (Get()?.bundle?.Picture(name) is { } picture)
        {
            var painted = UtilExt.Painted(picture, repeat: true);
            // The decoded picture was needed only for painting; the caller gets the painted one
            // and has to destroy it.
            picture.Destroy();
            return painted;
        }
        Log.Error(Util.Format("Asset: {0}, not found in bundle: {1}", name, Get()?.GetBundleURL()));
        return null;
    }

    public static void UnloadBundle()
    {
        if (Get() is { } s) s.bundle = s.downloadedOrCached = null;
    }
}
