/*
 * Builds the loading screen in code: a backdrop, a busy sign, a tip line that can fade in and a
 * version line. Layout fills the private fields here, which the rest of the class then uses
 * without null tests.
 */
namespace DuridaRuvir;

public sealed partial class LoadingAPScreen
{
    private Label lblTip = null!, lblVersion = null!;
    private Tween twTip = null!;
    private Node goLoading = null!;
    private readonly float holdSecs = 1.5f;

    [Scene("LoadingAPScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<LoadingAPScreen>("LoadingAPScreen", CanvasOrder.PopUp);
        // The backdrop takes the clicks itself, so taps do not reach a screen underneath.
        at.Gradient(true, (0, Color.Rgb(0x12185C)), (1, Palette.Ink)).TakesClicks = true;
        s.goLoading = at.Busy().At(640, 300);
        // 720 wide from x = 280 puts the middle at 280 + 360 = 640, half of the 1280 canvas.
        s.lblTip = at.Text("", 26, Face.SemiBold, width: 720).Aligned(TextAlign.Center, 720).At(280, 400);
        s.lblTip.Node.Add<Panel>();
        s.twTip = s.lblTip.Node.Add<TweenAlpha>(t => (t.From, t.To, t.Duration) = (0, 1, 0.3f));
        s.lblVersion = at.Text("", 16, color: Palette.Fog).Aligned(TextAlign.Center, 720).At(280, 664);
    }
}
