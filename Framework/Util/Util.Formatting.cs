/*
 * Writes numbers and dates as text, fills format strings, and shortens, cleans or hashes texts.
 * Format and the FormatUI that returns a string meet in one private method, which logs a
 * FormatException and hands back the raw format, so a faulty format does not stop the caller.
 * LogExceptionFormat builds its message the same way.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace DuridaRuvir;

// Texts that are stored or sent: invariant culture. Texts the player reads: FormatUI.
public static partial class Util
{
    /// <summary>
    /// Fifteen significant digits hide binary rounding, so 0.1 + 0.2 is written "0.3"; the price is
    /// that the last bits of a double may not survive being read back.
    /// </summary>
    public static string ToString(double value) => value.ToString("G15", Inv);
    public static string ToString(float value) => value.ToString("G7", Inv);
    public static string ToString(long value) => value.ToString(Inv);
    public static string ToString(int value) => value.ToString(Inv);
    public static string ToString(uint value) => value.ToString(Inv);
    public static string ToString(byte value) => value.ToString(Inv);
    public static string ToString(bool value) => value ? "True" : "False";
    public static string ToString(DateTime value) => value.ToString(Inv);
    public static string ToString(DateTime value, string format) => value.ToString(format, Inv);

    /// <summary>Never fails: a bad format is logged and comes back as it is.</summary>
    public static string Format(string format, params object?[] args) => Format(Inv, format, args);

    /// <summary>In the player's own culture.</summary>
    public static string FormatUI(string format, params object?[] args) => Format(CultureInfo.CurrentCulture, format, args);

    public static void FormatUI(StringBuilder builder, string format, params object?[] args)
    {
        // Cleared even when formatting then fails. In that case the raw format is not put in,
        // unlike in the overload that returns a string, and the builder may hold the part appended
        // before the failure.
        builder.Clear();
        try
        {
            builder.AppendFormat(CultureInfo.CurrentCulture, format, args);
        }
        catch (FormatException e)
        {
            Log.Exception(e);
        }
    }

    private static string Format(CultureInfo culture, string format, object?[] args)
    {
        try
        {
            return string.Format(culture, format, args);
        }
        catch (FormatException e)
        {
            Log.Exception(e);
            return format;
        }
    }

    public static void LogExceptionFormat(string format, params object?[] args) =>
        Log.Exception(new InvalidOperationException(Format(format, args)));

    // ---- texts

    /// <summary>Tells one text from another, without the system's library for secrets, which some machines lack.</summary>
    public static string Fingerprint(string text)
    {
        // Each UTF-16 unit is XORed in and then multiplied, so the order of characters counts. The
        // product wraps at 64 bits. Unlike string.GetHashCode, the 16 hex digits are the same in
        // every run, so they can be stored and compared.
        ulong hash = 14695981039346656037;
        foreach (char c in text) hash = (hash ^ c) * 1099511628211;
        return hash.ToString("X16", Inv);
    }

    /// <summary>
    /// The dots count towards the limit: "abcdefghij" with 8 gives "abcde...". Below 4 there is no
    /// room for a letter and the dots, and the text comes back whole.
    /// </summary>
    public static string TruncateWithEllipsis(string str, int maxLength) =>
        string.IsNullOrEmpty(str) || maxLength < 4 || str.Length <= maxLength ? str : str[..(maxLength - 3)] + "...";

    [GeneratedRegex("<.*?>")]
    private static partial Regex HtmlTag();
    /// <summary>
    /// Doubling each "$" keeps Regex.Replace from reading something like "$1" in the replacement as
    /// a group reference.
    /// </summary>
    public static string StripAllHtmlTags(string htmlText, string replaceWith) =>
        HtmlTag().Replace(htmlText, replaceWith.Replace("$", "$$"));

    public static short FindInStringArr(string[] strArr, string str) => (short)Array.IndexOf(strArr, str);
    public static string Substring(string str, int maxLength) => str.Length > maxLength ? str[..maxLength] : str;
    public static string StringClip(string str, int length) => Substring(str, length);
}
