namespace DuridaRuvir;

/// <summary>Which canvas lies over which.</summary>
public static class CanvasOrder
{
    public const int Hud = 0, Menu = 10, Banner = 15, Screen = 20, PopUp = 40, CurrencyBar = 60, Dialog = 80, Tutorial = 90,
        Toast = 100, Busy = 110, Advert = 115, Console = 120;
}

public static partial class Kit
{
    /// <summary>
    /// The root of a screen's scene: the canvas with its camera, the screen's own node with its component and its motion, and the place
    /// from which the layout counts.
    /// </summary>
    /// <param name="popUp">Grows a little instead of sliding in: for what opens over another screen.</param>
    public static (T Screen, Node At) Screen<T>(this Scene scene, string name, int order = CanvasOrder.Screen, bool popUp = false) where T
        : Component, new()
    {
        var root = new Node("UIRoot " + name);
        var made = Screen<T>(root, name, order, popUp);
        scene.Add(root);
        return made;
    }

    /// <summary>The same for a template: <paramref name="root"/> becomes the canvas.</summary>
    public static (T Screen, Node At) Screen<T>(Node root, string name, int order = CanvasOrder.Screen, bool popUp = false) where T
        : Component, new()
    {
        root.Add<UICamera>(c => c.Order = order);
        T screen = null!;
        Node at = null!;
        root.Add(name, n =>
        {
            n.Add<Panel>();
            n.Add<ScreenMotion>(m => m.Grow = popUp);
            screen = n.Add<T>();
            at = n.Add("Canvas").At(-640, -360);
            if (!popUp) at.Add<HighWindow>();
        });
        return (screen, at);
    }

    // ---- scrims: quiet ground for the text, the hero stays bright

    /// <summary>Under a full menu: the whole picture dims.</summary>
    public static Scrim Dim(this Node at) => at.Gradient(true, (0, Color.Rgb(0x12185C, 0.80f)), (1, Palette.Ink.WithAlpha(0.90f)));

    /// <summary>Under a dialog. Takes all clicks.</summary>
    public static Scrim Veil(this Node at, float alpha = 0.72f)
    {
        var s = at.Gradient(true, (0, Color.Rgb(0x080A24, alpha)), (1, Color.Rgb(0x080A24, alpha)));
        s.TakesClicks = true;
        return s;
    }

    /// <summary>
    /// Dark at the left, clear from <paramref name="clear"/> of the width on, nearly full until <paramref name="full"/>.
    /// </summary>
    public static Scrim ScrimLeft(this Node at, float full = 0.46f, float clear = 0.74f, float dark = 0.92f, float darkEnd = 0.84f) =>
        at.Gradient(false, (0, Palette.Ink.WithAlpha(dark)), (full, Palette.Ink.WithAlpha(darkEnd)), (clear, Palette.Ink.WithAlpha(0)));

    /// <summary>The same from the right edge.</summary>
    public static Scrim ScrimRight(this Node at, float full = 0.25f, float clear = 0.38f, float dark = 0.95f, float darkEnd = 0.86f) =>
        at.Gradient(false, (1 - clear, Palette.Ink.WithAlpha(0)), (1 - full, Palette.Ink.WithAlpha(darkEnd)),
            (1, Palette.Ink.WithAlpha(dark)));

    public static Scrim ScrimBottom(this Node at, float dark = 0.9f, float clear = 0.44f) =>
        at.Gradient(true, (1 - clear, Palette.Ink.WithAlpha(0)), (1, Palette.Ink.WithAlpha(dark)));

    /// <summary>Any gradient over the window: place 0 to 1 along the canvas and the colour there.</summary>
    public static Scrim Gradient(this Node at, bool down, params (float At, Color Color)[] stops) =>
        at.Add("Scrim").Add<Scrim>(s => (s.Down, s.Stops, s.ClickThrough, s.Width, s.Height) = (down, stops, true, 4000, 4000))
            .At(640, 360);

    // ---- pop-ups

    /// <summary>
    /// A white card in the middle over a veil, with its heading and close button.
    /// Returns the card; its node's places count from its corner.
    /// </summary>
    public static Node PopUp(this Node at, float w, float h, string title = "", string close = "")
    {
        at.Veil();
        var card = at.Card(w, h).At((1280 - w) / 2, (720 - h) / 2);
        if (title.Length > 0) card.Title(title).At(32, 26);
        if (close.Length > 0) card.CloseMark(close).At(w - 24 - 28, 30);
        return card;
    }

    /// <summary>Heading of a dialog card.</summary>
    public static Label Title(this Node at, string text, float size = 32) =>
        at.Write(text, size, Face.Black, InkOf(at), tracking: -0.015f, line: 1.1f);

    /// <summary>The small cross in a card's corner.</summary>
    public static Button CloseMark(this Node at, string click)
    {
        var b = at.Icon("close", 28, Palette.Slate).Clickable(click).Named("Close");
        (b.Margin, b.LastToFocus) = (10, true);
        return b;
    }

    /// <summary>The ball that turns while something is under way.</summary>
    public static Node Busy(this Node at)
    {
        return at.Add("Busy", n =>
        {
            n.Fill(96, 96, Palette.Plate, 48).At(-48, -48);
            n.Add("Ball", b =>
            {
                b.Add<Sprite>(s => (s.Name, s.Width, s.Height) = ("icon/ball", 52, 52));
                b.Add(new TweenRotation { To = new Vector3(0, 0, -360), Duration = 1, Style = TweenStyle.Loop, PlayOnWake = true });
            });
        });
    }
}
