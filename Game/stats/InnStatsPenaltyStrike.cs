namespace DuridaRuvir;

/// <summary>A run as the striker.</summary>
public sealed class InnStatsPenaltyStrike() : InnStatsHS("Goals", "Kicks")
{
    public int Goals => points;
    public int Kicks => attempts;
}
