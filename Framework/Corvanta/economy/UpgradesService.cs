/*
 * Holds one Upgradable per distinct key in the settings, in a list for passes in settings order
 * and in a dictionary for lookups. Settings create the tracks, but Update leaves them alone until
 * player progress has set m_Initialized. From then on Update drives their clocks, and the tracks
 * report starts and completions back here, to be passed on to this service's own observers. Keep
 * links track state and the adverts flag to the progress document.
 */
namespace DuridaRuvir;

/// <summary>All upgrade tracks: builds them from the settings, runs their clocks and keeps them in the progress document.</summary>
public sealed partial class UpgradesService : Service<UpgradesService, UpgradesService.Observer>, Upgradable.Observer,
    PlayerProgressService.Observer, NotificationsService.Observer, AppSettingsService.Observer, TimerService.Observer
{
    public interface Observer
    {
        void OnInitialized() { }
        void OnLoadedFromPlayerProgress() { }
        void OnUpgradeStarted(Upgradable u) { }
        void OnUpgradeCompleted(Upgradable u) { }
    }

    private readonly List<Upgradable> upgradables = [];
    private readonly Dictionary<string, Upgradable> byKey = [];

    protected override bool Start() => false;

    // ---- the tracks

    /// <summary>Null, after an error in the log, when there is no track of that key.</summary>
    public Upgradable? GetUpradable(string key)
    {
        if (byKey.TryGetValue(key, out var u)) return u;
        Log.Error("Upgradable not found: " + key);
        return null;
    }

    public bool HasUpradable(string key) => byKey.ContainsKey(key);
    public IEnumerable<Upgradable> GetUpgradablesEnumerable() => upgradables;
    public Upgradable? GetCurrentlyUpgradingUpradable() => upgradables.Find(static u => u.IsUpgrading());
    public int TotalUpgradesAvailable() => upgradables.Count(static u => u.IsUpgradeAvailable());
    public int TotalUpgradesAvailable(eUpgradableType type) =>
        upgradables.Count(u => u.GetUpgradableType() == type && u.IsUpgradeAvailable());

    /// <summary>
    /// Each price is compared with the whole coin balance on its own: with 1000 coins, two levels
    /// at 600 count as 2. A null typesToIgnore ignores no type.
    /// </summary>
    public int TotalUpgradesAvailableForStart(IReadOnlyCollection<eUpgradableType>? typesToIgnore, bool bWithoutSpendingHC) =>
        upgradables.Count(u => typesToIgnore?.Contains(u.GetUpgradableType()) != true && u.IsUpgradeAvailable()
            && (!bWithoutSpendingHC || u.GetUpgradeCoinsReq() <= CommodityService.GetSC1Balance()));

    /// <summary>
    /// Gives 0 when no track has the type, which no real track can return, as levels start at 1.
    /// </summary>
    public int GetHighestUpgradableLevel(eUpgradableType type) =>
        upgradables.Where(u => u.GetUpgradableType() == type).Select(static u => u.GetLevel()).DefaultIfEmpty().Max();
    public bool IsAnyPowerupUnlocked() =>
        upgradables.Exists(static u => u.GetUpgradableType() == eUpgradableType.Powerup && u.IsUnlocked());

    public void Clear()
    {
        foreach (var u in upgradables) u.Clear();
    }

    /// <summary>Levels are never completed while a kick plays.</summary>
    protected override void Update()
    {
        // Skipped updates lose no time: a track measures from its start moment, so a level that
        // fell due meanwhile completes at the next update.
        if (!m_Initialized || HUDFPS.IsInPerformanceCriticalSection()) return;
        double now = TimerService.Get()?.GetTotalTimeSinceFirstLaunch() ?? 0;
        // Completing a level calls observers from inside this loop; if one of them causes the list
        // to be rebuilt, a foreach would throw where indexing goes on.
        for (int i = 0; i < upgradables.Count; i++) upgradables[i].Update(now);
    }

    /// <summary>
    /// Also raised by an instant finish, where IsUpgrading() is still false and completion follows
    /// at once.
    /// </summary>
    void Upgradable.Observer.UpgradeStarted(Upgradable u) => observers.Tell(o => o.OnUpgradeStarted(u));

    void Upgradable.Observer.UpgradeCompleted(Upgradable u)
    {
        observers.Tell(o => o.OnUpgradeCompleted(u));
        SoundList.PlaySoundUpgradeComplete();
    }

    // ---- settings and progress document

    private void LoadUpgradesConfig(Json jnAppSettings)
    {
        eqUpgradableCostScl = UtilExt.JsonArrToFloatArr(jnAppSettings, "UpgradableCostScaleEqBasedOnBal", false);
        UpdateUpgradablePurchaseCostScl();
        upgradables.Clear();
        byKey.Clear();
        foreach (var entry in jnAppSettings["Upgradables"].Items)
        {
            // The first entry of a key wins; without this check byKey.Add would throw on the
            // second.
            if (byKey.ContainsKey(entry["Key"].AsText))
            {
                Log.Error($"Upgradable '{entry["Key"].AsText}' is in the settings twice");
                continue;
            }
            var u = new Upgradable(entry, this);
            upgradables.Add(u);
            byKey.Add(u.key, u);
        }
    }

    public void Keep(Ledger l)
    {
        var tracks = l["Upgradables"];
        // State is filed under the track's key, so reordering the settings is harmless while
        // changing a key cuts a track off from its saved state.
        foreach (var u in upgradables) u.Keep(tracks[u.key]);
        l.Keep("AdsTogglePurchased", ref bAdsTogglePurchased);
    }

    void PlayerProgressService.Observer.OnInitialized(Json json)
    {
        m_Initialized = true;
        observers.Tell(static o => o.OnInitialized());
        if (GetCurrentlyUpgradingUpradable() is not null) TimerService.Get()?.RequestServerTime();
    }

    void PlayerProgressService.Observer.OnJsonUpdatedFromDataset(Json json) => observers.Tell(static o => o.OnLoadedFromPlayerProgress());

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings)
    {
        // Rebuilding makes new Upgradable objects in their starting state, so once progress is in,
        // Keep has to carry the old state over.
        if (m_Initialized) PlayerProgressService.KeepOver(Keep, () => LoadUpgradesConfig(jnSettings));
        else LoadUpgradesConfig(jnSettings);
    }

    // ---- clocks and reminders

    void TimerService.Observer.OnServerTimeFetched(DateTime? serverTime)
    {
        if (serverTime is not { } t) return;
        // Only running tracks without a trusted start take one: started at 100 with the game clock
        // now at 160, the start becomes t minus 60 seconds.
        foreach (var u in upgradables) u.OnServerTimeFetched(t);
    }

    void NotificationsService.Observer.OnScheduleNotifications()
    {
        foreach (var u in upgradables)
            if (u.IsUpgrading())
                NotificationsService.Get()?.ScheduleNotification("Upgraded",
                    Loc(LocHas("notificationTitle_04") ? "notificationTitle_04" : "notificationTitle_01"),
                    Util.FormatUI(Loc("notification_Upgaded"), Loc(u.name), LocNum(u.GetLevel() + 1)),
                    u.GetUpgadeTimeSecsLeft(), null);
    }

    protected override void FocusChanged(bool focus)
    {
        if (focus) UpdateUpgradablePurchaseCostScl();
    }
}
