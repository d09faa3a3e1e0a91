/*
 * Builds the mines from the settings and lets each dig once per update after the player's progress
 * has been loaded. New settings replace the mine objects, with their contents carried across by
 * the same Keep method that loads and saves them. Server time and notification events are passed
 * on to every mine. The enabled switch governs unlocking and reminders, while digging goes on
 * without it.
 */
namespace DuridaRuvir;

/// <summary>The currency mines: builds them from the settings, lets them dig and keeps them in the progress document.</summary>
public sealed partial class CollectorService : Service<CollectorService, CollectorService.Observer>, PlayerProgressService.Observer,
    NotificationsService.Observer, AppSettingsService.Observer, TimerService.Observer
{
    public interface Observer
    {
        void OnInitialized() { }
    }

    private const string PrefEnabled = "CollectorService.Enabled";

    /// <summary>
    /// Emptied and refilled when settings arrive, so a mine taken from it earlier is then no longer
    /// the one that digs or is saved.
    /// </summary>
    private readonly List<Collector> collectors = [];
    private int minSecsForFillNotification = 300;
    public bool bAppSettingsEnabled = true;

    /// <summary>
    /// Initialization is completed in OnInitialized, when the progress document is there.
    /// </summary>
    protected override bool Start() => false;

    /// <summary>
    /// Before initialization the answer comes from the preference stored by an earlier evaluation,
    /// or is true when there is none.
    /// </summary>
    public static bool IsEnabled_cached() =>
        m_Initialized && m_Instance is { } s ? s.bAppSettingsEnabled : Prefs.GetInt(PrefEnabled, 1) != 0;

    public bool IsEnabled() => bAppSettingsEnabled;
    /// <summary>Null when the settings know no mine of that name.</summary>
    public Collector? GetCollector(string name) => collectors.Find(c => c.name == name);
    public IReadOnlyList<Collector> Collectors => collectors;
    /// <summary>A mine opens with the player's goals and saves.</summary>
    public bool IsUnlocked(Collector mine) => bAppSettingsEnabled && Util.GetTotalStat1() >= mine.unlocksAt;

    /// <summary>
    /// Resets what the mines hold but keeps the mines themselves, since those come from the
    /// settings.
    /// </summary>
    public void Clear()
    {
        foreach (var c in collectors) c.Clear();
    }

    /// <summary>A kick is not disturbed; the mines catch up after it.</summary>
    protected override void Update()
    {
        if (!m_Initialized || HUDFPS.IsInPerformanceCriticalSection()) return;
        for (int i = 0; i < collectors.Count; i++) collectors[i].Update();
    }

    // ---- settings and progress document

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings)
    {
        // Once progress is loaded, a plain rebuild would leave empty mines, so Keep carries their
        // state over to the new objects. Before that there is nothing to carry.
        if (m_Initialized) PlayerProgressService.KeepOver(Keep, () => BuildMines(jnSettings));
        else BuildMines(jnSettings);
    }

    private void BuildMines(Json jnSettings)
    {
        // The first entry of a name wins and later ones are logged and skipped, because lookup and
        // saved state both go by name.
        collectors.Clear();
        foreach (var entry in jnSettings["CollectorService"]["Collectors"].Items)
            if (GetCollector(entry["Name"].AsText) is null) collectors.Add(new Collector(entry));
            else Log.Error($"Mine '{entry["Name"].AsText}' is in the settings twice");
    }

    void AppSettingsService.Observer.OnAppSettingsUpdatedNextFrame() => EvaluateSettings();

    private void EvaluateSettings()
    {
        minSecsForFillNotification = AppSettingsService.GetIntVal("CollectorService.MinSecsForFillNotification", 300, false);
        bAppSettingsEnabled = AppSettingsService.GetBoolVal("CollectorService.Enabled", true, false);
        // Stored for IsEnabled_cached, which needs an answer on the next launch before the
        // settings are evaluated.
        Prefs.SetInt(PrefEnabled, bAppSettingsEnabled ? 1 : 0);
    }

    void PlayerProgressService.Observer.OnInitialized(Json json)
    {
        // The flag and the settings come before the observers are told, so an observer that asks
        // IsEnabled_cached gets the current value.
        m_Initialized = true;
        EvaluateSettings();
        observers.Tell(static o => o.OnInitialized());
    }

    public void Keep(Ledger l)
    {
        l = l["Collectors"];
        // Each mine has its own section under its name. Renaming one in the settings makes it look
        // for its state under the new name.
        foreach (var c in collectors) c.Keep(l[c.name]);
    }

    // ---- clocks and reminders

    void TimerService.Observer.OnServerTimeFetched(DateTime? serverTime)
    {
        // Without a time the mines stay on the game clock.
        if (serverTime is not { } t) return;
        foreach (var c in collectors) c.OnServerTimeFetched(t);
    }

    void NotificationsService.Observer.OnScheduleNotifications()
    {
        if (!m_Initialized || !bAppSettingsEnabled) return;
        // Each mine decides by its own time to fill: at the default of 300, one that is full in
        // 299 seconds gets no reminder and one at 300 does.
        foreach (var c in collectors) c.ScheduleNotification(minSecsForFillNotification);
    }
}
