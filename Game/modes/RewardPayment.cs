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
        int capacity = coins ? CommodityService.GetSC1Capacity()
            : CommodityService.GetHCCapacity(), balance = coins ? CommodityService.GetSC1Balance() : CommodityService.GetHCBalance();
        // A capacity below 1 counts as unlimited.
        int fits = capacity < 1 ? amount : Math.Clamp(capacity - balance, 0, amount);
        if (fits > 0) Credit(coins, fits, source);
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

    private static void Credit(bool coins, int amount, string source)
    {
        if (StatsService.Get()?.GetCurrGMHSStats() is { } run)
        {
            if (coins) run.OnCoinsEarned(amount, source);
            else run.OnDiamondsEarned(amount, source);
        }
        else if (coins) CommodityService.CreditSC1(amount, source, false);
        else CommodityService.CreditHC(amount, source);
    }
}
