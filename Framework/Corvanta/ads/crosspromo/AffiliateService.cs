namespace DuridaRuvir;

/// <summary>Recommends other games. It has none to recommend.</summary>
public sealed class AffiliateService : Service<AffiliateService, Service.Nobody>
{
    public static void Load() { }
    public static void Clear() { }
}
