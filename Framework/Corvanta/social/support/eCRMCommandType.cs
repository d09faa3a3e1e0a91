namespace DuridaRuvir;

/// <summary>What the support can do in a player's game. The names are stored in the records.</summary>
public enum eCRMCommandType
{
    Message = 0,
    SetPlayerPrefs = 1,
    SetPlayerProgress = 2,
    AddPlayerPrefs = 3,
    AddPlayerProgress = 4,
    SaveProgressToS3 = 5,
}
