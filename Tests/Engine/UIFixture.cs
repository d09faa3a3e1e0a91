/*
 * Builds canvases and buttons for the interface tests and feeds them input. `Mouse` just queues an
 * event, which takes effect with the next step, while `Click` and `Press` also step the world.
 * Buttons made here log their names in the shared `Clicks` when clicked. `Atlas` stands in for
 * real glyphs and pictures with sizes that can be worked out by hand.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>A canvas with buttons, and the player's hands on it. Places are canvas units from the middle, y up.</summary>
internal static class UIFixture
{
    /// <summary>
    /// Shared by all tests that use these buttons. `Click` clears it first, but `Press` does not,
    /// so a test that counts clicks by key has to clear it itself.
    /// </summary>
    public static readonly List<string> Clicks = [];

    public static Node Canvas(string name, int order = 0)
    {
        var root = new Node(name);
        root.Add<UICamera>(c => c.Order = order);
        Scenes.Persist(root);
        return root;
    }

    public static Button Button(Node at, string name, float x, float y, float w = 100, float h = 40)
    {
        // Filled in by the callback, which runs before `Add` returns.
        Button made = null!;
        at.Add(name, n =>
        {
            n.LocalPosition = new Vector3(x, y, 0);
            n.Add<Box>(b => (b.Width, b.Height) = (w, h));
            made = n.Add<Button>(b => b.Clicked = () => Clicks.Add(name));
        });
        return made;
    }

    /// <summary>
    /// Takes canvas units and hands on pixels. A move carries no key, the other kinds carry the
    /// left button.
    /// </summary>
    public static void Mouse(InputKind kind, float x, float y) =>
        Input.Push(new InputEvent(kind, kind == InputKind.Move ? Key.None : Key.MouseLeft, Screen.ToPixels(new Vector2(x, y)),
            Time.RealTime));

    /// <summary>
    /// Lets 16 frames pass, then queues move, down and up for a single frame, so a call costs 17
    /// frames. Returns the names of the buttons clicked, or an empty string if none was.
    /// </summary>
    public static string Click(float x, float y)
    {
        Clicks.Clear();
        Fresh.Steps(16);
        Mouse(InputKind.Move, x, y);
        Mouse(InputKind.Down, x, y);
        Mouse(InputKind.Up, x, y);
        Fresh.Steps(1);
        return string.Join(" ", Clicks);
    }

    /// <summary>
    /// Down and up fall into the same frame, and the one step after them lets the caller read the
    /// outcome at once.
    /// </summary>
    public static void Press(Key key)
    {
        Input.Push(new InputEvent(InputKind.Down, key, default, Time.RealTime));
        Input.Push(new InputEvent(InputKind.Up, key, default, Time.RealTime));
        Fresh.Steps(1);
    }

    /// <summary>Every glyph is half its size wide; all pictures lie on one page. Counts what it is asked.</summary>
    public sealed class Atlas : IAtlas
    {
        public int Shaped, Drawn;
        public int PageCount => 1;
        public AtlasPlace? Art(string path, float pixelHeight) => new(0, default, Vector2.One, (int)pixelHeight, (int)pixelHeight);
        /// <summary>
        /// The radius is cut to a whole number before doubling: 7.9 gives 14, not 15.
        /// </summary>
        public AtlasPlace Disc(float radiusPixels) => new(0, default, Vector2.One, (int)radiusPixels * 2, (int)radiusPixels * 2);
        public AtlasPlace Ring(float radiusPixels, float thicknessPixels) => Disc(radiusPixels);
        public (float Ascent, float Descent) Metrics(Face face) => (1, 0.25f);
        public (float Up, float Down) Reach(in Glyph glyph) => (glyph.Size * 0.7f, 0);
        public bool CanDraw(string text) => true;

        public void Shape(ReadOnlySpan<char> text, Face face, bool italic, float pixelSize, float tracking, List<Glyph> into)
        {
            Shaped++;
            // One glyph per char, with the char's code as its id and its index as its place in the
            // text. At size 20 and tracking 0.1 the advance is 20 * 0.6 = 12.
            for (int i = 0; i < text.Length; i++) into.Add(new Glyph(0, text[i], pixelSize, pixelSize * (0.5f + tracking), default, i));
        }

        public AtlasPlace? GlyphImage(in Glyph glyph, out Vector2 offset)
        {
            // Counts spaces too, although they have no picture and yield null.
            Drawn++;
            offset = new Vector2(0, -glyph.Size);
            return glyph.Id == ' ' ? null : new(0, default, Vector2.One, (int)(glyph.Size / 2), (int)glyph.Size);
        }
    }
}
