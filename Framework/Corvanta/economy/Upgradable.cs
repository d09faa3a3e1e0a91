namespace DuridaRuvir;


/// <summary>
/// One upgrade track: a number that grows with each level, where a level costs coins and takes time; and a stock of units for power-ups.
/// New settings replace the object: fetch it by key each time, never hold it across a wait.
/// </summary>
public sealed partial class Upgradable
{
    public interface Observer
    {
        void UpgradeStarted(Upgradable u);
        void UpgradeCompleted(Upgradable u);
    }

    public string key = "", name = "", valueDescription = "", valueDetails = "";
    public float initValue, value;
    public int unlockedAtXP, initBalance, maxBalance, initPurchaseCost, lastForDeliveries, nActivated;

    public string GetKey() => key;
    public string GetName() => name;
    public float GetValue() => value;
    public string GetValueDescription() => valueDescription;
    public string GetValueDetails() => valueDetails;
    public int GetLastsForDeliveries() => lastForDeliveries;
    public int GetUnlockedAtXPLevel() => unlockedAtXP;
    public int GetNActivated() => nActivated;
    public int GetBalanceLimit() => maxBalance;
    public string GetValueString(string format) => value.ToString(format);
    public int GetLevel() => 1;
    public bool IsAtMaxLevel() => false;
    public string GetNextLevelString() => "";
    public float GetValueMax() => value;
    public float GetUpgradeValueGain() => 0;
    public int GetUpgradeXPGain() => 0;
    public int GetTotalXPGained() => 0;
    public eUpgradableType GetUpgradableType() => eUpgradableType.Skill;
    public bool IsUnlocked() => false;
    public bool IsUpgrading() => false;
    public bool IsUpgradeAvailable() => false;
    public int GetUpgradeUnlockedAtXP() => 99999;
    public int GetUpgadeTime() => 0;
    public int GetUpgadeTimeSecsLeft() => int.MaxValue;
    public int GetUpgradeCoinsReq() => 0;
    public int GetUpgradeFinishCost() => 0;
    public int GetUpgradeMissingResourcesDiamondCost(out int missingCoins) => missingCoins = 0;
    public int GetPurchaseMissingResourcesDiamondCost(out int missingCoins) => missingCoins = 0;
    public int GetBalance() => 0;
    public bool IsBalanceAtLimit() => false;
    public int GetPurchaseCost() => initPurchaseCost;
    public bool IsActive() => nActivated > 0;
    public float GetActiveValue() => IsActive() ? value : 0;

    /// <summary>False when it could not be paid or may not start: nothing was taken then.</summary>
    public bool StartUpgrade() => false;
    public bool FinishUpgrade() => false;
    public void SkipTime(int secs) { }
    public bool Purchase() => false;
    public void CreditBalance(int amount, string src) { }
    public void Activate(string src) { }
    public void OnDeliveryFinished() => nActivated--;
}
