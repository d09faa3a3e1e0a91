using System.Buffers;
using System.Runtime.InteropServices;

namespace DuridaRuvir;

/// <summary>Draws small pictures for what is painted, from shapes and formulas. Colours are kept multiplied by their alpha.</summary>
internal sealed class Painter(int width, int height, bool repeat = false)
{
    private readonly Vector4[] _ink = Blank(width * height);
    /// <summary>Only these rows of pixels take ink.</summary>
    public (int Top, int Bottom) Clip { get; set; } = repeat ? (int.MinValue, int.MaxValue) : (0, height);

    /// <summary>Memory that was used before comes much sooner than new memory.</summary>
    private static Vector4[] Blank(int pixels)
    {
        var ink = ArrayPool<Vector4>.Shared.Rent(pixels);
        Array.Clear(ink, 0, pixels);
        return ink;
    }

    /// <summary>
    /// Lays a convex shape with smooth edges over the picture; corners in pixels, y down. In one that repeats, what leaves on one side
    /// comes in on the other.
    /// </summary>
    public void Shape(Color color, params ReadOnlySpan<Vector2> corners)
    {
        float area = 0;
        var (min, max) = (corners[0], corners[0]);
        for (int i = 0; i < corners.Length; i++)
        {
            Vector2 a = corners[i], b = corners[(i + 1) % corners.Length];
            area += a.X * b.Y - b.X * a.Y;
            (min, max) = (Vector2.Min(min, a), Vector2.Max(max, a));
        }
        // Each edge as its outward normal and its distance from the corner of the picture.
        Span<Vector3> edges = stackalloc Vector3[corners.Length];
        for (int i = 0; i < corners.Length; i++)
        {
            var along = corners[(i + 1) % corners.Length] - corners[i];
            var away = Vector2.Normalize(new Vector2(along.Y, -along.X)) * MathF.Sign(area);
            edges[i] = new Vector3(away, Vector2.Dot(away, corners[i]));
        }
        int x0 = (int)MathF.Floor(min.X - 0.5f), x1 = (int)MathF.Ceiling(max.X + 0.5f), y0 = (int)MathF.Floor(min.Y - 0.5f),
            y1 = (int)MathF.Ceiling(max.Y + 0.5f);
        (y0, y1) = (Math.Max(y0, Clip.Top), Math.Min(y1, Clip.Bottom));
        if (!repeat) (x0, x1) = (Math.Max(x0, 0), Math.Min(x1, width));
        var full = new Vector4(color.R, color.G, color.B, 1);
        for (int y = y0; y < y1; y++)
        {
            var row = _ink.AsSpan(Wrap(y, height) * width, width);
            for (int x = x0; x < x1; x += 4)
            {
                // Four pixels at once.
                Vector4 places = new(x + 0.5f, x + 1.5f, x + 2.5f, x + 3.5f), far = new(float.MinValue);
                foreach (var e in edges) far = Vector4.Max(far, e.X * places + new Vector4(e.Y * (y + 0.5f)) - new Vector4(e.Z));
                var covered = Vector4.Clamp(new Vector4(0.5f) - far, Vector4.Zero, Vector4.One) * color.A;
                if (covered == Vector4.Zero) continue;
                for (int i = 0; i < 4 && x + i < x1; i++)
                {
                    ref var ink = ref row[Wrap(x + i, width)];
                    ink = ink * (1 - covered[i]) + full * covered[i];
                }
            }
        }
    }

    private static int Wrap(int i, int size) => (uint)i < (uint)size ? i : (i % size + size) % size;

    public void Box(Color color, float x, float y, float w, float h) =>
        Shape(color, new(x, y), new(x + w, y), new(x + w, y + h), new(x, y + h));

    /// <summary>The picture; nothing can be drawn any more.</summary>
    public Texture Finish()
    {
        var t = new Texture(width, height) { Multiplied = true, Repeat = repeat };
        var pixels = MemoryMarshal.Cast<byte, uint>(t.Pixels.AsSpan());
        for (int i = 0; i < pixels.Length; i++)
        {
            var c = Vector4.Clamp(_ink[i], Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
            pixels[i] = (uint)c.X | (uint)c.Y << 8 | (uint)c.Z << 16 | (uint)c.W << 24;
        }
        ArrayPool<Vector4>.Shared.Return(_ink);
        return t;
    }

    /// <summary>
    /// A picture from a formula of the pixel's place, 0 to 1, y down;
    /// its colours are multiplied by their alpha, or have none and add light.
    /// </summary>
    private static Texture Formula(int width, int height, Func<float, float, Vector4> color, bool repeat)
    {
        var t = new Texture(width, height) { Multiplied = true, Repeat = repeat };
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                var c = color((x + 0.5f) / width, (y + 0.5f) / height);
                Set(t, x, y, new Color(c.X, c.Y, c.Z, c.W));
            }
        return t;
    }

    /// <summary>The same with plain colours, for what is painted.</summary>
    public static Texture Painted(int width, int height, Func<float, float, Color> color, bool repeat = false) =>
        Formula(width, height, (x, y) => color(x, y) is var c ? new Vector4(c.R * c.A, c.G * c.A, c.B * c.A, c.A) : default, repeat);

    /// <summary>A picture for what the scene's light falls on, or what glows.</summary>
    public static Texture Formula(int width, int height, Func<float, float, Color> color)
    {
        var t = new Texture(width, height);
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++) Set(t, x, y, color((x + 0.5f) / width, (y + 0.5f) / height));
        return t;
    }

    private static void Set(Texture t, int x, int y, Color c) =>
        BitConverter.TryWriteBytes(t.Pixels.AsSpan((y * t.Width + x) * 4), c.Packed);
}
