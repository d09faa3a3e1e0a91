namespace DuridaRuvir;

/// <summary>Sells units of the power-ups that the player has unlocked, for coins; or fills all stocks at once, for diamonds.</summary>
public sealed partial class UIPowerupShop : BaseScreen
{
    public interface Observer
    {
        void OnClosed();
    }

    private static Observer? observer;
    private Purchase topUp = null!;

    public static void LoadAndShow(BaseScreen? scrBack, Observer? o = null)
    {
        observer = o;
        Open<UIPowerupShop>(scrBack);
    }

    private static List<Upgradable> Unlocked => [.. PowerupBar.Keys.Where(static key => UpgradesService.Get()?.HasUpradable(key) == true)
        .Select(static key => UpgradesService.Get()!.GetUpradable(key)!).Where(static u => u.IsUnlocked())];

    protected override void Wake()
    {
        topUp = new Purchase
        {
            Screen = this, Currency = eCurrency.HC, Referer = "PowerupBuy", Source = "TopupAll", KeepsScreen = true,
            Price = TopUpPrice, Paid = _ => FillAll()
        };
        base.Wake();
    }

    public override void Show()
    {
        base.Show();
        PopulateUI();
    }

    private void PopulateUI()
    {
        lstItems.Show(Unlocked.Select(static u => u.key));
        int price = TopUpPrice();
        btnTopupAll.Node.SetActive(price > 0);
        if (price > 0) btnTopupAll.Show(price);
    }

    // ---- one unit

    private void OnBtnBuy(Button pressed)
    {
        if (pressed.UserData is not string key || UpgradesService.Get()?.GetUpradable(key) is not { } u) return;
        if (u.IsBalanceAtLimit())
        {
            DialogService.Get().ShowMessge(Loc("At max limit"), Loc("msgAtMaxPwupLimitBody"), MessageBoxType.OK);
            return;
        }
        // New settings may replace the track before the player comes back with enough.
        new Purchase
        {
            Screen = this, Currency = eCurrency.SC1, Referer = "PowerupBuy", KeepsScreen = true, Paid = _ => PopulateUI(),
            Price = () => UpgradesService.Get()?.GetUpradable(key)?.GetPurchaseCost() ?? int.MaxValue, TakesPrice = () =>
                UpgradesService.Get()?.GetUpradable(key)?.Purchase() == true,
        }.Buy();
    }

    // ---- all of them

    /// <summary>In diamonds: the price of the coins that all missing units cost.</summary>
    private static int TopUpPrice()
    {
        int coins = Unlocked.Sum(static u => Math.Max(0, u.GetBalanceLimit() - u.GetBalance()) * u.GetPurchaseCost());
        return coins > 0 ? UpgradesService.Get()!.ConvetResourcesToDiamonds(0, 0, coins) : 0;
    }

    private void OnBtnTopupAll() => topUp.Buy();

    private void FillAll()
    {
        // The coins that are missing were paid for in diamonds.
        UtilExt.GA_LogEvent("PowerupShop", "TopupAll", Util.Format("coinsSpent:{0}, diamondsSpent:{1}", 0, TopUpPrice()),
            fullName: "PowerupShopTopupAll", evCode: "PSTA");
        foreach (var u in Unlocked) u.CreditBalance(Math.Max(0, u.GetBalanceLimit() - u.GetBalance()), "TopupAll");
        PopulateUI();
    }

    private void OnBtnBack()
    {
        Hide(screenBack is not { IsMatch: true });
        GALogBackScreen();
        observer?.OnClosed();
    }
}
