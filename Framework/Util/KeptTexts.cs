using System.Runtime.InteropServices;

namespace DuridaRuvir;

/// <summary>What is kept as a text of a certain form: several whole numbers as "3,0,12", and dates.</summary>
public static class KeptTexts
{
    private const int Longest = 12; // "-2147483648,"

    /// <summary>So many numbers as there are. What cannot be read counts 0, and the rest is read.</summary>
    public static void Keep(this Ledger l, string key, Span<int> numbers)
    {
        if (!l.Reads)
        {
            l.Put(key, numbers);
            return;
        }
        var pieces = l.Node[key].AsText.Split(',');
        for (int i = 0; i < numbers.Length; i++) numbers[i] = i < pieces.Length ? Number(pieces[i]) : 0;
    }

    /// <summary>A list of any length.</summary>
    public static void Keep(this Ledger l, string key, List<int> numbers)
    {
        if (!l.Reads)
        {
            l.Put(key, CollectionsMarshal.AsSpan(numbers));
            return;
        }
        numbers.Clear();
        if (l.Node[key].AsText is { Length: > 0 } text) numbers.AddRange(text.Split(',').Select(Number));
    }

    public static void Put(this Ledger l, string key, ReadOnlySpan<int> numbers)
    {
        int most = numbers.Length * Longest, length = 0;
        Span<char> letters = most <= 512 ? stackalloc char[512] : new char[most];
        for (int i = 0; i < numbers.Length; i++)
        {
            if (i > 0) letters[length++] = ',';
            numbers[i].TryFormat(letters[length..], out int more, default, CultureInfo.InvariantCulture);
            length += more;
        }
        l.Put(key, letters[..length]);
    }

    private static int Number(string piece) => int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out int n) ? n : 0;

    /// <summary>Nothing, and what cannot be read, is no date.</summary>
    public static void Keep(this Ledger l, string key, ref DateTime? date, string form = Util.DateForm)
    {
        if (l.Reads)
        {
            date = Util.GetDateTimeFromString(form, l.Node[key].AsText);
            return;
        }
        Span<char> letters = stackalloc char[32];
        int length = 0;
        date?.TryFormat(letters, out length, form, CultureInfo.InvariantCulture);
        l.Put(key, letters[..length]);
    }
}
