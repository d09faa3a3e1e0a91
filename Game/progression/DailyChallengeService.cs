namespace DuridaRuvir;

/// <summary>Challenges of the day.</summary>
public sealed partial class DailyChallengeService
{
    public static void KickResult(bool bGoal, GoalRegion gr, bool bPlayerStriking) { }
}
