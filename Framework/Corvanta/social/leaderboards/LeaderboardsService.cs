namespace DuridaRuvir;

/// <summary>
/// The leaderboards, by game mode. Without a server nothing is sent and no list comes back; the player's own best scores are kept and
/// wait.
/// </summary>
public sealed partial class LeaderboardsService
    : Service<LeaderboardsService, LeaderboardsService.Observer>, PlayerProgressService.Observer
{
    /// <summary>A list is one of comma-separated score lines.</summary>
    public interface Observer
    {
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

    public static bool bEnabled = true, bSetupDefaultLB = true;
    public static string gameID = "";

    private readonly Dictionary<GameMode, GMLeaderboard> gmLBMap = [];

    protected override bool Start()
    {
        bEnabled = AppSettingsService.GetBoolVal("LeaderboardsService.Enabled", true, false);
        if (bSetupDefaultLB) AddGameModeLeaderboard(GameMode.None, false);
        return true;
    }

    public static bool IsFetchingOrSubmittingInProgress() => PlayerProgressService.bNotAuthorized;
    public bool IsEnabled() => bEnabled;

    public void AddGameModeLeaderboard(GameMode gm, bool bHasWeeklyLB) => gmLBMap[gm] = new GMLeaderboard(gm, bHasWeeklyLB);

    private GMLeaderboard? BoardOf(GameMode gm) => gmLBMap.GetValueOrDefault(gm);

    // ---- the player's own scores

    /// <summary>Keeps the score until a server takes it. True when something was sent.</summary>
    public bool SubmitHighScore(GameMode gm, int highScore, int headStart, string highScoreTransactions, string fbID,
        string fbName, bool force)
    {
        BoardOf(gm)?.Offer(highScore, headStart, highScoreTransactions);
        return false;
    }

    /// <summary>The larger of what was sent and what waits to be sent.</summary>
    public int GetHighScore(GameMode gm) => BoardOf(gm)?.GetHighScore() ?? 0;
    public int GetHighScoreHeadStart(GameMode gm) => BoardOf(gm)?.GetHighScoreHeadStart() ?? 0;
    public int GetWeeklyHighScore(GameMode gm) => BoardOf(gm)?.GetWeeklyHighScore() ?? 0;
    public int GetWeeklyHighScoreHeadStart(GameMode gm) => BoardOf(gm)?.GetWeeklyHighScoreHeadStart() ?? 0;
    public bool IsScorePendingSubmit(GameMode gm) => BoardOf(gm)?.IsScorePendingSubmit() ?? false;

    public void ClearSubmittedScores()
    {
        foreach (var b in gmLBMap.Values) b.ClearSubmittedScores();
    }

    /// <summary>Forgets the waiting scores too.</summary>
    public void Clear()
    {
        foreach (var b in gmLBMap.Values) b.Clear();
    }

    void PlayerProgressService.Observer.Keep(Ledger l)
    {
        foreach (var (gm, board) in gmLBMap) board.Keep(l[gm.ToString()]);
    }

    // ---- what only a server knows

    public bool IsUsingWeeklyLeaderboard() => false;
    public bool IsUsingWeeklyLeaderboard(GameMode gm) => false;
    public bool IsTableDefinitionLoaded() => false;
    public eLBFetchResult FetchTopScoresGlobal(GameMode gm, bool bForceRefetch) => eLBFetchResult.FailedToInitiate;
    public eLBFetchResult FetchTopScoresCurrWeek(GameMode gm, bool bForceRefetch) => eLBFetchResult.FailedToInitiate;
    public eLBFetchResult FetchTopScoresPrevWeek(GameMode gm, bool bForceRefetch) => eLBFetchResult.FailedToInitiate;
    public eLBFetchResult FetchTopScoresCountry(GameMode gm, bool bForceRefetch) => eLBFetchResult.FailedToInitiate;
    public eLBFetchResult FetchFriendScores(GameMode gm, bool bForceRefetch) => eLBFetchResult.FailedToInitiate;
    public eLBFetchResult FetchPrivateLBScores(GameMode gm, bool bForceRefetch) => eLBFetchResult.FailedToInitiate;
    public IReadOnlyList<string>? GetFriendsScore(GameMode gm) => null;
    public IReadOnlyList<string>? GetFriendsWeeklyScore(GameMode gm) => null;
    public IReadOnlyList<string>? GetWeeklyTopScores(GameMode gm) => null;
    public IReadOnlyDictionary<string, string>? GetFBIDToWeeklyScoreMap(GameMode gm) => null;
    public IReadOnlyDictionary<string, string>? GetPrivateLBIDToWeeklyScoreMap(GameMode gm) => null;
    public bool FriendScoresAlreadyFetched(GameMode gm) => true;
    public bool PrivateLBScoresAlreadyFetched(GameMode gm) => true;
    public bool WeeklyScoresAlreadyFetched(GameMode gm) => true;
    public void SubmitCachedHighScore(bool force) { }
    public void ReFetchTopScoresCountry() { }

    /// <summary>Where nothing was ever sent there is nothing to clear; the answer comes later, as from a server.</summary>
    public void ClearSubmittedScoresFromServer(Action? callbackSuccess, Action<string>? callbackFail)
    {
        if (callbackSuccess is not null) MainThread.Post(callbackSuccess);
    }

    /// <summary>The progress service passes on focus changes and the end of the program, so that scores go out before the save.</summary>
    public void OnFocus(bool focus) { }
    public void OnQuit() { }
}
