namespace DuridaRuvir;

/// <summary>An offer of free diamonds or coins for watching an advert. None is on offer.</summary>
public sealed class FreeCurrencyAd
{
    public string strKey { get; init; } = "";
    public eCurrency currency { get; init; }
    public float cooldownHrs { get; init; }
    public int nReward { get; init; }
    public void Collect() { }
    public int GetCooldownSecsLeft() => 0;
    public bool IsRewardAvilable() => false;
}
