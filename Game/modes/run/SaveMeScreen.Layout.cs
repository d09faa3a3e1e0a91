/*
 * Builds the screen that offers to continue a finished run: the run's score and earnings, the next
 * milestones, the paid or video offers, and a row of ways out. Prices and amounts start empty.
 * UpdateUI fills them and decides which offers, milestones and buttons are visible, so what is
 * built here is the full set.
 */
namespace DuridaRuvir;

public sealed partial class SaveMeScreen
{
    private MatchBackdrop backdrop = null!;
    private Label lblPointsScored = null!, lblRuns = null!, lblEarnedCoins = null!, lblEarnedDiamonds = null!, lblAFewPointsAway = null!,
        lblContinueDiamondCost = null!, lblContinueCoinsCost = null!;
    private Button btnCoins = null!, btnVideo = null!, btnReplay = null!, btnMenu = null!, btnDiamonds = null!, btnRestart = null!;
    private EffectiveUsageCount effUsageCountUI = null!;
    /// <summary>
    /// Runs parallel to PowerUps: ShowBenefits finds the label for a power-up by its index.
    /// </summary>
    private readonly List<Label> lblBenefits = [];
    private readonly List<UISaveMeMilestoneRewardItem> milestoneItems = [];

    [Scene("SaveMeScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<SaveMeScreen>("SaveMeScreen");
        s.backdrop = MatchBackdrop.Build(scene, "out", "outKeeper");
        at.ScrimLeft(0.50f, 0.78f, 0.93f, 0.86f);
        s.LayOutRun(at);
        var ways = at.Row(12, name: "Ways").At(40, 624);
        s.btnMenu = ways.Side("Menu", "home", nameof(OnBtnMenu));
        s.btnRestart = ways.Side("Restart", "restart", nameof(OnBtnRestart));
        s.btnRestart.Node.Need<ButtonFace>().Become(ButtonKind.Chalk);
        PriceGuard.WatchFree(s.btnRestart, ways.Side("Quit run", "exit", nameof(OnBtnQuit)));
        s.btnReplay = ways.Side("Replay", "replay", nameof(OnBtnReplay));
        // Hidden until UpdateUI finds a match that can replay.
        s.btnReplay.Node.SetActive(false);
        // Must follow the row of ways, since the offers take btnRestart as their neighbour below
        // and it would still be null before.
        s.LayOutOffers(at);
    }

    /// <summary>What the run has brought, and how near the next reward is.</summary>
    private void LayOutRun(Node at)
    {
        lblPointsScored = at.Text("", 20, Face.Medium, Palette.Fog).At(40, 52);
        var score = at.Row(26, name: "Score").At(40, 76);
        lblRuns = score.Number("", 128, tracking: -0.05f);
        var earned = score.Column(10);
        lblEarnedCoins = Earned("coin");
        lblEarnedDiamonds = Earned("diamond");

        lblAFewPointsAway = at.Text("", 20).At(40, 226);
        var ahead = at.Row(12, name: "Milestones").At(40, 267);
        // At most three pending milestones can be shown; UpdateUI hides the items left over. Show
        // bumps the first item, so at least one must exist.
        for (int i = 0; i < 3; i++) milestoneItems.Add(UISaveMeMilestoneRewardItem.Build(ahead));

        // Icon and label share a row, because ShowEarned hides the label's parent when nothing was
        // earned and the icon has to go with it.
        Label Earned(string icon)
        {
            var row = earned.Row(9, name: icon);
            row.Icon(icon, 28);
            return row.Heading("", 22);
        }
    }

    private void LayOutOffers(Node at)
    {
        at.Word("Keep playing?", 52, width: 640).At(40, 372);
        var offers = at.Row(18, name: "Offers").At(40, 446);
        btnDiamonds = offers.Offer(ButtonKind.Chalk, "diamond", "", "Play on", nameof(OnBtnSpendDiamonds), 252).Named("Diamonds");
        lblContinueDiamondCost = Amount(btnDiamonds);
        // Going through PowerUps itself keeps the labels in its order. The icon name is also
        // stored in UserData, where OnBtnBenefit looks it up to find the power-up that was
        // pressed.
        foreach (var (_, icon) in PowerUps)
        {
            var benefit = btnDiamonds.Content().Column(4, centered: true, name: icon);
            var tip = benefit.Icon(icon, 28).Clickable(nameof(OnBtnBenefit)).Named(icon);
            (tip.Margin, tip.SkipFocus, tip.UserData) = (8, true, icon);
            lblBenefits.Add(benefit.Text("", 17, Face.Bold));
        }
        btnCoins = offers.Offer(ButtonKind.Chalk, "coin", "", "Play on", nameof(OnBtnSpendCoins)).Named("Coins");
        lblContinueCoinsCost = Amount(btnCoins);
        btnVideo = offers.Offer(ButtonKind.Chalk, "video", "", "Watch videos", nameof(OnBtnVideo)).Named("Video").AsTip("Play on");
        lblAdViewsNeeded = Amount(btnVideo);
        effUsageCountUI = EffectiveUsageCount.Build(at).At(42, 582);
        foreach (var offer in (Button[])[btnDiamonds, btnCoins, btnVideo]) offer.Below = btnRestart;

        // Relies on each offer holding a node named "Amount" somewhere below it.
        static Label Amount(Button offer) => offer.Node.FindDeep("Amount")!.Need<Label>();
    }
}
