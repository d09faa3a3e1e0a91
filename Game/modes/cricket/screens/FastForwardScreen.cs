namespace DuridaRuvir;

/// <summary>The rest of an innings at once, for coins, diamonds or a video. Coins pay only once in a while.</summary>
public sealed partial class FastForwardScreen : BaseScreenWithRewardedAd
{
    private const string kUpdateTimeLeftUI = "UpdateTimeLeftUI";

    /// <summary>Whoever plays the innings sets them before it opens.</summary>
    public int coinCost = 2000, diamondCost = 20, minInns, nOutsLeft;
    private Purchase withDiamonds = null!, withCoins = null!;

    /// <summary>Somebody bowls the rest. While nobody does, nothing can be paid.</summary>
    private static bool IsOffered => ServicesMediator.Get()?.IsFastForwardAvailable() == true;
    private static int CooldownLeft => ServicesMediator.Get()?.GetCoinFastForwardCooldownTimeLeft() ?? 0;

    protected override void Wake()
    {
        (screenName, viewSource) = ("FastForwardScreen", "FastForward");
        withDiamonds = new Purchase
        {
            Screen = this, Currency = eCurrency.HC, Price = () => diamondCost, Referer = "FastForward", Paid = _ =>
            {
                effUsageCountUI.CountUse();
                OnFastForward(false);
            }
        };
        withCoins = new Purchase
        {
            Screen = this, Currency = eCurrency.SC1, Price = () => coinCost, Referer = "FastForward", Paid = _ => OnFastForward(true)
        };
        base.Wake();
    }

    public override void Show()
    {
        UpdateUI();
        base.Show();
        UpdateTimeLeftUI();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        CancelAllCalls();
        TimerService.Get()?.CancelTimer(this, kUpdateTimeLeftUI);
    }

    public override void UpdateUI()
    {
        bool offered = IsOffered, coins = offered && CooldownLeft < 1;
        effUsageCountUI.UpdateUI(null, "FastForwardInnings");
        lblDiamondsCost.Text = CurrencyBar.Written(diamondCost);
        lblCoinsCost.Text = CurrencyBar.Written(coinCost);
        hcCostForAd = diamondCost;
        btnDiamonds.Interactable = btnCoins.Interactable = offered;
        btnVideo.Node.SetActive(IsRewardAdAvailable());
        (coins && withCoins.IsCovered ? btnCoins : offered && withDiamonds.IsCovered ? btnDiamonds : btnOut)
            .Lead(btnCoins, btnDiamonds, btnOut);
        UpdateVideoViewsNeededUI();
        TableAlignFix();
    }

    /// <summary>The ways to pay close up where one is missing.</summary>
    public void TableAlignFix() => UtilExt.RepositionTable(btnVideo.Node.Parent?.Get<Table>());

    public override bool IsRewardAdAvailable() => IsOffered && base.IsRewardAdAvailable();
    public override AdPromise Promise => new(Loc("Fast-forward"));

    // ---- coins rest

    public void UpdateTimeLeftUI()
    {
        TimerService.Get()?.CancelTimer(this, kUpdateTimeLeftUI);
        int left = CooldownLeft;
        lblCoinsTimeLeft.Node.SetActive(left >= 1);
        if (left < 1)
        {
            UpdateUI();
            return;
        }
        lblCoinsTimeLeft.textLoc = Util.FormatUI(Loc("hdStCoinsIn"), UtilExt.ConvertSecondsToReadableTime(left));
        if (Node.ActiveInTree) TimerService.Get()?.StartRealTimer(1, this, kUpdateTimeLeftUI);
    }

    protected override void OnTimerEnded(string userString, object? userObj)
    {
        if (userString == kUpdateTimeLeftUI) UpdateTimeLeftUI();
    }

    // ---- paying

    public void OnBtnSpendCoins()
    {
        if (!IsOffered) return;
        if (CooldownLeft >= 1)
            DialogService.Get().ShowMessge(Loc("Fast Forward Innings"), Loc("msgFastForwardCooling"), MessageBoxType.OK);
        else withCoins.Buy();
    }

    public void OnBtnSpendDiamonds()
    {
        if (IsOffered) withDiamonds.Buy();
    }

    protected override void OnGiveAdReward()
    {
        base.OnGiveAdReward();
        Hide(false);
        OnFastForward(false);
    }

    public void OnFastForward(bool bUsingCoins)
    {
        GALogBackScreen();
        if (bUsingCoins) ServicesMediator.Get()?.SaveLastCoinsFastForwardTime();
        InPlay.Match.OnFastForward(bUsingCoins, -1);
    }

    public void OnBtnClose() => BetweenBallsScreen.Leave(this);
}
