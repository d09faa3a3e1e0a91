namespace DuridaRuvir;

// The ball of the match at a new size, the stumps, and the ring before the batsman.
public sealed partial class Nets
{
    private const float BallRadius = 0.11f;

    private static void AddBall(Node pitch)
    {
        InPlay.Ball.Node.LocalScale *= BallRadius / Globals.inst.ballRad;
        Globals.inst.ballRad = BallRadius;
        Globals.ballHomePlaneProj = pitch.Add("HomePlaneProjection").Add<BallHomePlaneProjection>();
    }
}
