namespace DuridaRuvir;

/// <summary>An outline around a box, outside it, so that it stands out from any ground.</summary>
public sealed class Ring : Widget
{
    public Box Around { get; set; } = null!;
    public float Thickness { get; set; } = 3;

    protected override void Draw(UIPainter painter)
    {
        var r = Around.LocalRect;
        float t = Thickness;
        painter.Frame(new Rect(r.X - t, r.Y - t, r.Width + 2 * t, r.Height + 2 * t), Around.Radius + t, t, Color);
    }
}
