namespace DuridaRuvir;

// The player's identity, and when the document and its copy online are brought together. Without a server everything stays here.
public sealed partial class PlayerProgressService
{
    public const string ENDPOINT = "us-east-1";
    private const string KeyLastSync = "\u0013", SyncedDataset = "progress";
    private const float SecsBeforeAutoSync = 3, LongestWait = 3, SecsToLeaveAlone = 60;

    private readonly ProgressStore store = new(ENDPOINT);

    /// <summary>The server refused the player's credentials.</summary>
    public static bool bNotAuthorized;
    /// <summary>How far the player has come, as the game counts it; and what that was before the copy took its place.</summary>
    public static Func<int>? funcGetProgressNum;
    public int prevProgressNum { get; private set; }
    public bool bCloudSyncInProgress;
    private bool bFirstLaunchHadExistingSyncsCloudSyncPending = true, bSpenderAutoSaveToS3 = true;
    /// <summary>Each runs once, after the next synchronisation.</summary>
    public Action? callbackSyncSuccess;
    public Action<string>? callbackSyncFail;

    /// <summary>Null before the service exists.</summary>
    public static string GetCachedIdentityId() => m_Instance?.store.IdentityId ?? "";
    public static string GetFirebaseFriendlyUserID(string strID) => strID.Replace(ENDPOINT + ":", "").Replace("-", "");
    public static void OnNotAuthorizedException() => bNotAuthorized = true;
    public static bool HadNotAuthorizedException() => bNotAuthorized;
    public static bool IsAnyAwsOperationInProgress() =>
        LeaderboardsService.IsFetchingOrSubmittingInProgress() || m_Instance is { bCloudSyncInProgress: true };

    /// <summary>True when a request to the server must not start now; <paramref name="failFunc"/> gets the reason.</summary>
    public static bool CheckAWSFail(Action<string>? failFunc, bool bRequiresLogin)
    {
        var reason = IsAnySocialNWTokenRefreshing() ? "LoginTokenRefreshing"
            : IsAnyAwsOperationInProgress() ? "AnotherAWSOpInProgress"
            : bRequiresLogin && !IsLoggedInToAnySocialNW() ? "NotLoggedIn"
            : !UtilExt.IsNetworkReachable() ? "NoInternet"
            : !Online.IsThere ? "NotConfigured"
            : null;
        if (reason is null) return false;
        failFunc?.Invoke(reason);
        return true;
    }

    // ---- when

    /// <summary>Saves here and, when signed in, brings the document and its copy together. False when that was not begun.</summary>
    public bool CloudSync(string triggeredBy, bool bLastSaveFrameCheckON = true)
    {
        if (!bLoadFromDatasetLocalDone || !m_Initialized) return false;
        Save(bLastSaveFrameCheckON);
        if (!IsLoggedInToAnySocialNWWithValidToken() || CheckAWSFail(null, false)) return false;
        DatasetSynchronize(triggeredBy);
        return true;
    }

    /// <summary>For a player who has just signed in or is about to leave: whatever else is on its way does not hold it up.</summary>
    public void LoadFromDatasetCloud(string triggeredBy)
    {
        if (!bLoadFromDatasetLocalDone || !m_Initialized || !IsLoggedInToAnySocialNWWithValidToken()) return;
        Save(bLastSaveFrameCheckON: false);
        DatasetSynchronize(triggeredBy);
    }

    /// <summary>
    /// In every menu and before a match, if something was done since or some time has passed: the next computer finds it there. A player
    /// who pays without an account gets a backup instead.
    /// </summary>
    public void AutoCloudSync()
    {
        if (!m_Initialized || CheckAWSFail(null, false)) return;
        bool spender = bSpenderAutoSaveToS3 && totalIAPSpend > 0, signedIn = IsLoggedInToAnySocialNWWithValidToken();
        if (!spender && !signedIn) return;
        double period = AppSettingsService.GetFloatVal("CloudSync.AutoSyncPeriodHrs", 4, false) * 3600;
        bool isTime = isCopyWaiting || TimerService.GetTotalUpdateTimeAllSessions() > GetLastCloudSyncTime() + period;
        if (signedIn)
        {
            if (IsServerSilent || !isTime && !IsNewsHere) return;
            Save();
            DatasetSynchronize("AutoSync");
        }
        else if (isTime)
        {
            SetLastCloudSyncTimeToCurrent();
            SaveProgressToS3();
        }
    }

    /// <summary>Somebody may have played elsewhere: whatever was done here, and whatever else is on its way.</summary>
    private void LookSoon()
    {
        isLookDue = true;
        HUDFPS.ExecuteInNonPerformanceCriticalSection(lookNow ??= Look);
    }

    private void Look()
    {
        if (IsLoggedInToAnySocialNW() && UtilExt.IsNetworkReachable()) LoadFromDatasetCloud("AutoSync");
        else AutoCloudSync();
        isLookDue = false;
        hasLooked |= !bCloudSyncInProgress;
    }

    /// <summary>What was played elsewhere could not take its place during a match.</summary>
    private bool isCopyWaiting;
    private bool isLookDue, hasLooked;
    private Action? lookNow;
    /// <summary>Did not answer lately: nobody waits for it again so soon.</summary>
    private bool IsServerSilent => Time.RealTime < silentUntil;
    private double silentUntil;

    /// <summary>
    /// What is here is what counts: the first look online is over, and nothing is left to choose. Before that no score is sent and nothing
    /// is paid by itself, as it would be news on progress that may be old.
    /// </summary>
    public static bool IsSettled =>
        m_Instance is { hasLooked: true, isLookDue: false, bCloudSyncInProgress: false } p && !p.HasConflictedLocalProgress()
            && !IsAnyAccountChanging();

    /// <summary>Before something that may take long: who has played elsewhere goes on from there. Waits 3 s at most.</summary>
    /// <param name="then">
    /// Gets whether other progress has taken the place of this one. Does not come if the player has to choose between the two.
    /// </param>
    /// <param name="asked">He has.</param>
    public static void OnceCompared(Action<bool> then, Action asked)
    {
        m_Instance?.AutoCloudSync();
        if (m_Instance is { bCloudSyncInProgress: true, IsServerSilent: false } p) p.Run(p.corCompared(then, asked));
        else then(false);
    }

    private async Routine corCompared(Action<bool> then, Action asked)
    {
        int before = takeOvers;
        UtilExt.StartActivityIndicator();
        for (double end = Time.RealTime + LongestWait; bCloudSyncInProgress && Time.RealTime < end;) await Wait.NextFrame;
        if (bCloudSyncInProgress) silentUntil = Time.RealTime + SecsToLeaveAlone;
        UtilExt.StopActivityIndicator();
        if (HasConflictedLocalProgress()) asked();
        else then(takeOvers > before);
    }

    /// <summary>What the last one was begun for.</summary>
    public string SyncTrigger { get; private set; } = "";
    public bool IsCloudSyncInProgress() => bCloudSyncInProgress;

    /// <summary>On the clock of all play time; -36000 when it never happened.</summary>
    public double GetLastCloudSyncTime() => Util.TryParseDouble(Prefs.GetText(KeyLastSync), out double secs) ? secs : -36000;
    public void SetLastCloudSyncTimeToCurrent() =>
        Prefs.SetText(KeyLastSync, Util.ToString(TimerService.GetTotalUpdateTimeAllSessions()));
    public float GetTimeSinceLastSync() =>
        GetLastCloudSyncTime() is >= 0 and var last ? (float)(TimerService.GetTotalUpdateTimeAllSessions() - last) : -1;
    public int GetProgressDatasetLastSyncCount() => store.Count;

    // ---- how

    private void DatasetSynchronize(string triggeredBy)
    {
        // A player who still has to choose between two sets of progress keeps both until then.
        if (AppSettingsService.GetBoolVal("ProgressService.CloudSyncOff", false, false) || bBeingDeleted || HasConflictedLocalProgress())
            return;
        if (bCloudSyncInProgress)
        {
            LogSync("Already in progress", triggeredBy, "CSIP");
            return;
        }
        bCloudSyncInProgress = true;
        SyncTrigger = triggeredBy;
        LogSync("Start", triggeredBy, "CSBg");
        store.Synchronise(OnSynchronised);
        observers.Tell(o => o.OnSyncStarted(triggeredBy));
    }

    private static void LogSync(string action, string label, string code, string name = "") =>
        UtilExt.GA_LogEvent("CloudSync", action, label, 0, fullName: name, evCode: code);

    private void OnSynchronised(string? failure, ProgressStore.Copy? theirs)
    {
        if (theirs is not null && IsNewsSince(theirs.Parted) && theirs.Has.Length > 0 && theirs.Has == theirs.Parted)
        {
            store.Overwrite(theirs, OnSynchronised);
            return;
        }
        // Nobody loses the ground under his match: the next menu asks again, or the next start.
        isCopyWaiting = theirs is not null && (isEnding || UtilExt.GetGameScreen() is { Node.ActiveInTree: true });
        if (isCopyWaiting) (theirs, failure) = (null, "Playing");
        // Whatever goes wrong on the way, the next one can begin.
        try
        {
            if (theirs is not null) TakeOver(theirs);
            if (failure is null) OnSyncSucceeded();
        }
        catch (Exception e)
        {
            UtilExt.GA_LogException(e);
            failure = e.Message;
        }
        bCloudSyncInProgress = false;
        hasLooked = true;
        silentUntil = failure == ProgressStore.NoAnswer ? Time.RealTime + SecsToLeaveAlone : 0;
        var (succeeded, failed) = (callbackSyncSuccess, callbackSyncFail);
        (callbackSyncSuccess, callbackSyncFail) = (null, null);
        if (failure is null)
        {
            succeeded?.Invoke();
            bool again = bFirstLaunchHadExistingSyncsCloudSyncPending && AnalyticsService.IsFirstLaunch() && store.Count > 1;
            bFirstLaunchHadExistingSyncsCloudSyncPending = false;
            if (again) CloudSync("FirstLaunchHadExistingSyncs");
            // The next computer must not pay it once more.
            if (RewardLogin()) DatasetSynchronize("AutoSync");
            return;
        }
        LogSync("End_Failed", $"{SyncedDataset}: {failure}", "CSFl", "CloudSyncFailed");
        observers.Tell(static o => o.OnSyncFailed());
        failed?.Invoke("CogSynF");
    }

    private void OnSyncSucceeded()
    {
        LogSync("End_Success", SyncedDataset, "CSSu");
        SetLastCloudSyncTimeToCurrent();
        observers.Tell(static o => o.OnSyncSuccessful());
    }

    /// <summary>Diamonds for the first sign-in, once it has brought the player's own progress.</summary>
    private bool RewardLogin()
    {
        int diamonds = FacebookService.GetFBLoginReward();
        if (diamonds < 1 || bFBLoginRewardReceived || !IsLoggedInToAnySocialNW() || !IsSettled || isEnding) return false;
        OnFBLoginRewardReceived();
        CommodityService.CreditHC(diamonds, "FBLogin");
        Save(bLastSaveFrameCheckON: false);
        var network = GetLoggedInSocialNwName();
        Run(corAsk("Reward Received", Util.FormatUI(Loc("msgLoginRewardBody"), LocNum(diamonds),
            Loc(network)), MessageBoxType.OK, ""));
        SoundList.PlaySoundReceiveDiamonds();
        return true;
    }
}
