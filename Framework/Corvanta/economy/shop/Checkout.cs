namespace DuridaRuvir;

/// <summary>
/// Where packs are paid. The answer may come when the player is long somewhere else, so it is told here and not by the screen that sold
/// the pack: never during a kick, and over whatever is open then.
/// </summary>
public sealed class Checkout : Service<Checkout, Service.Nobody>, IAPPackService.Observer
{
    private static bool asksStore;

    /// <summary>A ball turns until the store answers; <see cref="StopWaiting"/> ends that, and the purchase stays open.</summary>
    public static void Buy(IAPPack pack, string referer, int instantPercent = 0)
    {
        if (IAPPackService.Get()?.PurchasePack(pack.packID, referer, instantPercent: instantPercent) is not >= 0)
        {
            TellFailure(pack, "NotReady");
            return;
        }
        asksStore = true;
        UtilExt.StartActivityIndicator();
        Refresh();
    }

    /// <summary>A page that was closed never answers. False when nobody waited.</summary>
    public static bool StopWaiting()
    {
        // A screen that went took the ball with it.
        bool waited = asksStore && UtilExt.bActivityIndicatorActive;
        asksStore = false;
        if (waited) UtilExt.StopActivityIndicator();
        return waited;
    }

    private static void Refresh()
    {
        if (UIShop.IsActive()) UIShop.instance!.PopulateUI();
        if (SpecialOfferScreen.IsActive()) SpecialOfferScreen.instance!.UpdateUI();
    }

    /// <summary>Back to what the diamonds were wanted for. Whoever has left the counter stays where he is.</summary>
    private static void Leave()
    {
        if (UIShop.IsActive()) UIShop.instance!.DoClose();
        else if (SpecialOfferScreen.IsActive()) SpecialOfferScreen.instance!.Hide(true);
    }

    // ---- what the store answered

    void IAPPackService.Observer.OnIAPBillerReady() => Refresh();

    void IAPPackService.Observer.OnIAPSuccessful(IAPPack packPurchased, IAPPack packOffered, bool userInitiated, int percentExtraHC)
    {
        StopWaiting();
        if (userInitiated) UIShop.instantPercentMore = 0;
        Refresh();
        if (!userInitiated) return;
        int diamonds = IAPPackService.Get()!.ReceivedDiamonds;
        if (diamonds == 0)
        {
            Log.Error("Purchased IAPPack is not consumable: " + packOffered.packID);
            return;
        }
        var body = Util.FormatUI(Loc("msgPurchSuccBody1"), CurrencyBar.Written(diamonds));
        if (packOffered.AmountB > 0) body += " "
            + Util.FormatUI(Loc("msgPurchSuccBody2"), LocNum(packOffered.AmountB));
        Run(corTell("Purchase Successful", body, MessageBoxType.OK, static _ => Leave(), diamonds,
            at => UIShopPacks.ShowHeap(UIShopPacks.LayOutHeaps(at, 1.7f), packOffered)));
    }

    void IAPPackService.Observer.OnIAPFailed(IAPPack? pack, string reason)
    {
        StopWaiting();
        Refresh();
        if (pack is not null) TellFailure(pack, reason);
    }

    /// <summary>Whoever gives up a special offer may have met with trouble.</summary>
    void IAPPackService.Observer.OnIAPCancelled(IAPPack? pack)
    {
        StopWaiting();
        Refresh();
        if (pack is not null && SpecialOfferScreen.IsActive() && UtilExt.HasSupportAddress) TellFailure(pack, "Cancelled");
    }

    void IAPPackService.Observer.OnIAPDeferred(IAPPack pack, bool userInitiated)
    {
        StopWaiting();
        Refresh();
        if (!userInitiated) return;
        Run(corTell("Purchase Deferred", Util.FormatUI(Loc("msgPurchaseDeferred"), Loc(pack.title)),
            MessageBoxType.OK));
        Leave();
    }

    // ---- and how the player hears of it

    /// <summary>Offers to write to the makers, where they have an address.</summary>
    private static void TellFailure(IAPPack pack, string reason)
    {
        bool answers = UtilExt.HasSupportAddress;
        var body = Util.FormatUI(Loc(answers ? "msgPurchaseFailBody4" : "msgPurchaseFailBody"), Loc(pack.title));
        m_Instance.Run(corTell("Purchase Failed", body, answers ? MessageBoxType.YesNoCancel : MessageBoxType.OK, r =>
        {
            if (r == MessageResponse.Yes) UtilExt.LaunchIAPFailEmail(pack, reason);
        }));
    }

    private static async Routine corTell(string title, string body, MessageBoxType type, Action<MessageResponse>? answered = null,
        int diamonds = 0, Action<Node>? above = null)
    {
        var dialogs = DialogService.Get();
        while (dialogs.IsDialogActive() || HUDFPS.IsInPerformanceCriticalSection()) await Wait.NextFrame;
        dialogs.ShowMessge(Loc(title), body, type, null, null, bPauseResumeTimeScale: true, callback: answered,
            above: above);
        if (diamonds == 0) return;
        SoundList.PlaySoundReceiveDiamonds();
        while (dialogs.IsMessageDialogTweening()) await Wait.NextFrame;
        if (CurrencyBar.Inst is not { } purse) return;
        int before = CommodityService.GetHCBalance() - diamonds;
        await purse.corShow(before, -1, -1);
        await purse.corFlyAndCollectDiamonds(diamonds, diamonds, CommodityService.GetHCCapacity(), null, Vector3.Zero, new(), before);
        await purse.corHide();
    }
}
