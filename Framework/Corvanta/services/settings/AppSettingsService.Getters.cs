/*
 * Reads typed values out of the settings by dotted key. Find walks the key from a given node or
 * from the current document, GetStringVal turns the result into text, and the number and bool
 * getters parse that text. Array elements are converted by index in GetArrayVal. The _PS getters
 * try the platform's key before the plain one, and they treat unreadable values differently: they
 * give 0 or false without a report, where the plain getters report and give the default.
 */
namespace DuridaRuvir;

// The typed getters. Missing keys give the default in silence; values that cannot be read are reported.
public sealed partial class AppSettingsService
{
    /// <summary>
    /// Passed as the default by the _PS getters, so that they can tell a missing key from any real
    /// value.
    /// </summary>
    public const string STR_NOT_FOUND = "#-NotFound-#";

    private static Json? Find(string key, Json? scope)
    {
        // A null or missing scope falls back to the root of the current document. jn is read once
        // here, so the whole walk stays in one document even if another thread sees it replaced
        // meanwhile.
        var node = scope is null or { IsMissing: true } ? m_Instance?.jn : scope;
        if (node is null) return null;
        // "AnalyticsService.SampleFrequency" takes two steps: into AnalyticsService, then to
        // SampleFrequency within it.
        foreach (var piece in key.AsSpan().Split('.')) node = node.At(key.AsSpan()[piece]);
        return node.IsMissing ? null : node;
    }

    /// <summary>
    /// Empty text counts as missing and gives the default too.
    /// </summary>
    public static string GetStringVal(string key, string defaultVal = "", bool logWarning = true, Json? jnSettings = null) =>
        Find(key, jnSettings) is { } n && TextOf(n) is { Length: > 0 } text ? text : defaultVal;

    /// <summary>
    /// A JSON null becomes the word "null" rather than empty text, so a null that Find returns does
    /// not pass for a missing key.
    /// </summary>
    private static string TextOf(Json n) => n.IsNull ? "null" : n.AsText;

    /// <summary>
    /// With a default of 100, "250" gives 250, a missing key gives 100 in silence, and "abc" gives
    /// 100 with a report.
    /// </summary>
    public static int GetIntVal(string key, int defaultVal = 0, bool logWarning = true, Json? jnSettings = null)
    {
        var text = GetStringVal(key, "", logWarning, jnSettings);
        if (text.Length == 0) return defaultVal;
        if (Util.TryParseInt(text, out int v)) return v;
        UtilExt.GA_LogException("AppSettings value not int for key: " + key, false);
        return defaultVal;
    }

    public static uint GetUintVal(string key, uint defaultVal = 0, bool logWarning = true, Json? jnSettings = null)
    {
        var text = GetStringVal(key, "", logWarning, jnSettings);
        if (text.Length == 0) return defaultVal;
        if (Util.TryParseUint(text, out uint v)) return v;
        UtilExt.GA_LogException("AppSettings value not int for key: " + key, false);
        return defaultVal;
    }

    public static float GetFloatVal(string key, float defaultVal = 0, bool logWarning = true, Json? jnSettings = null)
    {
        var text = GetStringVal(key, "", logWarning, jnSettings);
        if (text.Length == 0) return defaultVal;
        if (Util.TryParseFloat(text, out float v)) return v;
        UtilExt.GA_LogException("AppSettings value not float for key: " + key, false);
        return defaultVal;
    }

    public static bool GetBoolVal(string key, bool defaultVal = false, bool logWarning = true, Json? jnSettings = null)
    {
        var text = GetStringVal(key, "", logWarning, jnSettings);
        if (text.Length == 0) return defaultVal;
        if (Util.TryParseBool(text, out bool v)) return v;
        UtilExt.GA_LogException("AppSettings value not bool for key: " + key, false);
        return defaultVal;
    }

    /// <summary>
    /// Needs the service instance even when a node is passed in, unlike GetStringVal, which can
    /// read a given node without it.
    /// </summary>
    public static Json? GetJsonNode(string key, bool logWarning = true, Json? jnSettings = null) =>
        m_Instance is null ? null : Find(key, jnSettings);

    public static Json? GetJsonArr(string key, bool logWarning = true, Json? jnSettings = null)
    {
        if (GetJsonNode(key, logWarning, jnSettings) is not { } n) return null;
        if (n.IsArray) return n;
        UtilExt.GA_LogException("AppSettings value not an array for key: " + key, false);
        return null;
    }

    public static T GetArrayVal<T>(Json? jnArr, int indx, T defaultVal, bool logWarning = true, bool bClampIndx = false)
    {
        if (jnArr is null or { IsMissing: true }) return defaultVal;
        // With three elements, index 5 becomes 2 and -1 becomes 0. An empty array is left out
        // because Math.Clamp throws when the upper bound is below the lower; the bounds check
        // below then gives the default.
        if (bClampIndx && jnArr.Count > 0) indx = Math.Clamp(indx, 0, jnArr.Count - 1);
        if (indx >= jnArr.Count)
        {
            UtilExt.GA_LogExceptionFormat("Error: AppSettings value at array indx:{0} is out of bounds. jnArr:{1}", false, indx, jnArr);
            return defaultVal;
        }
        try
        {
            // The invariant culture makes "1.5" read alike on every device. Asked for as an int,
            // "1.5" throws and ends in the default.
            var value = (T)Convert.ChangeType(TextOf(jnArr[indx]), typeof(T), CultureInfo.InvariantCulture);
            // Thrown inside the try on purpose: the catch below reports it and gives the default,
            // as for any unreadable element.
            return value is float f && !float.IsFinite(f) ? throw new FormatException("not finite") : value;
        }
        catch (Exception e) when (e is FormatException or OverflowException or InvalidCastException)
        {
            UtilExt.GA_LogExceptionFormat("Error: AppSettings value at array indx:{0} is not of type:{1}. jnArr:{2}", false, indx,
                typeof(T).Name, jnArr);
            return defaultVal;
        }
    }

    public static T GetArrayVal<T>(string key, int indx, T defaultVal, bool logWarning = true, Json? jnSettings = null,
        bool bClampIndx = false) =>
        GetArrayVal(GetJsonArr(key, logWarning, jnSettings), indx, defaultVal, logWarning, bClampIndx);

    // ---- values that may differ by platform: the platform's own key goes first

    public static string AppendPlatform(string key) => key + "-Android";

    public static string GetStringVal_PS(string key, string defaultVal = "", bool logWarning = true, Json? jnSettings = null)
    {
        // The suffix lands on the last piece of the key: "a.b" is looked up as "a.b-Android". An
        // empty platform value falls through to the plain key.
        var text = GetStringVal(AppendPlatform(key), STR_NOT_FOUND, false, jnSettings);
        return text != STR_NOT_FOUND ? text : GetStringVal(key, defaultVal, logWarning, jnSettings);
    }

    /// <summary>
    /// With a default of 30, a key missing in both forms gives 30, but "abc" gives 0.
    /// </summary>
    public static int GetIntVal_PS(string key, int defaultVal = 0, bool logWarning = true, Json? jnSettings = null) =>
        GetStringVal_PS(key, STR_NOT_FOUND, logWarning, jnSettings) is var t && t == STR_NOT_FOUND ? defaultVal
        : int.TryParse(t, NumberStyles.Integer, CultureInfo.InvariantCulture, out int v) ? v : 0;

    /// <summary>
    /// Commas are taken as thousands separators, so "1,5" reads as 15. NaN and infinity give 0.
    /// </summary>
    public static float GetFloatVal_PS(string key, float defaultVal = 0, bool logWarning = true, Json? jnSettings = null) =>
        GetStringVal_PS(key, STR_NOT_FOUND, logWarning, jnSettings) is var t && t == STR_NOT_FOUND ? defaultVal
        : float.TryParse(t, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out float v)
            && float.IsFinite(v) ? v : 0;

    /// <summary>
    /// Text other than true or false, such as "1", gives false even when the default is true.
    /// </summary>
    public static bool GetBoolVal_PS(string key, bool defaultVal = false, bool logWarning = true, Json? jnSettings = null) =>
        GetStringVal_PS(key, STR_NOT_FOUND, logWarning, jnSettings) is var t && t == STR_NOT_FOUND ? defaultVal
            : bool.TryParse(t, out bool v) && v;
}
