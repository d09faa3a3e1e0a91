namespace DuridaRuvir;

/// <summary>What the player owns, in the corner of a screen that spends or earns it. It is always right by itself.</summary>
public sealed class Wallet : Component, CommodityService.Observer, UpgradesService.Observer
{
    /// <summary>
    /// The one in sight that stands just where the <see cref="CurrencyBar"/> does, on a page that pays something out. The bar takes its
    /// place while coins fly, and the player sees one purse that counts.
    /// </summary>
    public static Wallet? BelowBar { get; private set; }

    private readonly List<(eCurrency Currency, CurrencyPlate Plate)> plates = [];
    private MakesRoom? room;

    /// <param name="row">Its plates follow what stands there already.</param>
    public static Wallet Build(Node row, params eCurrency[] currencies) => row.Add<Wallet>(w =>
    {
        foreach (var c in currencies) w.plates.Add((c, row.Currency(CurrencyBar.IconName(c))));
    });

    /// <summary>For a page that pays something out. The row ends where the bar does.</summary>
    public static void BuildBelowBar(Node row, params eCurrency[] currencies) => Build(row, currencies).room = row.Add<MakesRoom>();

    public bool Has(eCurrency currency) => plates.Exists(p => p.Currency == currency);
    public void ComeBack() => room?.ComeBack();

    protected override void WhenEnabled()
    {
        if (room is not null) BelowBar = this;
        Service.Listen(this);
        if (CommodityService.IsInitialized()) Show();
    }

    protected override void WhenDisabled()
    {
        if (BelowBar == this) BelowBar = null;
        Service.Leave(this);
    }

    void CommodityService.Observer.OnBalanceChanged(string accountName) => Show();
    void UpgradesService.Observer.OnUpgradeCompleted(Upgradable u) => Show();
    void UpgradesService.Observer.OnLoadedFromPlayerProgress() => Show();

    private void Show()
    {
        foreach (var (currency, plate) in plates) CurrencyBar.UpdateVal(currency, plate);
    }
}
