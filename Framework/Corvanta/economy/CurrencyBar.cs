namespace DuridaRuvir;

/// <summary>The balances that come down over a screen while coins and diamonds fly to them.</summary>
public sealed partial class CurrencyBar : Component
{
    public static CurrencyBar? inst;
    public void HideWhenDone() { }
}

/// <summary>How collected pieces fly to the currency bar.</summary>
public sealed partial class CurrencyBarFlyConfig;
