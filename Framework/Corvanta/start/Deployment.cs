namespace DuridaRuvir;

/// <summary>Where this copy of the game finds what is on other machines. Whatever has no address here is not offered.</summary>
public static class Deployment
{
    private static Json? json;

    public static Json Json
    {
        get => json ??= Json.Parse(Resources.Text("Text/Deployment")) ?? Json.NewObject();
        set => json = value;
    }

    /// <summary>Each start looks whether anything is drawn.</summary>
    public static bool ReadsPixels => Json["ReadPixelsCheck"].AsText == "true";

    /// <summary>The address of a folder, however it was written down; empty without one.</summary>
    public static string FolderOf(string key) => Json[key].AsText.TrimEnd('/') is { Length: > 0 } address ? address + "/" : "";

    public static bool NamesServers => Json["ServerAddress"].AsText.Length + Json["SettingsBaseAddress"].AsText.Length > 0;
}
