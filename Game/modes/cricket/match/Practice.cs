namespace DuridaRuvir;

/// <summary>One ball after another for who wants to practise: no score and no end.</summary>
public sealed class Practice
    : Component, Ball.Observer, BattingController.Observer, BowlingController.Observer, FadeEffect.Observer, BrandPlacementService.Observer
{
    public enum State { None = 0, SettingDelivery = 1, Batting = 2 }

    /// <summary>Behind the bowler, and the one that sees the whole field.</summary>
    public Camera cam1 = null!, cam2 = null!;
    public State state;
    public bool bShotDirSelected, bBallSpeedSelected;

    public void Resume() { }
    public void Exit() { }
    public void StartDelivery() { }
    public void Reset() { }
    public void SetCurrentCamera(Camera cam) { }
    public void SetState(State s) => state = s;
    public State GetState() => state;
    public Camera? GetGameCam() => Camera.Main;
    public (Camera, Camera) GetCam1Cam2() => (cam1, cam2);

    public void ShowFadeout(float cutsceneDelay) { }
    public void SetFadeoutInvoke(float delay) { }
    public void Fadeout() { }
    public void ResetAfterFadeout() { }
    public void ContinueToNextDelivery() { }
    public void UpdateAlignAssistPerfectMarkerPos() { }
    public void FadeInComplete() { }
    public void FadeOutComplete() { }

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
