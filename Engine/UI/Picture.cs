namespace DuridaRuvir;

/// <summary>A texture: a photo, a captured frame, a downloaded picture.</summary>
public sealed class Picture : Widget
{
    public Texture? Texture { get; set { if (field != value) { field = value; Changed(); } } }
    /// <summary>Part of the texture shown, 0 to 1, y up.</summary>
    public Rect Part { get; set { if (field != value) { field = value; Changed(); } } } = new(0, 0, 1, 1);

    /// <summary>Rounds the picture's corners.</summary>
    public float Radius { get; set { if (field != value) { field = value; Changed(); } } }

    protected internal override void Draw(UIPainter painter)
    {
        if (Texture.Exists()) painter.Image(LocalRect, Texture, Part, Color, Radius);
    }
}
