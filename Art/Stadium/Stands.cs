/*
 * Builds the concrete, stairs, windows and roof as two meshes, one for the end behind the goal and
 * one for the rest. Band, stairs, windows and beams all go through Put, which sorts each quad by
 * its place; GoalEnd adds its stand straight to the first mesh. The order in Build matters,
 * because Shade is switched on for the first bands and off for all that follows.
 */
namespace DuridaRuvir;

/// <summary>
/// Concrete, stairs, windows and roof. What stands behind the goal is a mesh of its own, so that it can be left out. Light is painted on.
/// </summary>
internal static class Stands
{
    public static (Mesh Behind, Mesh Others) Build()
    {
        Solid behind = new(), rest = new();
        // The horizontal part of the normal is turned to +Z, keeping its length: (-1, 0, 0) and
        // (0.6, 0, 0.8) both become (0, 0, 1). So walls facing any way round the bowl get equal
        // light.
        behind.Shade = rest.Shade = static (color, normal) =>
            Floodlight.Paint(color, new Vector3(0, normal.Y, new Vector2(normal.X, normal.Z).Length()));
        Band(0x0B0E2E, -3.2f, 0.95f, -2.9f, 0.95f);
        Band(0x1A2160, 0, 0, 0, 1.5f);
        Band(0x0D1138, 14, 8.9f, 14, 11.2f);
        Band(0x0A0D30, 25, 19.4f, 25, 23);
        Band(0x232C7C, 27, 22.6f, 7, 25.4f);
        behind.Shade = rest.Shade = null;
        // The upright front edge of the roof: its top at 25.4 meets the inner end of the band
        // above.
        Band(0x3A49C8, 7, 24.5f, 7, 25.4f);
        AddStairs(Bowl.Lower, 11, 0x1E2768, 0x2E3A86);
        AddStairs(Bowl.Upper, 12, 0x1A2260, 0x273276);
        AddWindows();
        AddBeams();
        GoalEnd.AddStand(behind);
        return (behind.Build("stand behind the goal"), rest.Build("stands"));

        void Band(int color, float o0, float y0, float o1, float y1) =>
            Bowl.Strip(o0, y0, o1, y1, (a, b, c, d, _, _) => Put(color, a, b, c, d));

        // Only the middle of a and b decides, and a quad is never split. Callers must therefore
        // pass the edge that should count first.
        void Put(int color, Vector3 a, Vector3 b, Vector3 c, Vector3 d) =>
            ((a.Z + b.Z) / 2 < Bowl.Behind ? behind : rest).Paint(color).Quad(a, b, c, d);

        void AddStairs(Bowl.Tier tier, int rows, int dark, int light)
        {
            var line = Bowl.Line(tier.From, 18);
            foreach (var on in line)
            {
                // Leaves out the lower stairs in the middle of the goal end; the upper tier keeps
                // its own.
                if (tier == Bowl.Lower && on.At.Y < -8 && MathF.Abs(on.At.X) < 26) continue;
                var across = new Vector3(-on.Out.Y, 0, on.Out.X) * 0.425f;
                for (int row = 0; row < rows; row++)
                {
                    float rise = (tier.Top - tier.Y) / rows, y = tier.Y + rise * row;
                    var at = Bowl.Place(on, (tier.To - tier.From) * row / rows - 0.04f, 0);
                    // The dark part covers the lower 55 percent of the rise and starts 0.06 below
                    // the row; the light part takes the rest.
                    Step(dark, y - 0.06f, y + rise * 0.55f);
                    Step(light, y + rise * 0.55f, y + rise);

                    void Step(int color, float y0, float y1) =>
                        Put(color, at - across + Up(y0), at + across + Up(y0), at + across + Up(y1), at - across + Up(y1));
                }
            }
        }

        void AddWindows()
        {
            var line = Bowl.Line(24.8f, 3);
            for (int i = 0; i < line.Count; i++)
            {
                if (i % 7 == 6) continue;
                // The index wraps, so the last window reaches towards the first point. Stopping at
                // 0.76 of the way leaves wall between neighbours.
                Vector3 a = Bowl.Place(line[i], 0, 0), b = Vector3.Lerp(a, Bowl.Place(line[(i + 1) % line.Count], 0, 0), 0.76f);
                // Of every seven places, 0 and 3 are bright (0 and 15 % 7 = 1), and 6 was skipped
                // above.
                Put(i * 5 % 7 < 2 ? 0x93A4F5 : 0x5A69C8, a + Up(20.7f), b + Up(20.7f), b + Up(21.9f), a + Up(21.9f));
            }
        }

        void AddBeams()
        {
            foreach (var on in Bowl.Line(0, 12))
            {
                var across = new Vector3(-on.Out.Y, 0, on.Out.X) * 0.33f;
                // Both ends lie about 0.17 under the sloping roof band, which is at 22.67 and
                // 25.37 there.
                Vector3 far = Bowl.Place(on, 26.5f, 22.5f), near = Bowl.Place(on, 7.2f, 25.2f);
                Put(0x38449E, far - across, far + across, near + across, near - across);
            }
        }

        static Vector3 Up(float y) => new(0, y, 0);
    }
}
