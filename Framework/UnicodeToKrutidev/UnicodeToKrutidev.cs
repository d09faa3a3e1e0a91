namespace DuridaRuvir;

/// <summary>
/// Turns Devanagari into the encoding of old fonts, in which a code stands for a shape and signs stand where they are seen: for languages
/// whose record names such a font. Shifted, the codes are out of the way of Latin letters.
/// </summary>
public static partial class UnicodeToKrutidev
{
    private const char FirstShifted = '\u0A8C', Virama = '\u094D', ShortI = '\u093F', Nukta = '\u093C';
    private const string Signs = "\u093E\u093F\u0940\u0941\u0942\u0943\u0947\u0948\u094B\u094C\u0902\u003A\u0901\u0945";
    private const string WithNukta = "\u0915\u0958\u0916\u0959\u0917\u095A\u091C\u095B\u0921\u095C\u0922\u095D\u0928\u0929\u092B\u095E"
        + "\u092F\u095F\u0930\u0931";

    private static (string From, string To)[]? shiftedTable;

    /// <summary>Leaves characters as they are, such as the braces of placeholders.</summary>
    public static void DoNotTransform(string chars)
    {
        foreach (char c in chars)
            if (Table.FindIndex(r => r.From.Length == 1 && r.From[0] == c) is >= 0 and var at) Table.RemoveAt(at);
    }

    /// <summary>The next shifted text uses the table as it is then.</summary>
    public static void Clear() => shiftedTable = null;

    public static string ReplaceFirstOccurrence(string Source, string Find, string Replace) =>
        Source.IndexOf(Find, StringComparison.Ordinal) is >= 0 and var at ? Source[..at] + Replace + Source[(at + Find.Length)..] : Source;

    /// <summary>Throws for a text that begins with a sign that belongs to the letter before it.</summary>
    public static string UnicodeToKrutiDev(string text, bool shifted)
    {
        text = Quotes(text, "'", Code('\u005E'), Code('\u002A'));
        text = Quotes(text, "\"", Code('\u00DF'), Code('\u00DE'));
        for (int i = 0; i < WithNukta.Length; i += 2)
            text = text.Replace(string.Concat(WithNukta[i], Nukta), WithNukta[i + 1].ToString(), StringComparison.Ordinal);
        text = MoveReph(MoveShortI(text, Code('\u0066')), Code('\u005A'));
        if (shifted)
        {
            shiftedTable ??= [.. Table.Select(static r => (r.From, string.Concat(r.To.Select(Shift))))];
            foreach (var (from, to) in shiftedTable) text = text.Replace(from, to, StringComparison.Ordinal);
            return text;
        }
        foreach (var (from, to) in Table)
            while (text.Contains(from, StringComparison.Ordinal) && !to.Contains(from, StringComparison.Ordinal))
                text = text.Replace(from, to, StringComparison.Ordinal);
        return text;

        char Code(char plain) => shifted ? Shift(plain) : plain;
    }

    private static char Shift(char plain)
    {
        int at = Codes.IndexOf(plain);
        // Two letters share the places of others.
        return at < 0 ? plain : at == 196 ? '\u0B44' : at == 197 ? '\u0B31' : (char)(FirstShifted + at);
    }

    /// <summary>In turn opening and closing ones.</summary>
    private static string Quotes(string text, string straight, char opening, char closing)
    {
        for (bool opens = true; text.Contains(straight, StringComparison.Ordinal); opens = !opens)
            text = ReplaceFirstOccurrence(text, straight, (opens ? opening : closing).ToString());
        return text;
    }

    /// <summary>It is seen before the whole conjunct that it follows.</summary>
    private static string MoveShortI(string text, char sign)
    {
        var letters = text.ToList();
        for (int i = letters.IndexOf(ShortI); i >= 0; i = letters.IndexOf(ShortI))
        {
            if (i == 0) throw new FormatException("A sign without a letter");
            letters.RemoveAt(i);
            for (i--; i > 1 && letters[i - 1] == Virama; i -= 2) { }
            letters.Insert(i, sign);
        }
        return string.Concat(letters);
    }

    /// <summary>A half r is seen above the end of the conjunct that it begins. One at the very start moves like any other.</summary>
    private static string MoveReph(string text, char reph)
    {
        for (int a; (a = text.IndexOf("\u0930\u094D", StringComparison.Ordinal)) >= 0;)
        {
            int end = a + 2;
            // Without a letter behind it, it is a half r and stays one.
            if (end >= text.Length || text[end] is not (>= '\u0904' and <= '\u0939' or >= '\u0958' and <= '\u0961'
                or '\u0066' or '\u0AD2')) return text[..end] + MoveReph(text[end..], reph);
            if (text[end] is '\u0066' or '\u0AD2') end++;
            for (end++; end + 1 < text.Length && text[end] == Virama; end += 2) { }
            while (end < text.Length && Signs.Contains(text[end])) end++;
            text = text[..a] + text[(a + 2)..end] + reph + text[end..];
        }
        return text;
    }
}
