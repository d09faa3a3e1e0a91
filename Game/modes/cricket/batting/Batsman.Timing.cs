namespace DuridaRuvir;

// When a stroke must begin and where he must stand for it to meet the ball, and how exact the player has to be.
public sealed partial class Batsman
{
    private const string KeyDelay = "batsman.dynamicPerfectTimingMaxDelay";

    /// <summary>How long before the best moment a press still counts as early, and not as too early.</summary>
    public static float EARLY_TIMING_SECS = 0.3f;

    /// <summary>When the ball is where the stroke meets it, on the ball's clock; 0 when it never is.</summary>
    public readonly float[] arrf1 = new float[1];
    public Vector3 perfectStrikePos;
    /// <summary>Width of the green zone, in seconds.</summary>
    public float dynamicPerfectTimingMaxDelay = 0.1f;

    public float dptt_DelayMin = 0.04f, dptt_DelayMax = 0.2f, dptt_InitDelay = 0.16f, dptt_LowEngagementDelta = 0.04f,
        dptt_LowEngagementThresh = 0.1f, dptt_Thresh1_delta = 0.02f, dptt_Thresh2_delta = -0.02f, dptt_FixedForLOMatch = 0.04f,
        dptt_SaveMeContinueDelta = 0.06f, dptt_NearMilestoneEnterDelta = -0.06f;
    public int dptt_ListLength = 10, dptt_Thresh1_nPerfectShots = 5, dptt_Thresh2_nPerfectShots = 7,
        dptt_SaveMeContiDeltaRunsPercMax = 80, dptt_NearMilestoneEnterDeltaRunsPercMin = 80;
    public static int dptt_NearMilestoneMakeHardPercentInns = 80;
    public int dptt_nPerfect, dptt_nNotPerfect;

    public bool bPerfectSelfTiming, bAssisted, bLandInsideRope;
    /// <summary>Percent of help with the timing: from skill, and from the power-up.</summary>
    public float assistBatSP, assistBatPowTiming;
    public float ebdHSRunsF = 1, ebdLoMatchRunsF = 1;

    // ---- the perfect strike

    /// <param name="dt2">Receives when the ball is there.</param>
    /// <param name="disp">How far from his place he has to stand.</param>
    public bool ComputeDispForPerfectStrike(float[] dt2, out float disp)
    {
        disp = dt2[0] = 0;
        if (SelectedShot is not { } s) return false;
        var (x, _, z, o) = Axes(s.strikeBatTM);
        var back = x * batForwardAxisMultiplier * Globals.inst.ballRad;
        // The plane that a bat sweeps when it moves to the side.
        var n = new Vector3(0, -z.Z, z.Y);
        n = n.LengthSquared() < 0.0001f ? -Vector3.UnitX : Vector3.Normalize(n);
        if (n.Z < 0) n = -n;
        float t = InPlay.Ball.GetLocAndTimeAtPlane(n, -Vector3.Dot(n, o + back), out var at,
            Math.Max(s.strikeBallSegP1.Z, s.strikeBallSegP2.Z));
        if (t == float.MaxValue) return false;
        dt2[0] = t;
        var c = at - back;
        disp = c.X - o.X;
        // A level bat is as good at every height.
        if (Math.Abs(z.Y) > 0.01f) disp -= (c.Y - o.Y) * z.X / z.Y;
        perfectStrikePos = initPos + new Vector3(disp, 0, 0);
        return true;
    }

    /// <summary>While the bowler holds the ball: where to stand for the one that he is about to bowl.</summary>
    public void UpdatePerfectStrikePos()
    {
        if (IsPlayingLeaveAlone() || !InPlay.Ball.IsInHand()) return;
        InPlay.Ball.BallPhysicsInit_ComputeOnly(InPlay.Bowling.GetPitchPoint(), InPlay.Bowler.GetBallReleaseLoc());
        SelectShotAnim(false);
        ComputeDispForPerfectStrike(arrf1, out _);
    }

    public Vector3 GetPerfectStrikePos() => perfectStrikePos;

    /// <summary>Seconds after the release at which the stroke must begin.</summary>
    public float GetPefectShotDelay()
    {
        if (IsPlayingLeaveAlone()) return 1;
        ComputeDispForPerfectStrike(arrf1, out _);
        return arrf1[0] - (SelectedShot?.strikeTime ?? 0);
    }

    // ---- how exact

    public void ReadDynamicPerfectTimingMaxDelay() =>
        dynamicPerfectTimingMaxDelay = Math.Clamp(Prefs.GetFloat(KeyDelay, dptt_InitDelay), dptt_DelayMin, dptt_DelayMax);

    public void SaveDynamicPerfectTimingMaxDelay()
    {
        Prefs.SetFloat(KeyDelay, dynamicPerfectTimingMaxDelay);
        if (dptt_nPerfect != 0) UtilExt.GA_LogEvent("Batting", "Perfect", value: dptt_nPerfect, evCode: "btPf");
        if (dptt_nPerfect != 0 || dptt_nNotPerfect != 0)
            UtilExt.GA_LogEvent("Batting", "NotPerfect", value: dptt_nNotPerfect, evCode: "btNP");
        dptt_nPerfect = dptt_nNotPerfect = 0;
    }

    public void UpdateDDTT(float delta) =>
        dynamicPerfectTimingMaxDelay = Math.Clamp(dynamicPerfectTimingMaxDelay + delta, dptt_DelayMin, dptt_DelayMax);

    /// <summary>It is easier for a player who is about to stop playing.</summary>
    public void OnLowEngagement()
    {
        var last = Globals.GetLastPlayedGameMode();
        if (last is GameMode.None or GameMode.Practice) return;
        if (last == GameMode.HighScore)
        {
            UpdateDDTT(dptt_LowEngagementDelta);
            UtilExt.GA_LogEvent("OnLowEngagement", Util.Format("MakingEasy. GM:HS, dptMaxDelay:{0:0.00}, delta:{1}, ",
                dynamicPerfectTimingMaxDelay, dptt_LowEngagementDelta), fullName: "OnLowEngagementMakingEasyHS", evCode: "leHS");
        }
        else StatsService.Get()?.OnLowEngagement(last);
        Globals.ClearLastPlayedGameMode();
    }

    public float GetLowEngagementThresh() => dptt_LowEngagementThresh;
    public void UpdateDpttVariables() { }

    /// <summary>The longer one has played today, the more runs are asked of him.</summary>
    private void UpdateEngagementFactors()
    {
        if (ebdpcHSRunsF.Length < 4 || ebdpcLoMatchRunsF.Length < 4) return;
        float minutes = (AnalyticsService.Get()?.GetPlayTime24Hrs() ?? 0) / 60f;
        (ebdHSRunsF, ebdLoMatchRunsF) =
            (Util.ComputeLinearProb(ebdpcHSRunsF, minutes), Util.ComputeLinearProb(ebdpcLoMatchRunsF, minutes));
    }

    // ---- help

    public float GetAssistSP() => assistBatSP;
    public float GetAssistPow() => assistBatPowTiming;
    public float GetAssistTotal() => assistBatSP + assistBatPowTiming;
    public bool IsAssisted() => bAssisted;
    public void UpdateAssistParams() { }
    public float GetAssistDeg() => 0;
    public static float GetHSEngagementBasedDifficultyRunsF() => Globals.batsman?.ebdHSRunsF ?? 1;
    public static float GetLoMatchEngagementBasedDifficultyRunsF() => Globals.batsman?.ebdLoMatchRunsF ?? 1;
    public bool PlayerStrokeShouldClearBoundary() => bPerfectSelfTiming && PERFECT_TIMING_NO_LAND_INSIDE_ROPE || !bLandInsideRope;
}
