namespace DuridaRuvir;

/// <summary>Keys and pad ask the list what comes next, as most of its cells are not there.</summary>
public abstract partial class CellList
{
    /// <summary>Index of the item whose cell has the focus, or -1.</summary>
    protected int FocusIndex => With(UIInput.Focus)?.Index ?? -1;

    private Cell? With(Button? b)
    {
        if (b is null || b.IsDestroyed) return null;
        for (var n = b.Node; n is not null; n = n.Parent)
            if (n.Parent == Rows || n.Parent == Over)
            {
                foreach (var c in _cells) if (c.Node == n) return c;
                return null;
            }
        return null;
    }

    /// <summary>The button in that direction: on the same cell, or else on the next one. Null at the list's end.</summary>
    internal Button? Next(Button from, Vector2 direction)
    {
        if (With(from) is not { Index: >= 0 } cell) return null;
        Button? beside = null;
        float least = float.MaxValue;
        foreach (var b in cell.Buttons)
        {
            if (b == from || b is not { SkipFocus: false, CanClick: true }) continue;
            var way = b.Center - from.Center;
            float ahead = Vector2.Dot(way, direction), off = Math.Abs(direction.X != 0 ? way.Y : way.X);
            if (ahead > 1 && ahead >= off && ahead < least) (beside, least) = (b, ahead);
        }
        if (beside is not null) return beside;

        int i = cell.Index, to = i + (int)direction.X - (int)direction.Y * Columns;
        if (direction.X != 0 && (i % Columns + (int)direction.X < 0 || i % Columns + (int)direction.X >= Columns)) return null;
        // Above a last line that is not full there is still one to go down to.
        if (direction.Y < 0 && to >= Count && i / Columns < (Count - 1) / Columns) to = Count - 1;
        return Reach(to, Array.IndexOf(cell.Buttons, from));
    }

    /// <summary>The next cell in reading order, for the Tab key.</summary>
    internal Button? Following(Button from, int step) =>
        With(from) is { Index: >= 0 } c ? Reach(c.Index + step, Array.IndexOf(c.Buttons, from)) : null;

    /// <summary>As many lines on as fit those units, but not beyond the first or last.</summary>
    internal Button? Page(Button from, float units)
    {
        if (With(from) is not { Index: >= 0 } c) return null;
        int lines = (int)Math.Clamp(units / (CellSize.Y + Gap.Y), -Count, Count), to = c.Index + lines * Columns;
        return Reach(Math.Clamp(to, 0, Count - 1), Array.IndexOf(c.Buttons, from));
    }

    /// <summary>Where the focus comes in: the first cell in full view.</summary>
    internal Button? Entry()
    {
        for (int i = _first; i <= _last; i++)
            if (Holder(i) is { } c && Panel.Shows(c.Node)) return Pick(c, 0);
        return null;
    }

    /// <summary>Scrolls to an item and has its cell ready; null where there is none.</summary>
    protected Button? Reach(int index, int which)
    {
        if (index < 0 || index >= Count) return null;
        ScrollTo(index);
        return Pick(Holder(index) ?? Fill(Spare(), index), which);
    }

    /// <summary>The same button as on the cell before, another one, or the whole cell.</summary>
    private static Button Pick(Cell c, int which)
    {
        if (which >= 0 && which < c.Buttons.Length && c.Buttons[which] is { SkipFocus: false, CanClick: true } same) return same;
        foreach (var b in c.Buttons) if (b is { SkipFocus: false, CanClick: true }) return b;
        return c.Whole;
    }

    /// <summary>The whole cell that something stands on comes into view.</summary>
    internal bool ScrollTo(Node child)
    {
        for (var n = child; n is not null && n != Node; n = n.Parent)
            foreach (var c in _cells)
                if (c.Node == n && c.Index >= 0)
                {
                    ScrollTo(c.Index);
                    return true;
                }
        return false;
    }

    private void ScrollTo(int index)
    {
        var p = PlaceOf(index);
        // A part of the next line shows that there is one, and keeps the focus in view while a key is held.
        float next = Math.Min(CellSize.Y, Panel.View.Height / 4), low = p.Y - CellSize.Y - next, high = p.Y + next;
        // The one that waits at the edge covers nobody who has the focus.
        if (_stays >= 0 && _stays / Columns > index / Columns) low -= CellSize.Y;
        if (_stays >= 0 && _stays / Columns < index / Columns) high += CellSize.Y;
        Panel.ScrollTo(new Rect(p.X, low, CellSize.X, high - low));
    }
}
