/*
 * Answers questions that combine several services, and falls back to zero or false where a service
 * is missing. The upgrade part joins coaches, mines and coins to tell what could start now. The
 * fast-forward part measures a cooldown against the seconds since the first launch, with its last
 * use kept in the preferences. The last part computes experience and skills from the upgrades, and
 * CheckAndFixProgressError lifts a stored value that is lower than such a result.
 */
namespace DuridaRuvir;

// Questions that need several services for an answer: upgrades, mines, the coin price of fast-forwarding, experience.
public sealed partial class ServicesMediator
{
    /// <summary>
    /// The key under which the time is stored on the device. With another key the saved time is no
    /// longer found and the cooldown counts as over.
    /// </summary>
    private const string PrefLastCoinsFastForward = "6";

    private static readonly string[] XPUpgradables =
    [
        "BattingSPPower", "BattingSPTiming", "BattingSPFootwork", "BattingPowerupTiming", "BattingPowerupGaps", "BowlingSPRunup",
        "BowlingSPAction", "FieldingSPAgility", "FieldingSPAnticipation", "BowlingPowerupAero", "BowlingPowerupSpeed",
        "FieldingPowerupReflex", "FieldingPowerupSprint",
    ];

    // ---- upgrades and mines

    public int TotalUpgradesAvailableForStart()
    {
        // Every upgrade needs a free coach, so without one the count is 0 whatever else is ready.
        if (!IsCoachFree()) return 0;
        var locked = new List<eUpgradableType>(2);
        if (!IsGemMineUnlocked()) locked.Add(eUpgradableType.GemMine);
        if (!IsGoldMineUnlocked()) locked.Add(eUpgradableType.GoldMine);
        return UpgradesService.Get()?.TotalUpgradesAvailableForStart(locked, bUpgradesNotifiOffIfLowSC) ?? 0;
    }

    /// <summary>
    /// Coins are compared only while the low-coins setting is on; with it off, an upgrade counts as
    /// startable even if it cannot be paid yet.
    /// </summary>
    public bool CanStartUpgrade(Upgradable u) => IsCoachFree() && u.IsUpgradeAvailable() && !u.IsUpgrading()
        && (!bUpgradesNotifiOffIfLowSC || CommodityService.GetSC1Balance() >= u.GetUpgradeCoinsReq());

    /// <summary>
    /// Without a manager the comparison with null is false, so no coach is free.
    /// </summary>
    private static bool IsCoachFree() => CoachesManager.Get()?.TotalCoachesAvailable() >= 1;

    /// <summary>
    /// A missing service or an unknown name counts as locked.
    /// </summary>
    public bool IsCollectorUnlocked(string colName) =>
        CollectorService.Get() is { } mines && mines.GetCollector(colName) is { } mine && mines.IsUnlocked(mine);
    public bool IsGemMineUnlocked() => IsCollectorUnlocked("GemMine");
    public bool IsGoldMineUnlocked() => IsCollectorUnlocked("GoldMine");

    /// <summary>From a mine in the shop to its upgrade.</summary>
    public static void OnBtnUpgradeShopItemMine(eCurrency currType)
    {
        // Set before the upgrades screen opens, so that the target is there when it is shown. Any
        // currency but HC leads to the gold mine.
        UIUpgradesPanelUpgrades.strScrollTo = currType == eCurrency.HC ? "GemMine_Capacity" : "GoldMine_Capacity";
        BaseScreen.CloseAllScreens();
        UIUpgrades.LoadAndShow(MenuScreen.instance);
    }

    // ---- fast-forwarding for coins

    private static double SecsSinceFirstLaunch => TimerService.Get()?.m_TotalTimeSinceFirstLaunch ?? 0;

    public bool IsFastForwardAvailable() => Globals.match.OrNull()?.FastForwards is not null;
    /// <summary>
    /// The default lies far enough back for a first use to be free: at second 0 already 6000 have
    /// passed, more than the default cooldown of 3600.
    /// </summary>
    public int GetLastCoinsFastForwardTime() => Prefs.GetInt(PrefLastCoinsFastForward, -6000);
    public void SaveLastCoinsFastForwardTime() => Prefs.SetInt(PrefLastCoinsFastForward, (int)SecsSinceFirstLaunch);

    /// <summary>0 or less when it is over. A time in the future, left by another clock, starts it anew.</summary>
    public int GetCoinFastForwardCooldownTimeLeft()
    {
        int cooldown = AppSettingsService.GetIntVal("FastForwardInnings.CoinCostCooldownSecs", 3600, false);
        // Used at second 10000 and asked at 11000, 1000 have passed and 2600 of 3600 are left.
        int passed = (int)SecsSinceFirstLaunch - GetLastCoinsFastForwardTime();
        if (passed >= 0) return cooldown - passed;
        // Logged before the save, which would overwrite the odd time that the message reports.
        UtilExt.GA_LogExceptionFormat("LastCoinsFastForwardTime:{0} is in the future. ttsfl:{1}", false, GetLastCoinsFastForwardTime(),
            SecsSinceFirstLaunch);
        SaveLastCoinsFastForwardTime();
        return cooldown;
    }

    // ---- experience and skill

    public int ComputeXP() =>
        (int)(AppSettingsService.GetIntVal("ProgressService.InitXP", 1, false) + XPUpgradables.Sum(GetUpgradableTotalXPGained));
    /// <summary>
    /// Added as fractions and cut once at the end: three times 1.6 gives 4, while cutting each part
    /// first would give 3.
    /// </summary>
    public int ComputeSP_Batting() =>
        (int)(GetUpgradableValue("BattingSPPower") + GetUpgradableValue("BattingSPTiming") + GetUpgradableValue("BattingSPFootwork"));
    public int ComputeSP_Bowling() => (int)(GetUpgradableValue("BowlingSPRunup") + GetUpgradableValue("BowlingSPAction"));
    public int ComputeSP_Fielding() => (int)(GetUpgradableValue("FieldingSPAgility") + GetUpgradableValue("FieldingSPAnticipation"));
    public float GetUpgradableTotalXPGained(string upgradableKey) => Track(upgradableKey)?.GetTotalXPGained() ?? 0;
    public float GetUpgradableValue(string upgradableKey) => Track(upgradableKey)?.GetValue() ?? 0;
    /// <summary>
    /// Asks whether the key is known before fetching it. The two methods above turn the null into
    /// 0, so a track missing from the settings adds nothing to a sum.
    /// </summary>
    private static Upgradable? Track(string key) => UpgradesService.Get() is { } s && s.HasUpradable(key) ? s.GetUpradable(key) : null;

    /// <summary>Raises a progress index that has fallen behind what the player has earned.</summary>
    public void CheckAndFixProgressError(int computedProgress, int progressIndx)
    {
        // An index that the settings do not have is ignored.
        if (PlayerProgressService.Get() is not { } progress || progressIndx >= progress.GetTotalProgressIndices()) return;
        int stored = progress.GetProgress(progressIndx);
        // Works upwards only: a stored value above the computed one is left alone.
        if (stored >= computedProgress) return;
        var name = progress.GetProgressName(progressIndx);
        UtilExt.GA_LogEvent("ProgressError", name + "Mismatch", Util.Format("{0}={1}, computedXP={2}", name, stored, computedProgress), 0,
            evCode: "pgEr");
        // Adds the difference, not the total: with 40 stored and 55 computed, 15 are added.
        progress.IncrementProgressIndex(progressIndx, computedProgress - stored, false);
    }
}
