/*
 * Presents the shared point and attempt counters as saves and keeps; the counting itself is done
 * in the base class. Goals and kicks stay at the zero that GMStatsBase returns.
 */
namespace DuridaRuvir;

/// <summary>What the player does as the keeper.</summary>
public sealed class GMStatsPenaltySave : GMStatsPenaltyStrSavBase
{
    public readonly InnStatsPenaltySave innStatsPS;

    /// <summary>
    /// The typed field and innStats are the same object. This holds because a run is reset in place
    /// and not replaced.
    /// </summary>
    public GMStatsPenaltySave(Mode mode) : base(mode, new InnStatsPenaltySave()) => innStatsPS = (InnStatsPenaltySave)innStats;

    public override int GetTotalSaves() => GetTotalStat1();
    public override int GetTotalKeeps() => GetTotalStat2();
    public int GetTotalLeftSaves() => TotalPoints(GoalRegion.Left);
    public int GetTotalCenterSaves() => TotalPoints(GoalRegion.Center);
    public int GetTotalRightSaves() => TotalPoints(GoalRegion.Right);
    public int GetTotalLeftKeeps() => TotalAttempts(GoalRegion.Left);
    public int GetTotalCenterKeeps() => TotalAttempts(GoalRegion.Center);
    public int GetTotalRightKeeps() => TotalAttempts(GoalRegion.Right);
}
