namespace DuridaRuvir;

/// <summary>A screen that can offer a reward for watching adverts. While no adverts are served, none is offered.</summary>
public partial class BaseScreenWithRewardedAd : BaseScreen, AdsService.Observer
{
    public Label? lblAdViewsNeeded { get; set; }
    public Label? lblAdViewCost { get; set; }
    protected string viewSource { get; set; } = "";
    /// <summary>The reward's price in diamonds, from which the number of views follows.</summary>
    protected int hcCostForAd { get; set; }
    protected Func<bool>? funKeepViewing { get; set; }
    protected bool ShowAdOnLoaded { get; set; }

    public static bool IsRewAdAvailable(string featureName) => false;
    public static void ShowRewardedAd(int hcCostForAd, string featureName, string viewSource, Action<bool> SetShowAdOnLoaded) { }
    public virtual bool IsRewardAdAvailable() => IsRewAdAvailable(screenName);
    public bool IsRewardAdDailyLimitHit() => AdsService.AdRewardDailyLimitHit(screenName);
    /// <summary>The reward is earned: override to grant it, calling the base first.</summary>
    protected virtual void OnGiveAdReward() { }
    public virtual void UpdateVideoViewsNeededUI() { }
    protected virtual void OnTimerEnded(string userString, object? userObj) { }
    public virtual void OnVideoFinished() { }
    public virtual void OnVideoSkipped() { }
    public virtual void OnInterstitialClosed(bool bImpressionLogged) { }
    public void OnBtnVideo() { }
    public void ShowRewardedAd_Delayed() { }
    public void SetShowAdOnLoaded(bool val) => ShowAdOnLoaded = val;
}
