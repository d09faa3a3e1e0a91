namespace DuridaRuvir;

/// <summary>The sixteen joints of every player: name, the joint it hangs on, its place there in metres, the order of its turns.</summary>
public static class Joint
{
    public const int Hips = 0, Spine = 1, Neck = 2, Head = 3, ArmL = 4, ForeL = 5, HandL = 6, ArmR = 7, ForeR = 8, HandR = 9,
        ThighL = 10, ShinL = 11, FootL = 12, ThighR = 13, ShinR = 14, FootR = 15, Count = 16;

    public static readonly (string Name, int Parent, Vector3 Place, string Order)[] Table =
    [
        ("Bip01", -1, new(0, 0, 0), "XYZ"),
        ("spine", Hips, new(0, 0.08f, 0), "XYZ"),
        ("neck", Spine, new(0, 0.49f, 0), "XYZ"),
        ("head", Neck, new(0, 0.066f, 0.012f), "XYZ"),
        ("armL", Spine, new(0.222f, 0.405f, 0), "ZXY"),
        ("foreL", ArmL, new(0, -0.285f, 0), "XYZ"),
        ("handL", ForeL, new(0, -0.235f, 0), "XYZ"),
        ("armR", Spine, new(-0.222f, 0.405f, 0), "ZXY"),
        ("foreR", ArmR, new(0, -0.285f, 0), "XYZ"),
        ("handR", ForeR, new(0, -0.235f, 0), "XYZ"),
        ("thighL", Hips, new(0.092f, -0.035f, 0), "ZXY"),
        ("shinL", ThighL, new(0, -0.425f, 0), "XYZ"),
        ("footL", ShinL, new(0, -0.41f, 0), "XYZ"),
        ("thighR", Hips, new(-0.092f, -0.035f, 0), "ZXY"),
        ("shinR", ThighR, new(0, -0.425f, 0), "XYZ"),
        ("footR", ShinR, new(0, -0.41f, 0), "XYZ"),
    ];

    /// <summary>The joints of a figure that stands, below its root.</summary>
    public static Node[] Hang(Node root)
    {
        var joints = new Node[Count];
        for (int i = 0; i < joints.Length; i++)
        {
            var (joint, parent, at, _) = Table[i];
            joints[i] = new Node(joint, parent < 0 ? root : joints[parent]) { LocalPosition = Metres.ToUnits(at) };
        }
        return joints;
    }

    /// <summary>
    /// Nine more that carry cloth and skin between two joints: each stands beside its joint and makes half of that one's turn. Elbows and
    /// knees also widen while they bend, as they would grow thin otherwise.
    /// </summary>
    public static readonly (string Name, int Of, bool Widens)[] Halves =
    [
        ("shoulderL", ArmL, false), ("elbowL", ForeL, true), ("hipL", ThighL, false), ("kneeL", ShinL, true),
        ("shoulderR", ArmR, false), ("elbowR", ForeR, true), ("hipR", ThighR, false), ("kneeR", ShinR, true),
        ("waist", Spine, false),
    ];

    /// <summary>Number of a joint or a half joint by its name in the figures' tables.</summary>
    public static int Find(string name)
    {
        if (name == "hips") return Hips;
        int i = Array.FindIndex(Table, t => t.Name == name);
        return i >= 0 ? i : Count + Array.FindIndex(Halves, t => t.Name == name);
    }

    /// <summary>Where a joint or a half joint is when the figure stands, from the hips.</summary>
    public static Vector3 Standing(int joint)
    {
        if (joint >= Count) joint = Halves[joint - Count].Of;
        var place = Vector3.Zero;
        for (; joint > Hips; joint = Table[joint].Parent) place += Table[joint].Place;
        return place;
    }

    /// <summary>The same joint on the other side.</summary>
    public static int Opposite(int joint) => joint switch
    {
        >= ArmL and <= HandL or >= ThighL and <= ShinL + 1 => joint + 3,
        >= ArmR and <= HandR or >= ThighR and < Count => joint - 3,
        >= Count and < Count + 4 => joint + 4,
        >= Count + 4 and < Count + 8 => joint - 4,
        _ => joint,
    };
}
