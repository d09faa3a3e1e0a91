/*
 * Springing, scrolling and resetting each throw NotImplementedException at once, so the content's
 * position is left untouched.
 */
namespace DuridaRuvir;

public sealed partial class DragPanel
{
    public partial void SpringTo(Vector2 contentPosition) => throw new NotImplementedException();
    public partial void ScrollTo(Node child) => throw new NotImplementedException();
    public partial void ResetPosition() => throw new NotImplementedException();
}
