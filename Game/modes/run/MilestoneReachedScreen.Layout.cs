/*
 * Builds the milestone screen: the score with its words beside it, three counts for the thirds of
 * the goal, and the buttons to continue or rate. Labels start empty; PopulateUI fills them on each
 * Show and hides what does not apply.
 */
namespace DuridaRuvir;

public sealed partial class MilestoneReachedScreen
{
    /// <summary>Of the number and the words together, up to the edge.</summary>
    private const float RoomBeside = 1240 - ScoreLeft - ScoreGap, ScoreLeft = 194, ScoreGap = 30;

    /// <summary>
    /// Each name serves as node name and heading. The order must match the thirds array in
    /// PopulateUI, which pairs counts and labels by index.
    /// </summary>
    private static readonly string[] Thirds = ["Left", "Centre", "Right"];

    private MatchBackdrop backdrop = null!;
    private Node goRate = null!;
    private Label lblMilestoneScore = null!, lblMilTxtFab = null!, lblScore = null!;
    private readonly List<Label> lblThirds = [];

    [Scene("MilestoneReachedScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<MilestoneReachedScreen>("MilestoneReachedScreen");
        s.backdrop = MatchBackdrop.Build(scene, "net");
        // Down to the words below the numbers; the balls lie in the light.
        at.Gradient(true, (0, Palette.Ink.WithAlpha(0.90f)), (0.30f, Palette.Ink.WithAlpha(0.62f)), (0.54f, Palette.Ink.WithAlpha(0.62f)),
            (0.64f, Palette.Ink.WithAlpha(0)));
        at.ScrimBottom(0.72f, 0.26f);

        var top = at.Corner(Pivot.Center).Row(ScoreGap, name: "Score").At(ScoreLeft, 24);
        s.lblMilestoneScore = top.Number("", 188, tracking: -0.06f);
        var words = top.Column(12);
        // Only a starting width. PopulateUI sets it to RoomBeside, 1016, less the printed number:
        // one 300 wide leaves 716.
        s.lblMilTxtFab = words.Word("", 52, width: 640);
        s.lblScore = words.Text("", 22, Face.Bold);

        for (int i = 0; i < Thirds.Length; i++)
        {
            // The columns start at x 210, 500 and 790.
            var third = at.Group(Thirds[i]).At(210 + 290 * i, 268);
            s.lblThirds.Add(third.Number("", 84).Aligned(TextAlign.Center, 280));
            third.Heading(Thirds[i], 20).Aligned(TextAlign.Center, 280).At(0, 92);
        }
        at.Main("Continue", null, nameof(OnBtnClose), h: 72, size: 24).At(194, 612).Content().Icon("next", 26);
        // Its right edge keeps to the post.
        s.goRate = at.Row(0, Pivot.TopRight, "Rate").At(1086, 612);
        s.goRate.Side("RateApp", "star", nameof(OnBtnRate), h: 72);
    }
}
