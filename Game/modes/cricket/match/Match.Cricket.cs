/*
 * Turns the callbacks of ball, bat and bowler into the course of one delivery in a match.
 * OnRunupStarted holds the time scale and readies batting and hints, and OnBallReleased hands the
 * pitch type to the batting. A contact that matters goes to CheckFielding, which stores the
 * field's answer in fieldingStatus and sets when the scene is due. SettleDelivery later reads that
 * stored status to choose outType or hitType and starts the scene. ResetDelivery clears status and
 * selection flags between balls.
 */
namespace DuridaRuvir;

// The kick flow hears of a delivery, too: it asks the field what comes of the ball, and settles that behind a fade of its own.
public sealed partial class Match : Ball.Observer, BattingController.Observer, BowlingController.Observer
{
    /// <summary>
    /// Seconds. Shortest and Longest bound the wait for the scene, ToTheRope replaces the caller's
    /// limit for boundaries, and InHisHands is taken off a catch. TellFoul also passes InHisHands
    /// to its sound.
    /// </summary>
    private const float Shortest = 0.3f, Longest = 10, ToTheRope = 6, InHisHands = 0.4f, FoulSecs = 1.2f;

    public ReplayData rData = new() { version = 2 };
    public Fielding.Status fieldingStatus;
    public bool bShotDirSelected, bBallSpeedSelected, bDeliveryStarted;
    public float runupToHidePitchTextDelay = 1, runupToShowSelectShowMsgDelay = 2.5f, sfxGoodStrikeCheerDelay = 0.2f;

    /// <summary>A ball is bowled, not kicked.</summary>
    private static bool IsDelivery => Globals.batsman.Exists();

    public bool IsDeliveryStarted() => bDeliveryStarted;
    public static float GetUserBattingTimeScale() => 1;
    public void BattingShotComplete() { }
    public static bool IsCatch(eOutType type) => type is eOutType.PopOut or eOutType.FlyOut;
    /// <summary>
    /// Relies on the order of eHitType: Single and whatever has a higher value is a hit.
    /// </summary>
    public static bool HitScored(eHitType type) => type >= eHitType.Single;
    public eOutType GetCurrWicketType() => outType;
    public static bool PowerupsInhibited() => false;
    /// <summary>
    /// Zero stands for a missing service as well as for an unknown key, so callers need no null
    /// check.
    /// </summary>
    public static float GetPowerupValue(string key) =>
        UpgradesService.Get() is { } s && s.HasUpradable(key) ? s.GetUpradable(key)!.GetActiveValue() : 0;

    /// <summary>Before every ball.</summary>
    private void ResetDelivery()
    {
        // A status left from the ball before would make IsCaught and SettleDelivery judge the new
        // ball by the old one. rData is left alone here, since a replay reads it.
        fieldingStatus = default;
        bDeliveryStarted = bShotDirSelected = bBallSpeedSelected = false;
    }

    // ---- what comes of it

    /// <summary>Right after the ball has got a new way.</summary>
    /// <param name="cutsceneDelay">So long it is watched at most.</param>
    public void CheckFielding(float cutsceneDelay)
    {
        InPlay.Fielding.Check();
        InPlay.Fielding.GetStatus(out fieldingStatus);
        ref readonly var s = ref fieldingStatus;
        if (s.bFoul)
        {
            // A foul has a fixed wait of its own, so the fielding times below are not looked at.
            TellFoul();
            return;
        }
        // A four or a six gets 6 seconds as its limit: less than the 10 a hit passes in, more than
        // the 1 or 2 of other contacts.
        if ((UserSettings.TillBoundary || bIsReplaying) && s.runsScored is eRunsScoredType.Four or eRunsScoredType.Six)
            cutsceneDelay = ToTheRope;
        // timeFielded is a moment on the game clock, so the present is taken off it.
        // timeCrossFence is used below as a span already.
        float fielded = s.timeFielded - (float)Time.GameTime;
        if (IsCaught && outType == eOutType.None) fielded -= InHisHands;
        // The earliest of the three ends wins, held between 0.3 and 10. A catch due in 2.4 seconds
        // gives 2.0; one due in 0.5 gives 0.1, which is raised to 0.3.
        SetCutSceneInvoke(Math.Clamp(Math.Min(fielded, Math.Min(cutsceneDelay, s.timeCrossFence)), Shortest, Longest));
    }

    /// <summary>
    /// bCaught alone is not enough: without a touch of the bat nobody is out this way.
    /// </summary>
    private bool IsCaught => fieldingStatus.bCaught && InPlay.Ball.collidedWithBat;

    private void TellFoul()
    {
        MessageToast.Show(BaseScreen.Loc("Foul"), InPlay.TimingHint.strStatus, "[ffff00]");
        SetCutSceneInvoke(FoulSecs);
        SoundList.PlaySoundVariation(InHisHands, "UmpireFoul");
        // A cheer that is due after sfxGoodStrikeCheerDelay could not be faded before it begins.
        // With the default the fade comes after 0.22 seconds.
        CallAfter(sfxGoodStrikeCheerDelay + 0.02f, static () => SoundList.FadeOut("svGoodStrikeCheer", 0));
    }

    /// <summary>No mode counts these balls yet: no statistics, no challenge and no score hears of them.</summary>
    private void SettleDelivery()
    {
        // A catch goes before runs, so hitType stays as it was then. Four and six share the last
        // arm and both become HomeRun.
        if (IsCaught) outType = eOutType.FlyOut;
        else if (fieldingStatus is { bFoul: false, runsScored: > eRunsScoredType.None })
            hitType = fieldingStatus.runsScored switch
            {
                eRunsScoredType.One => eHitType.Single,
                eRunsScoredType.Two => eHitType.Double,
                eRunsScoredType.Three => eHitType.Tripple,
                _ => eHitType.HomeRun,
            };
        bDeliveryResultPending = false;
        // The hold taken at the run-up ends before the scene starts, or the scene would begin
        // under the delivery's time scale.
        TimePause.Release(this);
        PrepareForCutScene();
        Globals.cutsceneManager.StartCutScene(pitchType, fieldingStatus, outType);
    }

    // ---- the ball

    public void OnCollidedWithStumps1() { }
    public void OnCollidedWithStumps2() => CheckFielding(1);

    public void OnCollidedWithBatsman(LBWData lbwData)
    {
        pitchType = ePitchType.HitByPitch;
        CheckFielding(2);
        InPlay.TimingHint.OnBatsmanHit();
        Globals.ballHomePlaneProj.OrNull()?.OnBallCollision();
    }

    public void OnCollidedWithBowler() => CheckFielding(1);
    public void OnPassedStumpsWithoutCollision() { }

    // ---- the bat

    /// <summary>Whoever hits the ball wants to know what it brings.</summary>
    public void OnBallHittingBat(Vector3 velocity, float timing) => CheckFielding(Longest);

    public void OnUserStrokePlayed()
    {
        // A stroke costs one unit of energy while there is some. With none left, or without the
        // service, it is played all the same.
        if (EnergyService.Get() is { } energy && energy.GetBalance() > 0) energy.ConsumeEnergy(1, "MatchUserStroke");
        InPlay.TimingHint.OnStrikeBtnPressed();
    }

    public void OnShotDirSelected()
    {
        bShotDirSelected = true;
        ShowPerfectPlace();
    }

    public void OnShotAerialSelected() => ShowPerfectPlace();

    private void ShowPerfectPlace()
    {
        // Direction and speed may come in either order, so each of their callbacks ends here and
        // the one that completes the pair shows the marker.
        if (!bShotDirSelected || !bBallSpeedSelected || !InPlay.Hud.IsAlignAssistCurrPosVisible()) return;
        InPlay.Hud.ShowAllignAssistPerfectPos(true);
        InPlay.Hud.UpdateAlignAssistPerfectMarkerPos();
    }

    // ---- the bowler

    public void OnPitchPtSelected1() => bDeliveryStarted = true;
    public void OnPitchPtSelected2() { }

    public void OnSpeedSelected()
    {
        if (InPlay.Bowling.IsNoBall()) pitchType = ePitchType.HitByPitch;
        bBallSpeedSelected = true;
        ShowPerfectPlace();
    }

    public void OnRunupStarted()
    {
        InPlay.Fielding.ShowFieldSettingButtons(false);
        if (InPlay.Bowling.IsNoBall())
        {
            InPlay.Bowling.RecordReplayData_HBP();
            pitchType = ePitchType.HitByPitch;
        }
        InPlay.Batting.OnBowlerStartedRunup();
        InPlay.TimingHint.OnRunupStart();
        if (Node.ActiveInTree)
        {
            // Both delays count from the run-up and grow with the player's bowling speed setting:
            // the text goes after 1 second by default, the question for a shot comes after 2.5.
            CallAfter(runupToHidePitchTextDelay + UserSettings.PlaySpeedBowlDelay(), InPlay.Hud.HidePitchText);
            CallAfter(runupToShowSelectShowMsgDelay + UserSettings.PlaySpeedBowlDelay(), AskForShot);
        }
        // A new ball writes its scale into the record, while a replay keeps the recorded one. Hold
        // then applies whichever is there.
        if (!bIsReplaying) rData.timeScale = 1;
        TimePause.Hold(this, rData.timeScale);
    }

    public void OnBallReleased(float delay)
    {
        InPlay.Batting.OnBallReleased(delay, pitchType);
        CheckForLowFPS();
        // The rate is looked at twice, at the release and 0.3 seconds later, to catch a slowdown
        // that sets in with the flight.
        CallAfter(0.3f, CheckForLowFPS);
        InPlay.Hud.ShowUndoDeliveryUI(false);
        InPlay.TimingHint.OnBallReleased();
        if (bReviewRequested) ClearTheWay();
        // For a ball typed HitByPitch by now the scene comes at once, without waiting for a
        // contact.
        if (pitchType == ePitchType.HitByPitch) ShowCutScene();
    }
}
