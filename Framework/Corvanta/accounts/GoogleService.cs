namespace DuridaRuvir;

/// <summary>
/// Sign-in with a player account of the games platform. Without a platform it starts, reports that nobody is signed in, and refuses to
/// sign in.
/// </summary>
public sealed class GoogleService : Service<GoogleService, GoogleService.Observer>
{
    public interface Observer
    {
        /// <summary>Once per run, when the start-up sign-in has ended, whatever its outcome.</summary>
        void OnInit(string token) { }
        void OnLoggedIn(string token) { }
        void OnLoggedOut() { }
        void OnLogginFailed() { }
        void OnLogoutFailed() { }
        void OnAccessTokenRefreshed(string token) { }
    }



    protected override bool Start() => false;

    protected override void FirstFrame()
    {
        m_Initialized = true;
        observers.Tell(static o => o.OnInit(""));
    }

    public bool IsSigninAvailable() => false;
    public bool IsLoggedIn() => false;
    public bool IsLoggedInWithValidToken() => false;
    public bool IsTokenRefreshing() => false;
    public bool IsLogoutInProgress() => false;
    public bool WasSignedIn() => false;
    /// <summary>False: no sign-in was started.</summary>
    public bool Login() => false;
    public bool Logout() => false;
    public string GetToken() => "";
    public string GetCachedId() => "";
    public string GetCachedName() => PlayerProgressService.PlayerName;
    public void StartValidateID() { }
    public void StopValidateID() { }
    public void ForceTokenRefresh() { }
    public void RevokeToken() { }
    public void Clear() { }
}
