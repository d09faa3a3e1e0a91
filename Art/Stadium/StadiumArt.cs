/*
 * Builds the stadium's scene from meshes and pictures that are made once and kept for the life of
 * the program. MakeAhead forces that work early; Build, ShaftMaterial and MakeSmallerAhead read
 * the same Lazy, so whichever comes first pays for it. Build hangs a node for each mesh under one
 * root and hands the nodes and materials to StadiumView, which switches them for the camera.
 * Register stands apart and sets only the ground shadows.
 */
namespace DuridaRuvir;

/// <summary>
/// Everything round the players. Meshes and pictures are made on a worker while the window opens.
/// </summary>
internal static class StadiumArt
{
    /// <summary>
    /// Constructing it is the whole work: the field initializers run one after another on the
    /// thread that first asks for All.Value.
    /// </summary>
    private sealed record Made
    {
        public readonly Mesh Ground = Grass.Ground(), Lines = Pitch.Lines(), FlatLines = Pitch.FlatLines(),
            LongLines = Pitch.LongLines();
        public readonly (Mesh Pitch, Mesh Menus) Blades = Grass.Standing();
        public readonly Mesh Wear = Marks.Wear(), Spot = Marks.Spot(), Contact = Marks.Contact(), BoardLight = Boards.Light(),
            Crowd = GoalEnd.Crowd();
        public readonly (Mesh Behind, Mesh Others) Stand = Stands.Build(), Board = Boards.Build(), Far = FarStands.Build();
        public readonly Texture GrassPicture = Grass.Picture(), WearPicture = Marks.WearPicture(), SpotPicture = Marks.SpotPicture(),
            BoardPicture = Boards.Picture();
        public readonly Texture Crowds = People.Picture(), FarPeople = FarStands.Picture(), Halo = Lamps.HaloPicture(),
            Shaft = Lamps.ShaftPicture();
        public readonly Mesh FarBulbs = Lamps.Bulbs(true), FarHalos = Lamps.Halos(true);
        /// <summary>
        /// Each row holds the same bulbs twice, with the colour 0x2A3690 for unlit ones and without
        /// it for lit ones, so lighting a row only swaps nodes.
        /// </summary>
        public readonly (Mesh Off, Mesh On, Mesh Halo)[] Rows =
            [.. Enumerable.Range(0, Lamps.Count).Select(static i =>
                (Lamps.Bulbs(false, i, 0x2A3690), Lamps.Bulbs(false, i), Lamps.Halos(false, i)))];
    }

    /// <summary>
    /// Lazy lets one thread run the factory while others wait for its result. An exception is kept
    /// too and thrown again at each later read.
    /// </summary>
    private static readonly Lazy<Made> All = new(static () => new Made());

    /// <summary>The layer of the rows of lamps at the left; so many.</summary>
    public const string LeftLamps = "LeftLamps";
    private const int AtLeft = 4;

    public static void MakeAhead() => _ = All.Value;
    /// <summary>
    /// Makes the pictures first if nobody has, then handles just these five.
    /// </summary>
    public static void MakeSmallerAhead()
    {
        var m = All.Value;
        foreach (var t in (Texture[])[m.Crowds, m.FarPeople, m.GrassPicture, m.BoardPicture, m.WearPicture]) t.MakeSmaller();
    }

    /// <summary>
    /// X changes its sign and the height is 1: the first entry becomes the direction (0.62, 1,
    /// 0.55) with strength 0.42.
    /// </summary>
    public static void Register()
    {
        // The star of shadows says floodlight, and one of them is the strong lamp that gives bodies their shape.
        Graphics.Shadows = [.. new (float X, float Z, float Strength)[] { (-0.62f, 0.55f, 0.42f), (0.62f, 0.55f, 0.13f),
            (-0.55f, -0.70f, 0.13f), (0.55f, -0.70f, 0.08f) }
            .Select(static f => new GroundShadow(new Vector3(-f.X, 1, f.Z), Color.Rgb(0x03201C, f.Strength)))];
    }

    public static Material ShaftMaterial() =>
        new() { Name = "shaft", Shading = Shading.Glow, Texture = All.Value.Shaft, Fog = false, DoubleSided = true, Order = 1 };

    /// <summary>
    /// The root sits at the goal line, so the parts are placed relative to it. Every call shares
    /// the meshes and pictures of All but makes new materials, except for what Marks.Soft supplies.
    /// </summary>
    [Template("Stadium")]
    private static Node Build()
    {
        var m = All.Value;
        var root = new Node("Stadium") { LocalPosition = new Vector3(0, 0, Metres.GoalLine) };
        Material solid = new() { Name = "stadium", Shading = Shading.Painted },
            bright = new() { Name = "lamps", Shading = Shading.Flat, Fog = false };
        // Both board nodes share this material, and StadiumView gets it as Arrows: a new texture
        // or offset there changes all the boards at once.
        Material boards = new() { Name = "boards", Shading = Shading.Painted, Texture = m.BoardPicture, Emission = 1 };
        Material people = new()
        {
            Name = "crowd", Shading = Shading.Crowd, Texture = m.Crowds, Blend = true, DoubleSided = true,
            Order = -2
        };
        Material far = new() { Name = "far crowd", Shading = Shading.Crowd, Texture = m.FarPeople, Far = true };
        // From the pitch the roof at the side reaches before the far lamps: cut out of their glow, its end would hang in the air.
        Material halo = Halo("halo", onTop: false), farHalo = Halo("far halo", onTop: true);
        var blades = new Material { Name = "blades", Shading = Shading.Painted, DoubleSided = true };

        var lights = root.Add("Lights");
        Floodlight.AddLights(lights);
        Put("Pitch", m.Ground, new Material { Name = "grass", Shading = Shading.Painted, Texture = m.GrassPicture });
        Put("Wear", m.Wear, Laid("wear", m.WearPicture, -2));
        Put("Spot", m.Spot, Laid("spot", m.SpotPicture, -1)).Layer = Layers.Get("Spot");
        Put("Contact", m.Contact, Laid("contact", Marks.Soft.Value, -1, 0.5f));
        Put("Stands", m.Stand.Others, solid);
        Put("Boards", m.Board.Others, boards);
        Put("Crowd", m.Far.Others, far);
        // StadiumView switches these off when the camera looks towards the pitch. The empty Lamps
        // node must stay last, because Lamp finds its parent with behind[^1]; as a parent it hides
        // the rows without touching which of them are lit.
        var behind = new[]
        {
            Put("StandBehind", m.Stand.Behind, solid), Put("BoardsBehind", m.Board.Behind, boards),
            Put("CrowdBehind", m.Crowd, people), Put("FarBehind", m.Far.Behind, far),
            Put("BoardLight", m.BoardLight, new Material { Name = "light of the boards", Shading = Shading.Glow, Order = -1 }),
            root.Add("Lamps", static _ => { }),
        };
        // StadiumView declares these fields as null! or empty, so whatever it switches has to be
        // assigned here.
        root.Add<StadiumView>(v =>
        {
            (v.Lights, v.Behind, v.Near, v.Far, v.Arrows) = (lights, behind, people, far, boards);
            (v.Lines, v.FlatLines, v.LongLines) = (Put("Lines", m.Lines, solid), Put("FlatLines", m.FlatLines, solid),
                Put("LongLines", m.LongLines, solid));
            (v.Blades, v.MenuBlades) = (Put("Blades", m.Blades.Pitch, blades), Put("MenuBlades", m.Blades.Menus, blades));
            // DressBoards(null) puts this picture back after another has been shown.
            v.OwnBoards = m.BoardPicture;
            v.Flashes = new Flashes(root);
            v.FarLamps = [Put("FarBulbs", m.FarBulbs, bright), Put("FarHalos", m.FarHalos, farHalo)];
            // The order of the rows is the order of lighting: with seven rows, LightLamps(0.5f)
            // rounds 3.5 up and lights rows 0 to 3.
            v.Rows = [.. m.Rows.Select((r, i) => new StadiumView.LampRow(
                Lamp($"Off{i}", r.Off, bright, i), Lamp($"On{i}", r.On, bright, i), Lamp($"Halo{i}", r.Halo, halo, i)))];

            Node Lamp(string name, Mesh mesh, Material material, int row)
            {
                var n = Put(name, mesh, material, behind[^1]);
                // Rows 0 to 3 get the layer, in all three of their nodes, so a lit and an unlit
                // row are treated alike.
                if (row < AtLeft) n.Layer = Layers.Get(LeftLamps);
                return n;
            }
        });
        return root;

        // Without a parent the node goes under the root. The node is returned so that callers can
        // set its layer or give it to StadiumView.
        Node Put(string name, Mesh mesh, Material material, Node? under = null) =>
            (under ?? root).Add(name, n => n.Add<MeshRenderer>(r => (r.Mesh, r.Material) = (mesh, material)));

        Material Halo(string name, bool onTop) => new()
        {
            Name = name, Shading = Shading.Glow, Texture = m.Halo, Fog = false, DoubleSided = true, OnTop = onTop,
            Color = new Color(1, 1, 1, 0.9f), Order = 1
        };

        static Material Laid(string name, Texture picture, int order, float alpha = 1) =>
            new() { Name = name, Shading = Shading.Painted, Texture = picture, Blend = true, Order = order, Alpha = alpha };
    }
}
