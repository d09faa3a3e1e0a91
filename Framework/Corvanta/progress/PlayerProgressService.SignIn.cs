namespace DuridaRuvir;

// Who the player is on the networks that offer a sign-in.
public sealed partial class PlayerProgressService : FacebookService.Observer, GoogleService.Observer, AppleService.Observer
{
    private const string PrefLastLogin = "PPS.lastLoginProvider";
    private string lastLoginProvider = "";
    /// <summary>Runs once, after the next complete sign-out has opened the progress anew.</summary>
    public Action? callbackLogoutReInit;

    private static FacebookService? FB => FacebookService.Get();
    private static GoogleService? Google => GoogleService.Get();
    private static AppleService? Apple => AppleService.Get();

    private static int Count(bool facebook, bool? google, bool? apple) =>
        (facebook ? 1 : 0) + (google == true ? 1 : 0) + (apple == true ? 1 : 0);

    public static int TotalSigninsAvailable() =>
        Count(FacebookService.IsSigninAvailable(), Google?.IsSigninAvailable(), Apple?.IsSigninAvailable());
    public static int TotalSignedIn() => Count(FacebookService.IsLoggedIn(), Google?.IsLoggedIn(), Apple?.IsLoggedIn());
    public static bool IsLoggedInToAnySocialNW() => TotalSignedIn() > 0;
    public static bool IsLoggedInToMultipleSocialNWs() => TotalSignedIn() > 1;
    /// <summary>No token is kept: whoever is signed in may ask the server.</summary>
    public static bool IsLoggedInToAnySocialNWWithValidToken() =>
        Count(FB?.IsLoggedInWithValidToken() == true, Google?.IsLoggedInWithValidToken(), Apple?.IsLoggedInWithValidToken()) > 0;
    public static bool WasLoggedInToAnySocialNW() => Count(FB?.WasSignedIn() == true, Google?.WasSignedIn(), Apple?.WasSignedIn()) > 0;
    public static bool IsAnySocialNWTokenRefreshing() =>
        Count(FB?.IsTokenRefreshing() == true, Google?.IsTokenRefreshing(), Apple?.IsTokenRefreshing()) > 0;
    /// <summary>One change at a time: each makes a new secret out of the last.</summary>
    public static bool IsAnyAccountChanging() =>
        Count(FB?.IsLoginInProgress() == true, Google?.IsLoginInProgress(), null) > 0
        || Count(FB?.IsLogoutInProgress() == true, Google?.IsLogoutInProgress(), null) > 0;
    public static bool IsFullyLoggedOutOfAllSocialNW() =>
        !IsLoggedInToAnySocialNW() && FB?.IsLogoutInProgress() != true && Google?.IsLogoutInProgress() != true;
    /// <summary>One that could not start has nothing to report.</summary>
    public static bool AllSocialNwsInitialized() =>
        (FB is null || FacebookService.IsInitialized()) && (Apple is null || AppleService.IsInitialized())
        && (Google is null || GoogleService.IsInitialized());

    /// <summary>1 Facebook, 2 Google, 3 Apple, 0 none.</summary>
    public static int GetLoggedInSocialNwCode() =>
        FB?.IsMyFbIDValid() == true ? 1 : Google?.IsLoggedIn() == true ? 2 : Apple?.IsLoggedIn() == true ? 3 : 0;
    public static string GetLoggedInSocialNwName() =>
        GetLoggedInSocialNwCode() switch { 1 => "Facebook", 2 => "Google", 3 => "Apple", _ => "Unknown" };

    /// <summary>The player's key in the online lists; empty when signed in nowhere.</summary>
    public static string GetSocialId() => Online.SocialId;

    public static string GetSocialName(bool bDefaultIfNone) => GetLoggedInSocialNwCode() switch
    {
        1 => FB!.MyNameCached(),
        2 => Google!.GetCachedName(),
        3 => Apple!.GetCachedName(),
        _ => bDefaultIfNone ? Loc("Me") : "",
    };

    public static bool IsSocialIdValid() => GetSocialId().Length > 0;
    public static bool IsSocialNameValid() => GetSocialName(true) is { Length: > 0 } name && name != Loc("Me");

    public static void GetSocialPic(FacebookService.GetPicDelegate callback)
    {
        if (FB is not null && IsSocialIdValid()) FB.GetPic(GetSocialId(), callback);
        else MainThread.Post(() => callback(null));
    }

    // ---- signing in and out

    private void ReadLastLoginProvider() => lastLoginProvider = Prefs.GetText(PrefLastLogin);

    private void SetLastLoginProvider(string provider)
    {
        Prefs.SetText(PrefLastLogin, lastLoginProvider = provider);
        Prefs.Flush();
    }

    /// <summary>Without a look at what is online; then goes on.</summary>
    public static void LogOutOfAllSocialNWs(Action? then = null)
    {
        if (FacebookService.IsLoggedIn()) FB!.LogoutNow(() => LogOutOfAllSocialNWs(then), leavesAll: true);
        else if (Google?.IsLoggedIn() == true) Google.LogoutNow(then, leavesAll: true);
        else then?.Invoke();
    }

    /// <summary>
    /// Everything played so far goes online, or the player agrees to lose what does not. False: who is signed in stays so.
    /// </summary>
    public void BringOnline(Action<bool> then) => Run(corBringOnline(then));

    private async Routine corBringOnline(Action<bool> then)
    {
        while (bCloudSyncInProgress) await Wait.NextFrame;
        bool done = false;
        callbackSyncSuccess = () => done = true;
        // What is still on its way to the disk would stay behind.
        Save(bLastSaveFrameCheckON: false);
        FinishSaving();
        LoadFromDatasetCloud("Logout");
        while (bCloudSyncInProgress) await Wait.NextFrame;
        callbackSyncSuccess = null;
        // Two sets of progress have to become one first.
        if (done || HasConflictedLocalProgress())
        {
            then(done && !HasConflictedLocalProgress());
            return;
        }
        while (DialogService.Get().IsDialogActive()) await Wait.NextFrame;
        DialogService.Get().ShowMessge(Loc("Not everything is online"), Loc("msgLogOutLoses"),
            MessageBoxType.YesNo, answer => then(answer == MessageResponse.Yes));
    }

    /// <summary>Whoever signs out of the last network leaves an empty game behind for the next player.</summary>
    public void OnLoggedOut()
    {
        if (!IsFullyLoggedOutOfAllSocialNW() || bKeepsProgress) return;
        // Killed from here on, the game does not look for the progress that is gone.
        AnalyticsService.ClearFirstLaunchFlag();
        Prefs.Flush();
        ClearAll();
        LeaderboardsService.Get()?.Clear();
        Prefs.Flush();
        Init();
        var then = callbackLogoutReInit;
        callbackLogoutReInit = null;
        then?.Invoke();
    }

    private void OnLoggedIn(string provider, string trigger)
    {
        bNotAuthorized = false;
        SetLastLoginProvider(provider);
        // Until it has come once, every menu asks for it.
        Prefs.Delete(KeyLastSync);
        LoadFromDatasetCloud(trigger);
    }

    // ---- the same progress under another account

    private bool bKeepsProgress;

    /// <summary>Leaves all networks and goes on with the progress, which then belongs to whoever signs in next.</summary>
    public void LeaveWithProgress(Action then)
    {
        bKeepsProgress = true;
        LogOutOfAllSocialNWs(() =>
        {
            bKeepsProgress = false;
            then();
        });
    }

    // ---- staying signed in

    private const float SecsBetweenRenewals = 3600;

    /// <summary>The server is asked whether the player is still signed in: after the start, and every hour.</summary>
    private async Routine corStaySignedIn()
    {
        while (true)
        {
            await Wait.RealSeconds(SecsBeforeAutoSync);
            if (IsLoggedInToAnySocialNW() && UtilExt.IsNetworkReachable()) Online.Renew();
            await Wait.RealSeconds(SecsBetweenRenewals - SecsBeforeAutoSync);
        }
    }

    void FacebookService.Observer.OnInit(string token) => OnSocialNwInit();
    void GoogleService.Observer.OnInit(string token) => OnSocialNwInit();
    void AppleService.Observer.OnInit(string token) => OnSocialNwInit();
    void FacebookService.Observer.OnLoggedIn() => OnLoggedIn("Facebook", "FBLoggedIn");
    void GoogleService.Observer.OnLoggedIn(string token) => OnLoggedIn("Google", "GoogleLoggedIn");
    void AppleService.Observer.OnLoggedIn(string token) => OnLoggedIn("Apple", "AppleLoggedIn");
    void FacebookService.Observer.OnLoggedOut() => OnLoggedOut();
    void GoogleService.Observer.OnLoggedOut() => OnLoggedOut();
    void AppleService.Observer.OnLoggedOut() => OnLoggedOut();
}
