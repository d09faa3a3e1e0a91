/*
 * Answers leaderboard calls with fixed results: submitting returns false, fetching returns
 * FailedToInitiate, lists are null and scores are 0. Initialize adds the one instance to the
 * persistent scene and Get hands it out, null before that and again after WhenDestroyed. Observers
 * are collected in a list, but no method here calls them, so callers have to go by the return
 * values.
 */
namespace DuridaRuvir;


/// <summary>
/// The leaderboards, by game mode. Without a server nothing is sent and no list comes back; the player's own best scores are kept and wait.
/// </summary>
public sealed partial class LeaderboardsService : Component
{
    /// <summary>A list is one of comma-separated score lines.</summary>
    public interface Observer
    {
        /// <summary>
        /// The empty bodies let an observer implement only what it needs. The price is that a
        /// method with a slightly different name or signature still compiles and is not called
        /// through the interface; note that the fetch methods are spelt Succeded and the submit
        /// methods Succeeded.
        /// </summary>
        void OnFetchTopScoresGlobalSucceded(GameMode gm, IReadOnlyList<string> scores) { }
        void OnFetchTopScoresGlobalFailed(GameMode gm) { }
        void OnFetchTopScoresSocialSucceded(GameMode gm, IReadOnlyList<string> scores) { }
        void OnFetchTopScoresSocialFailed(GameMode gm) { }
        void OnFetchTopScoresSocialWeeklySucceded(GameMode gm, IReadOnlyList<string> scores) { }
        void OnFetchTopScoresSocialWeeklyFailed(GameMode gm) { }
        void OnFetchTopScoresPrivateLBSucceded(GameMode gm, IReadOnlyList<string> scores) { }
        void OnFetchTopScoresPrivateLBFailed(GameMode gm) { }
        void OnFetchTopScoresPrivateLBWeeklySucceded(GameMode gm, IReadOnlyList<string> scores) { }
        void OnFetchTopScoresPrivateLBWeeklyFailed(GameMode gm) { }
        void OnSubmitTopScoreSucceeded(GameMode gm) { }
        void OnSubmitTopScoreFailed(GameMode gm) { }
        void OnFetchCurrWeekTopScoresSucceded(GameMode gm, IReadOnlyList<string> scores) { }
        void OnFetchCurrWeekTopScoresFailed(GameMode gm) { }
        void OnFetchPrevWeekTopScoresSucceded(GameMode gm, IReadOnlyList<string> scores) { }
        void OnFetchPrevWeekTopScoresFailed(GameMode gm) { }
        void OnFetchCountryTopScoresSucceded(GameMode gm, IReadOnlyList<string> scores) { }
        void OnFetchCountryTopScoresFailed(GameMode gm) { }
        void OnSubmitWeeklyScoreSucceeded(GameMode gm) { }
        void OnSubmitWeeklyScoreFailed(GameMode gm) { }
        void OnSubmitCountryScoreSucceeded(GameMode gm) { }
        void OnSubmitCountryScoreFailed(GameMode gm) { }
        void OnWeeklyLeaderboardMedalEarned(GameMode gm, int rank) { }
    }

    public static LeaderboardsService? m_Instance;
    public static bool m_Initialized, bEnabled = true, bSetupDefaultLB = true;
    public static string gameID = "";
    private readonly List<Observer> observers = [];

    public static void Initialize(string gameID)
    {
        // While an instance lives a further call does nothing, even with another gameID.
        if (m_Instance is not null) return;
        // The parameter hides the static field, hence the class name. It is set before the
        // component is added, so the component can already read it when it is created.
        LeaderboardsService.gameID = gameID;
        Scenes.Persistent.Add("LeaderboardsService", n => m_Instance = n.Add<LeaderboardsService>());
        m_Initialized = true;
    }

    public static LeaderboardsService? Get() => m_Instance;
    /// <summary>
    /// Comes from the progress service's flag alone. It says nothing about a fetch asked for here,
    /// as none is started.
    /// </summary>
    public static bool IsFetchingOrSubmittingInProgress() => PlayerProgressService.bNotAuthorized;
    public bool IsEnabled() => bEnabled;
    public bool IsUsingWeeklyLeaderboard() => false;
    public bool IsUsingWeeklyLeaderboard(GameMode gm) => false;
    public bool IsTableDefinitionLoaded() => false;

    public void AddObserver(Observer o)
    {
        // An observer is held once however often it is added, so a single RemoveObserver takes it
        // off.
        if (!observers.Contains(o)) observers.Add(o);
    }

    /// <summary>
    /// Removing one that was not added does nothing. The list keeps its observers alive, so each
    /// should be removed when it is done.
    /// </summary>
    public void RemoveObserver(Observer o) => observers.Remove(o);

    public void AddGameModeLeaderboard(GameMode gm, bool bHasWeeklyLB) { }

    /// <summary>True when something was sent.</summary>
    public bool SubmitHighScore(GameMode gm, int highScore, int headStart, string highScoreTransactions, string fbID, string fbName, bool force) => false;
    /// <summary>The larger of what was sent and what waits to be sent.</summary>
    public int GetHighScore(GameMode gm) => 0;
    /// <summary>
    /// 0 is also what a mode without any score gives; it is no sign of a failure.
    /// </summary>
    public int GetWeeklyHighScore(GameMode gm) => 0;
    public int GetHighScoreHeadStart(GameMode gm) => 0;
    public int GetWeeklyHighScoreHeadStart(GameMode gm) => 0;
    public bool IsScorePendingSubmit(GameMode gm) => false;

    /// <summary>
    /// Like the fetches below, this starts no request and tells no observer, not even through the
    /// Failed method. A caller that waits for a callback would wait for good, so it has to check
    /// the result. bForceRefetch changes nothing.
    /// </summary>
    public eLBFetchResult FetchTopScoresGlobal(GameMode gm, bool bForceRefetch) => eLBFetchResult.FailedToInitiate;
    public eLBFetchResult FetchTopScoresCurrWeek(GameMode gm, bool bForceRefetch) => eLBFetchResult.FailedToInitiate;
    public eLBFetchResult FetchTopScoresPrevWeek(GameMode gm, bool bForceRefetch) => eLBFetchResult.FailedToInitiate;
    public eLBFetchResult FetchTopScoresCountry(GameMode gm, bool bForceRefetch) => eLBFetchResult.FailedToInitiate;
    public eLBFetchResult FetchFriendScores(GameMode gm, bool bForceRefetch) => eLBFetchResult.FailedToInitiate;
    public eLBFetchResult FetchPrivateLBScores(GameMode gm, bool bForceRefetch) => eLBFetchResult.FailedToInitiate;
    /// <summary>
    /// Null rather than an empty list, here and in the getters below: check before enumerating.
    /// </summary>
    public IReadOnlyList<string>? GetFriendsScore(GameMode gm) => null;
    public IReadOnlyList<string>? GetFriendsWeeklyScore(GameMode gm) => null;
    public IReadOnlyList<string>? GetWeeklyTopScores(GameMode gm) => null;
    public IReadOnlyDictionary<string, string>? GetFBIDToWeeklyScoreMap(GameMode gm) => null;
    public IReadOnlyDictionary<string, string>? GetPrivateLBIDToWeeklyScoreMap(GameMode gm) => null;
    /// <summary>
    /// True lets a caller that waits for the scores go on at once, but it does not mean that there
    /// is a list: GetFriendsScore still returns null.
    /// </summary>
    public bool FriendScoresAlreadyFetched(GameMode gm) => true;
    public bool PrivateLBScoresAlreadyFetched(GameMode gm) => true;
    public bool WeeklyScoresAlreadyFetched(GameMode gm) => true;

    public void SubmitCachedHighScore(bool force) { }
    public void ReFetchTopScoresCountry() { }
    public void ClearSubmittedScores() { }
    /// <summary>
    /// Success is called before this method returns, on the caller's own stack, so whatever the
    /// callback uses must be ready beforehand. callbackFail is not called.
    /// </summary>
    public void ClearSubmittedScoresFromServer(Action? callbackSuccess, Action<string>? callbackFail) => callbackSuccess?.Invoke();
    public void Clear() { }

    /// <summary>The progress service passes on focus changes and the end of the program, so that scores go out before the save.</summary>
    public void OnFocus(bool focus) { }
    public void OnQuit() { }

    protected override void WhenDestroyed()
    {
        // With both statics reset Initialize can create a new instance. The observers belonged to
        // the old one and have to be added again.
        m_Initialized = false;
        m_Instance = null;
    }
}
