namespace DuridaRuvir;

/// <summary>
/// What the player saw on the button of a pack. It is on the disk before the store hears of it, and holds however late the payment comes.
/// </summary>
internal sealed class IAPPromise
{
    /// <summary>Taken with the special offer of this band: the pack whose contents come. Empty without one.</summary>
    public string Band = "", GrantedPack = "";
    public int PercentExtraHC, InstantPercent;
    /// <summary>More goods, as "HC=800_SC1=1000".</summary>
    public string Commodities = "";
    public string Referer = "";
    /// <summary>
    /// No answer yet. After a no it still stands until the next click, as the no may be older than another try that is being paid.
    /// </summary>
    public bool Waits = true;

    public void Keep(Ledger l)
    {
        l.Keep("Band", ref Band);
        l.Keep("GrantedPack", ref GrantedPack);
        l.Keep("PercentExtraHC", ref PercentExtraHC);
        l.Keep("InstantPercent", ref InstantPercent);
        l.Keep("Commodities", ref Commodities);
        l.Keep("Referer", ref Referer);
        l.Keep("Waits", ref Waits);
    }
}
