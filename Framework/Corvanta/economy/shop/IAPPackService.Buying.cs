namespace DuridaRuvir;

// Between the button and the payment. The store may answer after minutes, at the next start or never.
public sealed partial class IAPPackService
{
    private const int Handed = 3, NotSold = -1;
    private const float SecsToFirstCall = 5, SecsBetweenCalls = 60;
    /// <summary>A page that opens later than this surprises the player.</summary>
    private const float LongestWaitForDisk = 10;

    /// <summary>By the pack that is to be paid: one open purchase each.</summary>
    private readonly Dictionary<string, IAPPromise> promises = [];
    /// <summary>Packs whose button was pressed since the start.</summary>
    private readonly HashSet<string> pressed = [];
    private bool connected, hurries;
    /// <summary>The last call found nobody.</summary>
    public bool IsStoreAway { get; private set; }

    /// <summary>The store has told its prices.</summary>
    public bool IsBillerInitSuccessful() => connected;
    /// <summary>Its button was pressed, and nobody knows yet whether it is paid.</summary>
    public bool IsWaiting(IAPPack pack) => promises.GetValueOrDefault(pack.packID) is { Waits: true };

    // ---- the store

    /// <summary>The player is in the shop.</summary>
    public void Hurry() => hurries = true;

    protected override void FirstFrame()
    {
        if (!HasStore) return;
        Platform.Store.Told = news => HUDFPS.ExecuteInNonPerformanceCriticalSection(() => Hear(news));
        Run(corConnect());
    }

    /// <summary>What was paid is told again after each call, so the player's progress must be there.</summary>
    private async Routine corConnect()
    {
        await Wait.Until(PlayerProgressService.IsInitialized);
        for (float secs = SecsToFirstCall; !connected; secs = SecsBetweenCalls)
        {
            for (double end = Time.RealTime + secs; Time.RealTime < end && !hurries;) await Wait.NextFrame;
            hurries = false;
            await Yielders.PerformanceCriticalSecEnd;
            Platform.Store.Connect([.. m_IAPPacks.Select(static p => p.packID)], OnConnected);
        }
    }

    private void OnConnected(IReadOnlyList<StoreProduct>? products)
    {
        IsStoreAway = products is null;
        if (products is null) return;
        foreach (var sold in products) GetIAPPackByID(sold.Id)?.SetProduct(sold);
        foreach (var pack in m_IAPPacks)
            // The money went back.
            if (!pack.IsConsumable() && pack.product is { Owned: false }) Forget(pack);
        UpdateOwned();
        connected = true;
        observers.Tell(static o => o.OnIAPBillerReady());
    }

    // ---- the player

    /// <summary>
    /// 3 when the store is asked, -1 when the pack is not for sale. A pack that is waiting leads to the same purchase again.
    /// </summary>
    /// <param name="commodities">More goods than the pack has, as "HC=800_SC1=1000": the larger number of diamonds counts.</param>
    public int PurchasePack(string packID, string referer, string commodities = "", int instantPercent = 0)
    {
        if (!connected || GetIAPPackByID(packID) is not { product: not null } pack) return NotSold;
        pressed.Add(packID);
        if (!IsWaiting(pack)) promises[packID] = Promise(pack, referer, commodities, instantPercent);
        double asked = Time.RealTime;
        PlayerProgressService.OnceSaved(() =>
        {
            if (IsWaiting(pack) && Time.RealTime - asked < LongestWaitForDisk) Platform.Store.Buy(packID);
        });
        PlayerProgressService.SaveNow();
        return Handed;
    }

    private IAPPromise Promise(IAPPack pack, string referer, string commodities, int instantPercent)
    {
        var offer = SpecialOfferService.Get();
        var offered = offer?.AvailSpecialOffer_GetAmount(pack);
        return new IAPPromise
        {
            GrantedPack = offered?.packID ?? "",
            Band = offered is null ? "" : offer!.jnPlayerBand!["Name"].AsText,
            PercentExtraHC = GetBestPercentExtraOffer(),
            InstantPercent = instantPercent,
            Commodities = commodities,
            Referer = referer,
        };
    }

    // ---- its answers

    private void Hear(StoreNews news)
    {
        var pack = GetIAPPackByID(news.Id);
        switch (news.Outcome)
        {
            case StoreOutcome.Paid:
                ProcessPurchase(news);
                break;
            case StoreOutcome.Deferred when pack is not null:
                pack.purchaseStatus = -1;
                observers.Tell(o => o.OnIAPDeferred(pack, pressed.Contains(news.Id)));
                break;
            case StoreOutcome.Cancelled when Close(news.Id):
                observers.Tell(o => o.OnIAPCancelled(pack));
                break;
            case StoreOutcome.Failed when Close(news.Id):
                observers.Tell(o => o.OnIAPFailed(pack, news.Reason));
                break;
        }
    }

    /// <summary>It can be bought anew. True when somebody waits to hear of it.</summary>
    private bool Close(string packID)
    {
        if (GetIAPPackByID(packID) is { purchaseStatus: -1 } pack) pack.purchaseStatus = 0;
        if (promises.TryGetValue(packID, out var promise))
        {
            promise.Waits = false;
            PlayerProgressService.SaveNow();
        }
        return pressed.Remove(packID);
    }

    private void ReadPromises(Json kept)
    {
        promises.Clear();
        foreach (var pack in kept.Keys) (promises[pack] = new IAPPromise()).Keep(Ledger.From(kept[pack]));
    }
}
