/*
 * Links the player's controls to the play: BattingHUD reports presses and SwipeController reports
 * drags and taps, and this component turns them into orders for InPlay.Batsman, InPlay.Bowling and
 * the timing hint. Reset puts state back to unknown, StartBatting or SetState then brings the
 * batsman to his stance, and OnBowlerStartedRunup, OnPitcherKneeUp and OnBallReleased follow the
 * bowler. SetAuto writes auto together with Batsman.autoMode: the first decides whether the
 * display is shown, the second who picks the shot at the release.
 */
namespace DuridaRuvir;

/// <summary>
/// Leads the batsman through a delivery: takes what the player chooses on the display,
/// with swipes and with taps, and tells what becomes of it.
/// </summary>
public sealed class BattingController
    : Component, BattingHUD.Observer, Batsman.Observer, SwipeController.Observer, MessageResponseReceiver, TimerService.TimerCallback
{
    public enum State { unknown = 0, Standby = 1, AlignNDirSel = 2, Striking = 3 }

    public interface Observer
    {
        void OnBallHittingBat(Vector3 velocity, float timing);
        void OnUserStrokePlayed();
        void OnShotDirSelected();
        void OnShotAerialSelected();
    }

    /// <summary>
    /// StandBy starts its timer under IdleTimer and TimerEnded checks for the same name; DontShow
    /// is the preference whose mere presence silences TellToWait.
    /// </summary>
    private const string IdleTimer = "AnimIdleTapEnd", FirstMessage = "FirstStrikeAfterReleaseMsg",
        DontShow = "StrikeAfterReleaseMessageDontShow";

    /// <summary>No shot while the bowler still holds the ball.</summary>
    public static bool bNoStrikeWithBallInHand = true;

    public Observer? observer;
    public State state;
    /// <summary>How far a tap moves the batsman.</summary>
    public float tapMoveDelta = 0.1f;
    public BattingHUD battingHUD = null!;
    public bool auto;
    /// <summary>The player has made his choice: the bowler may come.</summary>
    public bool IsReady { get; private set; }

    /// <summary>
    /// A timer left running would call TimerEnded and start the idle loop on a controller that is
    /// switched off.
    /// </summary>
    protected override void WhenDisabled() => TimerService.Get()?.CancelTimer(this, IdleTimer);

    public void UpdateAppSettings(Json jn) => battingHUD.UpdateAppSettings(jn);

    /// <summary>Before every delivery.</summary>
    public void Reset()
    {
        (state, IsReady) = (State.unknown, false);
        InPlay.Batsman.Reset();
        Play(InPlay.Batsman.iAnmIdle_Tap, 0);
        ResetBattingHUD();
        InPlay.TimingHint.Reset();
    }

    /// <summary>After taking over, or handing over, during a delivery the controls are as they should be.</summary>
    public void SetAuto(bool bAuto)
    {
        // Compared before auto is overwritten. A repeated call still writes Batsman.autoMode, but
        // leaves the display and the choices on it alone.
        bool changes = auto != bAuto;
        auto = InPlay.Batsman.autoMode = bAuto;
        if (!changes) return;
        ResetBattingHUD();
        // The computer has no Ready button to press, so the bowler is told at once; IsReady is not
        // touched.
        if (bAuto) InPlay.Bowling.OnBatsmanReady();
    }

    public void StartBatting()
    {
        // A second call must not restart the tapping clip. Reset clears state, so the first call
        // for a new ball gets through.
        if (state == State.Standby) return;
        StandBy();
        state = State.Standby;
    }

    public void SetState(State s)
    {
        if (s == state) return;
        if (s == State.Standby) StandBy();
        else if (s == State.AlignNDirSel) Align();
        state = s;
    }

    public State GetState() => state;

    private static float Play(short clip, float crossFade) => InPlay.Batsman.PlayAnimation(clip, crossFade, 0, false);

    /// <summary>Taps his bat on the ground, then waits.</summary>
    private void StandBy()
    {
        // PlayAnimation's result serves as the timer's length, so TimerEnded can change to the
        // loop when the tapping is over. The older timer is cancelled first, or its end would cut
        // the new clip short.
        float left = Play(InPlay.Batsman.iAnmIdle_Tap, 0.1f);
        TimerService.Get()?.CancelTimer(this, IdleTimer);
        TimerService.Get()?.StartGameTimer(left, this, IdleTimer);
    }

    public void TimerEnded(string userString, object? userObj)
    {
        if (userString == IdleTimer) Play(InPlay.Batsman.iAnmIdle_Loop, 0);
    }

    /// <summary>In a replay he goes where he stood then.</summary>
    private static void Align()
    {
        if (!InPlay.Match.bIsReplaying || InPlay.Batsman.tp is not { } way) return;
        // The glide works in the parent's space, so the recorded world X is converted first, and
        // only X is replaced. The duration is half the distance: from 0.2 to 0.8 takes 0.3
        // seconds.
        var at = way.Node.LocalPosition;
        var to = new Vector3(InPlay.Match.rData.strikeStartPosX, 0, 0);
        if (way.Node.Parent is { } around) to = around.InverseTransformPoint(to);
        (way.From, way.To, way.Duration) = (at, at with { X = to.X }, Math.Abs(to.X - at.X) / 2);
        way.Restart();
    }

    // ---- the bowler

    public void OnBowlerStartedRunup() => SetState(State.AlignNDirSel);

    /// <summary>He lifts his bat.</summary>
    public void OnPitcherKneeUp(float delay)
    {
        // Otherwise the end of the tapping timer would put the idle loop over the lifted bat.
        TimerService.Get()?.CancelTimer(this, IdleTimer);
        Play(InPlay.Batsman.iAnmIdle_HitPretend, 0.2f);
    }

    public void OnBallReleased(float delay, ePitchType pitchType)
    {
        var batsman = InPlay.Batsman;
        // The player gets his shot state and a lit Strike button. A replay repeats the recorded
        // stroke and comes before the computer's own choice, which is left out for a ball of type
        // HitByPitch.
        if (!batsman.autoMode)
        {
            batsman.SetState(eBatsmanState.BAS_SHOT_SELECT);
            battingHUD.SetStrikeBtnEnabledClr();
        }
        else if (InPlay.Match.bIsReplaying) batsman.StartReplay(delay);
        else if (pitchType != ePitchType.HitByPitch) batsman.SelectShot(delay, false);
    }

    public bool OnDeliveryFinished(ePitchType deliveryType, bool bPlayerBatting) =>
        battingHUD.OnDeliveryFinished(deliveryType, bPlayerBatting);

    // ---- the display

    /// <summary>False for a press that does not count: the controls stay.</summary>
    public bool OnStrike()
    {
        if (bNoStrikeWithBallInHand && InPlay.Ball.IsInHand())
        {
            TellToWait();
            return false;
        }
        // Refused without a message. The false result makes BattingHUD.OnBtnStrike keep its
        // controls open.
        if (InPlay.Bowling.IsNoBall()) return false;
        InPlay.Batsman.PlayStrokeUser();
        return true;
    }

    private void TellToWait()
    {
        // Nothing is shown when the setting is off, when the player has asked not to see it again,
        // or while another dialog is up.
        if (!ServicesMediator.puMsgStrikeAfterRelease || Prefs.Has(DontShow) || DialogService.Get().IsDialogActive()) return;
        DialogService.Get().ShowMessge(BaseScreen.Loc("Strike after Release"), BaseScreen.Loc("Press Strike after Ball is Released."),
            MessageBoxType.OK, FirstMessage, this, bPauseResumeTimeScale: true, bDontShowAgainEnabled: true);
        UtilExt.GA_LogEvent("StrikeAfterRelease", "MsgShown", "", 0, logToFB: true, fullName: "StrikeAfterReleaseMsgShown",
            evCode: "SARS");
    }

    public void OnMessageResponse(MessageResponse mr, object? userObj)
    {
        if (userObj is FirstMessage && DialogService.Get().MessageDialogIsDontShowAgainSelected()) Prefs.SetText(DontShow, "true");
    }

    public void OnAerialToggled()
    {
        // The batsman must have the new shot first: the sliders, the observer and the timing hint
        // are told after it and work from his choice.
        SetSelectedShotFromHUD();
        InPlay.Hud.UpdateAssistSliders();
        observer?.OnShotAerialSelected();
        InPlay.TimingHint.OnBatsmanShotUpdated();
    }

    public void OnDirSelected()
    {
        SetSelectedShotFromHUD();
        observer?.OnShotDirSelected();
        InPlay.TimingHint.OnBatsmanShotUpdated();
    }

    public void OnReadyPressed()
    {
        IsReady = true;
        InPlay.Bowling.OnBatsmanReady();
    }

    /// <summary>
    /// 1 is a lofted shot and 0 one along the ground.
    /// </summary>
    public int GetShotAerial() => battingHUD.GetSelectedAerial();
    /// <summary>A lofted shot has half of it.</summary>
    public static float GetAssistTotalConsideringAerial() =>
        InPlay.Batsman.GetAssistTotal() * (InPlay.Batting.GetShotAerial() == 1 ? 0.5f : 1);
    public void SetSelectedShotFromHUD() => InPlay.Batsman.SetSelectedShot(battingHUD.GetSelectedDir(), battingHUD.GetSelectedAerial());
    public void ResetSwipeController() => battingHUD.GetSwipeController().Reset();
    public void ResetBattingHUD() => battingHUD.Reset(auto);
    public BattingHUD GetHUD() => battingHUD;

    // ---- the batsman

    public void OnBallHittingBat(Vector3 velocity, float timing) => observer?.OnBallHittingBat(velocity, timing);
    public void OnUserStrokePlayed() => observer?.OnUserStrokePlayed();

    // ---- swipes and taps

    public bool ShouldProcessSwipeControl() =>
        !UITutorial.IsBlockTouches() && (TutorialService.IsTutorialWithSwipeActive() || Time.TimeScale != 0);

    /// <summary>
    /// Treats the sign as a ball around its centre with the largest extent as radius: extents of
    /// (20, 20, 0) accept a tap up to 20 units away.
    /// </summary>
    public bool SpriteTapped((Vector3 Center, Vector3 Extents) bounds, (Vector3 Origin, Vector3 Direction) ray) =>
        UtilMath.DistanceToLine(ray, bounds.Center) <= Math.Max(bounds.Extents.X, Math.Max(bounds.Extents.Y, bounds.Extents.Z));

    public void OnSwipeDrag(Vector3 delta)
    {
        // Swipes count only while touches are not blocked and time is running; a tutorial with
        // swipes may have them while time stands still.
        if (ShouldProcessSwipeControl()) InPlay.Batsman.UserLateralMovement(delta);
    }

    /// <summary>
    /// Nothing is left to finish, since OnSwipeDrag has already passed on each step.
    /// </summary>
    public void OnSwipeMouseUp() { }

    public void OnTap()
    {
        if (!ShouldProcessSwipeControl()) return;
        // The display has no depth: its rays are all alike.
        var ray = (new Vector3(Input.Pointer, -1), Vector3.UnitZ);
        // A positive step belongs to the left sign and a negative one to the right. The signs are
        // tested separately, so if both were within reach the two steps would cancel out.
        if (SpriteTapped(InPlay.Hud.goSwipeMoveLeftBounds, ray)) InPlay.Batsman.MoveBatsman(tapMoveDelta);
        if (SpriteTapped(InPlay.Hud.goSwipeMoveRightBounds, ray)) InPlay.Batsman.MoveBatsman(-tapMoveDelta);
    }
}
