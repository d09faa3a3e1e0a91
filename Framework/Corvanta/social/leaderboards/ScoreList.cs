/*
 * Describes the groups of players whose scores can be asked for, and keeps the last answer for one
 * of them. A Kind joins the route, the event names and the observer calls of a request, so that
 * code handling requests needs no case for each group. A list starts unfetched; Take stores an
 * answer with its time, and Forget returns it to that state and raises Version. The lines stay
 * plain texts here, in the form that ScoreLine.Read parses.
 */
namespace DuridaRuvir;

/// <summary>The scores of a group of players in one mode, as the server last told them.</summary>
public sealed class ScoreList
{
    /// <summary>Which players, over which time, and who hears of it.</summary>
    /// <param name="Codes">Of its events: start, success and failure.</param>
    public sealed record Kind(string Route, string Event, string[] Codes, Action<LeaderboardsService.Observer, GameMode,
        IReadOnlyList<string>> Succeeded, Action<LeaderboardsService.Observer, GameMode> Failed)
    {
        /// <summary>The list of certain players only.</summary>
        public Func<GMLeaderboard, IReadOnlyList<string>>? Ids { get; init; }
        /// <summary>The same players in this week: asked for right afterwards.</summary>
        public Kind? Weekly { get; init; }
        /// <summary>
        /// Set on the kinds whose route is "current" or "previous", and left false on those with
        /// "all" or "country".
        /// </summary>
        public bool OfWeek { get; init; }
        /// <summary>
        /// Null on the two kinds that serve as Weekly of another, so a caller must allow for that.
        /// The analytics calls belong to the all-time kind that leads to them.
        /// </summary>
        public Action? Started { get; init; }
        public Action<bool>? Ended { get; init; }
    }

    /// <summary>
    /// Ids holds the method and not its result, so the friends are looked up at each call. Without
    /// the service, or without a cached list, the result is empty and not null.
    /// </summary>
    private static IReadOnlyList<string> Friends(GMLeaderboard _) => FacebookService.Get()?.GetCachedFriendIDs() ?? [];
    private static IReadOnlyList<string> Private(GMLeaderboard board) => board.GetPrivateLBParticipantIDs();

    /// <summary>
    /// Static fields are set in the order in which they are written. FriendsWeekly and
    /// PrivateLBWeekly must therefore stand before FriendsAllTime and PrivateLB: moved below them,
    /// they would still be null when Weekly copies them, and no weekly list would follow.
    /// </summary>
    public static readonly Kind
        Global = new("all", "FetchTopScores", ["GTSB", "GTSS", "GTSF"],
            static (o, gm, lines) => o.OnFetchTopScoresGlobalSucceded(gm, lines), static (o, gm) => o.OnFetchTopScoresGlobalFailed(gm))
        {
            Started = AnalyticsService.FetchGlobalLeaderboardStarted, Ended = AnalyticsService.FetchGlobalLeaderboardCompleted,
        },
        CurrWeek = new("current", "FetchCurrWeekTopScores", ["CWSB", "CWSS", "CWSF"],
            static (o, gm, lines) => o.OnFetchCurrWeekTopScoresSucceded(gm, lines),
            static (o, gm) => o.OnFetchCurrWeekTopScoresFailed(gm))
        {
            OfWeek = true,
            Started = AnalyticsService.FetchCurrWeekLeaderboardStarted, Ended = AnalyticsService.FetchCurrWeekLeaderboardCompleted,
        },
        PrevWeek = new("previous", "FetchPrevWeekTopScores", ["PWSB", "PWSS", "PWSF"],
            static (o, gm, lines) => o.OnFetchPrevWeekTopScoresSucceded(gm, lines),
            static (o, gm) => o.OnFetchPrevWeekTopScoresFailed(gm))
        {
            OfWeek = true,
            Started = AnalyticsService.FetchPrevWeekLeaderboardStarted, Ended = AnalyticsService.FetchPrevWeekLeaderboardCompleted,
        },
        Country = new("country", "FetchCountryTopScores", ["", "CTSS", ""],
            static (o, gm, lines) => o.OnFetchCountryTopScoresSucceded(gm, lines),
            static (o, gm) => o.OnFetchCountryTopScoresFailed(gm))
        {
            Started = AnalyticsService.FetchCountryLeaderboardStarted, Ended = AnalyticsService.FetchCountryLeaderboardCompleted,
        },
        FriendsWeekly = new("current", "FetchFriendWeeklyScores", ["FWSB", "FWSS", "FWSF"],
            static (o, gm, lines) => o.OnFetchTopScoresSocialWeeklySucceded(gm, lines),
            static (o, gm) => o.OnFetchTopScoresSocialWeeklyFailed(gm))
        { Ids = Friends, OfWeek = true },
        FriendsAllTime = new("all", "FetchFriendScores", ["FGSB", "FTSS", "FTSF"],
            static (o, gm, lines) => o.OnFetchTopScoresSocialSucceded(gm, lines), static (o, gm) => o.OnFetchTopScoresSocialFailed(gm))
        {
            Ids = Friends, Weekly = FriendsWeekly,
            Started = AnalyticsService.FetchSocialLeaderboardStarted, Ended = AnalyticsService.FetchSocialLeaderboardCompleted,
        },
        PrivateLBWeekly = new("current", "FetchPrivateLBWeeklyScores", ["FWPB", "FWPS", "FWPF"],
            static (o, gm, lines) => o.OnFetchTopScoresPrivateLBWeeklySucceded(gm, lines),
            static (o, gm) => o.OnFetchTopScoresPrivateLBWeeklyFailed(gm))
        { Ids = Private, OfWeek = true },
        PrivateLB = new("all", "FetchPrivateLBScores", ["FGPB", "FTPS", "FTPF"],
            static (o, gm, lines) => o.OnFetchTopScoresPrivateLBSucceded(gm, lines),
            static (o, gm) => o.OnFetchTopScoresPrivateLBFailed(gm))
        {
            Ids = Private, Weekly = PrivateLBWeekly,
            Started = AnalyticsService.FetchSocialLeaderboardStarted, Ended = AnalyticsService.FetchSocialLeaderboardCompleted,
        };

    /// <summary>
    /// Empty before the first answer, but also after an answer without players; IsFetched tells the
    /// two apart.
    /// </summary>
    public IReadOnlyList<string> Lines { get; private set; } = [];
    /// <summary>
    /// Rests on the time and not on the lines: after Take with no lines, Lines.Count is 0 and this
    /// is still true.
    /// </summary>
    public bool IsFetched => At is not null;
    /// <summary>When the server told it.</summary>
    public DateTime? At { get; private set; }
    /// <summary>Goes up whenever what was asked for is no longer wanted.</summary>
    public int Version { get; private set; }

    /// <summary>
    /// Replaces the lines as a whole and keeps the very list it is given, so the caller must not
    /// change that list afterwards. Version stays as it is and is not checked here.
    /// </summary>
    public void Take(IReadOnlyList<string> lines, DateTime now) => (Lines, At) = (lines, now);
    /// <summary>
    /// A request begun at Version 4 can see on its return that 5 stands here, and that its answer
    /// is out of date. The comparison is up to whoever calls Take.
    /// </summary>
    public void Forget() => (Lines, At, Version) = ([], null, Version + 1);
}
