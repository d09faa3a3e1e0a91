namespace DuridaRuvir;

/// <summary>
/// The challenges of the day in every mode. All change at the same hour: as soon as the player is not in a match, each day he sits down
/// there are new ones. What was earned goes on waiting.
/// </summary>
public sealed partial class DailyChallengeService : Service<DailyChallengeService, DailyChallengeService.Observer>,
    PlayerProgressService.Observer, NotificationsService.Observer, AppSettingsService.Observer
{
    public interface Observer
    {
        void OnActiveChallengesRefreshed() { }
    }

    private const string PrefEndTime = "4";

    private readonly Dictionary<GameMode, GMDailyChallenges> gmDailyChsMap = [];
    private bool bEnabled = true, bRead;
    /// <summary>In the player's own time; long ago where none is known.</summary>
    private DateTime endTime;
    /// <summary>
    /// Between two changes lie some hours of the game's own clock: put forward while the game runs, the machine's brings no new
    /// challenges. A new start believes the machine.
    /// </summary>
    private double lastReInitTtfsl, minTtfslForReInit;

    private static DateTime Now => Time.UtcNow.ToLocalTime();
    private static double Ttfsl => TimerService.Get()?.m_TotalTimeSinceFirstLaunch ?? 0;

    /// <summary>Ready with the progress.</summary>
    protected override bool Start()
    {
        bEnabled = AppSettingsService.GetBoolVal("DailyChallengeService.Enabled", true, false);
        return false;
    }

    public void AddGameModeChallenges(GameMode gm)
    {
        if (Modes.Of(gm) is { } mode) gmDailyChsMap[gm] = new GMDailyChallenges(mode);
    }

    public bool IsEnabled() => bEnabled;

    // ---- what a mode has

    private GMDailyChallenges? GetGMDailyChs(GameMode gm, string operation)
    {
        if (gmDailyChsMap.TryGetValue(gm, out var found)) return found;
        Log.Error($"{operation} unknown game mode: {gm}");
        return null;
    }

    public IReadOnlyList<DailyChallenge> GetActiveChallenges(GameMode gm) =>
        GetGMDailyChs(gm, nameof(GetActiveChallenges))?.GetActiveChallenges() ?? [];

    public bool AllActiveChallengesCompleted(GameMode gm, out float percent)
    {
        percent = 0;
        return GetGMDailyChs(gm, nameof(AllActiveChallengesCompleted))?.AllActiveChallengesCompleted(out percent) == true;
    }

    /// <summary>Coins of completed challenges that wait for the player.</summary>
    public int GetCoinsPendingCollection(GameMode gm) =>
        GetGMDailyChs(gm, nameof(GetCoinsPendingCollection))?.GetCoinsPendingCollection() ?? 0;

    public void CollectPendingCoins(GameMode gm) => GetGMDailyChs(gm, nameof(CollectPendingCoins))?.CollectPendingCoins();

    public bool IsCloseToChallengeScoreTarget(GameMode gm, int score) =>
        GetGMDailyChs(gm, nameof(IsCloseToChallengeScoreTarget))?.IsCloseToChallengeScoreTarget(score) == true;

    /// <summary>Once the statistics have it.</summary>
    public static void KickResult(in SettledKick kick) => Get()?.GetGMDailyChs(Modes.Playing, nameof(KickResult))?.KickResult(kick);

    // ---- when they change

    /// <summary>Until the next challenges.</summary>
    public int GetSecsLeft() => (int)Math.Max(0, (endTime - Now).TotalSeconds);

    private static DateTime NextEnd(DateTime now)
    {
        var end = now.Date.AddHours(AppSettingsService.GetIntVal("DailyChallengeService.EndTimeHr", 16, false));
        return end > now ? end : end.AddDays(1);
    }

    /// <summary>Never in a match.</summary>
    protected override void Update()
    {
        if (m_Initialized && Globals.gameMode == GameMode.None && Now >= endTime) CheckChellengeEnd();
    }

    private void CheckChellengeEnd()
    {
        bool bFirstTimeSetup = endTime == default;
        if (!bFirstTimeSetup && Ttfsl - lastReInitTtfsl < minTtfslForReInit) return;
        foreach (var mode in gmDailyChsMap.Values)
        {
            mode.ReInitChallenges();
            mode.ReInitCurrChallenges();
        }
        (endTime, lastReInitTtfsl) = (NextEnd(Now), Ttfsl);
        // The new ones are kept only when the old counts are gone from the disk: killed in between, they are drawn once more. The other
        // way round one would be done before it was begun, and never paid.
        PlayerProgressService.SaveNow();
        PlayerProgressService.OnceSaved(SaveList);
        TimerService.Get()?.ExecuteOnNextUpdate(() => observers.Tell(static o => o.OnActiveChallengesRefreshed()));
    }

    private void SaveList()
    {
        foreach (var mode in gmDailyChsMap.Values) mode.SaveCurrentChallenges();
        Prefs.SetText(PrefEndTime, endTime.ToString("MM/dd/yyyy HH:mm:ss", CultureInfo.InvariantCulture));
        Prefs.FlushLater();
    }

    private void ReadList()
    {
        foreach (var mode in gmDailyChsMap.Values) mode.ReadCurrentChallenges();
        Util.TryParseDateTime(Prefs.GetText(PrefEndTime), out endTime);
        // The clock was a year ahead when they were drawn.
        if (endTime > NextEnd(Now)) endTime = NextEnd(Now);
    }

    public void Clear()
    {
        foreach (var mode in gmDailyChsMap.Values) mode.Clear();
        Prefs.Delete(PrefEndTime);
        endTime = default;
    }

    public void Deinitialize() => m_Initialized = false;

    // ---- progress, settings, reminders

    void PlayerProgressService.Observer.Keep(Ledger l)
    {
        if (!bEnabled) return;
        if (!bRead) ReadList();
        bRead = true;
        foreach (var mode in gmDailyChsMap.Values) mode.Keep(l);
    }

    void PlayerProgressService.Observer.OnInitialized(Json json) => m_Initialized = bEnabled;

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings) => minTtfslForReInit =
        (int)(AppSettingsService.GetFloatVal("DailyChallengeService.MinTtfslForReInitHrs", 10, false, jnSettings) * 60 * 60);

    void NotificationsService.Observer.OnScheduleNotifications()
    {
        if (m_Initialized && AppSettingsService.GetBoolVal("DailyChallengeService.NotificationEnabled", true, false))
            NotificationsService.Get()?.ScheduleNotification("dcNotifiMsg", Loc("notificationTitle_01"),
                Loc("dcNotifiMsg"), GetSecsLeft(), null);
    }
}
