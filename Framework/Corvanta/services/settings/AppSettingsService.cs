namespace DuridaRuvir;

/// <summary>
/// Owns the settings document from which nearly every tunable number is read at its point of use: the one that comes with the game, and
/// over it the last one fetched. Getters take a dotted key, the default for a missing or unusable value, and optionally the node from
/// which the key counts.
/// </summary>
public sealed partial class AppSettingsService : Service<AppSettingsService, AppSettingsService.Observer>
{
    /// <summary>Hears of every new document in two steps.</summary>
    public interface Observer
    {
        /// <summary>
        /// Before the document becomes current: read from <paramref name="jnSettings"/>,
        /// getters without a node still answer from the old one.
        /// </summary>
        void OnAppSettingsUpdating(Json jnSettings) { }
        /// <summary>One update later, when it is current.</summary>
        void OnAppSettingsUpdatedNextFrame() { }
    }

    private const string KEY_APPSETTINGS = "AppSettings.json", KEY_APPSETTINGS_META = "AppSettings.jmeta",
        KEY_APPSETTINGS_CORRUPT_META = "AppSettingsCorrupt.jmeta",
        KEY_APPSETTINGS_BASE = "AppSettings.base",
        KEY_APPSETTINGS_META_TO_SKIP = "AppSettings.jmeta.toSkip", KEY_APPSETTINGS_NEXTPULLTIME = "AppSettings.nextpulltime";
    /// <summary>Stands in the document that comes with the game where the version belongs.</summary>
    private const string BuildMark = "@build_version@";

    public static string filePathBase = "", appSettingsABNv = "", cachedMetaTime = "";

    // Read on other threads too: a document is complete before it stands here, and never changes afterwards.
    private volatile Json? jn;
    private string strCachedAppSettingsJson = "";
    /// <summary>The document that comes with the game, and a mark by which a later game knows its own from it.</summary>
    private Json shipped = Json.NewObject();
    private string shippedMark = "";

    protected override bool Start()
    {
        Load();
        ReadCachedMetaTime();
        UpdateAbnVariant();
        AnalyticsService.SetSampleFrequency(GetIntVal("AnalyticsService.SampleFrequency", 100));
        return true;
    }

    public static void SetBaseFilePath(string path) => filePathBase = path;
    public static string GetCachedMetaTime() => cachedMetaTime;
    public static string GetCurrAbnVariant() => appSettingsABNv;
    public static string GetAppSettingsABNv() => appSettingsABNv;
    public static bool IsUsingCompression() => true;
    public Json? GetJson() => jn;
    public void Deinitialize() => m_Initialized = false;

    // ---- the copy to start with

    private void Load()
    {
        var text = Resources.Text("Text/AppSettings")?.Replace(BuildMark, Util.GetVersion()) ?? "";
        if (Json.Parse(text) is not { } builtIn)
        {
            Log.Error(Util.Format("Bad AppSettings.json. exc:{0}", text.Length == 0 ? "missing" : "no JSON"));
            return;
        }
        if (builtIn["build_version"].AsText != Util.GetVersion())
            UtilExt.GA_LogException("App version and version of AppSettings in Resources folder does not match", true);
        (shipped, shippedMark) = (builtIn, Util.Fingerprint(text));
        if (Kept() is { } kept) TakeLoaded(kept.Text, kept.Doc);
        else TakeLoaded(text, builtIn);
    }

    /// <summary>The last document fetched, unless it was fetched by another game than this one.</summary>
    private (string Text, Json Doc)? Kept()
    {
        if (!Prefs.Has(KEY_APPSETTINGS)) return null;
        var text = Prefs.GetText(KEY_APPSETTINGS);
        bool ours = Prefs.GetText(KEY_APPSETTINGS_BASE) == shippedMark;
        if (ours && Json.Parse(text) is { } doc && doc["build_version"].AsText == Util.GetVersion()) return (text, doc);
        Log.Info("The kept settings are damaged or of another version");
        foreach (var key in (ReadOnlySpan<string>)[KEY_APPSETTINGS_META, KEY_APPSETTINGS_NEXTPULLTIME, KEY_APPSETTINGS]) Prefs.Delete(key);
        return null;
    }

    /// <summary>What a fetched document leaves out is as it came with the game.</summary>
    private Json Complete(Json fetched) => shipped.Under(fetched);

    private void TakeLoaded(string text, Json doc)
    {
        doc = Complete(doc);
        ApplyOverrides(doc);
        strCachedAppSettingsJson = text;
        jn = doc;
        try { TellToolbox(doc); } catch (Exception e) { Log.Exception(e); }
    }

    private static void TellToolbox(Json doc)
    {
        UserSettings.UpdateFromAppSettings(doc);
        UtilExt.UpdateFromAppSettings(doc);
        Localization.UpdateFromAppSettings(doc);
    }

    private void ReadCachedMetaTime()
    {
        var meta = Prefs.GetText(KEY_APPSETTINGS_META);
        cachedMetaTime = "";
        if (meta.Length == 0) return;
        if (Json.Parse(meta) is { } doc) cachedMetaTime = doc["time"].AsText;
        else Log.Error("Cached AppSettings.json.meta: Json parsing failed");
    }

    private void UpdateAbnVariant() => appSettingsABNv = jn?["AnalyticsService"]["ABNTest"]["CurrentVariant"].AsText ?? "";

    /// <summary>Back to the document that comes with the game, and on to the server's.</summary>
    public void Reload()
    {
        ClearCache();
        Load();
        UpdateAbnVariant();
        ReadCachedMetaTime();
        if (jn is { } doc) InformObserversAboutNewAppSettings(doc);
        Pull_Immediate();
    }

    public void ClearCache()
    {
        foreach (var key in (ReadOnlySpan<string>)[KEY_APPSETTINGS, KEY_APPSETTINGS_META, KEY_APPSETTINGS_CORRUPT_META,
            KEY_APPSETTINGS_NEXTPULLTIME]) Prefs.Delete(key);
        Prefs.FlushLater();
        strCachedAppSettingsJson = "";
        Log.Info("AppSettings Cache Cleared");
    }
}
