using System.Buffers;

namespace DuridaRuvir;

/// <summary>
/// Which way each character of a paragraph reads. Even levels run left to right and odd ones right to left; 2 is a number or a foreign
/// word inside a text that reads from the right.
/// </summary>
internal static class ReadingOrder
{
    private enum Way : byte { Left, Right, Number, Either }

    private static readonly SearchValues<char> FromTheRight = SearchValues.Create(
        [.. Range('\u0590', '\u08FF'), .. Range('\uFB1D', '\uFDFF'), .. Range('\uFE70', '\uFEFC')]);

    private static IEnumerable<char> Range(int first, int last) => Enumerable.Range(first, last - first + 1).Select(static c => (char)c);

    public static bool Turns(ReadOnlySpan<char> text) => text.ContainsAny(FromTheRight);

    /// <summary>0, or 1 for a paragraph whose first letter reads from the right.</summary>
    public static byte BaseOf(ReadOnlySpan<char> paragraph)
    {
        for (int i = 0; i < paragraph.Length; i++)
            if (WayOf(paragraph, i) is var way and (Way.Left or Way.Right)) return (byte)way;
        return 0;
    }

    /// <summary>Finds the levels, and turns brackets to the side from which they are read.</summary>
    public static void Read(Span<char> paragraph, Span<byte> levels)
    {
        Way whole = (Way)BaseOf(paragraph), before = whole;
        byte left = (byte)(whole == Way.Left ? 0 : 2);
        for (int i = 0, end; i < paragraph.Length; i = end)
        {
            var way = WayOf(paragraph, i);
            end = i + 1;
            if (way == Way.Either)
            {
                // Blanks and signs go with their neighbours if these agree, else with the paragraph.
                while (end < paragraph.Length && WayOf(paragraph, end) == Way.Either) end++;
                var after = end == paragraph.Length ? whole : WayOf(paragraph, end);
                way = after == before || after == Way.Number ? before : whole;
            }
            else if (way != Way.Number) before = way;
            levels[i..end].Fill(way switch { Way.Right => 1, Way.Left => left, _ => before == Way.Right ? (byte)2 : left });
        }
        for (int i = 0; i < paragraph.Length; i++)
            if (levels[i] == 1 && "()[]{}<>«»".IndexOf(paragraph[i]) is >= 0 and var bracket) paragraph[i] = "()[]{}<>«»"[bracket ^ 1];
    }

    private static Way WayOf(ReadOnlySpan<char> text, int i)
    {
        char c = text[i];
        if (char.IsDigit(c)) return Way.Number;
        if (Turns(text.Slice(i, 1))) return Way.Right;
        if (char.IsLetter(c)) return Way.Left;
        // 3-1, 12:30 and 0.5 are one number; so is 10%.
        bool joins = i > 0 && char.IsDigit(text[i - 1]) && (c == '%' || ".,:/-+".Contains(c) && i + 1 < text.Length && char.IsDigit(text[i + 1]));
        return joins ? Way.Number : Way.Either;
    }
}
