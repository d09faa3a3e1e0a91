namespace DuridaRuvir;

/// <summary>
/// Draws a button's states: lifted and lighter under the pointer, down on its base while pressed or while it waits, flat when it is off,
/// and the goal frame while keys or pad stand on it. One that shows a price gets its <see cref="PriceGuard"/>.
/// </summary>
public sealed class ButtonFace : Component
{
    private const float HoverSeconds = 0.08f, RiseSeconds = 0.14f;

    private Button button = null!;
    private float lift, from, aim, light, lightAim, time = 1, seconds = HoverSeconds;
    private Color? shown;

    public ButtonKind Kind { get; set; }
    /// <summary>Moves with the state; carries the box and everything on it.</summary>
    public Node Face { get; set; } = null!;
    public Box Box { get; set; } = null!;
    /// <summary>Colour of words and icons on it while it is on.</summary>
    public Color Ink { get; set; }
    /// <summary>On dark ground a button that is off turns dark, on a card light.</summary>
    public bool OnDark { get; set; }
    /// <summary>Height of the base at rest; 0 for flat ones.</summary>
    public float Base { get; set; } = 4;
    /// <summary>Name of the sound it makes; empty for none.</summary>
    public string Sound { get; set; } = Kit.ClickSound;
    public GoalFrame? Frame { get; set; }
    /// <summary>It shows a price but takes none: it leads to where that is paid.</summary>
    public bool OnlyNamesPrice { get; set; }

    private Color fill;
    /// <summary>Colour of the box at rest.</summary>
    public Color Fill { get => fill; set { fill = value; if (button is not null) Apply(); } }

    /// <summary>Another ground and ink, for a tab that opens.</summary>
    public void SetColors(Color fill, Color ink)
    {
        (this.fill, Ink) = (fill, ink);
        if (button is not null) Apply();
        else
        {
            Box.Color = fill;
            Recolor(ink);
        }
    }

    private ButtonKind? usual;

    /// <summary>Yellow, as the one thing to do on its screen, or of its usual kind again.</summary>
    public void Lead(bool leads)
    {
        usual ??= Kind;
        Become(leads ? ButtonKind.Sun : usual.Value);
    }

    /// <summary>Another kind from now on: what stands on the button changes its ink with it.</summary>
    public void Become(ButtonKind kind)
    {
        if (Kind == kind) return;
        shown ??= ColorsOf(Kind).Ink;
        Kind = kind;
        var (fill, ink, _) = ColorsOf(kind);
        SetColors(fill, ink);
    }

    public static (Color Fill, Color Ink, Color Base) ColorsOf(ButtonKind kind) => kind switch
    {
        ButtonKind.Sun => (Palette.Sun, Palette.Ink, Palette.SunBase),
        ButtonKind.Chalk => (Palette.Chalk, Palette.Ink, Palette.ChalkBase),
        ButtonKind.Blue => (Palette.Blue, Palette.Chalk, Palette.BlueBase),
        ButtonKind.Flame => (Palette.Flame, Palette.Ink, Palette.FlameBase),
        ButtonKind.Mist => (Palette.Mist, Palette.Ink, Palette.ChalkBase),
        _ => (Palette.Plate, Palette.Chalk, Palette.PlateBase),
    };

    protected override void Wake()
    {
        button = Node.Need<Button>();
        button.Look -= Show; // a copy brings it along
        button.Look += Show;
        if (!OnlyNamesPrice) PriceGuard.Watch(button, Face);
        Show(button);
        (lift, light, time) = (aim, lightAim, 1);
        Apply();
    }

    private void Show(Button b)
    {
        float before = aim;
        (aim, lightAim) = b.State switch
        {
            ButtonState.Hover => (Base > 0 ? 2 : 0, 0.08f),
            ButtonState.Pressed => (-Base, Base > 0 ? 0 : 0.08f),
            ButtonState.Waiting => (-Base, 0),
            ButtonState.Disabled => (0, 0),
            _ => (0f, 0f),
        };
        if (aim != before) (from, time, seconds) = (lift, 0, before < 0 ? RiseSeconds : HoverSeconds);
        // Down in the same picture: a quick click shows as well.
        if (aim < 0) (lift, time) = (aim, 1);
        if (Frame is not null)
        {
            Frame.Enabled = b.HasFocus;
            (Frame.Width, Frame.Height) = (Box.Width, Box.Height + Base);
        }
        Enabled = true;
        Apply();
    }

    protected override void Update()
    {
        time = Math.Min(1, time + Time.UnscaledDeltaTime / seconds);
        // Let go it comes up a little over.
        lift = time >= 1 ? aim : from + (aim - from) * (seconds == RiseSeconds ? Tween.Curve(Ease.OutBack, time) : time);
        light = Towards(light, lightAim, Time.UnscaledDeltaTime);
        Apply();
        if (time >= 1 && light == lightAim) Enabled = false;
    }

    private static float Towards(float from, float to, float step) => from < to ? Math.Min(to, from + step) : Math.Max(to, from - step);

    private void Apply()
    {
        bool off = !button.Interactable, dark = OnDark;
        Face.LocalPosition = new Vector3(0, lift, 0);
        (Box.Base, Box.BaseColor) = (off ? 0 : Base + lift, ColorsOf(Kind).Base);
        Box.Color = off ? (dark ? Palette.OffDark : Palette.Off) : Color.Lerp(fill, Color.White.WithAlpha(fill.A), light);
        Recolor(off ? (dark ? Palette.OffDarkText : Palette.OffText) : Ink);
    }

    /// <summary>Words and icons that stand in the button's ink change with it; others keep their own colour.</summary>
    private void Recolor(Color ink)
    {
        var before = shown ?? ColorsOf(Kind).Ink;
        if (ink == before) return;
        Recolor(Face, before, ink);
        shown = ink;
    }

    private static void Recolor(Node n, Color from, Color to)
    {
        for (int i = 0; i < n.Components.Count; i++)
            if (n.Components[i] is Label or Sprite && n.Components[i] is Widget w && w.Color == from) w.Color = to;
        for (int i = 0; i < n.ChildCount; i++) Recolor(n.Child(i), from, to);
    }
}
