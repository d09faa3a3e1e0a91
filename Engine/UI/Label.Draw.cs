namespace DuridaRuvir;

public sealed partial class Label
{
    protected internal override void Draw(UIPainter painter)
    {
        if (_length == 0 || Color.A <= 0 || TextTools.Atlas is not { } atlas) return;
        LayOut(InkScale(painter.NodeScale));
        if (!_imagesDone) FetchImages(atlas);
        var r = LocalRect;
        // Lines hang from the widget's top; a height that was set has them in its middle.
        float top = r.Top - (Height - _printed.Y) / 2;
        painter.Glyphs(new Vector2(r.X, top), _pixels, _images.Count, this);
    }

    private void FetchImages(IAtlas atlas)
    {
        _imagesDone = true;
        if (ReferenceEquals(_images, NoImages)) _images = new List<Image>(_glyphs.Count);
        _images.Clear();
        var (ascent, descent) = atlas.Metrics(Face);
        // Whole units above and below the base line keep the words of a row level.
        float up = MathF.Round(ascent * _size), down = MathF.Round(descent * _size),
            lead = MathF.Floor((LineHeight * _size - up - down) / 2);
        float width = Width;
        for (int n = 0; n < _lines.Count; n++)
        {
            var line = _lines[n];
            float y = MathF.Round((n * _step + lead + up) * _pixels);
            float x = (Align switch { TextAlign.Center => (width - line.Width) / 2, TextAlign.Right => width - line.Width, _ => 0 })
                * _pixels;
            for (int i = line.First; i < line.First + line.Count; i++)
            {
                var g = _glyphs[i];
                // A line that starts between two pixels moves its letters by quarters of one.
                float quarters = MathF.Round((x + g.Offset.X) * 4) + g.Quarter, whole = MathF.Floor(quarters / 4);
                int quarter = (int)(quarters - whole * 4);
                if (atlas.GlyphImage(g with { Quarter = quarter }, out var offset) is { } place)
                {
                    var tint = TintAt(g.Cluster);
                    _images.Add(new Image(place, new Vector2(whole + offset.X, y + g.Offset.Y + offset.Y),
                        place.OwnColors ? 0xFFFFFF : tint.Rgb, tint.Own || place.OwnColors));
                }
                x += g.Advance;
            }
        }
    }

    private Tint TintAt(int cluster)
    {
        for (int i = _tints.Count - 1; i >= 0; i--)
            if (_tints[i].From <= cluster) return _tints[i];
        return default;
    }

    /// <summary>Place from the text's upper left corner in pixels, and the colour, of one glyph.</summary>
    internal (AtlasPlace Place, Vector2 At, uint Color) GlyphAt(int index, uint color)
    {
        var g = _images[index];
        return (g.Place, g.At, g.Own ? g.Rgb | color & 0xFF000000 : color);
    }
}
