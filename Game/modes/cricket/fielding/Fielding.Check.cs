/*
 * Works out, when a ball takes a new flight, who fields it, when, and how many runs it brings.
 * Check clears the last result, reads the ball and looks for the fence and for the first man to
 * reach it; Taken or OverTheFence then fills the result fields, which GetStatus copies out. Over
 * the ground the ball is taken as a straight line at constant speed, while heights are asked of
 * the ball itself. The fields timeFielded and timeAtGround are on the game's clock, but
 * timeCrossFence counts seconds from Check.
 */
namespace DuridaRuvir;

// Who gets to a ball that was hit, when, and what comes of it.
public sealed partial class Fielding
{
    /// <summary>
    /// Times are in seconds, THROW_SPEED in units a second; the two vertical reaches are compared
    /// with the ball's Y.
    /// </summary>
    public const float MIN_REACTION_TIME = 0.3f, ADDITIONAL_BOWLER_REACTION_TIME = 0.4f, DIVE_RECOVERY_TIME = 1,
        PREPARE_TO_THROW_TIME = 0.7f, SINGLE_RUN_TIME = 3.8f,
        THROW_SPEED = 140, PLAYER_VREACH = 3, PLAYER_VREACH_JUMP = 5.1f, MIN_STRAIGHT_BACK_DEG = 10;
    private const float DiveReaction = 0.1f, PitchedReaction = 0.5f, LongThrow = 150, ShortThrowTime = 0.35f, StraightDeg = 18;

    /// <summary>
    /// Places on the ground hold world X and Z. The foul lines are directions from homePlate_O, not
    /// points.
    /// </summary>
    public Vector2 base1Loc, wallCircle_O, infieldCircle_O, homePlate_O, foulLineLeft_D, foulLineRight_D, nearPoleF = new(0.6f, 0.95f);
    /// <summary>A bounce below 0: there is no wall.</summary>
    public float wallCircle_R = 1, wallHieght = 1, wallBounceK = 0.1f, infieldCircle_R = 1, toFielderVarDeg = 3;

    public int iFieldedBy = -1;
    public float timeFielded = Never, timeCrossFence = Never, timeAtGround = Never;
    public eRunsScoredType runsScored;
    /// <summary>
    /// Check clears these except bBallGrounded, which it can only set, and bFoul, which CheckFoul
    /// writes.
    /// </summary>
    public bool bBallGrounded, bCaught, bJump, bDive, bHitWall, bFoul;
    public eDiveType diveType;
    public eFieldedSide fieldedSide;
    public float distCoveredByFielder, sqDistCoveredByBall;

    /// <summary>Without any field there are still bowler and keeper.</summary>
    private static readonly Vector2[] Alone = new Layout().positions[..FirstFielder];
    private ReadOnlySpan<Vector2> Positions => iLayout >= 0 ? layouts[iLayout].positions : Alone;

    private static float Now => (float)Time.GameTime;
    /// <summary>Units a second.</summary>
    private float RunSpeed => (initRunSpeed + speedBoost) / 3.6f * 2;
    public static float Reach => initReach * 2;
    /// <summary>
    /// A metre is 2 units and reachBoost is in centimetres: a boost of 50 adds 1 unit to the dive
    /// and nothing to Reach.
    /// </summary>
    public float DivingReach => Reach + (1.4f + reachBoost * 0.01f) * 2;

    /// <summary>Right after a new flight has begun: what was found for the one before does not count any more.</summary>
    public void Check()
    {
        StopAllFielderMotion();
        // A call left over from the flight before would stop the ball's mark in the middle of this
        // one.
        CancelCall(stopBall);
        bUpdateBallPos = true;
        iFieldedBy = -1;
        bCaught = bJump = bDive = bHitWall = false;
        timeFielded = timeCrossFence = Never;
        (diveType, fieldedSide, runsScored) = (eDiveType.None, eFieldedSide.None, eRunsScoredType.None);
        distCoveredByFielder = sqDistCoveredByBall = 0;

        var ball = InPlay.Ball;
        ball.GetVelocity(out var vel);
        ball.GetPosition(out var pos);
        var way = new Way(new Vector2(pos.X, pos.Z), new Vector2(vel.X, vel.Z));
        // A ball that has already landed keeps its past landing time, so Taken cannot count a
        // catch. Otherwise the new flight gives a new time.
        if (timeAtGround != Never && Now > timeAtGround) bBallGrounded = true;
        else timeAtGround = (float)ball.GetTimeAtGround();
        ball.GetBouncePosAndVel(out var landing, out _);
        float keeperExtra = !bBallGrounded && IsPositionOnPitch(landing) ? PitchedReaction : 0;
        // Needs timeAtGround from above. A foul ball ends here with the results cleared: no
        // fielder and no runs.
        if (CheckFoul(way.Ball, way.Velocity)) return;

        float fence = GetTimeToReachFence(way.Ball, way.Velocity, out bool cleared);
        var found = FirstToReach(way, keeperExtra);
        // What does not clear a wall comes back from it.
        if (found.Man < 0 && !cleared && wallBounceK >= 0 && fence != Never)
        {
            bHitWall = true;
            way = OffTheWall(way, fence);
            found = FirstToReach(way, keeperExtra);
        }
        // The man comes before the fence, so even a ball that would clear it can be taken inside.
        if (found.Man >= 0) Taken(found, way, keeperExtra, fence);
        else if (fence != Never) OverTheFence(way, fence, cleared);
    }

    private Way OffTheWall(in Way way, float fence)
    {
        var at = way.At(fence);
        var inwards = wallCircle_O - at;
        // At the very centre no direction leads inwards, and normalizing a zero vector would give
        // NaN.
        inwards = inwards.Length() > 1e-5f ? Vector2.Normalize(inwards) : Vector2.Zero;
        var back = wallBounceK * (way.Velocity - 2 * Vector2.Dot(way.Velocity, inwards) * inwards);
        // The start is set back so that time still counts from Check: with fence 2 and a return
        // speed of 3 it lies 6 units outside the wall, and At(2) is on it. IgnoresFence makes
        // CanReach skip the height and wall tests, which follow the ball's own flight.
        return new Way(at - fence * back, back, IgnoresFence: true);
    }

    /// <summary>
    /// Nobody fields it, so iFieldedBy stays -1; the nearest man's mark just runs to the place.
    /// </summary>
    private void OverTheFence(in Way way, float fence, bool cleared)
    {
        timeCrossFence = fence;
        sqDistCoveredByBall = GROUND_RADIUS_SQ;
        runsScored = cleared ? eRunsScoredType.Six : eRunsScoredType.Four;
        var at = way.At(fence);
        int man = GetFielderClosestTo(at);
        if (man >= 0) Send(man, at, Vector2.Distance(GetFielderPosition(man), at), man == 0 ? 0.8f : 0.4f);
    }

    private void Taken(Catch found, in Way way, float keeperExtra, float fence)
    {
        int man = found.Man;
        float t = found.Time, now = Now;
        timeFielded = now + t;
        // He need not throw himself at a ball that he gets standing, unless he would miss a catch by it.
        var standing = new Fielder(GetFielderPosition(man), Reach, GetAdditionalReactionTime(man, keeperExtra), Jumps: false);
        // CanReach overwrites both values even when it fails, so it gets copies.
        float later = t, distance = found.SqDistance;
        // Standing is chosen if the first way was no catch anyway, or if it is still a catch. For
        // a ball landing in 1.2 s and a dive at 1.0 s, standing at 1.1 s is taken and at 1.4 s is
        // not.
        if (CanReach(way, standing, fence + t + 0.2f, ref later, ref distance) && (now + t >= timeAtGround || now + later < timeAtGround))
        {
            t = later;
            bDive = bJump = false;
        }
        iFieldedBy = man;
        bCaught = now + t < timeAtGround;
        var (place, at) = (standing.Place, way.At(t));
        distCoveredByFielder = Vector2.Distance(place, at);
        sqDistCoveredByBall = (t * way.Velocity).LengthSquared();
        // Comes after bCaught and the distances, which use the unslowed time. Speed 30, t 2 and a
        // retardation of 3 give about 2.25; the delay is at most one second.
        if (!bCaught) t = Math.Min(OnGrass(way.Velocity.Length(), t), t + 1);
        timeFielded = now + t;
        CallAfter(t, stopBall);
        // Compares his run with the line from the origin through his place: under 18 degrees he
        // runs straight outwards.
        float angle = Util.AngleFull(at - place, place);
        fieldedSide = Math.Abs(angle) < StraightDeg * Mathx.Deg2Rad ? eFieldedSide.Front
            : angle > 0 ? eFieldedSide.Left : eFieldedSide.Right;
        // The cast relies on both enums giving a side the same number.
        diveType = bDive ? (eDiveType)fieldedSide : eDiveType.None;

        float back = Vector2.Distance(base1Loc, at);
        // Time until the ball is back at base1Loc, with one run for each full 3.8 s. Fielded
        // standing at 6.5 s and 210 units away it is 6.5 + 1.5 + 0.7 = 8.7, so 2 runs.
        float seconds = t + back / THROW_SPEED + (back > LongThrow ? PREPARE_TO_THROW_TIME : ShortThrowTime)
            + (bDive ? DIVE_RECOVERY_TIME : 0);
        runsScored = (eRunsScoredType)Math.Min((int)(seconds / SINGLE_RUN_TIME), (int)eRunsScoredType.Three);
        // The 0.4 equals MIN_REACTION_TIME plus DiveReaction, the delay that Sweep reckons with
        // for a dive.
        Send(man, at, distCoveredByFielder, (bDive ? 0.4f : MIN_REACTION_TIME) + GetAdditionalReactionTime(man, keeperExtra));
    }

    /// <summary>His mark runs there.</summary>
    private void Send(int man, Vector2 to, float distance, float delay)
    {
        var mark = tpUIFielders[man];
        (mark.From, mark.To) = (mark.Node.LocalPosition, new Vector3(to * SCALE_WLD_TO_MAP, 0));
        // The bowler is still on his feet from the run-up: he never stands.
        (mark.Duration, mark.Delay) = man == 0 ? (distance / RunSpeed + delay, 0) : (distance / RunSpeed, delay);
        mark.Restart();
    }

    public void GetStatus(out Status status) => status = new Status
    {
        iFieldedBy = iFieldedBy, timeFielded = timeFielded, timeCrossFence = timeCrossFence, runsScored = runsScored,
        bBallGrounded = bBallGrounded, bCaught = bCaught, bJump = bJump, bHitWall = bHitWall, diveType = diveType,
        fieldedSide = fieldedSide, distCoveredByFielder = distCoveredByFielder, sqDistCoveredByBall = sqDistCoveredByBall, bFoul = bFoul
    };

    // ---- asked of the field

    public Vector2 GetFielderPosition(int i)
    {
        // The bowler moves in his run-up, so his place is read live; the others stand where the
        // layout puts them.
        if (i != 0) return Positions[i];
        InPlay.Bowler.GetPosition(out var at);
        return new Vector2(at.X, at.Z);
    }

    public int GetFielderClosestTo(Vector2 place)
    {
        int best = -1;
        float nearest = float.MaxValue;
        for (int i = 0; i < Positions.Length; i++)
            if (Vector2.DistanceSquared(GetFielderPosition(i), place) is var d && d < nearest) (best, nearest) = (i, d);
        return best;
    }

    /// <summary>Seconds from now on, and whether it is over it then.</summary>
    public float GetTimeToReachFence(Vector2 ball, Vector2 velocity, out bool cleared)
    {
        cleared = false;
        // The line is one second of flight long, so a and b are seconds, and the greater one is
        // where the ball leaves the circle. From the centre at 25 units a second and radius 100
        // they are -4 and 4, which gives 4.
        if (!UtilMath.IntersetLineSegmentWitCircle(ball, ball + velocity, wallCircle_O, wallCircle_R, out float a, out float b)
            || Math.Max(a, b) < 0) return Never;
        float t = Math.Max(a, b);
        cleared = InPlay.Ball.GetBallPosition(InPlay.Ball.GetTime() + t).Y > wallHieght;
        return t;
    }

    /// <summary>
    /// Judged where the ball leaves the infield circle: it must be above the reach of a jumping man
    /// there. A way that misses the circle gives false.
    /// </summary>
    public bool WillClearInfield(Vector3 pos, Vector3 velocity)
    {
        Vector2 from = new(pos.X, pos.Z), way = new(velocity.X, velocity.Z);
        if (!UtilMath.IntersetLineSegmentWitCircle(from, from + way, infieldCircle_O, infieldCircle_R, out float a, out float b))
            return false;
        Ball.GetProjectilePos(pos, velocity, Math.Max(a, b), out var at, default);
        return at.Y > PLAYER_VREACH_JUMP;
    }

    public bool IsInsideWallCircle(Vector3 p) => IsInside(new Vector2(p.X, p.Z));
    private bool IsInside(Vector2 place) => Vector2.DistanceSquared(place, wallCircle_O) < wallCircle_R * wallCircle_R;

    /// <summary>By where it comes down. Lines without a direction leave nothing foul.</summary>
    public bool CheckFoul(Vector2 ball, Vector2 velocity)
    {
        float left = timeAtGround == Never ? 0 : Math.Max(0, timeAtGround - Now);
        var at = ball + left * velocity - homePlate_O;
        // The sign of each cross product tells the side of a line. With a left line of (-1, 1),
        // the place (-5, 1) gives 4 and is foul, while (0, 5) gives -5. The answer is also stored,
        // so a question from FindGap changes bFoul too.
        return bFoul = foulLineLeft_D.X * at.Y - foulLineLeft_D.Y * at.X > 0 || foulLineRight_D.X * at.Y - foulLineRight_D.Y * at.X < 0;
    }

    public static float GetAdditionalReactionTime(int i, float keeperExtra) =>
        i switch { 0 => ADDITIONAL_BOWLER_REACTION_TIME, 1 => keeperExtra, _ => 0 };
}
