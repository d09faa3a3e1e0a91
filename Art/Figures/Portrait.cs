namespace DuridaRuvir;

/// <summary>
/// The four coaches before a camera of their own, for pictures of them: <c>Portraits/coach0</c> to 3 from the collar up,
/// <c>Portraits/joy0</c> to 3 with a fist in the air. The camera sees nothing but them.
/// </summary>
internal static class Portrait
{
    private const string Layer = "Portrait";

    private static readonly string[] Coaches = ["coach", "coach2", "coach3", "coach4"];
    private static readonly Shots.Shot Face = new(new(0, 1.68f, 4.2f), new(0, 1.675f, 0), 5.9f),
        Joy = new(new(0, 1.55f, 4.2f), new(0, 1.50f, 0), 20);

    [Template("Portraits/coach0"), Template("Portraits/coach1"), Template("Portraits/coach2"), Template("Portraits/coach3"),
     Template("Portraits/joy0"), Template("Portraits/joy1"), Template("Portraits/joy2"), Template("Portraits/joy3")]
    private static Node Build(string path)
    {
        bool joy = path.Contains("joy", StringComparison.Ordinal);
        var root = new Node(path);
        var look = new FigureLook { Role = Role.Coach, Person = Coaches[path[^1] - '0'] };
        var coach = FigureArt.Build("Coach", look, Outfit.Coach, default, joy ? 9 : 0, joy ? "pose_fist" : "pose_idle",
            joy ? Mood.Joy : Mood.Calm);
        coach.Parent = root;
        coach.SetLayerBelow(Layers.Get(Layer));
        foreach (var r in coach.GetAllBelow<MeshRenderer>()) r.CastsShadow = false;
        Shots.Add(root, "Camera", joy ? Joy : Face).Need<Camera>().LayerMask = Layers.Mask(Layer);
        return root;
    }
}
