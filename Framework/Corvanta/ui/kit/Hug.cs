namespace DuridaRuvir;

/// <summary>Keeps a box, and the button on it, as wide as the row of pieces inside.</summary>
public sealed class Hug : Component, IFits
{
    public Box Box { get; set; } = null!;
    public Table Content { get; set; } = null!;
    public Button? Button { get; set; }
    public float Left { get; set; }
    public float Right { get; set; }
    public float Least { get; set; }
    /// <summary>Width of the row when it was last fitted; the box may be as wide for different ones.</summary>
    private float seen = -1;

    protected override void WhenEnabled() => Fit();
    protected override void LateUpdate() => Fit();

    public void Fit()
    {
        Content.RepositionIfChanged();
        float inside = Content.ContentSize.X, w = Math.Max(Least, inside + Left + Right);
        if (inside == seen) return;
        seen = inside;
        Box.Width = w;
        if (Button is not null)
        {
            Button.Width = w;
            // The frame of the focus stands around all of it.
            Button.Look?.Invoke(Button);
        }
        // A short text stands in the middle of the least width.
        float x = Left + (w - Left - Right - inside) / 2;
        var p = Content.Node.LocalPosition;
        Content.Node.LocalPosition = new Vector3(x, p.Y, p.Z);
    }
}
