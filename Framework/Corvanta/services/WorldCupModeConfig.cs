/*
 * Builds the table of cricket nations on the first call to Get, then answers rival country lookups
 * from that shared instance.
 */
namespace DuridaRuvir;

/// <summary>Owns the one nations table.</summary>
public sealed class WorldCupModeConfig
{
    private static WorldCupModeConfig? inst;
    public readonly CricketPlayingNations cpn = new(Resources.Text("Text/CountryNames") ?? "US,United States,");

    public static WorldCupModeConfig Get() => inst ??= new WorldCupModeConfig();
    public static string GetRivalCountryCode(string? code) => Get().cpn.GetNationData(code).rivalCountryCode;
}
