namespace DuridaRuvir;

/// <summary>
/// One card of a feed. How often it may be seen is in <c>AffiliateAdUnit.Counts.cs</c>, by whom in <c>AffiliateAdUnit.Filters.cs</c>.
/// </summary>
public sealed partial class AffiliateAdUnit : MessageResponseReceiver
{
    private const int LongestName = 53, LongestDescription = 103;

    public string id { get; init; } = "";
    public string name { get; init => field = Util.TruncateWithEllipsis(value.Trim(), LongestName); } = "";
    /// <summary>May hold "[ff0000]" and "[-]", between which it is red.</summary>
    public string description { get; init => field = Util.TruncateWithEllipsis(value.Trim(), LongestDescription); } = "";
    public string cta { get; init => field = value.Trim(); } = "";
    public string imageURL { get; init; } = "";
    public string coverURL { get; init; } = "";
    /// <summary>A web address, "app:..." for a place in the game, or nothing.</summary>
    public string link { get; init; } = "";
    public string placement { get; init; } = "";
    public bool mustShowCover { get; init; }
    public bool interstitialOnly { get; init; }
    public string commodities { get; init; } = "";
    public AffiliateFeed? feed { get; init; }

    public string GetCoverURL() => coverURL.Length > 0 ? coverURL : imageURL;
    public string GetFeedFullName() => feed?.GetFullName() ?? "";
    /// <summary>Its click leads to the shop, which newcomers find empty.</summary>
    private bool IsForShop => link == "app:IAPShop";
    public bool IsForIAP() => cta.Contains("IAP:") || cta.Contains("app:IAPShop");

    public void OnClick(string placementName, bool bCount)
    {
        if (feed?.GetFeedSet() is not { } set)
        {
            OpenURL();
            return;
        }
        feed.OnClick(this, placementName, bCount);
        if (!set.EmailOptionOnClick()) OpenURL();
        else DialogService.Get().ShowMessge(Loc("Ad clicked"), Loc("msgAdClicked"), MessageBoxType.YesNoCancel, placementName, this);
    }

    public void OpenURL()
    {
        if (link.Contains("app:")) UtilExt.OpenInternalAppUrl(link, this);
        else OpenInBrowser(link);
    }

    /// <summary>A card comes from outside: it may open a page, and nothing else.</summary>
    internal static void OpenInBrowser(string link)
    {
        if (link.Length == 0) return;
        if (Uri.TryCreate(link, UriKind.Absolute, out var at) && at.Scheme is "http" or "https") UtilExt.OpenURL(link);
        else UtilExt.GA_LogException("The link of a card is no web address: " + link);
    }

    void MessageResponseReceiver.OnMessageResponse(MessageResponse mr, object? userObj)
    {
        if (mr == MessageResponse.No) OpenInBrowser(link);
        if (mr != MessageResponse.Yes) return;
        UtilExt.GA_LogEvent("AffiliateAdClickEmail", GetFeedFullName(), userObj as string, evCode: "AfCE");
        UtilExt.LaunchEmail("", "Buy: " + name, Util.FormatUI("{0}\n\n{1}\n\n{2}\n\n{3}", name, cta,
            description.Replace(AffiliateFeed.lblClrTag, "").Replace(AffiliateFeed.lblClrEndTag, ""), link));
    }
}
