/*
 * Adds the stand's rows, stairs, rail and tunnel to a Solid that the caller owns, nearly all as
 * upright faces towards the pitch. AddStand walks the rows and lets Pieces cut each one at the
 * stairs. Face multiplies its colour by LightAt, taken at the middle of the face, and the crowd
 * uses the same function, so the painted shafts run on across both. Floor and the depth constants
 * tie seats, people and flashes together; change them here and all of these move.
 */
namespace DuridaRuvir;

/// <summary>
/// The stand behind the goal: rows and stairs, and in <c>GoalEnd.Crowd.cs</c> who sits there. Two floodlight shafts are painted on both.
/// </summary>
internal static partial class GoalEnd
{
    private const int Rows = 11;
    /// <summary>
    /// A face has one shade throughout, so Piece, its greatest length along a row, also sets how
    /// finely the light shafts are drawn.
    /// </summary>
    private const float Foot = 1.5f, Rise = 0.68f, Deep = 1.26f, Wide = 25, StairWidth = 0.8f, Piece = 2;
    /// <summary>
    /// The step that a row's floor ends with, and the people on it. The lowest stands a little before the wall round the pitch: in one
    /// plane the two would show in turns.
    /// </summary>
    private const float StepZ = -8.98f, PeopleZ = -9.5f;
    private static readonly float[] Stairs = [-15.4f, -6.3f, 6.3f, 15.4f];
    private static readonly (float X, float Width, float High, float Z) Tunnel = (8.4f, 1.7f, 2.1f, -8.7f);

    private static float Floor(float row) => Foot + Rise * row;

    /// <summary>A little before the people whose heads are so high.</summary>
    public static float Before(float y) => PeopleZ + 0.5f - Deep * (y - Foot - 1) / Rise;

    /// <summary>The top and the place behind the cells stay darker.</summary>
    private static float LightAt(float x, float y)
    {
        // The distance from a shaft's middle, which moves outwards with height: 5.2 from the
        // centre at y 1.5, 8.8 at y 5.5. Taking x without its sign makes two mirrored shafts.
        float side = MathF.Abs(x), shaft = (side - 5.2f - 0.9f * (y - 1.5f)) / 2.2f;
        float light = 0.72f - 0.062f * (y - 1.5f) + 0.40f * MathF.Exp(-shaft * shaft);
        return Math.Clamp(light * (side < 4.3f && y < 3.2f ? 0.8f : 1), 0.2f, 1);
    }

    public static void AddStand(Solid s)
    {
        s.At();
        // One round more than there are rows: the last adds only the step and stairs behind the
        // top row.
        for (int row = 0; row <= Rows; row++)
        {
            float floor = Floor(row), z = StepZ - Deep * row;
            foreach (var (from, to, stair) in Pieces())
            {
                if (stair)
                {
                    for (int step = 0; step < 2; step++)
                    {
                        // Two half steps climb one row, the lower one half a row nearer the pitch.
                        // For row 0 they start at 0.82 and 1.16 and end at the floor, 1.5.
                        float y = floor - Rise * (1 - step / 2f), at = z + Deep / 2 * (1 - step);
                        Face(0x454FA4, from, to, y, y + 0.295f, at);
                        Face(0x7481CF, from, to, y + 0.295f, y + Rise / 2, at);
                    }
                    continue;
                }
                Face(0x1E2768, from, to, row == 0 ? 0.5f : floor - Rise, floor, z);
                if (row == Rows) continue;
                // These low faces stand 0.22 before the people of the row and hide their feet.
                Face(0x303C9C, from, to, floor - 0.05f, floor + 0.2f, z - 0.3f);
                Face(0x4C5AC4, from, to, floor + 0.2f, floor + 0.23f, z - 0.3f);
            }
        }
        AddRail();
        AddTunnel();

        void Face(int color, float x0, float x1, float y0, float y1, float z)
        {
            float light = LightAt((x0 + x1) / 2, (y0 + y1) / 2);
            s.Color = Color.Rgb(color) * new Color(light, light, light);
            s.Quad(new(x0, y0, z), new(x1, y0, z), new(x1, y1, z), new(x0, y1, z));
        }

        void AddRail()
        {
            const float z = -8.9f, gap = 1.2f;
            // The rail leaves 1.2 free on both sides of the tunnel's middle.
            foreach (var (from, to) in ((float, float)[])[(-Wide, Tunnel.X - gap), (Tunnel.X + gap, Wide)])
                for (float x = from; x < to; x += Piece)
                {
                    float end = MathF.Min(to, x + Piece);
                    Face(0x2B3796, x, end, 1.4f, 1.5f, z);
                    Face(0x5F6CC8, x, end, 1.76f, 1.785f, z);
                    Face(0x7F8DE6, x, end, 2.02f, 2.06f, z);
                    // A post at the start of each piece, slightly before the bars so that they
                    // don't share a plane.
                    Face(0x7F8DE6, x, x + 0.045f, 1.5f, 2.06f, z + 0.01f);
                }
        }

        // Walls that run to a small light end.
        void AddTunnel()
        {
            var (x, width, high, z) = Tunnel;
            // A dark frame just behind the mouth. The tunnel is not cut out of the stand but
            // stands before its lowest step and covers it.
            Face(0x10164F, x - width / 2 - 0.12f, x + width / 2 + 0.12f, 0, high + 0.12f, z - 0.02f);
            int[] left = [0x27327E, 0x4A59B0, 0x7080CC], right = [0x222B70, 0x3E4C9E, 0x6070BA], top = [0x1A2260, 0x35418E, 0x8C9CE8];
            for (int i = 0; i < 3; i++)
            {
                var (a, b) = (Ring(i / 3f), Ring((i + 1) / 3f));
                Wall(left[i], a[0], b[0], b[3], a[3]);
                Wall(right[i], b[1], a[1], a[2], b[2]);
                Wall(top[i], b[3], b[2], a[2], a[3]);
                Wall(right[i], a[0], a[1], b[1], b[0]);
            }
            var end = Ring(1);
            Wall(0xD3DEFF, end[0], end[1], end[2], end[3]);

            // All rings lie in the same plane, so the depth is only painted: they shrink from 1.7
            // wide at 0 to 0.42 at 1. Corners run from lower left to lower right, upper right and
            // upper left.
            Vector3[] Ring(float t)
            {
                float half = Mathx.Lerp(width, 0.42f, t) / 2, low = Mathx.Lerp(0, 0.8f, t), up = Mathx.Lerp(high, 1.3f, t);
                return [new(x - half, low, z), new(x + half, low, z), new(x + half, up, z), new(x - half, up, z)];
            }

            void Wall(int color, Vector3 a, Vector3 b, Vector3 c, Vector3 d) => s.Paint(color).Quad(a, b, c, d);
        }
    }

    /// <summary>A row from left to right, cut at the stairs.</summary>
    private static IEnumerable<(float From, float To, bool Stair)> Pieces()
    {
        float from = -Wide;
        // The extra entry acts as a stair whose left edge is the end of the row, so the last
        // stretch needs no code of its own. Stairs must be in rising order.
        foreach (float stair in (float[])[.. Stairs, Wide + StairWidth / 2])
        {
            float to = stair - StairWidth / 2;
            // Rounding up keeps pieces within the limit: the first stretch, 9.2 long, becomes five
            // of 1.84.
            int count = (int)MathF.Ceiling((to - from) / Piece);
            for (int i = 0; i < count; i++)
                yield return (Mathx.Lerp(from, to, (float)i / count), Mathx.Lerp(from, to, (i + 1f) / count), false);
            from = to + StairWidth;
            if (from < Wide) yield return (to, from, true);
        }
    }
}
