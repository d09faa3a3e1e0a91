namespace DuridaRuvir;

/// <summary>
/// Lets text that stands in the scene, and its shadow, lie in a panel: sharp on large screens, and clipped where the panel ends.
/// </summary>
public sealed class TextMeshExt : Component
{
    /// <summary>Height of the screen for which the font sizes are given.</summary>
    private const int UsualHeight = 600;

    private List<Text3D> texts = [];
    private Panel? mPanel;

    /// <summary>Added to the order in which text and shadow are drawn.</summary>
    public int mDepth { get; set; }
    public bool bSoftClipped { get; set; }

    protected override void Wake()
    {
        texts = Node.GetAllBelow<Text3D>(true);
        foreach (var t in texts) t.FontSize = Math.Max(1, Screen.Height * t.FontSize / UsualHeight);
    }

    protected override void FirstFrame()
    {
        mPanel = Node.GetAbove<Panel>(true);
        // The text comes just after its shadow.
        if (Node.Find("text")?.Get<Text3D>() is { } text) text.Material.Order += mDepth + 1;
        if (Node.Find("shadow")?.Get<Text3D>() is { } shadow) shadow.Material.Order += mDepth;
    }

    protected override void LateUpdate()
    {
        if (!bSoftClipped || mPanel is null) return;
        mPanel.GetClipRangeNClipSoft(out var range, out var soft);
        foreach (var t in texts) t.Clip = range.Z > 0 ? Seen(t.Node, mPanel.Node, range, soft) : null;
    }

    /// <summary>The panel's clip in the text's own space. The text may scroll, so that it is looked up every frame.</summary>
    private static SoftClip Seen(Node text, Node panel, Vector4 range, Vector2 soft)
    {
        var half = new Vector3(range.Z / 2, range.W / 2, 0);
        var center = new Vector3(range.X, range.Y, 0);
        Vector3 a = text.InverseTransformPoint(panel.TransformPoint(center - half)),
            b = text.InverseTransformPoint(panel.TransformPoint(center + half)), low = Vector3.Min(a, b), size = Vector3.Abs(b - a);
        float x = soft.X * size.X / range.Z, y = soft.Y * size.Y / range.W;
        return new SoftClip(new Rect(low.X, low.Y, size.X, size.Y), new Vector4(x, y, x, y));
    }
}
