/*
 * Switches between game modes and remembers the one played last. SetGameMode leaves the old mode,
 * then finds or builds the controller of the new one, turns on the camera rig of the player's side
 * and resumes the saved match. Controllers stay in a dictionary after their mode ends and are used
 * again until they are destroyed. The last played mode is separate state, kept in static fields
 * and in Prefs. SetGameMode does not touch it: callers save it themselves.
 */
namespace DuridaRuvir;

// Which mode is played, which was played last, and the one controller of each.
public sealed partial class Globals
{
    public static GameMode gameMode;
    public static SubGameMode subGameMode;
    public static GameMode gameModeLast;
    public static SubGameMode subGameModeLast;
    /// <summary>
    /// Filled when a controller is first built and emptied by OnGameControllerDestroy. A controller
    /// in here may be resting; currGMController is the one in play.
    /// </summary>
    public static readonly Dictionary<GameMode, GameModeControllerBase> dicGMContollers = [];
    public static GameModeControllerBase? currGMController;

    /// <summary>The one way into and out of play. The same mode again changes nothing, not even the sub-mode.</summary>
    public static void SetGameMode(GameMode mode, SubGameMode sgm)
    {
        if (mode == gameMode) return;
        // Runs before the fields change, so it reports the mode being left. The two Exit calls
        // below rely on the same order: whatever asks for the mode during them still gets the old
        // one.
        AnalyticsService.Get()?.OnGameModeChange((int)gameMode);
        if (gameMode != GameMode.None) match?.Exit();
        currGMController?.Exit();
        (gameMode, subGameMode) = (mode, sgm);
        var row = Modes.Of(mode);
        // A mode played before gets its old controller back. If none can be built, the field
        // becomes null and the steps below go on without one.
        if (row is not null) currGMController = GetGameController(mode) ?? CreateGameModeController(row);
        // Both rigs go off first, so a change from striking to keeping cannot leave two on, and
        // leaving play leaves none.
        gmhStriking.Node.SetActive(false);
        gmhKeeping.Node.SetActive(false);
        if (row is null)
        {
            // Only the reference goes. The controller stays in the dictionary for the next time
            // its mode is played.
            currGMController = null;
            if (mode != GameMode.None) Log.Error("SetGameMode unknown game mode: " + mode);
            return;
        }
        if (row.Side == Side.Strikes) gmhStriking.Node.SetActive(true);
        if (row.Side == Side.Keeps) gmhKeeping.Node.SetActive(true);
        // The match is resumed before the controller, which gets the sub-mode and builds on it.
        InPlay.Match.ResumeSavedMatch();
        currGMController?.ResumeSaved(sgm);
    }

    /// <summary>
    /// Returns null when the template cannot be instantiated or carries no controller. Nothing is
    /// registered then, so the next SetGameMode to this mode tries again.
    /// </summary>
    private static GameModeControllerBase? CreateGameModeController(Mode mode)
    {
        if (Resources.Instantiate(Modes.TemplateOf(mode.Id), transUIRootHUD)?.Get<GameModeControllerBase>() is not { } made) return null;
        // Its field takes the player's taps wherever they fall, but not those on the pause button.
        pnlMain.Node.SiblingIndex = int.MaxValue;
        return dicGMContollers[mode.Id] = made;
    }

    /// <summary>The controller of a mode that was played since the start.</summary>
    public static GameModeControllerBase? GetGameController(GameMode mode) =>
        Modes.Of(mode) is { } row ? dicGMContollers.GetValueOrDefault(row.Id) : null;

    /// <summary>
    /// A resting controller may be destroyed while another plays, so the current one is cleared
    /// only if it is this very object.
    /// </summary>
    public static void OnGameControllerDestroy(GameModeControllerBase controller)
    {
        dicGMContollers.Remove(controller.GetGameMode());
        if (ReferenceEquals(currGMController, controller)) currGMController = null;
    }

    public static bool IsHighScoreMode() => IsHighScoreMode(gameMode);
    public static bool IsHighScoreMode(GameMode gm) => Modes.Of(gm) is { IsRun: true };
    /// <summary>
    /// Not the opposite of IsHighScoreMode: a mode without a row, such as None, gives false for
    /// both.
    /// </summary>
    public static bool IsShootoutMode(GameMode gm) => Modes.Of(gm) is { IsRun: false };
    public static bool IsTurbo(GameMode gm) => Modes.Of(gm) is { IsTurbo: true };
    public static bool IsPlayerStriking() => IsPlayerStriking(gameMode);
    /// <summary>Without a mode, the player strikes.</summary>
    public static bool IsPlayerStriking(GameMode gm) => Modes.Of(gm)?.IsPlayerStriking ?? true;

    public static new GameMode GetGameMode() => gameMode;
    public static SubGameMode GetSubGameMode() => subGameMode;
    public static new GameMode GetLastPlayedGameMode() => gameModeLast;
    public static SubGameMode GetLastPlayedSubGameMode() => subGameModeLast;

    // ---- the last played mode survives restarts

    private const string LastMode = "LastGameMode", LastSubMode = "LastSubGameMode";

    public static void ReadLastPlayedGameMode()
    {
        // Modes are stored as their enum numbers. Renumbering GameMode or SubGameMode would turn a
        // saved mode into another one.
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
        // The keys are removed along with the fields, or the next ReadLastPlayedGameMode would
        // bring the old mode back.
        Prefs.Delete(LastMode);
        Prefs.Delete(LastSubMode);
    }

    /// <summary>The match in progress of the shoot-out played last.</summary>
    public static MatchStats? GetLastPlayedLOMatchStats()
    {
        // With no last mode on record, the mode in play is asked instead.
        var mode = gameModeLast == GameMode.None ? gameMode : gameModeLast;
        // Compares enum numbers, so it depends on the shoot-out sub-modes lying together between
        // these two. Outside that range, or when any step of the lookup finds nothing, the result
        // is null.
        return subGameModeLast is >= SubGameMode.PenaltyShootout03 and <= SubGameMode.PenaltyShootout11
            ? StatsService.Get()?.GetGMMatchesStats(mode)?.GetTournamentStats(subGameModeLast)?.currMatchStats : null;
    }

    /// <summary>
    /// This and the three methods below add to running totals of the match: 20 and then 30 raise
    /// its total by 50. Without a shoot-out match the amount is dropped.
    /// </summary>
    public static void LastPlayedLOMatchStatsOnAdView(int adScore) { if (GetLastPlayedLOMatchStats() is { } m) m.adScore += adScore; }
    public static void LastPlayedLOMatchStatsOnIAP(float price) { if (GetLastPlayedLOMatchStats() is { } m) m.iapSpend += price; }
    public static void LastPlayedLOMatchStatsOnHCDebitted(int amount) { if (GetLastPlayedLOMatchStats() is { } m) m.hcDebitted += amount; }
    public static void LastPlayedLOMatchStatsOnHCCreditted(int amount)
    {
        if (GetLastPlayedLOMatchStats() is { } m) m.hcCreditted += amount;
    }
}
