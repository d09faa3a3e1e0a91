namespace DuridaRuvir;

/// <summary>
/// Lays children out in a line, each after its own size; with <see cref="Columns"/> the line breaks and columns line up.
/// <see cref="Pivot"/> is the point of the whole that lies on the node. Rows that come, go or change places are laid out before the frame
/// is drawn; call <see cref="Reposition"/> to have it at once.
/// </summary>
public sealed class Table : Component, ISettles
{
    public int Columns { get; set; }
    public Vector2 Gap { get; set; } = new(8, 8);
    public bool Vertical { get; set; }
    public bool SkipInactive { get; set; } = true;
    public bool SortByName { get; set; }
    public Pivot Pivot { get; set; } = Pivot.TopLeft;
    /// <summary>Children of different sizes stand in the middle across the line, not at its start.</summary>
    public bool Centered { get; set; }
    /// <summary>Also lays out again by itself when a child grew or shrank.</summary>
    public bool Watch { get; set; }
    internal bool Dirty = true;
    /// <summary>Size of the laid out content.</summary>
    public Vector2 ContentSize { get; internal set; }

    private readonly List<Node> _cells = new(4);
    private readonly List<Rect> _rooms = new(4);
    private int _sizes, _rows = -1;

    protected internal override void WhenEnabled()
    {
        Dirty = true;
        Layout.Tables.Add(this);
    }

    protected internal override void WhenDisabled() => Layout.Tables.Remove(this);

    void ISettles.Settle()
    {
        if (Watch || Dirty || _rows != Node.ChildVersion) RepositionIfChanged();
    }

    /// <summary>Lays out now if the rows or their sizes changed since the last time.</summary>
    public void RepositionIfChanged()
    {
        if (Dirty || _rows != Node.ChildVersion || Measure() != _sizes) Reposition();
    }

    private int Measure()
    {
        Layout.Collect(Node, SkipInactive, SortByName, _cells);
        _rooms.Clear();
        var hash = new HashCode();
        foreach (var c in _cells)
        {
            var r = Layout.Bounds(c);
            _rooms.Add(r);
            hash.Add(r.Width);
            hash.Add(r.Height);
        }
        return hash.ToHashCode();
    }

    public void Reposition()
    {
        Dirty = false;
        _sizes = Measure();
        _rows = Node.ChildVersion;
        int perLine = Columns > 0 ? Columns : Math.Max(1, _cells.Count), lines = (_cells.Count + perLine - 1) / perLine;

        // Along the line and across it, whichever way the line runs.
        float along = 0, across = 0;
        for (int k = 0; k < Math.Min(perLine, _cells.Count); k++) along += Widest(k, perLine) + (k > 0 ? GapAlong : 0);
        for (int l = 0; l < lines; l++) across += Highest(l, perLine) + (l > 0 ? GapAcross : 0);
        ContentSize = Vertical ? new(across, along) : new(along, across);

        var side = Layout.Share(Pivot);
        float x0 = -ContentSize.X * side.X, y0 = ContentSize.Y * side.Y, align = Centered ? 0.5f : Vertical ? side.X : side.Y;
        float b = 0;
        for (int l = 0; l < lines; l++)
        {
            float a = 0, high = Highest(l, perLine);
            for (int k = 0; k < perLine && l * perLine + k < _cells.Count; k++)
            {
                int i = l * perLine + k;
                var r = _rooms[i];
                float shift = b + (high - (Vertical ? r.Width : r.Height)) * align;
                if (Vertical) Layout.Put(_cells[i], r, x0 + shift, y0 - a);
                else Layout.Put(_cells[i], r, x0 + a, y0 - shift);
                a += Widest(k, perLine) + GapAlong;
            }
            b += high + GapAcross;
        }
    }

    private float GapAlong => Vertical ? Gap.Y : Gap.X;
    private float GapAcross => Vertical ? Gap.X : Gap.Y;

    /// <summary>Room that the k-th cell of every line needs along the line.</summary>
    private float Widest(int k, int perLine)
    {
        float w = 0;
        for (int i = k; i < _rooms.Count; i += perLine) w = Math.Max(w, Vertical ? _rooms[i].Height : _rooms[i].Width);
        return w;
    }

    private float Highest(int line, int perLine)
    {
        float h = 0;
        for (int i = line * perLine; i < Math.Min(_rooms.Count, (line + 1) * perLine); i++)
            h = Math.Max(h, Vertical ? _rooms[i].Width : _rooms[i].Height);
        return h;
    }
}
