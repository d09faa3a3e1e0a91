/*
 * Counts each settled kick of an endless mode twice: in the run in progress (innStats) and in the
 * lifetime totals by third of the goal. KickResult is the way in: it notes the score, lets
 * CountInRun update both records, then has CountLongRuns compare the old and new score with the
 * Thresholds. A miss goes to DoOut, which may mark the run as over. Striker and keeper share this
 * code and differ by bStriking, which selects achievement and event names.
 */
namespace DuridaRuvir;

/// <summary>
/// Statistics of the four endless modes. A point is a goal for the striker and a save for the keeper, an attempt a kick taken or faced;
/// both are counted by the third of the goal that the kick went to.
/// </summary>
public abstract class GMStatsPenaltyStrSavBase : GMHSStatsBase
{
    /// <summary>
    /// Stored under these names for the keeper too, whose keeps and saves land in the kick and goal
    /// keys. The order must match the GoalRegion values used as indexes.
    /// </summary>
    private static readonly string[] KeysAttempts = ["totalKicksLeft", "totalKicksCenter", "totalKicksRight"];
    private static readonly string[] KeysPoints = ["totalGoalsLeft", "totalGoalsCenter", "totalGoalsRight"];
    // The runs of 25, 50 and 100 without a miss, and what the counters of long runs are called.
    private static readonly string?[] PerfectRuns = ["Perfect25", "Perfect50", "Perfect100", null, null, null, null];
    /// <summary>
    /// Both tables run parallel to Thresholds, so index 2 belongs to 100. A null means that nothing
    /// is reported for that length.
    /// </summary>
    private static readonly string?[] LongRuns = [null, null, "centurion", "doublecentury", "tirpplecentury", null, null];

    private readonly bool bStriking;
    private readonly int[] totalPoints = new int[3], totalAttempts = new int[3];

    /// <summary>
    /// The role is read from the type of the run. innStats is null until this assignment, so the
    /// base constructor must not touch it.
    /// </summary>
    protected GMStatsPenaltyStrSavBase(Mode mode, InnStatsHS run) : base(mode)
    {
        bStriking = run is InnStatsPenaltyStrike;
        innStats = run;
    }

    public override int GetTotalStat1() => totalPoints.Sum();
    public override int GetTotalStat2() => totalAttempts.Sum();
    public override int GetCurrStatLeft() => innStats.Left;
    public override int GetCurrStatCenter() => innStats.Center;
    public override int GetCurrStatRight() => innStats.Right;
    public int TotalPoints(GoalRegion gr) => totalPoints[(int)gr];
    public int TotalAttempts(GoalRegion gr) => totalAttempts[(int)gr];

    public void KickResult(in SettledKick kick)
    {
        // Taken before counting, as CountLongRuns needs the score on both sides of the kick.
        int before = GetCurrStat1();
        CountInRun(kick);
        APMysteryBoxManager.Inst?.KickResult(kick);
        if (kick.Success) CountLongRuns(before, GetCurrStat1());
    }

    private void CountInRun(in SettledKick kick)
    {
        var gr = kick.Region;
        bool known = gr is GoalRegion.Left or GoalRegion.Center or GoalRegion.Right;
        // The attempt is added before success is looked at, so a miss counts as well. A kick with
        // an unknown region counts in the run but not in the lifetime totals.
        innStats.Stat2Add(1);
        if (known) totalAttempts[(int)gr]++;
        else Log.Error("Unknown GoalRegion: " + gr);
        Reached("Persistence", GetTotalStat2());
        if (!kick.Success)
        {
            DoOut();
            return;
        }
        innStats.Stat1Add(1);
        TellOfChance(kick);
        if (!known) return;
        innStats.OnPointIn(gr);
        // Incremented first, so the achievement receives the total including this point.
        ReachedIn(gr, bStriking, ++totalPoints[(int)gr]);
        Reached(bStriking ? "GoldenBoot" : "GoldenGlove", GetTotalStat1());
    }

    private void CountLongRuns(int before, int now)
    {
        // Relies on Thresholds ascending. Going from 24 to 25, the 25 is counted and the loop
        // stops at 50. A later point, 25 to 26, skips 25 because it was passed before, so a run
        // counts once per threshold. Points of a head start are already in the old score and earn
        // nothing here.
        for (int i = 0; i < Thresholds.Length && Thresholds[i] <= now; i++)
        {
            if (Thresholds[i] <= before) continue;
            runsThatReached[i]++;
            if (LongRuns[i] is { } key) Reached(key, runsThatReached[i]);
            // Perfect means as many attempts as points: 50 points in 50 attempts qualify, 50 in 51
            // do not.
            if (PerfectRuns[i] is { } perfect && GetCurrStat2() == Thresholds[i]) Again(perfect);
        }
    }

    /// <summary>A failed attempt ends the run, unless the mode forgives it this early.</summary>
    private void DoOut()
    {
        // Without a controller, or when it cannot show the save-me offer, the miss leaves no out
        // and the run stays open.
        if (Globals.currGMController?.CanShowSaveMe() != true) return;
        // Comes before the event so that the logged outs include this one.
        innStats.OnOut();
        var (points, tries, allPoints, allTries) =
            bStriking ? ("mgoals", "mkicks", "truns", "tballs") : ("msaves", "mkeeps", "tsaves", "tkeeps");
        UtilExt.GA_LogEvent("Out", default,
            $"{points}:{GetCurrStat1()}, {tries}:{GetCurrStat2()}, mouts:{innStats.Outs}"
            + $", mcurrouts:{innStats.CurrOuts}, topSc:{GetTopScore()}"
            + $", curWkTopSc:{LeaderboardsService.Get()?.GetWeeklyHighScore(gm) ?? 0}, {allPoints}:{GetTotalStat1()}"
            + $", {allTries}:{GetTotalStat2()}, gptm:{TimerService.GetTotalUpdateTimeAllSessions():0.##}, gm:{gm}",
            evCode: "OuHS");
        RateMeService.Get()?.OnEngagementEvent("HSOut");
        SoundList.StopSoundGoodStrikeCheer(0);
    }

    public override void Keep(Ledger l)
    {
        base.Keep(l);
        for (int i = 0; i < 3; i++) l.Keep(KeysAttempts[i], ref totalAttempts[i]);
        for (int i = 0; i < 3; i++) l.Keep(KeysPoints[i], ref totalPoints[i]);
        // The run gets its own node in the ledger, apart from the lifetime totals.
        innStats.Keep(l["innStats"]);
    }
}
