/*
 * Turns time on the game's clock into stamina and takes stamina away when it is spent. The balance
 * itself lives in an account of CommodityService, which SetBalance opens; the capacity, the
 * seconds per unit and the start of the running period are kept here. Update and the focus handler
 * do nothing until the progress service has called OnInitialized. From then on Regenerate credits
 * whole periods through AddEnergy, which stops at the capacity. Settings and upgrades change
 * capacity and rate through EvaluateSettings and EvaluateUpgrades.
 */
namespace DuridaRuvir;

/// <summary>
/// The player's stamina: every kick costs some, and it comes back by itself,
/// one unit at a time, up to a capacity. The account "Energy" holds it.
/// </summary>
public sealed partial class EnergyService : Service<EnergyService, EnergyService.Observer>, PlayerProgressService.Observer,
    NotificationsService.Observer, TimerService.Observer, AppSettingsService.Observer, UpgradesService.Observer
{
    public interface Observer
    {
        void OnInitialized() { }
        /// <summary>The balance may have changed; read it with <see cref="GetBalance"/>.</summary>
        void OnBalanceUpdated() { }
    }

    public const string commodityKey = "Energy", keyStrEnergy = "Energy";
    private const string PrefEnabled = "EnergyService.Enabled";
    private static readonly int[] Bands = [0, 20, 50, 100, 150, 200, 300, 500, 1000];

    public int energyCapacity = 1;
    public double secsPerEnergyRegeneration = 60;
    public bool bAppSettingsEnergyEnabled = true;
    private int minSecsForFillNotification = 300;
    private bool bRegenerating, bRegeneratingPrev;
    /// <summary>When the period now running began, on the game's clock.</summary>
    private double regenerationStartTime;

    protected override bool Start() => false;

    /// <summary>
    /// Before initialization this answers with what EvaluateSettings last stored in the
    /// preferences, or true if nothing was stored.
    /// </summary>
    public static bool IsEnabled_cached() =>
        m_Initialized && m_Instance is { } e ? e.bAppSettingsEnergyEnabled : Prefs.GetInt(PrefEnabled, 1) != 0;

    public bool IsEnabled() => bAppSettingsEnergyEnabled;
    public int GetBalance() => CommodityService.m_Instance.GetCommodityBalance(commodityKey);
    public int GetCapacity() => energyCapacity;
    public double GetSecsPerEnergyRegeneration() => secsPerEnergyRegeneration;
    /// <summary>
    /// Cast before dividing, so 30 of 120 gives 0.25 and not 0. An overfilled account gives more
    /// than 1.
    /// </summary>
    public float GetBalanceSlider() => (float)GetBalance() / energyCapacity;
    /// <summary>Negative above the capacity.</summary>
    public int GetSecsLeftToAutoFill() => (int)((energyCapacity - GetBalance()) * secsPerEnergyRegeneration);

    // ---- gaining and spending

    public void AddEnergy(int amount, string src, bool bOverFill = false)
    {
        // A capacity of 0 lifts the limit. Otherwise only what fits is credited, and a positive
        // amount is refused at a full account, in which case the observers hear nothing.
        if (CommodityService.m_Instance.CreditCommodity(commodityKey, amount, src, bOverFill ? 0 : energyCapacity)) TellBalance();
    }

    /// <summary>
    /// Fractions of a unit are dropped: at 60 seconds per unit, 150 seconds give 2 and 59 give
    /// none.
    /// </summary>
    public void AddEnergyWorthSecs(int secs, string src, bool bOverFill = false) =>
        AddEnergy((int)(secs / secsPerEnergyRegeneration), src, bOverFill);

    public void ConsumeEnergy(int amount, string src)
    {
        // While stamina is switched off, a kick costs nothing and nobody is told.
        if (amount == 0 || !bAppSettingsEnergyEnabled) return;
        CommodityService.m_Instance.DebitCommodity(commodityKey, amount, src);
        TellBalance();
    }

    private void SetBalance(int balance)
    {
        // Replaces the whole account, so it also serves to open it. Untracked means that a debit
        // neither saves the progress nor logs a transaction event.
        CommodityService.m_Instance.AddOrUpdateCommodityAccount(commodityKey, balance, Bands, false);
        TellBalance();
    }

    private void TellBalance() => observers.Tell(static o => o.OnBalanceUpdated());

    public void Clear()
    {
        SetBalance(energyCapacity);
        regenerationStartTime = 0;
    }

    // ---- regeneration

    private static double Now => TimerService.Get()?.GetTotalTimeSinceFirstLaunch() ?? 0;

    /// <summary>A change begins a new period.</summary>
    public void RegenerationSetActive(bool bActive)
    {
        // Without this, a repeated call would restart the period and lose the part that has
        // already run.
        if (bActive == bRegenerating) return;
        bRegenerating = bActive;
        regenerationStartTime = Now;
    }

    protected override void Update()
    {
        if (m_Initialized) Regenerate();
    }

    private void Regenerate()
    {
        double elapsed = Now - regenerationStartTime;
        // The clock is earlier than the start when the progress came from a machine that is older.
        if (!bRegenerating || elapsed < 0) regenerationStartTime = Now;
        else if (elapsed > secsPerEnergyRegeneration)
        {
            // At 60 seconds per unit, 150 elapsed seconds give 2 units; the start moves on by 120,
            // and the other 30 count towards the next unit.
            double units = Math.Floor(elapsed / secsPerEnergyRegeneration);
            // Moves on even if the account is full and takes nothing, so time spent at the
            // capacity is not saved up for later.
            regenerationStartTime += units * secsPerEnergyRegeneration;
            // Limited before the cast, because a double beyond the range of int has no defined
            // result there.
            AddEnergy((int)Math.Min(units, int.MaxValue), "Regeneration");
        }
    }

    /// <summary>Stamina comes back while the player is away, even from the middle of a match.</summary>
    void TimerService.Observer.OnApplicationFocusProcessed(bool focus)
    {
        if (!m_Initialized) return;
        if (focus)
        {
            // Has to come before the switch: if regeneration was off before, restoring that first
            // would set the start to now and lose the time away.
            Regenerate();
            RegenerationSetActive(bRegeneratingPrev);
        }
        else
        {
            // Remembered before it is overwritten. If regeneration was on already, the next call
            // changes nothing and the running period goes on.
            bRegeneratingPrev = bRegenerating;
            RegenerationSetActive(true);
        }
    }

    // ---- settings and upgrades

    private void EvaluateSettings()
    {
        // Comes first because the credit below is clipped at the capacity found here.
        EvaluateUpgrades();
        minSecsForFillNotification = AppSettingsService.GetIntVal("Energy.MinSecsForFillNotification", 300, false);
        bAppSettingsEnergyEnabled = AppSettingsService.GetBoolVal("Energy.Enabled", true, false);
        if (!bAppSettingsEnergyEnabled) AddEnergy(10, "EvaluateSettings");
        Prefs.SetInt(PrefEnabled, bAppSettingsEnergyEnabled ? 1 : 0);
    }

    private void EvaluateUpgrades()
    {
        var upgrades = UpgradesService.Get();
        // An account without a capacity would fill without end.
        if (upgrades?.GetUpradable("EnergyCapacity") is { } capacity) energyCapacity = Math.Max(1, (int)capacity.value);
        // The rate is in units per minute: 2 gives 30 seconds per unit, while 120 would give half
        // a second and is raised to 1. Without a positive rate the last value stays.
        if (upgrades?.GetUpradable("EnergyRate") is { value: > 0 } perMinute)
            secsPerEnergyRegeneration = Math.Max(1, 60.0 / perMinute.value);
    }

    void AppSettingsService.Observer.OnAppSettingsUpdatedNextFrame() => EvaluateSettings();
    void UpgradesService.Observer.OnUpgradeCompleted(Upgradable u) => EvaluateUpgrades();

    // ---- the progress document

    void PlayerProgressService.Observer.OnInitialized(Json json)
    {
        m_Initialized = true;
        EvaluateSettings();
        // Set directly, since RegenerationSetActive would move the start to now and forfeit the
        // time since the start that was kept. The second flag lets a focus gain with no loss
        // before it leave regeneration on.
        bRegenerating = bRegeneratingPrev = true;
        observers.Tell(static o => o.OnInitialized());
    }

    void PlayerProgressService.Observer.Keep(Ledger l)
    {
        l = l[keyStrEnergy];
        l.Keep("RegenerationStartTime", ref regenerationStartTime);
        int balance = GetBalance();
        l.Keep("balance", ref balance, otherwise: -1);
        // A negative balance stands for none recorded and gives the first-launch amount; a
        // recorded 0 stays 0.
        if (l.Reads) SetBalance(balance < 0 ? AppSettingsService.GetIntVal("Energy.FirstLaunchBalance", 240, false) : balance);
    }

    void NotificationsService.Observer.OnScheduleNotifications()
    {
        // Only a low balance that needs long enough to fill is announced: at 60 seconds per unit
        // and a minimum of 300, a balance of 10 with capacity 30 needs 1,200 seconds and
        // qualifies, with capacity 12 it needs 120 and does not.
        if (!m_Initialized || !bAppSettingsEnergyEnabled || GetBalance() > 10 || GetSecsLeftToAutoFill() < minSecsForFillNotification)
            return;
        NotificationsService.Get()?.ScheduleNotification("EnergyFull", Loc("notificationTitle_01"),
            Loc("notification_EnergyFull"), GetSecsLeftToAutoFill(), null);
    }
}
