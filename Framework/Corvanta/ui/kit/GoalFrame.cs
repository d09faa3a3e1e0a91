namespace DuridaRuvir;

/// <summary>The focus: two posts and a bar around a button, open at the foot. Seen only while keys or pad are in use.</summary>
public sealed class GoalFrame : Widget
{
    private const float Gap = 5, Post = 4, Edge = 2, Corner = 14;

    protected override void Draw(UIPainter painter)
    {
        // Posts end just below the button, as the real ones end in the grass.
        var r = LocalRect;
        float out1 = Gap + Post;
        var goal = new Rect(r.X - out1, r.Y - Gap, r.Width + 2 * out1, r.Height + out1 + Gap);
        painter.Frame(new Rect(goal.X - Edge, goal.Y, goal.Width + 2 * Edge, goal.Height + Edge), Corner + Edge, Edge, Palette.Ink, foot: false);
        painter.Frame(new Rect(goal.X + Post, goal.Y, goal.Width - 2 * Post, goal.Height - Post), Corner - Post, Edge, Palette.Ink, foot: false);
        painter.Frame(goal, Corner, Post, Palette.Sun, foot: false);
    }
}
