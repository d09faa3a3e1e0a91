namespace DuridaRuvir;

/// <summary>One tournament of a shoot-out mode.</summary>
public sealed partial class TournamentStats
{
    public MatchStats? currMatchStats;
    public bool IsLocked() => true;
}
