namespace DuridaRuvir;

/// <summary>
/// One of the two players of the match. The player's own man is always the same, with bright boots and gloves; a keeper whose shirt looks
/// like the striker's changes into his nation's second colour.
/// </summary>
internal sealed class MatchFigure : Component
{
    private static readonly List<MatchFigure> All = [];
    public static bool PlayerKeeps { get; private set; }

    /// <summary>Shirt and second colour of the player's side and of the other, as worn. They stay when the two have gone.</summary>
    public static Color[] Kits { get; } = [Color.Rgb(0x3147FF), Color.White, Color.Rgb(0x3147FF), Color.Rgb(0xFF6B2C)];
    /// <summary>Goes up with every change of <see cref="Kits"/>.</summary>
    public static int KitsVersion { get; private set; }

    /// <summary>The striker stands; false once he runs up.</summary>
    public static bool StrikerWaits
    {
        get
        {
            foreach (var f in All)
                if (!f._figure.Look.Keeper && f._animation.Current is { } clip) return clip.Name is "idle_a" or "ready_a";
            return true;
        }
    }

    /// <summary>Shirts nearer than this cannot be told apart at a glance.</summary>
    private const float Alike = 0.32f;

    private Figure _figure = null!;
    private Animation _animation = null!;
    private int _seen = -1;

    protected override void WhenEnabled()
    {
        (_figure, _animation) = (Node.Need<Figure>(), Node.Need<Animation>());
        _figure.Plays = true;
        All.Add(this);
        ShowSide();
    }

    protected override void WhenDisabled() => All.Remove(this);

    public static void SetSide(bool playerKeeps)
    {
        PlayerKeeps = playerKeeps;
        foreach (var f in All) f.ShowSide();
    }

    private void ShowSide()
    {
        bool own = _figure.Look.Keeper == PlayerKeeps;
        _figure.ShowOwnSide(own);
        var look = _figure.Look;
        _figure.Wear(look.Nation, !own ? "" : PlayerKeeps ? "heroKeeper" : "hero", look.SecondShirt);
    }

    protected override void LateUpdate()
    {
        if (_figure.Look.Keeper && All.Find(static f => !f._figure.Look.Keeper) is { } striker) TellApart(striker);
        _figure.Dress();
    }

    private void TellApart(MatchFigure striker)
    {
        Material own = _figure.Upper.Material, other = striker._figure.Upper.Material;
        int version = 2 * (own.Version + other.Version) + (PlayerKeeps ? 1 : 0);
        if (version == _seen) return;
        _seen = version;
        var (a, b) = (own.GetColor("_Clr1"), other.GetColor("_Clr1"));
        bool change = new Vector3(a.R - b.R, a.G - b.G, a.B - b.B).Length() < Alike;
        if (change != _figure.Look.SecondShirt) _figure.Wear(_figure.Look.Nation, _figure.Look.Person, change);

        var (keeper, kicks) = ((a, own.GetColor("_Clr2")), (b, other.GetColor("_Clr2")));
        if (change) keeper = (keeper.Item2, a);
        if (PlayerKeeps) Wear(keeper, kicks); else Wear(kicks, keeper);
    }

    /// <summary>What the two sides in the stands wear from now on: shirt and second colour of the player's, then of the other.</summary>
    public static void Wear((Color Shirt, Color Second) own, (Color Shirt, Color Second) other)
    {
        (Kits[0], Kits[1], Kits[2], Kits[3]) = (own.Shirt, own.Second, other.Shirt, other.Second);
        KitsVersion++;
    }
}
