namespace DuridaRuvir;

/// <summary>
/// One request to a phone's advert network, and the advert that it brings. The network answers on threads of its own, and draws the advert
/// with the system's views, which lie over the game: see <c>AdmobNativeAd.Loader.cs</c> and <c>AdmobNativeAd.Views.cs</c>.
/// </summary>
public sealed partial class AdmobNativeAd
{
    public enum eMediaAspect { UNKNOWN, ANY, LANDSCAPE, PORTRAIT, SQUARE }

    public enum eAdChoicePlacement { TOP_LEFT, TOP_RIGHT, BOTTOM_RIGHT, BOTTOM_LEFT, INVISIBLE }

    /// <summary>The first is told on the main thread, all others on the network's.</summary>
    public interface IListener
    {
        void OnNativeAdLoaded(AdmobNativeAd ad);
        void OnAdClicked();
        void OnAdClosed() { }
        void OnAdFailedToLoad(string error);
        void OnAdPaid(double value, string currency);
        void OnAdImpression();
        void OnAdLoaded() { }
        void OnAdOpened() { }
    }

    public static eMediaAspect mediaAspect { get; set; } = eMediaAspect.LANDSCAPE;

    private readonly IJavaBridge java;
    private readonly IListener listener;
    private readonly eAdChoicePlacement adChoicePlacement = eAdChoicePlacement.TOP_RIGHT;

    public string headline { get; private set; } = "";
    public string body { get; private set; } = "";
    public string callToAction { get; private set; } = "";
    /// <summary>Who served it through this network; empty when nobody else did.</summary>
    public string adapter { get; private set; } = "";
    public string iconURL { get; private set; } = "";
    public string imageURL { get; private set; } = "";
    /// <summary>The game loads the pictures.</summary>
    public bool bManualImgDownload { get; private set; } = true;
    // Set on the main thread, read on the network's.
    private volatile AdLoaderData? currAdLoader;
    private volatile object? nativeAd;

    public AdmobNativeAd(IJavaBridge java, IListener listener)
    {
        (this.java, this.listener) = (java, listener);
        ReadPrecisionTypes(java);
    }

    public void LoadAd(string placementId, AdmobAdRequest adRequest, bool manualDownload)
    {
        bManualImgDownload = manualDownload;
        currAdLoader = GetUnusedAdLoader(placementId);
        java.Call(currAdLoader.adLoader, "loadAd", adRequest.Build(java));
    }

    /// <summary>It came, on the main thread and outside a kick.</summary>
    private void Take(object? ad)
    {
        if (ad is null)
        {
            if (currAdLoader is not null) listener.OnAdFailedToLoad("null nativeAd");
            return;
        }
        // Nobody waits any more, or an earlier request of the same loader was answered late.
        if (currAdLoader is not { } loader || nativeAd is not null)
        {
            java.Call(ad, "destroy");
            return;
        }
        (headline, body, callToAction) = (Text(ad, "getHeadline"), Text(ad, "getBody"), Text(ad, "getCallToAction"));
        adapter = java.Call(ad, "getResponseInfo") is { } info ? Text(info, "getMediationAdapterClassName") : "";
        if (bManualImgDownload)
        {
            iconURL = AddressOf(java.Call(ad, "getIcon"));
            if (java.Call(ad, "getImages") is { } images && java.Call(images, "size") is > 0)
                imageURL = AddressOf(java.Call(images, "get", 0));
        }
        nativeAd = ad;
        if (loader.listnerForPaid is { } paid) java.Call(ad, "setOnPaidEventListener", paid.Java);
        listener.OnNativeAdLoaded(this);
    }

    private string Text(object on, string method) => java.Call(on, method) as string ?? "";
    private string AddressOf(object? image) => image is not null && java.Call(image, "getUri") is { } uri ? Text(uri, "toString") : "";

    /// <summary>Gives the loader back, takes the views off the screen and ends the advert.</summary>
    public void Destroy()
    {
        currAdLoader?.bInUse = false;
        currAdLoader = null;
        var ad = nativeAd;
        nativeAd = null;
        java.RunOnUiThread(() =>
        {
            ClearViews();
            // Only when no view shows it any more.
            if (ad is not null) TimerService.m_Instance.ExecuteOnNextUpdate(() => java.Call(ad, "destroy"));
        });
    }
}
