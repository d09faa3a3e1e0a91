/*
 * Offers more power-ups for as long as Raises is set; without it nothing can be bought. UpdateUI
 * reads the prices from the settings each time, adds the surcharge for earlier uses to the
 * diamonds only, and writes them to hcCost and scCost, which the purchases read through Diamonds
 * and Coins. Whichever way is paid, Give ends in calling Raises.
 */
namespace DuridaRuvir;

/// <summary>More power-ups in this innings, for coins, diamonds or a video.</summary>
public sealed partial class InningsPowerupLimitScreen : InningsOfferScreen
{
    private const string Settings = "InningsPowerupLimit";

    public int hcCost, scCost;

    /// <summary>Gives what is sold here.</summary>
    public static Action? Raises { get; set; }

    protected override bool IsOffered => Raises is not null;
    protected override int Diamonds => hcCost;
    protected override int Coins => scCost;

    protected override void Wake()
    {
        (screenName, viewSource) = ("InningsPowerupLimitScreen", "InningsPowerupLimit");
        SellAs("PowerupLimit");
        base.Wake();
    }

    // ---- prices

    public static int GetCostIndx() => 0;
    public static int GetDiamondsCost(int index) => Price("CostHC", index, 20);
    public static int GetCoinsCost(int index) => Price("CostSC_scale", index, 20000);
    public static int GetAdCost(int index) => Price("CostAd_F", index, 20000);

    /// <summary>The last one holds for all that follow. What is no price is replaced by the usual one.</summary>
    private static int Price(string list, int index, int usual)
    {
        if (AppSettingsService.GetJsonNode(Settings, false)?[list] is not { Count: > 0 } prices) return usual;
        // With the list [20, 30], index 5 gives 30 and index -2 gives 20. The -1 marks a missing
        // price, while 0 passes as a valid one.
        int price = AppSettingsService.GetArrayVal(prices, Math.Max(0, index), -1, bClampIndx: true);
        if (price >= 0) return price;
        Log.Error($"{Settings}.{list} holds no price at {index}");
        return usual;
    }

    // ---- the screen

    public override void UpdateUI()
    {
        // Has to come before WithSurcharge, which adds the cost found by this call: 20 diamonds
        // and a cost of 5 make 25.
        effUsageCountUI.UpdateUI(null, Settings);
        (hcCost, scCost) = (effUsageCountUI.WithSurcharge(GetDiamondsCost(GetCostIndx())), GetCoinsCost(GetCostIndx()));
        UpdateOffers();
        // Diamonds are put forward before coins, the reverse of FastForwardScreen.
        btnOut.LeadUnpaid(!IsOffered ? null : withDiamonds.IsCovered ? btnDiamonds : withCoins.IsCovered ? btnCoins : null,
            btnDiamonds, btnCoins, btnOut);
    }

    public override AdPromise Promise => new(Loc("More power-ups"));

    protected override void Give(bool forCoins)
    {
        GALogBackScreen();
        IncreasePowerupLimit();
    }

    public void IncreasePowerupLimit() => Raises?.Invoke();
}
