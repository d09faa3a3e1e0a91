namespace DuridaRuvir;

/// <summary>
/// Feeds that are read in the same way and drawn from together: the more often one is clicked, the more often it is drawn.
/// </summary>
public sealed class AffiliateFeedSet
{
    /// <summary>Where the fields of a shop's items begin and end.</summary>
    public sealed record Markers(string[] A, string[] SkipPostA, string[] B);

    private readonly List<(AffiliateFeed Feed, int UpTo)> feeds = new(4);
    private readonly Dictionary<string, Markers> fseeb = [];
    private string name = "", placement = "", linkAppend = "", imgURLReplace = "", rssURLInsert0 = "", rssURLInsert1 = "",
        mappedCountry = "";
    private string[] filterExpressions = [];
    private bool bEmailOptionOnClick;
    private int cacheExpiryHrs = 24;

    public string GetName() => name;
    public string GetPlacement() => placement;
    public string GetLinkAppend() => linkAppend;
    public string GetImgURLReplace() => imgURLReplace;
    public string GetRssURLInsert0() => rssURLInsert0;
    public string GetRssURLInsert1() => rssURLInsert1;
    public string[] GetFilterExpressions() => filterExpressions;
    public double GetCacheExpiryHrs() => cacheExpiryHrs;
    public bool EmailOptionOnClick() => bEmailOptionOnClick;
    /// <param name="field">"name", "priceStriked", "price_ns", "price" or "imageURL".</param>
    public Markers GetFSEEB(string field) => fseeb[field];
    public string GetMappedCountry() => mappedCountry.Length > 0 ? mappedCountry : AdsService.GetLocCountryCode();

    /// <summary>False when none of its feeds serves the player's country.</summary>
    public bool Init(Json node)
    {
        mappedCountry = ProcessCountryMap(node["CountryMapping"], AdsService.GetLocCountryCode());
        var country = GetMappedCountry();
        rssURLInsert0 = ProcessRssURLInsert(node["rssURLInsert0"], country);
        rssURLInsert1 = ProcessRssURLInsert(node["rssURLInsert1"], country);
        foreach (var field in (string[])["name", "priceStriked", "price_ns", "price", "imageURL"])
            fseeb[field] = new(ReadFSEEB(node, field, "A"), ReadFSEEB(node, field, "SkipPostA"), ReadFSEEB(node, field, "B"));
        if (node["CacheExpiryHrs"].AsInt is not 0 and var hours) cacheExpiryHrs = hours;
        (name, placement, linkAppend) = (node["Name"].AsText, node["Placement"].AsText, node["linkAppend"].AsText);
        (bEmailOptionOnClick, imgURLReplace) = (node["EmailOptionOnClick"].AsBool, node["imgURLReplace"].AsText);
        if (node["FilterOut"].AsText is { Length: > 0 } filter) filterExpressions = filter.Split(',');

        foreach (var one in node["Feeds"].Items)
        {
            var feed = new AffiliateFeed();
            if (!feed.Init(one, country, this)) continue;
            if (feeds.Exists(f => f.Feed.GetName() == feed.GetName()))
                throw new ArgumentException("Two feeds are named " + feed.GetName());
            feeds.Add((feed, 1));
        }
        foreach (var (feed, _) in feeds) feed.LoadRSS();
        UpdateFeedProbsCTR();
        return feeds.Count > 0;
    }

    private static string[] ReadFSEEB(Json set, string field, string part) =>
        [.. set["FSEEBs"][field][part].Items.Select(static text => text.AsText)];

    /// <summary>Of rows like "GB,US" the second half of the first that begins with the code; else nothing.</summary>
    public static string ProcessCountryMap(Json rows, string code)
    {
        foreach (var row in rows.Items)
            if (row.AsText.Split(',') is [var from, var to, ..] && from == code) return to;
        return "";
    }

    /// <summary>The same; "__" stands for every other country.</summary>
    public static string ProcessRssURLInsert(Json rows, string code)
    {
        var others = "";
        foreach (var row in rows.Items)
            if (row.AsText.Split(',') is [var from, var value, ..])
            {
                if (from == code) return value;
                if (from == "__") others = value;
            }
        return others;
    }

    public AffiliateAdUnit? GetAdUnit(string placementId)
    {
        if (feeds.Count == 0) return null;
        int r = Rng.Range(1, 101);
        return AskFrom(feeds.FindIndex(f => r <= f.UpTo), feeds.Count, i => feeds[i].Feed.PickAdUnit(placementId), UpdateFeedProbsCTR);
    }

    /// <summary>When the one that was drawn has nothing that fits, the others are asked in turn.</summary>
    /// <param name="drawn">The last one when the shares, which are rounded down, left it out.</param>
    internal static AffiliateAdUnit? AskFrom(int drawn, int count, Func<int, AffiliateAdUnit?> ask, Action hasNothing)
    {
        if (drawn < 0) drawn = count - 1;
        if (ask(drawn) is { } unit) return unit;
        hasNothing();
        for (int i = 1; i < count; i++)
            if (ask((drawn + i) % count) is { } other) return other;
        return null;
    }

    /// <summary>Clicks in a hundred views, of all feeds that still have something to show.</summary>
    public float GetCTR()
    {
        int seen = 1, clicks = 0, able = 0;
        foreach (var (feed, _) in feeds)
        {
            if (feed.AllUnitsHadMaxImpressions) continue;
            able++;
            seen += feed.GetImpressions();
            clicks += feed.GetClicks();
        }
        return able == 0 ? 0
            : AffiliateService.Between(100f * clicks / seen, AffiliateService.FeedSetCTRMin, AffiliateService.FeedSetCTRMax);
    }

    public void UpdateFeedProbsCTR()
    {
        float sum = feeds.Sum(static f => f.Feed.GetCTR()), upTo = 0;
        for (int i = 0; i < feeds.Count; i++)
        {
            upTo += feeds[i].Feed.GetCTR();
            feeds[i] = (feeds[i].Feed, (int)(upTo * 100 / (sum == 0 ? 1 : sum)));
        }
    }

    /// <summary>Each has its cards, or has shown that the others need not wait for it.</summary>
    public bool AffFeedsLoaded() => feeds.TrueForAll(static f => f.Feed.HasAnswered);

    public void ClearNImp24Hr() => feeds.ForEach(static f => f.Feed.ClearNImp24Hr());
    public void ClearNImp7Day() => feeds.ForEach(static f => f.Feed.ClearNImp7Day());
    public void ClearNImp30Day() => feeds.ForEach(static f => f.Feed.ClearNImp30Day());
    public void SaveToPrefs() => feeds.ForEach(static f => f.Feed.SaveToPrefs());
    /// <summary>Others take their place.</summary>
    public void Stop() => feeds.ForEach(static f => f.Feed.Stop());

    public void Clear()
    {
        feeds.ForEach(static f => f.Feed.Clear());
        feeds.Clear();
    }

    public void OnImpression() => AffiliateService.OnImpression();

    public void OnClick()
    {
        UpdateFeedProbsCTR();
        AffiliateService.UpdateFeedSetProbsCTR();
    }
}
