namespace DuridaRuvir;

/// <summary>Something whose size follows what is on it; brought up to date before a table measures it.</summary>
public interface IFits { void Fit(); }

/// <summary>Follows its content just before a frame is drawn.</summary>
internal interface ISettles { void Settle(); }

/// <summary>What tables, grids and drag panels share: how large a piece is, and putting it somewhere.</summary>
internal static class Layout
{
    /// <summary>Those in view. Tables come first, as panels keep their size within bounds.</summary>
    public static readonly List<ISettles> Tables = [], Panels = [];

    static Layout() => World.OnLayout += Settle;

    /// <summary>Puts everything in its place now, for one who cannot wait until it is drawn.</summary>
    public static void Settle()
    {
        Settle(Tables);
        Settle(Panels);
    }

    private static void Settle(List<ISettles> all)
    {
        for (int i = 0; i < all.Count; i++)
            try { all[i].Settle(); } catch (Exception e) { Log.Exception(e); }
    }

    /// <summary>Room that a node takes, in its parent's space: its widget's or button's, else that of all below it.</summary>
    public static Rect Bounds(Node n)
    {
        var r = Own(n);
        var (p, s) = (n.LocalPosition, n.LocalScale);
        return new Rect(p.X + r.X * s.X, p.Y + r.Y * s.Y, r.Width * s.X, r.Height * s.Y);
    }

    private static Rect Own(Node n)
    {
        var parts = n.Components;
        Widget? widget = null;
        Button? button = null;
        Table? table = null;
        Grid? grid = null;
        for (int i = 0; i < parts.Count; i++)
        {
            if (parts[i] is IFits f) f.Fit();
            switch (parts[i])
            {
                case Widget w: widget ??= w; break;
                case Button b: button = b; break;
                case Table t: table = t; break;
                case Grid g: grid = g; break;
            }
        }
        if (widget is not null) return widget.LocalRect;
        if (button is { Width: > 0 }) return Widget.RectOf(button.Pivot, button.Width, button.Height);
        if (table is not null)
        {
            table.RepositionIfChanged();
            return Widget.RectOf(table.Pivot, table.ContentSize.X, table.ContentSize.Y);
        }
        if (grid is not null) return Widget.RectOf(grid.Pivot, grid.ContentSize.X, grid.ContentSize.Y);
        return Content(n);
    }

    /// <summary>A node's own widget and all on it, in its own space: what a drag panel moves.</summary>
    public static Rect Whole(Node n)
    {
        var r = Content(n);
        if (n.Get<Widget>() is not { } w) return r;
        var own = w.LocalRect;
        float x = Math.Min(r.X, own.X), y = Math.Min(r.Y, own.Y);
        return new Rect(x, y, Math.Max(r.Right, own.Right) - x, Math.Max(r.Top, own.Top) - y);
    }

    /// <summary>The smallest rectangle around a node's active children, in its own space.</summary>
    public static Rect Content(Node n)
    {
        float x0 = float.MaxValue, y0 = float.MaxValue, x1 = float.MinValue, y1 = float.MinValue;
        for (int i = 0; i < n.ChildCount; i++)
        {
            var c = n.Child(i);
            if (!c.ActiveSelf || c.LocalScale.X == 0) continue;
            var r = Bounds(c);
            if (r is { Width: <= 0, Height: <= 0 }) continue;
            (x0, y0, x1, y1) = (Math.Min(x0, r.X), Math.Min(y0, r.Y), Math.Max(x1, r.Right), Math.Max(y1, r.Top));
        }
        return x1 < x0 ? default : new Rect(x0, y0, x1 - x0, y1 - y0);
    }

    /// <summary>Moves a node so that the upper left corner of its room comes to a place of its parent.</summary>
    public static void Put(Node n, in Rect room, float x, float y)
    {
        var p = n.LocalPosition;
        n.LocalPosition = new Vector3(p.X + x - room.X, p.Y + y - room.Top, p.Z);
    }

    /// <summary>The children to lay out, in their order.</summary>
    public static void Collect(Node n, bool skipInactive, bool byName, List<Node> into)
    {
        into.Clear();
        for (int i = 0; i < n.ChildCount; i++)
            if (!skipInactive || n.Child(i).ActiveSelf) into.Add(n.Child(i));
        if (byName) into.Sort(static (a, b) => string.CompareOrdinal(a.Name, b.Name));
    }

    /// <summary>0, 0.5 or 1 for a pivot's place from the left and from the top.</summary>
    public static Vector2 Share(Pivot p) => new(
        p is Pivot.TopLeft or Pivot.Left or Pivot.BottomLeft ? 0 : p is Pivot.TopRight or Pivot.Right or Pivot.BottomRight ? 1 : 0.5f,
        p is Pivot.TopLeft or Pivot.Top or Pivot.TopRight ? 0 : p is Pivot.BottomLeft or Pivot.Bottom or Pivot.BottomRight ? 1 : 0.5f);
}
