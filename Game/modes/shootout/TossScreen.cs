/*
 * Runs the toss from the call to the start of play. Call settles the outcome at once, TossCoin
 * plays it and calls back twice, first to store the result in the match and then to show it.
 * ShowResult reads only the stored state, so Show can use it again when the player returns. A paid
 * or watched retry leads back to the call; otherwise Choose or the button of the lost toss ends in
 * OnBtnOK, which enters the match.
 */
namespace DuridaRuvir;

/// <summary>
/// Who kicks first. The player calls, the coin flies; whoever wins chooses. A lost toss can be tossed again for diamonds or, once a match,
/// for a video. What has landed belongs to the match: leaving and coming back changes nothing.
/// </summary>
public sealed partial class TossScreen : BaseScreenWithRewardedAd
{
    /// <summary>
    /// Looked up on each use, so the screen follows whichever match TournamentFlow holds.
    /// </summary>
    private static MatchStats matchStats => TournamentFlow.Match;

    private Purchase withDiamonds = null!;
    private int cost;

    private static Json Settings => matchStats.tStats.gmMStats.Setting("Toss");

    /// <summary>Beginners are put in to kick first, whatever they call.</summary>
    private static bool MustLose =>
        PlayerProgressService.Get()?.GetProgress(0) <= AppSettingsService.GetIntVal("LevelConfig.ForcePlayerBatFirstTillLevel", 10, false);

    protected override void Wake()
    {
        (screenName, viewSource) = ("TossScreen", "Toss");
        // Price is a function because the cost changes with each retry; UpdateUI must have set it
        // before the offer is bought.
        withDiamonds = new Purchase
        {
            Screen = this, Currency = eCurrency.HC, Price = () => cost, Referer = "Toss", Source = "TossRetry",
            KeepsScreen = true, Paid = _ => TossAgainForDiamonds()
        };
        base.Wake();
    }

    public override void Show()
    {
        // No toss stored yet means a fresh call; any other state puts the landed coin and its
        // result back without a new flight.
        if (matchStats.tossState == TossState.none) AskForCall();
        else
        {
            coin.Show(matchStats.bTossHeads);
            ShowResult();
        }
        base.Show();
        // A coin that has landed counts, also after leaving and coming back.
        if (!goHeadsTails.ActiveSelf) btnBack!.Node.SetActive(false);
    }

    protected override void OnShown() => LoadingAPScreen.LoadAsync();

    protected override void OnBack()
    {
        // Leaves only while the call is up; during the flight and after the landing the request is
        // ignored.
        if (goHeadsTails.ActiveSelf) OnBtnBack();
    }

    // ---- the toss

    private void AskForCall()
    {
        coin.Show(null);
        ShowOnly(goHeadsTails);
        btnBack!.Node.SetActive(true);
    }

    private void OnBtnHeads() => Call(heads: true);
    private void OnBtnTails() => Call(heads: false);

    private void Call(bool heads)
    {
        // A player who must lose gets the side not called: heads called gives falls = false, so
        // tails, and lost_puttobat, which makes him kick first. For others the coin is even, and a
        // lost toss is split evenly again, about one in four for each kind of loss.
        bool mustLose = MustLose, falls = mustLose ? !heads : Util.IsEventProbable(50);
        var result = falls == heads ? TossState.won : mustLose || Util.IsEventProbable(50) ? TossState.lost_puttobat
            : TossState.lost_puttobowl;
        // Hides all three groups, so no second call can be made while the coin is in the air.
        ShowOnly(null);
        btnBack!.Node.SetActive(false);
        SoundList.PlaySoundCoinFlip();
        // atEnd comes when the flight is over and atTouch later, during the fall, so the state is
        // stored before ShowResult reads it.
        coin.Flip(falls, atEnd: () =>
        {
            matchStats.bTossHeads = falls;
            matchStats.SetToss(result);
        }, atTouch: () =>
        {
            SoundList.PlaySoundCoinLand();
            ShowResult();
        });
    }

    private void ShowResult()
    {
        var state = matchStats.tossState;
        ShowOnly(matchStats.IsInTossLostState() ? goLost : goWon);
        // After a win there is no rival's decision to tell and no retry to price.
        if (!matchStats.IsInTossLostState()) return;
        flagRival.Name = "flag/" + matchStats.VSCountryCode;
        string rival = Loc(WorldCupModeConfig.Get().cpn.GetCountryName(matchStats.VSCountryCode), true, false);
        lblResult.textLoc = Util.FormatUI(Loc(state == TossState.lost_puttobat ? "ts_LostBat" : "ts_LostBowl"), rival);
        btnKick.Node.SetActive(state == TossState.lost_puttobat);
        btnKeep.Node.SetActive(state == TossState.lost_puttobowl);
        UpdateUI();
    }

    private void ShowOnly(Node? group)
    {
        // With null no group matches, and all are hidden.
        foreach (var g in (ReadOnlySpan<Node>)[goHeadsTails, goWon, goLost]) g.SetActive(g == group);
    }

    // ---- once more

    public override void UpdateUI()
    {
        var prices = Settings["HCEq"];
        int retries = matchStats.GetTossHCRetryCount();
        effUsageCountUI.UpdateUI(retries, Settings);
        // The number of earlier retries picks the price from the list, with 20 as the default, and
        // the surcharge comes on top. The result is kept in cost for the purchase and for the
        // video's equation below.
        cost = effUsageCountUI.WithSurcharge(AppSettingsService.GetArrayVal(prices, retries, 20, bClampIndx: true));
        lblContinueDiamondCost.Text = CurrencyBar.Written(cost);
        var equation = UtilExt.JsonArrToFloatArr(Settings, "AdEq", false);
        // Fewer than six terms count as no equation; the 0 then hides the video button through the
        // test below. Otherwise the value is rounded up, so 3.2 becomes 4.
        hcCostForAd = equation.Length < 6 ? 0 : (int)MathF.Ceiling(Util.ComputeLinearPlusExpo(equation, cost));
        // A player who must lose would pay for nothing.
        btnRetryDiamonds.Node.SetActive(!MustLose);
        btnRetryVideo.Node.SetActive(!MustLose && hcCostForAd > 0 && matchStats.IsAdBasedTossRetryAvailable() && IsRewardAdAvailable());
        UpdateVideoViewsNeededUI();
    }

    private void OnBtnRetryDiamonds() => withDiamonds.Buy();

    private void TossAgainForDiamonds()
    {
        effUsageCountUI.CountUse();
        matchStats.OnRetriedTossWithHC();
        AskAgain();
    }

    public override AdPromise Promise => new(Loc("Toss again"));

    protected override void OnAdReady()
    {
        // An ad may become ready at any moment, but only the lost group has a video button to
        // bring up to date.
        if (goLost.ActiveSelf) UpdateUI();
    }

    protected override void OnGiveAdReward()
    {
        base.OnGiveAdReward();
        matchStats.OnRetriedTossWithAd();
        AskAgain();
    }

    private void AskAgain()
    {
        AskForCall();
        // Has to follow AskForCall, which shows the back button for a first call.
        btnBack!.Node.SetActive(false);
    }

    // ---- into the match

    private void OnBtnBat() => Choose(TossState.won_batting);
    private void OnBtnBowl() => Choose(TossState.won_bowling);

    private void Choose(TossState side)
    {
        // Stored before OnBtnOK, which logs the state. PreGameScreen also reads it, and goes
        // straight into play for either of the won states instead of back to the toss.
        matchStats.SetToss(side);
        OnBtnOK();
    }

    private void OnBtnOK()
    {
        // On a refusal the screen stays open and nothing is logged, but a side chosen after a win
        // is already stored.
        if (!MenuScreen.CanPlay()) return;
        UtilExt.GA_LogEvent("TossResult", matchStats.tossState.ToString(), Util.Format("gm:{0}", matchStats.tStats.GetGameMode()), 0,
            evCode: "ToRs");
        Hide(false);
        PreGameScreen.TransitionToActionPhase(matchStats.tStats);
    }

    private void OnBtnBack() => Hide(true);
}
