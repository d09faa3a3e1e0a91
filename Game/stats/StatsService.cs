/*
 * Routes every settled kick, the settings and the saved progress to one statistics object per game
 * mode. KickResult and the Get methods find the object through GetGMStats, which uses a mode's
 * position in Modes.All as index into the array. Keep takes each object through its own child
 * node, while settings go to all of them alike. Totals over the modes are summed anew on each
 * call.
 */
namespace DuridaRuvir;

/// <summary>
/// The game's statistics: one object per mode.
/// It gets the result of every kick once and keeps everything in the node "Stats" of the progress document.
/// </summary>
public sealed partial class StatsService : StatsServiceBase, PlayerProgressService.Observer, AppSettingsService.Observer
{
    public const string keyStrStats = "Stats";

    /// <summary>
    /// Same order and length as Modes.All, since GetGMStats looks up a row there and uses it here.
    /// </summary>
    private readonly GMStatsBase[] all = [.. Modes.All.Select(static m => m.Statistics(m))];

    public static new void Initialize() => Initialize<StatsService>();
    public static new StatsService? Get() => (StatsService?)m_Instance;

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings) => UpdateFromAppSettings(jnSettings);

    public void UpdateFromAppSettings(Json settings)
    {
        foreach (var s in all) s.UpdateFromAppSettings(settings);
    }

    void PlayerProgressService.Observer.Keep(Ledger l)
    {
        l = l[keyStrStats];
        // The mode's key names its node in the saved document, so a changed key no longer finds
        // what was kept under the old one.
        foreach (var s in all) s.Keep(l[s.GetAppSettingsKey()]);
        l.Keep("MiscVideosViewed", ref miscVideosViewed);
        l.Keep("MiscInterstitialsViewed", ref miscInterstitialsViewed);
    }

    // ---- kicks

    /// <summary>The single entry of a settled kick.</summary>
    public void KickResult(in SettledKick kick)
    {
        // A replay shows a kick that has been settled before; leaving here keeps it from being
        // counted or saved again.
        if (Globals.match is { bIsReplaying: true }) return;
        switch (GetGMStats(Globals.gameMode))
        {
            case GMStatsPenaltyStrSavBase run: run.KickResult(kick); break;
            case GMMatchesStatsBase match: match.KickResult(kick); break;
            // GetGMStats reports other unknown modes itself but returns null silently for None, so
            // a kick in None is reported here.
            case null when Globals.gameMode == GameMode.None: Log.Error("Unknown GameMode: " + GameMode.None); break;
        }
        PlayerProgressService.SaveNow();
    }

    /// <summary>A kick that was lost before the player left counts first, or the next match would begin with it.</summary>
    public void QuitMatch()
    {
        Globals.currGMController?.CheatPreventCheck();
        // Null, and so without effect, where the current mode has no tournaments. A match left
        // midway is settled too: with 5 kicks a side, 5 kicks taken make 50 percent, enough to
        // count as lost.
        GetCurrMatchStats()?.OnLOMatchCompleted();
    }

    public void OnLowEngagement(GameMode gmLastPlayed)
    {
        if (Modes.Of(gmLastPlayed) is null) Log.Error("Unknown GameMode: " + gmLastPlayed);
    }

    // ---- who has which statistics

    public GMStatsBase? GetGMStats(GameMode gm)
    {
        // Modes.Of gives null for a mode without a row, IndexOf then gives -1, and the caller gets
        // null. None is an expected question and is not logged.
        int row = Array.IndexOf(Modes.All, Modes.Of(gm));
        if (row < 0 && gm != GameMode.None) Log.Error("Unknown GameMode: " + gm);
        return row < 0 ? null : all[row];
    }

    public GMStatsBase? GetCurrGMStats() => GetGMStats(Globals.gameMode);
    /// <summary>
    /// Null also when the mode exists but its statistics are of another kind; the medal counts
    /// below turn that into 0.
    /// </summary>
    public GMHSStatsBase? GetGMHSStats(GameMode gm) => GetGMStats(gm) as GMHSStatsBase;
    public GMHSStatsBase? GetCurrGMHSStats() => GetGMHSStats(Globals.gameMode);
    public GMMatchesStatsBase? GetGMMatchesStats(GameMode gm) => GetGMStats(gm) as GMMatchesStatsBase;
    public GMMatchesStatsBase? GetCurrGMMatchesStats() => GetGMMatchesStats(Globals.gameMode);
    public MatchStats? GetMatchStats(GameMode gm, SubGameMode sgm) => GetGMMatchesStats(gm)?.GetTournamentStats(sgm)?.currMatchStats;
    public MatchStats? GetCurrMatchStats() => GetMatchStats(Globals.gameMode, Globals.subGameMode);

    // ---- totals

    public int GetTotalGoals() => Total(static s => s.GetTotalGoals());
    public int GetTotalGoals(GoalRegion gr) => Total(s => s.GetTotalGoals(gr));
    public int GetTotalSaves() => Total(static s => s.GetTotalSaves());
    public int GetTotalKicks() => Total(static s => s.GetTotalKicks());
    public int GetTotalKeeps() => Total(static s => s.GetTotalKeeps());

    private int Total(Func<GMStatsBase, int> of)
    {
        int sum = 0;
        foreach (var s in all) sum += of(s);
        return sum;
    }

    public int GetTotalWeeklyGoldMedals(GameMode gm) => GetGMHSStats(gm)?.GetTotalWeeklyGoldMedals() ?? 0;
    public int GetTotalWeeklySilverMedals(GameMode gm) => GetGMHSStats(gm)?.GetTotalWeeklySilverMedals() ?? 0;
    public int GetTotalWeeklyBronzeMedals(GameMode gm) => GetGMHSStats(gm)?.GetTotalWeeklyBronzeMedals() ?? 0;
    public void ClearTopScore(GameMode gm) => GetGMHSStats(gm)?.ClearTopScore();

    /// <summary>No shot of the computer is known to fail.</summary>
    public static bool IsAIKnownShotFail(string key) => false;
    public static float GetSkillRatioScalePower(float ratio) => 1;

    // ---- which side of the ball

    public bool IsPlayerBatting() => IsPlayerBattingInGameMode(Globals.gameMode);
    public bool IsPlayerBattingInGameMode(GameMode gm) => Globals.IsPlayerStriking(gm);
}
