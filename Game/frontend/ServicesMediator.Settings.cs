/*
 * Copies app settings out of one Json into plain fields, which the ads, the frame rate watch, the
 * batting hints and others then read without a lookup. One call of UpdateAppSettings assigns the
 * whole list again, so a value that other code puts into one of these fields lasts only until the
 * next call. Three local functions at its end carry key, fallback and Json to AppSettingsService.
 * The fields assigned here are static, except bUpgradesNotifiOffIfLowSC, which belongs to the
 * service's instance.
 */
namespace DuridaRuvir;

// Settings of classes that do not listen for them: read here, at the start and whenever new ones arrive.
public sealed partial class ServicesMediator
{
    /// <summary>Hints of the cricket match that can be switched off.</summary>
    public static bool puMsgShotNotSelected, puMsgStrikeAfterRelease, puMsgFirstNoBallBowled;
    /// <summary>An upgrade counts as ready to start only when the coins for it are there.</summary>
    public bool bUpgradesNotifiOffIfLowSC;

    /// <summary>
    /// Until the first call the three puMsg flags are false, although their fallback here is true.
    /// </summary>
    public void UpdateAppSettings(Json jn)
    {
        TellCricket(jn);
        // The key counts minutes and the field seconds: the fallback of 120 becomes 60 * 120 =
        // 7200.
        CRMService.CommandsFetchPeriodSecs = 60 * Int("CRMService.CommandsFetchPeriodMins", 120);
        AnalyticsService.logDebitHCToFB = Bool("AnalyticsService.LogDebitHCToFB", true);
        CSHMasterButton.SetCSHEnabled(Bool("ContextSensitiveHelp.Enabled", true));
        bUpgradesNotifiOffIfLowSC = Bool("UpgradesNotifiOffIfLowSC", false);

        HUDFPS.ActionPhaseLowFPSEventMinSecs = Int("Vitals.ActionPhaseLowFPSEventMinSecs", 10);
        HUDFPS.ActionPhaseLowFPSEventMinFPS = Int("Vitals.ActionPhaseLowFPSEventMinFPS", 20);
        HUDFPS.NFPSChangeMinDelta = Float("Vitals.ActionPhaseNFPS.ChangeMinDelta", 0.2f);
        HUDFPS.NFPSCalPeriod = Float("Vitals.ActionPhaseNFPS.CalPeriod", 5);

        AdsService.bUnityAdsEnabled = Bool("AdsService.UnityAdsEnabled", true);
        AdsService.bAppoDealEnabled = Bool("AdsService.AppoDealEnabled", true);
        // These two take the whole Json instead of one value, so their keys and fallbacks are not
        // in this list.
        AdsService.UpdateVideoProb(jn);
        AdsService.UpdateVideoAppoDealProb(jn);
        NativeAdView.ICON_MAX_KBYTES = Int("AdsService.NativeAdsMax.IconKBytes", 512);
        NativeAdView.IMAGE_MAX_KBYTES = Int("AdsService.NativeAdsMax.ImgKBytes", 512);
        NativeAdView.IMAGE_MAX_KPIXELS = Int("AdsService.NativeAdsMax.ImgKPixels", 1024);
        BaseScreenWithRewardedAd.bAssumeRewIntersAvailable = Bool("RewardInterstitial.BaseScreenWitRewAdAssumeAvailable", false);
        MatchResultScreen.AdMinLevelWin = Int("AdsService.MatchResultScreenAdMinLevelWin", 0);
        MatchResultScreen.AdMinLevelLoss = Int("AdsService.MatchResultScreenAdMinLevelLoss", 0);
        EndOfInningsScreen.AdMinLevel = Int("AdsService.EndOfInningsScreenAdMinLevel", 0);
        EndOfOverScreen.AdMinLevel = Int("AdsService.EndOfOverScreenAdMinLevel", 0);

        TimingHint.timingHintUptoRuns = Int("BattingSettings.TimingHintUptoRuns", 45);
        TimingHint.timingHintUptoDeliveries = Int("BattingSettings.TimingHintUptoDeliveries", 6);
        TimingHint.alignAssistUptoRuns = Int("BattingSettings.AlignAssistUptoRuns", 45);
        BattingController.bNoStrikeWithBallInHand = Bool("BattingSettings.User.NoStrikeWithBallInHand", true);
        // An array has no local helper and no fallback here; JsonArrToFloatArr decides what the
        // field holds when the key is missing.
        Bowler.eqAIMaxSwingSpeedF = UtilExt.JsonArrToFloatArr(jn, "BowlingSettings.AI.EqMaxSwingSpeedF", false);
        puMsgShotNotSelected = Bool("PopupMessages.ShotNotSelected", true);
        puMsgStrikeAfterRelease = Bool("PopupMessages.StrikeAfterRelease", true);
        puMsgFirstNoBallBowled = Bool("PopupMessages.FirstNoBallBowled", true);

        // The three helpers hand on the jn of this call. A read added without them must pass it
        // itself.
        int Int(string key, int otherwise) => AppSettingsService.GetIntVal(key, otherwise, false, jn);
        float Float(string key, float otherwise) => AppSettingsService.GetFloatVal(key, otherwise, false, jn);
        bool Bool(string key, bool otherwise) => AppSettingsService.GetBoolVal(key, otherwise, false, jn);
    }
}
