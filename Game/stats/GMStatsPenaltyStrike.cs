namespace DuridaRuvir;

/// <summary>What the player does as the striker.</summary>
public abstract class GMStatsPenaltyStrike : GMStatsPenaltyStrSavBase
{
    public readonly InnStatsPenaltyStrike innStatsPS;

    protected GMStatsPenaltyStrike(string asKey, GameMode gm) : base(asKey, gm, new InnStatsPenaltyStrike()) => innStatsPS = (InnStatsPenaltyStrike)innStats;

    public int GetTotalGoals() => GetTotalStat1();
    public int GetTotalKicks() => GetTotalStat2();
    public int GetTotalLeftGoals() => TotalPoints(GoalRegion.Left);
    public int GetTotalCenterGoals() => TotalPoints(GoalRegion.Center);
    public int GetTotalRightGoals() => TotalPoints(GoalRegion.Right);
    public int GetTotalLeftKicks() => TotalAttempts(GoalRegion.Left);
    public int GetTotalCenterKicks() => TotalAttempts(GoalRegion.Center);
    public int GetTotalRightKicks() => TotalAttempts(GoalRegion.Right);
}
