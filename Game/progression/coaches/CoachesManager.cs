namespace DuridaRuvir;

/// <summary>The coaches who carry out upgrades. None is hired.</summary>
public sealed partial class CoachesManager
{
    public static CoachesManager? m_Instance { get; private set; }
    public static CoachesManager? Get() => m_Instance;
    public static void Initialize(bool bMinOneCoach) => m_Instance ??= new CoachesManager();

    public void UpdateAppSettings(Json jn) { }
    /// <summary>Hired and free.</summary>
    public int TotalCoachesAvailable() => 0;
}
