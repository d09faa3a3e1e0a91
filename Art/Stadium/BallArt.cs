namespace DuridaRuvir;

/// <summary>The ball: twelve dark and twenty light panels, domed, and its soft spot on the ground.</summary>
internal static class BallArt
{
    public const float Radius = 0.11f;

    private static readonly Lazy<Mesh> Made = new(static () => Build(Radius).Build("ball"));

    public static void MakeAhead() => _ = Made.Value;

    /// <summary>On the spot, with all that the game switches: colliders are off until it says otherwise.</summary>
    [Template("Ball")]
    private static Node BuildBall()
    {
        var n = Plain("d_Ball", new Vector3(0, Radius, 11));
        n.Need<MeshRenderer>().Material = new Material { Name = "ball", Order = Veil.After };
        n.Add<SphereCollider>(static c => (c.Radius, c.Enabled) = (Radius * Metres.Units, false));
        n.Add<RigidBody>(static b =>
            (b.Radius, b.CollisionMask) = (Radius * Metres.Units, Layers.Mask("Default", "GoalPoles", "GoalNet")));
        n.Add<ClothRigidBody>(static c => c.Enabled = false);
        n.Add<ClothCollider>(static c => c.Enabled = false);
        BallTrail.AddTo(n);
        return n;
    }

    [Template("BallShadow")]
    private static Node BuildShadow()
    {
        var n = new Node("d_BallShadow") { LocalPosition = Metres.ToWorld(0, 0, 11) };
        AddSpot(n);
        return n;
    }

    private static void AddSpot(Node n) => n.Add<MeshRenderer>(static r =>
    {
        r.Mesh = Marks.Lay("ball shadow", 0.011f, (0, 0, 0.30f, 0.30f));
        r.Material = new Material { Name = "ball shadow", Shading = Shading.Painted, Texture = Marks.Soft.Value, Blend = true };
    });

    /// <summary>One that stays where it is; if that is the ground, it has its spot there.</summary>
    public static Node Put(Node parent, Vector3 place)
    {
        if (place.Y < 0.2f) parent.Add("Spot", n =>
        {
            n.Position = Metres.ToWorld(place.X, 0, place.Z);
            AddSpot(n);
        });
        var ball = Plain("Ball", place);
        ball.Parent = parent;
        return ball;
    }

    public static Node Plain(string name, Vector3 place)
    {
        var n = new Node(name)
        {
            LocalPosition = Metres.ToWorld(place.X, place.Y, place.Z),
            LocalRotation = Metres.Turn(new Vector3(29, 17, 11))
        };
        n.Add<MeshRenderer>(static r => r.Mesh = Made.Value);
        return n;
    }

    private static Solid Build(float radius)
    {
        var s = new Solid();
        AddTo(s, radius);
        return s;
    }

    public static void AddTo(Solid s, float radius)
    {
        // The corners of a body of twenty triangles become the dark panels; what is left of each triangle is a light one.
        float g = (1 + MathF.Sqrt(5)) / 2;
        var corners = new List<Vector3>();
        foreach (int a in (ReadOnlySpan<int>)[-1, 1])
            foreach (int b in (ReadOnlySpan<int>)[-1, 1])
                corners.AddRange([new(a, b * g, 0), new(0, a, b * g), new(b * g, 0, a)]);
        var near = corners.Select(c => Enumerable.Range(0, 12).Where(i =>
            corners[i] != c && (corners[i] - c).Length() < 2.01f).ToArray()).ToArray();
        // Light falls on it as on a sphere.
        s.Bend = static (place, _) => place;
        for (int i = 0; i < 12; i++) Panel([.. near[i].Select(j => Cut(i, j))], Color.Rgb(0x14163C), Color.Rgb(0x05061C));
        for (int i = 0; i < 12; i++)
            foreach (int j in near[i])
                foreach (int k in near[i])
                    if (i < j && j < k && near[j].Contains(k))
                        Panel([Cut(i, j), Cut(j, i), Cut(j, k), Cut(k, j), Cut(k, i), Cut(i, k)], Color.White, Color.Rgb(0xE3E8F8));
        s.Bend = null;

        Vector3 Cut(int a, int b) => Vector3.Lerp(corners[a], corners[b], 0.345f);

        // Darker at the seam; its edges are cut in two, so that the outline is round.
        void Panel(Vector3[] rim, Color middle, Color seam)
        {
            var n = Vector3.Normalize(rim.Aggregate(static (a, b) => a + b));
            var u = Vector3.Normalize(rim[0] - n * Vector3.Dot(rim[0], n));
            var w = Vector3.Cross(n, u);
            var round = rim.OrderBy(p => MathF.Atan2(Vector3.Dot(p, w), Vector3.Dot(p, u))).Select(Vector3.Normalize).ToArray();
            s.Color = middle;
            for (int i = 0; i < round.Length; i++)
            {
                var (a, b) = (round[i], round[(i + 1) % round.Length]);
                var half = Vector3.Normalize(a + b);
                s.Triangle(n * radius, a * radius, half * radius, seam);
                s.Triangle(n * radius, half * radius, b * radius, seam);
            }
        }
    }
}
