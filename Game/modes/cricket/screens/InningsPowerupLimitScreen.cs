namespace DuridaRuvir;

/// <summary>More power-ups in this innings, for coins, diamonds or a video.</summary>
public sealed partial class InningsPowerupLimitScreen : BaseScreenWithRewardedAd
{
    private const string Settings = "InningsPowerupLimit";

    public int hcCost, scCost;
    private Purchase withDiamonds = null!, withCoins = null!;

    /// <summary>Gives what is sold here. While nobody does, nothing can be paid.</summary>
    public static Action? Raises { get; set; }

    protected override void Wake()
    {
        (screenName, viewSource) = ("InningsPowerupLimitScreen", "InningsPowerupLimit");
        withDiamonds = new Purchase
        {
            Screen = this, Currency = eCurrency.HC, Price = () => hcCost, Referer = "PowerupLimit", Paid = _ =>
            {
                effUsageCountUI.CountUse();
                Give();
            }
        };
        withCoins = new Purchase
        {
            Screen = this, Currency = eCurrency.SC1, Price = () => scCost, Referer = "PowerupLimit", Paid = _ => Give()
        };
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
        int price = AppSettingsService.GetArrayVal(prices, Math.Max(0, index), -1, bClampIndx: true);
        if (price >= 0) return price;
        Log.Error($"{Settings}.{list} holds no price at {index}");
        return usual;
    }

    // ---- the screen

    public override void Show()
    {
        UpdateUI();
        base.Show();
    }

    public override void UpdateUI()
    {
        effUsageCountUI.UpdateUI(null, Settings);
        (hcCost, scCost) = (effUsageCountUI.WithSurcharge(GetDiamondsCost(GetCostIndx())), GetCoinsCost(GetCostIndx()));
        lblDiamondsCost.Text = CurrencyBar.Written(hcCost);
        lblCoinsCost.Text = CurrencyBar.Written(scCost);
        hcCostForAd = hcCost;
        btnDiamonds.Interactable = btnCoins.Interactable = Raises is not null;
        btnVideo.Node.SetActive(IsRewardAdAvailable());
        (!btnDiamonds.Interactable ? btnOut : withDiamonds.IsCovered ? btnDiamonds : withCoins.IsCovered ? btnCoins : btnOut)
            .Lead(btnDiamonds, btnCoins, btnOut);
        UpdateVideoViewsNeededUI();
    }

    public override bool IsRewardAdAvailable() => Raises is not null && base.IsRewardAdAvailable();
    public override AdPromise Promise => new(Loc("More power-ups"));

    public void OnBtnClose() => BetweenBallsScreen.Leave(this);
    public void OnBtnSpendCoins() { if (Raises is not null) withCoins.Buy(); }
    public void OnBtnSpendDiamonds() { if (Raises is not null) withDiamonds.Buy(); }

    protected override void OnGiveAdReward()
    {
        base.OnGiveAdReward();
        Hide(false);
        Give();
    }

    private void Give()
    {
        GALogBackScreen();
        IncreasePowerupLimit();
    }

    public void IncreasePowerupLimit() => Raises?.Invoke();
}
