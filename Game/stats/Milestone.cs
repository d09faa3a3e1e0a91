namespace DuridaRuvir;

/// <summary>A score of the run worth reaching.</summary>
public sealed class Milestone
{
    /// <summary>The score at which it is reached.</summary>
    public int runs;
    public eMilestoneType type;
    /// <summary>Coins or diamonds paid; the rank for a score of the weekly list; 0 otherwise.</summary>
    public int amount;
    /// <summary>The score line that it was made from; null for coins and diamonds.</summary>
    public string? friendData;

    public Milestone() { }
    public Milestone(Milestone m) => (runs, type, amount, friendData) = (m.runs, m.type, m.amount, m.friendData);
}
