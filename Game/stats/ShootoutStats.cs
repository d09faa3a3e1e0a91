namespace DuridaRuvir;

/// <summary>What one side did in a shoot-out.</summary>
public sealed class TeamShootoutStats : KickTallies
{
    /// <summary>1 for a goal, 0 for none, in the order of its kicks.</summary>
    public readonly List<int> goals = new(8);

    public int Goals => goals.Sum();

    public void Keep(Ledger l) => KeepTallies(l);
}

/// <summary>
/// The score of a shoot-out. Team A kicks first, then they take turns; it ends as soon as one side cannot catch up any more.
/// </summary>
public sealed class ShootoutStats(int kicksASide)
{
    public readonly TeamShootoutStats teamShootoutStatsA = new(), teamShootoutStatsB = new();
    private bool bDidStart;

    private List<int> A => teamShootoutStatsA.goals;
    private List<int> B => teamShootoutStatsB.goals;

    public void Start() => bDidStart = true;
    public bool DidStart() => bDidStart;
    public List<int> GetGoalsA() => A;
    public List<int> GetGoalsB() => B;

    public bool IsTeamAStriking() => A.Count <= B.Count;
    private (TeamShootoutStats Striker, TeamShootoutStats Keeper) Sides(bool teamAStrikes) =>
        teamAStrikes ? (teamShootoutStatsA, teamShootoutStatsB) : (teamShootoutStatsB, teamShootoutStatsA);

    /// <summary>Percent; all but done in the sudden death.</summary>
    public float GetPercentCompletion() => B.Count < kicksASide ? (A.Count + B.Count) * 50f / kicksASide : 99;

    public void KickResult(bool bGoal, GoalRegion gr)
    {
        var (striker, keeper) = Sides(IsTeamAStriking());
        striker.goals.Add(bGoal ? 1 : 0);
        striker.CountKick(bGoal, gr);
        keeper.CountKeep(bGoal, gr);
    }

    /// <summary>Takes back the last kick.</summary>
    public void UndoKick(UndoData u)
    {
        var (striker, keeper) = Sides(u.bTeamAStriking);
        if (striker.goals.Count == 0) return;
        striker.goals.RemoveAt(striker.goals.Count - 1);
        striker.CountKick(u.bGoal, u.gr, -1);
        keeper.CountKeep(u.bGoal, u.gr, -1);
    }

    // ---- the end

    public bool IsGameOver() => IsGameOver(A.Count, teamShootoutStatsA.Goals, B.Count, teamShootoutStatsB.Goals);

    /// <summary>Whether it is over once the coming kick has ended so.</summary>
    private bool IsGameOverAfter(int goal) => IsTeamAStriking()
        ? IsGameOver(A.Count + 1, teamShootoutStatsA.Goals + goal, B.Count, teamShootoutStatsB.Goals)
        : IsGameOver(A.Count, teamShootoutStatsA.Goals, B.Count + 1, teamShootoutStatsB.Goals + goal);

    /// <summary>The coming kick can be the last.</summary>
    public bool CanEndNow() => !IsGameOver() && (IsGameOverAfter(1) || IsGameOverAfter(0));

    private bool IsGameOver(int kicksA, int goalsA, int kicksB, int goalsB)
    {
        if (kicksA > kicksASide) return kicksA == kicksB && goalsA != goalsB;
        return goalsA > goalsB ? kicksASide - kicksB < goalsA - goalsB : goalsB > goalsA && kicksASide - kicksA < goalsB - goalsA;
    }

    // ---- keeping

    /// <summary>Out of the document between two matches, and back with the next: its place need not be made anew.</summary>
    private readonly Json kept = Json.NewObject();

    public void Clear() => Keep(Ledger.Empty, "");

    public void Keep(Ledger l, string key)
    {
        if (!l.Reads && !bDidStart)
        {
            l.Node.Remove(key);
            return;
        }
        if (!l.Reads && !l.Node.Has(key)) l.Node[key] = kept;
        l = l[key];
        l.Keep("bDidStart", ref bDidStart);
        l.Keep("goalsA", A);
        l.Keep("goalsB", B);
        teamShootoutStatsA.Keep(l["TeamA"]);
        teamShootoutStatsB.Keep(l["TeamB"]);
    }
}
