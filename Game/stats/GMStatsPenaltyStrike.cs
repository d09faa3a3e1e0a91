/*
 * Presents the shared point and attempt counters as goals and kicks, in total and by third of the
 * goal; the counting is done in the base class. Saves and keeps stay at the zero that GMStatsBase
 * returns.
 */
namespace DuridaRuvir;

/// <summary>What the player does as the striker.</summary>
public sealed class GMStatsPenaltyStrike : GMStatsPenaltyStrSavBase
{
    public readonly InnStatsPenaltyStrike innStatsPS;

    /// <summary>
    /// innStatsPS is a typed view of the very object in innStats, so both show the same run, also
    /// after a reset.
    /// </summary>
    public GMStatsPenaltyStrike(Mode mode) : base(mode, new InnStatsPenaltyStrike()) => innStatsPS = (InnStatsPenaltyStrike)innStats;

    public override int GetTotalGoals() => GetTotalStat1();
    public override int GetTotalGoals(GoalRegion gr) => TotalPoints(gr);
    public override int GetTotalKicks() => GetTotalStat2();
    public int GetTotalLeftGoals() => TotalPoints(GoalRegion.Left);
    public int GetTotalCenterGoals() => TotalPoints(GoalRegion.Center);
    public int GetTotalRightGoals() => TotalPoints(GoalRegion.Right);
    public int GetTotalLeftKicks() => TotalAttempts(GoalRegion.Left);
    public int GetTotalCenterKicks() => TotalAttempts(GoalRegion.Center);
    public int GetTotalRightKicks() => TotalAttempts(GoalRegion.Right);
}
