/*
 * Builds the node tree of one board, 4 by 0.95 m: an opaque ground, a text over it, and a card
 * with cover, icon and title. The pictures share one unit quad, which each node scales to its
 * size. That mesh and the ground's texture are made together once, on first use or early through
 * MakeAhead. Positions are counted from Middle, in metres, and turned into world units by Place.
 */
namespace DuridaRuvir;

/// <summary>
/// The board that stands in the row beside the goal: the game writes on it. Its colours are those of its neighbours, as the cell to aim at
/// may shine right beside it.
/// </summary>
internal static class Billboard
{
    private const float Wide = 4, High = 0.95f, Letters = 0.42f, Line = 3.6f, Icon = 0.7f;
    /// <summary>
    /// The row of boards runs here at z = -9 + 3.2 = -5.8, so this one stands 0.1 m before it.
    /// </summary>
    private static readonly Vector3 Middle = new(6.7f, 0.48f, -5.7f);

    private static readonly Lazy<(Mesh Face, Texture Ground)> All = new(static () => (Face(), Boards.Single(Wide)));
    public static void MakeAhead() => _ = All.Value;

    /// <summary>One metre each way, to be drawn out.</summary>
    private static Mesh Face()
    {
        var s = new Solid();
        s.Quad(new(-0.5f, -0.5f, 0), new(0.5f, -0.5f, 0), new(0.5f, 0.5f, 0), new(-0.5f, 0.5f, 0), Vector2.Zero, Vector2.One);
        return s.Build("billboard");
    }

    [Template("BrandAd/Brand_Ground_Native")]
    private static Node Build()
    {
        var root = new Node("Brand_Ground_Native");
        var front = root.Add("Front");
        Picture(front, "Board", 0, 0, Wide, High).Material.Texture = All.Value.Ground;
        Text(front, "Logos");
        var card = front.Add("Native");
        Picture(card, "Cover", 0, 0.01f, Wide, High);
        // Its left edge is that of the text line: the middle lies at -1.8 + 0.35 = -1.45.
        Picture(card, "Icon", -Line / 2 + Icon / 2, 0.02f, Icon, Icon);
        Text(card, "Title");
        root.Add<FrontOnly>(f => f.Front = front);
        return root;
    }

    private static MeshRenderer Picture(Node on, string name, float x, float before, float w, float h) => on.Add(name, n =>
    {
        (n.LocalPosition, n.LocalScale) = (Place(x, before), new Vector3(w, h, 1));
        // The ground at 0 is opaque; what lies a centimetre or more before it blends over it.
        n.Add<MeshRenderer>(r => (r.Mesh, r.Material) = (All.Value.Face,
            new Material { Name = name, Shading = Shading.Painted, Emission = 1, Blend = before > 0 }));
    }).Need<MeshRenderer>();

    private static void Text(Node on, string name) => on.Add(name, static n =>
    {
        (n.LocalPosition, n.LocalRotation) = (Place(0, 0.03f), Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI));
        const float w = Line * Metres.Units, h = High * Metres.Units;
        n.Add<Text3D>(static t => (t.Size, t.FontSize, t.Clip, t.Material) = (Letters * Metres.Units, 64,
            new SoftClip(new Rect(-w / 2, -h / 2, w, h), default), new Material { Name = "letters", Shading = Shading.Flat }));
    });

    private static Vector3 Place(float x, float before) => Metres.ToWorld(Middle.X + x, Middle.Y, Middle.Z + before);
}
