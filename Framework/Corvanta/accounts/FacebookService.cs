namespace DuridaRuvir;

/// <summary>
/// Sign-in, friends and pictures of a social network, and the capture of the screen that is shared. Without a network it starts, reports
/// that nobody is signed in, and answers every request with a clean later "no".
/// </summary>
public sealed partial class FacebookService : Service<FacebookService, FacebookService.Observer>
{
    public interface Observer
    {
        void OnInit(string token) { }
        void OnLoggedIn() { }
        void OnLoggedOut() { }
        void OnLogginFailed() { }
        void OnLogoutFailed() { }
        void OnFetchFriendsSucceeded(List<string> friendFbIDs) { }
        void OnFetchFriendsFailed() { }
        void OnInvitationsSent(int nCumulativeUniqueInvites) { }
        void OnAccessTokenRefreshed(string token) { }
    }

    /// <summary>Receives the picture, or null.</summary>
    public delegate void GetPicDelegate(Texture? picture);

    public readonly List<string> friendIDs = [];
    public readonly Dictionary<string, string> friendNames = [];

    public static bool IsLoggedIn() => false;
    public static bool IsSigninAvailable() => false;
    public static bool UserFriendsPermissionEnabled() => true;
    public static int GetFBLoginReward() => 25;
    public static int GetFBPageLikeReward() => 20;

    protected override bool Start() => false;

    protected override void FirstFrame()
    {
        m_Initialized = true;
        observers.Tell(static o => o.OnInit(""));
    }

    public bool Login() => false;
    public bool Logout() => false;
    public bool IsLogoutInProgress() => false;
    public bool IsTokenRefreshing() => false;
    public bool IsLoggedInWithValidToken() => false;
    public bool WasSignedIn() => false;
    public string GetToken() => "";
    public string GetCachedPlayerID() => "";
    public string MyFBID() => "0";
    public bool IsMyFbIDValid() => false;
    public string MyNameCached() => "Me";
    public bool IsMyNameValid() => false;
    public bool HasPermissions(string sPermission) => false;
    public bool HasUserFriendsPermissions() => false;
    public void StartValidateFBID() { }
    public void Clear() { }

    /// <summary>False: no request was sent; the observers hear of it later.</summary>
    public bool FetchFriends(bool bForceRefetch)
    {
        MainThread.Post(() => observers.Tell(static o => o.OnFetchFriendsFailed()));
        return false;
    }

    public bool FriendsAlreadyFetched() => false;
    public List<string> GetCachedFriendIDs() => friendIDs;
    public Dictionary<string, string> GetCachedFriendNames() => friendNames;
    public void GetPic(string fbID, GetPicDelegate callback) => MainThread.Post(() => callback(null));
    public void InviteFriends() { }
    public int GetNewInvitesConnectedCount() => 0;
    public void ClearNewInvitesConnected() { }
}
