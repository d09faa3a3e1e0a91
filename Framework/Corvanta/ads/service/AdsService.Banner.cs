/*
 * Keeps at most one banner in bannerView and one load under way. RequestBanner passes its guards
 * and loads a unit, and BannerLoaded keeps the answer, discards it or asks again. ShowBanner and
 * HideBanner switch the held banner and add up its seconds on screen; ReplaceBanner swaps it after
 * a click, a failure or enough seconds. An impression is logged by BannerPaid or at the first
 * show, depending on bUseOnPaidEventListener, and restarts the cooldown and counts towards the
 * daily limit.
 */
namespace DuridaRuvir;

// One banner at the upper edge. It is loaded unseen, and screens show and hide it.
public sealed partial class AdsService
{
    /// <summary>
    /// Starting value of the last impression's time, as if one had been seen 20 seconds before the
    /// first launch. With a cooldown of 60 and 10 seconds since that launch, 60 - (10 + 20) leaves
    /// 30.
    /// </summary>
    private const double NeverShown = -20;

    private static IAdvert? bannerView;
    private static bool bBannerShown, bAdmobBannerLoading, bLogImpressionOnShowBanner;
    private static double bannerSeenTStart, bannerSeenSecs, ttsflAtLastBannerAdImp = NeverShown;
    private static string bannerRequestSrc = "", admobCurrBanner_AdapterName = "";
    private static AdvertPaid? bannerPaid;
    private static int bannerRequest;

    public static bool IsBannerShown() => bBannerShown;
    public static float GetBannerCooldownLeft() => (float)(GetPlTypBannerAdCooldown()
        - ((TimerService.Get()?.GetTotalTimeSinceFirstLaunch() ?? 0) - ttsflAtLastBannerAdImp));
    public static bool IsBannerTtsflCooldownActive() => GetBannerCooldownLeft() > 0;
    /// <summary>
    /// Reached at equality: with a limit of 3, the third impression of the day closes it. Before
    /// m_Initialized is set, no limit counts as hit.
    /// </summary>
    public static bool BannerAdDailyLimitHit() => m_Initialized && GetPlTypBannerAd1DayLimit() <= bannerAdImp1Day.GetSum();

    /// <summary>
    /// Two separate reasons: a native card is held or on its way while banners are only its
    /// substitute, or the cooldown has too long to run. With a maximum of 30, 50 seconds left
    /// prevents the load and 30 allows it; a negative maximum turns the second reason off.
    /// </summary>
    public static bool CooldownPreventsBannerPreload() =>
        bannerOnlyIfNativeUnavailable && (NativeAdManager.inst.GetTotalFullyLoadedUnshownAds(true) > 0
            || NativeAdManager.inst.IsAdLoadingOrWaitingToLoad(false))
        || bannerMaxCooldownForPreload >= 0 && GetBannerCooldownLeft() > bannerMaxCooldownForPreload;

    public static bool BannerWillNotShow() => AnalyticsService.IsMemoryLow() && !bLowMemReqBanner || !bAppSettingsBannerEnabled
        || !AreOn(AdvertFormat.Banner) || !CheckInitAfterGPTM("Banner") || BannerAdDailyLimitHit() || GetPlTypBannerAdProb() == 0
        || unitManagerBanner.AllUnitsBackingOff(bAppSettingsMediationEnabled);

    // ---- loading

    public static void RequestBanner()
    {
        if (!IsAdmobWithAdaptersInitialized() || bAdmobBannerLoading || bannerView is not null || BannerWillNotShow() || !IsReachable()
            || CooldownPreventsBannerPreload()) return;
        if (unitManagerBanner.GetUnitID(bAppSettingsMediationEnabled) is not { unitID.Length: > 0 } unit) return;
        // Each load remembers its own number. If this one is 5, its first answer raises
        // bannerRequest to 6, so a second answer carrying 5 is turned away below.
        int mine = ++bannerRequest;
        bAdmobBannerLoading = true;
        SetApplicationMuted();
        Platform.Adverts.Load(AdvertFormat.Banner, unit.unitID, GDPRScreen2.UsingPersonalizedAds(), banner =>
        {
            if (mine != bannerRequest || !bAdmobBannerLoading)
            {
                // A late banner is released because nobody else would hold it, unless it is the
                // very one in use.
                if (!ReferenceEquals(banner, bannerView)) banner?.Release();
                return;
            }
            // One answer is enough.
            bannerRequest++;
            HUDFPS.ExecuteInNonPerformanceCriticalSection(() => BannerLoaded(banner));
        });
    }

    private static void BannerLoaded(IAdvert? banner)
    {
        // Cleared only here, not when the answer arrives, so RequestBanner starts no second load
        // while this method waits for its turn.
        bAdmobBannerLoading = false;
        if (banner is null)
        {
            unitManagerBanner.OnLoadFailed();
            // The next unit may have one. While all rest, nobody is asked.
            OnNextUpdate(RequestBanner);
            return;
        }
        unitManagerBanner.OnLoadSuccess();
        (bannerView, admobCurrBanner_AdapterName, bannerSeenSecs, bannerPaid) = (banner, banner.Adapter, 0, null);
        // The fields are already set at this point, which is why DestroyBannerView can release the
        // unwanted banner.
        if (DiscardAdapter(admobCurrBanner_AdapterName, adaptersToDiscardBanner))
        {
            DestroyBannerView();
            OnNextUpdate(RequestBanner);
            return;
        }
        banner.Told = BannerTold;
        if (bUseOnPaidEventListener) banner.Paid = BannerPaid;
        // It was asked for by a screen that is gone by now.
        bBannerShown = false;
        // Without paid events, the first ShowBanner has to count the impression. With them,
        // BannerPaid does, and counting at both places would double it.
        bLogImpressionOnShowBanner = !bUseOnPaidEventListener;
    }

    private static void BannerTold(AdvertNews news)
    {
        if (news is not (AdvertNews.Clicked or AdvertNews.Failed)) return;
        TimerService.Get()?.ExecuteAfterFrames(6, ReplaceBanner);
    }

    private static void ReplaceBanner()
    {
        DestroyBannerView();
        RequestBanner();
    }

    /// <summary>
    /// The fields are cleared and both callbacks unhooked before the release, so late news of the
    /// old banner cannot make ReplaceBanner drop its successor. Without a banner it does nothing.
    /// </summary>
    public static void DestroyBannerView()
    {
        if (bannerView is not { } old) return;
        (bannerView, bannerSeenSecs, bBannerShown) = (null, 0, false);
        (old.Told, old.Paid) = (null, null);
        old.Release();
    }

    // ---- showing

    /// <summary>Without one there is one for a later screen.</summary>
    public static void ShowBanner(string showSrc)
    {
        // The chance is drawn before looking for a held banner, so a lost draw also means that no
        // load is started.
        if (bBannerShown || !AreOn(AdvertFormat.Banner) || !bAppSettingsBannerEnabled || !IsReachable()
            || !Util.IsEventProbable(GetPlTypBannerAdProb())) return;
        if (bannerView is not { } banner)
        {
            RequestBanner();
            return;
        }
        (bannerRequestSrc, bBannerShown, bannerSeenTStart) = (showSrc, true, Time.UnscaledTime);
        banner.Show(showSrc);
        if (bLogImpressionOnShowBanner) LogBannerImpression();
    }

    public static void HideBanner()
    {
        if (!bBannerShown || bannerView is not { } banner) return;
        banner.Hide();
        bBannerShown = false;
        bannerSeenSecs += Time.UnscaledTime - bannerSeenTStart;
        // Seconds add up over several showings since the last logged impression. With a threshold
        // of 60, showings of 25 and 40 seconds make 65, and the banner is replaced after the
        // second. Zero or less turns this off.
        if (reloadBannerAfterSeenSecs > 0 && bannerSeenSecs > reloadBannerAfterSeenSecs)
            HUDFPS.ExecuteInNonPerformanceCriticalSection(ReplaceBanner);
    }

    public static void ToggleBanner(string src)
    {
        if (bBannerShown) HideBanner();
        else ShowBanner(src);
    }

    /// <summary>It always is.</summary>
    public static void HideBannerIfTop() => HideBanner();
    public static void ShowFixedBanner() { }

    private static void LogBannerImpression()
    {
        // Showing the same banner again after a hide must not count as another impression.
        bLogImpressionOnShowBanner = false;
        PlayerProgressService.Get()?.OnBannerAdImpression();
        HUDFPS.ExecuteInNonPerformanceCriticalSection(static () =>
        {
            (bannerSeenSecs, bannerSeenTStart) = (0, Time.UnscaledTime);
            ttsflAtLastBannerAdImp = TimerService.Get()?.GetTotalTimeSinceFirstLaunch() ?? 0;
            var code = GetAdImpressionEvCode("AdMob", admobCurrBanner_AdapterName, "B");
            var label = admobCurrBanner_AdapterName + "_Banner";
            long value = USE_AD_NW_REV ? GetRevPaid(bannerPaid) : GetImpressionValueL("Banner");
            LogAd("AdImpression", "AdMob", label, AdValueBanner, code);
            LogAd("AdImp_Banner", "AdMob", label, value, code);
            UtilExt.GA_LogEvent("AdImp_2", "Banner", "AdMob", value, evCode: code, adAdapter: admobCurrBanner_AdapterName,
                adPlacement: bannerRequestSrc);
            bannerAdImp1Day.AddSample(1);
            bannerAdImp1Day.SaveToPrefs();
        });
    }

    private static void BannerPaid(AdvertPaid paid) => HUDFPS.ExecuteInNonPerformanceCriticalSection(() =>
    {
        // A zero or imprecise value is kept out of the average and of bannerPaid, but the
        // impression below is logged all the same.
        if (paid.Value != 0 && AdValuePreciseEnough(paid.Precision))
        {
            bannerPaid = Checked(paid, AdvertFormat.Banner);
            movAvgRevBanner.AddSample(paid.Value);
        }
        LogBannerImpression();
    });
}
