/*
 * Builds the score panels of the two kinds of counting match and the buttons for reporting and
 * undoing a ball. All of it starts hidden: ShowScore enables a panel, while the buttons appear
 * when their wrapper is scaled up.
 */
namespace DuridaRuvir;

// What a match that counts shows of itself, and the two buttons for a ball that went wrong.
public sealed partial class HUD
{
    private const float PlateHeight = 52;

    public Label? lblRuns, lblBalls, lbgLOScore1Runs, lbgLOScore1Overs, lbgLOScore1OversMax, lbgLOScore2, lbgLOReq;
    public Node? goReportDelivery;

    /// <summary>Where practice has its name, and beside it.</summary>
    /// <param name="at">The corner of the canvas.</param>
    public void LayOutScore(Node at)
    {
        var left = at.Corner(Pivot.TopLeft);
        pnlHSModeScore = Score("pnlHSModeScore");
        var run = Figures(pnlHSModeScore, 40, 232);
        lblRuns = run.Number("", 32);
        lblBalls = run.Number("", 20, Palette.Fog);

        pnlLOModeScore = Score("pnlLOModeScore");
        // Has the same place and width as the high score plate, so only one of the two panels
        // should be enabled at a time.
        var own = Figures(pnlLOModeScore, 40, 232);
        lbgLOScore1Runs = own.Number("", 32);
        lbgLOScore1Overs = own.Number("", 20, Palette.Fog);
        lbgLOScore1OversMax = own.Number("", 20, Palette.Fog);
        var other = Figures(pnlLOModeScore, 284, 180);
        lbgLOScore2 = other.Number("", 24);
        lbgLOReq = other.Number("", 20, Palette.Sun);

        goReportDelivery = Ask("ReportDelivery", "flag", nameof(OnBtnReportDelivery), 284);
        // Buttons are 52 - 4 = 48 wide, so the first ends at 284 + 48 = 332 and leaves a gap of
        // 12.
        goUndoDelivery = Ask("UndoDelivery", "undo", nameof(OnBtnUndoDelivery), 344);

        Panel Score(string name) => left.Group(name).Add<Panel>(static p => p.Enabled = false);

        // The row is centred in its plate: a width of 232 puts it at 116, 26.
        static Node Figures(Panel panel, float x, float width) =>
            panel.Node.Plate(width, PlateHeight).At(x, 28).Row(10, Pivot.Center).At(width / 2, PlateHeight / 2);

        Node Ask(string name, string icon, string message, float x)
        {
            // The wrapper is what gets returned and scaled. ShowUndoDeliveryUI looks for the
            // button below it, so the two must stay separate nodes.
            var place = left.Group().At(x, 92);
            var button = place.Square(icon, message, PlateHeight - 4).Named(name);
            (button.Target, button.SkipFocus) = (this, true);
            place.LocalScale = Vector3.Zero;
            return place;
        }
    }
}
