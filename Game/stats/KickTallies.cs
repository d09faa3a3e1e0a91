namespace DuridaRuvir;

/// <summary>The kicks that one side took and those it faced as keeper, and how many of each were good, by the third of the goal.</summary>
public class KickTallies
{
    private readonly int[] kicks = new int[3], goals = new int[3], keeps = new int[3], saves = new int[3];

    public int GetTotalKicks() => kicks.Sum();
    public int GetTotalGoals() => goals.Sum();
    public int GetTotalKeeps() => keeps.Sum();
    public int GetTotalSaves() => saves.Sum();
    public int GetTotalGoals(GoalRegion gr) => goals[(int)gr];
    public int GetTotalSaves(GoalRegion gr) => saves[(int)gr];

    /// <param name="n">-1 takes one back.</param>
    public void CountKick(bool bGoal, GoalRegion gr, int n = 1) => Count(kicks, goals, bGoal, gr, n);
    public void CountKeep(bool bGoal, GoalRegion gr, int n = 1) => Count(keeps, saves, !bGoal, gr, n);

    private static void Count(int[] attempts, int[] successes, bool success, GoalRegion gr, int n)
    {
        if (gr is < GoalRegion.Left or > GoalRegion.Right) return;
        attempts[(int)gr] += n;
        if (success) successes[(int)gr] += n;
    }

    protected void KeepTallies(Ledger l)
    {
        l.Keep("tKicks", kicks);
        l.Keep("tGoals", goals);
        l.Keep("tKeeps", keeps);
        l.Keep("tSaves", saves);
    }
}
