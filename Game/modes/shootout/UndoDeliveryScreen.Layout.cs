/*
 * Lays out the offer to take a kick back: the score card, a line saying whose kick it was, and
 * three buttons for diamonds, coins and videos. Prices start empty; UpdateUI in the other part of
 * the class fills them and hides the offers that do not apply.
 */
namespace DuridaRuvir;

public sealed partial class UndoDeliveryScreen
{
    private ShootoutScoreCard scoreCard = null!;
    private Label lblWhat = null!, lblUndoHCCost = null!, lblUndoSCCost = null!;
    private Button btnDiamonds = null!, btnCoins = null!, btnVideo = null!;
    private EffectiveUsageCount effUsageCountUI = null!;

    [Scene("UndoDeliveryScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UndoDeliveryScreen>("UndoDeliveryScreen");
        at.ScrimLeft(0.42f, 0.66f);
        s.btnBack = at.Back(nameof(OnBtnClose));
        at.Word("Take it back?", 64, width: 700).At(40, 104);
        s.scoreCard = ShootoutScoreCard.Build(at).At(40, 196);
        // Enlarged by 1.3 in the plane only; depth stays at 1.
        s.scoreCard.Node.LocalScale = new Vector3(1.3f, 1.3f, 1);
        s.lblWhat = at.Text("", 20, width: 620).At(40, 396);

        var offers = at.Row(18, name: "Offers").At(40, 472);
        s.btnDiamonds = offers.Offer(ButtonKind.Chalk, "diamond", "", "Undo", nameof(OnBtnSpendDiamonds)).Named("Diamonds");
        s.lblUndoHCCost = Amount(s.btnDiamonds);
        s.btnCoins = offers.Offer(ButtonKind.Chalk, "coin", "", "Undo", nameof(OnBtnSpendCoins), 212).Named("Coins");
        s.lblUndoSCCost = Amount(s.btnCoins);
        s.btnVideo = offers.Offer(ButtonKind.Chalk, "video", "", "Watch videos", nameof(OnBtnVideo), 206).Named("Video").AsTip("Undo");
        s.lblAdViewsNeeded = Amount(s.btnVideo);
        s.effUsageCountUI = EffectiveUsageCount.Build(at).At(42, 606);

        // Finds the price label inside an offer by its node name, so an offer must contain a node
        // called Amount that carries a Label.
        static Label Amount(Button offer) => offer.Node.FindDeep("Amount")!.Need<Label>();
    }
}
