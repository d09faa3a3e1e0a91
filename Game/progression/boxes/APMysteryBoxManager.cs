namespace DuridaRuvir;

/// <summary>The mystery boxes, which fill with goals and saves. There are none.</summary>
public sealed partial class APMysteryBoxManager
{
    public static APMysteryBoxManager Inst { get; } = new();
    public void UpdateAppSettings(Json jn) { }
    public bool IsFeatureEnabled() => false;
    public void KickResult(int nGoals, int nSaves, int nAttempts, bool bPlayerStriking) { }
}
