namespace DuridaRuvir;

public sealed partial class DragPanel
{
    public partial void SpringTo(Vector2 contentPosition) { }
    public partial void ScrollTo(Node child) { }
    public partial void ResetPosition() { }
}
