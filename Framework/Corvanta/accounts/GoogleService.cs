namespace DuridaRuvir;

/// <summary>Sign-in with a player account of the games platform. Without a platform it starts, reports that nobody is signed in, and refuses to sign in.</summary>
public sealed class GoogleService : Component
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

    public static GoogleService? m_Instance;
    public static bool m_Initialized;

    private readonly ObserverList<Observer> observers = new();

    public static void Initialize()
    {
        if (m_Instance is not null) return;
        Scenes.Persistent.Add("GoogleService", n => m_Instance = n.Add<GoogleService>());
    }

    public static GoogleService? Get() => m_Instance;
    public static bool IsInitialized() => m_Initialized;

    protected override void FirstFrame()
    {
        m_Initialized = true;
        observers.Tell(static o => o.OnInit(""));
    }

    public void AddObserver(Observer o) => observers.Add(o);
    public void RemoveObserver(Observer o) => observers.Remove(o);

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

    protected override void WhenDestroyed()
    {
        m_Initialized = false;
        m_Instance = null;
    }
}
