namespace DuridaRuvir;

/// <summary>A run as the keeper.</summary>
public sealed class InnStatsPenaltySave() : InnStatsHS("Saves", "Keeps")
{
    public int Saves => points;
    public int Keeps => attempts;
}
