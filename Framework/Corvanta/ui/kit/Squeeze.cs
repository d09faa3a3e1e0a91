namespace DuridaRuvir;

/// <summary>
/// Fits a row into its button or line when a translation is longer than the English words: smaller down to 80 %, then the words take two
/// lines, and only then smaller still.
/// </summary>
public sealed class Squeeze : Component
{
    private const float Least = 0.8f;

    private string? text;
    private float room;
    private float lineHeight = 1;

    public Func<float> Room { get; set; } = static () => float.MaxValue;

    protected override void LateUpdate()
    {
        var row = Node.Need<Table>();
        float room = Room();
        var words = OnlyWords();
        if (words is not null && (!ReferenceEquals(text, words.Text) || this.room != room))
        {
            (text, this.room) = (words.Text, room);
            if (words.Overflow == Overflow.Wrap) (words.Overflow, words.LineHeight) = (Overflow.Resize, lineHeight);
            row.RepositionIfChanged();
            if (row.ContentSize.X * Least > room && text.Contains(' '))
            {
                float width = words.Width - (row.ContentSize.X - room / Least);
                lineHeight = words.LineHeight;
                (words.Overflow, words.Width, words.LineHeight) = (Overflow.Wrap, width, 1.1f);
                words.Align = row.Pivot == Pivot.Center ? TextAlign.Center : TextAlign.Left;
            }
        }
        row.RepositionIfChanged();
        float wide = row.ContentSize.X, share = wide > room && wide > 0 ? room / wide : 1;
        if (Node.LocalScale.X != share) Node.LocalScale = new Vector3(share, share, 1);
    }

    /// <summary>The row's label, when it has just one.</summary>
    private Label? OnlyWords()
    {
        Label? found = null;
        for (int i = 0; i < Node.ChildCount; i++)
            if (Node.Child(i).Get<Label>() is { } l)
            {
                if (found is not null) return null;
                found = l;
            }
        return found;
    }
}
