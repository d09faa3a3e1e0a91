namespace DuridaRuvir;

/// <summary>The box and tick of a check box follow its state; its words can be clicked too.</summary>
public sealed class TickFace : Component
{
    public CheckBox Box { get; set; } = null!;
    public Box Frame { get; set; } = null!;
    public Node Tick { get; set; } = null!;
    public Label Words { get; set; } = null!;

    private bool? shown;

    protected override void WhenEnabled() => Update();
    protected override void Update()
    {
        bool on = Box.Checked;
        if (shown != on)
        {
            shown = on;
            Tick.SetActive(on);
            (Frame.Color, Frame.BorderColor) = on ? (Palette.Blue, Palette.Blue) : (Palette.Chalk, Palette.Slate);
        }
        Node.Need<Button>().Width = 40 + Words.Width;
    }
}
