namespace DuridaRuvir;

/// <summary>
/// Holds the slots that the settings name, the most wanted first, keeps cards ready in them, and hands them to the places that show them.
/// </summary>
public sealed partial class NativeAdManager
{
    private const int FramesToCheck = 6, LongestStart = 20;

    public static NativeAdManager inst { get; } = new();

    private readonly List<BaseNativeAd> fullyLoadedAds = new(4);
    /// <summary>The slot that loads before all others.</summary>
    private string loadFirstPlacement = "";
    /// <summary>The list of slots as it was last read.</summary>
    private string strJnFullyLoadedLast = "";

    /// <summary>Told of every slot.</summary>
    public static BaseNativeAd.Observer? AdsObserver
    {
        get;
        set
        {
            field = value;
            foreach (var ad in inst.fullyLoadedAds) ad.observer = value;
        }
    }

    // ---- the list

    /// <summary>Returns at once when the list is there already, or may not come yet.</summary>
    /// <param name="root">The settings; null for those in force.</param>
    /// <param name="bForce">They may have changed.</param>
    public void Load(Json? root = null, bool bForce = false)
    {
        if (!UserSettings.Ads || AdsService.GetPlTypNativeAdProb() == 0 || strJnFullyLoadedLast.Length > 0 && !bForce
            || !AdsService.CheckInitAfterGPTM("Native")) return;
        if ((root ?? AppSettingsService.Get()?.GetJson()) is not { } settings) return;
        if (!AppSettingsService.GetBoolVal("AdsService.NativeAds", true, false, settings))
        {
            PurgeAll();
            return;
        }
        var places = AdsService.GetNativeAdPlacementIdsJsonNode(settings);
        var list = places["FullyLoaded"];
        // A network that was switched on or off makes another list, too.
        var text = Util.Format("{0} {1} {2} {3} {4}", list, AdsService.bAppSettingsNativeAffiliateEnabled,
            AdsService.bAppSettingsNativeAdmobEnabled, AdsService.bAppSettingsNativeAppnextEnabled + AppnextNativeAd.Host,
            AdsService.bAppSettingsNativeSmaatoEnabled + SmaatoNativeAd.Host);
        if (text == strJnFullyLoadedLast) return;
        PurgeAll();
        strJnFullyLoadedLast = text;
        loadFirstPlacement = AppSettingsService.GetStringVal("LoadFirstPlacement", "", false, places);
        bWaitForAdmobToInitialize = AppSettingsService.GetBoolVal("WaitForAdmobToInitialize", false, false, places);
        foreach (var line in list.Items) Add(line.AsText);
    }

    private void Add(string line)
    {
        if (NativeAdPlace.Parse(line, fullyLoadedAds.Count) is not var (network, place))
        {
            UtilExt.GA_LogException("NativeAdManager: no slot: " + line, false);
            return;
        }
        BaseNativeAd? ad = network switch
        {
            "AdMob" => new AdMobNativeAd(place with
            {
                placementID = WithPublisher(place.placementID),
                placementIDNoMed = WithPublisher(place.placementIDNoMed)
            }),
            "Affiliate" => new AFNativeAd(place),
            "Appnext" => new AppnextNativeAd(place),
            "Smaato" => new SmaatoNativeAd(place),
            _ => null,
        };
        if (ad?.IsLoadingEnabled() != true) return;
        ad.observer = AdsObserver;
        fullyLoadedAds.Add(ad);
    }

    /// <summary>Puts the publisher in front of an id that does not name him already.</summary>
    private static string WithPublisher(string id) => id.Length == 0 || id.Contains("pub") ? id
        : Util.Format("{0}/{1}", AppSettingsService.GetStringVal("AdsService.AdmobPublisherID", "", false), id);

    private void PurgeAll()
    {
        foreach (var ad in fullyLoadedAds) ad.Purge();
        fullyLoadedAds.Clear();
        strJnFullyLoadedLast = "";
    }

    /// <summary>Whoever failed may try again at once.</summary>
    public static void Clear()
    {
        foreach (var ad in inst.fullyLoadedAds) ad.Reset();
    }

    // ---- keeping cards ready

    /// <summary>Endless. The game's own cards need no network; who does asks for it himself.</summary>
    public async Routine PreloadAds()
    {
        while (true)
        {
            if (UserSettings.Ads && AdsService.GetPlTypNativeAdProb() > 0 && AdsService.CheckInitAfterGPTM("Native"))
            {
                if (loadFirstPlacement.Length > 0) await PreloadAdsNowLoadFirst();
                try { PreloadAdsNow(); } catch (Exception e) { UtilExt.GA_LogException(e, false); }
            }
            await Wait.RealSeconds(tryPreloadPeriodSecs);
            await Yielders.PerformanceCriticalSecEnd;
        }
    }

    private async Routine PreloadAdsNowLoadFirst()
    {
        var first = fullyLoadedAds.Find(a => a.key == loadFirstPlacement);
        if (first is null) return;
        double start = Time.UnscaledTime;
        while (bWaitForAdmobToInitialize && first.NeedsAdmob && !AdsService.IsAdmobWithAdaptersInitialized()
            && Time.UnscaledTime - start < LongestStart) await Wait.NextFrame;
        await Yielders.PerformanceCriticalSecEnd;
        loadFirstPlacement = "";
        first.LoadAd();
    }

    /// <summary>Asks for as many cards as are to be ready, in the order of the list.</summary>
    public void PreloadAdsNow()
    {
        int loading = MAX_SIMULTANEOUS_LOADS < 1 ? 0 : fullyLoadedAds.Count(static a => a.IsLoading());
        GetTotalHigherPriorityAdsFullyLoadedOrLoading(fullyLoadedAds.Count, out int nStatic, out int nScrollable);
        foreach (var ad in fullyLoadedAds)
        {
            if (MAX_SIMULTANEOUS_LOADS >= 1 && loading >= MAX_SIMULTANEOUS_LOADS) return;
            bool still = ad.StaticOnly();
            if ((still ? nStatic >= PRELOAD_N_Static : nScrollable >= PRELOAD_N_Scrollable) || ad.IsLoadingOrLoaded() || !ad.LoadAd())
                continue;
            loading++;
            if (still) nStatic++;
            else nScrollable++;
        }
    }

    // ---- what is there

    /// <summary>The most wanted card that fits the place.</summary>
    /// <param name="bForStaticView">The place does not scroll.</param>
    public BaseNativeAd? GetFullyLoadedUnshownAd(bool bRewardedOnly, bool bForStaticView = true, string viewKey = "",
        bool bCoverWillBeShown = true, bool bForInterstitial = false)
    {
        if (!AdsService.CheckInitAfterGPTM("Native")) return null;
        foreach (var ad in fullyLoadedAds)
        {
            ad.CheckExpiredFBAd();
            if (ad.IsFullyLoadedAndUnshown() && (bCoverWillBeShown || !ad.MustShowCover())
                && (!ad.InterstitialOnly() || bForInterstitial && !bRewardedOnly) && (bForStaticView || !ad.StaticOnly())
                && (!bRewardedOnly || ad.bRewarded) && ad.FilterViewKey(viewKey)) return ad;
        }
        return null;
    }

    public int GetTotalFullyLoadedUnshownAds(bool bCheckExpired)
    {
        if (bCheckExpired) CheckExpiredFBAds();
        return fullyLoadedAds.Count(static a => a.IsFullyLoadedAndUnshown());
    }

    /// <summary>Of the first so many slots those that are busy.</summary>
    public void GetTotalHigherPriorityAdsFullyLoadedOrLoading(int adManagerIndx, out int nStatic, out int nScrollable)
    {
        (nStatic, nScrollable) = (0, 0);
        for (int i = 0; i < Math.Min(fullyLoadedAds.Count, adManagerIndx); i++)
        {
            var ad = fullyLoadedAds[i];
            ad.CheckExpiredFBAd();
            if (!ad.IsLoadingOrLoaded()) continue;
            if (ad.StaticOnly()) nStatic++;
            else nScrollable++;
        }
    }

    private static bool Counts(BaseNativeAd ad, bool bRewardedOnly) => !bRewardedOnly || ad.bRewarded && !ad.InterstitialOnly();

    public void NAdsLoadingOrLoaded<T>(bool bRewardedOnly, out int nLoading, out int nLoaded) where T : BaseNativeAd
    {
        (nLoading, nLoaded) = (0, 0);
        foreach (var ad in fullyLoadedAds)
        {
            if (ad is not T || !Counts(ad, bRewardedOnly)) continue;
            if (ad.IsLoading()) nLoading++;
            if (ad.IsLoaded()) nLoaded++;
        }
    }

    /// <summary>A network has as many slots at work as it may.</summary>
    internal bool IsFull<T>(int mostLoading, int mostLoaded, bool fewerInLowMemory = false) where T : BaseNativeAd
    {
        if (fewerInLowMemory && AnalyticsService.IsMemoryLow())
            (mostLoading, mostLoaded) = (Math.Min(mostLoading, 1), Math.Min(mostLoaded, 1));
        NAdsLoadingOrLoaded<T>(false, out int loading, out int loaded);
        return loading >= mostLoading || loaded >= mostLoaded;
    }

    public bool IsAdLoadingOrWaitingToLoad(bool bRewardedOnly) => fullyLoadedAds.Exists(a => Counts(a, bRewardedOnly)
        && (a.IsLoading() || a.IsLoadingEnabled() && Time.RealTime >= a.nextLoadAfterT && !a.LoadingOrLoadedLimitReached()));

    // ---- what went wrong or grew old

    /// <summary>In a moment: a screen has just come.</summary>
    public void CheckStuckInStatus()
    {
        if (fullyLoadedAds.Count > 0) TimerService.Get()?.ExecuteAfterFrames(FramesToCheck, checkStuck);
    }

    private static readonly Action checkStuck = static () => inst.fullyLoadedAds.ForEach(static a => a.CheckStuckInStatus());

    public void CheckExpiredFBAds()
    {
        foreach (var ad in fullyLoadedAds) ad.CheckExpiredFBAd();
    }
}
