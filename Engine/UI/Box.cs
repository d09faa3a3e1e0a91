namespace DuridaRuvir;

public sealed partial class Box
{
    public partial float Radius { get; set { if (field != value) { field = value; Changed(); } } }
    public partial bool RoundBottom { get; set { if (field != value) { field = value; Changed(); } } } = true;
    public partial float Border { get; set { if (field != value) { field = value; Changed(); } } }
    public partial Color BorderColor { get; set { if (field != value) { field = value; Changed(); } } } = Color.White;
    public partial float Base { get; set { if (field != value) { field = value; Changed(); } } }
    public partial Color BaseColor { get; set { if (field != value) { field = value; Changed(); } } } = Color.Black;
    public partial Color? GradientTo { get; set { if (field != value) { field = value; Changed(); } } }
    public partial bool GradientDown { get; set { if (field != value) { field = value; Changed(); } } }

    protected internal override void Draw(UIPainter painter)
    {
        var r = LocalRect;
        if (Base > 0)
        {
            // Only what looks out below the box and beside its lower corners.
            painter.Fill(new Rect(r.X, r.Y - Base, r.Width, Radius + Base), Radius, BaseColor.WithAlpha(BaseColor.A * Color.A), roundTop: false);
        }
        if (Border <= 0)
        {
            if (Color.A > 0) painter.Fill(r, Radius, Color, GradientTo, GradientDown, roundBottom: RoundBottom);
            return;
        }
        // The fill ends under the line, so that its colour does not show outside it.
        float b = Border / 2;
        if (Color.A > 0) painter.Fill(new Rect(r.X + b, r.Y + b, r.Width - Border, r.Height - Border), Math.Max(0, Radius - b), Color, GradientTo, GradientDown, roundBottom: RoundBottom);
        painter.Frame(r, Radius, Border, BorderColor);
    }
}
