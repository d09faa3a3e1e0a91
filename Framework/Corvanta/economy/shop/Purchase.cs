namespace DuridaRuvir;

/// <summary>
/// What a screen sells for coins or diamonds. Where the balance does not cover the price, the dialogs and the shop take over; then the
/// purchase is tried again, and the screen comes back if it still fails.
/// Money is taken whole or not at all, and never more than the price.
/// </summary>
public sealed class Purchase
{
    public required BaseScreen Screen { get; init; }
    /// <summary>Coins (<see cref="eCurrency.SC1"/>) or diamonds.</summary>
    public required eCurrency Currency { get; init; }
    public required Func<int> Price { get; init; }
    /// <summary>Names the purchase to the dialogs, and to the accounts unless there is another <see cref="Source"/>.</summary>
    public required string Referer { get; init; }
    public string? Source { get; init; }
    /// <summary>Gives the player what was paid. The screen is hidden before. Told how many diamonds stood in for missing coins.</summary>
    public required Action<int> Paid { get; init; }
    /// <summary>
    /// For goods that take their price themselves, missing coins in diamonds: whole or not at all. False when they did not.
    /// </summary>
    public Func<bool>? TakesPrice { get; init; }
    /// <summary>The screen stays open after the purchase.</summary>
    public bool KeepsScreen { get; init; }

    private bool InCoins => Currency == eCurrency.SC1;
    private int Balance => InCoins ? CommodityService.GetSC1Balance() : CommodityService.GetHCBalance();
    /// <summary>Whether the player has what it costs.</summary>
    public bool IsCovered => Price() is > 0 and var price && price <= Balance;
    /// <summary>Whether missing coins cost no more diamonds than the same thing for diamonds alone.</summary>
    public bool IsWorth(int diamonds) => InDiamonds(Price() - Balance) <= diamonds;

    public void Buy()
    {
        int price = Price(), missing = price - Balance;
        if (missing <= 0)
        {
            if (Pay(price, 0)) Finish(0);
            return;
        }
        if (!InCoins)
        {
            SayMissing(Screen, missing, Referer, TryAgain);
            return;
        }
        asking = Screen;
        UIDialogNeedMoreCoins.LoadAndShow(Screen, missing, InDiamonds(missing), Referer, TryAgain);
    }

    /// <summary>It stays in sight under the question.</summary>
    private static BaseScreen? asking;

    /// <summary>So many diamonds are missing.</summary>
    internal static void SayMissing(BaseScreen screen, int diamonds, string referer, Action afterShop)
    {
        asking = screen;
        UIDialogNeedMoreDiamonds.LoadAndShow(screen, referer, afterShop, diamonds);
    }

    /// <summary>Leads to the shop for the sake of a purchase. Only this visit goes on with it.</summary>
    internal static void GoToShop(string referer, Action? afterwards)
    {
        if (asking.Exists() && BaseScreen.IsScreenActive(asking)) asking.Hide(false);
        UIShop.LoadAndShow(null, referer, afterwards);
    }

    private void TryAgain()
    {
        if (KeepsScreen) Screen.Show();
        int price = Price(), missing = InCoins ? Math.Max(0, price - CommodityService.GetSC1Balance()) : 0, diamonds = InDiamonds(missing);
        if (Pay(price - missing, diamonds)) Finish(diamonds);
        else if (!KeepsScreen) Screen.Show();
    }

    private static int InDiamonds(int coins) =>
        coins > 0 ? UpgradesService.Get()?.ConvetResourcesToDiamonds(0, 0, coins) ?? int.MaxValue : 0;

    private bool Pay(int price, int forMissingCoins)
    {
        var (coins, diamonds) = InCoins ? (price, forMissingCoins) : (0, price);
        if (!(TakesPrice?.Invoke() ?? CommodityService.Pay(coins, diamonds, Source ?? Referer))) return false;
        if (coins > 0) SoundList.PlaySoundSpendCoins();
        if (diamonds > 0) SoundList.PlaySoundSpendDiamonds();
        return true;
    }

    private void Finish(int forMissingCoins)
    {
        if (KeepsScreen) Screen.LeadAnew();
        else if (BaseScreen.IsScreenActive(Screen)) Screen.Hide(false);
        Paid(forMissingCoins);
        if (!KeepsScreen) Screen.GALogBackScreen();
    }
}
