namespace DuridaRuvir;

// Turns a ball that is hit a little: between two men, or to one of them.
public sealed partial class Fielding
{
    /// <summary>A ball as straight as this would meet the far stumps.</summary>
    private const float StumpsDeg = 1.4f;
    private static readonly Vector2 RightPole = new(300, 300), LeftPole = new(-300, 300);

    /// <summary>Into the gap between the nearest men on either side of its way.</summary>
    /// <param name="maxMinDeg">With nobody so near to its way it goes on as it is.</param>
    public void FindGap(ref Vector3 velocity, Vector3 ball, bool ignoreInfield, bool ignoreOutfield, float maxMinDeg)
    {
        ref var record = ref InPlay.Match.rData;
        if (!InPlay.Match.bIsReplaying) record.btPwGapsVal = InPlay.Batsman.GetAssistDeg();
        float assist = record.btPwGapsVal * Mathx.Deg2Rad;
        Vector2 from = new(ball.X, ball.Z), way = new(velocity.X, velocity.Z);
        if (!(assist > 0) || CheckFoul(from, way)) return;

        Vector2? left = null, right = null;
        float toLeft = Never, toRight = Never;
        foreach (var man in Positions[1..])
        {
            if (IsInFielder(man) ? ignoreInfield : ignoreOutfield) continue;
            float a = Util.AngleFull(way, man - from);
            if (a > 0 && a < toLeft) (left, toLeft) = (man, a);
            else if (a <= 0 && -a < toRight) (right, toRight) = (man, -a);
        }
        var (leftSide, rightSide) = Sides(left, right, from);
        toLeft = Util.AngleFull(way, leftSide - from);
        toRight = -Util.AngleFull(way, rightSide - from);
        if (Math.Min(toLeft, toRight) > maxMinDeg * Mathx.Deg2Rad) return;

        var gap = Util.Rotate(rightSide - from, Util.AngleFull(rightSide - from, leftSide - from) / 2);
        float turn = Math.Clamp(Util.AngleFull(way, gap), -assist / 2, assist / 2);
        float straight = MIN_STRAIGHT_BACK_DEG * Mathx.Deg2Rad, back = Util.AngleFull(way, -Vector2.UnitY);
        if (Math.Abs(back - turn) < straight) turn = back < 0 ? straight - back : back - straight;
        way = Util.Rotate(way, turn);

        if (record.missNonStrikerStumps && InPlay.Ball.goStmpsSet2.Exists())
        {
            var stumps = InPlay.Ball.GetStumps2Position();
            float off = Util.AngleFull(way, new Vector2(stumps.X, stumps.Z) - from) / Mathx.Deg2Rad, miss = StumpsDeg - Math.Abs(off);
            if (miss > 0) way = Util.Rotate(way, (off > 0 ? -miss : miss) * Mathx.Deg2Rad);
        }
        velocity = Turned(velocity, way);
    }

    /// <summary>Where nobody stands on one side, a place between the other man and the corner does.</summary>
    private (Vector2 Left, Vector2 Right) Sides(Vector2? left, Vector2? right, Vector2 from)
    {
        return (left ?? (right is { } r ? Near(LeftPole, r) : LeftPole), right ?? (left is { } l ? Near(RightPole, l) : RightPole));

        Vector2 Near(Vector2 pole, Vector2 man) =>
            from + Util.Rotate(pole - from, Util.AngleFull(man - from, pole - from) * Rng.Range(nearPoleF.X, nearPoleF.Y));
    }

    /// <summary>Towards the man who is nearest to its way.</summary>
    public void FindFielder(ref Vector3 velocity, Vector3 ball, bool playerBatting)
    {
        bool far = WillClearInfield(ball, velocity);
        Vector2 from = new(ball.X, ball.Z), way = new(velocity.X, velocity.Z);
        var chosen = Vector2.Zero;
        float nearest = findFielderMaxDegToFielder * Mathx.Deg2Rad;
        bool found = false;
        foreach (var man in Positions[1..])
        {
            if (IsInFielder(man) == far) continue;
            float a = Math.Abs(Util.AngleFull(way, man - from));
            if (a <= nearest) (chosen, nearest, found) = (man, a, true);
        }
        if (!found) return;
        float off = Util.AngleFull(chosen, way), most = (playerBatting ? findFielderMaxRotDegPL : findFielderMaxRotDegAI) * Mathx.Deg2Rad;
        float turn = Math.Min(Math.Abs(off), most) - Rng.Range(0, toFielderVarDeg) * Mathx.Deg2Rad;
        velocity = Turned(velocity, Util.Rotate(way, off < 0 ? turn : -turn));
    }

    /// <summary>As fast as before.</summary>
    private static Vector3 Turned(Vector3 velocity, Vector2 way)
    {
        var to = new Vector3(way.X, velocity.Y, way.Y);
        return to.Length() > 1e-5f ? Vector3.Normalize(to) * velocity.Length() : Vector3.Zero;
    }
}
