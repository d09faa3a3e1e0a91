namespace DuridaRuvir;

/// <summary>
/// Mown bands full of blades. These lie many times as long as wide, because every camera looks flat over the ground: they seem to stand.
/// The corners of the ground hold the light: a warm pool before the goal, a cool rim.
/// </summary>
internal static class Grass
{
    private const int Width = 512, Height = 256, Light = 0x2BA568, Dark = 0x1F8C58;
    /// <summary>Metres that the picture covers: a dark band and a light one.</summary>
    private const float Across = 3.667f, Along = 5.5f;
    /// <summary>What the lamps before the goal add. More of it, and the ball no longer stands out.</summary>
    private const float Pool = 0.19f;
    /// <summary>Mown along the pitch as well. Ball and goal stand in a light column, and every second one is light.</summary>
    private static readonly float[] Columns =
        [-50, -40.5f, -34.5f, -28.5f, -22.5f, -19.5f, -16.5f, -13.5f, -10.5f, -7.5f, -4.5f, -1.5f, 1.5f, 4.5f, 7.5f, 10.5f, 13.5f, 16.5f,
            19.5f, 22.5f, 28.5f, 34.5f, 40.5f, 50];
    private const float LightColumn = 1.07f, DarkColumn = 0.92f;

    public static Color LightAt(float x, float z)
    {
        float pool = MathF.Exp(-(x / 8.5f) * (x / 8.5f) - (z - 7) / 10 * ((z - 7) / 10));
        float end = Math.Clamp((z - 20) / 30, 0, 1), side = Math.Clamp((MathF.Abs(x) - 9) / 22, 0, 1);
        float l = Mathx.Lerp(0.66f - 0.16f * side, 0.80f, end) + Pool * pool * (1 - end);
        return Color.Lerp(new Color(l * (0.94f + 0.06f * pool), l, l * (1.12f - 0.12f * pool)), new Color(0.72f * l, 0.86f * l, 1.14f * l),
            Math.Clamp((-1.5f - z) / 4, 0, 1));
    }

    public static Mesh Ground()
    {
        var rows = new List<float>();
        // A tall window looks down to the feet of those behind the goal.
        rows.AddRange(-30.25f, -13.75f, -11, -8.25f);
        for (float z = -5.5f; z < 24.5f; z += 1.375f) rows.Add(z);
        for (float z = 24.75f; z < 116; z += 8.25f) rows.Add(z);
        var s = new Sheet();
        for (int r = 1; r < rows.Count; r++)
            for (int c = 1; c < Columns.Length; c++)
            {
                float mown = (c - Columns.Length / 2) % 2 == 0 ? LightColumn : DarkColumn;
                s.Add(At(Columns[c - 1], rows[r], mown), At(Columns[c], rows[r], mown), At(Columns[c], rows[r - 1], mown),
                    At(Columns[c - 1], rows[r - 1], mown));
            }
        return s.Build("pitch");

        static Sheet.Corner At(float x, float z, float mown) =>
            new(new(x, 0, z), new(x / Across, -z / Along), (LightAt(x, z) * new Color(mown, mown, mown)).Packed);
    }

    public static Texture Picture()
    {
        var p = new Painter(Width, Height, repeat: true);
        var dice = new Dice(5);
        p.Box(Color.Rgb(Light), 0, 0, Width, Height);
        var edges = new int[2, Width / 4];
        for (int x = 0; x < Width / 4; x++)
        {
            (edges[0, x], edges[1, x]) = ((int)dice.Next(-3, 4), Height / 2 + (int)dice.Next(-3, 4));
            p.Box(Color.Rgb(Dark), 4 * x, edges[0, x], 4, edges[1, x] - edges[0, x]);
        }
        for (int i = 0; i < 5200; i++)
        {
            float x = dice.Next(0, Width), y = dice.Next(0, Height), half = dice.Next(0.7f, 1.7f), tall = dice.Next(5, 15),
                lean = dice.Next(-2.2f, 2.2f), roll = dice.Next();
            int color = y < Height / 2
                ? roll < 0.50f ? 0x289C64 : roll < 0.85f ? 0x187B4B : 0x34A96C
                : roll < 0.50f ? 0x36BA78 : roll < 0.85f ? 0x23935B : 0x4CCB83;
            p.Shape(Color.Rgb(color, 0.55f), new(x - half, y), new(x + half, y), new(x + lean, y - tall));
        }
        return p.Finish();
    }

    /// <summary>Real blades, for cameras that stand close: on the pitch, and where players pose behind the menus.</summary>
    public static (Mesh Pitch, Mesh Menus) Standing()
    {
        Sheet pitch = new(), menus = new();
        var dice = new Dice(9);
        Tufts(pitch, 7.5f, 15.5f, 800);
        Tufts(pitch, -0.6f, 3.5f, 300);
        Tufts(menus, 36, 43.2f, 1100);
        return (pitch.Build("blades"), menus.Build("blades for the menus"));

        void Tufts(Sheet s, float from, float to, int count)
        {
            while (count > 0)
            {
                float x = dice.Next(-4.5f, 4.5f), z = dice.Next(from, to);
                if (new Vector2(x, z - 11).Length() < 0.28f || MathF.Abs(z) < 0.12f) continue;
                count--;
                bool light = ((int)MathF.Floor(z / (Along / 2)) & 1) != 0;
                float ground = LightAt(x, z).G;
                for (int i = 0; i < 3; i++)
                {
                    float bx = x + dice.Next(-0.014f, 0.014f), bz = z + dice.Next(-0.014f, 0.014f), half = dice.Next(0.004f, 0.007f),
                        tall = dice.Next(0.03f, 0.062f);
                    var (sin, cos) = MathF.SinCos(dice.Next(-1.2f, 1.2f));
                    int shade = (int)(dice.Next() * 3) + (light ? 1 : 0);
                    var green = Color.Rgb(shade switch { 0 => 0x1C7F4E, 1 => 0x249358, 2 => 0x2FAB69, _ => 0x3BBE78 });
                    uint color = (green * new Color(ground, ground, ground)).Packed;
                    s.Add(new(new(bx - half * cos, 0, bz - half * sin), default, color),
                        new(new(bx + half * cos, 0, bz + half * sin), default, color),
                        new(new(bx + dice.Next(-0.03f, 0.03f), tall, bz + dice.Next(-0.03f, 0.03f)), default, color));
                }
            }
        }
    }
}
