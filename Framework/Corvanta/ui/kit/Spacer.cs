namespace DuridaRuvir;

/// <summary>Takes room in a row and draws nothing.</summary>
public sealed class Spacer : Widget
{
    protected override void Draw(UIPainter painter) { }
}
