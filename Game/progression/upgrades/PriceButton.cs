namespace DuridaRuvir;

/// <summary>
/// A button with its price. A price above what its chest can ever hold cannot be saved for: then it names the chest to enlarge first.
/// </summary>
public sealed class PriceButton : Component
{
    private Label lblWords = null!, lblPrice = null!;
    private Sprite icoCurrency = null!, icoUp = null!;
    private eCurrency currency;
    private string words = "";

    public Button Button { get; private set; } = null!;
    /// <summary>The chest that is too small for the price.</summary>
    public Upgradable? Chest { get; private set; }

    public static PriceButton Build(Node at, ButtonKind kind, string words, eCurrency currency, string click, float w, float h, float size)
    {
        var b = at.Button(kind, "", null, click, w, h, size, padLeft: 24, padRight: 26)
            .Named(click["On".Length..].Replace("Btn", "btn", StringComparison.Ordinal));
        return b.Node.Add<PriceButton>(p =>
        {
            (p.Button, p.words, p.currency) = (b, words, currency);
            var row = b.Content();
            p.icoUp = row.Icon("upgrade", MathF.Round(size * 1.25f));
            p.lblWords = row.Heading("", size);
            p.icoCurrency = row.Icon(CurrencyBar.IconName(currency), MathF.Round(size * 1.3f));
            p.lblPrice = row.Heading("", size);
        });
    }

    /// <param name="track">What the price is for: a chest never stands in its own way.</param>
    /// <param name="priceText">In place of the number.</param>
    public void Show(int price, Upgradable? track = null, string? priceText = null)
    {
        Chest = TooSmallChest(currency, price) is { } c && c != track ? c : null;
        lblWords.textLoc = Chest is null ? Loc(words)
            : Util.FormatUI(Loc("upgChestFirst"), Loc(Chest.name));
        lblPrice.textLoc = priceText ?? CurrencyBar.Written(price);
        icoUp.Node.SetActive(Chest is not null);
        icoCurrency.Node.SetActive(Chest is null);
        lblPrice.Node.SetActive(Chest is null);
    }

    /// <summary>Null while the player can save that much.</summary>
    public static Upgradable? TooSmallChest(eCurrency currency, int price)
    {
        int capacity = CurrencyBar.Capacity(currency);
        if (capacity <= 0 || price <= capacity || price <= CurrencyBar.Balance(currency)) return null;
        var chest = CommodityService.ChestOf(currency == eCurrency.HC ? CommodityService.keyStrHC : CommodityService.keyStrSC1);
        return chest?.IsAtMaxLevel() == false ? chest : null;
    }
}
