namespace DuridaRuvir;

/// <summary>
/// The goal's net: a back that leans out to the foot, a top and two sides, sewn together at their edges. One grid of points serves the
/// drawn net, the still collider and the cloth.
/// </summary>
internal sealed class NetShape
{
    public const float HalfWidth = Cells.Width / 2 + 0.06f, Height = Cells.Height + 0.06f, TopDepth = 0.9f, FootDepth = 2;
    /// <summary>A hole of six corners, how far up the holes repeat, and how thick the cord is.</summary>
    private const float Hole = 0.17f, Period = 0.29445f, CordWidth = 0.017f;
    private const int Columns = 40, Rows = 14, Deep = 6;
    private const float BackHeight = 2.73f;

    public static readonly NetShape Goal = new();

    private readonly List<Vector3> _points = [];
    private readonly List<int> _triangles = [], _vertexPoints = [], _indices = [];
    private readonly List<Vector2> _uv = [];
    private readonly HashSet<(int, int)> _links = [];
    private readonly int[,] _back = new int[Rows + 1, Columns + 1], _top = new int[Deep + 1, Columns + 1];
    private readonly int[][,] _sides = [new int[Rows + 1, Deep + 1], new int[Rows + 1, Deep + 1]];

    /// <summary>Points that are tied to posts and bar, and to the ground.</summary>
    public int[] AtFrame { get; }
    public int[] AtGround { get; }
    /// <summary>The upper back edge hangs on three ropes: the striker's left, the middle, his right.</summary>
    public int[] AtLeft { get; }
    public int[] AtCenter { get; }
    public int[] AtRight { get; }

    private NetShape()
    {
        for (int r = 0; r <= Rows; r++)
            for (int c = 0; c <= Columns; c++)
            {
                float x = -HalfWidth + 2 * HalfWidth * c / Columns, up = (float)r / Rows;
                _back[r, c] = Point(new(x, Height * up, -FootDepth + (FootDepth - TopDepth) * up));
            }
        for (int d = 0; d <= Deep; d++)
            for (int c = 0; c <= Columns; c++)
                _top[d, c] = d == 0 ? _back[Rows, c]
                    : Point(new(-HalfWidth + 2 * HalfWidth * c / Columns, Height, -TopDepth * (1 - (float)d / Deep)));
        for (int s = 0; s < 2; s++)
            for (int r = 0; r <= Rows; r++)
                for (int d = 0; d <= Deep; d++)
                {
                    int edge = s * Columns;
                    var rear = _points[_back[r, edge]];
                    _sides[s][r, d] = d == 0 ? _back[r, edge] : r == Rows ? _top[d, edge]
                        : Point(Vector3.Lerp(rear, rear with { Z = 0 }, (float)d / Deep));
                }

        // Each panel has a net of its own, so its vertices are its own too.
        Panel(_back, new(2 * HalfWidth / Hole, 0), new(0, BackHeight / Period), false);
        Panel(_top, new(2 * HalfWidth / Hole, 0), new(0, TopDepth / Period), false);
        Panel(_sides[0], new(1.5f / Hole, 0), new(0, Height / Period), true);
        Panel(_sides[1], new(1.5f / Hole, 0), new(0, Height / Period), false);

        var frame = new SortedSet<int>();
        var ground = new SortedSet<int>();
        for (int c = 0; c <= Columns; c++)
        {
            frame.Add(_top[Deep, c]);
            ground.Add(_back[0, c]);
        }
        foreach (var side in _sides)
        {
            for (int r = 0; r <= Rows; r++) frame.Add(side[r, Deep]);
            for (int d = 0; d < Deep; d++) ground.Add(side[0, d]);
        }
        (AtFrame, AtGround) = ([.. frame], [.. ground]);
        (AtLeft, AtCenter, AtRight) = (Rope(0, 13), Rope(14, 26), Rope(27, Columns));

        int[] Rope(int from, int to) => [.. Enumerable.Range(from, to - from + 1).Select(c => _back[Rows, c])];
    }

    private int Point(Vector3 metres)
    {
        _points.Add(metres);
        return _points.Count - 1;
    }

    /// <summary>Triangles of a grid of points; their outside is the net's outside.</summary>
    private void Panel(int[,] grid, Vector2 across, Vector2 up, bool turned)
    {
        int rows = grid.GetLength(0) - 1, columns = grid.GetLength(1) - 1, first = _vertexPoints.Count;
        for (int r = 0; r <= rows; r++)
            for (int c = 0; c <= columns; c++)
            {
                _vertexPoints.Add(grid[r, c]);
                _uv.Add(across * ((float)c / columns) + up * ((float)r / rows));
                if (c < columns) Link(grid[r, c], grid[r, c + 1]);
                if (r < rows) Link(grid[r, c], grid[r + 1, c]);
            }
        for (int r = 0; r < rows; r++)
            for (int c = 0; c < columns; c++)
            {
                int a = first + r * (columns + 1) + c, b = a + 1, d = a + columns + 1, e = d + 1;
                foreach (int v in turned ? (ReadOnlySpan<int>)[a, e, b, a, d, e] : [a, b, e, a, e, d])
                {
                    _indices.Add(v);
                    _triangles.Add(_vertexPoints[v]);
                }
            }
    }

    private void Link(int a, int b) => _links.Add((Math.Min(a, b), Math.Max(a, b)));

    /// <summary>Every call makes a mesh of its own, as the cloth moves its points.</summary>
    public Mesh Build()
    {
        int n = _vertexPoints.Count;
        return new Mesh
        {
            Name = "net", Positions = [.. _vertexPoints.Select(i => Metres.ToUnits(_points[i]))], Uv = [.. _uv], Indices = [.. _indices],
            Normals = [.. Enumerable.Repeat(Vector3.UnitZ, n)], Colors = [.. Enumerable.Repeat(Color.White.Packed, n)],
        };
    }

    public int[] VertexPoints => [.. _vertexPoints];

    public ClothShape Cloth() => new()
    {
        Points = [.. _points.Select(Metres.ToUnits)], Links = [.. _links], Triangles = [.. _triangles], PointMass = 0.004f, Give = 0.004f,
        Weight = 0.1f, Tension = 0.01f,
    };

    /// <summary>Flat panels for a net that stands still.</summary>
    public static Mesh Still()
    {
        var s = new Solid();
        const float w = HalfWidth, h = Height, t = TopDepth, f = FootDepth;
        s.Quad(new(-w, 0, -f), new(w, 0, -f), new(w, h, -t), new(-w, h, -t));
        s.Quad(new(-w, h, -t), new(w, h, -t), new(w, h, 0), new(-w, h, 0));
        foreach (float x in (ReadOnlySpan<float>)[-w, w]) s.Quad(new(x, 0, -f), new(x, 0, 0), new(x, h, 0), new(x, h, -t));
        return s.Build("still net");
    }

    /// <summary>Two holes of six corners each: cord lies where it is as far to one middle as to the next.</summary>
    public static Texture Cord()
    {
        const int width = 64, height = 111;
        return Painter.Painted(width, height, static (x, y) =>
        {
            float nearest = float.MaxValue, second = float.MaxValue;
            for (int i = 0; i < 9; i++)
            {
                // Middles stand at the corners of the picture and in its middle.
                float half = i < 4 ? 0 : 0.5f;
                var middle = i < 4 ? new Vector2(i % 2, i / 2) : i == 4 ? new Vector2(half) : new Vector2(half)
                    + new Vector2((i - 5) % 2 * 2 - 1, (i - 5) / 2 * 2 - 1);
                float d = ((new Vector2(x, y) - middle) * new Vector2(Hole, Period)).Length();
                (nearest, second) = d < nearest ? (d, nearest) : (nearest, MathF.Min(second, d));
            }
            return Color.White.WithAlpha(Math.Clamp((CordWidth / 2 - (second - nearest) / 2) * width / Hole + 0.5f, 0, 1));
        }, repeat: true);
    }
}
