namespace DuridaRuvir;

public sealed partial class Fielding
{
    /// <summary>Later than any moment: not yet, or never.</summary>
    public const float Never = float.MaxValue;

    /// <summary>What became of a ball.</summary>
    public struct Status
    {
        /// <summary>Bowler 0, keeper 1, then the others; -1 for nobody.</summary>
        public int iFieldedBy;
        /// <summary>The first is a time of the game's clock, the second counts from the look at the ball.</summary>
        public float timeFielded, timeCrossFence;
        public eRunsScoredType runsScored;
        public bool bBallGrounded, bCaught, bJump, bHitWall;
        public eDiveType diveType;
        public eFieldedSide fieldedSide;
        public float distCoveredByFielder, sqDistCoveredByBall;
        public bool bFoul;
        public int prevHSMScore;

        public readonly void Reset() { }
        public readonly bool FieldedByInfielder() => inst is { } f && f.IsInFielder(iFieldedBy);
    }
}
