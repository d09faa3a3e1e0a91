namespace DuridaRuvir;

/// <summary>
/// All that a batsman does with his bat, computed: each stroke at three heights, on the ground and lofted, and three ways to wait.
/// By path "Animations/Batsman/Hitter@OffDrive_Low" the man, by "Animations/Batsman/MotionClips/d_Bat-OffDrive_Low" his bat alone.
/// </summary>
internal static class Strokes
{
    private const string Man = "Animations/Batsman/Hitter@", BatAlone = "Animations/Batsman/MotionClips/d_Bat-";
    private const float Rate = Doll.Rate;
    /// <summary>Frames in which he breathes in and out.</summary>
    private const float Breath = 72;
    /// <summary>A swing turns the bat by 40 degrees in a frame: so many keys keep the hands on it.</summary>
    private const int KeysAFrame = 4;
    /// <summary>After a stroke he stands so until the picture changes.</summary>
    private const float Held = 3.5f;

    /// <summary>Where the batsman's figure stands in his own space, so that the bat is on the line of the ball.</summary>
    public static readonly Vector3 Stance = new(-0.62f, 0, 0);
    public const float Yaw = 90;

    public static readonly Dictionary<string, BatSwing> All = [];
    private static readonly (string Name, float Height, float Slant)[] Levels =
        [("Low", 0.65f, 4), ("Mid", 1.3f, 20), ("High", 1.95f, 45)];

    static Strokes()
    {
        foreach (var (level, height, slant) in Levels)
        {
            foreach (var (name, way) in ((string, float)[])[("SquareDrive", 24), ("OffDrive", 6), ("OnDrive", -6), ("Pull", -30)])
            {
                All[$"{name}_{level}"] = new(height, way, 4, slant, 33);
                All[$"{name}_{level}_Aerial"] = new(height, way, 30, slant, 42);
            }
            All[$"Block_{level}"] = new(height, 0, 5, slant, -6);
        }
    }

    public static void Register() => Resources.Provide(static path =>
        path.StartsWith(Man, StringComparison.Ordinal) ? Make(path[Man.Length..], false)
        : path.StartsWith(BatAlone, StringComparison.Ordinal) ? Make(path[BatAlone.Length..], true) : null);

    private static Clip? Make(string name, bool batAlone)
    {
        if (All.TryGetValue(name, out var swing))
            return Write(name, Held, false, Times(BatSwing.Over, KeysAFrame), f => swing.At(f), f => Body(swing, f), batAlone);
        return name switch
        {
            "Idle_TapLiftBat" => Wait(2.2f * Rate, static f => Waiting(Tap(f / Rate))),
            "Idle_Loop" => Wait(Breath, static f => Waiting(14 + 3 * MathF.Sin(f / Breath * 2 * MathF.PI)), loop: true),
            "Idle_HitPretend" => Wait(12, static f => Bat.Between(Waiting(14), BatSwing.Ready, Mathx.Smooth(f / 10)),
                rise: static f => Mathx.Smooth(f / 10)),
            _ => null,
        };

        Clip Wait(float frames, Func<float, Bat> bat, bool loop = false, Func<float, float>? rise = null) => Write(name, frames / Rate,
            loop, Times(frames, 1), bat, f => default(Motion) with { Bent = 1 - (rise?.Invoke(f) ?? 0) }, batAlone);
    }

    private static float[] Times(float frames, int each) =>
        [.. Enumerable.Range(0, (int)MathF.Round(frames * each) + 1).Select(i => (float)i / each)];

    // ---- waiting

    /// <summary>The toe behind his feet, lifted by so many degrees.</summary>
    private static Bat Waiting(float lifted)
    {
        var (sin, cos) = MathF.SinCos((lifted + 6) * Mathx.Deg2Rad);
        var up = Vector3.Normalize(new Vector3(-0.12f, cos, sin));
        return Bat.Held(new Vector3(-0.06f, 1.47f, 0.14f), up, Vector3.Normalize(new Vector3(0, sin, -cos)));
    }

    /// <summary>Twice to the ground, then it stays up.</summary>
    private static float Tap(float t) => t < 1.6f ? 9 - 9 * MathF.Cos(t / 0.8f * 2 * MathF.PI) : 14 * Mathx.Smooth((t - 1.6f) / 0.5f);

    // ---- the man

    /// <summary>How the body goes with the bat.</summary>
    /// <param name="Into">0 while he waits, 1 at the strike.</param>
    /// <param name="After">The same when the ball has gone.</param>
    /// <param name="Back">The right foot steps first, then the left one.</param>
    /// <param name="Bent">1 while his hands are down at his knees.</param>
    private readonly record struct Motion(float Into, float After, float Back, float Front, float Low, float High, float Way,
        float Bent = 0);

    private static Motion Body(in BatSwing s, float frame) => new(Mathx.Smooth((frame - 0.5f) / 5.5f),
        s.Defends ? 0 : Mathx.Smooth((frame - 7) / 6), Mathx.Smooth(frame / 3.3f), Mathx.Smooth((frame - 3) / 3.3f),
        Math.Clamp((1.3f - s.Height) / 0.65f, 0, 1), s.High, s.Way);

    private static void Pose(Doll doll, in Bat bat, in Motion m)
    {
        // To a low ball he strides; from a high one, and from one that he turns to the leg side, he makes room.
        Vector3 room = new(-0.8f * m.High - 0.012f * Math.Max(0, -m.Way), 0, -0.2f * m.High), stride = new(0, 0, 0.24f * m.Low);
        float turned = 20 + 50 * m.Into + 25 * m.After - 0.3f * m.Way * m.Into;
        float lean = 26 + 24 * m.Bent + (14 * m.Low - 24 * m.High) * m.Into - 12 * m.After * m.Low;
        doll[Joint.Hips].Position = Stance + new Vector3(-0.2f * m.Bent, 1.84f - 0.1f * m.Bent - 0.14f * m.Low * m.Into, 0)
            + (room + 0.6f * stride) * m.Into;
        doll[Joint.Hips].Rotation = Doll.Turn(Yaw - 0.5f * turned);
        doll[Joint.Spine].Rotation = Quaternion.CreateFromAxisAngle(-Vector3.UnitZ, lean * Mathx.Deg2Rad) * Doll.Turn(Yaw - turned);
        doll.Reach(bat, new(Step(new(-0.04f, 0, 0.4f), room + stride, m.Front), Yaw - 35 * m.Front),
            new(Step(new(-0.02f, 0, -0.42f), room, m.Back), Yaw - 30 * m.After, 35 * m.After));
        doll[Joint.Neck].LocalRotation = Quaternion.Identity;
        doll[Joint.Head].Rotation = Mathx.LookRotation(new Vector3(0.2f, -0.12f, 1), Vector3.UnitY);

        static Vector3 Step(Vector3 from, Vector3 way, float part) =>
            Stance + from + way * part + new Vector3(0, 1.2f * way.Length() * part * (1 - part), 0);
    }

    // ---- written down

    private static Clip Write(string name, float length, bool loop, float[] frames, Func<float, Bat> bat, Func<float, Motion> body,
        bool batAlone)
    {
        if (batAlone) return Doll.Write("d_Bat-" + name, length, loop, frames, f => (bat(f).Place, [bat(f).Turn]));
        var doll = new Doll(Stance, Yaw);
        return Doll.Write(name, length, loop, frames, f =>
        {
            var b = bat(f);
            Pose(doll, b, body(f));
            var (hips, joints) = doll.Key(more: 1);
            joints[^1] = Quaternion.Normalize(Quaternion.Inverse(doll[Joint.HandL].Rotation) * b.Turn);
            return (hips, joints);
        });
    }
}
