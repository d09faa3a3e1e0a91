namespace DuridaRuvir;


// Who the player is on the networks that offer a sign-in.
public sealed partial class PlayerProgressService
{
    public static bool IsLoggedInToAnySocialNW() => FacebookService.IsLoggedIn() || AppleService.Get()?.IsLoggedIn() == true || GoogleService.Get()?.IsLoggedIn() == true;
    public static bool IsLoggedInToAnySocialNWWithValidToken() => false;
    public static bool WasLoggedInToAnySocialNW() => false;
    public static bool IsFullyLoggedOutOfAllSocialNW() => true;
    public static bool IsLoggedInToMultipleSocialNWs() => TotalSignedIn() > 1;
    public static int TotalSigninsAvailable() => 0;
    public static int TotalSignedIn() => 0;
    public static bool AllSocialNwsInitialized() => FacebookService.IsInitialized() && AppleService.IsInitialized() && GoogleService.IsInitialized();
    public static bool IsAnySocialNWTokenRefreshing() => false;
    public static string GetLoggedInSocialNwName() => "Unknown";
    public static int GetLoggedInSocialNwCode() => 0;
    /// <summary>Empty when the player is signed in nowhere.</summary>
    public static string GetSocialId() => "";
    public static string GetSocialName(bool bDefaultIfNone) => "";
    public static void GetSocialPic(FacebookService.GetPicDelegate callback) => callback(null);
    public static bool IsSocialIdValid() => GetSocialId().Length > 0;
    public static bool IsSocialNameValid() => false;
    public static void LogOutOfAllSocialNWs() { }

    public void Login(string provider) { }
    public void Logout(string provider) { }
    public void LogoutNoClear(string provider) { }
    public void OnLoggedOut() { }
}
