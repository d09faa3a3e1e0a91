namespace DuridaRuvir;

/// <summary>Keeps a card as high as the column inside, and in the middle of the screen.</summary>
public sealed class Rise : Component, IFits
{
    public Box Card { get; set; } = null!;
    public Table Content { get; set; } = null!;
    public float Top { get; set; }
    public float Foot { get; set; }
    private float seen = -1;

    protected override void WhenEnabled() => Fit();
    protected override void LateUpdate() => Fit();

    public void Fit()
    {
        Content.RepositionIfChanged();
        float h = Top + Content.ContentSize.Y + Foot;
        if (h == seen) return;
        Card.Height = seen = h;
        Card.Node.LocalPosition = Card.Node.LocalPosition with { Y = (h - 720) / 2 };
    }
}
