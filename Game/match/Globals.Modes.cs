namespace DuridaRuvir;

// Which mode is played, which was played last, and the one controller of each.
public sealed partial class Globals
{
    public static GameMode gameMode;
    public static SubGameMode subGameMode;
    public static GameMode gameModeLast;
    public static SubGameMode subGameModeLast;
    public static readonly Dictionary<GameMode, GameModeControllerBase?> dicGMContollers = [];
    public static GameModeControllerBase? currGMController;

    /// <summary>The one way into and out of play. The same mode again changes nothing, not even the sub-mode.</summary>
    public static void SetGameMode(GameMode mode, SubGameMode sgm)
    {
        if (mode == gameMode) return;
        AnalyticsService.Get()?.OnGameModeChange((int)gameMode);
        if (gameMode is >= GameMode.VuvodidOzavudUrovo and <= GameMode.PenaltyShootoutRelax or GameMode.HighScore) match.Exit();
        else if (gameMode != GameMode.None) Log.Error("SetGameMode unknown prev game mode: " + gameMode);
        if (currGMController.Exists()) currGMController.Exit();
        (gameMode, subGameMode) = (mode, sgm);
        if (mode != GameMode.None)
        {
            if (!dicGMContollers.TryGetValue(mode, out var controller)) dicGMContollers[mode] = controller = CreateGameModeController(mode);
            currGMController = controller;
        }
        gmhStriking.Node.SetActive(false);
        gmhKeeping.Node.SetActive(false);
        switch (mode)
        {
            case GameMode.None:
                currGMController = null;
                return;
            case GameMode.VuvodidOzavudUrovo or GameMode.PenaltyStrikeRelax or GameMode.HighScore:
                gmhStriking.Node.SetActive(true);
                match.ResumeSavedMatch();
                break;
            case GameMode.PenaltySaveTurbo or GameMode.PenaltySaveRelax:
                gmhKeeping.Node.SetActive(true);
                match.ResumeSavedMatch();
                break;
            case GameMode.PenaltyShootoutTurbo or GameMode.PenaltyShootoutRelax:
                match.ResumeSavedMatch();
                break;
            default:
                Log.Error("SetGameMode unknown game mode: " + mode);
                break;
        }
        currGMController.OrNull()?.ResumeSaved(sgm);
    }

    public static GameModeControllerBase? CreateGameModeController(GameMode mode)
    {
        switch (mode)
        {
            case GameMode.VuvodidOzavudUrovo or GameMode.HighScore: return GMContVuvodidOzavudUrovo.Create(transUIRootHUD);
            case GameMode.PenaltyStrikeRelax: return GMContPenaltyStrikeRelax.Create(transUIRootHUD);
            case GameMode.PenaltySaveTurbo: return GMContPenaltySaveTurbo.Create(transUIRootHUD);
            case GameMode.PenaltySaveRelax: return GMContPenaltySaveRelax.Create(transUIRootHUD);
            case GameMode.PenaltyShootoutTurbo: return GMContPenaltyShootoutTurbo.Create(transUIRootHUD);
            case GameMode.PenaltyShootoutRelax: return GMContPenaltyShootoutRelax.Create(transUIRootHUD);
            default:
                UtilExt.GA_LogException("CreateGameModeController Unsupported game mode: " + mode);
                return null;
        }
    }

    public static GameModeControllerBase? GetGameController(GameMode mode)
    {
        switch (mode)
        {
            case GameMode.VuvodidOzavudUrovo or GameMode.HighScore: return GMContVuvodidOzavudUrovo.inst;
            case GameMode.PenaltyStrikeRelax: return GMContPenaltyStrikeRelax.inst;
            case GameMode.PenaltySaveTurbo: return GMContPenaltySaveTurbo.inst;
            case GameMode.PenaltySaveRelax: return GMContPenaltySaveRelax.inst;
            case GameMode.PenaltyShootoutTurbo: return GMContPenaltyShootoutTurbo.inst;
            case GameMode.PenaltyShootoutRelax: return GMContPenaltyShootoutRelax.inst;
            default:
                UtilExt.GA_LogException("Unsupported game mode: " + mode);
                return null;
        }
    }

    public static void OnGameControllerDestroy(GameModeControllerBase controller)
    {
        foreach (var (mode, c) in dicGMContollers.ToArray())
            if (ReferenceEquals(c, controller)) dicGMContollers.Remove(mode);
        if (ReferenceEquals(currGMController, controller)) currGMController = null;
    }

    public static bool IsHighScoreMode() => IsHighScoreMode(gameMode);
    public static bool IsHighScoreMode(GameMode gm) => Modes.Of(gm) is { IsRun: true };
    public static bool IsShootoutMode(GameMode gm) => Modes.Of(gm) is { IsRun: false };
    public static bool IsTurbo(GameMode gm) => Modes.Of(gm) is { IsTurbo: true };
    public static bool IsPlayerStriking() => IsPlayerStriking(gameMode);
    /// <summary>Who plays no mode strikes.</summary>
    public static bool IsPlayerStriking(GameMode gm) => Modes.Of(gm)?.IsPlayerStriking ?? true;

    public static new GameMode GetGameMode() => gameMode;
    public static SubGameMode GetSubGameMode() => subGameMode;
    public static new GameMode GetLastPlayedGameMode() => gameModeLast;
    public static SubGameMode GetLastPlayedSubGameMode() => subGameModeLast;

    // ---- the last played mode survives restarts

    private const string LastMode = "LastGameMode", LastSubMode = "LastSubGameMode";

    public static void ReadLastPlayedGameMode()
    {
        gameModeLast = (GameMode)Prefs.GetInt(LastMode);
        subGameModeLast = (SubGameMode)Prefs.GetInt(LastSubMode);
    }

    public static void SaveLastPlayedGameMode(GameMode gm, SubGameMode sgm)
    {
        (gameModeLast, subGameModeLast) = (gm, sgm);
        Prefs.SetInt(LastMode, (int)gm);
        Prefs.SetInt(LastSubMode, (int)sgm);
    }

    public static void ClearLastPlayedGameMode()
    {
        (gameModeLast, subGameModeLast) = (GameMode.None, SubGameMode.None);
        Prefs.Delete(LastMode);
        Prefs.Delete(LastSubMode);
    }

    /// <summary>The match in progress of the shoot-out played last.</summary>
    public static MatchStats? GetLastPlayedLOMatchStats()
    {
        var mode = gameModeLast == GameMode.None ? gameMode : gameModeLast;
        return subGameModeLast is >= SubGameMode.PenaltyShootout03 and <= SubGameMode.PenaltyShootout11
            ? StatsService.Get()?.GetGMMatchesStats(mode)?.GetTournamentStats(subGameModeLast)?.currMatchStats : null;
    }

    public static void LastPlayedLOMatchStatsOnAdView(int adScore) { if (GetLastPlayedLOMatchStats() is { } m) m.adScore += adScore; }
    public static void LastPlayedLOMatchStatsOnIAP(float price) { if (GetLastPlayedLOMatchStats() is { } m) m.iapSpend += price; }
    public static void LastPlayedLOMatchStatsOnHCDebitted(int amount) { if (GetLastPlayedLOMatchStats() is { } m) m.hcDebitted += amount; }
    public static void LastPlayedLOMatchStatsOnHCCreditted(int amount) { if (GetLastPlayedLOMatchStats() is { } m) m.hcCreditted += amount; }
}
