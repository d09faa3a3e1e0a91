namespace DuridaRuvir;

public sealed partial class Button
{
    private int _lastClick = -1000;

    public partial bool Interactable { get => field; set => field = value; } = true;
    public partial ButtonState State => Interactable ? ButtonState.Normal : ButtonState.Disabled;
    public partial bool HasFocus => false;

    public partial void Click()
    {
        if (!Interactable || !ActiveAndEnabled || Time.FrameCount - _lastClick <= 15) return;
        _lastClick = Time.FrameCount;
        LastClicked = Node;
        AnyClicked?.Invoke(this);
        Clicked?.Invoke();
        if (Message.Length == 0) return;
        if (Target.OrNull() is Node n) n.Send(Message, this);
        else Messages.Call(Target.OrNull() ?? (object)Node, Message, this);
    }

    public partial void TakeFocus() { }
}
