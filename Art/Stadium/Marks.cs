/*
 * Paints small pictures for the ground and builds the flat meshes that carry them. The picture
 * methods scatter blades with fixed seeds, so each call paints the same. Wear, Spot and Contact
 * only pass places to Lay, which stretches the whole picture over each. Their heights differ by
 * millimetres and set what lies on top: contact over spot over wear.
 */
namespace DuridaRuvir;

/// <summary>What lies on the grass: wear, the penalty spot, and the soft dark where ball, posts and net stand.</summary>
internal static class Marks
{
    /// <summary>The ball's soft spot; posts and net take it at half strength.</summary>
    public static readonly Lazy<Texture> Soft = new(static () => Painter.Painted(64, 64, static (x, y) =>
    {
        // 0 in the middle and 1 at the nearest edge. The dark core holds to about 0.35 and ends at
        // 0.73; the faint second part runs out at 1, so no square edge shows.
        float r = new Vector2(x - 0.5f, y - 0.5f).Length() * 2;
        return Color.Rgb(0x03201C, 0.70f * Math.Clamp(1.9f - 2.6f * r, 0, 1) + 0.20f * Math.Clamp(1 - r, 0, 1));
    }));

    /// <summary>Greens only: brown would look like a yellow lamp.</summary>
    public static Texture WearPicture()
    {
        const int width = 256, height = 128;
        var p = new Painter(width, height);
        var dice = new Dice(13);
        for (int i = 0; i < 1500; i++)
        {
            // The root spreads the blades evenly over the oval; without it they would crowd in the
            // middle.
            float angle = dice.Next(0, 2 * MathF.PI), r = MathF.Sqrt(dice.Next()), roll = dice.Next();
            float x = width / 2 * (1 + 0.95f * r * MathF.Cos(angle)), y = height / 2 * (1 + 0.9f * r * MathF.Sin(angle)),
                half = dice.Next(1, 2.4f);
            int color = roll < 0.60f ? 0x3C8C52 : roll < 0.76f ? 0x558C50 : 0x155A3A;
            // Blades fade from about 0.43 in the middle to 0.05 at the rim, so the wear has no
            // hard outline.
            p.Shape(Color.Rgb(color, 0.38f * (1.12f - r)), new(x - half, y), new(x + half, y), new(x, y - dice.Next(3, 9)));
        }
        return p.Finish();
    }

    public static Texture SpotPicture()
    {
        const int size = 64;
        var p = new Painter(size, size);
        var dice = new Dice(17);
        // A radius of 19 out of 32 pixels, on a mesh with half size 0.2, makes a spot about 0.12 m
        // in radius.
        p.Shape(Color.Rgb(0xE6F0EC, 0.94f), [.. Enumerable.Range(0, 24).Select(static i => Round(i / 24f, 19))]);
        for (int i = 0; i < 130; i++)
        {
            float r = dice.Next(13, 22), half = dice.Next(0.7f, 1.5f);
            var at = Round(dice.Next(), r);
            // Beyond the disc the blades are whitish and fray its edge; within it, green and pale
            // ones let the grass show through.
            var color = r > 19 ? Color.Rgb(0xDCEBE4, 0.7f) : Color.Rgb(dice.Next() < 0.5f ? 0x2BA568 : 0xB9D8C8, 0.5f);
            p.Shape(color, at - new Vector2(half, 0), at + new Vector2(half, 0), at - new Vector2(0, dice.Next(3, 7)));
        }
        return p.Finish();

        static Vector2 Round(float turn, float radius)
        {
            var (s, c) = MathF.SinCos(turn * 2 * MathF.PI);
            return new Vector2(size / 2) + new Vector2(c, s) * radius;
        }
    }

    public static Mesh Wear() => Lay("wear", 0.004f, (0.1f, 0.55f, 3.1f, 1.05f), (-0.25f, 11.2f, 1.25f, 1));
    public static Mesh Spot() => Lay("spot", 0.009f, (0, 11, 0.2f, 0.2f));
    public static Mesh Contact() => Lay("contact", 0.01f, (-3.72f, 0.02f, 0.34f, 0.26f), (3.72f, 0.02f, 0.34f, 0.26f),
        (0, -2, 4.3f, 0.22f));

    /// <summary>Flat pictures on the ground: middle and half sizes.</summary>
    public static Mesh Lay(string name, float high, params ReadOnlySpan<(float X, float Z, float Wide, float Deep)> places)
    {
        var s = new Solid();
        // Starting at the greater z makes the corners run anticlockwise seen from above, so the
        // face looks up.
        foreach (var (x, z, w, d) in places)
            s.Quad(new(x - w, high, z + d), new(x + w, high, z + d), new(x + w, high, z - d), new(x - w, high, z - d), default,
                Vector2.One);
        return s.Build(name);
    }
}
