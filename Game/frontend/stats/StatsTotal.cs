namespace DuridaRuvir;

/// <summary>All modes together: what the player scored, and what he saved.</summary>
public sealed class StatsTotal : StatsPage
{
    private const float Width = 588;

    private StatsHead goalsHead = null!, savesHead = null!;
    private StatsGoal goals = null!, saves = null!;
    private Button btnWagonWheel = null!;

    public static StatsTotal Build(Node at, string wheel) => at.Add("Total").Add<StatsTotal>(t =>
    {
        (t.goalsHead, t.goals) = Goal(40);
        (t.savesHead, t.saves) = Goal(652);
        t.btnWagonWheel = t.Node.Side("statsWheel", "gaps", wheel).At(40, 628);

        (StatsHead, StatsGoal) Goal(float x) =>
            (StatsHead.Build(t.Node, Width, 72).At(x, 208), StatsGoal.Build(t.Node, Width, 340).At(x, 264));
    });

    public bool Open() => StatsService.Get() is { } s && Open(s.GetTotalKicks() + s.GetTotalKeeps() > 0);

    protected override void UpdateUI()
    {
        var s = StatsService.Get()!;
        var (g, k, v, f) = (s.GetTotalGoals(), s.GetTotalKicks(), s.GetTotalSaves(), s.GetTotalKeeps());
        goalsHead.Show(g, "statsGoalsFrom", k, Part);
        savesHead.Show(v, "statsSavesFrom", f, Part);
        goals.Show(0, g, k, Part);
        saves.Show(0, v, f, Part);
        btnWagonWheel.Node.SetActive(g > 0);
    }
}
