namespace DuridaRuvir;

/// <summary>A language that the game offers.</summary>
public sealed class LocalizationConfigData
{
    /// <summary>Name of the language and of its text file.</summary>
    public string fileName { get; init; } = "";
    /// <summary>As its speakers call it.</summary>
    public string displayName { get; init; } = "";
    /// <summary>Two-letter language code.</summary>
    public string iso2Name { get; init; } = "";
    /// <summary>Country codes where the language is offered; empty means everywhere.</summary>
    public string iso2CountriesCsv { get; init; } = "";
    /// <summary>Size of its letters beside English ones.</summary>
    public float sizeScale { get; init; } = 1;
    public Writing writing { get; init; } = new();
    /// <summary>Bold, slanted or both, whatever a label asks for.</summary>
    public FontStyle style { get; init; }
    /// <summary>A font in the encoding before Unicode: texts are converted for it. Empty for the game's own letters.</summary>
    public string fontReplacement { get; init; } = "";
    /// <summary>A template under "Localization/" that shows the language's name; empty for its letters.</summary>
    public string displayTemplate { get; init; } = "";

    /// <summary>A size that would hide all words does not count.</summary>
    public float Scale => sizeScale > 0 ? sizeScale : 1;

    /// <summary>There are letters for it on this machine.</summary>
    public bool CanBeRead => fontReplacement.Length > 0 || TextTools.Atlas?.CanDraw(displayName) != false;

    private List<string> iso2Countries => field ??= [.. iso2CountriesCsv.Split(',')];

    public bool MatchesCountry(string countryCode) => iso2Countries.Contains("") || HasCountry(countryCode);
    public bool HasCountry(string countryCode) => iso2Countries.Contains(countryCode);
}
