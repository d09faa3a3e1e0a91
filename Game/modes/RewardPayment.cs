namespace DuridaRuvir;

/// <summary>Something on the screen whose coins or diamonds fly to the currency bar, or fall away when the account is full.</summary>
public interface IRewardPiece
{
    Routine corCollectRew(int n, int outOfN, int cap);
    Routine corWasteRew(int n);
}

/// <summary>Pays a reward of a run: what fits is credited at once and then flown in, the rest is shown to be lost.</summary>
public static class RewardPayment
{
    /// <param name="currency">Coins or diamonds.</param>
    /// <param name="amount">How many.</param>
    /// <param name="source">For the accounts.</param>
    /// <param name="piece">What flies; null pays unseen.</param>
    /// <param name="paid">Runs inside this call, as soon as the account has it, also when it was full.</param>
    public static async Routine corPay(eCurrency currency, int amount, string source, IRewardPiece? piece, Action? paid = null)
    {
        bool coins = currency == eCurrency.SC1;
        int capacity = CapacityOf(coins), fits = Credit(currency, amount, source, StatsService.Get()?.GetCurrGMHSStats());
        paid?.Invoke();
        if (fits > 0)
        {
            if (piece is not null) await piece.corCollectRew(fits, amount, capacity);
            // Nothing is there to fly from: the balance itself shows what comes.
            else if (CurrencyBar.Inst is { } bar) await (coins ? bar.corCollectSC1(fits, capacity) : bar.corCollectHC(fits, capacity));
        }
        if (fits == amount) return;
        if (coins) CommodityService.ShowCommodityFullSC1();
        else CommodityService.ShowCommodityFullHC();
        if (piece is not null) await piece.corWasteRew(amount - fits);
    }

    private static int CapacityOf(bool coins) => coins ? CommodityService.GetSC1Capacity() : CommodityService.GetHCCapacity();

    /// <summary>Credits what fits, and says how much that was.</summary>
    public static int Credit(eCurrency currency, int amount, string source, GMHSStatsBase? run)
    {
        bool coins = currency == eCurrency.SC1;
        int capacity = CapacityOf(coins), balance = coins ? CommodityService.GetSC1Balance() : CommodityService.GetHCBalance();
        // A capacity below 1 counts as unlimited.
        int fits = capacity < 1 ? amount : Math.Clamp(capacity - balance, 0, amount);
        if (fits <= 0) return 0;
        if (run is not null)
        {
            if (coins) run.OnCoinsEarned(fits, source);
            else run.OnDiamondsEarned(fits, source);
        }
        else if (coins) CommodityService.CreditSC1(fits, source, false);
        else CommodityService.CreditHC(fits, source);
        return fits;
    }
}
