/*
 * Builds the meter, the close view's overlay and the player's controls out of nodes, and fills the
 * fields that the rest of the class works with. LayOut has to run before Wake, which already uses
 * the arrows, the boost buttons and the swipe area. Nothing here decides what is visible at a
 * given step: Reset and the Show methods do that later. Some sizes are also rules, since the
 * length of an arrow's sweep and the height of the red zone determine the readings taken from the
 * meter.
 */
namespace DuridaRuvir;

// The meter stands at the left, whoever bowls; the player's controls at the right, where those of the batsman would be.
public sealed partial class BowlingHUD
{
    private const int Bars = 25;
    /// <summary>
    /// NoBallHeight also sets the no-ball limit. The speed reading divides by the arrow's reach
    /// less half this height, 120 - 15 = 105, so it is 1 at the edge of the zone and 120 / 105,
    /// about 1.14, in the middle.
    /// </summary>
    private const float BarStep = 9.6f, BarWidth = 78, MeterWidth = 232, NoBallHeight = 30, Tile = 84;

    /// <param name="at">The corner of the canvas.</param>
    public void LayOut(Node at)
    {
        LayOutMeter(at.Group("pnlBowlingMeter"));
        LayOutPitching(at.Group("pnlPitching"));

        var root = at.Group("pnlBowlingHUD");
        pnlBowlingHUD = root.Add<Panel>();
        var corner = root.Corner(Pivot.BottomRight);
        pnlPitchPad = corner.Group("pnlPitchPad").Add<Panel>();
        Big(pnlPitchPad.Node, "Choose the spot", "goal", nameof(OnBtnTapToPitch));
        LayOutControls(corner.Group("pnlBowlingControls"));
        LayOutPowerups(corner.Group("pnlBowlingPowerups"));

        var info = corner.Group("btnBadShotProbInfo").At(1068, 432);
        var tip = Answer(info.Button(ButtonKind.Plate, "", null, nameof(OnBtnBadShotProbInfo), 172, 64));
        tip.Surface().Text("Bad stroke", 15, Face.Bold).Aligned(TextAlign.Left, 90).At(14, 22);
        // Hangs directly below the info group, because Reset and ChooseSwingDir show and hide the
        // whole plate through this label's parent.
        lblBadShotProb = info.Number("", 24).Aligned(TextAlign.Right).At(158, 32);
        lblBadShotProb.Pivot = Pivot.Right;
        goFastForward = root.Corner(Pivot.TopRight).Group("btnFastForward").At(996, 28);
        Answer(goFastForward.Square("faster", nameof(OnBtnFastForward), 60));
    }

    private Button Answer(Button b)
    {
        // The button gets only the name of a method, so the target has to be the component that
        // has it.
        b.Target = this;
        return b;
    }

    private Node Big(Node at, string text, string icon, string message)
    {
        // All the big buttons share this spot, and the swing buttons start there too, so only one
        // step may be shown at a time. The outer group is returned because that is what gets
        // scaled away, while Offer looks for the button below it.
        var place = at.Group(text).At(948, 600);
        var b = Answer(place.Main(text, icon, message, 292, Tile, 26));
        b.OnPress = true;
        return place;
    }

    // ---- the meter

    private void LayOutMeter(Node at)
    {
        pnlBowlingMeter = at.Add<Panel>();
        var plate = at.Corner(Pivot.Left).Plate(MeterWidth, 408, 14).At(40, 156);
        plate.Name = "BowlingMeter";

        // Turned by nothing it points to the left, where the ball is pulled then.
        goSwingDir = plate.Group("SwingDir").At(MeterWidth / 2, 54);
        goSwingDir.Add<Box>(static b => (b.Width, b.Height, b.Radius, b.Color) = (64, 64, 32, Palette.PlateHigh));
        goSwingDir.Icon("back", 44).Pivot = Pivot.Center;
        // PingPong makes the arrow pulse between its own size and 1.15 times that until ToStart or
        // ToEnd puts it at rest.
        tsHSwingDir = goSwingDir.Add(new TweenScale
        {
            To = new Vector3(1.15f, 1.15f, 1), Duration = 0.35f, Ease = Ease.InOut, Style = TweenStyle.PingPong
        });

        var swing = Scale(plate, "Swing", 62);
        (goArrowSwing, tpArrowSwing, lblBoostSwing) = Arrow(swing, "ArrowSwing");
        var speed = Scale(plate, "Speed", MeterWidth - 62);
        goWide = speed.Group("wide");
        sWide = goWide.Add<Box>(static b => (b.Width, b.Height, b.Radius, b.Color) = (BarWidth + 8, NoBallHeight, 4, Palette.Red));
        // Both captions lie on the same spot in the zone; ShowNoBallZone turns on one and turns
        // off the other. As children of goWide they vanish along with it.
        lblMtrMax = Caption("Fastest");
        lblMtrNoBall = Caption("No Ball");
        (goArrowSpeed, tpArrowSpeed, lblBoostSpeed) = Arrow(speed, "ArrowSpeed");

        Label Caption(string text) =>
            goWide.Text(text, 15, Face.Bold, Palette.Chalk).Aligned(TextAlign.Center, BarWidth).At(-BarWidth / 2, -10);
    }

    private static Node Scale(Node plate, string name, float x)
    {
        plate.Text(name, 17, Face.Bold).Aligned(TextAlign.Center, 100).At(x - 50, 372);
        var scale = plate.Group(name + "Scale").At(x, 240);
        for (int i = 0; i < Bars; i++)
        {
            // Runs from 12 at the top... down to -12 in reverse: i = 0 gives k = -12 and a bar at
            // y = 115.2, i = 12 gives the middle, i = 24 gives y = -115.2.
            int k = i - Bars / 2;
            // 1 in the middle and 0.04 at either end, never 0, so the outermost bars still have
            // some width. Colour goes by the same value: k = 3 gives 0.76 and the lightest blue, k
            // = 4 gives 0.68 and the next one.
            float v = 1 - Math.Abs(k) / 12.5f;
            var color = k == 0 ? Palette.Sun : Color.Rgb(v > 0.72f ? 0xA9B5FF : v > 0.48f ? 0x7484F2 : v > 0.24f ? 0x4B5ACD : 0x343E9C);
            scale.Add("Bar", n => n.LocalPosition = new Vector3(0, -k * BarStep, 0))
                .Add<Box>(b => (b.Width, b.Height, b.Radius, b.Color) = (20 + (BarWidth - 20) * MathF.Pow(v, 1.15f), 7, 2, color));
        }
        return scale;
    }

    private static (Node, TweenPosition, Label) Arrow(Node scale, string name)
    {
        // Half a step beyond the last bar, 120 against 115.2. The readings take this distance from
        // To.Y, so From and To must stay mirror images around 0, or the two halves of the meter
        // would read differently.
        const float Reach = 12.5f * BarStep;
        var arrow = scale.Group(name);
        arrow.Add<Sprite>(static s => (s.Name, s.Width, s.Height) = ("shape/meter-arrow", 112, 34));
        // Game time: who reads a hint meanwhile loses nothing.
        var sweep = arrow.Add(new TweenPosition
        {
            From = new Vector3(0, Reach, 0), To = new Vector3(0, -Reach, 0), Style = TweenStyle.PingPong, OnGameTime = true
        });
        var boost = arrow.Group("boostAmt").At(-28, 12);
        return (arrow, sweep, boost.Plate(56, 20, 6).Number("", 15, Palette.Sun).Aligned(TextAlign.Center, 56).At(0, 2));
    }

    // ---- the close view

    private void LayOutPitching(Node at)
    {
        pnlPitching = at.Add<Panel>();
        var area = at.Group("Area").At(640, 360);
        area.Add<Box>(static b => (b.Width, b.Height, b.Color, b.ClickThrough) = (4000, 4000, Color.Clear, true));
        // Drags reach this class only once InitPitching has set the observer.
        swipeController = area.Add<SwipeController>();
        // Beside the field that counts: the batsman stands on its other side.
        var chance = at.Group("Chance").At(300, 344);
        var ground = chance.Add<Box>(static b => (b.Height, b.Radius, b.Color) = (72, 12, Palette.Plate));
        var words = chance.Text("", 20, Face.Bold, Palette.Chalk);
        (words.Pivot, words.Align) = (Pivot.Center, TextAlign.Center);
        lblwbgBallStrikeChance = chance.Add<UILabelWithBG>(l => (l.lbl, l.spr) = (words, ground));
        at.Corner(Pivot.Bottom).Text("Drag the ring, then let go", 22, Face.Bold, Palette.Chalk).Aligned(TextAlign.Center, 600)
            .At(340, 660);
    }

    // ---- what the player presses

    private void LayOutControls(Node at)
    {
        pnlBowlingControls = at.Add<Panel>();
        goSwing = at.Group("Swing").At(948, 600);
        Way("Left", LeftSwing, 0);
        Way("Right", RightSwing, 150);
        goBtnSelectSwing = Big(at, "Stop the swing", "hand", nameof(OnBtnSelectSwing));
        goBtnSelectSpeed = Big(at, "Stop the speed", "hand", nameof(OnBtnSelectSpeed));

        // The code travels in the node's name, as in btnSwing_3, and OnBtnSwingDir parses it back
        // out; renaming these nodes breaks the choice.
        void Way(string text, int code, float x) =>
            Answer(goSwing.Button(ButtonKind.Chalk, text, null, nameof(OnBtnSwingDir), 142, Tile).Named(SwingButton + code).At(x, 0));
    }

    private void LayOutPowerups(Node at)
    {
        pnlBowlingPowerups = at.Add<Panel>();
        var table = at.Group("table").At(948, 512);
        tblBoosters = table.Add<Table>(static t => t.Gap = new Vector2(12));
        btnBoostAero = BtnBoostHelper.Build(table, "aero", "btnBoostSwing", this, nameof(OnBtnBoostSwing));
        btnBoostSpeed = BtnBoostHelper.Build(table, "speed", "btnBoostSpeed", this, nameof(OnBtnBoostSpeed));
        btnBoostReflex = BtnBoostHelper.Build(table, "reflex", "btnBoostAgility", this, nameof(OnBtnBoostAgility));
        btnBoostSprint = BtnBoostHelper.Build(table, "sprint", "btnBoostSprint", this, nameof(OnBtnBoostSprint));
        goPowerupsDone = Big(at, "Run up", "sprint", nameof(OnBtnBowlingPUDone));
    }
}
