namespace DuridaRuvir;

/// <summary>
/// Adverts. None are served: nothing is ever ready, loading or limited, every wish to show one is answered with "no", and observers hear
/// nothing.
/// </summary>
public sealed partial class AdsService : Service<AdsService, AdsService.Observer>
{
    public enum AdFormat { unknown, Rewarded, Interstitial, Native, Brand, Audio, Banner }

    /// <summary>Who wants to know about adverts. Every operation may be left out.</summary>
    public interface Observer
    {
        void OnVideoLoaded() { }
        void OnVideoLoadFailed() { }
        void OnVideoFinished() { }
        void OnVideoSkipped() { }
        void OnVideoFailed() { }
        void OnInterstitialLoadFail() { }
        void OnInterstitialLoaded() { }
        void OnInterstitialClosed(bool bImpressionLogged) { }
        void OnAdmobInterstitialClosed() { }
        void OnNativeAdImpression() { }
        void OnAudioAdImpression() { }
    }

    public static string APPLOVIN_SDK_KEY { get; set; } = "";
    public static Action<bool>? s_SetPersonalizedAds { get; set; }
    public static bool preloadRewardedVideo { get; set; }
    public static bool preloadInterstitial { get; set; }
    public static bool bUnityAdsEnabled { get; set; }
    public static bool bAppoDealEnabled { get; set; }
    public static bool bAppSettingsMediationEnabled { get; set; }
    public static float rewdedVidLoadNShowTimeout { get; set; } = 15;
    public static float interstitialLoadNShowTimeout { get; set; } = 15;
    public static int admobInterstitialMinRequirement { get; set; } = 100;
    public static bool bAdmobVideoLoading => false;
    public static bool bAdmobInterstitalLoading => false;
    public static bool bAdmobInterstitalIsOpened => false;
    public static List<FreeCurrencyAd> freeCurrAds { get; } = [];
    public static FreeCurrencyAd? GetFreeCurrencyAd(string key) => freeCurrAds.Find(a => a.strKey == key);

    // ---- what may be shown
    public static bool AdRewardDailyLimitHit(string featureName) => false;
    public static bool AppSettingsAllRewardedAdsDisabled() => true;
    public static bool AllRewardedAdUnitsBackingOff() => true;
    public static bool CheckInitAfterGPTM(AdFormat format = AdFormat.unknown) => false;
    public static bool RewardedVideoEnabled() => false;
    public static bool InterstitialVideoEnabled() => false;
    public static bool CanShowAnyInterstitial() => false;
    public static bool IsInterstitialReady() => false;
    public static bool IsAdmobInterstitialCoolingDown() => false;
    public static bool IsNativeInterstitialReadyIgnoreCooldown(bool bRewarded) => false;
    public static bool IsRewardInterstitialLoading() => false;
    public static bool IsRewardVideoReady() => false;
    public static bool IsRewardVideoReadyIgnoreCooldown(string src) => false;
    public static bool IsRewardVideoReadyCheckCooldown(out float secsToNextRewardVideo, string src)
    {
        secsToNextRewardVideo = 0;
        return false;
    }
    public static float GetPlTypRewardedAdProb() => 0;
    public static float GetPlTypBannerAdProb() => 0;
    public static int GetPlTypInterstitialAdCooldown() => 0;
    public static float GetNativeBannerAvgRevScale() => 0.5f;
    public static string GetFBNativeAdPlacementID(string nativeAdViewKey) => "";
    /// <summary>Reward interstitials that count as one rewarded video.</summary>
    public static int VideoToInterstitials() => 5;
    public static int GetVideoProb() => 0;

    // ---- asking for adverts
    public static void RequestAdMobRewardedVideo() { }
    public static void RequestAdMobInterstitial(bool bForce = false) { }
    public static bool ShowRewardedAd(string src) => false;
    public static bool ShowAdmobInterstitial(string src, bool ignoreCooldown = false) => false;
    public static bool ShowInterstitial(string src, Node? goHideUnhide = null, bool bRewarded = false) => false;

    /// <summary>Tells the player that no rewarded advert can be had.</summary>
    public static void ShowAdNotBufferedMessage() =>
        DialogService.Get().ShowMessge(Loc("Rewarded Ad"), Loc("msgAdNotBufferedBody"), MessageBoxType.OK);

    // ---- banners
    public static bool BannerWillNotShow() => true;
    public static bool IsBannerTtsflCooldownActive() => false;
    public static void ShowBanner(string showSrc) { }
    public static void ShowFixedBanner() { }
    public static void HideBanner() { }
    public static void HideBannerIfTop() { }

    // ---- consent and place
    public static bool AdmobConsentButtonRequired() => false;
    public static void ShowPrivacyOptionsForm() { }
    public static void OnPersonalizedAdsSettingsChanged(bool bUse) => s_SetPersonalizedAds?.Invoke(bUse);
    public static void UpdateGeoIPCountryCode() { }
    /// <summary>The device's own country: nobody is asked where the player is.</summary>
    public static string GetLocCountryCode() => Localization.isActive ? Localization.instance.DeviceCountryCode : "";

    // ---- news from the rest of the game
    public static void OnAdRewardGiven() { }
    public static void OnAdsSettingChanged() { }
    public static void OnAnyButtonPress() { }
    public static void OnMessageDialogShown() { }
    public static void OnIAPSpend() { }
    public static void OnIAPSuccessful() { }
    public static void OnHCSpend(int amount) { }
    public static void OnPerformanceCriticalSectionEnd() { }
    public static void DoInterstitialCooldownDueToRewOrAudioAdImp(int cooldownSecs) { }
    public static void UpdateVideoProb(Json jn) { }
    public static void UpdateVideoAppoDealProb(Json jn) { }
    public static void Clear() { }
}
