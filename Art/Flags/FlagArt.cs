/*
 * Turns one-line text recipes into flag drawings. When the type is initialized, Read cuts the
 * lines of Table into code, name and recipe, and stores the recipe under both keys. Make looks a
 * recipe up, splits it at the bars and passes the pieces to Add, which parses keyword, colour and
 * numbers and appends layers to one list. The order of that list is the order of painting, so a
 * recipe must name its background first.
 */
using static DuridaRuvir.ArtPath;

namespace DuridaRuvir;

/// <summary>Draws a flag from its line in the table: layers on a field of 30 by 20, the later on top.</summary>
public static partial class FlagArt
{
    private const float Width = 30, Height = 20;
    private static readonly Dictionary<string, string> Recipes = Read();

    /// <summary>
    /// Walks Table again on every enumeration and keeps its order; names are left out, so a flag is
    /// listed once per line.
    /// </summary>
    public static IEnumerable<string> Codes => Lines().Select(static l => l[..2]);

    /// <summary>By two-letter code or by the nation's name; null when there is none.</summary>
    public static VectorArt? Make(string nation)
    {
        if (!Recipes.TryGetValue(nation, out var recipe)) return null;
        var layers = new List<ArtLayer>();
        foreach (var layer in recipe.Split('|')) Add(layers, layer.Trim());
        // Inset by half the stroke, so the 0.5 wide edge stays within the field; 2.15 + 0.25 gives
        // the corner radius of 2.4 set below.
        layers.Add(Line(Rounded(0.25f, 0.25f, Width - 0.5f, Height - 0.5f, 2.15f), 0.5f, 0x0B0E2E, 0.28f));
        return new VectorArt("flag/" + nation, Width, Height, [.. layers]) { CornerRadius = 2.4f };
    }

    private static IEnumerable<string> Lines() =>
        Table.Split('\n').Select(static l => l.Trim()).Where(static l => l.Length > 0);

    private static Dictionary<string, string> Read()
    {
        var found = new Dictionary<string, string>();
        foreach (var line in Lines())
        {
            // The first colon ends the name; later ones belong to the recipe, as in "h C1,C2:3". A
            // line without a colon throws here.
            int colon = line.IndexOf(':');
            // Characters 0 and 1 are the code, 2 is a separator, and the name starts at 3. A
            // repeated key overwrites the earlier recipe.
            found[line[..2]] = found[line[3..colon]] = line[(colon + 1)..];
        }
        return found;
    }

    /// <summary>
    /// A layer is "keyword colour numbers", parted by exactly one space, since a double space would
    /// yield an empty part that fails to parse.
    /// </summary>
    private static void Add(List<ArtLayer> to, string layer)
    {
        var part = layer.Split(' ');
        // Bands carry a comma list instead of one colour, so they must leave before the parsing
        // below.
        if (part[0] is "h" or "v") { Bands(to, part[0] == "h", part[1].Split(',')); return; }

        int rgb = part[0] == "uk" ? 0 : Rgb(part[1]);
        // Numbers fill the end of the layer: "disc D00 15 10 6" has five parts and gives n = 15,
        // 10, 6. Only "uk" has no colour, so there they start one part earlier.
        var n = new float[part.Length - (part[0] == "uk" ? 1 : 2)];
        for (int i = 0; i < n.Length; i++) n[i] = float.Parse(part[part.Length - n.Length + i], CultureInfo.InvariantCulture);
        // Trailing numbers may be left out; this supplies their default.
        float Or(int i, float otherwise) => i < n.Length ? n[i] : otherwise;

        switch (part[0])
        {
            case "bg": to.Add(Block(0, 0, Width, Height, 0, rgb)); break;
            case "rect": to.Add(Block(n[0], n[1], n[2], n[3], 0, rgb)); break;
            case "can": to.Add(Block(0, 0, n[0], n[1], 0, rgb)); break;
            case "cross": // width, middle
                // "cross FFF 4 11" covers x 9 to 13 and y 8 to 12; only the upright can be moved,
                // the other arm stays at mid-height.
                to.Add(Block(Or(1, 15) - n[0] / 2, 0, n[0], Height, 0, rgb));
                to.Add(Block(0, 10 - n[0] / 2, Width, n[0], 0, rgb));
                break;
            case "plus": // size, width, place
                to.Add(Block(Or(2, 15) - n[1] / 2, Or(3, 10) - n[0] / 2, n[1], n[0], 0, rgb));
                to.Add(Block(Or(2, 15) - n[0] / 2, Or(3, 10) - n[1] / 2, n[0], n[1], 0, rgb));
                break;
            case "sal":
                to.Add(Diagonal(Width, Height, n[0] / 2, rgb));
                to.Add(Diagonal(Width, Height, n[0] / 2, rgb, rising: true));
                break;
            case "disc": to.Add(Solid(Oval(n[0], n[1], n[2], Or(3, n[2])), rgb)); break;
            case "ring": to.Add(Line(Circle(n[0], n[1], n[2]), n[3], rgb)); break;
            case "half": // the lower half of a disc
                // Sweep flag 0 takes the arc from the left end to the right one by way of the
                // bottom, as y grows downwards.
                to.Add(Solid(FormattableString.Invariant($"M{n[0] - n[2]} {n[1]}a{n[2]} {n[2]} 0 0 0 {2 * n[2]} 0z"), rgb));
                break;
            case "moon": to.Add(Moon(rgb, n[0], n[1], n[2], n[3], n[4], Or(5, 0))); break;
            case "star": to.Add(Solid(Star(n[0], n[1], n[2], (int)Or(3, 5), Or(4, 0)), rgb)); break;
            case "stars": // middle, radius of the circle they stand on, how many, size, first and last angle
                // By default the last star stops one step short of the first: 12 stars from -90
                // end at 240, 30 degrees apart. Given angles are both occupied. At least two stars
                // are needed, because the step divides by the count less one.
                float from = Or(5, -90), to360 = Or(6, from + 360 * (n[3] - 1) / n[3]);
                for (int i = 0; i < n[3]; i++)
                {
                    float a = float.DegreesToRadians(from + (to360 - from) * i / (n[3] - 1));
                    to.Add(Solid(Star(n[0] + n[2] * MathF.Cos(a), n[1] + n[2] * MathF.Sin(a), n[4], 5), rgb));
                }
                break;
            case "tri": to.Add(Polygon(rgb, 0, 0, n[0], 10, 0, 20)); break;
            case "dia": to.Add(Polygon(rgb, 15, 1.8f, 28, 10, 15, 18.2f, 2, 10)); break;
            case "poly": to.Add(Polygon(rgb, n)); break;
            case "mirror": // one half of a shape that is the same on both sides of the middle
                var both = new float[n.Length * 2];
                n.CopyTo(both, 0);
                // Reflected points are written from the end backwards, so the outline runs down
                // one side and returns up the other: 15,2 10,8 becomes 15,2 10,8 20,8 15,2.
                for (int i = 0; i < n.Length; i += 2) (both[^(i + 2)], both[^(i + 1)]) = (Width - n[i], n[i + 1]);
                to.Add(Polygon(rgb, both));
                break;
            // The first number is the stroke's weight, the rest are points; the path stays open.
            case "line": to.Add(Line(Points(n.AsSpan(1)), n[0], rgb)); break;
            case "saw": // a field at the hoist with teeth
                var teeth = new List<float> { 0, 0, n[0], 0 };
                // Adds a tip and the notch after it. With 5 teeth the tips lie at y 2, 6, 10, 14
                // and 18.
                for (int i = 0; i < n[2]; i++) teeth.AddRange([n[0] + n[1], (i + 0.5f) * Height / n[2], n[0], (i + 1) * Height / n[2]]);
                to.Add(Polygon(rgb, [.. teeth, 0, Height]));
                break;
            case "chk":
                // Column is i % 4 and row is i / 4 in whole numbers; an even sum takes the colour.
                // So i = 6 is column 2, row 1, and white.
                for (int i = 0; i < 16; i++)
                    to.Add(Block(n[0] + i % 4 * n[2] / 4, n[1] + i / 4 * n[3] / 4, n[2] / 4, n[3] / 4, 0,
                        (i % 4 + i / 4) % 2 == 0 ? rgb : 0xFFFFFF));
                break;
            case "uk": Union(to, n[0], n[1]); break;
            // Recipes are kept as text until asked for, so a misspelled keyword shows up only when
            // its flag is made.
            default: throw new FormatException($"no such layer: {layer}");
        }
    }

    /// <summary>"C1,C2:3,C3": stripes, with their share where they differ.</summary>
    private static void Bands(List<ArtLayer> to, bool across, string[] bands)
    {
        // Without a colon IndexOf gives -1 and the share is 1. "C1,C2:3,C3" sums to 5, so on a
        // height of 20 the stripes start at 0, 4 and 16.
        float Share(string b) => b.IndexOf(':') is > 0 and var i ? float.Parse(b.AsSpan(i + 1), CultureInfo.InvariantCulture) : 1;
        float all = bands.Sum(Share), at = 0;
        foreach (var b in bands)
        {
            // Each runs on to the far edge, so that no background shines through between two.
            to.Add(across ? Block(0, at * Height, Width, Height - at * Height, 0, Rgb(b.Split(':')[0]))
                : Block(at * Width, 0, Width - at * Width, Height, 0, Rgb(b.Split(':')[0])));
            at += Share(b) / all;
        }
    }

    private static void Union(List<ArtLayer> to, float w, float h)
    {
        const int blue = 0x012169, red = 0xC8102E, white = 0xFFFFFF;
        // x and y are the red strip's width measured along the edges; squarely across it is h /
        // 15, narrower than the white half-band of h / 10, so white remains beside it.
        float slope = MathF.Sqrt(w * w + h * h) * 0.0667f, x = slope, y = slope * h / w, cx = w / 2, cy = h / 2;
        to.Add(Block(0, 0, w, h, 0, blue));
        to.Add(Diagonal(w, h, h * 0.1f, white));
        to.Add(Diagonal(w, h, h * 0.1f, white, rising: true));
        // The four red strips keep to one side of their arm, each pair being the other turned half
        // round the centre.
        to.Add(Polygon(red, 0, 0, cx, cy, cx - x, cy, 0, y));
        to.Add(Polygon(red, w, h, cx, cy, cx + x, cy, w, h - y));
        to.Add(Polygon(red, w, 0, w - x, 0, cx, cy - y, cx, cy));
        to.Add(Polygon(red, 0, h, x, h, cx, cy + y, cx, cy));
        // White must come before red, and both after the diagonals, whose inner ends they cover.
        // At h = 20 the arms are 6.67 and 4 wide.
        foreach (var (share, rgb) in (ReadOnlySpan<(float, int)>)[(1 / 3f, white), (0.2f, red)])
        {
            to.Add(Block(cx - h * share / 2, 0, h * share, h, 0, rgb));
            to.Add(Block(0, cy - h * share / 2, w, h * share, 0, rgb));
        }
    }

    private static ArtLayer Diagonal(float w, float h, float half, int rgb, bool rising = false)
    {
        // Converts the half width, measured across the band, into cuts along the edges, so the
        // band ends flush in the corners. For 30 by 20 and half 2, x is 3.61 and y 2.40.
        float l = MathF.Sqrt(w * w + h * h), x = half * l / h, y = half * l / w;
        return rising
            ? Polygon(rgb, 0, h, 0, h - y, w - x, 0, w, 0, w, y, x, h)
            : Polygon(rgb, 0, 0, x, 0, w, h - y, w, h, w - x, h, 0, y);
    }

    /// <summary>
    /// A disc with another one bitten out of it, at <paramref name="off"/> from its middle towards <paramref name="degrees"/>.
    /// </summary>
    private static ArtLayer Moon(int rgb, float x, float y, float r, float off, float bite, float degrees)
    {
        // a is the distance from the disc's middle to the chord through both crossing points, b
        // half that chord. The circles must cross, or the root is NaN. With r 6, bite 5 and off 2,
        // a is 3.75 and b 4.68, and both arcs below are the large ones.
        float a = (r * r - bite * bite + off * off) / (2 * off), b = MathF.Sqrt(r * r - a * a);
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        float x1 = x + a * cos - b * sin, y1 = y + a * sin + b * cos, x2 = x + a * cos + b * sin, y2 = y + a * sin - b * cos;
        return Solid(FormattableString.Invariant(
            $"M{x1} {y1}A{r} {r} 0 {(a > 0 ? 1 : 0)} 1 {x2} {y2}A{bite} {bite} 0 {(a > off ? 1 : 0)} 0 {x1} {y1}z"), rgb);
    }

    private static string Star(float x, float y, float r, int points, float turn = 0)
    {
        var p = new float[points * 4];
        for (int i = 0; i < points * 2; i++)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn - 90) + i * MathF.PI / points);
            // Tips and notches alternate, starting with a tip that points up when turn is 0; stars
            // of more than five points get shallower notches.
            float q = i % 2 == 0 ? r : r * (points > 5 ? 0.55f : 0.4f);
            (p[2 * i], p[2 * i + 1]) = (x + q * cos, y + q * sin);
        }
        return Points(p) + "z";
    }

    private static ArtLayer Polygon(int rgb, params ReadOnlySpan<float> p) => Solid(Points(p) + "z", rgb);

    /// <summary>
    /// Needs an even count of numbers. The invariant culture keeps a decimal comma out of the path;
    /// 0,0,30,20 gives "M0 0L30 20", left open for the caller to close.
    /// </summary>
    private static string Points(ReadOnlySpan<float> p)
    {
        var s = new System.Text.StringBuilder();
        for (int i = 0; i < p.Length; i += 2) s.Append(CultureInfo.InvariantCulture, $"{(i == 0 ? 'M' : 'L')}{p[i]:0.##} {p[i + 1]:0.##}");
        return s.ToString();
    }

    private static int Rgb(string hex)
    {
        int v = int.Parse(hex, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        // Short form doubles its digits: FD0 becomes FFDD00. Length decides, not value, so "000"
        // and "000000" both work.
        return hex.Length == 3 ? (v >> 8) * 0x110000 + (v >> 4 & 15) * 0x1100 + (v & 15) * 0x11 : v;
    }
}
