namespace DuridaRuvir;

/// <summary>Whether adverts may be chosen for the player in person. Asked only where somebody serves such adverts.</summary>
public sealed partial class GDPRScreen2 : BaseScreen
{
    private const string PrefAnswer = "PersonalizedAds", PrefSystemAsked = "HadRequestedATTAuth", Yes = "Yes", No = "No";

    public static void LoadAndShow(BaseScreen? scrBack) => Open<GDPRScreen2>(scrBack);

    /// <summary>False until the player has agreed.</summary>
    public static bool UsingPersonalizedAds() => UtilExt.Is_USING_PERSONALIZEDADS() && Prefs.GetText(PrefAnswer, No) != No;
    public static bool GDPRSet() => Prefs.Has(PrefAnswer);
    public static void ClearGDPR() => Prefs.Delete(PrefAnswer);

    public static void SetUsingPersonalizedAds(bool bUse)
    {
        bool before = UsingPersonalizedAds();
        Keep(bUse);
        if (bUse) UtilExt.CacheAdvertisingIdentifier();
        if (bUse == before) return;
        AdsService.OnPersonalizedAdsSettingsChanged(bUse);
        BrandAdService.OnPersonalizedAdsSettingsChanged(bUse);
    }

    internal static void Keep(bool agreed)
    {
        Prefs.SetText(PrefAnswer, agreed ? Yes : No);
        Prefs.FlushLater();
    }

    /// <summary>Some systems ask the player themselves; what they are told counts.</summary>
    public static void RequestATTAuth()
    {
        if (!PluginNative.IsATTAuthorizationAvailable()
            || Prefs.Has(PrefSystemAsked) && AppSettingsService.GetBoolVal("GDPRScreen.ATTRequestOnce", false, false)) return;
        Prefs.SetInt(PrefSystemAsked, 1);
        PluginNative.RequestATTAuthorization(static () => SetUsingPersonalizedAds(PluginNative.HasATTAuthorized()));
    }

    public static void RequestATTAuthIfPersonalizedAdsSet()
    {
        if (UsingPersonalizedAds()) RequestATTAuth();
    }

    /// <summary>The question is open, and there is somebody to ask it for.</summary>
    public static bool ShouldAsk => Platform.Adverts.CanPersonalise && !GDPRSet() && UserSettings.Ads && AdsService.CheckInitAfterGPTM()
        && UtilExt.IsNetworkReachable()
        && PlayerProgressService.GetProgressLevelSafe(0) >= AppSettingsService.GetIntVal("GDPRScreen.MinLevel", 0, false);

    protected override bool TakesBanner => false;
    /// <summary>A question wants an answer; the settings ask it again at any time.</summary>
    protected override void OnBack() { }

    private void OnBtnYes() => Answer(true);
    private void OnBtnNo() => Answer(false);

    private void Answer(bool yes)
    {
        SetUsingPersonalizedAds(yes);
        Hide(true);
        RequestATTAuth();
    }

    private void OnBtnLearnMore()
    {
        if (!UtilExt.IsInternetConnectedElsePrompt()) return;
        UtilExt.GA_LogEvent("GDPRScreen", "LearnMore", Util.GetStoreName(), evCode: "GrLM");
        UtilExt.OpenURL(PrivacyPolicy);
    }

    private static string PrivacyPolicy => AppSettingsService.GetStringVal_PS("URLs.PrivacyPolicy", "", false);
}
