namespace DuridaRuvir;

// Fetches new documents: first a small file that tells whether anything changed, then the document itself. Never during a kick.
public sealed partial class AppSettingsService
{
    private const double IdentityWaitSecs = 30;

    /// <summary>Real seconds since the start of the program.</summary>
    private double rtSecsTillNextPull = 86400;
    /// <summary>Folder of a test variant on the server; every launch starts without one.</summary>
    private string abnVariantForPath = "";
    private bool bDownloadingManifest;

    public bool IsDownloading() => bDownloadingManifest;

    /// <summary>A routine that ends when no download runs, at the latest after that many real seconds.</summary>
    public Routine WaitIfDownloading(float timeoutSecs) =>
        TimerService.m_Instance.corDelayedCall_ChkFunc(() => !bDownloadingManifest, null, timeoutSecs);

    protected override void FirstFrame()
    {
        if (!Util.TryParseDateTime(Prefs.GetText(KEY_APPSETTINGS_NEXTPULLTIME), out var next)) next = Time.UtcNow;
        // A clock that was years ahead must not keep new settings away for years.
        double secs = Math.Min((next - Time.UtcNow).TotalSeconds, 60.0 * Minutes("appsettings_pull_freq_mins", 1440));
        rtSecsTillNextPull = Math.Truncate(secs + Time.RealTime);
    }

    protected override void Update()
    {
        if (filePathBase.Length > 0 && Time.RealTime > rtSecsTillNextPull && !HUDFPS.IsInPerformanceCriticalSection()) Pull_Immediate();
    }

    public void Pull_Immediate() => Pull(redirected: false);

    private void Pull(bool redirected)
    {
        if (filePathBase.Length == 0) return;
        Schedule("appsettings_pull_freq_mins", 1440);
        Run(corDownload(redirected));
    }

    private void Schedule(string key, int defaultMins)
    {
        int mins = Minutes(key, defaultMins);
        Prefs.SetText(KEY_APPSETTINGS_NEXTPULLTIME, Util.ToString(Time.UtcNow.AddMinutes(mins)));
        rtSecsTillNextPull = Time.RealTime + 60.0 * mins;
    }

    private int Minutes(string key, int otherwise) => jn?[key].AsInt is >= 1 and var mins ? mins : otherwise;

    private void ScheduleShort() => Schedule("appsettings_pull_freq_mins_short", 30);

    private async Routine corDownload(bool redirected)
    {
        if (bDownloadingManifest) return;
        bDownloadingManifest = true;
        await Yielders.PerformanceCriticalSecEnd;
        if (!UtilExt.IsNetworkReachable())
        {
            ScheduleShort();
            bDownloadingManifest = false;
            return;
        }
        var folder = filePathBase + Util.GetStoreName() + "/" + Util.GetVersion() + "/"
            + (abnVariantForPath.Length > 0 ? abnVariantForPath + "/" : "");
        var noCache = "?t=" + Util.ToString(Random.Shared.NextDouble());
        string payloadUrl = folder + "AppSettings.json.gz" + noCache, metaUrl = folder + "AppSettings.jmeta" + noCache;

        var request = Util.WebRequestStartGet(metaUrl);
        await request;
        await Yielders.PerformanceCriticalSecEnd;
        if (!request.Answer!.Ok)
        {
            ScheduleShort();
            bDownloadingManifest = false;
            return;
        }
        var meta = request.Answer.Text;
        if (!IsNews(meta, metaUrl))
        {
            bDownloadingManifest = false;
            return;
        }

        request = Util.WebRequestStartGet(payloadUrl);
        await request;
        await Yielders.PerformanceCriticalSecEnd;
        var label = Util.Format("jmeta_time: {0}, path:{1}", Json.Parse(meta)!["time"].AsText, payloadUrl);
        if (!request.Answer!.Ok)
        {
            UtilExt.GA_LogEvent("NewAppSettings", "DownloadFail",
                payloadUrl + "," + (request.Answer.Error ?? Util.ToString(request.Answer.Status)), evCode: "NASF");
            ScheduleShort();
            bDownloadingManifest = false;
            return;
        }
        var (text, doc) = Unpack(request.Answer.Body, meta, label);
        if (doc is not null && IsOn(doc["AnalyticsService"]["ABNTest"]["SetActive"]))
        {
            // Only a running test needs to know who the player is.
            double start = Time.UnscaledTime;
            await Yielders.WaitFunc(() =>
                PlayerProgressService.GetCachedIdentityId().Length == 0 && Time.UnscaledTime - start < IdentityWaitSecs);
            await Yielders.PerformanceCriticalSecEnd;
        }
        bool redirect = doc is not null && TakeDownloaded(doc, text, meta, label, redirected);
        bDownloadingManifest = false;
        if (redirect) Pull(redirected: true);
    }

    /// <summary>False when the server's document is the one we have, or one that was refused before.</summary>
    private bool IsNews(string meta, string metaUrl)
    {
        if (Json.Parse(meta) is not { IsObject: true } doc)
        {
            Log.Error(Util.Format("Json parsing failed: {0}", metaUrl));
            UtilExt.GA_LogEvent("NewAppSettingsMeta", "BadJson", metaUrl, evCode: "NASB");
            UtilExt.GA_LogException(Util.Format("NewAppSettingsMeta BadJson. meta:{0}, path:{1}", meta, metaUrl), false);
            return false;
        }
        if (meta == Prefs.GetText(KEY_APPSETTINGS_META_TO_SKIP) || meta == Prefs.GetText(KEY_APPSETTINGS_CORRUPT_META)) return false;
        var known = Prefs.GetText(KEY_APPSETTINGS_META);
        if (known.Length == 0) return true;
        if (Json.Parse(known) is { } before)
            return before["time"].AsText != doc["time"].AsText || before["size"].AsText != doc["size"].AsText;
        Log.Error("Cached AppSettings.json.meta: Json parsing failed");
        Prefs.Delete(KEY_APPSETTINGS_META);
        Prefs.Delete(KEY_APPSETTINGS);
        return false;
    }

    /// <summary>No document when the block is damaged.</summary>
    private static (string Text, Json? Doc) Unpack(byte[] body, string meta, string label)
    {
        try
        {
            var text = UtilCompression.DecompressBytesToStringUTF8(body);
            if (Json.Parse(text) is { IsObject: true } doc) return (text, doc);
            throw new InvalidDataException("no JSON");
        }
        catch (Exception e)
        {
            Refuse(e, meta, label);
            return ("", null);
        }
    }

    private static void Refuse(Exception e, string meta, string label)
    {
        Prefs.SetText(KEY_APPSETTINGS_CORRUPT_META, meta);
        UtilExt.GA_LogException(Util.Format("NewAppSettings Corrupt. jmeta_time:{0}, exc:{1}", Json.Parse(meta)!["time"].AsText,
            Describe(e)), false);
        UtilExt.GA_LogEvent("NewAppSettings", "Corrupt", label, evCode: "NASC");
    }

    /// <summary>Applies the document, unless it is not for us. True asks for the document of another folder instead.</summary>
    private bool TakeDownloaded(Json doc, string text, string meta, string label, bool redirected)
    {
        try
        {
            if (!IsForThisVersion(doc, "AppSettingsDownload"))
            {
                Prefs.SetText(KEY_APPSETTINGS_META_TO_SKIP, meta);
                return false;
            }
            var test = doc["AnalyticsService"]["ABNTest"];
            if (!test.IsMissing)
            {
                if (GetBoolVal("ForFirstLaunchOnly", false, false, test) && !AnalyticsService.IsFirstLaunch())
                {
                    Prefs.SetText(KEY_APPSETTINGS_META_TO_SKIP, meta);
                    UtilExt.GA_LogEvent("NewAppSettings", "SkipAsOnlyForFirstLaunch", label, evCode: "NASF");
                    return false;
                }
                // Once a pull: two folders that point at each other must not keep us busy for ever.
                if (!redirected && NeedsOtherFolder(test)) return true;
            }
            doc = Complete(doc);
            ApplyToAll(doc);
            MakeCurrent(doc, text, meta);
            UtilExt.GA_LogEvent("NewAppSettings", "Downloaded", label, evCode: "NASD");
            ReadCachedMetaTime();
            ShowNews();
        }
        catch (Exception e)
        {
            Refuse(e, meta, label);
        }
        return false;
    }

    // ---- test variants

    /// <summary>Any word but "false" switches a test on.</summary>
    private static bool IsOn(Json flag) =>
        flag.AsText is not ("" or "0") && !flag.AsText.Equals("false", StringComparison.OrdinalIgnoreCase);

    /// <summary>Moves to the folder that the test gives this player; false when we are there already.</summary>
    private bool NeedsOtherFolder(Json test)
    {
        var before = abnVariantForPath;
        abnVariantForPath = "";
        if (!test.Has("SetActive")) return false;
        int variant = -1;
        if (IsOn(test["SetActive"]))
        {
            int percent = test.Has("SamplePercent") ? test["SamplePercent"].AsInt : 100;
            variant = GetAbnVariant(PlayerProgressService.GetCachedIdentityId(), test["TotalVariants"].AsInt, percent);
        }
        if (variant >= 0) abnVariantForPath = Util.ToString(variant);
        return abnVariantForPath != before;
    }

    /// <summary>1 to <paramref name="totalVariants"/> by the end of the player's id, or -1 for a player outside the sample.</summary>
    public static int GetAbnVariant(string id, int totalVariants, int samplePercent)
    {
        if (id.Length < 4 || totalVariants < 1) return -1;
        int bucket = (id[^4] << 24 | id[^3] << 16 | id[^2] << 8 | id[^1]) % 100;
        return bucket < 0 || bucket >= samplePercent ? -1 : bucket % totalVariants + 1;
    }
}
