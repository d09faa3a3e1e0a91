namespace DuridaRuvir;

/// <summary>
/// A screen that offers a reward for watching adverts. The reward has a price in diamonds, from which the number of views follows; when
/// they are paid, <see cref="OnGiveAdReward"/> grants it. While no adverts are served none is offered, and who asks is told so.
/// </summary>
public class BaseScreenWithRewardedAd : BaseScreen, AdsService.Observer, TimerService.TimerCallback
{
    private const float LongestWait = 15;
    /// <summary>What is left when a single short advert pays the price.</summary>
    private const string OneInterstitialLeft = "0.1";
    private const string kTMR_SHOWREWARDAD = "SHOWREWARDAD";
    /// <summary>The screen can be touched again so long after an advert has come, or will not come any more.</summary>
    private const float TouchAfterLoad = 0.5f;

    private static double timeRewAdBtnPressed;
    private bool bShowAdOnLoad;

    /// <summary>Offers are made without asking whether an advert is ready.</summary>
    public static bool bAssumeRewIntersAvailable { get; set; }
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

    /// <summary>Grants the reward: call the base first.</summary>
    protected virtual void OnGiveAdReward()
    {
        AdsService.OnAdRewardGiven();
        funKeepViewing = null;
    }

    public override void Show()
    {
        base.Show();
        ShowAdOnLoaded = false;
    }

    protected override void OnHidden() => ShowAdOnLoaded = false;

    public virtual bool IsRewardAdAvailable() => IsRewAdAvailable(screenName);
    public bool IsRewardAdDailyLimitHit() => AdsService.AdRewardDailyLimitHit(screenName);

    /// <summary>Whether the player may be offered a reward for adverts now.</summary>
    public static bool IsRewAdAvailable(string featureName)
    {
        bool allowed = !AdsService.AdRewardDailyLimitHit(featureName)
            && AppSettingsService.GetBoolVal("AdsService.RewardAdFeature." + featureName, true, false)
            && UserSettings.Ads && !AdsService.AppSettingsAllRewardedAdsDisabled();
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
        timeRewAdBtnPressed = Time.UnscaledTime;
        CloseNativeAdViews();
        UtilExt.StartActivityIndicator();
        TimerService.Get()?.ExecuteAfterFrames(6, ShowRewardedAd_Delayed);
    }

    public void ShowRewardedAd_Delayed()
    {
        PreloadRewAd();
        TimerService.Get()?.StartRealTimer(0.2f, this, kTMR_SHOWREWARDAD);
    }

    void TimerService.TimerCallback.TimerEnded(string userString, object? userObj)
    {
        OnTimerEnded(userString, userObj);
        if (userString == kTMR_SHOWREWARDAD) TryToShow();
    }

    /// <summary>A timer of this screen has ended.</summary>
    protected virtual void OnTimerEnded(string userString, object? userObj) { }

    private bool IsOneInterstitialLeft => StatsServiceBase.Get()?.GetMiscVideoViewsNeededString(hcCostForAd) == OneInterstitialLeft;

    /// <summary>While an advert loads that was not there ahead, nobody presses anything else.</summary>
    private void PreloadRewAd()
    {
        if (AdsService.IsRewardVideoReady() || IsOneInterstitialLeft && AdsService.IsNativeInterstitialReadyIgnoreCooldown(true)) return;
        AdsService.RequestAdMobRewardedVideo();
        NativeAdManager.inst.PreloadAdsNow();
        if (AdsService.preloadRewardedVideo || !AdsService.bAdmobVideoLoading) return;
        TouchDisable();
        TimerService.Get()?.DelayedCall_ChkFunc(static () =>
            !NativeInterstitialView.IsOpen() && (!AdsService.bAdmobVideoLoading || AdsService.IsRewardVideoReady()),
            () => TimerService.Get()?.DelayedCall_SecsRealTime(TouchAfterLoad, GiveTouchBack), AdsService.rewdedVidLoadNShowTimeout);
    }

    /// <summary>A screen that went meanwhile stays deaf.</summary>
    private void GiveTouchBack()
    {
        if (this.Exists() && IsScreenActive(this) && !IsTweening()) TouchEnable();
    }

    private void TryToShow() => ShowRewardedAd(hcCostForAd, screenName, viewSource, SetShowAdOnLoaded);
    public void SetShowAdOnLoaded(bool val) => ShowAdOnLoaded = val;

    /// <summary>
    /// Shows the best advert that is ready, says through <paramref name="SetShowAdOnLoaded"/> that one is awaited, or tells the player
    /// that there is none.
    /// </summary>
    public static void ShowRewardedAd(int hcCostForAd, string featureName, string viewSource, Action<bool> SetShowAdOnLoaded)
    {
        if (!UtilExt.IsInternetConnectedElsePrompt())
        {
            UtilExt.StopActivityIndicator();
            return;
        }
        if (NativeInterstitialView.IsOpen() || DialogService.Get().IsDialogActive()) return;
        bool video = AdsService.IsRewardVideoReadyIgnoreCooldown(viewSource),
            interstitial = AdsService.IsNativeInterstitialReadyIgnoreCooldown(true);
        bool loading = AdsService.bAdmobVideoLoading || AdsService.IsRewardInterstitialLoading();
        if (AdsService.AdRewardDailyLimitHit(featureName)) NotBuffered();
        else if (interstitial && !(video && (!AdsService.preloadRewardedVideo || Util.IsEventProbable(AdsService.GetVideoProb()))))
        {
            bool onlyOneLeft = StatsServiceBase.Get()?.GetMiscVideoViewsNeededString(hcCostForAd) is OneInterstitialLeft or null;
            bool wait = onlyOneLeft && !AdsService.preloadRewardedVideo && AdsService.bAdmobVideoLoading;
            if (!wait) AdsService.ShowInterstitial(viewSource, null, true);
            SetShowAdOnLoaded(wait);
        }
        else if (video)
        {
            AdsService.ShowRewardedAd(viewSource);
            SetShowAdOnLoaded(false);
        }
        else if (loading) SetShowAdOnLoaded(true);
        else if (Time.UnscaledTime - timeRewAdBtnPressed > LongestWait || !AdsService.RewardedVideoEnabled()
            || AdsService.AllRewardedAdUnitsBackingOff()) NotBuffered();
        else AdsService.RequestAdMobRewardedVideo();

        void NotBuffered()
        {
            SetShowAdOnLoaded(false);
            UtilExt.StopActivityIndicator();
            AdsService.ShowAdNotBufferedMessage();
        }
    }

    /// <summary>Shows what is still to be watched and what the whole reward costs.</summary>
    public virtual void UpdateVideoViewsNeededUI()
    {
        if (StatsServiceBase.Get() is not { } stats) return;
        if (lblAdViewsNeeded.Exists()) lblAdViewsNeeded.textLoc = LocNum(stats.GetMiscVideoViewsNeededString(hcCostForAd));
        if (lblAdViewCost.Exists()) lblAdViewCost.textLoc = LocNum(stats.GetMiscVideoViewsCost(hcCostForAd));
    }

    // ---- news of adverts

    public void OnVideoLoaded() { if (ShowAdOnLoaded) TryToShow(); }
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

    public void OnVideoFailed() => ShowRewardedAd_Delayed();
    public virtual void OnVideoSkipped() => UpdateVideoViewsNeededUI();

    public virtual void OnVideoFinished() => Count(StatsServiceBase.Get()?.OnMiscVideoViewed(hcCostForAd) == true);
    public virtual void OnInterstitialClosed(bool bImpressionLogged) =>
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
