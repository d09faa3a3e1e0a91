namespace DuridaRuvir;


/// <summary>All upgrade tracks: builds them from the settings, runs their clocks, keeps them in the progress document, and prices waiting time and missing coins in diamonds.</summary>
public sealed partial class UpgradesService : Component
{
    public interface Observer
    {
        void OnInitialized() { }
        void OnLoadedFromPlayerProgress() { }
        void OnUpgradeStarted(Upgradable u) { }
        void OnUpgradeCompleted(Upgradable u) { }
    }

    public static UpgradesService? m_Instance;
    public static bool m_Initialized;
    private readonly List<Observer> observers = [];
    public bool bAdsTogglePurchased;

    public static void Initialize() { }
    public static UpgradesService? Get() => m_Instance;

    public void AddObserver(Observer o)
    {
        if (!observers.Contains(o)) observers.Add(o);
    }

    public void RemoveObserver(Observer o) => observers.Remove(o);

    /// <summary>Null, after an error in the log, when there is no track of that key.</summary>
    public Upgradable? GetUpradable(string key) => null;
    public bool HasUpradable(string key) => false;
    public IEnumerable<Upgradable> GetUpgradablesEnumerable() => [];
    public Upgradable? GetCurrentlyUpgradingUpradable() => null;
    public int TotalUpgradesAvailable(eUpgradableType type) => 0;
    public int TotalUpgradesAvailable() => 0;
    public int TotalUpgradesAvailableForStart(IReadOnlyCollection<eUpgradableType>? typesToIgnore, bool bWithoutSpendingHC) => 0;
    public int GetHighestUpgradableLevel(eUpgradableType type) => 0;
    public bool IsAnyPowerupUnlocked() => false;
    public void Clear() { }

    /// <summary>What that much waiting and that many coins cost in diamonds.</summary>
    public int ConvetResourcesToDiamonds(int seconds, int secondsMax, int coins) => 0;
    public float SecsToDiamonds() => 0.003f;
    public float GetUpgradablePurchaseCostScale() => 1;

    public bool IsAdsTogglePurchased() => bAdsTogglePurchased;
    public int GetAdsTogglePurchaseCost() => 900;
    public bool PurchaseAdsToggle() => false;
    public bool WasAdsTooglePurchasedUsingHC() => bAdsTogglePurchased;
    public void ClearAdsTooglePurchasedUsingHCFlag() => bAdsTogglePurchased = false;
}
