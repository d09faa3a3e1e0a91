namespace DuridaRuvir;

/// <summary>The score after an innings: what one side has made, and what the other needs.</summary>
public sealed partial class EndOfInningsScreen : BetweenBallsScreen
{
    /// <summary>Lowest level of experience at which it may show an advert.</summary>
    public static int AdMinLevel;
    /// <summary>What it shows. Whoever keeps the score sets it.</summary>
    public static (string First, int Scored, string Second, int Needs) Score { get; set; } = ("", 0, "", 0);

    /// <summary>Without a match that is counted there is nothing to look up and nothing to take back.</summary>
    private static bool IsCounted => Modes.Of(Globals.gameMode) is not null && StatsService.Get()?.GetCurrMatchStats() is not null;

    protected override bool AdsEnabled() => base.AdsEnabled() && PlayerProgressService.Get()?.GetProgressLevel(0) >= AdMinLevel;

    public override void Show()
    {
        UpdateUI();
        base.Show();
        HighlightButton(btnContinue, btnContinue, btnStats, btnUndoDelivery, btnContinue);
    }

    public override void UpdateUI()
    {
        var (first, scored, second, needs) = Score;
        var nations = WorldCupModeConfig.Get().cpn;
        bool known = first.Length > 0 && second.Length > 0;
        string a = known ? Loc(nations.GetCountryName(first), true, false) : "", b = known
            ? Loc(nations.GetCountryName(second), true, false) : "";
        lblVS.textLoc = known ? Util.FormatUI("{0} {1} {2}", a, Loc("versus"), b) : "";
        lblCountry1Scored.textLoc = known ? Util.FormatUI(Loc("eoiScored"), a, LocNum(scored)) : "";
        lblCountry2Needs.textLoc = known ? Util.FormatUI(Loc("eoiNeeds"), b, LocNum(needs)) : "";
        btnStats.Node.SetActive(IsCounted);
        btnUndoDelivery.Node.SetActive(IsCounted && Match.IsUndoDeliveryUIAvailable());
    }

    protected override void OnBack() => OnBtnContinue();

    private void OnBtnContinue() => Leave(static m => m.ContinueFromEndOfOverScreen());
    public void OnBtnStats() => GoTo(() => MatchStatsScreen.LoadAndShow(this));
    public void OnBtnUndoDelivery() => GoTo(() => UndoDeliveryScreen.LoadAndShow(this));

    // ---- the button to press next

    private static TweenScale? Pulse(Button button) => button.Node.ChildCount > 0 ? button.Surface().Get<TweenScale>() : null;

    public static void ResetTweenScale(Button button) => Pulse(button)?.ToStart();

    /// <summary>One of up to four buttons breathes, if the player likes hints.</summary>
    public static void HighlightButton(Button? highlight, Button btn1, Button btn2, Button btn3, Button btn4)
    {
        foreach (var b in (ReadOnlySpan<Button>)[btn1, btn2, btn3, btn4]) ResetTweenScale(b);
        if (!UserSettings.TimingHint || highlight is null) return;
        var tween = Pulse(highlight) ?? highlight.Surface().Add(new TweenScale
        {
            From = Vector3.One, To = new Vector3(1.05f, 1.05f, 1), Duration = 0.5f, Delay = 0.5f, Ease = Ease.InOut,
            Style = TweenStyle.PingPong,
        });
        tween.Restart();
    }
}
