namespace DuridaRuvir;

/// <summary>Sign-in with a Google account.</summary>
public sealed class GoogleService : AccountService<GoogleService, GoogleService.Observer>
{
    /// <summary>The texts are empty: no token outlives the sign-in.</summary>
    public interface Observer
    {
        /// <summary>Once per run, as soon as it is known who was signed in.</summary>
        void OnInit(string token) { }
        void OnLoggedIn(string token) { }
        void OnLoggedOut() { }
        void OnLogginFailed() { }
        void OnLogoutFailed() { }
        void OnAccessTokenRefreshed(string token) { }
    }

    protected override string Network => "Google";
    protected override string KeyId => "GoogleUserId";
    protected override string KeyName => "GoogleName";
    protected override string Code => "Go";

    public bool IsSigninAvailable() => IsAvailable;
    public bool IsLoggedIn() => Account is not null;
    public string GetCachedId() => CachedId;
    public string GetCachedName() => CachedName is { Length: > 0 } name ? name : PlayerProgressService.PlayerName;
    /// <summary>True when it has asked.</summary>
    public bool StartValidateID() => StartValidate();

    protected override void Tell(AccountNews news) => observers.Tell(o =>
    {
        switch (news)
        {
            case AccountNews.Init: o.OnInit(""); break;
            case AccountNews.LoggedIn: o.OnLoggedIn(""); break;
            case AccountNews.LoggedOut: o.OnLoggedOut(); break;
            case AccountNews.LoginFailed: o.OnLogginFailed(); break;
            case AccountNews.LogoutFailed: o.OnLogoutFailed(); break;
        }
    });
}
