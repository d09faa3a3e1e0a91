/*
 * Computes the price of the next continue in diamonds, coins or videos, all through
 * GetContinueCost, each with its own counter, setting keys and default table.
 */
namespace DuridaRuvir;

// What the next continue costs. It rises with every continue of its kind and with the score.
public abstract partial class InnStatsHS
{
    /// <summary>
    /// Indexed by the continues of that kind already taken in the run.
    /// </summary>
    private static readonly int[] DiamondBaseCosts = [1, 3, 10, 30, 100, 300, 1000, 3000, 9000];
    private static readonly int[] CoinBaseCosts = [10, 30, 100, 300, 1000, 3000, 10000, 30000, 90000];
    private static readonly int[] VideoBaseCosts = [1, 2, 3, 4, 5, 6, 7, 8, 9];

    public int GetContinueDiamondCost() =>
        GetContinueCost(nContinueWithDiamonds, "ContinueBaseCost", "ContinueRunsCostEq", DiamondBaseCosts);
    public int GetContinueCoinsCost() =>
        GetContinueCost(nContinueWithCoins, "ContinueBaseCoinsCost", "ContinueRunsCoinsCostEq", CoinBaseCosts);
    public int GetContinueAdCost() => GetContinueCost(nContinueWithVideo, "ContinueBaseAdCost", "ContinueRunsAdCostEq", VideoBaseCosts);

    private int GetContinueCost(int nContinues, string keyBaseCost, string keyRunsCostEq, int[] defaultBaseCost)
    {
        var node = Modes.Current?.Setting("SaveMeScreen");
        // A non-empty list in the mode's settings replaces the whole default table.
        var prices = node?[keyBaseCost] is { Count: > 0 } list ? [.. list.Items.Select(static p => p.AsInt)] : defaultBaseCost;
        // Past the end the last price stays: with the default diamonds, 2 continues give 10, and 8
        // or more give 9000.
        float cost = prices[Math.Min(nContinues, prices.Length - 1)];
        var equation = UtilExt.JsonArrToFloatArr(node, keyRunsCostEq, false);
        // The part that depends on the score is added only if at least six coefficients are set.
        if (equation.Length >= 6) cost += Util.ComputeLinearPlusExpo(equation, GetStat1());
        // Rounded up after scaling: 3 at a factor of 1.5 costs 5.
        return (int)MathF.Ceiling(cost * (Globals.currGMController?.GetSavemeCostF() ?? 1));
    }
}
