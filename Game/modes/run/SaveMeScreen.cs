namespace DuridaRuvir;

/// <summary>
/// The run is over, unless the player pays to go on. Leaving to the menu keeps the offer for the next visit;
/// quitting and restarting end the run.
/// </summary>
public sealed partial class SaveMeScreen : BaseScreenWithRewardedAd
{
    /// <summary>Set when the player no longer wants to be asked before a run ends.</summary>
    private const string DontAsk = "SaveMeEndMessageDontShow";
    /// <summary>Goals or saves in all from which ending a run is asked about.</summary>
    private const int AskFrom = 10;

    public static string stackTraceLoadAndShow { get; private set; } = "";

    private readonly List<Milestone> lstMilestones = [];
    private Purchase withDiamonds = null!, withCoins = null!;
    private int cost, costSC1;

    /// <summary>The offer stands. False already while the screen fades away after an answer.</summary>
    public bool IsOffering { get; private set; }

    private static GMHSStatsBase? Stats => StatsService.Get()?.GetCurrGMHSStats();
    private static int TotalOfMode => Stats?.GetTotalStat1() ?? 0;
    private static Json? Settings => Modes.Current?.Setting("SaveMeScreen");

    public static void LoadAndShow(BaseScreen? scrBack)
    {
        stackTraceLoadAndShow = Environment.StackTrace;
        Open<SaveMeScreen>(scrBack);
    }

    protected override void Wake()
    {
        (screenName, viewSource) = ("SaveMeScreen", "SaveMe");
        withDiamonds = new Purchase
        {
            Screen = this, Currency = eCurrency.HC, Price = () => cost, Referer = "SaveMe", Paid = _ =>
            PlayOnForDiamonds()
        };
        withCoins = new Purchase
        {
            Screen = this, Currency = eCurrency.SC1, Price = () => costSC1, Referer = "SaveMe",
            Paid = PlayOnForCoins
        };
        base.Wake();
    }

    public override void Show()
    {
        if (OutOfStaminaScreen.instance is { Node.ActiveInTree: true } other)
        {
            UtilExt.LogDoubleScreenActiveException(OutOfStaminaScreen.stackTraceLoadAndShow, stackTraceLoadAndShow);
            other.Hide(false);
        }
        base.Show();
        bool again = IsOffering;
        IsOffering = true;
        backdrop.Come();
        UpdateUI();
        // What was nearly had.
        if (!again) milestoneItems[0].Node.Bump(1.25f, delay: 0.45f);
        if (Stats?.IsNewHighScore() == true)
            TimerService.Get()?.DelayedCall_SecsRealTime(0.5f, static () => NewHighScoreScreen.LoadAsync());
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        IsOffering = false;
        Globals.match?.ClearShowScreenFlags();
        backdrop.Go();
    }

    protected override bool SavesOnShow => true;
    /// <summary>A long run is not left to a delayed save.</summary>
    protected override bool SaveImmediateOnShow() =>
        Stats?.GetCurrStat1() >= AppSettingsService.GetIntVal("SaveProgMinRuns", 1100, false, Settings);

    // ---- going on

    private void OnBtnSpendDiamonds() => withDiamonds.Buy();
    private void OnBtnSpendCoins() => withCoins.Buy();

    private void PlayOnForDiamonds()
    {
        Stats?.OnHSMatchContinueDiamondsSpent();
        effUsageCountUI.CountUse();
        AwardBenefits();
        PlayOn(cost / 200f);
    }

    private void PlayOnForCoins(int diamondsForMissing)
    {
        Stats?.OnHSMatchContinueCoinsSpent();
        if (diamondsForMissing == 0) effUsageCountUI.CountUse();
        PlayOn(costSC1 / 2000f);
    }

    private static void PlayOn(float cheer)
    {
        InPlay.Match.SaveMeScreenContinue();
        SoundList.PlaySoundGoodStrikeCheer(Math.Clamp(cheer, 0.3f, 1));
    }

    public override AdPromise Promise => new(Loc("Play on"));

    protected override void OnAdReady()
    {
        if (IsOffering) UpdateUI();
    }

    public override bool IsRewardAdAvailable() =>
        hcCostForAd > 0 && Stats?.IsHSMatchVideoAvailable() == true && base.IsRewardAdAvailable();

    protected override void OnGiveAdReward()
    {
        base.OnGiveAdReward();
        Stats?.OnHSMatchAdRewardUsed();
        HideAndLogBackScreen();
        InPlay.Match.SaveMeScreenContinue();
    }

    private void HideAndLogBackScreen()
    {
        Hide(false);
        GALogBackScreen();
    }

    // ---- leaving

    protected override void OnBack()
    {
        if (btnMenu.Node.ActiveSelf) OnBtnMenu();
    }

    /// <summary>The run waits: the mode opens with this offer again.</summary>
    private void OnBtnMenu() => ShowAdmobInterstitial("SaveMeToMenu", TotalOfMode, () =>
    {
        Leave();
        GoToMenu();
    });

    /// <summary>What ended the run ends it again: this offer comes back.</summary>
    private void OnBtnReplay()
    {
        Leave();
        GALogBackScreen();
        InPlay.Match.ReplayLastDelivery();
    }

    private void OnBtnQuit() => AskToEnd("svmeQuit", () => End("EndGame", GoToMenu));

    private void OnBtnRestart() =>
        AskToEnd("svmeRestart", () => ShowAdmobInterstitial("SaveMeRestart", TotalOfMode, () => End("RestartGame", () =>
    {
        InPlay.Match.StartNewMatch();
        GALogBackScreen();
    })), goesOn: true);

    /// <summary>The run is over for good, even if the game is closed the next moment. The best so far is celebrated first.</summary>
    private void End(string afterCelebration, Action otherwise)
    {
        bool best = Stats?.IsNewHighScore() == true;
        Leave();
        if (best)
        {
            NewHighScoreScreen.Celebrate(afterCelebration);
            return;
        }
        InPlay.Match.EndHSMatch();
        otherwise();
    }

    private void Leave()
    {
        Hide(false);
        Globals.fadeEffect.Reset();
    }

    private static void GoToMenu()
    {
        GameScreen.instance?.Hide(false);
        InPlay.Match.ResetAfterCutscene();
        GameModeControllerBase.s_OnGoToMenu();
    }

    /// <summary>A player who has hardly played, or said so once, is not asked.</summary>
    /// <param name="goesOn">To the next run: whoever came here with the keys gets there with them.</param>
    private void AskToEnd(string key, Action end, bool goesOn = false)
    {
        if (TotalOfMode < AskFrom || Prefs.Has(DontAsk))
        {
            end();
            return;
        }
        var body = Util.FormatUI("{0}\n\n{1}", Loc(!IsRewardAdAvailable() ? "svmeContinueHC"
            : Platform.Adverts.RewardsAreAdverts ? "svmeContinueAds" : "svmeContinueTip"), Loc(key));
        DialogService.Get().ShowMessge(Loc("svmeQuitTitle"), body, MessageBoxType.YesNoCancel, null, null, bDontShowAgainEnabled: true,
            bExpectsYes: goesOn, bYesWaits: true, callback: answer =>
        {
            if (DialogService.Get().MessageDialogIsDontShowAgainSelected()) Prefs.SetText(DontAsk, "true");
            if (answer == MessageResponse.Yes)
            {
                end();
                return;
            }
            ShowBestWay();
            LeadAnew(); // not on the same question again
        });
    }

    // ---- what it shows

    public override void UpdateUI()
    {
        if (Stats is not { } run) return;
        var r = run.innStats;
        string side = Globals.IsPlayerStriking() ? "Str" : "Sav";
        effUsageCountUI.UpdateUI(r.GetTotalContinueWithHC() + r.GetTotalContinueWithSC1(), "SaveMeScreen");
        lblPointsScored.textLoc = Loc("PointsScored_Pen" + side);
        lblAFewPointsAway.textLoc = Loc("AFewPointsAway_Pen" + side);
        lblRuns.Text = Util.ToString(r.GetStat1());
        ShowEarned(lblEarnedDiamonds, r.EarnedDiamonds);
        ShowEarned(lblEarnedCoins, r.EarnedCoins);

        cost = Util.SpecialRound(effUsageCountUI.WithSurcharge(run.GetContinueDiamondCost()));
        costSC1 = Util.SpecialRound(effUsageCountUI.WithSurcharge(run.GetContinueCoinsCost()));
        lblContinueDiamondCost.Text = CurrencyBar.Written(cost);
        lblContinueCoinsCost.Text = CurrencyBar.Written(costSC1);
        btnCoins.Node.SetActive(costSC1 > 0 && withCoins.IsWorth(cost));
        hcCostForAd = StatsService.Get()!.GetMiscVideoViewsCost_Inv(run.GetContinueAdCost());
        btnVideo.Node.SetActive(IsRewardAdAvailable());
        UpdateVideoViewsNeededUI();
        ShowBestWay();
        ShowBenefits();

        run.GetPendingMilestones(lstMilestones);
        for (int i = 0; i < milestoneItems.Count; i++)
        {
            milestoneItems[i].Node.SetActive(i < lstMilestones.Count);
            if (i < lstMilestones.Count) milestoneItems[i].PopulateUI(lstMilestones[i]);
        }
        lstMilestones.Clear();
        btnReplay.Node.SetActive(Globals.match is { CanReplay: true });
        btnMenu.Node.SetActive(AppSettingsService.GetBoolVal("btnMenuVisible", true, false, Settings));
    }

    /// <summary>Going on for nothing; else what the player can pay. No run ends by habit: with no question before it, it waits.</summary>
    private void ShowBestWay()
    {
        bool free = btnVideo.Node.ActiveSelf;
        (free ? btnVideo : Prefs.Has(DontAsk) ? btnMenu : btnRestart)
            .LeadUnpaid(free ? null : withDiamonds.IsCovered ? btnDiamonds : withCoins.IsCovered ? btnCoins : null,
                btnDiamonds, btnCoins, btnVideo, btnRestart, btnMenu);
    }

    private static void ShowEarned(Label label, int amount)
    {
        label.Node.Parent!.SetActive(amount > 0);
        label.textLoc = Util.FormatUI(Loc("nEarned"), CurrencyBar.Written(amount));
    }
}
