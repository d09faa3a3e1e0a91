namespace DuridaRuvir;

/// <summary>The focus: a frame around a button and its base. Seen only while keys or pad are in use.</summary>
public sealed class GoalFrame : Widget
{
    private const float Gap = 4, Post = 4, Edge = 2, Corner = 16, Outside = 9, Secs = 0.09f;

    /// <summary>From 0 to 1 it closes in on what has just got the focus.</summary>
    private float closed;

    protected override void WhenEnabled() => closed = 0;

    protected override void Update()
    {
        if (closed >= 1) return;
        closed = Math.Min(1, closed + Time.UnscaledDeltaTime / Secs);
        Changed();
    }

    protected override void Draw(UIPainter painter)
    {
        var r = LocalRect;
        float away = Gap + Outside * (1 - Tween.Curve(Ease.Out, closed));
        Line(Edge, away - Edge, Palette.Ink);
        Line(Edge, away + Post, Palette.Ink);
        Line(Post, away, Palette.Sun);

        void Line(float thickness, float from, Color color)
        {
            float to = from + thickness;
            painter.Frame(new Rect(r.X - to, r.Y - to, r.Width + 2 * to, r.Height + 2 * to), Corner - Gap - Post + to, thickness, color);
        }
    }
}
