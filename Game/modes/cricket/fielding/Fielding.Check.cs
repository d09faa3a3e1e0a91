namespace DuridaRuvir;

// Who gets to a ball that was hit, when, and what comes of it.
public sealed partial class Fielding
{
    public const float MIN_REACTION_TIME = 0.3f, ADDITIONAL_BOWLER_REACTION_TIME = 0.4f, DIVE_RECOVERY_TIME = 1,
        PREPARE_TO_THROW_TIME = 0.7f, SINGLE_RUN_TIME = 3.8f,
        THROW_SPEED = 140, PLAYER_VREACH = 3, PLAYER_VREACH_JUMP = 5.1f, MIN_STRAIGHT_BACK_DEG = 10;

    public Vector2 base1Loc, wallCircle_O, infieldCircle_O, homePlate_O, foulLineLeft_D, foulLineRight_D, nearPoleF = new(0.6f, 0.95f);
    /// <summary>A bounce below 0: there is no wall.</summary>
    public float wallCircle_R = 1, wallHieght = 1, wallBounceK = 0.1f, infieldCircle_R = 1, toFielderVarDeg = 3;

    public int iFieldedBy = -1;
    public float timeFielded = Never, timeCrossFence = Never, timeAtGround = Never;
    public eRunsScoredType runsScored;
    public bool bBallGrounded, bCaught, bJump, bDive, bHitWall, bFoul;
    public eDiveType diveType;
    public eFieldedSide fieldedSide;
    public float distCoveredByFielder, sqDistCoveredByBall;

    /// <summary>Right after a new flight has begun, before the ball moves.</summary>
    public void Check() { }
    public void GetStatus(out Status status) => status = new Status { iFieldedBy = -1, timeFielded = Never, timeCrossFence = Never };

    public Vector2 GetFielderPosition(int i) => default;
    public int GetFielderClosestTo(Vector2 place) => -1;
    public float GetTimeToReachFence(Vector2 ball, Vector2 velocity, out bool cleared)
    {
        cleared = false;
        return Never;
    }

    public bool WillClearInfield(Vector3 pos, Vector3 velocity) => false;
    public bool IsInsideWallCircle(Vector3 p) =>
        Vector2.DistanceSquared(new Vector2(p.X, p.Z), wallCircle_O) < wallCircle_R * wallCircle_R;
    public bool CheckFoul(Vector2 ball, Vector2 velocity) => false;
    public static float GetAdditionalReactionTime(int i, float keeperExtra) => i switch { 0 => 0.4f, 1 => keeperExtra, _ => 0 };
    public void FindGap(ref Vector3 velocity, Vector3 ball, bool ignoreInfield, bool ignoreOutfield, float maxMinDeg) { }
    public void FindFielder(ref Vector3 velocity, Vector3 ball, bool playerBatting) { }
}
