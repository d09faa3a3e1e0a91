namespace DuridaRuvir;

/// <summary>
/// The player's best in one list. What the server has travels with the progress; a better run waits for it in the preferences of this
/// machine, with the time that it counts for.
/// </summary>
public sealed class BestScore
{
    /// <summary>The lists that a score goes to.</summary>
    /// <param name="Route">Its name for the server.</param>
    /// <param name="Keys">One each for score, head start, history and time.</param>
    /// <param name="Codes">Of its events, without the last letter.</param>
    /// <param name="NotCleared">Told when the server would not forget the score.</param>
    public sealed record List(string Route, string Keys, string Event, string Codes, string NotCleared,
        Action<LeaderboardsService.Observer, GameMode> Succeeded, Action<LeaderboardsService.Observer, GameMode> Failed);

    public static readonly List
        AllTime = new("all", " 7#-", "SubmitScore", "SGS", "FClrHS",
            static (o, gm) => o.OnSubmitTopScoreSucceeded(gm), static (o, gm) => o.OnSubmitTopScoreFailed(gm)),
        Week = new("current", ")8*+", "SubmitWeeklyScore", "SWS", "FClrWS",
            static (o, gm) => o.OnSubmitWeeklyScoreSucceeded(gm), static (o, gm) => o.OnSubmitWeeklyScoreFailed(gm)),
        Country = new("country", ".9/,", "SubmitCountryScore", "SCS", "FClrCS",
            static (o, gm) => o.OnSubmitCountryScoreSucceeded(gm), static (o, gm) => o.OnSubmitCountryScoreFailed(gm));

    /// <summary>A score that clears the player's line. Nobody is sent there for a single goal.</summary>
    public const int Cleared = 1;

    public readonly List In;
    public int Submitted, SubmittedHeadStart;

    private readonly GameMode gameMode;
    private readonly Func<string> now;
    private ScoredRun waiting;
    private string waitingSince;

    /// <param name="now">The time that a run counts for, as a text: another one means that it is over.</param>
    public BestScore(GameMode gameMode, List list, Func<string> now)
    {
        (this.gameMode, In, this.now) = (gameMode, list, now);
        waiting = new(Prefs.GetInt(Key(0)), Prefs.GetInt(Key(1)), Prefs.GetText(Key(2)));
        waitingSince = Prefs.GetText(Key(3), LeaderboardsService.NoVersion);
    }

    private string Key(int i) => $"{In.Keys[i]}_{(int)gameMode}";

    /// <summary>A run that the server does not know yet.</summary>
    public ScoredRun Waiting => waiting.Score > Submitted && waitingSince == now() ? waiting : ScoredRun.None;
    public int Score => Math.Max(Submitted, Waiting.Score);
    public int HeadStart => Waiting is { Score: > 0 } w ? w.HeadStart : SubmittedHeadStart;
    /// <summary>Without a history it is only the player's own: the server has refused it.</summary>
    public bool IsForServer => Waiting is { Score: > Cleared, Trans.Length: > 0 };

    public bool Offer(ScoredRun run)
    {
        if (run.Score <= Score) return false;
        Wait(run);
        return true;
    }

    private void Wait(ScoredRun run)
    {
        (waiting, waitingSince) = (run, now());
        Prefs.SetInt(Key(0), run.Score);
        Prefs.SetInt(Key(1), run.HeadStart);
        Prefs.SetText(Key(2), run.Trans);
        Prefs.SetText(Key(3), waitingSince);
        Prefs.FlushLater();
    }

    public void OnClockSet(string before)
    {
        if (waiting.Score > 0 && waitingSince == before) Wait(waiting);
    }

    /// <summary>The server has this score. What waited is forgotten once the progress with it is on the disk.</summary>
    public void Sent(int score, int headStart)
    {
        (Submitted, SubmittedHeadStart) = (score, headStart);
        PlayerProgressService.SaveNow();
        PlayerProgressService.OnceSaved(() => { if (waiting.Score > 0 && waiting.Score <= Submitted) Wait(ScoredRun.None); });
    }

    public void Refused(ScoredRun run)
    {
        if (waiting == run) Wait(run with { Trans = "" });
    }

    /// <summary>What the server has is no longer certain: the best waits to be sent again.</summary>
    public void Recall()
    {
        if (Waiting.Score == 0 && Submitted > 0) Wait(new(Submitted, SubmittedHeadStart, Util.ToString(Submitted)));
        Submitted = SubmittedHeadStart = 0;
    }

    public void Forget()
    {
        Submitted = SubmittedHeadStart = 0;
        if (waiting != ScoredRun.None) Wait(ScoredRun.None);
    }
}
