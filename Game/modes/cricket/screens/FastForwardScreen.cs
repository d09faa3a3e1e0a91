namespace DuridaRuvir;

/// <summary>The rest of an innings at once, for coins, diamonds or a video.</summary>
public sealed partial class FastForwardScreen : BaseScreenWithRewardedAd
{
    public int coinCost, diamondCost, minInns, nOutsLeft;

    public void OnBtnSpendCoins() { }
    public void OnBtnSpendDiamonds() { }
    public void OnBtnClose() { }
    public void UpdateTimeLeftUI() { }
    public void TableAlignFix() { }
    public void OnFastForward(bool bUsingCoins) { }
}
