/*
 * Brings one feed from its address to cards that can be drawn, and counts their views and clicks.
 * Init must come first, since it builds the address, the names and the two sums; LoadRSS then
 * takes the text from the game, the preferences or the web and passes it to ProcessRSSXML.
 * Failures come back through a timer that downloads again. Once the status is success, PickAdUnit
 * draws cards, and GetCTR gives the set the weight of this feed. Stop and Clear end its life by
 * setting feedSet to null, which late callbacks check.
 */
namespace DuridaRuvir;

/// <summary>
/// One document of cards. It comes with the game, from the preferences or from the web, and is read beside the frames; how stands in
/// <c>AffiliateFeed.Reading.cs</c>.
/// </summary>
public sealed partial class AffiliateFeed : TimerService.TimerCallback
{
    public enum eFeedLoadStatus { none, downloading, downloadFailed, parsing, parsingFailed, success }

    /// <summary>It lies in the preferences, which every save writes whole.</summary>
    public const int LargestDocument = 256 << 10;
    /// <summary>Between these a label is red.</summary>
    public const string lblClrTag = "[ff0000]", lblClrEndTag = "[-]";
    /// <summary>
    /// The same text starts, recognises and cancels the timer.
    /// </summary>
    private const string RetryDownload = "RetryDownload";

    private string rssURL = "", category = "", subcategory = "", subcategory2 = "", rssURLInsert2 = "";
    private string[] filterExpressions = [];
    /// <summary>None once the feed has left: whatever still comes for it is too late.</summary>
    private AffiliateFeedSet? feedSet;
    private List<AffiliateAdUnit> adUnits = [];
    private nDaySum ndsImp = null!, ndsClicks = null!;
    private eFeedLoadStatus feedStatus;
    /// <summary>
    /// Counts failed downloads and failed parses alike, and sets the next waiting time.
    /// </summary>
    private int nDownloadFails;

    public bool AllUnitsHadMaxImpressions { get; private set; }
    /// <summary>It has its cards, or it failed once: then the others go on without it.</summary>
    public bool HasAnswered { get; private set; }
    public bool Loaded() => feedStatus == eFeedLoadStatus.success;
    public AffiliateFeedSet? GetFeedSet() => feedSet;
    /// <summary>
    /// Must be unique within a set, whose Init throws on a second one: the sums and the kept
    /// document are stored under names made from it.
    /// </summary>
    public string GetName() => category + "." + subcategory + "." + subcategory2;
    /// <summary>
    /// Empty once feedSet is null, so whatever needs a key from it has to run before that.
    /// </summary>
    public string GetFullName() => feedSet is null ? "" : feedSet.GetName() + "." + GetName();
    public int GetImpressions() => ndsImp.GetSum();
    public int GetClicks() => ndsClicks.GetSum();

    /// <summary>False when it does not serve the country.</summary>
    public bool Init(Json node, string country, AffiliateFeedSet set)
    {
        var countries = node["Country"].AsText;
        // "__" serves every country; otherwise the code must stand in the list exactly, as in
        // "US,CA", without spaces.
        if (countries != "__" && !countries.Split(',').Contains(country)) return false;
        feedSet = set;
        var mapped = set.GetMappedCountry();
        rssURLInsert2 = AffiliateFeedSet.ProcessRssURLInsert(node["rssURLInsert2"], mapped);
        // Filled in two passes: the inserts go in first, and the result is again a pattern, whose
        // {0} takes the country on the next line. An insert may therefore hold a {0} of its own.
        var address = Util.Format(node["rssURL"].AsText, set.GetRssURLInsert0(), set.GetRssURLInsert1(), rssURLInsert2);
        rssURL = Util.Format(address, mapped.Length > 0 ? mapped : "US").Replace("ios", "android");
        (category, subcategory, subcategory2) =
            (node["Category"].AsText, node["SubCategory"].AsText, node["SubCategory2"].AsText);
        filterExpressions = [.. set.GetFilterExpressions()];
        // The sums are made last because their keys come from GetFullName, which needs the set and
        // the three categories.
        int days = AppSettingsService.GetIntVal("AffiliateService.SumOverNDays", 7, false);
        (ndsImp, ndsClicks) = (new(days, "ndsImp." + GetFullName()), new(days, "ndsClicks." + GetFullName()));
        return true;
    }

    // ---- getting the document

    private string GetCacheXMLKey() => GetFullName() + ".xml";
    private string GetCacheXMLTimeStampKey() => GetCacheXMLKey() + ".timestamp";
    /// <summary>What comes with the game is always the newest.</summary>
    private bool IsBuiltIn => WebRequest.IsAsset(rssURL);

    public void LoadRSS()
    {
        if (IsBuiltIn) DownloadRSSXML();
        else if (!WebRequest.IsSafe(rssURL))
        {
            // No timer is started here, since the address would be no better the next time.
            // HasAnswered keeps the other feeds from waiting.
            UtilExt.GA_LogException("A feed must come by https: " + rssURL);
            (feedStatus, HasAnswered) = (eFeedLoadStatus.downloadFailed, true);
        }
        else if (GetCachedXML() is { Length: > 0 } kept) ProcessRSSXML(kept, false);
        else DownloadRSSXML();
    }

    /// <summary>Nothing when it is too old.</summary>
    private string GetCachedXML()
    {
        // A missing or unreadable stamp leaves 0, which makes the text far too old.
        long.TryParse(Prefs.GetText(GetCacheXMLTimeStampKey(), "0"), CultureInfo.InvariantCulture, out long ticks);
        // A stamp in the future ages as well: after the clock was set back by 30 hours, a limit of
        // 24 rejects the text.
        double hours = Math.Abs((Time.UtcNow.Ticks - ticks) / (double)TimeSpan.TicksPerHour);
        return hours > feedSet!.GetCacheExpiryHrs() ? "" : Prefs.GetText(GetCacheXMLKey());
    }

    private void CacheXML(string text)
    {
        Prefs.SetText(GetCacheXMLKey(), text);
        Prefs.SetText(GetCacheXMLTimeStampKey(), Util.ToString(Time.UtcNow.Ticks));
    }

    private void ClearCachedXML()
    {
        Prefs.Delete(GetCacheXMLKey());
        Prefs.Delete(GetCacheXMLTimeStampKey());
    }

    private void DownloadRSSXML()
    {
        if (!IsBuiltIn && !UtilExt.IsNetworkReachable())
        {
            // Being offline is not counted as a failure, so this short wait does not grow.
            HasAnswered = true;
            TimerService.Get()?.StartRealTimer(Rng.Range(8, 15), this, RetryDownload);
            return;
        }
        feedStatus = eFeedLoadStatus.downloading;
        AffiliateService.DownloadRSS(rssURL, OnRssUrlDownloadSuccess, OnRssUrlDownloadFail);
    }

    void TimerService.TimerCallback.TimerEnded(string userString, object? userObj)
    {
        if (userString == RetryDownload && feedSet is not null) DownloadRSSXML();
    }

    private void OnRssUrlDownloadSuccess(string text)
    {
        // The download may end after Stop, when there is no set left to read for. A built-in
        // document is not kept, as it can be loaded again at any time.
        if (feedSet is not null) ProcessRSSXML(text, !IsBuiltIn);
    }

    private void OnRssUrlDownloadFail(string error)
    {
        if (feedSet is null) return;
        UtilExt.GA_LogEvent("AffiliateFeedLoadFail", GetName(), error, evCode: "AfFF");
        TryLater(eFeedLoadStatus.downloadFailed);
    }

    /// <summary>After one minute, two, four ...</summary>
    private void TryLater(eFeedLoadStatus status)
    {
        (feedStatus, HasAnswered) = (status, true);
        // The first wait is 60 * 2^0 seconds plus up to about 10 more; the random part spreads out
        // feeds that failed together.
        TimerService.Get()?.StartRealTimer(Rng.Range(0, 10) + 60 * MathF.Pow(2, nDownloadFails++), this, RetryDownload);
    }

    // ---- drawing a card

    private static readonly List<AffiliateAdUnit> candidates = new(32);

    public AffiliateAdUnit? PickAdUnit(string placementId)
    {
        if (!Loaded()) return null;
        // The list is shared by all feeds to spare an allocation, so it holds nothing of use after
        // the call.
        candidates.Clear();
        int capped = 0;
        foreach (var unit in adUnits)
            if (unit.ImpressionLimitReached()) capped++;
            else if (unit.placement == placementId && unit.IsForPlayer()) candidates.Add(unit);
        if (candidates.Count > 0) return candidates[Rng.Range(0, candidates.Count)];
        // Capped cards count whatever their placement, while one that merely does not suit this
        // player keeps the feed in play. A feed without cards gets here with 0 == 0 and is marked
        // too.
        if (capped == adUnits.Count) AllUnitsHadMaxImpressions = true;
        return null;
    }

    /// <summary>
    /// The 1 avoids a division by zero before the first view: 3 clicks in 99 views give 300 / 100 =
    /// 3.
    /// </summary>
    public float GetCTR() => AllUnitsHadMaxImpressions ? 0
        : AffiliateService.Between(100f * GetClicks() / (GetImpressions() + 1), AffiliateService.FeedCTRMin, AffiliateService.FeedCTRMax);

    public void OnImpression(AffiliateAdUnit unit, string placementName)
    {
        if (feedSet is null) return;
        ndsClicks.AddSample(0);
        ndsImp.AddSample(1);
        feedSet.OnImpression();
    }

    public void OnClick(AffiliateAdUnit unit, string placementName, bool bCount)
    {
        if (feedSet is null || !bCount) return;
        // Has to precede the call on the set, which works out the shares anew from these clicks.
        ndsClicks.AddSample(1);
        feedSet.OnClick();
    }

    public void ClearNImp24Hr() => adUnits.ForEach(static u => u.ClearNImp24Hr());
    public void ClearNImp7Day() => adUnits.ForEach(static u => u.ClearNImp7Day());
    public void ClearNImp30Day() => adUnits.ForEach(static u => u.ClearNImp30Day());

    // ---- leaving

    public void SaveToPrefs()
    {
        ndsImp.SaveToPrefs();
        ndsClicks.SaveToPrefs();
    }

    public void Stop()
    {
        if (feedSet is null) return;
        // The parsing thread reads feedSet, so it must end before that is set to null below.
        // Saving also comes earlier, and a second call does nothing.
        StopParsing();
        TimerService.Get()?.CancelTimer(this, RetryDownload);
        SaveToPrefs();
        feedSet = null;
    }

    /// <summary>With everything that was counted and kept.</summary>
    public void Clear()
    {
        // After Stop this does nothing, so a feed that is to be forgotten needs Clear in place of
        // Stop.
        if (feedSet is null) return;
        StopParsing();
        foreach (var unit in adUnits)
        {
            unit.ClearNImp30Day();
            unit.ClearNImp7Day();
            unit.ClearNImp24Hr();
            unit.ClearNImp();
        }
        // The key holds the name of the set, so this must come before Stop. The sums are emptied
        // before it too, because Stop saves them.
        ClearCachedXML();
        ndsImp.Clear();
        ndsClicks.Clear();
        Stop();
        adUnits = [];
        (feedStatus, nDownloadFails, AllUnitsHadMaxImpressions, HasAnswered) = (eFeedLoadStatus.none, 0, false, false);
    }
}
