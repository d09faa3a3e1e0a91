/*
 * Builds the network's loaders and carries their answers back to the advert that asked. LoadAd
 * takes a loader through GetUnusedAdLoader, which reuses a free one with the same settings or
 * builds another, and points its proxies at the new advert. A loaded advert goes over the main
 * thread to Take, while Paid and Told call the game's listener directly on the thread that brought
 * the answer. The loader stays taken until Destroy gives it back, after a failed load as well.
 */
namespace DuridaRuvir;

// The network's loaders live as long as the game. Each serves one request after the other: its listeners are told whom they serve.
public sealed partial class AdmobNativeAd
{
    private const string Ads = "com.google.android.gms.ads.", Native = Ads + "nativead.", PlugIn = "com.duridaruvir.";

    /// <summary>How sure the network is of what it pays.</summary>
    private static int ESTIMATED, PRECISE, UNKNOWN = int.MinValue;

    private static readonly Dictionary<string, List<AdLoaderData>> dicAdLoaders = [];

    /// <summary>An object on the other side, and whom it calls on this one.</summary>
    private sealed class Proxy
    {
        public readonly object Java;
        /// <summary>
        /// Changed when a loader is handed on, while the network's threads read it; volatile lets
        /// them see the change.
        /// </summary>
        public volatile AdmobNativeAd Serves;

        public Proxy(AdmobNativeAd serves, string interfaceName, Action<AdmobNativeAd, string, object?> answer)
        {
            Serves = serves;
            // Serves is read at the moment of the call, so one Java object can answer for a later
            // advert without being built again. Just the first argument is passed on.
            Java = serves.java.Implement(interfaceName, (method, arguments) => answer(Serves, method, arguments.FirstOrDefault()));
        }
    }

    private sealed class AdLoaderData
    {
        public bool bInUse;
        public readonly object adLoader;
        private readonly Proxy listnerForLoaded, listnerForAd;
        public readonly Proxy? listnerForPaid;

        public AdLoaderData(AdmobNativeAd bridge, string placementId)
        {
            var java = bridge.java;
            if (AdsService.bUseOnPaidEventListener)
                listnerForPaid = new(bridge, Ads + "OnPaidEventListener", static (b, _, value) => b.Paid(value));
            // The advert is settled before the jump to the main thread: an answer that is already
            // queued stays with the one it was meant for, even if the loader changes hands
            // meanwhile.
            listnerForLoaded = new(bridge, Native + "NativeAd$OnNativeAdLoadedListener", static (b, _, ad) =>
                TimerService.m_Instance.ExecuteOnMainThread_NCS(() => b.Take(ad)));
            listnerForAd = new(bridge, PlugIn + "AdmobAdListener", static (b, method, argument) => b.Told(method, argument));

            // The network's AdListener is a class, and the proxy can implement an interface at
            // most, so this Java object stands between them and forwards the calls.
            var forwards = java.Create(PlugIn + "AdmobNativeAdListenerBridge");
            java.Call(forwards, "setListener", listnerForAd.Java);
            var options = java.Create(Native + "NativeAdOptions$Builder");
            // Both enums cross over as plain numbers, so the order of their members matters:
            // LANDSCAPE goes as 2, TOP_RIGHT as 1.
            java.Call(options, "setMediaAspectRatio", (int)mediaAspect);
            java.Call(options, "setAdChoicesPlacement", (int)bridge.adChoicePlacement);
            if (bridge.bManualImgDownload) java.Call(options, "setReturnUrlsForImageAssets", true);
            var builder = java.Create(Ads + "AdLoader$Builder", bridge.Context, placementId);
            java.Call(builder, "forNativeAd", listnerForLoaded.Java);
            java.Call(builder, "withAdListener", forwards);
            java.Call(builder, "withNativeAdOptions", java.Call(options, "build"));
            adLoader = java.Call(builder, "build")!;
        }

        /// <summary>
        /// Has to come before loadAd, or the answer would go to the previous advert. Destroy leaves
        /// the proxies as they are; a late answer then finds currAdLoader null and is dropped.
        /// </summary>
        public void Serve(AdmobNativeAd bridge)
        {
            bInUse = true;
            listnerForLoaded.Serves = listnerForAd.Serves = bridge;
            listnerForPaid?.Serves = bridge;
        }
    }

    /// <summary>What a loader was built for cannot be changed.</summary>
    private string GetKey(string placementId) => Util.Format("{0}-{1}-{2}-{3}-{4}", placementId, mediaAspect, adChoicePlacement,
        bManualImgDownload, Util.BoolToInt(AdsService.bUseOnPaidEventListener));

    private AdLoaderData GetUnusedAdLoader(string placementId)
    {
        // Whatever the constructor of AdLoaderData builds in must be part of this key, or a loader
        // with other settings would be reused. LoadAd therefore sets bManualImgDownload first.
        var key = GetKey(placementId);
        if (!dicAdLoaders.TryGetValue(key, out var pool)) dicAdLoaders[key] = pool = [];
        var loader = pool.Find(static l => !l.bInUse);
        if (loader is null) pool.Add(loader = new(this, placementId));
        loader.Serve(this);
        return loader;
    }

    // ---- on the network's threads

    private static void ReadPrecisionTypes(IJavaBridge java)
    {
        // int.MinValue means not read yet. All three values are read before the first is assigned,
        // so a failed read leaves the marker and the next advert tries again.
        if (UNKNOWN != int.MinValue) return;
        var types = java.Find(Ads + "AdValue$PrecisionType");
        (ESTIMATED, PRECISE, UNKNOWN) = (Type("ESTIMATED"), Type("PRECISE"), Type("UNKNOWN"));

        int Type(string name) => Convert.ToInt32(java.Read(types, name), CultureInfo.InvariantCulture);
    }

    /// <summary>Only what the network knows or has reckoned counts.</summary>
    private void Paid(object? value)
    {
        try
        {
            // Null before Take has accepted the advert and after Destroy: such a payment belongs
            // to nobody.
            if (value is null || nativeAd is null || currAdLoader is null) return;
            int precision = Convert.ToInt32(java.Call(value, "getPrecisionType"), CultureInfo.InvariantCulture);
            if (precision != PRECISE && precision != ESTIMATED) return;
            // A million micros are one unit of the currency: 2,500 micros are reported as about
            // 0.0025.
            long micros = Convert.ToInt64(java.Call(value, "getValueMicros"), CultureInfo.InvariantCulture);
            listener.OnAdPaid((float)micros / 1_000_000f, Text(value, "getCurrencyCode"));
        }
        catch (Exception e) { UtilExt.GA_LogException(e, false); }
    }

    private void Told(string method, object? argument)
    {
        if (currAdLoader is null) return;
        switch (method)
        {
            case "onAdClicked": listener.OnAdClicked(); break;
            case "onAdClosed": listener.OnAdClosed(); break;
            case "onAdFailedToLoad": listener.OnAdFailedToLoad(argument is null ? "" : Text(argument, "toString")); break;
            case "onAdImpression": listener.OnAdImpression(); break;
            case "onAdLoaded": listener.OnAdLoaded(); break;
            case "onAdOpened": listener.OnAdOpened(); break;
        }
    }
}
