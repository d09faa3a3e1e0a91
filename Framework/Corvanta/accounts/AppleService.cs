namespace DuridaRuvir;

/// <summary>The slot for a third sign-in. It is not offered here, and says so.</summary>
public sealed class AppleService : Component
{
    public interface Observer
    {
        void OnInit(string token) { }
        void OnLoggedIn(string token) { }
        void OnLoggedOut() { }
        void OnLogginFailed() { }
        void OnLogoutFailed() { }
        void OnAccessTokenRefreshed(string token) { }
    }

    public static AppleService? m_Instance;

    public static void Initialize()
    {
        if (m_Instance is not null) return;
        Scenes.Persistent.Add("AppleService", n => m_Instance = n.Add<AppleService>());
    }

    public static AppleService? Get() => m_Instance;
    public static bool IsInitialized() => true;

    public void AddObserver(Observer o) { }
    public void RemoveObserver(Observer o) { }
    public bool IsSigninAvailable() => false;
    public bool IsLoggedIn() => false;
    public bool IsLoggedInWithValidToken() => false;
    public bool IsTokenRefreshing() => false;
    public bool WasSignedIn() => false;
    public bool Login() => false;
    public void StartValidateID() { }
    public string GetCachedId() => "";
    public string GetCachedName() => "";
    public string GetToken() => "";

    protected override void WhenDestroyed() => m_Instance = null;
}
