namespace DuridaRuvir;

internal enum Role { Striker, Keeper, Mate, Coach, Batsman }

/// <summary>What his hands are: bare, in a keeper's gloves, or closed round a handle.</summary>
internal enum Hands { Bare, Gloves, Grip }

/// <summary>What shapes a figure. The colours of his kit are the materials' affair.</summary>
internal sealed record FigureLook
{
    public Role Role { get; init; }
    /// <summary>A row of the people's table; without one, the head that his nation has for his role.</summary>
    public string Person { get; init; } = "";
    /// <summary>Country code; "" before anybody knows it.</summary>
    public string Nation { get; init; } = "";
    /// <summary>On the back; 0 for none.</summary>
    public int Number { get; init; }
    /// <summary>A colour of the kit, or one of its own where that would be lost on the shirt.</summary>
    public string NumberColour { get; init; } = "trim";
    /// <summary>Shirt and trim change their colours.</summary>
    public bool SecondShirt { get; init; }

    public bool Keeper => Role == Role.Keeper;
    public Hands Hands => Role switch { Role.Keeper => Hands.Gloves, Role.Batsman => Hands.Grip, _ => Hands.Bare };
    public Person Head => FigureTables.Person(Person.Length > 0 ? Person : FigureTables.Rival(Nation, Keeper));

    /// <summary>A keeper's shirt is calm, so that nothing flickers behind the cells.</summary>
    public string Shirt =>
        Role switch { Role.Keeper => "keeper", Role.Coach => "tracksuit", _ => Nation.Length > 0 ? FigureTables.Shirt(Nation) : "sash" };

    public bool Has(string only) => only switch
    {
        "captain" => Role == Role.Striker,
        "tracksuit" => Role == Role.Coach,
        "kit" => Role != Role.Coach,
        "long sleeves" => Role is Role.Keeper or Role.Coach,
        "short sleeves" => Role is Role.Striker or Role.Mate or Role.Batsman,
        _ => true,
    };
}
