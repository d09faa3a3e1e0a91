namespace DuridaRuvir;


// The player's identity and the copy of the document away from this machine. Without a service that keeps one, every request is refused cleanly.
public sealed partial class PlayerProgressService
{
    public static bool bNotAuthorized;

    public static string GetCachedIdentityId() => "";
    public static string GetFirebaseFriendlyUserID(string strID) => strID.Replace("us-east-1:", "").Replace("-", "");
    public static bool CheckAWSFail(Action<string>? failFunc, bool bRequiresLogin) => true;
    public static bool IsAnyAwsOperationInProgress() => false;
    public static void OnNotAuthorizedException() => bNotAuthorized = true;
    public static bool HadNotAuthorizedException() => bNotAuthorized;

    public void AddLogin(string providerName, string token) { }
    public void RemoveLogin(string providerName) { }
    /// <summary>False: no synchronisation was started.</summary>
    public bool CloudSync(string triggeredBy, bool bLastSaveFrameCheckON = true) => false;
    public void SaveProgressToS3() { }
    public double GetLastCloudSyncTime() => -36000;
    public double GetTimeSinceLastSync() => -1;
    public void LoadConflictedLocalProgress() { }
    public void DeleteConflictedLocalProgress() { }
    public bool HasConflictedLocalProgress() => false;
}
