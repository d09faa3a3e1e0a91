namespace DuridaRuvir;

/// <summary>
/// Who stands behind a screen: <c>Resources.Instantiate("Backdrops/menu")</c> gives the figures with a camera of their own, drawn over the
/// match's while it is on. Places are in metres.
/// </summary>
internal static partial class Backdrop
{
    private sealed record Actor(Outfit Outfit, int Skin, Hair Hair, int HairColor, Vector3 Place, float Yaw, string Pose, int Number = 9, bool Joy = false, bool Tracksuit = false, bool Keeper = false);
    private sealed record Stage(string Shot, Actor[] Actors, Vector3[] Balls, int Paper = 0);

    private const int Dark = 0x1C1420;

    private static readonly Dictionary<string, Stage> Table = new()
    {
        ["menu"] = new("menu", [new(Outfit.Home, 2, Hair.Afro, 0x1A1016, new(1.40f, 0, 40.75f), -23, "pose_foot", 0)], [new(1.13f, 0.11f, 41.12f)]),
        ["mode"] = new("menu", [new(Outfit.Home, 0, Hair.Swept, 0x6B3A1E, new(0.83f, 0, 40.7f), 35.5f, "pose_kick")], [new(0.70f, 0.86f, 42.75f)]),
        ["keep"] = new("menu", [new(Outfit.Home, 1, Hair.Crop, Dark, new(1.05f, 0, 40.9f), -2, "pose_ready", 1, Keeper: true)], [new(0.93f, 1.08f, 42.4f)]),
        ["cheer"] = new("cheer", [new(Outfit.Home, 1, Hair.Swept, Dark, new(1.52f, 0, 12.7f), -17, "pose_cheer", Joy: true)], [], 150),
        ["out"] = new("out", [new(Outfit.Home, 1, Hair.Swept, Dark, new(1.42f, 0, 12.6f), -31.5f, "pose_sad")], []),
        ["tired"] = new("tired", [new(Outfit.Home, 1, Hair.Swept, Dark, new(1.45f, 0, 12.9f), -35.5f, "pose_tired")], [new(0.42f, 0.11f, 12.7f)]),
        ["outKeeper"] = new("out", [new(Outfit.Home, 1, Hair.Crop, Dark, new(1.42f, 0, 12.6f), -31.5f, "pose_sad", 1, Keeper: true)], []),
        ["tiredKeeper"] = new("tired", [new(Outfit.Home, 1, Hair.Crop, Dark, new(1.45f, 0, 12.9f), -35.5f, "pose_tired", 1, Keeper: true)], [new(0.42f, 0.11f, 12.7f)]),
        ["photo"] = new("photo", [new(Outfit.Home, 1, Hair.Swept, Dark, new(0, 0, 12.9f), 16, "pose_slide", Joy: true)], [], 70),
        ["photoKeeper"] = new("photo", [new(Outfit.Home, 1, Hair.Crop, Dark, new(0, 0, 12.9f), 16, "pose_slide", 1, Joy: true, Keeper: true)], [], 70),
        ["versus"] = new("versus", [
            new(Outfit.Home, 1, Hair.Swept, Dark, new(-1.60f, 0, 13.4f), 41, "pose_foot"),
            new(Outfit.Red, 2, Hair.Crop, Dark, new(1.60f, 0, 13.4f), -41, "pose_fold", 10)], [new(-1.19f, 0.11f, 13.70f)]),
        ["champion"] = new("champion", [
            new(Outfit.Home, 1, Hair.Swept, Dark, new(0, 0, 13), 0, "pose_lift", Joy: true),
            new(Outfit.Home, 3, Hair.Afro, 0x15100F, new(-1.25f, 0, 12.3f), 20, "pose_cheer", Joy: true),
            new(Outfit.Home, 0, Hair.Bun, 0x8A4B22, new(1.25f, 0, 12.3f), -20, "pose_cheer", Joy: true),
            new(Outfit.Home, 2, Hair.Crop, Dark, new(-2.35f, 0, 11.6f), 28.6f, "pose_cheer", Joy: true),
            new(Outfit.Home, 1, Hair.Swept, 0x5B2F1C, new(2.35f, 0, 11.6f), -28.6f, "pose_cheer", Joy: true)], [], 190),
        ["save"] = new("menu", [new(Outfit.Home, 2, Hair.Crop, Dark, new(1.25f, 0, 40.75f), -14, "pose_hold", 1, Keeper: true)], []),
        ["splash"] = new("menu", [new(Outfit.Home, 2, Hair.Afro, 0x1A1016, new(1.40f, 0, 40.75f), -23, "pose_foot", 0)], [new(-0.28f, 0.11f, 41.12f)]),
        ["toss"] = new("toss", [], []),
        ["landed"] = new("menu", [], []),
        ["cup"] = new("cup", [], []),
        ["box"] = new("box", [], []),
        ["boxOpen"] = new("boxOpen", [], []),
        ["undo"] = new("undo", [], []),
        ["net"] = new("net", [], []),
        ["coach"] = new("coach", [new(Outfit.Coach, 3, Hair.Cap, 0x15100F, new(1.5f, 0, 12.6f), -20, "pose_foot", 0, true, true)], []),
        ["coachBusy"] = new("coach", [new(Outfit.Coach, 1, Hair.Cap, Dark, new(1.5f, 0, 12.6f), -28.6f, "pose_point", 0, Tracksuit: true)], []),
    };

    [Template("Backdrops/menu"), Template("Backdrops/mode"), Template("Backdrops/keep"), Template("Backdrops/cheer"), Template("Backdrops/out"), Template("Backdrops/tired"),
     Template("Backdrops/outKeeper"), Template("Backdrops/tiredKeeper"),
     Template("Backdrops/save"), Template("Backdrops/splash"), Template("Backdrops/toss"), Template("Backdrops/landed"), Template("Backdrops/cup"),
     Template("Backdrops/box"), Template("Backdrops/boxOpen"), Template("Backdrops/undo"), Template("Backdrops/net"),
     Template("Backdrops/photo"), Template("Backdrops/photoKeeper"), Template("Backdrops/versus"), Template("Backdrops/champion"), Template("Backdrops/coach"), Template("Backdrops/coachBusy")]
    private static Node Build(string path)
    {
        string name = path["Backdrops/".Length..];
        var stage = Table[name];
        var root = new Node(path);
        Shots.Add(root, "Camera", stage.Shot).Need<Camera>().Order = 1;
        foreach (var a in stage.Actors)
        {
            var look = new FigureLook { Hair = a.Hair, Number = a.Number, Joy = a.Joy, Tracksuit = a.Tracksuit, Keeper = a.Keeper };
            var player = FigureArt.Build("Player", look, a.Outfit, a.Skin, a.HairColor, a.Place, a.Yaw, a.Pose);
            player.Parent = root;
            if (a.Pose == "pose_hold") HoldBall(player);
        }
        foreach (var b in stage.Balls) BallArt.Plain("Ball", b).Parent = root;
        AddProps(root, name);
        if (stage.Paper > 0) root.Add("Paper", n => Paper(n, stage.Paper, Shots.Table[stage.Shot].At));
        return root;
    }

    /// <summary>Between the palms.</summary>
    private static void HoldBall(Node player)
    {
        var palm = Metres.ToUnits(0, -0.11f, 0);
        var between = (player.FindDeep("handL")!.TransformPoint(palm) + player.FindDeep("handR")!.TransformPoint(palm)) / 2;
        var ball = BallArt.Plain("Ball", default);
        ball.Parent = player;
        ball.Position = between + player.Forward * 0.2f;
    }

    private static readonly int[] PaperColors = [0xFFD21E, 0xFFFFFF, 0x2F4BFF, 0xFF6B2C];

    /// <summary>Strips that fall for a win.</summary>
    private static void Paper(Node n, int count, Vector3 around)
    {
        n.LocalPosition = Metres.ToWorld(around.X, around.Y, around.Z + 1.4f);
        n.Add<Particles>(p =>
        {
            p.Material = new Material { Name = "paper", Shading = Shading.Flat, DoubleSided = true, Fog = false };
            (p.Gravity, p.Drag, p.Count) = (new Vector3(0, -5, 0), 1.6f, count);
            p.Items = new Particles.Particle[count];
            for (int i = 0; i < count; i++)
                p.Items[i] = new Particles.Particle
                {
                    Position = new Vector3(Rng.Range(-15f, 15f), Rng.Range(-8f, 14f), Rng.Range(-10f, 10f)), Velocity = new Vector3(0, -2, 0),
                    Turn = new Vector3(Rng.Range(0f, 6f), Rng.Range(0f, 6f), Rng.Range(0f, 6f)), Spin = new Vector3(Rng.Range(-4f, 4f), Rng.Range(-2f, 2f), Rng.Range(-4f, 4f)),
                    Size = new Vector2(Rng.Range(0.17f, 0.32f), Rng.Range(0.45f, 0.7f)), Color = Color.Rgb(PaperColors[i % PaperColors.Length]).Packed, Life = 30,
                };
        });
    }
}
