/*
 * Lays out the page shared by the striking and saving modes: top score, medals, a column of
 * figures and a goal in thirds. Open takes the stats, names the rows for long runs and starts the
 * count-up. UpdateUI then runs on each step and hides rows whose figure is zero. PlaceRows runs
 * once after opening and spreads the rows that are left over the column.
 */
namespace DuridaRuvir;

/// <summary>The figures of a mode in which a run goes on until a kick fails.</summary>
public abstract class UIStatsPenaltyRun : StatsPage
{
    private const float Left = 330, Right = 810, Foot = 676, HighestRow = 52;

    private static readonly string[] Thirds = ["Left", "Centre", "Right"];

    private string from = "";
    private UIStatsMedals medals = null!;
    private Label lblTopScore = null!, lblShotPercentage = null!, lblGames = null!, lblAverage = null!;
    private readonly List<Label> lblLongRuns = [];
    /// <summary>
    /// From top to bottom: games, average, then one for each threshold.
    /// </summary>
    private readonly List<Node> rows = [];
    private StatsHead goalsHead = null!;
    private StatsGoal goal = null!;
    private GMStatsPenaltyStrSavBase stats = null!;

    /// <param name="from">What a point is: "of {0} scored".</param>
    public static T Build<T>(Node at, string from) where T : UIStatsPenaltyRun, new() => at.Add(typeof(T).Name).Add<T>(p =>
    {
        var n = p.Node;
        p.from = from;
        var top = n.Group("Top score").At(40, 172);
        top.Heading("statsTop", 20);
        p.lblTopScore = top.Number("", 150).At(0, 32);
        (p.lblTopScore.Overflow, p.lblTopScore.Width) = (Overflow.Shrink, Left);
        p.medals = UIStatsMedals.Build(n).At(40, 384);
        p.lblGames = Row("statsRuns");
        p.lblAverage = Row("statsAverage");
        // Their words stay empty here; Open writes them with the threshold in it.
        p.lblLongRuns.AddRange(GMHSStatsBase.Thresholds.Select(_ => Row("")));

        p.goalsHead = StatsHead.Build(n, Right - 250, 72).At(430, 208);
        p.lblShotPercentage = n.Group("Percent").At(1240, 172).Number("", 72).Aligned(TextAlign.Right);
        p.goal = StatsGoal.Build(n, Right, 384, Thirds).At(430, 276);

        Label Row(string name)
        {
            var row = n.Group("Row");
            p.rows.Add(row);
            var words = row.Text(name, 19, Face.SemiBold);
            (words.Overflow, words.Width) = (Overflow.Shrink, Left - 130);
            row.Line(Left, 2, Palette.Blue.WithAlpha(0.6f));
            return row.Number("", 30).Aligned(TextAlign.Right);
        }
    });

    public bool Open(GMStatsPenaltyStrSavBase of)
    {
        stats = of;
        for (int i = 0; i < lblLongRuns.Count; i++)
            lblLongRuns[i].Node.Parent!.Child(0).Need<Label>()
                .Raw(Util.FormatUI(Loc("statsRunsTo"), CurrencyBar.Written(GMHSStatsBase.Thresholds[i])));
        // Words first: how many rows there are says how high each may be.
        bool played = Open(of.GetTotalStat2() + of.GetTotalGames() + of.GetTopScore() > 0);
        // Has to follow Open, whose UpdateUI switches the rows on or off. Once is enough: SetLabel
        // goes by the whole figure, so no row comes or goes while counting.
        if (played) PlaceRows();
        return played;
    }

    protected override void UpdateUI()
    {
        var s = stats;
        SetLabel(lblTopScore, s.GetTopScore());
        int points = s.GetTotalStat1(), all = s.GetTotalStat2();
        goalsHead.Show(points, from, all, Part);
        SetLabel(lblShotPercentage, Percent(points, all), "%");
        // The region is cast from the index, so its values 0 to 2 must follow the order of Thirds.
        for (int i = 0; i < Thirds.Length; i++) goal.Show(i, s.TotalPoints((GoalRegion)i), s.TotalAttempts((GoalRegion)i), Part);
        SetLabel(lblGames, s.GetTotalGames());
        // The cast keeps the fraction: 45 points in 6 games give 7.5. No games give 0, which hides
        // the row.
        SetLabel(lblAverage, s.GetTotalGames() > 0 ? (float)points / s.GetTotalGames() : 0);
        for (int i = 0; i < lblLongRuns.Count; i++) SetLabel(lblLongRuns[i], s.GetTotalRunsTo(i));
    }

    /// <summary>A player who went far has many rows: they move together.</summary>
    private void PlaceRows()
    {
        bool any = medals.UpdateUI(stats.GetTotalWeeklyGoldMedals(), stats.GetTotalWeeklySilverMedals(),
            stats.GetTotalWeeklyBronzeMedals());
        float y = any ? 434 : 374;
        int shown = rows.Count(static r => r.ActiveSelf);
        // Seven rows under medals get (676 - 434) / 7, about 34.6 each; three would get more than
        // 52 and are held to that. The 1 guards against dividing by zero.
        float high = Math.Min(HighestRow, (Foot - y) / Math.Max(1, shown));
        foreach (var row in rows)
        {
            if (!row.ActiveSelf) continue;
            row.At(40, y);
            var (words, line, figure) = (row.Child(0), row.Child(1), row.Child(2));
            (words.Need<Label>().Size, figure.Need<Label>().Size) = high >= 44 ? (19, 30) : (high >= 30 ? 19 : 17, 22);
            words.At(0, (high - 26) / 2);
            figure.At(Left, (high - figure.Need<Label>().Size) / 2 - 1);
            line.At(0, high - 2);
            // The count runs down to zero at the last visible row, which gets no line below it.
            line.SetActive(--shown > 0);
            y += high;
        }
    }
}
