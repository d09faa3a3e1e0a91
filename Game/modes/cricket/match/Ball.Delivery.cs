namespace DuridaRuvir;

// A ball that is bowled: its way to the batsman, and what can be known of that way before it is flown.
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

    public Observer? observer;
    /// <summary>Units a second.</summary>
    public float speed = 215.25f;
    /// <summary>On the game's clock, when it first meets the ground.</summary>
    public float timeAtGround;
    /// <summary>Since the release.</summary>
    public float iTimeToStumpsCenter, iTimeToStumpsFront;
    public Node? goStmpsSet1, goStmpsSet2;
    public Vector3 stmpBoundsMin, stmpBoundsMax, posAtStumps, colLocStmp;
    public float stumpsXYPlaneZ;
    public eDeliveryStumpAlignment deliveryStumpAlignment = eDeliveryStumpAlignment.center;
    public eDeliveryLength deliveryLength;

    public void SetSwingAcc(Vector2 acc) => swingAcc = acc;
    /// <summary>Seconds since the release.</summary>
    public float GetTime() => iTimeTotal;

    /// <summary>Starts the way from where the ball is to the point.</summary>
    public void BallPhysicsInit(Vector3 pitchPoint) { }
    /// <summary>The same for a ball that stays where it is: all questions are then answered for that way.</summary>
    public void BallPhysicsInit_ComputeOnly(Vector3 pitchPoint, Vector3 start) { }
    public void SetStumpBounds() { }

    // ---- asked of the way

    public static void GetProjectilePos(Vector3 p, Vector3 v, float t, out Vector3 pos, Vector2 swing) =>
        pos = p + v * t + 0.5f * t * t * new Vector3(swing.X, swing.Y - gravityAcc, 0);
    public void GetProjectilePos_ConsiderBounce(float t, out Vector3 pos) => pos = Node.Position;
    public void GetBouncePosAndVel(out Vector3 pos, out Vector3 vel) => (pos, vel) = (Node.Position, Vector3.Zero);
    public Vector3 GetBallPosition(float tSinceRelease) => Node.Position;

    /// <summary>When it is at that depth, and where.</summary>
    public float GetLocAndTimeAtXYplane(float z, out Vector3 loc)
    {
        loc = Node.Position;
        return float.MaxValue;
    }

    /// <summary>When it first crosses the plane n·x + d = 0, and where.</summary>
    public float GetLocAndTimeAtPlane(Vector3 n, float d, out Vector3 loc, float maxZ)
    {
        loc = Node.Position;
        return float.MaxValue;
    }

    public void GetTimeAtXZplane_ConsiderBounces(float y, float tMin, out float a, out float b) => a = b = float.MaxValue;

    /// <summary>Whether it crosses that line of the bat, and how far from its best spot.</summary>
    public bool IsShotContactPossible(Vector3 p1, Vector3 p2, out float distToSweetSpot)
    {
        distToSweetSpot = float.MaxValue;
        return false;
    }

    public eDeliveryStumpAlignment GetDeliveryAlignmentWithStumps() => deliveryStumpAlignment;
    public eDeliveryLength GetDeliveryLengthType() => deliveryLength;
    public Vector3 GetPosAtStumps() => posAtStumps;
    public Vector3 GetStumps2Position() => goStmpsSet2?.Position ?? default;
}
