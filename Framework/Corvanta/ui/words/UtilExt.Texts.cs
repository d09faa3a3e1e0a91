using System.Text;

namespace DuridaRuvir;

// Durations and percentages as the player reads them.
public static partial class UtilExt
{
    private const long Minute = 60, Hour = 60 * Minute, Day = 24 * Hour, Month = 30 * Day, Year = 12 * Month;

    private static readonly (string Short, string One, string Many)[] Units =
        [("y", "year", "years"), ("M", "month", "months"), ("d", "day", "days"), ("h", "hour", "hours"), ("m", "min", "mins"),
            ("s", "sec", "secs")];

    /// <summary>
    /// "1 hour 2 mins": the largest unit and the one below it, with a <paramref name="depth"/> of 3 also the next; a unit of 0 is left
    /// out. Minutes and seconds always stand together.
    /// </summary>
    public static string ConvertSecondsToReadableTime(long totalSeconds, bool bShortStrings = false, bool bFullDenominations = false,
        int depth = 2, bool localize = true)
    {
        long t = totalSeconds;
        ReadOnlySpan<long> counts = [t / Year, t / Month % 12, t / Day % 30, t / Hour % 24, t / Minute % 60, t % 60];
        var text = new StringBuilder();
        if (bFullDenominations)
        {
            for (int i = 0; i < counts.Length; i++) text.Append(Util.ToString(counts[i])).Append(Name(i, counts[i]));
            return text.ToString();
        }
        if (t == 0) return (LocNum("0", localize) + Name(5, 0)).Trim();

        int first = 0;
        while (first < 4 && counts[first] < 1) first++;
        for (int i = first; i < Math.Min(counts.Length, first + Math.Clamp(depth, 2, 3)); i++)
            if (counts[i] >= 1) text.Append(LocNum(counts[i], localize)).Append(Name(i, counts[i]));
        return text.ToString().Trim();

        string Name(int unit, long count)
        {
            var name = GetPeriodString(bShortStrings, Units[unit].One, Units[unit].Many, Units[unit].Short, count);
            return AddTimeDenominationSpaces(localize ? LocTimeDeno(name) : name);
        }
    }

    public static string LocTimeDeno(string val) => Loc("t_" + val);
    public static string AddTimeDenominationSpaces(string val) => " " + val + " ";
    public static string GetPeriodString(bool bShort, string strSingular, string strPlural, string strShort, long amt) =>
        bShort ? strShort : amt > 1 ? strPlural : strSingular;
    /// <summary>For texts that do not come from the game's own word lists.</summary>
    public static string LocAjustForLiveText(string text) => Localization.instance.AdjustLiveTextForLanguage(text);

    // ---- percentages, many a second while the chance meter swings

    /// <summary>On, texts are built once and kept until <see cref="ClearPercentStringCache"/>, which a change of language needs.</summary>
    public static bool bPercentStringUseCache;
    private static readonly Dictionary<(string Format, int Decimals, float Value), string> percentStringMaps = [];
    private static readonly StringBuilder sbTmp = new();

    public static void ClearPercentStringCache() => percentStringMaps.Clear();

    public static string GetPercentString(float percent, string format = "{0:0.#}%", int roundToNDecimals = 1, int fixedLength = 0) =>
        GetPercentString(sbTmp, percent, format, roundToNDecimals, fixedLength);

    /// <summary>
    /// With a negative number of decimals the format makes the text, otherwise the rounded digits do; padded on both sides.
    /// </summary>
    public static string GetPercentString(StringBuilder sb, float percent, string format, int roundToNDecimals, int fixedLength)
    {
        float scale = Util.IntPow(10, roundToNDecimals);
        float rounded = MathF.Round(percent * scale, MidpointRounding.ToEven);
        var key = (format, roundToNDecimals, rounded / scale);
        if (bPercentStringUseCache && percentStringMaps.TryGetValue(key, out var known)) return known;

        if (roundToNDecimals < 0) Util.FormatUI(sb, format, percent);
        else
        {
            sb.Clear().Append((long)rounded);
            if (roundToNDecimals > 0)
            {
                int sign = rounded < 0 ? 1 : 0;
                while (sb.Length - sign <= roundToNDecimals) sb.Insert(sign, '0');
                sb.Insert(sb.Length - roundToNDecimals, CultureInfo.CurrentCulture.NumberFormat.PercentDecimalSeparator);
            }
            sb.Append('%');
        }
        LocNum(sb);
        int missing = fixedLength - sb.Length;
        if (missing > 0) sb.Insert(0, " ", missing / 2).Append(' ', missing - missing / 2);
        var text = sb.ToString();
        if (bPercentStringUseCache) percentStringMaps[key] = text;
        return text;
    }
}
