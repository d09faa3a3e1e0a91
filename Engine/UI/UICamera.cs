namespace DuridaRuvir;

/// <summary>
/// The root of one screen's widgets. <see cref="Component.Enabled"/> is the screen's touch switch only; <see cref="Visible"/> draws.
/// </summary>
public sealed class UICamera : Component
{
    private static readonly List<UICamera> All = [];
    private static readonly List<UICamera> Shown = [];
    private static int _openings;
    private int _opened;
    private bool _wasOpen;

    static UICamera()
    {
        UIPainter.Attach();
        UIInput.Attach();
    }

    /// <summary>
    /// Every canvas whose node is active, lowest order first; the later one lies on top. Of equal orders the one opened last does.
    /// </summary>
    public static IReadOnlyList<UICamera> Active
    {
        get
        {
            Refresh();
            return Shown;
        }
    }

    public int Order { get; set; }
    public bool Visible { get; set; } = true;
    /// <summary>False for what belongs to whoever works on the game: a picture that a play script takes leaves it out.</summary>
    public bool InPictures { get; set; } = true;
    /// <summary>The button that had the focus when another canvas took it.</summary>
    public Button? LastFocus { get; internal set; }

    /// <summary>Differs whenever the canvas was opened anew or its touch was switched.</summary>
    internal int State => _opened * 2 + (TakesTouch ? 1 : 0);
    internal bool TakesTouch => Enabled && Visible && Node.ActiveInTree;

    /// <summary>What it shows has just opened: it lies over others of its order, and the focus starts anew.</summary>
    public void ToFront() => (_opened, LastFocus, _wasOpen) = (++_openings, null, true);

    /// <summary>What the player did here is done: keys and pad start anew, as soon as they can.</summary>
    public void StartFocusAnew()
    {
        LastFocus = null;
        if (UIInput.Focus is { } f && f.Canvas == this) UIInput.SetFocus(null);
    }

    protected internal override void Wake() => All.Add(this);
    protected internal override void WhenDestroyed() => All.Remove(this);

    private static void Refresh()
    {
        Shown.Clear();
        foreach (var c in All)
        {
            bool open = c.Node.ActiveInTree;
            if (open && !c._wasOpen) (c._opened, c.LastFocus) = (++_openings, null);
            c._wasOpen = open;
            if (!open) continue;
            int i = Shown.Count;
            while (i > 0 && (Shown[i - 1].Order > c.Order || Shown[i - 1].Order == c.Order && Shown[i - 1]._opened > c._opened)) i--;
            Shown.Insert(i, c);
        }
    }

    /// <summary>
    /// The button that a click at this place of the canvas would reach; null when something covers it or nothing is there.
    /// </summary>
    public static Button? ButtonAt(Vector2 place) => HitTest.At(place).Button;

    /// <summary>Canvas place (y up, 0 in the middle) of a point in the 3D scene; z below 0 is behind the camera.</summary>
    public static Vector3 FromWorld(Camera camera, Vector3 world)
    {
        var s = camera.WorldToScreen(world);
        return new Vector3(Screen.ToCanvas(new Vector2(s.X, s.Y)), s.Z);
    }
}
