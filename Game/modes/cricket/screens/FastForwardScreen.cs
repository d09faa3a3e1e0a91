/*
 * Sells the rest of an innings through the purchases and the video of InningsOfferScreen, and
 * passes each payment on to InPlay.Match.OnFastForward. Only a payment in coins starts a cooldown.
 * While it runs, UpdateTimeLeftUI rewrites the time left and sets a timer for one more second,
 * which comes back through OnTimerEnded; once it is over, UpdateUI can put the coins forward
 * again.
 */
namespace DuridaRuvir;

/// <summary>The rest of an innings at once, for coins, diamonds or a video. Coins pay only once in a while.</summary>
public sealed partial class FastForwardScreen : InningsOfferScreen
{
    private const string kUpdateTimeLeftUI = "UpdateTimeLeftUI";

    /// <summary>Whoever plays the innings sets them before it opens.</summary>
    public int coinCost = 2000, diamondCost = 20, minInns, nOutsLeft;

    /// <summary>Somebody bowls the rest.</summary>
    protected override bool IsOffered => ServicesMediator.Get()?.IsFastForwardAvailable() == true;
    protected override int Diamonds => diamondCost;
    protected override int Coins => coinCost;
    private static int CooldownLeft => ServicesMediator.Get()?.GetCoinFastForwardCooldownTimeLeft() ?? 0;

    protected override void Wake()
    {
        (screenName, viewSource) = ("FastForwardScreen", "FastForward");
        SellAs("FastForward");
        base.Wake();
    }

    public override void Show()
    {
        // Comes first because the timer is started only while the node is active in the tree.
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
        // Coins lead only when offered, rested and covered; then come diamonds, then the way out.
        // With 40 seconds of cooldown left, covered coins are passed over and covered diamonds
        // lead.
        bool offered = IsOffered, coins = offered && CooldownLeft < 1;
        effUsageCountUI.UpdateUI(null, "FastForwardInnings");
        UpdateOffers();
        (coins && withCoins.IsCovered ? btnCoins : offered && withDiamonds.IsCovered ? btnDiamonds : btnOut)
            .Lead(btnCoins, btnDiamonds, btnOut);
        TableAlignFix();
    }

    /// <summary>The ways to pay close up where one is missing.</summary>
    public void TableAlignFix() => UtilExt.RepositionTable(btnVideo.Node.Parent?.Get<Table>());

    public override AdPromise Promise => new(Loc("Fast-forward"));

    // ---- coins rest

    public void UpdateTimeLeftUI()
    {
        // Drops a timer still waiting, so that a second call does not leave two running.
        TimerService.Get()?.CancelTimer(this, kUpdateTimeLeftUI);
        int left = CooldownLeft;
        lblCoinsTimeLeft.Node.SetActive(left >= 1);
        if (left < 1)
        {
            // UpdateUI does not call back here and no new timer is set, so the countdown ends.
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

    public override void OnBtnSpendCoins()
    {
        // The coin button can still be pressed during the cooldown, as UpdateOffers looks only at
        // IsOffered, so the player is told the reason here.
        if (IsOffered && CooldownLeft >= 1)
            DialogService.Get().ShowMessge(Loc("Fast Forward Innings"), Loc("msgFastForwardCooling"), MessageBoxType.OK);
        else base.OnBtnSpendCoins();
    }

    protected override void Give(bool forCoins) => OnFastForward(forCoins);

    public void OnFastForward(bool bUsingCoins)
    {
        GALogBackScreen();
        if (bUsingCoins) ServicesMediator.Get()?.SaveLastCoinsFastForwardTime();
        InPlay.Match.OnFastForward(bUsingCoins, -1);
    }
}
