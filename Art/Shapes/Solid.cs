namespace DuridaRuvir;

/// <summary>One cross-section of a lofted solid: its height, half widths, and how far its middle is shifted.</summary>
internal readonly record struct Hoop(float Y, float X, float Z, float ShiftX = 0, float ShiftZ = 0);

/// <summary>Collects flat triangles in metres and turns them into a mesh of the game.</summary>
internal sealed class Solid
{
    private readonly List<Vector3> _corners = [];
    private readonly List<uint> _colors = [];
    private readonly List<Vector2> _uv = [];
    /// <summary>Nothing where the surface is flat.</summary>
    private readonly List<Vector3> _bent = [];
    private Matrix4x4 _place = Matrix4x4.Identity;
    private bool _textured;

    /// <summary>Colour of what is added next.</summary>
    public Color Color { get; set; } = Color.White;
    /// <summary>Computes the colour of a flat surface from its own and its normal, for things that light never changes.</summary>
    public Func<Color, Vector3, Color>? Shade { get; set; }

    /// <summary>
    /// How light falls on what is added next: the normal of a corner from its place and that of its flat surface, before both are moved.
    /// </summary>
    public Func<Vector3, Vector3, Vector3>? Bend { get; set; }

    /// <summary>What is added next is moved and turned (degrees).</summary>
    public Solid At(float x = 0, float y = 0, float z = 0, float rx = 0, float ry = 0, float rz = 0, float scale = 1)
    {
        float r = Mathx.Deg2Rad;
        // Row vectors: the innermost turn comes first.
        _place = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateRotationZ(rz * r) * Matrix4x4.CreateRotationY(ry * r)
            * Matrix4x4.CreateRotationX(rx * r)
            * Matrix4x4.CreateTranslation(x, y, z);
        return this;
    }

    public Solid In(Matrix4x4 place)
    {
        _place = place;
        return this;
    }

    public Solid Paint(int rgb)
    {
        Color = Color.Rgb(rgb);
        return this;
    }

    /// <summary>Counter-clockwise seen from outside, in metres.</summary>
    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Vector2 ua = default, Vector2 ub = default, Vector2 uc = default)
    {
        var own = Vector3.Cross(b - a, c - a);
        Vector3 na = default, nb = default, nc = default;
        if (Bend is not null && own.LengthSquared() > 0)
        {
            own = Vector3.Normalize(own);
            (na, nb, nc) = (Turned(a), Turned(b), Turned(c));
        }
        (a, b, c) = (Vector3.Transform(a, _place), Vector3.Transform(b, _place), Vector3.Transform(c, _place));
        if (Vector3.Cross(b - a, c - a).LengthSquared() < 1e-14f) return;
        // The mirror turns the winding round.
        _corners.AddRange([a, c, b]);
        _uv.AddRange([ua, uc, ub]);
        _bent.AddRange([na, nc, nb]);
        _textured |= ua != ub;
        var color = Shade is null ? Color : Shade(Color, Vector3.Normalize(Vector3.Cross(b - a, c - a)));
        for (int i = 0; i < 3; i++) _colors.Add(color.Packed | 0xFF000000);

        Vector3 Turned(Vector3 place) => Vector3.Normalize(Vector3.TransformNormal(Bend(place, own), _place));
    }

    /// <summary>The same in two colours: that of the first corner, and that of the other two.</summary>
    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Color others)
    {
        int before = _colors.Count;
        Triangle(a, b, c);
        for (int i = before + 1; i < _colors.Count; i++) _colors[i] = others.Packed | 0xFF000000;
    }

    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    /// <summary>With a picture: its lower left corner at a, its lower right at b.</summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector2 uvA, Vector2 uvC)
    {
        Triangle(a, b, c, uvA, new Vector2(uvC.X, uvA.Y), uvC);
        Triangle(a, c, d, uvA, uvC, new Vector2(uvA.X, uvC.Y));
    }

    /// <summary>
    /// A closed solid through rings with so many corners each. <paramref name="power"/> 2 makes them round, more makes them square.
    /// </summary>
    public Solid Loft(int corners, float power, params ReadOnlySpan<Hoop> rings)
    {
        bool down = rings[0].Y > rings[^1].Y;
        Span<Vector3> low = stackalloc Vector3[corners], high = stackalloc Vector3[corners];
        for (int k = 0; k < rings.Length; k++)
        {
            var r = rings[down ? rings.Length - 1 - k : k];
            for (int i = 0; i < corners; i++)
            {
                var (s, c) = MathF.SinCos((i + 0.5f) / corners * 2 * MathF.PI);
                high[i] = new Vector3(Bend(c, power) * r.X + r.ShiftX, r.Y, Bend(s, power) * r.Z + r.ShiftZ);
            }
            var middle = new Vector3(r.ShiftX, r.Y, r.ShiftZ);
            for (int i = 0; i < corners; i++)
            {
                int j = (i + 1) % corners;
                if (k == 0) Triangle(middle, high[i], high[j]);
                else
                {
                    Triangle(low[i], high[j], low[j]);
                    Triangle(low[i], high[i], high[j]);
                }
                if (k == rings.Length - 1) Triangle(middle, high[j], high[i]);
            }
            high.CopyTo(low);
        }
        return this;

        static float Bend(float v, float power) => MathF.CopySign(MathF.Pow(MathF.Abs(v), 2 / power), v);
    }

    /// <summary>
    /// Turned on a lathe: the surface between one circle and the next, or a piece of it round the front; angles in degrees.
    /// </summary>
    /// <param name="low">Radius and height.</param>
    /// <param name="high">The same of the next circle; going inwards and down it looks up.</param>
    /// <param name="inTurn">Every second piece has that colour.</param>
    public Solid Turned(int corners, Vector2 low, Vector2 high, Color? inTurn = null, float sweep = 360)
    {
        var own = Color;
        for (int i = 0; i < corners; i++)
        {
            Color = i % 2 == 1 ? inTurn ?? own : own;
            Quad(At(low, i + 1), At(low, i), At(high, i), At(high, i + 1));
        }
        Color = own;
        return this;

        Vector3 At(Vector2 on, int i)
        {
            var (s, c) = MathF.SinCos((90 - sweep / 2 + sweep * i / corners) * Mathx.Deg2Rad);
            return new(c * on.X, on.Y, s * on.X);
        }
    }

    public Solid Box(float w, float h, float d)
    {
        (w, h, d) = (w / 2, h / 2, d / 2);
        Quad(new(-w, -h, d), new(w, -h, d), new(w, h, d), new(-w, h, d));
        Quad(new(w, -h, -d), new(-w, -h, -d), new(-w, h, -d), new(w, h, -d));
        Quad(new(w, -h, d), new(w, -h, -d), new(w, h, -d), new(w, h, d));
        Quad(new(-w, -h, -d), new(-w, -h, d), new(-w, h, d), new(-w, h, -d));
        Quad(new(-w, h, d), new(w, h, d), new(w, h, -d), new(-w, h, -d));
        Quad(new(-w, -h, -d), new(w, -h, -d), new(w, -h, d), new(-w, -h, d));
        return this;
    }

    /// <summary>A flat disc or a piece of one that looks to +z; angles in degrees.</summary>
    public Solid Disc(float radius, int corners, float from = 0, float sweep = 360)
    {
        for (int i = 0; i < corners; i++)
            Triangle(default, Rim(i), Rim(i + 1));
        return this;

        Vector3 Rim(int i)
        {
            var (s, c) = MathF.SinCos((from + sweep * i / corners) * Mathx.Deg2Rad);
            return new Vector3(c * radius, s * radius, 0);
        }
    }

    /// <summary>A ring of round bar in the x-y plane, or a piece of one that starts at +x; angles in degrees.</summary>
    public Solid Torus(float radius, float thick, int around, int along, float sweep = 360)
    {
        for (int i = 0; i < along; i++)
            for (int k = 0; k < around; k++)
                Quad(Skin(i, k), Skin(i + 1, k), Skin(i + 1, k + 1), Skin(i, k + 1));
        return this;

        Vector3 Skin(int i, int k)
        {
            var (s, c) = MathF.SinCos(sweep * i / along * Mathx.Deg2Rad);
            var (t, u) = MathF.SinCos(360f * k / around * Mathx.Deg2Rad);
            return new Vector3(c * (radius + u * thick), s * (radius + u * thick), t * thick);
        }
    }

    /// <param name="soft">Light runs round edges up to so many degrees.</param>
    public Mesh Build(string name, float soft = 0)
    {
        var positions = new Vector3[_corners.Count];
        var normals = new Vector3[_corners.Count];
        for (int i = 0; i < positions.Length; i += 3)
        {
            for (int k = 0; k < 3; k++) positions[i + k] = Metres.ToUnits(_corners[i + k]);
            var n = Vector3.Normalize(Vector3.Cross(positions[i + 1] - positions[i], positions[i + 2] - positions[i]));
            normals[i] = normals[i + 1] = normals[i + 2] = n;
        }
        if (soft > 0) Soften(positions, normals, MathF.Cos(soft * Mathx.Deg2Rad));
        for (int i = 0; i < normals.Length; i++)
            if (_bent[i] != default) normals[i] = _bent[i] with { X = -_bent[i].X };
        return new Mesh
        {
            Name = name, Positions = positions, Normals = normals, Colors = [.. _colors],
            Uv = _textured ? [.. _uv] : null,
        };
    }

    /// <summary>Each corner gets the normal of all surfaces that meet there and differ from its own by no more than that.</summary>
    private static void Soften(Vector3[] positions, Vector3[] normals, float cos)
    {
        var flat = (Vector3[])normals.Clone();
        var meeting = Enumerable.Range(0, positions.Length).ToLookup(i => Vector3.Round(positions[i] * 1000));
        foreach (var corners in meeting)
            foreach (int i in corners)
            {
                var sum = Vector3.Zero;
                foreach (int j in corners)
                    if (Vector3.Dot(flat[i], flat[j]) >= cos) sum += Area(j);
                normals[i] = Vector3.Normalize(sum);
            }

        Vector3 Area(int corner)
        {
            int i = corner / 3 * 3;
            return Vector3.Cross(positions[i + 1] - positions[i], positions[i + 2] - positions[i]);
        }
    }
}
