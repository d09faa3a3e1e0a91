/*
 * Holds one GMLeaderboard for each game mode and ties them to the settings, the saved progress and
 * the observers. Settings and progress arrive through the observer methods; both lead to
 * CheckLeaderboardReset, which starts the boards anew when the settings carry a higher version.
 * Public calls find their board through BoardOf, and an unknown mode gives a neutral result
 * instead of an exception. The two static flags mark a running request and are shared with the
 * sending and fetching of scores. A mode must be added with AddGameModeLeaderboard before its
 * scores can be kept or read back.
 */
using System.Runtime.CompilerServices;

namespace DuridaRuvir;

/// <summary>
/// The leaderboards, by game mode. Without a server nothing is sent and no list comes back;
/// the player's own best scores are kept and wait.
/// </summary>
public sealed partial class LeaderboardsService
    : Service<LeaderboardsService, LeaderboardsService.Observer>, PlayerProgressService.Observer, AppSettingsService.Observer
{
    /// <summary>A list is one of comma-separated score lines.</summary>
    public interface Observer
    {
        /// <summary>
        /// Each method has an empty body, so an observer writes only those it needs. The mode is
        /// that of the board: who asks for HighScore is told of VuvodidOzavudUrovo.
        /// </summary>
        void OnFetchTopScoresGlobalSucceded(GameMode gm, IReadOnlyList<string> scores) { }
        void OnFetchTopScoresGlobalFailed(GameMode gm) { }
        void OnFetchTopScoresSocialSucceded(GameMode gm, IReadOnlyList<string> scores) { }
        void OnFetchTopScoresSocialFailed(GameMode gm) { }
        void OnFetchTopScoresSocialWeeklySucceded(GameMode gm, IReadOnlyList<string> scores) { }
        void OnFetchTopScoresSocialWeeklyFailed(GameMode gm) { }
        void OnFetchTopScoresPrivateLBSucceded(GameMode gm, IReadOnlyList<string> scores) { }
        void OnFetchTopScoresPrivateLBFailed(GameMode gm) { }
        void OnFetchTopScoresPrivateLBWeeklySucceded(GameMode gm, IReadOnlyList<string> scores) { }
        void OnFetchTopScoresPrivateLBWeeklyFailed(GameMode gm) { }
        void OnSubmitTopScoreSucceeded(GameMode gm) { }
        void OnSubmitTopScoreFailed(GameMode gm) { }
        void OnFetchCurrWeekTopScoresSucceded(GameMode gm, IReadOnlyList<string> scores) { }
        void OnFetchCurrWeekTopScoresFailed(GameMode gm) { }
        void OnFetchPrevWeekTopScoresSucceded(GameMode gm, IReadOnlyList<string> scores) { }
        void OnFetchPrevWeekTopScoresFailed(GameMode gm) { }
        void OnFetchCountryTopScoresSucceded(GameMode gm, IReadOnlyList<string> scores) { }
        void OnFetchCountryTopScoresFailed(GameMode gm) { }
        void OnSubmitWeeklyScoreSucceeded(GameMode gm) { }
        void OnSubmitWeeklyScoreFailed(GameMode gm) { }
        void OnSubmitCountryScoreSucceeded(GameMode gm) { }
        void OnSubmitCountryScoreFailed(GameMode gm) { }
        void OnWeeklyLeaderboardMedalEarned(GameMode gm, int rank) { }
    }

    /// <summary>
    /// Start overwrites bEnabled from the settings, while bSetupDefaultLB has to be set before
    /// Start to have an effect. SendNext and ClearSubmittedScoresFromServer look at bEnabled; Fetch
    /// does not.
    /// </summary>
    public static bool bEnabled = true, bSetupDefaultLB = true;
    public static string gameID = "";
    /// <summary>A request is on its way. Others of the game wait for it, and it for them.</summary>
    public static bool bSubmittingInProcess, bFetchingScoresInProcess;

    private readonly Dictionary<GameMode, GMLeaderboard> gmLBMap = [];
    /// <summary>Goes up with each that has signed out: answers to what he asked are nobody's.</summary>
    private int playersGone;
    /// <summary>
    /// The version that the player's submitted scores belong to; -1 as long as none is known.
    /// </summary>
    private int leaderboardVersion = -1;
    private bool showHistoricalStandingsBtn = true;

    protected override bool Start()
    {
        bEnabled = AppSettingsService.GetBoolVal("LeaderboardsService.Enabled", true, false);
        if (bSetupDefaultLB) AddGameModeLeaderboard(GameMode.None, false);
        return true;
    }

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings)
    {
        // Reads from the settings that are just arriving, passed as jnSettings.
        string Setting(string key, string otherwise) =>
            AppSettingsService.GetStringVal("LeaderboardsService." + key, otherwise, false, jnSettings);
        int Number(string key, int otherwise) => AppSettingsService.GetIntVal("LeaderboardsService." + key, otherwise, false, jnSettings);
        static string[] Names(string projection) => projection.Split(',', StringSplitOptions.TrimEntries);
        // Left empty, this turns the weekly lists off for all modes.
        currWeekTableName = Setting("CurrWeekTableName", "");
        tpScGlobalProjection = Names(Setting("TpScGlobalProjection", Attributes));
        tpScSocialProjection = Names(Setting("TpScSocialProjection", Attributes));
        maxRecordsToFetchGlobal = Number("GlobalListMax", 50);
        maxRecordsToFetchSocial = Number("SocialListMax", 50);
        nWeeklyLBProcessingMins = Number("WeeklyLBProcessingMins", 60);
        showHistoricalStandingsBtn = AppSettingsService.GetBoolVal("LeaderboardsService.ShowHistoricalStandingsBtn", true, false,
            jnSettings);
    }

    /// <summary>
    /// The version is looked up without jnSettings, so the check waits for the frame after the
    /// update.
    /// </summary>
    void AppSettingsService.Observer.OnAppSettingsUpdatedNextFrame() => CheckLeaderboardReset();

    public static bool IsFetchingOrSubmittingInProgress() =>
        bSubmittingInProcess || bFetchingScoresInProcess || PlayerProgressService.bNotAuthorized;
    public bool IsEnabled() => bEnabled;
    public bool ShowHistoricalStandingsBtn => showHistoricalStandingsBtn;

    public void AddGameModeLeaderboard(GameMode gm, bool bHasWeeklyLB)
    {
        // Gives versionNow and weekNow their texts before the first score can be offered. The
        // board gets functions instead of the texts, so it sees a later week or version without
        // being told. Adding a mode a second time replaces its board and what that held.
        UpdateWeeklyLBState();
        gmLBMap[gm] = new GMLeaderboard(gm, bHasWeeklyLB, () => versionNow, () => weekNow);
    }

    /// <summary>The newcomer's first run belongs to the first mode.</summary>
    private GMLeaderboard? BoardOf(GameMode gm, [CallerMemberName] string caller = "")
    {
        // HighScore has no board of its own here: its scores and lists are those of
        // VuvodidOzavudUrovo.
        if (gmLBMap.TryGetValue(gm == GameMode.HighScore ? GameMode.VuvodidOzavudUrovo : gm, out var board)) return board;
        // None is passed over in silence, since its board exists only if bSetupDefaultLB was set.
        if (gm != GameMode.None) Log.Error($"{caller} unknown game mode: {(int)gm}");
        return null;
    }

    private static void LogRequest(string name, GameMode gm, string action, string label, string evCode, string fullName = "",
        long value = 0) =>
        UtilExt.GA_LogEvent($"{name}_{(int)gm}", action, label, value, fullName: fullName, evCode: evCode);

    // ---- the player's own scores

    /// <summary>The larger of what was sent and what waits to be sent.</summary>
    public int GetHighScore(GameMode gm) => BoardOf(gm)?.GetHighScore() ?? 0;
    public int GetHighScoreHeadStart(GameMode gm) => BoardOf(gm)?.GetHighScoreHeadStart() ?? 0;
    public int GetWeeklyHighScore(GameMode gm) => BoardOf(gm)?.GetWeeklyHighScore() ?? 0;
    public int GetWeeklyHighScoreHeadStart(GameMode gm) => BoardOf(gm)?.GetWeeklyHighScoreHeadStart() ?? 0;
    public bool IsScorePendingSubmit(GameMode gm) => BoardOf(gm)?.IsScorePendingSubmit() ?? false;

    public void ClearSubmittedScores()
    {
        // Only the record of what was sent goes; scores that still wait stay, and GetHighScore
        // falls back to them.
        foreach (var b in gmLBMap.Values) b.ClearSubmittedScores();
    }

    /// <summary>For the next player: nothing of the last one waits, and his friends are gone.</summary>
    public void Clear()
    {
        // Send remembers this number with each request. If it has changed when the answer comes,
        // the answer is dropped, so the last player's score cannot be marked as sent for the next
        // one.
        playersGone++;
        foreach (var b in gmLBMap.Values) b.Clear();
    }

    // ---- with the progress

    void PlayerProgressService.Observer.Keep(Ledger l)
    {
        // Nothing is written while the version is still unknown.
        if (l.Reads || leaderboardVersion != -1) l.Keep("LeaderboardVersion", ref leaderboardVersion, otherwise: -1);
        // Comes before the boards are read: their Keep may offer a country score, and the version
        // they count by has to be the one just read.
        if (l.Reads) NameTimes();
        // Each board has a node named after its enum member, so renaming a member would cut the
        // mode off from its saved scores.
        foreach (var (_, board) in gmLBMap) board.Keep(l[board.GameModeName]);
    }

    void PlayerProgressService.Observer.OnJsonUpdatedFromDataset(Json json)
    {
        // The boards have just been given saved scores, perhaps from an earlier week.
        // SetupWeeklyLB, called from here, sets a weekly score sent before the current week began
        // back to 0.
        UpdateWeeklyLBState();
        CheckLeaderboardReset();
    }

    void PlayerProgressService.Observer.OnInitialized(Json json)
    {
        // The reset goes first, so that the scores are sent by the new version.
        CheckLeaderboardReset();
        SubmitCachedHighScore(false);
    }

    /// <summary>It counts as over only when all have heard of it.</summary>
    void PlayerProgressService.Observer.OnSyncSuccessful() => SubmitSoon();
    /// <summary>
    /// A sync that failed is over as well, so waiting scores get their turn after it too.
    /// </summary>
    void PlayerProgressService.Observer.OnSyncFailed() => SubmitSoon();
    private void SubmitSoon() => TimerService.Get()?.ExecuteOnNextUpdate(() => SubmitCachedHighScore(false));
    /// <summary>The progress service passes it on before it saves.</summary>
    public void OnFocus(bool focus) => SubmitCachedHighScore(false);

    /// <summary>The makers of the game begin all lists anew by a higher version in the settings.</summary>
    private void CheckLeaderboardReset()
    {
        int version = AppSettingsService.GetIntVal("LeaderboardsService.LeaderBoardVersion", -1, false);
        // Before the progress is there, the kept version may not have been read, and a reset could
        // hit a player who already had it. Kept 4 and setting 5 begins a reset; 5 and 5, or a
        // lower setting, does nothing. Without a setting the version is -1, which is never higher.
        if (!PlayerProgressService.IsInitialized() || leaderboardVersion >= version) return;
        // Logged before the assignment below, because the text names the old version as well as
        // the new.
        UtilExt.GA_LogEvent("LeaderboardVersionIncreased", Util.ToString(version),
            Util.Format("lbVersionIncrease: {0} to {1}, clearing-submitted-scores", leaderboardVersion, version),
            fullName: "LeaderboardVersionIncreased_" + Util.ToString(version), evCode: "LbVI");
        // Set before the rest, since NameTimes builds both texts from it. A second check then
        // finds the versions equal and stops.
        leaderboardVersion = version;
        NameTimes();
        foreach (var board in gmLBMap.Values) board.OnLeaderboardReset();
    }
}
