/*
 * Lets the captain ask for a second look at a close ball and sets up what is seen then.
 * AsksForReview starts his scene and raises bReviewRequested, which makes OnBallReleased call
 * ClearTheWay when the ball is bowled again. PrepareForDRS readies the panel and listens for a
 * tap, which arrives in OnSkip.
 */
namespace DuridaRuvir;

// The captain may ask for another look at a ball that met the body. What is seen then is no verdict.
public sealed partial class Match : TapToSkip.Observer
{
    private static readonly Color Red = new(1, 0, 0), Green = new(0, 0.7f, 0, 0.7f);

    public bool bReviewRequested, bDRSRequestedByPlayer = true, bDRSShown, bDRSSkipped, bDRSCheerPlayed;
    public DRSLabel? drslOriginalDecision, drslPitching, drslImpact, drslWickets;

    /// <summary>Once in a match, when it was close.</summary>
    private bool AsksForReview(string calledFrom)
    {
        // One failed condition is enough for no review, among them a wicket already given, a
        // replay, a non-empty calledFrom, or contact data that is not marginal.
        if (!IsDelivery || bDRSShown || bIsReplaying || calledFrom.Length > 0 || outType != eOutType.None || pitchType != ePitchType.Legal
            || !Globals.IsPlayerStriking() || !InPlay.Ball.GetLBWData().bMarginal) return false;
        (bDRSShown, bReviewRequested, bDRSRequestedByPlayer) = (true, true, false);
        PrepareForCutScene();
        Globals.cutsceneManager.StartCutScene(eCutSceneAnimType.captainReviewRequest, BaseScreen.Loc("Review"),
            CutSceneManager.BowlerIs.Captain);
        // True tells the caller that the captain's scene is under way.
        return true;
    }

    public void PrepareForDRS()
    {
        Globals.tapToSkip.Activate(this);
        if (Globals.pnlDRS.Exists()) Globals.pnlDRS.Enabled = true;
        bool isOut = InPlay.Ball.GetLBWData().bLBW;
        drslOriginalDecision?.Set(isOut ? "OUT" : "NOT OUT", isOut ? Red : Green);
        // Scaled to nothing, the three labels stay unseen until something enlarges them. A label
        // that is not set is passed over.
        foreach (var label in (ReadOnlySpan<DRSLabel?>)[drslPitching, drslImpact, drslWickets])
            if (label is not null) label.Node.LocalScale = Vector3.Zero;
    }

    public void OnSkip()
    {
        bDRSSkipped = true;
        InPlay.Ball.SkipLBWDRS();
        InPlay.Bowling.Reset();
    }

    public void OnDRSBallPitching(int key) { }
    public void OnDRSBallHitting(int key) { }
    public void OnDRSWickets(int key) { }

    /// <summary>Nothing stops the ball that is looked at.</summary>
    private static void ClearTheWay()
    {
        InPlay.Batsman.SetColliders(false);
        Practice.SetStumps(false);
    }

    public void PlayDRSCheer(float volume)
    {
        // Later calls stay silent until the flag is cleared.
        if (bDRSCheerPlayed) return;
        bDRSCheerPlayed = true;
        SoundList.PlaySoundGoodStrikeCheer(volume);
    }

    /// <summary>
    /// Two parts make the event's name: high score mode and a won review give "HSDRSWon", otherwise
    /// a lost one gives "LOMatchDRSLost".
    /// </summary>
    public static void RateMeServiceOnEngagementEvent(bool inFavour, bool highScoreMode) =>
        RateMeService.Get()?.OnEngagementEvent((highScoreMode ? "HSDRS" : "LOMatchDRS") + (inFavour ? "Won" : "Lost"));
}
