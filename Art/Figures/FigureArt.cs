/*
 * Turns a look, a kit, a place and a pose into one player's tree of nodes, and keeps the meshes
 * for reuse. Build hangs the joints, gives the drawn parts one array of bones and two materials,
 * then adds the Animation that holds those joints. Colliders reads the joints back from that
 * Animation, so it can only follow Build, as it does in both templates.
 */
using System.Collections.Concurrent;

namespace DuridaRuvir;

/// <summary>Builds players: joints, colliders on them, meshes, clothes.</summary>
internal static class FigureArt
{
    /// <summary>Rivals come and go; so many bodies are kept.</summary>
    private const int Most = 24;

    /// <summary>
    /// Looks are records, so two that agree in each property share an entry. Racing threads may
    /// each make a Lazy, but only the stored one is asked for its value, so an entry's meshes are
    /// built once.
    /// </summary>
    private static readonly ConcurrentDictionary<FigureLook, Lazy<(Mesh, Mesh)>> Made = [];
    /// <summary>
    /// Needs no limit: six moods and three kinds of hands give at most 18 entries.
    /// </summary>
    private static readonly ConcurrentDictionary<(Mood, Hands), Lazy<Mesh>> Faces = [];
    private static readonly Lazy<Mesh> Shadow = new(static () => FigureMesh.BuildPlain("shadow")),
        Touch = new(static () => FigureMesh.BuildPlain("touch"));
    private static readonly FigureLook KeeperLook = new() { Role = Role.Keeper, Number = 1 }, StrikerLook = new() { Number = 9 };

    /// <summary>
    /// Fills the caches with the two looks the templates use and 12 faces; those with Hands.Grip
    /// are built when first asked for.
    /// </summary>
    public static void MakeAhead()
    {
        foreach (var look in (FigureLook[])[KeeperLook, StrikerLook]) _ = Meshes(look);
        foreach (var mood in Enum.GetValues<Mood>()) _ = (Face(mood, Hands.Bare), Face(mood, Hands.Gloves));
    }

    internal static (Mesh Upper, Mesh Lower) Meshes(FigureLook look)
    {
        // Counted before adding, so 25 looks can be held; the next call then empties the cache,
        // even if its own look was there, and the two made ahead go too.
        if (Made.Count > Most) Made.Clear();
        return Made.GetOrAdd(look, static l => new(() => FigureMesh.Build(l))).Value;
    }

    /// <summary>With the hands that go with it.</summary>
    internal static Mesh Face(Mood mood, Hands hands) =>
        Faces.GetOrAdd((mood, hands), static f => new(() => FigureMesh.BuildFace(f.Item1, f.Item2))).Value;

    [Template("Characters/keeper")]
    private static Node BuildKeeper()
    {
        var n = Build("keeper", KeeperLook, Outfit.Keeper, new Vector3(0, 0, 0.35f), 0);
        Colliders(n, "Keeper");
        n.Add<MatchFigure>();
        var saves = new Node("SavedBall", n);
        var shots = new Node("SlowMoCams", n);
        // All 27 cells get a node, but 18 a camera: cell 12 gives 12 % 9 = 3 and has none, cell 15
        // gives 6 and has one.
        for (int cell = 0; cell < 27; cell++)
        {
            var ball = Cells.Middle(cell);
            new Node(cell.ToString(CultureInfo.InvariantCulture), saves).Position = Metres.ToWorld(ball.X, ball.Y, Cells.SavedBefore);
            // A catch on his feet is seen at a glance; only a dive is worth a closer look.
            if (cell % 9 is < 3 or > 5) Shots.Add(shots, $"Cam_save_{cell:00}", Shots.Save(ball)).SetActive(false);
        }
        return n;
    }

    [Template("Characters/striker")]
    private static Node BuildStriker()
    {
        var n = Build("striker", StrikerLook, Outfit.Home, new Vector3(-2.05f, 0, 13.4f), 180);
        Colliders(n, "Striker");
        n.Add<MatchFigure>();
        Shots.Add(new Node("SlowMoCams", n), "Cam_kickRight_a", "slowKick").SetActive(false);
        return n;
    }

    /// <summary>A player without colliders, in the pose he was asked for.</summary>
    public static Node Build(string name, FigureLook look, Outfit kit, Vector3 place, float yaw, string pose = "idle_a",
        Mood mood = Mood.Focus)
    {
        var root = new Node(name)
        {
            LocalPosition = Metres.ToWorld(place.X, place.Y, place.Z),
            LocalRotation = Metres.Turn(new Vector3(0, yaw, 0))
        };
        var joints = Joint.Hang(root);
        // A half joint hangs beside its joint, on the same parent and at the same spot, so the
        // joint's own turn does not carry it along.
        HalfJoint[] halves =
        [
            .. Joint.Halves.Select(h =>
                new HalfJoint(new Node(h.Name, joints[h.Of].Parent!) { LocalPosition = joints[h.Of].LocalPosition }, h.Of, h.Widens)),
        ];
        // Meshes store a joint's number as a byte for each corner, so the joints must come first
        // and in their own order.
        Node[] bones = [.. joints, .. halves.Select(static h => h.Node)];
        Material upper = new() { Name = name + " upper", Order = Veil.After },
            lower = new() { Name = name + " lower", Order = Veil.After };
        kit.Dress(upper, lower);
        root.Add<Figure>(f =>
        {
            (f.Upper, f.Lower, f.Face) = (Part("Upper", upper), Part("Lower", lower), Part("Face", upper));
            // Hair, fingers and folds would only fray the shadow.
            var shadow = Part("Shadow", lower);
            (shadow.Mesh, shadow.Hidden, shadow.CastsShadow) = (Shadow.Value, true, true);
            var touch = Part("Touch", lower);
            (touch.Mesh, touch.Touches) = (Touch.Value, true);
            f.ShowMood(mood);
            f.Show(look);
        });
        root.Add<Animation>(a =>
        {
            (a.Joints, a.Halves) = (joints, halves);
            // Roles other than the keeper share the striker's clips; without a clip he stays as
            // the joints were hung.
            if (Resources.Load<Clip>($"Animations/{(look.Keeper ? "keeper" : "striker")}@{pose}") is { } clip) a.Sample(clip, 0);
        });
        return root;

        MeshRenderer Part(string part, Material material) =>
            root.Add(part).Add<MeshRenderer>(r => (r.Material, r.Bones) = (material, bones));
    }

    /// <summary>What a ball can meet, as near to the drawn parts as simple shapes come.</summary>
    public static void Colliders(Node root, string layer)
    {
        // Reaches only nodes that exist by now; the keeper's SavedBall and SlowMoCams are hung
        // later and keep their own layer.
        root.SetLayerBelow(Layers.Get(layer));
        bool gloves = layer == "Keeper";
        var j = root.Need<Animation>().Joints;
        Ball(Joint.Head, new(0, 0.19f, 0), 0.155f);
        Box(Joint.Spine, new(0, 0.14f, 0), new(0.38f, 0.50f, 0.27f));
        Box(Joint.Spine, new(0, 0.40f, 0), new(0.40f, 0.09f, 0.24f));
        Box(Joint.Hips, new(0, -0.02f, 0), new(0.33f, 0.20f, 0.24f));
        // Counts on forearm and hand following their arm in the numbering, as shin and foot follow
        // the thigh below. Each x is 0, so both sides can share the numbers.
        foreach (int arm in (ReadOnlySpan<int>)[Joint.ArmL, Joint.ArmR])
        {
            Bar(arm, new(0, 0, 0), new(0, -0.15f, 0), 0.072f);
            Bar(arm, new(0, -0.15f, 0), new(0, -0.285f, 0), 0.046f);
            Bar(arm + 1, default, new(0, -0.22f, 0), 0.042f);
            if (gloves) Box(arm + 2, new(0, -0.108f, 0), new(0.150f, 0.210f, 0.088f));
            else Box(arm + 2, new(0, -0.06f, 0), new(0.08f, 0.13f, 0.05f));
        }
        foreach (int thigh in (ReadOnlySpan<int>)[Joint.ThighL, Joint.ThighR])
        {
            Bar(thigh, new(0, -0.02f, 0), new(0, -0.17f, 0), 0.108f);
            Bar(thigh, new(0, -0.20f, 0), new(0, -0.40f, 0), 0.064f);
            Bar(thigh + 1, new(0, -0.05f, 0), new(0, -0.36f, -0.005f), 0.055f);
            // The boot is low at its toe.
            Box(thigh + 2, new(0, -0.078f, 0.062f), new(0.11f, 0.044f, 0.26f));
            Bar(thigh + 2, new(0, -0.02f, 0), new(0, -0.05f, 0.06f), 0.045f);
        }

        void Ball(int joint, Vector3 center, float radius) =>
            j[joint].Add<SphereCollider>(c => (c.Center, c.Radius) = (Metres.ToUnits(center), radius * Metres.Units));
        void Bar(int joint, Vector3 from, Vector3 to, float radius) =>
            j[joint].Add<CapsuleCollider>(c =>
                (c.Start, c.End, c.Radius) = (Metres.ToUnits(from), Metres.ToUnits(to), radius * Metres.Units));
        // Sizes are only scaled: ToUnits also mirrors x, which would make a width negative.
        void Box(int joint, Vector3 center, Vector3 size) =>
            j[joint].Add<BoxCollider>(c => (c.Center, c.Size) = (Metres.ToUnits(center), size * Metres.Units));
    }
}
