/*
 * Builds the scene shown after an over: the batting team, a bar chart of runs, the next bowler and
 * the last six balls. Layout fills the fields, and PopulateUI later writes the values through
 * them. No bars are made here; the chart only gets the functions Bar, Marks and Mark, which
 * MatchStatsManhattan.PopulateUI calls for the overs and their wickets.
 */
namespace DuridaRuvir;

public sealed partial class EndOfOverScreen
{
    private const float ChartHeight = 300, BarWidth = 34;

    private MatchStatsManhattan manhattanD6 = null!;
    private Box sAxisY = null!;
    private Label lblYAxisMax = null!, lblCountry = null!, lblBowlerType = null!, lblLast6Score = null!;
    private Sprite texFlag = null!;
    private Node transBowlerTypeIcon = null!;

    [Scene("EndOfOverScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<EndOfOverScreen>("EndOfOverScreen");
        Ground(at);
        at.Word("End of over", 72, width: 620).At(40, 32);
        var team = at.Row(18, Pivot.TopRight, "Team").At(1240, 44);
        s.lblCountry = team.Heading("", 26);
        s.texFlag = team.Flag("US", 84);

        at.Text("Runs in each over", 19, color: Palette.Fog).At(40, 134);
        s.lblYAxisMax = at.Number("", 28).Aligned(TextAlign.Right, 60).At(24, 186);
        at.Fill(1140, 4, Palette.Chalk, 2, "Ground").At(100, 200 + ChartHeight);
        s.sAxisY = at.Add("AxisY").At(98, 200 + ChartHeight).Add<Box>(static b =>
            (b.Pivot, b.Width, b.Height, b.Color) = (Pivot.BottomRight, 1, 1, Palette.Chalk));
        // The box is 1 by 1, so its scale is its size, and the chart reads scale Y as its full
        // height. If the best over brought 12 runs, the axis ends at 15, one run is 300 / 15 = 20
        // high and that bar 240.
        s.sAxisY.Node.LocalScale = new Vector3(4, ChartHeight, 1);
        s.manhattanD6 = at.Group("Chart").At(110, 200 + ChartHeight).Add<MatchStatsManhattan>(static m =>
        {
            m.grid = m.Node.Add("Bars").Add<Grid>(static g => (g.CellWidth, g.CellHeight) = (56, 0));
            (m.barTemplate, m.wicketTemplate, m.markTemplate) = (Bar, Marks, Mark);
        });

        var next = at.Row(14, Pivot.Left, "Next").At(40, 566);
        s.transBowlerTypeIcon = next.Icon("leather", 34, Palette.Sun).Node;
        s.lblBowlerType = next.Heading("", 22);
        next.Space(30);
        s.lblLast6Score = next.Number("", 28, Palette.Sun);
        var on = at.Main("Continue", null, nameof(OnBtnClose), h: 72, size: 24).At(40, 612);
        on.Content().Icon("next", 26);

        static Node Bar(Node row)
        {
            var bar = row.Add("Over");
            // Must stay the first child, since the chart sets the height on Child(0). The pivot is
            // at the foot, so the bar grows upward.
            bar.Add("Bar").Add<Box>(static b => (b.Pivot, b.Width, b.Height, b.Color) = (Pivot.BottomLeft, 1, 1, Palette.Blue))
                .Node.LocalScale = new Vector3(BarWidth, 1, 1);
            return bar;
        }

        // From the foot of the bar down, where no run is.
        static Node Marks(Node bar)
        {
            var marks = bar.Add("Wickets").At(0, 10);
            // The chart asks this node for its Grid once the marks are in.
            marks.Add<Grid>(static g => (g.CellWidth, g.CellHeight, g.PerLine) = (12, 12, 3));
            return marks;
        }

        static Node Mark(Node marks) => marks.Fill(9, 9, Palette.Flame, 4.5f, "Wicket");
    }
}
