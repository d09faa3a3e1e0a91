namespace DuridaRuvir;

/// <summary>Lays children out in equal cells, before a frame is drawn in which they are others than before.</summary>
public sealed class Grid : Component, ISettles
{
    public float CellWidth { get; set; } = 100;
    public float CellHeight { get; set; } = 100;
    /// <summary>Cells in a row; 0 for one row without end.</summary>
    public int PerLine { get; set; }
    public bool Vertical { get; set; }
    public bool SkipInactive { get; set; } = true;
    public bool SortByName { get; set; }
    public Pivot Pivot { get; set; } = Pivot.TopLeft;
    internal bool Dirty = true;
    /// <summary>Size of all cells.</summary>
    public Vector2 ContentSize { get; private set; }

    private readonly List<Node> _cells = new(8);
    private int _rows = -1;

    protected internal override void WhenEnabled()
    {
        Dirty = true;
        Layout.Tables.Add(this);
    }

    protected internal override void WhenDisabled() => Layout.Tables.Remove(this);

    void ISettles.Settle()
    {
        if (Dirty || _rows != Node.ChildVersion) Reposition();
    }

    public void Reposition()
    {
        (Dirty, _rows) = (false, Node.ChildVersion);
        Layout.Collect(Node, SkipInactive, SortByName, _cells);
        int n = _cells.Count, perLine = PerLine > 0 ? PerLine
            : Math.Max(1, n), lines = (n + perLine - 1) / perLine, used = Math.Min(perLine, n);
        ContentSize = Vertical ? new(lines * CellWidth, used * CellHeight) : new(used * CellWidth, lines * CellHeight);
        var side = Layout.Share(Pivot);
        for (int i = 0; i < n; i++)
        {
            int along = i % perLine, across = i / perLine;
            var (column, row) = Vertical ? (across, along) : (along, across);
            // A child's node stands where its cell has the same point as the whole: the corner for a corner pivot, else the middle.
            var p = _cells[i].LocalPosition;
            _cells[i].LocalPosition = new Vector3(
                -ContentSize.X * side.X + (column + side.X) * CellWidth, ContentSize.Y * side.Y - (row + side.Y) * CellHeight, p.Z);
        }
    }
}
