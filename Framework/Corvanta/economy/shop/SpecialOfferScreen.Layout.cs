/*
 * Builds the card of the offer screen and fills the fields that the other half of the class writes
 * to. The labels for percent, diamonds and prices are created empty and get their text from
 * UpdateUI once there is an offer.
 */
namespace DuridaRuvir;

public sealed partial class SpecialOfferScreen
{
    private Label lblPercent = null!, lblDiamonds = null!, lblOldPrice = null!, lblNewPrice = null!;
    private Node[] heaps = null!;
    private Button btnBuy = null!;

    [Scene("SpecialOfferScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<SpecialOfferScreen>("SpecialOfferScreen", CanvasOrder.PopUp, popUp: true);
        at.Veil(0.78f);
        var card = at.Card(480, 430).At(400, 168);
        s.heaps = UIShopPacks.LayOutHeaps(card.Group("Picture").At(240, 66), 2.2f);
        var close = card.CloseMark(nameof(OnBtnClose)).At(430, 30);
        // Texts and button are 416 wide and start at 32, which leaves 32 on either side of the 480
        // wide card.
        card.Title("Special offer").Aligned(TextAlign.Center, 416).At(32, 146);
        s.lblDiamonds = card.Number("", 84).Aligned(TextAlign.Center, 416).At(32, 192);
        s.lblOldPrice = card.Row(0, Pivot.Center).At(240, 298).OldPrice("", 22);
        s.btnBuy = card.Main("", null, nameof(OnBtnBuy), 416, 72, 28).Named("btnBuy").At(32, 330);
        // The price is a label of its own inside the button, so UpdateUI can swap it for the
        // waiting text.
        s.lblNewPrice = s.btnBuy.Content().Heading("", 28);
        // It comes by itself, and what it asks for is money.
        PriceGuard.Watch(s.btnBuy);
        close.LeadUnpaid(s.btnBuy, s.btnBuy, close);
        s.lblPercent = card.Tag("", "offer", Palette.Flame, 52, 24, outlined: true).At(340, -30).Content().Heading("", 24);
    }
}
