namespace DuridaRuvir;

/// <summary>Everything round the players. The meshes are made on a worker as soon as the program starts.</summary>
internal static class StadiumArt
{
    private sealed record Made
    {
        public readonly Mesh Bands = Pitch.Bands(), Lines = Pitch.Lines(), Roof = Stands.RoofEdge(), Foot = Stands.FootBoard(), Spectator = Spectators.Figure();
        public readonly (Mesh Behind, Mesh Others) Stand = Stands.Build(), Boards = Stands.Boards();
        public readonly (Mesh BehindSides, Mesh Behind, Mesh Others) Ribbons = Spectators.Ribbons();
        public readonly (InstancedRenderer.Instance[] Middle, InstancedRenderer.Instance[] Sides) Seats = Spectators.Seats();
        public readonly Texture BoardPicture = Stands.BoardPicture(), CrowdPicture = Spectators.Picture(), Halo = Lamps.HaloPicture(), Shaft = Lamps.ShaftPicture();
        public readonly Mesh FarBulbs = Lamps.Bulbs(true), FarHalos = Lamps.Halos(true), GoalShafts = Lamps.GoalShafts();
        public readonly (Mesh Off, Mesh On, Mesh Halo, Mesh Shaft)[] Rows =
            [.. Enumerable.Range(0, Lamps.Count).Select(static i => (Lamps.Bulbs(false, i, 0x2A3690), Lamps.Bulbs(false, i), Lamps.Halos(false, i), Lamps.RoofShaft(i)))];
    }

    private static readonly Lazy<Made> All = new(static () => new Made());

    public static void Register()
    {
        // The star of shadows says floodlight.
        Graphics.Shadows = [.. new (float X, float Z, float Strength)[] { (-0.62f, 0.55f, 0.19f), (0.62f, 0.55f, 0.19f), (-0.55f, -0.70f, 0.14f), (0.55f, -0.70f, 0.14f) }
            .Select(static f => new GroundShadow(new Vector3(-f.X, 1, f.Z), Color.Rgb(0x03201C, f.Strength)))];
        Host.Ahead(static () => _ = All.Value);
    }

    public static Material ShaftMaterial() =>
        new() { Name = "shaft", Shading = Shading.Glow, Texture = All.Value.Shaft, Fog = false, DoubleSided = true, Order = 1 };

    [Template("Stadium")]
    private static Node Build()
    {
        var m = All.Value;
        var root = new Node("Stadium") { LocalPosition = new Vector3(0, 0, Metres.GoalLine) };
        var solid = new Material { Name = "stadium" };
        var bright = new Material { Name = "lamps", Shading = Shading.Flat, Fog = false };
        Material crowd = new() { Name = "crowd", Shading = Shading.Flat, Texture = m.CrowdPicture, Blend = true, Order = -2 };
        Material boards = new() { Name = "boards", Shading = Shading.Flat, Texture = m.BoardPicture }, spectators = new() { Name = "spectators", Shading = Shading.Flat };
        Material halo = new() { Name = "halo", Shading = Shading.Glow, Texture = m.Halo, Fog = false, DoubleSided = true, Color = new Color(1, 1, 1, 0.9f), Order = 1 };
        var shaft = ShaftMaterial();

        var lights = root.Add("Lights");
        Floodlight.AddLights(lights);
        Put("Pitch", m.Bands, solid);
        Put("Lines", m.Lines, new Material { Name = "lines", Emission = 0.25f });
        Put("Stands", m.Stand.Others, solid);
        Put("Roof", m.Roof, new Material { Name = "roof edge", Shading = Shading.Flat });
        Put("Boards", m.Boards.Others, boards);
        Put("Crowd", m.Ribbons.Others, crowd);
        var behind = new[]
        {
            Put("StandBehind", m.Stand.Behind, solid), Put("BoardsBehind", m.Boards.Behind, boards), Put("CrowdBehind", m.Ribbons.Behind, crowd),
            root.Add("Lamps", static _ => { }),
        };
        root.Add<StadiumView>(v =>
        {
            (v.Lights, v.Behind) = (lights, behind);
            v.Foot = Put("FootBoard", m.Foot, bright);
            v.FarLamps = [Put("FarBulbs", m.FarBulbs, bright), Put("FarHalos", m.FarHalos, halo)];
            v.Rows = [.. m.Rows.Select((r, i) => new StadiumView.LampRow(
                Put($"Off{i}", r.Off, bright, behind[^1]), Put($"On{i}", r.On, bright, behind[^1]), Put($"Halo{i}", r.Halo, halo, behind[^1]), Put($"Shaft{i}", r.Shaft, shaft, behind[^1])))];
            v.GoalShafts = Put("GoalShafts", m.GoalShafts, shaft);
            v.SideRows = Put("SideRows", m.Ribbons.BehindSides, crowd);
            v.MiddleSeats = Seats("MiddleSeats", m.Seats.Middle);
            v.SideSeats = Seats("SideSeats", m.Seats.Sides);
        });
        return root;

        Node Put(string name, Mesh mesh, Material material, Node? under = null) => (under ?? root).Add(name, n => n.Add<MeshRenderer>(r => (r.Mesh, r.Material) = (mesh, material)));

        InstancedRenderer Seats(string name, InstancedRenderer.Instance[] seats) =>
            root.Add(name).Add<InstancedRenderer>(r => (r.Mesh, r.Material, r.Instances) = (m.Spectator, spectators, seats));
    }
}
