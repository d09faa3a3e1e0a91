/*
 * Finds the country code, keeps it between sessions, and also holds the small helper that waits
 * for web requests of native adverts. UpdateGeoIPCountryCode runs a routine that checks play time,
 * the age of the last answer, the address and the network before it downloads; TakeCountry then
 * validates, applies and saves the result. ReadGeoIPCountryCode restores the saved code and date,
 * which the age check depends on.
 */
namespace DuridaRuvir;

// The player's country as a service on the web sees it. The shipped settings name none, so nobody is asked.
public sealed partial class AdsService
{
    private const string Unknown = "__", PrefCountry = "GeoIPCountryCode", PrefFetched = "GeoIPLastFetchedDateTime";

    private static string geoIPCountryCode = Unknown;
    private static DateTime dtGeoIPLastFetched;
    private static bool bDownloadingGeoIpData;

    public static string GetGeoIPCountryCode() => geoIPCountryCode;

    /// <summary>The device's own country while no better one is known.</summary>
    public static string GetLocCountryCode() => geoIPCountryCode is not ("" or Unknown) ? geoIPCountryCode
        : Localization.isActive ? Localization.instance.DeviceCountryCode : "";

    /// <summary>
    /// Exactly two ASCII letters in either case. The placeholder "__" fails, and so does the
    /// "NOTFOUND" default used in TakeCountry.
    /// </summary>
    private static bool IsCountryCode(string code) => code.Length == 2 && code.All(char.IsAsciiLetter);

    private static void ReadGeoIPCountryCode()
    {
        geoIPCountryCode = Prefs.GetText(PrefCountry, Unknown);
        // A damaged code is dropped and its date is not read, so that date cannot hold back the
        // next fetch.
        if (!IsCountryCode(geoIPCountryCode)) geoIPCountryCode = Unknown;
        else Util.TryParseDateTime(Prefs.GetText(PrefFetched), out dtGeoIPLastFetched);
    }

    public static void UpdateGeoIPCountryCode() => Get().OrNull()?.Run(corUpdateGeoIP());

    private static async Routine corUpdateGeoIP()
    {
        if (bDownloadingGeoIpData || TimerService.GetTotalUpdateTimeAllSessions()
            < AppSettingsService.GetFloatVal("AdsService.GeoIP.MinGPTM", 1800, false)) return;
        double hours = (Time.UtcNow - dtGeoIPLastFetched).TotalHours;
        // A date in the future, as after the clock was set back, gives negative hours and does not
        // block. With the default of 24, an answer 5 hours old is kept, while -3 hours leads to a
        // new fetch.
        if (hours > 0 && hours < AppSettingsService.GetFloatVal("AdsService.GeoIP.FetchPeriodHrs", 24, false)) return;
        var url = AppSettingsService.GetStringVal_PS("AdsService.GeoIP.URL", "", false).Trim();
        if (url.Length == 0 || !UtilExt.IsNetworkReachable()) return;
        bDownloadingGeoIpData = true;
        var request = Util.WebRequestStartGet(url);
        await request;
        await Yielders.PerformanceCriticalSecEnd;
        // The exception is caught here so that the line below still runs; a flag left true would
        // block each later fetch.
        try { TakeCountry(url, request.Answer!); } catch (Exception e) { UtilExt.GA_LogException(e, false); }
        bDownloadingGeoIpData = false;
    }

    private static void TakeCountry(string url, HttpAnswer answer)
    {
        // Returns without touching the date, so a failed download may be tried again at the next
        // call.
        if (!answer.Ok)
        {
            UtilExt.GA_LogEvent("GeoIPCountryCode", "DownloadFail", Util.Format("Error downloading: {0}\nError: {1}", url,
                answer.Error ?? Util.ToString(answer.Status)), evCode: "GIDF");
            return;
        }
        if (answer.Text.Length == 0) UtilExt.GA_LogException("UpdateGeoIPCountryCode, empty ww.text", false);
        else if (Json.Parse(answer.Text) is { } doc)
        {
            var key = AppSettingsService.GetStringVal("AdsService.GeoIP.countryCodeKey", "country_code", false);
            var code = AppSettingsService.GetStringVal(key, "NOTFOUND", false, doc).Trim().ToUpperInvariant();
            if (IsCountryCode(code)) SetGeoIPCountryCode(code);
            else UtilExt.GA_LogExceptionFormat("UpdateGeoIPCountryCode, countryCodeKeyNotFound: {0}, rawData: {1}", false, key,
                answer.Text);
        }
        // Reached for empty or unusable text too: the server did answer, so the next question
        // waits the full period and the old code stays.
        dtGeoIPLastFetched = Time.UtcNow;
        SaveGeoIPCountryCode();
    }

    /// <summary>
    /// Changes the code in memory only; TakeCountry does the saving. The probabilities and the
    /// starting delay are worked out again so that they follow the new country without waiting for
    /// new settings.
    /// </summary>
    public static void SetGeoIPCountryCode(string cc)
    {
        if (geoIPCountryCode == cc) return;
        geoIPCountryCode = cc;
        if (AppSettingsService.Get()?.GetJson() is not { } settings) return;
        UpdateVideoProb(settings);
        UpdateVideoAppoDealProb(settings);
        UpdateInitAfterGPTMExtra(settings);
    }

    private static void SaveGeoIPCountryCode()
    {
        Prefs.SetText(PrefCountry, geoIPCountryCode);
        Prefs.SetText(PrefFetched, Util.ToString(dtGeoIPLastFetched));
        UtilExt.GA_LogEvent("SaveGeoIPCountryCode", geoIPCountryCode, evCode: "GISv");
    }

    // ---- pictures and offers of native adverts

    /// <summary>Calls back once, when the request has ended either way.</summary>
    public static Routine LoadWWW(WebRequest? www, Action<bool> callback) => Get()!.Run(corLoadWWW(www, callback));
    /// <summary>
    /// Stopping the routine keeps its callback from running, and the caller's handle is reset so
    /// that it no longer points to it.
    /// </summary>
    public static void LoadWWWCancel(ref Routine routine)
    {
        routine.Stop();
        routine = default;
    }

    private static async Routine corLoadWWW(WebRequest? www, Action<bool> callback)
    {
        if (www is not null) await www;
        // The argument is true even after a failed or missing request, so callers must look at the
        // request's own answer, as WebNativeAd does.
        callback(true);
    }
}
