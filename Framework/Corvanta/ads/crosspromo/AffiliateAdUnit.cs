namespace DuridaRuvir;

/// <summary>One card of a feed.</summary>
public sealed class AffiliateAdUnit
{
    public string id { get; init; } = "";
    public string name { get; init; } = "";
    public string description { get; init; } = "";
    public string cta { get; init; } = "";
    public string imageURL { get; init; } = "";
    public string coverURL { get; init; } = "";
    /// <summary>A web address, "app:..." for a place in the game, or nothing.</summary>
    public string link { get; init; } = "";
    public bool mustShowCover { get; init; }
    public bool interstitialOnly { get; init; }

    public string GetCoverURL() => coverURL.Length > 0 ? coverURL : imageURL;
    public string GetFeedFullName() => "";
    public bool IsForIAP() => cta.Contains("IAP:") || cta.Contains("app:IAPShop");
    /// <summary>True when the card is not limited by this key, or lists the value.</summary>
    public bool FilterKeyVal(string key, string value) => true;
    public void OnImpression(string placementName) { }
    public void OnClick(string placementName, bool bCount) { }

    public bool TryGetCTAParamVal(string key, int valIndx, out string val)
    {
        val = "";
        return false;
    }
}
