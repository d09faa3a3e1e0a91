/*
 * Puts a card from AffiliateService into the common course of loading, showing and counting.
 * Request gets its card at once, without a network call, and reports it through OnAdLoadSuccess or
 * OnAdLoadFail like any other network. The card is held in nativeAd until DisposeAd, and IsValid
 * depends on that field alone.
 */
namespace DuridaRuvir;

/// <summary>Shows a card from the feeds.</summary>
public sealed class AFNativeAd(NativeAdPlace place) : BaseNativeAd(place)
{
    private const string Network = "AffiliateNetwork";

    public static int maxSimultaneousPreloads { get; set; } = 1;
    public static int maxSimultaneousLoads { get; set; } = 1;

    private AffiliateAdUnit? nativeAd;

    public override string GetNetwork() => "Affiliate";
    public override string GetUnitId() => nativeAd?.id ?? "NOTLOADED";
    public override bool MustShowCover() => nativeAd?.mustShowCover == true;
    public override bool InterstitialOnly() => nativeAd?.interstitialOnly == true;
    public override bool IsForIAP() => nativeAd?.IsForIAP() == true;
    /// <summary>
    /// Without a card the comparison is null != false, so the key passes.
    /// </summary>
    public override bool FilterViewKey(string viewKey) => nativeAd?.FilterKeyVal("AdViewKey", viewKey) != false;
    public override bool DailyLimitApplies() => false;
    public override bool HasLink() => nativeAd?.link.Length > 0;
    public override bool IsValid() => nativeAd is not null;
    public override bool IsLoadingEnabled() => AdsService.bAppSettingsNativeAffiliateEnabled;
    protected override bool LoadsInLowMemory => AdsService.bLowMemReqNativeAF;
    public override bool LoadingOrLoadedLimitReached() =>
        NativeAdManager.inst.IsFull<AFNativeAd>(maxSimultaneousLoads, maxSimultaneousPreloads, fewerInLowMemory: true);

    /// <summary>
    /// While feeds are still missing this is no failed load: nothing is counted and no delay is
    /// set.
    /// </summary>
    public override bool LoadAd() => AffiliateService.AllFeedSetsLoaded() && base.LoadAd();

    protected override bool Request()
    {
        nativeAd = AffiliateService.GetAdUnit(placementID);
        if (IsValid()) OnAdLoadSuccess();
        else OnAdLoadFail("No-Fill");
        // True even without a card, because the failure was already reported and sets its own
        // delay.
        return true;
    }

    protected override void Fill()
    {
        adUnit.Set(nativeAd!.name, nativeAd.description, nativeAd.cta, nativeAd.imageURL, nativeAd.GetCoverURL(), nativeAd.id);
        // Pictures of such feeds then come through CachingService when BaseNativeAd downloads
        // them.
        bUseCachingService = nativeAd.GetFeedFullName().Contains("Custom");
    }

    public override void DisposeAd()
    {
        // Cleared before the base call, so IsValid is already false there.
        nativeAd = null;
        base.DisposeAd();
    }

    public override void ExternalLogImpression()
    {
        base.ExternalLogImpression();
        nativeAd?.OnImpression(GetName());
        AdNetworkWillLogImpression(Network);
        NativeAdView.StartCooldown();
    }

    public override void CTAClicked() => TimerService.m_Instance.ExecuteOnNextUpdate(() =>
    {
        // The card may have been disposed of between the press and this update.
        if (nativeAd is not { } clicked) return;
        AdNetworkWillLogClick(Network);
        clicked.OnClick(GetName(), true);
    });
}
