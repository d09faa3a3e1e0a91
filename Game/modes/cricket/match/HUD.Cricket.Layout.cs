/*
 * Builds the delivery part of the display under one corner node and stores the pieces in the
 * fields that the show and update methods use. It has to run before those methods have an effect,
 * since they pass over a piece that is null.
 */
namespace DuridaRuvir;

public sealed partial class HUD
{
    /// <summary>What only a delivery needs of the display.</summary>
    /// <param name="at">The corner of the canvas.</param>
    public void LayOutDelivery(Node at)
    {
        var left = at.Corner(Pivot.TopLeft);
        lblPractice = left.Word("Practice", 40).At(40, 30);

        // Its size is the player's choice: it grows from its own corner.
        var speed = left.Plate(232, 52).At(40, 92);
        // ShowBallSpeedUI finds the plate as Ancestor(2) of the speed label, so label, row and
        // plate must stay nested like this.
        tblBallSpeed = speed.Row(8, Pivot.Center).At(116, 27).Need<Table>();
        lblBallSpeed = tblBallSpeed.Node.Number("", 32);
        lblBallSpeedUnits = tblBallSpeed.Node.Text("", 18, Face.Bold);
        speed.LocalScale = Vector3.Zero;

        var help = at.Corner(Pivot.Left).Group("AssistBar").At(40, 576);
        var tip = help.Button(ButtonKind.Plate, "Help", "timing", nameof(OnBtnBattingMeter), 232, 48, 17, left: true, padLeft: 14);
        (tip.Target, tip.SkipFocus) = (this, true);
        sldAssistTotal = help.Bar(104, 12, Palette.Sun, Palette.TrackDark).At(112, 18);
        // Lies exactly over the total and has a clear track, so what shows of the total beyond it
        // is the share of the power-up.
        sldAssistSP = help.Bar(104, 12, Palette.Blue, Color.Clear).At(112, 18);
        sldAssistTotal.Value = sldAssistSP.Value = 0;

        pnlAlignAssist = at.Group("pnlAlignAssist").Add<Panel>();
        goAlignAssistPerfectPos = Mark("PerfectPos", Palette.Sun, 46);
        goAlignAssistCurrPos = Mark("CurrPos", Palette.Chalk, 30);

        Node Mark(string name, Color color, float width)
        {
            var mark = pnlAlignAssist.Node.Group(name);
            // The marks let clicks through, so they don't block a tap on the pitch beneath.
            mark.Add<Box>(b => (b.Width, b.Height, b.Radius, b.Color, b.Border, b.BorderColor, b.ClickThrough) =
                (width, 14, 7, color, 3, Palette.Ink, true));
            return mark;
        }
    }
}
