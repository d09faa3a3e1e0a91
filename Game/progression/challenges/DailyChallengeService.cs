namespace DuridaRuvir;

/// <summary>
/// The challenges of the day in every mode. All change at the same hour: as soon as the player is not in a match, each day he sits down
/// there are new ones. What was earned goes on waiting. They go with the progress, so whoever changes the computer goes on with them.
/// </summary>
public sealed partial class DailyChallengeService : Service<DailyChallengeService, DailyChallengeService.Observer>,
    PlayerProgressService.Observer, NotificationsService.Observer, AppSettingsService.Observer
{
    public interface Observer
    {
        void OnActiveChallengesRefreshed() { }
    }

    /// <summary>On the player's clock, which all his computers share.</summary>
    public const string KeyEnd = "DailyChallenges.End";
    /// <summary>Where earlier games kept the end, as a date.</summary>
    private const string PrefEndTime = "4";
    private const int DaySecs = 24 * 60 * 60;

    private readonly Dictionary<GameMode, GMDailyChallenges> gmDailyChsMap = [];
    private bool bEnabled = true;
    /// <summary>
    /// On this computer's own clock, which no copy of the progress changes; null where none were drawn yet. Put forward while the game
    /// runs, the machine's date does not bring it nearer. A new start believes the machine.
    /// </summary>
    private double? end;
    /// <summary>Whoever gets new ones shortly before the hour keeps them for a while.</summary>
    private double lastReInitTtfsl, minTtfslForReInit;

    private static DateTime Date => Time.UtcNow.ToLocalTime();
    private static double Now => TimerService.Get()?.m_TotalTimeSinceFirstLaunch ?? 0;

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

    private bool IsOver => !(Now < end);

    /// <summary>Until the next challenges.</summary>
    public int GetSecsLeft() => IsOver ? 0 : (int)(end!.Value - Now);

    /// <summary>
    /// The hour of this computer's day, but never less than half a day after the last end: by a clock that is slow, the hour at which the
    /// last ones ended is still to come.
    /// </summary>
    private double NextEnd()
    {
        var date = Date;
        double next = Now + (date.Date.AddHours(AppSettingsService.GetIntVal("DailyChallengeService.EndTimeHr", 16, false)) - date)
            .TotalSeconds;
        while (next <= Now || next < end + DaySecs / 2) next += DaySecs;
        return next;
    }

    /// <summary>Never in a match.</summary>
    protected override void Update()
    {
        if (m_Initialized && Globals.gameMode == GameMode.None && IsOver) CheckChellengeEnd();
    }

    private void CheckChellengeEnd()
    {
        if (end is not null && Now - lastReInitTtfsl < minTtfslForReInit) return;
        foreach (var mode in gmDailyChsMap.Values)
        {
            mode.ReInitChallenges();
            mode.ReInitCurrChallenges();
        }
        (end, lastReInitTtfsl) = (NextEnd(), Now);
        PlayerProgressService.SaveNow();
        TimerService.Get()?.ExecuteOnNextUpdate(() => observers.Tell(static o => o.OnActiveChallengesRefreshed()));
    }

    public void Clear()
    {
        foreach (var mode in gmDailyChsMap.Values) mode.Clear();
        end = null;
    }

    public void Deinitialize() => m_Initialized = false;

    // ---- progress, settings, reminders

    void PlayerProgressService.Observer.Keep(Ledger l)
    {
        if (!bEnabled) return;
        double ahead = TimerService.Get()?.SecsAhead ?? 0;
        bool today = true;
        if (l.Reads) today = TakeEnd(l.Node, ahead);
        else l.Put(KeyEnd, end is { } at ? (long)Math.Round(at + ahead) : 0);
        foreach (var mode in gmDailyChsMap.Values) mode.Keep(l, today);
    }

    /// <returns>False if the document is of another day, and those that were drawn here are still on.</returns>
    private bool TakeEnd(Json document, double ahead)
    {
        double? theirs = document.Has(KeyEnd) ? document[KeyEnd].AsInt - ahead
            : gmDailyChsMap.Values.Any(mode => mode.HasCounts(document)) ? end ?? OldEnd() ?? NextEnd()
            : null;
        if (!(Now < theirs) && !IsOver) return false;
        // The clock was a year ahead when they were drawn.
        end = theirs > Now + DaySecs * 3 / 2 ? NextEnd() : theirs;
        return true;
    }

    private static double? OldEnd() =>
        Util.TryParseDateTime(Prefs.GetText(PrefEndTime), out var date) ? Now + (date - Date).TotalSeconds : null;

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
