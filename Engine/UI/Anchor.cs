namespace DuridaRuvir;

/// <summary>
/// Holds its node to a corner or edge of the window (not of the canvas): play HUDs use it so that wide windows free the middle.
/// </summary>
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
        float x = Side is Pivot.TopLeft or Pivot.Left or Pivot.BottomLeft ? -w
            : Side is Pivot.TopRight or Pivot.Right or Pivot.BottomRight ? w : 0;
        float y = Side is Pivot.TopLeft or Pivot.Top or Pivot.TopRight ? h
            : Side is Pivot.BottomLeft or Pivot.Bottom or Pivot.BottomRight ? -h : 0;
        Node.LocalPosition = new Vector3(x + Offset.X, y + Offset.Y, Node.LocalPosition.Z);
    }
}
