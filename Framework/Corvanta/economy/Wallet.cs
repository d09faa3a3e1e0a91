namespace DuridaRuvir;

/// <summary>What the player owns, in the corner of a screen that spends or earns it. It is always right by itself.</summary>
public sealed class Wallet : Component, CommodityService.Observer, UpgradesService.Observer
{
    private readonly List<(eCurrency Currency, CurrencyPlate Plate)> plates = [];

    /// <param name="row">Its plates follow what stands there already.</param>
    public static Wallet Build(Node row, params eCurrency[] currencies) => row.Add<Wallet>(w =>
    {
        foreach (var c in currencies) w.plates.Add((c, row.Currency(CurrencyBar.IconName(c))));
    });

    protected override void WhenEnabled()
    {
        Service.Listen(this);
        if (CommodityService.IsInitialized()) Show();
    }

    protected override void WhenDisabled() => Service.Leave(this);

    void CommodityService.Observer.OnBalanceChanged(string accountName) => Show();
    void UpgradesService.Observer.OnUpgradeCompleted(Upgradable u) => Show();
    void UpgradesService.Observer.OnLoadedFromPlayerProgress() => Show();

    private void Show()
    {
        foreach (var (currency, plate) in plates) CurrencyBar.UpdateVal(currency, plate);
    }
}
