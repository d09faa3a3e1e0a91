namespace DuridaRuvir;

/// <summary>What widgets draw with. Rectangles are in the space of the widget's node, in canvas units with y up.</summary>
public sealed partial class UIPainter
{
    // The node's space: upright ones are drawn straight in whole pixels, turned ones through two axes.
    private Matrix4x4 _toWorld;
    private bool _upright;
    private Vector2 _origin, _axisX, _axisY;
    private float _scale = 1;

    /// <summary>The node's own scale, without that of the window.</summary>
    public float NodeScale => _scale / Screen.Scale;

    private IAtlas? _atlas;
    private AtlasPlace _dot;
    private readonly Dictionary<(float Radius, float Thickness), AtlasPlace> _rounds = [];

    private void SetSpace(Node node)
    {
        _toWorld = _way is { } way ? node.LocalToWorld * way : node.LocalToWorld;
        float s = Screen.Scale;
        _upright = MathF.Abs(_toWorld.M12) < 1e-5f && MathF.Abs(_toWorld.M21) < 1e-5f && _toWorld.M11 > 0 && _toWorld.M22 > 0;
        _origin = new Vector2(_toWorld.M41 * s + Screen.Width / 2f, Screen.Height / 2f - _toWorld.M42 * s);
        _scale = MathF.Sqrt(_toWorld.M11 * _toWorld.M11 + _toWorld.M12 * _toWorld.M12) * s;
        if (_upright) return;
        _axisX = new Vector2(_toWorld.M11, -_toWorld.M12) * s / _scale;
        _axisY = new Vector2(-_toWorld.M21, _toWorld.M22) * s / _scale;
    }

    /// <summary>A place in the node's space in pixels with y down; for a turned node before the turn.</summary>
    private Vector2 ToPixels(float x, float y) => _upright
        ? new Vector2(_origin.X + x * _scale, _origin.Y - y * _toWorld.M22 * Screen.Scale)
        : new Vector2(x * _scale, -y * _scale);

    private AtlasPlace Round(float radius, float thickness)
    {
        var atlas = TextTools.Atlas!;
        if (!ReferenceEquals(_atlas, atlas))
        {
            _atlas = atlas;
            _rounds.Clear();
            _dot = atlas.Disc(0);
        }
        if (radius == 0) return _dot;
        if (!_rounds.TryGetValue((radius, thickness), out var place))
            _rounds[(radius, thickness)] = place = thickness > 0 ? atlas.Ring(radius, thickness) : atlas.Disc(radius);
        return place;
    }

    /// <summary>A rectangle of one colour or a straight gradient, with rounded corners.</summary>
    public void Fill(in Rect rect, float radius, Color color, Color? to = null, bool down = false, bool roundTop = true,
        bool roundBottom = true)
    {
        var (a, b) = Edges(rect);
        float w = b.X - a.X, h = b.Y - a.Y;
        if (w <= 0 || h <= 0) return;
        var paint = new Paint(color, to, down, a, b, _alpha);
        float r = MathF.Min(Whole(radius * _scale), MathF.Floor(MathF.Min(w, roundTop && roundBottom ? h : h * 2) / 2));
        if (r < 1 || !roundTop && !roundBottom)
        {
            Solid(a.X, a.Y, b.X, b.Y, paint);
            return;
        }
        var disc = Round(r, 0);
        float top = roundTop ? r : 0, foot = roundBottom ? r : 0;
        if (roundTop) Corners(disc, a, new Vector2(b.X, a.Y), r, false, paint);
        if (roundTop) Solid(a.X + r, a.Y, b.X - r, a.Y + r, paint);
        Solid(a.X, a.Y + top, b.X, b.Y - foot, paint);
        if (roundBottom) Solid(a.X + r, b.Y - r, b.X - r, b.Y, paint);
        if (roundBottom) Corners(disc, new Vector2(a.X, b.Y), b, r, true, paint);
    }

    /// <summary>A line along the inner side of a rounded rectangle's edge.</summary>
    public void Frame(in Rect rect, float radius, float thickness, Color color)
    {
        var (a, b) = Edges(rect);
        float w = b.X - a.X, h = b.Y - a.Y;
        if (w <= 0 || h <= 0) return;
        var paint = new Paint(color, null, false, a, b, _alpha);
        float t = MathF.Max(1, MathF.Floor(thickness * _scale + 0.01f));
        float r = MathF.Min(Whole(radius * _scale), MathF.Floor(MathF.Min(w, h) / 2));
        if (r >= 1)
        {
            var ring = Round(r, MathF.Min(t, r));
            Corners(ring, a, new Vector2(b.X, a.Y), r, false, paint);
            Corners(ring, new Vector2(a.X, b.Y), b, r, true, paint);
        }
        else r = 0;
        Solid(a.X + r, a.Y, b.X - r, a.Y + t, paint);
        Solid(a.X + r, b.Y - t, b.X - r, b.Y, paint);
        float low = b.Y - MathF.Max(r, t), high = a.Y + MathF.Max(r, t);
        Solid(a.X, high, a.X + t, low, paint);
        Solid(b.X - t, high, b.X, low, paint);
    }

    /// <summary>
    /// A drawing of the atlas stretched over the rectangle;
    /// <paramref name="part"/> is the share of it that is shown, from the left or from below.
    /// </summary>
    public void Image(in Rect rect, in AtlasPlace place, Color color, bool mirror = false, float part = 1, bool vertical = false)
    {
        var a = ToPixels(rect.X, rect.Top);
        var b = ToPixels(rect.Right, rect.Y);
        if (_upright)
        {
            // A picture made for this size is shown pixel by pixel.
            a = new Vector2(Whole(a.X), Whole(a.Y));
            b = new Vector2(MathF.Abs(b.X - a.X - place.Width) < 1.5f ? a.X + place.Width : Whole(b.X),
                MathF.Abs(b.Y - a.Y - place.Height) < 1.5f ? a.Y + place.Height : Whole(b.Y));
        }
        var (from, to) = (place.Min, place.Max);
        if (part < 1)
        {
            if (vertical) (a.Y, from.Y) = (b.Y + (a.Y - b.Y) * part, to.Y + (from.Y - to.Y) * part);
            else (b.X, to.X) = (a.X + (b.X - a.X) * part, from.X + (to.X - from.X) * part);
        }
        if (mirror) (from.X, to.X) = (to.X, from.X);
        uint c = Packed(color);
        Add(a.X, a.Y, b.X, b.Y, from, to, c, c, c, c, place.Page, null);
    }

    /// <summary>A texture over the rectangle; <paramref name="part"/> is the part shown, 0 to 1 with y up.</summary>
    public void Image(in Rect rect, Texture texture, in Rect part, Color color, float radius = 0)
    {
        var (a, b) = Edges(rect);
        Vector2 from = new(part.X, 1 - part.Top), to = new(part.Right, 1 - part.Y);
        uint c = Packed(color);
        float r = MathF.Min(radius * _scale, MathF.Min(b.X - a.X, b.Y - a.Y) / 2);
        if (r < 1) Add(a.X, a.Y, b.X, b.Y, from, to, c, c, c, c, 0, texture);
        else RoundImage(texture, a, b, from, to, c, r);
    }

    /// <summary>A fan of the picture inside its rounded edge, and around it a thin rim that fades out.</summary>
    private void RoundImage(Texture texture, Vector2 a, Vector2 b, Vector2 from, Vector2 to, uint color, float r)
    {
        const int Steps = 8, Points = 4 * (Steps + 1);
        var m = (a + b) / 2;
        uint clear = color & 0x00FFFFFF;
        for (int i = 0; i < Points; i++)
        {
            var (p, out1) = Edge(i);
            var (q, out2) = Edge((i + 1) % Points);
            Push(0, texture, _clip, At(m, color), At(p, color), At(q, color), At(m, color));
            Push(0, texture, _clip, At(p, color), At(p + out1, clear), At(q + out2, clear), At(q, color));
        }

        UIVertex At(Vector2 p, uint c) => new(Place(p), from + (to - from) * (p - a) / (b - a), c);

        // The i-th point of the edge, half a pixel inside, and the way out across it.
        (Vector2, Vector2) Edge(int i)
        {
            int corner = i / (Steps + 1);
            var (sin, cos) = MathF.SinCos((corner + (i % (Steps + 1)) / (float)Steps) * MathF.PI / 2);
            Vector2 away = new(cos, sin), center = new(corner is 0 or 3 ? b.X - r : a.X + r, corner < 2 ? b.Y - r : a.Y + r);
            return (center + away * (r - 0.5f), away);
        }
    }

    /// <summary>Part of a ring, clockwise from the top, with round ends: a progress that runs around.</summary>
    /// <param name="share">0 to 1 of the full circle.</param>
    public void Arc(Vector2 center, float radius, float thickness, float share, Color color)
    {
        if (share <= 0) return;
        var m = ToPixels(center.X, center.Y);
        float r = MathF.Round(radius * _scale), t = thickness * _scale;
        var ring = Round(r, t);
        Vector2 uv = Middle(ring), reach = (ring.Max - ring.Min) / 2;
        uint c = Packed(color);
        // The ring's picture is cut like a cake, along the square around it.
        const int Slices = 64;
        for (int i = 0; i < Slices && i < share * Slices; i++)
        {
            Vector2 p = OnSquare(i / (float)Slices), q = OnSquare(MathF.Min(share, (i + 1) / (float)Slices));
            Push(ring.Page, null, _clip, new(Place(m), uv, c), new(Place(m + p * r), uv + p * reach, c),
                new(Place(m + q * r), uv + q * reach, c), new(Place(m), uv, c));
        }
        if (share >= 1) return;
        foreach (float end in (ReadOnlySpan<float>)[0, share])
        {
            var (sin, cos) = MathF.SinCos(end * MathF.Tau);
            var p = m + new Vector2(sin, -cos) * (r - t / 2);
            var disc = Round(MathF.Max(1, MathF.Round(t / 2)), 0);
            Push(disc.Page, null, _clip,
                new(Place(p + new Vector2(-t, -t) / 2), disc.Min, c),
                new(Place(p + new Vector2(t, -t) / 2), new(disc.Max.X, disc.Min.Y), c),
                new(Place(p + new Vector2(t, t) / 2), disc.Max, c),
                new(Place(p + new Vector2(-t, t) / 2), new(disc.Min.X, disc.Max.Y), c));
        }

        static Vector2 OnSquare(float turn)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            return new Vector2(sin, -cos) / MathF.Max(MathF.Abs(sin), MathF.Abs(cos));
        }
    }

    /// <summary>Any four corners, clockwise from the upper left, each with its colour.</summary>
    public void Quad(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Color ca, Color cb, Color cc, Color cd)
    {
        var uv = Middle(Round(0, 0));
        Push(_dot.Page, null, _clip,
            new(Place(ToPixels(a.X, a.Y)), uv, Packed(ca)), new(Place(ToPixels(b.X, b.Y)), uv, Packed(cb)),
            new(Place(ToPixels(c.X, c.Y)), uv, Packed(cc)), new(Place(ToPixels(d.X, d.Y)), uv, Packed(cd)));
    }

    // ---- inside

    /// <summary>The nearest whole pixel; a half goes right and down everywhere, so that neighbours agree.</summary>
    private static float Whole(float v) => MathF.Floor(v + 0.501f);

    private uint Packed(Color c) => c.WithAlpha(c.A * _alpha).Packed;
    private static Vector2 Middle(in AtlasPlace p) => (p.Min + p.Max) / 2;

    /// <summary>Upper left and lower right corner in pixels, whole ones where the node stands upright.</summary>
    private (Vector2, Vector2) Edges(in Rect r)
    {
        var (a, b) = (ToPixels(r.X, r.Top), ToPixels(r.Right, r.Y));
        return _upright ? (new(Whole(a.X), Whole(a.Y)), new(Whole(b.X), Whole(b.Y))) : (a, b);
    }

    /// <summary>The colour of a shape at each of its points.</summary>
    private readonly struct Paint
    {
        private readonly Color _from, _to;
        private readonly float _start, _length;
        private readonly bool _down;
        private readonly uint _flat;
        public readonly bool Flat;

        public Paint(Color from, Color? to, bool down, Vector2 a, Vector2 b, float alpha)
        {
            _from = from.WithAlpha(from.A * alpha);
            _to = to is { } t ? t.WithAlpha(t.A * alpha) : _from;
            _down = down;
            (_start, _length) = down ? (a.Y, b.Y - a.Y) : (a.X, b.X - a.X);
            Flat = to is null;
            _flat = _from.Packed;
        }

        public uint At(float x, float y) =>
            Flat ? _flat : Color.Lerp(_from, _to, Math.Clamp(((_down ? y : x) - _start) / _length, 0, 1)).Packed;
    }

    private void Solid(float x0, float y0, float x1, float y1, in Paint p)
    {
        if (x1 <= x0 || y1 <= y0) return;
        var uv = Middle(Round(0, 0));
        Add(x0, y0, x1, y1, uv, uv, p.At(x0, y0), p.At(x1, y0), p.At(x1, y1), p.At(x0, y1), _dot.Page, null);
    }

    /// <summary>Two quarters of a disc or ring at the ends of an upper or lower edge.</summary>
    private void Corners(in AtlasPlace round, Vector2 left, Vector2 right, float r, bool lower, in Paint p)
    {
        var m = Middle(round);
        var (v0, v1) = lower ? (m.Y, round.Max.Y) : (round.Min.Y, m.Y);
        var (y0, y1) = lower ? (left.Y - r, left.Y) : (left.Y, left.Y + r);
        Add(left.X, y0, left.X + r, y1, new(round.Min.X, v0), new(m.X, v1), p.At(left.X, y0), p.At(left.X + r, y0), p.At(left.X + r, y1),
            p.At(left.X, y1), round.Page, null);
        Add(right.X - r, y0, right.X, y1, new(m.X, v0), new(round.Max.X, v1), p.At(right.X - r, y0), p.At(right.X, y0), p.At(right.X, y1),
            p.At(right.X - r, y1), round.Page, null);
    }
}
