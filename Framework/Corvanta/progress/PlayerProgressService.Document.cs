namespace DuridaRuvir;

// The document: loading, saving, and what to do when the disk will not have it or lost it.
public sealed partial class PlayerProgressService : TimerService.TimerCallback, MessageResponseReceiver
{
    private const int MinFramesBetweenSaves = 120;
    private const string SaveDelayedTimer = "SAVEDELAYED", AskEmptyProgress = "DlgNotFirstLaunchButEmptyProgress", AskReset = "Dlg_ResetAppConfirmed", AskRestart = "Dlg_RestartApp";

    private Json json = Json.NewObject();
    /// <summary>What the store holds; empty before the first load.</summary>
    private string jsonStringLast = "";
    private bool bLoadFromDatasetLocalDone, bSaveFailedShown;
    private int lastSaveFrame = -MinFramesBetweenSaves;
    private double lastSaveUnscaledTime = double.NegativeInfinity;
    private int SecsBetwDelayedSaves = 300;

    /// <summary>The live document; null before the service exists.</summary>
    public static Json? GetProgressJson() => m_Instance?.json;
    public static string GetProgressDumpPath() => Path.Combine(Platform.DataFolder, "pg.dmp");
    private static string ExportPath(string path) => path.Length > 0 ? path : Path.Combine(Platform.DataFolder, "progress.txt");

    // ---- saving

    /// <summary>With the check on, at most once in 120 frames.</summary>
    public void Save(bool bLastSaveFrameCheckON = true)
    {
        if (m_Initialized) SaveToDatasetLocal(bLastSaveFrameCheckON);
    }

    private static readonly List<Action> onceSaved = [];

    /// <summary>Runs the action once the disk holds everything as it is now.</summary>
    public static void OnceSaved(Action action) => onceSaved.Add(action);

    private static void RunOnceSaved()
    {
        // Emptied first: nothing is done twice, and what one of them asks for waits for the next save.
        Action[] due = [.. onceSaved];
        onceSaved.Clear();
        foreach (var a in due)
            try { a(); } catch (Exception e) { Log.Exception(e); }
    }

    public void SaveToDataset() => SaveToDatasetLocal(true);

    /// <summary>Skips the saves with the check of the next 120 frames. From any thread.</summary>
    public void SetLastSaveFrameToNow() => Volatile.Write(ref lastSaveFrame, Time.FrameCount);

    /// <summary>A save some time later, outside the timing-critical phases of a kick; dropped when the last one was not long ago.</summary>
    public void SaveDelayed(float delaySecs = 0.65f)
    {
        if (Time.UnscaledTime - lastSaveUnscaledTime >= SecsBetwDelayedSaves) TimerService.Get()?.StartRealTimer(delaySecs, this, SaveDelayedTimer);
    }

    void TimerService.TimerCallback.TimerEnded(string userString, object? userObj)
    {
        if (userString == SaveDelayedTimer) HUDFPS.ExecuteInNonPerformanceCriticalSection(() => Save());
    }

    private void SaveToDatasetLocal(bool bLastSaveFrameCheckON)
    {
        if (bCloudSyncInProgress || bLastSaveFrameCheckON && Time.FrameCount - Volatile.Read(ref lastSaveFrame) < MinFramesBetweenSaves) return;
        SetLastSaveFrameToNow();
        if (!bLoadFromDatasetLocalDone || !m_Initialized || bSyncConflictDetected) return;
        Keep(Ledger.To(json));
        CommodityService.m_Instance.Keep(Ledger.To(json));
        WriteObservers();
        var text = json.ToString();
        if (text == jsonStringLast)
        {
            RunOnceSaved();
            return;
        }
        bool kept = store.Put(text);
        if (kept)
        {
            jsonStringLast = text;
            RunOnceSaved();
        }
        if (GetCachedIdentityId().Length == 0) UtilExt.FileWriteAllText(GetProgressDumpPath(), text);
        else if (kept && File.Exists(GetProgressDumpPath())) UtilExt.FileDelete(GetProgressDumpPath());
        lastSaveUnscaledTime = Time.UnscaledTime;
        if (!kept && !bSaveFailedShown) HUDFPS.ExecuteInNonPerformanceCriticalSection(ShowProgressSaveFailedMsg);
        // Every save tries again; the player is told once until one succeeds.
        bSaveFailedShown = !kept;
    }

    private static void ShowProgressSaveFailedMsg() =>
        DialogService.Get().ShowMessge(BaseScreen.Loc("Save Failed"), BaseScreen.Loc("msgNoFreeSpaceOrWriteAccess"), MessageBoxType.OK);

    /// <summary>When one of them throws, the document is put back and the others write again: half a node is worse than the one from before.</summary>
    private void WriteObservers()
    {
        var before = json.Clone();
        var failed = new List<Observer>();
        while (true)
        {
            int failures = failed.Count;
            foreach (var o in observers.ToArray())
            {
                if (failed.Contains(o)) continue;
                try
                {
                    o.Keep(Ledger.To(json));
                }
                catch (Exception e)
                {
                    UtilExt.GA_LogException(e);
                    failed.Add(o);
                    break;
                }
            }
            if (failed.Count == failures) return;
            json.Clear();
            foreach (var key in before.Keys) json[key] = before[key].Clone();
        }
    }

    /// <summary>What the player did and chose. The diamonds, the coins and the starting values of a new game are with <see cref="Splash"/>.</summary>
    private void Keep(Ledger l)
    {
        foreach (var p in progressIndices) p.Keep(l[Splash.keyProgressIndices]);
        l.Keep("CountrySelCSV", ref countrySelectionCSV);
        l.Keep("TotalVideoFinishes", ref totalVideoFinishes);
        l.Keep("TotalVideoFinishesAppodeal", ref totalVideoFinishesAppodeal);
        l.Keep("TotalInterstitials", ref totalInterstitials);
        l.Keep("TotalNativeAdImpressions", ref totalNativeAdImpressions);
        l.Keep("TotalBannerAdImpressions", ref totalBannerAdImpressions);
        l.Keep("TotalNativeAdImpressionsRewarded", ref totalNativeAdImpressionsRewarded);
        l.Keep("TotalIAPSpend", ref totalIAPSpend);
        l.Keep("LastIAPTimeStamp", ref lastIAPTimeStamp);
        l.Keep("LastIAPGPTM", ref lastIAPGPTM);
        l.Keep("totalAdValue", ref totalAdValue);
        l.Keep("StrFBLogInReward", ref bFBLoginRewardReceived);
        l.Keep("StrFBLiked", ref bFBLiked);
        l.Keep("StrYoutubeSubscribed", ref bYoutubeSubscribed);
        l.Keep("nNoMoreHC_to_Shop", ref nNoMoreHC_to_Shop);
        l.Keep("secsTillEndOfGameDay", (int)secsTillEndOfGameDay, v => secsTillEndOfGameDay = v.AsInt);
        l.Keep("progressFastUsageCountDaily", ref progressFastUsageCountDaily);
        l.Keep("bFullLogging", ref bFullLogging);
        l.Keep("playerName", ref playerName);
        TimerService.Get()?.Keep(l);
    }

    // ---- loading

    /// <summary>True when there is a document to play with.</summary>
    private bool LoadFromDatasetLocal()
    {
        var text = store.Get() ?? "";
        var document = Json.Parse(text);
        if (document is not { IsObject: true })
        {
            text = AnalyticsService.IsFirstLaunch() ? "{}" : UtilExt.FileReadAllText(GetProgressDumpPath());
            document = Json.Parse(text);
            if (document is not { IsObject: true })
            {
                UtilExt.GA_LogEvent("NotFirstLaunchButEmptyProgress", GetCachedIdentityId(), "", 0, evCode: "NFEP");
                Run(corAsk("Error", BaseScreen.Loc("msgProgressReadEmpty"), MessageBoxType.YesNo, AskEmptyProgress));
                return false;
            }
            bool kept = store.Put(text);
            if (!AnalyticsService.IsFirstLaunch())
            {
                if (kept) UtilExt.FileDelete(GetProgressDumpPath());
                UtilExt.GA_LogEvent("NotFirstLaunchButEmptyProgressFx", "UsingDumpProgress", "", 0, evCode: "NFED");
            }
        }
        if (text == jsonStringLast) return true;
        jsonStringLast = text;
        json = document;
        bLoadFromDatasetLocalDone = true;
        OnJsonUpdatedFromDataset();
        return true;
    }

    /// <summary>Everybody reads the document again.</summary>
    public void OnJsonUpdatedFromDataset()
    {
        Keep(Ledger.From(json));
        // One load may move the segment by several steps.
        for (int i = 0; i < 4; i++) UpdatePlayerType();
        Splash.InitCommodityService(json);
        observers.Tell(o => o.Keep(Ledger.From(json)));
        observers.Tell(o => o.OnJsonUpdatedFromDataset(json));
    }

    /// <summary>Takes the place of everything the player has; a text that is no document changes nothing.</summary>
    public void ProgressFromString(string strProgress)
    {
        if (Json.Parse(strProgress) is not { IsObject: true })
        {
            UtilExt.GA_LogException("ProgressFromString: not a progress document", false);
            return;
        }
        store.Put(strProgress);
        LoadFromDatasetLocal();
    }

    public void SaveProgressToFile(string path = "") => UtilExt.FileWriteAllText(ExportPath(path), json.ToString());

    public void LoadProgressFromFile(string path = "")
    {
        playerType = ePlayerType.Unknown;
        ProgressFromString(UtilExt.FileReadAllText(ExportPath(path)));
    }

    // ---- clearing

    /// <summary>Forgets the player on this machine. Nothing is saved until a document has been loaded again.</summary>
    public void ClearAll()
    {
        json = Json.NewObject();
        jsonStringLast = "";
        bLoadFromDatasetLocalDone = false;
        Keep(Ledger.Empty);
        ClearProgressIndicesAndCommodities();
        UtilExt.FileDelete(GetProgressDumpPath());
        store.Wipe();
    }

    public void ClearProgressIndicesAndCommodities()
    {
        progressIndices.Clear();
        CommodityService.m_Instance.ClearAllCommodities();
    }

    // ---- a returning player without progress

    public void OnMessageResponse(MessageResponse mr, object? userObj)
    {
        if (userObj is AskEmptyProgress && mr == MessageResponse.Yes)
            Run(corAsk("Reset App", BaseScreen.Loc("msgResetWillClearAllProg"), MessageBoxType.OKCancel, AskReset));
        else if (userObj is AskReset && mr == MessageResponse.OK)
        {
            ClearAll();
            Prefs.DeleteAll();
            UtilExt.GA_LogEvent("AppReset", AskEmptyProgress, "", 0, evCode: "ApRs");
            Run(corAsk("Reset App", BaseScreen.Loc("msgDataResetted") + "\n" + BaseScreen.Loc("msgRestartApp"), MessageBoxType.OK, AskRestart));
        }
        else if (userObj is AskEmptyProgress or AskReset)
            Run(corAsk("Error", BaseScreen.Loc("msgRestartApp"), MessageBoxType.OK, AskRestart));
        else if (userObj is AskRestart)
            Platform.Exit();
    }

    /// <summary>A question that follows another waits until that one has left the screen.</summary>
    private async Routine corAsk(string title, string body, MessageBoxType type, string userObj)
    {
        await Wait.NextFrame;
        await Wait.Until(static () => !DialogService.Get().IsDialogActive());
        DialogService.Get().ShowMessge(BaseScreen.Loc(title), body, type, userObj, this);
    }
}
