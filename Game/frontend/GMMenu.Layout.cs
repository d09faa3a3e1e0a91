namespace DuridaRuvir;

public partial class GMMenu
{
    private Label lblPlay = null!;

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
        s.currUI = MenuCurrencyUI.Build(at, RefillStaminaScreen.IsThere());

        // With nothing below it the main group stands lower.
        bool more = DailyChallengeScreen.IsThere() || PowerupBar.IsThere();
        var main = at.Group("Main").At(0, more ? 0 : 148);
        main.Word(mode.Title, 124, width: 700).At(40, 104);
        if (mode.IsTurbo) main.Tag("Turbo", "turbo", Palette.Flame, 40, 20).At(44, 234);
        else main.Tag("Relax", "relax", Palette.Blue, 40, 20).At(44, 234);
        var middle = main.Group("PlayMiddle").At(190, 342);
        s.twPlay = middle.Breathing(1.04f);
        s.lblPlay = middle.Main("Play", "play", nameof(OnBtnPlay), w: 300).At(-150, -42).Content().GetBelow<Label>()!;

        s.LayOutBesides(at);
    }

    private void LayOutBesides(Node at)
    {
        if (DailyChallengeScreen.IsThere()) LayOutChallenges(at);
        if (PowerupBar.IsThere()) powerups = PowerupBar.Build(at, UIPowerupShop.IsThere() ? nameof(OnBtnPowerupsShop) : "").At(40, 516);

        var row = at.Row(12, name: "Misc").At(40, 624);
        if (UILeaderboards.IsThere()) row.Nav("Leaderboards", "podium", nameof(OnBtnLeaderboards));
        if (UIAchievements.IsThere()) achievementsBadge = row.Nav("Achievements", "medal", nameof(OnBtnAchievements)).Badge();
        if (UIStats.IsThere()) row.Nav("Statistics", "stats", nameof(OnBtnStats));
        upgradesBadge = row.Nav("Upgrades", "upgrade", nameof(OnBtnUpgrades)).Badge();
        if (UIInfo.IsThere()) row.Square("info", nameof(OnBtnInformation), 60);
        gosToHideForInitialFlow.Add(row);
        var offers = at.Row(12, Pivot.TopRight, "Offers").At(1240, 624);
        LayOutReward(offers);
        SpecialOfferButton.Build(offers);
    }

    private void LayOutChallenges(Node at)
    {
        var b = at.Button(ButtonKind.Plate, "", "calendar", nameof(OnBtnChallenges), 300, 72, iconSize: 32, gap: 14, padLeft: 16,
            left: true).At(40, 424);
        var words = b.Content().Column(6);
        words.Heading("Daily challenges", 18);
        lblDailyChallengeTimeLeft = words.Text("", 17, color: Palette.Fog);
        lblPercent = b.Surface().Heading("", 18).Aligned(TextAlign.Right).At(282, 16);
        challengesBadge = b.Badge();
        goChallenges = b.Node;
    }
}
