/*
 * Asks the offer server over the web and turns the first app of its answer into a card.
 * GetRequestUrl makes the address for WebNativeAd, and Read fills adUnit and the addresses for
 * click and impression.
 */
namespace DuridaRuvir;

/// <summary>A network of apps. It serves only players who agreed to personalised adverts.</summary>
public sealed class AppnextNativeAd(NativeAdPlace place) : WebNativeAd(place)
{
    public static int maxSimultaneousPreloads { get; set; } = 1;
    public static string Host { get; set; } = "";

    private string pimpURL = "";

    public override string GetNetwork() => "Appnext";
    public override bool IsLoadingEnabled() => AdsService.bAppSettingsNativeAppnextEnabled && Host.Length > 0;
    protected override bool LoadsInLowMemory => AdsService.bLowMemReqNativeAN;
    /// <summary>
    /// At most one loads at a time, whatever the settings say; the number kept ready can be set.
    /// </summary>
    public override bool LoadingOrLoadedLimitReached() => NativeAdManager.inst.IsFull<AppnextNativeAd>(1, maxSimultaneousPreloads);
    /// <summary>
    /// Made anew at each reading, so it gives the address from the latest Read.
    /// </summary>
    protected override IEnumerable<string> ToldOfImpression => [pimpURL];

    protected override string? GetRequestUrl()
    {
        // Without an advertising ID no address is made.
        if (UtilExt.GetAdvertisingID() is not { Length: > 0 } person) return null;
        var url = $"https://{Host}/offerWallApi.aspx?pimp=1&tid=API&id={Uri.EscapeDataString(placementID)}";
        Util.URLAddParam(ref url, "ip", Util.GetIPAddress());
        Util.URLAddParam(ref url, "did", person);
        return url;
    }

    protected override bool Read(Json answer)
    {
        // An answer without a list, or with an empty one, yields no card and leaves adUnit as it
        // was.
        if (answer["apps"] is not { IsArray: true, Count: > 0 } apps) return false;
        var app = apps[0];
        adUnit.Set(app["title"].AsText, app["desc"].AsText, app["buttonText"].AsText, app["urlImg"].AsText, app["urlImgWide"].AsText);
        (ctaURL, pimpURL) = (app["urlApp"].AsText, app["pixelImp"].AsText);
        return true;
    }
}
