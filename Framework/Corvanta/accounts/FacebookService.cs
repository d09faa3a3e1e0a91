/*
 * Plugs Facebook into the shared account base: the overrides give the base its keys, texts and
 * options, and the queries below read the account and cached values it holds. News from the base
 * comes in through Tell, which turns it into observer calls and then settles friends and pending
 * invitations. The static queries go through m_Instance and answer false while there is no
 * instance.
 */
namespace DuridaRuvir;

/// <summary>
/// Sign-in with a Facebook account, its friends and pictures, and the capture of the screen that is shared.
/// </summary>
public sealed partial class FacebookService : AccountService<FacebookService, FacebookService.Observer>
{
    /// <summary>
    /// The empty bodies let an observer implement only the calls it needs.
    /// </summary>
    public interface Observer
    {
        void OnInit(string token) { }
        void OnLoggedIn() { }
        void OnLoggedOut() { }
        void OnLogginFailed() { }
        void OnLogoutFailed() { }
        void OnInvitationsSent(int nCumulativeUniqueInvites) { }
        void OnAccessTokenRefreshed(string token) { }
        void OnFetchFriendsSucceeded(IReadOnlyList<string> friendIDs) { }
        void OnFetchFriendsFailed() { }
    }

    /// <summary>Receives the picture, or null.</summary>
    public delegate void GetPicDelegate(Texture? picture);

    private const string NoId = "0";

    protected override string Network => "Facebook";
    protected override string KeyId => "fbPlayerID";
    protected override string KeyName => "\u0017";
    protected override string Code => "Fb";
    /// <summary>
    /// Share hands this to Online.Visit, which then gives the server's "/back" page as the return
    /// address instead of an empty one.
    /// </summary>
    protected override bool ReturnsToPagesOnly => true;
    protected override bool AsksForFriends => UserFriendsPermissionEnabled();
    protected override string LostReport => "FB.Iinit, not logged in anymore";
    protected override string OfflineBody => "msgLogInBody2";

    public static bool IsLoggedIn() => m_Instance?.Account is not null;
    public static bool IsSigninAvailable() => m_Instance is { IsAvailable: true };
    /// <summary>Only a program that the network has examined may ask for friends.</summary>
    public static bool UserFriendsPermissionEnabled() =>
        AppSettingsService.GetBoolVal("FacebookService.UserFriendsPermission", true, false);
    /// <summary>Diamonds for the first sign-in with any network.</summary>
    public static int GetFBLoginReward() => AppSettingsService.GetIntVal("FacebookService.LoginReward", 25, false);
    public static int GetFBPageLikeReward() => AppSettingsService.GetIntVal("FacebookService.PageLikeReward", 20, false);

    public string GetCachedPlayerID() => CachedId;
    public string MyFBID() => Account?.SocialId ?? NoId;
    /// <summary>
    /// Signed out, MyFBID gives "0", so this is false; an account whose id is "0" would count as
    /// invalid too.
    /// </summary>
    public bool IsMyFbIDValid() => MyFBID() != NoId;
    public string MyNameCached() => CachedName is { Length: > 0 } name ? name : "Me";
    /// <summary>
    /// Compares with the fallback text, so a player whose cached name really is "Me" is also taken
    /// as nameless.
    /// </summary>
    public bool IsMyNameValid() => MyNameCached() != "Me";
    public bool HasPermissions(string sPermission) => false;
    /// <summary>True when it has asked.</summary>
    public bool StartValidateFBID() => StartValidate();

    protected override void Tell(AccountNews news)
    {
        observers.Tell(o =>
        {
            switch (news)
            {
                case AccountNews.Init: o.OnInit(""); break;
                case AccountNews.LoggedIn: o.OnLoggedIn(); break;
                case AccountNews.LoggedOut: o.OnLoggedOut(); break;
                case AccountNews.LoginFailed: o.OnLogginFailed(); break;
                case AccountNews.LogoutFailed: o.OnLogoutFailed(); break;
            }
        });
        // Runs after the observers.Tell call. A failed sign-in drops the wish to invite, so it
        // can't carry over to a later one.
        if (news == AccountNews.LoggedIn) OnFriendsCame();
        else if (news == AccountNews.LoginFailed) bInviteAfterLogin = false;
    }
}
