namespace DuridaRuvir;

/// <summary>What a control on a button's node does beyond being clicked.</summary>
internal interface IControl
{
    /// <summary>Called before the button's message, so that it sees the new value.</summary>
    void Clicked();
    /// <summary>The pointer went down on it or moves while held; canvas place. True for a control that is dragged itself.</summary>
    bool Held(Vector2 place, bool first) => false;
    /// <summary>An arrow key while it has the focus; true when it used it.</summary>
    bool Nudge(Vector2 direction) => false;
}

/// <summary>
/// Pointer and keys of a frame, taken to buttons and panels before anything else in the frame reads them. Runs on real time.
/// </summary>
internal static partial class UIInput
{
    /// <summary>A press that moves further than this drags the panel instead.</summary>
    private const float DragStart = 8;

    private static Button? _hover, _pressed, _afterglow;
    private static DragPanel? _drag;
    private static IControl? _held;
    private static object? _pressedItem;
    private static Vector2 _downAt, _last;
    private static bool _dragging, _pointerSeen;
    private static InputDevice _device;

    static UIInput()
    {
        Input.Attach(); // the frame's events are there before the buttons look at them
        World.OnInputEdges += Step;
    }

    public static void Attach() { }

    public static bool IsPressed(Button b) => ReferenceEquals(b, _pressed) && !_dragging || ReferenceEquals(b, _afterglow);
    public static bool IsHovered(Button b) => ReferenceEquals(b, _hover) && _device == InputDevice.Mouse;

    private static void Step()
    {
        if (_afterglow is { } glow && --_glowFrames <= 0)
        {
            _afterglow = null;
            glow.Refresh();
        }
        if (_device != Input.LastDevice)
        {
            _device = Input.LastDevice;
            _hover?.Refresh();
            Focus?.Refresh();
        }
        bool moved = false;
        foreach (var e in Input.Events)
        {
            switch (e.Kind)
            {
                case InputKind.Move:
                    Move(Screen.ToCanvas(e.Position));
                    moved = _pointerSeen = true;
                    break;
                case InputKind.Down when e.Key == Key.MouseLeft:
                    Move(Screen.ToCanvas(e.Position));
                    Press(_last);
                    _pointerSeen = true;
                    break;
                case InputKind.Up when e.Key == Key.MouseLeft:
                    Move(Screen.ToCanvas(e.Position));
                    Release(_last);
                    break;
                case InputKind.Wheel:
                    Wheel(e);
                    break;
                case InputKind.Text when TextField.Editing is { } field:
                    field.Type(e.Text ?? "");
                    break;
            }
        }
        // Screens move under a pointer that rests, so it is asked again now and then.
        if (_pointerSeen && _device == InputDevice.Mouse && (moved || (Time.FrameCount & 3) == 0)) Hover(HitTest.At(Input.Pointer).Button);
        StepKeys();
    }

    private static int _glowFrames;

    /// <summary>Shows a button pressed for a few frames, also when press and release came between two of them.</summary>
    private static void Glow(Button b, int frames)
    {
        if (_afterglow is { } before && before != b)
        {
            _afterglow = null;
            before.Refresh();
        }
        (_afterglow, _glowFrames) = (b, frames);
        b.Refresh();
    }

    private static void Hover(Button? b)
    {
        if (ReferenceEquals(b, _hover)) return;
        var before = _hover;
        _hover = b;
        before?.Refresh();
        b?.Refresh();
    }

    private static void Press(Vector2 place)
    {
        if (_pressed is not null) Let();
        var hit = HitTest.At(place);
        if (TextField.Editing is { } field && hit.Button?.Node != field.Node) field.End(true);
        (_downAt, _drag, _dragging) = (place, hit.Drag, false);
        hit.Drag?.Catch();
        if (hit.Button is not null || hit.Drag is not null) Input.Consume(Key.MouseLeft);
        if (hit.Button is not { CanClick: true } b || IsEcho(b, place)) return;
        (_pressed, _pressedItem) = (b, b.UserData);
        // Where a press does not count yet, the keys do not go either: the next one would.
        if (!b.SkipFocus && !b.Waits) SetFocus(b);
        b.Refresh();
        _held = b.Node.Get<IControl>() is { } c && c.Held(place, true) ? c : null;
        if (b.OnPress)
        {
            Glow(b, 6);
            Act(b, place);
        }
    }

    private static void Move(Vector2 place)
    {
        var step = place - _last;
        _last = place;
        if (_held is not null) _held.Held(place, false);
        else if (_dragging) _drag.OrNull()?.DragBy(step);
        else if (_drag.Exists() && Vector2.DistanceSquared(place, _downAt) > DragStart * DragStart)
        {
            _dragging = true;
            _drag.DragBy(place - _downAt);
            _pressed?.Refresh();
        }
    }

    private static void Release(Vector2 place)
    {
        var b = _pressed;
        // A button that came to stand for something else meanwhile is not what the player pressed.
        bool click = b is { OnPress: false } && !_dragging && _held is null && Equals(b.UserData, _pressedItem)
            && ReferenceEquals(HitTest.At(place).Button, b);
        if (b is not null || _drag is not null) Input.Consume(Key.MouseLeft);
        if (_dragging) _drag.OrNull()?.Throw();
        Let();
        if (!click) return;
        Glow(b!, 2);
        Act(b!, place);
    }

    private static void Let()
    {
        var b = _pressed;
        (_pressed, _pressedItem, _drag, _held, _dragging) = (null, null, null, null, false);
        b?.Refresh();
    }

    /// <summary>The window is gone, and with it the hand that held something.</summary>
    public static void LetGo()
    {
        if (_dragging) _drag.OrNull()?.Throw();
        Let();
    }

    private static void Wheel(in InputEvent e)
    {
        var hit = HitTest.At(_pointerSeen ? _last : Input.Pointer);
        if (hit.Button?.Node.Get<Slider>() is { } slider) slider.Nudge(new Vector2(MathF.Sign(e.Wheel), 0));
        else hit.Drag?.Step(-e.Wheel * 80);
    }

    /// <summary>A button that went away leaves nothing behind. A list that is dragged by it goes on.</summary>
    public static void Forget(Button b)
    {
        if (ReferenceEquals(b, _hover)) _hover = null;
        if (ReferenceEquals(b, _pressed)) (_pressed, _pressedItem, _held) = (null, null, null);
        if (ReferenceEquals(b, _afterglow)) _afterglow = null;
    }
}
