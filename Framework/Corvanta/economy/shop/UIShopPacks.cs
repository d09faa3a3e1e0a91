namespace DuridaRuvir;

/// <summary>What the store sells, at the right of the mines. Without a store it is not there.</summary>
public sealed partial class UIShopPacks : Component
{
    private const float BannerHeight = 48, BannerRoom = 74;

    private SpecialOffer? offer;
    private IAPPack? bestValue;
    private IAPHCPercentMoreOffer percentMore;
    private bool hasFocus;

    public void UpdateUI(bool besideMines, bool hasFocus)
    {
        if (IAPPackService.Get() is not { } service) return;
        this.hasFocus = hasFocus;
        offer = SpecialOfferService.GetOffer();
        // The pack that is on offer is the only way to the smaller price.
        var packs = service.GetIAPPacks().Where(p => p.IsConsumable() && p != offer?.AtPrice).ToArray();
        bestValue = packs.MinBy(p => Charged(p).price / Math.Max(1, p.consumableAmount + PowerupsWorth * p.AmountB));
        ShowPercentMore(service);
        // In the middle of what is free.
        Node.At(besideMines ? 372 : 640 - Width / 2, 104);
        lstPacks.Node.At(0, goPercentMore.ActiveSelf ? BannerRoom : BannerRoom / 2);
        lstPacks.Show(packs);
    }

    protected override void WhenEnabled() => IAPPackService.Get()?.Hurry();

    /// <summary>What its button takes: the smaller pack's price while the offer runs.</summary>
    private IAPPack Charged(IAPPack pack) => pack == offer?.Offered ? offer.AtPrice : pack;

    /// <summary>One of each, in diamonds.</summary>
    private static int PowerupsWorth => UpgradesService.Get() is not { } s ? 0
        : s.ConvetResourcesToDiamonds(0, 0, Util.kStrAllPowerups().Sum(k => s.GetUpradable(k)?.GetPurchaseCost() ?? 0));

    private void OnBtnBuy(Button pressed)
    {
        if (pressed.UserData is IAPPack pack) Checkout.Buy(Charged(pack), UIShop.referer, UIShop.instantPercentMore);
    }

    // ---- more diamonds for some time

    /// <summary>The best one: a purchase uses up all of them, and gets only this.</summary>
    private void ShowPercentMore(IAPPackService service)
    {
        percentMore = service.PercentMoreOffers.Where(static o => o.expireAt >= Time.UtcNow)
            .OrderByDescending(static o => o.percentMore).ThenByDescending(static o => o.expireAt).FirstOrDefault();
        goPercentMore.SetActive(percentMore.percentMore > 0);
        if (percentMore.percentMore > 0)
            lblPercentMore.textLoc = Util.FormatUI(Loc("IAPPerMoreOffer"), LocNum(percentMore.percentMore));
        ShowTimeLeft();
    }

    /// <summary>Every second. False when the time is over.</summary>
    public bool ShowTimeLeft()
    {
        goUnreachable.SetActive(IAPPackService.Get()?.IsStoreAway == true);
        if (!goPercentMore.ActiveSelf) return true;
        double secs = (percentMore.expireAt - Time.UtcNow).TotalSeconds;
        if (secs < 0) return false;
        lblPercentMoreLeft.textLoc = UtilExt.ConvertSecondsToReadableTime((long)secs, bShortStrings: true, depth: 4);
        return true;
    }
}
