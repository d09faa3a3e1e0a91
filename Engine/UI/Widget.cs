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

    public float Width { get => _width; set { if (_width != value) { _width = value; Changed(); } } }
    public float Height { get => _height; set { if (_height != value) { _height = value; Changed(); } } }
    public Pivot Pivot { get => _pivot; set { if (_pivot != value) { _pivot = value; Changed(); } } }
    public Color Color { get => _color; set { if (_color != value) { _color = value; Changed(); } } }
    public float Alpha { get => _color.A; set => Color = _color.WithAlpha(value); }

    /// <summary>Clicks reach what it covers, also on canvases below: for gradients and ornaments.</summary>
    public bool ClickThrough { get; set; }

    /// <summary>Rectangle in the node's own space.</summary>
    public Rect LocalRect
    {
        get
        {
            float x = Pivot is Pivot.TopLeft or Pivot.Left or Pivot.BottomLeft ? 0 : Pivot is Pivot.TopRight or Pivot.Right or Pivot.BottomRight ? -Width : -Width / 2;
            float y = Pivot is Pivot.BottomLeft or Pivot.Bottom or Pivot.BottomRight ? 0 : Pivot is Pivot.TopLeft or Pivot.Top or Pivot.TopRight ? -Height : -Height / 2;
            return new Rect(x, y, Width, Height);
        }
    }

    /// <summary>Goes up with every change of what is drawn; the canvas redraws only then.</summary>
    public int DrawVersion { get; private set; }
    protected void Changed() => DrawVersion++;

    /// <summary>Adds this widget's quads in its own space.</summary>
    protected internal abstract void Draw(UIPainter painter);
}

/// <summary>
/// The root of one screen's widgets. <see cref="Component.Enabled"/> is the screen's touch switch only; <see cref="Visible"/> draws.
/// </summary>
public sealed class UICamera : Component
{
    internal static readonly List<UICamera> All = [];
    /// <summary>Every canvas whose node is active, lowest order first; the later one lies on top.</summary>
    public static IReadOnlyList<UICamera> Active => All;

    public int Order { get => _order; set { _order = value; Sort(); } }
    private int _order;
    public bool Visible { get; set; } = true;

    protected internal override void Wake() { }
    internal static void Sort() => All.Sort(static (a, b) => a._order.CompareTo(b._order));

    /// <summary>Canvas place (y up, 0 in the middle) of a point in the 3D scene; z below 0 is behind the camera.</summary>
    public static Vector3 FromWorld(Camera camera, Vector3 world)
    {
        var s = camera.WorldToScreen(world);
        return new Vector3(Screen.ToCanvas(new Vector2(s.X, s.Y)), s.Z);
    }
}

/// <summary>Holds its node to a corner or edge of the window (not of the canvas): play HUDs use it so that wide windows free the middle.</summary>
public sealed class Anchor : Component
{
    public Pivot Side { get; set; }
    /// <summary>Canvas units from that side, y up.</summary>
    public Vector2 Offset { get; set; }

    protected internal override void WhenEnabled() => Place();
    protected internal override void LateUpdate() => Place();
    private void Place()
    {
        float w = Screen.CanvasWidth / 2, h = Screen.CanvasHeight / 2;
        float x = Side is Pivot.TopLeft or Pivot.Left or Pivot.BottomLeft ? -w : Side is Pivot.TopRight or Pivot.Right or Pivot.BottomRight ? w : 0;
        float y = Side is Pivot.TopLeft or Pivot.Top or Pivot.TopRight ? h : Side is Pivot.BottomLeft or Pivot.Bottom or Pivot.BottomRight ? -h : 0;
        Node.LocalPosition = new Vector3(x + Offset.X, y + Offset.Y, Node.LocalPosition.Z);
    }
}

/// <summary>A group with an alpha and an optional clip rectangle for everything below it.</summary>
public sealed class Panel : Component
{
    public float Alpha { get; set; } = 1;
    /// <summary>In the node's own space; null clips nothing.</summary>
    public Rect? Clip { get; set; }
    /// <summary>Width of the faded edge inside the clip rectangle.</summary>
    public Vector2 Softness { get; set; }
}
