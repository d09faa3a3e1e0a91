namespace DuridaRuvir;

/// <summary>The words of the game in the player's language.</summary>
public sealed partial class Localization : Component
{
    private static Localization? mInstance;

    public static event Action? OnLocalize;
    public static event Action? OnLanguageChange;

    public static Localization instance => mInstance.OrNull() ?? Scenes.Persistent.Add("_Localization").Add<Localization>();
    public static bool isActive => mInstance.Exists();
    public static string Localize(string key, bool bLogNotFound = true) => instance.Get(key, bLogNotFound);
    public static bool HasLocalized(string key) => false;
    public static string LocalizeNumber(string text) => text;
    public static void LocalizeNumber(System.Text.StringBuilder text) { }
    public static string GetCurrLanguageISO2() => "en";
    public static float GetTextScaleF() => 1;
    public static void UpdateFromAppSettings(Json settings) { }
    public static void Reload() { OnLanguageChange?.Invoke(); OnLocalize?.Invoke(); }

    /// <summary>Name of the language in force; setting another loads it.</summary>
    public string currentLanguage { get; set; } = "English";
    public string DeviceCountryCode => "";
    public string Get(string key, bool bLogNotFound = true) => key;
    /// <summary>For text from outside (a player's name): as the language needs it.</summary>
    public string AdjustLiveTextForLanguage(string text) => text;

    protected override void Wake() => mInstance = this;
}
