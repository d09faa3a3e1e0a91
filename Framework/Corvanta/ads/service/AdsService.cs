namespace DuridaRuvir;

/// <summary>
/// What may be shown between the game's own screens, and when: rewarded adverts that the player asks for, full-screen ones between two
/// screens, banners. They come from <see cref="Platform.Adverts"/>; if nobody serves any, the answer is always no. The game
/// asks by static operations only.
/// </summary>
public sealed partial class AdsService : Service<AdsService, AdsService.Observer>, AppSettingsService.Observer,
    PlayerProgressService.Observer, TimerService.Observer, NotificationsService.Observer, InterstitialObserver
{
    public enum AdFormat { unknown, Rewarded, Interstitial, Native, Brand, Audio, Banner }

    /// <summary>Who wants to know about adverts. Every operation may be left out.</summary>
    public interface Observer
    {
        void OnVideoLoaded() { }
        void OnVideoLoadFailed() { }
        /// <summary>Closed, and the reward is earned.</summary>
        void OnVideoFinished() { }
        /// <summary>Closed too early.</summary>
        void OnVideoSkipped() { }
        void OnVideoFailed() { }
        void OnInterstitialLoadFail() { }
        void OnInterstitialLoaded() { }
        void OnInterstitialClosed(bool bImpressionLogged) { }
        void OnAdmobInterstitialClosed() { }
        void OnNativeAdImpression() { }
        void OnAudioAdImpression() { }
    }

    private static void Tell(Action<Observer> news) => Get().OrNull()?.observers.Tell(news);
    private static void OnNextUpdate(Action action) => TimerService.Get()?.ExecuteOnNextUpdate(action);

    // ---- life

    protected override void Wake() => ReadGeoIPCountryCode();

    protected override bool Start()
    {
        ReadCounters();
        ReadTimeAdmobInterstitialShown();
        return true;
    }

    protected override void FirstFrame()
    {
        OnNextUpdate(ConsentInfoUpdate);
        TimerService.Get()?.DelayedCall_SecsRealTime(1, DelayedInit);
    }

    protected override void Update()
    {
        rewarded.Update();
        interstitial.Update();
    }

    /// <summary>
    /// On a phone nothing lies over a game that has the focus, so what is still open there was closed unheard. In a window it may lie
    /// there all the same: the settings say which.
    /// </summary>
    protected override void FocusChanged(bool focus)
    {
        if (!focus) return;
        OnNextUpdate(UpdateNativeAdViews_cachedJson);
        TimerService.Get()?.ExecuteAfterFrames(6, static () =>
        {
            if (admobOnFocusForceCloseRewAd) rewarded.ForceClose();
            if (admobOnFocusForceCloseInters) interstitial.ForceClose();
        });
    }

    public void Deinitialize() => m_Initialized = false;

    /// <summary>As if no advert had ever been seen.</summary>
    public static void Clear()
    {
        if (!m_Initialized) return;
        foreach (var count in Counters) count.Clear();
        movAvgRevNative.Clear();
        movAvgRevBanner.Clear();
        foreach (var offer in freeCurrAds) offer.Clear();
        SetTimeAdmobInterstitialShown(0);
        NativeAdManager.Clear();
        foreach (var units in (AdFormatUnitManager[])[unitManagerInterstitials, unitManagerRewarded, unitManagerBanner]) units.Clear();
    }

    // ---- free coins and diamonds

    /// <summary>Those that the settings know; of two with one key the first.</summary>
    public static List<FreeCurrencyAd> freeCurrAds { get; } = [];
    public static List<FreeCurrencyAd> GetFreeCurrencyAds() => freeCurrAds;
    public static FreeCurrencyAd? GetFreeCurrencyAd(string key) => freeCurrAds.Find(a => a.strKey == key);

    public void Keep(Ledger l)
    {
        l = l["FreeCurrencyAds"];
        foreach (var offer in freeCurrAds) offer.Keep(l[offer.strKey]);
    }

    void TimerService.Observer.OnServerTimeFetched(DateTime? serverTime)
    {
        foreach (var offer in freeCurrAds) offer.OnServerTimeFetched(serverTime);
    }

    void NotificationsService.Observer.OnScheduleNotifications()
    {
        if (!PlayerProgressService.m_Initialized || !AreOn(AdvertFormat.Rewarded)) return;
        foreach (var offer in freeCurrAds) offer.ScheduleNotification();
    }

    void PlayerProgressService.Observer.OnInitialized(Json json) => UpdateNativeAdViews_cachedJson();

    // ---- news from the rest of the game

    /// <summary>The switch is read whenever it matters.</summary>
    public static void OnAdsSettingChanged() { }
    /// <summary>Each diamond spent keeps the next unasked advert away a little longer.</summary>
    public static void OnHCSpend(int amount) =>
        DoInterstitialCooldownDueToRewOrAudioAdImp(Util.ComputeLinearPlusExpo(intersCooldownDueToHCSpendEq, amount));
}
