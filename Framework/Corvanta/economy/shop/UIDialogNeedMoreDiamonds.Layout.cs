/*
 * Lays out the dialog for missing diamonds and then has UIDialogNeedMoreCoins add its own to the
 * same scene. What depends on the moment, such as the amount, the button and the offer tag, is
 * settled by PopulateUI at each Show.
 */
namespace DuridaRuvir;

public sealed partial class UIDialogNeedMoreDiamonds
{
    private Button btnShop = null!, btnDone = null!;
    private Node offer = null!;
    private Label lblPercentOff = null!, lblMissing = null!;

    [Scene("MoreCoinsDiamondsDialogs")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UIDialogNeedMoreDiamonds>("DialogNeedMoreDiamonds", CanvasOrder.PopUp, popUp: true);
        at.Veil(0.78f);
        var card = at.Card(400, 376).At(440, 190);
        card.Art("shape/diamond-missing", 220, 220).At(90, -108);
        card.CloseMark(nameof(OnBtnClose)).At(350, 36);
        card.Title("Not enough diamonds", 34).Aligned(TextAlign.Center, 336).At(32, 124);
        var missing = card.Row(10, Pivot.Center, "Missing").At(200, 233);
        missing.Icon("diamond", 32);
        // PopulateUI hides the parent of this label when no amount is known, so the label must
        // stay directly in the row.
        s.lblMissing = missing.Number("", 34);
        missing.Text("missing", 20, Face.Bold, Palette.Slate);
        s.btnShop = card.Main("Go to the shop", "shop", nameof(OnBtnShop), 336, 68, 24).At(32, 272);
        // Lies exactly over btnShop; PopulateUI shows one of the two, depending on whether the
        // shop sells packs.
        s.btnDone = card.Main("msgOK", null, nameof(OnBtnClose), 336, 68, 24).At(32, 272);
        s.offer = card.Tag("50%", "offer", Palette.Flame, 52, 24, outlined: true).At(274, -40);
        s.lblPercentOff = s.offer.GetBelow<Label>(includeInactive: true)!;
        UIDialogNeedMoreCoins.Layout(scene);
    }
}
