namespace DuridaRuvir;

// The document: what is in it, loading it, and what to do when it is lost.
public sealed partial class PlayerProgressService : MessageResponseReceiver
{
    private const string AskEmptyProgress = "DlgNotFirstLaunchButEmptyProgress", AskReset = "Dlg_ResetAppConfirmed",
        AskRestart = "Dlg_RestartApp";

    private Json json = Json.NewObject();
    /// <summary>What the store holds; empty before the first load. While something is being written, it is the writer's.</summary>
    private string jsonStringLast = "";
    private bool bLoadFromDatasetLocalDone;

    /// <summary>The live document; null before the service exists.</summary>
    public static Json? GetProgressJson() => m_Instance?.json;
    public static string GetProgressDumpPath() => Path.Combine(Platform.DataFolder, "pg.dmp");
    private static string ExportPath(string path) => path.Length > 0 ? path : Path.Combine(Platform.DataFolder, "progress.txt");

    /// <summary>
    /// What the player did and chose. The diamonds, the coins and the starting values of a new game are with <see cref="Splash"/>.
    /// </summary>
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
        int secsLeft = (int)secsTillEndOfGameDay;
        l.Keep("secsTillEndOfGameDay", ref secsLeft);
        if (l.Reads) secsTillEndOfGameDay = secsLeft;
        l.Keep("progressFastUsageCountDaily", ref progressFastUsageCountDaily);
        l.Keep("bFullLogging", ref bFullLogging);
        l.Keep("playerName", ref playerName);
        TimerService.Get()?.Keep(l);
    }

    // ---- loading

    /// <summary>True when there is a document to play with.</summary>
    private bool LoadFromDatasetLocal()
    {
        Disk.Finish();
        TimerService.Get()!.SecsAhead = store.SecsAhead;
        var text = store.Get() ?? "";
        var document = Json.Parse(text);
        if (document is not { IsObject: true })
        {
            text = AnalyticsService.IsFirstLaunch() ? "{}" : UtilExt.FileReadAllText(GetProgressDumpPath());
            document = Json.Parse(text);
            if (document is not { IsObject: true })
            {
                UtilExt.GA_LogEvent("NotFirstLaunchButEmptyProgress", GetCachedIdentityId(), "", 0, evCode: "NFEP");
                Run(corAsk("Error", Loc(store.IsDamaged ? "msgProgressDamaged" : "msgProgressReadEmpty"), MessageBoxType.YesNo,
                    AskEmptyProgress));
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
        (jsonStringLast, hasKept) = (text, store.Has);
        json = document;
        written.ResetWrittenCount();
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

    /// <summary>
    /// For objects that new settings replace:
    /// what the player did with them since the last save lives only in them, and goes on in the new ones.
    /// </summary>
    public static void KeepOver(Action<Ledger> keep, Action replace)
    {
        var document = GetProgressJson();
        if (document is not null) keep(Ledger.To(document));
        replace();
        if (document is not null) keep(Ledger.From(document));
    }

    /// <summary>Takes the place of everything the player has; a text that is no document changes nothing.</summary>
    /// <returns>It is on the disk.</returns>
    public bool ProgressFromString(string strProgress) => ProgressFromString(strProgress, text => store.Put(text));

    private bool ProgressFromString(string strProgress, Func<string, bool> put)
    {
        if (Json.Parse(strProgress) is not { IsObject: true })
        {
            UtilExt.GA_LogException("ProgressFromString: not a progress document", false);
            return false;
        }
        Disk.Finish();
        return put(strProgress) & LoadFromDatasetLocal();
    }

    public void SaveProgressToFile(string path = "") => UtilExt.FileWriteAllText(ExportPath(path), json.ToString());

    public bool LoadProgressFromFile(string path = "")
    {
        playerType = ePlayerType.Unknown;
        return ProgressFromString(UtilExt.FileReadAllText(ExportPath(path)));
    }

    // ---- clearing

    /// <summary>Forgets the player on this machine. Nothing is saved until a document has been loaded again.</summary>
    public void ClearAll()
    {
        corTrySaveProgressToS3.Stop();
        Disk.Finish();
        json = Json.NewObject();
        written.ResetWrittenCount();
        jsonStringLast = "";
        bLoadFromDatasetLocalDone = false;
        Keep(Ledger.Empty);
        ClearProgressIndicesAndCommodities();
        foreach (var path in (string[])[GetProgressDumpPath(), ExportPath(""), ConflictPath]) UtilExt.FileDelete(path);
        bSyncConflictDetected = false;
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
            Run(corAsk("Reset App", Loc("msgResetWillClearAllProg"), MessageBoxType.OKCancel, AskReset));
        else if (userObj is AskReset && mr == MessageResponse.OK)
        {
            UtilExt.GA_LogEvent("AppReset", AskEmptyProgress, "", 0, evCode: "ApRs");
            ProgressResetter.StartOver();
        }
        else if (userObj is AskEmptyProgress or AskReset)
            Run(corAsk("Error", Loc("msgRestartApp"), MessageBoxType.OK, AskRestart));
        else if (userObj is AskRestart)
            Platform.Exit();
    }

    /// <summary>A question that follows another waits until that one has left the screen.</summary>
    private async Routine corAsk(string title, string body, MessageBoxType type, string userObj)
    {
        await Wait.NextFrame;
        await Wait.Until(static () => !DialogService.Get().IsDialogActive());
        DialogService.Get().ShowMessge(Loc(title), body, type, userObj, this);
    }
}
