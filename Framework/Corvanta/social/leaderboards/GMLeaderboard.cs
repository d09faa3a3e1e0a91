namespace DuridaRuvir;

/// <summary>One game mode in the lists: the player's own best scores, and what is known of others.</summary>
public sealed partial class GMLeaderboard
{
    private readonly GameMode gameMode;
    private readonly BestScore allTime, week, country;
    private DateTime dtUtcSubmittedWeeklyScore;

    /// <summary>In the order in which they are sent.</summary>
    public BestScore[] Bests { get; }

    /// <param name="version">Of the lists, in which a score counts.</param>
    /// <param name="weekNow">The same with the week.</param>
    public GMLeaderboard(GameMode gameMode, bool bHasWeeklyLB, Func<string> version, Func<string> weekNow)
    {
        (this.gameMode, GameModeName) = (gameMode, gameMode.ToString());
        (allTime, week, country) = (new(gameMode, BestScore.AllTime, version), new(gameMode, BestScore.Week, weekNow),
            new(gameMode, BestScore.Country, version));
        Bests = bHasWeeklyLB ? [allTime, week, country] : [allTime, country];
    }

    public GameMode GetGameMode() => gameMode;
    public string GameModeName { get; }
    public bool IsUsingWeeklyLeaderboard() => Bests.Contains(week);
    public int GetHighScore() => allTime.Score;
    public int GetHighScoreHeadStart() => allTime.HeadStart;
    public int GetWeeklyHighScore() => week.Score;
    public int GetWeeklyHighScoreHeadStart() => week.HeadStart;
    public bool IsScorePendingSubmit() => allTime.IsForServer;
    public bool IsAnyScorePendingSubmit() => Bests.Any(static b => b.IsForServer);

    /// <summary>Keeps what is better than before.</summary>
    public void Offer(ScoredRun run)
    {
        foreach (var b in Bests) b.Offer(run);
    }

    public void Sent(BestScore best, int score, int headStart, DateTime now)
    {
        if (best == week) dtUtcSubmittedWeeklyScore = now;
        best.Sent(score, headStart);
    }

    /// <summary>A score from before the week counts no longer.</summary>
    public void SetupWeeklyLB(DateTime dtUtcWeeklyLBStart)
    {
        if (dtUtcSubmittedWeeklyScore < dtUtcWeeklyLBStart) week.Submitted = week.SubmittedHeadStart = 0;
    }

    /// <summary>What waits for a week by a wrong clock was scored in this one.</summary>
    public void OnClockSet(string weekBefore) => week.OnClockSet(weekBefore);

    public void ClearSubmittedScores()
    {
        foreach (var b in Bests) b.Submitted = b.SubmittedHeadStart = 0;
    }

    /// <summary>The lists have begun anew, and so does the player.</summary>
    public void OnLeaderboardReset()
    {
        ClearSubmittedScores();
        Util.ClearTopScore((int)gameMode);
    }

    public void Clear()
    {
        foreach (var b in Bests) b.Forget();
        foreach (var l in lists.Values) l.Forget();
    }

    public void Keep(Ledger l)
    {
        l.Keep("SubmittedScore", ref allTime.Submitted);
        l.Keep("SubmittedScoreHeadStart", ref allTime.SubmittedHeadStart);
        l.Keep("SubmittedWeeklyScore", ref week.Submitted);
        l.Keep("SubmittedWeeklyScoreHeadStart", ref week.SubmittedHeadStart);
        DateTime? sent = dtUtcSubmittedWeeklyScore;
        l.Keep("DTSubmittedWeeklyScore", ref sent, LeaderboardsService.DateForm);
        if (l.Reads) dtUtcSubmittedWeeklyScore = sent ?? default;
        l.Keep("SubmittedCountryScore", ref country.Submitted);
        KeepOthers(l);
        // A best score from before there were countries is in that list too.
        if (l.Reads && country.Submitted == 0 && allTime.Submitted > 0)
            country.Offer(new(allTime.Submitted, allTime.SubmittedHeadStart, Util.ToString(allTime.Submitted)));
    }
}
