/*
 * Holds what the offers between two balls have in common: the layout, two purchases and the video
 * as a third way to pay. A subclass calls LayOut for its scene and SellAs in Wake, and supplies
 * the prices, IsOffered and Give. A payment ends in Give, either through Paid of a Purchase or
 * through OnGiveAdReward. SellAs has to run before UpdateUI, because the subclasses ask the
 * purchases there whether they are covered.
 */
namespace DuridaRuvir;

/// <summary>Between two balls: something more for this innings, for diamonds, coins or a video.</summary>
public abstract class InningsOfferScreen : BaseScreenWithRewardedAd
{
    protected Label lblCoinsCost = null!, lblDiamondsCost = null!;
    protected Button btnCoins = null!, btnDiamonds = null!, btnVideo = null!, btnOut = null!;
    protected EffectiveUsageCount effUsageCountUI = null!;
    protected Purchase withDiamonds = null!, withCoins = null!;

    /// <summary>Somebody gives what is sold here. While nobody does, nothing can be paid.</summary>
    protected abstract bool IsOffered { get; }
    protected abstract int Diamonds { get; }
    protected abstract int Coins { get; }
    protected abstract void Give(bool forCoins);

    /// <param name="countTop">Where it stands how often this was bought.</param>
    protected static (T Screen, Node At) LayOut<T>(Scene scene, string title, float size, string text, float countTop)
        where T : InningsOfferScreen, new()
    {
        var (s, at) = scene.Screen<T>(typeof(T).Name);
        BetweenBallsScreen.Ground(at);
        at.Word(title, size, width: 640).At(40, 104);
        at.Text(text, 24, Face.Bold, width: 620).At(40, 232);
        var offers = OfferRow.Build(at, title, nameof(OnBtnSpendDiamonds), nameof(OnBtnSpendCoins), nameof(OnBtnVideo));
        (s.btnDiamonds, s.btnCoins, s.btnVideo) = (offers.Diamonds, offers.Coins, offers.Video);
        (s.lblDiamondsCost, s.lblCoinsCost, s.lblAdViewsNeeded) = (offers.DiamondsCost, offers.CoinsCost, offers.Views);
        s.effUsageCountUI = EffectiveUsageCount.Build(at).At(42, countTop);
        s.btnOut = at.Close(nameof(OnBtnClose));
        return (s, at);
    }

    /// <summary>
    /// Prices go in as functions, since the costs behind them can change after Wake, as they do in
    /// UpdateUI of InningsPowerupLimitScreen.
    /// </summary>
    protected void SellAs(string referer)
    {
        withDiamonds = new Purchase
        {
            Screen = this, Currency = eCurrency.HC, Price = () => Diamonds, Referer = referer, Paid = _ =>
            {
                // Of the two purchases, only the one in diamonds counts as a use.
                effUsageCountUI.CountUse();
                Give(forCoins: false);
            }
        };
        withCoins = new Purchase
        {
            Screen = this, Currency = eCurrency.SC1, Price = () => Coins, Referer = referer, Paid = _ => Give(forCoins: true)
        };
    }

    public override void Show()
    {
        UpdateUI();
        base.Show();
    }

    protected void UpdateOffers()
    {
        lblDiamondsCost.Text = CurrencyBar.Written(Diamonds);
        lblCoinsCost.Text = CurrencyBar.Written(Coins);
        hcCostForAd = Diamonds;
        // Depends on the offer alone and not on what the player owns, so a press without enough
        // money still reaches Buy.
        btnDiamonds.Interactable = btnCoins.Interactable = IsOffered;
        btnVideo.Node.SetActive(IsRewardAdAvailable());
        UpdateVideoViewsNeededUI();
    }

    public override bool IsRewardAdAvailable() => IsOffered && base.IsRewardAdAvailable();

    public void OnBtnSpendDiamonds()
    {
        // Asked again at the press, since the offer can end after the buttons were set.
        if (IsOffered) withDiamonds.Buy();
    }

    public virtual void OnBtnSpendCoins()
    {
        if (IsOffered) withCoins.Buy();
    }

    protected override void OnGiveAdReward()
    {
        base.OnGiveAdReward();
        Hide(false);
        // Passed on as not paid in coins, so a video does not start the coin cooldown of
        // FastForwardScreen.
        Give(forCoins: false);
    }

    public void OnBtnClose() => BetweenBallsScreen.Leave(this);
}
