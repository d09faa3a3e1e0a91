namespace DuridaRuvir;

// The ball of the match at a new size, the stumps, and where the ball may arrive before the batsman.
public sealed partial class Nets
{
    private const float BallRadius = 0.11f;
    /// <summary>Upright, two units before the stumps: what is neither wide nor too high or low.</summary>
    private static readonly (Vector3 Min, Vector3 Max) HomePlane = (new(-0.87f, 0.6f, 2), new(2, 2.3f, 2));

    private static void AddBall(Node pitch)
    {
        var ball = InPlay.Ball;
        ball.Node.LocalScale *= BallRadius / Globals.inst.ballRad;
        ball.goBallShadow.LocalScale *= BallRadius / Globals.inst.ballRad;
        Globals.inst.ballRad = BallRadius;
        LeatherBall.Cover(ball.Node);
        (ball.goStmpsSet1, ball.goStmpsSet2) = (pitch.FindDeep("Stumps1"), pitch.FindDeep("Stumps2"));
        ball.SetStumpBounds();

        var (min, max) = HomePlane;
        Globals.homePlaneRect = pitch.Add("HomePlane");
        (Globals.homePlaneRect.LocalPosition, Globals.homePlaneRect.LocalScale) = ((min + max) / 2, (max - min) with { Z = 1 });
        var ring = new Solid().Torus(0.04f, 0.003f, 6, 32).Build("ring");
        var material = new Material { Name = "ring", Shading = Shading.Flat, Blend = true, Fog = false, Order = 3 };
        pitch.Add("HomePlaneProjection", n =>
        {
            n.LocalPosition = new Vector3(0, 0, min.Z);
            n.Add<MeshRenderer>(r => (r.Mesh, r.Material) = (ring, material));
            // Seen on the whole way, from the bowler's hand on.
            Globals.ballHomePlaneProj = n.Add<BallHomePlaneProjection>(p => (p.transRing, p.mat, p.distMax) = (n, material, 40));
        });
    }
}
