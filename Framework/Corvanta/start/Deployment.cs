namespace DuridaRuvir;

/// <summary>Where this copy of the game finds what stands on other machines. Whatever has no address here is not offered.</summary>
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

    public static bool NamesServers => Json["ServerAddress"].AsText.Length + Json["SettingsBaseAddress"].AsText.Length > 0;
}
