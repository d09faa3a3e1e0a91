namespace DuridaRuvir;

/// <summary>
/// Says that diamonds are missing, and leads to the shop when there is one. Closing it leads back to the screen that asked.
/// </summary>
public sealed partial class UIDialogNeedMoreDiamonds : BaseScreen
{
    /// <summary>What the diamonds were wanted for.</summary>
    private static string referer = "";
    private static Action? callbackOnShopClosed;

    /// <param name="callbackOnShopClosed">Goes on with what the diamonds were wanted for, if the player gets some in the shop now.</param>
    public static void LoadAndShow(BaseScreen? scrBack, string referer, Action? callbackOnShopClosed = null)
    {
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
        btnShop.Node.SetActive(UIShop.SellsPacks);
        btnDone.Node.SetActive(!UIShop.SellsPacks);
        var percent = PercentOff();
        offer.SetActive(percent is not null);
        if (percent is { } p) lblPercentOff.Text = Util.FormatUI(Loc("percentOff"), Util.Format("{0:0}", p));
    }

    /// <summary>Null while no special offer runs, or when its packs are not in the catalogue.</summary>
    private static decimal? PercentOff()
    {
        if (SpecialOfferService.Get()?.GetSpecialOfferSecsLeft() is not >= 1) return null;
        if (SpecialOfferService.GetPlayerBandJson(PlayerProgressService.Get()?.totalIAPSpend ?? 0) is not { } band) return null;
        var packs = IAPPackService.Get();
        return packs?.GetIAPPackByID(band["OfferedPack"].AsText) is { price: > 0 } offered
            && packs.GetIAPPackByID(band["AtPricePack"].AsText) is { } atPrice
            ? 100 * (offered.price - atPrice.price) / offered.price
            : null;
    }

    private void OnBtnShop()
    {
        Hide(false);
        Purchase.GoToShop(referer, callbackOnShopClosed);
        PlayerProgressService.Get()?.OnNoMoreHCScreenToShop();
    }

    private void OnBtnClose() => Hide(true);
}
