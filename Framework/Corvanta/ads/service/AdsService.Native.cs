namespace DuridaRuvir;

// The places for native adverts on screens: each sets itself down here and is told what concerns all of them.
public sealed partial class AdsService
{
    private static readonly List<NativeAdView> nativeAdViews = new(16);
    private static float nativeAdViewProb = 100;

    /// <summary>Percent of the places that are on.</summary>
    public static float NativeAdViewProbability => nativeAdViewProb;

    /// <summary>Asks for no personalised adverts if the player refused them.</summary>
    public static AdmobAdRequest GetAdmobAdRequest()
    {
        SetApplicationMuted();
        return new([], npa: !GDPRScreen2.UsingPersonalizedAds());
    }

    public static void AddNativeAdView(NativeAdView nav) => nativeAdViews.Add(nav);
    public static NativeAdView? GetViewUsingNativeAd(BaseNativeAd nAd) => nativeAdViews.Find(v => v.Exists() && v.IsUsing(nAd));

    /// <summary>Long-time players see more of them; players who have paid see them later.</summary>
    private static void UpdateNativeAdViewProb(Json jn)
    {
        if (!PlayerProgressService.m_Initialized) return;
        double minutes = TimerService.GetTotalUpdateTimeAllSessions() / 60;
        float spent = PlayerProgressService.Get()?.totalIAPSpend ?? 0;
        nativeAdViewProb = (float)Math.Clamp((K("k1", -120) + minutes + spent * K("k2", -120)) * K("k3", 0.5f), 0, 100);

        float K(string key, float otherwise) => AppSettingsService.GetFloatVal("AdsService.NativeActivation." + key, otherwise, false, jn);
    }

    public static void UpdateNativeAdViews(Json jn)
    {
        UpdateNativeAdViewProb(jn);
        nativeAdViews.RemoveAll(static v => !v.Exists());
        foreach (var view in nativeAdViews)
        {
            view.SetFBPlacementID(GetFBNativeAdPlacementID(view.GetName()));
            view.SetOnFlagBasedOn(nativeAdViewProb);
        }
    }

    public static void UpdateNativeAdViews_cachedJson()
    {
        if (AppSettingsService.Get()?.GetJson() is { } settings) UpdateNativeAdViews(settings);
    }

    public static Json GetNativeAdPlacementIdsJsonNode(Json jnRoot) => jnRoot["AdsService"]["NativeAdPlacementIds_Android"];

    /// <summary>Empty for a place that the settings switch off.</summary>
    public static string GetFBNativeAdPlacementID(string nativeAdViewKey) =>
        AppSettingsService.GetStringVal("AdsService.NativeAdPlacementIds_Android.Disabled", "", false).Contains(nativeAdViewKey) ? ""
            : "0";

    private static void TellViews(Action<NativeAdView> news)
    {
        for (int i = 0; i < nativeAdViews.Count; i++)
            if (nativeAdViews[i].Exists()) news(nativeAdViews[i]);
    }

    public static void OnIAPSuccessful() => TellViews(static v => v.OnIAPSuccessful());
    public static void OnAnyButtonPress() => TellViews(static v => v.OnAnyButtonPress());
    public static void OnMessageDialogShown() => TellViews(static v => v.OnMessageDialogShown());
    public static void OnIAPSpend() => UpdateNativeAdViews_cachedJson();

    public static void OnPerformanceCriticalSectionEnd()
    {
        try { NativeAdManager.inst.CheckExpiredFBAds(); } catch (Exception e) { UtilExt.GA_LogException(e, false); }
    }
}
