/*
 * Lays out the reward button, decides whether it shows and what it says, and hands out the
 * diamonds. UpdateRewardButtonUI makes that decision for the menu's general refresh, for an ad
 * that becomes ready and after a reward, and calls itself again while the answer may still change.
 * A press checks the conditions anew, since they can have changed since the last look.
 */
namespace DuridaRuvir;

// Diamonds for a video, offered while one can be had.
public partial class GMMenu
{
    private const float SecsBetweenLooks = 2;

    private Button btnRewardVideo = null!;
    private Label lblRewVidAmt = null!;
    /// <summary>Not every player is offered one at every visit.</summary>
    private bool playerTypeBasedRewAdAvailable;

    private void LayOutReward(Node row)
    {
        btnRewardVideo = row.Button(ButtonKind.Chalk, "", "video", nameof(OnBtnRewardVideo), h: 60, iconSize: 26, gap: 12, padLeft: 14,
            padRight: 18).Named("Reward video").AsTip();
        lblAdViewsNeeded = btnRewardVideo.Content().Heading("", 18, Palette.Body).Named("Views");
        lblRewVidAmt = btnRewardVideo.Content().Heading("", 18);
        btnRewardVideo.Content().Icon("diamond", 24);
        // Hidden until the first update has decided.
        btnRewardVideo.Node.SetActive(false);
    }

    private static bool Setting(string key) => AppSettingsService.GetBoolVal("RewardedAdMenuBtn." + key, true, false);

    private void UpdateRewardButtonUI()
    {
        // Drops the look that is still pending, so that several callers never leave more than one
        // timer running.
        CancelCall(UpdateRewardButtonUI);
        // While one is on its way nobody knows yet, and nothing jumps.
        if (btnRewardVideo.Node.ActiveSelf && (AdsService.bAdMobVideoIsOpened || AdsService.bAdmobVideoLoading))
        {
            CallAfter(SecsBetweenLooks, UpdateRewardButtonUI);
            return;
        }
        // The player's chance is rolled once per Show, so repeated looks don't change it. When any
        // of these fails, the looking ends until something else calls for an update.
        bool allowed = Setting("Available") && playerTypeBasedRewAdAvailable && !AdsService.AppSettingsAllRewardedAdsDisabled()
            && !IsRewardAdDailyLimitHit() && !IsInitialMenuFlow();
        // Cooldown is ignored here on purpose: a loaded video that has to wait keeps its button,
        // which then shows the time left.
        btnRewardVideo.Node.SetActive(allowed && (!Setting("HideWhenNotBuffered")
            || AdsService.IsRewardVideoReadyIgnoreCooldown(viewSource) || AdsService.IsNativeInterstitialReadyIgnoreCooldown(true)));
        if (!allowed) return;
        hcCostForAd = AppSettingsService.GetIntVal("RewardVideo.AdDiamondsCost", 20, false);
        AdsService.IsRewardVideoReadyCheckCooldown(out float secs, viewSource);
        bool ready = IsRewardAdAvailable();
        lblRewVidAmt.textLoc = ready ? "+" + LocNum(MenuRewards.VideoDiamonds) : secs > 0 ? $"{Loc("WaitFor")} {Written(secs)}"
            : Loc("Unavailable");
        UpdateVideoViewsNeededUI();
        lblAdViewsNeeded!.Node.SetActive(ready && lblAdViewsNeeded.Text != LocNum(1));
        // Looking goes on while the button is hidden or can't be used; once it is ready and
        // visible, the timer rests.
        if (!ready || !btnRewardVideo.Node.ActiveSelf) CallAfter(SecsBetweenLooks, UpdateRewardButtonUI);
    }

    protected override void OnAdReady() => UpdateRewardButtonUI();

    private static string Written(float secs) => UtilExt.ConvertSecondsToReadableTime((int)secs, bShortStrings: true, depth: 2);

    private void OnBtnRewardVideo()
    {
        if (IsRewardAdDailyLimitHit())
        {
            AdsService.ShowAdNotBufferedMessage();
            return;
        }
        AdsService.IsRewardVideoReadyCheckCooldown(out float secs, viewSource);
        // Written cuts off fractions, so 0.6 seconds would read as a wait of 0; less than a second
        // falls through to the other checks.
        if (secs >= 1) Explain(Util.FormatUI(Loc("msgNxtRewardAdBody"), Written(secs)));
        else if (!AdsService.AreOn(AdvertFormat.Rewarded)) Explain(Loc("msgTurnOnAds"));
        else if (playerTypeBasedRewAdAvailable && IsRewardAdAvailable()) OnBtnVideo();

        static void Explain(string why) => DialogService.Get().ShowMessge(Loc("Rewarded Ad"), why, MessageBoxType.OK);
    }

    public override AdPromise Promise => new("+" + LocNum(MenuRewards.VideoDiamonds), "diamond");

    protected override void OnGiveAdReward()
    {
        base.OnGiveAdReward();
        MenuRewards.GiveRewardVideoGift();
        // Comes last, so that the button is judged with this reward already counted.
        UpdateRewardButtonUI();
    }
}
