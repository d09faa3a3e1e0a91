/*
 * Builds the "ToolTip" scene that UIToolTip.Show loads when no instance exists. A button of 4000
 * by 4000 surrounds the tip and sends presses to OnTooltipPressed. Rim and bubble get only their
 * widths here; their heights depend on the printed text, so Place sets them at each opening.
 */
namespace DuridaRuvir;

public sealed partial class UIToolTip
{
    private const float Width = 380, panelPadding = 20, pointerHeight = 14, Rim = 3;

    private Label lblText = null!;
    private Box sBkg = null!, sRim = null!;
    private Node goTriangle = null!, goTipBox = null!, goTip = null!;
    private TweenScale ts = null!;

    [Scene("ToolTip")]
    private static void Layout(Scene scene) => scene.Add("ToolTip", root =>
    {
        root.Add<UICamera>(c => c.Order = CanvasOrder.Toast);
        var tip = root.Add<UIToolTip>();
        // A click anywhere takes it away, and so does Enter.
        root.Add("Around", n => n.Add<Button>(b =>
            (b.Width, b.Height, b.Message, b.Target, b.FirstFocus) = (4000, 4000, nameof(OnTooltipPressed), tip, true)));
        tip.goTip = root.Add("Tip", n =>
        {
            // Played forwards on opening and backwards on a press; the backward end is what hides
            // the node.
            tip.ts = n.Add(new TweenScale { From = new Vector3(0.6f, 0.6f, 1), To = Vector3.One, Duration = 0.16f, Ease = Ease.Out });
            // Over white cards it would have no shape.
            tip.sRim = n.Add("Rim").Add<Box>(s => (s.Width, s.Radius, s.Color) = (Width + 2 * Rim, 14 + Rim, Palette.Ink));
            tip.goTriangle = n.Add("Pointer", p =>
            {
                // Turned by 45 degrees, its half diagonal is about 15.6, less the rounding about
                // 14, which is pointerHeight. Place centres it on the bubble's near edge, so one
                // corner reaches the point.
                p.Add<Box>(b => (b.Width, b.Height, b.Radius, b.Color) = (22, 22, 3, Palette.Chalk));
                p.LocalEuler = new Vector3(0, 0, 45);
            });
            tip.goTipBox = n.Add("Bubble", b =>
            {
                tip.sBkg = b.Add<Box>(s => (s.Width, s.Radius, s.Color) = (Width, 14, Palette.Chalk));
                tip.lblText = b.Add("Text").Add<Label>(l =>
                {
                    (l.Width, l.Overflow, l.Align) = (Width - 2 * panelPadding, Overflow.Wrap, TextAlign.Center);
                    (l.Size, l.Face, l.LineHeight, l.Color) = (18, Face.SemiBold, 1.35f, Palette.Ink);
                });
            });
        });
    });
}
