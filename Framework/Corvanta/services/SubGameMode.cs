namespace DuridaRuvir;

/// <summary>Lengths of a shoot-out in kicks a side; each has a tournament of its own.</summary>
public enum SubGameMode
{
    None = 0,
    PenaltyShootout03 = 1,
    PenaltyShootout05 = 2,
    PenaltyShootout07 = 3,
    PenaltyShootout09 = 4,
    PenaltyShootout11 = 5,
}
