/*
 * Lays the controls of both sides under one canvas group and makes a controller the observer of
 * each. AddDisplays has to run after the ball, the batsman and the bowler are there, since it
 * takes up the batsman, the bowling controller and the home plane. Batting gets its controller
 * here. AddPitchText hangs a caption over the pitch, and AddCloseView adds a second camera with
 * the field and marks that BuildField and Plain supply.
 */
namespace DuridaRuvir;

// The controls of both sides, and who listens to them.
public sealed partial class Nets
{
    private static void AddDisplays(Node pitch)
    {
        var canvas = Globals.goHUDMain.Group("Cricket");
        // What takes drags lies below what takes clicks.
        canvas.SiblingIndex = 0;
        var hud = InPlay.Hud;
        hud.LayOutDelivery(canvas);
        hud.LayOutScore(canvas);
        hud.LayOutReplay(canvas);
        AddPitchText(pitch, hud);

        var batting = Globals.battingController = pitch.Add("BattingController").Add<BattingController>();
        batting.battingHUD = pitch.Add("BattingHUD").Add<BattingHUD>(h => h.LayOut(canvas));
        batting.battingHUD.observer = batting;
        InPlay.Batsman.observer = batting;
        batting.battingHUD.swipeController.observer = batting;
        // Asked for only after the batting HUD has been laid out, which is what places the signs.
        hud.goSwipeMoveLeftBounds = batting.battingHUD.SignBounds(BattingHUD.LeftSign);
        hud.goSwipeMoveRightBounds = batting.battingHUD.SignBounds(BattingHUD.RightSign);

        var bowling = InPlay.Bowling;
        bowling.bowlingHUD = pitch.Add("BowlingHUD").Add<BowlingHUD>(h =>
        {
            h.LayOut(canvas);
            AddCloseView(pitch, h);
        });
        bowling.bowlingHUD.observer = bowling;
        pitch.Add("TimingHint").Add<TimingHint>(t => t.LayOut(canvas));
    }

    private static void AddPitchText(Node pitch, HUD hud)
    {
        var caption = pitch.Add("PitchText");
        caption.LocalPosition = new Vector3(0, 5.8f, 4);
        // Half a turn, because Open sets the near camera at z 82, looking back towards the stumps.
        caption.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
        var text = caption.Add("Text");
        text.Add<Text3D>(static t => t.Size = 0.9f);
        hud.tsPitchText = text.Add(new TweenScale { From = Vector3.Zero, Duration = 0.2f, Ease = Ease.OutBack });
        hud.pitchText = text.Add<SmartTextMesh>(static t => t.maxWidth = 5);
        caption.SetActive(false);
    }

    /// <summary>A camera before the batsman, the field that counts, and the marks on it.</summary>
    private static void AddCloseView(Node pitch, BowlingHUD hud)
    {
        var view = pitch.Add("CloseView");
        var camera = view.Add("Camera");
        // Camera and marks start inactive, so making them changes nothing on the screen yet.
        camera.SetActive(false);
        hud.camPitching = camera.Add<Camera>(static c =>
        {
            var main = Globals.gmhStriking.cam1;
            (c.Near, c.Far, c.Sky, c.Fog) = (main.Near, main.Far, main.Sky, main.Fog);
        });
        // The x of 0.565 is the middle of the home plane, (-0.87 + 2) / 2, so the camera stands
        // straight before it, ten units off.
        Look(hud.camPitching, new Vector3(0.565f, 2.2f, 12), new Vector3(0.565f, 1.4f, 2), 26);

        var marks = view.Add("Marks");
        marks.SetActive(false);
        // Without a home plane there is no field to draw, but the marks are still made.
        if (Globals.homePlaneRect is { } home)
            marks.Add("Field", n =>
            {
                (n.LocalPosition, n.LocalScale) = (home.LocalPosition, new Vector3(1 / Metres.Units));
                n.Add<MeshRenderer>(r => (r.Mesh, r.Material) = (BuildField(home.LocalScale.X, home.LocalScale.Y), Plain()));
            });
        hud.transPitchingLoc = Mark("Cell", 0.08f, 0xFFD21E);
        hud.transPitchingCursor = Mark("Finger", 0.16f, 0xFFFFFF);
        hud.transPitchingLocBall = Mark("Ball", 0.11f, 0xFF6B2C);
        hud.goPitchingLocError = Mark("Error", 0.2f, 0xD7263D);
        // One inch of the pointer is some two hundred: a third of the field.
        hud.pitchingSwipeF = 0.004f;

        Node Mark(string name, float radius, int colour) => marks.Add(name, n => n.Add<MeshRenderer>(r =>
            (r.Mesh, r.Material) = (new Solid().Paint(colour).At(scale: 1 / Metres.Units).Torus(radius, 0.014f, 6, 32).Build(name),
                Plain())));
    }

    /// <summary>
    /// New at each call, so a change to one mark's material leaves the others alone.
    /// </summary>
    private static Material Plain() => new() { Name = "marks", Shading = Shading.Flat, Fog = false, OnTop = true, Order = 9 };

    /// <summary>The edge of what counts, and the lines between its cells.</summary>
    private static Mesh BuildField(float w, float h)
    {
        var s = new Solid();
        // Ten lines bound nine columns, centred on zero: with w 2.87, column 0 lies at -1.435 and
        // column 9 at 1.435. The remainder is zero at those two only, so the edges are three times
        // as thick.
        for (int column = 0; column <= 9; column++) Line(w * (column / 9f - 0.5f), 0, column % 9 == 0 ? 0.024f : 0.008f, h);
        // Likewise thirteen lines for twelve rows; row 6 runs through the middle.
        for (int row = 0; row <= 12; row++) Line(0, h * (row / 12f - 0.5f), w, row % 12 == 0 ? 0.024f : 0.008f);
        return s.Build("field");

        void Line(float x, float y, float wide, float high) => s.Paint(0xFFFFFF).At(x, y).Box(wide, high, 0.004f);
    }
}
