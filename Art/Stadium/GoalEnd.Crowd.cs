/*
 * Builds the crowd mesh from flat upright faces, using the rows, stairs and light of the other
 * half of the class. Crowd first collects the faces of people, banners, flags and paper in one
 * list, each with its depth, then sorts them and hands them to a Sheet. Besides place and picture,
 * each corner carries three numbers: delay, sway and light. The signs of the first two hold
 * meaning as well, so a change to them must keep the sign.
 */
namespace DuridaRuvir;

internal static partial class GoalEnd
{
    /// <summary>
    /// Home and Guests each own two neighbouring slots, 1 and 2 or 3 and 4; code here adds 0 or 1
    /// to choose between them.
    /// </summary>
    private const float Seat = 0.6f, GuestsFrom = 6.3f;
    /// <summary>Colours of the crowd's material: the player's side, the guests, and who belongs to neither.</summary>
    private const int Home = 1, Guests = 3, Steward = 5;

    /// <summary>
    /// Row may lie between two rows: at 3.5 the flag stands behind the people of row 3 and before
    /// those of row 4.
    /// </summary>
    private static readonly (float X, float Row, float Size)[] Flags =
        [(-13.2f, 4.2f, 1.6f), (-9.2f, 1.5f, 1.6f), (-5.6f, 3.5f, 1.3f), (4.3f, 3.6f, 1.3f), (11, 3.3f, 1.6f), (13.6f, 4.4f, 1.5f)];
    private static readonly (float From, float To)[] Banners =
        [(-18, -15.2f), (-13.4f, -10.6f), (-9.2f, -7), (-5.7f, -4.3f), (4.3f, 5.9f), (10, 12.8f), (14, 16.8f)];

    /// <summary>People, flags, banners and paper in one mesh, the last row first, as they hide each other.</summary>
    public static Mesh Crowd()
    {
        var faces = new List<(float Z, Sheet.Corner[] Corners)>();
        // A fixed seed gives the same crowd at every build. One more or one fewer draw anywhere
        // changes all that is drawn after it.
        var dice = new Dice(7);
        for (int row = 0; row < Rows; row++)
            for (float x = -Wide + dice.Next() * Seat; x < Wide; x += Seat)
            {
                // Leaves some seats empty and keeps the stairs free. The tunnel's mouth rises
                // above the floor of the lowest row, so that row has a gap there.
                if (dice.Next() < 0.04f || Array.Exists(Stairs, s => MathF.Abs(x - s) < 0.6f)
                    || row == 0 && MathF.Abs(x - Tunnel.X) < 1.15f) continue;
                float at = x + dice.Next(-0.07f, 0.07f), y = Floor(row) + dice.Next(0, 0.18f);
                int side = Side(at), slot = side + (dice.Next() < 0.28f ? 1 : 0);
                Person(at, y, PeopleZ - Deep * row, dice.Next(1.02f, 1.14f), (int)(dice.Next() * People.Kinds), slot,
                    LightAt(at, y) * dice.Next(0.88f, 1.06f), Delay(at, 0.4f * dice.Next()));
            }
        foreach (var (x, row, size) in Flags) Flag(x, row, size);
        foreach (var (from, to) in Banners)
            for (int band = 0; band < 3; band++)
            {
                // Three bands reach from 0.74 to 1.43, just under the first floor at 1.5. The
                // outer two share a colour.
                float y = 0.74f + 0.23f * band;
                // A white one must not hide the ball that flies before it.
                Cloth(from, to, y, y + 0.23f, -8.85f, Side(from) + band % 2, 0.74f, Delay(from, 0), 0, 0);
            }
        // These two stand before the tunnel on the guests' side, yet their delay is set by hand
        // and positive, so they don't count as guests.
        Person(8.02f, 0.62f, -8.3f, 1.1f, 8, Steward, 0.95f, 0.409f);
        Person(8.82f, 0.5f, -8.3f, 1.1f, 10, Steward, 0.95f, 0.409f);
        for (int i = 0; i < 150; i++) Paper(i);

        var s = new Sheet();
        // Most negative z first, which is farthest from the pitch. The sort is stable, so faces of
        // equal depth, such as a flag's pole and cloth, keep the order in which they were added.
        foreach (var (_, corners) in faces.OrderBy(static f => f.Z)) s.Add(corners);
        return s.Build("crowd behind the goal");

        static int Side(float x) => x < GuestsFrom ? Home : Guests;

        // Joy starts behind the goal and runs outwards; guests are below 0.
        static float Delay(float x, float more) => (0.55f * MathF.Abs(x) / Wide + more) * (x < GuestsFrom ? 1 : -1);

        // A tight outline, so that little is drawn for nothing; it grows when arms go up.
        void Person(float x, float y, float z, float size, int kind, int slot, float light, float delay)
        {
            faces.Add((z, [At(-0.31f, 0, 0), At(0.31f, 0, 0), At(0.31f, 0.6f, 0.5f), At(0.19f, 1.01f, 1), At(-0.19f, 1.01f, 1),
                At(-0.31f, 0.6f, 0.5f)]));

            // Sway grows from 0 at the feet to 1 at the head, and is never negative for a person.
            Sheet.Corner At(float side, float high, float sway) =>
                new(new(x + side * size, y + high * size, z), People.Uv(kind, side, high), Sheet.Slot(slot), new(delay, sway, light));
        }

        // Ways count from the pole, 0 to 1; what hangs on it barely moves.
        void Cloth(float x0, float x1, float y0, float y1, float z, int slot, float light, float delay, float way0, float way1,
            bool white = false)
        {
            faces.Add((z, [At(x0, y0, way0), At(x1, y0, way1), At(x1, y1, way1), At(x0, y1, way0)]));

            // Cloth is told from people by its negative sway. The minimum of 0.004 keeps that sign
            // at the pole, where the way is 0.
            Sheet.Corner At(float x, float y, float way) =>
                new(new(x, y, z), white ? People.White : People.Shirt, Sheet.Slot(slot), new(delay, -MathF.Max(way, 0.004f), light));
        }

        void Flag(float x, float row, float size)
        {
            const int parts = 6;
            float h = Floor(row) + 1, z = PeopleZ - Deep * row + 0.3f, light = LightAt(x, h) + 0.12f, delay = Delay(x, 0.2f);
            Cloth(x, x + 0.035f, h - 0.7f, h + size, z, Home, 0.7f * light, delay, 0, 0, white: true);
            for (int band = 0; band < 3; band++)
                for (int i = 0; i < parts; i++)
                {
                    // The cloth hangs between 0.35 and 0.97 of the size above h, so the pole shows
                    // below it and a little above.
                    float y = h + (0.35f + 0.62f * band / 3) * size;
                    // Every second part is darker, which looks like folds.
                    Cloth(x + size * i / parts, x + size * (i + 1) / parts, y, y + 0.62f / 3 * size, z, Side(x) + band % 2,
                        light * (i % 2 == 0 ? 1 : 0.86f),
                        delay, (float)i / parts, (i + 1f) / parts);
                }
        }

        // The card tells paper by its place in the picture.
        void Paper(int i)
        {
            float x = dice.Next(-11, 11), y = dice.Next(4.8f, 10.5f), z = dice.Next(-8.2f, -3), half = dice.Next(0.11f, 0.15f) / 2,
                delay = dice.Next(0.02f, 0.9f);
            faces.Add((z, [At(-half, -half), At(half, -half), At(half, half), At(-half, half)]));

            // Sway is 1 at the upper corners, as on a head, and -1 at the lower ones, as on loose
            // cloth, so it can't mark paper; the shift of 2 in the picture does.
            Sheet.Corner At(float dx, float dy) =>
                new(new(x + dx, y + dy, z), People.Shirt + new Vector2(2, 0), Sheet.Slot(Home + i % 2), new(delay, MathF.Sign(dy), 1));
        }
    }
}
