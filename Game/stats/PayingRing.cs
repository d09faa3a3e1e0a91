namespace DuridaRuvir;

/// <summary>
/// One ring of each kick may hold a cell that pays, and it is remembered whether there was one or not: otherwise one would leave and come
/// back until a cell pays.
/// </summary>
public sealed class PayingRing
{
    private int kick;

    /// <summary>A ring is laid after so many kicks. True for the first one of its kick.</summary>
    public bool Take(int kicksBefore)
    {
        bool first = kick <= kicksBefore;
        kick = kicksBefore + 1;
        return first;
    }

    public void Keep(Ledger l) => l.Keep("RewardedKick", ref kick);
}
