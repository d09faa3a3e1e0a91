namespace DuridaRuvir;

/// <summary>
/// The spectators as pictures of amounts: red is skin, green takes the shirt's colour, blue is white. So one picture dresses every nation.
/// </summary>
internal static class People
{
    public const int Kinds = 16, Poses = 4;
    /// <summary>Metres that the picture of one shows.</summary>
    public const float Wide = 0.80f, High = 1.20f;
    private const int Width = 64, Height = 96;
    private const float PixelsAMetre = 77.5f;

    private static readonly Lazy<List<(Color Amounts, Vector2[] Corners)>[,]> Shapes = new(Read);

    private static List<(Color, Vector2[])>[,] Read()
    {
        using var file = typeof(People).Assembly.GetManifestResourceStream("People.txt")!;
        using var lines = new StreamReader(file);
        var all = new List<(Color, Vector2[])>[Kinds, Poses];
        string[] poses = ["calm", "arms", "jump", "woe"];
        var shapes = new List<(Color, Vector2[])>();
        while (lines.ReadLine() is { } line)
        {
            if (line[0] == '#') continue;
            var words = line.Split(' ');
            if (words.Length == 2)
            {
                all[int.Parse(words[0], CultureInfo.InvariantCulture), Array.IndexOf(poses, words[1])] = shapes = [];
                continue;
            }
            var n = Array.ConvertAll(words, static w => float.Parse(w, CultureInfo.InvariantCulture));
            shapes.Add((new Color(n[0], n[1], n[2]),
                [.. Enumerable.Range(0, n.Length / 2 - 1).Select(i => new Vector2(n[2 * i + 3], n[2 * i + 4]))]));
        }
        return all;
    }

    /// <param name="p">The picture.</param>
    /// <param name="kind">Who.</param>
    /// <param name="pose">Calm, arms up, jumping, woe.</param>
    /// <param name="foot">In pixels.</param>
    /// <param name="scale">Pixels a metre.</param>
    /// <param name="bright">Times all amounts.</param>
    public static void Draw(Painter p, int kind, int pose, Vector2 foot, float scale, float bright = 1)
    {
        Span<Vector2> corners = stackalloc Vector2[12];
        foreach (var (amounts, outline) in Shapes.Value[kind, pose])
        {
            for (int i = 0; i < outline.Length; i++) corners[i] = foot + new Vector2(outline[i].X, -outline[i].Y) * scale;
            p.Shape(amounts * new Color(bright, bright, bright), corners[..outline.Length]);
        }
    }

    /// <summary>Kinds across, poses downwards.</summary>
    public static Texture Picture()
    {
        var p = new Painter(Kinds * Width, Poses * Height);
        for (int kind = 0; kind < Kinds; kind++)
            for (int pose = 0; pose < Poses; pose++)
                Draw(p, kind, pose, new Vector2((kind + 0.5f) * Width, (pose + 1) * Height), PixelsAMetre);
        return p.Finish();
    }

    /// <summary>Where the calm one is in the picture, by metres from the middle of the foot.</summary>
    public static Vector2 Uv(int kind, float x, float y) => new((kind + 0.5f + x / Wide) / Kinds, 0.75f + y / (High * Poses));

    /// <summary>Places that are all shirt and all white, for cloth and poles.</summary>
    public static readonly Vector2 Shirt = Uv(0, -0.08f, 0.12f), White = Uv(0, 0, 0.294f);
}
