namespace DuridaRuvir;

/// <summary>The focus: two posts and a bar around a button, open at the foot. Seen only while keys or pad are in use.</summary>
public sealed class GoalFrame : Widget
{
    private const float Gap = 5, Post = 4, Edge = 2, Corner = 14, Outside = 9, Secs = 0.09f;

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
        // Posts end just below the button, as the real ones end in the grass.
        var r = LocalRect;
        float away = Outside * (1 - Tween.Curve(Ease.Out, closed));
        r = new Rect(r.X - away, r.Y - away, r.Width + 2 * away, r.Height + 2 * away);
        float out1 = Gap + Post;
        var goal = new Rect(r.X - out1, r.Y - Gap, r.Width + 2 * out1, r.Height + out1 + Gap);
        painter.Frame(new Rect(goal.X - Edge, goal.Y, goal.Width + 2 * Edge, goal.Height + Edge), Corner + Edge, Edge, Palette.Ink,
            foot: false);
        painter.Frame(new Rect(goal.X + Post, goal.Y, goal.Width - 2 * Post, goal.Height - Post), Corner - Post, Edge, Palette.Ink,
            foot: false);
        painter.Frame(goal, Corner, Post, Palette.Sun, foot: false);
    }
}
