namespace DuridaRuvir;

// What a bowled ball meets: the bat, the stumps, the body, the bowler. Each is told once a delivery.
public sealed partial class Ball
{
    public bool collidedWithBat, collidedWithBatsman, collidedWithWicket, collidedWithBowler, bPassedStumpsWithoutCollision;
    public LBWData lbwData;
    /// <summary>Steps of the search for the bat, in seconds and units.</summary>
    public float simStep = 0.005f, simBinStepMin = 0.0005f, sweepDist = 0.1f, simStepAdaptiveBinScale = 0.1f, simStepAdaptiveF = 0.5f;
    public bool bUseAdaptiveSimStep = true;

    public LBWData GetLBWData() => lbwData;
    public bool DidHitBatOrBody() => collidedWithBat || collidedWithBatsman;
    public bool DidHitBody() => collidedWithBatsman;
}
