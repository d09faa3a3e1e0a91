namespace DuridaRuvir;

/// <summary>
/// The player's best scores in one game mode: of all time, of the week and for the country. What no server has accepted waits in the
/// preferences of this machine; what one has accepted travels with the progress document.
/// </summary>
public sealed class GMLeaderboard(GameMode gameMode, bool bHasWeeklyLB)
{
    private readonly Best allTime = new(gameMode, " 7#"), week = new(gameMode, ")8*"), country = new(gameMode, ".9/");
    private string dtUtcSubmittedWeeklyScore = "";

    public GameMode GetGameMode() => gameMode;
    public bool IsUsingWeeklyLeaderboard() => bHasWeeklyLB;
    public int GetHighScore() => allTime.Score;
    public int GetHighScoreHeadStart() => allTime.HeadStart;
    public int GetWeeklyHighScore() => week.Score;
    public int GetWeeklyHighScoreHeadStart() => week.HeadStart;
    public bool IsScorePendingSubmit() => allTime.Pending > allTime.Submitted;

    /// <summary>Keeps what is better than before.</summary>
    public void Offer(int score, int headStart, string transactions)
    {
        bool better = allTime.Offer(score, headStart, transactions);
        if (bHasWeeklyLB) better |= week.Offer(score, headStart, transactions);
        better |= country.Offer(score, headStart, transactions);
        if (better) Prefs.FlushLater();
    }

    public void ClearSubmittedScores()
    {
        foreach (var b in (Best[])[allTime, week, country]) b.Submitted = b.SubmittedHeadStart = 0;
    }

    public void Clear()
    {
        ClearSubmittedScores();
        foreach (var b in (Best[])[allTime, week, country]) b.SetPending(0, 0, "");
    }

    public void Keep(Ledger l)
    {
        l.Keep("SubmittedScore", ref allTime.Submitted);
        l.Keep("SubmittedScoreHeadStart", ref allTime.SubmittedHeadStart);
        l.Keep("SubmittedWeeklyScore", ref week.Submitted);
        l.Keep("SubmittedWeeklyScoreHeadStart", ref week.SubmittedHeadStart);
        l.Keep("DTSubmittedWeeklyScore", ref dtUtcSubmittedWeeklyScore);
        l.Keep("SubmittedCountryScore", ref country.Submitted);
        if (l.Reads) DropPendingScoresThatWereBeaten();
    }

    private void DropPendingScoresThatWereBeaten()
    {
        if (allTime.Pending < allTime.Submitted) allTime.SetPending(0, 0, "0");
        if (country.Pending < country.Submitted) country.SetPending(0, 0, "0");
        if (country.Submitted == 0 && country.Pending < allTime.Submitted)
            country.SetPending(allTime.Submitted, allTime.SubmittedHeadStart, Util.ToString(allTime.Submitted));
    }

    /// <summary>
    /// One best score: what a server has, and what waits for one under three keys of the preferences (score, head start, history).
    /// </summary>
    private sealed class Best(GameMode gameMode, string keys)
    {
        public int Submitted, SubmittedHeadStart;

        private string Key(int i) => $"{keys[i]}_{(int)gameMode}";
        public int Pending => Prefs.GetInt(Key(0));
        public int Score => Math.Max(Submitted, Pending);
        public int HeadStart => Pending > Submitted ? Prefs.GetInt(Key(1)) : SubmittedHeadStart;

        public bool Offer(int score, int headStart, string transactions)
        {
            if (score <= Score) return false;
            SetPending(score, headStart, transactions);
            return true;
        }

        public void SetPending(int score, int headStart, string transactions)
        {
            Prefs.SetInt(Key(0), score);
            Prefs.SetInt(Key(1), headStart);
            Prefs.SetText(Key(2), transactions);
        }
    }
}
