namespace DuridaRuvir;

/// <summary>What the player does in a mode.</summary>
public enum Side { Strikes, Keeps, Both }

/// <summary>Quick or calm. The names also name each pace's settings node.</summary>
public enum Pace { Turbo, Relax }

/// <summary>Modes that share rules. The names also name each family's settings node.</summary>
public enum Family
{
    /// <summary>A run goes on until a kick fails.</summary>
    PenStrSav,
    /// <summary>Matches against nations, in tournaments.</summary>
    PenShootout,
}

/// <summary>
/// One mode of play: a row of <see cref="Modes.All"/>.
/// Its name is that of its settings, its statistics, its menu's scene and its template.
/// </summary>
public sealed record Mode(GameMode Id, string Title, Side Side, Pace Pace, Family Family)
{
    /// <summary>Makes the mode's statistics.</summary>
    public required Func<Mode, GMStatsBase> Statistics { get; init; }
    /// <summary>
    /// Builds the mode's controller with its display in play. A mode without one cannot be played yet and stands in no menu.
    /// </summary>
    public Func<Mode, Node>? Hud { get; init; }
    /// <summary>Lays out the mode's own menu.</summary>
    public required Action<Scene, Mode> Menu { get; init; }
    /// <summary>The figures behind that menu.</summary>
    public string Backdrop { get; init; } = "mode";
    /// <summary>A new player is led to the first, then to the second, and so on; 0 leaves him to find the mode himself.</summary>
    public int Lesson { get; init; }

    public string Name { get; } = Id.ToString();
    private readonly string familyName = Family.ToString(), paceName = Pace.ToString();
    public bool IsRun => Family == Family.PenStrSav;
    public bool IsTurbo => Pace == Pace.Turbo;

    /// <summary>Whether the coming kick is the player's own. In a shoot-out the sides take turns.</summary>
    public bool IsPlayerStriking =>
        Side == Side.Both ? Globals.currGMController?.IsPlayerStriking() ?? true : Side == Side.Strikes;

    /// <summary>
    /// A setting ("HeadStart") of the mode itself, or else of its family at this pace, of the family, or of all modes. What it holds comes
    /// from that one place.
    /// </summary>
    /// <param name="settings">Another document than the one in force.</param>
    public Json Setting(string key, Json? settings = null)
    {
        var modes = (settings ?? AppSettingsService.Get()?.GetJson() ?? Json.NewObject())["GameMode"];
        var all = modes["CommonData"];
        var family = all[familyName];
        return UtilExt.GetJsonNode(modes[Name], key, family[paceName], family, all);
    }
}
