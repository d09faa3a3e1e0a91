namespace DuridaRuvir;

/// <summary>Darkens the rim of the window softly and leaves the goal bright.</summary>
public sealed class Vignette : Widget
{
    protected override void Draw(UIPainter painter) { }
}
