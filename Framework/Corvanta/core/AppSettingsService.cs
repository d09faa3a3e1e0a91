namespace DuridaRuvir;

/// <summary>
/// Owns the settings document from which nearly every tunable number is read at its point of use. Getters take a dotted key, the default
/// for a missing or unusable value, and optionally the node from which the key counts.
/// </summary>
public sealed partial class AppSettingsService : Component
{
    /// <summary>Hears of every new document in two steps.</summary>
    public interface Observer
    {
        /// <summary>Before the document becomes current: read from <paramref name="jnSettings"/>, getters without a node still answer from the old one.</summary>
        void OnAppSettingsUpdating(Json jnSettings);
        /// <summary>One update later, when it is current.</summary>
        void OnAppSettingsUpdatedNextFrame();
    }

    public static AppSettingsService m_Instance = null!;
    public static bool m_Initialized;
    public static string filePathBase = "", appSettingsABNv = "", cachedMetaTime = "";

    private readonly List<Observer> observers = [];
    private volatile Json? jn;

    public static void Initialize()
    {
        if (m_Initialized) return;
        m_Initialized = true;
        var node = new Node("AppSettingsService");
        m_Instance = node.Add<AppSettingsService>();
        m_Instance.jn = Json.Parse(Resources.Text("Text/AppSettings"));
        Scenes.Persist(node);
    }

    public static AppSettingsService? Get() => m_Instance;
    public static void SetBaseFilePath(string path) => filePathBase = path;
    public static bool IsInitialized() => m_Initialized;
    public static string GetCachedMetaTime() => cachedMetaTime;
    public static string GetCurrAbnVariant() => appSettingsABNv;
    public static string GetAppSettingsABNv() => appSettingsABNv;
    public static int GetAbnVariant(string id, int totalVariants, int samplePercent) => -1;
    public static bool IsUsingCompression() => true;

    public void AddObserver(Observer o)
    {
        if (!observers.Contains(o)) observers.Add(o);
    }

    public void RemoveObserver(Observer o) => observers.Remove(o);
    public Json? GetJson() => jn;
    public bool IsDownloading() => false;
    public Routine WaitIfDownloading(float timeoutSecs) => default;
    public void Reload() { }
    public void ClearCache() { }
    public void LoadFromFile(string filePath) { }
    public bool ApplyNewAppSettings(string strJsonAppSettings, string src) => false;
    public void Pull_Immediate() { }
    public void Deinitialize() => m_Initialized = false;
}
