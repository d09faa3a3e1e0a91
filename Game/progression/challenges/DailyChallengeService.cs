namespace DuridaRuvir;

/// <summary>Challenges of the day, by mode. There are none.</summary>
public sealed partial class DailyChallengeService
{
    public interface Observer
    {
        void OnActiveChallengesRefreshed() { }
    }

    public static DailyChallengeService? m_Instance { get; private set; }
    public static DailyChallengeService? Get() => m_Instance;
    public static void Initialize() => m_Instance ??= new DailyChallengeService();

    private readonly ObserverList<Observer> observers = new();
    public void AddObserver(Observer o) => observers.Add(o);
    public void RemoveObserver(Observer o) => observers.Remove(o);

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
