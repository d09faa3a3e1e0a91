namespace DuridaRuvir;

public static partial class Kit
{
    /// <summary>Name of the sound that a button makes unless its face names another.</summary>
    public const string ClickSound = "svButtonClick";

    /// <summary>Plays a sound of the interface by name. The sound list puts itself here; without it the kit is silent.</summary>
    public static Action<string>? Sound { get; set; }

    /// <summary>
    /// Every button of the game sounds through here, whoever built it. Areas that only take a tap have nothing to be seen and stay silent.
    /// </summary>
    [Startup]
    private static void HearButtons() => DuridaRuvir.Button.AnyClicked += static b =>
    {
        var name = b.Get<ButtonFace>() is { } face ? face.Sound : b.Get<Widget>() is not null ? ClickSound : "";
        if (name.Length > 0) Sound?.Invoke(name);
    };

    /// <summary>
    /// A button of any kind. Without a width it takes the size of what is on it. More pieces go onto its <see cref="Content"/>.
    /// </summary>
    /// <param name="left">Starts at the left instead of the middle.</param>
    public static Button Button(this Node at, ButtonKind kind, string text, string? icon, string click, float w = 0, float h = 52,
        float size = 20, float iconSize = 0, float gap = 10, float padLeft = 22, float padRight = 22, bool left = false,
        Face face = Face.ExtraBold, float radius = 10)
    {
        var (fill, ink, edge) = ButtonFace.ColorsOf(kind);
        Button made = null!;
        at.Add(text.Length > 0 ? text : icon ?? click, n =>
        {
            Box box = null!;
            Table row = null!;
            // Before the face: a badge on it lies over the frame.
            var frame = n.Add("Focus").Add<GoalFrame>(g =>
                (g.Pivot, g.OnTop, g.ClickThrough, g.Enabled) = (Pivot.TopLeft, true, true, false));
            var plate = n.Add("Face", f =>
            {
                box = f.Add<Box>(b => (b.Pivot, b.Width, b.Height, b.Radius, b.Color, b.Base, b.BaseColor) = (Pivot.TopLeft, w, h, radius,
                    fill, 4, edge));
                f.Add("Content", c => row = c.Add<Table>(t =>
                {
                    (t.Gap, t.Centered, t.Watch) = (new(gap, gap), true, true);
                    t.Pivot = w <= 0 || left ? Pivot.Left : Pivot.Center;
                })).At(w <= 0 || left ? padLeft : w / 2 + (padLeft - padRight) / 2, h / 2);
            });
            made = n.Add<Button>(b => (b.Pivot, b.Width, b.Height, b.Message) = (Pivot.TopLeft, w, h, click));
            n.Add<ButtonFace>(f => (f.Kind, f.Face, f.Box, f.Ink, f.Fill, f.Frame, f.OnDark) = (kind, plate, box, ink, fill, frame,
                InkOf(at) == Palette.Chalk));
            if (w >= 100) row.Node.Add<Squeeze>(q => q.Room = () => box.Width - (left ? padLeft + 14 : 24));
            else if (w <= 0) n.Add<Hug>(u => (u.Box, u.Content, u.Button, u.Left, u.Right) = (box, row, made, padLeft, padRight));
        });
        var content = made.Content();
        if (icon is not null) content.Icon(icon, iconSize > 0 ? iconSize : MathF.Round(size * 1.25f), ink);
        if (text.Length > 0) content.Write(text, size, face, ink, line: 1);
        return made;
    }

    /// <summary>The row on a button's face: add icons, numbers, columns of text.</summary>
    public static Node Content(this Button button) => button.Node.Find("Face/Content")!;

    /// <summary>For pieces with places of their own; it moves with the press.</summary>
    public static Node Surface(this Button button) => button.Node.Find("Face")!;

    /// <summary>The first piece of a control that is seen; a button's is its face, not the frame of the focus.</summary>
    public static Widget? Piece(this Node control, bool includeInactive = false) =>
        (control.Find("Face") ?? control).GetBelow<Widget>(includeInactive);

    /// <summary>The one yellow button of a screen. Keys and pad start on it.</summary>
    public static Button Main(this Node at, string text, string? icon, string click, float w = 0, float h = 84, float size = 32)
    {
        var b = at.Button(ButtonKind.Sun, text, icon, click, w, h, size, iconSize: size >= 30 ? 38 : 30, gap: size >= 30 ? 16 : 14,
            padLeft: icon is null ? 34 : 28, padRight: 34);
        b.FirstFocus = true;
        return b;
    }

    /// <summary>
    /// Makes one of several buttons the yellow one, where keys and pad start: what the player can do now. The others are as they were laid
    /// out. A way out gets the focus only.
    /// </summary>
    public static void Lead(this Button main, params ReadOnlySpan<Button> group)
    {
        foreach (var b in group)
        {
            b.FirstFocus = b == main;
            if (!b.LastToFocus) b.Node.Get<ButtonFace>()?.Lead(b == main);
        }
    }

    /// <summary>
    /// What can be paid may be the yellow one, but keys and pad start on a way that costs nothing; and nobody goes past the offer unseen.
    /// </summary>
    public static void LeadUnpaid(this Button free, Button? price, params ReadOnlySpan<Button> group)
    {
        bool moves = false;
        foreach (var b in group) moves |= b != free && b is { FirstFocus: true, HasFocus: true };
        (price ?? free).Lead(group);
        foreach (var b in group)
        {
            b.FirstFocus = b == free;
            // What was free last time may have its price now.
            if (b.ByChoiceOnly) PriceGuard.Watch(b).IsFree = false;
        }
        PriceGuard.WatchFree(free);
        // A focus that the player has not moved goes on to the free one.
        if (moves) free.TakeFocus();
    }

    /// <summary>Navigation along the foot of a menu.</summary>
    public static Button Nav(this Node at, string text, string icon, string click) =>
        at.Button(ButtonKind.Plate, text, icon, click, h: 60, size: 17, iconSize: 24, gap: 9, padLeft: 12, padRight: 14, face: Face.Bold);

    /// <summary>Side actions of a result or a settings screen.</summary>
    public static Button Side(this Node at, string text, string icon, string click, float h = 56) =>
        at.Button(ButtonKind.Plate, text, icon, click, h: h, size: 18, iconSize: 24, padLeft: 14, padRight: 18);

    /// <summary>Inside cards.</summary>
    public static Button Small(this Node at, string text, string? icon, string click, float w = 0, ButtonKind kind = ButtonKind.Blue,
        float size = 17) =>
        at.Button(kind, text, icon, click, w, h: 44, size: size, iconSize: 20, gap: 8, padLeft: 14, padRight: 14);

    /// <summary>Only an icon, on a square.</summary>
    public static Button Square(this Node at, string icon, string click, float size = 52, ButtonKind kind = ButtonKind.Plate,
        float iconSize = 26) =>
        at.Button(kind, "", icon, click, size, size, iconSize: iconSize);

    /// <summary>The arrow of "next", looking the other way.</summary>
    public static Button Previous(this Node at, string click, float size = 52)
    {
        var b = at.Square("next", click, size).Named("Previous");
        b.Node.GetBelow<Sprite>()!.Mirror = true;
        return b;
    }

    public static Button Turbo(this Node at, string click) => at.Button(ButtonKind.Flame, "Turbo", "turbo", click, w: 140, iconSize: 22);
    public static Button Relax(this Node at, string click) => at.Button(ButtonKind.Blue, "Relax", "relax", click, w: 140, iconSize: 22);

    /// <summary>A price or video with what it buys below: icon, amount, words.</summary>
    public static Button Offer(this Node at, ButtonKind kind, string icon, string amount, string text, string click, float w = 196)
    {
        var b = at.Button(kind, "", null, click, w, h: 92, gap: 14, padLeft: 20, left: true);
        var row = b.Content();
        row.Icon(icon, icon == "video" ? 40 : 42);
        var words = row.Column(gap: 7);
        words.Write(amount, 30, Face.ExtraBold, InkOf(words), line: 1).Node.Name = "Amount";
        words.Write(text, 17, Face.Bold, InkOf(words), line: 1);
        return b;
    }

    /// <summary>A whole card that can be pressed; what is on it stands on its <see cref="Surface"/>.</summary>
    public static Button CardButton(this Node at, float w, float h, string click, string name = "Card")
    {
        var b = at.Button(ButtonKind.Chalk, "", null, click, w, h, radius: 14).Named(name);
        var face = b.Node.Need<ButtonFace>();
        face.Base = face.Box.Base = 6;
        return b;
    }

    /// <summary>The goal frame for a control that has no face of a button.</summary>
    /// <param name="inset">Puts the frame inside the control, where there is no room around it.</param>
    internal static void Framed(this Button b, float inset = 0)
    {
        var frame = b.Node.Add("Focus").Add<GoalFrame>(g => (g.Pivot, g.OnTop, g.ClickThrough, g.Enabled) = (b.Pivot, true, true, false));
        if (inset > 0) frame.At(inset, inset);
        b.Node.Add<FrameFace>(f => (f.Frame, f.Inset) = (frame, inset));
    }

    /// <summary>
    /// Makes any piece a button: a flag, a portrait, a picture. It gets the goal frame and sinks a little while pressed.
    /// </summary>
    public static Button Clickable(this Widget piece, string click)
    {
        var n = piece.Node;
        var frame = n.Add("Focus").Add<GoalFrame>(g => (g.Pivot, g.OnTop, g.ClickThrough, g.Enabled) = (piece.Pivot, true, true, false));
        var b = n.Add<Button>(k => k.Message = click);
        n.Add<PieceFace>(f => (f.Piece, f.Frame) = (piece, frame));
        return b;
    }

    /// <summary>Upper left corner of every screen.</summary>
    public static Button Back(this Node at, string click) => at.Square("back", click, iconSize: 28).At(40, 28).Named("Back").WayOut();

    /// <summary>Upper right corner.</summary>
    public static Button Close(this Node at, string click) => at.Square("close", click).At(1188, 28).Named("Close").WayOut();

    /// <summary>Keys and pad start on what the screen is for, not on the way out.</summary>
    private static Button WayOut(this Button b)
    {
        b.LastToFocus = true;
        return b;
    }

    /// <summary>Back button and title of a full menu.</summary>
    public static Label Header(this Node at, string title, string click)
    {
        at.Back(click);
        return at.Row(20, Pivot.Left, "Header").At(112, 54).Word(title, 44, width: 620);
    }

    /// <summary>A count in the upper right corner of a button or card; hidden at 0.</summary>
    public static Badge Badge(this Node at, string text = "", bool white = false)
    {
        Badge made = null!;
        at.Add("Badge", n =>
        {
            Box edge = null!, disc = null!;
            Label label = null!;
            n.Add("Edge", e => edge = e.Add<Box>(b =>
                (b.Pivot, b.Height, b.Radius, b.Color, b.OnTop) = (Pivot.TopRight, 30, 15, Palette.Ink, true)))
                .At(3, -3);
            n.Add("Disc", d => disc = d.Add<Box>(b =>
                (b.Pivot, b.Height, b.Radius, b.Color, b.OnTop) = (Pivot.TopRight, 24, 12, white ? Palette.Chalk : Palette.Flame, true)));
            n.Add("Count", c => label = c.Add<Label>(l =>
                (l.Pivot, l.Size, l.Face, l.Color, l.LineHeight, l.OnTop) = (Pivot.Top, 17, Face.ExtraBold, Palette.Ink, 24 / 17f, true)));
            made = n.Add<Badge>(b => (b.Edge, b.Disc, b.Label) = (edge, disc, label));
            made.Text = text;
        });
        made.Corner = at.Get<Box>();
        return made.At((made.Corner?.Width ?? 0) + 9, -9);
    }

    public static Badge Badge(this Button button, string text = "", bool white = false) => button.Surface().Badge(text, white);
}
