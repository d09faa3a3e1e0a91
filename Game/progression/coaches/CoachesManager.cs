namespace DuridaRuvir;

/// <summary>The coaches who carry out upgrades. None is hired.</summary>
public sealed partial class CoachesManager : Service<CoachesManager, Service.Nobody>
{
    public void UpdateAppSettings(Json jn) { }
    /// <summary>Hired and free.</summary>
    public int TotalCoachesAvailable() => 0;
}
