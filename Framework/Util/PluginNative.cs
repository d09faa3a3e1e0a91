namespace DuridaRuvir;

/// <summary>What only the machine itself can answer.</summary>
public static class PluginNative
{
    /// <summary>Seconds since the machine started, sleep included.</summary>
    public static int GetUpTimeSecs() => (int)Time.Uptime;

    /// <summary>Latin America and the world, as parts of them are called that have a language of their own.</summary>
    private static readonly string[] Regions = ["419", "001"];

    /// <summary>Like "en" and "US", or "es" and "419"; a locale without a country gives "".</summary>
    public static void GetDeviceLocale(out string langCode, out string countryCode)
    {
        var parts = Platform.Device.Locale.Split('-', '_', '.');
        langCode = parts[0].ToLowerInvariant();
        countryCode = parts.FirstOrDefault(static p => Regions.Contains(p) || p.Length == 2 && p.All(char.IsAsciiLetterUpper)) ?? "";
    }

    /// <summary>The system asks whether the player may be followed, and there is somebody to ask it for.</summary>
    public static bool IsATTAuthorizationAvailable() => Platform.Adverts.CanPersonalise && Platform.Device.AsksAboutTracking;
    public static bool HasATTAuthorized() => Platform.Device.AllowsTracking;
    public static void RequestATTAuthorization(Action answered) => Platform.Device.AskAboutTracking(answered);
}
