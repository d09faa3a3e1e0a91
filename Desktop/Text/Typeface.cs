using HarfBuzzSharp;
using SkiaSharp;

namespace DuridaRuvir;

/// <summary>One font file, ready to be shaped and drawn.</summary>
internal sealed class Typeface
{
    public Font Shaping { get; }
    public bool IsBold { get; init; }
    /// <summary>Found for bold text, whether it is bold or not.</summary>
    public bool AskedBold { get; init; }
    public float UnitsPerEm { get; }
    public int DigitWidth { get; }
    public float Ascent { get; }
    public float Descent { get; }

    private static readonly string[] ColorTables = ["COLR", "CBDT", "sbix", "SVG "];

    private readonly HarfBuzzSharp.Face _face;
    private readonly Lazy<SKTypeface?> _colored;
    /// <summary>For fonts whose letters are pictures with colours of their own, as smileys are; null for all others.</summary>
    public SKTypeface? Colored => _colored.Value;

    /// <summary>By how much its letters are drawn larger than the file says.</summary>
    public float Size { get; }

    public Typeface(byte[] file, int index = 0, float size = 1)
    {
        Size = size;
        var pinned = System.Runtime.InteropServices.GCHandle.Alloc(file, System.Runtime.InteropServices.GCHandleType.Pinned);
        var blob = new Blob(pinned.AddrOfPinnedObject(), file.Length, MemoryMode.ReadOnly, pinned.Free);
        _face = new HarfBuzzSharp.Face(blob, index);
        _colored = new(() => Array.Exists(ColorTables, t => Table(t).Length > 0)
            ? SKFontManager.Default.CreateTypeface(new MemoryStream(file), index) : null);
        Shaping = new Font(_face);
        Shaping.SetFunctionsOpenType();
        UnitsPerEm = _face.UnitsPerEm / size;
        Shaping.SetScale(_face.UnitsPerEm, _face.UnitsPerEm);
        using var zero = new HarfBuzzSharp.Buffer();
        zero.AddUtf16("0");
        zero.GuessSegmentProperties();
        Shaping.Shape(zero, Feature.Parse("tnum"));
        DigitWidth = zero.GetGlyphPositionSpan()[0].XAdvance;
        if (!Shaping.TryGetHorizontalFontExtents(out var extents)) return;
        Ascent = extents.Ascender / UnitsPerEm;
        Descent = -extents.Descender / UnitsPerEm;
    }

    /// <summary>A table of the font's file; empty when it has none.</summary>
    public byte[] Table(string name)
    {
        using var blob = _face.ReferenceTable(Tag.Parse(name));
        return blob.AsSpan().ToArray();
    }

    public bool Has(int rune) => Shaping.TryGetNominalGlyph(rune, out _);
}
