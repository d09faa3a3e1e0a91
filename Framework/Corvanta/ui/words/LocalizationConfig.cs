namespace DuridaRuvir;

/// <summary>The table of languages, in the order in which they are listed.</summary>
public sealed partial class LocalizationConfig : Component
{
    private static readonly LocalizationConfigData None = new();

    public List<LocalizationConfigData> configs { get; init; } = [];

    /// <summary>The letters of the language from here on.</summary>
    public void UpdateFontStyle(string language)
    {
        var c = GetLanguageConfigData(language);
        new Lettering(c.fontReplacement, c.style is FontStyle.Bold or FontStyle.BoldAndItalic,
            c.style is FontStyle.Italic or FontStyle.BoldAndItalic).Use();
    }

    /// <summary>The record of a language; an empty one, at the usual size, when it has none.</summary>
    public LocalizationConfigData GetLanguageConfigData(string fileName) => configs.Find(c => c.fileName == fileName) ?? None;
    public LocalizationConfigData GetLanguageConfigDataFromIso2Name(string iso2Name) => configs.Find(c => c.iso2Name == iso2Name) ?? None;
    public string GetLanguageFileNameFromIso2Name(string iso2Name) => GetLanguageConfigDataFromIso2Name(iso2Name).fileName;
    public bool HasCountry(string countryCode) => configs.Exists(c => c.HasCountry(countryCode));
    public bool HasLanguage(string fileName) => configs.Exists(c => c.fileName == fileName);
}
