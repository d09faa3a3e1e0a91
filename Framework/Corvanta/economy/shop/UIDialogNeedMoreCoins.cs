/*
 * Takes the numbers and the callback in static fields, opens, and shows them. On payment it takes
 * no diamonds itself: it hides and calls back, and the purchase that asked does the paying. If the
 * balance is too low, it passes the same callback on to UIDialogNeedMoreDiamonds.
 */
namespace DuridaRuvir;

/// <summary>
/// Says how many coins are missing and offers to pay them in diamonds. What is then bought stays with the screen that asked.
/// </summary>
[Scene("MoreCoinsDiamondsDialogs")]
public sealed partial class UIDialogNeedMoreCoins : BaseScreen
{
    /// <summary>
    /// Set before Open, as Show reads them. A second call overwrites what the first one asked for.
    /// </summary>
    private static int missingCoins, diamondCost;
    /// <summary>What the coins were wanted for.</summary>
    private static string referer = "";
    private static Action? callbackOnDoDiamondSpend;

    public static void LoadAndShow(BaseScreen? scrBack, int missingCoins, int diamondCost, string referer, Action callbackOnDoDiamondSpend)
    {
        (UIDialogNeedMoreCoins.missingCoins, UIDialogNeedMoreCoins.diamondCost) = (missingCoins, diamondCost);
        (UIDialogNeedMoreCoins.referer, UIDialogNeedMoreCoins.callbackOnDoDiamondSpend) = (referer, callbackOnDoDiamondSpend);
        Open<UIDialogNeedMoreCoins>(scrBack);
    }

    protected override void Wake()
    {
        screenName = "DialogNeedMoreCoins";
        base.Wake();
    }

    public override void Show()
    {
        base.Show();
        lblCoinsAmt.Text = CurrencyBar.Written(missingCoins);
        lblCost.Text = lblPay.Text = CurrencyBar.Written(diamondCost);
        btnNo.LeadUnpaid(CommodityService.GetHCBalance() >= diamondCost ? btnPay : null, btnPay, btnNo);
    }

    private void OnBtnSpendDiamonds()
    {
        Hide(false);
        // The balance is read again at the click. With a cost of 50 and 30 in hand, the next
        // dialog is told that 20 are missing, and closing it leads back here.
        if (CommodityService.GetHCBalance() >= diamondCost)
        {
            callbackOnDoDiamondSpend?.Invoke();
            return;
        }
        UIDialogNeedMoreDiamonds.LoadAndShow(this, "MoreCoins_" + referer, callbackOnDoDiamondSpend,
            diamondCost - CommodityService.GetHCBalance());
    }

    private void OnBtnClose() => Hide(true);
}
