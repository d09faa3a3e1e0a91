namespace DuridaRuvir;

public sealed partial class FastForwardScreen
{
    private Label lblCoinsTimeLeft = null!, lblCoinsCost = null!, lblDiamondsCost = null!;
    private Button btnCoins = null!, btnDiamonds = null!, btnVideo = null!, btnOut = null!;
    private EffectiveUsageCount effUsageCountUI = null!;

    [Scene("FastForwardScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<FastForwardScreen>("FastForwardScreen");
        at.ScrimLeft(0.5f, 0.8f);
        at.Word("Fast-forward", 84, width: 640).At(40, 104);
        at.Text("fastForwardBody", 24, Face.Bold, width: 620).At(40, 232);
        var offers = OfferRow.Build(at, "Fast-forward", nameof(OnBtnSpendDiamonds), nameof(OnBtnSpendCoins), nameof(OnBtnVideo));
        (s.btnDiamonds, s.btnCoins, s.btnVideo) = (offers.Diamonds, offers.Coins, offers.Video);
        (s.lblDiamondsCost, s.lblCoinsCost, s.lblAdViewsNeeded) = (offers.DiamondsCost, offers.CoinsCost, offers.Views);
        s.lblCoinsTimeLeft = at.Text("", 17, color: Palette.Fog).At(42, 586);
        s.effUsageCountUI = EffectiveUsageCount.Build(at).At(42, 630);
        s.btnOut = at.Close(nameof(OnBtnClose));
    }
}
