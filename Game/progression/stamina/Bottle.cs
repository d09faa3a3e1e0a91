namespace DuridaRuvir;

/// <summary>Stamina as a drink: how full it is, and with dashes how full it is now.</summary>
public sealed class Bottle : Component
{
    private const float Width = 132, Height = 252, Brim = 70, Depth = 166, Foam = 9;

    private Sprite surface = null!, drink = null!;
    private Node dashes = null!;

    /// <summary>Its place is the upper left corner of a piece of 132 x 252.</summary>
    public static Bottle Build(Node at)
    {
        var ink = Kit.InkOf(at);
        return at.Add("Bottle").Add<Bottle>(b =>
        {
            Part("bottle-inside", ink == Palette.Chalk ? Palette.OffDark : Palette.Mist);
            b.surface = Part("bottle-inside", Color.Rgb(0x7CF0C8));
            b.drink = Part("bottle-inside", Palette.Stamina);
            b.surface.FillVertical = b.drink.FillVertical = true;
            b.dashes = b.Node.Group("Now");
            for (int x = 21; x < 110; x += 14) b.dashes.Fill(7, 3, Color.Rgb(0x0B5F46)).At(x, -1.5f);
            Part("bottle", ink);

            Sprite Part(string shape, Color color)
            {
                var part = b.Node.Art("shape/" + shape, Width, Height);
                part.Color = color;
                return part;
            }
        });
    }

    /// <param name="now">A level below the first is marked.</param>
    public void Show(float full, float now)
    {
        float Y(float level) => Brim + Depth * (1 - Math.Clamp(level, 0, 1));
        surface.Fill = full > 0 ? (Height - Y(full)) / Height : 0;
        drink.Fill = full > 0 ? (Height - Y(full) - Foam) / Height : 0;
        dashes.SetActive(now < full);
        dashes.At(0, Y(now));
    }
}
