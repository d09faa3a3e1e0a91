/*
 * Puts a settings document in force. ApplyNewAppSettings parses the text, checks its version,
 * fills gaps from the built-in document, tells the observers and then makes it current; a download
 * ends with the same ApplyToAll and MakeCurrent. Observers first hear of a document while jn still
 * holds the old one, and their second step waits for the next update, when jn has moved on. If an
 * observer throws, the old document is sent round again and jn stays as it was.
 */
namespace DuridaRuvir;

// How a new document takes effect.
public sealed partial class AppSettingsService
{
    /// <summary>For trying out a document from a file.</summary>
    public void LoadFromFile(string filePath)
    {
        if (string.IsNullOrEmpty(filePath)) return;
        // Empties the cached text, so a file equal to the last document is applied again instead
        // of being passed over. The settings in force stay in jn if the file turns out bad.
        ClearCache();
        ApplyNewAppSettings(UtilExt.FileReadAllText(filePath), "FromFile");
    }

    /// <summary>Lays more settings over those in force, until the game ends: for what is only tried.</summary>
    public void Add(Json more)
    {
        var doc = (jn ?? Json.NewObject()).Under(more);
        ApplyToAll(doc);
        // Set after ApplyToAll, so a throwing observer leaves the old document current. Nothing
        // goes to Prefs, which is why a restart forgets the additions.
        jn = doc;
    }

    /// <summary>Whether the document is now the current one.</summary>
    public bool ApplyNewAppSettings(string strJsonAppSettings, string src)
    {
        if (strJsonAppSettings == strCachedAppSettingsJson) return true;
        try
        {
            var doc = Json.Parse(strJsonAppSettings) ?? throw new FormatException("no JSON");
            if (!IsForThisVersion(doc, src)) return false;
            doc = Complete(doc);
            ApplyToAll(doc);
            MakeCurrent(doc, strJsonAppSettings, "");
        }
        catch (Exception e)
        {
            UtilExt.GA_LogException(Util.Format("NewAppSettings Corrupt. src:{0}, exc:{1}", src, Describe(e)), false);
            UtilExt.GA_LogEvent("NewAppSettings", "Corrupt", Util.Format("path:{0}", src), fullName: "NewAppSettingsCorrupt",
                evCode: "NASC");
            return false;
        }
        UtilExt.GA_LogEvent("NewAppSettings", "Downloaded", Util.Format("jmeta_time: {0}, path:{1}", cachedMetaTime, src),
            fullName: "NewAppSettingsDownloaded", evCode: "NASD");
        ShowNews();
        return true;
    }

    private static string Describe(Exception e) => Util.GetCompressedExcpetionString(e) is { Length: > 0 } text ? text : e.Message;

    private static bool IsForThisVersion(Json doc, string src)
    {
        if (doc["build_version"].AsText == Util.GetVersion()) return true;
        UtilExt.GA_LogException("App version and version in AppSettings does not match. Src: " + src, true);
        return false;
    }

    /// <summary>
    /// Stores the text as received, without built-in values or overrides, because Load adds both
    /// again at the next start. The base mark lets Kept drop the text once the game ships another
    /// built-in document.
    /// </summary>
    private void MakeCurrent(Json doc, string text, string meta)
    {
        Prefs.SetText(KEY_APPSETTINGS_META, meta);
        Prefs.SetText(KEY_APPSETTINGS, text);
        Prefs.SetText(KEY_APPSETTINGS_BASE, shippedMark);
        Prefs.FlushLater();
        strCachedAppSettingsJson = text;
        jn = doc;
        // This and the sample frequency read from jn, so they must follow its assignment.
        UpdateAbnVariant();
        AnalyticsService.SetSampleFrequency(GetIntVal("AnalyticsService.SampleFrequency", 100));
    }

    private static void ShowNews()
    {
        if (GetStringVal("newAppSettingsDownloadedMsg", "", false) is { Length: > 0 } msg)
            DialogService.Get().ShowMessge(Loc("New Game Data"), msg, MessageBoxType.OK);
    }

    /// <summary>Raises what an observer raises, after the document before is back in force everywhere.</summary>
    private void ApplyToAll(Json doc)
    {
        try
        {
            InformObserversAboutNewAppSettings(doc);
        }
        catch (Exception)
        {
            // Rethrows after the rollback so that callers skip the steps that would make the
            // document current.
            if (jn is { } before) PutBack(before);
            throw;
        }
    }

    private void InformObserversAboutNewAppSettings(Json doc)
    {
        try { PlayerProgressService.Get().OrNull()?.Save(true); } catch (Exception e) { UtilExt.GA_LogException(e, false); }
        // After Reload the document is already jn, and Load has applied its overrides.
        if (!ReferenceEquals(doc, jn)) ApplyOverrides(doc);
        foreach (var o in observers.All) o.OnAppSettingsUpdating(doc);
        TellToolbox(doc);
        TimerService.m_Instance.ExecuteOnNextUpdate(OnAppSettingsUpdatedNextFrame);
    }

    private void OnAppSettingsUpdatedNextFrame()
    {
        foreach (var o in observers.All) o.OnAppSettingsUpdatedNextFrame();
    }

    // Nobody may go on with half of a document that failed.
    private void PutBack(Json before)
    {
        // Each call is guarded on its own, so one failing observer cannot keep the others from
        // getting the old values back.
        foreach (var o in observers.All) Guarded(() => o.OnAppSettingsUpdating(before));
        Guarded(() => TellToolbox(before));
        TimerService.m_Instance.ExecuteOnNextUpdate(() =>
        {
            foreach (var o in observers.All) Guarded(o.OnAppSettingsUpdatedNextFrame);
        });

        static void Guarded(Action tell)
        {
            try { tell(); } catch (Exception e) { UtilExt.GA_LogException(e, false); }
        }
    }
}
