namespace DuridaRuvir;

// The computer plays him: direction, stroke, step and timing, each with its chance of going wrong.
public sealed partial class Batsman
{
    public const int iLATERALSPEED_MAX = 6;
    public const float D_PERFECT_Y = 0.09f, D_EDGE_Y = 0.2f;

    /// <summary>Percent, new for every ball.</summary>
    public int probGapAgainstDeliveryLine = 50, straightOffProb = 25, straightOnProb = 25, arielShotProb = 30, edgeProb = 25,
        missTimeProb = 25;
    public float ballLeaveProb = 60;
    public float AI_MISS_TIME_ABSDELTA_MIN = 0.03f, AI_MISS_TIME_ABSDELTA_MAX = 0.1f;
    public int aiSlowMoProb = 20;
    public float[] aipcOutBowler = [];
    public float outProbSpeedFactor = 0.1f, outProbSwingFactor = 0.1f;
    /// <summary>Lets every ball pass.</summary>
    public bool bAILeave;
    /// <summary>Percent chance that this ball gets him out: by its speed and swing, by power-ups, and both.</summary>
    public float aiOutProbBowler_Controls, aiOutProbBowler_Powerups, aiOutProbBowler;

    /// <param name="ballReleaseCallbackDelay">How late the news of the release came.</param>
    public void SelectShot(float ballReleaseCallbackDelay, bool bUseLastShot) { }
    public void SetupShot(float ballReleaseCallbackDelay) { }

    /// <summary>True for a step that will edge the ball.</summary>
    public bool FindLateralDisplacementReq(float[] dt2, out float disp)
    {
        disp = dt2[0] = 0;
        return false;
    }

    /// <summary>True for a stroke that comes at a wrong time.</summary>
    public bool MissTimeShot(ref float shotDelay) => false;
    /// <summary>True when he cannot be there in time.</summary>
    public bool SetLateralSpeed(float shotAnimStrikeDelay) => false;

    public void UpdateLOMatchAIBattingOutProb() { }
    public float GetOutProbBowler_Controls() => aiOutProbBowler_Controls;
    public float GetOutProbBowler_Powerups() => aiOutProbBowler_Powerups;
    public void UpdateLOMatchAIBattingParams() { }
    public static bool HadAIShotSelFailed() => false;
}
