/*
 * Walks the node tree of each visible canvas before the world is drawn and lets its widgets add
 * their quads to the shared painter. Alpha, clip, softness and guise matrix are fields holding the
 * state of the current node: panels and guises change them, widgets and children draw under them,
 * and they are put back on the way out. Widgets marked OnTop wait with a copy of that state until
 * their canvas's tree is done.
 */
namespace DuridaRuvir;

public sealed partial class UIPainter
{
    internal static void Attach() => World.OnBeforeDraw += Shared.Collect;

    private float _alpha = 1;
    /// <summary>
    /// In pixels with y down, so Top is the lower edge on the screen; null cuts nothing.
    /// </summary>
    private Rect? _clip;
    /// <summary>Faded pixels inside the clip rectangle: left, top, right, bottom.</summary>
    private Vector4 _soft;
    /// <summary>What the guises above do to everything that is drawn now.</summary>
    private Matrix4x4? _way;
    private readonly List<(Widget Widget, float Alpha, Rect? Clip, Vector4 Soft, Matrix4x4? Way)> _onTop = [];

    /// <summary>Takes the quads of all visible canvases, from the lowest to the highest.</summary>
    private void Collect()
    {
        // Comes before the atlas test, so that without an atlas no quads of the last frame remain.
        Clear();
        if (TextTools.Atlas is null) return;
        TextTools.FollowWindow();
        var canvases = UICamera.Active;
        for (int i = 0; i < canvases.Count; i++)
        {
            if (!canvases[i].Visible) continue;
            Collect(canvases[i].Node, canvases[i]);
            foreach (var (widget, alpha, clip, soft, way) in _onTop)
            {
                (_alpha, _clip, _soft, _way) = (alpha, clip, soft, way);
                // SetSpace reads _way, so the saved state must be back in the fields first.
                SetSpace(widget.Node);
                widget.Draw(this);
            }
            _onTop.Clear();
            (_alpha, _clip, _soft, _way) = (1, null, default, null);
        }
    }

    private void Collect(Node node, UICamera canvas)
    {
        Panel? panel = null;
        Guise? guise = null;
        var parts = node.Components;
        bool widgets = false;
        for (int i = 0; i < parts.Count; i++)
            switch (parts[i])
            {
                case Panel p: panel = p; break;
                case Guise g: guise = g; break;
                case Widget: widgets = true; break;
                // Another canvas ends this branch. Returning is only harmless before the fields
                // below are changed; later paths must reach the restoring line.
                case UICamera c when c != canvas: return;
            }
        if (panel is { Enabled: false } || node.LocalScale.X == 0 || node.LocalScale.Y == 0) return;

        var (alpha, clip, soft, way) = (_alpha, _clip, _soft, _way);
        if (guise is not null)
        {
            _alpha *= guise.Alpha;
            // The inner guise acts first, then those above it.
            if (!guise.IsPlain) _way = way is { } outer ? guise.Way * outer : guise.Way;
        }
        if (panel is not null)
        {
            _alpha *= panel.Alpha;
            if (panel.Clip is { } r)
            {
                SetSpace(node);
                var (a, b) = (ToPixels(r.X, r.Top), ToPixels(r.Right, r.Y));
                var inner = new Rect(Whole(a.X), Whole(a.Y), Whole(b.X) - Whole(a.X), Whole(b.Y) - Whole(a.Y));
                _clip = clip is { } around ? Overlap(around, inner) : inner;
                // Nested clips narrow to their overlap, but the softness of the inner panel
                // replaces the outer one.
                _soft = (panel.Fade ?? new Vector4(panel.Softness, panel.Softness.X, panel.Softness.Y)) * _scale;
            }
        }
        // Without a clip this passes; an empty overlap skips the whole branch.
        if (_alpha > 0.002f && _clip is not { Width: <= 0 } and not { Height: <= 0 })
        {
            if (widgets)
            {
                SetSpace(node);
                for (int i = 0; i < parts.Count; i++)
                    if (parts[i] is not Widget { Enabled: true } w) continue;
                    else if (w.OnTop) _onTop.Add((w, _alpha, _clip, _soft, _way));
                    else w.Draw(this);
            }
            for (int i = 0; i < node.ChildCount; i++)
                if (node.Child(i) is { ActiveSelf: true } child) Collect(child, canvas);
        }
        (_alpha, _clip, _soft, _way) = (alpha, clip, soft, way);
    }

    private static Rect Overlap(in Rect a, in Rect b)
    {
        float x = Math.Max(a.X, b.X), y = Math.Max(a.Y, b.Y);
        // Spans 0 to 100 and 150 to 200 would give -50, which becomes width 0.
        return new Rect(x, y, Math.Max(0, Math.Min(a.Right, b.Right) - x), Math.Max(0, Math.Min(a.Top, b.Top) - y));
    }
}
