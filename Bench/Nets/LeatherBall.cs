namespace DuridaRuvir;

/// <summary>What is seen of the ball of this sport: red, with a seam, and from the far end of the ground as large as it takes.</summary>
internal sealed class LeatherBall : Component
{
    /// <summary>Pixels across, of a picture 720 high.</summary>
    private const float Least = 6;
    private static readonly Lazy<Mesh> Made = new(Build);

    public static void Cover(Node ball)
    {
        ball.Need<MeshRenderer>().Hidden = true;
        ball.Add("Leather", static n =>
        {
            n.Add<MeshRenderer>(static r =>
                (r.Mesh, r.Material, r.CastsShadow) = (Made.Value, new Material { Name = "leather", Emission = 0.6f }, true));
            n.Add<LeatherBall>();
        });
    }

    protected override void LateUpdate()
    {
        if (Camera.Main is not { } camera) return;
        float far = Vector3.Distance(camera.Node.Position, Node.Position);
        float pixel = 2 * far * MathF.Tan(camera.FieldOfView * Mathx.Deg2Rad / 2) / 720;
        Node.LocalScale = new Vector3(MathF.Max(1, Least * pixel / (2 * Globals.inst.ballRad)));
    }

    private static Mesh Build()
    {
        const int Rings = 9;
        var s = new Solid { Bend = static (place, _) => place };
        var hoops = new Hoop[Rings];
        for (int i = 0; i < Rings; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * (i / (Rings - 1f) - 0.5f));
            hoops[i] = new Hoop(BallArt.Radius * sin, BallArt.Radius * cos, BallArt.Radius * cos);
        }
        s.Paint(0xC4202C).Loft(14, 2, hoops);
        s.Bend = null;
        s.Paint(0xFFF2E0).Torus(BallArt.Radius, 0.006f, 5, 24);
        return s.Build("leather");
    }
}
