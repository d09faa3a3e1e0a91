namespace DuridaRuvir;

/// <summary>Feeds that are read in the same way and drawn from together.</summary>
public sealed class AffiliateFeedSet
{
    public string GetName() => "";
}
