/*
 * Two separate ledgers. The first books play time to game modes: OnGameModeChange adds what has
 * passed since a stored mark, and LogTimeSpentEvents reports large amounts and stores what
 * remains. The second times loads: a start method restarts a static timer, and its counterpart
 * ends it through Send. When the focus goes, the mode time is booked and PauseLoadTimers stops the
 * clocks.
 */
namespace DuridaRuvir;

// Time spent in each game mode, and how long loading takes.
public sealed partial class AnalyticsService
{
    /// <summary>
    /// Total play time over all sessions at the last booking. Being stored, it lets the next launch
    /// go on counting from there.
    /// </summary>
    private const string KeyTimeAtLastChange = "lastGameModeTUTAS";
    private readonly Dictionary<int, int> mapGMTimeSpent = [];

    private static string KeyOf(int gm) => GlobalsBase.GetGameModeName(gm) + "_TimeSpent";

    private void ReadTimeSpent()
    {
        mapGMTimeSpent.Clear();
        foreach (int gm in GlobalsBase.gameModeVals)
            if (Prefs.GetInt(KeyOf(gm)) is not 0 and var secs) mapGMTimeSpent[gm] = secs;
    }

    /// <summary>Books the play time since the last change to the mode being left; 0 is the menus.</summary>
    public void OnGameModeChange(int prevGM)
    {
        int total = (int)TimerService.GetTotalUpdateTimeAllSessions();
        // With the mark at 1000 and a total of 1090, the mode gains 90 seconds. A second call at
        // the same total adds 0. The sum itself is only in memory until LogTimeSpentEvents stores
        // it.
        mapGMTimeSpent[prevGM] = mapGMTimeSpent.GetValueOrDefault(prevGM) + total - Prefs.GetInt(KeyTimeAtLastChange);
        Prefs.SetInt(KeyTimeAtLastChange, total);
    }

    public void LogTimeSpentEvents()
    {
        foreach (int gm in GlobalsBase.gameModeVals)
        {
            if (!mapGMTimeSpent.TryGetValue(gm, out int secs)) continue;
            // At a limit of 60, a sum of 60 is kept and 61 is sent. Small sums are not lost: they
            // are stored below and grow until they pass the limit, also over several launches.
            if (secs > minSecsToLogTimeSpent)
            {
                UtilExt.GA_LogEvent("TimeSpent", GlobalsBase.GetGameModeName(gm), "", secs);
                mapGMTimeSpent[gm] = 0;
            }
            Prefs.SetInt(KeyOf(gm), mapGMTimeSpent[gm]);
        }
    }

    public void AddToGameModeTimeSpentAndLogEvents(int gm)
    {
        // Booked first, so that the stretch still running is part of what is logged.
        OnGameModeChange(gm);
        LogTimeSpentEvents();
    }

    // ---- load times

    private const int LeastMilliseconds = 500;
    private static readonly LoadTimer swGameLoading = new(), swActionPhaseLoading = new(), swLBSocial = new(), swLBGlobal = new(),
        swLBCurrWeek = new(),
        swLBPrevWeek = new(), swLBCountry = new();

    public static void AppStarted() => swGameLoading.Restart();
    // The frame that shows the menu belongs to the load.
    public static void MenuLoaded() =>
        TimerService.m_Instance.ExecuteOnNextUpdate(static () =>
        Send(swGameLoading, "Loading", bFirstLaunch ? "FirstLaunch" : "NormalLaunch", "", 0));
    public static void PlayPressed() => swActionPhaseLoading.Restart();
    public static void ActionPhaseLoaded() =>
        TimerService.m_Instance.ExecuteOnNextUpdate(static () => Send(swActionPhaseLoading, "LoadingAP", "", ""));
    public static void FetchSocialLeaderboardStarted() => swLBSocial.Restart();
    public static void FetchSocialLeaderboardCompleted(bool bFetchSuccessful) =>
        Send(swLBSocial, "Loading", "LBSocial", Util.ToString(bFetchSuccessful));
    public static void FetchGlobalLeaderboardStarted() => swLBGlobal.Restart();
    public static void FetchGlobalLeaderboardCompleted(bool bFetchSuccessful) =>
        Send(swLBGlobal, "Loading", "LBGlobal", Util.ToString(bFetchSuccessful));
    public static void FetchCurrWeekLeaderboardStarted() => swLBCurrWeek.Restart();
    public static void FetchCurrWeekLeaderboardCompleted(bool bFetchSuccessful) =>
        Send(swLBCurrWeek, "Loading", "LBCurrWeek", Util.ToString(bFetchSuccessful));
    public static void FetchPrevWeekLeaderboardStarted() => swLBPrevWeek.Restart();
    public static void FetchPrevWeekLeaderboardCompleted(bool bFetchSuccessful) =>
        Send(swLBPrevWeek, "Loading", "LBPrevWeek", Util.ToString(bFetchSuccessful));
    public static void FetchCountryLeaderboardStarted() => swLBCountry.Restart();
    public static void FetchCountryLeaderboardCompleted(bool bFetchSuccessful) =>
        Send(swLBCountry, "Loading", "LBCountry", Util.ToString(bFetchSuccessful));

    /// <summary>
    /// Sends nothing for a timer that does not run, so a completion without a start, or a second
    /// one, is ignored. By default 499 ms is dropped and 500 ms is sent; the game's own load passes
    /// 0 and is sent however short.
    /// </summary>
    private static void Send(LoadTimer timer, string category, string name, string label, int leastMilliseconds = LeastMilliseconds)
    {
        if (!timer.Runs) return;
        // Milliseconds counts finished stretches only, so the timer has to stop before it is read.
        timer.Stop();
        if (timer.Milliseconds >= leastMilliseconds) UtilExt.GA_LogTiming(category, timer.Milliseconds, name, label);
        // Without this, Continue would set the finished timer running again when the focus
        // returns.
        timer.Forget();
    }

    /// <summary>The time away belongs to no load.</summary>
    private static void PauseLoadTimers(bool pause)
    {
        foreach (var timer in (ReadOnlySpan<LoadTimer>)[swGameLoading, swActionPhaseLoading, swLBSocial, swLBGlobal])
            if (pause) timer.Stop();
            else timer.Continue();
    }

    /// <summary>
    /// A stopwatch that can be interrupted. Started at 10 s, stopped at 12, continued at 20 and
    /// stopped at 21, it has a sum of 3 and reports 3000 ms.
    /// </summary>
    private sealed class LoadTimer
    {
        private double start, sum;
        /// <summary>
        /// Tells a paused timer, which Continue may wake, from one never started or already
        /// reported.
        /// </summary>
        private bool used;

        public bool Runs { get; private set; }
        public long Milliseconds => (long)(sum * 1000);

        public void Restart() => (start, sum, used, Runs) = (Time.RealTime, 0, true, true);
        public void Continue() { if (used && !Runs) (start, Runs) = (Time.RealTime, true); }
        public void Stop() { if (Runs) (sum, Runs) = (sum + Time.RealTime - start, false); }
        public void Forget() => used = false;
    }
}
