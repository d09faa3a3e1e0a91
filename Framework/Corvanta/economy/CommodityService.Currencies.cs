namespace DuridaRuvir;

// Diamonds and coins.
public sealed partial class CommodityService
{
    public static int GetHCBalance() => m_Instance.GetCommodityBalance(keyStrHC);
    public static int GetSC1Balance() => m_Instance.GetCommodityBalance(keyStrSC1);
    public static int GetHCBalanceBand() => m_Instance.GetCommodityBalanceBand(keyStrHC);
    public static int GetSC1BalanceBand() => m_Instance.GetCommodityBalanceBand(keyStrSC1);

    /// <summary>0 means no limit.</summary>
    public static int GetHCCapacity() => CapacityOf(keyStrHC);
    public static int GetSC1Capacity() => CapacityOf(keyStrSC1);
    private static int CapacityOf(string accountName) => ChestOf(accountName) is { } chest ? (int)chest.value : 0;

    /// <summary>What has to grow before an account holds more; null for one without a limit.</summary>
    public static Upgradable? ChestOf(string accountName)
    {
        string key = accountName == keyStrHC ? "HCCapacity" : accountName == keyStrSC1 ? "SC1Capacity" : "";
        return UpgradesService.Get() is { } u && u.HasUpradable(key) ? u.GetUpradable(key) : null;
    }

    public static bool CanCreditHC(int val) => val == 0 || GetHCCapacity() is var c && (c == 0 || (long)GetHCBalance() + val <= c);
    public static bool CanCreditSC1(int val) => val == 0 || GetSC1Capacity() is var c && (c == 0 || (long)GetSC1Balance() + val <= c);

    /// <summary>Never clipped: who pays out asks <see cref="CanCreditHC"/> first.</summary>
    public static void CreditHC(int amount, string src)
    {
        if (m_Instance.CreditCommodity(keyStrHC, amount, src) && amount != 0)
            m_Instance.observers.Tell(static (o, amount) => o.OnHCCreditted(amount), amount);
    }

    /// <summary>False when the balance does not cover it: nothing was taken then.</summary>
    public static bool DebitHC(int amount, string src)
    {
        if (!m_Instance.DebitCommodity(keyStrHC, amount, src, AnalyticsService.logDebitHCToFB)) return false;
        if (amount != 0) m_Instance.observers.Tell(o => o.OnHCDebitted(amount));
        AdsService.OnHCSpend(amount);
        return true;
    }

    /// <summary>Up to the coin capacity, unless it may overfill. False when the purse is full.</summary>
    public static bool CreditSC1(int amount, string src, bool bOverFill) =>
        m_Instance.CreditCommodity(keyStrSC1, amount, src, bOverFill ? 0 : GetSC1Capacity(), showCapFullMsg: true);

    public static bool DebitSC1(int amount, string src) => m_Instance.DebitCommodity(keyStrSC1, amount, src);

    /// <summary>A price in coins, diamonds or both, paid whole or not at all.</summary>
    public static bool Pay(int coins, int diamonds, string src)
    {
        if (coins < 0 || diamonds < 0 || GetSC1Balance() < coins || GetHCBalance() < diamonds) return false;
        if (coins > 0) DebitSC1(coins, src);
        if (diamonds > 0) DebitHC(diamonds, src);
        return true;
    }

    public static void ShowCommodityFullHC() => MessageToast.ShowCommodityFull(keyStrHC);
    public static void ShowCommodityFullSC1() => MessageToast.ShowCommodityFull(keyStrSC1);
}
