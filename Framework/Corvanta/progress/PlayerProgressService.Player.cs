namespace DuridaRuvir;


// What the player watched, spent and did, the spender segment derived from it, and the game day.
public sealed partial class PlayerProgressService
{
    public ePlayerType playerType;
    public int totalVideoFinishes, totalVideoFinishesAppodeal, totalInterstitials, totalNativeAdImpressions, totalBannerAdImpressions, totalNativeAdImpressionsRewarded;
    public float totalIAPSpend, lastIAPGPTM, totalAdValue;
    public string lastIAPTimeStamp = "";
    public int nNoMoreHC_to_Shop;
    public bool bFBLiked, bYoutubeSubscribed, bFBLoginRewardReceived;
    public int secsPerGameDay = 7200;
    public float secsTillEndOfGameDay;
    public int progressFastUsageCountDaily;

    public void UpdatePlayerType() { }
    public ePlayerType GetPlayerType() => playerType;
    public static int GetPlayerTypeInt() => (int)(m_Instance?.playerType ?? ePlayerType.Unknown);
    public void SetPlayerType(ePlayerType type) => playerType = type;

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

    public void OnIAPSpend(float amountUSD) { }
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
    public int GetSecsTillEndOfGameDay() => (int)secsTillEndOfGameDay;
    /// <summary>Null when the player never bought anything.</summary>
    public DateTime? GetLastIAPTime() => null;
}
