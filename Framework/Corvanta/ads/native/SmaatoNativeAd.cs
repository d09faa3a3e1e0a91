/*
 * Asks the Smaato network for one native card and turns its JSON answer into the card's texts,
 * pictures, link and trackers. WebNativeAd drives it: GetRequestUrl supplies the address, Read
 * takes the parsed answer, and the two tracker lists are handed back when an impression or a click
 * is to be reported.
 */
namespace DuridaRuvir;

/// <summary>A network that also serves who is to stay unknown.</summary>
public sealed class SmaatoNativeAd(NativeAdPlace place) : WebNativeAd(place)
{
    public static int maxSimultaneousPreloads { get; set; } = 1;
    public static string Host { get; set; } = "";
    public static string publisherID { get; set; } = "";
    /// <summary>Tells nobody who the player is, whatever he agreed to.</summary>
    public static bool bForceUsePAOff { get; set; }

    private readonly List<string> clickTrackers = new(2), eventTrackers = new(2);

    public override string GetNetwork() => "Smaato";
    /// <summary>
    /// An empty Host keeps the network off, since the request address is built from it.
    /// </summary>
    public override bool IsLoadingEnabled() => AdsService.bAppSettingsNativeSmaatoEnabled && Host.Length > 0;
    protected override bool LoadsInLowMemory => AdsService.bLowMemReqNativeSM;
    public override bool LoadingOrLoadedLimitReached() => NativeAdManager.inst.IsFull<SmaatoNativeAd>(1, maxSimultaneousPreloads);
    protected override IEnumerable<string> ToldOfImpression => eventTrackers;
    protected override IEnumerable<string> ToldOfClick => clickTrackers;

    protected override string? GetRequestUrl()
    {
        bool personal = GDPRScreen2.UsingPersonalizedAds();
        var url = $"https://{Host}/oapi/v6/ad?pub={publisherID}&format=native&extensions=omid"
            + $"&adspace={Uri.EscapeDataString(placementID)}&coppa=0&dnt={!personal}";
        // The IP address, advertising id and device id are added only below this line, so either
        // refused consent or the forced switch leaves them out.
        if (!personal || bForceUsePAOff) return url;
        Util.URLAddParam(ref url, "devip", Util.GetIPAddress());
        Util.URLAddParam(ref url, "ifa", UtilExt.GetAdvertisingID());
        Util.URLAddParam(ref url, "androidid", Platform.Device.Id);
        return url;
    }

    protected override bool Read(Json answer)
    {
        var native = answer["native"];
        var assets = native["assets"];
        // Assets are picked by position: 0 the title, 1 and 2 pictures, 3 and 4 data texts. A
        // different order in the answer would mix them up.
        adUnit.Set(assets[0]["title"]["text"].AsText, assets[3]["data"]["value"].AsText, assets[4]["data"]["value"].AsText,
            assets[1]["img"]["url"].AsText, assets[2]["img"]["url"].AsText);
        ctaURL = native["link"]["url"].AsText;
        Fill(clickTrackers, native["link"]["clicktrackers"].Items.Select(static t => t.AsText));
        Fill(eventTrackers, native["eventtrackers"].Items.Select(static t => t["url"].AsText));
        return true;

        static void Fill(List<string> list, IEnumerable<string> addresses)
        {
            // Emptied first, so that trackers of an earlier answer are not told of this card.
            list.Clear();
            list.AddRange(addresses);
        }
    }
}
