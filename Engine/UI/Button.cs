namespace DuridaRuvir;

public enum ButtonState { Normal, Hover, Pressed, Waiting, Disabled }

/// <summary>
/// Takes clicks in the rectangle of the widget on its node (or its own size). Sends <see cref="Message"/> to <see cref="Target"/>, looked
/// up at that moment; without a target, to the nearest component at or above it that has such a method. Takes no click twice. Reached by
/// mouse, keys and pad; the visible focus is drawn by whoever listens to <see cref="Look"/>.
/// </summary>
public sealed class Button : Component
{
    /// <summary>Method name (nameof); called without arguments, or with this button if it takes one.</summary>
    public string Message { get; set; } = "";
    /// <summary>Component that answers, or a node (any of its components).</summary>
    public EngineObject? Target { get; set; }
    /// <summary>Called besides the message.</summary>
    public Action? Clicked { get; set; }
    /// <summary>Whatever the owner wants to find again: a row's item, an index.</summary>
    public object? UserData { get; set; }
    /// <summary>Called when state or focus changed.</summary>
    public Action<Button>? Look { get; set; }
    /// <summary>Counts at the press, not at the release: for the tap that stops a highlight.</summary>
    public bool OnPress { get; set; }
    /// <summary>Left out when keys and pad move the focus.</summary>
    public bool SkipFocus { get; set; }
    /// <summary>Gets the focus when its screen opens; without one the first button does.</summary>
    public bool FirstFocus { get; set; }
    /// <summary>Where "up" and "down" lead, whatever is nearer.</summary>
    public Button? Above { get; set; }
    public Button? Below { get; set; }
    /// <summary>The second half of a double click on one of these counts for the next of them.</summary>
    public bool GoesOn { get; set; }
    /// <summary>Reached by keys and pad, but never where the focus starts while there are others: back and close.</summary>
    public bool LastToFocus { get; set; }
    /// <summary>Reached by keys and pad, but the focus never comes here by itself: what costs something.</summary>
    public bool ByChoiceOnly { get; set; }
    /// <summary>Real time at which the player last led the focus here with the arrows. It also comes by itself.</summary>
    public double ReachedAt { get; internal set; } = double.NegativeInfinity;
    /// <summary>Own size, for a node without a widget; <see cref="Pivot"/> tells where it lies on the node.</summary>
    public float Width { get; set; }
    public float Height { get; set; }
    public Pivot Pivot { get; set; }
    /// <summary>Extra room around the rectangle that still counts as a hit.</summary>
    public float Margin { get; set; }
    /// <summary>The node of the last button clicked.</summary>
    public static Node? LastClicked { get; set; }
    /// <summary>Told of every click, after the button has acted. One that throws keeps nobody else from hearing.</summary>
    public static Action<Button>? AnyClicked { get; set; }

    /// <summary>A second click so soon after the first is taken for the same one.</summary>
    internal static bool IsSameClick(double firstAt) => Time.RealTime - firstAt <= Input.EchoSecs + Time.Rest;

    /// <summary>How many have come into view so far, and which of them this one was last time.</summary>
    internal static int Comings { get; private set; }
    internal int Came { get; private set; }
    internal double CameAt { get; private set; }

    private double _clickedAt = double.NegativeInfinity;
    private int _clickedIn = int.MinValue / 2;
    private ButtonState _toldState = (ButtonState)(-1);
    private bool _toldFocus;

    public bool Interactable
    {
        get => field;
        set
        {
            if (field == value) return;
            field = value;
            Refresh();
        }
    } = true;

    /// <summary>It can have the focus, but a press counts for nothing yet.</summary>
    public bool Waits
    {
        get => field;
        set
        {
            if (field == value) return;
            field = value;
            Refresh();
        }
    }

    public ButtonState State =>
        !Interactable || !Enabled ? ButtonState.Disabled
        : Waits ? ButtonState.Waiting
        : UIInput.IsPressed(this) ? ButtonState.Pressed
        : UIInput.IsHovered(this) ? ButtonState.Hover
        : ButtonState.Normal;

    public bool HasFocus => ReferenceEquals(UIInput.Focus, this) && UIInput.FocusVisible && ActiveAndEnabled;

    internal bool CanClick => Interactable && !IsDestroyed && ActiveAndEnabled;

    /// <summary>As if the player clicked, also in that the same click does not count twice.</summary>
    public void Click()
    {
        // On a slow machine both halves of a double click may come with one long frame between them.
        if (!CanClick || Waits || IsSameClick(_clickedAt) || Time.FrameCount - _clickedIn <= 2) return;
        (_clickedAt, _clickedIn) = (Time.RealTime, Time.FrameCount);
        LastClicked = Node;
        for (int i = 0; i < Node.Components.Count; i++)
            if (Node.Components[i] is IControl c) c.Clicked();
        Tell(Clicked);
        if (Message.Length > 0 && !Send()) Log.Warning($"Nobody answers '{Message}' of {Node.Path}");
        if (AnyClicked is null) return;
        foreach (var hear in Delegate.EnumerateInvocationList(AnyClicked))
            try { hear(this); } catch (Exception e) { Log.Exception(e); }
    }

    private static void Tell(Action? clicked)
    {
        try { clicked?.Invoke(); } catch (Exception e) { Log.Exception(e); }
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
                if (n.Components[i] is var c && c != this && Messages.Answers(c.GetType(), Message))
                    return Messages.Call(c, Message, ArgumentFor(c));
        return false;
    }

    /// <summary>A method may take the button or its node.</summary>
    private object ArgumentFor(object target) => Messages.ArgumentOf(target.GetType(), Message) == typeof(Node) ? Node : this;

    public void TakeFocus()
    {
        if (CanClick) UIInput.Give(this);
    }

    protected internal override void WhenEnabled()
    {
        (Came, CameAt) = (++Comings, Time.RealTime);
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
    public Rect Bounds
    {
        get
        {
            var r = Room;
            var a = Node.TransformPoint(new Vector3(r.X, r.Y, 0));
            var b = Node.TransformPoint(new Vector3(r.Right, r.Top, 0));
            return new Rect(Math.Min(a.X, b.X), Math.Min(a.Y, b.Y), Math.Abs(b.X - a.X), Math.Abs(b.Y - a.Y));
        }
    }

    /// <summary>Whether a place of the canvas lies on it, whatever may cover it there.</summary>
    public bool Holds(Vector2 place) => Bounds.Contains(place);

    /// <summary>Its middle on the canvas: where a play script clicks.</summary>
    public Vector2 Center => Bounds.Center;
}
