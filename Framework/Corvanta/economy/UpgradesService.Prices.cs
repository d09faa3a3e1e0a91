namespace DuridaRuvir;

// What time and coins cost in diamonds, how power-up prices follow the purse, and the switch that turns adverts off.
public sealed partial class UpgradesService
{
    public bool bAdsTogglePurchased;
    private float upgradablePurchaseCostScl = 1;
    private float[] eqUpgradableCostScl = [];

    /// <summary>What that much waiting and that many coins cost in diamonds; the richer in experience, the dearer the coins.</summary>
    public int ConvetResourcesToDiamonds(int seconds, int secondsMax, int coins)
    {
        static float Setting(string key, float otherwise) =>
            AppSettingsService.GetFloatVal("ResourcesToDiamonds." + key, otherwise, false);
        float scale = AppSettingsService.GetBoolVal("ResourcesToDiamonds.UsingXPLvlBasedCoinsScale", false, false)
            ? StatsServiceBase.Get()?.GetXPLvlBasedCoinsScale() ?? 1 : 1;
        float divisor = scale * (Setting("CoinsXPExpConst", 4) + Setting("CoinsXPExpAmp", 0.3f)
            * MathF.Pow(Setting("CoinsXPExpBase", 0.959f), PlayerProgressService.GetProgressLevelSafe(0)));
        float forCoins = Setting("Coins", 0.01f) * coins / divisor;
        float forTime = Setting("TimeSecsExpAmp", 0.2f) * MathF.Pow(Math.Max(0, seconds), Setting("TimeSecsExpPow", 0.7f));
        return (int)MathF.Ceiling(forCoins + forTime);
    }

    public float SecsToDiamonds() => AppSettingsService.GetFloatVal("ResourcesToDiamonds.TimeSecs", 0.003f, false);

    public float GetUpgradablePurchaseCostScale() => upgradablePurchaseCostScl;

    public void UpdateUpgradablePurchaseCostScl()
    {
        if (m_Initialized) upgradablePurchaseCostScl = eqUpgradableCostScl.Length < 6 ? 1
            : Util.ComputeLinearPlusExpo(eqUpgradableCostScl, CommodityService.GetSC1Balance());
    }

    // ---- adverts off

    public bool IsAdsTogglePurchased() => bAdsTogglePurchased || PlayerProgressService.Get()?.totalIAPSpend > 0;
    public int GetAdsTogglePurchaseCost() => AppSettingsService.GetIntVal("AdsTogglePurchaseCost", 900, false);
    public bool WasAdsTooglePurchasedUsingHC() => bAdsTogglePurchased;
    public void ClearAdsTooglePurchasedUsingHCFlag() => bAdsTogglePurchased = false;

    /// <summary>False when the diamonds do not suffice.</summary>
    public bool PurchaseAdsToggle()
    {
        if (!CommodityService.DebitHC(GetAdsTogglePurchaseCost(), "AdsTogglePurchase")) return false;
        return bAdsTogglePurchased = true;
    }
}
