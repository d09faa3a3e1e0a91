/*
 * Lays out the active tabs in LateUpdate from the widths that Need measures, and does so again
 * only when their sum or the number of shown tabs changes.
 */
namespace DuridaRuvir;

/// <summary>Tabs that share the width of a line: each has room for its words and the same part of what is left.</summary>
public sealed class TabRow : Component
{
    public float Width { get; set; }
    public float Gap { get; set; } = 8;
    public List<TabFace> Tabs { get; } = [];
    private float seen = -1;

    protected override void LateUpdate()
    {
        float words = 0;
        int shown = 0;
        foreach (var t in Tabs)
        {
            if (!t.Node.ActiveSelf) continue;
            words += Need(t);
            shown++;
        }
        if (words + shown * 10000 == seen || shown == 0) return;
        seen = words + shown * 10000;
        // With Width 600, Gap 8 and needs of 100 and 200, more is (600 - 300 - 8) / 2 = 146,
        // giving 246 and 346. It turns negative when the words need more than there is.
        float more = (Width - words - Gap * (shown - 1)) / shown, x = 0;
        foreach (var t in Tabs)
        {
            if (!t.Node.ActiveSelf) continue;
            float w = Need(t) + more;
            t.Button.Width = w;
            t.Node.Need<ButtonFace>().Box.Width = w;
            var content = t.Button.Content();
            content.LocalPosition = content.LocalPosition with { X = w / 2 };
            t.Node.At(x, 0);
            x += w + Gap;
        }
    }

    private static float Need(TabFace tab)
    {
        var row = tab.Button.Content().Need<Table>();
        row.RepositionIfChanged();
        return row.ContentSize.X + 20;
    }
}
