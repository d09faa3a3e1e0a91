namespace DuridaRuvir;

/// <summary>
/// Puts the parts of a player together. A kit has six colours and a material takes three of them, so he has two materials and three
/// meshes: the upper one with shirt (1), trim and number (2), shorts (3), boots and gloves (4), skin (5) and hair (6); the lower one with
/// socks (1), sock band (2) and hem of the shorts (3); and, in the upper material, face and hands, so that a mood replaces only these.
/// </summary>
internal sealed class FigureMesh
{
    private enum Cloth { Upper, Lower }
    private readonly record struct Paint(Cloth Cloth, int Slot, Color Color, Tone Tone);
    /// <summary>Shade goes warm on skin and blue on cloth, never grey.</summary>
    private enum Tone { Cloth, Skin, Shaved, Plain }

    private readonly List<Vector3> _positions, _normals;
    private readonly List<uint> _colors;
    private readonly List<byte> _bones;

    /// <param name="corners">About as many as it will have, so that a rival who comes between two kicks leaves little to tidy up.</param>
    private FigureMesh(int corners) =>
        (_positions, _normals, _colors, _bones) = (new(corners), new(corners), new(corners), new(corners));

    public static (Mesh Upper, Mesh Lower) Build(FigureLook look)
    {
        FigureMesh upper = new(9000), lower = new(1300);
        var head = look.Head;
        // A helmet takes the place of hair.
        bool bats = look.Role == Role.Batsman;
        var parts = FigureTables.Parts("body").Concat(FigureTables.Parts("head"))
            .Concat(bats ? [] : FigureTables.Parts("hair", head.Hair)).Concat(FigureTables.Parts("beards", head.Beard));
        if (bats || look.Role == Role.Coach) parts = parts.Concat(FigureTables.Parts(bats ? "pads" : "tracksuit"));
        foreach (var part in parts)
            if (look.Has(part.Only)) Dress(part, look, upper, lower);
        if (look.Number > 0) Digits.Add(upper, look.Number, Packed(Of(look.NumberColour, look), 1));
        return (upper.Build($"figure {look}"), lower.Build($"figure {look}, lower"));
    }

    public static Mesh BuildFace(Mood mood, Hands hands)
    {
        var mesh = new FigureMesh(2300);
        var look = new FigureLook();
        foreach (var part in FigureTables.Parts("moods", mood.ToString().ToLowerInvariant())) Dress(part, look, mesh, mesh);
        string set = hands switch { Hands.Gloves => "gloves", Hands.Grip => "grip", _ => mood == Mood.Roar ? "fists" : "hands" };
        foreach (var part in FigureTables.Parts(set)) Dress(part, look, mesh, mesh);
        return mesh.Build($"face {mood}, {set}");
    }

    /// <summary>Shapes of one colour that are not seen themselves: "shadow", "touch".</summary>
    public static Mesh BuildPlain(string set)
    {
        var mesh = new FigureMesh(2300);
        var look = new FigureLook();
        foreach (var part in FigureTables.Parts(set)) Dress(part, look, mesh, mesh);
        return mesh.Build(set);
    }

    private static void Dress(FigurePart part, FigureLook look, FigureMesh upper, FigureMesh lower)
    {
        var words = FigureTables.Pattern(look.Shirt, part.Pattern);
        var (own, trim, hem) = (Of(part.Colour, look), Of("trim", look), Of("hem", look));
        foreach (var f in part.Facets)
        {
            var row = f.Row < part.Rows.Length && part.Rows[f.Row].Length > 0 ? Of(part.Rows[f.Row], look) : own;
            // Letters run from his right over his front, as one reads who faces him.
            char letter = words.Length == 0 ? 'a'
                : words[Math.Min(f.Row, words.Length - 1)] is var w ? w[((3 - f.Column) % w.Length + w.Length) % w.Length] : 'a';
            switch (letter)
            {
                case 'b': Add(trim, f.A, f.B, f.C, f.D); break;
                case 'h': Add(hem, f.A, f.B, f.C, f.D); break;
                // Half a cell in trim.
                case 'p': Add(row, f.A, f.B, f.C, f.C); Add(trim, f.A, f.C, f.D, f.D); break;
                case 'q': Add(trim, f.A, f.B, f.C, f.C); Add(row, f.A, f.C, f.D, f.D); break;
                case 'r': Add(trim, f.D, f.A, f.B, f.B); Add(row, f.B, f.C, f.D, f.D); break;
                case 's': Add(row, f.D, f.A, f.B, f.B); Add(trim, f.B, f.C, f.D, f.D); break;
                default: Add(row, f.A, f.B, f.C, f.D); break;
            }

            void Add(Paint paint, FigurePart.Corner a, FigurePart.Corner b, FigurePart.Corner c, FigurePart.Corner d)
            {
                var mesh = paint.Cloth == Cloth.Upper ? upper : lower;
                mesh.Add(paint, a, b, c);
                if (d != c) mesh.Add(paint, a, c, d);
            }
        }
    }

    private static Paint Of(string colour, FigureLook look) => colour switch
    {
        "shirt" => new(Cloth.Upper, look.SecondShirt ? 2 : 1, Color.White, Tone.Cloth),
        "trim" => new(Cloth.Upper, look.SecondShirt ? 1 : 2, Color.White, Tone.Cloth),
        "shorts" => new(Cloth.Upper, 3, Color.White, Tone.Cloth),
        "boots" => new(Cloth.Upper, 4, Color.White, Tone.Cloth),
        "skin" => new(Cloth.Upper, 5, Color.White, Tone.Skin),
        "shaved" => new(Cloth.Upper, 5, Color.White, Tone.Shaved),
        "hair" => new(Cloth.Upper, 6, Color.White, Tone.Cloth),
        "socks" => new(Cloth.Lower, 1, Color.White, Tone.Cloth),
        "band" => new(Cloth.Lower, 2, Color.White, Tone.Cloth),
        "hem" => new(Cloth.Lower, 3, Color.White, Tone.Cloth),
        "shadow" or "touch" => new(Cloth.Upper, 0, Color.White, Tone.Plain),
        _ => new(Cloth.Upper, 0, Color.Parse(colour), Tone.Cloth),
    };

    private static uint Packed(in Paint paint, float shade)
    {
        var power = paint.Tone switch
        {
            Tone.Skin => new Vector3(0.75f, 1.15f, 1.3f),
            Tone.Shaved => new Vector3(1.1f, 1, 0.85f),
            Tone.Plain => Vector3.One,
            _ =>
                new Vector3(1.25f, 1.1f, 0.8f),
        };
        var c = paint.Color;
        uint packed = new Color(c.R * MathF.Pow(shade, power.X), c.G * MathF.Pow(shade, power.Y),
            c.B * MathF.Pow(shade, power.Z)).Packed & 0xFFFFFF;
        return packed | (uint)(paint.Slot > 0 ? paint.Slot : 255) << 24;
    }

    private void Add(in Paint paint, FigurePart.Corner a, FigurePart.Corner b, FigurePart.Corner c)
    {
        // The mirror turns the winding round.
        Add(a.Place, a.Joint, a.Normal, Packed(paint, a.Shade));
        Add(c.Place, c.Joint, c.Normal, Packed(paint, c.Shade));
        Add(b.Place, b.Joint, b.Normal, Packed(paint, b.Shade));
    }

    /// <summary>One corner of a triangle, in the space of its joint.</summary>
    public void Add(Vector3 place, int joint, Vector3 normal, uint color)
    {
        _positions.Add(Metres.ToUnits(place));
        _normals.Add(normal with { X = -normal.X });
        _colors.Add(color);
        _bones.Add((byte)joint);
    }

    private Mesh Build(string name) =>
        new() { Name = name, Positions = [.. _positions], Normals = [.. _normals], Colors = [.. _colors], Bones = [.. _bones] };
}
