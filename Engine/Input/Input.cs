namespace DuridaRuvir;

/// <summary>Keys the game knows. Pad buttons are keys too.</summary>
public enum Key
{
    None, Escape, Enter, Space, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, PageUp, PageDown,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9, F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12, LeftShift, LeftCtrl, LeftAlt,
    PadA, PadB, PadX, PadY, PadLeft, PadRight, PadUp, PadDown, PadStart, PadBack, PadLB, PadRB,
    MouseLeft, MouseRight, MouseMiddle,
}

public enum InputDevice { Mouse, Keyboard, Pad }

public enum InputKind { Down, Up, Move, Wheel, Text }

/// <summary>Something the player did, at its own time. Places are pixels with y down.</summary>
public readonly record struct InputEvent(InputKind Kind, Key Key, Vector2 Position, double Time, float Wheel = 0, string? Text = null);

/// <summary>
/// The state of keys and pointer in this frame. Events are pushed by the desktop or a play script, and taken at the frame's start;
/// a press and a release that came between two frames both show.
/// </summary>
public static partial class Input
{
    public static partial void Push(in InputEvent e);

    public static partial bool IsDown(Key key);
    /// <summary>Went down in this frame.</summary>
    public static partial bool Pressed(Key key);
    /// <summary>Went up in this frame. Escape as the back key is read by this edge.</summary>
    public static partial bool Released(Key key);
    /// <summary>Real time at which the key last went down: earlier than this frame's start.</summary>
    public static partial double PressTime(Key key);

    /// <summary>Canvas units, y up, 0 in the middle.</summary>
    public static partial Vector2 Pointer { get; }
    public static partial InputDevice LastDevice { get; }
    /// <summary>Takes this frame's edges of the key, so that nobody after reads them.</summary>
    public static partial void Consume(Key key);
    /// <summary>This frame's events in order.</summary>
    public static partial ReadOnlySpan<InputEvent> Events { get; }
}
