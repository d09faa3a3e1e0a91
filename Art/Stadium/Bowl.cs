namespace DuridaRuvir;

/// <summary>
/// The stands run round the pitch along a rounded rectangle; everything in them lies at an offset outwards from its line.
/// </summary>
internal static class Bowl
{
    /// <summary>Offset and height of a tier's lower and upper edge.</summary>
    public readonly record struct Tier(float From, float Y, float To, float Top);
    public static readonly Tier Lower = new(0, 1.5f, 14, 9), Upper = new(13, 11.4f, 25, 19.4f);

    /// <summary>The part of the stands behind the goal that is left out when the camera looks from there.</summary>
    public const float Behind = 6;

    /// <summary>Places in metres (x, z) on the line, about a step apart, all round, and the way outwards there.</summary>
    public static List<(Vector2 At, Vector2 Out)> Line(float offset, float step)
    {
        float w = 41 + offset, z0 = -9 - offset, z1 = 114 + offset, r = 16 + offset;
        var points = new List<(Vector2, Vector2)>();
        Straight(new(-w + r, z0), new(w - r, z0));
        Corner(new(w - r, z0 + r), -90);
        Straight(new(w, z0 + r), new(w, z1 - r));
        Corner(new(w - r, z1 - r), 0);
        Straight(new(w - r, z1), new(-w + r, z1));
        Corner(new(-w + r, z1 - r), 90);
        Straight(new(-w, z1 - r), new(-w, z0 + r));
        Corner(new(-w + r, z0 + r), 180);
        return points;

        void Straight(Vector2 a, Vector2 b)
        {
            int n = Math.Max(1, (int)MathF.Round((b - a).Length() / step));
            var along = Vector2.Normalize(b - a);
            for (int i = 0; i < n; i++) points.Add((Vector2.Lerp(a, b, (float)i / n), new Vector2(along.Y, -along.X)));
        }
        void Corner(Vector2 middle, float from)
        {
            int n = Math.Max(3, (int)MathF.Round(r * MathF.PI / 2 / step));
            for (int i = 0; i < n; i++)
            {
                var (s, c) = MathF.SinCos((from + 90f * i / n) * Mathx.Deg2Rad);
                points.Add((middle + new Vector2(c, s) * r, new Vector2(c, s)));
            }
        }
    }

    /// <summary>A band round the pitch between two offsets and heights that looks inwards; the picture repeats every 6 m.</summary>
    public static void Strip(float offset0, float y0, float offset1, float y1,
        Action<Vector3, Vector3, Vector3, Vector3, float, float> quad, float step = 6)
    {
        var line = Line(offset0, step);
        float u = 0;
        for (int i = 0; i < line.Count; i++)
        {
            var (a, b) = (line[i], line[(i + 1) % line.Count]);
            float end = u + (b.At - a.At).Length() / 6;
            quad(Place(a, 0, y0), Place(b, 0, y0), Place(b, offset1 - offset0, y1), Place(a, offset1 - offset0, y1), u, end);
            u = end;
        }
    }

    /// <summary>So far outwards from a place on the line.</summary>
    public static Vector3 Place((Vector2 At, Vector2 Out) on, float outwards, float y)
    {
        var p = on.At + on.Out * outwards;
        return new(p.X, y, p.Y);
    }
}
