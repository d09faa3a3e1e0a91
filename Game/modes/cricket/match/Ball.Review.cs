namespace DuridaRuvir;

// Time slows at the three moments that a review looks at.
public sealed partial class Ball
{
    public static int drsWrongDecisionProb = 50;
    public static bool mePitchingOutsideLegDontAppeal = true;

    public bool bTSAIgnoreDelay = true;
    public float drsPitchingTime, drsHittingBatsmanTime, drsHittingStumpsCenterTime, drsHittingStumpsFrontTime;
    public int indxTSAC_Pitching = -1, indxTSAC_Hitting = -1, indxTSAC_Wickets = -1;

    public void SetupTimeScaleAnimator(float delay) { }
    public void SetupLBWDRSTimings() { }
    public void SetupLBWDRSTimeScaleAnimator(float delay) { }
    public void SkipLBWDRS() { }
}
