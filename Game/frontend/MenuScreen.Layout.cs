/*
 * Builds the nodes of the main menu and hands the ones that change later to the screen's fields.
 * The scene's entry method makes the screen, then fills it from the corners through the game names
 * and mode buttons to the bottom rows. Names and buttons are placed separately but take their
 * measures from the same Rows, so that they meet in one line. What is hidden or left blank here is
 * filled in by the update methods of the screen.
 */
namespace DuridaRuvir;

public sealed partial class MenuScreen
{
    [Scene("Menu")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<MenuScreen>("MenuScreen", CanvasOrder.Menu);
        MenuNews.Keep(s, s.UpdateAllUI);
        SplashShade.Build(at);
        s.LayOutCorners(at);
        LayOutWords(at);
        // Must run before the two play buttons are linked below: they look up their upper
        // neighbour in modeButtons, which this loop fills.
        foreach (var mode in Modes.Playable) s.LayOutMode(at, mode);

        // Shares its corner with the button for the last mode; UpdateLastPlayedBtn shows one and
        // hides the other.
        s.btnFirstGame = at.Main("Play", "play", nameof(OnBtnGameModeSelect), w: 240).At(40, 456);
        s.btnLastPlayed = at.Main("", "play", nameof(OnBtnLastPlayed), h: 72, size: 24).Named("Play again").At(40, 468);
        s.btnLastPlayed.GoesOn = true;
        // The last row of games stands far to the right, but it is the next one up.
        s.btnFirstGame.Above = s.btnLastPlayed.Above = s.modeButtons.FindLast(b => Modes.Of(b.Mode)!.IsTurbo)!.Button;
        s.lblLastPlayed = s.btnLastPlayed.Content().Heading("", 24);
        s.lblNotifiLastPlayed = s.btnLastPlayed.Badge();

        at.Add("Ball", n =>
        {
            n.Add<Button>(b => (b.Width, b.Height, b.SkipFocus, b.Message) = (76, 76, true, nameof(OnBtnFidget)));
            s.confetti = n.Add<Confetti>(c => c.ClickThrough = true);
        }).At(978, 664);

        s.LayOutWays(at.Row(12, name: "Misc").At(40, 624));
        SpecialOfferButton.Build(at.Row(12, Pivot.TopRight, "Offers").At(1240, 624));
    }

    /// <summary>
    /// Modes that differ in pace share a title, so Distinct leaves one row per game. The position
    /// in this array is the row number for names and buttons alike.
    /// </summary>
    private static readonly string[] Games = [.. Modes.Playable.Select(static m => m.Title).Distinct()];
    /// <summary>The rows of the games. Two have room for bigger words than three.</summary>
    private static (float Top, float Step, float Size, float Buttons) Rows =>
        Games.Length > 2 ? (128, 104, 76, 512) : (132, 136, 104, 428);

    /// <summary>The names of the games, which stand there from the splash on.</summary>
    public static void LayOutWords(Node at)
    {
        var (top, step, size, buttons) = Rows;
        // The width ends a name 8 short of the buttons: with three games 40 + 512 - 48 = 504, and
        // the buttons begin at 512.
        var words = Games.Select((game, i) => at.Word(game, size, width: buttons - 48).At(40, top + 44 + step * i)).ToArray();
        // With the pivot at the left middle, top + 44 is the centre line of the row, the same line
        // LayOutMode uses.
        foreach (var w in words) w.Pivot = Pivot.Left;
        at.Add<SameSize>(s => (s.Words, s.Size) = (words, size));
    }

    /// <summary>Nation and level at the left, balances at the right.</summary>
    private void LayOutCorners(Node at)
    {
        at.Add("Player", n =>
        {
            sprCountry = n.Flag("US", 42).At(0, 8);
            lblSMXP = n.Heading("", 18).At(54, 2);
            sldXP = n.Bar(132, 6, Palette.Chalk, Palette.TrackDark).At(54, 32);
            // Invisible, but it gives the corner its extent: the bar starts at 54 and is 132 wide,
            // which makes 186.
            n.Add<Box>(b => (b.Pivot, b.Width, b.Height, b.Alpha) = (Pivot.TopLeft, 186, 44, 0));
            n.Add<Button>(b => (b.Margin, b.SkipFocus, b.Message) = (6, true, nameof(OnBtnXPTip)));
        }).At(40, 28);
        var row = at.Row(8, name: "Skills").At(244, 28);
        for (int i = 0; i < skills.Length; i++)
        {
            // The number stored with the button below is its progress index, i + 1, as 0 is
            // experience; OnBtnXPTip reads it back.
            skills[i] = row.Button(ButtonKind.Plate, "", null, nameof(OnBtnXPTip), h: 44, padLeft: 14, padRight: 14);
            (skills[i].UserData, skills[i].SkipFocus) = (i + 1, true);
            lblSkills[i] = skills[i].Content().Heading("", 17);
            // Stays hidden until UpdateSkills finds something that can raise this level.
            skills[i].Node.SetActive(false);
        }
        currUI = MenuCurrencyUI.Build(at, RefillStaminaScreen.IsThere());
    }

    private void LayOutMode(Node at, Mode mode)
    {
        // With three games, the relaxed mode of the second row has its centre at 512 + 226 = 738
        // across and 128 + 44 + 104 = 276 down.
        var (top, step, _, x) = Rows;
        // Grows around its middle while it is the one to try next.
        var middle = at.Group(mode.Name).At(x + (mode.IsTurbo ? 70 : 226), top + 44 + step * Array.IndexOf(Games, mode.Title));
        var breath = middle.Breathing();
        var button = (mode.IsTurbo ? middle.Turbo(nameof(OnBtnMode)) : middle.Relax(nameof(OnBtnMode))).Named($"{mode.Title} {mode.Pace}")
            .At(-70, -26);
        // OnBtnMode finds the mode again by this button, and UpdateGameModeButtonsUI drives the
        // badges and the breathing.
        modeButtons.Add(new ModeButton(mode.Id, button, button.Badge(), button.Badge(white: true), breath));
    }

    private void LayOutWays(Node row)
    {
        btnUpgrades = row.Nav("Upgrades", "upgrade", nameof(OnBtnUpgrades));
        upgradesBadge = btnUpgrades.Badge();
        // It comes with the first kick.
        btnUpgrades.Node.SetActive(false);
        if (UIAchievements.IsThere()) bdgAchievements = row.Nav("Achievements", "medal", nameof(OnBtnAchievements)).Badge();
        if (UILeaderboards.IsThere()) row.Nav("Leaderboards", "podium", nameof(OnBtnLeaderboards));
        if (UIStats.IsThere()) row.Nav("Statistics", "stats", nameof(OnBtnStats));
        if (UIInfo.IsThere()) row.Square("info", nameof(OnBtnInformation), 60);
        row.Square("share", nameof(OnBtnShare), 60);
        // Beside the leaderboards there is room for its gear only: the ball at his foot stays free.
        bdgSettings = (UILeaderboards.IsThere() ? row.Square("settings", nameof(OnBtnSettings), 60).Named("Settings")
            : row.Nav("Settings", "settings", nameof(OnBtnSettings))).Badge();
    }
}
