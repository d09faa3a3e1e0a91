using System.Buffers;

namespace DuridaRuvir;

/// <summary>
/// Which way each character of a paragraph reads. Even levels run left to right and odd ones right to left; 2 is a number or a foreign
/// word inside a text that reads from the right.
/// </summary>
internal static class ReadingOrder
{
    private const byte Left = 0, Right = 1, Number = 2, Open = 3;
    private const string Brackets = "()[]{}<>«»";

    private static readonly SearchValues<char> FromTheRight = SearchValues.Create(
        [.. Range('\u0590', '\u08FF'), .. Range('\uFB1D', '\uFDFF'), .. Range('\uFE70', '\uFEFC')]);

    private static IEnumerable<char> Range(int first, int last) => Enumerable.Range(first, last - first + 1).Select(static c => (char)c);

    public static bool Turns(ReadOnlySpan<char> text) => text.ContainsAny(FromTheRight);

    /// <summary>0, or 1 for a paragraph whose first letter reads from the right.</summary>
    public static byte BaseOf(ReadOnlySpan<char> paragraph)
    {
        for (int i = 0; i < paragraph.Length; i++)
            if (WayOf(paragraph, i) is var way and (Left or Right)) return way;
        return Left;
    }

    /// <summary>Finds the levels, and turns brackets to the side from which they are read.</summary>
    public static void Read(Span<char> paragraph, Span<byte> levels)
    {
        byte whole = BaseOf(paragraph);
        var ways = levels[..paragraph.Length];
        byte before = whole;
        for (int i = 0; i < ways.Length; i++)
        {
            ways[i] = WayOf(paragraph, i);
            if (ways[i] is Left or Right) before = ways[i];
            else if (ways[i] == Number && before == Left) ways[i] = Left;
        }
        for (int i = 0; i < ways.Length; i++)
            if (ways[i] == Open && Brackets.IndexOf(paragraph[i]) is >= 0 and var b && b % 2 == 0
                && PartnerOf(paragraph, i) is > 0 and var end && WayOfPair(ways, i, end, whole) is var way and not Open)
                ways[i] = ways[end] = way;
        // Blanks and signs go with their neighbours if these agree, else with the paragraph. Numbers side with who reads from the right.
        before = whole;
        for (int i = 0, end; i < ways.Length; i = end)
        {
            for (end = i; end < ways.Length && ways[end] == Open;) end++;
            byte after = end == ways.Length ? whole : Side(ways[end]);
            ways[i..end].Fill(before == after ? before : whole);
            if (end < ways.Length) before = Side(ways[end++]);
        }
        for (int i = 0; i < ways.Length; i++)
        {
            if (ways[i] == Right && Brackets.IndexOf(paragraph[i]) is >= 0 and var bracket) paragraph[i] = Brackets[bracket ^ 1];
            if (ways[i] == Left && whole == Right) ways[i] = 2;
        }
    }

    private static byte Side(byte way) => way == Number ? Right : way;

    private static int PartnerOf(ReadOnlySpan<char> text, int open)
    {
        char closing = Brackets[Brackets.IndexOf(text[open]) + 1];
        for (int i = open + 1, depth = 1; i < text.Length; i++)
            if (text[i] == text[open]) depth++;
            else if (text[i] == closing && --depth == 0) return i;
        return -1;
    }

    /// <summary>Both brackets of a pair go with the paragraph if something between them does, else with what stands before them.</summary>
    private static byte WayOfPair(ReadOnlySpan<byte> ways, int open, int end, byte whole)
    {
        byte inside = Open;
        foreach (byte way in ways[(open + 1)..end])
            if (way != Open && (inside = Side(way)) == whole) return whole;
        if (inside == Open) return Open;
        for (int i = open - 1; i >= 0; i--)
            if (ways[i] != Open) return Side(ways[i]);
        return whole;
    }

    private static byte WayOf(ReadOnlySpan<char> text, int i)
    {
        char c = text[i];
        if (char.IsDigit(c)) return Number;
        if (Turns(text.Slice(i, 1))) return Right;
        if (char.IsLetter(c)) return Left;
        // 3-1, 12:30 and 0.5 are one number; so is 10%.
        bool joins = i > 0 && char.IsDigit(text[i - 1])
            && (c == '%' || ".,:/-+".Contains(c) && i + 1 < text.Length && char.IsDigit(text[i + 1]));
        return joins ? Number : Open;
    }
}
