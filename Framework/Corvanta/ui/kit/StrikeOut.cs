namespace DuridaRuvir;

/// <summary>A line through the label on its node.</summary>
public sealed class StrikeOut : Widget
{
    protected override void Draw(UIPainter painter)
    {
        if (Node.Get<Label>() is not { } label) return;
        var r = label.LocalRect;
        painter.Fill(new Rect(r.X, r.Center.Y - 1, r.Width, 2), 0, label.Color);
    }
}
