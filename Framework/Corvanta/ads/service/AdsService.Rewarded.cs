/*
 * Takes a rewarded advert from request to reward, using the one HeldAd in rewarded, whose
 * callbacks drive the later steps. RequestAdMobRewardedVideo passes a row of checks and loads;
 * OnRewardedLoaded then keeps the advert, drops it or notes the failure. ShowRewardedAd puts it on
 * the screen some frames later, and closing or failing tells the observers and, with preloading
 * on, asks for the next one. OnAdRewardGiven is called separately, and it starts the cooldown and
 * raises the daily count that the checks before loading read.
 */
namespace DuridaRuvir;

// Adverts that the player asks for, because something is given for them.
public sealed partial class AdsService
{
    /// <summary>
    /// Key of the stored finish time; under another key, times already saved would no longer be
    /// found.
    /// </summary>
    private const string PrefLastVideo = "'";
    /// <summary>
    /// Seconds before the first launch. At launch 6000 seconds already seem to have passed, so a
    /// cooldown up to that length does not hold back a player who has had no video.
    /// </summary>
    private const int Never = -6000;

    private static readonly HeldAd rewarded = new(AdvertFormat.Rewarded)
    {
        Loaded = OnRewardedLoaded, Closed = OnAdMobRewardedVideoClosed, ShowFailed = OnRewardedShowFailed, Clicked = OnRewardedClicked,
    };

    /// <summary>
    /// Failures in a row, set back to 0 by a successful load. RetryWait turns the number into a
    /// pause.
    /// </summary>
    private static int nRewVidLoadFails;
    private static double lastRewVidLoadFailTime;
    /// <summary>
    /// isShowingRewarded covers the frames between ShowRewardedAd accepting and the actual show,
    /// when the advert is not open yet but must not be requested or shown again.
    /// </summary>
    private static bool bNotReadySent, isShowingRewarded;

    /// <summary>The placement that asked for the current one, and gets the reward.</summary>
    public static string rewardAdRequestSrc { get; private set; } = "";
    public static bool bAdmobVideoLoading => rewarded.IsLoading;
    /// <summary>On the screen, or about to be.</summary>
    public static bool bAdMobVideoIsOpened => rewarded.IsOpen || isShowingRewarded;
    public static bool IsRewardedVideoLoading() => rewarded.IsLoading;

    // ---- whether one can be had

    public static bool IsRewardVideoReady() => rewarded.CanShow && !isShowingRewarded;

    /// <summary>
    /// Being offline or too early answers false without the "Not ready" event, which is meant for
    /// an advert that is missing although it could be there.
    /// </summary>
    public static bool IsRewardVideoReadyIgnoreCooldown(string src)
    {
        if (!IsReachable() || !CheckInitAfterGPTM("RewardVideo")) return false;
        if (IsRewardVideoReady()) return true;
        ReportNotReady(src);
        return false;
    }

    /// <summary>
    /// The remaining time is set even when the answer is false. While the cooldown runs, readiness
    /// is not looked at and so nothing is reported.
    /// </summary>
    public static bool IsRewardVideoReadyCheckCooldown(out float secsToNextRewardVideo, string src)
    {
        secsToNextRewardVideo = GetVideoCooldownTimeLeft();
        return secsToNextRewardVideo <= 0 && IsRewardVideoReadyIgnoreCooldown(src);
    }

    private static void ReportNotReady(string src)
    {
        // Sent at most once per run, and not where a missing advert is to be expected: in the
        // first 240 seconds, without preloading, on low memory, or while the cooldown or daily
        // limit holds loading back.
        if (bNotReadySent || !bAppoDealInitialized || !preloadRewardedVideo || !bAppSettingsVideoEnabled || Time.RealTime <= 240
            || AnalyticsService.IsMemoryLow() || CooldownPreventsRewVideoPreload() || AdRewardDailyLimitPreventsPreload()) return;
        bNotReadySent = true;
        UtilExt.GA_LogEvent("VideoAd", "Not ready", Util.Format("UnityAds:{0}, Appodeal:{1}, gptm:{2}, src:{3}", false,
            bAppoDealInitialized, TimerService.GetTotalUpdateTimeAllSessionsString(), src));
    }

    /// <summary>Every source of rewards is switched off.</summary>
    public static bool AppSettingsAllRewardedAdsDisabled() => !(RewardedVideoEnabled() && (UsingUnityAds() || UsingAppodeal()))
        && !AppSettingsService.GetBoolVal("AdsService.NativeAds", true, false);

    private static int SecsSinceFirstLaunch => (int)(TimerService.Get()?.GetTotalTimeSinceFirstLaunch() ?? 0);
    public static int GetLastVideoFinishTime() => Prefs.GetInt(PrefLastVideo, Never);
    /// <summary>
    /// Stores seconds since the first launch, not a time of day, so it must be compared with
    /// SecsSinceFirstLaunch.
    /// </summary>
    public static void SaveLastVideoFinishTime(bool bForce = false) => Prefs.SetInt(PrefLastVideo, SecsSinceFirstLaunch);

    /// <summary>0 or less when there is none. A time in the future, left by another clock, starts it anew.</summary>
    public static int GetVideoCooldownTimeLeft()
    {
        // Two waits are added, one from the progress level and one from the player type, each cut
        // to whole seconds first.
        int whole = (int)Util.ComputeLinearPlusExpo(rewAdCooldownXpEq, PlayerProgressService.GetProgressLevelSafe(0))
            + (int)Util.ComputeLinearPlusExpo(rewAdCooldownPlTypEq, PlayerProgressService.GetPlayerTypeInt());
        int passed = SecsSinceFirstLaunch - GetLastVideoFinishTime();
        // With a whole wait of 300 seconds, 120 passed leave 180, and 400 passed give -100.
        if (passed >= 0) return whole - passed;
        UtilExt.GA_LogExceptionFormat("LastVideoFinishTime:{0} is in the future. ttsfl:{1}", false, GetLastVideoFinishTime(),
            SecsSinceFirstLaunch);
        // Saving the present moment replaces the future time, so the next call counts down
        // normally and the report is not repeated.
        SaveLastVideoFinishTime();
        return whole;
    }

    /// <summary>
    /// Loading waits until the cooldown is nearly over: with a maximum of 60, nothing is loaded
    /// while 200 seconds remain. A negative maximum switches this check off.
    /// </summary>
    public static bool CooldownPreventsRewVideoPreload() =>
        rewVideoMaxCooldownForPreload >= 0 && GetVideoCooldownTimeLeft() > rewVideoMaxCooldownForPreload;
    public static bool AdRewardDailyLimitHit(string featureName) =>
        m_Initialized && GetPlTypAdReward1DayLimit(featureName) <= adRewards1Day.GetSum();
    /// <summary>While one feature has no limit, an advert may always be needed.</summary>
    public static bool AdRewardDailyLimitPreventsPreload() =>
        m_Initialized && rewAdLimitOffFeatures.Count == 0 && adRewards1Day.GetSum() >= DailyLimit(adRewardsPlTyp1DayLimits);

    /// <summary>Tells the player that no rewarded advert can be had.</summary>
    public static void ShowAdNotBufferedMessage() => DialogService.Get().ShowMessge(Loc("Rewarded Ad"),
        Loc(Platform.Adverts.RewardsAreAdverts ? "msgAdNotBufferedBody" : "msgNoTipBody"), MessageBoxType.OK);

    // ---- loading

    public static void RequestAdMobRewardedVideo()
    {
        // The pause after failures applies to preloading. Without preloading a request goes on at
        // once.
        if (preloadRewardedVideo && Time.RealTime - lastRewVidLoadFailTime < RetryWait(nRewVidLoadFails)) return;
        // An advert that is open or about to open also ends the request here, so the steps below
        // cannot release it. Low memory stops the request unless bLowMemReqRewardVideo allows it.
        if (!IsAdmobWithAdaptersInitialized() || !PlayerProgressService.m_Initialized || AdRewardDailyLimitPreventsPreload()
            || bAdMobVideoIsOpened || CooldownPreventsRewVideoPreload()
            || AnalyticsService.IsMemoryLow() && !bLowMemReqRewardVideo || !RewardedVideoEnabled() || !AreOn(AdvertFormat.Rewarded)
            || !CheckInitAfterGPTM("RewardVideo")) return;
        // A request still under way is left alone. If it is stuck, IsStuck has already released it
        // and a new one can follow.
        if (rewarded.IsLoading && !IsStuck(rewarded, "AdmobRewardedVideo")) return;
        if (!IsReachable()) return;
        // Comes before the expiry check, which might otherwise keep an advert that is too old to
        // show.
        if (AdmobPrefetchedAdFixNeeded(rewarded)) rewarded.Release();
        // A held advert is kept up to rewVideoExpiryMins; an older one is replaced by the load
        // below.
        if (rewarded.IsHeld && rewarded.GetMinsSinceLoading() <= rewVideoExpiryMins) return;
        if (GetPlTypRewardedAdProb() == 0 || AllRewardedAdUnitsBackingOff()) return;
        // Without a unit, or with an empty ID, nothing is loaded.
        if (unitManagerRewarded.GetUnitID(bAppSettingsMediationEnabled) is { unitID.Length: > 0 } unit) rewarded.Load(unit.unitID);
    }

    /// <summary>0, 10, 30, 30 ... seconds after so many failures in a row.</summary>
    private static float RetryWait(int fails) => fails == 0 ? 0 : Math.Clamp(10 * MathF.Pow(2, fails) - 10, 0, 30);

    /// <summary>A request without an answer is given up, but never while the answer may only be late.</summary>
    private static bool IsStuck(HeldAd ad, string name)
    {
        // Not stuck if no request time is set, the timeout is off or has not run out, a
        // performance critical section is running, or the app regained focus within the last 3
        // seconds.
        if (ad.ReqTime == 0 || !admobLoadingTimeoutEnabled || HUDFPS.IsInPerformanceCriticalSection()
            || Time.UnscaledTime <= ad.ReqTime + admobLoadingTimeoutSecs || TimerService.Get()?.RealTimeSinceFocus <= 3) return false;
        UtilExt.GA_LogExceptionFormat("{0} Stuck in loading for more than {1} secs, Reloading. Adapter: {2}", false, name,
            admobLoadingTimeoutSecs, ad.Adapter);
        // Released here, so after true the caller may load again straight away.
        ad.Release();
        return true;
    }

    /// <summary>The network's own adverts no longer show when they have lain for five minutes.</summary>
    private static bool AdmobPrefetchedAdFixNeeded(HeldAd ad) => ad.GetMinsSinceLoading() > 4.9f && IsAdmobAdapter(ad.Adapter)
        && AppSettingsService.GetBoolVal("AdsService.AdmobPrefetchedAdShowStuckIssueFix", true, false);

    private static void OnRewardedLoaded(bool isThere)
    {
        if (!isThere)
        {
            // Both the unit manager and the retry pause learn of the failure. No new request
            // starts here.
            unitManagerRewarded.OnLoadFailed();
            nRewVidLoadFails++;
            lastRewVidLoadFailTime = Time.RealTime;
            Tell(static o => o.OnVideoLoadFailed());
            return;
        }
        // The network did answer, so the failures are cleared even if the adapter is discarded
        // next. The request that follows a discard then has no retry pause, and the observers do
        // not hear of the discarded advert.
        nRewVidLoadFails = 0;
        unitManagerRewarded.OnLoadSuccess();
        if (DiscardAdapter(rewarded.Adapter, adaptersToDiscardReward))
        {
            rewarded.Release();
            OnNextUpdate(RequestAdMobRewardedVideo);
            return;
        }
        Tell(static o => o.OnVideoLoaded());
        // Without preloading, adverts from the listed adapters are not held through a performance
        // critical section.
        if (!preloadRewardedVideo && DiscardIfDontPreload(rewarded.Adapter))
            HUDFPS.ExecuteOnPerformanceCriticalSectionStart(ReleaseUnlessOpen);
    }

    /// <summary>
    /// Runs when the section starts, long after it was registered perhaps, so it looks again
    /// whether the advert is in use by then.
    /// </summary>
    private static void ReleaseUnlessOpen()
    {
        if (!bAdMobVideoIsOpened) rewarded.Release();
    }

    // ---- showing

    /// <summary>Whether it comes. The observers hear how it ended.</summary>
    public static bool ShowRewardedAd(string src)
    {
        // Neither cooldown nor daily limit is checked here; a caller who wants them has to ask
        // beforehand.
        if (!IsRewardVideoReadyIgnoreCooldown(src)) return false;
        if (AdmobPrefetchedAdFixNeeded(rewarded))
        {
            rewarded.Release();
            return false;
        }
        // Set before the delayed steps, which read it for the show and the events.
        rewardAdRequestSrc = src;
        isShowingRewarded = true;
        UtilExt.StartActivityIndicator();
        // Six frames pass before progress is saved and the attempt logged, then two more before
        // the show, so the save is asked for before the advert covers the screen.
        TimerService.Get()?.ExecuteAfterFrames(6, static () =>
        {
            PlayerProgressService.Get()?.Save(true);
            LogAd("TryShowAd", "RewAd", "AdMob", AdValueVideo, GetAdShowEvCode("AdMob", rewarded.Adapter, "R"), rewarded,
                rewardAdRequestSrc);
            TimerService.Get()?.ExecuteAfterFrames(2, static () =>
            {
                // The advert may have been lost during the wait, so it is checked once more, and a
                // loss ends the same way as a failed show.
                isShowingRewarded = false;
                if (rewarded.CanShow) rewarded.Show(rewardAdRequestSrc);
                else OnRewardedShowFailed();
            });
        });
        return true;
    }

    private static void OnRewardedShowFailed()
    {
        UtilExt.StopActivityIndicator();
        Tell(static o => o.OnVideoFailed());
        if (preloadRewardedVideo) OnNextUpdate(RequestAdMobRewardedVideo);
    }

    /// <summary>
    /// A video left early only tells the observers it was skipped: no interstitial cooldown, no
    /// finished video and no impression event.
    /// </summary>
    private static void OnAdMobRewardedVideoClosed(bool isEarned)
    {
        UtilExt.StopActivityIndicator();
        if (!isEarned) OnNextUpdate(static () => Tell(static o => o.OnVideoSkipped()));
        else
        {
            DoInterstitialCooldownDueToRewOrAudioAdImp(admobInterstitialCooldownDueToRewAdImp);
            PlayerProgressService.Get()?.OnVideoFinished(false);
            // Logged at once and not on the next update, because it reads the adapter and payment
            // of the advert just closed, which a new load could replace.
            LogRewardedImpression();
            OnNextUpdate(static () => Tell(static o => o.OnVideoFinished()));
        }
        if (preloadRewardedVideo) OnNextUpdate(RequestAdMobRewardedVideo);
    }

    private static void LogRewardedImpression()
    {
        var code = GetAdImpressionEvCode("AdMob", rewarded.Adapter, "R");
        // In millionths of a dollar: a payment of 0.1 US dollars is sent as 100000. The first
        // event below carries the fixed AdValueVideo instead.
        long value = USE_AD_NW_REV ? GetRevPaid(rewarded.Paid) : GetImpressionValueL("RewAd");
        LogAd("AdImpression", "AdMob_" + rewarded.Adapter, rewardAdRequestSrc, AdValueVideo, code);
        LogAd("AdImp_RewAd", "AdMob_" + rewarded.Adapter, rewardAdRequestSrc, value, code);
        LogAd("AdImp_2", "RewAd", "AdMob", value, code, rewarded, rewardAdRequestSrc);
    }

    private static void OnRewardedClicked() => LogAd("AdClick_2", "RewAd", "Admob", 0, GetAdClickEvCode("AdMob", rewarded.Adapter, "R"),
        rewarded, rewardAdRequestSrc);

    /// <summary>The screen has given the reward: it counts towards the day, and the next one waits.</summary>
    public static void OnAdRewardGiven()
    {
        // Unless the settings make all placements count, a source without "FreeDiamonds" in its
        // name starts no cooldown and leaves the daily count as it was.
        if (!AppSettingsService.GetBoolVal("RewardVideo.CooldownAllPlacements", false, false)
            && !rewardAdRequestSrc.Contains("FreeDiamonds")) return;
        SaveLastVideoFinishTime();
        adRewards1Day.AddSample(1);
        adRewards1Day.SaveToPrefs();
        Prefs.FlushLater();
    }
}
