/*
 * Sums up all modes on one page, with a goal for kicks taken and another for kicks faced. Build
 * makes both halves with the same helper, each a StatsHead over a StatsGoal in a group of its own.
 * Open decides from the totals whether there is anything to show, and UpdateUI then fills and
 * places the halves on each step of the count-up.
 */
namespace DuridaRuvir;

/// <summary>All modes together: what the player scored, and what he saved.</summary>
public sealed class StatsTotal : StatsPage
{
    private const float Width = 588, Left = 40, Right = 652;

    private StatsHead goalsHead = null!, savesHead = null!;
    private StatsGoal goals = null!, saves = null!;
    private Node struck = null!, kept = null!;
    private Button btnWagonWheel = null!;

    public static StatsTotal Build(Node at, string wheel) => at.Add("Total").Add<StatsTotal>(t =>
    {
        (t.goalsHead, t.goals) = Goal(t.struck = t.Node.Group("Struck"));
        (t.savesHead, t.saves) = Goal(t.kept = t.Node.Group("Kept"));
        t.btnWagonWheel = t.Node.Side("statsWheel", "gaps", wheel).At(Left, 628);

        static (StatsHead, StatsGoal) Goal(Node at) =>
            (StatsHead.Build(at, Width, 72).At(0, 208), StatsGoal.Build(at, Width, 340).At(0, 264));
    });

    /// <summary>
    /// Without a stats service this returns false and leaves the node untouched; UIStats has
    /// switched it off before.
    /// </summary>
    public bool Open() => StatsService.Get() is { } s && Open(s.GetTotalKicks() + s.GetTotalKeeps() > 0);

    public override void LeaveButtonsOut() => btnWagonWheel.Node.SetActive(false);

    protected override void UpdateUI()
    {
        var s = StatsService.Get()!;
        var (g, k, v, f) = (s.GetTotalGoals(), s.GetTotalKicks(), s.GetTotalSaves(), s.GetTotalKeeps());
        goalsHead.Show(g, "statsGoalsFrom", k, Part);
        savesHead.Show(v, "statsSavesFrom", f, Part);
        goals.Show(0, g, k, Part);
        saves.Show(0, v, f, Part);
        btnWagonWheel.Node.SetActive(g > 0);
        // A goal in which nothing happened yet is not shown; the other one has the middle.
        struck.SetActive(k > 0);
        kept.SetActive(f > 0);
        // Alone, a half moves to (40 + 652) / 2 = 346; together they stand at 40 and 652.
        struck.At(f > 0 ? Left : (Left + Right) / 2, 0);
        kept.At(k > 0 ? Right : (Left + Right) / 2, 0);
    }
}
