namespace DuridaRuvir;

/// <summary>
/// The camera sets of both sides of the pitch, as the match finds them: "CameraMain", its ways, and the drifting "CamIntro", which is off.
/// </summary>
internal static class CameraArt
{
    private const float IntroTime = 1.8f, Sideways = 0.5f, Up = 0.2f;

    [Template("Cameras/striking")]
    private static Node Striking()
    {
        var root = Build("striking", "striking", "introStriker");
        // The scorer stands left of the ball; the goal stays in sight beside him.
        Way(root, "runUp", new(0.95f, new(2.6f, 4.2f, 23.1f), new(0.1f, 0.14f, 0), 20.8f, Ease.InOut));
        Way(root, "goal", new(0.62f, new(1.5f, 1.75f, 18.2f), new(-0.1f, 1.08f, 11), 24, Ease.InOut),
            new(1.6f, new(1.2f, 1.55f, 17.3f), new(-0.2f, 1.05f, 11), 23, Ease.Out));
        Way(root, "joy_slide", new(0.62f, new(1.5f, 1.55f, 18.7f), new(-0.1f, 0.92f, 11.5f), 24, Ease.InOut),
            new(1.6f, new(1.2f, 1.25f, 17.9f), new(-0.2f, 0.86f, 11.5f), 23, Ease.Out));
        foreach (var runs in (ReadOnlySpan<string>)["joy_run", "joy_wings"])
            Way(root, runs, new(0.65f, new(0.6f, 1.75f, 18.6f), new(-0.75f, 1.08f, 11.3f), 25, Ease.InOut),
                new(1.6f, new(-0.3f, 1.55f, 18.3f), new(-1.65f, 1.06f, 11.5f), 23.5f, Ease.Out));
        Way(root, "missed", new(0.7f, new(1.9f, 2.6f, 21.4f), new(-0.2f, 0.8f, 5.5f), 20.5f, Ease.InOut));
        Way(root, "next", new(0, new(0.6f, 3.1f, 25.6f), new(0, 0.95f, 0), 19.4f, Ease.Linear), Home("striking"));
        return root;
    }

    [Template("Cameras/keeping")]
    private static Node Keeping()
    {
        var root = Build("keeping", "keeping", "introKeeper");
        Way(root, "runUp", new(0.95f, new(-4.3f, 2.1f, -37), new(0, 1.95f, 0), 9.1f, Ease.InOut));
        // For a dive to the striker's right; the other side is the same in the mirror, and so all of these end in the middle.
        Way(root, "saved", new(0.8f, new(0, 2.2f, -36), new(1.4f, 1.06f, 0.5f), 7.4f, Ease.InOut),
            new(1.7f, new(0, 2.1f, -35), new(1.6f, 1.05f, 0.5f), 6.5f, Ease.Out));
        // After a catch on his feet he stands in the middle.
        foreach (var stands in (ReadOnlySpan<string>)["stand_round", "stand_clap"])
            Way(root, stands, new(0.8f, new(0, 2.2f, -36), new(0.1f, 1.06f, 0.5f), 8.4f, Ease.InOut),
                new(1.7f, new(0, 2.1f, -35), new(0.1f, 1.05f, 0.5f), 7.4f, Ease.Out));
        Way(root, "beaten", new(0.8f, new(0, 2.3f, -37), new(0.6f, 0.98f, 0), 8.7f, Ease.InOut));
        Way(root, "next", new(0, new(-5, 3.3f, -44), new(0, 2.3f, 0), 10.3f, Ease.Linear), Home("keeping"));
        return root;
    }

    /// <summary>The end of the way back to where the next kick is seen from. It is there before the ring lights up.</summary>
    private static CameraTrack.Key Home(string shot) =>
        new(0.4f, Shots.Table[shot].From, Shots.Table[shot].At, Shots.Table[shot].Angle, Ease.Out);

    /// <summary>A way of the main camera, in metres. One with the name of a clip belongs to it.</summary>
    private static void Way(Node root, string name, CameraTrack.Key first, CameraTrack.Key? then = null) =>
        root.Add(name).Add<CameraTrack>(t =>
        t.Keys = [.. (then is { } second ? new[] { first, second } : [first])
            .Select(static k => k with { From = Metres.ToWorld(k.From.X, k.From.Y, k.From.Z),
            At = Metres.ToWorld(k.At.X, k.At.Y, k.At.Z) })]);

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
