/*
 * Builds the node tree of one power-up button and hands its labels and its pulsing tween to the
 * BtnBoostHelper on the outer node. The helper has no key yet, so Init must follow before
 * PopulateUI finds a power-up.
 */
namespace DuridaRuvir;

public sealed partial class BtnBoostHelper
{
    private const float Size = 64;

    /// <param name="message">Of the display, which hears that it was pressed.</param>
    public static BtnBoostHelper Build(Node at, string icon, string name, Component display, string message)
    {
        var place = at.Add(name);
        var b = place.Square(icon, message, Size, iconSize: 32).Named("Button");
        (b.Target, b.SkipFocus) = (display, true);
        var count = b.Surface().Number("", 18).Aligned(TextAlign.Right, 30).At(28, 42);
        // UpdateUIActiveFor switches the parent of this label, so it needs a group of its own.
        var active = b.Surface().Group("Active").At(6, 4);
        return place.Add<BtnBoostHelper>(h =>
        {
            (h.lblCount, h.lblActiveFor) = (count, active.Number("", 18, Palette.Sun));
            h.tsHighlight = b.Surface().Add(new TweenScale
            {
                To = new Vector3(1.08f, 1.08f, 1), Duration = 0.35f, Ease = Ease.InOut, Style = TweenStyle.PingPong
            });
        });
    }
}
