/*
 * Turns a payment that the store reports into goods, and keeps it from being granted twice into
 * the same progress. ProcessPurchase notes the transaction, grants diamonds or permanent items,
 * counts the spending, tells the observers, and lets the store finish the payment only after the
 * progress is saved. These steps share the list of transactions: it stops a second grant and,
 * together with what the store says is owned, decides in UpdateOwned which permanent packs the
 * player has. ReadTransactions refills it from the kept progress, and Forget takes refunded
 * payments out.
 */
namespace DuridaRuvir;

// What a payment brings: once, whatever is killed, told twice or read again in between.
public sealed partial class IAPPackService
{
    /// <summary>All that were granted, with their pack. A payment that is listed here only has to be finished.</summary>
    private readonly Dictionary<string, string> transactions = [];

    /// <summary>Diamonds that the purchase brought of which the observers are told.</summary>
    public int ReceivedDiamonds { get; private set; }

    public void ProcessPurchase(StoreNews paid)
    {
        if (transactions.ContainsKey(paid.Transaction))
        {
            FinishOnceSaved(paid);
            return;
        }
        // The store tells it again at every start, until a catalogue comes that knows it.
        if (GetIAPPackByID(paid.Id) is not { } pack || paid.Transaction.Length == 0)
        {
            UtilExt.GA_LogException($"Paid, but there is no such pack: '{paid.Id}' {paid.Transaction}", false);
            return;
        }
        var promise = promises.GetValueOrDefault(pack.packID) ?? new IAPPromise();
        promises.Remove(pack.packID);
        // Noted before the grant, since GrantForGood works out ownership from this list.
        transactions[paid.Transaction] = pack.packID;
        bool userInitiated = pressed.Remove(pack.packID);
        var granted = pack.IsConsumable() ? GrantConsumable(pack, promise) : GrantForGood(pack);
        // A permanent pack that arrives without a press since the start is not counted as
        // spending.
        if (pack.IsConsumable() || userInitiated) CountSpending(pack, paid, promise);
        observers.Tell(o => o.OnIAPSuccessful(pack, granted, userInitiated, promise.PercentExtraHC));
        FinishOnceSaved(paid);
        PlayerProgressService.Get()?.CloudSync("IAPPackService", false);
    }

    /// <summary>
    /// The store may finish only when the grant is saved. If the game dies earlier, the payment is
    /// told again, is missing from the saved list and is granted anew.
    /// </summary>
    private void FinishOnceSaved(StoreNews paid)
    {
        PlayerProgressService.OnceSaved(() =>
        {
            if (transactions.ContainsKey(paid.Transaction)) Platform.Store.Finish(paid.Transaction);
            // Another copy of the progress has taken the place of the one that was paid into.
            else ProcessPurchase(paid);
        });
        PlayerProgressService.SaveNow();
    }

    // ---- diamonds

    private IAPPack GrantConsumable(IAPPack pack, IAPPromise promise)
    {
        pack.purchaseStatus = 1;
        var granted = GetIAPPackByID(promise.GrantedPack) ?? pack;
        if (promise.Band.Length > 0) SpecialOfferService.Get()?.OnOfferAvailed(promise.Band);
        int percent = promise.PercentExtraHC;
        var source = percent >= 1 ? "IAP-PerMorOfr-" + Util.ToString(percent) : granted == pack ? "IAP" : "IAP-SplOfr";
        // With 500 diamonds, 20 percent more makes 600. Commodities "HC=800_SC1=1000" pay out the
        // 1000 coins inside the call and return 800, so 800 is credited. An instant 10 percent is
        // reckoned from the 500 and adds 50, which makes ReceivedDiamonds 850.
        int diamonds = Math.Max(WithExtra(granted, percent), GrantCommodities(promise.Commodities));
        int instant = InstantExtra(granted, promise.InstantPercent);
        CommodityService.CreditHC(diamonds, source);
        if (instant > 0) CommodityService.CreditHC(instant, "IAP-InstOfr");
        ReceivedDiamonds = diamonds + instant;
        if (granted.AmountB > 0)
            foreach (var powerup in Util.kStrAllPowerups())
                UpgradesService.Get()?.GetUpradable(powerup)?.CreditBalance(granted.AmountB, source);
        if (percent > 0) activePercentMoreOffers.Clear();
        return granted;
    }

    /// <summary>
    /// Multiplied as long so that a large amount does not overflow, then capped. The division drops
    /// the fraction: 99 with 10 percent gives 108, while InstantExtra rounds its 9.9 up to 10.
    /// </summary>
    private static int WithExtra(IAPPack pack, int percent) =>
        (int)Math.Min((long)pack.consumableAmount * (100 + percent) / 100, int.MaxValue);
    private static int InstantExtra(IAPPack pack, int percent) => (int)Math.Ceiling(pack.consumableAmount * (percent / 100m));

    /// <summary>What the pack says it holds: the better of what is offered for some time and at this visit. Both come.</summary>
    public int GetDiamondsWith(IAPPack pack, int instantPercent) =>
        Math.Max(WithExtra(pack, GetBestPercentExtraOffer()), pack.consumableAmount + InstantExtra(pack, instantPercent));

    /// <summary>Gives the diamonds among them, which are not paid out beside those of the pack.</summary>
    private static int GrantCommodities(string commodities)
    {
        int diamonds = 0;
        foreach (var item in commodities.Split('_', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            // An entry that is not name=number keeps its whole text as the name, with amount 0. A
            // negative number becomes 0.
            var (name, amount) = item.Split('=') is [var n, var a] && Util.TryParseInt(a, out int v) ? (n, Math.Max(0, v)) : (item, 0);
            // Diamond entries are not summed: the last one counts.
            if (name is "HC" or "Gems" or "Diamonds") diamonds = amount;
            else if (name is "SC1") CommodityService.CreditSC1(amount, "IAP", true);
            else CommodityService.m_Instance.CreditCommodity(name.Replace("Up.", "Upgradable."), amount, "IAP");
        }
        return diamonds;
    }

    // ---- what is bought for good

    private IAPPack GrantForGood(IAPPack pack)
    {
        UpdateOwned();
        foreach (var p in Bundled(pack).Prepend(pack)) ItemsModelService.Get().OnPackPurchased(p);
        // Cleared so that observers do not read the diamonds of an earlier purchase.
        ReceivedDiamonds = 0;
        return pack;
    }

    /// <summary>
    /// Goes one level deep: a bundle within a bundle is not opened. Ids that the catalogue lacks
    /// are dropped.
    /// </summary>
    private IEnumerable<IAPPack> Bundled(IAPPack pack) =>
        pack.bundledPacksIDs.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(GetIAPPackByID)
            .OfType<IAPPack>();

    private void UpdateOwned()
    {
        // Two passes, because a bundle may mark a pack that stands later in the list, and in a
        // single pass the reset could undo it. Status -1 stays unless the pack proves to be owned.
        foreach (var pack in m_IAPPacks)
            if (!pack.IsConsumable() && pack.purchaseStatus == 1) pack.purchaseStatus = 0;
        foreach (var pack in m_IAPPacks)
            if (!pack.IsConsumable() && (pack.product?.Owned == true || transactions.ContainsValue(pack.packID)))
                foreach (var p in Bundled(pack).Prepend(pack)) p.purchaseStatus = 1;
    }

    private void Forget(IAPPack refunded)
    {
        var payments = transactions.Where(t => t.Value == refunded.packID).Select(static t => t.Key).ToArray();
        foreach (var t in payments) transactions.Remove(t);
        // With no payment noted, this progress was granted nothing for the pack, so nothing is
        // taken back.
        if (payments.Length == 0) return;
        UpdateOwned();
        foreach (var p in Bundled(refunded).Prepend(refunded)) ItemsModelService.Get().OnPackRefunded(p);
    }

    private void ReadTransactions(Json kept)
    {
        transactions.Clear();
        foreach (var t in kept.Keys) transactions[t] = kept[t].AsText;
        UpdateOwned();
    }

    // ---- books

    private static void CountSpending(IAPPack pack, StoreNews paid, IAPPromise promise)
    {
        // This takes the store's price with its currency. The totals below take configPrice, which
        // stays the same whatever currency the player pays in.
        UtilExt.GA_LogPurchase(pack.packID, (float)pack.price, pack.product?.Currency ?? "", "GooglePlayStore", paid.Transaction);
        PlayerProgressService.Get()?.OnIAPSpend((float)pack.configPrice);
        UtilExt.GA_AddMetric_IAPSpend((float)pack.configPrice);
        int value = (int)Math.Ceiling(pack.configPrice);
        UtilExt.GA_LogEvent("Shop", "Purchase Completed", $"{pack.packID},{paid.Transaction}", value, logToFB: true,
            fullName: "ShopPurchaseCompleted", evCode: "SPCm");
        if (promise.Band.Length > 0)
            UtilExt.GA_LogEvent("SpecialOfferPurchased", promise.Band,
                Util.Format("tgpt:{0},ttsfl:{1},localPrice:{2}", TimerService.GetTotalUpdateTimeAllSessions(),
                    TimerService.Get()!.GetTotalTimeSinceFirstLaunch(), pack.priceStringLocalized),
                (long)Math.Round(pack.configPrice), logToFB: true, evCode: "SOPu");
        UtilExt.GA_LogEvent("Shop", "Purchase Referer", promise.Referer, value, logToFB: true, fullName: "ShopPurRefrr");
    }
}
