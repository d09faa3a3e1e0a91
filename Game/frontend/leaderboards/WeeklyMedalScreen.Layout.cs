/*
 * Builds the weekly medal pop-up and stores the parts that change in the screen's fields. It puts
 * down a veil, a card with empty text lines and an OK button, then a ribbon whose children include
 * the medal. ShowMedal in the other half of the class later fills in the texts and colours,
 * restarts the swing and lets the disc land.
 */
namespace DuridaRuvir;

public sealed partial class WeeklyMedalScreen
{
    private const float Size = 216;

    private Node card = null!;
    private Swing hanging = null!;
    private Box disc = null!, rim = null!, metal = null!;
    private Sprite edge = null!;
    private Label lblRank = null!, lblMedal = null!, lblPlace = null!;

    [Scene("WeeklyMedal")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<WeeklyMedalScreen>("WeeklyMedal", CanvasOrder.PopUp, popUp: true);
        at.Veil(0.8f);
        s.card = at.Card(520, 372).At(380, 276);
        s.lblMedal = s.card.Title("", 40).Aligned(TextAlign.Center, 456).At(32, 150);
        s.lblPlace = s.card.Text("", 21, color: Palette.Slate).Aligned(TextAlign.Center, 456).At(32, 204);
        s.card.Main("msgOK", null, nameof(OnBtnOK), 456, 72, 26).At(32, 262);

        // It hangs from above the window, and everything on the ribbon swings with it.
        var ribbon = at.Group("Hook").At(640, 0).Group("Ribbon");
        s.hanging = ribbon.Add<Swing>(w => w.Duration = 0.7f);
        // In a high window that is farther up.
        Longer(-1, 0x2F4BFF);
        Longer(1, 0x3D58FF);
        ribbon.Art("shape/medal-ribbon", 340, 224).At(-170, -10);
        ribbon.Art("shape/medal-eye", 46, 46).At(-23, 171);
        // A radius of half the size makes the square a circle, and shifting it left by 108 centres
        // it under the ribbon's hanging point.
        var medal = ribbon.Fill(Size, Size, Palette.Ink, Size / 2, "Medal").At(-Size / 2, 196);
        s.disc = medal.Need<Box>();
        s.rim = medal.Fill(200, 200, Palette.Sun, 100).At(8, 6).Need<Box>();
        s.metal = medal.Fill(164, 164, Palette.Sun, 82).At(26, 24).Need<Box>();
        s.edge = medal.Art("shape/medal-edge", 200, 200).At(8, 6);
        medal.Art("shape/medal-shine", 200, 200).At(8, 6);
        s.lblRank = medal.Number("", 128).Aligned(TextAlign.Center, Size).At(0, 42);

        void Longer(int side, int color)
        {
            var band = ribbon.Group("Band").At(side * 137, -10);
            band.LocalEuler = new Vector3(0, 0, side * -32.4f);
            band.Fill(56, 920, Color.Rgb(color)).At(-28, -899);
            // The stripe is mirrored like its band: 10 to 17 from the centre line for side 1, -17
            // to -10 for side -1.
            band.Fill(7, 900, Palette.Chalk.WithAlpha(0.6f)).At(side * 13.5f - 3.5f, -899);
        }
    }
}
