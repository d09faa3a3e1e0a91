/*
 * Makes the meshes and textures of the shining boards round the pitch. Build lays two bands along
 * the line of the stands, and Picture paints the strip that repeats on them every 12 m. Single
 * paints a plain framed board at the same number of pixels to the metre, so that it fits in with
 * the row. Light makes the glow on the ground, a flat sheet that fades towards the goal.
 */
namespace DuridaRuvir;

/// <summary>
/// Boards that shine by themselves: arrows run over them when the crowd cheers, and their light falls on the grass behind the goal.
/// </summary>
internal static class Boards
{
    /// <summary>Metres that the picture covers.</summary>
    public const float Repeats = 12;
    private const int Width = 1024, Height = 80;

    public static (Mesh Behind, Mesh Others) Build()
    {
        Solid behind = new(), rest = new();
        // The low band stands at the pitch, the other between the tiers. A quad goes whole to one
        // mesh by the z of its first corner, so that the part behind the goal can be left out by
        // itself. Strip counts u in pieces of 6 m; times 6 / Repeats, 6 m of board take half the
        // picture.
        foreach (var (offset, y0, y1) in ((float, float, float)[])[(-3.2f, 0, 0.95f), (12.8f, 10, 11.7f)])
            Bowl.Strip(offset, y0, offset, y1, (a, b, c, d, u0, u1) =>
                (a.Z < Bowl.Behind ? behind : rest)
                .Quad(a, b, c, d, new Vector2(u0 * 6 / Repeats, 0), new Vector2(u1 * 6 / Repeats, 1)), step: 3);
        return (behind.Build("boards behind the goal"), rest.Build("boards"));
    }

    private const int Sign = 0x8798F0;

    private static void Shine(Painter p, int width, int from, int to)
    {
        // Line by line, each with the colour at its middle: the first of 80 is at 0.00625 of the
        // way, the last at 0.99375.
        for (int y = 0; y < Height; y++) p.Box(Color.Lerp(Color.Rgb(from), Color.Rgb(to), (y + 0.5f) / Height), 0, y, width, 1);
    }

    private static void Rows(Painter p, int width)
    {
        // Darkens every fourth line of what is already painted, so it must come after the ground
        // and the figures. Frames and edges are painted later and stay whole.
        for (int y = 0; y < Height; y += 4) p.Box(Color.Black.WithAlpha(0.1f), 0, y, width, 1);
    }

    /// <summary>One board by itself, so wide in metres, with a frame.</summary>
    public static Texture Single(float wide)
    {
        const int frame = 3;
        // 4 m give 341 pixels, the fraction cut off.
        int width = (int)(wide * Width / Repeats);
        var p = new Painter(width, Height);
        Shine(p, width, 0x1B2698, 0x2230AC);
        Rows(p, width);
        foreach (var (x, y, w, h) in ((int, int, int, int)[])[(0, 0, width, frame), (0, Height - frame, width, frame),
            (0, 0, frame, Height),
            (width - frame, 0, frame, Height)]) p.Box(Color.Rgb(Sign), x, y, w, h);
        return p.Finish();
    }

    public static Texture Picture()
    {
        // Must repeat, as u runs on far past 1 round the pitch.
        var p = new Painter(Width, Height, repeat: true);
        Shine(p, Width, 0x1B2698, 0x2A38C6);
        // Each arrow is brighter than the one before. The last begins at 536 and ends at 593,
        // clear of the first star.
        for (int i = 0; i < 9; i++) Arrow(40 + 62 * i, Color.Lerp(Color.Rgb(0x2C3BD0), Color.Rgb(0x7388FF), i / 8f));
        // They pass behind the goal: dim enough that nobody takes them for the ball in flight or for the best cell.
        Star(700);
        Star(924);
        Ball(new(812, 39), 27);
        Rows(p, Width);
        p.Box(Color.Rgb(0x8EA2FF), 0, 0, Width, 4);
        p.Box(Color.Rgb(0x0B0E2E), 0, Height - 6, Width, 6);
        return p.Finish();

        void Arrow(float x, Color color)
        {
            const float arm = 30, tip = 27;
            p.Shape(color, new(x, 14), new(x + arm, 14), new(x + arm + tip, 40), new(x + tip, 40));
            p.Shape(color * new Color(0.88f, 0.88f, 0.88f), new(x + tip, 40), new(x + arm + tip, 40), new(x + arm, 64), new(x, 64));
        }

        void Star(float x)
        {
            var middle = new Vector2(x, 39);
            // Five kites from the middle, each with its tip at 21 and its sides at 9, half a step
            // to either hand.
            for (int i = 0; i < 5; i++)
                p.Shape(Color.Rgb(Sign), middle, middle + Round(i - 0.5f, 5, 9), middle + Round(i, 5, 21),
                    middle + Round(i + 0.5f, 5, 9));
        }

        void Ball(Vector2 middle, float radius)
        {
            Disc(Sign, middle, radius, 12);
            Disc(0x2130B0, middle, 10, 5);
            // These reach to 30.5, past the ball's 27, but their colour is close to the ground's
            // at this height, so they look like bites out of its edge.
            for (int i = 0; i < 5; i++) Disc(0x2130B0, middle + Round(i, 5, 24), 6.5f, 5);
        }

        void Disc(int color, Vector2 middle, float radius, int corners) =>
            p.Shape(Color.Rgb(color), [.. Enumerable.Range(0, corners).Select(i => middle + Round(i, corners, radius))]);

        // From the top on.
        static Vector2 Round(float i, int of, float radius)
        {
            var (s, c) = MathF.SinCos(i / of * 2 * MathF.PI);
            return new Vector2(s, -c) * radius;
        }
    }

    /// <summary>Added to the ground, weaker with every step away from them.</summary>
    public static Mesh Light()
    {
        const float half = 32, from = -5.75f, to = -3.1f, y = 0.012f;
        const int steps = 6;
        var s = new Sheet();
        for (int i = 0; i < steps; i++)
        {
            float a = (float)i / steps, b = (i + 1f) / steps;
            s.Add(At(-half, b), At(half, b), At(half, a), At(-half, a));
        }
        return s.Build("light of the boards");

        static Sheet.Corner At(float x, float way)
        {
            // Full at the boards, about 0.35 halfway and 0 at the far edge, so the sheet ends
            // without a visible border. Colours run straight between corners; the six steps follow
            // the curve.
            float strength = MathF.Pow(1 - way, 1.5f);
            return new(new(x, y, Mathx.Lerp(from, to, way)), default,
                new Color(0.115f * strength, 0.148f * strength, 0.379f * strength).Packed, Vector3.UnitY);
        }
    }
}
