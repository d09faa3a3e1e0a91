namespace DuridaRuvir;

public sealed partial class Picture
{
    public partial Texture? Texture { get; set { if (field != value) { field = value; Changed(); } } }
    public partial Rect Part { get; set { if (field != value) { field = value; Changed(); } } } = new(0, 0, 1, 1);

    public partial float Radius { get; set { if (field != value) { field = value; Changed(); } } }

    protected internal override void Draw(UIPainter painter)
    {
        if (Texture.Exists()) painter.Image(LocalRect, Texture, Part, Color, Radius);
    }
}
