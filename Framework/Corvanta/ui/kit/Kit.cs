namespace DuridaRuvir;

/// <summary>
/// The pieces every screen is put together from. Sizes, weights, radii and colours are inside; a layout says only what and where.
/// Places are those of a 1280 x 720 canvas with x to the right and y DOWN from the upper left corner of the parent piece.
/// <code>
/// [Scene("PauseScreen")]
/// private static void Layout(Scene scene)
/// {
///     var (s, at) = scene.Screen&lt;PauseScreen&gt;("PauseScreen");          // root, camera, the screen itself and its in/out motion
///     at.ScrimRight();                                                    // quiet ground under the text
///     at.Word("Paused", 72, width: 304).At(936, 32);                      // a key: it follows the language, and shrinks to its room
///     at.Main("Resume", "play", nameof(OnResume), w: 304).At(936, 132);   // the one yellow button; Enter lands on it
///     var column = at.Column(gap: 14).At(936, 264);                       // pieces inside follow each other
///     column.Button(ButtonKind.Plate, "Restart", "restart", nameof(OnRestart), w: 304, h: 60, left: true);
///     s.lblScore = at.Number("", 50).At(88, 35);                          // an empty text is set later by the screen
///     var card = at.Card(384, 380).At(40, 148);                           // children of the card are placed from its corner
///     s.sound = card.SwitchRow("Sound", "sound", nameof(OnSound)).At(0, 8);
///     at.Back(nameof(OnBtnBack));                                         // private void OnBtnBack() => Hide(true);
/// }
/// </code>
/// A button sends its message to the nearest component at or above it that has a method of that name: usually the screen; the method may
/// take the button. Icons are named without their folder ("ball"), flags by nation code. States, focus, sounds and key prompts need no
/// line. Text.Raw("Aino") shows a text that is no key. All pieces on pages: <c>--scene KitGallery</c> of the bench.
/// <list type="table">
/// <item><term>groups</term><description>Group, Row, Column, Space, Corner (HUD that keeps to the window's corners)</description></item>
/// <item><term>grounds</term><description>Plate, Card, Fill, Line, Outlined; Dim, Veil, ScrimLeft/Right/Bottom, Gradient;
/// PopUp</description></item>
/// <item><term>words</term><description>Word, Number, Heading, Text, Title, OldPrice, Aligned; Header (back and title), Beside
/// it</description></item>
/// <item><term>buttons</term><description>Main, Button, CardButton, Nav, Side, Small, Square, Turbo, Relax, Offer, Back, Close, CloseMark,
/// Clickable; Content, Surface, Badge</description></item>
/// <item><term>lists</term><description>List for whatever scrolls and has items, Scrolling for other pages;
/// Tab, Tabs, Select; ListRow and its End, SwitchRow, ChoiceRow, LinkRow; Switch, Check, Slider, Field</description></item>
/// <item><term>signs</term><description>Icon, Flag, Art, Photo, Tag, Ribbon, Mark, Bar, ProgressRing, Currency, Milestone, Prompt, KeyCap,
/// Busy</description></item>
/// <item><term>motion</term><description>a screen's pieces come by themselves; Land what was won, Pop what is given, Fly what is paid,
/// Bump who got it, CountTo; Hop, Climb, Flash, Breathing</description></item>
/// </list>
/// </summary>
public static partial class Kit
{
    // ---- placing

    /// <summary>Places a piece: x to the right, y down, from the upper left corner of its parent.</summary>
    public static T At<T>(this T piece, float x, float y) where T : Component
    {
        piece.Node.At(x, y);
        return piece;
    }

    public static Node At(this Node piece, float x, float y)
    {
        piece.LocalPosition = new Vector3(x, -y, 0);
        return piece;
    }

    /// <summary>Gives the piece's node a name by which code or a play script finds it.</summary>
    public static T Named<T>(this T piece, string name) where T : Component
    {
        piece.Node.Name = name;
        return piece;
    }

    // ---- groups

    /// <summary>An empty piece to hold others.</summary>
    public static Node Group(this Node at, string name = "Group") => at.Add(name);

    /// <summary>
    /// Holds pieces that keep to a corner or edge of the window instead of the canvas:
    /// the HUD in play. Places inside stay those of the canvas.
    /// </summary>
    public static Node Corner(this Node at, Pivot side) => at.Add("Corner " + side, n => n.Add<KitCorner>(c => c.Side = side));

    /// <summary>
    /// Pieces inside follow each other to the right, centred across. <paramref name="side"/> is the point of the row that At places.
    /// </summary>
    public static Node Row(this Node at, float gap = 8, Pivot side = Pivot.TopLeft, string name = "Row") =>
        at.Add(name, n => n.Add<Table>(t => { t.Gap = new(gap, gap); t.Pivot = side; t.Centered = t.Watch = true; }));

    /// <summary>Pieces inside follow each other downwards.</summary>
    public static Node Column(this Node at, float gap = 8, Pivot side = Pivot.TopLeft, bool centered = false, string name = "Column") =>
        at.Add(name, n => n.Add<Table>(t =>
            { t.Gap = new(gap, gap); t.Pivot = side; t.Vertical = t.Watch = true; t.Centered = centered; }));

    /// <summary>A gap of its own inside a row or column.</summary>
    public static void Space(this Node at, float size) => at.Add("Space", n => n.Add<Spacer>(s => s.Width = s.Height = size));

    // ---- grounds

    /// <summary>A flat rectangle of any colour.</summary>
    public static Node Fill(this Node at, float w, float h, Color color, float radius = 0, string name = "Fill") =>
        at.Add(name, n => n.Add<Box>(b => { b.Pivot = Pivot.TopLeft; (b.Width, b.Height, b.Radius, b.Color) = (w, h, radius, color); }));

    /// <summary>Dark ground of the HUD.</summary>
    public static Node Plate(this Node at, float w, float h, float radius = 12) => at.Fill(w, h, Palette.Plate, radius, "Plate");

    /// <summary>White ground of lists, offers and dialogs. With a base it can be pressed as a whole.</summary>
    public static Node Card(this Node at, float w, float h, float radius = 14, float @base = 0) =>
        at.Add("Card", n => n.Add<Box>(b =>
        {
            b.Pivot = Pivot.TopLeft;
            (b.Width, b.Height, b.Radius, b.Color, b.Base, b.BaseColor) = (w, h, radius, Palette.Chalk, @base, Palette.ChalkBase);
        }));

    /// <summary>A line around a card or plate, outside it, so that it stands out from any ground.</summary>
    public static Node Outlined(this Node card, float thickness = 4, Color? color = null)
    {
        card.Add<Ring>(r => (r.Around, r.Thickness, r.Color) = (card.Need<Box>(), thickness, color ?? Palette.Ink));
        return card;
    }

    /// <summary>A thin line between parts.</summary>
    public static Node Line(this Node at, float w, float h, Color? color = null) => at.Fill(w, h, color ?? Palette.TrackDark, 0, "Line");

    // ---- words

    /// <summary>The big slanted capitals of modes, results and titles.</summary>
    /// <param name="width">Room it has: longer languages shrink to it.</param>
    public static Label Word(this Node at, string text, float size = 44, Color? color = null, float width = 0)
    {
        var word = at.Write(text, size, Face.Black, color ?? Palette.Chalk, tracking: -0.025f, line: 1, word: true);
        if (width > 0) (word.Overflow, word.Width) = (Overflow.Shrink, width);
        return word;
    }

    /// <summary>Figures that count: heavy, all digits equally wide.</summary>
    public static Label Number(this Node at, string text, float size = 32, Color? color = null, float tracking = -0.02f) =>
        at.Write(text, size, Face.Black, color ?? InkOf(at), tracking: tracking, line: 1);

    /// <summary>Extra bold: headings, names, whatever is read first.</summary>
    public static Label Heading(this Node at, string text, float size = 20, Color? color = null) =>
        at.Write(text, size, Face.ExtraBold, color ?? InkOf(at), tracking: -0.01f);

    /// <summary>Running text. A width makes it wrap.</summary>
    public static Label Text(this Node at, string text, float size = 18, Face face = Face.SemiBold, Color? color = null,
        float width = 0) =>
        at.Write(text, size, face, color ?? InkOf(at), width: width);

    /// <summary>A text that is no key: names, samples.</summary>
    public static Label Raw(this Label label, string text)
    {
        if (label.Get<UILocalize>() is { } words) words.Enabled = false;
        label.Text = text;
        return label;
    }

    /// <summary>Lines the text up around or before its place, or inside a width.</summary>
    public static Label Aligned(this Label label, TextAlign align, float width = 0)
    {
        label.Align = align;
        if (width > 0) (label.Width, label.Overflow) = (width, label.Overflow == Overflow.Wrap ? Overflow.Wrap : Overflow.Fit);
        else label.Pivot = align switch { TextAlign.Center => Pivot.Top, TextAlign.Right => Pivot.TopRight, _ => Pivot.TopLeft };
        return label;
    }

    private static Label Write(this Node at, string text, float size, Face face, Color color, float tracking = 0, float line = 1.35f,
        float width = 0, bool word = false)
    {
        var n = at.Add(text.Length > 0 ? text : "Text");
        var label = n.Add<Label>(l =>
        {
            (l.Pivot, l.Size, l.Face, l.Color, l.Tracking, l.LineHeight, l.Italic, l.Caps) =
                (Pivot.TopLeft, size, face, color, tracking, line, word, word);
            if (width > 0) (l.Overflow, l.Width) = (Overflow.Wrap, width);
            l.Text = text;
        });
        // Words follow the language; figures stand as they are.
        if (text.AsSpan().ContainsAnyInRange('A', 'z')) n.Add<UILocalize>(l => l.key = text);
        return label;
    }

    /// <summary>Dark text on light ground, white on dark: told by the nearest ground above.</summary>
    public static Color InkOf(Node at)
    {
        for (var n = at; n is not null; n = n.Parent)
            if (n.Get<ButtonFace>() is { } f) return f.Ink;
            else if (n.Get<Box>() is { Alpha: > 0.5f } b)
                return b.Color.R * 0.3f + b.Color.G * 0.59f + b.Color.B * 0.11f > 0.5f ? Palette.Ink : Palette.Chalk;
        return Palette.Chalk;
    }

    // ---- pictures

    /// <summary>An icon in the colour of the text around it; coins, diamonds and stamina keep their own.</summary>
    public static Sprite Icon(this Node at, string icon, float size = 24, Color? color = null) =>
        at.Add(icon).Add<Sprite>(s =>
            (s.Pivot, s.Name, s.Width, s.Height, s.Color) = (Pivot.TopLeft, "icon/" + icon, size, size, color ?? InkOf(at)));

    /// <summary>A hand that points up, around its middle. White with an inky edge: seen over everything.</summary>
    public static Node Hand(this Node at, float size) => at.Add("Hand", n =>
    {
        foreach (var (s, color) in ((float, Color)[])[(size * 7 / 6, Palette.Ink), (size, Palette.Chalk)])
        {
            var part = n.Icon("hand", s, color);
            (part.Pivot, part.ClickThrough, part.OnTop) = (Pivot.Center, true, true);
        }
    });

    /// <summary>A nation's flag, 3 : 2.</summary>
    public static Sprite Flag(this Node at, string nation, float width) =>
        at.Add("Flag").Add<Sprite>(s => (s.Pivot, s.Name, s.Width, s.Height) = (Pivot.TopLeft, "flag/" + nation, width, width * 2 / 3));

    /// <summary>Any other drawing by its path.</summary>
    public static Sprite Art(this Node at, string path, float width, float height) =>
        at.Add(path).Add<Sprite>(s => (s.Pivot, s.Name, s.Width, s.Height) = (Pivot.TopLeft, path, width, height));

    /// <summary>A photo or a captured frame.</summary>
    public static Picture Photo(this Node at, float w, float h, Texture? texture = null, float radius = 0) =>
        at.Add("Photo").Add<Picture>(p => (p.Pivot, p.Width, p.Height, p.Texture, p.Radius) = (Pivot.TopLeft, w, h, texture, radius));
}
