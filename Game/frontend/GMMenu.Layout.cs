namespace DuridaRuvir;

public partial class GMMenu
{
    private Label lblPlay = null!, lblBest = null!;

    /// <summary>
    /// All mode menus look alike: the word of the game, its pace, the one yellow button, and what there is to do besides along the foot.
    /// </summary>
    public static void Layout<T>(Scene scene, Mode mode) where T : GMMenu, new()
    {
        var (s, at) = scene.Screen<T>(scene.Name, CanvasOrder.Menu);
        s.mode = mode;
        MenuNews.Keep(s, s.UpdateAllUI);
        at.ScrimLeft(0.38f, 0.60f, 0.90f, 0.66f);
        at.Back(nameof(OnBtnBack));
        s.LayOutPlayer(at);
        s.currUI = MenuCurrencyUI.Build(at, RefillStaminaScreen.IsThere());

        // Where the main menu has its yellow button: who presses twice there plays.
        var middle = at.Group("PlayMiddle").At(190, 498);
        s.twPlay = middle.Breathing(1.04f);
        var play = middle.Main("Play", "play", nameof(OnBtnPlay), w: 300).At(-150, -42);
        play.GoesOn = true;
        s.lblPlay = play.Content().GetBelow<Label>()!;

        s.LayOutAbove(at.Column(12, Pivot.BottomLeft, name: "Above").At(40, 440));
        s.LayOutBesides(at);
    }

    /// <summary>All of it sits on top of the yellow button; what is missing leaves no gap.</summary>
    private void LayOutAbove(Node column)
    {
        column.Word(mode.Title, 124, width: 700);
        var pace = column.Row(14, name: "Pace");
        if (mode.IsTurbo) pace.Tag("Turbo", "turbo", Palette.Flame, 40, 20);
        else pace.Tag("Relax", "relax", Palette.Blue, 40, 20);
        lblBest = pace.Heading("", 20);
        if (DailyChallengeScreen.IsThere()) LayOutChallenges(column);
        if (PowerupBar.IsThere()) powerups = PowerupBar.Build(column, UIPowerupShop.IsThere() ? nameof(OnBtnPowerupsShop) : "");
    }

    private void LayOutBesides(Node at)
    {
        var row = at.Row(12, name: "Misc").At(40, 624);
        if (UILeaderboards.IsThere()) row.Nav("Leaderboards", "podium", nameof(OnBtnLeaderboards));
        if (UIAchievements.IsThere()) achievementsBadge = row.Nav("Achievements", "medal", nameof(OnBtnAchievements)).Badge();
        if (UIStats.IsThere()) row.Nav("Statistics", "stats", nameof(OnBtnStats));
        upgradesBadge = row.Nav("Upgrades", "upgrade", nameof(OnBtnUpgrades)).Badge();
        if (UIInfo.IsThere()) row.Square("info", nameof(OnBtnInformation), 60);
        row.Square("share", nameof(OnBtnShare), 60);
        gosToHideForInitialFlow.Add(row);
        var offers = at.Row(12, Pivot.TopRight, "Offers").At(1240, 624);
        LayOutReward(offers);
        SpecialOfferButton.Build(offers);
    }

    private void LayOutChallenges(Node at)
    {
        var b = at.Button(ButtonKind.Plate, "", "calendar", nameof(OnBtnChallenges), 300, 72, iconSize: 32, gap: 14, padLeft: 16,
            left: true);
        var words = b.Content().Column(6);
        words.Heading("Daily challenges", 18);
        lblDailyChallengeTimeLeft = words.Text("", 17, color: Palette.Fog);
        lblPercent = b.Surface().Heading("", 18).Aligned(TextAlign.Right).At(282, 16);
        challengesBadge = b.Badge();
        goChallenges = b.Node;
    }
}
