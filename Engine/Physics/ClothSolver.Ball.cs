namespace DuridaRuvir;

public sealed partial class ClothSolver
{
    /// <summary>How deep behind a cord a ball may be and still be brought back to its side.</summary>
    private const float Behind = 0.45f;
    /// <summary>A stopped ball is let go no faster than this.</summary>
    private const float LetGo = 1;
    /// <summary>Cords grip: what is stopped against the net takes so much of the speed along it.</summary>
    private const float Grip = 1;

    private Vector3 _push;
    /// <summary>Points that lie on the ball: the links have to pull the ball with them.</summary>
    private readonly List<int> _loaded = new(64);

    /// <summary>The ball that is near enough to touch in this step. One at most is in a net.</summary>
    private ClothCollider? FindBall(float dt)
    {
        var balls = ClothCollider.ActiveList;
        for (int i = 0; i < balls.Count; i++)
            if (balls[i].Sphere.Exists() && FindClose(balls[i], dt)) return balls[i];
        return null;
    }

    private bool FindClose(ClothCollider ball, float dt)
    {
        _close.Clear();
        var p = new Vector4(ball.Node.Position, 0);
        float reach = ball.Sphere!.Radius + (ball.Moves ? ball.Body!.Velocity.Length() * dt : 0) + 1.5f;
        float reach2 = reach * reach;
        for (int t = 0; t < _triangles.Length; t += 3)
            if ((Positions[_triangles[t]] - p).LengthSquared() < reach2) _close.Add(t);
        if (_close.Count == 0) return false;
        if (ball.Side == 0) ball.Side = SideOf(ball.Node.Position);
        return true;
    }

    /// <summary>1 when the nearest triangle shows its inside to the point.</summary>
    private int SideOf(Vector3 p)
    {
        float nearest = float.MaxValue;
        int side = 1;
        foreach (int t in _close)
        {
            Vector3 a = At(_triangles[t]), b = At(_triangles[t + 1]), c = At(_triangles[t + 2]);
            var d = p - Sweep.ClosestOnTriangle(a, b, c, p);
            float l = d.LengthSquared();
            if (l >= nearest) continue;
            nearest = l;
            side = Vector3.Dot(d, Vector3.Cross(b - a, c - a)) > 0 ? -1 : 1;
        }
        return side;
    }

    private void MoveBall(ClothCollider ball, float h)
    {
        _push = default;
        if (ball.Moves)
        {
            ball.Body!.Step(h);
            ball.Body.MovedByNet = true;
        }
        _loaded.Clear();
        Meet(ball, ball.Moves ? 1 / ball.Body!.Mass : 0);
        if (!ball.Moves) return;
        foreach (int i in _loaded) _weight[i] = MathF.Min(_ownWeight[i], _loaded.Count / ball.Body!.Mass);
    }

    /// <summary>What the pulled net still has against the ball stops the ball.</summary>
    private void HoldBall(ClothCollider ball, float h)
    {
        if (!ball.Moves) return;
        foreach (int i in _loaded) _weight[i] = _ownWeight[i];
        Meet(ball, float.PositiveInfinity);
        float l = _push.Length();
        if (l < 1e-6f) return;
        // A net that leans over the ball may not press it into the ground.
        ball.Node.Position = ball.Body!.Free(ball.Node.Position);
        var back = _push / l;
        var v = ball.Body.Velocity;
        float along = Vector3.Dot(v, back);
        float after = along + l / h;
        if (after > LetGo) after = Math.Max(along, LetGo);
        var slide = v - back * along;
        float speed = slide.Length();
        if (speed > 0) slide *= Math.Max(0, 1 - Grip * (after - along) / speed);
        ball.Body.Velocity = slide + back * after;
    }

    /// <summary>
    /// Parts ball and net. The heavier gives way less; an infinite <paramref name="ballWeight"/> leaves the net where it is.
    /// </summary>
    private void Meet(ClothCollider ball, float ballWeight)
    {
        float radius = ball.Sphere!.Radius + Thick;
        var p = ball.Node.Position;
        var start = p;
        for (int i = 0; i < _close.Count; i++)
        {
            int t = _close[i];
            int ia = _triangles[t], ib = _triangles[t + 1], ic = _triangles[t + 2];
            Vector3 a = At(ia), b = At(ib), c = At(ic);
            var q = Sweep.ClosestOnTriangle(a, b, c, p);
            var d = p - q;
            float gap = d.Length();
            if (gap > radius) continue;
            var cross = Vector3.Cross(b - a, c - a);
            float area2 = cross.LengthSquared();
            if (area2 < 1e-10f) continue;
            var inward = cross * (-ball.Side / MathF.Sqrt(area2));
            float front = Vector3.Dot(d, inward);
            Vector3 away;
            float deep;
            if (front >= 0 || gap < 1e-5f)
            {
                if (gap >= radius) continue;
                away = gap > 1e-5f ? d / gap : inward;
                deep = radius - gap;
            }
            else
            {
                // On the wrong side. Only what lies straight behind the triangle counts; past its rim a neighbour is nearer.
                if (gap > Behind || -front < gap * 0.999f) continue;
                away = inward;
                deep = radius + gap;
            }
            if (float.IsPositiveInfinity(ballWeight))
            {
                p += away * deep;
                continue;
            }
            var u = Shares(a, b, c, q, cross, area2);
            float wa = _weight[ia], wb = _weight[ib], wc = _weight[ic];
            float net = u.X * u.X * wa + u.Y * u.Y * wb + u.Z * u.Z * wc;
            float all = net + ballWeight;
            if (all <= 0) continue;
            var move = away * (deep / all);
            p += move * ballWeight;
            var m = new Vector4(move, 0);
            Positions[ia] -= m * (wa * u.X);
            Positions[ib] -= m * (wb * u.Y);
            Positions[ic] -= m * (wc * u.Z);
            Load(ia, u.X);
            Load(ib, u.Y);
            Load(ic, u.Z);
        }
        if (p == start) return;
        _push += p - start;
        ball.Node.Position = p;
    }

    private void Load(int particle, float share)
    {
        if (share > 0.1f && _weight[particle] > 0 && !_loaded.Contains(particle)) _loaded.Add(particle);
    }

    private static Vector3 Shares(Vector3 a, Vector3 b, Vector3 c, Vector3 q, Vector3 cross, float area2)
    {
        float v = Vector3.Dot(Vector3.Cross(q - a, c - a), cross) / area2, w = Vector3.Dot(Vector3.Cross(b - a, q - a), cross) / area2;
        return new Vector3(1 - v - w, v, w);
    }

    private void Report(ClothCollider ball)
    {
        var p = ball.Node.Position;
        float radius = ball.Sphere!.Radius + Thick;
        foreach (int t in _close)
        {
            float gap = (p - Sweep.ClosestOnTriangle(At(_triangles[t]), At(_triangles[t + 1]), At(_triangles[t + 2]), p))
                .Length() - radius;
            if (gap < Near && _contacts.Count < _contacts.Capacity) _contacts.Add(new ClothContact(gap, ball.Handle));
        }
    }

    private Vector3 At(int i) => new(Positions[i].X, Positions[i].Y, Positions[i].Z);
}
