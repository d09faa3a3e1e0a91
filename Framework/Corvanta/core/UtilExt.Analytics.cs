/*
 * Gathers the calls by which the game reports events, exceptions, screens, purchases and metrics,
 * together with the questions whether and where to report. The state they share is static: the
 * flag that Firebase is ready, the text of previous event codes and the game's hook for user
 * properties. The tracking questions combine that flag with the analytics service or give a fixed
 * answer. The network test here also serves the web helpers of this class.
 */
namespace DuridaRuvir;

// Reporting what happens. Events and exceptions may come from any thread.
public static partial class UtilExt
{
    /// <summary>The game's addition to the user properties.</summary>
    public static Action? fucSetGameFirebaseUserProp;
    /// <summary>
    /// Volatile, so a thread that reads it sees a value written by another one without a lock. That
    /// covers single reads and writes, not a test followed by a change.
    /// </summary>
    public static volatile bool firebaseInitialized;
    public static string prevEvCodesCSV = "";

    /// <summary><paramref name="evCode"/> is the event's four-letter code; <paramref name="fullName"/> its name, the category when empty.</summary>
    public static void GA_LogEvent(string category, string? action = "", string? label = "", long value = 0, string debugLogStr = "", bool logToAWS = false,
        bool logToFB = false, string? fullName = "", string? evCode = "", string? adAdapter = "", string? adPlacement = "", string? adUnitGrp = "", string? adUnitId = "") { }

    public static void GA_LogException(string? description, bool isFatal = false, bool bOnlyInNCS = false) { }
    public static void GA_LogException(Exception exception, bool isFatal = false) { }
    /// <summary>
    /// isFatal stands before the open argument list, so it must always be given. Left out, the
    /// first format argument would be taken for it or the call would not compile.
    /// </summary>
    public static void GA_LogExceptionFormat(string format, bool isFatal, params object?[] args) { }
    /// <summary>The same, held back while a kick plays.</summary>
    public static void GA_LogExceptionFormat_NCS(string format, bool isFatal, params object?[] args) { }
    public static void GA_LogScreen(string screenName) { }
    /// <summary>A duration in milliseconds.</summary>
    public static void GA_LogTiming(string category, long interval, string name, string label) { }
    public static void GA_LogPurchase(string packID, double localPrice, string localCurrencyCode, string platform, string transactionID, string debugLogStr = "") { }
    public static void GA_LogRefund(string packID, string platform, string debugLogStr = "") { }
    public static void GA_Update() { }
    public static bool ShouldLogEvent(string category, string? action) => true;
    public static bool ShouldLogScreen(string screenName) => true;
    /// <summary>
    /// An "o" and the first three letters: "Shop" gives "oSho", "Map" gives "oMap", and "UI" gives
    /// an empty code because the slice needs three letters. Screens that begin with the same three
    /// letters share a code.
    /// </summary>
    public static string GetScreenOpenEvCode(string screenName) => screenName.Length < 3 ? "" : "o" + screenName[..3];
    public static string GetPrevEvCodesCSV() => prevEvCodesCSV;
    public static void SetFirebaseUserProperties() { }
    public static void SetFirebaseUserProp(string name, string? value) { }

    public static void GA_AddMetric_ProgressIncrement(int progressIndex, int increment) { }
    public static void GA_AddMetric_CommodityTransaction(string commodityName, int amount) { }
    public static void GA_AddMetric_VideoAdStartAppodeal() { }
    public static void GA_AddMetric_VideoAdFinishAppodeal() { }
    public static void GA_AddMetric_NativeAdViews() { }
    public static void GA_AddMetric_InterstitialViews() { }
    public static void GA_AddMetric_IAPSpend(float amount) { }

    /// <summary>
    /// Both must hold. The flag is tested first, so the analytics service is not asked before
    /// Firebase is ready.
    /// </summary>
    public static bool FirebaseTrackingEnabled() => firebaseInitialized && AnalyticsService.IsFirebaseEnabled();
    /// <summary>
    /// Tells about readiness alone. Tracking may still be switched off, which
    /// FirebaseTrackingEnabled also checks.
    /// </summary>
    public static bool AnalyticsInitialized() => firebaseInitialized;
    public static bool IsFBScreenTrackingEnabled() => false;
    public static bool IsFBEventTrackingEnabled() => false;
    public static bool UsingFacebookSDK() => true;
    public static bool Is_USING_PERSONALIZEDADS() => true;

    /// <summary>
    /// Reports what the device says about its network. A server may still be out of reach, so
    /// requests need their own handling of failure.
    /// </summary>
    public static bool IsNetworkReachable() => Platform.Device.HasNetwork;
}
