/*
 * Rolls percent chances to pick a stroke, then works out when it starts and how far he steps.
 * SelectShot settles direction and loft, has the animation chosen and calls SetupShot, which finds
 * the step, may spoil it or the timing, and starts the shot timer. These steps hand results on
 * through shared fields such as shotSel, lDisp and strikeLoc, so their order matters. Separately,
 * UpdateLOMatchAIBattingOutProb turns the bowler's speed, swing and strike values into a chance of
 * getting out.
 */
namespace DuridaRuvir;

// The computer plays him: direction, stroke, step and timing, each with its chance of going wrong.
public sealed partial class Batsman
{
    public const int iLATERALSPEED_MAX = 6;
    public const float D_PERFECT_Y = 0.09f, D_EDGE_Y = 0.2f;
    private const float UntilHeLeaves = 0.1f, WidestEdge = 1.5f;

    /// <summary>Percent, new for every ball.</summary>
    public int probGapAgainstDeliveryLine, straightOffProb, straightOnProb, arielShotProb, edgeProb, missTimeProb;
    public float ballLeaveProb;
    public float AI_MISS_TIME_ABSDELTA_MIN = 0.03f, AI_MISS_TIME_ABSDELTA_MAX = 0.1f;
    public int aiSlowMoProb = 20;
    /// <summary>
    /// Coefficients of the linear out chance; with fewer than six of them the chance is not
    /// computed.
    /// </summary>
    public float[] aipcOutBowler = [];
    public float outProbSpeedFactor = 0.1f, outProbSwingFactor = 0.1f;
    /// <summary>Lets every ball pass.</summary>
    public bool bAILeave;
    /// <summary>Percent chance that this ball gets him out: by its speed and swing, by power-ups, and both.</summary>
    public float aiOutProbBowler_Controls, aiOutProbBowler_Powerups, aiOutProbBowler;

    private void ResetChances()
    {
        (probGapAgainstDeliveryLine, straightOffProb, straightOnProb) = (50, 25, 25);
        (ballLeaveProb, arielShotProb, edgeProb, missTimeProb, bMissNonStrikerStumps) = (60, 30, 25, 25, false);
        // Cleared here because the update leaves old values standing when it has too few
        // coefficients.
        aiOutProbBowler_Controls = aiOutProbBowler_Powerups = aiOutProbBowler = 0;
    }

    /// <param name="ballReleaseCallbackDelay">How late the news of the release came.</param>
    /// <param name="bUseLastShot">Direction and loft stay as they are.</param>
    public void SelectShot(float ballReleaseCallbackDelay, bool bUseLastShot)
    {
        var line = InPlay.Ball.deliveryStumpAlignment;
        if (!bUseLastShot)
        {
            int dir = DirectionFor(line);
            // The leave chance is rolled only for a pitch ball; bAILeave overrides whatever
            // direction was drawn.
            if (bAILeave || InPlay.Bowling.IsPitchBall() && Util.IsEventProbable(ballLeaveProb)) dir = SHOT_DIR_LEAVEALONE;
            shotSel = new ShotSel { iDir = dir, iAerial = Util.IsEventProbable(arielShotProb) ? 1 : 0 };
        }
        SelectShotAnim(true);
        bAIStrokePlayed = iShotSelectedAnim != iAnmIdle_HitPretend;
        SetupShot(ballReleaseCallbackDelay);
        if (bAIStrokePlayed || line != eDeliveryStumpAlignment.rightWide) return;
        // Follows SetupShot, whose stroke branch writes lDisp and strikeLoc itself.
        lDisp = LEAVE_ALONE_MOVEOUTDIST;
        strikeLoc.X += lDisp;
    }

    /// <summary>Along the line of the ball, or where fewer of the others stand.</summary>
    private int DirectionFor(eDeliveryStumpAlignment line)
    {
        if (line is eDeliveryStumpAlignment.leftWide or eDeliveryStumpAlignment.rightWide) return SHOT_DIR_LEAVEALONE;
        int a = (int)line;
        // Replaces the ball's line by a side chosen from the field; with neither side fuller, it
        // takes one of the two lines the ball is not on.
        if (Util.IsEventProbable(probGapAgainstDeliveryLine))
            a = InPlay.Fielding.IsMoreOnOffSide() ? Either(2, 1) : InPlay.Fielding.IsMoreOnLegSide() ? Either(2, 3)
                : a == 3 ? Either(1, 2) : a == 2 ? Either(1, 3) : Either(2, 3);
        if (a == 1) return Either(0, 1, 70);
        if (a == 3) return Either(3, 2, 70);
        // With 25 and 25 as chances, 0 comes up in 25% of cases, 3 in 18.75% (a quarter of the
        // remaining 75), and 1 and 2 share the other 56.25%.
        int dir = Either(1, 2);
        if (Util.IsEventProbable(straightOffProb)) return 0;
        return Util.IsEventProbable(straightOnProb) ? 3 : dir;

        static int Either(int one, int other, float chance = 50) => Util.IsEventProbable(chance) ? one : other;
    }

    public void SetupShot(float ballReleaseCallbackDelay)
    {
        if (IsPlayingLeaveAlone())
        {
            iTimerShot.Start(UntilHeLeaves, timerShot);
            return;
        }
        bool edge = FindLateralDisplacementReq(arrf1, out lDisp);
        // With 0.9 s in arrf1[0], a strikeTime of 0.3 and news 0.05 s late, the stroke starts
        // after 0.55 s.
        float strikeTime = SelectedShot?.strikeTime ?? 0, shotDelay = arrf1[0] - strikeTime - ballReleaseCallbackDelay;
        bool mistimed = MissTimeShot(ref shotDelay);
        iTimerShot.Start(shotDelay, timerShot);
        bool limited = SetLateralSpeed(strikeTime);
        // Slow motion is kept for a clean hit: one mistimed, edged, out of reach or without
        // contact gets none.
        if (UserSettings.SlowMo && !mistimed && !edge && !limited && !bNoContactPossible && Util.IsEventProbable(aiSlowMoProb))
            Globals.SlowMKeeper.SetSlowMo(arrf1[0] - ballReleaseCallbackDelay, SelectedShot?.camSlowMo);
    }

    /// <summary>True for a step that will edge the ball.</summary>
    public bool FindLateralDisplacementReq(float[] dt2, out float disp)
    {
        ComputeDispForPerfectStrike(dt2, out disp);
        disp -= GetCurrentDisplacement();
        if (!Util.IsEventProbable(edgeProb)) return false;
        // Shifts the step by up to 1.5 * 0.11 * 2 = 0.33 either way; true is returned however
        // small the draw.
        disp += Rng.Range(-WidestEdge, WidestEdge) * (D_EDGE_Y - D_PERFECT_Y) * 2;
        return true;
    }

    /// <summary>True for a stroke that comes at a wrong time.</summary>
    public bool MissTimeShot(ref float shotDelay)
    {
        // Defensive strokes, and those that must start sooner than this limit, are never mistimed.
        bool canMiss = !IsPlayingDefense() && shotDelay >= dynamicPerfectTimingMaxDelay;
        if (!canMiss || !Util.IsEventProbable(missTimeProb))
        {
            bAssisted = true;
            return false;
        }
        float off = Rng.Range(AI_MISS_TIME_ABSDELTA_MIN, AI_MISS_TIME_ABSDELTA_MAX);
        // A delay of 0.02 less 0.05 becomes 0, as the stroke cannot start in the past.
        shotDelay = Math.Max(0, shotDelay + (Rng.Range(0, 2) == 0 ? -off : off));
        return true;
    }

    /// <summary>True when he cannot be there in time.</summary>
    public bool SetLateralSpeed(float shotAnimStrikeDelay)
    {
        // The reach grows with the stroke's strike time: 0.3 s allows 2 * 6 * 0.3 = 3.6 to either
        // side, and 0 allows no step.
        float most = 2 * iLATERALSPEED_MAX * shotAnimStrikeDelay;
        bool limited = Math.Abs(lDisp) > most;
        if (limited) lDisp = MathF.CopySign(most, lDisp);
        strikeLoc = Node.Position + new Vector3(lDisp, 0, 0);
        return limited;
    }

    // ---- what the bowler's choices do to him

    public void UpdateLOMatchAIBattingOutProb()
    {
        if (aipcOutBowler.Length < 6) return;
        var (hud, bowler) = (InPlay.Bowling.GetHUD(), InPlay.Bowler);
        float speed = hud.GetSpeed(), swing = hud.GetSwingAmt(), strike = hud.strikeProb / 100;
        aiOutProbBowler_Controls = Util.ComputeLinearProb(aipcOutBowler, speed, swing, strike);
        aiOutProbBowler = Util.ComputeLinearProb(aipcOutBowler, speed * (bowler.SpeedBoost > 0 ? 1 + outProbSpeedFactor : 1),
            swing * (bowler.SwingBoost > 0 ? 1 + outProbSwingFactor : 1), strike);
        // What the boosts add: the same formula with boosted speed and swing, less the result
        // without them.
        aiOutProbBowler_Powerups = aiOutProbBowler - aiOutProbBowler_Controls;
    }

    public float GetOutProbBowler_Controls() => aiOutProbBowler_Controls;
    public float GetOutProbBowler_Powerups() => aiOutProbBowler_Powerups;
    public void UpdateLOMatchAIBattingParams() { }
    public static bool HadAIShotSelFailed() => false;
}
