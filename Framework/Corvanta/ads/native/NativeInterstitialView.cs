namespace DuridaRuvir;

/// <summary>
/// A card that fills the screen between two others. Its close button comes after some seconds. It also hears of every slot, for those who
/// wait for a card to come.
/// </summary>
public sealed partial class NativeInterstitialView : Component, BaseNativeAd.Observer, TimerService.TimerCallback
{
    private const string kINTERSTITIALCLOSED_DELAYED = "InterstitialClosed_Delayed",
        Key = "NativeInterstitial", SceneName = "NativeInterstitial";
    private const float SecsToClosed = 0.75f;

    public static bool bShowBannerAlso;
    public static NativeInterstitialView? inst { get; private set; }

    public InterstitialObserver? observer { get; set; }
    private Node? goHideUnhide;
    private bool bImpressionLogged, bBannerWasShownBeforeInterstitial;

    /// <summary>The settings may do without it.</summary>
    public static bool IsAllowed => AdsService.GetFBNativeAdPlacementID(Key).Length > 0;
    public static bool IsOpen() => inst.Exists() && inst.ActiveAndEnabled;

    /// <summary>False when no card fits, and until its scene is there.</summary>
    public static bool Show(string src, Node? goHideUnhide = null) => inst.Exists() && inst.ShowMe(src, goHideUnhide);

    private static bool isLoading;

    /// <summary>Its scene comes when the first card could have been shown: nobody waits for it.</summary>
    public static bool IsReady()
    {
        if (!IsAllowed) return false;
        if (!isLoading && !inst.Exists()) isLoading = Scenes.LoadAsync(SceneName) is not null;
        return inst.Exists();
    }

    protected override void Wake()
    {
        inst = this;
        NativeAdManager.AdsObserver = this;
        Node.SetActive(false);
    }

    private bool ShowMe(string src, Node? goHideUnhide)
    {
        (this.goHideUnhide, bImpressionLogged) = (goHideUnhide, false);
        bool rewarded = !src.StartsWith("Inters_", StringComparison.Ordinal);
        if (!IsAllowed || NativeAdManager.inst.GetFullyLoadedUnshownAd(rewarded, bForInterstitial: true) is null) return false;
        goHideUnhide.OrNull()?.SetActive(false);
        Node.SetActive(true);
        bool shown = nativeAdView.OnScreenShown(src + "_NativeInterstitial", 1);
        bBannerWasShownBeforeInterstitial = AdsService.IsBannerShown();
        if (bShowBannerAlso) AdsService.ShowBanner(Key);
        else if (shown) AdsService.HideBanner();
        Run(corCountDown(shown ? AppSettingsService.GetFloatVal("AdsService.NativeInterstitialCloseBtnDelay", 3.5f, false) : 0));
        UtilExt.StopActivityIndicator();
        return true;
    }

    private async Routine corCountDown(float delay)
    {
        double start = Time.RealTime;
        btnClose.Node.SetActive(false);
        lblCountdown.Node.SetActive(true);
        for (double left; (left = delay - (Time.RealTime - start)) > 0; await Wait.NextFrame)
            lblCountdown.Text = Util.FormatUI("{0:0}", left);
        lblCountdown.Node.SetActive(false);
        btnClose.Node.SetActive(true);
    }

    private void OnBtnClose()
    {
        if (!IsOpen()) return;
        // First of all: the card tells that it was hidden, and must not close it again.
        Node.SetActive(false);
        goHideUnhide.OrNull()?.SetActive(true);
        nativeAdView.OnScreenHidden();
        if (bShowBannerAlso) AdsService.HideBanner();
        if (bBannerWasShownBeforeInterstitial) AdsService.ShowBanner(Key);
        SoundList.PlaySoundButtonClick();
        TimerService.Get()?.CancelTimer(this, kINTERSTITIALCLOSED_DELAYED);
        TimerService.Get()?.StartRealTimer(SecsToClosed, this, kINTERSTITIALCLOSED_DELAYED);
    }

    void TimerService.TimerCallback.TimerEnded(string userString, object? userObj)
    {
        if (userString == kINTERSTITIALCLOSED_DELAYED) observer?.OnClosed(bImpressionLogged);
    }

    // ---- news of the slots

    void BaseNativeAd.Observer.OnLoadFail(BaseNativeAd ad) => observer?.OnLoadFail();
    void BaseNativeAd.Observer.OnLoaded(BaseNativeAd ad) => observer?.OnLoaded();

    void BaseNativeAd.Observer.OnViewed(BaseNativeAd ad)
    {
        if (!ad.IsInterstitial()) return;
        bImpressionLogged = true;
        observer?.OnViewed();
    }

    void BaseNativeAd.Observer.OnHidden(BaseNativeAd ad)
    {
        if (ad.IsInterstitial()) TimerService.m_Instance.ExecuteOnNextUpdate(OnBtnClose);
    }
}
