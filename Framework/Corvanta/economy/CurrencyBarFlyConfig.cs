namespace DuridaRuvir;

/// <summary>How the icons of a pay-out fly to the currency bar.</summary>
public sealed class CurrencyBarFlyConfig
{
    /// <summary>From the source into the plate.</summary>
    public float flyDuration = Flight.Secs;
}
