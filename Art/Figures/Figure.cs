namespace DuridaRuvir;

/// <summary>
/// A player's looks. Others reach it by message:
/// <c>node.Send("ShowNation", "BR")</c> gives him his nation's shirt, and a rival his head too;
/// <c>node.Send("ShowOwnSide", true)</c> the boots of the player's own man;
/// <c>node.Send("ChangeLike", keeper)</c> the other shirt, if that man has changed into his.
/// </summary>
internal sealed class Figure : Component
{
    private Animation _animation = null!;
    private FigureLook? _dressed;

    public FigureLook Look { get; private set; } = new();
    public MeshRenderer Upper = null!, Lower = null!, Face = null!;

    /// <summary>
    /// He plays in the match: his face follows his clips instead of keeping the mood that it was given, and he is dressed once a frame.
    /// </summary>
    public bool Plays { get; set; }
    public Mood Mood { get; private set; }

    protected override void Wake() => _animation = Node.Need<Animation>();

    /// <summary>Boots and gloves: the player's own man, or the rival's.</summary>
    public void ShowOwnSide(bool own) => Upper.Material.SetColor("_Clr4", Color.Rgb(own ? Outfit.Own : Outfit.Rival));

    public void ShowNation(string code) => Wear(code, Look.Person, Look.SecondShirt);

    public void ChangeLike(Node man) => Wear(Look.Nation, Look.Person, man.Get<Figure>()?.Look.SecondShirt == true);

    private readonly List<FigureLook> _worn = [];

    /// <summary>The same few looks change with the sides of each kick, so each is kept.</summary>
    public void Wear(string nation, string person, bool secondShirt)
    {
        int i = 0;
        while (i < _worn.Count && !(_worn[i].Nation == nation && _worn[i].Person == person && _worn[i].SecondShirt == secondShirt
            && _worn[i].Role == Look.Role && _worn[i].Number == Look.Number)) i++;
        if (i == _worn.Count) _worn.Add(Look with { Nation = nation, Person = person, SecondShirt = secondShirt });
        Show(_worn[i]);
        _worn[i] = Look;
    }

    public void Show(FigureLook look)
    {
        if (look.Number > 0 && NumberColour(look) is var colour && colour != look.NumberColour) look = look with { NumberColour = colour };
        if (look == Look && Upper.Mesh is not null) return;
        Look = look;
        if (!Plays) Dress();
        var head = look.Head;
        Upper.Material.SetColor("_Clr5", FigureTables.Skin(head.Skin));
        Upper.Material.SetColor("_Clr6", head.HairColour);
        ShowMood(Mood);
    }

    /// <summary>
    /// Puts him into his look. In a match side, nation and colours change one after the other: only what comes of it is built.
    /// </summary>
    public void Dress()
    {
        if (ReferenceEquals(_dressed, Look)) return;
        _dressed = Look;
        (Upper.Mesh, Lower.Mesh) = FigureArt.Meshes(Look);
    }

    /// <summary>The trim, unless it is as light as the shirt: then white or ink, whichever is read better.</summary>
    private string NumberColour(FigureLook look)
    {
        const string White = "FFFFFF", Ink = "0B0E2E";
        var (shirt, trim) = (Upper.Material.GetColor("_Clr1"), Upper.Material.GetColor("_Clr2"));
        if (look.SecondShirt) (shirt, trim) = (trim, shirt);
        return Color.Contrast(shirt, trim) >= 2.4f ? "trim"
            : Color.Contrast(shirt, Color.Parse(White)) > Color.Contrast(shirt, Color.Parse(Ink)) ? White : Ink;
    }

    public void ShowMood(Mood mood)
    {
        Mood = mood;
        Face.Mesh = FigureArt.Face(mood, Look.Hands);
    }

    protected override void LateUpdate()
    {
        if (!Plays) return;
        var mood = _animation.Current is { } clip ? FigureTables.MoodAt(clip.Name, clip.Time) : Mood.Focus;
        if (mood != Mood) ShowMood(mood);
    }
}
