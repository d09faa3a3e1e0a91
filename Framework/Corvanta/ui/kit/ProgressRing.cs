namespace DuridaRuvir;

/// <summary>A ring that fills clockwise from the top.</summary>
public sealed class ProgressRing : Widget
{
    public float Thickness { get; set; } = 18;
    public Color Track { get; set; } = Palette.Mist;
    /// <summary>0 to 1.</summary>
    public float Value { get; set; }

    protected override void Draw(UIPainter painter)
    {
        var r = LocalRect;
        painter.Frame(r, r.Width / 2, Thickness, Track);
        painter.Arc(r.Center, r.Width / 2, Thickness, Math.Clamp(Value, 0, 1), Color);
    }
}
