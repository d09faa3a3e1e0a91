namespace DuridaRuvir;

/// <summary>Where the cameras stand: place and aim in metres from the middle of the goal line, vertical angle at 16:9.</summary>
internal static class Shots
{
    public readonly record struct Shot(Vector3 From, Vector3 At, float Angle, float FogNear = 24, float FogFar = 120);

    public static readonly Dictionary<string, Shot> Table = new()
    {
        ["striking"] = new(new(0, 2.3f, 24), new(0, 1.02f, 0), 18.9f),
        ["keeping"] = new(new(-5, 2.6f, -40), new(0, 2.15f, 0), 10, 110, 500),
        ["introStriker"] = new(new(1.15f, 0.42f, 9.1f), new(-0.75f, 0.64f, 13.4f), 34, 30, 200),
        ["introKeeper"] = new(new(-1.9f, 0.55f, 4.6f), new(0.35f, 1.15f, 0.35f), 36, 30, 200),
        ["slowKick"] = new(new(3.1f, 0.35f, 11.7f), new(-0.12f, 0.80f, 11.15f), 36, 30, 200),
        ["slowSave"] = new(new(-3.1f, 1.5f, 5.4f), new(1.1f, 1.15f, 0.2f), 34, 30, 200),
        ["cheer"] = new(new(0, 0.85f, 17.6f), new(0, 1.62f, 11), 36),
        ["out"] = new(new(0, 1.25f, 17.2f), new(0, 1.18f, 11), 30),
        // So far from the goal that the scorer has room behind him.
        ["outKeeper"] = new(new(0, 1.25f, 20.4f), new(0, 1.18f, 14.2f), 30),
        ["menu"] = new(new(0, 0.78f, 44.2f), new(0, 1.15f, 41), 44, 30, 170),
        ["poses"] = new(new(0, 0.95f, 6.4f), new(0, 1.17f, 0), 23.5f, 30, 200),
        ["photo"] = new(new(0.35f, 0.62f, 16.6f), new(0, 1.02f, 12.4f), 34),
        ["net"] = new(new(0, 2.3f, 10.2f), new(0, 1.60f, 0), 33),
        ["tired"] = new(new(0, 1.05f, 17), new(0, 1.02f, 11), 30),
        ["toss"] = new(new(0, 0.55f, 44), new(0, 1.75f, 41), 44, 30, 170),
        ["versus"] = new(new(0, 1.12f, 17.6f), new(0, 1.20f, 11), 32),
        ["cup"] = new(new(0, 0.50f, 16.2f), new(0, 1.18f, 11), 34),
        ["champion"] = new(new(0, 0.42f, 16.4f), new(0, 1.68f, 12), 43.5f),
        ["shareSave"] = new(new(-0.8f, 1.1f, 6.2f), new(0, 1.25f, 0.8f), 36, 30, 200),
        ["undo"] = new(new(0.6f, 0.62f, 13.6f), new(-2.74f, 1.55f, 4.17f), 38),
        ["box"] = new(new(0, 1.30f, 15.4f), new(0, 0.62f, 11), 30),
        ["boxOpen"] = new(new(0, 1.25f, 16.7f), new(0, 0.20f, 11), 30),
        ["mine"] = new(new(0.3f, 1, 17.2f), new(-0.55f, 1.12f, 11), 33),
        ["coach"] = new(new(0, 1.05f, 17), new(0, 1.08f, 11), 30),
    };

    public static readonly Sky Night = new(Color.Rgb(0x070A26), Color.Rgb(0x141B5C), Color.Rgb(0x3B4BC4));

    /// <summary>The save of a ball that comes to x, y.</summary>
    public static Shot Save(Vector2 ball)
    {
        float side = ball.X < 0 ? -1 : 1;
        return new(new(ball.X - 1.7f * side, 0.75f * ball.Y + 0.75f, 3.9f), new(ball.X - 0.42f * side, ball.Y - 0.14f, 0.3f), 34, 30, 200);
    }

    public static Node Add(Node parent, string name, string shot) => Add(parent, name, Table[shot]);

    /// <summary>A camera that looks at its place in the world, whatever its parent. The parent may not be scaled.</summary>
    public static Node Add(Node parent, string name, Shot shot)
    {
        var n = new Node(name, parent);
        var from = Metres.ToWorld(shot.From.X, shot.From.Y, shot.From.Z);
        n.Position = from;
        n.Rotation = Aim(shot);
        Lens(n, shot.Angle, shot.FogNear * Metres.Units, shot.FogFar * Metres.Units);
        return n;
    }

    /// <summary>A camera of the match on that node; fog in units.</summary>
    public static void Lens(Node node, float angle, float fogNear, float fogFar) => node.Add<Camera>(c =>
    {
        (c.FieldOfView, c.Near, c.Far, c.Sky) = (angle, 0.5f, 2500, Night);
        c.Fog = new Fog(Color.Rgb(0x27349A), fogNear, fogFar);
    });

    public static Quaternion Aim(Shot shot) =>
        Mathx.LookRotation(Metres.ToUnits(shot.At) - Metres.ToUnits(shot.From), Vector3.UnitY);
}
