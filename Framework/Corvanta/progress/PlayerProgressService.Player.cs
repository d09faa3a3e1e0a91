/*
 * Keeps running totals of videos, ads, purchases and rewards, and sorts the player into a segment
 * by comparing some of them with limits that settings can override. Most events only raise a total
 * or set a flag; a purchase or a visit to the shop from the diamond dialog also runs
 * UpdatePlayerType at once, while finished videos, play time and level count at its next call.
 * Apart from that, UpdateGameDay counts down frame time and clears the daily usage count when it
 * runs out.
 */
namespace DuridaRuvir;

// What the player watched, spent and did, the spender segment derived from it, and the game day.
public sealed partial class PlayerProgressService
{
    public ePlayerType playerType;
    public int totalVideoFinishes, totalVideoFinishesAppodeal, totalInterstitials, totalNativeAdImpressions, totalBannerAdImpressions,
        totalNativeAdImpressionsRewarded;
    public float totalIAPSpend, lastIAPGPTM, totalAdValue;
    public string lastIAPTimeStamp = "";
    public int nNoMoreHC_to_Shop;
    public bool bFBLiked, bYoutubeSubscribed, bFBLoginRewardReceived;
    public int secsPerGameDay = 7200;
    public float secsTillEndOfGameDay;
    public int progressFastUsageCountDaily;

    // What it takes to be counted into a segment: diamond dialogs that led to the shop,
    // minutes, videos, level, and dollars for the four spenders.
    private int PT_NoMoreHCToShop_PotSpender = 5, PT_GPTMMins_GT_PotNonSpender = 60, PT_RewAdImp_GT_PotSpender = 10,
        PT_Level_GT_PotNonSpender = 31;
    /// <summary>
    /// Indexed by segment minus SpenderMinnow, so its order must match that of the enum.
    /// </summary>
    private readonly int[] PT_IAPSpend_GT = [0, 3, 10, 50];

    private void SetSegmentFromAppSettings(Json? jn)
    {
        int Setting(string key, int otherwise) => AppSettingsService.GetIntVal("AdsService.PlayerType." + key, otherwise, false, jn);
        PT_NoMoreHCToShop_PotSpender = Setting("PotSpendMinNoMoreHCToShop", 5);
        PT_GPTMMins_GT_PotNonSpender = Setting("PotNonSpendGPTMmins", 60);
        PT_RewAdImp_GT_PotSpender = Setting("PotSpenderRewAdImp", 10);
        PT_Level_GT_PotNonSpender = Setting("PotNonSpenderLevel", 31);
        // The key is cut from the enum name, so i = 0 reads the one ending in
        // "IAPSpend_GT_Minnow". The fallback is the present entry, not a constant as above:
        // without a setting, an earlier override stays.
        for (int i = 0; i < PT_IAPSpend_GT.Length; i++)
            PT_IAPSpend_GT[i] = Setting("IAPSpend_GT_" + (ePlayerType.SpenderMinnow + i).ToString()["Spender".Length..],
                PT_IAPSpend_GT[i]);
    }

    /// <summary>At most one step up; the segment never falls by itself.</summary>
    public void UpdatePlayerType()
    {
        if (playerType >= ePlayerType.SpenderMinnow)
        {
            // Looks only at the next segment's limit. With the default limits, 60 dollars spent at
            // once make an Unknown player a SpenderMinnow, and three more calls are needed to pass
            // 3, 10 and 50. Exactly 3 dollars is not enough for the second step.
            if (playerType < ePlayerType.SpenderSuperWhale && totalIAPSpend > PT_IAPSpend_GT[playerType + 1 - ePlayerType.SpenderMinnow])
                playerType++;
            return;
        }
        // The order decides: spending beats the signs of interest, and those can still lift a
        // PotentialNonSpender, as only the last case asks for Unknown. A video limit below 1
        // switches that condition off; with 10, the eleventh video counts. The minutes are
        // multiplied by 60 because the play time is in seconds.
        if (totalIAPSpend > PT_IAPSpend_GT[0]) playerType = ePlayerType.SpenderMinnow;
        else if (nNoMoreHC_to_Shop > PT_NoMoreHCToShop_PotSpender || PT_RewAdImp_GT_PotSpender >= 1
            && totalVideoFinishes > PT_RewAdImp_GT_PotSpender)
            playerType = ePlayerType.PotentialSpender;
        else if (playerType == ePlayerType.Unknown
            && (TimerService.GetTotalUpdateTimeAllSessions() > PT_GPTMMins_GT_PotNonSpender * 60
                || GetProgressLevelSafe(0) > PT_Level_GT_PotNonSpender))
            playerType = ePlayerType.PotentialNonSpender;
    }

    /// <summary>Long frames, such as the one after a pause, do not count.</summary>
    private void UpdateGameDay()
    {
        if (Time.UnscaledDeltaTime >= 1) return;
        secsTillEndOfGameDay -= Time.UnscaledDeltaTime;
        if (secsTillEndOfGameDay > 0) return;
        progressFastUsageCountDaily = 0;
        // Starts a full day and drops any overshoot. The countdown begins at 0, so unless it is
        // set elsewhere, the first counted frame already ends a day.
        secsTillEndOfGameDay = secsPerGameDay;
    }
    public ePlayerType GetPlayerType() => playerType;
    public static int GetPlayerTypeInt() => (int)(m_Instance?.playerType ?? ePlayerType.Unknown);
    public void SetPlayerType(ePlayerType type) => playerType = type;

    /// <summary>
    /// Totals stay, so the segment is derived from them again, but by one step only: a big spender
    /// is back at SpenderMinnow until further calls.
    /// </summary>
    public void ResetPlayerType()
    {
        playerType = ePlayerType.Unknown;
        UpdatePlayerType();
    }

    public void OnVideoFinished(bool bAppoDeal)
    {
        if (bAppoDeal) totalVideoFinishesAppodeal++;
        else totalVideoFinishes++;
    }

    public void OnInterstitialViewed() => totalInterstitials++;
    public void OnNativeAdImpression() => totalNativeAdImpressions++;
    public void OnNativeAdImpressionsRewarded(int nImpressions) => totalNativeAdImpressionsRewarded += nImpressions;
    public void OnBannerAdImpression() => totalBannerAdImpressions++;
    public void OnAdImpValue(float value) => totalAdValue += value;

    public void OnNoMoreHCScreenToShop()
    {
        nNoMoreHC_to_Shop++;
        UpdatePlayerType();
    }

    public void OnIAPSpend(float amountUSD)
    {
        // Must be added before UpdatePlayerType, which reads the total.
        totalIAPSpend += amountUSD;
        lastIAPTimeStamp = Util.GetStringFromDateTime(Time.UtcNow);
        lastIAPGPTM = (float)TimerService.GetTotalUpdateTimeAllSessions();
        AdsService.OnIAPSpend();
        UpdatePlayerType();
        // Only for a player signed in nowhere, and unless the setting turns it off.
        if (!IsLoggedInToAnySocialNW() && AppSettingsService.GetBoolVal("ProgressService.OnIAPSaveToS3", true, false)) SaveProgressToS3();
    }

    public void OnFBLiked() => bFBLiked = true;
    public void OnYoutubeSubscribed() => bYoutubeSubscribed = true;
    public void OnFBLoginRewardReceived() => bFBLoginRewardReceived = true;
    public void OnProgressFastUsage() => progressFastUsageCountDaily++;
    public void ResetProgressFastUsageCount() => progressFastUsageCountDaily = 0;

    public int GetTotalVideoFinishes() => totalVideoFinishes;
    public int GetTotalVideoFinishesAppodeal() => totalVideoFinishesAppodeal;
    public int GetTotalInterstitials() => totalInterstitials;
    public int GetTotalNativeAdImpressions() => totalNativeAdImpressions;
    public int GetTotalBannerAdImpressions() => totalBannerAdImpressions;
    public int GetTotalNativeAdImpressionsRewarded() => totalNativeAdImpressionsRewarded;
    public float GetTotalIAPSpend() => totalIAPSpend;
    public float GetLastIAPGPTM() => lastIAPGPTM;
    public static float GetTotalAdValue() => m_Instance?.totalAdValue ?? 0;
    public bool IsFBLoginRewardReceived() => bFBLoginRewardReceived;
    public bool GetFBLiked() => bFBLiked;
    public bool GetYoutubeSubscribed() => bYoutubeSubscribed;
    public int GetProgressFastUsageCountDaily() => progressFastUsageCountDaily;
    public int GetSecsPerGameDay() => secsPerGameDay;
    /// <summary>
    /// Cuts off the fraction, so 0 can appear while part of a second is left.
    /// </summary>
    public int GetSecsTillEndOfGameDay() => (int)secsTillEndOfGameDay;
    /// <summary>Null when the player never bought anything.</summary>
    public DateTime? GetLastIAPTime() => Util.GetDateTimeFromString(lastIAPTimeStamp);
}
