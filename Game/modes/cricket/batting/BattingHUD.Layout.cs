/*
 * Builds the nodes of the batting display and fills the fields that the rest of BattingHUD works
 * with, so LayOut has to run before Wake and Reset. Buttons are tied to their handlers by method
 * name, with this component as target. The direction pad and the battle controls share one corner
 * and take turns, and the nesting made here matters, because other methods hide or scale pieces
 * through their parents.
 */
namespace DuridaRuvir;

// The controls stand at the right, under the thumb; the pitch keeps the middle. An arrow points where the ball goes on the picture.
public sealed partial class BattingHUD
{
    /// <summary>
    /// All widths follow from these two: four tiles and five gaps make the pad 4 * 84 + 5 * 12 =
    /// 396 wide.
    /// </summary>
    private const float Tile = 84, Gap = 12;
    public const string LeftSign = "StepLeft", RightSign = "StepRight";

    /// <param name="at">The corner of the canvas.</param>
    public void LayOut(Node at)
    {
        // The swipe field hangs beside pnlBattingHUD and not below it, so switching that node off
        // does not take the field along.
        LayOutSwipes(at);
        var root = at.Group("pnlBattingHUD");
        pnlBattingHUD = root.Add<Panel>();
        var corner = root.Corner(Pivot.BottomRight);
        LayOutPad(corner);
        LayOutControls(corner);
        pnlMilestones = root.Corner(Pivot.TopRight).Group("pnlMilestones").Add<Panel>();
        var strip = pnlMilestones.Node.Group("Strip").At(900, 20);
        // ShowMilestonesHUD finds the node it scales by climbing two levels from the first of
        // these items, so a change of nesting must be followed there.
        for (int i = 0; i < 3; i++) milestoneItems.Add(UISaveMeMilestoneRewardItem.Build(strip.Row(10)));
        goHeadStart = root.Corner(Pivot.TopRight).Group("HeadStart");
        Answer(goHeadStart.Square("faster", nameof(OnBtnHeadStart), 60).At(1116, 24));
    }

    private Button Answer(Button b)
    {
        // The message given to a button is a method name, looked for on this target.
        b.Target = this;
        return b;
    }

    /// <summary>A drag anywhere on the picture moves the batsman; a tap on a sign beside him moves him a little.</summary>
    private void LayOutSwipes(Node at)
    {
        var field = at.Group("pnlSwipeMove");
        pnlSwipeMove = field.Add<Panel>();
        var area = field.Group("Area").At(640, 360);
        // Clear, so that the picture shows through, and large enough for a drag to begin well away
        // from the centre.
        area.Add<Box>(b => (b.Width, b.Height, b.Color, b.ClickThrough) = (4000, 4000, Color.Clear, true));
        swipeController = area.Add<SwipeController>();
        Sign(LeftSign, 500, 180);
        Sign(RightSign, 740, 0);

        void Sign(string name, float x, float turn)
        {
            var plate = field.Plate(40, 40, 20).At(x, 392);
            plate.Name = name;
            // The same icon serves both signs: it is turned by 180 degrees for the left, around
            // its own centre so that it stays in the middle of the plate.
            var icon = plate.Icon("next", 26).At(20, 20);
            icon.Pivot = Pivot.Center;
            icon.Node.LocalEuler = new Vector3(0, 0, turn);
        }
    }

    /// <summary>For the batsman, who knows them by their places on the canvas.</summary>
    public (Vector3 Center, Vector3 Extents) SignBounds(string name)
    {
        // Works only after LayOutSwipes, and only for LeftSign or RightSign; any other name finds
        // no node and fails.
        var box = pnlSwipeMove.Node.Find(name)!.Need<Box>();
        // The extents are half the box's size, so a plate of 40 by 40 gives (20, 20, 0).
        return (box.Node.TransformPoint(new Vector3(box.LocalRect.Center, 0)), new Vector3(box.Width / 2, box.Height / 2, 0));
    }

    private void LayOutPad(Node at)
    {
        var pad = at.Group("pnlDirPad").At(868, 546);
        pnlDirPad = pad.Add<Panel>();
        var ground = pad.Plate(4 * Tile + 5 * Gap, Tile + 62);
        ground.Text("Where to?", 19, Face.Bold).Aligned(TextAlign.Center, 4 * Tile + 5 * Gap).At(0, 12);
        Span<Button> dirs = [null!, null!, null!, null!];
        for (int i = 0; i < dirs.Length; i++)
        {
            // OnBtnDir reads the direction back from the digit in the name, so the name must not
            // change. The tiles stand at 12, 108, 204 and 300.
            dirs[i] = Answer(ground.Button(ButtonKind.Chalk, "", null, nameof(OnBtnDir), Tile, Tile).Named("btnDir" + i)
                .At(Gap + i * (Tile + Gap), 46));
            Arrow(dirs[i].Surface(), Palette.Ink).LocalEuler = new Vector3(0, 0, DirToAngle(i));
            Pulsing(dirs[i]);
        }
        // The focus begins on the direction that Reset also selects.
        dirs[FirstDir].FirstFocus = true;
        (btnDir0, btnDir1, btnDir2, btnDir3) = (dirs[0], dirs[1], dirs[2], dirs[3]);
    }

    /// <summary>Turned by nothing it points to the left.</summary>
    private static Node Arrow(Node at, Color color)
    {
        // The group sits at the middle of the tile and the icon is centred on it, so turning the
        // group turns the arrow on the spot.
        var turns = at.Group("Arrow").At(Tile / 2, Tile / 2);
        turns.Icon("back", 50, color).Pivot = Pivot.Center;
        return turns;
    }

    /// <summary>
    /// Highlight looks for this tween below the button and does nothing without it.
    /// </summary>
    private static void Pulsing(Button b) => b.Surface().Add(new TweenScale
    {
        To = new Vector3(1.08f, 1.08f, 1), Duration = 0.35f, Ease = Ease.InOut, Style = TweenStyle.PingPong
    });

    private void LayOutControls(Node at)
    {
        // Overlaps the pad, which starts at 546 and is 146 high. SelectDir and OnBtnShotDir
        // therefore enable one panel as they disable the other.
        var controls = at.Group("pnlBattingControls").At(868, 600);
        pnlBattingControls = controls.Add<Panel>();
        var boosts = controls.Group("PowerupsBatting").At(0, -84);
        tblBoosters = boosts.Add<Table>(static t => t.Gap = new Vector2(Gap));
        btnBoostTiming = BtnBoostHelper.Build(boosts, "timing", "btnBoostTiming", this, nameof(OnBtnBoostTiming));
        btnBoostGaps = BtnBoostHelper.Build(boosts, "gaps", "btnBoostGaps", this, nameof(OnBtnBoostGaps));

        btnShotDir = Choice("goBtnShotDir", 0, nameof(OnBtnShotDir));
        goArrowBtnShotDir = Arrow(btnShotDir.Surface(), Palette.Chalk);
        btnAerial = Choice("goBtnAerial", Tile + Gap, nameof(OnBtnShotAerial));
        goIconBtnAerial = btnAerial.Surface().Group("IconBallArrow").At(Tile / 2, Tile / 2);
        // Both icons are offset from the group's origin, so SetSelectedAerial tilts arrow and ball
        // together.
        goIconBtnAerial.Icon("back", 40).At(-34, -20);
        goIconBtnAerial.Icon("leather", 28).At(8, -14);

        btnReady = Big("I am ready", "tick", nameof(OnBtnReady));
        btnStrike = Big("Strike", "leather", nameof(OnBtnStrike));
        btnStrike.OnPress = true;
        // Wake takes the lit colour from this face, so nothing may paint it before then.
        sprStrikeBkg = btnStrike.Node.Need<ButtonFace>();
        clrStrikeDisabled = Palette.Off;

        Button Choice(string name, float x, string message)
        {
            // Each button gets a group of its own, because ShowChoices hides it by scaling its
            // parent.
            var b = Answer(controls.Group(name).At(x, 0).Button(ButtonKind.Plate, "", null, message, Tile, Tile));
            Pulsing(b);
            return b;
        }

        Button Big(string text, string icon, string message)
        {
            // Ready and Strike lie on the same spot, 192 from the left and 192 wide; ShowReady
            // lets only one of them be seen.
            var b = Answer(controls.Group("go" + text).At(2 * (Tile + Gap), 0).Main(text, icon, message, 2 * Tile + 2 * Gap, Tile, 28));
            Pulsing(b);
            return b;
        }
    }
}
