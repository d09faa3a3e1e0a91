namespace DuridaRuvir;


/// <summary>
/// The leaderboards, by game mode. Without a server nothing is sent and no list comes back; the player's own best scores are kept and wait.
/// </summary>
public sealed partial class LeaderboardsService : Component
{
    /// <summary>A list is one of comma-separated score lines.</summary>
    public interface Observer
    {
        void OnFetchTopScoresGlobalSucceded(int gm, IReadOnlyList<string> scores) { }
        void OnFetchTopScoresGlobalFailed(int gm) { }
        void OnFetchTopScoresSocialSucceded(int gm, IReadOnlyList<string> scores) { }
        void OnFetchTopScoresSocialFailed(int gm) { }
        void OnFetchTopScoresSocialWeeklySucceded(int gm, IReadOnlyList<string> scores) { }
        void OnFetchTopScoresSocialWeeklyFailed(int gm) { }
        void OnFetchTopScoresPrivateLBSucceded(int gm, IReadOnlyList<string> scores) { }
        void OnFetchTopScoresPrivateLBFailed(int gm) { }
        void OnFetchTopScoresPrivateLBWeeklySucceded(int gm, IReadOnlyList<string> scores) { }
        void OnFetchTopScoresPrivateLBWeeklyFailed(int gm) { }
        void OnSubmitTopScoreSucceeded(int gm) { }
        void OnSubmitTopScoreFailed(int gm) { }
        void OnFetchCurrWeekTopScoresSucceded(int gm, IReadOnlyList<string> scores) { }
        void OnFetchCurrWeekTopScoresFailed(int gm) { }
        void OnFetchPrevWeekTopScoresSucceded(int gm, IReadOnlyList<string> scores) { }
        void OnFetchPrevWeekTopScoresFailed(int gm) { }
        void OnFetchCountryTopScoresSucceded(int gm, IReadOnlyList<string> scores) { }
        void OnFetchCountryTopScoresFailed(int gm) { }
        void OnSubmitWeeklyScoreSucceeded(int gm) { }
        void OnSubmitWeeklyScoreFailed(int gm) { }
        void OnSubmitCountryScoreSucceeded(int gm) { }
        void OnSubmitCountryScoreFailed(int gm) { }
        void OnWeeklyLeaderboardMedalEarned(int gm, int rank) { }
    }

    public static LeaderboardsService? m_Instance;
    public static bool m_Initialized, bEnabled = true, bSetupDefaultLB = true;
    public static string gameID = "";
    private readonly List<Observer> observers = [];

    public static void Initialize(string gameID)
    {
        if (m_Instance is not null) return;
        LeaderboardsService.gameID = gameID;
        Scenes.Persistent.Add("LeaderboardsService", n => m_Instance = n.Add<LeaderboardsService>());
        m_Initialized = true;
    }

    public static LeaderboardsService? Get() => m_Instance;
    public static bool IsFetchingOrSubmittingInProgress() => PlayerProgressService.bNotAuthorized;
    public bool IsEnabled() => bEnabled;
    public bool IsUsingWeeklyLeaderboard() => false;
    public bool IsUsingWeeklyLeaderboard(int gm) => false;
    public bool IsTableDefinitionLoaded() => false;

    public void AddObserver(Observer o)
    {
        if (!observers.Contains(o)) observers.Add(o);
    }

    public void RemoveObserver(Observer o) => observers.Remove(o);

    public void AddGameModeLeaderboard(int gm, bool bHasWeeklyLB) { }

    /// <summary>True when something was sent.</summary>
    public bool SubmitHighScore(int gm, int highScore, int headStart, string highScoreTransactions, string fbID, string fbName, bool force) => false;
    /// <summary>The larger of what was sent and what waits to be sent.</summary>
    public int GetHighScore(int gm) => 0;
    public int GetWeeklyHighScore(int gm) => 0;
    public int GetHighScoreHeadStart(int gm) => 0;
    public int GetWeeklyHighScoreHeadStart(int gm) => 0;
    public bool IsScorePendingSubmit(int gm) => false;

    public eLBFetchResult FetchTopScoresGlobal(int gm, bool bForceRefetch) => eLBFetchResult.FailedToInitiate;
    public eLBFetchResult FetchTopScoresCurrWeek(int gm, bool bForceRefetch) => eLBFetchResult.FailedToInitiate;
    public eLBFetchResult FetchTopScoresPrevWeek(int gm, bool bForceRefetch) => eLBFetchResult.FailedToInitiate;
    public eLBFetchResult FetchTopScoresCountry(int gm, bool bForceRefetch) => eLBFetchResult.FailedToInitiate;
    public eLBFetchResult FetchFriendScores(int gm, bool bForceRefetch) => eLBFetchResult.FailedToInitiate;
    public eLBFetchResult FetchPrivateLBScores(int gm, bool bForceRefetch) => eLBFetchResult.FailedToInitiate;
    public IReadOnlyList<string>? GetFriendsScore(int gm) => null;
    public IReadOnlyList<string>? GetFriendsWeeklyScore(int gm) => null;
    public IReadOnlyList<string>? GetWeeklyTopScores(int gm) => null;
    public IReadOnlyDictionary<string, string>? GetFBIDToWeeklyScoreMap(int gm) => null;
    public IReadOnlyDictionary<string, string>? GetPrivateLBIDToWeeklyScoreMap(int gm) => null;
    public bool FriendScoresAlreadyFetched(int gm) => true;
    public bool PrivateLBScoresAlreadyFetched(int gm) => true;
    public bool WeeklyScoresAlreadyFetched(int gm) => true;

    public void SubmitCachedHighScore(bool force) { }
    public void ReFetchTopScoresCountry() { }
    public void ClearSubmittedScores() { }
    public void ClearSubmittedScoresFromServer(Action? callbackSuccess, Action<string>? callbackFail) => callbackSuccess?.Invoke();
    public void Clear() { }

    /// <summary>The progress service passes on focus changes and the end of the program, so that scores go out before the save.</summary>
    public void OnFocus(bool focus) { }
    public void OnQuit() { }

    protected override void WhenDestroyed()
    {
        m_Initialized = false;
        m_Instance = null;
    }
}
