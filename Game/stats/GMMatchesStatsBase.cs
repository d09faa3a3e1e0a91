/*
 * Keeps the statistics of a shoot-out mode in five TournamentStats and computes the mode's totals
 * by summing over them. Globals.subGameMode picks the current tournament, and its currMatchStats
 * is the match in progress. A settled kick enters through KickResult, which updates that match and
 * tournament, reports achievements and finally tells the observers if the match has ended. Wins
 * are also turned into a leaderboard score, submitted when a new match starts.
 */
namespace DuridaRuvir;

/// <summary>Statistics of a shoot-out mode: its five tournaments, each with a match in progress.</summary>
public abstract partial class GMMatchesStatsBase : GMStatsBase
{
    private readonly TournamentStats[] arrTourStats;

    /// <summary>
    /// Takes five consecutive SubGameMode values from PenaltyShootout03 on, so the enum order
    /// matters. Each tournament receives this object while arrTourStats is still null, so its
    /// constructor must not ask for totals or Tournaments.
    /// </summary>
    protected GMMatchesStatsBase(Mode mode) : base(mode) =>
        arrTourStats = [.. Enumerable.Range((int)SubGameMode.PenaltyShootout03, 5)
            .Select(sgm => new TournamentStats(this, (SubGameMode)sgm))];

    public Json Setting(string key) => mode.Setting(key);

    public IReadOnlyList<TournamentStats> Tournaments => arrTourStats;
    /// <summary>Null outside a shoot-out.</summary>
    public TournamentStats? GetTournamentStats(SubGameMode sgm)
    {
        foreach (var t in arrTourStats)
            if (t.sgm == sgm) return t;
        return null;
    }

    /// <summary>
    /// Looked up afresh on each call, so the answer changes with Globals.subGameMode and is null
    /// when that is none of the five.
    /// </summary>
    public TournamentStats? GetCurrTournamentStats() => GetTournamentStats(Globals.subGameMode);
    public MatchStats? GetCurrMatchStats() => GetCurrTournamentStats()?.currMatchStats;
    public bool AllTournamentsWon() => Array.TrueForAll(arrTourStats, static t => t.IsWon());

    // ---- totals

    public override int GetCurrStat1() => 0;
    public override int GetCurrStat2() => 0;
    /// <summary>
    /// Goals scored and saves made count alike: 12 goals and 5 saves give 17.
    /// </summary>
    public override int GetTotalStat1() => GetTotalGoals() + GetTotalSaves();
    public override int GetTotalStat2() => GetTotalKicks() + GetTotalKeeps();
    public override int GetTotalGoals() => Total(static t => t.GetTotalGoals());
    public override int GetTotalGoals(GoalRegion gr) => Total(t => t.GetTotalGoals(gr));
    public override int GetTotalKicks() => Total(static t => t.GetTotalKicks());
    public override int GetTotalSaves() => Total(static t => t.GetTotalSaves());
    public override int GetTotalKeeps() => Total(static t => t.GetTotalKeeps());

    private int Total(Func<TournamentStats, int> of)
    {
        int sum = 0;
        foreach (var t in arrTourStats) sum += of(t);
        return sum;
    }

    // ---- the match in progress

    public override bool IsMatchInProgress() => GetCurrMatchStats()?.IsInningsInProgress() == true;
    public override void OnMatchResume() { }

    /// <summary>
    /// The score goes out first, then the first half starts, and the save comes last so that it
    /// includes the started match. Outside a shoot-out no half is started, but the rest still runs.
    /// </summary>
    public override void OnNewMatchStart()
    {
        SubmitProgressAsScore();
        Simulator.Inst.OnMatchStart();
        GetCurrMatchStats()?.StartHalf1();
        PlayerProgressService.SaveNow();
    }

    public void KickResult(in SettledKick kick)
    {
        if (GetCurrTournamentStats() is not { } t)
        {
            UtilExt.GA_LogExceptionFormat("GMMatchesStatsBase.KickResult null tS. gm:{0}", false, gm);
            return;
        }
        // The match and the tournament are both updated before the achievements, whose progress is
        // read from totals that must already include this kick.
        t.currMatchStats.KickResult(kick.Goal, kick.Region);
        if (kick.Struck) t.CountKick(kick.Goal, kick.Region);
        else t.CountKeep(kick.Goal, kick.Region);
        TellAchievements(kick);
        APMysteryBoxManager.Inst?.KickResult(kick);
        // Asked only after the kick is counted, so observers find the final result in place.
        if (t.currMatchStats.IsEndOfMatch()) OnEndOfShootout();
    }

    private void TellAchievements(in SettledKick kick)
    {
        // Counts kicks taken and faced, good or not; everything below needs a success.
        Reached("Persistence", GetTotalStat2());
        if (!kick.Success) return;
        Reached(kick.Struck ? "GoldenBoot" : "GoldenGlove", kick.Struck ? GetTotalGoals() : GetTotalSaves());
        TellOfChance(kick);
        // The total for this third of the goal is summed over the five tournaments, not just the
        // current one.
        int there = 0;
        foreach (var t in arrTourStats) there += kick.Struck ? t.GetTotalGoals(kick.Region) : t.GetTotalSaves(kick.Region);
        ReachedIn(kick.Region, kick.Struck, there);
    }

    private void OnEndOfShootout()
    {
        foreach (var o in observers.All) o.OnEndOfShootout();
    }

    // ---- matches won, as a score: the longer the match, the more it is worth

    public void SubmitProgressAsScore()
    {
        // Only an explicit false stops the submission; a missing setting lets it through.
        if (Setting("SubmitProgressAsScore") is { IsMissing: false, AsBool: false }) return;
        // Four wins at 5 kicks a side and two at 3 give 4*5 + 2*3 = 26.
        int score = Total(static t => t.TotalWon * t.KicksASide);
        LeaderboardsService.Get()?.SubmitHighScore(gm, score, 0, Util.ToString(score), PlayerProgressService.GetSocialId(),
            PlayerProgressService.GetSocialName(true), false);
    }

    // ---- keeping

    public override void UpdateFromAppSettings(Json jn)
    {
        var data = mode.Setting("SubGameModeData", jn);
        foreach (var t in arrTourStats) t.UpdateFromAppSettings(data);
    }

    public override void Keep(Ledger l)
    {
        base.Keep(l);
        foreach (var t in arrTourStats) t.Keep(l);
    }
}
