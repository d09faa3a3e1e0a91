namespace DuridaRuvir;

/// <summary>A small round count on the corner of a button or card.</summary>
public sealed class Badge : Component
{
    public Box Edge { get; set; } = null!;
    public Box Disc { get; set; } = null!;
    public Label Label { get; set; } = null!;
    /// <summary>The box on whose upper right corner it stays.</summary>
    public Box? Corner { get; set; }

    /// <summary>Nothing hides the badge.</summary>
    public string Text
    {
        get => Label.Text;
        set
        {
            Label.Text = value;
            Node.SetActive(value.Length > 0);
            Fit();
        }
    }

    public void SetCount(int count)
    {
        Node.SetActive(count > 0);
        if (count > 0) Label.SetNumber(count);
        Fit();
    }

    protected override void WhenEnabled() => Fit();
    protected override void LateUpdate() => Fit();

    private void Fit()
    {
        float w = Math.Max(24, MathF.Ceiling(Label.PrintedSize.X) + 12);
        if (Disc.Width != w)
        {
            Disc.Width = w;
            Edge.Width = w + 6;
            Label.Node.LocalPosition = new Vector3(-w / 2, 0, 0);
        }
        if (Corner is null) return;
        // A word is wider than a count, and would lie on those of the button: it stands on the edge.
        var place = new Vector3(Corner.Width + 9, Label.Letters is [< '0' or > '9', ..] ? 18 : 9, 0);
        if (Node.LocalPosition != place) Node.LocalPosition = place;
    }
}
