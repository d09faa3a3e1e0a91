namespace DuridaRuvir;

/// <summary>What lies under a place of the canvas.</summary>
/// <param name="Canvas">The topmost canvas with anything there.</param>
/// <param name="Button">The button there; null when nothing or something else takes the click.</param>
/// <param name="Drag">The panel that a drag from there would move.</param>
/// <param name="Blocked">Something in the same canvas keeps clicks from what lies below it.</param>
internal record struct Hit(UICamera? Canvas, Button? Button, DragPanel? Drag, bool Blocked);

internal static class HitTest
{
    private static Vector2 _place;
    private static bool _covered;

    public static Hit At(Vector2 place)
    {
        _place = place;
        var canvases = UICamera.Active;
        for (int i = canvases.Count - 1; i >= 0; i--)
        {
            var canvas = canvases[i];
            if (!canvas.Visible) continue;
            var hit = new Hit(canvas, null, null, false);
            _covered = false;
            bool found = Search(canvas.Node, canvas, ref hit);
            if (!found && !_covered) continue;
            // A canvas without touch keeps what it covers from being clicked.
            return canvas.Enabled ? hit : new Hit(canvas, null, null, true);
        }
        return default;
    }

    private static bool Search(Node node, UICamera canvas, ref Hit hit)
    {
        if (!node.ActiveSelf || node.LocalScale.X == 0 || node.LocalScale.Y == 0) return false;
        var parts = node.Components;
        Button? button = null;
        DragPanel? drag = null;
        for (int i = 0; i < parts.Count; i++)
            switch (parts[i])
            {
                case Panel p when !p.Enabled || p.Alpha < 0.02f || p.Clip is { } clip && !Contains(node, clip): return false;
                case Button b: button = b; break;
                case DragPanel { Enabled: true } d: drag = d; break;
                case UICamera c when c != canvas: return false;
            }
        for (int i = node.ChildCount - 1; i >= 0; i--)
            if (Search(node.Child(i), canvas, ref hit))
            {
                hit.Drag ??= drag;
                return true;
            }
        if (button is not null && Contains(node, button.Area))
        {
            (hit.Button, hit.Drag) = (button, drag);
            return true;
        }
        if (drag is not null && Contains(node, drag.View))
        {
            hit.Drag = drag;
            return true;
        }
        for (int i = 0; i < parts.Count; i++)
            if (parts[i] is Widget { Enabled: true } w && (w.TakesClicks || !w.ClickThrough && !_covered) && Contains(node, w.LocalRect))
            {
                _covered = true;
                if (w.TakesClicks) return hit.Blocked = true;
            }
        return false;
    }

    private static bool Contains(Node node, in Rect rect) => rect.Contains(ToLocal(node, _place));

    /// <summary>A place of the canvas in a node's own space.</summary>
    public static Vector2 ToLocal(Node node, Vector2 place)
    {
        var m = node.LocalToWorld;
        float x = place.X - m.M41, y = place.Y - m.M42, det = m.M11 * m.M22 - m.M12 * m.M21;
        return det == 0 ? new Vector2(float.NaN) : new Vector2((x * m.M22 - y * m.M21) / det, (y * m.M11 - x * m.M12) / det);
    }
}
