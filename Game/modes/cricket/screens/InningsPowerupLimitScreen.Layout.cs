namespace DuridaRuvir;

public sealed partial class InningsPowerupLimitScreen
{
    private Label lblCoinsCost = null!, lblDiamondsCost = null!;
    private Button btnCoins = null!, btnDiamonds = null!, btnVideo = null!, btnOut = null!;
    private EffectiveUsageCount effUsageCountUI = null!;

    [Scene("InningsPowerupLimitScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<InningsPowerupLimitScreen>("InningsPowerupLimitScreen");
        at.ScrimLeft(0.5f, 0.8f);
        at.Word("More power-ups", 72, width: 640).At(40, 104);
        at.Text("puLimitBody", 24, Face.Bold, width: 620).At(40, 232);
        var offers = OfferRow.Build(at, "More power-ups", nameof(OnBtnSpendDiamonds), nameof(OnBtnSpendCoins), nameof(OnBtnVideo));
        (s.btnDiamonds, s.btnCoins, s.btnVideo) = (offers.Diamonds, offers.Coins, offers.Video);
        (s.lblDiamondsCost, s.lblCoinsCost, s.lblAdViewsNeeded) = (offers.DiamondsCost, offers.CoinsCost, offers.Views);
        s.effUsageCountUI = EffectiveUsageCount.Build(at).At(42, 592);
        s.btnOut = at.Close(nameof(OnBtnClose));
    }
}
