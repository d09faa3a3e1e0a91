namespace DuridaRuvir;

/// <summary>
/// White lines as flat quads. The far ones are wider and paler, or they would break into dots;
/// so are all for a camera that lies in the grass.
/// </summary>
internal static class Pitch
{
    private const float Line = 0.16f, GoalLine = 0.20f, High = 0.008f;
    /// <summary>Long lines are laid in pieces, as the picture is brighter towards the goal, corner by corner.</summary>
    private const float Piece = 3;

    /// <summary>Depths of the lines across the pitch, and the colours of the near ones and of the penalty area.</summary>
    private readonly record struct Look(float Goal, float Area, float Arc, int Near, int Far);
    private static readonly Look Usual = new(GoalLine, 0.22f, 0.3f, 0xE9F4EE, 0xC6E3D4), Low = new(0.34f, 0.22f, 0.3f, 0xA6D8C0, 0xA6D8C0),
        Long = new(0.34f, 0.42f, 0.5f, 0xA6D8C0, 0xA6D8C0);

    public static Mesh Lines() => Build(Usual);
    public static Mesh FlatLines() => Build(Low);
    /// <summary>For the long lens behind the goal, which looks over the ground so flatly that thin ones break into dashes.</summary>
    public static Mesh LongLines() => Build(Long);

    private static Mesh Build(Look look)
    {
        var s = new Solid();
        s.Paint(look.Near);
        Flat(s, 68, look.Goal, 0, 0);
        Flat(s, 18.32f, look.Goal, 0, 5.5f);
        foreach (float k in (ReadOnlySpan<float>)[-1, 1])
        {
            Flat(s, Line, 5.5f, 9.16f * k, 2.75f);
            Flat(s, Line, 16.5f, 20.16f * k, 8.25f);
        }
        s.Paint(look.Far);
        Flat(s, 40.32f, look.Area, 0, 16.5f);
        // It begins at the far edge of the line: two colours in one place would flicker.
        float half = MathF.Acos((5.5f + look.Area / 2) / (9.15f - look.Arc / 2)) * Mathx.Rad2Deg;
        Arc(s.Paint(0x9CCDB4), 11, 90 - half, 90 + half, 16, look.Arc);

        s.Paint(0x45A578);
        Flat(s, 68, 0.9f, 0, 52.5f);
        // The long lens never sees so far to the sides.
        if (look != Long)
            foreach (float k in (ReadOnlySpan<float>)[-1, 1]) Flat(s, 0.5f, 105, 34 * k, 52.5f);
        Arc(s, 52.5f, 0, 360, 48, 1);
        return s.Build("lines");
    }

    private static void Arc(Solid s, float z, float from, float to, int steps, float deep)
    {
        float a = 9.15f - deep / 2, b = 9.15f + deep / 2;
        for (int i = 0; i < steps; i++)
        {
            var (s0, c0) = MathF.SinCos((from + (to - from) * i / steps) * Mathx.Deg2Rad);
            var (s1, c1) = MathF.SinCos((from + (to - from) * (i + 1) / steps) * Mathx.Deg2Rad);
            s.Quad(new(c0 * a, High, z + s0 * a), new(c1 * a, High, z + s1 * a), new(c1 * b, High, z + s1 * b),
                new(c0 * b, High, z + s0 * b));
        }
    }

    private static void Flat(Solid s, float w, float d, float x, float z)
    {
        int across = (int)MathF.Ceiling(w / Piece), along = (int)MathF.Ceiling(d / Piece);
        var (wide, deep) = (w / across, d / along);
        for (int i = 0; i < across; i++)
            for (int k = 0; k < along; k++)
            {
                float left = x - w / 2 + i * wide, far = z - d / 2 + k * deep;
                s.Quad(new(left, High, far + deep), new(left + wide, High, far + deep), new(left + wide, High, far), new(left, High, far));
            }
    }
}
