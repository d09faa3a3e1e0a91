namespace DuridaRuvir;

// What a bowled ball meets: the bat, the stumps, the body, the bowler. Each is told once a delivery.
public sealed partial class Ball
{
    /// <summary>Behind the stumps the ball is past them.</summary>
    public const float BALL_MISSED_Z = -2;
    /// <summary>How hard a bat hits back, and how much speed a ball keeps that meets anything else.</summary>
    private const float BatBounce = 1.45f, SoftBounce = 0.3f;
    /// <summary>A ball that leaves so fast is heard as loud as can be.</summary>
    private const float LoudBat = 60;
    /// <summary>Farther from a man nobody looks for his limbs.</summary>
    private const float ArmsLength = 4;

    public bool collidedWithBat, collidedWithBatsman, collidedWithWicket, collidedWithBowler, bPassedStumpsWithoutCollision;
    public LBWData lbwData;
    /// <summary>A step of the search, in radii of the ball; and how exactly the moment of a touch is found, in steps.</summary>
    public float simStepAdaptiveF = 0.5f, simStepAdaptiveBinScale = 0.02f;

    private readonly List<Collider> bowlerParts = [];
    /// <summary>The way has been searched up to here, on the ball's clock.</summary>
    private float searchedTo;

    public LBWData GetLBWData() => lbwData;
    public bool DidHitBatOrBody() => collidedWithBat || collidedWithBatsman;
    public bool DidHitBody() => collidedWithBatsman;

    private void ForgetContacts()
    {
        collidedWithBat = collidedWithBatsman = collidedWithWicket = collidedWithBowler = bPassedStumpsWithoutCollision = false;
        bowlerParts.Clear();
        pieces.Clear();
        if (Globals.match is not { bIsReplaying: true }) lbwData.Clear();
    }

    /// <summary>
    /// Goes along the way of this frame in steps so small that nothing is jumped over, with the bat where the stroke has it at each.
    /// </summary>
    private void MeetBatAndStumps(Batsman batsman, ref Vector3 n)
    {
        float left = iTimeTotal - searchedTo;
        searchedTo = iTimeTotal;
        if (!Node.ActiveInTree || Globals.cutsceneManager.IsActive()) return;
        while (left > 0 && Search(batsman, ref left) is { } met) Meet(met, batsman, left);
        batsman.PoseNow();
        n = Node.Position;
        if (bPassedStumpsWithoutCollision || collidedWithWicket || DidHitBatOrBody() || n.Z >= BALL_MISSED_Z) return;
        bPassedStumpsWithoutCollision = true;
        observer?.OnPassedStumpsWithoutCollision();
    }

    /// <summary>The first thing it touches, with the ball's last place there and what is left of the frame.</summary>
    private Collider? Search(Batsman batsman, ref float left)
    {
        float all = left;
        Vector3 from = prevLoc, to = Node.Position, middle = Place(all / 2);
        int steps = (int)MathF.Ceiling((Vector3.Distance(from, middle) + Vector3.Distance(middle, to)) / (simStepAdaptiveF * Radius));
        for (int i = 1; i <= steps; i++)
        {
            float lo = (float)(i - 1) / steps, hi = (float)i / steps;
            if (Met(hi) is not { } met) continue;
            for (float exact = simStepAdaptiveBinScale / steps; hi - lo > exact;)
            {
                float half = (lo + hi) / 2;
                if (Met(half) is { } earlier) (met, hi) = (earlier, half);
                else lo = half;
            }
            left = all * (1 - hi);
            prevLoc = Place(left);
            return met;
        }
        return null;

        Collider? Met(float part) => Touched(batsman, Place(all * (1 - part)), iTimeTotal - all * (1 - part));

        // So long ago it flew, maybe towards the ground that it has met since; what rolls goes straight on.
        Vector3 Place(float ago)
        {
            if (ago > iTime && pieces.Count > 1) return pieces[^2].At(iTimeTotal - ago);
            if (!sliding) return Now.At(iTimeTotal - ago);
            return iTime < all ? Vector3.Lerp(to, pieces[^1].From, ago / iTime) : Vector3.Lerp(to, from, ago / all);
        }
    }

    private Collider? Touched(Batsman batsman, Vector3 at, float time)
    {
        // Once he is bowled no stroke is played any more, though the ball may come back to his bat.
        if (!collidedWithBat && !collidedWithWicket && batsman.IsBatColliderEnabled()
            && at.Z < batsman.batMotionSampleBallZMax && at.Z > BALL_MISSED_Z)
        {
            batsman.SampleAnimationBatMotion(time, at);
            if (Touches(batsman.colBatMotion!, at)) return batsman.colBatMotion;
        }
        if (!collidedWithWicket)
        {
            if (goStmpsSet1?.Get<Collider>() is { } stumps && Touches(stumps, at)) return stumps;
            if (turned && !batsman.GetMissNonStrikerStumps() && goStmpsSet2?.Get<Collider>() is { } others && Touches(others, at))
                return others;
        }
        // What he has played is out of his way.
        if (!DidHitBatOrBody() && Math.Abs(at.Z - batsman.Node.Position.Z) < ArmsLength)
        {
            batsman.PoseAgo(iTimeTotal - time);
            foreach (var c in batsman.colliders)
                if (c != batsman.colBatMotion && Touches(c, at)) return c;
        }
        // He has just thrown it: it meets him on its way back only.
        if (!turned || collidedWithBowler || Globals.bowler is not { } bowler) return null;
        if (bowlerParts.Count == 0) bowler.Node.GetAllBelow(bowlerParts);
        foreach (var c in bowlerParts)
            if (Touches(c, at)) return c;
        return null;
    }

    private static bool Touches(Collider c, Vector3 at) =>
        c.ActiveAndEnabled && Vector3.DistanceSquared(c.ClosestPoint(at), at) <= Radius * Radius;

    /// <summary>The ball turns where it is, flies on for the rest of the frame, and everybody hears of it.</summary>
    private void Meet(Collider met, Batsman batsman, float left)
    {
        bool bat = met == batsman.colBatMotion;
        var at = prevLoc;
        iTime -= left;
        if (iTime < 0 && pieces.Count > 1)
        {
            // That was before it bounced.
            (_, _, vel0, swingAcc) = pieces[^2];
            iTime += pieces[^1].Start - pieces[^2].Start;
        }
        var v = bat ? batsman.strokePower * OffTheBat(batsman, VelocityNow(), at, iTimeTotal - left)
            : OffTheRest(VelocityNow(), at - met.ClosestPoint(at));
        SetMotion(at, v);
        iTime = left;
        NotePiece();
        SetLocation(At(left), false);
        turned = true;

        if (bat)
        {
            collidedWithBat = true;
            SoundList.PlaySoundVariation("BallHitBat", Math.Clamp(v.Length() / LoudBat, 0.3f, 1));
            batsman.OnBallHittingBat(v, batsman.strokePower);
        }
        else if (met.Node == goStmpsSet1 || met.Node == goStmpsSet2)
        {
            collidedWithWicket = true;
            if (met.Node == goStmpsSet1) observer?.OnCollidedWithStumps1();
            else observer?.OnCollidedWithStumps2();
        }
        else if (batsman.colliders.Contains(met))
        {
            collidedWithBatsman = true;
            lbwData.iTimeTotal = iTimeTotal - left;
            observer?.OnCollidedWithBatsman(lbwData);
        }
        else
        {
            collidedWithBowler = true;
            observer?.OnCollidedWithBowler();
        }
    }

    /// <summary>Off the face of the bat, wherever it met it, and with a part of the bat's own speed.</summary>
    private static Vector3 OffTheBat(Batsman batsman, Vector3 v, Vector3 at, float time)
    {
        const float Moment = 0.001f;
        var (blade, frame) = (batsman.colBatMotion!, batsman.goBatMotion);
        batsman.SampleAnimationBatMotion(time, at);
        var touch = blade.ClosestPoint(at);
        var face = Vector3.Normalize(Vector3.TransformNormal(Vector3.UnitX, blade.Node.LocalToWorld)) * Batsman.batForwardAxisMultiplier;
        (batsman.batSpcHitPt, batsman.batSpcTouchingSphCtr) = (frame.InverseTransformPoint(touch), frame.InverseTransformPoint(at));
        var inBlade = blade.Node.InverseTransformPoint(touch);
        batsman.SampleAnimationBatMotion(time + Moment, at);
        batsman.batVelAtHitPt = (blade.Node.TransformPoint(inBlade) - touch) / Moment;
        batsman.SampleAnimationBatMotion(time, at);
        float into = Vector3.Dot(v - Batsman.GetBatVelSpeedF() * batsman.batVelAtHitPt, face);
        return v - BatBounce * into * face;
    }

    private static Vector3 OffTheRest(Vector3 v, Vector3 away)
    {
        float l = away.Length();
        return SoftBounce * (l < 1e-5f ? -v : v - 2 * Math.Min(0, Vector3.Dot(v, away)) / (l * l) * away);
    }
}
