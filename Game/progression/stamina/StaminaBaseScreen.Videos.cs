/*
 * Turns a viewed advert into stamina: the diamonds set for it become seconds of regeneration,
 * which Add credits. Show calls DrawVideoOffer before UpdateUI, and UpdateUI calls ShowVideoOffer,
 * which reads what was drawn. Videos and interstitials differ in worth but both end in Add.
 */
namespace DuridaRuvir;

// Stamina for adverts: each one adds its worth at once. The next one comes when it is asked for.
public abstract partial class StaminaBaseScreen
{
    private bool playerTypeBasedRewVidAvailable = true;

    /// <summary>
    /// The divisor is a float of at least 1, so 5 diamonds over 2 give 2.5 and nothing is divided
    /// by zero.
    /// </summary>
    private static int SecsPerVideo() =>
        SecsWorth(AppSettingsService.GetIntVal("RewardVideo.Diamonds", 5, false)
            / (float)Math.Max(1,
                StatsService.Get()?.GetMiscVideoViewsCost(AppSettingsService.GetIntVal("RewardVideo.AdDiamondsCost", 20, false)) ?? 1));

    private static int SecsPerInterstitial() => SecsWorth(AppSettingsService.GetFloatVal("RewardInterstitial.Diamonds", 1, false));

    /// <summary>
    /// Rounds down before it multiplies: 5 diamonds at 0.4 a second are 12.5, cut to 12, and
    /// doubled that is 24 seconds, not 25.
    /// </summary>
    private static int SecsWorth(float diamonds) =>
        (int)(MathF.Floor(diamonds / (UpgradesService.Get()?.SecsToDiamonds() ?? 1))
            * AppSettingsService.GetFloatVal("Energy.AdViewSecsGainedMultiplier", 2, false));

    /// <summary>What one video adds, in percent of a full bar.</summary>
    protected static int VideoPercent =>
        Energy is { } e ? (int)(SecsPerVideo() * 100f / (e.GetCapacity() * e.GetSecsPerEnergyRegeneration())) : 0;

    /// <summary>
    /// Drawn once per Show and kept, so that a redraw in between cannot change the luck of it.
    /// </summary>
    private void DrawVideoOffer() => playerTypeBasedRewVidAvailable = Util.IsEventProbable(AdsService.GetPlTypRewardedAdProb());

    private void ShowVideoOffer()
    {
        bool offered = playerTypeBasedRewVidAvailable && IsRewardAdAvailable();
        VideoPiece.SetActive(offered);
        if (!offered) return;
        ShowPercent(lblVideoPercent, VideoPercent);
        // UpdateUI reads this state for Lead right afterwards, so it has to be settled here first.
        btnVideo.Interactable = Missing > 0;
    }

    public override AdPromise Promise => new("+" + LocNum(VideoPercent) + "%", "stamina");

    /// <summary>What goes when there are no videos.</summary>
    protected virtual Node VideoPiece => btnVideo.Node;

    protected override void OnAdReady() => UpdateUI();
    protected override void OnViewed() => Add(SecsPerVideo(), "RefillStamina_VideoViewed");

    protected override void OnInterstitialViewed(bool bImpressionLogged) =>
        Add(bImpressionLogged ? SecsPerInterstitial() : 0, "RefillStamina_InterstitialViewed");

    public override void OnVideoSkipped() => UpdateUI();

    private void Add(int secs, string source)
    {
        if (secs > 0)
        {
            // Set before the energy changes, because OnBalanceUpdated redraws the screen and Lead
            // depends on it.
            hasAdded = true;
            Energy?.AddEnergyWorthSecs(secs, source, bOverFill: true);
            OnGiveAdReward();
        }
        UpdateUI();
    }
}
