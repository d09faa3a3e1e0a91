/*
 * Wraps one advert of the phone's network, from the request to its end. Request creates nativeAd
 * with this object as listener; the network's answers come back through the IListener methods,
 * which hand their work to TimerService or to the base class. After loading, RegisterAdObjects
 * measures the card's parts in window pixels and has the network's views shown there. Work that is
 * put off keeps the advert it began with and compares it with nativeAd, so that it does not touch
 * a later one.
 */
namespace DuridaRuvir;

/// <summary>
/// Shows what a phone's advert network brings through <see cref="AdmobNativeAd"/>. Its own views lie over the card, so it stands only
/// where nothing scrolls, and only once.
/// </summary>
public sealed class AdMobNativeAd(NativeAdPlace place) : BaseNativeAd(place), AdmobNativeAd.IListener
{
    private const float SecsToOpen = 0.5f;
    private const int FramesToRest = 2, FramesToCount = 3;

    public static int maxSimultaneousPreloads { get; set; } = 1;
    public static int maxSimultaneousLoads { get; set; } = 1;

    private AdmobNativeAd? nativeAd;
    private string medClassName = "";

    /// <summary>
    /// The adapter's name is known from Fill on; before the first Fill this is plain "AdMob".
    /// </summary>
    private string adNWName => medClassName.Length > 0 ? "AdMob_" + medClassName : "AdMob";
    public override string GetNetwork() => "AdMob";
    public override string GetAdapterName() => medClassName;
    public override bool StaticOnly() => true;
    /// <summary>
    /// True from the request on, not just after the answer, which also keeps LoadAd from asking
    /// twice.
    /// </summary>
    public override bool IsValid() => nativeAd is not null;
    public override bool IsLoadingEnabled() => AdsService.bAppSettingsNativeAdmobEnabled;
    protected override bool LoadsInLowMemory => AdsService.bLowMemReqNativeAdMob;
    /// <summary>
    /// If false, the base class skips the size questions and downloads and calls the card loaded
    /// right after Fill, and the two texture getters below give null.
    /// </summary>
    protected override bool HasPicturesToLoad => nativeAd?.bManualImgDownload == true;
    internal override bool NeedsAdmob => true;
    public override Texture? GetIconTex() => HasPicturesToLoad ? base.GetIconTex() : null;
    public override Texture? GetCoverTex() => HasPicturesToLoad ? base.GetCoverTex() : null;
    public override bool LoadingOrLoadedLimitReached() =>
        NativeAdManager.inst.IsFull<AdMobNativeAd>(maxSimultaneousLoads, maxSimultaneousPreloads, fewerInLowMemory: true);
    /// <summary>The network hears of the press itself.</summary>
    public override void CTAClicked() { }

    /// <summary>
    /// Returning false while the adapters start up counts no failure and sets no delay.
    /// </summary>
    public override bool LoadAd() =>
        (!NativeAdManager.bWaitForAdmobToInitialize || AdsService.IsAdmobWithAdaptersInitialized()) && base.LoadAd();

    protected override bool Request()
    {
        // Stays false if CrashResponse does not run the action; LoadAd then leaves the status
        // alone and a later call may try again.
        bool asked = false;
        CrashResponse.ExecuteIfNotCrashed("LoadAdMobNativeAd", () =>
        {
            asked = true;
            if (Platform.Java is not { } java)
            {
                // A platform without Java has no such network. It counts as asked, so the usual
                // delay after a failure applies.
                OnAdLoadFail("No-Fill");
                return;
            }
            // The field is set before LoadAd is called, so an answer finds the advert in place.
            nativeAd = new(java, this);
            nativeAd.LoadAd(AdsService.bAppSettingsMediationEnabled ? placementID : placementIDNoMed, AdsService.GetAdmobAdRequest(),
                NativeAdManager.bManualImgDownload);
        });
        return asked;
    }

    protected override void Fill()
    {
        var ad = nativeAd!;
        adUnit.Set(ad.headline, ad.body, ad.callToAction, ad.iconURL, ad.imageURL);
        medClassName = ad.adapter;
    }

    public override void DisposeAd()
    {
        var ad = nativeAd;
        // Emptied before Destroy, so work that was put off sees that the advert is gone, and a
        // second DisposeAd does not destroy it again.
        nativeAd = null;
        ad?.Destroy();
        base.DisposeAd();
    }

    /// <summary>It is never shown again, whether it was seen or not.</summary>
    public override void OnAdHidden()
    {
        // Set before the base call, which thus already finds the card closed.
        SetStatus(LoadStatus.Closed);
        base.OnAdHidden();
    }

    /// <summary>Lays the network's views over the card, once that has come to rest.</summary>
    public override void RegisterAdObjects(Node? goIcon, Node? goCover, Node? goTitle, Node? goBody, Node? goCTA, Node? goAdChoices)
    {
        var shown = nativeAd;
        TimerService.m_Instance.ExecuteAfterFrames(FramesToRest, () =>
        {
            // Within those two frames the card may have been disposed of or replaced; the views of
            // the old advert must not be laid over the new card.
            if (shown is null || shown != nativeAd) return;
            Rect cta = Pixels(goCTA), icon = Pixels(goIcon), cover = Pixels(goCover), title = Pixels(goTitle), body = Pixels(goBody);
            // The whole area is the union of all the parts. The AdChoices part counts towards it
            // but is not handed over by itself.
            var all = cta;
            foreach (var part in (Rect[])[icon, cover, title, body, Pixels(goAdChoices)]) all = UtilMath.EncompassRect(all, part);
            shown.Show(all, cta, icon, cover, title, body);
        });
    }

    /// <summary>From the window's upper left corner; empty for what is not there.</summary>
    private static Rect Pixels(Node? part)
    {
        // The empty rectangle means that no widget was found yet.
        Rect all = default;
        if (!part.Exists()) return all;
        foreach (var widget in part.GetAllBelow<Widget>(includeInactive: true))
        {
            var r = widget.LocalRect;
            // Local heights grow upwards and window pixels downwards, so the upper left corner is
            // made from Top and the lower right one from Y. That keeps width and height positive
            // for a part that is not turned.
            Vector2 from = At(r.X, r.Top), to = At(r.Right, r.Y);
            var pixels = new Rect(from.X, from.Y, to.X - from.X, to.Y - from.Y);
            // The first widget replaces the empty rectangle instead of being joined with it;
            // otherwise the area would stretch to the window's corner.
            all = all == default ? pixels : UtilMath.EncompassRect(all, pixels);

            Vector2 At(float x, float y)
            {
                var p = widget.Node.TransformPoint(new Vector3(x, y, 0));
                return Screen.ToPixels(new(p.X, p.Y));
            }
        }
        return all;
    }

    // ---- told by the network, all but the first on threads of its own

    void AdmobNativeAd.IListener.OnNativeAdLoaded(AdmobNativeAd ad) => OnAdLoadSuccess();
    /// <summary>
    /// The network's own words are dropped. "No-Fill" makes each failure wait 60 to 70 seconds,
    /// with back-off on top.
    /// </summary>
    void AdmobNativeAd.IListener.OnAdFailedToLoad(string error) => OnAdLoadFail("No-Fill");

    void AdmobNativeAd.IListener.OnAdClicked()
    {
        // The game leaves the screen, which saves by itself.
        PlayerProgressService.Get()?.SetLastSaveFrameToNow();
        TimerService.m_Instance.ExecuteOnNextUpdate(() =>
        {
            AdNetworkWillLogClick(adNWName);
            var clicked = nativeAd;
            // The press leads out of the game; half a second of real time later the used advert is
            // disposed of, unless another has taken its place.
            TimerService.m_Instance.DelayedCall_SecsRealTime(SecsToOpen, () =>
            {
                if (clicked is not null && clicked == nativeAd) DisposeAd();
            });
        });
    }

    /// <summary>
    /// The amount is stored here for GetRevPaid, which AdNetworkWillLogImpression may use as the
    /// value of the view.
    /// </summary>
    void AdmobNativeAd.IListener.OnAdPaid(double value, string currency) => TimerService.m_Instance.ExecuteOnMainThread(() =>
    {
        (revPaid, revCurrency) = (value, currency);
        AdsService.OnNativeAdPaid(value);
        if (currency != "USD") UtilExt.GA_LogExceptionFormat("AdmobNativeAd.OnAdPaid non USD, curr: {0}", false, currency);
    });

    void AdmobNativeAd.IListener.OnAdImpression() => TimerService.m_Instance.ExecuteOnMainThread_NCS(() =>
        TimerService.m_Instance.ExecuteAfterFrames(FramesToCount, () =>
        {
            ExternalLogImpression();
            AdNetworkWillLogImpression(adNWName);
            NativeAdView.StartCooldown();
        }));
}
