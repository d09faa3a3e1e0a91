namespace DuridaRuvir;

/// <summary>
/// One swing for all strokes: the bat turns about a point on its own line, near the hands, so that the blade moves where its face looks.
/// </summary>
/// <param name="Height">Where it meets the ball.</param>
/// <param name="Way">Degrees by which the face looks to the off side.</param>
/// <param name="Rise">Degrees by which it looks up.</param>
/// <param name="Slant">Degrees by which the bat leans.</param>
/// <param name="Speed">Of the best spot at the strike. Below 0 the bat gives way: a defence.</param>
internal readonly record struct BatSwing(float Height, float Way, float Rise, float Slant, float Speed)
{
    /// <summary>The strike; from Over on the bat is still. Frames of a thirtieth of a second.</summary>
    public const float Strike = 7, Over = 20;
    private const float Joined = 4.5f;

    /// <summary>Frame, degrees from the strike, degrees a frame.</summary>
    private static readonly (float Frame, float Degrees, float Pace)[] Arc =
        [(0, -60, 0), (3, -100, 0), (4.8f, -84.5f, Fastest), (Strike, 0, Fastest), (9, 74, 33), (13, 128, 3), (Over, 132, 0)];
    private const float Fastest = 38.4f;

    /// <summary>A ball this high is met with a bat that lies almost level.</summary>
    public float High => Math.Clamp((Height - 0.6f) / 1.4f, 0, 1);
    public bool Defends => Speed < 0;

    /// <summary>The bat lifted behind him: all strokes begin so.</summary>
    public static readonly Bat Ready = Bat.Held(new(0.05f, 1.78f, -0.22f), new(0.05f, -0.34f, 0.94f), new(0, 0.94f, 0.34f));

    public Bat At(float frame)
    {
        var bat = Through(frame);
        return frame < Joined ? Bat.Between(Ready, bat, Mathx.Smooth(frame / Joined)) : bat;
    }

    private Bat Through(float frame)
    {
        var (sinWay, cosWay) = MathF.SinCos(Way * Mathx.Deg2Rad);
        var (sinRise, cosRise) = MathF.SinCos(Rise * Mathx.Deg2Rad);
        var (sinSlant, cosSlant) = MathF.SinCos(Slant * Mathx.Deg2Rad);
        Vector3 face = new(sinWay * cosRise, sinRise, cosWay * cosRise), up = new(-sinSlant, cosSlant, 0);
        up = Vector3.Normalize(up - face * Vector3.Dot(up, face));
        var meets = new Vector3(0.12f * High + 0.26f * sinWay, Height, 0.4f + 0.12f * High);
        float radius = 1.32f - 0.1f * High, pace = Speed / (30 * Fastest * Mathx.Deg2Rad * radius);
        float degrees = Defends ? Math.Clamp(Degrees(frame) * pace, -8, 24) : Degrees(Strike + (frame - Strike) * pace);
        var turn = Quaternion.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(-up, face)), degrees * Mathx.Deg2Rad);
        // When the ball has gone, the arms take the whole bat along.
        var carried = Defends ? default : new Vector3(-0.1f, 0.5f, 0.1f) * Mathx.Smooth((frame - 8.5f) / 7);
        return Bat.Held(meets + up * radius + Vector3.Transform(up * (1.22f - radius), turn) + carried, Vector3.Transform(up, turn),
            Vector3.Transform(-face, turn));
    }

    private static float Degrees(float frame)
    {
        if (frame <= Arc[0].Frame) return Arc[0].Degrees;
        for (int i = 1; i < Arc.Length; i++)
        {
            var (a, b) = (Arc[i - 1], Arc[i]);
            if (frame > b.Frame) continue;
            float h = b.Frame - a.Frame, t = (frame - a.Frame) / h, s = 1 - t;
            return s * s * (1 + 2 * t) * a.Degrees + t * t * (3 - 2 * t) * b.Degrees + h * t * s * (s * a.Pace - t * b.Pace);
        }
        return Arc[^1].Degrees;
    }
}
