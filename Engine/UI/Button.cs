namespace DuridaRuvir;

public sealed partial class Button
{
    /// <summary>Frames in which a second click is taken for the same one.</summary>
    public const int DeafFrames = 15;

    private int _lastClick = -1000;
    private ButtonState _toldState = (ButtonState)(-1);
    private bool _toldFocus;

    public partial bool Interactable
    {
        get => field;
        set
        {
            if (field == value) return;
            field = value;
            Refresh();
        }
    } = true;

    public partial ButtonState State =>
        !Interactable || !Enabled ? ButtonState.Disabled
        : UIInput.IsPressed(this) ? ButtonState.Pressed
        : UIInput.IsHovered(this) ? ButtonState.Hover
        : ButtonState.Normal;

    public partial bool HasFocus => ReferenceEquals(UIInput.Focus, this) && UIInput.FocusVisible && ActiveAndEnabled;

    internal bool CanClick => Interactable && !IsDestroyed && ActiveAndEnabled;

    public partial void Click()
    {
        if (!CanClick || Time.FrameCount - _lastClick <= DeafFrames) return;
        _lastClick = Time.FrameCount;
        LastClicked = Node;
        for (int i = 0; i < Node.Components.Count; i++)
            if (Node.Components[i] is IControl c) c.Clicked();
        Clicked?.Invoke();
        if (Message.Length > 0 && !Send()) Log.Warning($"Nobody answers '{Message}' of {Node.Path}");
        AnyClicked?.Invoke(this);
    }

    private bool Send()
    {
        switch (Target.OrNull())
        {
            case Node n:
                bool any = false;
                for (int i = 0; i < n.Components.Count; i++) any |= Messages.Call(n.Components[i], Message, ArgumentFor(n.Components[i]));
                return any;
            case { } component:
                return Messages.Call(component, Message, ArgumentFor(component));
        }
        for (var n = Node; n is not null; n = n.Parent)
            for (int i = 0; i < n.Components.Count; i++)
                if (n.Components[i] is var c && c != this && Messages.Answers(c.GetType(), Message)) return Messages.Call(c, Message, ArgumentFor(c));
        return false;
    }

    /// <summary>A method may take the button or its node.</summary>
    private object ArgumentFor(object target) => Messages.ArgumentOf(target.GetType(), Message) == typeof(Node) ? Node : this;

    public partial void TakeFocus()
    {
        if (CanClick) UIInput.SetFocus(this);
    }

    protected internal override void WhenEnabled()
    {
        if (FirstFocus) UIInput.Ask(this);
        Refresh();
    }

    protected internal override void WhenDisabled()
    {
        UIInput.Forget(this);
        Refresh();
    }

    /// <summary>Tells the look when state or focus changed.</summary>
    internal void Refresh()
    {
        if (IsDestroyed || Node is null) return;
        var (state, focus) = (State, HasFocus);
        if (state == _toldState && focus == _toldFocus) return;
        (_toldState, _toldFocus) = (state, focus);
        Look?.Invoke(this);
    }

    // ---- where it is

    internal UICamera? Canvas => Node.GetAbove<UICamera>(true);

    /// <summary>Where clicks count, in the node's own space.</summary>
    internal Rect Area
    {
        get
        {
            var r = Room;
            return new Rect(r.X - Margin, r.Y - Margin, r.Width + 2 * Margin, r.Height + 2 * Margin);
        }
    }

    private Rect Room => Width > 0 ? Widget.RectOf(Pivot, Width, Height) : Node.Get<Widget>()?.LocalRect ?? default;

    /// <summary>Its rectangle on the canvas.</summary>
    internal Rect Bounds
    {
        get
        {
            var r = Room;
            var a = Node.TransformPoint(new Vector3(r.X, r.Y, 0));
            var b = Node.TransformPoint(new Vector3(r.Right, r.Top, 0));
            return new Rect(Math.Min(a.X, b.X), Math.Min(a.Y, b.Y), Math.Abs(b.X - a.X), Math.Abs(b.Y - a.Y));
        }
    }

    /// <summary>Its middle on the canvas: where a play script clicks.</summary>
    public Vector2 Center => Bounds.Center;
}
