namespace DuridaRuvir;

/// <summary>What every mode's controller answers to the match, the statistics and the screens.</summary>
public abstract partial class GameModeControllerBase : Component
{
    public bool bGoal;
    /// <summary>Goal probability of the current kick in percent.</summary>
    public int goalProb;

    public abstract GameMode GetGameMode();
    /// <summary>The name of the mode's settings node.</summary>
    public abstract string GetAppSettingsKey();
    public abstract bool IsPlayerStriking();
    /// <summary>Whether a failed kick ends the run at this point.</summary>
    public virtual bool CanShowSaveMe() => false;
    /// <summary>Factor on the price of a continue.</summary>
    public virtual float GetSavemeCostF() => 1;
}
