/*
 * Builds the curtain that corTransition drives: the turning ball and skip prompt, switched on
 * together only on the way into play, and the tip and version labels, which stay empty until
 * ShowTip fills them.
 */
namespace DuridaRuvir;

public sealed partial class LoadingAPScreen
{
    private Label lblTip = null!, lblVersion = null!;
    private Tween twTip = null!;
    private Node goLoading = null!;
    /// <summary>
    /// Counted from the end of the tip's fade-in. On the way out of play the start is negative
    /// infinity, so nothing is held.
    /// </summary>
    private readonly float holdSecs = 1.5f;

    [Scene("LoadingAPScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<LoadingAPScreen>("LoadingAPScreen", CanvasOrder.PopUp);
        at.Gradient(true, (0, Color.Rgb(0x1B2A8C)), (1, Palette.Ink)).TakesClicks = true;
        s.goLoading = at.Add("Loading", n =>
        {
            n.Add("Ball", static b =>
            {
                b.Add<Sprite>(static i => (i.Name, i.Width, i.Height, i.Color) = ("icon/ball", 84, 84, Palette.Sun));
                b.Add(new TweenRotation { To = new Vector3(0, 0, -360), Duration = 1, Style = TweenStyle.Loop, PlayOnWake = true });
            }).At(640, 250);
            n.Prompt("Skip").At(640, 620);
        });
        s.lblTip = at.Heading("", 34).Aligned(TextAlign.Center, 880).At(200, 340);
        s.lblTip.Overflow = Overflow.Wrap;
        s.lblTip.Node.Add<Panel>();
        s.twTip = s.lblTip.Node.Add(new TweenAlpha { From = 0, To = 1, Duration = 0.2f });
        s.lblVersion = at.Text("", 17, color: Palette.Chalk).Aligned(TextAlign.Center, 720).At(280, 664);
    }
}
