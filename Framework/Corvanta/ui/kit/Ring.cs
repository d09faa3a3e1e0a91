namespace DuridaRuvir;

/// <summary>An outline around a box, outside it, so that it stands out from any ground.</summary>
public sealed class Ring : Widget
{
    public Box Around { get; set; } = null!;
    public float Thickness { get; set; } = 3;
    protected override void Draw(UIPainter painter) { }
}
