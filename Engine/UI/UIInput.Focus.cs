namespace DuridaRuvir;

/// <summary>The focus of keys and pad: where it starts, how arrows move it, what Enter does.</summary>
internal static partial class UIInput
{
    private const double RepeatAfter = 0.4, RepeatEvery = 0.1, RepeatInList = 0.04;
    /// <summary>A key held for so many steps runs through a long list.</summary>
    private const int RunAfter = 12;

    private static readonly (Key, Key, Vector2)[] Arrows =
        [(Key.Left, Key.PadLeft, -Vector2.UnitX), (Key.Right, Key.PadRight, Vector2.UnitX), (Key.Up, Key.PadUp, Vector2.UnitY),
            (Key.Down, Key.PadDown, -Vector2.UnitY)];

    private static readonly Key[] Confirming = [Key.Enter, Key.Space, Key.PadA];

    private static readonly List<Button> Candidates = new(64);
    private static readonly List<Button> Tried = new(8);
    private static UICamera? _focusCanvas;
    private static DragPanel? _focusPanel;
    private static Vector2 _focusPlace;
    private static int _canvases;
    private static bool _wasVisible;
    private static double _repeatAt;
    private static int _repeats;
    private static Button? _asked;

    /// <summary>A first button that came into view, on a page that opened inside a canvas, gets the focus there.</summary>
    public static void Ask(Button b) => _asked = b;

    /// <summary>Whoever gives the focus knows better than what has just come into view.</summary>
    public static void Give(Button b)
    {
        _asked = null;
        SetFocus(b);
    }

    public static Button? Focus { get; private set; }
    public static bool FocusVisible => Input.LastDevice != InputDevice.Mouse;

    public static void SetFocus(Button? b)
    {
        if (ReferenceEquals(b, Focus)) return;
        var before = Focus;
        Focus = b;
        before?.Refresh();
        if (b is null) return;
        _focusCanvas = b.Canvas;
        if (_focusCanvas is not null) _focusCanvas.LastFocus = b;
        _focusPanel = b.Node.GetAbove<DragPanel>();
        b.Refresh();
    }

    private static void StepKeys()
    {
        // A screen that opened or closed, or whose touch was switched, may take or give back the focus.
        int now = 17;
        var canvases = UICamera.Active;
        for (int i = 0; i < canvases.Count; i++) now = now * 31 + canvases[i].State;
        if (_asked is { } asked)
        {
            _asked = null;
            if (asked is { CanClick: true, FirstFocus: true }
                && (Focus is not { CanClick: true } || ReferenceEquals(asked.Canvas, _focusCanvas)) && Reachable(asked)) SetFocus(asked);
        }
        // What fades away over a screen keeps it from being reached, and goes without another word.
        if (now != _canvases || Focus is null && FocusVisible && (Time.FrameCount & 3) == 0)
        {
            _canvases = now;
            Refocus();
        }
        else if (Focus is { } lost && !IsThere(lost) && FocusVisible && TextField.Editing is null)
            SetFocus(Nearest(_focusPlace) ?? First());
        if (Focus is { } f && IsThere(f)) _focusPlace = f.Center;

        bool visible = FocusVisible, justShown = visible && !_wasVisible;
        _wasVisible = visible;
        if (TextField.Editing is { } field)
        {
            field.Keys();
            return;
        }
        if (!visible) return;

        var direction = Direction(out bool again);
        if (direction != default)
        {
            if (Focus is not { CanClick: true }) SetFocus(First());
            else if (justShown && !again) Focus.Refresh();
            else if (Focus.Node.Get<IControl>() is not { } control || !control.Nudge(direction)) MoveFocus(direction, again);
        }
        else if (Input.Pressed(Key.Tab)) NextFocus(Input.IsDown(Key.LeftShift) ? -1 : 1);
        else if (Input.Pressed(Key.PageDown) || Input.Pressed(Key.PadRB)) Turn(400);
        else if (Input.Pressed(Key.PageUp) || Input.Pressed(Key.PadLB)) Turn(-400);
        else if (Input.Pressed(Key.End)) Turn(1e6f);
        else if (Input.Pressed(Key.Home)) Turn(-1e6f);

        foreach (var key in Confirming)
        {
            if (!Input.Pressed(key)) continue;
            if (Focus is not { CanClick: true }) SetFocus(First());
            if (Focus is not { } b || !Reachable(b)) return;
            Input.Consume(key);
            if (IsEcho(b, default)) return;
            // What was scrolled away comes back first: nobody presses what they do not see.
            if (b.Node.GetAbove<DragPanel>() is { } panel && !panel.Shows(b.Node))
            {
                panel.ScrollTo(b.Node);
                return;
            }
            Glow(b, 6);
            Act(b, default);
            return;
        }
    }

    private static Vector2 Direction(out bool again)
    {
        again = false;
        bool held = false;
        foreach (var (key, pad, d) in Arrows)
        {
            if (Input.Pressed(key) || Input.Pressed(pad))
            {
                (_repeatAt, _repeats) = (Time.UnscaledTime + RepeatAfter, 0);
                return d;
            }
            if (!Input.IsDown(key) && !Input.IsDown(pad)) continue;
            held = true;
            if (Time.UnscaledTime < _repeatAt) continue;
            bool runs = ++_repeats > RunAfter && Focus?.Node.GetAbove<CellList>() is not null;
            _repeatAt = Time.UnscaledTime + (runs ? RepeatInList : RepeatEvery);
            again = true;
            return d;
        }
        if (!held) _repeatAt = double.MaxValue;
        return default;
    }

    // ---- where the focus starts

    private static void Refocus()
    {
        var canvases = UICamera.Active;
        bool valid = Focus is { CanClick: true } f && Reachable(f);
        // From the top: a screen that has a first button, or had the focus before something covered it.
        for (int i = canvases.Count - 1; i >= 0; i--)
        {
            var c = canvases[i];
            if (valid && ReferenceEquals(c, _focusCanvas)) return;
            if (!c.TakesTouch) continue;
            var b = c.LastFocus is { CanClick: true } last && Reachable(last) ? last : FirstOf(c);
            if (b is null) continue;
            SetFocus(b);
            return;
        }
        if (!valid) SetFocus(First());
    }

    /// <summary>The button that a canvas marks as the first one.</summary>
    private static Button? FirstOf(UICamera canvas)
    {
        Candidates.Clear();
        Gather(canvas.Node, canvas);
        foreach (var b in Candidates)
            if (b.FirstFocus && b.CanClick && Reachable(b)) return b;
        return null;
    }

    private static Button? First()
    {
        var canvases = UICamera.Active;
        for (int i = canvases.Count - 1; i >= 0; i--)
            if (canvases[i].TakesTouch && FirstOf(canvases[i]) is { } b) return b;
        GatherAll();
        Button? last = null;
        foreach (var b in Candidates)
        {
            if (!Reachable(b)) continue;
            if (b is { LastToFocus: false, ByChoiceOnly: false }) return b;
            if (last is null || last.ByChoiceOnly && !b.ByChoiceOnly) last = b;
        }
        return last;
    }

    private static bool IsThere(Button b) => b.CanClick && b.Node.LossyScale.X != 0;

    /// <summary>The nearest one that is left: in the same list as long as there is any, and rather in view.</summary>
    private static Button? Nearest(Vector2 place)
    {
        Layout.Settle(); // others may have come to the place of the one that went
        GatherAll();
        Button? best = null;
        float least = float.MaxValue;
        foreach (var b in Candidates)
        {
            var panel = b.Node.GetAbove<DragPanel>();
            float d = Vector2.Distance(b.Center, place);
            if (!ReferenceEquals(panel, _focusPanel)) d += 20000;
            if (panel is not null && !panel.Shows(b.Node)) d += 10000;
            if (b.ByChoiceOnly) d += 40000;
            if (d < least && Reachable(b)) (best, least) = (b, d);
        }
        return best;
    }

    // ---- moving it

    /// <summary>The player leads it there.</summary>
    private static void Reach(Button b)
    {
        SetFocus(b);
        b.ReachedAt = Time.RealTime;
    }

    private static void MoveFocus(Vector2 direction, bool again)
    {
        var list = Focus!.Node.GetAbove<CellList>();
        if (list is not null)
        {
            if (list.Next(Focus, direction) is { } next)
            {
                Reach(next);
                return;
            }
            // A key held down stops at the end of a list; only another press leaves it.
            if (again) return;
        }
        if ((direction.Y > 0 ? Focus.Above : direction.Y < 0 ? Focus.Below : null) is { CanClick: true } given && Reachable(given))
        {
            Reach(given);
            return;
        }
        GatherAll();
        if (list is not null) Leave(list);
        Tried.Clear();
        var from = Focus.Bounds;
        while (Best(from, direction) is { } b)
        {
            var panel = b.Node.GetAbove<DragPanel>();
            // Whoever comes to a list from outside arrives at what is in view.
            if (Reachable(b) && (panel is null || ReferenceEquals(panel, _focusPanel) || panel.Shows(b.Node)))
            {
                Reach(b);
                panel?.ScrollTo(b.Node);
                return;
            }
            Tried.Add(b);
        }
        // Nothing to go to: a page of text scrolls instead.
        if (direction.Y != 0) Page()?.Step(-direction.Y * 60);
    }

    /// <summary>Leaves a list's buttons out: it has said that there is none further on.</summary>
    private static void Leave(CellList list)
    {
        int kept = 0;
        for (int i = 0; i < Candidates.Count; i++)
            if (ReferenceEquals(Candidates[i], Focus) || !ReferenceEquals(Candidates[i].Node.GetAbove<CellList>(), list))
                Candidates[kept++] = Candidates[i];
        Candidates.RemoveRange(kept, Candidates.Count - kept);
    }

    /// <summary>Pages on or back, or to either end. In a list the focus comes along.</summary>
    private static void Turn(float units)
    {
        if (Focus?.Node.GetAbove<CellList>() is { } list && list.Page(Focus, units) is { } b) Reach(b);
        else Page()?.Step(units);
    }

    /// <summary>
    /// The nearest button in a direction; what lies beside the way counts double. At the end of a row or column it starts again
    /// at the other side of the same one.
    /// </summary>
    private static Button? Best(in Rect from, Vector2 direction)
    {
        Button? best = null, far = null;
        float least = float.MaxValue, most = 0;
        bool sideways = direction.X != 0;
        foreach (var b in Candidates)
        {
            if (ReferenceEquals(b, Focus) || Tried.Contains(b)) continue;
            var r = b.Bounds;
            var way = r.Center - from.Center;
            float ahead = Vector2.Dot(way, direction);
            // Gap between the two across the way; none while they overlap.
            float beside = sideways
                ? Math.Max(0, Math.Max(r.Y - from.Top, from.Y - r.Top))
                : Math.Max(0, Math.Max(r.X - from.Right, from.X - r.Right));
            float gap = sideways
                ? (direction.X > 0 ? r.X - from.Right : from.X - r.Right)
                : (direction.Y > 0 ? r.Y - from.Top : from.Y - r.Top);
            if (ahead > 1 && gap > -Math.Min(sideways ? r.Width : r.Height, sideways ? from.Width : from.Height) * 0.5f)
            {
                float off = sideways ? Math.Abs(way.Y) : Math.Abs(way.X);
                float cost = Math.Max(0, gap) + beside * 2 + off * 0.15f;
                if (beside > 0 && beside > Math.Max(0, gap) * 3 + 40) continue;
                if (cost < least) (best, least) = (b, cost);
            }
            else if (ahead < -1 && beside <= 0 && -ahead - (sideways ? Math.Abs(way.Y) : Math.Abs(way.X)) * 0.5f is var reach
                && reach > most) (far, most) = (b, reach);
        }
        return best ?? far;
    }

    private static void NextFocus(int step)
    {
        var list = Focus?.Node.GetAbove<CellList>();
        if (list?.Following(Focus!, step) is { } next)
        {
            Reach(next);
            return;
        }
        GatherAll();
        if (list is not null) Leave(list);
        int i = Focus is null ? -1 : Candidates.IndexOf(Focus);
        for (int n = 0; n < Candidates.Count; n++)
        {
            i = (i + step + Candidates.Count) % Candidates.Count;
            var b = Candidates[i];
            if (!Reachable(b)) continue;
            // The cells of a list stand in no order: the first in view is where one comes in.
            if (b.Node.GetAbove<CellList>() is { } other && !ReferenceEquals(other, list)) b = other.Entry() ?? b;
            Reach(b);
            b.Node.GetAbove<DragPanel>()?.ScrollTo(b.Node);
            return;
        }
    }

    // ---- who can have it

    private static void GatherAll()
    {
        Candidates.Clear();
        var canvases = UICamera.Active;
        for (int i = canvases.Count - 1; i >= 0; i--)
            if (canvases[i].TakesTouch) Gather(canvases[i].Node, canvases[i]);
    }

    private static void Gather(Node node, UICamera canvas)
    {
        if (!node.ActiveSelf || node.LocalScale.X == 0) return;
        for (int i = 0; i < node.Components.Count; i++)
            switch (node.Components[i])
            {
                case Panel { Enabled: false }: return;
                case UICamera c when c != canvas: return;
                case Button { SkipFocus: false, CanClick: true } b: Candidates.Add(b); break;
            }
        for (int i = 0; i < node.ChildCount; i++) Gather(node.Child(i), canvas);
    }

    /// <summary>
    /// Nothing of another canvas, nor the ground of a pop-up, lies over it. What is scrolled out of view counts as reachable.
    /// </summary>
    private static bool Reachable(Button b)
    {
        if (b.Canvas is not { TakesTouch: true } canvas) return false;
        var hit = HitTest.At(b.Center);
        if (ReferenceEquals(hit.Button, b)) return true;
        if (b.Node.GetAbove<DragPanel>() is { } panel)
            return HitTest.At(panel.Center) is var over && ReferenceEquals(over.Canvas, canvas) && !over.Blocked;
        return ReferenceEquals(hit.Canvas, canvas) && !hit.Blocked;
    }

    private static DragPanel? Page()
    {
        if (Focus?.Node.GetAbove<DragPanel>() is { } own) return own;
        var canvases = UICamera.Active;
        for (int i = canvases.Count - 1; i >= 0; i--)
            if (canvases[i].TakesTouch && canvases[i].Node.GetBelow<DragPanel>() is { } panel) return panel;
        return null;
    }
}
