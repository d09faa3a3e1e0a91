namespace DuridaRuvir;

/// <summary>The camera sets of both sides of the pitch, as the match finds them: "CameraMain" and the drifting "CamIntro", which is off.</summary>
internal static class CameraArt
{
    private const float IntroTime = 1.8f, Sideways = 0.5f, Up = 0.2f;

    [Template("Cameras/striking")]
    private static Node Striking() => Build("striking", "striking", "introStriker");

    [Template("Cameras/keeping")]
    private static Node Keeping() => Build("keeping", "keeping", "introKeeper");

    private static Node Build(string name, string main, string intro)
    {
        var root = new Node(name);
        root.Add<PlayerSide>(s => s.Keeps = name == "keeping");
        Shots.Add(root, "CameraMain", main);
        var n = Shots.Add(root, "CamIntro", intro);
        n.SetActive(false);
        n.Add<Animation>(a =>
        {
            a.Joints = [n];
            a.AddClip(Drift(intro));
        });
        return root;
    }

    private static Clip Drift(string name)
    {
        var shot = Shots.Table[name];
        var right = Vector3.Normalize(Vector3.Cross(shot.At - shot.From, Vector3.UnitY)) * (Sideways / 2);
        Shots.Shot from = shot with { From = shot.From - right }, to = shot with { From = shot.From + right + new Vector3(0, Up, 0) };
        return new Clip
        {
            Name = name, Length = IntroTime, Times = [0, IntroTime], Joints = [[Shots.Aim(from)], [Shots.Aim(to)]],
            Hips = [Metres.ToWorld(from.From.X, from.From.Y, from.From.Z), Metres.ToWorld(to.From.X, to.From.Y, to.From.Z)],
        };
    }
}
