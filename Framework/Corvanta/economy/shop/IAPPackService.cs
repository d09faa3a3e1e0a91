namespace DuridaRuvir;

/// <summary>The catalogue of packs and what a completed purchase grants.</summary>
public sealed partial class IAPPackService
{
    public interface Observer
    {
        void OnIAPSuccessful(IAPPack packPurchased, IAPPack packOffered, bool userInitiated, int percentExtraHC) { }
        void OnIAPFailed(IAPPack? pack, string reason) { }
        void OnIAPDeferred(IAPPack pack, bool userInitiated) { }
        void OnIAPCancelled(IAPPack? pack) { }
        void OnIAPBillerReady() { }
    }

    public static readonly IAPPackService m_Instance = new();
    private readonly ObserverList<Observer> observers = new();
    private bool m_Initialized;

    public static IAPPackService Get() => m_Instance;
    public static bool IsInitialized() => m_Instance.m_Initialized;
    public void Initialize() => m_Initialized = true;

    public void AddObserver(Observer o) => observers.Add(o);
    public void RemoveObserver(Observer o) => observers.Remove(o);

    public IReadOnlyList<IAPPack> GetIAPPacks() => [];
    public IAPPack? GetIAPPackByID(string id) => null;
    public string GetFullPackID(string shortID) => "";
    public static IAPPack? GetLowestPricedPack() => null;
    /// <summary>Gives the new offer's index.</summary>
    public int ActivatePercentExtraOffer(int percentMore, int expirySecs) => 0;
    public int GetBestPercentExtraOffer() => 0;
    public IAPHCPercentMoreOffer GetPercentMoreOfferAtIndx(int index) => default;
    public static float GetIAPProceedsScale() => 0.75f;
}
