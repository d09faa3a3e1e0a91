using System.Runtime.InteropServices;

namespace DuridaRuvir;

/// <summary>
/// One shape of a player, read from its row in "figures.json" and hung on the joints. It only waits for the colours of its wearer.
/// <para>Metres in the space of its joint, x to his left, y up, z to his front. It is one of</para>
/// <code>
/// rings    cross-sections joined by quads: y, half width, half depth, shift in x and z, tilt, shade, wave of the corners,
///          rise of the front
/// points   corners with a shade, and the faces between them
/// plate    one flat face to the front; "thick" gives it an edge
/// </code>
/// </summary>
internal sealed class FigurePart
{
    public readonly record struct Corner(Vector3 Place, int Joint, float Shade, Vector3 Normal = default);
    /// <summary>
    /// Counter-clockwise from outside: lower right, upper right, upper left, lower left. In a triangle the last two are one.
    /// </summary>
    public readonly record struct Facet(Corner A, Corner B, Corner C, Corner D, Vector3 Normal, int Row, int Column);

    private readonly record struct Face(int[] Corners, int Row, int Column);
    /// <summary>With a normal as long as the face is large.</summary>
    private readonly record struct Standing(Corner[] Corners, Vector3 Normal, int Row, int Column, bool Mirrored);

    /// <summary>Light runs round the body: a corner's normal turns from that of its face towards its neighbours, as far as this.</summary>
    private const float Softest = 62 * Mathx.Deg2Rad;

    /// <summary>Who has it: captain, kit, tracksuit, short sleeves, long sleeves; "" is everybody.</summary>
    public string Only { get; }
    public string Colour { get; }
    /// <summary>Colour of each row of quads, "" for the part's own.</summary>
    public string[] Rows { get; }
    /// <summary>Which words of a shirt's pattern colour it.</summary>
    public string Pattern { get; }
    public Facet[] Facets { get; }

    private readonly List<Corner> _corners = [];
    private readonly List<Face> _faces = [];

    public FigurePart(Json row, Json outlines)
    {
        (Only, Colour, Pattern) = (row["only"].AsText, row["colour"].AsText, row["pattern"].AsText);
        Rows = [.. row["rows"].Items.Select(static r => r.AsText)];
        int joint = Joint.Find(row["joint"].AsText);
        int[] joints = [.. row["joints"].Items.Select(static j => Joint.Find(j.AsText))];
        if (row.Has("rings")) AddRings(row, outlines[row["outline"].AsText]);
        else if (row.Has("plate")) AddPlate(row);
        else
        {
            foreach (var p in row["points"].Items) _corners.Add(new(Place(p), _corners.Count, p.Count > 3 ? p[3].AsFloat : 1));
            foreach (var f in row["faces"].Items) _faces.Add(new([.. f.Items.Select(static c => c.AsInt)], 0, 0));
        }

        var turned = Matrix4x4.Identity;
        if (row.Has("at") || row.Has("turn"))
        {
            var (at, turn) = (Place(row["at"]), Place(row["turn"]) * Mathx.Deg2Rad);
            turned = Matrix4x4.CreateRotationZ(turn.Z) * Matrix4x4.CreateRotationY(turn.Y) * Matrix4x4.CreateRotationX(turn.X)
                * Matrix4x4.CreateTranslation(at);
        }
        // A corner has known its ring or its point until now.
        for (int i = 0; i < _corners.Count; i++)
        {
            var c = _corners[i];
            _corners[i] = new(Vector3.Transform(c.Place, turned) + Joint.Standing(joint),
                joints.Length > 0 ? joints[c.Joint] : joint, c.Shade);
        }
        var standing = Stand(false);
        Facets = Cut(row["both"].AsBool ? [.. standing, .. Stand(true)] : standing);
    }

    private static Vector3 Place(Json p) => new(p[0].AsFloat, p[1].AsFloat, p[2].AsFloat);

    private void AddRings(Json row, Json outline)
    {
        var shape = outline.Count > 0 ? Outline(outline) : Rounded(row["corners"].AsInt, row["power"].AsFloat);
        int n = shape.Length, rings = row["rings"].Count;
        var tops = new float[rings];
        float inner = row.Has("inner") ? row["inner"].AsFloat : 1;
        for (int k = 0; k < rings; k++)
        {
            var r = row["rings"][k];
            var (y, x, z, shiftX, shiftZ, tilt) = (r[0].AsFloat, r[1].AsFloat, r[2].AsFloat, r[3].AsFloat, r[4].AsFloat, r[5].AsFloat);
            var (shade, wave, rise) = (r.Count > 6 ? r[6].AsFloat : 1, r[7].AsFloat, r[8].AsFloat);
            tops[k] = y;
            for (int i = 0; i < n; i++)
            {
                float folds = i % 2 == 0 ? 1 + wave : 1 - wave;
                var p = new Vector3(shape[i].X * x * folds, y, shape[i].Y * z * folds);
                p.Y += tilt * p.Z + (p.Z > 0 ? rise * MathF.Abs(shape[i].X) : 0);
                // It is darker between the legs.
                float dark = 1 - (1 - inner) * Math.Clamp(-1.3f * shape[i].X, 0, 1);
                _corners.Add(new(p + new Vector3(shiftX, 0, shiftZ), k, shade * dark));
            }
        }
        var (first, count) = row.Has("columns") ? (row["columns"][0].AsInt, row["columns"][1].AsInt) : (0, n);
        bool down = tops[0] > tops[^1];
        for (int k = 0; k + 1 < rings; k++)
            for (int i = first; i < first + count; i++)
            {
                var (low, high, next) = (n * (down ? k + 1 : k), n * (down ? k : k + 1), (i + 1) % n);
                _faces.Add(new([low + i, high + i, high + next, low + next], k, i));
            }
        var caps = row["caps"].AsText;
        if (caps is "" or "both" or "low") Close(down ? rings - 1 : 0, false);
        if (caps is "" or "both" or "high") Close(down ? 0 : rings - 1, true);

        void Close(int ring, bool top)
        {
            var r = row["rings"][ring];
            int middle = _corners.Count;
            _corners.Add(new(new(r[3].AsFloat, r[0].AsFloat, r[4].AsFloat), ring, r.Count > 6 ? r[6].AsFloat : 1));
            for (int i = 0; i < n; i++)
            {
                var (a, b) = (ring * n + i, ring * n + (i + 1) % n);
                _faces.Add(new(top ? [middle, b, a] : [middle, a, b], Math.Min(ring, rings - 2), i));
            }
        }
    }

    /// <summary>Power 2 is round, more is square. The corners run from his left over his front.</summary>
    private static Vector2[] Rounded(int corners, float power) =>
    [
        .. Enumerable.Range(0, corners).Select(i =>
        {
            var (s, c) = MathF.SinCos((i + 0.5f) / corners * 2 * MathF.PI);
            return new Vector2(MathF.CopySign(MathF.Pow(MathF.Abs(c), 2 / power), c),
                MathF.CopySign(MathF.Pow(MathF.Abs(s), 2 / power), s));
        }),
    ];

    /// <summary>The table has his left half from front to back; his right one comes first.</summary>
    private static Vector2[] Outline(Json half) =>
    [
        .. half.Items.Select(static p => new Vector2(-p[0].AsFloat, p[1].AsFloat)),
        .. half.Items.Reverse().Select(static p => new Vector2(p[0].AsFloat, p[1].AsFloat)),
    ];

    private void AddPlate(Json row)
    {
        var plate = row["plate"].Items;
        int n = plate.Count;
        foreach (var p in plate) _corners.Add(new(Place(p), 0, 1));
        _faces.Add(new([.. Enumerable.Range(0, n)], 0, 0));
        if (!row.Has("thick")) return;
        var back = new Vector3(0, 0, row["thick"].AsFloat);
        foreach (var p in plate)
        {
            _corners.Add(new(Place(p), 0, 0.8f));
            _corners.Add(new(Place(p) - back, 0, 0.8f));
        }
        for (int i = 0; i < n; i++)
        {
            int a = n + 2 * i, b = n + 2 * ((i + 1) % n);
            _faces.Add(new([a, a + 1, b + 1, b], 0, 0));
        }
    }

    private List<Standing> Stand(bool mirrored)
    {
        var all = new List<Standing>(_faces.Count);
        foreach (var (face, row, column) in _faces)
        {
            var at = Array.ConvertAll(face, i => mirrored ? Mirror(_corners[i]) : _corners[i]);
            var normal = Vector3.Zero;
            for (int i = 1; i + 1 < at.Length; i++) normal += Vector3.Cross(at[i].Place - at[0].Place, at[i + 1].Place - at[0].Place);
            if (normal.LengthSquared() >= 1e-14f) all.Add(new(at, mirrored ? -normal : normal, row, column, mirrored));
        }
        return all;

        static Corner Mirror(Corner c) => new(c.Place with { X = -c.Place.X }, Joint.Opposite(c.Joint), c.Shade);
    }

    /// <summary>Faces become quads and triangles, hung on their joints.</summary>
    private static Facet[] Cut(List<Standing> faces)
    {
        var around = new Dictionary<(int, int, int), Vector3>();
        foreach (var f in faces)
            foreach (var c in f.Corners) CollectionsMarshal.GetValueRefOrAddDefault(around, Spot(c.Place), out _) += f.Normal;

        var facets = new List<Facet>(faces.Count);
        foreach (var f in faces)
        {
            var normal = Vector3.Normalize(f.Normal);
            var at = Array.ConvertAll(f.Corners, c =>
                c with { Place = c.Place - Joint.Standing(c.Joint), Normal = Lean(normal, around[Spot(c.Place)]) });
            for (int i = 1; i + 1 < at.Length; i += 2)
            {
                var (a, b, c, d) = (at[0], at[i], at[i + 1], at[Math.Min(i + 2, at.Length - 1)]);
                // Seen in the mirror a face turns the other way round, and its right is its left.
                facets.Add(!f.Mirrored ? new(a, b, c, d, normal, f.Row, f.Column)
                    : d == c ? new(a, c, b, b, normal, f.Row, f.Column)
                    : new(d, c, b, a, normal, f.Row, f.Column));
            }
        }
        return [.. facets];

        // What meets within a fifth of a millimetre is one place.
        static (int, int, int) Spot(Vector3 p) =>
            ((int)MathF.Round(p.X * 5000), (int)MathF.Round(p.Y * 5000), (int)MathF.Round(p.Z * 5000));
    }

    private static Vector3 Lean(Vector3 own, Vector3 all)
    {
        if (all.LengthSquared() < 1e-14f) return own;
        all = Vector3.Normalize(all);
        float cos = Vector3.Dot(own, all);
        if (cos >= MathF.Cos(Softest)) return all;
        var aside = all - cos * own;
        var (sin, along) = MathF.SinCos(Softest);
        return aside.LengthSquared() < 1e-9f ? own : along * own + sin * Vector3.Normalize(aside);
    }
}
