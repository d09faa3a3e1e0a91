namespace DuridaRuvir;

/// <summary>A rounded rectangle, the stuff that plates, cards and buttons are made of. Crisp at any size.</summary>
public sealed class Box : Widget
{
    public float Radius { get; set { if (field != value) { field = value; Changed(); } } }
    /// <summary>Off rounds only the upper corners.</summary>
    public bool RoundBottom { get; set { if (field != value) { field = value; Changed(); } } } = true;
    /// <summary>A line inside the edge; 0 for none.</summary>
    public float Border { get; set { if (field != value) { field = value; Changed(); } } }
    public Color BorderColor { get; set { if (field != value) { field = value; Changed(); } } } = Color.White;
    /// <summary>Height of the solid base under it ("press me"); drawn below the rectangle in <see cref="BaseColor"/>.</summary>
    public float Base { get; set { if (field != value) { field = value; Changed(); } } }
    public Color BaseColor { get; set { if (field != value) { field = value; Changed(); } } } = Color.Black;
    /// <summary>Runs from <see cref="Widget.Color"/> at the left (or top) to this at the right (or bottom).</summary>
    public Color? GradientTo { get; set { if (field != value) { field = value; Changed(); } } }
    public bool GradientDown { get; set { if (field != value) { field = value; Changed(); } } }

    protected internal override void Draw(UIPainter painter)
    {
        var r = LocalRect;
        if (Base > 0)
        {
            // Only what looks out below the box and beside its lower corners.
            painter.Fill(new Rect(r.X, r.Y - Base, r.Width, Radius + Base), Radius, BaseColor.WithAlpha(BaseColor.A * Color.A),
                roundTop: false);
        }
        if (Border <= 0)
        {
            if (Color.A > 0) painter.Fill(r, Radius, Color, GradientTo, GradientDown, roundBottom: RoundBottom);
            return;
        }
        // The fill ends under the line, so that its colour does not show outside it.
        float b = Border / 2;
        if (Color.A > 0)
            painter.Fill(new Rect(r.X + b, r.Y + b, r.Width - Border, r.Height - Border), Math.Max(0, Radius - b), Color, GradientTo,
                GradientDown, roundBottom: RoundBottom);
        painter.Frame(r, Radius, Border, BorderColor);
    }
}
