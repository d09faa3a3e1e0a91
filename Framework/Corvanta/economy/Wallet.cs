namespace DuridaRuvir;

/// <summary>What the player owns, in the corner of a screen that spends or earns it.</summary>
public sealed class Wallet : Component
{
    private readonly List<(eCurrency Currency, CurrencyPlate Plate)> plates = [];

    /// <param name="row">Its plates follow what stands there already.</param>
    public static Wallet Build(Node row, params eCurrency[] currencies) => row.Add<Wallet>(w =>
    {
        foreach (var c in currencies) w.plates.Add((c, row.Currency(CurrencyBar.IconName(c))));
    });

    /// <summary>The balances as they are.</summary>
    public void UpdateUI()
    {
        foreach (var (currency, plate) in plates) CurrencyBar.UpdateVal(currency, plate);
    }
}
