namespace DuridaRuvir;

/// <summary>One document of cards.</summary>
public sealed class AffiliateFeed
{
    public string GetFullName() => "";
}
