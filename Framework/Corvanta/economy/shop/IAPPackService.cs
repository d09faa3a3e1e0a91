namespace DuridaRuvir;

/// <summary>
/// The catalogue of packs. Without a store there is nothing in it to be sold: no packs, no prices and no percentages.
/// </summary>
public sealed partial class IAPPackService
    : Service<IAPPackService, IAPPackService.Observer>, AppSettingsService.Observer, PlayerProgressService.Observer
{
    public interface Observer
    {
        /// <param name="packOffered">What was received: another pack than the one that was paid, where a special offer says so.</param>
        /// <param name="userInitiated">The player pressed the button since the start of the game.</param>
        void OnIAPSuccessful(IAPPack packPurchased, IAPPack packOffered, bool userInitiated, int percentExtraHC) { }
        void OnIAPFailed(IAPPack? pack, string reason) { }
        void OnIAPDeferred(IAPPack pack, bool userInitiated) { }
        void OnIAPCancelled(IAPPack? pack) { }
        /// <summary>The store has told its prices.</summary>
        void OnIAPBillerReady() { }
    }

    private readonly List<IAPPack> m_IAPPacks = IAPPack.ReadAll(Resources.Text("Text/ShopPack_Config") ?? "");
    private IReadOnlyList<IAPPack> m_APPSettingsIAPPacks = [];

    /// <summary>The game can sell at all. Whether the store answers is <see cref="IsBillerInitSuccessful"/>.</summary>
    public static bool HasStore => Platform.Store.IsThere;

    // ---- packs

    /// <summary>Those that the shop shows, in its order.</summary>
    public IReadOnlyList<IAPPack> GetIAPPacks() => HasStore ? m_APPSettingsIAPPacks : [];
    public IAPPack? GetIAPPackByID(string id) => m_IAPPacks.Find(p => p.packID == id);
    public string GetFullPackID(string shortID) => m_IAPPacks.Find(p => p.packID.Contains(shortID))?.packID ?? "";
    /// <summary>What the player has for good.</summary>
    public IEnumerable<IAPPack> Owned => m_IAPPacks.Where(static p => !p.IsConsumable() && p.purchaseStatus == 1);
    public static IAPPack? GetLowestPricedPack() => Get()?.GetIAPPacks().MinBy(static p => p.price);

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings)
    {
        var shown = new List<IAPPack>();
        foreach (var entry in AppSettingsService.GetJsonArr("Shop", false, jnSettings)?.Items ?? [])
        {
            if (GetIAPPackByID(entry["packId"].AsText) is not { } pack) continue;
            pack.bSpecial = entry.Has("special") && entry["special"].AsBool;
            if (entry.Has("quantity") && entry["quantity"].AsInt is > 0 and var amount) pack.consumableAmount = amount;
            if (entry.Has("quantityB") && entry["quantityB"].AsInt is >= 0 and var more) pack.AmountB = more;
            shown.Add(pack);
        }
        m_APPSettingsIAPPacks = shown;
    }

    // ---- a percentage more with the next pack

    /// <summary>In the order in which they were won. One purchase uses them all up.</summary>
    private readonly List<IAPHCPercentMoreOffer> activePercentMoreOffers = [];
    public IReadOnlyList<IAPHCPercentMoreOffer> PercentMoreOffers => HasStore ? activePercentMoreOffers : [];

    /// <summary>Gives the new offer's index.</summary>
    public int ActivatePercentExtraOffer(int percentMore, int expirySecs)
    {
        activePercentMoreOffers.Add(new(percentMore, Time.UtcNow.AddSeconds(expirySecs)));
        UtilExt.GA_LogEvent("Shop", "PercentMoreOfferActivated", Util.Format("expSec:{0}", expirySecs), percentMore,
            fullName: "ShopPercentMoreOfferActivated", evCode: "PMOA");
        return activePercentMoreOffers.Count - 1;
    }

    public int GetBestPercentExtraOffer()
    {
        int best = 0;
        if (HasStore)
            foreach (var o in activePercentMoreOffers)
                if (o.expireAt >= Time.UtcNow) best = Math.Max(best, o.percentMore);
        return best;
    }

    public IAPHCPercentMoreOffer GetPercentMoreOfferAtIndx(int index) =>
        index >= 0 && index < activePercentMoreOffers.Count ? activePercentMoreOffers[index] : default;

    // ---- what is kept

    void PlayerProgressService.Observer.Keep(Ledger l)
    {
        l = l["IAP"];
        if (l.Reads)
        {
            ReadOffers(l.Node["aPMO"]);
            ReadPromises(l.Node["Open"]);
            ReadTransactions(l.Node["Paid"]);
            return;
        }
        if (activePercentMoreOffers.Count > 0 || l.Node["aPMO"] is not { IsArray: true, Count: 0 }) l.Node["aPMO"] = WrittenOffers();
        var (open, paid) = (l["Open"], l["Paid"]);
        open.KeepOnly(promises);
        foreach (var (pack, promise) in promises) promise.Keep(open[pack]);
        paid.KeepOnly(transactions);
        foreach (var (transaction, pack) in transactions) paid.Put(transaction, pack);
    }

    private Json WrittenOffers()
    {
        var offers = Json.NewArray();
        foreach (var o in activePercentMoreOffers)
            offers.Add(Util.Format("{0},{1}", o.percentMore, o.expireAt.ToString(CultureInfo.InvariantCulture)));
        return offers;
    }

    /// <summary>What is over is forgotten.</summary>
    private void ReadOffers(Json kept)
    {
        activePercentMoreOffers.Clear();
        foreach (var item in kept.Items)
            if (item.AsText.Split(',') is [var percent, var until] && Util.TryParseInt(percent, out int more)
                && DateTime.TryParse(until, CultureInfo.InvariantCulture,
                    DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal,
                    out var expireAt) && expireAt >= Time.UtcNow)
                activePercentMoreOffers.Add(new(more, expireAt));
    }

    // ---- the part of the price that arrives

    private const float UsualProceeds = 0.75f;

    public static float GetIAPProceedsScale()
    {
        if (!m_Initialized || AdsService.Get() is null) return UsualProceeds;
        var shares = AppSettingsService.GetJsonNode("IAPService.ProceedsScale", false);
        var country = AdsService.GetLocCountryCode();
        if (shares is not { IsObject: true }) UtilExt.GA_LogException("GetIAPProceedsScale failed: no shares in the settings", false);
        else if (shares[country.Length > 0 && shares.Has(country) ? country : "__"] is { IsArray: true } share)
        {
            if (share.Count > 0) return share[0].AsFloat;
            UtilExt.GA_LogException("GetIAPProceedsScale Android value not found for country code: " + country, false);
        }
        return UsualProceeds;
    }
}
