namespace DuridaRuvir;

/// <summary>What the player does as the keeper.</summary>
public abstract class GMStatsPenaltySave : GMStatsPenaltyStrSavBase
{
    public readonly InnStatsPenaltySave innStatsPS;

    protected GMStatsPenaltySave(string asKey, GameMode gm) : base(asKey, gm, new InnStatsPenaltySave()) => innStatsPS = (InnStatsPenaltySave)innStats;

    public int GetTotalSaves() => GetTotalStat1();
    public int GetTotalKeeps() => GetTotalStat2();
    public int GetTotalLeftSaves() => TotalPoints(GoalRegion.Left);
    public int GetTotalCenterSaves() => TotalPoints(GoalRegion.Center);
    public int GetTotalRightSaves() => TotalPoints(GoalRegion.Right);
    public int GetTotalLeftKeeps() => TotalAttempts(GoalRegion.Left);
    public int GetTotalCenterKeeps() => TotalAttempts(GoalRegion.Center);
    public int GetTotalRightKeeps() => TotalAttempts(GoalRegion.Right);
}
