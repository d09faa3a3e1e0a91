namespace DuridaRuvir;

public sealed partial class UIPainter
{
    /// <summary>
    /// The glyphs of a label whose upper left corner is at a place of its node's space;
    /// they were drawn at <paramref name="pixels"/> for a unit.
    /// </summary>
    internal void Glyphs(Vector2 corner, float pixels, int count, Label label)
    {
        var at = ToPixels(corner.X, corner.Y);
        float stretch = _scale / pixels;
        if (MathF.Abs(stretch - 1) < 0.001f)
        {
            stretch = 1;
            if (_upright) at = new Vector2(Whole(at.X), Whole(at.Y));
        }
        if (label.OutlineWidth > 0)
        {
            float r = label.OutlineWidth * _scale;
            int copies = r <= 1.5f ? 8 : r <= 4 ? 16 : 28;
            // About half of them lie over one another at any place of the edge: together they are as dense as the letters.
            float dense = label.OutlineColor.A * label.Color.A * _alpha, each = 1 - MathF.Pow(1 - dense, 2f / copies);
            uint edge = label.OutlineColor.WithAlpha(each).Packed;
            for (int k = 0; k < copies; k++)
            {
                var (sin, cos) = MathF.SinCos(k * MathF.Tau / copies);
                var shifted = at + new Vector2(cos, sin) * r;
                for (int i = 0; i < count; i++) Glyph(label.GlyphAt(i, edge) with { Color = edge }, shifted, stretch);
            }
        }
        uint color = Packed(label.Color);
        for (int i = 0; i < count; i++) Glyph(label.GlyphAt(i, color), at, stretch);
    }

    private void Glyph(in (AtlasPlace Place, Vector2 At, uint Color) g, Vector2 corner, float stretch)
    {
        var a = corner + g.At * stretch;
        Add(a.X, a.Y, a.X + g.Place.Width * stretch, a.Y + g.Place.Height * stretch, g.Place.Min, g.Place.Max, g.Color, g.Color, g.Color,
            g.Color, g.Place.Page, null);
    }
}
