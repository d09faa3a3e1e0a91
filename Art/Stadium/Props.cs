/*
 * Builds small props out of coloured primitives. Each method starts a new Solid, sets a place and
 * scale with At and a colour with Paint, adds shapes, and returns it unbuilt, so the caller still
 * picks the mesh's name and how its edges are rounded: the mine cart builds coins with Soft and
 * gems with 0. Place and colour hold for the shapes that follow until they are set again, so the
 * order of calls matters. The methods share only constants and the cup's table of rings.
 */
namespace DuridaRuvir;

/// <summary>Things that stand behind screens: cup, coin, gem and gift box.</summary>
internal static class Props
{
    private const int Gold = 0xFFC21E, Sun = 0xFFD21E, Brown = 0x8A5600;

    /// <summary>How much metal shines of itself.</summary>
    public const float Shine = 0.05f;
    /// <summary>Edges of metal up to so many degrees are round.</summary>
    public const float Soft = 50;

    private const int Black = 0x0C1038, Pale = 0xFFDF7A, Deep = 0xB87300;

    /// <summary>Colour, radius and height of its rings in thousandths, from the foot over the rim and down inside.</summary>
    private static readonly (int Color, float Radius, float Height)[] Cup =
    [
        (Black, 0, 0), (Black, 140, 0), (Black, 140, 12), (Black, 132, 20), (Black, 128, 62), (Gold, 120, 68), (Gold, 120, 74),
        (Black, 106, 80), (Gold, 102, 100), (Gold, 94, 106), (Gold, 70, 118), (Gold, 46, 138), (Gold, 31, 165), (Gold, 26, 195),
        (Pale, 28, 208), (Pale, 41, 214), (Pale, 45, 224), (Pale, 41, 234), (Gold, 30, 240), (Gold, 36, 254), (Gold, 62, 272),
        (Gold, 94, 298), (Gold, 120, 334), (Gold, 138, 376), (Gold, 147, 416), (Deep, 150, 440), (Pale, 147, 444), (Deep, 149, 478),
        (Gold, 152, 482), (Gold, 156, 520), (Pale, 164, 544), (Pale, 177, 552), (Pale, 180, 560), (Pale, 175, 567), (Deep, 164, 560),
        (Deep, 140, 500), (Deep, 0, 440),
    ];
    /// <summary>
    /// Index into Cup of the ring at height 444, whose strip runs up to 478 and gets a second
    /// colour. A ring added or removed before it must move this number too.
    /// </summary>
    private const int Engraved = 26;

    public static Solid Trophy(float size)
    {
        var s = new Solid();
        s.At(scale: size / 1000);
        // Each ring's colour fills the strip from it to the next, so the last ring only closes the
        // shape and its colour is not used.
        for (int i = 0; i + 1 < Cup.Length; i++)
            s.Paint(Cup[i].Color).Turned(36, new(Cup[i].Radius, Cup[i].Height), new(Cup[i + 1].Radius, Cup[i + 1].Height),
                i == Engraved ? Color.Rgb(Deep) : null);
        // Still in thousandths, as no At came between. The foot's wall is about 131 wide in radius
        // at 28 and 129 at 55, so at 133.5 this plate stands just clear of it.
        s.Paint(Gold).Turned(5, new(133.5f, 28), new(133.5f, 55), sweep: 45);
        // From here the scale is size, so lengths are fractions and no longer thousandths. Half of
        // the 228 degrees is 114: the arcs have their middles at -114 + 114 = 0 and 66 + 114 =
        // 180, which makes the handles mirror each other.
        foreach (int side in (ReadOnlySpan<int>)[1, -1])
            s.At(side * 0.160f * size, 0.425f * size, 0, 0, 0, side > 0 ? -114 : 66, size).Torus(0.088f, 0.014f, 8, 22, 228);
        BallArt.AddTo(s.At(0, 0.63f * size, 0, scale: size), 0.125f);
        return s;
    }

    /// <summary>What throws its shadow: every lamp draws that once more.</summary>
    public static Solid TrophyShadow(float size)
    {
        var s = new Solid();
        // Follows the Cup table roughly, with foot 0.14, stem 0.03 and rim 0.18 at height 0.56,
        // then narrows over the ball. The handles are left out. A change to the cup's outline has
        // to be repeated here.
        s.At(scale: size).Loft(8, 2, new(0, 0.14f, 0.14f), new(0.075f, 0.12f, 0.12f), new(0.12f, 0.04f, 0.04f), new(0.24f, 0.03f, 0.03f),
            new(0.33f, 0.15f, 0.15f), new(0.56f, 0.18f, 0.18f), new(0.74f, 0.07f, 0.07f));
        return s;
    }

    /// <summary>Lies flat; heads looks up, tails down.</summary>
    public static Solid Coin(float radius)
    {
        var s = new Solid();
        s.At().Paint(0xE09A00).Loft(40, 2, new(-0.08f * radius, radius, radius), new(0.08f * radius, radius, radius));
        // A flat mirror would be of one colour: it lets light run over it like a shallow dome.
        s.Bend = static (place, flat) => flat + 0.35f * place;
        foreach (int side in (ReadOnlySpan<int>)[1, -1])
        {
            // Starts again for each side. The coin's body ends at 0.08 of the radius and the first
            // layer lies at 0.081; the eighth and last of heads is at 0.081 + 7 * 0.002 = 0.095.
            int layer = 0;
            Layer().Paint(0xFFB224).Disc(0.99f, 40);
            Layer().Paint(0xC48A00).Disc(0.86f, 40);
            Layer().Paint(Sun).Disc(0.81f, 40);
            if (side > 0)
            {
                // A face: a dark block, a lighter one upon it that leaves a border, two eyes and a
                // mouth. Later calls lie higher, so swapping them would hide the smaller parts.
                Flat(Brown, -0.35f, -0.43f, 0.35f, 0.45f);
                Flat(Sun, -0.28f, -0.36f, 0.28f, 0.17f);
                Flat(Brown, -0.17f, -0.09f, -0.086f, 0.03f);
                Flat(Brown, 0.086f, -0.09f, 0.17f, 0.03f);
                Flat(Brown, -0.12f, -0.27f, 0.12f, -0.22f);
            }
            else
            {
                // A goal: two posts, the bar, then five upright and three level threads of the
                // net, 0.026 wide.
                Flat(Brown, -0.55f, -0.37f, -0.46f, 0.36f);
                Flat(Brown, 0.46f, -0.37f, 0.55f, 0.36f);
                Flat(Brown, -0.55f, 0.27f, 0.55f, 0.36f);
                for (int i = 1; i < 6; i++) Flat(Brown, -0.51f + i * 0.17f - 0.013f, -0.31f, -0.51f + i * 0.17f + 0.013f, 0.30f);
                for (int i = 1; i < 4; i++) Flat(Brown, -0.46f, 0.31f - i * 0.165f - 0.013f, 0.46f, 0.31f - i * 0.165f + 0.013f);
            }

            // Each layer lies a hair above the one before it.
            Solid Layer() => s.At(0, side * radius * (0.081f + 0.002f * layer++), 0, side * -90, 0, 0, radius);

            void Flat(int color, float x0, float y0, float x1, float y1) =>
                Layer().Paint(color).Quad(new(x0, y0, 0), new(x1, y0, 0), new(x1, y1, 0), new(x0, y1, 0));
        }
        return s;
    }

    public static Solid Gem(float r)
    {
        var s = new Solid();
        // Both halves share the widest ring at height 0, so the origin lies there and not in the
        // middle: the gem reaches 0.5 r up and 1.1 r down.
        s.At().Paint(0x7FDBFF).Loft(8, 2, new(0, r, r), new(r * 0.5f, r * 0.55f, r * 0.55f));
        s.Paint(0x23B8FF).Loft(8, 2, new(-r * 1.1f, 0.001f, 0.001f), new(0, r, r));
        return s;
    }

    /// <summary>Open, as its lid may come off.</summary>
    public static Solid Gift()
    {
        var s = new Solid();
        foreach (int k in (ReadOnlySpan<int>)[-1, 1])
        {
            Block(0x2F4BFF, 0.80f, 0.56f, 0.05f, 0, 0.28f, k * 0.375f);
            Block(0x2F4BFF, 0.05f, 0.56f, 0.80f, k * 0.375f, 0.28f, 0);
            // The ribbon's middle is at 0.405 and it is 0.02 thick, so it reaches 0.415 while the
            // wall ends at 0.40; flush faces would flicker.
            Block(Sun, 0.17f, 0.565f, 0.02f, 0, 0.28f, k * 0.405f);
            Block(Sun, 0.02f, 0.565f, 0.17f, k * 0.405f, 0.28f, 0);
        }
        // The inner floor, 0.7 wide to meet the walls' inner faces at 0.35, lies about halfway up.
        Block(0xFFF3C0, 0.7f, 0.02f, 0.7f, 0, 0.30f, 0);
        return s;

        void Block(int color, float w, float h, float d, float x, float y, float z) => s.At(x, y, z).Paint(color).Box(w, h, d);
    }

    /// <summary>With its bow, around its own middle.</summary>
    public static Solid GiftLid()
    {
        var s = new Solid();
        s.At().Paint(0x4A63FF).Box(0.90f, 0.15f, 0.90f);
        s.Paint(Sun).Box(0.17f, 0.155f, 0.93f).Box(0.93f, 0.155f, 0.17f);
        // The loops are flattened first, then tilted, then moved outwards; tilting before
        // flattening would skew them. They keep the ribbon's colour, and the knot below covers the
        // place where they meet.
        foreach (int k in (ReadOnlySpan<int>)[-1, 1])
            s.In(Matrix4x4.CreateScale(1, 0.75f, 1) * Matrix4x4.CreateRotationZ(k * 0.5f)
                * Matrix4x4.CreateTranslation(k * 0.11f, 0.14f, 0))
                .Torus(0.11f, 0.035f, 6, 10);
        s.At(0, 0.11f, 0).Paint(0xFFE98A).Box(0.09f, 0.09f, 0.09f);
        return s;
    }

    /// <summary>The sign of stamina, cut out of a sheet.</summary>
    public static Solid Bolt(float size)
    {
        var s = new Solid();
        s.At(scale: size).Paint(0x12B886);
        Vector3 top = new(0.083f, 0.425f, 0), left = new(-0.313f, -0.067f, 0), low = new(-0.05f, -0.067f, 0),
            foot = new(-0.113f, -0.425f, 0), right = new(0.313f, 0.083f, 0), high = new(0.033f, 0.083f, 0);
        // The outline has two notches, low and high. All four triangles meet in low, from where
        // the whole shape can be filled without crossing its edge.
        Both(top, left, low);
        Both(top, low, high);
        Both(low, foot, right);
        Both(low, right, high);
        return s;

        void Both(Vector3 a, Vector3 b, Vector3 c)
        {
            // The same triangle in both windings, so that the flat sheet has a face to either
            // side.
            s.Triangle(a, b, c);
            s.Triangle(a, c, b);
        }
    }
}
