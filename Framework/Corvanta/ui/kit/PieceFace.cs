namespace DuridaRuvir;

/// <summary>The states of a picture that is a button: framed with the focus, a little darker under the press.</summary>
public sealed class PieceFace : Component
{
    public Widget Piece { get; set; } = null!;
    public GoalFrame Frame { get; set; } = null!;

    protected override void Wake()
    {
        var button = Node.Need<Button>();
        button.Look -= Show; // a copy brings it along
        button.Look += Show;
        Show(button);
    }

    private void Show(Button b)
    {
        (Frame.Width, Frame.Height, Frame.Enabled) = (Piece.Width, Piece.Height, b.HasFocus);
        Piece.Alpha = b.State switch { ButtonState.Disabled => 0.35f, ButtonState.Pressed => 0.75f, ButtonState.Hover => 0.9f, _ => 1 };
    }
}
