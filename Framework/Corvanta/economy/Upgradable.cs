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

    private static readonly int[] BandsOfStocks = [0, 50, 100, 200, 500, 1000, 2000, 5000, 10000];

    private readonly Observer observer;
    public readonly string key, name, valueDescription, valueDetails;
    public readonly float initValue;
    public readonly int unlockedAtXP, initBalance, maxBalance, initPurchaseCost, lastForDeliveries, valueIncrAddToProgressIndx;
    private readonly List<Upgrade> upgrades = [];

    public float value;
    /// <summary>The level that the player saw last. A higher one is done and still waits to be celebrated.</summary>
    public int levelSeen;
    /// <summary>Kicks left during which the power-up works.</summary>
    public int nActivated;
    /// <summary>Levels done, which is also the index of the next one.</summary>
    private int iCurrUpgrade;
    /// <summary>On the game's clock, in whole seconds; null when no upgrade runs.</summary>
    private int? timeUpgradeStarted;
    /// <summary>The same moment on the trusted clock, when it was known.</summary>
    private DateTime? serverTimeUpgradeStarted;
    private int upgradeTimeLeft;

    /// <summary>A fresh track by its entry in the settings.</summary>
    public Upgradable(Json entry, Observer observer)
    {
        this.observer = observer;
        key = entry["Key"].AsText;
        commodityKey = "Upgradable." + key;
        name = entry["Name"].AsText;
        valueDescription = entry["ValueDesc"].AsText;
        valueDetails = entry["ValueDetails"].AsText;
        unlockedAtXP = entry["UnlockAtXP"].AsInt;
        initValue = entry["InitValue"].AsFloat;
        initBalance = entry["InitBalance"].AsInt;
        maxBalance = entry["MaxBalance"].AsInt;
        initPurchaseCost = entry["InitPurchaseCost"].AsInt;
        lastForDeliveries = entry["LastsForDeliveries"].AsInt;
        valueIncrAddToProgressIndx = entry["ValueIncrAddToProgressIndx"].AsInt;
        foreach (var l in entry["Upgrades"].Items)
            upgrades.Add(new Upgrade(l[0].AsInt, l[1].AsInt, l[2].AsInt, l[3].AsInt, l[4].AsFloat, l[5].AsInt));
        Init();
    }

    // ---- what it is

    public string GetKey() => key;
    public string GetName() => name;
    public float GetValue() => value;
    public string GetValueDescription() => valueDescription;
    public string GetValueDetails() => valueDetails;
    public int GetLastsForDeliveries() => lastForDeliveries;
    public int GetUnlockedAtXPLevel() => unlockedAtXP;
    public int GetNActivated() => nActivated;
    public int GetBalanceLimit() => maxBalance;
    public string GetCommodityKey() => commodityKey;
    private readonly string commodityKey;
    public string GetValueString(string format) => value.ToString(format);

    public eUpgradableType GetUpgradableType() =>
        valueIncrAddToProgressIndx != -1 ? eUpgradableType.Skill
        : key.Contains("Powerup") ? eUpgradableType.Powerup
        : key.StartsWith("Energy") ? eUpgradableType.Energy
        : key == "HCCapacity" ? eUpgradableType.GemVault
        : key == "SC1Capacity" ? eUpgradableType.GoldVault
        : key.StartsWith("GemMine") ? eUpgradableType.GemMine
        : eUpgradableType.GoldMine;

    // ---- levels

    private Upgrade? Next => iCurrUpgrade < upgrades.Count ? upgrades[iCurrUpgrade] : null;

    public int GetLevel() => iCurrUpgrade + 1;
    public bool IsAtMaxLevel() => Next is null;
    public string GetNextLevelString() => Next is null ? "At Max Level" : Util.ToString(iCurrUpgrade + 2);
    public float GetValueMax() => ValueAt(upgrades.Count);
    public float GetUpgradeValueGain() => Next?.valueGained ?? 0;
    public int GetUpgradeXPGain() => Next?.xpGained ?? 0;
    public int GetTotalXPGained() => upgrades.Take(iCurrUpgrade).Sum(static u => u.xpGained);
    public bool HasNews() => levelSeen < GetLevel();
    /// <summary>What the levels that nobody has seen yet changed: the value before them, and their experience.</summary>
    public (float Value, int XP) BeforeNews() =>
        (ValueAt(levelSeen - 1), upgrades.Take(iCurrUpgrade).Skip(levelSeen - 1).Sum(static u => u.xpGained));
    public void OnNewsSeen() => levelSeen = GetLevel();
    public bool IsUnlocked() => PlayerProgressService.GetProgressLevelSafe(0) >= unlockedAtXP;
    public bool IsUpgrading() => timeUpgradeStarted is not null && Next is not null;
    public bool IsUpgradeAvailable() =>
        Next is { } next && !IsUpgrading() && IsUnlocked() && PlayerProgressService.GetProgressLevelSafe(0) >= next.unlockedAtXPLevel;
    public int GetUpgradeUnlockedAtXP() => Next?.unlockedAtXPLevel ?? 99999;
    public int GetUpgadeTime() => Next?.timeSecsReq ?? 0;
    public int GetUpgadeTimeSecsLeft() => Next is null ? int.MaxValue : IsUpgrading() ? upgradeTimeLeft : GetUpgadeTime();
    public int GetUpgradeCoinsReq() => IsUpgrading() ? 0 : Next?.coinsReq ?? 0;

    private float ValueAt(int levelsDone)
    {
        float v = initValue;
        for (int i = 0; i < levelsDone && i < upgrades.Count; i++) v += upgrades[i].valueGained;
        return v;
    }

    // ---- the stock of a power-up

    public int GetBalance() => CommodityService.m_Instance.GetCommodityBalance(commodityKey);
    public bool IsBalanceAtLimit() => GetBalance() >= maxBalance;
    /// <summary>No limit holds here, not even that of purchases.</summary>
    public void CreditBalance(int amount, string src) => CommodityService.m_Instance.CreditCommodity(commodityKey, amount, src);
    public bool IsActive() => nActivated > 0;
    public float GetActiveValue() => IsActive() ? value : 0;
    public void OnDeliveryFinished() => nActivated--;

    public void Activate(string src)
    {
        nActivated += lastForDeliveries;
        CommodityService.m_Instance.DebitCommodity(commodityKey, 1, "UsePowerup" + src);
    }

    // ---- state

    public void Init() => Keep(Ledger.Empty);
    public void Clear() => Init();

    /// <summary>
    /// Levels that the settings do not know stay the player's, who paid for them; only their worth ends with the last known one.
    /// </summary>
    private void SetLevelsDone(int levels)
    {
        iCurrUpgrade = Math.Clamp(levels, 0, int.MaxValue - 2);
        value = ValueAt(iCurrUpgrade);
        upgradeTimeLeft = GetUpgadeTime();
    }

    public void Keep(Ledger l)
    {
        int level = GetLevel(), balance = GetBalance();
        l.Keep("level", ref level);
        if (l.Reads) SetLevelsDone(level - 1);
        // The settings say what a level is worth; a value alone is from before levels were kept.
        float worth = value;
        l.Keep("value", ref worth);
        if (l.Reads && l.Node["value"].IsValue && !l.Node.Has("level")) SetLevelsDone(LevelsDoneAt(worth));
        l.Keep("levelSeen", ref levelSeen, otherwise: GetLevel());
        if (l.Reads) levelSeen = Math.Clamp(levelSeen, 1, GetLevel());
        // In the document 0 stands for none.
        int started = timeUpgradeStarted switch { null => 0, 0 => -1, { } secs => secs };
        l.Keep("timeUpgradeStarted", ref started);
        if (l.Reads) timeUpgradeStarted = started == 0 ? null : started;
        l.Keep("serverTimeUpgradeStarted", ref serverTimeUpgradeStarted);
        l.Keep("balance", ref balance, otherwise: -1);
        if (l.Reads)
            CommodityService.m_Instance.AddOrUpdateCommodityAccount(commodityKey, balance < 0 ? initBalance : balance,
                BandsOfStocks, true);
        l.Keep("nActivated", ref nActivated);
    }

    private int LevelsDoneAt(float v)
    {
        int done = 0;
        while (done < upgrades.Count && v >= ValueAt(done + 1)) done++;
        return done;
    }
}
