/*
 * Builds the toast's tree once, with a bar that starts hidden and a place around it that the
 * running toast shifts sideways without touching the bar's own motion.
 */
namespace DuridaRuvir;

public sealed partial class MessageToast
{
    private UILabelWithBG lblBgMsg = null!;
    private TweenAlpha tween = null!;
    private Node place = null!;
    /// <summary>
    /// Stands in when Show is given no time above 0.
    /// </summary>
    private readonly float holdSecs = 2;

    [Template("Prefabs/MessageToastUIRoot")]
    private static Node Layout()
    {
        var root = new Node("MessageToastUIRoot");
        root.Add<UICamera>(c => (c.Order, c.Enabled) = (CanvasOrder.Toast, false));
        var toast = root.Add<MessageToast>();
        // The canvas begins 640 left of the middle, so x = 640 here is the middle; Update
        // subtracts it again.
        toast.place = root.Add("Canvas").At(-640, -360).Corner(Pivot.Top).Group("Place");
        var bar = toast.place.Add("Toast", n =>
        {
            n.Add<Panel>();
            toast.tween = n.Add(new TweenAlpha { From = 0, To = 1, Duration = Kit.ComeSecs });
            var ground = n.Add("Ground").Add<Box>(b =>
                (b.Pivot, b.Radius, b.Color, b.ClickThrough) = (Pivot.Top, 12, Palette.Plate, true));
            var words = n.Add("Text").Add<Label>(l =>
                (l.Pivot, l.Align, l.Size, l.Face, l.LineHeight, l.Color, l.ClickThrough) =
                (Pivot.Top, TextAlign.Center, 20, Face.ExtraBold, 1.35f, Palette.Chalk, true));
            // Matches paddingY, so the words begin 14 below the ground's upper edge.
            words.Node.LocalPosition = new Vector3(0, -14, 0);
            toast.lblBgMsg = n.Add<UILabelWithBG>(u => (u.lbl, u.spr, u.padding, u.paddingY) = (words, ground, 26, 14));
        });
        bar.SetActive(false);
        return root;
    }
}
