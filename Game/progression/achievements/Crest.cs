namespace DuridaRuvir;

/// <summary>
/// The crest of an achievement, as on a national shirt:
/// a star for each tier stands round it, and the newest is larger until its reward is collected.
/// </summary>
public sealed class Crest : Component
{
    private const int Stars = 7;
    private const float Size = 24, Larger = 1.5f, Edge = 1.16f, Radius = 76, Apart = 0.365f;

    private readonly Sprite[] stars = new Sprite[Stars];
    private Sprite shield = null!, sign = null!, edge = null!;
    private Color won, open, closed;
    private int landing;
    private Action land = null!;
    /// <summary>Told as a star touches.</summary>
    public Action? Landed { get; set; }

    /// <param name="onDark">On the dark ground of the match instead of a card.</param>
    public static Crest Build(Node at, bool onDark = false) => at.Add("Crest").Add<Crest>(c =>
    {
        (c.won, c.open, c.closed) = onDark ? (Palette.Sun, Color.Rgb(0x5560B8), Palette.Blue)
            : (Palette.Ink, Color.Rgb(0xCBD3F2), Color.Rgb(0xB4BEE6));
        c.land = c.Touch;
        c.shield = c.Node.Art("shape/badge", 95, 93).At(28.5f, 36.3f);
        if (onDark) c.Node.Art("shape/badge-edge", 95, 93).At(28.5f, 36.3f);
        c.sign = c.Node.Icon("star", 46, Palette.Chalk).At(53, 56);
        c.edge = c.AddStar(onDark ? Palette.Plate : Palette.Chalk);
        c.edge.Width = c.edge.Height = Size * Larger * Edge;
        for (int i = 0; i < Stars; i++)
        {
            c.Place(c.stars[i] = c.AddStar(c.won), i);
            if (onDark) c.stars[i].Node.WillMove();
        }
    });

    private Sprite AddStar(Color color) =>
        Node.Add("Star").Add<Sprite>(s => (s.Name, s.Width, s.Height, s.Color) = ("icon/star", Size, Size, color));

    private void Place(Sprite star, int i)
    {
        float a = (i - Stars / 2) * Apart;
        star.At(Radius + Radius * MathF.Sin(a), 92 - Radius * MathF.Cos(a));
        star.Node.LocalEuler = new Vector3(0, 0, -a * 180 / MathF.PI);
    }

    /// <param name="icon">What it is about.</param>
    /// <param name="count">Stars that were won.</param>
    /// <param name="newest">The last of them is new.</param>
    public void Show(string icon, int count, bool newest)
    {
        sign.Name = icon;
        shield.Color = count > 0 ? Palette.Blue : closed;
        for (int i = 0; i < Stars; i++)
        {
            stars[i].Color = i < count ? won : open;
            stars[i].Width = stars[i].Height = newest && i == count - 1 ? Size * Larger : Size;
        }
        edge.Node.SetActive(newest);
        if (newest) Place(edge, count - 1);
    }

    /// <summary>The newest star falls onto its place, with the note of that place.</summary>
    public void Land(int count, float delay = 0, float from = 0)
    {
        landing = count;
        edge.Node.SetActive(false);
        stars[count - 1].Land(delay, from, then: land);
    }

    private void Touch()
    {
        edge.Node.SetActive(true);
        SoundList.PlaySoundStep("StarLand", landing);
        Landed?.Invoke();
    }
}
