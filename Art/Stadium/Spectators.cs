namespace DuridaRuvir;

/// <summary>
/// The spectators: small solid figures where they are seen from near, and pictures of whole rows, made from the same figures, beyond.
/// </summary>
internal static class Spectators
{
    private const float Seat = 0.62f;
    /// <summary>Half the width of the block behind the goal that always has solid figures, and of the one for near shots.</summary>
    private const float Middle = 14, Wide = 25;
    private static readonly int[] Shirts = [0x3B4AA8, 0x2D3A8F, 0x5060C4, 0x7C86D9, 0x27307A, 0x404FB5, 0x8F98E6, 0x31409B];

    private static IEnumerable<(float Offset, float Y)> Rows()
    {
        for (int i = 0; i < 16; i++) yield return (0.45f + i * 0.87f, 1.5f + i * 0.47f);
        for (int i = 0; i < 12; i++) yield return (13.6f + i * 0.92f, 11.65f + i * 0.63f);
    }

    /// <summary>Only the side that looks to the pitch; light is painted on, the shirt's colour comes with each seat.</summary>
    public static Mesh Figure()
    {
        var s = new Solid { Shade = static (c, n) => Floodlight.Paint(c, n) };
        s.Paint(0xE6E6E6);
        Front([new(0, 0.20f, 0.14f), new(0.30f, 0.25f, 0.16f), new(0.50f, 0.16f, 0.12f)]);
        s.Color = new Color(1, 0.90f, 0.85f);
        Front([new(0.52f, 0.10f, 0.10f), new(0.62f, 0.125f, 0.125f), new(0.74f, 0.09f, 0.09f)]);
        return s.Build("spectator");

        void Front(Hoop[] rings)
        {
            // Four of six sides; every camera looks up at the rows, so nobody sees a lid.
            Span<Vector3> low = stackalloc Vector3[5], high = stackalloc Vector3[5];
            for (int k = 0; k < rings.Length; k++)
            {
                var r = rings[k];
                for (int i = 0; i < 5; i++)
                {
                    var (sin, cos) = MathF.SinCos((i * 60 - 30) * Mathx.Deg2Rad);
                    high[i] = new Vector3(Bend(cos) * r.X, r.Y, Bend(sin) * r.Z);
                }
                for (int i = 0; k > 0 && i < 4; i++) s.Quad(low[i], high[i], high[i + 1], low[i + 1]);
                high.CopyTo(low);
            }
        }

        static float Bend(float v) => MathF.CopySign(MathF.Pow(MathF.Abs(v), 2 / 2.6f), v);
    }

    public static (InstancedRenderer.Instance[] Middle, InstancedRenderer.Instance[] Sides) Seats()
    {
        var dice = new Dice(7);
        List<InstancedRenderer.Instance> middle = [], sides = [];
        foreach (var (offset, y) in Rows().Take(16))
            for (float x = -Wide + dice.Next() * Seat; x < Wide; x += Seat)
            {
                if (dice.Next() < 0.06f) continue;
                float up = dice.Next() < 0.16f ? 0.28f : 0;
                var place = new Vector3(x + (dice.Next() - 0.5f) * 0.18f, y + up + dice.Next() * 0.08f, -9 - offset + (dice.Next() - 0.5f) * 0.12f);
                (MathF.Abs(x) < Middle ? middle : sides).Add(new(Metres.ToUnits(place), (dice.Next() - 0.5f) * 0.8f, new Vector3(1, 0.95f + dice.Next() * 0.18f, 1),
                    Color.Rgb(Shirts[(int)(dice.Next() * Shirts.Length)]).Packed, dice.Next()));
            }
        return ([.. middle], [.. sides]);
    }

    /// <summary>Rows as pictures, from the back to the front, as they hide each other.</summary>
    public static (Mesh BehindSides, Mesh Behind, Mesh Others) Ribbons()
    {
        Solid sides = new(), behind = new(), rest = new();
        var dice = new Dice(3);
        var rows = Rows().ToArray();
        for (int r = rows.Length - 1; r >= 0; r--)
        {
            var (offset, y) = rows[r];
            float shift = MathF.Floor(dice.Next() * PictureSeats) / PictureSeats;
            Bowl.Strip(offset, y, offset, y + PictureHeight, (a, b, c, d, u0, u1) =>
            {
                const float seats = 6 / (Seat * PictureSeats);
                float ua = shift + u0 * seats, ub = shift + u1 * seats;
                bool end = a.Z < -9 && b.Z < -9 && r < 16;
                if (!end || MathF.Abs(a.X + b.X) / 2 > Wide) Add(a.Z < Bowl.Behind ? behind : rest, a, b, c, d, ua, ub);
                else
                {
                    // The solid block in the middle takes the place of the picture.
                    float cut = a.X < 0 ? -Middle : Middle;
                    if (MathF.Abs(a.X) <= Middle && MathF.Abs(b.X) <= Middle) return;
                    if ((a.X - cut) * (b.X - cut) < 0)
                    {
                        float t = (cut - a.X) / (b.X - a.X);
                        if (a.X < 0) (b, c, ub) = (Vector3.Lerp(a, b, t), Vector3.Lerp(d, c, t), ua + (ub - ua) * t);
                        else (a, d, ua) = (Vector3.Lerp(a, b, t), Vector3.Lerp(d, c, t), ua + (ub - ua) * t);
                    }
                    Add(sides, a, b, c, d, ua, ub);
                }
            });
        }
        return (sides.Build("crowd beside the goal"), behind.Build("crowd behind the goal"), rest.Build("crowd"));

        static void Add(Solid s, Vector3 a, Vector3 b, Vector3 c, Vector3 d, float u0, float u1) => s.Quad(a, b, c, d, new Vector2(u0, 0), new Vector2(u1, 1));
    }

    private const int PictureSeats = 64, SeatPixels = 24;
    private const float PictureHeight = Seat / SeatPixels * 48;

    /// <summary>A row of spectators, each as the solid figure looks from the pitch.</summary>
    public static Texture Picture()
    {
        const float scale = SeatPixels / Seat;
        var painter = new Painter(PictureSeats * SeatPixels, 48);
        var dice = new Dice(11);
        var figure = Figure();
        for (int seat = 0; seat < PictureSeats; seat++)
        {
            if (dice.Next() < 0.06f) continue;
            float up = (dice.Next() < 0.16f ? 0.28f : 0) + dice.Next() * 0.08f, tall = 0.95f + dice.Next() * 0.18f;
            float middle = (seat + 0.5f) * SeatPixels + (dice.Next() - 0.5f) * 0.18f * scale;
            var (sin, cos) = MathF.SinCos((dice.Next() - 0.5f) * 0.8f);
            var shirt = Color.Rgb(Shirts[(int)(dice.Next() * Shirts.Length)]);
            for (int i = 0; i < figure.Positions.Length; i += 3)
            {
                Vector2 a = Seen(i), b = Seen(i + 1), c = Seen(i + 2);
                // Faces that look away have their corners the other way round.
                if ((b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X) <= 0) continue;
                uint own = figure.Colors[i];
                painter.Triangle(a, b, c, shirt * new Color((own & 255) / 255f, (own >> 8 & 255) / 255f, (own >> 16 & 255) / 255f));
            }

            Vector2 Seen(int i)
            {
                var p = figure.Positions[i] / Metres.Units;
                return new Vector2(middle + (-p.X * cos + p.Z * sin) * scale, 48 - (p.Y * tall + up) * scale);
            }
        }
        return painter.Finish(Color.Rgb(0x27307A), repeat: true);
    }

    /// <summary>The same crowd in every run, whatever the game rolls.</summary>
    private struct Dice(uint seed)
    {
        private uint _s = seed;
        public float Next() => (_s = _s * 1664525 + 1013904223) / 4294967296f;
    }
}
