/*
 * Shows how the player's goals are spread over the left, centre and right of the goal. Build lays
 * out a plain StatsGoal, three ShotBeams that meet at the ball, and a set of words over each
 * third. Open starts the count-up of StatsPage, which calls UpdateUI with a growing Part until the
 * figures are whole. A beam's width is measured against the fullest third, while the percentages
 * are of all goals.
 */
namespace DuridaRuvir;

/// <summary>Three beams from the spot into the goal, each as wide as its share of all goals.</summary>
public sealed class ShotWheel : StatsPage
{
    private const float GoalWidth = 810, GoalHeight = 250, Post = 16, SpotX = 835, SpotY = 640, GoalX = 430, GoalY = 108,
        Third = (GoalWidth - 2 * Post) / 3;

    private static readonly string[] Names = ["Left", "Centre", "Right"];

    private Label lblRuns = null!;
    private readonly Label[] lblSec = new Label[3], lblPercent = new Label[3];
    private readonly ShotBeam[] beams = new ShotBeam[3];

    public static ShotWheel Build(Node at) => at.Add("Wheel").Add<ShotWheel>(w =>
    {
        var n = w.Node;
        n.Heading("Goals", 20).At(40, 172);
        w.lblRuns = n.Group("All").Number("", 150).At(40, 204);
        (w.lblRuns.Overflow, w.lblRuns.Width) = (Overflow.Shrink, 330);
        n.Text("statsAllModes", 19, width: 330).At(40, 372);

        StatsGoal.Build(n, GoalWidth, GoalHeight).At(GoalX, GoalY);
        for (int i = 0; i < 3; i++)
        {
            // From is counted from the beam's own left edge, so it may lie outside the box. The
            // left beam has x = 446 and From = 389, though it is only about 259 wide; the right
            // one has about -130. All three therefore start at SpotX.
            float x = GoalX + Post + i * Third;
            w.beams[i] = n.Add("Beam").Add<ShotBeam>(b =>
                (b.Pivot, b.Width, b.Height, b.ClickThrough, b.Color, b.From) = (Pivot.TopLeft, Third, SpotY - GoalY - Post, true,
                    Palette.Blue, SpotX - x)).At(x, GoalY + Post);
        }
        for (int i = 0; i < 3; i++)
        {
            // Count and Share are groups of their own because SetLabel hides a label's parent at
            // zero; the name of the third stays.
            var words = n.Group("Words").At(GoalX + Post + i * Third, GoalY + 62);
            w.lblSec[i] = words.Group("Count").Number("", 54, Palette.Chalk).Aligned(TextAlign.Center, Third - 24).At(12, 0);
            words.Heading(Names[i], 20, Palette.Chalk).Aligned(TextAlign.Center, Third).At(0, 64);
            w.lblPercent[i] = words.Group("Share").Text("", 18, color: Palette.Chalk).Aligned(TextAlign.Center, Third).At(0, 94);
        }
        n.Fill(60, 60, Palette.Ink, 30).At(SpotX - 30, SpotY - 42);
        n.Icon("ball", 72, Palette.Chalk).At(SpotX - 36, SpotY - 48);
    });

    public void Open() => Open(true);

    protected override void UpdateUI()
    {
        var s = StatsService.Get()!;
        // The enum's order must match Names, and it may have three values at most, since each one
        // indexes the label and beam arrays.
        int[] goals = [.. Enum.GetValues<GoalRegion>().Select(s.GetTotalGoals)];
        // With goals of 10, 20 and 5, the beams end at shares of 0.5, 1 and 0.25. The floor of 1
        // avoids dividing by zero when there are no goals.
        int all = goals.Sum(), most = Math.Max(1, goals.Max());
        SetLabel(lblRuns, all);
        for (int i = 0; i < goals.Length; i++)
        {
            SetLabel(lblSec[i], goals[i]);
            SetLabel(lblPercent[i], Percent(goals[i], all), "%");
            // The widest one fills its third of the goal.
            beams[i].Share = (float)goals[i] / most * Part;
        }
    }
}
