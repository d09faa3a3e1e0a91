/*
 * Remembers what MatchStats needs to take back one kick: its outcome, region and side. It is
 * filled before the score changes, because the score then names the next striker.
 */
namespace DuridaRuvir;

/// <summary>The last kick, as long as it can be taken back.</summary>
public sealed class UndoData
{
    public bool bGoal, bTeamAStriking, bAvailable;
    public GoalRegion gr;

    public void KickResult(bool goal, GoalRegion region, bool teamAStriking) =>
        (bGoal, gr, bTeamAStriking, bAvailable) = (goal, region, teamAStriking, true);
    /// <summary>
    /// Only the flag falls; the old values stay until the next kick overwrites them.
    /// </summary>
    public void Clear() => bAvailable = false;

    public override string ToString() => "data:" + Util.ToCSV(bGoal ? 1 : 0, bTeamAStriking ? 1 : 0, (int)gr);

    public void Keep(Ledger l)
    {
        l.Keep("bAvailable", ref bAvailable);
        Span<int> data = [bGoal ? 1 : 0, bTeamAStriking ? 1 : 0, (int)gr];
        // The region is clamped to 0 to 2, so a stored 7 becomes 2.
        l.Keep("data", data);
        (bGoal, bTeamAStriking, gr) = (data[0] != 0, data[1] != 0, (GoalRegion)Math.Clamp(data[2], 0, 2));
    }
}
