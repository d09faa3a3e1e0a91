/*
 * Builds the refill screen: the present bottle at the left and three cards, each with a bottle
 * that shows the level after its refill. The local function Refill makes every card alike and
 * hands its changing parts out, to be stored in fields or given a fixed text. ShowLevels fills
 * bottles and amounts later, and the inherited fields take the buttons, prices and percentages.
 */
namespace DuridaRuvir;

public sealed partial class RefillStaminaScreen
{
    private const float CardWidth = 268;

    private Bottle now = null!, afterFull = null!, afterPartial = null!, afterVideo = null!;
    private Label lblBalance = null!, lblMoreFull = null!, lblMorePartial = null!, lblMoreVideo = null!;
    private Button btnOut = null!;

    /// <summary>
    /// The whole card, not just the button, so that the bottle and the texts belong to the piece as
    /// well.
    /// </summary>
    protected override Node VideoPiece => btnVideo.Node.Parent!;

    [Scene("RefillStamina")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<RefillStaminaScreen>("RefillStaminaScreen");
        at.Dim();
        at.Header("Stamina", nameof(OnBtnClose));
        // Found by name, so the header has to be built first. Lead uses it as the way out that
        // costs nothing.
        s.btnOut = at.Find("Back")!.Need<Button>();
        var wallet = at.Row(10, Pivot.TopRight, "Wallet").At(1240, 32);
        Wallet.Build(wallet, eCurrency.Energy, eCurrency.HC);
        // Looks up the stamina part by name inside the wallet, which must therefore be filled
        // before.
        wallet.Find("stamina")!.Need<Box>().Clickable(nameof(OnBtnStaminaTip));

        var present = at.Group("Now").At(40, 132);
        // Centres the bottle of 132 in the column of 268, with 68 free on each side. It ends at
        // 276, just above the number at 294.
        s.now = Bottle.Build(present).At((CardWidth - 132) / 2, 24);
        s.lblBalance = present.Number("", 44).Aligned(TextAlign.Center, CardWidth).At(0, 294);
        s.lblAutoRefill = present.Text("", 18, color: Palette.Fog, width: CardWidth).Aligned(TextAlign.Center, CardWidth).At(0, 350);

        // Without videos the cards keep to the middle.
        var cards = at.Row(42, Pivot.Top, "Refills").At(796, 132);
        s.btnSpendDiamondsPercent = Refill(nameof(OnBtnSpendDiamondsPercent), "diamond", out s.afterPartial, out s.lblPercent,
            out s.lblMorePartial, out s.lblRefillPercentDiamondCost);
        s.btnVideo = Refill(nameof(OnBtnVideo), "video", out s.afterVideo, out s.lblVideoPercent, out s.lblMoreVideo, out var watch);
        watch.Node.Add<UILocalize>(l => l.key = "Watch");
        s.btnVideo.AsTip();
        s.btnSpendDiamonds = Refill(nameof(OnBtnSpendDiamonds), "diamond", out s.afterFull, out var full, out s.lblMoreFull,
            out s.lblRefillDiamondCost);
        full.Node.Add<UILocalize>(l => l.key = "Full");
        s.effUsageCountUI = EffectiveUsageCount.Build(at, Pivot.Right).At(1240, 680);

        Button Refill(string click, string icon, out Bottle bottle, out Label gain, out Label more, out Label price)
        {
            var card = cards.Card(CardWidth, 508);
            bottle = Bottle.Build(card).At((CardWidth - 132) / 2, 24);
            gain = card.Number("", 44).Aligned(TextAlign.Center, CardWidth).At(0, 294);
            more = card.Text("", 18, color: Palette.Slate).Aligned(TextAlign.Center, CardWidth).At(0, 350);
            // The node's name follows from click and icon: the full refill is "FillUp", the video
            // "Watch", and the partial refill, with a diamond but another click, "Add".
            var b = card.Button(ButtonKind.Blue, "", icon, click, CardWidth - 48, 64, 26, iconSize: 32, gap: 12)
                .Named(click == nameof(OnBtnSpendDiamonds) ? "FillUp" : icon == "video" ? "Watch" : "Add");
            price = b.Content().Heading("", 26);
            return b.At(24, 416);
        }
    }
}
