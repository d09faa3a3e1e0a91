namespace DuridaRuvir;

/// <summary>
/// The batsman as he stands on his bat's line: the man, the bat in his upper hand, and a bat without a picture that a ball meets.
/// </summary>
internal static class BatsmanArt
{
    private static readonly FigureLook Look = new() { Role = Role.Batsman, Person = "hero", Number = 9 };
    private static readonly Lazy<Mesh> Bat = new(BuildBat), Helmet = new(BuildHelmet);

    [Template("Characters/batsman")]
    private static Node Build()
    {
        var root = new Node("batsman");
        var man = FigureArt.Build("Man", Look, Outfit.Home, default, 0);
        (man.LocalPosition, man.LocalRotation, man.LocalScale) = (Strokes.Stance, Doll.Turn(Strokes.Yaw), new Vector3(Doll.Scale));
        man.Parent = root;
        FigureArt.Colliders(man, "Batsman");
        var animation = man.Need<Animation>();
        var hand = animation.Joints[Joint.HandL];
        // The turn of the bat in the hand is one more joint. Below it a unit is one of the world's again.
        var grip = new Node("Grip", hand) { LocalPosition = Metres.ToUnits(0, -0.07f, 0), LocalScale = new Vector3(1 / Doll.Scale) };
        var rest = new Node("BatRest", grip) { LocalPosition = new Vector3(0, 0, -DuridaRuvir.Bat.Upper) };
        rest.Add("d_Bat").Add("Picture", static n =>
        {
            n.LocalScale = new Vector3(Doll.Scale);
            n.Add<MeshRenderer>(static r => (r.Mesh, r.Material, r.CastsShadow) = (Bat.Value, new Material { Name = "bat" }, true));
        });
        animation.Joints = [.. animation.Joints, grip];
        animation.Joints[Joint.Head].Add("d_Helmet").Add<MeshRenderer>(static r =>
            (r.Mesh, r.Material) = (Helmet.Value, new Material { Name = "helmet" }));

        var motion = root.Add("BatMotion");
        var blade = motion.Add("Blade");
        blade.Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0, 0, -0.02f), new Vector3(0.07f, 0.216f, 0.984f)));
        motion.Add<Animation>(a => a.Joints = [blade]);

        // From the off side: a ball on the ground from above, a lofted one from below.
        var cams = root.Add("SlowMoCams");
        See("CamGrounded", new Vector3(8.4f, 3.1f, 5.6f), new Vector3(-0.3f, 1.6f, 0.4f));
        See("CamAerial", new Vector3(8.4f, 0.8f, 4.4f), new Vector3(-0.3f, 1.9f, 0.5f));
        return root;

        void See(string name, Vector3 from, Vector3 at)
        {
            var cam = cams.Add(name);
            (cam.LocalPosition, cam.LocalRotation) = (from, Mathx.LookRotation(at - from, Vector3.UnitY));
            Shots.Lens(cam, 30, 60, 500);
            cam.SetActive(false);
        }
    }

    /// <summary>Its z axis runs up the handle, its face looks along -x.</summary>
    private static Mesh BuildBat()
    {
        var s = new Solid();
        s.Paint(0xE9C48A).At(0, 0, 0, 90).Loft(6, 5, new(-0.256f, 0.012f, 0.050f), new(-0.20f, 0.020f, 0.054f), new(0.18f, 0.016f, 0.054f),
            new(0.236f, 0.012f, 0.03f));
        s.Paint(0x2F4BFF).At(0, 0, 0, 90).Loft(8, 2, new(0.22f, 0.016f, 0.018f), new(0.53f, 0.016f, 0.018f));
        return s.Build("bat");
    }

    private static Mesh BuildHelmet()
    {
        var s = new Solid();
        // The front ends above his eyes, the back covers his neck.
        s.Paint(0x16206E).Loft(12, 2.9f, new(0.205f, 0.152f, 0.168f, 0, -0.002f), new(0.29f, 0.143f, 0.157f, 0, -0.002f),
            new(0.348f, 0.102f, 0.113f, 0, -0.006f), new(0.372f, 0.035f, 0.04f, 0, -0.006f));
        s.Loft(12, 2.9f, new(0.08f, 0.14f, 0.09f, 0, -0.075f), new(0.21f, 0.15f, 0.11f, 0, -0.06f));
        s.At(0, 0.212f, 0.185f, 8).Box(0.2f, 0.018f, 0.1f);
        s.Paint(0xD0D4E8);
        // Bars before the face, from ear to ear.
        foreach (float y in (ReadOnlySpan<float>)[0.03f, 0.08f, 0.13f]) s.At(0, y, 0.02f, 90).Torus(0.17f, 0.006f, 5, 10, 180);
        s.At(0, 0.08f, 0.19f).Box(0.012f, 0.11f, 0.01f);
        return s.Build("helmet");
    }
}
