namespace DuridaRuvir;

/// <summary>A group with an alpha and an optional clip rectangle for everything below it.</summary>
public sealed class Panel : Component
{
    public float Alpha { get; set; } = 1;
    /// <summary>In the node's own space; null clips nothing.</summary>
    public Rect? Clip { get; set; }
    /// <summary>Width of the faded edge inside the clip rectangle. A panel that scrolls fades only where more is to come.</summary>
    public Vector2 Softness { get; set; }
    /// <summary>Faded width at the left, top, right and bottom, as far as the content reaches beyond; null for all around.</summary>
    internal Vector4? Fade;

    /// <summary>The clip rectangle as centre x, centre y, width and height, all 0 for none, and its softness.</summary>
    public void GetClipRangeNClipSoft(out Vector4 range, out Vector2 soft) =>
        (range, soft) = (Clip is { } c ? new Vector4(c.Center, c.Width, c.Height) : default, Softness);
}
