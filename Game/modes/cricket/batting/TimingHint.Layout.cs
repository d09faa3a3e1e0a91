/*
 * Builds the timing bar, its moving mark and the verdict above it, and fills the fields that
 * TimingHint scales and moves. The mark's starting place at the left end is read by Wake, and
 * UpdateMarkerPosition mirrors it to find the right end, so the bar has to stay centred on zero.
 */
namespace DuridaRuvir;

// Above the batsman, where the ball is looked for anyway.
public sealed partial class TimingHint
{
    private const float Length = 400, High = 20;

    /// <param name="at">The corner of the canvas.</param>
    public void LayOut(Node at)
    {
        var panel = at.Corner(Pivot.Top).Group("pnlTimingHint");
        pnlTimingHint = panel.Add<Panel>();
        // The plate is 440 wide and starts at 420, which centres it on 640.
        var plate = panel.Plate(Length + 40, High + 32).At(640 - Length / 2 - 20, 150);
        var bar = plate.Group("Bar").At(Length / 2 + 20, High / 2 + 16);
        red = Zone("red", Palette.Red);
        yellow = Zone("yellow", Palette.Sun);
        green = Zone("green", Palette.Stamina);
        // Without a press it runs on: outside the plate it is not seen.
        var window = bar.Group("Window");
        window.Add<Panel>(static p => p.Clip = new Rect(-Length / 2 - 20, -40, Length + 40, 80));
        var mark = window.Group("marker");
        mark.LocalPosition = new Vector3(-Length / 2, 0, 0);
        marker = mark.Add<Box>(static b => (b.Width, b.Height, b.Radius, b.Color, b.Border, b.BorderColor) =
            (12, High + 20, 4, Palette.Chalk, 3, Palette.Ink));

        var verdict = panel.Group("Status").At(640, 92);
        lblStatus = verdict.Word("", 40).Aligned(TextAlign.Center, 500).At(-250, 0);
        (lblStatus.OutlineColor, lblStatus.OutlineWidth) = (Palette.Ink, 5);

        var tip = plate.Square("help", nameof(OnBtnTimingHintTip), High + 32, iconSize: 22).At(Length + 50, 0);
        (tip.Target, tip.SkipFocus) = (this, true);

        Widget Zone(string name, Color color)
        {
            var zone = bar.Group(name);
            // The zones hang from the right end and shrink towards it, where the perfect moment
            // lies: a scale of 0.2 covers the last 80 of 400 units.
            zone.LocalPosition = new Vector3(Length / 2, 0, 0);
            return zone.Add<Box>(b => (b.Pivot, b.Width, b.Height, b.Color) = (Pivot.Right, Length, High, color));
        }
    }
}
