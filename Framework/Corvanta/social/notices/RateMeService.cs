namespace DuridaRuvir;

/// <summary>Asks for a rating at a good moment. Without a store to rate in, it never asks.</summary>
public sealed partial class RateMeService : Component
{
    public static RateMeService? m_Instance;
    public static bool m_Initialized;
    public float currVersionUsageSecs;

    public static void Initialize()
    {
        if (m_Instance is not null) return;
        Scenes.Persistent.Add("RateMeService", n => m_Instance = n.Add<RateMeService>());
        m_Initialized = true;
    }

    public static RateMeService? Get() => m_Instance;
    /// <summary>Seconds of use of this version of the game.</summary>
    public static float ReadCurrVersionUsageSecs() => 0;
    public void OnEngagementEvent(string engagementKey) { }
    public bool TryShowPrompt(Node? goHideUnhide) => false;
    public bool TryShowStoreReviewPopup() => false;
}
