/*
 * Passes views and clicks on to the observer, the statistics and the player's progress.
 * ExternalLogImpression handles the game's own side and AdNetworkWillLogImpression the events
 * under the network's name; subclasses call both for one view. Each moves Shown to
 * ImpressionLogged, so whichever comes first does it and the other leaves the status alone.
 */
namespace DuridaRuvir;

// What is told when the player has seen or clicked a card.
public abstract partial class BaseNativeAd
{
    /// <summary>
    /// OnAdLoadSuccess sets amount and currency back, so a new card does not inherit the old one's.
    /// </summary>
    public double revPaid { get; protected set; }
    public string revCurrency { get; protected set; } = "";

    /// <summary>In millionths of a US dollar.</summary>
    public long GetRevPaid() => AdsService.GetRevPaid(revCurrency, revPaid);

    /// <summary>It has been in view long enough to count as seen.</summary>
    public virtual void ExternalLogImpression()
    {
        if (status == LoadStatus.Shown) SetStatus(LoadStatus.ImpressionLogged);
        if (!IsValid()) return;
        observer?.OnViewed(this);
        // Interstitials are not counted towards the daily limit.
        AdsService.OnNativeAdImpression(DailyLimitApplies() && !IsInterstitial());
    }

    protected void AdNetworkWillLogImpression(string adNetworkName)
    {
        if (status == LoadStatus.Shown) SetStatus(LoadStatus.ImpressionLogged);
        UtilExt.GA_AddMetric_NativeAdViews();
        // A card with its own ID is told apart by it: name "A" and ID "7" give "A_U_7".
        var label = string.IsNullOrEmpty(adUnit.adID) ? GetName() : GetName() + "_U_" + adUnit.adID;
        var code = AdsService.GetAdImpressionEvCode(adNetworkName, "-", "N");
        long value = AdsService.USE_AD_NW_REV ? GetRevPaid() : AdsService.GetImpressionValueL("Native");
        UtilExt.GA_LogEvent("AdImpression", adNetworkName, label, AdsService.AdValueNative, logToFB: true, evCode: code);
        UtilExt.GA_LogEvent("AdImp_Native", adNetworkName, label, value, logToFB: true, evCode: code);
        Log("AdImp_2", value, code);
        // The events above are logged even when there is no progress to update.
        if (PlayerProgressService.Get() is not { } progress) return;
        progress.OnNativeAdImpression();
        if (IsInterstitial()) progress.OnNativeAdImpressionsRewarded(1);
    }

    protected void AdNetworkWillLogClick(string adNetworkName) =>
        Log("AdClick_2", 0, AdsService.GetAdClickEvCode(adNetworkName, "-", "N"));

    private void Log(string category, long value, string code) =>
        UtilExt.GA_LogEvent(category, "Native", GetNetwork(), value, logToFB: true, evCode: code, adAdapter: GetAdapterName(),
            adPlacement: src, adUnitGrp: unitGroup, adUnitId: GetUnitId());
}
