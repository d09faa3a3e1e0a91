namespace DuridaRuvir;

/// <summary>
/// A screen that offers a reward for watching adverts. The reward has a price in diamonds, from which the number of views follows; when
/// they are paid, <see cref="OnGiveAdReward"/> grants it. From the press until the advert is over nothing else can be pressed.
/// </summary>
public class BaseScreenWithRewardedAd : BaseScreen, AdsService.Observer, TimerService.TimerCallback
{
    private const float LongestWait = 15;
    /// <summary>What is left when a single short advert pays the price.</summary>
    private const string OneInterstitialLeft = "0.1";
    private const string kTMR_SHOWREWARDAD = "SHOWREWARDAD";
    private const int FramesToSpinner = 6;

    private static double timeRewAdBtnPressed;
    private bool bShowAdOnLoad, isAsking;
    private int askedAt;

    /// <summary>Offers are made without asking whether an advert is ready.</summary>
    public static bool bAssumeRewIntersAvailable { get; set; }
    /// <summary>Gives a button that was laid out for a video the face of whoever serves instead.</summary>
    public static Func<Button, Button> DressAdButton { get; set; } = static b => b;
    public Label? lblAdViewsNeeded { get; set; }
    public Label? lblAdViewCost { get; set; }
    /// <summary>Names the offer to the adverts.</summary>
    protected string viewSource { get; set; } = "";
    /// <summary>The reward's price in diamonds.</summary>
    protected int hcCostForAd { get; set; }
    /// <summary>While set and false, the offer no longer stands.</summary>
    protected Func<bool>? funKeepViewing { get; set; }

    /// <summary>An advert was asked for and shows as soon as one is there.</summary>
    protected bool ShowAdOnLoaded
    {
        get => bShowAdOnLoad && funKeepViewing?.Invoke() != false;
        set
        {
            if (bShowAdOnLoad == value) return;
            bShowAdOnLoad = value;
            if (value) UtilExt.StartActivityIndicator();
            else UtilExt.StopActivityIndicator();
        }
    }

    /// <summary>What the player gets for the advert.</summary>
    public virtual AdPromise Promise => new(Loc("Continue"));

    /// <summary>Grants the reward: call the base first.</summary>
    protected virtual void OnGiveAdReward()
    {
        AdsService.OnAdRewardGiven();
        funKeepViewing = null;
        LeadAnew();
    }

    public override void Show()
    {
        base.Show();
        ShowAdOnLoaded = isAsking = false;
    }

    protected override void OnHidden() => ShowAdOnLoaded = isAsking = false;

    public virtual bool IsRewardAdAvailable() => IsRewAdAvailable(screenName);
    public bool IsRewardAdDailyLimitHit() => AdsService.AdRewardDailyLimitHit(screenName);

    /// <summary>Whether the player may be offered a reward for adverts now.</summary>
    public static bool IsRewAdAvailable(string featureName)
    {
        bool allowed = !AdsService.AdRewardDailyLimitHit(featureName)
            && AppSettingsService.GetBoolVal("AdsService.RewardAdFeature." + featureName, true, false)
            && AdsService.AreOn(AdvertFormat.Rewarded) && !AdsService.AppSettingsAllRewardedAdsDisabled();
        bool ready = bAssumeRewIntersAvailable || !AdsService.preloadRewardedVideo
            || AdsService.IsRewardVideoReadyIgnoreCooldown(featureName) || AdsService.IsNativeInterstitialReadyIgnoreCooldown(true);
        if (!allowed || !ready) return false;
        if (!AppSettingsService.GetBoolVal("RewardVideo.CooldownAllPlacements", false, false)) return true;
        AdsService.IsRewardVideoReadyCheckCooldown(out float secs, featureName);
        return secs <= 0;
    }

    /// <summary>Answers the video button.</summary>
    public void OnBtnVideo()
    {
        if (isAsking) return;
        timeRewAdBtnPressed = Time.UnscaledTime;
        (isAsking, askedAt) = (true, Time.FrameCount);
        TouchDisable();
        CloseNativeAdViews();
        UtilExt.StartActivityIndicator();
        TimerService.Get()?.ExecuteAfterFrames(FramesToSpinner, ShowRewardedAd_Delayed);
    }

    protected override void Update()
    {
        base.Update();
        if (ShowAdOnLoaded && HasWaitedTooLong) NotBuffered(SetShowAdOnLoaded);
        if (!isAsking || IsUnderWay) return;
        isAsking = false;
        // A screen that went meanwhile stays deaf.
        if (IsScreenActive(this) && !IsLeaving) TouchEnable();
    }

    private bool IsUnderWay => Time.FrameCount <= askedAt + FramesToSpinner + 1 || ShowAdOnLoaded || AdsService.bAdMobVideoIsOpened
        || NativeInterstitialView.IsOpen() || TimerService.Get()?.IsTimerActive(this, kTMR_SHOWREWARDAD) == true;

    private static bool HasWaitedTooLong => Time.UnscaledTime - timeRewAdBtnPressed > LongestWait;

    public void ShowRewardedAd_Delayed()
    {
        PreloadRewAd();
        TimerService.Get()?.StartRealTimer(0.2f, this, kTMR_SHOWREWARDAD);
    }

    void TimerService.TimerCallback.TimerEnded(string userString, object? userObj)
    {
        OnTimerEnded(userString, userObj);
        if (userString == kTMR_SHOWREWARDAD && IsScreenActive(this)) TryToShow();
    }

    /// <summary>A timer of this screen has ended.</summary>
    protected virtual void OnTimerEnded(string userString, object? userObj) { }

    private bool IsOneInterstitialLeft => StatsServiceBase.Get()?.GetMiscVideoViewsNeededString(hcCostForAd) == OneInterstitialLeft;

    private void PreloadRewAd()
    {
        if (AdsService.IsRewardVideoReady() || IsOneInterstitialLeft && AdsService.IsNativeInterstitialReadyIgnoreCooldown(true)) return;
        AdsService.RequestAdMobRewardedVideo();
        NativeAdManager.inst.PreloadAdsNow();
    }

    private void TryToShow() => ShowRewardedAd(hcCostForAd, screenName, viewSource, SetShowAdOnLoaded);
    public void SetShowAdOnLoaded(bool val) => ShowAdOnLoaded = val;

    /// <summary>
    /// Shows the best advert that is ready, says through <paramref name="SetShowAdOnLoaded"/> that one is awaited, or tells the player
    /// that there is none.
    /// </summary>
    public static void ShowRewardedAd(int hcCostForAd, string featureName, string viewSource, Action<bool> SetShowAdOnLoaded)
    {
        if (!AdsService.IsReachable() && !UtilExt.IsInternetConnectedElsePrompt())
        {
            SetShowAdOnLoaded(false);
            UtilExt.StopActivityIndicator();
            return;
        }
        if (NativeInterstitialView.IsOpen() || AdsService.bAdMobVideoIsOpened) return;
        bool video = AdsService.IsRewardVideoReadyIgnoreCooldown(viewSource),
            interstitial = AdsService.IsNativeInterstitialReadyIgnoreCooldown(true);
        // No advert covers a question that is still open.
        if (AdsService.AdRewardDailyLimitHit(featureName) || DialogService.Get().IsDialogActive()) NotBuffered(SetShowAdOnLoaded);
        else if (interstitial && !(video && (!AdsService.preloadRewardedVideo || Util.IsEventProbable(AdsService.GetVideoProb()))))
        {
            bool onlyOneLeft = StatsServiceBase.Get()?.GetMiscVideoViewsNeededString(hcCostForAd) is OneInterstitialLeft or null;
            bool wait = onlyOneLeft && !AdsService.preloadRewardedVideo && AdsService.bAdmobVideoLoading;
            if (!wait) AdsService.ShowInterstitial(viewSource, null, true);
            SetShowAdOnLoaded(wait);
        }
        else if (video)
        {
            SetShowAdOnLoaded(false);
            if (!AdsService.ShowRewardedAd(viewSource)) NotBuffered(SetShowAdOnLoaded);
        }
        else if (HasWaitedTooLong) NotBuffered(SetShowAdOnLoaded);
        else
        {
            AdsService.RequestAdMobRewardedVideo();
            if (AdsService.bAdmobVideoLoading || AdsService.IsRewardInterstitialLoading()) SetShowAdOnLoaded(true);
            else NotBuffered(SetShowAdOnLoaded);
        }
    }

    /// <summary>No advert comes: the waiting ends with a word about it.</summary>
    private static void NotBuffered(Action<bool> setShowAdOnLoaded)
    {
        setShowAdOnLoaded(false);
        UtilExt.StopActivityIndicator();
        AdsService.ShowAdNotBufferedMessage();
    }

    /// <summary>Shows what is still to be watched and what the whole reward costs.</summary>
    public virtual void UpdateVideoViewsNeededUI()
    {
        if (StatsServiceBase.Get() is not { } stats) return;
        if (lblAdViewsNeeded.Exists()) lblAdViewsNeeded.textLoc = LocNum(stats.GetMiscVideoViewsNeededString(hcCostForAd));
        if (lblAdViewCost.Exists()) lblAdViewCost.textLoc = LocNum(stats.GetMiscVideoViewsCost(hcCostForAd));
    }

    // ---- news of adverts

    public void OnVideoLoaded()
    {
        if (ShowAdOnLoaded) TryToShow();
        else if (!isAsking) OnAdReady();
    }

    /// <summary>The next one can be offered.</summary>
    protected virtual void OnAdReady() { }

    public void OnInterstitialLoaded() { if (ShowAdOnLoaded) TryToShow(); }
    public void OnInterstitialLoadFail() { if (ShowAdOnLoaded) TryToShow(); }
    /// <summary>
    /// Under another advert the next one is asked for at once; otherwise the player who waits is served with the next try.
    /// </summary>
    public void OnVideoLoadFailed()
    {
        if (NativeInterstitialView.IsOpen())
        {
            if (!IsOneInterstitialLeft && !IsRewardAdDailyLimitHit())
                TimerService.Get()?.ExecuteOnNextUpdate(AdsService.RequestAdMobRewardedVideo);
        }
        else if (ShowAdOnLoaded)
        {
            UtilExt.StartActivityIndicator();
            ShowRewardedAd_Delayed();
        }
    }

    /// <summary>It was there and did not come. Another one may, as long as the player is ready to wait.</summary>
    public void OnVideoFailed()
    {
        if (!IsMine) return;
        if (HasWaitedTooLong)
        {
            NotBuffered(SetShowAdOnLoaded);
            return;
        }
        UtilExt.StartActivityIndicator();
        ShowRewardedAd_Delayed();
    }

    public virtual void OnVideoSkipped() => UpdateVideoViewsNeededUI();

    /// <summary>Of two screens that are open only the one that asked gives the reward.</summary>
    private bool IsMine => AdsService.rewardAdRequestSrc == viewSource;

    public void OnVideoFinished()
    {
        if (IsMine) OnViewed();
    }

    public void OnInterstitialClosed(bool bImpressionLogged)
    {
        if (IsMine) OnInterstitialViewed(bImpressionLogged);
    }

    protected virtual void OnViewed() => Count(StatsServiceBase.Get()?.OnMiscVideoViewed(hcCostForAd) == true);
    protected virtual void OnInterstitialViewed(bool bImpressionLogged) =>
        Count(bImpressionLogged && StatsServiceBase.Get()?.OnMiscInterstitialViewed(hcCostForAd) == true);

    /// <summary>An unpaid view leads straight to the next advert.</summary>
    private void Count(bool paid)
    {
        if (paid)
        {
            OnGiveAdReward();
            return;
        }
        UpdateVideoViewsNeededUI();
        ShowRewardedAd_Delayed();
    }
}
