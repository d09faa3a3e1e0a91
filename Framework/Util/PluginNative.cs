namespace DuridaRuvir;

/// <summary>What only the machine itself can answer.</summary>
public static class PluginNative
{
    /// <summary>Seconds since the machine started, sleep included.</summary>
    public static int GetUpTimeSecs() => (int)Time.Uptime;

    /// <summary>Like "en" and "US"; a locale without a country gives "".</summary>
    public static void GetDeviceLocale(out string langCode, out string countryCode)
    {
        var parts = Platform.Device.Locale.Split('-', '_', '.');
        langCode = parts[0].ToLowerInvariant();
        countryCode = parts.FirstOrDefault(static p => p.Length == 2 && p.All(char.IsAsciiLetterUpper)) ?? "";
    }

    public static bool IsATTAuthorizationAvailable() => false;
    public static bool HasATTAuthorized() => true;
    public static void RequestATTAuthorization() { }
}
