namespace DuridaRuvir;

/// <summary>
/// A panel whose content the player drags, wheels or steps through; keeps it in bounds and springs to a place. What is seen is the clip
/// rectangle of the <see cref="Panel"/> on its node.
/// </summary>
public sealed class DragPanel : Component, ISettles
{
    /// <summary>The node that moves; the first child unless it is set.</summary>
    public Node? Content { get; set; }
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>Share of its speed that a thrown list loses in a second, as an exponent; and where it counts as standing.</summary>
    private const float Friction = 3, Slowest = 12;
    /// <summary>A pointer that rested so long before it let go throws nothing.</summary>
    private const double Rest = 0.06;
    /// <summary>Room left around what is scrolled into view.</summary>
    private const float Air = 16;

    private Vector2 _speed, _moved, _target;
    private float _felt;
    private bool _springs, _glides, _held;
    private Vector2? _home;
    private double _movedAt;
    private Rect? _measured;

    private Node? Moved => Content.OrNull() ?? (Node.ChildCount > 0 ? Content = Node.Child(0) : null);

    /// <summary>What is seen, in the node's own space.</summary>
    internal Rect View => Node.Get<Panel>()?.Clip ?? Node.Get<Widget>()?.LocalRect ?? default;

    internal Vector2 Center
    {
        get
        {
            var c = View.Center;
            var p = Node.TransformPoint(new Vector3(c, 0));
            return new Vector2(p.X, p.Y);
        }
    }

    /// <summary>Where the content stands, and where it is going.</summary>
    internal Vector2 Place
    {
        get => Moved is { } c ? new Vector2(c.LocalPosition.X, c.LocalPosition.Y) : default;
        private set { if (Moved is { } c) c.LocalPosition = new Vector3(value, c.LocalPosition.Z); }
    }

    internal Vector2 Aim => _springs ? _target : Place;

    /// <summary>Room of the whole content in its own space, where only a part of it stands there; null measures what is there.</summary>
    public Rect? Extent
    {
        get;
        set
        {
            _home ??= Place;
            field = value;
            KeepInBounds();
        }
    }

    protected internal override void WhenEnabled()
    {
        _home ??= Place;
        Layout.Panels.Add(this);
    }

    protected internal override void WhenDisabled()
    {
        Layout.Panels.Remove(this);
        (_held, _springs, _glides) = (false, false, false);
    }

    public void SpringTo(Vector2 contentPosition)
    {
        _home ??= Place;
        (_target, _springs, _glides) = (Bound(contentPosition), true, false);
    }

    /// <summary>So that the node lies in view.</summary>
    public void ScrollTo(Node child)
    {
        if (child.GetAbove<CellList>() is { } cells && cells.Panel == this && cells.ScrollTo(child)) return;
        if (RoomOf(child) is { } room) ScrollTo(room);
    }

    /// <summary>So that a rectangle of the content lies in view.</summary>
    internal void ScrollTo(in Rect r)
    {
        var view = View;
        var at = Aim;
        if (Horizontal) at.X = Into(at.X, r.X - Air, r.Right + Air, view.X, view.Right);
        if (Vertical) at.Y = Into(at.Y, r.Y - Air, r.Top + Air, view.Y, view.Top);
        if (at != Aim) SpringTo(at);

        static float Into(float at, float low, float high, float viewLow, float viewHigh) =>
            at + high > viewHigh ? viewHigh - high : at + low < viewLow ? viewLow - low : at;
    }

    /// <summary>Whether the middle of something on it is in view once the panel has come to rest.</summary>
    internal bool Shows(Node child)
    {
        if (RoomOf(child) is not { } room) return true;
        var (view, p) = (View, Aim + room.Center);
        return (!Horizontal || p.X >= view.X && p.X <= view.Right) && (!Vertical || p.Y >= view.Y && p.Y <= view.Top);
    }

    /// <summary>Room of something below the content, in the content's space; null for what stands beside it.</summary>
    private Rect? RoomOf(Node child)
    {
        if (Moved is not { } content) return null;
        var r = Layout.Bounds(child);
        for (var n = child.Parent; n != content; n = n.Parent)
        {
            if (n is null || n == Node) return null;
            var (p, s) = (n.LocalPosition, n.LocalScale);
            r = new Rect(r.X * s.X + p.X, r.Y * s.Y + p.Y, r.Width * s.X, r.Height * s.Y);
        }
        return r;
    }

    public void ResetPosition()
    {
        (_springs, _glides) = (false, false);
        if (_home is { } home) Place = home;
    }

    /// <summary>The nearest place at which the content still fills the view; shorter content stays where it began.</summary>
    private Vector2 Bound(Vector2 place)
    {
        if (Moved is not { } content) return place;
        var home = _home ?? Place;
        var all = Extent ?? Layout.Whole(content);
        var view = View;
        // What stood at the view's edge at the beginning, stands there again at either end.
        float left = home.X + all.X - view.X, top = view.Top - (home.Y + all.Top);
        float x = home.X, y = home.Y;
        if (Horizontal) x = Math.Clamp(place.X, Math.Min(home.X, view.Right - left - all.Right), home.X);
        if (Vertical) y = Math.Clamp(place.Y, home.Y, Math.Max(home.Y, view.Y + top - all.Y));
        return new Vector2(x, y);
    }

    /// <summary>After the content became another: nobody looks past its end.</summary>
    internal void KeepInBounds()
    {
        Place = Bound(Place);
        _target = Bound(_target);
    }

    internal void Catch() => (_held, _springs, _glides, _speed, _moved, _felt) = (true, false, false, default, default, 0);

    internal void DragBy(Vector2 canvasStep)
    {
        if (canvasStep == default) return;
        var scale = Node.LossyScale;
        var step = new Vector2(Horizontal ? canvasStep.X / scale.X : 0, Vertical ? canvasStep.Y / scale.Y : 0);
        var to = Place + step;
        var kept = Bound(to);
        // Past the end it follows at a third, so that the end is felt.
        Place += new Vector2(to.X == kept.X ? step.X : step.X / 3, to.Y == kept.Y ? step.Y : step.Y / 3);
        _moved += step;
        _movedAt = Time.UnscaledTime;
    }

    /// <summary>The pointer's speed over its last moments, the same for few long frames and many short ones.</summary>
    private void FeelSpeed()
    {
        float dt = Math.Max(0.001f, Time.UnscaledDeltaTime), share = 1 - MathF.Exp(-dt / 0.03f);
        _speed = Vector2.Lerp(_speed, _moved / dt, share);
        _felt += (1 - _felt) * share;
        _moved = default;
    }

    internal void Throw()
    {
        // The frame in which it lets go saw only a part of a movement, and counts for a flick alone.
        if (_felt == 0) FeelSpeed();
        _speed = Time.UnscaledTime - _movedAt > Rest ? default : _speed / _felt;
        (_held, _glides) = (false, true);
    }

    /// <summary>Wheel and keys: on by some units, downwards or to the right.</summary>
    internal void Step(float units) => SpringTo(Vertical ? Aim + new Vector2(0, units) : Aim - new Vector2(units, 0));

    void ISettles.Settle()
    {
        if (Moved is not { } content) return;
        if (Extent is null && Layout.Whole(content) is var all && all != _measured)
        {
            if (_measured is not null) KeepInBounds();
            _measured = all;
        }
        // The edge fades as far as there is more behind it.
        if (content.Parent?.Get<Panel>() is not { } panel) return;
        panel.Fade = null;
        if (panel.Softness == default) return;
        Vector2 p = Place, end = Bound(new Vector2(-1e6f, 1e6f)), home = _home ?? p;
        var soft = panel.Softness;
        panel.Fade = new Vector4(
            Math.Clamp(home.X - p.X, 0, soft.X), Math.Clamp(p.Y - home.Y, 0, soft.Y),
            Math.Clamp(p.X - end.X, 0, soft.X), Math.Clamp(end.Y - p.Y, 0, soft.Y));
    }

    protected internal override void Update()
    {
        if (_held)
        {
            if (Input.IsDown(Key.MouseLeft)) FeelSpeed();
            else Throw();
            return;
        }
        if (!_springs && !_glides) return;
        float dt = Time.UnscaledDeltaTime;
        if (_glides)
        {
            float left = MathF.Exp(-Friction * dt);
            Place += _speed * ((1 - left) / Friction);
            _speed *= left;
            var kept = Bound(Place);
            if (kept != Place) (_glides, _springs, _target) = (false, true, kept);
            else if (_speed.LengthSquared() < Slowest * Slowest) _glides = false;
            return;
        }
        Place = Vector2.Lerp(Place, _target, 1 - MathF.Exp(-14 * dt));
        if (Vector2.DistanceSquared(Place, _target) > 0.25f) return;
        Place = _target;
        _springs = false;
    }
}
