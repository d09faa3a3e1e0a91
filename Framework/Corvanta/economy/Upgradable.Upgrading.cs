namespace DuridaRuvir;

// Starting, waiting for, hurrying and paying for the next level, and buying stock.
public sealed partial class Upgradable
{
    private static int Now => (int)(TimerService.Get()?.GetTotalTimeSinceFirstLaunch() ?? 0);
    private static int InDiamonds(int secs, int secsMax, int coins) =>
        Math.Max(0, UpgradesService.Get()?.ConvetResourcesToDiamonds(secs, secsMax, coins) ?? 0);

    /// <summary>
    /// Diamonds that finish the level now: while it runs only the time left counts, before that its coins and its whole time.
    /// </summary>
    public int GetUpgradeFinishCost() => InDiamonds(GetUpgadeTimeSecsLeft(), GetUpgadeTime(), GetUpgradeCoinsReq());

    public int GetUpgradeMissingResourcesDiamondCost(out int missingCoins) => MissingInDiamonds(GetUpgradeCoinsReq(), out missingCoins);
    public int GetPurchaseMissingResourcesDiamondCost(out int missingCoins) => MissingInDiamonds(GetPurchaseCost(), out missingCoins);

    private static int MissingInDiamonds(int price, out int missingCoins)
    {
        missingCoins = price - CommodityService.GetSC1Balance();
        return missingCoins > 0 ? InDiamonds(0, 0, missingCoins) : 0;
    }

    /// <summary>Pays a price in coins and, for those that are missing, in diamonds: whole or not at all.</summary>
    private static bool PayCoins(int price, string src, out int coins, out int diamonds)
    {
        diamonds = MissingInDiamonds(price, out int missing);
        coins = price - Math.Max(0, missing);
        return CommodityService.Pay(coins, diamonds, src);
    }

    /// <summary>False when it may not start or could not be paid: nothing was taken then.</summary>
    public bool StartUpgrade()
    {
        if (!IsUpgradeAvailable() || !PayCoins(GetUpgradeCoinsReq(), "StartUpgrade", out int coins, out int diamonds)) return false;
        timeUpgradeStarted = Now;
        upgradeTimeLeft = GetUpgadeTime();
        serverTimeUpgradeStarted = TimerService.Get()?.GetServerTime();
        if (serverTimeUpgradeStarted is null) TimerService.Get()?.RequestServerTime();
        observer.UpgradeStarted(this);
        UtilExt.GA_LogEvent("Upgrade_Start", name, Util.Format("Lvl:{0}, SC:{1}, HC:{2}", GetLevel(), coins, diamonds), 0, logToFB: true,
            evCode: "UpBg");
        Update(Now);
        return true;
    }

    /// <summary>
    /// Whichever clock saw more time decides, so that neither a clock set back nor a missing network holds the builders up.
    /// </summary>
    public void Update(double totalTimeSiceFirstLaunch)
    {
        if (!IsUpgrading() || timeUpgradeStarted is not { } started) return;
        int now = (int)totalTimeSiceFirstLaunch;
        if (now < started) timeUpgradeStarted = started = now;
        int elapsed = now - started;
        if (serverTimeUpgradeStarted is { } start && TimerService.Get()?.GetServerTime() is { } serverNow)
            elapsed = Math.Max(elapsed, (int)Math.Min(int.MaxValue, (serverNow - start).TotalSeconds));
        upgradeTimeLeft = GetUpgadeTime() - elapsed;
        if (upgradeTimeLeft > 0) return;
        UtilExt.GA_LogEvent("Upgrade_AutoComplete", name, Util.Format("Lvl:{0}", GetLevel()), 0, evCode: "UpAC");
        OnUpgradeFinished();
    }

    /// <summary>The level is done at the next update when no time is left.</summary>
    public void SkipTime(int secs)
    {
        if (!IsUpgrading()) return;
        UtilExt.GA_LogEvent("Upgrade_SkipTime", name, Util.Format("secsLeft:{0}, secsSkipped:{1}", GetUpgadeTimeSecsLeft(), secs), 0,
            logToFB: true, evCode: "UpST");
        timeUpgradeStarted -= secs; // may well lie before the clock's own beginning
        serverTimeUpgradeStarted = serverTimeUpgradeStarted?.AddSeconds(-secs);
    }

    /// <summary>Pays diamonds for the rest of a running level, or for a whole one. False when they do not suffice.</summary>
    public bool FinishUpgrade()
    {
        bool running = IsUpgrading();
        if (!running && !IsUpgradeAvailable()) return false;
        int diamonds = GetUpgradeFinishCost();
        if (!CommodityService.DebitHC(diamonds, running ? "FinishUpgrade" : "InstantUpgrade")) return false;
        UtilExt.GA_LogEvent(running ? "Upgrade_Finish" : "Upgrade_Instant", name, Util.Format("Lvl:{0}, HC:{1}", GetLevel(), diamonds), 0,
            logToFB: true, evCode: running ? "UpFn" : "UpIn");
        if (!running) observer.UpgradeStarted(this);
        OnUpgradeFinished();
        return true;
    }

    /// <summary>Ties a running level to the trusted clock once that is known.</summary>
    public void OnServerTimeFetched(DateTime serverTime)
    {
        if (timeUpgradeStarted is { } started) serverTimeUpgradeStarted ??= serverTime.AddSeconds(started - Now);
    }

    private void OnUpgradeFinished()
    {
        var done = Next!;
        timeUpgradeStarted = null;
        serverTimeUpgradeStarted = null;
        value = ValueAt(++iCurrUpgrade);
        upgradeTimeLeft = GetUpgadeTime();
        PlayerProgressService.Get()?.IncrementProgressIndex(0, done.xpGained, true);
        if (valueIncrAddToProgressIndx != -1)
            PlayerProgressService.Get()?.IncrementProgressIndex(valueIncrAddToProgressIndx, (int)done.valueGained, true);
        observer.UpgradeCompleted(this);
    }

    /// <summary>Coins for one unit of stock.</summary>
    public int GetPurchaseCost()
    {
        int known = Math.Min(iCurrUpgrade, upgrades.Count), price = known == 0 ? initPurchaseCost : upgrades[known - 1].purchaseCost;
        float scale = UpgradesService.Get()?.GetUpgradablePurchaseCostScale() ?? 1;
        return scale == 1 ? price : Util.SpecialRound(scale * price);
    }

    /// <summary>Buys one unit; false when the stock is full or the price could not be paid.</summary>
    public bool Purchase()
    {
        if (IsBalanceAtLimit() || !PayCoins(GetPurchaseCost(), "BuyPowerup", out int coins, out int diamonds)) return false;
        CreditBalance(1, "BuyPowerup");
        UtilExt.GA_LogEvent("Upgradable_Purchased", name, Util.Format("Lvl:{0}, SC:{1}, HC:{2}", GetLevel(), coins, diamonds), 0,
            logToFB: true, evCode: "UpPu");
        return true;
    }
}
