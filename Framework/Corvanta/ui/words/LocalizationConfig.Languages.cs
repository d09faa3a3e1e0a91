namespace DuridaRuvir;

public sealed partial class LocalizationConfig
{
    [Template("Localization/config")]
    private static Node Languages()
    {
        var node = new Node("LocalizationConfig");
        node.Add<LocalizationConfig>(c => c.configs.AddRange(
        [
            new() { fileName = "English", displayName = "English", iso2Name = "en" },
        ]));
        return node;
    }
}
