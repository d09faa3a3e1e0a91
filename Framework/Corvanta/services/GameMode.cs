namespace DuridaRuvir;

/// <summary>The modes of play. The value names also name each mode's settings node, statistics node and menu scene.</summary>
public enum GameMode
{
    None = 0,
    VuvodidOzavudUrovo = 1,
    PenaltyStrikeRelax = 2,
    PenaltySaveTurbo = 3,
    PenaltySaveRelax = 4,
    PenaltyShootoutTurbo = 5,
    PenaltyShootoutRelax = 6,
    Practice = 7,
    /// <summary>Played with the controller, settings and statistics of mode 1.</summary>
    HighScore = 8,
    QuickMatch = 9,
    TournamentInns1 = 10,
    TournamentInns2 = 11,
    TournamentInns3 = 12,
    TournamentInns5 = 13,
    TournamentInns7 = 14,
    TournamentInns9 = 15,
}
