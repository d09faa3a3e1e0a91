namespace DuridaRuvir;

/// <summary>The net of a drawn goal: thin lines, evenly across and down.</summary>
public sealed class NetLines : Widget
{
    private const float Mesh = 24;

    protected override void Draw(UIPainter painter)
    {
        var r = LocalRect;
        // A pixel at least, or some of them are lost in a small window.
        float thin = Math.Max(1, 1.01f / Screen.Scale);
        var color = Palette.Chalk.WithAlpha(0.28f * Color.A);
        for (float x = Mesh; x < r.Width; x += Mesh) painter.Fill(new Rect(r.X + x, r.Y, thin, r.Height), 0, color);
        for (float y = Mesh; y < r.Height; y += Mesh) painter.Fill(new Rect(r.X, r.Y + r.Height - y, r.Width, thin), 0, color);
    }
}
