namespace DuridaRuvir;

/// <summary>Decides when the special offer of the shop is open.</summary>
public sealed partial class SpecialOfferService : Service<SpecialOfferService, SpecialOfferService.Observer>
{
    public interface Observer;

    public string csvSpecialOfferBandsAvailed = "";
    /// <summary>The settings of the player's spending band, refreshed by <see cref="GetSpecialOfferSecsLeft"/>.</summary>
    public Json? jnPlayerBand;

    public bool AlreadyAvailed() => csvSpecialOfferBandsAvailed.Length > 0;
    public static Json? GetPlayerBandJson(float iapSpent) => null;
    /// <summary>0 when no offer is open.</summary>
    public int GetSpecialOfferSecsLeft() => 0;
}
