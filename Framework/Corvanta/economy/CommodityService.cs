namespace DuridaRuvir;


/// <summary>
/// Every countable thing the player owns, as named whole-number accounts: diamonds, coins (the account "Lives"), stamina, and one stock for each
/// power-up. All credits and debits go through here.
/// </summary>
public sealed partial class CommodityService
{
    public interface Observer
    {
        void OnHCDebitted(int val) { }
        void OnHCCreditted(int val) { }
    }

    public const string keyStrHC = "Diamonds", keyStrSC1 = "Lives";

    public static readonly CommodityService m_Instance = new();
    private readonly List<Observer> observers = [];
    private bool m_Initialized;

    public static CommodityService Get() => m_Instance;
    public static bool IsInitialized() => m_Instance.m_Initialized;
    public void Initialize() => m_Initialized = true;

    public void AddObserver(Observer o)
    {
        if (!observers.Contains(o)) observers.Add(o);
    }

    public void AddOrUpdateCommodityAccount(string name, int balance, IReadOnlyList<int> bandThresholds, bool bTrackTransactions) { }
    /// <summary>Credits up to the capacity (0: no limit); false when there is no room at all.</summary>
    public bool CreditCommodity(string accountName, int amount, string src, int capacity = 0, bool showCapFullMsg = false) => false;
    /// <summary>Whole or not at all.</summary>
    public bool DebitCommodity(string accountName, int amount, string src, bool logToFB = false) => false;
    public int GetCommodityBalance(string accountName) => 0;
    public int GetCommodityBalanceBand(string accountName) => 0;
    public void SetJsonValues(Json json) { }
    public void ClearAllCommodities() { }

    public static int GetHCBalance() => 0;
    public static int GetSC1Balance() => 0;
    public static int GetHCBalanceBand() => 0;
    public static int GetSC1BalanceBand() => 0;
    public static string? GetCommodityBalanceBandString(string accountName) => null;
    /// <summary>0 means no limit.</summary>
    public static int GetHCCapacity() => 0;
    public static int GetSC1Capacity() => 0;
    public static bool CanCreditHC(int val) => true;
    public static bool CanCreditSC1(int val) => true;
    public static void CreditHC(int amount, string src) { }
    /// <summary>False when the balance does not cover it: nothing was taken then.</summary>
    public static bool DebitHC(int amount, string src) => false;
    public static bool CreditSC1(int amount, string src, bool bOverFill) => false;
    public static bool DebitSC1(int amount, string src) => false;
    public static void ShowCommodityFullHC() { }
    public static void ShowCommodityFullSC1() { }
}
