/*
 * Loads and shows the full-screen adverts and keeps the pauses between them.
 * RequestAdMobInterstitial fills the one HeldAd, OnInterstitialAnswered judges what came, and
 * ShowAdmobInterstitial shows it some frames later; OnInterstitialSeen restarts the wait and
 * EndInterstitial tells the observers. ShowInterstitial puts a native card in its place through
 * NativeInterstitialView, whose news returns through the InterstitialObserver methods at the end.
 * The two kinds keep separate waits: the first on play time, the reward wait for native cards on
 * time since the first launch.
 */
namespace DuridaRuvir;

// Full-screen adverts between two screens, which nobody asked for: paced by play time.
public sealed partial class AdsService
{
    /// <summary>
    /// Both are keys of stored values. Changing one would lose the times already saved on players'
    /// devices.
    /// </summary>
    private const string PrefShown = "timeAdmobInterstitialShown", PrefLastNative = "3";

    private static readonly HeldAd interstitial = new(AdvertFormat.Interstitial)
    {
        Loaded = OnInterstitialAnswered, Closed = static _ => EndInterstitial(), ShowFailed = EndInterstitial, Seen = OnInterstitialSeen,
        Clicked = OnInterstitialClicked,
    };

    private static string interstitialRequestSrc = "";
    private static int timeAdmobInterstitialShown;
    /// <summary>
    /// Covers the frames between accepting a show and calling interstitial.Show, when IsOpen cannot
    /// tell yet. It makes a second show fail and keeps requests and releases away from the advert.
    /// </summary>
    private static bool isShowingInterstitial;

    public static int admobInterstitialMinRequirement = 100;
    public static int GetAdmobInterstitialMinRequirement() => admobInterstitialMinRequirement;
    public static bool bAdmobInterstitalLoading => interstitial.IsLoading;
    /// <summary>On the screen, or about to be.</summary>
    public static bool bAdmobInterstitalIsOpened => interstitial.IsOpen || isShowingInterstitial;
    public static bool IsInterstitialReady() => interstitial.CanShow && !isShowingInterstitial;
    public static bool IsInterstitialLoading() => interstitial.IsLoading;
    public static bool IsInterstitialOpened() => bAdmobInterstitalIsOpened;
    public static bool InterstitialActiveForPlacement(string src) => activeInterstitialPlacements.Contains(src);

    public static bool CanShowAnyInterstitial() => bAppSettingsInterstitialEnabled && CheckInitAfterGPTM("Interstitial") && IsReachable()
        && GetPlTypInterstitialProb() != 0;

    /// <summary>Off in the game's sound, off in the advert's.</summary>
    public static void SetApplicationMuted()
    {
        if (IsAdmobWithAdaptersInitialized()) Platform.Adverts.Mute(!UserSettings.Sound);
    }

    // ---- the time between two

    private static int PlaySecs => (int)TimerService.GetTotalUpdateTimeAllSessions();
    private static void ReadTimeAdmobInterstitialShown() => timeAdmobInterstitialShown = Prefs.GetInt(PrefShown);
    private static void SetTimeAdmobInterstitialShown(int time) => Prefs.SetInt(PrefShown, timeAdmobInterstitialShown = time);

    /// <summary>
    /// With a wait of 180, an advert shown at play second 1000 and the clock at 1100, 180 + 1000 -
    /// 1100 leaves 80. Zero or less means the wait is over.
    /// </summary>
    public static float GetAdmobInterstitialCooldownLeft() => GetPlTypInterstitialAdCooldown() + timeAdmobInterstitialShown - PlaySecs;
    public static bool IsAdmobInterstitialCoolingDown() => GetAdmobInterstitialCooldownLeft() > 0;
    /// <summary>
    /// A negative maximum turns this check off. Otherwise loading waits until no more than that
    /// many seconds are left.
    /// </summary>
    public static bool CooldownPreventsInterstitialPreload() =>
        interstitialMaxCooldownForPreload >= 0 && GetAdmobInterstitialCooldownLeft() > interstitialMaxCooldownForPreload;
    public static bool InterstitialDailyLimitHit() =>
        m_Initialized && GetPlTypInterstitialAd1DayLimit() <= interstitialAdImp1Day.GetSum();

    /// <summary>What is left of the time grows by so much.</summary>
    public static void DoInterstitialCooldownDueToRewOrAudioAdImp(float cooldownSecs)
    {
        if (cooldownSecs <= 0) return;
        int now = PlaySecs, whole = GetPlTypInterstitialAdCooldown();
        // Moves the stored time so that the remainder grows by exactly cooldownSecs. With a wait
        // of 180, 100 seconds passed and 60 added at second 1100, it stores 1060, so 80 left
        // becomes 140. Passed time is capped at the whole wait: after 500 seconds the result is 60
        // left, where an uncapped sum would swallow the addition. The stored time may lie in the
        // future.
        SetTimeAdmobInterstitialShown((int)(now + cooldownSecs - Math.Min(now - timeAdmobInterstitialShown, whole)));
    }

    // ---- loading

    public static void RequestAdMobInterstitial(bool bForce = false)
    {
        if (!IsAdmobWithAdaptersInitialized() || !PlayerProgressService.m_Initialized || bAdmobInterstitalIsOpened
            || AnalyticsService.IsMemoryLow() && !bLowMemReqInterstitial || InterstitialDailyLimitHit()
            || CooldownPreventsInterstitialPreload()) return;
        // bForce skips only this line. Memory, daily limit, cooldown and the units' back-off hold
        // for forced requests as well.
        if (!bForce && !(InterstitialVideoEnabled() && AreOn(AdvertFormat.Interstitial) && CanShowAnyInterstitial())) return;
        // A load under way is normally left alone; one judged stuck does not block a new attempt.
        if (interstitial.IsLoading && !IsStuck(interstitial, "AdmobInterstitial")) return;
        if (AllInterstitialAdUnitsBackingOff()) return;
        if (AdmobPrefetchedAdFixNeeded(interstitial)) interstitial.Release();
        // An advert held for up to 60 minutes by default is kept. An older one does not stop the
        // load below.
        if (interstitial.IsHeld && interstitial.GetMinsSinceLoading()
            <= AppSettingsService.GetIntVal("AdsService.InterstitialExpiryMins", 60, false)) return;
        if (unitManagerInterstitials.GetUnitID(bAppSettingsMediationEnabled) is { unitID.Length: > 0 } unit)
            interstitial.Load(unit.unitID);
    }

    private static void OnInterstitialAnswered(bool isThere)
    {
        if (!isThere)
        {
            // Unlike the banner, a failed load is not repeated from here; the next call of
            // RequestAdMobInterstitial has to do that.
            unitManagerInterstitials.OnLoadFailed();
            return;
        }
        unitManagerInterstitials.OnLoadSuccess();
        if (DiscardAdapter(interstitial.Adapter, adaptersToDiscardInters))
        {
            interstitial.Release();
            // Asked again one update later rather than from inside the callback of the advert just
            // released.
            OnNextUpdate(static () => RequestAdMobInterstitial());
        }
        else if (!preloadInterstitial && DiscardIfDontPreload(interstitial.Adapter))
            HUDFPS.ExecuteOnPerformanceCriticalSectionStart(ReleaseInterstitialUnlessOpen);
    }

    private static void ReleaseInterstitialUnlessOpen()
    {
        // Checked when the release is due, not when it was planned, since the advert may have gone
        // on screen in between.
        if (!bAdmobInterstitalIsOpened) interstitial.Release();
    }

    // ---- showing

    public static bool ShowAdmobInterstitial(string src, bool ignoreCooldown = false)
    {
        // ignoreCooldown lifts only the wait; the placement must be active and an advert ready in
        // any case. True as a result means that showing has been started, not that the advert was
        // seen.
        if (!InterstitialActiveForPlacement(src) || !IsInterstitialReady() || !ignoreCooldown && IsAdmobInterstitialCoolingDown())
            return false;
        if (AdmobPrefetchedAdFixNeeded(interstitial))
        {
            interstitial.Release();
            return false;
        }
        if (!AreOn(AdvertFormat.Interstitial) || !CheckInitAfterGPTM("Interstitial")
            || !Util.IsEventProbable(GetPlTypInterstitialProb())) return false;
        isShowingInterstitial = true;
        UtilExt.StartActivityIndicator();
        // The activity indicator is started first and the advert follows in two steps, 6 and then
        // 2 frames later. Progress is saved between them, before the advert takes the screen.
        TimerService.Get()?.ExecuteAfterFrames(6, () =>
        {
            PlayerProgressService.Get()?.Save(true);
            interstitialRequestSrc = src;
            LogAd("TryShowAd", "Inters", "AdMob", AdValueInterstitial,
                GetAdShowEvCode("AdMob", interstitial.Adapter, "I"), interstitial, src);
            TimerService.Get()?.ExecuteAfterFrames(2, () =>
            {
                isShowingInterstitial = false;
                // The advert may have been lost during those frames. EndInterstitial is called
                // then, so observers who wait for the closing after a result of true still hear of
                // it.
                if (interstitial.CanShow) interstitial.Show(src);
                else EndInterstitial();
            });
        });
        return true;
    }

    private static void EndInterstitial()
    {
        UtilExt.StopActivityIndicator();
        // The common end for a closed advert, a failed show and one that vanished beforehand.
        // Observers are told one update later, outside the advert's own callback.
        OnNextUpdate(static () => Tell(static o => o.OnAdmobInterstitialClosed()));
    }

    private static void OnInterstitialClicked() => LogAd("AdClick_2", "Inters", "Admob", 0,
        GetAdClickEvCode("AdMob", interstitial.Adapter, "I"), interstitial, interstitialRequestSrc);

    private static void OnInterstitialSeen()
    {
        var code = GetAdImpressionEvCode("AdMob", interstitial.Adapter, "I");
        var label = interstitial.Adapter + "_Interstitial_" + interstitialRequestSrc;
        long value = USE_AD_NW_REV ? GetRevPaid(interstitial.Paid) : GetImpressionValueL("Inters");
        LogAd("AdImpression", "AdMob", label, AdValueInterstitial, code);
        LogAd("AdImp_Inters", "AdMob", label, value, code);
        LogAd("AdImp_2", "Inters", "AdMob", value, code, interstitial, interstitialRequestSrc);
        PlayerProgressService.Get()?.OnInterstitialViewed();
        interstitialAdImp1Day.AddSample(1);
        interstitialAdImp1Day.SaveToPrefs();
        RateMeService.Get()?.OnEngagementEvent("InterstitialShown");
        // The wait starts when the advert is seen, not when it is asked for, so a failed show
        // costs the player no new wait.
        SetTimeAdmobInterstitialShown(PlaySecs);
    }

    // ---- a native advert in the place of one

    public static bool ShowInterstitial(string src, Node? goHideUnhide = null, bool bRewarded = false)
    {
        // This check may itself start loading the view's scene, so the first call can return false
        // although a card is there.
        if (!IsNativeInterstitialReadyIgnoreCooldown(bRewarded)) return false;
        interstitialRequestSrc = src;
        if (bRewarded) rewardAdRequestSrc = src;
        // Set before the card is shown, so that its viewing and closing reach this service.
        if (NativeInterstitialView.inst is { } view) view.observer = Get();
        return NativeInterstitialView.Show(src, goHideUnhide);
    }

    /// <summary>
    /// The card is looked for first, so the scene is not loaded as long as there is nothing to show
    /// in it.
    /// </summary>
    public static bool IsNativeInterstitialReadyIgnoreCooldown(bool bRewarded) =>
        NativeAdManager.inst.GetFullyLoadedUnshownAd(bRewarded, bForInterstitial: true) is not null && NativeInterstitialView.IsReady();
    public static bool IsRewardInterstitialLoading() => NativeAdManager.inst.IsAdLoadingOrWaitingToLoad(true);
    /// <summary>Reward interstitials that count as one rewarded video.</summary>
    public static int VideoToInterstitials() => AppSettingsService.GetIntVal("RewardInterstitial.PerVideo", 5, false);

    public static bool IsRewardInterstitialReadyCheckCooldown(out int secsToNextReward)
    {
        secsToNextReward = GetInterstitialCooldownTimeLeft();
        return secsToNextReward <= 0 && IsNativeInterstitialReadyIgnoreCooldown(true);
    }

    public static int GetLastInterstitialViewTime() => Prefs.GetInt(PrefLastNative, Never);

    public static void SaveLastInterstitialViewTime(bool bForce)
    {
        // Only sources containing "FreeDiamonds" start the reward wait; a native card shown
        // elsewhere leaves it alone. It relies on ShowInterstitial having stored the source before
        // the card is viewed.
        if (bForce || interstitialRequestSrc.Contains("FreeDiamonds")) Prefs.SetInt(PrefLastNative, SecsSinceFirstLaunch);
    }

    public static int GetInterstitialCooldownTimeLeft()
    {
        int whole = AppSettingsService.GetIntVal("RewardInterstitial.CooldownSecs", 120, false);
        int passed = SecsSinceFirstLaunch - GetLastInterstitialViewTime();
        // With the default of 120, 50 seconds passed leave 70, and 200 give -80, which callers
        // read as ready.
        if (passed >= 0) return whole - passed;
        UtilExt.GA_LogExceptionFormat("LastInterstitialViewTime:{0} is in the future. ttsfl:{1}", false, GetLastInterstitialViewTime(),
            SecsSinceFirstLaunch);
        // A last view in the future would stretch the wait beyond its length. Storing the present
        // time instead makes it one full wait, as returned below.
        SaveLastInterstitialViewTime(true);
        return whole;
    }

    void InterstitialObserver.OnLoadFail() => observers.Tell(static o => o.OnInterstitialLoadFail());
    void InterstitialObserver.OnLoaded() => observers.Tell(static o => o.OnInterstitialLoaded());
    /// <summary>
    /// Comes 0.75 seconds after the native card was closed, by the view's timer, and passes on
    /// whether an impression was logged while it was open.
    /// </summary>
    void InterstitialObserver.OnClosed(bool bImpressionLogged) => observers.Tell(o => o.OnInterstitialClosed(bImpressionLogged));
    void InterstitialObserver.OnViewed() => SaveLastInterstitialViewTime(false);
}
