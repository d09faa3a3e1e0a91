/*
 * Builds two node trees for the stadium, the goal and the veil over its mouth, both placed at the
 * goal line. Build takes mesh, cloth and attachment points from the one NetShape.Goal, so that
 * their indices belong together, and hangs the cloth on the poles, the root and three corner
 * nodes. BuildCells lays a single quad with a repeating cell picture. The two textures are made
 * once, on first use, and shared by later builds.
 */
namespace DuridaRuvir;

/// <summary>The goal with posts, bar and net, and the veil of cells that fills its mouth while a player aims.</summary>
internal static class GoalArt
{
    /// <summary>
    /// Radius of posts and bar in metres, for the mesh and the colliders alike.
    /// </summary>
    private const float Post = 0.06f;
    private static readonly Lazy<Texture> Cord = new(NetShape.Cord), Cell = new(CellPicture);

    /// <summary>
    /// The root carries the cloth's solver and updater. Below it: "GoalNet", "GoalPoles", "NetCollider" (on while the cloth is off), and
    /// the anchors "CornerL", "CornerR", "Center" with the places they are drawn to ("CornerLStretch" ...).
    /// </summary>
    public static void MakeAhead() => _ = (NetShape.Goal, Cord.Value);

    [Template("Stadium/Goal")]
    private static Node Build()
    {
        var root = new Node("goal1") { LocalPosition = new Vector3(0, 0, Metres.GoalLine) };
        var shape = NetShape.Goal;
        root.Add<ClothSolver>();
        root.Add<ClothUpdater>();

        var poles = root.Add("GoalPoles", static n =>
        {
            n.Layer = Layers.Get("GoalPoles");
            n.Add<MeshRenderer>(static r => (r.Mesh, r.Material) = (Poles(), new Material { Name = "poles", Emission = 0.25f }));
            const float w = NetShape.HalfWidth, h = NetShape.Height;
            // Left post, right post and bar, along the same centre lines as in Poles; move both
            // together, or the ball meets something other than what is drawn.
            foreach (var (a, b) in ((Vector3, Vector3)[])[(new(-w, 0, 0), new(-w, h, 0)), (new(w, 0, 0), new(w, h, 0)),
                (new(-w, h, 0), new(w, h, 0))])
                n.Add<CapsuleCollider>(c => (c.Start, c.End, c.Radius) = (Metres.ToUnits(a), Metres.ToUnits(b), Post * Metres.Units));
        });
        // Pairs a node with the cloth points it holds. The loop below adds three more, and the
        // list has to be complete before GoalNet turns it into five attachments.
        var anchors = new List<(Node Node, int[] Points)> { (poles, shape.AtFrame), (root, shape.AtGround) };
        foreach (var (name, x, points) in ((string, float, int[])[])[("CornerL", -1, shape.AtLeft), ("CornerR", 1, shape.AtRight),
            ("Center", 0, shape.AtCenter)])
        {
            var at = new Vector3(x * NetShape.HalfWidth, NetShape.Height, -NetShape.TopDepth);
            anchors.Add((new Node(name, root) { LocalPosition = Metres.ToUnits(at) }, points));
            // Two centimetres outwards, three up and five back from the anchor; with x = 0 the
            // centre does not move sideways.
            _ = new Node(name + "Stretch", root) { LocalPosition = Metres.ToUnits(at + new Vector3(0.02f * x, 0.03f, -0.05f)) };
        }
        root.Add("GoalNet", n =>
        {
            n.Layer = Layers.Get("GoalNet");
            n.Add<MeshRenderer>(r => (r.Mesh, r.Material) = (shape.Build(), new Material
            {
                Name = "net", Shading = Shading.Painted, Texture = Cord.Value, Color = Color.Rgb(0xE6ECFF, 0.5f), DoubleSided = true,
                Blend = true,
            }));
            n.Add<Cloth>(c => c.Shape = shape.Cloth());
            n.Add<ClothRenderer>(c => c.VertexPoints = shape.VertexPoints);
            n.Add<NetView>();
            foreach (var (target, points) in anchors) n.Add<ClothAttachment>(a => (a.Target, a.Points) = (target, points));
        });
        // Has the same layer as the cloth's node, so a test by layer treats both alike.
        root.Add("NetCollider", static n =>
        {
            n.Layer = Layers.Get("GoalNet");
            n.Add<MeshCollider>(static c => c.Mesh = NetShape.Still());
            n.SetActive(false);
        });
        return root;
    }

    /// <summary>
    /// White grows with how far a normal faces the light: it is full from a dot product of about
    /// 0.48, and 0.08 on the side turned straight away.
    /// </summary>
    private static Mesh Poles()
    {
        // A bright side and a blue one give them shape.
        var s = new Solid
        {
            Shade = static (_, n) =>
            Color.Lerp(Color.Rgb(0xB4C0F2), Color.White,
                Math.Clamp(0.70f + 0.62f * Vector3.Dot(n, Vector3.Normalize(new(-0.55f, 0.60f, 0.50f))), 0, 1))
        };
        const float w = NetShape.HalfWidth, h = NetShape.Height;
        // Posts rise one radius above the bar's centre line, level with its top, which closes the
        // corners.
        foreach (float x in (ReadOnlySpan<float>)[-w, w]) s.At(x).Loft(12, 2, new(0, Post, Post), new(h + Post, Post, Post));
        s.At(0, h, 0, 0, 0, 90).Loft(12, 2, new(-w, Post, Post), new(w, Post, Post));
        return s.Build("poles");
    }

    /// <summary>Dims what lies behind the players and shows the empty cells; its mesh spans the goal's mouth.</summary>
    [Template("Stadium/GoalCells")]
    private static Node BuildCells()
    {
        var root = new Node("GoalCells") { LocalPosition = new Vector3(0, 0, Metres.GoalLine) };
        var s = new Solid();
        const float w = Cells.Width / 2, h = Cells.Height;
        // Texture coordinates run to 9 and 3, so the picture appears nine times across and three
        // times up; this relies on it being made with repeat on.
        s.Quad(new(-w, 0, 0), new(w, 0, 0), new(w, h, 0), new(-w, h, 0), default, new Vector2(9, 3));
        root.Add<MeshRenderer>(r => (r.Mesh, r.Material) = (s.Build("goal cells"), new Material
        {
            Name = "veil", Shading = Shading.Painted, Emission = 1, Texture = Cell.Value, DoubleSided = true, Blend = true, OnTop = true,
            Fog = false, Order = 2,
        }));
        root.Add<Veil>();
        return root;
    }

    private static Texture CellPicture()
    {
        const float size = 160, inset = 9, round = 20, line = 2;
        return Painter.Painted((int)size, (int)size, static (x, y) =>
        {
            // Distance to the edge of a rounded square, below 0 inside.
            var q = Vector2.Abs(new Vector2(x, y) * size - new Vector2(size / 2)) - new Vector2(size / 2 - inset - round);
            // The first term counts outside the corner zones, the second inside the shape. At the
            // centre q is -51 both ways and d is -71; halfway along the picture's border d is 9,
            // the inset.
            float d = Vector2.Max(q, Vector2.Zero).Length() + MathF.Min(MathF.Max(q.X, q.Y), 0) - round;
            var c = Color.Rgb(0x0B0E2E, 0.56f);
            // The half pixel on either side of the edge softens the step from fill to surround.
            c = Over(c, 0.07f * Math.Clamp(0.5f - d, 0, 1));
            // Full strength up to 1.5 pixels from the edge and gone at 2.5, so the line straddles
            // the edge.
            return Over(c, 0.42f * Math.Clamp(line - MathF.Abs(d) + 0.5f, 0, 1));
        }, repeat: true);

        // Lays white of the given strength over a colour that is itself see-through. White 0.07
        // over alpha 0.56 gives alpha 0.59, with white making up 0.12 of the mix. The check on a
        // avoids dividing by zero when both are clear.
        static Color Over(Color under, float white)
        {
            float a = white + under.A * (1 - white);
            return a <= 0 ? under : Color.Lerp(under, Color.White, white / a).WithAlpha(a);
        }
    }
}
