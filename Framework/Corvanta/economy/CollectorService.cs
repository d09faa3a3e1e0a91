namespace DuridaRuvir;

/// <summary>The currency mines.</summary>
public sealed partial class CollectorService : Component
{
    public interface Observer;

    public static CollectorService? m_Instance;
    public static bool m_Initialized;
    private readonly ObserverList<Observer> observers = new();
    public bool bAppSettingsEnabled;

    public static void Initialize()
    {
        if (m_Instance is not null) return;
        Scenes.Persistent.Add("CollectorService", n => m_Instance = n.Add<CollectorService>());
    }

    public static CollectorService? Get() => m_Instance;
    public static bool IsEnabled_cached() => m_Instance?.bAppSettingsEnabled ?? false;
    public Collector? GetCollector(string name) => null;

    public void AddObserver(Observer o) => observers.Add(o);
    public void RemoveObserver(Observer o) => observers.Remove(o);
}
