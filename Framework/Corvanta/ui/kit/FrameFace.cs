namespace DuridaRuvir;

/// <summary>Shows the goal frame around a control while keys or pad stand on it.</summary>
public sealed class FrameFace : Component
{
    public GoalFrame Frame { get; set; } = null!;
    public float Inset { get; set; }

    protected override void Wake()
    {
        var button = Node.Need<Button>();
        button.Look -= Show; // a copy brings it along
        button.Look += Show;
        Show(button);
    }

    private void Show(Button b) => (Frame.Enabled, Frame.Width, Frame.Height) = (b.HasFocus, b.Width - 2 * Inset, b.Height - 2 * Inset);
}
