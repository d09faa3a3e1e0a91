namespace DuridaRuvir;


/// <summary>
/// Owner of the one document that holds everything the player has achieved and owns. Every stateful part registers as an
/// <see cref="Observer"/>: it reads its own node after a load and writes it before a save.
/// </summary>
public sealed partial class PlayerProgressService : Component
{
    public interface Observer
    {
        /// <summary>Once, after the first load.</summary>
        void OnInitialized(Json json) { }
        void OnSyncStarted(string triggeredBy) { }
        void OnSyncSuccessful() { }
        void OnSyncFailed() { }
        /// <summary>A document was loaded: read your node.</summary>
        void OnJsonUpdatedFromDataset(Json json) { }
        /// <summary>The document is about to be saved: write your node.</summary>
        void OnJsonWillBeSavedToDataset(Json json) { }
    }

    public static PlayerProgressService? m_Instance;
    public static bool m_Initialized;
    public static string playerName = "";

    private readonly List<Observer> observers = [];
    private Json json = Json.NewObject();

    public bool bCloudSyncInProgress, bSyncConflictDetected;

    public static void Initialize(string identityPoolId, string awsAnalyticsID) { }
    public static PlayerProgressService? Get() => m_Instance;
    public static bool IsInitialized() => m_Initialized;
    /// <summary>The live document; null before the service exists.</summary>
    public static Json? GetProgressJson() => m_Instance?.json;

    public void AddObserver(Observer o)
    {
        if (!observers.Contains(o)) observers.Add(o);
    }

    public void RemoveObserver(Observer o) => observers.Remove(o);

    /// <summary>With the check on, at most once in 120 frames.</summary>
    public void Save(bool bLastSaveFrameCheckON = true) { }
    public void SaveDelayed(float delaySecs = 0.65f) { }
    public void SaveToDataset() => Save();
    public void SetLastSaveFrameToNow() { }
    public void OnJsonUpdatedFromDataset() { }
    public void ProgressFromString(string strProgress) { }
    public void SaveProgressToFile(string path = "") { }
    public void LoadProgressFromFile(string path = "") { }
    public void ClearAll() { }
    public void ClearProgressIndicesAndCommodities() { }

    public static bool bFullLogging;
    public static bool IsFullLogging() => bFullLogging;
    public static string PlayerName => playerName;
}
