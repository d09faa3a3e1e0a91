namespace DuridaRuvir;

// Numbers and dates that are stored or come from outside: always the invariant culture.
public static partial class Util
{
    private static readonly CultureInfo Inv = CultureInfo.InvariantCulture;

    public static int ParseInt(string text) => int.Parse(text, Inv);
    public static uint ParseUInt(string text) => uint.Parse(text, Inv);
    public static long ParseLong(string text) => long.Parse(text, Inv);
    public static byte ParseByte(string text) => byte.Parse(text, Inv);
    public static float ParseFloat(string text) => float.Parse(text, Inv);
    public static double ParseDouble(string text) => double.Parse(text, Inv);
    public static decimal ParseDecimal(string text) => decimal.Parse(text, Inv);

    /// <summary>Takes any way of writing the number, "1.0" and "(5)" included; 0 on failure.</summary>
    public static bool TryParseInt(string? text, out int value) => int.TryParse(text, NumberStyles.Any, Inv, out value);
    public static bool TryParseUint(string? text, out uint value) => uint.TryParse(text, NumberStyles.Any, Inv, out value);
    /// <summary>"NaN" and what is endless are no numbers to play with.</summary>
    public static bool TryParseFloat(string? text, out float value)
    {
        if (float.TryParse(text, NumberStyles.Any, Inv, out value) && float.IsFinite(value)) return true;
        value = 0;
        return false;
    }

    public static bool TryParseDouble(string? text, out double value) => double.TryParse(text, NumberStyles.Any, Inv, out value);
    public static bool TryParseBool(string? text, out bool value) => bool.TryParse(text, out value);
    public static bool TryParseDateTime(string? text, out DateTime value) => DateTime.TryParse(text, Inv, DateTimeStyles.None, out value);
    public static DateTime ParseExactDateTime(string text, string format) => DateTime.ParseExact(text, format, Inv);

    // ---- the one text form of dates

    public const string DateForm = "yyyyMMddHHmmss";

    public static string GetStringFromDateTime(DateTime? dt) => GetStringFromDateTime(DateForm, dt);
    public static string GetStringFromDateTime(string format, DateTime? dt) => dt?.ToString(format, Inv) ?? "";
    public static DateTime? GetDateTimeFromString(string? str) => GetDateTimeFromString(DateForm, str);
    public static DateTime? GetDateTimeFromString(string format, string? str) =>
        DateTime.TryParseExact(str, format, Inv, DateTimeStyles.None, out var dt) ? dt : null;

    // ---- preferences

    public static void PlayerPrefsSave() => Prefs.Flush();
    public static void PlayerPrefsSetInt(string key, int val) => Prefs.SetInt(key, val);
    public static void PlayerPrefsSetFloat(string key, float val) => Prefs.SetFloat(key, val);
    public static void PlayerPrefsSetString(string key, string val) => Prefs.SetText(key, val);
    public static void PlayerPrefsSetDateTime(string key, DateTime? val) => Prefs.SetText(key, GetStringFromDateTime(val));
    public static DateTime? PlayerPrefsGetDateTime(string key) => GetDateTimeFromString(Prefs.GetText(key));

    /// <summary>
    /// So many minutes have passed since the moment that is kept there. One from the future was left by another clock and counts as none.
    /// </summary>
    public static bool PlayerPrefsIsPast(string key, double minutes) =>
        PlayerPrefsGetDateTime(key) is not { } then || (Time.UtcNow - then).TotalMinutes is var passed
            && (passed < 0 || passed >= minutes);
}
