/*
 * Assembles the wallet row that the rest of MenuCurrencyUI keeps up to date. Build creates the
 * plates, the shop button and its offer tag, and stores them in the fields that InitUI,
 * UpdateEnergyUI and UpdateUIShopPlus use without null checks. Buttons are wired by handler name,
 * so renaming a handler passed as a string breaks its click.
 */
namespace DuridaRuvir;

public sealed partial class MenuCurrencyUI
{
    private readonly List<Entry> entries = [];
    public Button btnShop = null!, btnEnergyPlus = null!;
    /// <summary>
    /// When false, UpdateEnergyUI keeps the plus hidden however low stamina is; when true, a
    /// capacity of 50 shows it at 9 but not at 10.
    /// </summary>
    private bool bCanRefill;
    private Badge shopBadge = null!;
    private Node goHighlightShopBtn = null!;
    private Label lblMore = null!;

    /// <summary>
    /// Puts the strip into the upper right corner of a menu's layout. The menu answers "OnBtnStaminaPlus" and "OnBtnShop".
    /// </summary>
    /// <param name="at">The menu's canvas.</param>
    /// <param name="canRefill">Whether there is a screen behind the plus.</param>
    public static MenuCurrencyUI Build(Node at, bool canRefill = true)
    {
        var row = at.Row(10, Pivot.TopRight, "Wallet").At(1240, 28);
        row.Add<MakesRoom>();
        return row.Add<MenuCurrencyUI>(ui =>
        {
            Add(eCurrency.Energy, nameof(OnBtnStaminaTip), "OnBtnStaminaPlus");
            Add(eCurrency.HC, nameof(OnBtnDiamondsTip));
            Add(eCurrency.SC1, nameof(OnBtnCoinsTip));
            ui.btnShop = row.Button(ButtonKind.Chalk, UIShop.Title, UIShop.SellsPacks ? "shop" : "mine", "OnBtnShop", h: 44, size: 18,
                iconSize: 22, padLeft: 16,
                padRight: 16);
            ui.shopBadge = ui.btnShop.Badge();
            ui.goHighlightShopBtn = ui.btnShop.Node.Tag("", null, Palette.Flame, outlined: true).At(0, 43);
            ui.goHighlightShopBtn.Add<CenterOn>(c => c.Across = ui.btnShop.Surface().Need<Box>());
            ui.lblMore = ui.goHighlightShopBtn.Content().Heading("", 17);
            // Only the energy plate is given a plus handler; UpdateEnergyUI shows and hides this
            // button.
            ui.btnEnergyPlus = row.FindDeep("Plus")!.Need<Button>();
            ui.bCanRefill = canRefill;

            void Add(eCurrency currency, string tip, string plus = "") =>
                ui.entries.Add(new Entry { Currency = currency, Plate = row.Currency(CurrencyBar.IconName(currency), plus, tip) });
        });
    }
}
