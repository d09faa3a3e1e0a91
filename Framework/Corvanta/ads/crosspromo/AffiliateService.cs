namespace DuridaRuvir;

/// <summary>Draws cards from the feeds that the settings name. It has none yet.</summary>
public sealed class AffiliateService : Service<AffiliateService, Service.Nobody>
{
    /// <summary>Whole days since the year 2000: what is counted by the day counts by this one.</summary>
    public static int GetDayNum() => (int)(Time.UtcNow - new DateTime(2000, 1, 1, 0, 0, 0, DateTimeKind.Utc)).TotalDays;
    public static void Load() { }
    public static void Clear() { }
    public static bool AllFeedSetsLoaded() => false;
    /// <summary>A card for this placement, drawn by chance.</summary>
    public static AffiliateAdUnit? GetAdUnit(string placementId) => null;
}
