using System.Text;

namespace DuridaRuvir;

// Settings and words that only the nets need.
public sealed partial class Nets
{
    public static Json Settings => Json.Parse(Text("AppSettings.cricket.json"))!;
    public static Dictionary<string, string> Words => new ByteReader(Encoding.UTF8.GetBytes(Text("English.cricket.txt"))).ReadDictionary();

    public static string Text(string file)
    {
        using var reader = new StreamReader(typeof(Nets).Assembly.GetManifestResourceStream(file)!);
        return reader.ReadToEnd();
    }

    /// <summary>Lays both over the game's own. The words are English in every language.</summary>
    private static void AddContent()
    {
        var settings = Settings;
        var strings = Json.NewArray();
        foreach (var (key, text) in Words)
        {
            var entry = Json.NewObject();
            entry["key"] = key;
            entry[Localization.instance.currentLanguage] = text;
            strings.Add(entry);
        }
        settings["Localization"] = Json.NewObject();
        settings["Localization"]["strings"] = strings;
        AppSettingsService.Get()!.Add(settings);
    }
}
