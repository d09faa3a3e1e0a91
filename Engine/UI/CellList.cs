namespace DuridaRuvir;

/// <summary>
/// Shows any number of items in cells of one size, in one column or several. There are cells only for what is in view: one that was
/// scrolled out shows another item, so a thousand rows cost what ten do. Its panel scrolls it by wheel and drag, keys and pad go from cell
/// to cell, and a cell without a button of its own that can be pressed takes the focus as a whole.
/// </summary>
public abstract partial class CellList : Component
{
    private sealed class Cell(Node node, Button whole)
    {
        public readonly Node Node = node;
        /// <summary>Takes the focus while nothing on the cell can.</summary>
        public readonly Button Whole = whole;
        public Button[] Buttons = [];
        public int Index = -1;
    }

    private Cell[] _cells = [];
    /// <summary>Shows the item that stays in sight; it lies over the others.</summary>
    private Cell _staying = null!;
    private int _first, _last = -1, _stays = -1, _focused = -1;

    /// <summary>Scrolls it. Its content is <see cref="Rows"/>, with the upper left corner of the first cell at the node's place.</summary>
    public DragPanel Panel { get; set; } = null!;
    public Node Rows { get; set; } = null!;
    /// <summary>Holds the cell that stays in sight, beside what scrolls.</summary>
    public Node Over { get; set; } = null!;
    public int Columns { get; set; } = 1;
    public Vector2 CellSize { get; set; }
    public Vector2 Gap { get; set; }

    protected abstract int Count { get; }
    /// <summary>Puts an empty cell's pieces on its node; answers nothing until it is given an item.</summary>
    protected abstract void LayOut(int cell, Node at);
    /// <summary>Lets the cell show the item; answers it.</summary>
    protected abstract object Show(int cell, int index);

    /// <summary>Makes the cells, once the panel and the sizes are set.</summary>
    protected void MakeCells()
    {
        _cells = new Cell[Needed];
        for (int i = 0; i < _cells.Length; i++) _cells[i] = Make(i, i < _cells.Length - 1 ? Rows : Over);
        _staying = _cells[^1];
    }

    /// <summary>
    /// Two more than are ever seen: the one with the focus is kept while it is out of view, and so is the one that gets it next. And the
    /// one that stays.
    /// </summary>
    private int Needed => ((int)MathF.Ceiling(Panel.View.Height / (CellSize.Y + Gap.Y)) + 1) * Columns + 3;

    /// <summary>More or less is seen at once than before.</summary>
    protected void ViewChanged()
    {
        Panel.KeepInBounds();
        int had = _cells.Length;
        if (Needed <= had) return;
        Array.Resize(ref _cells, Needed);
        for (int i = had; i < _cells.Length; i++) _cells[i] = Make(i, Rows);
    }

    private Cell Make(int number, Node at)
    {
        var node = at.Add("Cell");
        node.LocalScale = Vector3.Zero;
        LayOut(number, node);
        var buttons = node.GetAllBelow<Button>(includeInactive: true);
        var whole = node.Add<Button>(b => (b.Pivot, b.Width, b.Height) = (Pivot.TopLeft, CellSize.X, CellSize.Y));
        Whole(whole);
        return new Cell(node, whole) { Buttons = [.. buttons] };
    }

    /// <summary>Gives the button that stands for a whole cell its looks.</summary>
    protected virtual void Whole(Button button) { }

    // ---- which cell shows what

    /// <summary>After the items have changed. Focus and view stay where they are, as far as there is anything.</summary>
    /// <param name="focus">Where the item with the focus is now, or -1.</param>
    /// <param name="stays">The item that waits at the edge while it is out of sight, or -1.</param>
    protected void Refill(int focus, int stays)
    {
        var held = With(UIInput.Focus);
        // A list that is emptied and filled again within a frame keeps it too.
        if (held is null or { Index: >= 0 }) _focused = held?.Index ?? -1;
        int before = _focused, which = held is null ? -1 : Array.IndexOf(held.Buttons, UIInput.Focus);
        _stays = stays;
        int lines = (Count + Columns - 1) / Columns;
        float height = Math.Max(0, lines * (CellSize.Y + Gap.Y) - Gap.Y);
        Panel.Extent = new Rect(0, -height, Columns * (CellSize.X + Gap.X) - Gap.X, height);
        Measure();

        foreach (var c in _cells) if (c.Index >= Count || c.Index == stays || c == _staying) c.Index = -1;
        if (before >= 0 && Count > 0)
        {
            // The focus goes with its item as long as that is in view, and else stays at its place.
            int to = focus >= _first && focus <= _last ? focus : Math.Min(before, Count - 1);
            if (to != stays && held != _staying && Holder(to) != held)
            {
                if (Holder(to) is { } other) other.Index = -1;
                held!.Index = to;
            }
            foreach (var c in _cells) if (c.Index >= 0) Fill(c, c.Index);
            Arrange();
            if (Pick(Holder(to) ?? Fill(Spare(), to), which) is { } b) UIInput.SetFocus(b);
        }
        else
        {
            foreach (var c in _cells) if (c.Index >= 0) Fill(c, c.Index);
            Arrange();
        }
    }

    protected internal override void LateUpdate()
    {
        var (first, last) = (_first, _last);
        Measure();
        if (first != _first || last != _last) Arrange();
        PlaceStaying();
        foreach (var c in _cells) if (c.Index >= 0) Refresh(c);
    }

    /// <summary>The items whose cells are in view, even by a hair.</summary>
    private void Measure()
    {
        var view = Panel.View;
        float y = Rows.LocalPosition.Y, step = CellSize.Y + Gap.Y;
        int first = Math.Max(0, (int)MathF.Floor((y - view.Top) / step)), last = (int)MathF.Ceiling((y - view.Y) / step) - 1;
        (_first, _last) = (first * Columns, Math.Min(Count, (last + 1) * Columns) - 1);
    }

    private void Arrange()
    {
        var held = With(UIInput.Focus);
        foreach (var c in _cells) if (c != held && c != _staying && (c.Index < _first || c.Index > _last)) c.Index = -1;
        for (int i = _first; i <= _last; i++) if (i != _stays && Holder(i) is null) Fill(Spare(), i);
        if (_stays >= 0 && _staying.Index != _stays) Fill(_staying, _stays);
        // Hidden by its scale: a cell that is switched off would take the press on it along.
        foreach (var c in _cells) if (c.Index < 0 && c.Node.LocalScale.X != 0) c.Node.LocalScale = Vector3.Zero;
        PlaceStaying();
    }

    private Cell? Holder(int index)
    {
        foreach (var c in _cells) if (c.Index == index) return c;
        return null;
    }

    private Cell Spare()
    {
        foreach (var c in _cells) if (c.Index < 0 && c != _staying) return c;
        foreach (var c in _cells) if ((c.Index < _first || c.Index > _last) && c != _staying && c != With(UIInput.Focus)) return c;
        throw new InvalidOperationException($"{Node.Path} has too few cells");
    }

    private Cell Fill(Cell c, int index)
    {
        c.Index = index;
        var item = Show(Array.IndexOf(_cells, c), index);
        foreach (var b in c.Buttons) b.UserData = item;
        c.Whole.UserData = item;
        c.Node.LocalScale = Vector3.One;
        if (c != _staying) c.Node.LocalPosition = PlaceOf(index);
        Refresh(c);
        return c;
    }

    private Vector3 PlaceOf(int index) => new(index % Columns * (CellSize.X + Gap.X), -(index / Columns) * (CellSize.Y + Gap.Y), 0);

    /// <summary>The item that stays moves with the others, but no further than the edge.</summary>
    private void PlaceStaying()
    {
        if (_stays < 0) return;
        var view = Panel.View;
        var p = PlaceOf(_stays) + Rows.LocalPosition;
        // The rows keep their distance to the view's edges.
        float air = Math.Max(0, view.Top);
        _staying.Node.LocalPosition = p with { Y = Math.Clamp(p.Y, Math.Min(view.Y + air + CellSize.Y, view.Top - air), view.Top - air) };
    }

    private static void Refresh(Cell c)
    {
        bool any = false;
        foreach (var b in c.Buttons) any |= b is { SkipFocus: false, CanClick: true };
        c.Whole.Enabled = !any;
    }
}
