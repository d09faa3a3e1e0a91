namespace DuridaRuvir;

// A ball is looked at again: time slows where it pitched, where it met the batsman and where the stumps are, and a line shows its way.
public sealed partial class Ball
{
    /// <summary>One piece of the way, from one meeting to the next.</summary>
    private readonly record struct Piece(float Start, Vector3 From, Vector3 Velocity, Vector2 Swing)
    {
        public Vector3 At(float time)
        {
            GetProjectilePos(From, Velocity, time - Start, out var at, Swing);
            return at with { Y = Math.Max(at.Y, Radius) };
        }
    }

    private const float SampleSecs = 0.01f;

    public static int drsWrongDecisionProb = 50;
    public static bool mePitchingOutsideLegDontAppeal = true;

    public bool bTSAIgnoreDelay = true;
    public float drsPitchingTime, drsHittingBatsmanTime, drsHittingStumpsCenterTime, drsHittingStumpsFrontTime;
    /// <summary>Places among the keys of the track.</summary>
    public int indxTSAC_Pitching = -1, indxTSAC_Hitting = -1, indxTSAC_Wickets = -1;
    public readonly List<Vector3> trajectoryPositions = new(32);

    private readonly List<Piece> pieces = new(8);
    /// <summary>When the ball that was bowled was to meet the ground.</summary>
    private float t11;
    private TimeScaleAnimator2? reviewTrack;

    public void SetupTimeScaleAnimator(float delay)
    {
        if (Globals.match is not { bReviewRequested: true } match) return;
        if (!match.bIsReplaying) SetupLBWDRSTimings();
        SetupLBWDRSTimeScaleAnimator(delay);
    }

    /// <summary>Notes the moments of this ball. A replay keeps those that were noted.</summary>
    public void SetupLBWDRSTimings()
    {
        if (Globals.match is { bIsReplaying: true }) return;
        (drsPitchingTime, drsHittingBatsmanTime) = (t11, lbwData.iTimeTotal);
        (drsHittingStumpsCenterTime, drsHittingStumpsFrontTime) = (iTimeToStumpsCenter, iTimeToStumpsFront);
    }

    public void SetupLBWDRSTimeScaleAnimator(float delay)
    {
        var track = reviewTrack ??= Node.Add<TimeScaleAnimator2>();
        track.Clear();
        track.GetTime = GetTime;
        indxTSAC_Pitching = indxTSAC_Hitting = -1;
        float began = bTSAIgnoreDelay ? 0 : iTimeTotal;
        if (drsPitchingTime < drsHittingBatsmanTime) indxTSAC_Pitching = Almost(drsPitchingTime - began);
        indxTSAC_Hitting = Almost(drsHittingBatsmanTime - began);
        float wickets = deliveryStumpAlignment == eDeliveryStumpAlignment.center ? drsHittingStumpsFrontTime : drsHittingStumpsCenterTime;
        track.AddKey(true, wickets - began - 0.05f, 0.03f);
        indxTSAC_Wickets = track.AddKey(true, wickets - began, 0, TellReviewMoment);
        track.Play();

        int Almost(float moment)
        {
            track.AddKey(true, moment - 0.2f, 0.1f);
            track.AddKey(true, moment - 0.05f, 0.03f);
            int still = track.AddKey(true, moment, 0.001f, TellReviewMoment);
            track.AddKey(false, 0.002f, 0.1f);
            return still;
        }
    }

    private void TellReviewMoment(int key)
    {
        var match = InPlay.Match;
        if (key == indxTSAC_Pitching) match.OnDRSBallPitching(key);
        else if (key == indxTSAC_Hitting) match.OnDRSBallHitting(key);
        else if (key == indxTSAC_Wickets) match.OnDRSWickets(key);
    }

    /// <summary>All three moments have been shown.</summary>
    public bool IsReviewOver => reviewTrack is { keys.Count: > 0 } track && track.iCurr == track.keys.Count;

    /// <summary>Tells what was still to come, and gives time back.</summary>
    public void SkipLBWDRS()
    {
        if (reviewTrack is not { keys.Count: > 0 }) SetupLBWDRSTimeScaleAnimator(0);
        reviewTrack!.UpdateToAllRemainingKeys();
        reviewTrack.Clear();
    }

    /// <summary>Whoever leaves in the middle takes no slow time with him.</summary>
    public void EndReview() => reviewTrack?.Skip();

    // ---- its way

    private Piece Now => new(Began, pos0, vel0, swingAcc);

    private void NotePiece(bool first = false)
    {
        if (first) pieces.Clear();
        if (first || pieces.Count > 0) pieces.Add(Now);
    }

    /// <summary>From the release to where the ball is; empty while none is looked at.</summary>
    public List<Vector3> SampleWay()
    {
        trajectoryPositions.Clear();
        if (Globals.match is not { bReviewRequested: true } || IsInHand() || pieces.Count == 0 || DidHitBatOrBody() || collidedWithWicket)
            return trajectoryPositions;
        int piece = 0;
        for (float t = 0; t < iTimeTotal; t += SampleSecs)
        {
            while (piece + 1 < pieces.Count && pieces[piece + 1].Start <= t) trajectoryPositions.Add(pieces[++piece].From);
            trajectoryPositions.Add(pieces[piece].At(t));
        }
        trajectoryPositions.Add(Node.Position);
        return trajectoryPositions;
    }
}
