namespace DuridaRuvir;

/// <summary>
/// A mine cart on rails that come out of the goal. Its heap and the walls before it are pieces of their own, so that a picture of the heap
/// can sink between them.
/// </summary>
internal static class MineCart
{
    private const string HeapLayer = "MineHeap", FrontLayer = "MineFront";

    private const int Steel = 0xC3CBF5, Blue = 0x2F4BFF, Dark = 0x161D63, Sun = 0xFFD21E, Wood = 0x8A5A33, Handle = 0xA8683E;
    /// <summary>Half of the tub's length and width, at its rim and at its floor.</summary>
    private static readonly Vector3 Rim = new(0.438f, 0.77f, 0.324f), Floor = new(0.311f, 0.27f, 0.230f);

    private static readonly Shots.Shot Left = new(new(1.5f, 1.32f, 14.6f), new(0.02f, 0.47f, 11), 24),
        Right = new(new(-1.5f, 1.32f, 14.6f), new(-0.02f, 0.47f, 11), 24);

    /// <summary>For a photo: the cart before the goal with a camera of its own; the pick stands on the far side of it.</summary>
    [Template("Portraits/cart_coin"), Template("Portraits/cart_diamond")]
    private static Node Build(string path)
    {
        bool gems = path.EndsWith("diamond", StringComparison.Ordinal);
        var root = new Node(path);
        var place = root.Add("Place", n => n.LocalPosition = Metres.ToWorld(0, 0, 0));
        Rails(place, -0.8f, 13.4f);
        Pick(place, new(gems ? 0.86f : -0.86f, 0.02f, 11), gems ? 9 : -9);
        Cart(place, new(0, 0, 11), gems, front: gems ? -1 : 1);
        Shots.Add(root, "Camera", gems ? Right : Left);
        return root;
    }

    /// <summary>Behind the news that a mine has opened.</summary>
    public static void AddTo(Node root, bool gems) => root.Add("Mine", n =>
    {
        (n.LocalPosition, n.LocalRotation) = (Metres.ToWorld(-1, 0, 0), Metres.Turn(new Vector3(0, 8.9f, 0)));
        Rails(n, 0.4f, 15.4f);
        Pick(n, new(-0.78f, 0.02f, 13), -9);
        Cart(n, new(0, 0.035f, 13.1f), gems, front: 0);
    });

    private static void Rails(Node at, float from, float to)
    {
        var s = new Solid().Paint(Wood);
        for (float z = from; z < to; z += 0.52f) s.At(0, 0.02f, z + 0.2f).Box(0.86f, 0.04f, 0.16f);
        s.Paint(Steel);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1]) s.At(side * 0.265f, 0.062f, (from + to) / 2).Box(0.05f, 0.05f, to - from);
        Put(at, "Rails", s.Build("rails"), default, default);
    }

    private static void Pick(Node at, Vector3 place, float lean)
    {
        var s = new Solid();
        s.At().Paint(Handle).Loft(7, 2, new(0, 0.026f, 0.026f), new(0.92f, 0.022f, 0.022f));
        s.At(0, 0.5f, 0, rz: 57).Paint(Steel).Torus(0.42f, 0.032f, 5, 9, 66);
        Put(at, "Pick", s.Build("pick"), place, new(0, 17, lean));
    }

    /// <param name="front">The side on which the camera stands: the walls there are also a piece alone. 0 for none.</param>
    private static void Cart(Node at, Vector3 place, bool gems, int front)
    {
        var cart = at.Add("Cart", n =>
            (n.LocalPosition, n.LocalRotation) = (Metres.ToUnits(place), Metres.Turn(new Vector3(0, 90, 0))));
        var s = new Solid();
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            LongWall(s, side);
            ShortWall(s, side);
            foreach (int end in (ReadOnlySpan<int>)[-1, 1])
            {
                s.At(end * 0.24f, 0.165f, side * 0.265f, 90).Paint(Dark)
                    .Loft(14, 2, new(-0.03f, 0.125f, 0.125f), new(0.03f, 0.125f, 0.125f));
                s.Paint(Steel).Loft(10, 2, new(-0.038f, 0.05f, 0.05f), new(0.038f, 0.05f, 0.05f));
            }
        }
        s.At(0, 0.25f, 0).Paint(Dark).Box(0.72f, 0.07f, 0.44f);
        s.At(0, 0.30f, 0).Box(0.60f, 0.02f, 0.44f);
        Put(cart, "Tub", s.Build("tub"), default, default);
        if (front != 0)
        {
            var near = new Solid();
            ShortWall(near, -1);
            LongWall(near, front);
            Alone(Put(cart, "Front", near.Build("front"), default, default), FrontLayer);
        }
        Heap(cart, gems);
    }

    /// <summary>Blue outside and dark inside, with its rim and two yellow bands.</summary>
    private static void LongWall(Solid s, int side)
    {
        Wall(s, new(-Rim.X, Rim.Y, side * Rim.Z), new(Rim.X, Rim.Y, side * Rim.Z), new(Floor.X, Floor.Y, side * Floor.Z),
            new(-Floor.X, Floor.Y, side * Floor.Z), side > 0);
        s.At(0, 0.775f, side * 0.325f).Paint(Steel).Box(0.98f, 0.07f, 0.06f);
        foreach (int end in (ReadOnlySpan<int>)[-1, 1])
            s.At(end * 0.21f, 0.53f, side * 0.293f, side * 11).Paint(Sun).Box(0.07f, 0.47f, 0.035f);
    }

    private static void ShortWall(Solid s, int end)
    {
        Wall(s, new(end * Rim.X, Rim.Y, -Rim.Z), new(end * Rim.X, Rim.Y, Rim.Z), new(end * Floor.X, Floor.Y, Floor.Z),
            new(end * Floor.X, Floor.Y, -Floor.Z), end < 0);
        s.At(end * 0.46f, 0.775f, 0).Paint(Steel).Box(0.06f, 0.07f, 0.70f);
    }

    private static void Wall(Solid s, Vector3 a, Vector3 b, Vector3 c, Vector3 d, bool turned)
    {
        s.At().Paint(Blue);
        if (turned) s.Quad(d, c, b, a);
        else s.Quad(a, b, c, d);
        // The inner side lies a little inwards.
        var inwards = -0.02f * Vector3.Normalize(new((a.X + b.X) / 2, 0, (a.Z + b.Z) / 2));
        (a, b, c, d) = (a + inwards, b + inwards, c + inwards, d + inwards);
        s.Paint(Dark);
        if (turned) s.Quad(a, b, c, d);
        else s.Quad(d, c, b, a);
    }

    /// <summary>Coins thrown in, or gems in three rings; scattered, and alike every time.</summary>
    private static void Heap(Node cart, bool gems)
    {
        var dice = new Random(gems ? 9 : 4);
        var heap = cart.Add("Heap");
        var piece = (gems ? Props.Gem(0.125f) : Props.Coin(0.098f)).Build(gems ? "gem" : "coin", gems ? 0 : Props.Soft);
        for (int i = 0; i < (gems ? 18 : 64); i++)
        {
            var (from, angle) = !gems ? (MathF.Sqrt(dice.NextSingle()) * 0.35f, dice.NextSingle() * 6.28f)
                : i == 0 ? (0, 0) : i < 7 ? (0.17f, i * 1.047f) : (0.33f, i * 0.571f + 0.2f);
            var (sin, cos) = MathF.SinCos(angle);
            float t = from / 0.35f, turn = dice.NextSingle() * 6;
            var up = gems
                ? new Vector3(MathF.Cos(angle + 1.9f + dice.NextSingle()) * (1 + i % 2), 0.35f + dice.NextSingle() * 0.5f,
                    MathF.Sin(angle + 1.9f + dice.NextSingle()) * (1 + i % 2))
                : new Vector3(cos * t * 1.1f + dice.NextSingle() * 0.5f - 0.25f, 1, sin * t * 1.1f + dice.NextSingle() * 0.5f - 0.25f);
            var n = Put(heap, "Piece", piece, new(cos * from, 0.80f + (1 - t * t) * 0.25f + (gems ? 0.05f : dice.NextSingle() * 0.02f),
                sin * from * 0.68f), default, 0.15f, metal: true);
            n.LocalRotation = Metres.Turn(Lean(Vector3.Normalize(up)) * Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn));
        }
        Alone(heap, HeapLayer);
    }

    /// <summary>To be seen without the rest, and without a shadow on the grass.</summary>
    private static void Alone(Node piece, string layer)
    {
        piece.SetLayerBelow(Layers.Get(layer));
        foreach (var r in piece.GetAllBelow<MeshRenderer>()) r.CastsShadow = false;
    }

    /// <summary>Turns what looks up to look there.</summary>
    private static Quaternion Lean(Vector3 to) =>
        Quaternion.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(Vector3.UnitY, to) + new Vector3(1e-6f, 0, 0)),
            MathF.Acos(Math.Clamp(to.Y, -1, 1)));

    private static Node Put(Node at, string name, Mesh mesh, Vector3 place, Vector3 turn, float emission = 0, bool metal = false) =>
        at.Add(name, n =>
        {
            (n.LocalPosition, n.LocalRotation) = (Metres.ToUnits(place), Metres.Turn(turn));
            n.Add<MeshRenderer>(r =>
                (r.Mesh, r.CastsShadow, r.Material) = (mesh, true, new Material { Name = name, Emission = emission, Metal = metal }));
        });
}
