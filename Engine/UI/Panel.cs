namespace DuridaRuvir;

/// <summary>A group with an alpha and an optional clip rectangle for everything below it.</summary>
public sealed class Panel : Component
{
    public float Alpha { get; set; } = 1;
    /// <summary>In the node's own space; null clips nothing.</summary>
    public Rect? Clip { get; set; }
    /// <summary>Width of the faded edge inside the clip rectangle.</summary>
    public Vector2 Softness { get; set; }
}
