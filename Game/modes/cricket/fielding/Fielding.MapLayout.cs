/*
 * Builds the nodes of the map that the rest of Fielding moves and shows. LayOut has to run once,
 * after wallCircle_R is set, because sizes and places are fixed from it here; a second call would
 * add a second set of marks to tpUIFielders.
 */
namespace DuridaRuvir;

public sealed partial class Fielding
{
    private float MapRadius => wallCircle_R * SCALE_WLD_TO_MAP;
    private static readonly Color Grass = Color.Rgb(0x2E7D4F), Strip = Color.Rgb(0xC9A86A);

    /// <param name="at">The corner of the canvas.</param>
    public void LayOut(Node at)
    {
        // Subtracting the radius keeps the right edge at 1240 for a map of any size.
        pnlFieldSettings = at.Corner(Pivot.TopRight).Group("FieldSetting").At(1240 - MapRadius, 100 + MapRadius).Add<Panel>();
        var map = pnlFieldSettings.Node;
        Dot(map, "Ground", 2 * MapRadius + 6, Palette.Plate);
        Dot(map, "Grass", 2 * MapRadius, Grass);
        goFielders = map.Group("Fielders");
        LayMap(true);
        goFielders.Add("Strip").Add<Box>(static b => (b.Pivot, b.Width, b.Height, b.Color) = (Pivot.Bottom, 4, 17, Strip));
        // The order matters: a mark's index is also the man's index in the layout.
        foreach (var name in (ReadOnlySpan<string>)["B", "K", "F1", "F2", "F3", "F4", "F5", "F6", "F7"])
        {
            var mark = Dot(goFielders, name, 7, name == "B" ? Palette.Sun : Palette.Chalk);
            tpUIFielders.Add(mark.Add<TweenPosition>(static t => t.OnGameTime = true));
        }
        goBowler = tpUIFielders[0].Node;
        // With size 1, the scale set in UpdateBowlerAndBallPosition is the ball's width on the
        // map.
        goBall = Dot(goFielders, "Ball", 1, Palette.Red);

        goBtnPrev = map.Previous(nameof(OnBtnFieldPrev), 36).At(-MapRadius, -MapRadius - 8).Node;
        goBtnNext = map.Square("next", nameof(OnBtnFieldNext), 36).At(MapRadius - 36, -MapRadius - 8).Node;
        lblFieldNum = map.Number("", 34).Aligned(TextAlign.Center, 80).At(-40, -17);

        var boost = map.Group("lblBgBoost").At(0, MapRadius + 22);
        boost.Add<Button>(b => (b.Width, b.Height, b.Message, b.SkipFocus) = (2 * MapRadius, 28, nameof(OnBtnBoosterLabelTip), true));
        var ground = boost.Add("Ground").Add<Box>(static b => (b.Height, b.Radius, b.Color) = (28, 8, Palette.Plate));
        var words = boost.Text("", 15, Face.Bold, Palette.Chalk).Raw("");
        words.Pivot = Pivot.Center;
        lblBgBoost = boost.Add<UILabelWithBG>(l => (l.lbl, l.spr, l.padding) = (words, ground, 10));

        // Button messages are names of methods in this class, so each button must point here,
        // inactive ones too.
        foreach (var button in map.GetAllBelow<Button>(includeInactive: true)) button.Target = this;
    }

    /// <summary>
    /// A corner radius of half the size turns the box into a circle.
    /// </summary>
    private static Node Dot(Node at, string name, float size, Color color) => at.Add(name, n =>
        n.Add<Box>(b => (b.Width, b.Height, b.Radius, b.Color, b.ClickThrough) = (size, size, size / 2, color, true)));
}
