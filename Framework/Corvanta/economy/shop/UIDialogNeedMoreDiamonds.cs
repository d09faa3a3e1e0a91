namespace DuridaRuvir;

/// <summary>
/// Says that diamonds are missing, and leads to the shop when there is one. Closing it leads back to the screen that asked.
/// </summary>
public sealed partial class UIDialogNeedMoreDiamonds : BaseScreen
{
    /// <summary>What the diamonds were wanted for.</summary>
    private static string referer = "";
    private static Action? callbackOnShopClosed;
    private static int missing;

    /// <param name="callbackOnShopClosed">Goes on with what the diamonds were wanted for, if the player gets some in the shop now.</param>
    /// <param name="missing">How many.</param>
    public static void LoadAndShow(BaseScreen? scrBack, string referer, Action? callbackOnShopClosed = null, int missing = 0)
    {
        UIDialogNeedMoreDiamonds.missing = missing;
        (UIDialogNeedMoreDiamonds.referer, UIDialogNeedMoreDiamonds.callbackOnShopClosed) = (referer, callbackOnShopClosed);
        Open<UIDialogNeedMoreDiamonds>(scrBack);
    }

    protected override void Wake()
    {
        screenName = "DialogNeedMoreDiamonds";
        base.Wake();
    }

    public override void Show()
    {
        base.Show();
        PopulateUI();
    }

    private void PopulateUI()
    {
        lblMissing.Text = CurrencyBar.Written(missing);
        lblMissing.Node.Parent!.SetActive(missing > 0);
        btnShop.Node.SetActive(UIShop.SellsPacks);
        btnDone.Node.SetActive(!UIShop.SellsPacks);
        var running = SpecialOfferService.GetOffer();
        offer.SetActive(running is not null);
        if (running is not null) lblPercentOff.Text = running.Tag;
    }

    private void OnBtnShop()
    {
        Hide(false);
        Purchase.GoToShop(referer, callbackOnShopClosed);
        PlayerProgressService.Get()?.OnNoMoreHCScreenToShop();
    }

    private void OnBtnClose() => Hide(true);
}
