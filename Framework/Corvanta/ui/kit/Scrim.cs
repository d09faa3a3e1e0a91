namespace DuridaRuvir;

/// <summary>A gradient over the whole window, with its stops counted along the canvas.</summary>
public sealed class Scrim : Widget
{
    public bool Down { get; set; }
    public (float At, Color Color)[] Stops { get; set; } = [];
    /// <summary>Nothing below it can be clicked.</summary>
    public bool TakesClicks { get => !ClickThrough; set => ClickThrough = !value; }
    protected override void Draw(UIPainter painter) { }
}
