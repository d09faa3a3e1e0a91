namespace DuridaRuvir;

// The kick flow hears of a delivery, too, and can play the last one again.
public sealed partial class Match : Ball.Observer, BattingController.Observer, BowlingController.Observer, TapToSkip.Observer
{
    public ReplayData rData = new() { version = 2 };
    public Fielding.Status fieldingStatus;
    public bool bReviewRequested, bDRSRequestedByPlayer = true, bDRSShown, bDRSSkipped, bDRSCheerPlayed;
    public bool bShotDirSelected, bBallSpeedSelected, bDeliveryStarted;

    public static float GetUserBattingTimeScale() => 1;
    public void BattingShotComplete() { }
    public void CheckFielding(float cutsceneDelay) { }
    public void PrepareForDRS() { }
    public void OnDRSBallPitching(int key) { }
    public void OnDRSBallHitting(int key) { }
    public void OnDRSWickets(int key) { }
    public void OnSkip() { }

    // ---- the ball

    public void OnCollidedWithStumps1() { }
    public void OnCollidedWithStumps2() { }
    public void OnCollidedWithBatsman(LBWData lbwData) { }
    public void OnCollidedWithBowler() { }
    public void OnPassedStumpsWithoutCollision() { }

    // ---- the bat

    public void OnBallHittingBat(Vector3 velocity, float timing) { }
    public void OnUserStrokePlayed() { }
    public void OnShotDirSelected() { }
    public void OnShotAerialSelected() { }

    // ---- the bowler

    public void OnRunupStarted() { }
    public void OnBallReleased(float delay) { }
    public void OnSpeedSelected() { }
    public void OnPitchPtSelected1() { }
    public void OnPitchPtSelected2() { }
}
