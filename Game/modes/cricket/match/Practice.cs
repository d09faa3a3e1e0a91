/*
 * Runs practice as a loop of balls between Resume and Exit. StartDelivery resets everything and
 * starts batting and bowling; the callbacks of ball and bat then set a fade-out, and
 * FadeOutComplete keeps the ball's record and begins the next ball or a replay asked for
 * meanwhile. Replays take the same path, told apart by shows and by the match's bIsReplaying. The
 * record itself is the match's rData.
 */
namespace DuridaRuvir;

/// <summary>One ball after another, for practice: no score and no end.</summary>
public sealed partial class Practice
    : Component, Ball.Observer, BattingController.Observer, BowlingController.Observer, FadeEffect.Observer, BrandPlacementService.Observer
{
    public enum State { None = 0, SettingDelivery = 1, Batting = 2 }

    private const float EnterSecs = 0.3f, FadeSecs = 0.25f;

    /// <summary>Behind the bowler, and the one that sees the whole field.</summary>
    public Camera cam1 = null!, cam2 = null!;
    public State state;
    public bool bShotDirSelected, bBallSpeedSelected;
    /// <summary>A ball begins: everybody is ready for it.</summary>
    public Action? DeliveryStarted { get; set; }

    protected override void Wake()
    {
        (cam1, cam2) = InPlay.Match.GetCam1Cam2();
        Globals.mainCam = cam1;
        // Sleeps until Resume, so LateUpdate does not touch cameras or panels while a match is
        // played.
        Enabled = false;
    }

    // ---- in and out

    public void Resume()
    {
        Globals.fadeEffect.StartFadeIn(EnterSecs);
        Enabled = true;
        // Batting, bowling and ball report to one observer each, so practice takes all three over
        // before StartDelivery sets them going.
        InPlay.Batting.observer = this;
        InPlay.Bowling.observer = this;
        InPlay.Ball.observer = this;
        Service.Listen(this);
        SoundManager.Get()?.PauseMusic(1);
        // StartDelivery reads this choice for the field buttons, so it is made first. Practice
        // begins with nobody on the field.
        ShowField(false);
        var hud = InPlay.Hud;
        hud.ShowScore(false);
        hud.ShowAssistBar(true);
        hud.ShowPracticeLabel(true);
        hud.ShowUndoDeliveryUI(false);
        InPlay.Batting.GetHUD().ShowMilestonesHUD(false);
        Globals.ShowReplayUI(false);
        Globals.SetOutfits();
        StartDelivery();
        SoundList.StopCrowdBG();
    }

    public void Exit()
    {
        InPlay.Batting.observer = null;
        InPlay.Bowling.observer = null;
        InPlay.Ball.observer = null;
        // A fade still running would otherwise end in FadeOutComplete and start another ball after
        // practice was left.
        Globals.fadeEffect.observer = null;
        Service.Leave(this);
        // Goes before Reset, which shows the replay controls by shows. It also gives back the
        // layout and boosts of the waiting ball.
        EndReplay();
        Reset();
        // Nobody presses any more.
        InPlay.Bowling.GetHUD().Reset(true);
        Enabled = false;
    }

    // ---- a ball

    public void StartDelivery()
    {
        state = State.Batting;
        // In a replay the batting runs by itself. ShowAsked therefore sets bIsReplaying before it
        // comes here.
        InPlay.Batting.SetAuto(InPlay.Match.bIsReplaying);
        InPlay.Bowling.SetAuto(true);
        // Drops whatever was scheduled for the ball before, so nothing for the new ball may be
        // scheduled above this line.
        Reset();
        InPlay.Fielding.OnNewDeliveryStart();
        InPlay.Fielding.ShowFieldSettingButtons(fields && shows == Look.None);
        InPlay.Batting.StartBatting();
        InPlay.Bowling.StartBowling();
        BrandAdService.OnDeliveryStart();
        BrandAdService.BannersShow(true);
        AudioMobManager.TryPlayAd("StartDelivery");
        // Comes last, when batting and bowling have started and listeners find the ball ready.
        DeliveryStarted?.Invoke();
    }

    public void Reset()
    {
        Globals.gmhStriking.Reset();
        Globals.gmhKeeping.Reset();
        SetCurrentCamera(cam1);
        InPlay.Ball.Reset();
        InPlay.Ball.SetInitialTM();
        Globals.ballHomePlaneProj.OrNull()?.Reset();
        InPlay.Batting.Reset();
        InPlay.Bowling.Reset();
        InPlay.Fielding.Reset();
        if (Globals.cutsceneManager.IsActive()) Globals.cutsceneManager.Abort();
        Globals.SlowMKeeper.Reset();
        Globals.SlowMStriker.Reset();
        Globals.replayCamManager.OrNull()?.Reset();
        // Ends the hold that OnRunupStarted takes, so each ball begins without the time scale of
        // the last.
        TimePause.Release(this);
        CancelAllCalls();

        var hud = InPlay.Hud;
        hud.pnlHSModeScore.OrNull()?.Node.SetActive(false);
        hud.pnlLOModeScore.OrNull()?.Node.SetActive(false);
        InPlay.Fielding.pnlFieldSettings.Enabled = true;
        bShotDirSelected = bBallSpeedSelected = false;
        // Offered while the record is whole, that is, until the next delivery begins to write its
        // own.
        hud.ShowReportDeliveryUI(InPlay.Match.rData.IsValid());
        hud.ShowAllignAssistPerfectPos(false);
        ShowAlignAssist(true);
        hud.Reset();
        if (Globals.pnlDRS.Exists()) Globals.pnlDRS.Enabled = false;
        hud.HidePitchText();
        Globals.ShowReplayUI(shows == Look.Replay);
    }

    private static void ShowAlignAssist(bool show)
    {
        if (!InPlay.Hud.pnlAlignAssist.Exists()) return;
        // Hiding turns off the component and leaves the node active, while showing must make sure
        // of both.
        if (show) InPlay.Hud.pnlAlignAssist.Node.SetActive(true);
        InPlay.Hud.pnlAlignAssist.Enabled = show;
    }

    public void SetState(State s) => state = s;
    public State GetState() => state;

    // ---- cameras

    /// <summary>Slow motion, too, has to know what the ball is seen through.</summary>
    public void SetCurrentCamera(Camera cam)
    {
        InPlay.Match.SetCurrentCamera(cam);
        InPlay.Fielding.LayMap(cam == cam1);
    }

    /// <summary>
    /// Outside the tree practice has no say, and the main camera is returned.
    /// </summary>
    public Camera? GetGameCam() => !Node.ActiveInTree ? Camera.Main : cam1.Node.ActiveInTree ? cam1 : cam2;
    public (Camera, Camera) GetCam1Cam2() => (cam1, cam2);

    protected override void LateUpdate()
    {
        if (state == State.Batting) OutOfCam1ViewCheck();
        // Nothing lies over the close picture.
        Globals.pnlMain.Enabled = Globals.SlowMKeeper.GetState() < SlowMoManager.SlowMoManagerState.SlowSpeed;
        InPlay.Fielding.UpdateBowlerAndBallPosition();
    }

    private void OutOfCam1ViewCheck()
    {
        // After the switch cam1 is off, so this ends here at once until Reset brings cam1 back for
        // the next ball.
        if (!cam1.ActiveAndEnabled || InPlay.Ball.IsInHand()) return;
        var at = cam1.WorldToScreen(InPlay.Ball.Node.Position);
        // Z above zero means in front of the camera; a point behind it can still have X and Y
        // within the screen. On a screen 1920 wide, X at 1930 leads to the second camera.
        if (at.Z > 0 && at.X >= 0 && at.Y >= 0 && at.X <= Screen.Width && at.Y <= Screen.Height) return;
        ShowAlignAssist(false);
        // The ball may run where the meter stands.
        InPlay.Bowling.GetHUD().pnlBowlingMeter.Enabled = false;
        SetCurrentCamera(cam2);
    }

    // ---- its end

    public void ShowFadeout(float cutsceneDelay) => SetFadeoutInvoke(cutsceneDelay);

    /// <summary>What happens later counts instead.</summary>
    public void SetFadeoutInvoke(float delay)
    {
        // Once the picture is going dark the ball has ended, and a late contact must not end it
        // twice.
        if (Globals.fadeEffect.IsFading()) return;
        // The earlier end is dropped: a ball hit with 3 seconds to go that then meets the first
        // stumps ends 2 seconds after that. Other calls go too, which is why EndOrField schedules
        // TellOutcome after this.
        CancelAllCalls();
        CallAfter(delay, Fadeout);
    }

    public void Fadeout()
    {
        // Match play may have left another observer here, and without this one the loop would stop
        // in the dark.
        Globals.fadeEffect.observer = this;
        Globals.fadeEffect.StartFadeOut(FadeSecs);
    }

    public void FadeInComplete() { }

    public void FadeOutComplete()
    {
        ResetAfterFadeout();
        MessageToast.EndOfPlay();
        InPlay.Bowling.OnDeliveryFinished(ePitchType.None, true);
        BrandAdService.OnFadeOutComplete();
        // The order matters. KeepBall skips a shown ball, so it must run while shows is still set;
        // EndReplay then restores both sides, and ShowAsked remembers them anew for the next
        // replay.
        KeepBall();
        EndReplay();
        if (!ShowAsked()) ContinueToNextDelivery();
    }

    public void ResetAfterFadeout()
    {
        state = State.Batting;
        // Undoes what the end of a ball may have hidden, such as a ball taken off the field by
        // TellOutcome.
        InPlay.Ball.Enabled = InPlay.Bowler.Enabled = true;
        InPlay.Batsman.Node.SetActive(true);
        Globals.mainLight.SetActive(true);
        Globals.pnlMain.Enabled = true;
    }

    public void ContinueToNextDelivery()
    {
        Globals.fadeEffect.observer = this;
        Globals.fadeEffect.StartFadeIn(FadeSecs);
        // The ball is set up at once, while the picture is still getting lighter.
        StartDelivery();
    }

    // ---- the ball

    public void OnCollidedWithStumps1() => SetFadeoutInvoke(2);
    public void OnCollidedWithStumps2() => EndOrField(1);

    public void OnCollidedWithBatsman(LBWData lbwData)
    {
        InPlay.TimingHint.OnBatsmanHit();
        Globals.ballHomePlaneProj.OrNull()?.OnBallCollision();
        // The timings are laid down at the contact, so that the ball can be reviewed later.
        InPlay.Ball.SetupLBWDRSTimings();
        EndOrField(2);
    }

    public void OnCollidedWithBowler() => EndOrField(1);
    public void OnPassedStumpsWithoutCollision() => SetFadeoutInvoke(1);

    // ---- the bat

    public void OnBallHittingBat(Vector3 velocity, float timing)
    {
        Globals.ballHomePlaneProj.OrNull()?.OnBallCollision();
        // A shown ball is played from this record and must not write its own contact over it.
        if (shows == Look.None) (InPlay.Match.rData.strikeBallLocNew, InPlay.Match.rData.strikeBallVelNew) =
            (InPlay.Ball.Node.Position, velocity);
        // Three seconds with an empty field. With men on it, a ball fielded after 2.5 seconds ends
        // at 3.7, as the outcome is told for 1.2.
        EndOrField(3);
    }

    /// <summary>
    /// Costs no energy, unlike a stroke in a match.
    /// </summary>
    public void OnUserStrokePlayed() => InPlay.TimingHint.OnStrikeBtnPressed();

    public void OnShotDirSelected()
    {
        bShotDirSelected = true;
        UpdateAlignAssistPerfectMarkerPos();
    }

    public void OnShotAerialSelected() => UpdateAlignAssistPerfectMarkerPos();

    /// <summary>Where to stand is known with the direction and the speed of the ball.</summary>
    public void UpdateAlignAssistPerfectMarkerPos()
    {
        // Speed, direction and height each call this, so the marker appears with whichever
        // completes the set and moves when a later choice changes it.
        if (!bShotDirSelected || !bBallSpeedSelected || !InPlay.Hud.IsAlignAssistCurrPosVisible()) return;
        InPlay.Hud.ShowAllignAssistPerfectPos(true);
        InPlay.Hud.UpdateAlignAssistPerfectMarkerPos();
    }

    // ---- the bowler

    public void OnRunupStarted()
    {
        InPlay.Fielding.ShowFieldSettingButtons(false);
        InPlay.Batting.OnBowlerStartedRunup();
        InPlay.TimingHint.OnRunupStart();
        // Taken by reference, since rData is a struct: a copy would lose the time scale written
        // below.
        ref var record = ref InPlay.Match.rData;
        if (shows == Look.None) record.timeScale = Match.GetUserBattingTimeScale();
        TimePause.Hold(this, record.timeScale);
        InPlay.Hud.OnSliderTimeChange();
    }

    public void OnBallReleased(float delay)
    {
        // In a review the colliders must be off before the ball flies, or it would stop at the
        // batsman again. For other balls this does nothing.
        ClearTheWay();
        InPlay.Batting.OnBallReleased(delay, ePitchType.Legal);
        InPlay.TimingHint.OnBallReleased();
    }

    public void OnSpeedSelected()
    {
        bBallSpeedSelected = true;
        UpdateAlignAssistPerfectMarkerPos();
    }

    public void OnPitchPtSelected1() { }
    public void OnPitchPtSelected2() { }
}
