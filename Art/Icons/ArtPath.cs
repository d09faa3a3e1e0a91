/*
 * Builds path strings in SVG notation and wraps them in layers, either stroked or filled. Circle,
 * Oval, Rounded and Dashes return bare paths; Ring, Disc, Box and Block pass such a path on to
 * Line or Solid. Overloads without a colour leave it at the layer's default.
 */
namespace DuridaRuvir;

/// <summary>
/// The few pieces that drawings are made of. Holes run against their outline, so that either filling rule leaves them open.
/// </summary>
public static class ArtPath
{
    private const float Weight = 2.4f;

    public static ArtLayer Line(string path, float weight = Weight) => new(path, Fill: false, Stroke: weight);
    public static ArtLayer Line(string path, float weight, int rgb, float alpha = 1) =>
        new(path, Fill: false, Color.Rgb(rgb), weight, alpha);
    public static ArtLayer Solid(string path) => new(path, Fill: true);
    public static ArtLayer Solid(string path, int rgb, float alpha = 1) => new(path, Fill: true, Color.Rgb(rgb), 0, alpha);

    public static ArtLayer Ring(float x, float y, float r) => Line(Circle(x, y, r));
    public static ArtLayer Ring(float x, float y, float r, float weight, int rgb) => Line(Circle(x, y, r), weight, rgb);
    public static ArtLayer Disc(float x, float y, float r) => Solid(Circle(x, y, r));
    public static ArtLayer Disc(float x, float y, float r, int rgb) => Solid(Circle(x, y, r), rgb);

    public static ArtLayer Box(float x, float y, float w, float h, float r) => Line(Rounded(x, y, w, h, r));
    public static ArtLayer Block(float x, float y, float w, float h, float r) => Solid(Rounded(x, y, w, h, r));
    public static ArtLayer Block(float x, float y, float w, float h, float r, int rgb) => Solid(Rounded(x, y, w, h, r), rgb);

    public static string Circle(float x, float y, float r) => Oval(x, y, r, r);

    /// <summary>
    /// Two half turns, because an arc that ends where it starts draws nothing. Both run clockwise
    /// from the leftmost point.
    /// </summary>
    public static string Oval(float x, float y, float rx, float ry) =>
        FormattableString.Invariant($"M{x - rx} {y}a{rx} {ry} 0 1 1 {2 * rx} 0a{rx} {ry} 0 1 1 {-2 * rx} 0z");

    /// <summary>A circle of so many pieces, with gaps between them.</summary>
    public static string Dashes(float x, float y, float r, int count)
    {
        var path = new System.Text.StringBuilder();
        for (int i = 0; i < count; i++)
        {
            // A dash fills 0.55 of its piece: with a count of 18 that is 11 of 20 degrees. The
            // small-arc flag below needs a dash under half a turn, so count must be 2 or more.
            var (a, b) = (At(i), At(i + 0.55f));
            path.Append(CultureInfo.InvariantCulture, $"M{a.X:0.##} {a.Y:0.##}A{r} {r} 0 0 1 {b.X:0.##} {b.Y:0.##}");
        }
        return path.ToString();

        Vector2 At(float piece) => new(x + r * MathF.Cos(MathF.Tau * piece / count), y + r * MathF.Sin(MathF.Tau * piece / count));
    }

    /// <summary>
    /// Runs clockwise from the top left. The radius must not exceed half the shorter side, or the
    /// straight runs turn back. The bottom left arc is split over both strings, and the space
    /// ending the first one keeps its two numbers apart.
    /// </summary>
    public static string Rounded(float x, float y, float w, float h, float r) => r <= 0
        ? FormattableString.Invariant($"M{x} {y}h{w}v{h}h{-w}z")
        : FormattableString.Invariant(
            $"M{x + r} {y}h{w - 2 * r}a{r} {r} 0 0 1 {r} {r}v{h - 2 * r}a{r} {r} 0 0 1 {-r} {r}h{2 * r - w}a{r} {r} 0 0 1 {-r} ")
            + FormattableString.Invariant($"{-r}v{2 * r - h}a{r} {r} 0 0 1 {r} {-r}z");
}
