namespace DuridaRuvir;

/// <summary>Keeps native adverts ready. There are none.</summary>
public sealed class NativeAdManager
{
    public static NativeAdManager inst { get; } = new();
    public BaseNativeAd? GetFullyLoadedUnshownAd(bool bRewardedOnly, bool bForStaticView = true, string viewKey = "",
        bool bCoverWillBeShown = true, bool bForInterstitial = false) => null;
    public int GetTotalFullyLoadedUnshownAds(bool bCheckExpired) => 0;
    public bool IsAdLoadingOrWaitingToLoad(bool bRewardedOnly) => false;
    public void Load() { }
    public void PreloadAdsNow() { }
    public void CheckStuckInStatus() { }
    public void CheckExpiredFBAds() { }
}
