using System.Runtime.InteropServices;
using System.Text;
using HarfBuzzSharp;
using SkiaSharp;

namespace DuridaRuvir;

/// <summary>Text: shaping with tabular digits, heavier and slanted cuts made from Bold, other scripts from the system's fonts.</summary>
internal sealed partial class InterfaceAtlas
{
    /// <summary>What is done to Bold, in parts of the size: thicker strokes, room added to each letter, and letters drawn this much narrower.</summary>
    private readonly record struct Weight(float Heavier, float Wider, float Narrower);

    /// <summary>A font file with what is done to it.</summary>
    private sealed record Cut(Typeface Typeface, Weight Weight, bool Italic);

    private readonly record struct GlyphKey(int Cut, ushort Id, int Quarter, float Size);

    // Fitted to the pictures of the art direction, pixel by pixel.
    private static readonly Weight ExtraBold = new(0.018f, 0.006f, 0), Black = new(0.044f, -0.012f, 0.012f);
    private const float Slant = 0.17f, CapHeight = 0.727f;
    private static readonly Feature[] Features = [Feature.Parse("tnum"), Feature.Parse("cv11")];

    private readonly Dictionary<string, byte[]> _files;
    private readonly Typeface?[] _faces = new Typeface?[4];
    private readonly List<Cut> _cuts = [];
    private readonly List<Typeface> _system = [];
    private readonly Dictionary<int, Typeface?> _systemOf = [];
    private readonly Dictionary<GlyphKey, (AtlasPlace? Place, Vector2 Offset)> _glyphs = [];
    private readonly HarfBuzzSharp.Buffer _buffer = new();

    private Typeface FaceOf(Face face)
    {
        int i = Math.Min((int)face, 3);
        return _faces[i] ??= Open(_files[(Face)i switch { Face.Regular => "Inter-Regular", Face.Medium => "Inter-Medium", Face.SemiBold => "Inter-SemiBold", _ => "Inter-Bold" }]);
    }

    private static Typeface Open(byte[] file)
    {
        using var data = SKData.CreateCopy(file);
        return new Typeface(SKTypeface.FromData(data), file);
    }

    private int CutOf(Typeface typeface, Face face, bool italic)
    {
        var weight = face switch { Face.ExtraBold => ExtraBold, Face.Black => Black, _ => default };
        for (int i = 0; i < _cuts.Count; i++)
            if (ReferenceEquals(_cuts[i].Typeface, typeface) && _cuts[i].Weight == weight && _cuts[i].Italic == italic) return i;
        _cuts.Add(new Cut(typeface, weight, italic));
        return _cuts.Count - 1;
    }

    public (float Ascent, float Descent) Metrics(Face face) => (FaceOf(face).Ascent, FaceOf(face).Descent);

    public void Shape(ReadOnlySpan<char> text, Face face, bool italic, float pixelSize, float tracking, List<Glyph> into)
    {
        var own = FaceOf(face);
        float pen = 0;
        for (int from = 0; from < text.Length;)
        {
            var typeface = TypefaceAt(text, from, own, out int to);
            ShapeRun(text, from, to, CutOf(typeface, face, italic), pixelSize, tracking, into, ref pen);
            from = to;
        }
    }

    /// <summary>The font for the text from here on, and how far it serves.</summary>
    private Typeface TypefaceAt(ReadOnlySpan<char> text, int from, Typeface own, out int to)
    {
        Typeface? run = null;
        for (to = from; to < text.Length;)
        {
            Rune.DecodeFromUtf16(text[to..], out var rune, out int length);
            // Marks, joiners and blanks stay with what stands before them.
            bool follows = run is not null && (rune.Value is ' ' or 0x200C or 0x200D or 0xFE0F
                || Rune.GetUnicodeCategory(rune) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark);
            var typeface = follows ? run! : rune.Value < 128 || own.Has(rune.Value) ? own : SystemTypeface(rune.Value) ?? own;
            if (run is not null && !ReferenceEquals(run, typeface)) break;
            run = typeface;
            to += length;
        }
        return run ?? own;
    }

    private void ShapeRun(ReadOnlySpan<char> text, int from, int to, int cutIndex, float pixelSize, float tracking, List<Glyph> into, ref float pen)
    {
        var cut = _cuts[cutIndex];
        _buffer.ClearContents();
        _buffer.AddUtf16(text, from, to - from);
        _buffer.GuessSegmentProperties();
        cut.Typeface.Shaping.Shape(_buffer, Features);
        float scale = pixelSize / cut.Typeface.UnitsPerEm, extra = (cut.Weight.Wider + tracking) * pixelSize;
        var infos = _buffer.GetGlyphInfoSpan();
        var places = _buffer.GetGlyphPositionSpan();
        for (int i = 0; i < infos.Length; i++)
        {
            // The face's own tabular 4 is a hair narrower than the other digits.
            int units = char.IsAsciiDigit(text[(int)infos[i].Cluster]) ? cut.Typeface.DigitWidth : places[i].XAdvance;
            float advance = units * scale * (1 - cut.Weight.Narrower) + (units != 0 ? extra : 0);
            // The image is drawn at the nearest quarter pixel and set on a whole one, so that it stays sharp and well spaced.
            float x = pen + places[i].XOffset * scale, quarters = MathF.Round(x * 4), whole = MathF.Floor(quarters / 4);
            into.Add(new Glyph(cutIndex, (ushort)infos[i].Codepoint, pixelSize, advance,
                new Vector2(whole - pen, -MathF.Round(places[i].YOffset * scale)), (int)infos[i].Cluster, (int)(quarters - whole * 4)));
            pen += advance;
        }
    }

    public AtlasPlace? GlyphImage(in Glyph glyph, out Vector2 offset)
    {
        var key = new GlyphKey(glyph.Font, glyph.Id, glyph.Quarter, glyph.Size);
        if (!_glyphs.TryGetValue(key, out var image)) _glyphs[key] = image = DrawGlyph(glyph);
        offset = image.Offset;
        return image.Place;
    }

    private (AtlasPlace?, Vector2) DrawGlyph(in Glyph glyph)
    {
        var cut = _cuts[glyph.Font];
        using var font = new SKFont(cut.Typeface.Drawing, glyph.Size) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };
        using var plain = font.GetGlyphPath(glyph.Id);
        if (plain is null || plain.IsEmpty) return (null, Vector2.Zero);
        var (heavier, wider, narrower) = cut.Weight;
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = heavier * glyph.Size, StrokeMiter = 4 };
        using var thicker = heavier > 0 ? paint.GetFillPath(plain) : null;
        var path = thicker ?? plain;
        // Thicker strokes grow up and down too: the letters are pressed back to their height.
        float press = CapHeight / (CapHeight + heavier), lean = cut.Italic ? -Slant : 0;
        // Slanted letters lean around a third of their height, so that they start where upright ones do.
        float start = glyph.Quarter / 4f + (wider / 2 + lean * CapHeight / 3) * glyph.Size;
        path.Transform(new SKMatrix(1 - narrower, lean * press, start, 0, press, -heavier / 2 * press * glyph.Size, 0, 0, 1));
        paint.Style = SKPaintStyle.Fill;
        var bounds = path.Bounds;
        int left = (int)MathF.Floor(bounds.Left), top = (int)MathF.Floor(bounds.Top);
        int width = (int)MathF.Ceiling(bounds.Right) - left, height = (int)MathF.Ceiling(bounds.Bottom) - top;
        var at = Take(width, height, out var canvas);
        canvas.Translate(-left, -top);
        canvas.DrawPath(path, paint);
        canvas.Restore();
        return (at, new Vector2(left, top));
    }

    /// <summary>One line of white text as a picture of its own, for the scene.</summary>
    public Texture Picture(string text, Face face, float pixelSize)
    {
        var glyphs = new List<Glyph>();
        Shape(text, face, false, pixelSize, 0, glyphs);
        float width = 0;
        foreach (var g in glyphs) width += g.Advance;
        var (ascent, descent) = Metrics(face);
        var texture = new Texture(Math.Max(1, (int)MathF.Ceiling(width)), (int)MathF.Ceiling((ascent + descent) * pixelSize));
        for (int i = 0; i < texture.Pixels.Length; i++) texture.Pixels[i] = (byte)(i % 4 == 3 ? 0 : 255);
        float pen = 0;
        foreach (var g in glyphs)
        {
            if (GlyphImage(g, out var offset) is { } image)
                CopyAlpha(image, texture, (int)(pen + g.Offset.X + offset.X + 0.01f), (int)(MathF.Round(ascent * pixelSize) + g.Offset.Y + offset.Y));
            pen += g.Advance;
        }
        return texture;
    }

    private void CopyAlpha(in AtlasPlace from, Texture to, int left, int top)
    {
        var pixels = _pages[from.Page].Bitmap.GetPixelSpan();
        int x0 = (int)MathF.Round(from.Min.X * PageSize), y0 = (int)MathF.Round(from.Min.Y * PageSize);
        for (int y = Math.Max(0, -top); y < from.Height && top + y < to.Height; y++)
            for (int x = Math.Max(0, -left); x < from.Width && left + x < to.Width; x++)
            {
                ref byte a = ref to.Pixels[((top + y) * to.Width + left + x) * 4 + 3];
                a = Math.Max(a, pixels[((y0 + y) * PageSize + x0 + x) * 4 + 3]);
            }
    }

    /// <summary>A font of the system that has the character; the last ones found serve first, as a text rarely mixes scripts.</summary>
    private Typeface? SystemTypeface(int rune)
    {
        if (_systemOf.TryGetValue(rune, out var known)) return known;
        var found = _system.Find(t => t.Has(rune)) ?? FindSystemTypeface(rune);
        if (found is not null && !_system.Contains(found)) _system.Add(found);
        return _systemOf[rune] = found;
    }

    private static bool Draws(SKTypeface typeface, int rune)
    {
        using var font = new SKFont(typeface);
        return font.ContainsGlyph(rune);
    }

    private static Typeface? FindSystemTypeface(int rune)
    {
        try
        {
            var fonts = SKFontManager.Default;
            var style = new SKFontStyle(SKFontStyleWeight.Bold, SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);
            var match = fonts.MatchCharacter(null, style, [], rune);
            // Without the system's own matching, look into each family; faces without serifs first.
            match ??= fonts.FontFamilies.OrderBy(static f => f.Contains("Sans", StringComparison.OrdinalIgnoreCase) ? 0 : 1).ThenBy(static f => f, StringComparer.Ordinal)
                .Select(f => fonts.MatchFamily(f, style)).FirstOrDefault(t => t is not null && Draws(t, rune));
            if (match is null) return null;
            using var stream = match.OpenStream(out int index);
            var file = new byte[stream.Length];
            return stream.Read(file, file.Length) == file.Length ? new Typeface(match, file, index) : null;
        }
        catch (Exception e)
        {
            Log.Exception(e);
            return null;
        }
    }
}
