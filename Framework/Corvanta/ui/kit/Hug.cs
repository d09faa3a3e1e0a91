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
    private float seen = -1;

    protected override void WhenEnabled() => Fit();
    protected override void LateUpdate() => Fit();

    public void Fit()
    {
        Content.RepositionIfChanged();
        float w = Math.Max(Least, Content.ContentSize.X + Left + Right);
        if (w == seen) return;
        seen = w;
        Box.Width = w;
        if (Button is not null)
        {
            Button.Width = w;
            // The frame of the focus stands around all of it.
            Button.Look?.Invoke(Button);
        }
        // A short text stands in the middle of the least width.
        float x = Left + (w - Left - Right - Content.ContentSize.X) / 2;
        var p = Content.Node.LocalPosition;
        Content.Node.LocalPosition = new Vector3(x, p.Y, p.Z);
    }
}
