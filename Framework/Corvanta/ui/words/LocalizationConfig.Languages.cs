/*
 * Builds the node that carries the language table; the order of the records counts, since lookups
 * by name or code take the first match.
 */
namespace DuridaRuvir;

public sealed partial class LocalizationConfig
{
    /// <summary>The empty entry of a list of countries.</summary>
    private const string Everywhere = ",";
    private static readonly Writing Comma = new(DecimalSign: ",", GroupSign: ".");

    [Template("Localization/config")]
    private static Node Languages()
    {
        var node = new Node("LocalizationConfig");
        node.Add<LocalizationConfig>(c => c.configs.AddRange(
        [
            // Where a language is at home; it is offered everywhere.
            Of("English", "English", "en", "EN,US,AU,WA", new()),
            Of("Spanish", "Español", "es", "AR,ES,UY,CO,MX,US", Comma),
            Of("Portuguese", "Português", "pt", "BR,PT", Comma),
            Of("French", "Français", "fr", "FR,BE,CH,MA,SN", Comma),
            Of("German", "Deutsch", "de", "DE,AT,CH", Comma),
            Of("Italian", "Italiano", "it", "IT,CH", Comma),
            Of("Hindi", "हिन्दी", "hi", "", new()),
        ]));
        return node;
    }

    /// <summary>
    /// The added comma leaves an empty entry when the list is split: "BR,PT," gives BR, PT and "",
    /// so MatchesCountry accepts any country while HasCountry still knows only the listed ones.
    /// Hindi, with no countries, matches everywhere but is at home nowhere.
    /// </summary>
    private static LocalizationConfigData Of(string file, string name, string code, string countries, Writing writing) =>
        new() { fileName = file, displayName = name, iso2Name = code, iso2CountriesCsv = countries + Everywhere, writing = writing };
}
