namespace DuridaRuvir;

/// <summary>Recommends other games. It has none to recommend.</summary>
public static class AffiliateService
{
    public static void Initialize() { }
    public static void Load() { }
    public static void Clear() { }
}
