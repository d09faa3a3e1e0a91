namespace DuridaRuvir;

/// <summary>
/// Joints without a body, in a space of two units to the metre: poses are found on them and written down as keys of a clip. Hands and feet
/// are put where they belong; arms and legs follow, and the hips come along where a limb is too short.
/// </summary>
internal sealed class Doll
{
    /// <summary>Below his ankle, with his toes that way; both angles in degrees.</summary>
    public readonly record struct Foot(Vector3 Place, float Yaw, float Heel = 0);

    /// <summary>Metres of the figures are drawn as so much of their own size.</summary>
    public const float Scale = 0.4f;
    public const float Rate = 30;
    private const float Metre = Scale * Metres.Units, Palm = 0.07f * Metre, Sole = 0.1f * Metre;
    /// <summary>A bent limb looks better than one as straight as a stick.</summary>
    private const float Straightest = 0.985f;

    private readonly Node[] _joints;
    private readonly Vector3[] _bends = new Vector3[Joint.Count], _bentTo = new Vector3[Joint.Count];
    public Doll(Vector3 place, float yaw)
    {
        var root = new Node("doll") { LocalPosition = place, LocalRotation = Turn(yaw), LocalScale = new Vector3(Scale) };
        _joints = Joint.Hang(root);
    }

    public Node this[int joint] => _joints[joint];
    /// <summary>Degrees from the bowler to the off side.</summary>
    public static Quaternion Turn(float yaw) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, yaw * Mathx.Deg2Rad);

    /// <summary>Hands on the bat, the left one above, and feet on the ground.</summary>
    public void Reach(in Bat bat, in Foot left, in Foot right)
    {
        for (int i = 0; i < 12; i++)
        {
            var away = Grip(Joint.ArmL, bat, Bat.Upper) + Grip(Joint.ArmR, bat, Bat.Lower) + Stand(Joint.ThighL, left)
                + Stand(Joint.ThighR, right);
            if (away.LengthSquared() < 1e-7f) break;
            _joints[Joint.Hips].Position += away;
        }
    }

    /// <summary>Feet on the ground, whatever the arms do.</summary>
    public void Step(in Foot left, in Foot right)
    {
        for (int i = 0; i < 12; i++)
        {
            var away = Stand(Joint.ThighL, left) + Stand(Joint.ThighR, right);
            if (away.LengthSquared() < 1e-7f) break;
            _joints[Joint.Hips].Position += away;
        }
    }

    /// <summary>An arm swings beside the chest: 0 hangs, 90 is back, 180 up, 270 before it. All in degrees.</summary>
    /// <param name="aside">How far the hand is from the plane of the shoulder, outwards.</param>
    public void Swing(int arm, float turn, float elbow, float aside = 0)
    {
        var (sin, cos) = MathF.SinCos(turn * Mathx.Deg2Rad);
        var bone = Vector3.Normalize(new Vector3(arm == Joint.ArmR ? aside : -aside, -cos, -sin));
        _joints[arm].LocalRotation = Along(bone, -Vector3.UnitX);
        _joints[arm + 1].LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -elbow * Mathx.Deg2Rad);
        _joints[arm + 2].LocalRotation = Quaternion.Identity;
    }

    /// <summary>Gives what the arm is too short by.</summary>
    private Vector3 Grip(int arm, in Bat bat, float along)
    {
        bool left = arm == Joint.ArmL;
        var place = bat.At(along);
        // The back of the upper hand looks where the blade does, that of the lower one the other way; thumbs point to the blade.
        var back = left ? -bat.Away : bat.Away;
        var across = Vector3.Cross(back, left ? -bat.Up : bat.Up);
        var fingers = -across;
        for (int i = 0; ; i++)
        {
            var wrist = place - fingers * Palm;
            var missing = Bend(arm, wrist, left ? new Vector3(0.7f, -1, 0.2f) : new Vector3(0.5f, -1, -0.4f), -1);
            if (i == 4)
            {
                _joints[arm + 2].Rotation = Mathx.LookRotation(back, -fingers);
                return missing;
            }
            // The handle lies across the palm, more so the more the forearm goes along it.
            var fore = Vector3.Normalize(wrist - _joints[arm + 1].Position);
            var (sin, cos) = MathF.SinCos(0.375f - 0.675f * Vector3.Dot(fore, bat.Up));
            fingers = -bat.Up * sin - across * cos;
        }
    }

    private Vector3 Stand(int thigh, in Foot foot)
    {
        var flat = Turn(foot.Yaw);
        var turn = flat * Quaternion.CreateFromAxisAngle(Vector3.UnitX, foot.Heel * Mathx.Deg2Rad);
        // He stands on the ball of the foot, whether the heel is up or down.
        var ball = new Vector3(0, -Sole, 0.13f * Metre);
        var ankle = foot.Place + Vector3.Transform(ball with { Y = 0 }, flat) - Vector3.Transform(ball, turn);
        var missing = Bend(thigh, ankle, Vector3.Transform(Vector3.UnitZ, flat) + new Vector3(0, 0.2f, 0), 1);
        _joints[thigh + 2].Rotation = turn;
        return missing;
    }

    /// <summary>Two bones reach for a place; the joint between them points to <paramref name="side"/>.</summary>
    /// <param name="front">1 when it bends as a knee does, -1 as an elbow.</param>
    private Vector3 Bend(int upper, Vector3 place, Vector3 side, float front)
    {
        Node a = _joints[upper], b = _joints[upper + 1], c = _joints[upper + 2];
        float l1 = b.LocalPosition.Length() * Scale, l2 = c.LocalPosition.Length() * Scale, most = (l1 + l2) * Straightest;
        var from = a.Position;
        var way = place - from;
        float whole = way.Length(), d = Math.Clamp(whole, MathF.Abs(l1 - l2) + 0.02f, most);
        way /= whole;
        float cos = (l1 * l1 + d * d - l2 * l2) / (2 * l1 * d), sin = MathF.Sqrt(MathF.Max(0, 1 - cos * cos));
        // Elbows and knees do not jump to the other side from one key to the next.
        side = Vector3.Normalize(side) + 2 * _bentTo[upper];
        side = Vector3.Normalize(side - way * Vector3.Dot(side, way));
        _bends[upper] = side;
        var middle = from + l1 * (cos * way + sin * side);
        var hinge = Vector3.Cross(way, side) * front;
        a.Rotation = Along(middle - from, hinge);
        b.Rotation = Along(from + way * d - middle, hinge);
        return whole > most ? way * (whole - most) : default;
    }

    private static Quaternion Along(Vector3 bone, Vector3 hinge) => Mathx.LookRotation(Vector3.Cross(hinge, bone), -bone);

    /// <summary>Writes a movement down, a key for each of the frames.</summary>
    public static Clip Write(string name, float length, bool loop, float[] frames, Func<float, (Vector3 Hips, Quaternion[] Joints)> key)
    {
        var hips = new Vector3[frames.Length];
        var joints = new Quaternion[frames.Length][];
        for (int k = 0; k < frames.Length; k++)
        {
            (hips[k], joints[k]) = key(frames[k]);
            if (k == 0) continue;
            for (int j = 0; j < joints[k].Length; j++)
                if (Quaternion.Dot(joints[k][j], joints[k - 1][j]) < 0) joints[k][j] = -joints[k][j];
        }
        return new Clip
        {
            Name = name, Length = length, Loop = loop, Times = [.. frames.Select(static f => f / Rate)], Hips = hips, Joints = joints,
        };
    }

    public (Vector3 Hips, Quaternion[] Joints) Key(int more = 0)
    {
        var turns = new Quaternion[Joint.Count + more];
        for (int i = 0; i < Joint.Count; i++) turns[i] = _joints[i].LocalRotation;
        _bends.CopyTo(_bentTo, 0);
        return (_joints[Joint.Hips].LocalPosition, turns);
    }
}
