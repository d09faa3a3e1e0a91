/*
 * Carries a native card from web request to click for networks that answer in JSON. LoadAd checks
 * that asking is possible, Request starts the download, and OnDownloaded has the subclass read the
 * answer and reports success or failure to the base class. The www field doubles as the mark of
 * validity: set by Request, cleared by DisposeAd.
 */
namespace DuridaRuvir;

/// <summary>A network that answers one request with one card. Without a host in the settings there is none.</summary>
public abstract class WebNativeAd(NativeAdPlace place) : BaseNativeAd(place)
{
    private const int LongestAnswer = 256 << 10;

    private WebRequest? www;
    private Routine objCorLoadAd;
    protected string ctaURL { get; set; } = "";

    /// <summary>Null when it has nothing to ask with.</summary>
    protected abstract string? GetRequestUrl();
    /// <summary>Fills the card. False when the answer holds none.</summary>
    protected abstract bool Read(Json answer);
    /// <summary>Addresses that want to hear of it.</summary>
    protected abstract IEnumerable<string> ToldOfImpression { get; }
    protected virtual IEnumerable<string> ToldOfClick => [];

    public override bool IsValid() => www is not null;
    public override bool HasLink() => ctaURL.Length > 0;

    /// <summary>
    /// Request uses the URL without a null check, so a missing one has to be caught here.
    /// </summary>
    public override bool LoadAd() => UtilExt.IsNetworkReachable() && GetRequestUrl() is not null && base.LoadAd();

    protected override bool Request()
    {
        objCorLoadAd.Stop();
        www = Util.WebRequestStartGet(GetRequestUrl()!, LongestAnswer);
        objCorLoadAd = AdsService.LoadWWW(www, _ => OnDownloaded(www.Answer!));
        return true;
    }

    private void OnDownloaded(HttpAnswer answer)
    {
        if (!answer.Ok) OnAdLoadFail("Download Error");
        else if (answer.Text.Trim().Length == 0) OnAdLoadFail("No-Fill");
        else
            try
            {
                // Unparsable text is thrown into the catch below, so it ends in OnAdLoadFail just
                // like an exception from Read.
                if (Json.Parse(answer.Text) is not { } json) throw new FormatException("no JSON");
                if (Read(json)) OnAdLoadSuccess();
                else OnAdLoadFail("Download Empty apps");
            }
            catch (Exception e) { OnAdLoadFail("OnDownloaded exception: " + e.Message); }
    }

    public override void DisposeAd()
    {
        // Cancelled before www is cleared, so that OnDownloaded does not run for a card already
        // given up.
        AdsService.LoadWWWCancel(ref objCorLoadAd);
        www = null;
        base.DisposeAd();
    }

    public override void ExternalLogImpression()
    {
        base.ExternalLogImpression();
        AdNetworkWillLogImpression(GetNetwork());
        Tell(ToldOfImpression);
        NativeAdView.StartCooldown();
    }

    public override void CTAClicked() => TimerService.m_Instance.ExecuteOnNextUpdate(() =>
    {
        // The click is handled one update later, and the card may have been disposed of in
        // between.
        if (!IsValid()) return;
        AdNetworkWillLogClick(GetNetwork());
        Tell(ToldOfClick);
        AffiliateAdUnit.OpenInBrowser(ctaURL);
    });

    private static void Tell(IEnumerable<string> addresses)
    {
        foreach (var address in addresses)
            if (address.Length > 0) Util.WebRequestStartGet(address, LongestAnswer);
    }
}
