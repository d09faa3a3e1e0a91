namespace DuridaRuvir;

// A ball that is bowled: its way to the batsman, and what can be known of that way before it is flown. Times are of the ball's clock,
// which starts at the release.
public sealed partial class Ball
{
    /// <summary>What whoever leads a delivery learns of it.</summary>
    public interface Observer
    {
        /// <summary>The batsman's, and the bowler's.</summary>
        void OnCollidedWithStumps1();
        void OnCollidedWithStumps2();
        void OnCollidedWithBatsman(LBWData lbwData);
        void OnCollidedWithBowler();
        void OnPassedStumpsWithoutCollision();
    }

    /// <summary>From the stumps to where the ball meets the pitch.</summary>
    public const float GOOD_LENGTH_MIN_Z = 4.8f, GOOD_LENGTH_MAX_Z = 11.75f;

    public Observer? observer;
    /// <summary>Units a second.</summary>
    public float speed = 215.25f;
    public float iTimeToStumpsCenter, iTimeToStumpsFront;
    public Node? goStmpsSet1, goStmpsSet2;
    /// <summary>Where the middle of a ball is when it meets them.</summary>
    public Vector3 stmpBoundsMin, stmpBoundsMax;
    public Vector3 posAtStumps, colLocStmp;
    public float stumpsXYPlaneZ;
    public eDeliveryStumpAlignment deliveryStumpAlignment = eDeliveryStumpAlignment.center;
    public eDeliveryLength deliveryLength;

    public void SetSwingAcc(Vector2 acc) => swingAcc = acc;
    /// <summary>Seconds since the release.</summary>
    public float GetTime() => iTimeTotal;
    /// <summary>On the game's clock, when it next meets the ground.</summary>
    public double GetTimeAtGround() => Time.GameTime + t1 - iTime;

    /// <summary>Starts the way from where the ball is to the point.</summary>
    public void BallPhysicsInit(Vector3 pitchPoint)
    {
        BallPhysicsInit_ComputeOnly(pitchPoint, Node.Position);
        NotePiece(first: true);
        goBallShadow.SetActive(true);
        GetBouncePosAndVel(out var bounce, out _);
        deliveryLength = bounce.Z < GOOD_LENGTH_MIN_Z ? eDeliveryLength.lFull
            : bounce.Z > GOOD_LENGTH_MAX_Z ? eDeliveryLength.lShort : eDeliveryLength.lGood;
    }

    /// <summary>The same for a ball that stays where it is: all questions are then answered for that way.</summary>
    public void BallPhysicsInit_ComputeOnly(Vector3 pitchPoint, Vector3 start)
    {
        sliding = equilibrium = turned = false;
        iTime = iTimeTotal = searchedTo = 0;
        pos0 = prevLoc = start;
        vel0 = WayTo(pitchPoint, start, (start.Z - pitchPoint.Z) / speed);
        t1 = t11 = TimeToGround();

        iTimeToStumpsCenter = GetLocAndTimeAtXYplane(stumpsXYPlaneZ, out posAtStumps);
        iTimeToStumpsFront = GetLocAndTimeAtXYplane(stmpBoundsMax.Z, out colLocStmp);
        var g = Globals.inst;
        float x = posAtStumps.X;
        deliveryStumpAlignment = x > stmpBoundsMax.X + g.WIDE_OFF ? eDeliveryStumpAlignment.leftWide
            : x > stmpBoundsMax.X ? eDeliveryStumpAlignment.left
            : x < stmpBoundsMin.X - g.WIDE_LEG ? eDeliveryStumpAlignment.rightWide
            : x < stmpBoundsMin.X ? eDeliveryStumpAlignment.right : eDeliveryStumpAlignment.center;
    }

    /// <summary>Finds the stumps that are to be met.</summary>
    public void SetStumpBounds()
    {
        if (goStmpsSet1?.GetAllBelow<Collider>() is not { Count: > 0 } parts) return;
        (stmpBoundsMin, stmpBoundsMax) = parts[0].Bounds;
        foreach (var c in parts)
        {
            var (min, max) = c.Bounds;
            (stmpBoundsMin, stmpBoundsMax) = (Vector3.Min(stmpBoundsMin, min), Vector3.Max(stmpBoundsMax, max));
        }
        stumpsXYPlaneZ = (stmpBoundsMin.Z + stmpBoundsMax.Z) / 2;
        (stmpBoundsMin, stmpBoundsMax) = (stmpBoundsMin - new Vector3(Radius), stmpBoundsMax + new Vector3(Radius));
    }

    // ---- asked of the way

    /// <summary>When the current piece of the way began.</summary>
    private float Began => iTimeTotal - iTime;

    public static void GetProjectilePos(Vector3 p, Vector3 v, float t, out Vector3 pos, Vector2 swing) =>
        pos = p + v * t + 0.5f * t * t * new Vector3(swing.X, swing.Y - gravityAcc, 0);

    /// <param name="t">Since the last bounce.</param>
    public void GetProjectilePos_ConsiderBounce(float t, out Vector3 pos)
    {
        if (t <= t1) GetProjectilePos(pos0, vel0, t, out pos, swingAcc);
        else
        {
            GetBouncePosAndVel(out var p, out var v);
            GetProjectilePos(p, v, t - t1, out pos, swingAcc * ON_BOUNCE_SWING_SCALE);
        }
        pos.Y = Math.Max(pos.Y, Radius);
    }

    public Vector3 GetBallPosition(float tSinceRelease)
    {
        GetProjectilePos_ConsiderBounce(tSinceRelease - Began, out var pos);
        return pos;
    }

    /// <summary>When it is at that depth, and where.</summary>
    public float GetLocAndTimeAtXYplane(float z, out Vector3 loc)
    {
        GetBouncePosAndVel(out var bounce, out var rebound);
        float t = z > bounce.Z ? (z - pos0.Z) / vel0.Z : t1 + (z - bounce.Z) / rebound.Z;
        GetProjectilePos_ConsiderBounce(t, out loc);
        return Began + t;
    }

    /// <summary>
    /// When it first crosses the plane n·x + d = 0, and where. Before its bounce it does so only nearer than <paramref name="maxZ"/>.
    /// </summary>
    public float GetLocAndTimeAtPlane(Vector3 n, float d, out Vector3 loc, float maxZ)
    {
        GetBouncePosAndVel(out var bounce, out var rebound);
        float after = Vector3.Dot(n, bounce) + d;
        if (after < 0 && Crosses(n, Vector3.Dot(n, pos0) + d, vel0, swingAcc, out float t))
        {
            GetProjectilePos(pos0, vel0, t, out loc, swingAcc);
            if (loc.Z < maxZ) return Began + t;
        }
        if (Crosses(n, after, rebound, default, out t))
        {
            GetProjectilePos(bounce, rebound, t, out loc, default);
            return Began + t1 + t;
        }
        loc = pos0;
        return float.MaxValue;

        static bool Crosses(Vector3 n, float c, Vector3 v, Vector2 swing, out float t) =>
            Roots(0.5f * (n.Y * (swing.Y - gravityAcc) + n.X * swing.X), Vector3.Dot(n, v), c, out _, out t);
    }

    /// <summary>When it is at that height, going up and coming down. Both are the largest number for a height that it never has.</summary>
    public void GetTimeAtXZplane_ConsiderBounces(float y, float tMin, out float up, out float down)
    {
        if (!GetTimeAtXZPlaneForProjectile(swingAcc.Y - gravityAcc, pos0, vel0, Began, y, out up, out down)) return;
        if (Math.Max(up, down) >= Began && Math.Max(up, down) > tMin) return;
        GetBouncePosAndVel(out var bounce, out var rebound);
        GetTimeAtXZPlaneForProjectile(-gravityAcc, bounce, rebound, Began + t1, y, out up, out down);
    }

    public static bool GetTimeAtXZPlaneForProjectile(float acc, Vector3 start, Vector3 velocity, float startTime, float y, out float up,
        out float down)
    {
        bool found = Roots(0.5f * acc, velocity.Y, start.Y - y, out up, out down);
        (up, down) = found ? (startTime + up, startTime + down) : (float.MaxValue, float.MaxValue);
        return found;
    }

    /// <summary>
    /// Whether it crosses that line of the bat, seen from the side, and how far from the bat's best spot. The line begins at the handle.
    /// </summary>
    public bool IsShotContactPossible(Vector3 p1, Vector3 p2, out float distToSweetSpot)
    {
        distToSweetSpot = float.MaxValue;
        var (p, v, swing) = (pos0, vel0, swingAcc);
        GetBouncePosAndVel(out var bounce, out var rebound);
        if (Math.Max(p1.Z, p2.Z) <= bounce.Z) (p, v, swing) = (bounce, rebound, default);
        float h = p2.Z - p1.Z, k = p2.Y - p1.Y;
        float c = h * (p.Y - p1.Y) - k * (p.Z - p1.Z);
        if (!Roots(0.5f * h * (swing.Y - gravityAcc), h * v.Y - k * v.Z, c, out float a, out float b)) return false;
        float t = a < 0 ? b : b < 0 ? a : Math.Min(a, b);
        if (!(t >= 0)) return false;
        GetProjectilePos(p, v, t, out var at, swing);
        if (!Between(at.Y, p1.Y, p2.Y) || !Between(at.Z, p1.Z, p2.Z)) return false;
        // The bat leans to the side, too: along it the way is longer than it looks from there.
        float fromToe = Vector3.Distance(p1, p2) * (at.Y - p2.Y) / (p1.Y - p2.Y);
        distToSweetSpot = Math.Abs(fromToe - Batsman.GetSweetSpotDistFromBase());
        return true;

        static bool Between(float x, float a, float b) => x > Math.Min(a, b) && x < Math.Max(a, b);
    }

    /// <summary>Where a·t² + b·t + c is 0: the root with the plus before it, and the other. A straight line has the same twice.</summary>
    private static bool Roots(double a, double b, double c, out float plus, out float minus)
    {
        plus = minus = float.MaxValue;
        double root = b * b - 4 * a * c;
        if (root < 0 || a == 0 && b == 0) return false;
        root = Math.Sqrt(root);
        if (Math.Abs(a) < 1e-9) plus = minus = (float)(-c / b);
        else (plus, minus) = ((float)((-b + root) / (2 * a)), (float)((-b - root) / (2 * a)));
        return true;
    }

    public eDeliveryStumpAlignment GetDeliveryAlignmentWithStumps() => deliveryStumpAlignment;
    public eDeliveryLength GetDeliveryLengthType() => deliveryLength;
    public Vector3 GetPosAtStumps() => posAtStumps;
    public Vector3 GetStumps2Position() => goStmpsSet2?.Position ?? default;
}
