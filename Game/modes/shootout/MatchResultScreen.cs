/*
 * Shows how the current match ended and leads on from there. Show settles finishState first,
 * because Won, the advert level and UpdateUI hang on it. UpdateUI then fetches diamondReward, from
 * which UpdateOffer and ExtraDiamonds work out the video offer, so it has to run before either is
 * used. Continue passes through an interstitial and hands over to Match.ContinueFromMatchResult.
 */
namespace DuridaRuvir;

/// <summary>The end of a shoot-out: who won, what it pays, and after a defeat the way to take the last kick back.</summary>
public sealed partial class MatchResultScreen : BaseScreenWithRewardedAd
{
    /// <summary>Lowest level of experience at which it may show an advert, after a win and after a defeat.</summary>
    public static int AdMinLevelWin, AdMinLevelLoss;

    private MatchFinishState finishState;
    private int diamondReward;

    private static MatchStats Stats => TournamentFlow.Match;
    private bool Won => finishState == MatchFinishState.Won;

    public static void LoadAndShow(BaseScreen? scrBack) => Open<MatchResultScreen>(scrBack);

    protected override void Wake()
    {
        (screenName, viewSource) = ("MatchResultScreen", "MatchResult");
        base.Wake();
    }

    /// <summary>
    /// Without a progress service the level is null, the comparison is false and no advert is
    /// allowed.
    /// </summary>
    protected override bool AdsEnabled() =>
        base.AdsEnabled() && PlayerProgressService.Get()?.GetProgressLevel(0) >= (Won ? AdMinLevelWin : AdMinLevelLoss);

    public override void Show()
    {
        var match = Stats;
        // A kick that was counted on coming back may have ended the match too.
        Globals.match?.ClearShowScreenFlags();
        // Has to precede UpdateUI and base.Show: until it is set, Won answers for the previous
        // state.
        finishState = match.GetResult();
        NationStage.Show(Won ? "cheer" : "out");
        UpdateUI();
        base.Show();
        if (Won)
        {
            lblTitle.Land();
            plate.Pop(0.2f);
            SoundList.PlaySoundGoodStrikeCheer();
        }
        else SoundList.PlaySoundMildApplause();
        SoundList.StopCrowdBG();
        if (Won && match.tStats.IsTournamentWinMatch()) TournamentWinScreen.LoadAsync();
        else PreGameScreen.LoadAsync();
    }

    /// <summary>Nobody leaves a result by accident.</summary>
    protected override void OnBack() { }

    public override void UpdateUI()
    {
        var match = Stats;
        string own = Globals.PlayerCountry(), rival = match.VSCountryCode;
        var nations = WorldCupModeConfig.Get().cpn;
        lblTitle.textLoc = Loc(Won ? "You Won" : "You Lost");
        lblVS.textLoc = Util.FormatUI("{0} {1} {2}", Loc(nations.GetCountryName(own), true, false), Loc("versus"),
            Loc(nations.GetCountryName(rival), true, false));
        (flagMe.Name, flagVs.Name) = ("flag/" + own, "flag/" + rival);
        lblScoreMe.Text = LocNum(match.Player.Goals);
        lblScoreVs.Text = LocNum(match.Rival.Goals);
        // Both labels get the same width so the row stays even: 10 to 9 makes both 152, 9 to 8
        // leaves both at 92.
        lblScoreMe.Width = lblScoreVs.Width = Math.Max(match.Player.Goals, match.Rival.Goals) > 9 ? 152 : 92;

        goRewards.SetActive(Won);
        // diamondReward stays the plain match reward. The tip is added only to the text below, so
        // it never feeds back into the multiplier.
        match.tStats.GetMatchRewards(out int coins, out diamondReward);
        lblCoins.Text = CurrencyBar.Written(coins);
        lblDiamonds.Text = CurrencyBar.Written(diamondReward + match.tipDiamonds);
        UpdateOffer();

        bool undo = !Won && match.undoDelivery.bAvailable;
        // One balance covering its own price is enough, as is the free way; diamonds and coins are
        // not added up.
        bool canPay = CommodityService.GetHCBalance() >= match.GetUndoHCCost()
            || CommodityService.GetSC1Balance() >= match.GetUndoSCCost() || UndoDeliveryScreen.IsFreeWay;
        btnUndoDelivery.Node.SetActive(undo);
        // A player who has not won yet is led to play on first.
        bool worth = undo && match.tStats.ladder.Won > 0, free = worth && UndoDeliveryScreen.IsFreeWay;
        (free ? btnUndoDelivery : btnContinue).LeadUnpaid(worth && !free && canPay ? btnUndoDelivery : null, btnUndoDelivery, btnContinue);
    }

    // ---- more diamonds for videos

    private int ExtraDiamonds()
    {
        // With the default factor 2, a reward of 5 gives ceil(10) - 5 = 5 extra.
        int extra = (int)MathF.Ceiling(Setting("RewardMultiplier", 2) * diamondReward) - diamondReward;
        // By default the extra is held between 3 and 30: a reward of 2 is raised from 2 to 3, one
        // of 40 is cut to 30. The minimum is applied last and wins if the two settings cross.
        return Math.Max((int)Setting("RewardMultiplierHC.Min", 3), Math.Min((int)Setting("RewardMultiplierHC.Max", 30), extra));
    }

    private static float Setting(string key, float otherwise) => AppSettingsService.GetFloatVal("LOMatch." + key, otherwise, false);

    private void UpdateOffer()
    {
        // Nothing times anything stays nothing.
        btnAd.Node.SetActive(false);
        // The button is already off, so returning here withdraws the offer. The division below
        // relies on diamondReward being above zero.
        if (!Won || diamondReward <= 0 || Stats.tipDiamonds > 0) return;
        int extra = ExtraDiamonds();
        // Worked back from the limited extra, not read from the setting: 2 diamonds with 3 extra
        // show as 2.5x.
        float multiplier = (diamondReward + extra) / (float)diamondReward;
        // Grows far more slowly than the extra. By default 5 extra give 0.35 * 5^0.4, about 0.67,
        // rounded up to 1; 30 extra give about 1.36, rounded up to 2.
        hcCostForAd = (int)MathF.Ceiling(Setting("RewardMultiplierVideoCostScale", 0.35f)
            * MathF.Pow(extra, Setting("RewardMultiplierVideoCostPower", 0.4f)));
        lblMultiplier.Text = LocNum(Util.Format("{0:0.##}x", multiplier));
        btnAd.Node.SetActive(IsRewardAdAvailable());
        UpdateVideoViewsNeededUI();
    }

    public override AdPromise Promise => new("+" + CurrencyBar.Written(ExtraDiamonds()), "diamond");

    /// <summary>
    /// An advert may become ready after the screen was drawn, so the offer is worked out again.
    /// </summary>
    protected override void OnAdReady() => UpdateOffer();

    protected override void OnGiveAdReward()
    {
        base.OnGiveAdReward();
        // Uses the same calculation as Promise, so the player gets the number he was shown.
        // UpdateUI afterwards writes the new total and checks the offer again.
        Stats.OnRewardTipHeard(ExtraDiamonds());
        UpdateUI();
    }

    // ---- on

    private void OnBtnContinue() => ShowAdmobInterstitial("MatchResult", StatsService.Get()?.GetCurrGMStats()?.GetTotalStat1() ?? 0, () =>
    {
        // This screen is hidden before the match opens the next one.
        Hide(false);
        InPlay.Match.ContinueFromMatchResult();
    });

    private void OnBtnStats() => GoTo(() => MatchStatsScreen.LoadAndShow(this));
    private void OnBtnUndoDelivery() => GoTo(() => UndoDeliveryScreen.LoadAndShow(this));
}
