namespace DuridaRuvir;

// What the ball meets on its way, and the goal lines it crosses, in the order of the way: a post before the line, the line before the net.
// The keeper's touch wins over any other in the same step.
public sealed partial class Ball
{
    /// <summary>How far a sweep that starts inside the keeper begins again before its start.</summary>
    public float badColBbackOffDist = 3;
    /// <summary>Poses the keeper at his save for a sweep that straddles it.</summary>
    public bool bColCheckSampleToKeepFrame = true;

    private const int MostContactsAFrame = 16;
    /// <summary>Units a second away from the goal.</summary>
    private const float LeastClearance = 12;
    private readonly Comparison<CastHit> byDistance = static (a, b) => a.Distance.CompareTo(b.Distance);

    private readonly CastHit[] racastRes = new CastHit[8];
    private bool bCollisionDetectionPending;
    private Vector3 prevLoc;
    /// <summary>
    /// Something has turned the ball: from then on it may meet the striker too.
    /// On its way out it never does, wherever his foot follows through.
    /// </summary>
    private bool turned;
    private int colMask, colMaskOnlyStriker, colMaskOnlyKeeper, layerKeeper, layerStriker, layerNet, layerPoles;

    /// <summary>
    /// Sweeps the way of this frame. Called by the mode's controller after every update, when the keeper's pose of the frame is known.
    /// </summary>
    public void CheckCollisionBetweenCurrentAndPrevLoc()
    {
        if (!bCollisionDetectionPending) return;
        bCollisionDetectionPending = false;
        var n = Node.Position;
        if (Globals.batsman is { } batsman) MeetBatAndStumps(batsman, ref n);
        else for (int i = 0; i < MostContactsAFrame && CheckCollision(ref n); i++) { }
        CrossLines(n);
        prevLoc = Node.Position;
    }

    /// <summary>Where the ball last crossed a goal line, and whether that was between the posts and under the bar.</summary>
    public bool CrossedInsideGoal { get; private set; }
    public Vector3 CrossedAt { get; private set; }

    /// <summary>
    /// Tells of a line between the last place and this one.
    /// A net that takes the ball over finds it on the line, however long the frame was.
    /// </summary>
    private void CrossLines(Vector3 to)
    {
        if (rigidBody.Simulated) return;
        var g = Globals.inst;
        bool first = to.Z < g.goalLineZMin && g.goalLineZMin <= prevLoc.Z;
        if (!first && !(to.Z > g.goalLineZMax && g.goalLineZMax >= prevLoc.Z)) return;
        float line = first ? g.goalLineZMin : g.goalLineZMax, since = vel0.Z == 0 ? 0 : (to.Z - line) / vel0.Z;
        var now = Node.Position;
        Node.Position = CrossedAt = Vector3.Lerp(prevLoc, to, (line - prevLoc.Z) / (to.Z - prevLoc.Z));
        CrossedInsideGoal = Math.Abs(CrossedAt.X) < g.goalHalfWidth && CrossedAt.Y < g.goalHeight;
        iTime -= since;
        if (first) observer2?.OnPassedGoalLine1();
        else observer2?.OnPassedGoalLine2();
        iTime += since;
        if (!rigidBody.Simulated) Node.Position = now;
        // What is left of the frame, or it would stand still on the line for a picture; never so much that it slips through the net.
        else Node.Position += Math.Min(since, Time.FixedDeltaTime) * rigidBody.Velocity;
        MoveShadow();
    }

    /// <summary>
    /// One contact on the way to <paramref name="n"/>, which then is where the rebound leads. False when there was none.
    /// </summary>
    private bool CheckCollision(ref Vector3 n)
    {
        if (!Node.ActiveInTree || rigidBody.Simulated || Globals.cutsceneManager.IsActive()) return false;
        float length = Vector3.Distance(n, prevLoc);
        if (length <= 0.00001f) return false;
        var direction = (n - prevLoc) / length;
        CastHit hit;
        // Once out of his hands it is free of him: between arms and body it would be pushed step by step into the goal.
        if (!(Globals.keeper.IsSaveAnimActive() && !turned && KeeperSweep(n, out hit))
            && !Physics.SphereCast(prevLoc, Radius, direction, length, turned ? colMask | colMaskOnlyStriker : colMask,
                out hit)) return false;
        CrossLines(prevLoc + direction * Math.Min(hit.Distance, length));
        if (rigidBody.Simulated) return false;
        turned = true;

        int layer = hit.Node.Layer;
        var v = VelocityNow();
        var r = v - 2 * Vector3.Dot(v, hit.Normal) * hit.Normal;
        float restitution = layer == layerNet ? 0.3f : layer == layerPoles ? 1f : 0.7f;
        step *= Math.Clamp((length - hit.Distance) / length, 0, 1);
        var start = hit.Point + hit.Normal * (Radius + 0.025f);
        var rebound = restitution * r;
        if (layer == layerKeeper) rebound = OutOfGoal(rebound);
        n = start + step * rebound;
        SetMotion(n, rebound);
        SetLocation(n, false);
        n = Node.Position;

        if (layer == layerKeeper) observer2?.OnCollidedWithKeeper();
        else if (layer == layerStriker) observer2?.OnCollidedWithStriker();
        else if (layer == layerNet) observer2?.OnCollidedWithGoalNet();
        else if (layer == layerPoles)
        {
            float cos = v.LengthSquared() < 1e-10f || rebound.LengthSquared() < 1e-10f ? 0
                : Vector3.Dot(Vector3.Normalize(v), Vector3.Normalize(rebound));
            SoundList.PlaySoundVariation("BallHitPole", Math.Clamp(1 - 0.5f * cos, 0.2f, 1));
            observer2?.OnCollidedWithGoalPole();
        }
        prevLoc = start;
        return true;
    }

    /// <summary>Whatever part of him it met, a keeper who saves sends the ball back to the field.</summary>
    private static Vector3 OutOfGoal(Vector3 rebound) => rebound with { Z = Math.Max(Math.Abs(rebound.Z), LeastClearance) };

    /// <summary>His hands are at the ball, but the sweep slipped between two of his shapes: he meets it all the same.</summary>
    public void MeetKeeper()
    {
        turned = true;
        var v = VelocityNow();
        SetMotion(Node.Position, OutOfGoal(0.7f * v));
        prevLoc = Node.Position;
        observer2?.OnCollidedWithKeeper();
    }

    private bool KeeperSweep(Vector3 cur, out CastHit hit)
    {
        hit = default;
        if (step == 0) return false;
        float kf = Globals.keeper.GetKeepFrameTime();
        bool pose = bColCheckSampleToKeepFrame && iTimeTotal - step < kf && kf <= iTimeTotal;
        if (pose) Globals.keeper.SampleAnimation(kf);
        bool found = SweepPosed(cur, out hit);
        if (pose) Globals.keeper.SampleAnimation(iTimeTotal);
        return found;
    }

    private bool SweepPosed(Vector3 cur, out CastHit hit)
    {
        hit = default;
        float length = Vector3.Distance(cur, prevLoc);
        var d = (cur - prevLoc) / length;
        var hits = racastRes.AsSpan(0, Physics.SphereCastAll(prevLoc, Radius, d, length, colMaskOnlyKeeper, racastRes));
        if (hits.Length == 0) return false;
        hits.Sort(byDistance);
        if (hits[0].Distance == 0)
        {
            var (min, max) = hits[0].Collider.Bounds;
            if (Vector3.Dot(d, (min + max) / 2 - prevLoc) < 0) return false;
            hits = racastRes.AsSpan(0, Physics.SphereCastAll(prevLoc - d * badColBbackOffDist, Radius, d, length + badColBbackOffDist,
                colMaskOnlyKeeper, racastRes));
            if (hits.Length == 0 || hits[0].Distance == 0) return false;
        }
        var (point, normal, count) = (Vector3.Zero, Vector3.Zero, 0);
        foreach (ref readonly var h in hits)
        {
            if (count > 0 && h.Distance > hits[0].Distance) break;
            point += h.Point;
            normal += h.Normal;
            count++;
        }
        point /= count;
        if (normal.LengthSquared() > 1e-10f) normal = Vector3.Normalize(normal);
        hit = new CastHit(hits[0].Collider, Vector3.Distance(point + normal * Radius, prevLoc), point, normal);
        return true;
    }
}
