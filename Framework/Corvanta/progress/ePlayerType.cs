namespace DuridaRuvir;

/// <summary>How much the player spends, as far as the counters tell.</summary>
public enum ePlayerType
{
    Unknown = 0,
    PotentialNonSpender = 1,
    PotentialSpender = 2,
    SpenderMinnow = 3,
    SpenderDolphin = 4,
    SpenderWhale = 5,
    SpenderSuperWhale = 6,
}
