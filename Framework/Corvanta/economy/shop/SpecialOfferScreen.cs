/*
 * Shows the offer that SpecialOfferService has running and starts its purchase. A menu can let it
 * pop up through TryShow, or open it directly through LoadAndShow; either way Show puts off the
 * next pop-up and fills the card. The offer last seen is kept in a field, so the card and the buy
 * button go on with the same packs when its time is over.
 */
namespace DuridaRuvir;

/// <summary>Sells a pack at the price of a smaller one.</summary>
public sealed partial class SpecialOfferScreen : BaseScreen
{
    private const string PrefNextTime = "SpecialOfferNextPopUpTime";

    private SpecialOffer? offer;

    /// <summary>The offer shows itself over a menu, once in a while.</summary>
    public static bool TryShow(BaseScreen menu)
    {
        // GetOffer is asked last because asking can open an offer and start its clock. While
        // pop-ups are off or one was seen lately, this method leaves that alone.
        if (!AppSettingsService.GetBoolVal("SpecialOfferService.PopupEnabled", true, false) || WasSeenLately
            || SpecialOfferService.GetOffer() is null) return false;
        UtilExt.GA_LogEvent("SpecialOffer", "PoppingUp", "", 0, fullName: "SpecialOfferPoppingUp", evCode: "SOPU");
        menu.Hide(false);
        LoadAndShow(menu);
        return true;
    }

    private static int MinsBetween => AppSettingsService.GetIntVal("SpecialOfferService.MinsBetweenPopups", 60, false);

    /// <summary>A next time that lies too far away was left by another clock.</summary>
    private static bool WasSeenLately => Util.PlayerPrefsGetDateTime(PrefNextTime) is { } next
        && (next - Time.UtcNow).TotalMinutes is > 0 and var wait && wait <= MinsBetween;

    public static void LoadAndShow(BaseScreen? scrBack) => Open<SpecialOfferScreen>(scrBack);

    public override void Show()
    {
        base.Show();
        // Set here and not in TryShow, so a visit the player chose also delays the pop-up: opened
        // at 12:00 with 60 minutes between, none comes by itself before 13:00.
        Util.PlayerPrefsSetDateTime(PrefNextTime, Time.UtcNow.AddMinutes(MinsBetween));
        UpdateUI();
        if (offer is null) return;
        UtilExt.GA_LogEvent("SpecialOffer", "ScreenOpened",
            Util.Format("tLeft:{0:0}, ttas:{1:0}, ttsfl:{2:0}, band:{3}, lPrice:{4:0.00}, amt:{5}",
                SpecialOfferService.Get()!.GetSpecialOfferSecsLeft(), TimerService.GetTotalUpdateTimeAllSessions(),
                TimerService.Get()!.GetTotalTimeSinceFirstLaunch(), offer.Band, offer.AtPrice.price, offer.Offered.consumableAmount),
            0, evCode: "SOSO");
    }

    /// <summary>What was seen stays while the player looks at it, though its time runs out.</summary>
    public override void UpdateUI()
    {
        offer = SpecialOfferService.GetOffer() ?? offer;
        if (offer is null) return;
        lblPercent.Text = offer.Tag;
        UIShopPacks.ShowHeap(heaps, offer.Offered);
        lblDiamonds.Text = CurrencyBar.Written(IAPPackService.Get()!.GetDiamondsWith(offer.Offered, 0));
        // The old price is that of the pack that is offered, the new one that of the smaller pack,
        // which is also what OnBtnBuy hands to the checkout.
        lblOldPrice.Text = offer.Offered.priceStringLocalized;
        lblNewPrice.textLoc = IAPPackService.Get()!.IsWaiting(offer.AtPrice) ? Loc("deferred") : offer.AtPrice.priceStringLocalized;
        btnBuy.Interactable = offer.AtPrice.purchaseStatus != -1;
    }

    private void OnBtnBuy()
    {
        if (offer is not null) Checkout.Buy(offer.AtPrice, "SpecialOffer");
    }

    private void OnBtnClose()
    {
        // When StopWaiting returns true, the click has done its work there and the screen stays
        // open.
        if (!Checkout.StopWaiting()) Hide(true);
    }
}
