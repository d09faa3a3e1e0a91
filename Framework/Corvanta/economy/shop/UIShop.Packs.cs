namespace DuridaRuvir;

// What the store sells, at the right of the mines.
public sealed partial class UIShop
{
    private const float PacksTop = 104, BannerHeight = 48, BannerGap = 26;
    private const float BannerRoom = BannerHeight + BannerGap;

    /// <summary>Diamonds can be bought here.</summary>
    public static bool SellsPacks => IAPPackService.HasStore;

    /// <summary>Percent more with the next purchase in this visit: an advert that led here promised it.</summary>
    public static int instantPercentMore { get; set => field = value is >= 0 and <= 100 ? value : 0; }

    private SpecialOffer? offer;
    private IAPPack? bestValue;

    private void ShowPacks()
    {
        if (!SellsPacks || IAPPackService.Get() is not { } service) return;
        offer = SpecialOfferService.GetOffer();
        // The pack that is on offer is the only way to the smaller price.
        var packs = service.GetIAPPacks().Where(p => p.IsConsumable() && p != offer?.AtPrice).ToArray();
        bestValue = packs.MinBy(p => Charged(p).price / Math.Max(1, p.consumableAmount + PowerupsWorth * p.AmountB));
        bool more = ShowPercentMore();
        // In the middle of what is free.
        goPacks.At(OpenMines.Any() ? 372 : 640 - PacksWidth / 2, PacksTop);
        lstPacks.Node.At(0, more ? BannerRoom : BannerRoom / 2);
        lstPacks.Show(packs);
        goUnreachable.SetActive(!service.IsBillerInitSuccessful());
    }

    /// <summary>What its button takes: the smaller pack's price while the offer runs.</summary>
    private IAPPack Charged(IAPPack pack) => pack == offer?.Offered ? offer.AtPrice : pack;

    /// <summary>One of each, in diamonds.</summary>
    private static int PowerupsWorth =>
        UpgradesService.Get() is { } s ? s.ConvetResourcesToDiamonds(0, 0, Util.kStrAllPowerups().Sum(k => s.GetUpradable(k)?.GetPurchaseCost() ?? 0))
            : 0;

    private void OnBtnBuy(Button pressed)
    {
        if (pressed.UserData is IAPPack pack) Checkout.Buy(Charged(pack), referer, instantPercentMore);
    }

    // ---- more diamonds for some time

    private IAPHCPercentMoreOffer percentMore;

    /// <summary>The best one: a purchase uses up all of them, and gets only this.</summary>
    private bool ShowPercentMore()
    {
        percentMore = IAPPackService.Get()!.PercentMoreOffers.Where(static o => o.expireAt >= Time.UtcNow)
            .OrderByDescending(static o => o.percentMore).ThenByDescending(static o => o.expireAt).FirstOrDefault();
        goPercentMore.SetActive(percentMore.percentMore > 0);
        if (percentMore.percentMore == 0) return false;
        lblPercentMore.textLoc = Util.FormatUI(Loc("IAPPerMoreOffer"), LocNum(percentMore.percentMore));
        ShowTimeLeft();
        return true;
    }

    /// <summary>Every second.</summary>
    private void ShowTimeLeft()
    {
        if (!SellsPacks || !goPercentMore.ActiveSelf) return;
        double secs = (percentMore.expireAt - Time.UtcNow).TotalSeconds;
        if (secs >= 0) lblPercentMoreLeft.textLoc = UtilExt.ConvertSecondsToReadableTime((long)secs, bShortStrings: true, depth: 4);
        else ShowPacks();
    }

    // ---- leaving

    /// <summary>Back first ends the waiting for the store. An offer of this visit is not given up unasked.</summary>
    private void OnBtnBack()
    {
        if (Checkout.StopWaiting()) return;
        if (instantPercentMore < 1) DoClose();
        else
            DialogService.Get().ShowMessge(Loc("InstantOfferShopCloseMsgTitle"), Loc("InstantOfferShopCloseMsgBody"),
                MessageBoxType.YesNoCancel, r =>
                {
                    if (r == MessageResponse.Yes) TimerService.Get()?.ExecuteOnNextUpdate(DoClose);
                });
    }
}
