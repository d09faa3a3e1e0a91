namespace DuridaRuvir;

/// <summary>A beam from the spot below up to the middle of its upper edge.</summary>
public sealed class ShotBeam : Widget
{
    private const float Thin = 6;

    /// <summary>Of its whole width, at the upper end.</summary>
    public float Share { get; set { if (field != value) { field = value; Changed(); } } }
    /// <summary>Where it starts on its lower edge, from its left.</summary>
    public float From { get; set; }

    protected override void Draw(UIPainter painter)
    {
        if (Share <= 0) return;
        var r = LocalRect;
        float half = r.Width * Share / 2, middle = r.X + r.Width / 2, top = r.Y + r.Height, start = r.X + From,
            thin = Math.Min(Thin, half);
        painter.Quad(new(start - thin, r.Y), new(start + thin, r.Y), new(middle + half, top), new(middle - half, top),
            Color.WithAlpha(0.25f), Color.WithAlpha(0.25f), Color, Color);
    }
}
