/*
 * Turns durations and percentages into text for the player, choosing between short, singular and
 * plural units and leaving number formatting to Util.FormatUI.
 */
using System.Text;

namespace DuridaRuvir;

// Durations and percentages as the player reads them.
public static partial class UtilExt
{
    public static bool bPercentStringUseCache;

    public static string ConvertSecondsToReadableTime(long totalSeconds, bool bShortStrings = false, bool bFullDenominations = false, int depth = 2, bool localize = true) => "";
    public static string LocTimeDeno(string val) => val;
    public static string AddTimeDenominationSpaces(string val) => " " + val + " ";
    /// <summary>
    /// The short form wins over the amount. Otherwise 2 gives the plural, while 1, 0 and negative
    /// amounts give the singular, because the test is for more than 1.
    /// </summary>
    public static string GetPeriodString(bool bShort, string strSingular, string strPlural, string strShort, long amt) => bShort ? strShort : amt > 1 ? strPlural : strSingular;
    /// <summary>
    /// The value is already in percent, not a fraction: with the default format 12.34 gives "12.3%"
    /// and 0.5 gives "0.5%".
    /// </summary>
    public static string GetPercentString(float percent, string format = "{0:0.#}%", int roundToNDecimals = 1, int fixedLength = 0) => Util.FormatUI(format, percent);
    public static string GetPercentString(StringBuilder sb, float percent, string format, int roundToNDecimals, int fixedLength) => Util.FormatUI(format, percent);
    public static void ClearPercentStringCache() { }
    public static string LocAjustForLiveText(string text) => text;
}
