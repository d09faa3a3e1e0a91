/*
 * Keeps the day's advert counts by format and works out what an impression was worth. ReadCounters
 * has to run before the counters or averages are used, since they start as null. Worth comes
 * either from the network's payment through GetRevPaid or from the settings by country through
 * GetImpressionValue, both brought to millionths of a dollar for events. Native and audio
 * impressions are counted on the next update, after which the observers are told. LogAd passes
 * advert events on to analytics.
 */
namespace DuridaRuvir;

// What was seen today, and what it was worth.
public sealed partial class AdsService
{
    public const int AdValueNative = 2, AdValueInterstitial = 5, AdValueVideo = 10, AdValueBanner = 1, AdValueAudio = 4;
    /// <summary>An impression is worth what the network pays, not what the settings say.</summary>
    public static bool USE_AD_NW_REV = true;

    /// <summary>
    /// Null until ReadCounters; the daily limit checks look at m_Initialized before they touch
    /// them.
    /// </summary>
    private static nDaySum adRewards1Day = null!, nativeAdImp1Day = null!, bannerAdImp1Day = null!, interstitialAdImp1Day = null!,
        audioAdImp1Day = null!;
    private static MovingAverage movAvgRevNative = null!, movAvgRevBanner = null!;
    /// <summary>
    /// Builds the array on each access, so it holds the current objects even after ReadCounters has
    /// replaced them.
    /// </summary>
    private static nDaySum[] Counters => [adRewards1Day, nativeAdImp1Day, bannerAdImp1Day, interstitialAdImp1Day, audioAdImp1Day];

    /// <summary>
    /// Each name comes from nameof, so renaming a field also changes the name its counter is given.
    /// </summary>
    private static void ReadCounters()
    {
        adRewards1Day = new(1, nameof(adRewards1Day));
        nativeAdImp1Day = new(1, nameof(nativeAdImp1Day));
        bannerAdImp1Day = new(1, nameof(bannerAdImp1Day));
        interstitialAdImp1Day = new(1, nameof(interstitialAdImp1Day));
        audioAdImp1Day = new(1, nameof(audioAdImp1Day));
        movAvgRevNative = new(3, nameof(movAvgRevNative));
        movAvgRevBanner = new(3, nameof(movAvgRevBanner));
    }

    public static string GetImp1DayString() => Util.Format("Imp1Day: Rewarded:{0}, Intersitital:{1}, Native:{2}, Banner:{3}, Audio:{4}",
        adRewards1Day.GetSum(), interstitialAdImp1Day.GetSum(), nativeAdImp1Day.GetSum(), bannerAdImp1Day.GetSum(),
        audioAdImp1Day.GetSum());

    // ---- money

    /// <summary>Estimated or exact.</summary>
    public static bool AdValuePreciseEnough(int precision) => precision is 1 or 3;

    /// <summary>
    /// Another currency is reported but the payment is passed on unchanged; GetRevPaid is what
    /// later counts it as 0.
    /// </summary>
    internal static AdvertPaid Checked(AdvertPaid paid, AdvertFormat format)
    {
        if (paid.Currency != "USD") UtilExt.GA_LogExceptionFormat("Paid non USD: {0}, curr: {1}", false, format, paid.Currency);
        return paid;
    }

    /// <summary>In millionths of a US dollar; 0 for any other currency.</summary>
    public static long GetRevPaid(string curr, double rev) =>
        curr == "USD" ? (long)Math.Clamp(rev * 1_000_000, 0, long.MaxValue / 2) : 0;
    /// <summary>
    /// An advert for which no payment is known counts as 0.
    /// </summary>
    internal static long GetRevPaid(AdvertPaid? paid) => paid is null ? 0 : GetRevPaid(paid.Currency, paid.Value);

    /// <summary>
    /// 0.05 dollars becomes 50000.
    /// </summary>
    public static long GetImpressionValueL(string formatKey) => (long)(GetImpressionValue(formatKey) * 1_000_000);

    /// <summary>What the settings say an impression is worth in the player's country, in US dollars.</summary>
    public static float GetImpressionValue(string formatKey)
    {
        // Used when the settings have no usable number for this format.
        float otherwise = formatKey switch { "Inters" => 0.05f, "Audio" => 0.04f, "RewAd" => 0.1f, _ => 0.02f };
        // No table for the format is not reported, unlike a table in which no usable entry is
        // found.
        if (AppSettingsService.GetJsonNode("AdsService.AdImpValue." + formatKey) is not { IsObject: true } byCountry) return otherwise;
        var country = GetLocCountryCode();
        // "__" serves both an unknown country and one that is not listed.
        var entry = country.Length > 0 && byCountry.Has(country) ? byCountry[country] : byCountry["__"];
        // The entry is itself a list, of which the first element is the value.
        if (entry is { IsArray: true, Count: > 0 } && Util.TryParseFloat(entry[0].AsText, out float value)) return value;
        UtilExt.GA_LogExceptionFormat("GetImpValue key:{0}. Android value not found for country code:{1}", false, formatKey,
            country.Length > 0 ? country : "__");
        return otherwise;
    }

    // ---- native and heard adverts

    public static bool NativeAdDailyLimitHit() => m_Initialized && GetPlTypNativeAd1DayLimit() <= nativeAdImp1Day.GetSum();
    /// <summary>
    /// With a limit of 10 this turns true at the tenth impression. Before initialisation it is
    /// false.
    /// </summary>
    public static bool AudioAdDailyLimitHit() => m_Initialized && GetPlTypAudioAd1DayLimit() <= audioAdImp1Day.GetSum();
    public static void OnNativeAdPaid(double rev) => movAvgRevNative.AddSample(rev);

    /// <summary>A native advert was seen.</summary>
    /// <param name="countsForLimit">Not for interstitials, nor for adverts without a daily limit.</param>
    public static void OnNativeAdImpression(bool countsForLimit) => OnNextUpdate(() =>
    {
        // The limit is optional, but the observers hear of each impression.
        if (countsForLimit)
        {
            nativeAdImp1Day.AddSample(1);
            nativeAdImp1Day.SaveToPrefs();
        }
        Tell(static o => o.OnNativeAdImpression());
    });

    public static void OnAudioAdImpression() => OnNextUpdate(static () =>
    {
        // An advert just heard also holds back the next interstitial.
        DoInterstitialCooldownDueToRewOrAudioAdImp(admobInterstitialCooldownDueToAudioAdImp);
        audioAdImp1Day.AddSample(1);
        audioAdImp1Day.SaveToPrefs();
        Tell(static o => o.OnAudioAdImpression());
    });

    /// <summary>The share of native adverts in what both earn.</summary>
    public static float GetNativeBannerAvgRevScale()
    {
        // One sample is too few to compare, so both sides count as equal until each has at least
        // two.
        if (movAvgRevNative.NSamples <= 1 || movAvgRevBanner.NSamples <= 1) return 0.5f;
        double both = movAvgRevNative.Average + movAvgRevBanner.Average;
        // Averages of 3 and 1 give 0.75; two averages that sum to 0 would divide by zero, hence
        // the even share.
        return both == 0 ? 0.5f : (float)(movAvgRevNative.Average / both);
    }

    // ---- events

    private static void LogAd(string category, string action, string label, long value, string evCode, HeldAd? ad = null,
        string placement = "") =>
        UtilExt.GA_LogEvent(category, action, label, value, evCode: evCode, adAdapter: ad?.Adapter ?? "", adPlacement: placement);
}
