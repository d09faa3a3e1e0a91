namespace DuridaRuvir;

/// <summary>Challenges of the day, by mode. There are none.</summary>
public sealed partial class DailyChallengeService : Service<DailyChallengeService, DailyChallengeService.Observer>
{
    public interface Observer
    {
        void OnActiveChallengesRefreshed() { }
    }

    public void AddGameModeChallenges(GameMode gm) { }
    public static void KickResult(bool bGoal, GoalRegion gr, bool bPlayerStriking) { }

    public bool AllActiveChallengesCompleted(GameMode gm, out float percent)
    {
        percent = 0;
        return false;
    }

    /// <summary>Coins of completed challenges that wait for the player.</summary>
    public int GetCoinsPendingCollection(GameMode gm) => 0;
    /// <summary>Until the next challenges.</summary>
    public int GetSecsLeft() => 0;
}
