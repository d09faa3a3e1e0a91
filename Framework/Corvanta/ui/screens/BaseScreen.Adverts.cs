/*
 * Decides whether an interstitial, native adverts or a banner appear, with AdsEnabled as a
 * condition for all three. When a screen is shown, PlaceNativeAds runs first and its result goes
 * to PlaceBanner, because a visible native advert rules the banner out. Between screens,
 * ShowAdmobInterstitial either runs the callback at once or leaves it to corInterstitial, which
 * blocks touch until the adverts are over.
 */
namespace DuridaRuvir;

// Where adverts may stand on a screen and between two.
public partial class BaseScreen
{
    public List<NativeAdView> nativeAds { get; } = [];
    /// <summary>Scales the chance of a native advert by what banners earn.</summary>
    public static bool bScaleNativeProbUsingBannerRevRatio;
    /// <summary>What the screen's native adverts count as.</summary>
    protected string nativeAdIntersSrc { get; set; } = "";

    /// <summary>A banner may stand at the edge of the screen.</summary>
    protected virtual bool TakesBanner => true;
    protected virtual bool AdsEnabled() => !AudioMobManager.IsAdShown();

    public void SetAdToShow(BaseNativeAd nAd)
    {
        // Only the first view takes the advert; a screen without views ignores the call.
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

    /// <summary>
    /// The place between two screens for an advert. Where none comes the game goes on at once; otherwise it waits until that is closed.
    /// </summary>
    /// <param name="valRequirement">Newcomers are left alone: what they have scored so far.</param>
    public void ShowAdmobInterstitial(string src, int valRequirement, Action? postCallback)
    {
        // IsInterstitialComing stands last because it can request an advert: nothing is loaded
        // when an earlier condition already fails.
        bool mayCome = AdsService.AreOn(AdvertFormat.Interstitial) && AdsEnabled() && AdsService.InterstitialActiveForPlacement(src)
            && AdsService.CanShowAnyInterstitial() && valRequirement >= AdsService.GetAdmobInterstitialMinRequirement()
            && !AdsService.IsAdmobInterstitialCoolingDown() && IsInterstitialComing();
        if (mayCome) TimerService.Get()!.Run(corInterstitial(src, postCallback));
        else postCallback?.Invoke();
    }

    private static bool IsInterstitialComing()
    {
        if (!AdsService.InterstitialVideoEnabled())
            return AdsService.IsNativeInterstitialReadyIgnoreCooldown(false) || AdsService.IsRewardInterstitialLoading();
        AdsService.RequestAdMobInterstitial();
        // An advert that is still loading counts only with preloading off; with preloading on it
        // must be ready now.
        return AdsService.IsInterstitialReady() || !AdsService.preloadInterstitial && AdsService.IsInterstitialLoading();
    }

    private async Routine corInterstitial(string src, Action? postCallback)
    {
        UtilExt.StartActivityIndicator();
        TouchDisable();
        await Wait.Frames(3);
        CloseNativeAdViews();
        double start = Time.RealTime;
        // Without video interstitials the wait is halved, so a timeout of 8 becomes 4. The clock
        // started before the native advert, so time spent viewing that one uses up the wait for
        // the next.
        float longest = AdsService.interstitialLoadNShowTimeout * (AdsService.InterstitialVideoEnabled() ? 1 : 0.5f), more = 0;
        if (AdsService.IsNativeInterstitialReadyIgnoreCooldown(false) && AdsService.ShowInterstitial("Inters_" + screenName))
        {
            // A native interstitial adds a third of the cooldown, 30 for a cooldown of 90; without
            // one the extra stays 0.
            more = AdsService.GetPlTypInterstitialAdCooldown() / 3f;
            while (NativeInterstitialView.IsOpen()) await Wait.NextFrame;
            UtilExt.StartActivityIndicator();
        }
        while (AdsService.IsInterstitialLoading() && Time.RealTime - start < longest) await Wait.NextFrame;
        // A kick must not begin behind it.
        if (AdsService.ShowAdmobInterstitial(src, !AdsService.preloadInterstitial))
            while (AdsService.IsInterstitialOpened()) await Wait.NextFrame;
        AdsService.DoInterstitialCooldownDueToRewOrAudioAdImp(more);
        UtilExt.StopActivityIndicator();
        // The screen may have been destroyed during the waits; then neither touch nor the callback
        // follows.
        if (!this.Exists()) return;
        TouchEnable();
        postCallback?.Invoke();
    }

    /// <summary>Whether a native advert shows.</summary>
    private bool PlaceNativeAds()
    {
        int shown = 0;
        if (AdsEnabled())
        {
            // The clamp keeps the scale between 0.2 and 0.8, so 0.05 becomes 0.2 and 1.5 becomes
            // 0.8. With scaling off, or no banner to compare with, it is 1.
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
        // The random draw is reached only after the fixed conditions pass. Any refusal also hides
        // a banner left by the previous screen.
        if (nativeAdShown || !TakesBanner || AdsService.BannerWillNotShow() || !AdsEnabled() || !BannerPlacementEnabled(screenName)
            || !Util.IsEventProbable(AdsService.GetPlTypBannerAdProb()) || AdsService.IsBannerTtsflCooldownActive())
        {
            AdsService.HideBanner();
            return;
        }
        // The advert service gets the short name, "Menu" for "MenuScreen", while the placement
        // check above uses the full one.
        var place = screenName.Replace("Screen", "");
        TimerService.Get()?.ExecuteOnNextUpdate(() =>
            TimerService.Get()?.DelayedCall_ChkFunc(NotTweening, () => AdsService.ShowBanner(place), 1));
    }

    public static bool BannerPlacementEnabled(string screenName)
    {
        // Without a setting the limit is 99, which no ordinary screen shape exceeds, so the list
        // of disabled placements decides. Above the limit that list is ignored.
        if (Util.GetScreenVAspect() > AppSettingsService.GetFloatVal("AdsService.BannerAllowDisabledMinAspect", 99, false)) return true;
        return !AppSettingsService.GetStringVal_PS("AdsService.BannerPlacementsDisabled", "", false).Contains(screenName);
    }
}
