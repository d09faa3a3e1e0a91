/*
 * Turns lists and enumerations into comma-separated text and back, and draws random elements and
 * points through Rng. The readers differ in strictness: FromCSV and CSVToList_enum raise on a
 * malformed piece, CSVToList logs it and goes on with 0, and CSVToList_string takes the pieces as
 * they stand. CSVToList and CSVToList_string clear the caller's list first, whereas StringSplit
 * and CSVToList_enum add to what is there. No state is kept between calls, and numbers are written
 * and read in the invariant culture.
 */
using System.Text;

namespace DuridaRuvir;

// Lists, enumerations, random picks and comma-separated values.
public static partial class Util
{
    /// <summary>
    /// No match gives the default of T, which for a value type looks like a real find: a search
    /// among ints gives 0.
    /// </summary>
    public static T? FindFirst<T>(LinkedList<T> list, Func<T, bool> predicate)
    {
        foreach (var item in list)
            if (predicate(item)) return item;
        return default;
    }

    public static void InitArray<T>(T[] arr, T val) => Array.Fill(arr, val);

    /// <summary>
    /// Names and values both come sorted by the unsigned size of the constants, not by declaration,
    /// so the same index in both arrays means the same member.
    /// </summary>
    public static string[] GetEnumNames<T>() where T : struct, Enum => Enum.GetNames<T>();
    public static T[] GetEnumValues<T>() where T : struct, Enum => Enum.GetValues<T>();
    /// <summary>Raises for a name that the enumeration lacks.</summary>
    public static T ParseEnum<T>(string val) where T : struct, Enum => Enum.Parse<T>(val);

    public static T TryParseEnum<T>(string val, T defalutVal) where T : struct, Enum
    {
        // The match is case-sensitive. Text made of digits parses too, even when no member has
        // that number, so the default covers only text that is neither.
        if (Enum.TryParse<T>(val, out var v)) return v;
        LogExceptionFormat("ParseEnum failed. T:{0}, val:{1}.", typeof(T).Name, val);
        return defalutVal;
    }

    /// <summary>Appends; the first piece that is no name of the enumeration raises.</summary>
    public static void CSVToList_enum<T>(string csv, List<T> list) where T : struct, Enum
    {
        foreach (var piece in csv.Split(',')) list.Add(ParseEnum<T>(piece.Trim()));
    }

    /// <summary>
    /// Keeps the first occurrence of each text and the order of the rest; the ordinal comparison
    /// holds "a" and "A" apart.
    /// </summary>
    public static string[] RemoveDuplicates(IEnumerable<string> strArr) => [.. strArr.Distinct(StringComparer.Ordinal)];

    /// <summary>The list must not be empty.</summary>
    public static T GetRandomElement<T>(IReadOnlyList<T> arr) => arr[Rng.Range(0, arr.Count)];
    public static T GetRandomValFromList<T>(IReadOnlyList<T>? arr, T defaultVal) =>
        arr is { Count: > 0 } ? GetRandomElement(arr) : defaultVal;
    public static float GetRandomFloat(Vector2 fMinMax) => Rng.Range(fMinMax.X, fMinMax.Y);
    public static Vector3 GetRandomVec3(Vector2 xMinMax, Vector2 yMinMax) => new(GetRandomFloat(xMinMax), GetRandomFloat(yMinMax), 0);

    /// <summary>Appends the trimmed pieces that are not empty.</summary>
    public static void StringSplit(string str, char c, [NotNull] ref List<string>? lstOut)
    {
        // Pieces are trimmed before empty ones are dropped, so "a, ,b" gives "a" and "b".
        var pieces = str.Split(c, StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        lstOut ??= new List<string>(pieces.Length);
        lstOut.AddRange(pieces);
    }

    public static void TrimStringList(IList<string> sArr)
    {
        for (int i = 0; i < sArr.Count; i++) sArr[i] = sArr[i].Trim();
    }

    public static void StringAppend(StringBuilder sbTo, StringBuilder sbFrom) => sbTo.Append(sbFrom);
    /// <summary>Appends the characters from <paramref name="iStart"/> up to the place <paramref name="length"/>.</summary>
    public static void StringAppend(StringBuilder sbTo, StringBuilder sbFrom, int iStart, int length)
    {
        // The last argument is an end position, not a count: from 2 up to 5 appends the three
        // characters at 2, 3 and 4. An empty or reversed range appends nothing.
        if (iStart < length) sbTo.Append(sbFrom, iStart, length - iStart);
    }

    // ---- comma-separated values

    public static string ListToCSV_int(IEnumerable<int> list) => string.Join(',', list.Select(ToString));
    public static string ListToCSV_string(IEnumerable<string>? list) => list is null ? "" : string.Join(',', list);
    public static string ListToStringConcat(IEnumerable<string>? list) => list is null ? "" : string.Concat(list);
    /// <summary>
    /// A null becomes an empty piece and keeps its place: 1, null, 2.5 gives "1,,2.5".
    /// </summary>
    public static string ToCSV(params object?[] vals) => string.Join(',', vals.Select(static v => Convert.ToString(v, Inv)));

    /// <summary>Fills the list anew; a piece that is no whole number is logged and counts 0.</summary>
    public static void CSVToList(string? csv, [NotNull] ref List<int>? list)
    {
        list ??= [];
        list.Clear();
        if (string.IsNullOrWhiteSpace(csv)) return;
        var pieces = csv.Trim().Split(',');
        for (int i = 0; i < pieces.Length; i++)
        {
            // A failed TryParse leaves v at 0, and that 0 is still added, so later numbers keep
            // their positions: "3,x,5" gives 3, 0, 5 and logs index 1.
            if (!int.TryParse(pieces[i], NumberStyles.Integer, Inv, out int v))
                Log.Error(Format("CSVToList failed for csv:{0}, at indx:{1}", csv.Trim(), i));
            list.Add(v);
        }
    }

    public static void CSVToList_string(string? csv, [NotNull] ref List<string>? list)
    {
        list ??= [];
        list.Clear();
        // Only the ends of the whole text are trimmed. " a, b," gives "a", " b" and an empty last
        // piece.
        if (!string.IsNullOrWhiteSpace(csv)) list.AddRange(csv.Trim().Split(','));
    }

    /// <summary>A missing piece gives 0, a malformed one raises.</summary>
    public static void FromCSV(string? csv, out int val0, out int val1) => FromCSV(csv, 2, out val0, out val1, out _);
    public static void FromCSV(string? csv, out int val0, out int val1, out int val2) => FromCSV(csv, 3, out val0, out val1, out val2);

    /// <summary>
    /// Serves both public overloads: "7" gives 7, 0, 0. With a count of 2 a third piece is not even
    /// parsed, so it cannot raise; an empty piece within the count, as in "7,,9", does.
    /// </summary>
    private static void FromCSV(string? csv, int count, out int val0, out int val1, out int val2)
    {
        val0 = val1 = val2 = 0;
        if (string.IsNullOrEmpty(csv)) return;
        var pieces = csv.Split(',');
        val0 = ParseInt(pieces[0]);
        if (pieces.Length > 1) val1 = ParseInt(pieces[1]);
        if (pieces.Length > 2 && count > 2) val2 = ParseInt(pieces[2]);
    }
}
