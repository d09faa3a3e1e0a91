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

    private List<string> iso2Countries => field ??= [.. iso2CountriesCsv.Split(',')];

    public bool MatchesCountry(string countryCode) => iso2Countries.Contains("") || HasCountry(countryCode);
    public bool HasCountry(string countryCode) => iso2Countries.Contains(countryCode);
}
