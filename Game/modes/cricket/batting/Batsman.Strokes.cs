namespace DuridaRuvir;

// A stroke from its timer to the end of its clip, and the bat on the way that the ball can meet.
public sealed partial class Batsman
{
    /// <summary>A press that came early still swings near the best moment: off by so much of what it missed the green by.</summary>
    private const float EarlySwing = 0.1f, EarlyWeakness = 0.3f;

    private sealed class ShotTimer(Batsman batsman) : geTimerCallback
    {
        public void TimeUp(float callbackDelay) => (batsman.bPlayStrokeLateUpdate, batsman.playStrokeDelay) = (true, callbackDelay);
    }

    /// <summary>He shapes up, and lets the ball pass.</summary>
    private sealed class LeaveAloneTimer(Batsman batsman) : geTimerCallback
    {
        public void TimeUp(float callbackDelay) => batsman.PlayStroke(batsman.iAnmIdle_HitPretend, 0);
    }

    /// <param name="delay">How late the stroke begins: so far into the clip.</param>
    public void PlayStroke(short animIndx, float delay)
    {
        bool again = InPlay.Match.bIsReplaying;
        lDispStartPos = Node.Position;
        iShotSelectedAnim = animIndx;
        if (again)
        {
            ref readonly var r = ref InPlay.Match.rData;
            lDispStartPos.X = r.strikeStartPosX;
            strikeLoc.X = r.strikeLocX;
            lDisp = r.strikeLocX - r.strikeStartPosX;
            (shotSel, iShotSelectedAnim) = (r.selShot, r.shotSelAnim);
            (bMissNonStrikerStumps, strokePower, Node.Position) = (r.missNonStrikerStumps, r.strokePower, lDispStartPos);
            // To the hair, on any display.
            delay = InPlay.Ball.GetTime() - r.strikeBallTime;
        }
        playStrokeBallTime = InPlay.Ball.GetTime() - delay;
        prevAnimTime = 0;
        PlayAnimation(iShotSelectedAnim, 0.1f, delay, false);
        iTimerLeaveAlone.Cancel();
        strokeBegins = IsAnimShot();
        if (strokeBegins) CallAfter(sndSwingNMissDelay, missed);
        if (again) return;
        InPlay.Bowling.RecordReplayData_Bowling();
        RecordReplayData_Batsman();
    }

    private static void SwingAndMiss()
    {
        if (!InPlay.Ball.collidedWithBat) SoundList.PlaySoundVariation("Swing-Miss");
    }

    /// <summary>
    /// The player has pressed. What the meter says of it is what happens: in the green the swing comes at the best moment, early a little
    /// before it and weaker, at any other time at once.
    /// </summary>
    public void PlayStrokeUser()
    {
        if (bUserStrokePlayed) return;
        bUserStrokePlayed = true;
        observer?.OnUserStrokePlayed();
        SelectShotAnim(false);
        iTimerLeaveAlone.Cancel();
        var hint = InPlay.TimingHint;
        float wait = hint.perfectDelay - InPlay.Ball.GetTime(), green = hint.dynamicPerfectTimingMaxDelay;
        switch (hint.timingStatus)
        {
            case eTimingStatus.Perfect or eTimingStatus.EarlyAssisted: break;
            case eTimingStatus.Early:
                float off = Math.Max(0, wait - green);
                wait -= EarlySwing * off;
                strokePower = 1 - EarlyWeakness * Math.Clamp(off / Math.Max(0.01f, EARLY_TIMING_SECS - green), 0, 1);
                break;
            default: wait = 0; break;
        }
        iTimerShot.Start(Math.Max(0, wait), timerShot);
    }

    /// <summary>Plays the recorded stroke again.</summary>
    public void StartReplay(float ballReleaseCallbackDelay) =>
        iTimerShot.Start(InPlay.Match.rData.strikeBallTime - ballReleaseCallbackDelay, timerShot);

    public void CancelShotTimers()
    {
        bPlayStrokeLateUpdate = false;
        iTimerShot.Cancel();
        iTimerLeaveAlone.Cancel();
    }

    /// <summary>Puts the bat where the stroke has it at that time of the ball's clock.</summary>
    public void SampleAnimationBatMotion(float ballTime, Vector3 ballPos)
    {
        if (ballPos.Z > batMotionSampleBallZMax || currentAnimIndx < 0) return;
        ProcessLateralDisp(ballTime);
        float time = playStrokeBallTime != 0 ? ballTime - playStrokeBallTime : CurrentClip?.Time ?? 0;
        if (animClipsBatMotion[currentAnimIndx] is { } way) animCBatMotion!.Sample(way, time);
    }

    /// <summary>His body as it was then: after a long frame his leg may stand where the ball has been.</summary>
    public void PoseAgo(float seconds)
    {
        if (CurrentClip is { } clip) animC!.Sample(clip.Clip, clip.Time - seconds);
    }

    public void PoseNow() => animC?.SampleNow();

    /// <summary>The ball tells how it leaves the bat.</summary>
    public void OnBallHittingBat(Vector3 velocity, float timing) => observer?.OnBallHittingBat(velocity, timing);

    public void RecordReplayData_Batsman()
    {
        ref var r = ref InPlay.Match.rData;
        (r.sp, r.btPwGapsVal, r.missNonStrikerStumps) = (0, 0, bMissNonStrikerStumps);
        (r.strikeStartPosX, r.strikeLocX) = (lDispStartPos.X, lDisp == 0 ? lDispStartPos.X : strikeLoc.X);
        (r.selShot, r.shotSelAnim, r.strikeBallTime) = (shotSel, iShotSelectedAnim, playStrokeBallTime);
        (r.batsmanType, r.batVelSpeedF) = (type, currBatVelSpeedF);
        (r.btPwTimingVal, r.btSPTimingVal, r.strokePower) = (assistBatPowTiming, assistBatSP, strokePower);
    }
}
