namespace DuridaRuvir;

/// <summary>Decides when the special offer of the shop is open.</summary>
public sealed partial class SpecialOfferService : Component
{
    public interface Observer;

    public static SpecialOfferService? m_Instance;
    public static bool m_Initialized;
    private readonly ObserverList<Observer> observers = new();
    public string csvSpecialOfferBandsAvailed = "";
    /// <summary>The settings of the player's spending band, refreshed by <see cref="GetSpecialOfferSecsLeft"/>.</summary>
    public Json? jnPlayerBand;

    public static void Initialize()
    {
        if (m_Instance is not null) return;
        Scenes.Persistent.Add("SpecialOfferService", n => m_Instance = n.Add<SpecialOfferService>());
        m_Initialized = true;
    }

    public static SpecialOfferService? Get() => m_Instance;

    public void AddObserver(Observer o) => observers.Add(o);
    public void RemoveObserver(Observer o) => observers.Remove(o);

    public bool AlreadyAvailed() => csvSpecialOfferBandsAvailed.Length > 0;
    public static Json? GetPlayerBandJson(float iapSpent) => null;
    /// <summary>0 when no offer is open.</summary>
    public int GetSpecialOfferSecsLeft() => 0;
}
