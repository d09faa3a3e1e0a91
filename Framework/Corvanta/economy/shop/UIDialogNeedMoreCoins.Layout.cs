/*
 * Lays out the dialog that trades missing coins for diamonds: the exchange in one panel, the pay
 * button below it. It is called by the layout of UIDialogNeedMoreDiamonds with the same scene, so
 * the two dialogs are built together.
 */
namespace DuridaRuvir;

public sealed partial class UIDialogNeedMoreCoins
{
    private Label lblCoinsAmt = null!, lblCost = null!, lblPay = null!;
    private Button btnPay = null!, btnNo = null!;

    /// <summary>An exchange to be read as one line: so many coins are so many diamonds.</summary>
    internal static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UIDialogNeedMoreCoins>("DialogNeedMoreCoins", CanvasOrder.PopUp, popUp: true);
        at.Veil(0.78f);
        var card = at.Card(680, 351).At(300, 196);
        card.Title("Not enough coins").At(32, 26);
        s.btnNo = card.CloseMark(nameof(OnBtnClose)).At(628, 30);

        var exchange = card.Fill(616, 132, Palette.Mist, 12, "Exchange").At(32, 87);
        // The two rows are centred at 140 and 476, equally far from 308, the middle of the 616
        // wide panel.
        var coins = exchange.Row(14, Pivot.Center, "Coins").At(140, 66);
        coins.Icon("coin", 60);
        var amount = coins.Column(4);
        s.lblCoinsAmt = amount.Number("", 46);
        amount.Text("missing", 17, Face.Bold, Palette.Slate);
        // The radius of 28 is half of 56, which makes a circle. Its centre is at 280 + 28 = 308
        // and 38 + 28 = 66, the middle of the panel.
        exchange.Fill(56, 56, Palette.Ink, 28, "Equals").At(280, 38).Number("=", 34).Aligned(TextAlign.Center, 56).At(0, 11);
        var diamonds = exchange.Row(14, Pivot.Center, "Diamonds").At(476, 66);
        diamonds.Icon("diamond", 60);
        s.lblCost = diamonds.Number("", 46);

        s.btnPay = card.Button(ButtonKind.Blue, "Pay with", null, nameof(OnBtnSpendDiamonds), 616, 68, 24, gap: 14).At(32, 247);
        var pay = s.btnPay.Content();
        pay.Icon("diamond", 30);
        s.lblPay = pay.Heading("", 24);
    }
}
