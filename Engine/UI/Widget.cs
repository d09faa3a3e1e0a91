namespace DuridaRuvir;

/// <summary>Which point of a widget lies on its node.</summary>
public enum Pivot { Center, TopLeft, Top, TopRight, Left, Right, BottomLeft, Bottom, BottomRight }

/// <summary>
/// Something visible or touchable on the 1280 x 720 canvas. Positions are local to the parent node, in canvas units, y up; a screen's
/// root lies in the middle of the canvas. Widgets are drawn in tree order: later siblings on top. The size is the widget's own;
/// the node's scale is only a scale, and scale 0 is hidden and not clickable.
/// </summary>
public abstract class Widget : Component
{
    private float _width = 100, _height = 100;
    private Color _color = Color.White;
    private Pivot _pivot;

    public virtual float Width { get => _width; set { if (_width != value) { _width = value; Changed(); } } }
    public virtual float Height { get => _height; set { if (_height != value) { _height = value; Changed(); } } }
    public Pivot Pivot { get => _pivot; set { if (_pivot != value) { _pivot = value; Changed(); } } }
    public Color Color { get => _color; set { if (_color != value) { _color = value; Changed(); } } }
    public float Alpha { get => _color.A; set => Color = _color.WithAlpha(value); }

    /// <summary>Drawn after everything else of its canvas: the focus frame, which reaches over its neighbours.</summary>
    public bool OnTop { get; set; }
    /// <summary>Clicks reach the canvases below it: for gradients and ornaments.</summary>
    public bool ClickThrough { get; set; }
    /// <summary>No button below it hears anything, on its own canvas or another: the ground of a pop-up, a curtain.</summary>
    public bool TakesClicks { get; set; }

    /// <summary>Rectangle in the node's own space.</summary>
    public Rect LocalRect => RectOf(_pivot, Width, Height);

    internal static Rect RectOf(Pivot pivot, float width, float height)
    {
        float x = pivot is Pivot.TopLeft or Pivot.Left or Pivot.BottomLeft ? 0
            : pivot is Pivot.TopRight or Pivot.Right or Pivot.BottomRight ? -width : -width / 2;
        float y = pivot is Pivot.BottomLeft or Pivot.Bottom or Pivot.BottomRight ? 0
            : pivot is Pivot.TopLeft or Pivot.Top or Pivot.TopRight ? -height : -height / 2;
        return new Rect(x, y, width, height);
    }

    /// <summary>Goes up whenever one of the widget's own properties changes: for whoever has to follow them.</summary>
    public int DrawVersion { get; private set; }
    protected void Changed() => DrawVersion++;

    private float _seenScale = 1, _inkScale = 1;
    private int _still;

    /// <summary>
    /// Scale at which text and drawings are rasterised. It follows the node's scale only once that stands still: a piece that grows or
    /// breathes stretches its picture instead of filling the atlas with one for every frame.
    /// </summary>
    protected float InkScale(float nodeScale)
    {
        if (MathF.Abs(nodeScale - _seenScale) > 0.001f) (_seenScale, _still) = (nodeScale, 0);
        else if (_still < 10 && ++_still == 10 && nodeScale > 0.05f) _inkScale = nodeScale;
        return _inkScale;
    }

    /// <summary>Adds this widget's quads in its own space.</summary>
    protected internal abstract void Draw(UIPainter painter);
}
