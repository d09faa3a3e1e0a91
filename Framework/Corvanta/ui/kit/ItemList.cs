namespace DuridaRuvir;

/// <summary>A list made by <see cref="Kit.List"/>: give it the items after each change, and it shows them.</summary>
public sealed class ItemList<T> : CellList where T : class
{
    private readonly List<Action<T, int>> shows = [];
    private List<T> items = [], next = [];
    private Func<Node, Action<T, int>> layOut = null!;
    private float inset;
    private Node? empty;

    /// <summary>What it shows now.</summary>
    public IReadOnlyList<T> Items => items;
    protected override int Count => items.Count;

    internal void Make(Func<Node, Action<T, int>> cell, float frameInset, Node? ifEmpty)
    {
        (layOut, inset, empty) = (cell, frameInset, ifEmpty);
        MakeCells();
        empty?.SetActive(false);
    }

    /// <summary>
    /// Shows these items, which may be the same ones changed.
    /// Focus, view and a drag go on; a press whose item is another now does nothing.
    /// </summary>
    /// <param name="stays">Waits at the edge while it is out of sight: the player's own row.</param>
    public void Show(IEnumerable<T> items, T? stays = null)
    {
        next.Clear();
        next.AddRange(items);
        int focused = FocusIndex;
        int focus = focused >= 0 && focused < this.items.Count ? next.IndexOf(this.items[focused]) : -1;
        (this.items, next) = (next, this.items);
        Refill(focus, stays is null ? -1 : this.items.IndexOf(stays));
        empty?.SetActive(this.items.Count == 0);
    }

    /// <summary>A higher window shows more of it: for a list that ends at the foot of a page which hangs from the upper edge.</summary>
    public bool Grows { get; set; }

    /// <summary>A piece beside the list's node that stands at its end while it is active. Then so much less of it is seen.</summary>
    public Widget? Foot { get; set; }
    private const float GapToFoot = 12;
    private bool footStands;

    private float height = -1;
    private int window = -1;

    protected override void LateUpdate()
    {
        bool foot = Foot is { Node.ActiveSelf: true };
        if (foot != footStands || Grows && window != Screen.Version)
        {
            (footStands, window) = (foot, Screen.Version);
            if (height < 0) height = Node.Need<Panel>().Clip!.Value.Height;
            SetHeight(height);
        }
        base.LateUpdate();
    }

    /// <summary>Less of it is seen than it was laid out for: something else stands at its foot.</summary>
    public void SetHeight(float h)
    {
        height = h;
        See(Grows ? h + 2 * HighWindow.Room : h);
    }

    private void See(float h)
    {
        if (footStands)
        {
            var (foot, at, edge) = (Foot!, Node.LocalPosition, Node.Need<Panel>().Clip!.Value.Top);
            foot.At(at.X, h - 2 * edge - foot.Height - at.Y);
            h -= foot.Height + GapToFoot + edge;
        }
        foreach (var seen in (ReadOnlySpan<Panel>)[Node.Need<Panel>(), Rows.Parent!.Need<Panel>()])
            if (seen.Clip is { } clip) seen.Clip = new Rect(clip.X, clip.Top - h, clip.Width, h);
        ViewChanged();
    }

    /// <summary>Back to the beginning, for a list of other things.</summary>
    public void ToTop() => Panel.ResetPosition();

    /// <summary>Scrolls to an item and gives it the focus.</summary>
    public void GoTo(T item) => Reach(items.IndexOf(item), 0)?.TakeFocus();

    protected override void LayOut(int cell, Node at) => shows.Add(layOut(at));

    protected override object Show(int cell, int index)
    {
        shows[cell](items[index], index);
        return items[index];
    }

    protected override void Whole(Button button) => button.Framed(inset);
}
