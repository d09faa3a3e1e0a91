namespace DuridaRuvir;

/// <summary>The catalogue of packs and what a completed purchase grants.</summary>
public sealed partial class IAPPackService : Service<IAPPackService, IAPPackService.Observer>
{
    public interface Observer
    {
        void OnIAPSuccessful(IAPPack packPurchased, IAPPack packOffered, bool userInitiated, int percentExtraHC) { }
        void OnIAPFailed(IAPPack? pack, string reason) { }
        void OnIAPDeferred(IAPPack pack, bool userInitiated) { }
        void OnIAPCancelled(IAPPack? pack) { }
        void OnIAPBillerReady() { }
    }

    public IReadOnlyList<IAPPack> GetIAPPacks() => [];
    public IAPPack? GetIAPPackByID(string id) => null;
    public string GetFullPackID(string shortID) => "";
    public static IAPPack? GetLowestPricedPack() => null;
    /// <summary>Gives the new offer's index.</summary>
    public int ActivatePercentExtraOffer(int percentMore, int expirySecs) => 0;
    public int GetBestPercentExtraOffer() => 0;
    public IAPHCPercentMoreOffer GetPercentMoreOfferAtIndx(int index) => default;
    public static float GetIAPProceedsScale() => 0.75f;
}
