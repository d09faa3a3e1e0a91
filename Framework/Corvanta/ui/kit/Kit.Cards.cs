namespace DuridaRuvir;

public static partial class Kit
{
    // ---- tabs

    /// <summary>A flat tab; its <see cref="TabFace.Selected"/> turns it white.</summary>
    public static TabFace Tab(this Node at, string text, string? icon, string click, float w = 216, float h = 56, float size = 18,
        bool centered = false)
    {
        var b = at.Button(ButtonKind.Plate, text, icon, click, w, h, size, iconSize: h >= 50 ? 24 : 18, gap: h >= 50 ? 12 : 7,
            padLeft: h >= 50 ? 16 : 10, padRight: h >= 50 ? 16 : 10, left: !centered, face: Face.Bold, radius: h >= 50 ? 10 : 8);
        var face = b.Node.Need<ButtonFace>();
        face.Base = face.Box.Base = 0;
        b.Height = h;
        return b.Node.Add<TabFace>();
    }

    /// <summary>Tabs over a whole line, as wide together as <paramref name="w"/>. An icon may be null.</summary>
    public static TabRow Tabs(this Node at, float w, params (string Text, string? Icon, string Click)[] tabs)
    {
        var row = at.Add("Tabs").Add<TabRow>(r => r.Width = w);
        foreach (var (text, icon, click) in tabs) row.Tabs.Add(row.Node.Tab(text, icon, click, 120, 48, 17, centered: true));
        return row;
    }

    /// <summary>Shows which tab is open: all tabs beside it are closed.</summary>
    public static void Select(this TabFace tab)
    {
        if (tab.Node.Parent is not { } row) return;
        for (int i = 0; i < row.ChildCount; i++)
            if (row.Child(i).Get<TabFace>() is { } t) t.Selected = t == tab;
    }

    // ---- rows of a card

    /// <summary>A row of a list card: icon and name; what stands at its right end goes into its <see cref="End"/>.</summary>
    public static Node ListRow(this Node at, string text, string? icon, float w = 384, float h = 52, Color? color = null)
    {
        Node end = null!;
        return at.Add(text.Length > 0 ? text : "Row", n =>
        {
            n.Add<Box>(b => (b.Pivot, b.Width, b.Height, b.Color) = (Pivot.TopLeft, w, h, Palette.Mist.WithAlpha(0)));
            var start = n.Row(12, Pivot.Left, "Start").At(18, h / 2);
            start.Add<Squeeze>(q => q.Room = () => w - 48 - (end.Get<Table>()?.ContentSize.X ?? 0));
            if (icon is not null) start.Icon(icon, 24, color ?? Palette.Slate);
            if (text.Length > 0) start.Write(text, 18, color is null ? Face.SemiBold : Face.Bold, color ?? Palette.Ink, line: 1);
            end = n.Row(6, Pivot.Right, "End").At(w - 18, h / 2);
        });
    }

    /// <summary>The right end of a list row; pieces stand there side by side.</summary>
    public static Node End(this Node row) => row.Find("End")!;

    /// <summary>The whole row is one button: it turns to mist under the pointer.</summary>
    private static Button RowButton(Node row, string click)
    {
        var box = row.Need<Box>();
        var button = row.Add<Button>(b => (b.Pivot, b.Width, b.Height, b.Message) = (Pivot.TopLeft, box.Width, box.Height, click));
        row.Add<RowFace>();
        button.Framed(2);
        return button;
    }

    /// <summary>Name and a switch.</summary>
    public static CheckBox SwitchRow(this Node at, string text, string? icon, string click = "", float w = 384)
    {
        var row = at.ListRow(text, icon, w);
        var knob = row.End().SwitchBody();
        RowButton(row, click);
        return knob.Box = row.Add<CheckBox>();
    }

    /// <summary>Name and the value that a click changes to the next.</summary>
    public static ChoiceRow ChoiceRow(this Node at, string text, string? icon, string click, float w = 384)
    {
        var row = at.ListRow(text, icon, w);
        var value = row.End().Write("", 18, Face.ExtraBold, Palette.Ink, line: 1).Named("Value");
        row.End().Icon("next", 20, Palette.Blue);
        RowButton(row, click);
        return row.Add<ChoiceRow>(c => c.Value = value);
    }

    /// <summary>Name and an arrow to another screen. Red for what destroys.</summary>
    public static Button LinkRow(this Node at, string text, string? icon, string click, float w = 384, bool red = false)
    {
        var row = at.ListRow(text, icon, w, color: red ? Palette.Red : null);
        if (!red) row.End().Icon("next", 20, Palette.Blue);
        return RowButton(row, click);
    }

    // ---- switches, boxes, sliders, fields

    private static SwitchFace SwitchBody(this Node at)
    {
        SwitchFace made = null!;
        at.Add("Switch", n =>
        {
            var track = n.Add<Box>(b => (b.Pivot, b.Width, b.Height, b.Radius, b.Color) = (Pivot.TopLeft, 56, 30, 15, Palette.SwitchOff));
            var knob = n.Fill(22, 22, Palette.Chalk, 11, "Knob").At(4, 4);
            made = n.Add<SwitchFace>(s => (s.Track, s.Knob) = (track, knob));
        });
        return made;
    }

    /// <summary>A switch that stands alone.</summary>
    public static CheckBox Switch(this Node at, string click = "")
    {
        var face = at.SwitchBody();
        face.Node.Add<Button>(b => (b.Pivot, b.Width, b.Height, b.Message, b.Margin) = (Pivot.TopLeft, 56, 30, click, 8)).Framed();
        return face.Box = face.Node.Add<CheckBox>();
    }

    /// <summary>A box to tick, with its words.</summary>
    public static CheckBox Check(this Node at, string text, string click = "")
    {
        CheckBox made = null!;
        at.Add(text, n =>
        {
            var box = n.Fill(28, 28, Palette.Chalk, 7, "Box");
            var b = box.Need<Box>();
            (b.Border, b.BorderColor) = (2.5f, Palette.Slate);
            var tick = box.Icon("tick", 20, Palette.Chalk).At(4, 4);
            var words = n.Write(text, 18, Face.SemiBold, InkOf(at), line: 28 / 18f).At(40, 0);
            n.Add<Button>(k => (k.Pivot, k.Height, k.Message, k.Margin) = (Pivot.TopLeft, 28, click, 6)).Framed();
            made = n.Add<CheckBox>();
            n.Add<TickFace>(f => (f.Box, f.Frame, f.Tick, f.Words) = (made, b, tick.Node, words));
        });
        return made;
    }

    /// <summary>A value from 0 to 1 by dragging, wheel or arrow keys.</summary>
    public static Slider Slider(this Node at, float w = 240, string name = "Slider")
    {
        Slider made = null!;
        at.Add(name, n =>
        {
            n.Fill(w, 10, Palette.TrackLight, 5, "Track").At(0, 15);
            var filled = n.Fill(w, 10, Palette.Blue, 5, "Filled").At(0, 15).Need<Box>();
            var thumb = n.Add("Thumb", t =>
            {
                t.Fill(32, 32, Palette.Chalk, 16).At(-16, -16);
                t.Fill(24, 24, Palette.Blue, 12).At(-12, -12);
            }).At(0, 20);
            n.Add<Button>(b => (b.Pivot, b.Width, b.Height) = (Pivot.TopLeft, w, 40)).Framed();
            made = n.Add<Slider>(s => (s.Pivot, s.Width, s.Height, s.Thumb, s.Filled) = (Pivot.TopLeft, w, 40, thumb, filled));
        });
        return made;
    }

    /// <summary>A line to type in.</summary>
    public static TextField Field(this Node at, string hint, float w = 384, float h = 52)
    {
        TextField made = null!;
        at.Add("Field", n =>
        {
            n.Add<Box>(b => (b.Pivot, b.Width, b.Height, b.Radius, b.Color, b.Border, b.BorderColor) = (Pivot.TopLeft, w, h, 10,
                Palette.Chalk, 2.5f, Palette.Slate));
            var label = n.Add("Words").Add<Label>(l =>
                (l.Pivot, l.Size, l.Face, l.Color, l.LineHeight, l.Overflow, l.Width) =
                (Pivot.TopLeft, 20, Face.SemiBold, Palette.Ink, 1, Overflow.Clip, w - 32)).At(16, (h - 20) / 2);
            n.Add<Button>(b => (b.Pivot, b.Width, b.Height) = (Pivot.TopLeft, w, h)).Framed();
            made = n.Add<TextField>(f => (f.Label, f.Hint) = (label, hint));
        });
        return made;
    }

    // ---- small things

    /// <summary>A short word on colour: Turbo, Level 4, Best value.</summary>
    public static Node Tag(this Node at, string text, string? icon, Color color, float h = 26, float size = 17, Color? ink = null,
        bool outlined = false)
    {
        return at.Add(text.Length > 0 ? text : "Tag", n =>
        {
            var box = n.Add<Box>(b => (b.Pivot, b.Height, b.Radius, b.Color) = (Pivot.TopLeft, h, h > 36 ? 8 : 6, color));
            if (outlined) n.Add<Ring>(r => (r.Around, r.Thickness, r.Color) = (box, 3, Palette.Ink));
            var content = n.Row(h > 36 ? 8 : 5, Pivot.Left, "Content").At(9, h / 2);
            n.Add<Hug>(u => (u.Box, u.Content, u.Left, u.Right) = (box, content.Need<Table>(), h > 36 ? 10 : 9, h > 36 ? 14 : 9));
            var paint = ink ?? InkOf(content);
            if (icon is not null) content.Icon(icon, MathF.Round(size * 1.07f), paint);
            if (text.Length > 0) content.Write(text, size, Face.ExtraBold, paint, line: 1);
        });
    }

    /// <summary>The row inside a tag, for more pieces or words that change.</summary>
    public static Node Content(this Node tag) => tag.Find("Content")!;

    /// <summary>A tag that sits on the middle of a card's upper edge: Best value.</summary>
    public static Node Ribbon(this Node card, string text, string? icon, Color color)
    {
        var tag = card.Tag(text, icon, color, outlined: true).At(0, -12);
        tag.Add<CenterOn>(c => c.Across = card.Need<Box>());
        return tag;
    }

    /// <summary>A round mark: a tick on blue for won, a cross, a lock.</summary>
    public static Node Mark(this Node at, string icon, float size, Color fill, Color? ink = null)
    {
        var disc = at.Fill(size, size, fill, size / 2, "Mark");
        float inside = MathF.Round(size * 0.65f);
        disc.Icon(icon, inside, ink).At((size - inside) / 2, (size - inside) / 2);
        return disc;
    }

    /// <summary>A price that no longer counts, struck out.</summary>
    public static Label OldPrice(this Node at, string text, float size = 17)
    {
        var label = at.Write(text, size, Face.SemiBold, InkOf(at), line: 1);
        label.Node.Add<StrikeOut>();
        return label;
    }

    /// <summary>A ring that fills clockwise: time that runs down.</summary>
    public static ProgressRing ProgressRing(this Node at, float size, float thickness = 18) =>
        at.Add("Ring").Add<ProgressRing>(r =>
            (r.Pivot, r.Width, r.Height, r.Thickness, r.Color) = (Pivot.TopLeft, size, size, thickness, Palette.Blue));

    /// <summary>A bar that fills from the left.</summary>
    public static ProgressBar Bar(this Node at, float w, float h = 10, Color? color = null, Color? track = null)
    {
        ProgressBar made = null!;
        at.Add("Bar", n =>
        {
            n.Add<Box>(b => (b.Pivot, b.Width, b.Height, b.Radius, b.Color) = (Pivot.TopLeft, w, h, h / 2,
                track ?? (InkOf(at) == Palette.Ink ? Palette.TrackLight : Palette.TrackDark)));
            var filled = n.Fill(w, h, color ?? Palette.Blue, h / 2, "Filled").Need<Box>();
            made = n.Add<ProgressBar>(p => (p.Filled, p.Width) = (filled, w));
        });
        return made;
    }
}
