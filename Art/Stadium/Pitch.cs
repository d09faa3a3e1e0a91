namespace DuridaRuvir;

/// <summary>Mown bands along the goal line and white lines as flat quads.</summary>
internal static class Pitch
{
    private const float Band = 2.75f, Line = 0.12f, High = 0.008f;
    private static readonly int[] Grass = [0x0F7A4F, 0x1B9160];

    public static Mesh Bands()
    {
        var s = new Solid();
        for (int i = -5; i < 42; i++)
        {
            s.Paint(Grass[i & 1]);
            Flat(s, 100, Band, 0, i * Band + Band / 2, 0);
        }
        return s.Build("pitch");
    }

    public static Mesh Lines()
    {
        var s = new Solid();
        s.Paint(0xF4F7FF);
        foreach (var (w, d, x, z) in ((float, float, float, float)[])[
            (68, Line, 0, 0), (Line, 105, -34, 52.5f), (Line, 105, 34, 52.5f), (68, Line, 0, 52.5f),
            (18.32f, Line, 0, 5.5f), (Line, 5.5f, -9.16f, 2.75f), (Line, 5.5f, 9.16f, 2.75f),
            (40.32f, Line, 0, 16.5f), (Line, 16.5f, -20.16f, 8.25f), (Line, 16.5f, 20.16f, 8.25f)])
            Flat(s, w, d, x, z, High);
        float half = MathF.Acos(5.5f / 9.15f) * Mathx.Rad2Deg;
        Arc(11, 90 - half, 90 + half, 16);
        Arc(52.5f, 0, 360, 64);
        // The spot.
        s.At(0, High, 11, -90).Disc(0.12f, 16);
        return s.Build("lines");

        void Arc(float z, float from, float to, int steps)
        {
            s.At();
            for (int i = 0; i < steps; i++)
            {
                var (s0, c0) = MathF.SinCos((from + (to - from) * i / steps) * Mathx.Deg2Rad);
                var (s1, c1) = MathF.SinCos((from + (to - from) * (i + 1) / steps) * Mathx.Deg2Rad);
                const float a = 9.15f - Line / 2, b = 9.15f + Line / 2;
                s.Quad(new(c0 * a, High, z + s0 * a), new(c1 * a, High, z + s1 * a), new(c1 * b, High, z + s1 * b), new(c0 * b, High, z + s0 * b));
            }
        }
    }

    private static void Flat(Solid s, float w, float d, float x, float z, float y)
    {
        (w, d) = (w / 2, d / 2);
        s.At().Quad(new(x - w, y, z + d), new(x + w, y, z + d), new(x + w, y, z - d), new(x - w, y, z - d));
    }
}
