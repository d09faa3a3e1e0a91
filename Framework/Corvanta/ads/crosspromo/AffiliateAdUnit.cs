namespace DuridaRuvir;

/// <summary>One recommendation of another game. There are none.</summary>
public sealed class AffiliateAdUnit
{
    public string id { get; init; } = "";
    public bool TryGetCTAParamVal(string key, int valIndx, out string val)
    {
        val = "";
        return false;
    }
}
