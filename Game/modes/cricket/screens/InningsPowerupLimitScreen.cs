namespace DuridaRuvir;

/// <summary>More power-ups in this innings, for coins, diamonds or a video.</summary>
public sealed partial class InningsPowerupLimitScreen : BaseScreenWithRewardedAd
{
    public int hcCost, scCost;

    public static int GetCostIndx() => 0;
    public static int GetDiamondsCost(int index) => 20;
    public static int GetCoinsCost(int index) => 20000;
    public static int GetAdCost(int index) => 20000;
    public void IncreasePowerupLimit() { }

    public void OnBtnClose() { }
    public void OnBtnSpendCoins() { }
    public void OnBtnSpendDiamonds() { }
}
