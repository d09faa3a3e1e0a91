/*
 * Draws a shirt number as triangles that lie on the curved back of the torso. Each digit is a
 * width and some bands, held in units of its own height; Add centres the row, cuts the bands into
 * triangles and has OnBack carry every corner onto the cloth. OnBack looks through the torso's
 * facets for the rearmost one at that spot and takes depth and normal from it. The triangles go
 * into the figure's own mesh on the spine joint, so they bend with the shirt.
 */
namespace DuridaRuvir;

/// <summary>
/// Shirt numbers as flat shapes on the back, in the kit's own colour. The players wear 1, 9 and 10, so there are no other digits.
/// </summary>
internal static class Digits
{
    /// <summary>
    /// Gap is a share of a digit's height, like the widths in the table; OnBack multiplies both by
    /// Height.
    /// </summary>
    private const float Height = 0.165f, Gap = 0.07f;
    /// <summary>Height of its middle on the back, and how far it stands before the cloth.</summary>
    private const float Middle = 0.284f, Out = 0.005f;

    /// <summary>A band between two curves, given as pairs of points; a digit is 1 high.</summary>
    private static readonly (float Width, Vector2[][] Bands)[] Table = [Zero(), One(), .. new (float, Vector2[][])[7], Nine()];

    /// <summary>
    /// Both ellipses share a centre, so the stroke is 0.39 - 0.14 = 0.25 wide at the sides and 0.50
    /// - 0.27 = 0.23 at top and bottom.
    /// </summary>
    private static (float, Vector2[][]) Zero() =>
        (0.78f, [Band(24, 0, 360, new(0.39f, 0.5f), new(0.39f, 0.5f), new(0.39f, 0.5f), new(0.14f, 0.27f))]);

    private static (float, Vector2[][]) One() =>
        (0.52f, [
            [new(0.22f, 0), new(0.50f, 0), new(0.22f, 0.24f), new(0.50f, 0.24f), new(0.22f, 0.47f), new(0.50f, 0.47f),
                new(0.22f, 0.70f), new(0.50f, 0.70f), new(0.26f, 1), new(0.50f, 1)],
            [new(0, 0.86f), new(0, 0.63f), new(0.26f, 1), new(0.24f, 0.74f)],
        ]);

    /// <summary>
    /// A closed ring, then the tail as pairs of outer and inner points, from the right side down
    /// around the foot to the left.
    /// </summary>
    private static (float, Vector2[][]) Nine() =>
        (0.75f, [
            Band(20, 0, 360, new(0.37f, 0.67f), new(0.365f, 0.33f), new(0.365f, 0.66f), new(0.125f, 0.14f)),
            [new(0.70f, 0.80f), new(0.45f, 0.62f), new(0.74f, 0.62f), new(0.49f, 0.56f), new(0.744f, 0.48f), new(0.508f, 0.475f),
                new(0.72f, 0.32f), new(0.50f, 0.40f), new(0.65f, 0.16f), new(0.475f, 0.33f), new(0.53f, 0.045f), new(0.43f, 0.25f),
                new(0.36f, 0), new(0.36f, 0.215f), new(0.20f, 0.035f), new(0.30f, 0.225f), new(0.08f, 0.14f), new(0.262f, 0.255f),
                new(0.012f, 0.322f), new(0.248f, 0.298f)],
        ]);

    /// <summary>
    /// Gives steps + 1 pairs, outer point first, with angle 0 at the right and 90 at the top. A
    /// full turn repeats its first pair at the end, which closes the ring.
    /// </summary>
    private static Vector2[] Band(int steps, float from, float to, Vector2 outer, Vector2 outerSize, Vector2 inner, Vector2 innerSize)
    {
        var band = new Vector2[2 * steps + 2];
        for (int i = 0; i <= steps; i++)
        {
            var (s, c) = MathF.SinCos((from + (to - from) * i / steps) * Mathx.Deg2Rad);
            band[2 * i] = outer + outerSize * new Vector2(c, s);
            band[2 * i + 1] = inner + innerSize * new Vector2(c, s);
        }
        return band;
    }

    /// <summary>Puts the number on the back of the shirt.</summary>
    public static void Add(FigureMesh mesh, int number, uint color)
    {
        var cloth = Array.Find(FigureTables.Parts("body"), static p => p.Pattern == "torso")!.Facets;
        // Only 0, 1 and 9 have bands; the table's entries 2 to 8 are empty defaults, so a number
        // must not contain those digits.
        var text = number.ToString(CultureInfo.InvariantCulture);
        // Starting at minus one gap cancels the gap after the last digit: "10" is 0.52 + 0.07 +
        // 0.78 = 1.37 wide and begins at -0.685.
        float width = -Gap;
        foreach (char c in text) width += Table[c - '0'].Width + Gap;
        float x = -width / 2;
        foreach (char c in text)
        {
            foreach (var band in Table[c - '0'].Bands)
                for (int i = 0; i + 3 < band.Length; i += 2)
                {
                    // Two neighbouring pairs make a four-cornered piece, cut here into two
                    // triangles along the same diagonal.
                    Both(band[i], band[i + 1], band[i + 2]);
                    Both(band[i + 2], band[i + 1], band[i + 3]);
                }
            x += Table[c - '0'].Width + Gap;
        }

        void Both(Vector2 a, Vector2 b, Vector2 c)
        {
            // Seen from behind, the digits run from his left to his right.
            var (pa, pb, pc) = (OnBack(a), OnBack(b), OnBack(c));
            // Bands may run either way round. The sign of the cross product tells which, and the
            // swap gives all triangles the same winding; those without area are dropped.
            float across = Vector3.Cross(pb.Place - pa.Place, pc.Place - pa.Place).Z;
            if (MathF.Abs(across) < 1e-9f) return;
            if (across > 0) (pb, pc) = (pc, pb);
            foreach (var (place, normal) in (ReadOnlySpan<(Vector3, Vector3)>)[pa, pc, pb]) mesh.Add(place, Joint.Spine, normal, color);
        }

        // A little before the cloth, and in its light.
        (Vector3 Place, Vector3 Normal) OnBack(Vector2 p)
        {
            // Up runs from 0.2015 at a digit's foot to 0.3665 at its top. Where no facet covers
            // the point, back stays 0 and the normal points straight back.
            float side = -(x + p.X) * Height, up = Middle + (p.Y - 0.5f) * Height, back = 0;
            var normal = -Vector3.UnitZ;
            foreach (var f in cloth)
            {
                if (f.Normal.Z >= 0) continue;
                // A facet has four corners, so it is tried as two triangles that share the edge
                // from A to C.
                Lay(f.A, f.B, f.C);
                Lay(f.A, f.C, f.D);
            }
            return (new Vector3(side, up, back - Out), normal);

            void Lay(in FigurePart.Corner ca, in FigurePart.Corner cb, in FigurePart.Corner cc)
            {
                var a = ca.Place;
                var (ab, ac) = (cb.Place - a, cc.Place - a);
                // Solves for the point's weights v and w in the triangle as seen along z. With
                // sides (1, 0) and (0, 1) from a, a point at (0.25, 0.5) gets v = 0.25 and w =
                // 0.5. A triangle seen edge-on has no area to divide by and is passed over.
                float all = ab.X * ac.Y - ab.Y * ac.X, dx = side - a.X, dy = up - a.Y;
                if (MathF.Abs(all) < 1e-9f) return;
                float v = (dx * ac.Y - dy * ac.X) / all, w = (ab.X * dy - ab.Y * dx) / all;
                // The small tolerance keeps points on a seam between facets from falling through.
                // Of several hits the smallest z wins, which is the outermost cloth on the back.
                if (v < -0.001f || w < -0.001f || v + w > 1.001f || a.Z + v * ab.Z + w * ac.Z is var z && z >= back) return;
                (back, normal) = (z, Vector3.Normalize((1 - v - w) * ca.Normal + v * cb.Normal + w * cc.Normal));
            }
        }
    }
}
