namespace DuridaRuvir;

/// <summary>The achievements of every game mode.</summary>
public sealed partial class AchievementsService : Service<AchievementsService, AchievementsService.Observer>
{
    public interface Observer
    {
        void OnAchievementTargetReached(Achievement achv) { }
        void OnAchievementRewardClaimed(Achievement achv) { }
    }

    public static bool bEnabled = true, bSetupDefaultAchvs = true;

    public void AddGameModeAchievements(GameMode gm) { }
    public void UpdateProgress(GameMode gm, string key, int progress) { }
    public void IncrementProgress(GameMode gm, string key, int incr) { }
    public void OnRewardClaimed(GameMode gm, string key) { }
    /// <summary>In display order; empty for a mode without achievements.</summary>
    public IReadOnlyDictionary<string, Achievement> GetAchievements(GameMode gm) => new Dictionary<string, Achievement>();
    public int GetTotalRewardsPendingClaim() => 0;
    public int GetTotalRewardsPendingClaim(GameMode gm) => 0;
    public GameMode GetGameModeRewardPendingClaim() => GameMode.None;
    public void Clear() { }
}
