namespace DuridaRuvir;


/// <summary>The player's stamina: every kick costs some, and it comes back by itself, one unit at a time, up to a capacity.</summary>
public sealed partial class EnergyService : Component
{
    public interface Observer
    {
        void OnInitialized() { }
        /// <summary>The balance may have changed; read it with <see cref="GetBalance"/>.</summary>
        void OnBalanceUpdated() { }
    }

    public const string commodityKey = "Energy", keyStrEnergy = "Energy";

    public static EnergyService? m_Instance;
    public static bool m_Initialized;
    private readonly List<Observer> observers = [];
    public int energyCapacity = 1;
    public int secsPerEnergyRegeneration = 60;
    public bool bAppSettingsEnergyEnabled = true;

    public static void Initialize() { }
    public static EnergyService? Get() => m_Instance;
    public static bool IsEnabled_cached() => m_Instance?.bAppSettingsEnergyEnabled ?? true;

    public bool IsEnabled() => bAppSettingsEnergyEnabled;
    public int GetBalance() => 0;
    public int GetCapacity() => energyCapacity;
    public int GetSecsPerEnergyRegeneration() => secsPerEnergyRegeneration;
    public float GetBalanceSlider() => 0;
    public int GetSecsLeftToAutoFill() => 0;
    public void AddEnergy(int amount, string src, bool bOverFill = false) { }
    public void AddEnergyWorthSecs(int secs, string src, bool bOverFill = false) { }
    public void ConsumeEnergy(int amount, string src) { }
    public void RegenerationSetActive(bool bActive) { }
    public void Clear() { }

    public void AddObserver(Observer o)
    {
        if (!observers.Contains(o)) observers.Add(o);
    }

    public void RemoveObserver(Observer o) => observers.Remove(o);
}
