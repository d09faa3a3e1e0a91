namespace DuridaRuvir;

/// <summary>
/// An icon, flag or other drawing by its path ("icon/ball", "flag/FI"). Height counts; the width follows the drawing unless it is set.
/// </summary>
public sealed class Sprite : Widget
{
    private AtlasPlace? _place;
    private IAtlas? _atlas;
    private float _drawnFor = -1;
    private float _aspect = 1;
    private float? _width;
    private bool _ownColors;

    public string Name
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            var art = value.Length > 0 ? Resources.Load<VectorArt>(value) : null;
            _aspect = art is { Height: > 0 } ? art.Width / art.Height : 1;
            _ownColors = art is not null && Array.TrueForAll(art.Layers, static l => l.Color is not null);
            _drawnFor = -1;
            Changed();
        }
    } = "";
    /// <summary>Turned left and right.</summary>
    public bool Mirror { get; set { if (field != value) { field = value; Changed(); } } }
    /// <summary>Shows only this share of the width or height from the left or bottom: progress.</summary>
    public float Fill { get; set { value = Math.Clamp(value, 0, 1); if (field != value) { field = value; Changed(); } } } = 1;
    public bool FillVertical { get; set { if (field != value) { field = value; Changed(); } } }

    public override float Width { get => _width ?? Height * _aspect; set { _width = value; Changed(); } }

    protected internal override void Draw(UIPainter painter)
    {
        if (Name.Length == 0 || TextTools.Atlas is not { } atlas) return;
        float pixels = MathF.Round(Height * InkScale(painter.NodeScale) * TextTools.InkPixels);
        if (pixels < 1) return;
        if (pixels != _drawnFor || !ReferenceEquals(atlas, _atlas)) (_place, _drawnFor, _atlas) = (atlas.Art(Name, pixels), pixels, atlas);
        // Coins, flags and the like keep their colours; the widget's only fades them.
        if (_place is { } place)
            painter.Image(LocalRect, place, _ownColors ? Color.White.WithAlpha(Color.A) : Color, Mirror, Fill, FillVertical);
    }
}
