namespace DuridaRuvir;

/// <summary>The crowd of all other stands: rows as upright faces with a picture of many, dressed by sectors.</summary>
internal static class FarStands
{
    private const int PictureWidth = 512, Band = 120, PictureRows = 5, RowPixels = Band / PictureRows, Seats = 28, Sectors = 26;
    private const float PixelsAMetre = 30, Piece = 6;

    /// <summary>Five rows, drawn over each other from the back, in the four poses.</summary>
    public static Texture Picture()
    {
        var p = new Painter(PictureWidth, Band * People.Poses, repeat: true);
        p.Box(new Color(0, 0.03f, 0.06f), 0, 0, PictureWidth, Band * People.Poses);
        for (int pose = 0; pose < People.Poses; pose++)
        {
            p.Clip = (pose * Band, (pose + 1) * Band);
            // The last row comes once more over the first, and the first under the last: so the picture repeats upwards.
            for (int k = -1; k <= PictureRows; k++)
            {
                int row = (k + PictureRows) % PictureRows;
                var dice = new Dice((uint)(100 + row));
                for (int seat = 0; seat < Seats; seat++)
                {
                    bool empty = dice.Next() < 0.07f, calm = dice.Next() < 0.2f;
                    float x = (seat + 0.5f) * PictureWidth / Seats + row % 2 * 9, up = dice.Next(-2, 2),
                        bright = dice.Next() < 0.35f ? 1.25f : dice.Next(0.6f, 1);
                    int kind = (int)(dice.Next() * People.Kinds);
                    if (!empty) People.Draw(p, kind, calm ? 0 : pose, new Vector2(x, pose * Band + (k + 1) * RowPixels + 6 - up),
                        PixelsAMetre, bright);
                }
            }
        }
        return p.Finish();
    }

    public static (Mesh Behind, Mesh Others) Build()
    {
        Sheet behind = new(), rest = new();
        var dice = new Dice(3);
        foreach (var (tier, rows, light) in ((Bowl.Tier, int, float)[])[(Bowl.Lower, 11, 1), (Bowl.Upper, 12, 0.94f)])
            for (int row = 0; row < rows; row++)
            {
                float offset = Mathx.Lerp(tier.From, tier.To, (float)row / rows), y = Mathx.Lerp(tier.Y, tier.Top, (float)row / rows),
                    high = (tier.Top - tier.Y) / rows;
                float shift = dice.Next(), low = (float)(row % PictureRows) / PictureRows;
                // Each hides the edge of the one before; under the first is the wall.
                Bowl.Strip(offset, row == 0 ? y : y - 0.06f, offset, y + high, (a, b, c, d, u0, u1) =>
                {
                    // The middle of the stand behind the goal is near and has people of its own.
                    var middle = (a + b) / 2;
                    if (tier == Bowl.Lower && middle.Z < -8 && MathF.Abs(middle.X) < 25) return;
                    float angle = MathF.Atan2(middle.X, middle.Z - 50) / MathF.PI,
                        delay = 0.02f + 0.5f * MathF.Abs(angle) + 0.4f * dice.Next(), roll = dice.Next();
                    bool guests = angle is > 0.22f and < 0.55f;
                    int side = (guests ? 3 : 1) + ((int)((angle + 1) / 2 * Sectors) % 3 == 0 ? 1 : 0),
                        slot = roll < 0.2f ? 5 : roll < 0.28f ? 6 : side;
                    // The corners of the near end are as dim as the rows beside them.
                    float end = tier == Bowl.Lower ? Mathx.Lerp(0.72f, 1, Math.Clamp((middle.Z + 9) / 40, 0, 1)) : 1;
                    var tells = new Vector3(guests ? -delay : delay, 0, (light - 0.018f * row) * end);
                    const float seats = 6 * PixelsAMetre / PictureWidth;
                    (middle.Z < Bowl.Behind ? behind : rest).Add(At(a, u0, 0), At(b, u1, 0), At(c, u1, 1), At(d, u0, 1));

                    Sheet.Corner At(Vector3 place, float u, float up) =>
                        new(place, new(shift + u * seats, 0.75f + (low + up / PictureRows) / People.Poses), Sheet.Slot(slot), tells);
                }, Piece);
            }
        return (behind.Build("crowd behind the goal, far"), rest.Build("crowd"));
    }
}
