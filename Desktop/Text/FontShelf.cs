using System.Text;
using SkiaSharp;

namespace DuridaRuvir;

/// <summary>All fonts in use: the interface's own face, and the system's for scripts that it lacks.</summary>
internal sealed class FontShelf(string fontAssembly)
{
    /// <summary>
    /// What is done to Bold, in parts of the size: thicker strokes, room added to each letter, and letters drawn this much narrower.
    /// </summary>
    public readonly record struct Weight(float Heavier, float Wider, float Narrower);

    /// <summary>A font file with what is done to it.</summary>
    public sealed record Cut(Typeface Typeface, Weight Weight, bool Italic);

    // Fitted pixel by pixel to drawn samples of the letters.
    private static readonly Weight ExtraBold = new(0.018f, 0.006f, 0), Black = new(0.044f, -0.012f, 0.012f);
    /// <summary>Bold for a system font that has none.</summary>
    private static readonly Weight Bold = new(0.03f, 0.01f, 0);
    /// <summary>What letters that hang from a bar lack beside Latin ones.</summary>
    private const float Thin = 0.012f;

    private readonly Dictionary<string, byte[]> _files = InterFonts.Read(fontAssembly);
    private readonly Typeface?[] _faces = new Typeface?[4];
    private readonly List<Cut> _cuts = [];
    private readonly List<Typeface> _system = [];
    private readonly Dictionary<(int Rune, bool Bold), Typeface?> _systemOf = [];

    public Cut this[int index] => _cuts[index];

    public Typeface FaceOf(Face face)
    {
        int i = Math.Min((int)face, 3);
        return _faces[i] ??= new Typeface(_files[(Face)i switch
        {
            Face.Regular => "Inter-Regular",
            Face.Medium => "Inter-Medium",
            Face.SemiBold => "Inter-SemiBold",
            _ => "Inter-Bold",
        }])
        { IsBold = (Face)i >= Face.SemiBold };
    }

    /// <summary>The number by which glyphs name their font.</summary>
    public int CutOf(Typeface typeface, Face face, bool italic)
    {
        var weight = face switch { Face.ExtraBold => ExtraBold, Face.Black => Black, _ => default };
        if (IsBold(face) && !typeface.IsBold && weight.Heavier < Bold.Heavier) weight = Bold;
        if (typeface.Size > 1) weight = weight with { Heavier = weight.Heavier + Thin };
        for (int i = 0; i < _cuts.Count; i++)
            if (ReferenceEquals(_cuts[i].Typeface, typeface) && _cuts[i].Weight == weight && _cuts[i].Italic == italic) return i;
        _cuts.Add(new Cut(typeface, weight, italic));
        return _cuts.Count - 1;
    }

    private static bool IsBold(Face face) => face >= Face.Bold;

    /// <summary>The font for the text from here on, and how far it serves.</summary>
    public Typeface TypefaceAt(ReadOnlySpan<char> text, int from, Face face, out int to)
    {
        var own = FaceOf(face);
        Typeface? run = null;
        for (to = from; to < text.Length;)
        {
            Rune.DecodeFromUtf16(text[to..], out var rune, out int length);
            // Marks, joiners and blanks stay with what stands before them; only the blanks of smileys are too wide.
            bool follows = run is not null && (rune.Value is 0x200C or 0x200D or 0xFE0F || rune.Value is ' ' && run.Colored is null
                || Rune.GetUnicodeCategory(rune) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark
                    or UnicodeCategory.EnclosingMark);
            var typeface = follows ? run! : Named(face) is { } named && named.Has(rune.Value) ? named
                : rune.Value < 128 || own.Has(rune.Value) ? own
                : SystemTypeface(rune.Value, IsBold(face)) ?? own;
            if (run is not null && !ReferenceEquals(run, typeface)) break;
            run = typeface;
            to += length;
        }
        return run ?? own;
    }

    private readonly Dictionary<(string Family, bool Bold), Typeface?> _named = [];

    /// <summary>The font that the player's language asks for by its name.</summary>
    private Typeface? Named(Face face)
    {
        if (Lettering.Current.Font is not { Length: > 0 } family) return null;
        if (_named.TryGetValue((family, IsBold(face)), out var known)) return known;
        using var match = SKFontManager.Default.MatchFamily(family, StyleOf(IsBold(face)));
        bool isIt = match is not null && match.FamilyName.Equals(family, StringComparison.OrdinalIgnoreCase);
        return _named[(family, IsBold(face))] = isIt ? Read(match!, IsBold(face), 1) : null;
    }

    /// <summary>A font of the system that has the character; those found before serve first, so that a text keeps one face.</summary>
    private Typeface? SystemTypeface(int rune, bool bold)
    {
        if (_systemOf.TryGetValue((rune, bold), out var known)) return known;
        var found = _system.Find(t => t.AskedBold == bold && t.Has(rune)) ?? FindSystemTypeface(rune, bold);
        if (found is not null && !_system.Contains(found)) _system.Add(found);
        return _systemOf[(rune, bold)] = found;
    }

    /// <summary>Takes a while on a computer with many; the first letter of another script would wait for it.</summary>
    public static void ReadSystemFonts() => _ = SKFontManager.Default.FontFamilyCount;

    private const int FirstSmiley = 0x1F000, FirstDevanagari = 0x900, LastDevanagari = 0x97F;
    /// <summary>Letters that hang from a bar are small beside Latin ones of the same size.</summary>
    private const float DevanagariSize = 1.2f;

    private static Typeface? FindSystemTypeface(int rune, bool bold)
    {
        try
        {
            var fonts = SKFontManager.Default;
            var style = StyleOf(bold);
            var match = fonts.MatchCharacter(null, style, [], rune);
            // Without the system's own matching, look into each family: for smileys those with colours, then faces without serifs.
            match ??= fonts.FontFamilies.OrderBy(f => rune >= FirstSmiley && f.Contains("Emoji") ? 0 : 1)
                .ThenBy(static f => f.Contains("Sans", StringComparison.OrdinalIgnoreCase) ? 0 : 1)
                .ThenBy(static f => f, StringComparer.Ordinal)
                .Select(f => fonts.MatchFamily(f, style)).FirstOrDefault(t => t is not null && Draws(t, rune));
            return match is null ? null : Read(match, bold, rune is >= FirstDevanagari and <= LastDevanagari ? DevanagariSize : 1);
        }
        catch (Exception e)
        {
            Log.Exception(e);
            return null;
        }
    }

    private static SKFontStyle StyleOf(bool bold) => new(bold ? SKFontStyleWeight.Bold : SKFontStyleWeight.Medium,
        SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);

    private static Typeface? Read(SKTypeface font, bool bold, float size)
    {
        using var stream = font.OpenStream(out int index);
        var file = new byte[stream.Length];
        return stream.Read(file, file.Length) != file.Length ? null
            : new Typeface(file, index, size) { IsBold = font.FontWeight >= 600, AskedBold = bold };
    }

    private static bool Draws(SKTypeface typeface, int rune)
    {
        using var font = new SKFont(typeface);
        return font.ContainsGlyph(rune);
    }
}
