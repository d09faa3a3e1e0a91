namespace DuridaRuvir;

/// <summary>
/// The bowler's movements, computed: by path "Animations/Bowler@RightArm" his run with the ball, which he lets go at frame 66, and
/// "Animations/Bowler@Stand". Two units are a metre; he runs along z.
/// </summary>
internal static class BowlingRun
{
    private const string Man = "Animations/Bowler@";
    private const float Breath = 72, Apart = 0.19f;
    /// <summary>Frames of the whole run, and at which he lifts his knee for the last long step and lets the ball go.</summary>
    public const float Length = 90, Knee = 54, Release = 66;

    /// <summary>Where a foot is put down, from which frame to which, and how far out its toes look.</summary>
    private readonly record struct Print(float From, float To, float Z, float Yaw = 0);

    private static readonly Print[] Left =
        [new(0, 14, 0), new(24, 33, 1.95f), new(42, 50, 4, 10), new(62, 79, 6.75f, 5), new(88, 90, 8.7f)];
    private static readonly Print[] Right =
        [new(0, 5, 0), new(14, 23, 0.95f), new(33, 42, 2.95f), new(56, 64, 5.4f, 55), new(74, 90, 8.3f, 10)];

    // By frame, with a soft way between.
    private static readonly (float, float)[] Ahead = [(0, 0), (8, 0.25f), (18, 1.15f), (28, 2.1f), (38, 3.15f), (46, 4.1f), (56, 5.35f),
        (62, 6), (66, 6.4f), (76, 7.55f), (84, 8.35f), (90, 8.5f)];
    private static readonly (float, float)[] High = [(0, 1.83f), (10, 1.76f), (44, 1.74f), (51, 2f), (56, 1.82f), (62, 1.8f), (66, 1.8f),
        (75, 1.58f), (90, 1.78f)];
    /// <summary>Degrees from the bat to his right side; the chest goes further than the hips.</summary>
    private static readonly (float, float)[] Turned = [(0, 0), (42, 0), (54, 74), (58, 70), (66, -12), (74, -58), (82, -40), (90, -8)];
    private static readonly (float, float)[] Lean = [(0, 4), (14, 14), (42, 12), (54, -14), (62, -4), (66, 16), (74, 46), (82, 30),
        (90, 10)];
    /// <summary>The arm that throws and the other one, as <see cref="Doll.Swing"/> takes them.</summary>
    private static readonly (float, float)[] Throws = [(0, 312), (8, 318), (18, 300), (28, 322), (38, 302), (48, 262), (53, 300),
        (57, 380), (61, 455), (64, 512), (66, 544), (69, 605), (74, 690), (82, 718), (90, 716)];
    private static readonly (float, float)[] ThrowsBent = [(0, 80), (46, 84), (52, 70), (57, 12), (60, 4), (68, 6), (76, 24), (90, 22)];
    private static readonly (float, float)[] Points = [(0, 350), (8, 330), (18, 372), (28, 330), (38, 372), (46, 280), (54, 186),
        (59, 200), (64, 290), (69, 390), (76, 420), (90, 364)];
    private static readonly (float, float)[] PointsBent = [(0, 16), (8, 60), (42, 66), (52, 16), (60, 14), (67, 70), (76, 40), (90, 16)];

    public static void Register() => Resources.Provide(static path =>
        path.StartsWith(Man, StringComparison.Ordinal) ? Make(path[Man.Length..]) : null);

    private static Clip? Make(string name)
    {
        var doll = new Doll(default, 0);
        return name switch
        {
            "Stand" => Doll.Write(name, Breath / Doll.Rate, true, Frames(Breath, 4), f =>
            {
                Pose(doll, 0, MathF.Sin(f / Breath * 2 * MathF.PI));
                return doll.Key();
            }),
            "RightArm" => Doll.Write(name, Length / Doll.Rate, false, Frames(Length, 1), f =>
            {
                Pose(doll, f, 0);
                return doll.Key();
            }),
            _ => null,
        };
    }

    private static float[] Frames(float length, int step) =>
        [.. Enumerable.Range(0, (int)length / step + 1).Select(i => (float)i * step)];

    private static void Pose(Doll doll, float f, float breath)
    {
        float turned = At(Turned, f);
        doll[Joint.Hips].Position = new Vector3(0, At(High, f) + 0.008f * breath, At(Ahead, f));
        doll[Joint.Hips].Rotation = Doll.Turn(0.6f * turned);
        doll[Joint.Spine].Rotation = Doll.Turn(turned)
            * Quaternion.CreateFromAxisAngle(Vector3.UnitX, (At(Lean, f) + breath) * Mathx.Deg2Rad);
        doll.Step(Put(Left, -Apart, f), Put(Right, Apart, f));
        doll.Swing(Joint.ArmR, At(Throws, f), At(ThrowsBent, f), 0.14f);
        doll.Swing(Joint.ArmL, At(Points, f), At(PointsBent, f), 0.14f);
        doll[Joint.Neck].LocalRotation = Quaternion.Identity;
        doll[Joint.Head].Rotation = Mathx.LookRotation(new Vector3(0, -0.1f, 1), Vector3.UnitY);
    }

    private static float At((float Frame, float Value)[] way, float f)
    {
        for (int i = 1; i < way.Length; i++)
            if (f <= way[i].Frame)
            {
                var (a, b) = (way[i - 1], way[i]);
                // Through the middle ones without a stop.
                float h = b.Frame - a.Frame, u = (f - a.Frame) / h, u2 = u * u, u3 = u2 * u;
                return (2 * u3 - 3 * u2 + 1) * a.Value + (3 * u2 - 2 * u3) * b.Value
                    + h * ((u3 - 2 * u2 + u) * Slope(way, i - 1) + (u3 - u2) * Slope(way, i));
            }
        return way[^1].Value;
    }

    private static float Slope((float Frame, float Value)[] way, int i) =>
        i == 0 || i == way.Length - 1 ? 0 : (way[i + 1].Value - way[i - 1].Value) / (way[i + 1].Frame - way[i - 1].Frame);

    /// <summary>A foot stands on its print, and swings from one to the next.</summary>
    private static Doll.Foot Put(Print[] prints, float x, float f)
    {
        int i = 0;
        while (i + 1 < prints.Length && f >= prints[i + 1].From) i++;
        var a = prints[i];
        if (f <= a.To || i + 1 == prints.Length) return new(new Vector3(x, 0, a.Z), a.Yaw, Heel(a, f));
        var b = prints[i + 1];
        float u = (f - a.To) / (b.From - a.To), way = b.Z - a.Z;
        var place = new Vector3(x, 0.34f * way * MathF.Sin(MathF.PI * u), a.Z + way * Mathx.Smooth(u));
        return new(place, a.Yaw + (b.Yaw - a.Yaw) * u, 45 * (1 - u) * (1 - u));
    }

    /// <summary>It comes off the ground heel first.</summary>
    private static float Heel(in Print p, float f) => p.To >= Length ? 0 : 45 * Mathx.Smooth(1 - (p.To - f) / 5);
}
