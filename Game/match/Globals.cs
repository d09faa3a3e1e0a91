namespace DuridaRuvir;

/// <summary>What the match needs at hand from anywhere: the mode being played and the objects of the game scene.</summary>
public sealed partial class Globals : Component
{
    public static GameMode gameMode;
    public static SubGameMode subGameMode;
    public static GameModeControllerBase? currGMController;
    public static Match? match;

    public static bool IsHighScoreMode(GameMode gm) => gm is GameMode.VuvodidOzavudUrovo or GameMode.PenaltyStrikeRelax or GameMode.PenaltySaveTurbo or GameMode.PenaltySaveRelax or GameMode.HighScore;
    public static bool IsShootoutMode(GameMode gm) => gm is GameMode.PenaltyShootoutTurbo or GameMode.PenaltyShootoutRelax;
    public static bool IsTurbo(GameMode gm) => gm is GameMode.VuvodidOzavudUrovo or GameMode.PenaltySaveTurbo or GameMode.PenaltyShootoutTurbo;

    public static bool IsPlayerStriking(GameMode gm) => gm switch
    {
        GameMode.None or GameMode.VuvodidOzavudUrovo or GameMode.PenaltyStrikeRelax or GameMode.HighScore => true,
        GameMode.PenaltyShootoutTurbo or GameMode.PenaltyShootoutRelax => currGMController?.IsPlayerStriking() ?? true,
        _ => false,
    };
}
