/*
 * Sells the return of the last kick and then resumes the match. Wake prepares the two purchases,
 * UpdateUI works out their prices and which offers show, and each way of paying ends in Undo after
 * recording its own kind of payment on the match. The match is read from TournamentFlow each time,
 * so the screen keeps no copy of it.
 */
namespace DuridaRuvir;

/// <summary>
/// The last kick of a lost match can be taken back, for diamonds, coins or videos. It leaves the card and is taken again.
/// </summary>
public sealed partial class UndoDeliveryScreen : BaseScreenWithRewardedAd
{
    private Purchase withDiamonds = null!, withCoins = null!;
    /// <summary>
    /// Prices in diamonds and coins as last shown by UpdateUI; the purchases and the cheer's volume
    /// use the same figures.
    /// </summary>
    private int cost, costSC1;

    private static MatchStats Stats => TournamentFlow.Match;

    protected override void Wake()
    {
        (screenName, viewSource) = ("UndoDeliveryScreen", "UndoDelivery");
        // Price is a function, so the purchase reads the cost of the moment, not the zero it has
        // when Wake runs.
        withDiamonds = new Purchase
        {
            Screen = this, Currency = eCurrency.HC, Price = () => cost, Referer = "Undo", Paid = _ =>
            UndoForDiamonds()
        };
        withCoins = new Purchase { Screen = this, Currency = eCurrency.SC1, Price = () => costSC1, Referer = "Undo", Paid = UndoForCoins };
        base.Wake();
    }

    public override void Show()
    {
        NationStage.Show("undo");
        UpdateUI();
        base.Show();
    }

    public override void UpdateUI()
    {
        var match = Stats;
        scoreCard.UpdateUI(match, takesBack: true);
        // The two flags agree when the kick was the player's. If team A kicked and the player bats
        // second, they differ and the text speaks of the opponent's kick.
        lblWhat.textLoc = Loc(match.undoDelivery.bTeamAStriking == match.IsPlayerBattingFirst() ? "undoOwnKick" : "undoTheirKick");
        effUsageCountUI.UpdateUI(match.PaidUndos, match.tStats.gmMStats.Setting("Undo"));
        // The surcharge comes from the usage counter, so the counter must be updated first; the
        // result is then rounded to the price shown.
        cost = Util.SpecialRound(effUsageCountUI.WithSurcharge(match.GetUndoHCCost()));
        costSC1 = Util.SpecialRound(effUsageCountUI.WithSurcharge(match.GetUndoSCCost()));
        lblUndoHCCost.Text = CurrencyBar.Written(cost);
        lblUndoSCCost.Text = CurrencyBar.Written(costSC1);
        // Coins are offered only at a price above zero and when the purchase finds them worth it
        // against the diamond price.
        btnCoins.Node.SetActive(costSC1 > 0 && withCoins.IsWorth(cost));
        // Must be set before the availability check below, which refuses at zero.
        hcCostForAd = StatsService.Get()!.GetMiscVideoViewsCost_Inv(match.GetUndoAdCost());
        btnVideo.Node.SetActive(IsRewardAdAvailable());
        // Decides who leads: the video button if it is on offer, otherwise the back button, along
        // with the diamond offer if covered, or else the coin offer if covered.
        bool free = btnVideo.Node.ActiveSelf;
        (free ? btnVideo : btnBack!).LeadUnpaid(free ? null : withDiamonds.IsCovered ? btnDiamonds : withCoins.IsCovered ? btnCoins : null,
            btnDiamonds, btnCoins, btnVideo, btnBack!);
        UpdateVideoViewsNeededUI();
    }

    public override AdPromise Promise => new(Loc("Undo"));

    /// <summary>Somebody without a purse can take a kick back too.</summary>
    public static bool IsFreeWay => Stats.GetUndoAdCost() > 0 && IsRewAdAvailable(nameof(UndoDeliveryScreen));

    public override bool IsRewardAdAvailable() => hcCostForAd > 0 && base.IsRewardAdAvailable();

    private void OnBtnSpendDiamonds() => withDiamonds.Buy();
    private void OnBtnSpendCoins() => withCoins.Buy();

    private void UndoForDiamonds()
    {
        Stats.OnUndoHCSpent();
        effUsageCountUI.CountUse();
        // The price sets the cheer: 150 diamonds give 0.5, and Undo limits it to between 0.3 and
        // 1.
        Undo(cost / 300f);
    }

    private void UndoForCoins(int diamondsForMissing)
    {
        Stats.OnUndoSCSpent();
        // Counts as a use only when no diamonds had to stand in for missing coins.
        if (diamondsForMissing == 0) effUsageCountUI.CountUse();
        Undo(costSC1 / 2000f);
    }

    /// <summary>
    /// Unlike the paid ways, this hides the screen itself and does not touch the usage counter.
    /// </summary>
    protected override void OnGiveAdReward()
    {
        base.OnGiveAdReward();
        Hide(false);
        Stats.OnUndoAdSpent();
        Undo(0);
    }

    private static void Undo(float cheer)
    {
        // The kick is taken out of the statistics before the match continues, so play resumes from
        // the corrected score.
        Stats.UndoKick();
        InPlay.Match.UndoDeliveryScreenContinue();
        // A free undo passes 0 and still gets the minimum cheer of 0.3.
        SoundList.PlaySoundGoodStrikeCheer(Math.Clamp(cheer, 0.3f, 1));
    }

    private void OnBtnClose() => Hide(true);
}
