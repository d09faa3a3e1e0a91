namespace DuridaRuvir;

/// <summary>
/// Every countable thing the player owns, as named whole-number accounts: diamonds, coins (the account "Lives"), stamina, and one stock
/// for each power-up. All credits and debits go through here.
/// </summary>
public sealed partial class CommodityService : Service<CommodityService, CommodityService.Observer>
{
    public interface Observer
    {
        /// <summary>Whatever the account, and however it came about.</summary>
        void OnBalanceChanged(string accountName) { }
        /// <summary>Diamonds only.</summary>
        void OnHCDebitted(int val) { }
        void OnHCCreditted(int val) { }
    }

    public const string keyStrHC = "Diamonds", keyStrSC1 = "Lives";

    private readonly Dictionary<string, CommodityAccount> commodityAccounts = [];

    // ---- accounts

    /// <summary>Takes the place of an account of the same name, its balance included.</summary>
    public void AddOrUpdateCommodityAccount(string name, int balance, IReadOnlyList<int> bandThresholds, bool bTrackTransactions)
    {
        commodityAccounts[name] = new CommodityAccount(name, balance, bandThresholds, bTrackTransactions);
        TellBalance(name);
    }

    private void TellBalance(string accountName) => observers.Tell(static (o, name) => o.OnBalanceChanged(name), accountName);

    public int GetCommodityBalance(string accountName) => commodityAccounts.GetValueOrDefault(accountName)?.Balance ?? 0;
    public int GetCommodityBalanceBand(string accountName) => commodityAccounts.GetValueOrDefault(accountName)?.Band ?? 0;
    public static string? GetCommodityBalanceBandString(string accountName) =>
        m_Instance.commodityAccounts.TryGetValue(accountName, out var a) ? Util.ToString(a.Band) : null;

    public void ClearAllCommodities() => Keep(Ledger.Empty);

    /// <summary>Stamina and stocks are here for the record only: whoever opens such an account knows its balance.</summary>
    public void Keep(Ledger l)
    {
        l = l[Splash.keyCommodities];
        foreach (var a in commodityAccounts.Values) a.Keep(l);
        if (!l.Reads) return;
        foreach (var a in commodityAccounts.Values) TellBalance(a.Name);
    }

    // ---- transactions

    /// <summary>Credits up to the capacity (0: no limit); false when there is no room at all.</summary>
    public bool CreditCommodity(string accountName, int amount, string src, int capacity = 0, bool showCapFullMsg = false)
    {
        if (!Find(accountName, amount, out var account)) return false;
        if (capacity > 0 && amount > 0)
        {
            if (account.Balance >= capacity)
            {
                if (showCapFullMsg) MessageToast.ShowCommodityFull(accountName);
                return false;
            }
            amount = Math.Min(amount, capacity - account.Balance);
        }
        account.Transact(amount);
        Report(account, amount, src);
        return true;
    }

    /// <summary>Whole or not at all.</summary>
    public bool DebitCommodity(string accountName, int amount, string src, bool logToFB = false)
    {
        if (!Find(accountName, amount, out var account) || account.Balance < amount) return false;
        account.Transact(-amount);
        // With what was paid for. What is earned is saved by whoever knows that it is earned for good.
        if (amount != 0 && account.Tracked) PlayerProgressService.SaveNow();
        Report(account, -amount, src);
        return true;
    }

    private bool Find(string accountName, int amount, [NotNullWhen(true)] out CommodityAccount? account)
    {
        if (!commodityAccounts.TryGetValue(accountName, out account)) Log.Error("Invalid commodity account id");
        // A negative amount comes from broken settings; it must not turn a price into a gift.
        else if (amount < 0) Log.Error($"Negative amount for '{accountName}': {amount}");
        else return true;
        return false;
    }

    private void Report(CommodityAccount account, int amount, string src)
    {
        if (amount != 0) TellBalance(account.Name);
        if (amount != 0 && account.Tracked)
        {
            var (category, name, code) = amount > 0 ? account.CreditEvent : account.DebitEvent;
            UtilExt.GA_LogEvent(category, $"{account.Name}", $"src:{src}", Math.Abs((long)amount), name, code);
            UtilExt.GA_LogEvent("Commodity_Balance", account.Name, "", account.Balance);
        }
        UtilExt.GA_AddMetric_CommodityTransaction(account.Name, amount);
    }
}
