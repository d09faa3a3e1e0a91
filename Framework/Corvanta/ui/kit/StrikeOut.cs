namespace DuridaRuvir;

/// <summary>A line through the label on its node.</summary>
public sealed class StrikeOut : Widget
{
    public float Thickness { get; set; } = 2;
    /// <summary>How far it reaches out at both ends.</summary>
    public float Beyond { get; set; }
    /// <summary>Null for the label's own colour.</summary>
    public Color? Ink { get; set; }
    /// <summary>How long the pen takes, whenever the line comes.</summary>
    public float Seconds { get; set; }

    private float drawn = 1;

    protected override void WhenEnabled() => drawn = Seconds > 0 ? 0 : 1;

    protected override void Update()
    {
        if (drawn >= 1) return;
        drawn = Math.Min(1, drawn + Time.UnscaledDeltaTime / Seconds);
        Changed();
    }

    protected override void Draw(UIPainter painter)
    {
        if (Node.Get<Label>() is not { } label) return;
        var r = label.LocalRect;
        painter.Fill(new Rect(r.X - Beyond, r.Center.Y - Thickness / 2, (r.Width + 2 * Beyond) * drawn, Thickness), 0, Ink ?? label.Color);
    }
}
