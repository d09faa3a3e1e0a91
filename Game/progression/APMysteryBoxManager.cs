namespace DuridaRuvir;

/// <summary>The mystery boxes, which fill with goals and saves.</summary>
public sealed partial class APMysteryBoxManager
{
    public static APMysteryBoxManager Inst { get; } = new();
    public bool IsFeatureEnabled() => false;
    public void KickResult(int nGoals, int nSaves, int nAttempts, bool bPlayerStriking) { }
}
