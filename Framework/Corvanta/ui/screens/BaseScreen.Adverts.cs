namespace DuridaRuvir;

// Where adverts may stand on a screen and between two.
public partial class BaseScreen
{
    public List<NativeAdView> nativeAds { get; } = [];
    /// <summary>Scales the chance of a native advert by what banners earn.</summary>
    public static bool bScaleNativeProbUsingBannerRevRatio { get; set; }
    /// <summary>What the screen's native adverts count as.</summary>
    protected string nativeAdIntersSrc { get; set; } = "";

    /// <summary>A banner may stand at the edge of the screen.</summary>
    protected virtual bool TakesBanner => true;
    protected virtual bool AdsEnabled() => !AudioMobManager.IsAdShown();

    public void SetAdToShow(BaseNativeAd nAd)
    {
        if (nativeAds.Count > 0) nativeAds[0].nAdToShow = nAd;
    }

    public void CloseNativeAdViews()
    {
        foreach (var ad in nativeAds)
        {
            if (!ad.IsShown()) continue;
            ad.OnScreenHidden();
            UtilExt.RepositionTable(ad.table);
        }
    }

    /// <summary>The place between two screens for an advert. None is served, so the game goes on at once.</summary>
    public void ShowAdmobInterstitial(string src, int valRequirement, Action? postCallback) => postCallback?.Invoke();

    /// <summary>Whether a native advert shows.</summary>
    private bool PlaceNativeAds()
    {
        int shown = 0;
        if (AdsEnabled())
        {
            float scale = bScaleNativeProbUsingBannerRevRatio
                && !AdsService.BannerWillNotShow() ? Math.Clamp(AdsService.GetNativeBannerAvgRevScale(), 0.2f, 0.8f) : 1;
            foreach (var ad in nativeAds)
                if (ad.OnScreenShown(nativeAdIntersSrc, scale)) shown++;
        }
        if (nativeAds.Count > 0) UtilExt.RepositionTable(nativeAds[0].table);
        return shown > 0;
    }

    private void PlaceBanner(bool nativeAdShown)
    {
        if (nativeAdShown || !TakesBanner || !AdsEnabled() || !BannerPlacementEnabled(screenName)
            || !Util.IsEventProbable(AdsService.GetPlTypBannerAdProb()) || AdsService.IsBannerTtsflCooldownActive())
        {
            AdsService.HideBanner();
            return;
        }
        var place = screenName.Replace("Screen", "");
        TimerService.Get()?.ExecuteOnNextUpdate(() =>
            TimerService.Get()?.DelayedCall_ChkFunc(NotTweening, () => AdsService.ShowBanner(place), 1));
    }

    public static bool BannerPlacementEnabled(string screenName)
    {
        if (Util.GetScreenVAspect() > AppSettingsService.GetFloatVal("AdsService.BannerAllowDisabledMinAspect", 99, false)) return true;
        return !AppSettingsService.GetStringVal_PS("AdsService.BannerPlacementsDisabled", "", false).Contains(screenName);
    }
}
