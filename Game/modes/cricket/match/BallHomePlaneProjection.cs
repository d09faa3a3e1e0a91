namespace DuridaRuvir;

/// <summary>A ring that shows where the ball is going to arrive, and closes as it comes.</summary>
public sealed class BallHomePlaneProjection : Component
{
    public Node transRing = null!;
    public float distMax = 10, scaleStart = 1, scaleEnd = 2, alphaStart = 0.1f, alphaEnd = 1, posYScale = 0.3f;
    public Material mat = null!;
    public bool bDeactivate;

    public void Reset() { }
    public void OnBallReleased() { }
    public void OnBallCollision() { }
}
