/*
 * Turns text into glyphs and glyphs into pictures on the atlas pages. Shape cuts the text into
 * runs that one font serves, and HarfBuzz sets each run; GlyphImage then draws a glyph when it is
 * first asked for and remembers its place. Picture takes both steps to put a text into a texture
 * of its own. Shaping and drawing reuse one buffer, path, pen and paint, so two calls must not run
 * at once.
 */
using System.Text;
using HarfBuzzSharp;
using SkiaSharp;

namespace DuridaRuvir;

/// <summary>Text: shaping with tabular digits, heavier and slanted cuts made from Bold, other scripts from the system's fonts.</summary>
internal sealed partial class InterfaceAtlas
{
    /// <summary>
    /// Holds what changes a glyph's pixels; advance, offset and cluster are left out, for they do
    /// not.
    /// </summary>
    private readonly record struct GlyphKey(int Cut, ushort Id, int Quarter, float Size);

    private const float Slant = 0.17f, CapHeight = 0.727f;
    private static readonly Feature[] Features = [Feature.Parse("tnum"), Feature.Parse("cv11")];

    private readonly FontShelf _fonts;
    public FontShelf Fonts => _fonts;
    /// <summary>
    /// A glyph without ink, such as a space, is kept too, with a null Place, so that it is not
    /// tried again.
    /// </summary>
    private readonly Dictionary<GlyphKey, (AtlasPlace? Place, Vector2 Offset)> _glyphs = new(2000);
    private readonly HarfBuzzSharp.Buffer _buffer = new();

    public (float Ascent, float Descent) Metrics(Face face) => (_fonts.FaceOf(face).Ascent, _fonts.FaceOf(face).Descent);

    /// <summary>
    /// HarfBuzz measures upwards and gives Height as a negative number, while Offset.Y counts
    /// downwards. With 2000 units to the em and size 20, a bearing of 1400 and a height of -1600
    /// reach 14 up and 2 down; an Offset.Y of 3 makes that 11 and 5.
    /// </summary>
    public (float Up, float Down) Reach(in Glyph glyph)
    {
        var typeface = _fonts[glyph.Font].Typeface;
        if (!typeface.Shaping.TryGetGlyphExtents(glyph.Id, out var e)) return default;
        float scale = glyph.Size / typeface.UnitsPerEm;
        return (e.YBearing * scale - glyph.Offset.Y, -(e.YBearing + e.Height) * scale + glyph.Offset.Y);
    }

    public bool CanDraw(string text)
    {
        for (int from = 0; from < text.Length;)
        {
            var typeface = _fonts.TypefaceAt(text, from, Face.Regular, out int to);
            // TypefaceAt falls back to the face's own font when none has the character, so the
            // answer must still be checked.
            foreach (var rune in text[from..to].EnumerateRunes())
                if (!Rune.IsWhiteSpace(rune) && !typeface.Has(rune.Value)) return false;
            from = to;
        }
        return true;
    }

    public void Shape(ReadOnlySpan<char> text, Face face, bool italic, float pixelSize, float tracking, List<Glyph> into)
    {
        var own = Lettering.Current;
        italic |= own.Italic;
        if (own.Bold && face < Face.Bold) face = Face.Bold;
        float pen = 0;
        for (int from = 0; from < text.Length;)
        {
            var typeface = _fonts.TypefaceAt(text, from, face, out int to);
            // Large words stand by themselves: there letters that hang from a bar need not grow beside Latin ones, only their signs would
            // run into what is around them.
            float size = face == Face.Black ? pixelSize / typeface.Size : pixelSize;
            ShapeRun(text, from, to, _fonts.CutOf(typeface, face, italic), size, tracking, into, ref pen);
            from = to;
        }
    }

    private void ShapeRun(ReadOnlySpan<char> text, int from, int to, int cutIndex, float pixelSize, float tracking, List<Glyph> into,
        ref float pen)
    {
        var cut = _fonts[cutIndex];
        _buffer.ClearContents();
        // The whole text goes in with a range, so clusters count from its beginning and can index
        // it in later runs too.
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
            // Marks without an advance get no extra room, or they would push the next letter away.
            float advance = units * scale * (1 - cut.Weight.Narrower) + (units != 0 ? extra : 0);
            // The image is drawn at the nearest quarter pixel and set on a whole one, so that it stays sharp and well spaced.
            float x = pen + places[i].XOffset * scale, quarters = MathF.Round(x * 4), whole = MathF.Floor(quarters / 4);
            // Offset.X counts from the pen, so that both add up to a whole pixel: x = pen = 10.3
            // gives 41 quarters, whole 10, offset -0.3 and quarter 1; 10.9 gives 44 quarters,
            // whole 11 and quarter 0.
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
        var cut = _fonts[glyph.Font];
        if (cut.Typeface.Colored is { } colored) return DrawPicture(glyph, colored);
        float scale = glyph.Size / cut.Typeface.UnitsPerEm;
        Outline.Draw(cut.Typeface.Shaping, glyph.Id, _pen);
        // Font units go upwards and the canvas downwards, hence the negative scale.
        Outline.Take(_pen, SKMatrix.CreateScale(scale, -scale), _lines);
        if (_lines.IsEmpty) return (null, Vector2.Zero);
        var (heavier, wider, narrower) = cut.Weight;
        // Thicker strokes grow up and down too: the letters are pressed back to their height.
        float press = CapHeight / (CapHeight + heavier), lean = cut.Italic ? -Slant : 0;
        // Slanted letters lean around a third of their height, so that they start where upright ones do.
        float start = glyph.Quarter / 4f + (wider / 2 + lean * CapHeight / 3) * glyph.Size;
        // Applied after the thickening, which adds half a stroke on each side. For Black at size
        // 20, capitals then reach from 0.44 below the baseline to 14.98 above it; pressed by 0.943
        // and moved up 0.415, they stand from 0 to 14.54 again.
        var form = new SKMatrix(1 - narrower, lean * press, start, 0, press, -heavier / 2 * press * glyph.Size, 0, 0, 1);
        if (heavier > 0)
        {
            (_white.Style, _white.StrokeWidth) = (SKPaintStyle.StrokeAndFill, heavier * glyph.Size);
            _white.GetFillPath(_lines, _pen);
            Outline.Take(_pen, form, _lines);
        }
        else _lines.Transform(form);
        // The outline already carries its thickness; left at StrokeAndFill, the paint would add it
        // a second time.
        _white.Style = SKPaintStyle.Fill;
        var bounds = _lines.Bounds;
        // Rounded outwards so that soft edges fit: from -0.3 to 9.2 gives left -1 and width 11.
        int left = (int)MathF.Floor(bounds.Left), top = (int)MathF.Floor(bounds.Top);
        int width = (int)MathF.Ceiling(bounds.Right) - left, height = (int)MathF.Ceiling(bounds.Bottom) - top;
        var at = Take(width, height, out var canvas);
        canvas.Translate(-left, -top);
        canvas.DrawPath(_lines, _white);
        canvas.Restore();
        return (at, new Vector2(left, top));
    }

    private (AtlasPlace?, Vector2) DrawPicture(in Glyph glyph, SKTypeface typeface)
    {
        using var font = new SKFont(typeface, glyph.Size) { Subpixel = true };
        font.GetGlyphWidths([glyph.Id], out var bounds);
        if (bounds[0].IsEmpty) return (null, Vector2.Zero);
        var box = SKRectI.Ceiling(bounds[0], outwards: true);
        // One more column, since the quarter shifts the picture right by up to 0.75 of a pixel.
        var at = Take(box.Width + 1, box.Height, out var canvas);
        using var builder = new SKTextBlobBuilder();
        builder.AddRun([glyph.Id], font);
        using var letter = builder.Build();
        canvas.DrawText(letter, glyph.Quarter / 4f - box.Left, -box.Top, _white);
        canvas.Restore();
        return (at with { OwnColors = IsColored(at) }, new Vector2(box.Left, box.Top));
    }

    /// <summary>Plain letters beside the smileys of a font take the text's colour.</summary>
    private bool IsColored(in AtlasPlace place)
    {
        // Colours are multiplied by alpha, so white at any coverage has four equal bytes; one
        // pixel that differs makes the picture coloured.
        var pixels = _pages[place.Page].Bitmap.GetPixelSpan();
        int left = (int)MathF.Round(place.Min.X * PageSize), top = (int)MathF.Round(place.Min.Y * PageSize);
        for (int y = top; y < top + place.Height; y++)
            for (int i = (y * PageSize + left) * 4, end = i + place.Width * 4; i < end; i += 4)
                if (pixels[i] != pixels[i + 3] || pixels[i + 1] != pixels[i + 3] || pixels[i + 2] != pixels[i + 3]) return true;
        return false;
    }

    /// <summary>One line of white text as a picture of its own, for the scene.</summary>
    public Texture Picture(string text, Face face, float pixelSize)
    {
        var lines = new List<List<Glyph>>();
        foreach (var line in text.AsSpan().EnumerateLines())
        {
            lines.Add([]);
            Shape(line.TrimEnd(), face, false, pixelSize, 0, lines[^1]);
        }
        var widths = lines.ConvertAll(static line => line.Sum(static g => g.Advance));
        var (ascent, descent) = Metrics(face);
        float high = (ascent + descent) * pixelSize;
        var texture = new Texture(Math.Max(1, (int)MathF.Ceiling(widths.Max())), (int)MathF.Ceiling(high * lines.Count));
        // White throughout and clear at first: CopyAlpha then needs to write nothing but alpha.
        for (int i = 0; i < texture.Pixels.Length; i++) texture.Pixels[i] = (byte)(i % 4 == 3 ? 0 : 255);
        for (int k = 0; k < lines.Count; k++)
        {
            float pen = (widths.Max() - widths[k]) / 2;
            foreach (var g in lines[k])
            {
                // The cast cuts towards zero; without the added 0.01, a sum that rounding left at
                // 11.9999 would land on 11.
                if (GlyphImage(g, out var offset) is { } image)
                    CopyAlpha(image, texture, (int)(pen + g.Offset.X + offset.X + 0.01f),
                        (int)(MathF.Round(high * k + ascent * pixelSize) + g.Offset.Y + offset.Y));
                pen += g.Advance;
            }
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
                // The larger alpha stays, so that the empty edge of one letter's box does not wipe
                // out its neighbour.
                ref byte a = ref to.Pixels[((top + y) * to.Width + left + x) * 4 + 3];
                a = Math.Max(a, pixels[((y0 + y) * PageSize + x0 + x) * 4 + 3]);
            }
    }
}
