namespace DuridaRuvir;

/// <summary>
/// The light of the night match. Seen from behind the goal, the lamps that give faces their shape stand on the other side. The crowd's
/// pictures have it painted on.
/// </summary>
internal static class Floodlight
{
    private static readonly (int Sky, int Ground, float Strength) Around = (0x8FA4FF, 0x6787B4, 0.49f);

    /// <summary>Towards the lamp, in metres; Turns: its z changes sides with the camera.</summary>
    private static readonly (string Name, int Color, float Strength, Vector3 From, bool Turns)[] Lamps =
    [
        ("Key", 0xFFF6E4, 0.73f, new(-6, 10, 7), true),
        ("Fill", 0xE8EDFF, 0.29f, new(5, 2.5f, 9), true),
        ("Bounce", 0xCFE0FF, 0.27f, new(0, -8, 5), false),
        ("Rim", 0x9DB4FF, 0.64f, new(5, 7, -9), true),
    ];

    /// <summary>Adds the lamps as lights under a node.</summary>
    public static void AddLights(Node parent)
    {
        parent.Add("Around", static n => n.Add<Light>(static l =>
            (l.Hemisphere, l.Color, l.Ground, l.Intensity) = (true, Color.Rgb(Around.Sky), Color.Rgb(Around.Ground), Around.Strength)));
        foreach (var lamp in Lamps)
            parent.Add(lamp.Name, n => n.Add<Light>(l =>
                (l.Color, l.Intensity, l.Direction) =
                    (Color.Rgb(lamp.Color), lamp.Strength, Metres.Direction(lamp.From.X, lamp.From.Y, lamp.From.Z))));
    }

    /// <summary>Puts the lamps on the side from which the camera looks.</summary>
    public static void Turn(Node lights, bool towardsPitch)
    {
        for (int i = 0; i < Lamps.Length; i++)
        {
            var (_, _, _, from, turns) = Lamps[i];
            if (turns && lights.Child(i + 1).Get<Light>() is { } l)
                l.Direction = Metres.Direction(from.X, from.Y, towardsPitch ? -from.Z : from.Z);
        }
    }

    /// <summary>From a stadium that only glimmers (0) to full light (1). What shines from behind stays strong.</summary>
    public static void Dim(Node lights, float part)
    {
        ReadOnlySpan<float> dark = [0.37f, 0.35f, 0.11f, 0.16f, 0.83f];
        for (int i = 0; i < dark.Length; i++)
            if (lights.Child(i).Get<Light>() is { } l)
                l.Intensity = Mathx.Lerp(dark[i], i == 0 ? Around.Strength : Lamps[i - 1].Strength, part);
    }

    /// <summary>A surface that looks to the pitch, as it shows in this light.</summary>
    public static Color Paint(Color albedo, Vector3 normal)
    {
        var light = Vector3.Lerp(Linear(Color.Rgb(Around.Ground)), Linear(Color.Rgb(Around.Sky)), normal.Y / 2 + 0.5f) * Around.Strength;
        foreach (var lamp in Lamps)
            light += Linear(Color.Rgb(lamp.Color)) * (lamp.Strength * MathF.Max(0, Vector3.Dot(Vector3.Normalize(lamp.From), normal)));
        var c = Linear(albedo) * light;
        return new Color(ToScreen(c.X), ToScreen(c.Y), ToScreen(c.Z), albedo.A);
    }

    private static Vector3 Linear(Color c) => new(Color.Linear(c.R), Color.Linear(c.G), Color.Linear(c.B));
    private static float ToScreen(float v) => v >= 1 ? 1 : v <= 0.0031308f ? v * 12.92f : 1.055f * MathF.Pow(v, 1 / 2.4f) - 0.055f;
}
