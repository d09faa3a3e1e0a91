namespace DuridaRuvir;

public enum InputDevice { Mouse, Keyboard, Pad }

/// <summary>
/// The state of keys and pointer in this frame. Events are pushed by the desktop or a play script, and taken at the frame's start;
/// a press and a release that came between two frames both show.
/// </summary>
public static class Input
{
    private static readonly Lock Gate = new();
    private static readonly List<InputEvent> Arrived = new(64);
    private static readonly List<InputEvent> Now = new(64);
    private static readonly bool[] Held = new bool[Enum.GetValues<Key>().Length], DownEdge = new bool[Held.Length],
        UpEdge = new bool[Held.Length];
    private static readonly double[] DownAt = new double[Held.Length];
    private static readonly string[] PadNames = ["A", "B", "X", "Y", "Left", "Right", "Up", "Down", "Start", "Back", "LB", "RB"];
    private static Vector2 _pointer;
    private static InputDevice _device;

    static Input() => World.OnInputEdges += Take;

    /// <summary>Makes sure the frame loop takes events, also when nobody has read the input yet.</summary>
    internal static void Attach() { }

    /// <summary>What is done while the player looks elsewhere is not meant for the game.</summary>
    public static void Push(in InputEvent e)
    {
        if (!World.HasFocus) return;
        lock (Gate) Arrived.Add(e);
    }

    /// <summary>
    /// The window is gone: no key is held any more, and none of them counts as let go. What was pressed just before is forgotten too.
    /// </summary>
    internal static void LetGo()
    {
        Array.Clear(Held);
        lock (Gate) Arrived.Clear();
        UIInput.LetGo();
    }

    private static void Take()
    {
        Array.Clear(DownEdge);
        Array.Clear(UpEdge);
        Now.Clear();
        lock (Gate)
        {
            Now.AddRange(Arrived);
            Arrived.Clear();
        }
        foreach (var e in Now)
        {
            int k = (int)e.Key;
            switch (e.Kind)
            {
                case InputKind.Down:
                    if (!Held[k]) { DownEdge[k] = true; DownAt[k] = e.Time; }
                    Held[k] = true;
                    _device = e.Key >= Key.MouseLeft ? InputDevice.Mouse : e.Key >= Key.PadA ? InputDevice.Pad : InputDevice.Keyboard;
                    break;
                case InputKind.Up:
                    if (Held[k]) UpEdge[k] = true;
                    // On a pad B leads back and Start pauses: both are the back key.
                    if (Held[k] && e.Key is Key.PadB or Key.PadStart) UpEdge[(int)Key.Escape] = true;
                    Held[k] = false;
                    break;
            }
            if (e.Kind is InputKind.Move || e.Key >= Key.MouseLeft)
            {
                var p = Screen.ToCanvas(e.Position);
                if (e.Kind == InputKind.Move && Vector2.DistanceSquared(p, _pointer) > 4) _device = InputDevice.Mouse;
                _pointer = p;
            }
        }
    }

    public static bool IsDown(Key key) => Held[(int)key];
    /// <summary>Went down in this frame.</summary>
    public static bool Pressed(Key key) => DownEdge[(int)key];
    /// <summary>Went up in this frame. Escape as the back key is read by this edge.</summary>
    public static bool Released(Key key) => UpEdge[(int)key];
    /// <summary>Real time at which the key last went down: earlier than this frame's start.</summary>
    public static double PressTime(Key key) => DownAt[(int)key];
    /// <summary>Canvas units, y up, 0 in the middle.</summary>
    public static Vector2 Pointer => _pointer;
    public static InputDevice LastDevice => _device;
    /// <summary>What is written on this button of the pad used last.</summary>
    public static string NameOf(Key padButton) => PadNames[padButton - Key.PadA];
    /// <summary>Null for a pad that nobody knows: then the usual letter stands.</summary>
    public static void Name(Key padButton, string? name) => PadNames[padButton - Key.PadA] = name ?? padButton.ToString()["Pad".Length..];
    /// <summary>Takes this frame's edges of the key, so that nobody after reads them.</summary>
    public static void Consume(Key key) => DownEdge[(int)key] = UpEdge[(int)key] = false;
    /// <summary>This frame's events in order.</summary>
    public static ReadOnlySpan<InputEvent> Events => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(Now);

    // ---- presses that come twice

    /// <summary>The second half of a double click follows within this time.</summary>
    internal const double EchoSecs = 0.25;
    /// <summary>Nobody has seen yet what has been there for less.</summary>
    private const double UnseenSecs = 0.2;
    /// <summary>Whoever has waited longer for a page no longer presses by habit.</summary>
    private const double LongestHabit = 1;

    /// <summary>A press in this frame repeats the first one, and is not meant for what has come since.</summary>
    public static bool IsEcho(double firstAt, double cameAt)
    {
        double since = Time.RealTime - firstAt;
        return since <= EchoSecs || since < LongestHabit && Time.RealTime - cameAt < UnseenSecs;
    }
}
