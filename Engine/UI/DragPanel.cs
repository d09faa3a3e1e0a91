namespace DuridaRuvir;

public sealed partial class DragPanel
{
    private Vector2 _speed, _target;
    private bool _springs, _glides, _held;
    private Vector2? _home;
    private int _movedAt, _faded = -1;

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

    private Vector2 Place
    {
        get => Moved is { } c ? new Vector2(c.LocalPosition.X, c.LocalPosition.Y) : default;
        set { if (Moved is { } c) c.LocalPosition = new Vector3(value, c.LocalPosition.Z); }
    }

    protected internal override void WhenEnabled() => _home ??= Place;

    public partial void SpringTo(Vector2 contentPosition)
    {
        _home ??= Place;
        (_target, _springs, _glides) = (Bound(contentPosition), true, false);
    }

    public partial void ScrollTo(Node child)
    {
        if (Moved is not { } content) return;
        var r = Layout.Bounds(child);
        for (var n = child.Parent; n is not null && n != Node; n = n.Parent)
        {
            if (n == content) break;
            r = new Rect(r.X * n.LocalScale.X + n.LocalPosition.X, r.Y * n.LocalScale.Y + n.LocalPosition.Y, r.Width * n.LocalScale.X, r.Height * n.LocalScale.Y);
        }
        var view = View;
        var at = _springs ? _target : Place;
        const float Air = 16;
        if (Horizontal) at.X = Into(at.X, r.X - Air, r.Right + Air, view.X, view.Right);
        if (Vertical) at.Y = Into(at.Y, r.Y - Air, r.Top + Air, view.Y, view.Top);
        if (at != Place) SpringTo(at);

        static float Into(float at, float low, float high, float viewLow, float viewHigh) =>
            at + high > viewHigh ? viewHigh - high : at + low < viewLow ? viewLow - low : at;
    }

    public partial void ResetPosition()
    {
        (_springs, _glides) = (false, false);
        if (_home is { } home) Place = home;
    }

    /// <summary>The nearest place at which the content still fills the view; shorter content stays where it began.</summary>
    private Vector2 Bound(Vector2 place)
    {
        if (Moved is not { } content) return place;
        var home = _home ?? Place;
        var all = Layout.Content(content);
        var view = View;
        // What stood at the view's edge at the beginning, stands there again at either end.
        float left = home.X + all.X - view.X, top = view.Top - (home.Y + all.Top);
        float x = home.X, y = home.Y;
        if (Horizontal) x = Math.Clamp(place.X, Math.Min(home.X, view.Right - left - all.Right), home.X);
        if (Vertical) y = Math.Clamp(place.Y, home.Y, Math.Max(home.Y, view.Y + top - all.Y));
        return new Vector2(x, y);
    }

    internal void Catch() => (_held, _springs, _glides, _speed) = (true, false, false, default);

    internal void DragBy(Vector2 canvasStep)
    {
        if (canvasStep == default) return;
        var scale = Node.LossyScale;
        var step = new Vector2(Horizontal ? canvasStep.X / scale.X : 0, Vertical ? canvasStep.Y / scale.Y : 0);
        var to = Place + step;
        var kept = Bound(to);
        // Past the end it follows at a third, so that the end is felt.
        Place += new Vector2(to.X == kept.X ? step.X : step.X / 3, to.Y == kept.Y ? step.Y : step.Y / 3);
        float dt = Math.Max(0.001f, Time.UnscaledDeltaTime);
        _speed = _movedAt == Time.FrameCount ? _speed + step / dt : Vector2.Lerp(_speed, step / dt, 0.5f);
        _movedAt = Time.FrameCount;
    }

    internal void Throw()
    {
        _held = false;
        if (Time.FrameCount - _movedAt > 3) _speed = default;
        _glides = true;
    }

    /// <summary>Wheel and keys: on by some units, downwards or to the right.</summary>
    internal void Step(float units)
    {
        var from = _springs ? _target : Place;
        SpringTo(Vertical ? from + new Vector2(0, units) : from - new Vector2(units, 0));
    }

    /// <summary>Looked at again when the content moved, and now and then as it may have grown.</summary>
    protected internal override void LateUpdate()
    {
        if (Moved is not { } content || Node.Get<Panel>() is not { } panel || panel.Softness == default) return;
        if (_faded == content.PoseVersion && Time.FrameCount % 16 != 0) return;
        _faded = content.PoseVersion;
        Vector2 p = Place, end = Bound(new Vector2(-1e6f, 1e6f)), home = _home ?? p;
        var soft = panel.Softness;
        panel.Fade = new Vector4(
            Math.Clamp(home.X - p.X, 0, soft.X), Math.Clamp(p.Y - home.Y, 0, soft.Y), Math.Clamp(p.X - end.X, 0, soft.X), Math.Clamp(end.Y - p.Y, 0, soft.Y));
    }

    protected internal override void Update()
    {
        if (_held)
        {
            if (!Input.IsDown(Key.MouseLeft)) Throw();
            return;
        }
        if (!_springs && !_glides) return;
        float dt = Time.UnscaledDeltaTime;
        if (_glides)
        {
            Place += _speed * dt;
            _speed *= MathF.Exp(-4 * dt);
            var kept = Bound(Place);
            if (kept != Place) (_glides, _springs, _target) = (false, true, kept);
            else if (_speed.LengthSquared() < 100) _glides = false;
            return;
        }
        Place = Vector2.Lerp(Place, _target, 1 - MathF.Exp(-14 * dt));
        if (Vector2.DistanceSquared(Place, _target) > 0.25f) return;
        Place = _target;
        _springs = false;
    }
}
