/*
 * Takes a delivery from the first choice to the released ball, for a player and for the computer
 * alike. StartBowling resets everything; the display then reports each choice through its On...
 * methods, which pass it to the ball and move the state on, while Enter does what a new state
 * needs. When power-ups are done, OnBatsmanReady starts the run-up as soon as the batsman is ready
 * too. The bowler's clip later calls OnBallReleased, which starts the flight, and
 * OnDeliveryFinished closes the delivery.
 */
namespace DuridaRuvir;

/// <summary>
/// Leads the bowling side through a delivery: cell, swing, its amount, speed and power-ups, then the run-up and the ball.
/// </summary>
public sealed partial class BowlingController : Component, BowlingHUD.Observer, Bowler.Observer
{
    /// <summary>
    /// The numbers are not the order of play: PowerUpSel is 0 but follows SpeedSel, and Runup comes
    /// after it.
    /// </summary>
    public enum State
    {
        PowerUpSel = 0, PitchPointSel1 = 1, PitchPointSel2 = 2, SwingDirSel = 3, SwingAmountSel = 4, SpeedSel = 5, Runup = 6,
        BallReleased = 7, Standby = 8
    }

    /// <summary>
    /// Within a delivery the calls come as both pitch points, speed, run-up and release. The two
    /// for the pitch point follow one another in a single step.
    /// </summary>
    public interface Observer
    {
        void OnRunupStarted();
        /// <param name="delay">Seconds that have passed since the release.</param>
        void OnBallReleased(float delay);
        void OnSpeedSelected();
        void OnPitchPtSelected1();
        void OnPitchPtSelected2();
    }

    /// <summary>
    /// The last two are shared by all bowlers and decide in Bowler.GetAIBoost how far the computer
    /// may use power-ups.
    /// </summary>
    public static bool bLogPlayerDeliveryBowled, bLockedPowerupsUnusable, AICanUsePowerupMaxLevel = true;

    public Observer? observer;
    public State state;
    public BowlingHUD bowlingHUD = null!;
    /// <summary>The computer bowls.</summary>
    public bool auto;
    /// <summary>The ball that is chosen, and where it is to arrive.</summary>
    public AutoBallData iPitchCoords;
    /// <summary>
    /// Set when a cell is selected and used at the release, so no ball may be released before a
    /// cell is chosen.
    /// </summary>
    public Vector3 pitchPoint;
    /// <summary>All is chosen, and the run-up waits for the batsman only.</summary>
    private bool chosen;

    /// <summary>
    /// The map must be filled before the first ball is drawn.
    /// </summary>
    protected override void Wake() => MapRegions();
    protected override void WhenDisabled() => StopAllRoutines();

    public void UpdateAppSettings(Json jn)
    {
        bLogPlayerDeliveryBowled = AppSettingsService.GetBoolVal("BowlingSettings.LogPlayerDeliveryBowled", false, true, jn);
        fieldAutoChangeHoldMin = AppSettingsService.GetIntVal("BowlingSettings.FieldAutoChangeHoldMin", 2, true, jn);
        fieldAutoChangeHoldMax = AppSettingsService.GetIntVal("BowlingSettings.FieldAutoChangeHoldMax", 5, true, jn);
        hsModeMakeEasyFieldHold = AppSettingsService.GetIntVal("BattingSettings.MakeEasy.FieldHoldDeliveries", 3, true, jn);
        bLockedPowerupsUnusable = AppSettingsService.GetBoolVal("BowlingSettings.AI.LockedPowerupsUnusable", false, true, jn);
        AICanUsePowerupMaxLevel = AppSettingsService.GetBoolVal("BowlingSettings.AI.CanUsePowerupMaxLevel", true, false, jn);
        bowlingHUD.UpdateAppSettings(jn);
    }

    /// <summary>Taking over before the run-up begins the delivery again.</summary>
    public void SetAuto(bool bAuto)
    {
        // Worked out before auto is overwritten, as it needs the old value. Once the run-up has
        // begun, only the flags change and the ball goes on.
        bool begins = auto != bAuto && state is not State.Runup and not State.BallReleased;
        auto = InPlay.Bowler.autoMode = bAuto;
        if (begins) StartBowling();
    }

    /// <summary>Begins a delivery.</summary>
    public void StartBowling()
    {
        // Must come before CallAfter below, since it cancels all waiting calls.
        Reset();
        // Set directly and not through SetState, which would do nothing if the last delivery had
        // stopped in this same state.
        state = State.PitchPointSel1;
        if (auto) CallAfter(GetPitchPointSelectionDelay(), AutoPlay);
    }

    /// <summary>Presses of the last delivery that were still to come are forgotten.</summary>
    public void Reset()
    {
        CancelAllCalls();
        // Otherwise a batsman who is ready early would start the run-up with the choices of the
        // last delivery.
        chosen = false;
        InPlay.Bowler.Reset();
        bowlingHUD.Reset(auto);
    }

    public State GetState() => state;
    public BowlingHUD GetHUD() => bowlingHUD;
    public Vector3 GetPitchPoint() => pitchPoint;
    public AutoBallData GetPitchCoords() => iPitchCoords;
    public bool IsInPitchPointSelectionState() => state is State.PitchPointSel1 or State.PitchPointSel2;
    public bool IsNoBall() => bowlingHUD.IsNoBall();
    public static float GetPitchPointSelectionDelay() => 0.3f;
    public float GetCurrDeliverySpeedKmph() => InPlay.Bowler.GetAbsoluteSpeedKmph(bowlingHUD.nSpeed);
    private static bool Replays => InPlay.Match.bIsReplaying;

    public void SetState(State s)
    {
        if (s == state) return;
        // The old state still stands while Enter runs. Code called from there must not set another
        // state, because the next line would overwrite it.
        Enter(s);
        state = s;
    }

    private void Enter(State s)
    {
        switch (s)
        {
            case State.PowerUpSel:
                bowlingHUD.ShowPowerUpSelection(!auto);
                // ShowPowerUpSelection gets false for the computer, so this call ends the
                // selection in the player's place.
                if (auto) CallAfter(0.5f, AutoPowerupSelect);
                break;
            case State.PitchPointSel2:
                // A player's new choice makes the record of the last ball invalid; a replay still
                // needs it.
                if (!auto && !Replays) InPlay.Match.rData.Invalidate();
                break;
            case State.SwingDirSel:
                bowlingHUD.HighlightSwingDir(true);
                bowlingHUD.ShowSwingButtons(!auto);
                break;
            case State.SwingAmountSel:
                bowlingHUD.HighlightArrowSwing(true);
                bowlingHUD.ShowSelectSwingButton(!auto);
                // No automatic press is set here, unlike for the speed: AutoSwingDirSelect has its
                // own call waiting for the amount.
                bowlingHUD.ActivateSwingArrow();
                break;
            case State.SpeedSel:
                bowlingHUD.HighlightArrowSpeed(true);
                bowlingHUD.ShowSelectSpeedButton(!auto);
                bowlingHUD.ActivateSpeedArrow();
                if (auto) CallAfter(0.1f, AutoSpeedSelect);
                break;
            case State.Runup:
                observer?.OnRunupStarted();
                TutorialService.OnRunupStarted();
                InPlay.Hud.ShowAPMysteryBoxButton(false);
                BrandAdService.BannersShow(false);
                break;
            case State.BallReleased:
                InPlay.Ball.BallReleased();
                // By now swing and speed have been handed to the ball in OnPowerUpSelectionDone.
                InPlay.Ball.BallPhysicsInit(pitchPoint);
                bowlingHUD.HidePitchPoint();
                TutorialService.OnBallReleased();
                // A replay stops here, so that the recorded place and speed of the strike are not
                // cleared.
                if (Replays) break;
                // It is made for the batsman's view: from any other place it hangs in the air.
                Globals.ballHomePlaneProj?.OnBallReleased();
                (InPlay.Match.rData.strikeBallLocNew, InPlay.Match.rData.strikeBallVelNew) = (Vector3.Zero, Vector3.Zero);
                break;
        }
    }

    // ---- the display

    public void OnPitchCellSelected(Vector3 point, int cell)
    {
        pitchPoint = point;
        // A replay keeps the cell from the record, though pitchPoint is taken from the display in
        // both cases.
        if (!Replays) iPitchCoords.iCell = cell;
        SetState(State.PitchPointSel2);
        TutorialService.OnPitchPointSel1();
        observer?.OnPitchPtSelected1();
        TutorialService.OnPitchPointSelected();
        observer?.OnPitchPtSelected2();
    }

    public void OnSwingDirSelected()
    {
        if (!Replays) iPitchCoords.iSwing = bowlingHUD.iSwing;
        SetState(State.SwingAmountSel);
        TutorialService.OnSwingDirSelected();
    }

    public void OnSwingAmountSelected()
    {
        // Handed over at once, and again after the power-ups, which may change the boost.
        TellSwing();
        SetState(State.SpeedSel);
        TutorialService.OnSwingAmtSelected();
    }

    public void OnSpeedSelected()
    {
        TellSpeed();
        SetState(State.PowerUpSel);
        TutorialService.OnSpeedSelected();
        observer?.OnSpeedSelected();
        InPlay.Hud.UpdateBallSpeedUI();
        InPlay.TimingHint.OnBowlerSpeedSelected();
    }

    public void OnPowerUpSelectionDone()
    {
        InPlay.Batsman.UpdateLOMatchAIBattingParams();
        // They may have made him faster.
        TellSwing();
        TellSpeed();
        ref var record = ref InPlay.Match.rData;
        // Taken after the boosts are final, so that the record holds the steps of the ball as it
        // is bowled.
        record.quantizedSwing = InPlay.Bowler.GetQuantizedSwing(bowlingHUD.nSwing);
        record.quantizedSpeed = InPlay.Bowler.GetQuantizedSpeed(bowlingHUD.nSpeed);
        // Must be set before the call below, which tests it. If the batsman is not ready, that
        // call does nothing, and the batting side has to call again.
        chosen = true;
        OnBatsmanReady();
        InPlay.TimingHint.OnBowlerSpeedSelected();
    }

    private void TellSwing()
    {
        var way = bowlingHUD.GetSwingDirVec();
        // Direction times amount: half swing without a boost gives the direction times 3.75. Only
        // X and Y are used.
        InPlay.Ball.SetSwingAcc(new Vector2(way.X, way.Y) * InPlay.Bowler.GetAbsoluteSwing(bowlingHUD.nSwing));
    }

    private void TellSpeed() => InPlay.Ball.speed = InPlay.Bowler.GetAbsoluteSpeed(bowlingHUD.nSpeed);

    // ---- run-up, ball and end

    /// <summary>He runs as soon as both sides have made their choice. A batsman whom the computer plays always has.</summary>
    public void OnBatsmanReady()
    {
        // Both sides come here, and whichever is last starts the run.
        if (chosen && (InPlay.Batsman.autoMode || InPlay.Batting.IsReady)) StartRunup();
    }

    public void StartRunup()
    {
        // A second call during the run or the flight must not start the clip again.
        if (state is State.Runup or State.BallReleased) return;
        SetState(State.Runup);
        PlayBowlAnimation();
    }

    public void PlayBowlAnimation()
    {
        InPlay.Bowler.Bowl();
        HUDFPS.inst?.PerformanceCriticalSectionStart();
    }

    public void OnBallReleased(float delay)
    {
        // Entering the state sets up the flight, so it must come before the update below. That
        // update moves the ball on by the time since the release, and only then does the observer
        // hear of it.
        SetState(State.BallReleased);
        InPlay.Ball.BallPhysicsUpdate(delay);
        observer?.OnBallReleased(delay);
        InPlay.Ball.SetupTimeScaleAnimator(delay);
        SoundList.PlaySoundVariation("Throw-Woosh");
    }

    public bool OnDeliveryFinished(ePitchType deliveryType, bool bPlayerBatting)
    {
        // Lets the computer draw a new ball next time. A delivery that never gets here comes
        // again; a replay leaves the memory alone.
        if (!Replays) Memory.bWasBowled = true;
        return bowlingHUD.OnDeliveryFinished(deliveryType, bPlayerBatting);
    }

    public void RecordReplayData_Bowling()
    {
        // A reference, so that the values go into the match's own record.
        ref var record = ref InPlay.Match.rData;
        record.PitchCell = iPitchCoords.iCell;
        record.swingDir = iPitchCoords.iSwing;
        (record.swingAmt, record.speedAmt) = (bowlingHUD.nSwing, bowlingHUD.nSpeed);
        // A negative layout is stored as 0; the cast alone would turn -1 into 255.
        record.fieldLayout = (byte)Math.Max(0, InPlay.Fielding.GetLayout());
        (record.boPwAero, record.boPwSpeed) = (InPlay.Bowler.swingBoost, InPlay.Bowler.speedBoost);
        (record.flPwReflex, record.flPwAgility) = (InPlay.Fielding.reachBoost, InPlay.Fielding.speedBoost);
        record.bowlerType = InPlay.Bowler.type;
        // Comes last, when the bowling values above are in place.
        record.LogPlayerBallBowledEvent();
    }

    public void RecordReplayData_HBP()
    {
        RecordReplayData_Bowling();
        InPlay.Batsman.RecordReplayData_Batsman();
    }
}
