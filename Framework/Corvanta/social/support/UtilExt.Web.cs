namespace DuridaRuvir;

// The way out of the game: web pages, the store, mail.
public static partial class UtilExt
{
    /// <summary>Opens a page of the game that a recommendation leads to; installed by the game.</summary>
    public static Action<string, AffiliateAdUnit>? s_OpenInternalAppUrl;
    public static void OpenInternalAppUrl(string url, AffiliateAdUnit u) => s_OpenInternalAppUrl?.Invoke(url, u);

    /// <summary>True with a network; otherwise tells the player and answers false.</summary>
    public static bool IsInternetConnectedElsePrompt(Node? goHideUnhide = null, bool bPauseResumeTimeScale = false)
    {
        if (IsNetworkReachable()) return true;
        DialogService.Get().ShowMessge(Loc("No Internet"), Loc("msgNoInternet"), MessageBoxType.OK, null, null,
            goHideUnhide, bPauseResumeTimeScale);
        return false;
    }

    public static bool UsingFBLogin() => true;

    /// <summary>Whatever else a machine opens could start a program.</summary>
    public static bool IsWebOrMail(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address) && address.Scheme is ("http" or "https" or "mailto");

    /// <summary>Web and mail addresses only.</summary>
    public static void OpenURL(string? url)
    {
        if (string.IsNullOrEmpty(url)) return;
        if (!IsWebOrMail(url))
        {
            GA_LogException("Not a web or mail address: " + url, false);
            return;
        }
        StartActivityIndicator();
        TimerService.m_Instance.DelayedCall_Frames(6, () =>
        {
            TimerService.m_Instance.DelayedCall_Frames(6, StopActivityIndicator);
            PlayerProgressService.Get().OrNull()?.Save(true);
            Platform.OpenAddress(url);
        });
    }

    // ---- store and pages

    public static string GetAppStoreURL() => AppSettingsService.GetStringVal("AppStoreURLs.Android");

    /// <param name="triggerLoc">Where the player asked.</param>
    public static void GoToAppStoreListing(string triggerLoc)
    {
        GA_LogEvent("GoToAppStore", triggerLoc, Util.GetStoreName(), evCode: "GTAS");
        OpenURL(GetAppStoreURL());
    }

    public static void GoToVideoTutorials(string triggerLoc)
    {
        var url = AppSettingsService.GetStringVal_PS("Videos.Tutorials");
        GA_LogEvent("GoToVideoTutorials", triggerLoc, Util.GetStoreName(), evCode: "GTVT");
        if (url.Length > 0) OpenURL(url);
        else MessageToast.Show(Loc("Coming Soon"));
    }

    public static string GetHomePageURL(string defaultURL = "") => AppSettingsService.GetStringVal_PS("URLs.HomePage", defaultURL);

    /// <summary>The end of a shared text: where to get the game.</summary>
    public static string GetAppShareMsg() => Util.FormatUI(Loc("shareTxtMsg_nomorf"), AppSettingsService.GetStringVal("AppStoreURLs.iOS"),
        AppSettingsService.GetStringVal("AppStoreURLs.Editor"), GetHomePageURL()).Trim();

    // ---- mail

    public static void LaunchEmail(string to, string subject, string body) =>
        OpenURL("mailto:" + to + "?subject=" + MyEscapeURL(subject) + "&body=" + MyEscapeURL(body));

    /// <summary>A blank becomes "%20": mail programs would show a "+".</summary>
    public static string MyEscapeURL(string url) => Uri.EscapeDataString(url);

    /// <summary>Without one nobody is asked to write.</summary>
    public static bool HasSupportAddress => SupportAddress.Length > 0;
    private static string SupportAddress => AppSettingsService.GetStringVal("URLs.SupportEmail", "", false);

    public static void LaunchFeedbackEmail(string moreInfoKey = "", string moreInfoVal = "")
    {
        var details = Util.FormatUI("player id: {0}\nVersion: {1}\nPlatform: {2}\nDevice: {3}\nOS: {4}",
            PlayerProgressService.GetCachedIdentityId(), Util.GetVersion(), Util.GetStoreName(), Platform.Device.Model,
            Platform.Device.OperatingSystem);
        if (moreInfoKey.Length > 0) details += Util.FormatUI("\n\n{0}: {1}", moreInfoKey, moreInfoVal);
        LaunchEmail(SupportAddress, Util.FormatUI("{0} Feedback", Util.GetAppName()),
            Util.FormatUI("Hello,\n\n{0}\n\nI would like to suggest following improvements for {1} app:\n\n1. ", details,
                Util.GetAppName()));
    }

    public static void LaunchIAPFailEmail(IAPPack pack, string error) =>
        LaunchEmail(SupportAddress, Util.FormatUI("{0} IAP Failure", Util.GetAppName()), Util.FormatUI(
            "Hello,\n\nplayer id: {0}\nVersion: {1}\nPlatform: {2}\nAppName: {3}\nDevice: {4}\nOS: {5}\nIAP: {6}\nError: {7}\n\nMy "
                + "purchase is failing.\n\nMore info: ",
            PlayerProgressService.GetCachedIdentityId(), Util.GetVersion(), Util.GetStoreName(), Util.GetAppName(), Platform.Device.Model,
            Platform.Device.OperatingSystem, pack.packID, error));

    // ---- updates

    public static string GetLatestVersion() => AppSettingsService.GetStringVal("latest_version", "", false);
    public static bool IsUpdateAvailable() =>
        GetLatestVersion() is { Length: > 0 } latest && Util.VersionStrToNum(Util.GetVersion()) < Util.VersionStrToNum(latest);

    /// <summary>Says that there is a newer version, and which; empty if the player has it.</summary>
    public static string GetUpdateLine() =>
        IsUpdateAvailable() ? Util.FormatUI(Loc("UpdateTo"), Util.GetVersion(), GetLatestVersion()) : "";

    /// <summary>A player without a network is not locked out, unless the settings say so.</summary>
    public static bool ForceUpdate() =>
        !(AppSettingsService.GetBoolVal("ForceUpdateSkipOffline", true, false) && !IsNetworkReachable())
            && AppSettingsService.GetBoolVal("ForceUpdate", false, false);

    // ---- the advertising id, where the machine has one and the player agreed

    private const string NoAdvertisingId = "00000000-0000-0000-0000-000000000000";
    private static string cachedAdvertisingIdentifier = "";

    public static void CacheAdvertisingIdentifier()
    {
        if (cachedAdvertisingIdentifier.Length > 0 || !GDPRScreen2.UsingPersonalizedAds()) return;
        Platform.Adverts.GetAdvertisingId(static id => cachedAdvertisingIdentifier = id == NoAdvertisingId ? "" : id);
    }

    public static string GetAdvertisingID() => GDPRScreen2.UsingPersonalizedAds() ? cachedAdvertisingIdentifier : "";
}
