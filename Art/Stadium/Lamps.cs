namespace DuridaRuvir;

/// <summary>Lamps on the edge of the roof, their glow, and a shaft of light for what stands alone.</summary>
internal static class Lamps
{
    private const float Apart = 14.66f;

    public const int Count = 7;

    private static IEnumerable<(Vector3 Place, float Size, float Glow, int Facing)> Rows(bool far, int only = -1)
    {
        for (int i = 0; i < Count; i++)
            if (only < 0 || only == i) yield return Row(-44 + i * Apart, far);

        static (Vector3, float, float, int) Row(float x, bool far) =>
            far ? (new(x, 27.5f, 119.5f), 1.5f, 51, -1) : (new(x, 26.2f, -15.5f), 0.8f, 12, 1);
    }

    /// <param name="far">Those at the other end of the stadium.</param>
    /// <param name="only">One row of lamps; without it all.</param>
    /// <param name="color">White, or dark for a lamp that is off.</param>
    public static Mesh Bulbs(bool far, int only = -1, int color = 0xFFFFFF)
    {
        var s = new Solid();
        s.Paint(color);
        foreach (var (p, size, _, facing) in Rows(far, only))
            for (int i = -3; i <= 3; i++)
                for (int j = 0; j < 2; j++)
                    s.At(p.X + i * size, p.Y + j * size - 0.5f, p.Z + 0.2f * facing, 0, facing > 0 ? 0 : 180).Disc(0.42f * size, 10);
        return s.Build("lamps");
    }

    public static Mesh Halos(bool far, int only = -1)
    {
        var s = new Solid();
        s.Paint(0xFFFFFF);
        foreach (var (p, _, glow, facing) in Rows(far, only))
        {
            float r = glow / 2 * facing;
            s.Quad(new(p.X - r, p.Y - glow / 2, p.Z), new(p.X + r, p.Y - glow / 2, p.Z), new(p.X + r, p.Y + glow / 2, p.Z),
                new(p.X - r, p.Y + glow / 2, p.Z), default, Vector2.One);
        }
        return s.Build("halos");
    }

    public static Texture HaloPicture() => Painter.Formula(128, 128, static (x, y) =>
    {
        float r = new Vector2(x - 0.5f, y - 0.5f).Length() * 2, a = 0;
        ReadOnlySpan<(float At, float Alpha)> steps = [(0, 1), (0.12f, 0.75f), (0.35f, 0.22f), (0.7f, 0.05f), (1, 0)];
        for (int i = 1; i < steps.Length; i++)
            if (r >= steps[i - 1].At && r < steps[i].At)
                a = Mathx.Lerp(steps[i - 1].Alpha, steps[i].Alpha, (r - steps[i - 1].At) / (steps[i].At - steps[i - 1].At));
        return Color.Rgb(0xD6E2FF, a);
    });

    /// <summary>One shaft, for what it falls on.</summary>
    public static Mesh Beam(Vector3 from, Vector3 to, float topWidth, float footWidth, float strength)
    {
        var s = new Solid();
        Shaft(s, from, to, topWidth, footWidth, strength);
        return s.Build("beam");
    }

    private static void Shaft(Solid s, Vector3 from, Vector3 to, float topWidth, float footWidth, float strength)
    {
        s.Color = Color.Rgb(0xBECEFF) * new Color(strength, strength, strength);
        s.Quad(to - new Vector3(footWidth, 0, 0), to + new Vector3(footWidth, 0, 0), from + new Vector3(topWidth, 0, 0),
            from - new Vector3(topWidth, 0, 0), default, Vector2.One);
    }

    /// <summary>Its upper end is soft too: a high window shows it.</summary>
    public static Texture ShaftPicture() => Painter.Formula(32, 128, static (x, y) =>
        Color.White.WithAlpha(MathF.Pow(1 - MathF.Abs(x - 0.5f) * 2, 1.5f) * MathF.Pow(1 - y, 1.3f) * Mathx.Smooth(8 * y)));
}
