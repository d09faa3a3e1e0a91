namespace DuridaRuvir;

/// <summary>The stands run round the pitch along a rounded rectangle; everything in them lies at an offset outwards from its line.</summary>
internal static class Bowl
{
    /// <summary>Two tiers: offset and height of their lower and upper edge.</summary>
    public static readonly (float From, float Y, float To, float Top) Lower = (0, 1.5f, 14, 9), Upper = (13, 11.4f, 25, 19.4f);

    /// <summary>The part of the stands behind the goal that is left out when the camera looks from there.</summary>
    public const float Behind = 6;

    /// <summary>Places in metres (x, z) on the line, about a step apart, all round.</summary>
    public static List<Vector2> Line(float offset, float step)
    {
        float w = 41 + offset, z0 = -9 - offset, z1 = 114 + offset, r = 16 + offset;
        var points = new List<Vector2>();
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
            for (int i = 0; i < n; i++) points.Add(Vector2.Lerp(a, b, (float)i / n));
        }
        void Corner(Vector2 middle, float from)
        {
            int n = Math.Max(3, (int)MathF.Round(r * MathF.PI / 2 / step));
            for (int i = 0; i < n; i++)
            {
                var (s, c) = MathF.SinCos((from + 90f * i / n) * Mathx.Deg2Rad);
                points.Add(middle + new Vector2(c, s) * r);
            }
        }
    }

    /// <summary>A band round the pitch between two offsets and heights that looks inwards; the picture repeats every 6 m.</summary>
    public static void Strip(float offset0, float y0, float offset1, float y1, Action<Vector3, Vector3, Vector3, Vector3, float, float> quad, float step = 6)
    {
        var a = Line(offset0, step);
        int n = a.Count;
        var b = new Vector2[n];
        for (int i = 0; i < n; i++)
        {
            var along = Vector2.Normalize(a[(i + 1) % n] - a[(i + n - 1) % n]);
            b[i] = a[i] + new Vector2(along.Y, -along.X) * (offset1 - offset0);
        }
        float u = 0;
        for (int i = 0; i < n; i++)
        {
            int j = (i + 1) % n;
            float end = u + (a[j] - a[i]).Length() / 6;
            quad(new(a[i].X, y0, a[i].Y), new(a[j].X, y0, a[j].Y), new(b[j].X, y1, b[j].Y), new(b[i].X, y1, b[i].Y), u, end);
            u = end;
        }
    }
}
