namespace DuridaRuvir;

public static partial class Kit
{
    /// <summary>
    /// Whatever scrolls and has items: a function lays out one cell and answers how it shows an item. There are cells only for what is in
    /// view. Each button on a cell has the item as its <see cref="Button.UserData"/>.
    /// <code>
    /// s.scores = at.List&lt;Score&gt;(968, 464, rowHeight: 53, empty: "LBEmpty", cell: static row =>
    /// {
    ///     var name = row.Heading("").At(115, 14);
    ///     var points = row.Number("", 26).At(860, 12);
    ///     return (score, i) => { name.Text = score.Name; points.SetNumber(score.Points); };
    /// }).At(272, 211);
    /// s.scores.Show(lines, stays: own);
    /// </code>
    /// </summary>
    /// <param name="h">Height of what is seen at once.</param>
    /// <param name="empty">Said in the middle when there are no items.</param>
    /// <param name="columns">Cards stand side by side, <paramref name="gap"/> apart.</param>
    /// <param name="edge">Room around the list where its cells still show:
    /// for frames, ribbons and soft ends. Rows of a card need none.</param>
    public static ItemList<T> List<T>(this Node at, float w, float h, float rowHeight, Func<Node, Action<T, int>> cell, string empty = "",
        int columns = 1, float gap = 0, float edge = 0) where T : class
    {
        var n = at.Add("List");
        var window = n.Add("Window");
        window.Window(w, h, edge);
        n.Add<Panel>(p => p.Clip = window.Need<Panel>().Clip);
        var rows = window.Add("Rows");
        var over = n.Add("Over");
        var nothing = empty.Length > 0 ? n.Heading(empty).Aligned(TextAlign.Center, w - 40).At(20, h / 2 - 14).Node : null;
        var panel = n.Add<DragPanel>(p => p.Content = rows);
        var made = n.Add<ItemList<T>>(l =>
        {
            (l.Panel, l.Rows, l.Over) = (panel, rows, over);
            (l.Columns, l.CellSize, l.Gap) = (columns, new((w - gap * (columns - 1)) / columns, rowHeight), new(gap, gap));
        });
        made.Make(cell, edge > 0 ? 0 : 12, nothing);
        return made;
    }

    /// <summary>
    /// A window onto something larger that is no list: pieces stand on the node it answers, from its upper left corner on, and scroll when
    /// they do not fit.
    /// </summary>
    /// <param name="across">Scrolls to the side instead.</param>
    public static Node Scrolling(this Node at, float w, float h, float edge = 0, string name = "Scrolling", bool across = false)
    {
        var n = at.Add(name);
        n.Window(w, h, edge);
        if (across) n.Need<Panel>().Softness = new Vector2(24, 0);
        var content = n.Add("Content");
        n.Add<DragPanel>(p => (p.Content, p.Horizontal, p.Vertical) = (content, across, !across));
        return content;
    }

    /// <summary>Shows only what lies in a rectangle and some room around it, with a soft end where there is more.</summary>
    private static void Window(this Node n, float w, float h, float edge) => n.Add<Panel>(p =>
    {
        p.Clip = new Rect(-edge, -h - edge, w + 2 * edge, h + 2 * edge);
        p.Softness = new Vector2(0, edge > 0 ? edge : 24);
    });
}
