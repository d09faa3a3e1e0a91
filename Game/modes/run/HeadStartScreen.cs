/*
 * Sells a run that begins with points already on the board. Show reads every step from the mode's
 * settings and selects the last open one. Select stores its runs in nRuns and calls PopulateUI,
 * which works out kicks, both prices, the lock text and the leading button. Those fields are
 * shared: the two Purchase objects read the prices later, and OnHeadStart passes nRuns and
 * nDeliveries to the match once either purchase is paid. PopulateUI also restarts the routine that
 * shows the coin cooldown.
 */
namespace DuridaRuvir;

/// <summary>
/// A run that begins with points on the board, for coins or diamonds. Each start opens once enough runs have come that far. Coins pay only
/// once in a while.
/// </summary>
public sealed partial class HeadStartScreen : BaseScreen
{
    /// <summary>
    /// In the order that GetRunsData reads: coin scale 15, 300 kicks, 450 diamonds, open after 1
    /// run that came so far.
    /// </summary>
    private const string DefaultData = "15,300,450,1";

    private Purchase withCoins = null!, withDiamonds = null!;
    private int nRuns, nDeliveries, coinCost, diamondCost;
    private Routine ticking;

    private static GMHSStatsBase? Stats => StatsService.Get()?.GetCurrGMHSStats();
    /// <summary>
    /// Null while another kind of controller is current. Settings is then null as well, so no start
    /// counts as open.
    /// </summary>
    private static GMContPenaltyStrSavBase? Controller => (Globals.currGMController as GMContPenaltyStrSavBase).OrNull();
    private static Json? Settings => Controller?.HeadStartSettings;

    protected override void Wake()
    {
        // Price is a delegate, so each purchase asks for the cost that PopulateUI worked out last,
        // not the zero that stands here now.
        withCoins = new Purchase
        {
            Screen = this, Currency = eCurrency.SC1, Price = () => coinCost, Referer = "HeadStart", Paid = _ =>
            OnHeadStart(true)
        };
        withDiamonds = new Purchase
        {
            Screen = this, Currency = eCurrency.HC, Price = () => diamondCost, Referer = "HeadStart",
            Paid = _ => OnHeadStart(false)
        };
        base.Wake();
    }

    // ---- what the settings offer

    /// <summary>Runs of 25 that open the first head start.</summary>
    public static int UnlocksAtMin25s(Json jnHeadStart)
    {
        // Without settings the answer is 0, because GetRunsData clears its results before it
        // returns false.
        GetRunsData(25, out _, out _, out _, out int minReached, jnHeadStart);
        return minReached;
    }

    /// <summary>
    /// One start: its price as a multiple of a milestone's coins, the kicks that go with it,
    /// its price in diamonds, and the runs that open it.
    /// </summary>
    public static bool GetRunsData(int runs, out float coinCostScale, out int deliveries, out int diamondCost, out int minReached,
        Json? jnHeadStart)
    {
        (coinCostScale, deliveries, diamondCost, minReached) = (0, 0, 0, 0);
        if (jnHeadStart is not { IsObject: true }) return false;
        var fields = jnHeadStart["Data"][Util.ToString(runs)].AsText.Split(',');
        // Fewer than four fields means that the entry cannot be used. It is logged and replaced
        // whole by the defaults, never filled up field by field.
        if (fields.Length < 4)
        {
            UtilExt.GA_LogException("AppSettings does not define Data." + Util.ToString(runs), false);
            fields = DefaultData.Split(',');
        }
        Util.TryParseFloat(fields[0], out coinCostScale);
        Util.TryParseInt(fields[1], out deliveries);
        Util.TryParseInt(fields[2], out diamondCost);
        Util.TryParseInt(fields[3], out minReached);
        return true;
    }

    /// <summary>Runs that still have to come so far; 0 or less when the start is open.</summary>
    private static int RunsUnlocked(int nMinReached, int runs)
    {
        // With no statistics nothing counts as reached, so the full number is still to come.
        if (Stats is not { } s) return nMinReached;
        int? reached = runs switch
        {
            25 => s.GetTotal25s(),
            50 => s.GetTotal50s(),
            100 => s.GetTotal100s(),
            200 => s.GetTotal200s(),
            500 =>
                s.GetTotal500s(),
            1000 => s.GetTotal1000s(),
            _ => null,
        };
        // With 3 needed and 1 reached, 2 are left; with 5 reached the result is -2 and the start
        // is open.
        if (reached is { } n) return nMinReached - n;
        UtilExt.GA_LogException("HeadStartScreen.RunsUnlocked: unknown nRuns: " + Util.ToString(runs));
        // Any number above 0 keeps an unknown start locked, whatever its settings ask for.
        return 3;
    }

    /// <summary>
    /// The first test must stay: without settings minReached is 0, which RunsUnlocked alone could
    /// take for an open start.
    /// </summary>
    private static bool HeadStartUnlocked(int runs) =>
        GetRunsData(runs, out _, out _, out _, out int minReached, Settings) && RunsUnlocked(minReached, runs) <= 0;

    // ---- the screen

    public override void Show()
    {
        base.Show();
        GameScreen.instance?.EnableCam(false);
        foreach (var step in steps)
            step.Show(GetRunsData(step.Runs, out _, out int kicks, out _, out _, Settings), kicks, HeadStartUnlocked(step.Runs));
        // The list order decides which open step wins. If none is open the first is chosen, and
        // PopulateUI shows its lock text in place of the prices.
        Select(steps.FindLast(static s => s.Open) ?? steps[0]);
    }

    protected override void OnHidden()
    {
        ticking.Stop();
        GameScreen.instance?.EnableCam(true);
    }

    private void OnChkRuns(Button step) => HopTo(steps.Find(s => s.Button == step)!);

    private void Select(Step chosen)
    {
        nRuns = chosen.Runs;
        foreach (var step in steps) step.Paint(step == chosen);
        ball.At(chosen.Middle - 28, chosen.Top - 62);
        PopulateUI();
    }

    private void HopTo(Step chosen)
    {
        // Select moves the ball at once, so its old place is kept first. Going from x 100 to x 250
        // leaves -150, the way back to where the hop starts. A zero difference means the same step
        // again, with no hop and no sound.
        var from = ball.LocalPosition;
        Select(chosen);
        from -= ball.LocalPosition;
        if (from == Vector3.Zero) return;
        ball.Hop(new Vector2(from.X, from.Y));
        SoundList.PlaySoundVariation("Bounce");
    }

    private void PopulateUI()
    {
        effUsageCountUI.UpdateUI(null, "HeadStart");
        GetRunsData(nRuns, out float scale, out nDeliveries, out int diamonds, out int minReached, Settings);
        diamondCost = effUsageCountUI.WithSurcharge(diamonds);
        // coins starts at 0 because the call below is skipped without statistics, which makes the
        // coin price 0.
        int left = RunsUnlocked(minReached, nRuns), coins = 0;
        Stats?.GetFirstMilestoneCoinsDiamonds(out coins, out _);
        // The cast cuts off the fraction: a scale of 1.5 and 25 coins give 37.
        coinCost = (int)(scale * coins);
        lblDescription.textLoc = Util.FormatUI(Loc("hdStTakeSpend"), LocNum(nRuns));
        lblRunsLocked.textLoc = Util.FormatUI(Loc("hdStBecomesAvailable"), LocNum(nRuns), LocNum(minReached), LocNum(left));
        lblCoinsCost.Text = CurrencyBar.Written(coinCost);
        lblDiamondsCost.Text = CurrencyBar.Written(diamondCost);
        goPrices.SetActive(left <= 0);
        lblRunsLocked.Node.SetActive(left > 0);
        // Coins lead if they are covered and not cooling down, then diamonds if covered, and
        // otherwise the way out.
        var best = withCoins.IsCovered && CooldownLeft <= 0 ? btnCoins : withDiamonds.IsCovered ? btnDiamonds : btnOut;
        best.Lead(btnCoins, btnDiamonds, btnOut);
        // Keys and pad start on what is chosen: nobody pays by pressing on.
        best.FirstFocus = false;
        foreach (var step in steps)
            (step.Button.FirstFocus, step.Button.Below) = (step.Runs == nRuns, best == btnDiamonds ? btnDiamonds : btnCoins);
        // Each selection comes through here, so the earlier countdown is stopped before a new one
        // starts; otherwise several would write to the same label.
        ticking.Stop();
        ticking = Run(corUpdateTimeLeft());
    }

    private static int CooldownLeft => Controller?.GetCoinHeadStartCooldownTimeLeft() ?? 0;

    private async Routine corUpdateTimeLeft()
    {
        // The time left is asked for anew on each pass instead of being counted down, so a late
        // wake-up does not add up to an error.
        for (int left = CooldownLeft; left > 0; left = CooldownLeft)
        {
            lblCoinsTimeLeft.Node.SetActive(true);
            lblCoinsTimeLeft.textLoc = Util.FormatUI(Loc("hdStCoinsIn"), UtilExt.ConvertSecondsToReadableTime(left));
            await Wait.RealSeconds(1);
        }
        lblCoinsTimeLeft.Node.SetActive(false);
    }

    // ---- buying

    private void OnBtnSpendCoins()
    {
        if (!CheckHeadStartAvailability()) return;
        if (CooldownLeft > 0) DialogService.Get().ShowMessge(Loc("Head Start"), Loc("msgCoolingDown"), MessageBoxType.OK);
        else withCoins.Buy();
    }

    private void OnBtnSpendDiamonds()
    {
        if (CheckHeadStartAvailability()) withDiamonds.Buy();
    }

    /// <summary>
    /// Not only a test: on false it has already told the player and begun to close the screen, so
    /// callers just return. A missing controller counts as not available.
    /// </summary>
    private bool CheckHeadStartAvailability()
    {
        if (Controller?.IsHeadStartAvailable() == true) return true;
        DialogService.Get().ShowMessge(Loc("Head Start"), Loc("hdStAbort"), MessageBoxType.OK);
        OnBtnClose();
        return false;
    }

    private void OnHeadStart(bool bUsingCoins)
    {
        if (bUsingCoins) Controller?.SaveLastCoinsHeadStartTime();
        else effUsageCountUI.CountUse();
        Controller?.CountHeadStart();
        InPlay.Match.OnHeadStart(nRuns, nDeliveries);
        UtilExt.GA_LogEvent("HeadStart", Util.ToString(nRuns), Util.Format("bUsingCoins:{0}", bUsingCoins), logToFB: true, evCode: "HdSt");
    }

    private void OnBtnClose() => ShowAdmobInterstitial("HeadStart", Stats?.GetTotalStat1() ?? 0, () =>
    {
        Hide(false);
        Vanish();
        GALogBackScreen();
    });
}
