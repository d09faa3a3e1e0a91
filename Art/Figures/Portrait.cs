namespace DuridaRuvir;

/// <summary>
/// People before a camera of their own, for pictures of them: <c>Portraits/coach0</c> to 3 from the collar up, <c>Portraits/joy0</c> to 3
/// with a fist in the air, <c>Portraits/player</c> and a <c>friend</c> of his. The camera sees nothing but them.
/// </summary>
internal static class Portrait
{
    private const string Layer = "Portrait";

    private static readonly string[] Coaches = ["coach", "coach2", "coach3", "coach4"];
    private static readonly Shots.Shot Face = new(new(0, 1.68f, 4.2f), new(0, 1.675f, 0), 5.9f),
        Joy = new(new(0, 1.55f, 4.2f), new(0, 1.50f, 0), 20);

    [Template("Portraits/coach0"), Template("Portraits/coach1"), Template("Portraits/coach2"), Template("Portraits/coach3"),
        Template("Portraits/joy0"), Template("Portraits/joy1"), Template("Portraits/joy2"), Template("Portraits/joy3"),
        Template("Portraits/player"), Template("Portraits/friend")]
    private static Node Build(string path)
    {
        bool joy = path.Contains("joy", StringComparison.Ordinal);
        var root = new Node(path);
        var (look, outfit) = path switch
        {
            "Portraits/player" => (new FigureLook { Role = Role.Mate, Person = "hero" }, Outfit.Home),
            "Portraits/friend" => (new FigureLook { Role = Role.Mate, Person = "mate1" }, Outfit.Home),
            _ => (new FigureLook { Role = Role.Coach, Person = Coaches[path[^1] - '0'] }, Outfit.Coach),
        };
        var person = FigureArt.Build("Person", look, outfit, default, joy ? 9 : 0, joy ? "pose_fist" : "pose_idle",
            joy || look.Role == Role.Mate ? Mood.Joy : Mood.Calm);
        person.Parent = root;
        person.SetLayerBelow(Layers.Get(Layer));
        foreach (var r in person.GetAllBelow<MeshRenderer>()) r.CastsShadow = false;
        Shots.Add(root, "Camera", joy ? Joy : Face).Need<Camera>().LayerMask = Layers.Mask(Layer);
        return root;
    }
}
