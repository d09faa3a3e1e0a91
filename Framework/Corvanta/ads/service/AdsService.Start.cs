/*
 * Brings the advert network up and keeps asking for adverts ahead of need. DelayedInit starts an
 * endless routine that calls TryStartNetworks every few seconds; once enough was played, this
 * leads through InitAppodeal to InitAdmob. The start is asynchronous and tracked by two shared
 * flags, so preloading usually begins in a later round than the start. The consent operations run
 * beside this and pass the player's choice to s_SetPersonalizedAds.
 */
namespace DuridaRuvir;

// Nobody serves adverts until the player has played long enough. Consent comes first.
public sealed partial class AdsService
{
    private const float SecsBetweenTries = 2;
    /// <summary>Ready by then also without a word from the network.</summary>
    private const int FramesToStart = 60;

    /// <summary>
    /// The same names are keys in the settings and the arguments that CheckInitAfterGPTM expects. A
    /// name not listed here gets no extra wait.
    /// </summary>
    private static readonly string[] GatedFormats = ["RewardVideo", "Interstitial", "Native", "BrandAd", "Banner", "AudioMob"];
    /// <summary>
    /// Added to initAfterGPTM: with 900 there and 300 for "Banner", banners need a total above
    /// 1200, while the general check needs one above 900.
    /// </summary>
    private static readonly Dictionary<string, int> initAfterGPTMExtra = [];
    private static int initAfterGPTM = 180;
    /// <summary>
    /// Both false: not started. Only the second true: started and waiting. Both true: FramesToStart
    /// passed without an answer, and adverts may be requested already. Only the first true: the
    /// network has reported.
    /// </summary>
    private static bool bAppoDealInitialized, bAdmobInitializing;

    public static Action<bool>? s_SetPersonalizedAds { get; set; }
    public static bool bUnityAdsEnabled { get; set; } = true;
    public static bool bAppoDealEnabled { get; set; } = true;

    /// <summary>
    /// Whether so much was played that a format may start. Its name is one of the settings': "RewardVideo"; empty for all.
    /// </summary>
    public static bool CheckInitAfterGPTM(string format = "") =>
        TimerService.GetTotalUpdateTimeAllSessions() > initAfterGPTM + initAfterGPTMExtra.GetValueOrDefault(format);

    public static void UpdateInitAfterGPTMExtra(Json jn)
    {
        initAfterGPTMExtra.Clear();
        var a = jn["AdsService"];
        var own = AppSettingsService.AppendPlatform("InitAfterGPTMExtra");
        // The platform's own node replaces the common one entirely; a format missing there is not
        // looked up in the other.
        var node = a.Has(own) ? a[own] : a["InitAfterGPTMExtra"];
        foreach (var format in GatedFormats) initAfterGPTMExtra[format] = GetCountrySpecificVal(format, node, 0);
    }

    /// <summary>
    /// At 100 only Appodeal is left, at 0 only Unity; with anything between, such as 30, both may
    /// be used.
    /// </summary>
    public static bool UsingUnityAds() => bUnityAdsEnabled && probVideoAppoDeal != 100;
    public static bool UsingAppodeal() => bAppoDealEnabled && probVideoAppoDeal != 0;
    public static bool IsAdmobInitialized() => bAppoDealInitialized;
    public static bool IsAdmobWithAdaptersInitialized() => bAppoDealInitialized && !bAdmobInitializing;

    /// <summary>The player's switch holds for what comes unasked, and for rewards where these are adverts.</summary>
    public static bool AreOn(AdvertFormat format) =>
        UserSettings.Ads || format == AdvertFormat.Rewarded && !Platform.Adverts.RewardsAreAdverts;
    /// <summary>The game's own cards need no network.</summary>
    public static bool IsReachable() => !Platform.Adverts.NeedsNetwork || UtilExt.IsNetworkReachable();
    /// <summary>Something may come unasked, so there is something to switch off.</summary>
    public static bool ComesUnasked => Platform.Adverts.IsThere && (bAppSettingsInterstitialEnabled || bAppSettingsBannerEnabled);

    private void DelayedInit()
    {
        UtilExt.CacheAdvertisingIdentifier();
        Run(corStartNetworks());
        Run(NativeAdManager.inst.PreloadAds());
    }

    private static async Routine corStartNetworks()
    {
        // Never ends, because play time, the player's switch and the network can change at any
        // moment. The try stands inside the loop, so an exception costs one round and not the
        // whole routine.
        while (true)
        {
            try { TryStartNetworks(); } catch (Exception e) { UtilExt.GA_LogException(e, false); }
            await Wait.RealSeconds(SecsBetweenTries);
            await Yielders.PerformanceCriticalSecEnd;
        }
    }

    private static void TryStartNetworks()
    {
        if (!CheckInitAfterGPTM()) return;
        // Runs again in each round, so both Load operations have to bear repeated calls.
        if (UserSettings.Ads)
        {
            AffiliateService.Load();
            NativeAdManager.inst.Load();
        }
        // Stands outside the block above, since rewards may be allowed with the switch off, where
        // they are not adverts.
        if (AreOn(AdvertFormat.Rewarded) && IsReachable()) InitAppodeal(false);
    }

    /// <summary>Starts the network, then keeps loaded what the settings want ahead of need.</summary>
    public static void InitAppodeal(bool bTestMode)
    {
        if (!UsingAppodeal()) return;
        // This only sets the start going. The flag normally turns true some frames later, so the
        // next line ends this call and a later round does the preloading.
        if (!bAppoDealInitialized) CrashResponse.ExecuteIfNotCrashed("InitAdmob", InitAdmob);
        if (!bAppoDealInitialized) return;
        if (preloadRewardedVideo) CrashResponse.ExecuteIfNotCrashed(nameof(RequestAdMobRewardedVideo), RequestAdMobRewardedVideo);
        // The requests are set 10 and 20 frames later, so that the three formats don't all load in
        // one frame.
        if (preloadInterstitial) TimerService.Get()?.ExecuteAfterFrames(10, PreloadInterstitial);
        if (preloadBanner) TimerService.Get()?.ExecuteAfterFrames(20, PreloadBanner);
    }

    private static void PreloadInterstitial() => CrashResponse.ExecuteIfNotCrashed(nameof(RequestAdMobInterstitial), static () =>
        RequestAdMobInterstitial(AppSettingsService.GetBoolVal("AdsService.InitAdMobInterstitialForce", true, false)));
    private static void PreloadBanner() => CrashResponse.ExecuteIfNotCrashed(nameof(RequestBanner), RequestBanner);

    private static void InitAdmob()
    {
        // The routine comes by again while the network is still starting; this flag prevents a
        // second start.
        if (bAdmobInitializing || !Platform.Adverts.IsThere) return;
        if (!RewardedVideoEnabled() && !InterstitialVideoEnabled() && !bAppSettingsBannerEnabled
            && !bAppSettingsNativeAdmobEnabled) return;
        // If every probability for this kind of player is zero, no advert would come up. Nothing
        // is marked as started, so the next round asks again.
        if (GetPlTypRewardedAdProb() + GetPlTypInterstitialProb() + GetPlTypNativeAdProb() + GetPlTypBannerAdProb() == 0) return;
        // Set before Start, because the callback clears it; set afterwards, it would stay true if
        // the answer came at once.
        bAdmobInitializing = true;
        TimerService.Get()?.ExecuteAfterFrames(FramesToStart, static () => bAppoDealInitialized = true);
        s_SetPersonalizedAds?.Invoke(GDPRScreen2.UsingPersonalizedAds());
        Platform.Adverts.Start(bAppSettingsMediationEnabled, static () => (bAppoDealInitialized, bAdmobInitializing) = (true, false));
    }

    // ---- consent: asked for where adverts can be chosen in person

    public static void ConsentInfoUpdate()
    {
        if (Platform.Adverts.CanPersonalise) Platform.Adverts.UpdateConsent(OnConsentInfoUpdated);
    }

    private static void OnConsentInfoUpdated(string consentError)
    {
        // An empty text means success. After an error the form is not shown.
        if (consentError.Length > 0) Log.Error(consentError);
        else if (AppSettingsService.GetBoolVal("AdsService.ShowAdmobConsentForm", true, false)) Platform.Adverts.ShowConsentForm();
    }

    public static bool AdmobConsentButtonRequired() => Platform.Adverts.CanPersonalise && Platform.Adverts.HasPrivacyForm;

    public static void ShowPrivacyOptionsForm() => Platform.Adverts.ShowPrivacyForm(static error =>
    {
        if (error.Length > 0) Log.Error("Error showing privacy options form with error: " + error);
    });

    public static void OnPersonalizedAdsSettingsChanged(bool bUse)
    {
        // InitAdmob passes the choice on once at the start; later changes come this way.
        if (Get() is null) UtilExt.GA_LogException("OnPersonalizedAdsSettingsChanged called before AdService Init", false);
        else s_SetPersonalizedAds?.Invoke(bUse);
    }
}
