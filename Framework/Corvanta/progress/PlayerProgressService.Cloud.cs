namespace DuridaRuvir;

// The player's identity and the copy of the document away from this machine. Without a service that keeps one, every request is refused
// cleanly.
public sealed partial class PlayerProgressService
{
    public const string ENDPOINT = "us-east-1";
    private const string PrefLastSync = "PPS.lastCloudSync";

    private readonly IProgressStore store = new LocalProgressStore(ENDPOINT);
    /// <summary>Of the cloud that keeps a copy; without it everything stays on this machine.</summary>
    public static string IDENTITY_POOL_ID = "";

    /// <summary>The cloud refused the player's credentials.</summary>
    public static bool bNotAuthorized;
    /// <summary>How far the player has come, as the game counts it; and what that was before the last copy was read.</summary>
    public static Func<int>? funcGetProgressNum;
    public int prevProgressNum { get; private set; }
    public bool bCloudSyncInProgress, bSyncConflictDetected;

    /// <summary>Null before the service exists.</summary>
    public static string GetCachedIdentityId() => m_Instance?.store.IdentityId ?? "";
    public static string GetFirebaseFriendlyUserID(string strID) => strID.Replace(ENDPOINT + ":", "").Replace("-", "");
    public static void OnNotAuthorizedException() => bNotAuthorized = true;
    public static bool HadNotAuthorizedException() => bNotAuthorized;
    public static bool IsAnyAwsOperationInProgress() =>
        LeaderboardsService.IsFetchingOrSubmittingInProgress() || m_Instance is { bCloudSyncInProgress: true };

    /// <summary>True when a request to the cloud must not start now; <paramref name="failFunc"/> gets the reason.</summary>
    public static bool CheckAWSFail(Action<string>? failFunc, bool bRequiresLogin)
    {
        var reason = IsAnySocialNWTokenRefreshing() ? "LoginTokenRefreshing"
            : IsAnyAwsOperationInProgress() ? "AnotherAWSOpInProgress"
            : bRequiresLogin && !IsLoggedInToAnySocialNW() ? "NotLoggedIn"
            : !UtilExt.IsNetworkReachable() ? "NoInternet"
            : IDENTITY_POOL_ID.Length == 0 ? "NotConfigured"
            : null;
        if (reason is null) return false;
        failFunc?.Invoke(reason);
        return true;
    }

    /// <summary>Saves here and, when signed in, sends the document to its copy. False when no synchronisation was started.</summary>
    public bool CloudSync(string triggeredBy, bool bLastSaveFrameCheckON = true)
    {
        Save(bLastSaveFrameCheckON);
        if (!IsLoggedInToAnySocialNWWithValidToken() || CheckAWSFail(null, true)) return false;
        bCloudSyncInProgress = true;
        observers.Tell(o => o.OnSyncStarted(triggeredBy));
        store.Synchronise(OnSynchronised);
        return true;
    }

    private void OnSynchronised(string? failure)
    {
        bCloudSyncInProgress = false;
        if (failure is not null)
        {
            observers.Tell(static o => o.OnSyncFailed());
            return;
        }
        Prefs.SetFloat(PrefLastSync, (float)TimerService.GetTotalUpdateTimeAllSessions());
        prevProgressNum = funcGetProgressNum?.Invoke() ?? 0;
        LoadFromDatasetLocal();
        observers.Tell(static o => o.OnSyncSuccessful());
    }

    public void SaveProgressToS3() => store.Upload($"ProgressSaves/{GetCachedIdentityId()}.txt", json.ToString(), static failure =>
    {
        if (failure is not null) Log.Info("The progress was not backed up: " + failure);
    });

    /// <summary>On the clock of all play time; -36000 when it never happened.</summary>
    public double GetLastCloudSyncTime() => Prefs.GetFloat(PrefLastSync, -36000);
    public double GetTimeSinceLastSync() =>
        Prefs.Has(PrefLastSync) ? TimerService.GetTotalUpdateTimeAllSessions() - GetLastCloudSyncTime() : -1;

    // A conflict needs two copies; there is one.
    public void LoadConflictedLocalProgress() { }
    public void DeleteConflictedLocalProgress() { }
    public bool HasConflictedLocalProgress() => false;
}
