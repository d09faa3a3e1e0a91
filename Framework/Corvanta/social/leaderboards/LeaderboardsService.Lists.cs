/*
 * Gets the score lists of other players, keeps them in the mode's board and tells the observers.
 * The public methods differ in the kind of list they hand to Fetch, which either announces a kept
 * list on the next update or sends a request. The answer comes to OnList, and TakeList stores its
 * lines, compares the server's week with the one in use and may award a medal.
 * bFetchingScoresInProcess is set in Fetch and cleared in OnList. Some kinds have a weekly
 * companion, which TellOfList fetches once the first list is there.
 */
using System.Runtime.CompilerServices;

namespace DuridaRuvir;

// The scores of others. One request at a time: whoever asks during another is refused and may try again.
public sealed partial class LeaderboardsService
{
    private const string Attributes = "TpSc, Nm, fbID, Cn, xpL, appVer, platf, headStart, goldM, silverM, bronzeM";

    /// <summary>
    /// Names of the attributes for ScoreLine.Write: the first for lists of the best, the second for
    /// lists asked for by ID. Both are empty until OnAppSettingsUpdating fills them.
    /// </summary>
    private string[] tpScGlobalProjection = [], tpScSocialProjection = [];
    private int maxRecordsToFetchGlobal = 50, maxRecordsToFetchSocial = 50;
    private bool bLineReported;

    public int GetMaxGlobalScores() => maxRecordsToFetchGlobal;

    public eLBFetchResult FetchTopScoresGlobal(GameMode gm, bool bForceRefetch) => Fetch(gm, ScoreList.Global, bForceRefetch);
    public eLBFetchResult FetchTopScoresCurrWeek(GameMode gm, bool bForceRefetch) => Fetch(gm, ScoreList.CurrWeek, bForceRefetch);
    public eLBFetchResult FetchTopScoresPrevWeek(GameMode gm, bool bForceRefetch) => Fetch(gm, ScoreList.PrevWeek, bForceRefetch);
    public eLBFetchResult FetchTopScoresCountry(GameMode gm, bool bForceRefetch) => Fetch(gm, ScoreList.Country, bForceRefetch);
    /// <summary>The last week of the next mode in which the player may have won a medal that nobody has looked for.</summary>
    public void FetchNextPrevWeek()
    {
        // Nothing is asked while last week's results are being processed. One call begins at most
        // one request, so further modes need further calls.
        if (!PlayerProgressService.IsSocialIdValid() || IsWeeklyLeaderboardProcessingResults()) return;
        foreach (var gm in gmLBMap.Keys)
            if (IsUsingWeeklyLeaderboard(gm) && !gmLBMap[gm][ScoreList.PrevWeek].IsFetched)
            {
                Fetch(gm, ScoreList.PrevWeek, false);
                return;
            }
    }

    /// <summary>The friends' scores of the week follow by themselves.</summary>
    public eLBFetchResult FetchFriendScores(GameMode gm, bool bForceRefetch) => Fetch(gm, ScoreList.FriendsAllTime, bForceRefetch);
    /// <summary>Those whom the player has chosen; their scores of the week follow by themselves.</summary>
    public eLBFetchResult FetchPrivateLBScores(GameMode gm, bool bForceRefetch) => Fetch(gm, ScoreList.PrivateLB, bForceRefetch);

    public IReadOnlyList<string>? GetFriendsScore(GameMode gm) => BoardOf(gm)?[ScoreList.FriendsAllTime].Lines;
    public IReadOnlyList<string>? GetFriendsWeeklyScore(GameMode gm) => BoardOf(gm)?[ScoreList.FriendsWeekly].Lines;
    public IReadOnlyList<string>? GetPrivateLBScore(GameMode gm) => BoardOf(gm)?[ScoreList.PrivateLB].Lines;
    public IReadOnlyList<string>? GetWeeklyTopScores(GameMode gm) => BoardOf(gm)?[ScoreList.CurrWeek].Lines;
    /// <summary>
    /// Null for an unknown mode. Otherwise the player's own entry is there even if the list was not
    /// fetched, since WeeklyScores adds it last.
    /// </summary>
    public IReadOnlyDictionary<string, string>? GetFBIDToWeeklyScoreMap(GameMode gm) =>
        BoardOf(gm)?.WeeklyScores(ScoreList.FriendsWeekly, PlayerProgressService.GetSocialId());
    public IReadOnlyDictionary<string, string>? GetPrivateLBIDToWeeklyScoreMap(GameMode gm) =>
        BoardOf(gm)?.WeeklyScores(ScoreList.PrivateLBWeekly, PlayerProgressService.GetSocialId());
    /// <summary>
    /// An unknown mode counts as fetched, so a caller that looks here first does not begin a Fetch
    /// that could only be refused.
    /// </summary>
    public bool FriendScoresAlreadyFetched(GameMode gm) => BoardOf(gm)?[ScoreList.FriendsAllTime].IsFetched ?? true;
    public bool PrivateLBScoresAlreadyFetched(GameMode gm) => BoardOf(gm)?[ScoreList.PrivateLB].IsFetched ?? true;
    public bool WeeklyScoresAlreadyFetched(GameMode gm) => BoardOf(gm)?[ScoreList.CurrWeek].IsFetched ?? true;
    public DateTime? GetPrivateLBRefreshDT(GameMode gm) => BoardOf(gm)?[ScoreList.PrivateLB].At;

    /// <summary>Another country: its list is another too.</summary>
    public void ReFetchTopScoresCountry()
    {
        // This only forgets. The request itself is left to the next FetchTopScoresCountry.
        foreach (var board in gmLBMap.Values) board[ScoreList.Country].Forget();
    }

    public IReadOnlyList<string> GetPrivateLBParticipantIDs(GameMode gm) => BoardOf(gm)?.GetPrivateLBParticipantIDs() ?? [];
    /// <summary>
    /// Changes the IDs but not a list that is already fetched: until that one is forgotten,
    /// FetchPrivateLBScores needs bForceRefetch to ask the server again.
    /// </summary>
    public void AddPrivateLBParticipantID(string id, GameMode gm) => BoardOf(gm)?.AddPrivateLBParticipantID(id);
    public bool RemovePrivateLBParticipantID(string id, GameMode gm) => BoardOf(gm)?.RemovePrivateLBParticipantID(id) == true;
    public bool ClearPrivateLBParticipantIDs(GameMode gm) => BoardOf(gm)?.ClearPrivateLBParticipantIDs() == true;

    // ---- asking

    private eLBFetchResult Fetch(GameMode gm, ScoreList.Kind kind, bool again, [CallerMemberName] string caller = "")
    {
        // FailedToInitiate goes back to the caller alone; the observers hear nothing of it. The
        // caller's name is passed on so that the log names the public method.
        if (BoardOf(gm, caller) is not { } board) return eLBFetchResult.FailedToInitiate;
        // Must come before the list is looked at: when the week has turned, this forgets the
        // weekly lists, and without it an old one would pass for fetched below.
        UpdateWeeklyLBState();
        var list = board[kind];
        // An empty list of the best may have got its first player meanwhile.
        if (!again && list.IsFetched && (kind.Ids is not null || list.Lines.Count > 0))
        {
            // Told on the next update, so the caller has its AlreadyHasResult before the observers
            // are called, just as with a real request.
            TimerService.Get()?.ExecuteOnNextUpdate(() => TellOfList(board, kind, again));
            return eLBFetchResult.AlreadyHasResult;
        }
        if (PlayerProgressService.CheckAWSFail(null, bRequiresLogin: kind.Ids is not null)) return eLBFetchResult.FailedToInitiate;

        // Null for lists of the best. For the others the limit falls on the IDs asked for: of 70
        // friends with a limit of 50, the first 50 are sent.
        var ids = kind.Ids?.Invoke(board).Take(maxRecordsToFetchSocial).ToList();
        bFetchingScoresInProcess = true;
        // Travels with the request, so that TakeList can tell whether the list was changed while
        // the answer was on its way.
        int version = list.Version;
        if (ids is { Count: 0 })
        {
            // With nobody to ask about, an empty answer with status 200 is made here. It takes the
            // usual way through OnList, which clears the flag and tells the observers.
            var nobody = Json.NewObject();
            nobody["lines"] = Json.NewArray();
            TimerService.Get()?.ExecuteOnNextUpdate(() => OnList(board, kind, version, again, new(200, nobody)));
            return eLBFetchResult.Initiated;
        }
        kind.Started?.Invoke();
        LogRequest(kind.Event, gm, "Start", again ? "Refetch" : "", kind.Codes[0]);
        string path = $"/boards/{(int)gm}/{kind.Route}";
        Json? body = null;
        if (ids is not null)
        {
            (body, path) = (Json.NewObject(), path + "/of");
            var array = Json.NewArray();
            foreach (var id in ids) array.Add(id);
            body["ids"] = array;
        }
        else if (kind == ScoreList.Country) path += "?country=" + Uri.EscapeDataString(CountryCode);
        Online.Ask(body is null ? "GET" : "POST", path, body, answer => OnList(board, kind, version, again, answer));
        return eLBFetchResult.Initiated;
    }

    private void OnList(GMLeaderboard board, ScoreList.Kind kind, int version, bool again, OnlineAnswer answer)
    {
        // Cleared before TakeList, because that may begin the weekly companion's request, which
        // would be refused while this one still counted as running.
        bFetchingScoresInProcess = false;
        TakeList(board, kind, version, again, answer);
        // A run that ended meanwhile had to wait.
        SendNext();
    }

    private void TakeList(GMLeaderboard board, ScoreList.Kind kind, int version, bool again, OnlineAnswer answer)
    {
        var (gm, list) = (board.GetGameMode(), board[kind]);
        // An answer to a list that has changed since it was asked for is treated like a failed
        // one: nothing is stored, and the observers hear of a failure.
        bool came = answer.Ok && answer.Body["lines"].IsArray && list.Version == version;
        kind.Ended?.Invoke(came);
        if (!came)
        {
            LogRequest(kind.Event, gm, "Fail", Util.ToString(answer.Status), kind.Codes[2], kind.Event + "Fail");
            observers.Tell(o => kind.Failed(o, gm));
            return;
        }
        LogRequest(kind.Event, gm, "Success", "", kind.Codes[1]);
        list.Take(ReadLines(answer.Body["lines"], kind), Now);
        // Null when the text is no date; the medal is then reckoned from this machine's own
        // weekStart.
        var week = ReadWeek(answer.Body);
        // The clocks have parted since they were compared.
        if (week is { } server && server != weekStart) AskForWeek();
        TellOfList(board, kind, again);
        if (kind == ScoreList.PrevWeek && answer.Body["secsToProcessed"].AsInt <= 0) AwardMedal(board, (week ?? weekStart) - OneWeek);
    }

    private List<string> ReadLines(Json lines, ScoreList.Kind kind)
    {
        var read = new List<string>(lines.Count);
        foreach (var line in lines.Items)
        {
            var text = ScoreLine.Write(line, kind.Ids is null ? tpScGlobalProjection : tpScSocialProjection);
            // A line that cannot be read is left out, and only the first is reported. Scores not
            // above BestScore.Cleared, the value sent when a player's scores are taken off, are
            // left out too.
            if (ScoreLine.Read(text) is not { } score)
            {
                if (!bLineReported) UtilExt.GA_LogException("Not a line of a leaderboard: " + text);
                bLineReported = true;
            }
            else if (score.Score > BestScore.Cleared && (kind.Ids is not null || read.Count < maxRecordsToFetchGlobal)) read.Add(text);
        }
        return read;
    }

    private void TellOfList(GMLeaderboard board, ScoreList.Kind kind, bool again)
    {
        var gm = board.GetGameMode();
        // The companion is asked for with the same value of again, so a forced refetch renews
        // both. If it cannot begin, no answer will ever come, so its failure is told here.
        observers.Tell(o => kind.Succeeded(o, gm, board[kind].Lines));
        if (kind.Weekly is { } weekly && IsUsingWeeklyLeaderboard(gm) && Fetch(gm, weekly, again) == eLBFetchResult.FailedToInitiate)
            observers.Tell(o => weekly.Failed(o, gm));
    }

    private void AwardMedal(GMLeaderboard board, DateTime week)
    {
        // The week is named by its start in DateForm, whose texts sort like the times they stand
        // for; the board relies on that to reward each week once. The rank is 1 to 3, or 0 for no
        // medal.
        int rank = board.AwardPrevWeekLBMedal(Util.GetStringFromDateTime(DateForm, week), PlayerProgressService.GetSocialId());
        if (rank > 0) observers.Tell(o => o.OnWeeklyLeaderboardMedalEarned(board.GetGameMode(), rank));
        // The medal and the note that it was given are on the disk both or neither.
        PlayerProgressService.SaveNow();
    }
}
