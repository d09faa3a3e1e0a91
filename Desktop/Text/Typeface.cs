using HarfBuzzSharp;
using SkiaSharp;

namespace DuridaRuvir;

/// <summary>One font file, ready to be shaped and drawn.</summary>
internal sealed class Typeface
{
    public SKTypeface Drawing { get; }
    public Font Shaping { get; }
    public bool IsBold => Drawing.FontWeight >= 600;
    /// <summary>Found for bold text, whether it is bold or not.</summary>
    public bool AskedBold { get; init; }
    public float UnitsPerEm { get; }
    public int DigitWidth { get; }
    public float Ascent { get; }
    public float Descent { get; }

    public Typeface(SKTypeface drawing, byte[] file, int index = 0)
    {
        Drawing = drawing;
        var pinned = System.Runtime.InteropServices.GCHandle.Alloc(file, System.Runtime.InteropServices.GCHandleType.Pinned);
        var blob = new Blob(pinned.AddrOfPinnedObject(), file.Length, MemoryMode.ReadOnly, pinned.Free);
        var face = new HarfBuzzSharp.Face(blob, index);
        Shaping = new Font(face);
        Shaping.SetFunctionsOpenType();
        UnitsPerEm = face.UnitsPerEm;
        Shaping.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        using var zero = new HarfBuzzSharp.Buffer();
        zero.AddUtf16("0");
        zero.GuessSegmentProperties();
        Shaping.Shape(zero, Feature.Parse("tnum"));
        DigitWidth = zero.GetGlyphPositionSpan()[0].XAdvance;
        using var font = new SKFont(drawing, 1000);
        Ascent = -font.Metrics.Ascent / 1000;
        Descent = font.Metrics.Descent / 1000;
    }

    public bool Has(int rune) => Shaping.TryGetNominalGlyph(rune, out _);
}
