using System.Runtime.InteropServices;

namespace DuridaRuvir;

/// <summary>One corner of a UI quad as the renderer gets it: place in pixels (y down), place in the atlas 0 to 1, colour.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct UIVertex(Vector2 Position, Vector2 Uv, uint Color);

/// <summary>
/// A run of quads that share a texture and a clip rectangle (pixels, y down, X and Y its upper left corner).
/// <see cref="Texture"/> null means the atlas page <see cref="Page"/>. Colours are multiplied with the texture and blended over what is
/// there, without any light.
/// </summary>
public readonly record struct UIRun(int FirstQuad, int Quads, int Page, Texture? Texture, Rect? Clip);

/// <summary>
/// A place in the atlas: page, corner and size in 0 to 1, and the size in pixels it was drawn at. A letter with colours of its own, as
/// smileys have them, does not take the text's.
/// </summary>
public readonly record struct AtlasPlace(int Page, Vector2 Min, Vector2 Max, int Width, int Height, bool OwnColors = false);

/// <summary>
/// Collects the quads of all canvases of a frame. Four vertices a quad, in the order top left, top right, bottom right, bottom left.
/// </summary>
public sealed partial class UIPainter
{
    /// <summary>The one that is filled each frame just before <see cref="World.Draw"/>.</summary>
    public static UIPainter Shared { get; } = new();

    private UIVertex[] _vertices = new UIVertex[4096];
    private readonly List<UIRun> _runs = new(16);
    public int QuadCount { get; private set; }
    public ReadOnlySpan<UIVertex> Vertices => _vertices.AsSpan(0, QuadCount * 4);
    public IReadOnlyList<UIRun> Runs => _runs;
}

/// <summary>
/// Turns text, drawings and rounded shapes into atlas places. The desktop implements it; without one, text has metrics of fixed width
/// and nothing is drawn, so that rules can be tested.
/// </summary>
public interface IAtlas
{
    /// <summary>Bytes of a page's pixels for the renderer; pages only grow.</summary>
    int PageCount { get; }
    /// <summary>An icon, flag or shape rasterised for this height in pixels. Null for an unknown path.</summary>
    AtlasPlace? Art(string path, float pixelHeight);
    /// <summary>
    /// A white disc of this radius in pixels; its place is exactly 2 x radius wide, so that its quarters serve as rounded corners.
    /// 0 is a spot inside a white area, for solid quads.
    /// </summary>
    AtlasPlace Disc(float radiusPixels);
    /// <summary>A white ring of this outer radius and thickness in pixels; its place is exactly 2 x radius wide.</summary>
    AtlasPlace Ring(float radiusPixels, float thicknessPixels);
    /// <summary>Shapes a text at a size in pixels. The result is kept by the caller until the text changes.</summary>
    void Shape(ReadOnlySpan<char> text, Face face, bool italic, float pixelSize, float tracking, List<Glyph> into);
    /// <summary>
    /// The atlas place of a glyph at that size, null for blanks; drawn on first use. <paramref name="offset"/> leads from the pen on the
    /// base line (a whole pixel) to the image's upper left corner, in whole pixels, y down.
    /// </summary>
    AtlasPlace? GlyphImage(in Glyph glyph, out Vector2 offset);
    /// <summary>How far a glyph reaches above and below the base line, in pixels. It need not be drawn for that.</summary>
    (float Up, float Down) Reach(in Glyph glyph);
    /// <summary>Whether there is a font for every letter of a text. Without one it is a row of boxes.</summary>
    bool CanDraw(string text);
    /// <summary>Height above and below the base line at size 1.</summary>
    (float Ascent, float Descent) Metrics(Face face);
}

/// <summary>
/// A shaped glyph: font and number, pen advance and offset in pixels, and the first character it came from. Its image is drawn
/// <see cref="Quarter"/> quarters of a pixel further right (0 to 3), so that small text keeps its spacing.
/// <see cref="Level"/> is the label's own.
/// </summary>
public readonly record struct Glyph(int Font, ushort Id, float Size, float Advance, Vector2 Offset, int Cluster, int Quarter = 0,
    byte Level = 0);

/// <summary>Weights of the interface's face. ExtraBold and Black are Bold emboldened.</summary>
public enum Face { Regular, Medium, SemiBold, Bold, ExtraBold, Black }

public static class TextTools
{
    public static IAtlas? Atlas { get; set; }
    private static readonly List<Glyph> Scratch = [];

    /// <summary>
    /// Pixels for a canvas unit at which text and drawings are rasterised: the window's, once its size rests. While the player drags its
    /// edge they are stretched, or every size on the way would fill the atlas.
    /// </summary>
    public static float InkPixels { get; private set; } = 1;
    /// <summary>Letters that will come to stand there are drawn now, beginning at any quarter of a pixel.</summary>
    public static void Prepare(ReadOnlySpan<char> letters, Face face, bool italic, float size, float tracking = 0)
    {
        if (Atlas is not { } atlas) return;
        Scratch.Clear();
        atlas.Shape(letters, face, italic, size * InkPixels, tracking, Scratch);
        foreach (var glyph in Scratch)
            for (int quarter = 0; quarter < 4; quarter++) atlas.GlyphImage(glyph with { Quarter = quarter }, out _);
    }

    internal static int InkVersion { get; private set; }
    private static int _screen = -1, _still;

    internal static void FollowWindow()
    {
        bool first = _screen < 0;
        if (_screen != Screen.Version) (_screen, _still) = (Screen.Version, 0);
        else if (_still < 10) _still++;
        if (!first && _still != 10 || InkPixels == Screen.Scale) return;
        InkPixels = Screen.Scale;
        InkVersion++;
    }

    /// <summary>Size of one line of text at a size in units.</summary>
    public static Vector2 Measure(ReadOnlySpan<char> text, Face face, float size, bool italic = false, float tracking = 0)
    {
        if (Atlas is null) return new Vector2(text.Length * size * 0.6f, size * 1.2f);
        Scratch.Clear();
        Atlas.Shape(text, face, italic, size, tracking, Scratch);
        float w = 0;
        foreach (var g in Scratch) w += g.Advance;
        return new Vector2(w, size * 1.2f);
    }
}
