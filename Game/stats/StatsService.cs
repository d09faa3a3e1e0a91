namespace DuridaRuvir;

/// <summary>The game's statistics: one object per mode. It gets the result of every kick once and keeps everything in the node "Stats" of the progress document.</summary>
public sealed partial class StatsService : StatsServiceBase, PlayerProgressService.Observer, AppSettingsService.Observer
{
    public const string keyStrStats = "Stats";

    public static new StatsService? m_Instance;
    public static bool m_Initialized;

    private readonly GMStatsVuvodidOzavudUrovo gmsVuvodidOzavudUrovo = new();
    private readonly GMStatsPenaltyStrikeRelax gmsPenaltyStrikeRelax = new();
    private readonly GMStatsPenaltySaveTurbo gmsPenaltySaveTurbo = new();
    private readonly GMStatsPenaltySaveRelax gmsPenaltySaveRelax = new();
    private readonly GMStatsPenaltyShootoutTurbo gmsPenaltyShootoutTurbo = new();
    private readonly GMStatsPenaltyShootoutRelax gmsPenaltyShootoutRelax = new();
    private readonly GMStatsBase[] all;

    public StatsService()
    {
        m_Instance = this;
        all = [gmsVuvodidOzavudUrovo, gmsPenaltyStrikeRelax, gmsPenaltySaveTurbo, gmsPenaltySaveRelax, gmsPenaltyShootoutTurbo, gmsPenaltyShootoutRelax];
    }

    public static void Initialize()
    {
        if (m_Instance is not null) return;
        var service = Scenes.Persistent.Add("StatsService").Add<StatsService>();
        PlayerProgressService.Get()?.AddObserver(service);
        AppSettingsService.Get()?.AddObserver(service);
        if (AppSettingsService.Get()?.GetJson() is { } settings) service.UpdateFromAppSettings(settings);
        m_Initialized = true;
    }

    public static new StatsService? Get() => m_Instance;

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        m_Instance = null;
        m_Initialized = false;
    }

    void AppSettingsService.Observer.OnAppSettingsUpdating(Json jnSettings) => UpdateFromAppSettings(jnSettings);
    void AppSettingsService.Observer.OnAppSettingsUpdatedNextFrame() { }

    public void UpdateFromAppSettings(Json settings)
    {
        foreach (var s in all) s.UpdateFromAppSettings(settings);
    }

    public void Clear()
    {
        foreach (var s in all) s.Clear();
    }

    // ---- the document

    public void OnJsonUpdatedFromDataset(Json json)
    {
        Clear();
        var stats = json[keyStrStats];
        if (!stats.IsObject) return;
        foreach (var s in all) s.ReadStatsFromJson(stats[s.GetAppSettingsKey()]);
        miscVideosViewed = stats["MiscVideosViewed"].AsInt;
        miscInterstitialsViewed = stats["MiscInterstitialsViewed"].AsInt;
    }

    public void OnJsonWillBeSavedToDataset(Json json)
    {
        if (!json[keyStrStats].IsObject) json[keyStrStats] = Json.NewObject();
        var stats = json[keyStrStats];
        foreach (var s in all) s.WriteStatsToJson(stats, s.GetAppSettingsKey());
        stats["MiscVideosViewed"] = miscVideosViewed;
        stats["MiscInterstitialsViewed"] = miscInterstitialsViewed;
    }

    // ---- kicks

    /// <summary>The single entry of a settled kick.</summary>
    public void KickResult(bool bGoal, GoalRegion gr)
    {
        if (Globals.match is { bIsReplaying: true }) return;
        switch (GetGMStats(Globals.gameMode))
        {
            case GMStatsPenaltyStrSavBase run: run.KickResult(bGoal, gr); break;
            case GMMatchesStatsBase match: match.KickResult(bGoal, gr); break;
            case null when Globals.gameMode == GameMode.None: Log.Error("Unknown GameMode: " + GameMode.None); break;
        }
    }

    public void QuitMatch() => GetCurrMatchStats()?.OnLOMatchCompleted();

    public void OnLowEngagement(GameMode gmLastPlayed)
    {
        if (!Globals.IsHighScoreMode(gmLastPlayed) && !Globals.IsShootoutMode(gmLastPlayed)) Log.Error("Unknown GameMode: " + gmLastPlayed);
    }

    // ---- who has which statistics

    public GMStatsBase? GetGMStats(GameMode gm)
    {
        switch (gm)
        {
            case GameMode.None: return null;
            case GameMode.HighScore: return gmsVuvodidOzavudUrovo;
            case >= GameMode.VuvodidOzavudUrovo and <= GameMode.PenaltyShootoutRelax: return all[(int)gm - 1];
            default: Log.Error("Unknown GameMode: " + gm); return null;
        }
    }

    public GMStatsBase? GetCurrGMStats() => GetGMStats(Globals.gameMode);
    public GMHSStatsBase? GetGMHSStats(GameMode gm) => GetGMStats(gm) as GMHSStatsBase;
    public GMHSStatsBase? GetCurrGMHSStats() => GetGMHSStats(Globals.gameMode);
    public GMMatchesStatsBase? GetGMMatchesStats(GameMode gm) => GetGMStats(gm) as GMMatchesStatsBase;
    public GMMatchesStatsBase? GetCurrGMMatchesStats() => GetGMMatchesStats(Globals.gameMode);
    public MatchStats? GetMatchStats(GameMode gm, SubGameMode sgm) => GetGMMatchesStats(gm)?.GetTournamentStats(sgm)?.currMatchStats;
    public MatchStats? GetCurrMatchStats() => GetMatchStats(Globals.gameMode, Globals.subGameMode);
    public GMStatsVuvodidOzavudUrovo StatsVuvodidOzavudUrovo => gmsVuvodidOzavudUrovo;
    public GMStatsPenaltyStrikeRelax StatsPenaltyStrikeRelax => gmsPenaltyStrikeRelax;
    public GMStatsPenaltySaveTurbo StatsPenaltySaveTurbo => gmsPenaltySaveTurbo;
    public GMStatsPenaltySaveRelax StatsPenaltySaveRelax => gmsPenaltySaveRelax;

    // ---- totals

    public int GetTotalGoals() => gmsVuvodidOzavudUrovo.GetTotalGoals() + gmsPenaltyStrikeRelax.GetTotalGoals() + gmsPenaltyShootoutTurbo.GetTotalGoals() + gmsPenaltyShootoutRelax.GetTotalGoals();
    public int GetTotalSaves() => gmsPenaltySaveTurbo.GetTotalSaves() + gmsPenaltySaveRelax.GetTotalSaves() + gmsPenaltyShootoutTurbo.GetTotalSaves() + gmsPenaltyShootoutRelax.GetTotalSaves();
    public int GetTotalKicks() => gmsVuvodidOzavudUrovo.GetTotalKicks() + gmsPenaltyStrikeRelax.GetTotalKicks() + gmsPenaltyShootoutTurbo.GetTotalKicks() + gmsPenaltyShootoutRelax.GetTotalKicks();
    public int GetTotalKeeps() => gmsPenaltySaveTurbo.GetTotalKeeps() + gmsPenaltySaveRelax.GetTotalKeeps() + gmsPenaltyShootoutTurbo.GetTotalKeeps() + gmsPenaltyShootoutRelax.GetTotalKeeps();

    public int GetTotalWeeklyGoldMedals(GameMode gm) => MedalsOf(gm)?.GetTotalWeeklyGoldMedals() ?? 0;
    public int GetTotalWeeklySilverMedals(GameMode gm) => MedalsOf(gm)?.GetTotalWeeklySilverMedals() ?? 0;
    public int GetTotalWeeklyBronzeMedals(GameMode gm) => MedalsOf(gm)?.GetTotalWeeklyBronzeMedals() ?? 0;
    private GMHSStatsBase? MedalsOf(GameMode gm) => gm is >= GameMode.VuvodidOzavudUrovo and <= GameMode.PenaltySaveRelax ? GetGMHSStats(gm) : null;
    public void ClearTopScore(GameMode gm) => GetGMHSStats(gm)?.ClearTopScore();

    // ---- which side of the ball

    public bool IsPlayerBatting() => IsPlayerBattingInGameMode(Globals.gameMode);

    public bool IsPlayerBattingInGameMode(GameMode gm)
    {
        if (gm > GameMode.HighScore) Log.Error("Unknown GameMode: " + gm);
        return gm == GameMode.Practice || Globals.IsPlayerStriking(gm);
    }
}
