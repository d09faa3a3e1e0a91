/*
 * Builds the node tree of the match result screen once and keeps the parts that change in fields.
 * Texts start empty and flags start on "US"; UpdateUI and UpdateOffer in the other half of the
 * class put in the real values and decide which buttons are seen. Buttons are bound to their
 * handlers by method name.
 */
namespace DuridaRuvir;

public sealed partial class MatchResultScreen
{
    private Label lblTitle = null!, lblVS = null!, lblScoreMe = null!, lblScoreVs = null!, lblCoins = null!, lblDiamonds = null!,
        lblMultiplier = null!;
    private Sprite flagMe = null!, flagVs = null!;
    private Node goRewards = null!, plate = null!;
    private Button btnContinue = null!, btnUndoDelivery = null!, btnAd = null!;

    [Scene("MatchResultScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<MatchResultScreen>("MatchResultScreen");
        at.ScrimLeft(0.42f, 0.70f, 0.90f, 0.78f);
        s.lblTitle = at.Word("", 116, width: 620).At(40, 56);
        var score = at.Row(10, Pivot.Left, "Score").At(40, 262);
        s.flagMe = score.Flag("US", 108);
        s.lblScoreMe = score.Number("", 104).Aligned(TextAlign.Center, 92);
        score.Number("–", 56, Palette.Fog);
        s.lblScoreVs = score.Number("", 104).Aligned(TextAlign.Center, 92);
        s.flagVs = score.Flag("US", 108);
        // Two full country names have to fit on this line, so long ones shrink within 640.
        s.lblVS = at.Text("", 24, Face.Bold).At(40, 326);
        (s.lblVS.Overflow, s.lblVS.Width) = (Overflow.Shrink, 640);

        s.goRewards = at.Row(18, name: "Rewards").At(40, 408);
        var plate = s.plate = s.goRewards.Add("Plate", n =>
            n.Add<Box>(b => (b.Pivot, b.Height, b.Radius, b.Color) = (Pivot.TopLeft, 80, 12, Palette.Plate)));
        var pays = plate.Row(12, Pivot.Left, "Pays").At(22, 40);
        // The box is given a height but no width: Hug ties it to the row of amounts with 22 on
        // either side, so longer numbers widen the plate.
        plate.Add<Hug>(h => (h.Box, h.Content, h.Left, h.Right) = (plate.Need<Box>(), pays.Need<Table>(), 22, 22));
        pays.Icon("diamond", 40);
        s.lblDiamonds = pays.Number("", 40);
        pays.Space(18);
        pays.Icon("coin", 40);
        s.lblCoins = pays.Number("", 40);
        s.btnAd = s.goRewards.Button(ButtonKind.Chalk, "", "video", nameof(OnBtnVideo), h: 76, iconSize: 30, gap: 12)
            .Named("Video").AsTip();
        // Left empty here, because the factor depends on the reward and is written by UpdateOffer.
        s.lblMultiplier = s.btnAd.Content().Number("", 30);
        s.btnAd.Content().Icon("diamond", 26);

        // Lies almost on top of the rewards row, 404 against 408. That works because UpdateUI
        // shows the rewards only after a win and this button only after a defeat.
        s.btnUndoDelivery = at.Button(ButtonKind.Chalk, "Take it back", "undo", nameof(OnBtnUndoDelivery), h: 92, size: 30, iconSize: 42,
            gap: 16, padRight: 34).At(40, 404);
        var ways = at.Row(18, name: "Ways").At(40, 592);
        s.btnContinue = ways.Button(ButtonKind.Chalk, "Continue", null, nameof(OnBtnContinue), h: 72, size: 24, padLeft: 34, padRight: 26);
        s.btnContinue.Content().Icon("next", 26);
        // Nobody taps past the end of a match.
        PriceGuard.WatchFree(s.btnContinue, s.btnAd);
        ways.Side("Match stats", "stats", nameof(OnBtnStats), h: 72);
    }
}
