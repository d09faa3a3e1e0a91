namespace DuridaRuvir;

/// <summary>A row that turns to mist under the pointer.</summary>
public sealed class RowFace : Component
{
    protected override void Wake()
    {
        var button = Node.Need<Button>();
        button.Look -= Show; // a copy brings it along
        button.Look += Show;
        Show(button);
    }

    private void Show(Button b) => Node.Need<Box>().Alpha = b.State is ButtonState.Hover or ButtonState.Pressed ? 1 : 0;
}
