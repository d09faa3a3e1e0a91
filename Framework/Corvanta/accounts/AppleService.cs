/*
 * Answers each question about this sign-in with a constant no or an empty text, keeping no state
 * and telling its observers nothing.
 */
namespace DuridaRuvir;

/// <summary>The slot for a third sign-in. It is not offered here, and says so.</summary>
public sealed class AppleService : Service<AppleService, AppleService.Observer>
{
    /// <summary>
    /// Empty default bodies let an observer implement only the calls it needs.
    /// </summary>
    public interface Observer
    {
        void OnInit(string token) { }
        void OnLoggedIn(string token) { }
        void OnLoggedOut() { }
        void OnLogginFailed() { }
        void OnLogoutFailed() { }
        void OnAccessTokenRefreshed(string token) { }
    }

    /// <summary>
    /// Hides the inherited member, so callers naming this type get true without waiting for a
    /// start.
    /// </summary>
    public static new bool IsInitialized() => true;

    public bool IsSigninAvailable() => false;
    public bool IsLoggedIn() => false;
    public bool IsLoggedInWithValidToken() => false;
    public bool IsTokenRefreshing() => false;
    public bool WasSignedIn() => false;
    /// <summary>
    /// False means that no sign-in began, so no answer follows.
    /// </summary>
    public bool Login() => false;
    public void StartValidateID() { }
    public string GetCachedId() => "";
    public string GetCachedName() => "";
    public string GetToken() => "";
}
