namespace DuridaRuvir;

/// <summary>Moves a group out with the window's corner or edge, so that wide windows free the middle.</summary>
public sealed class KitCorner : Component
{
    public Pivot Side { get; set; }
    private int seen = -1;

    protected override void WhenEnabled() => Place();
    protected override void LateUpdate()
    {
        if (seen != Screen.Version) Place();
    }

    private void Place()
    {
        seen = Screen.Version;
        float x = (Screen.CanvasWidth - 1280) / 2, y = (Screen.CanvasHeight - 720) / 2;
        if (Side is Pivot.Top or Pivot.Center or Pivot.Bottom) x = 0;
        if (Side is Pivot.Left or Pivot.Center or Pivot.Right) y = 0;
        Node.LocalPosition = new Vector3(Side is Pivot.TopLeft or Pivot.Left or Pivot.BottomLeft ? -x : x,
            Side is Pivot.TopLeft or Pivot.Top or Pivot.TopRight ? y : -y, 0);
    }
}
