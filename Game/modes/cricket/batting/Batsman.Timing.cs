namespace DuridaRuvir;

// When a stroke must begin and where he must stand for it to meet the ball, and how exact the player has to be.
public sealed partial class Batsman
{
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

    /// <param name="dt2">Receives when the ball is there.</param>
    /// <param name="disp">How far from his place he has to stand.</param>
    public bool ComputeDispForPerfectStrike(float[] dt2, out float disp)
    {
        disp = dt2[0] = 0;
        return false;
    }

    public void UpdatePerfectStrikePos() { }
    public Vector3 GetPerfectStrikePos() => perfectStrikePos;
    /// <summary>Seconds after the release at which the stroke must begin.</summary>
    public float GetPefectShotDelay() => 1;

    public void ReadDynamicPerfectTimingMaxDelay() { }
    public void SaveDynamicPerfectTimingMaxDelay() { }
    public void UpdateDDTT(float delta) { }
    public void OnLowEngagement() { }
    public float GetLowEngagementThresh() => dptt_LowEngagementThresh;
    public void UpdateDpttVariables() { }

    public float GetAssistSP() => assistBatSP;
    public float GetAssistPow() => assistBatPowTiming;
    public float GetAssistTotal() => assistBatSP + assistBatPowTiming;
    public bool IsAssisted() => bAssisted;
    public void UpdateAssistParams() { }
    public float GetAssistDeg() => 0;
    public static float GetHSEngagementBasedDifficultyRunsF() => Globals.batsman?.ebdHSRunsF ?? 1;
    public static float GetLoMatchEngagementBasedDifficultyRunsF() => Globals.batsman?.ebdLoMatchRunsF ?? 1;
    public bool PlayerStrokeShouldClearBoundary() => !bLandInsideRope;
}
