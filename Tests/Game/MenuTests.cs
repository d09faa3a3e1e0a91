/*
 * Walks between the main menu, the menus of the modes, other pages and the match, and checks where
 * each way ends and what the menu points out. Start loads the game and waits for the main menu;
 * Find then looks up its buttons by node name, which the helpers for marks build on. Many tests
 * end by comparing Globals.gameMode, the time scale or the number of active screens, since a bad
 * return would leave one of these behind. Those about memory run twice on one data folder.
 */
using DuridaRuvir;

namespace Tests;

/// <summary>The ways between the menus and the match, walked as a player walks them.</summary>
public class MenuTests
{
    private static void Start()
    {
        Scenes.Load("Splash");
        Fresh.Play("until Settings\nwait 0.5");
    }

    /// <summary>
    /// Finds hidden buttons as well, and fails if a name is missing or used twice.
    /// </summary>
    private static Button Find(string name) =>
        MenuScreen.instance!.Node.GetAllBelow<Button>(includeInactive: true).Single(b => b.Node.Name == name);
    private static bool IsMarkedNew(string mode) => Find(mode).Node.GetAllBelow<Label>().Exists(static l => l.Text == "New");
    /// <summary>The one mode whose "New" is white.</summary>
    private static string Loud() => string.Join(", ", Modes.Playable.Select(static m => $"{m.Title} {m.Pace}").Where(static m =>
        Find(m).Node.GetAllBelow<Badge>().Exists(static b => b.Text == "New" && b.Disc.Color == Palette.Chalk)));
    private static bool Beckons(string mode) => Find(mode).Node.Parent!.Need<Breath>().Enabled;

    [Fact]
    public void A_newcomer_kicks_at_once_and_is_then_led_to_the_shoot_out()
    {
        var data = Fresh.Folder();
        Fresh.Run(static () =>
        {
            Start();
            // Before the first kick the modes are marked new and the shoot-out beckons, but no
            // mark is white yet.
            Assert.True(IsMarkedNew("Strike Turbo") && Beckons("Shoot-out Turbo") && !Beckons("Save Turbo"));
            Assert.Equal("", Loud());
            Fresh.Play("press Play\nuntil pause\nrepeat 24\nwait 0.5\nkey Space\nend");
            Assert.True(StatsService.Get()!.GetTotalKicks() > 0);
            Fresh.Play("until pause\nwait 0.5\npress pause\nwait 0.5\npress Menu\nuntil Back\nwait 0.5\nsee Strike\npress Back\nuntil "
                + "Settings\nwait 0.5\nsee Strike Turbo");
            Assert.True(!IsMarkedNew("Strike Turbo") && !Beckons("Strike Turbo") && Beckons("Shoot-out Turbo")
                && IsMarkedNew("Strike Relax"));
            // Loud joins all names it finds, so this also proves that no second mode has the white
            // mark.
            Assert.Equal("Shoot-out Turbo", Loud());
            Assert.Equal(GameMode.None, Globals.gameMode);
            Fresh.TakeErrors();
        }, data);
        Fresh.Run(static () =>
        {
            Start();
            Fresh.Play("see Strike Turbo\npress Play again\nuntil Back\nwait 0.5\nsee Turbo");
            // The new run knows from the shared folder which mode was played last, and "Play
            // again" leads to its menu.
            Assert.Equal(GameMode.VuvodidOzavudUrovo, Scenes.FindComponent<GMMenu>()!.gameMode);
            // Two quick presses on what is yellow lead through both menus.
            Fresh.Play("key Escape\nuntil Settings\nwait 0.5\nkey Enter\nwait 0.1\nkey Enter\nuntil pause");
            Fresh.TakeErrors();
        }, data);
    }

    [Fact]
    public void The_ball_at_his_foot_answers_where_it_is_seen() => Fresh.Run(static () =>
    {
        Start();
        // The ball is a figure in the stadium and the button a part of the menu. Both are turned
        // into pixels, where their middles may lie at most four apart.
        var seen = StadiumView.Scene()!.WorldToScreen(Splash.Figures!.Find("Ball")!.Position);
        Assert.InRange(Vector2.Distance(Screen.ToPixels(Find("Ball").Center), new Vector2(seen.X, seen.Y)), 0, 4);
    });

    /// <summary>With a server one more button stands in the row before it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_button_of_the_row_reaches_the_ball(bool server) => Fresh.Run(() =>
    {
        LongWordsTests.Speak("English");
        // The server has to be there before the menu loads for its button to take part in the row.
        if (server) _ = new FakeBoards();
        Start();
        PlayerProgressService.Get()!.ProgressFromString("""{"Stats":{"VuvodidOzavudUrovo":{"totalKicksLeft":1} } }""");
        Fresh.Play("until Upgrades\nwait 0.5");
        // Its word is what gives way.
        Assert.Equal(server, PlayScript.Run("see Settings") is not null);
        foreach (var language in LanguagesTests.All)
        {
            Localization.instance.currentLanguage = language;
            Fresh.Play("wait 0.5\npress Ball");
            // Words differ in length, so the right edge of Settings is compared with the ball's
            // left edge in every language.
            Assert.True(Find("Settings").Bounds.Right < Find("Ball").Bounds.X, language);
        }
        Fresh.Play("press Settings\nuntil Reset App");
    });

    /// <summary>His progress came from elsewhere, or the settings of this machine were lost.</summary>
    [Fact]
    public void Where_nobody_knows_what_was_played_last_it_is_what_was_played_most()
    {
        var data = Fresh.Folder();
        // Most played and last played are made to differ: 7 in Save Relax, then 2 in Strike Turbo.
        // Once the last mode is cleared, only Save Relax is a right answer.
        Fresh.Run(static () =>
        {
            KickTests.Enter(GameMode.PenaltySaveRelax);
            Trial.Score(7);
            KickTests.Enter(GameMode.VuvodidOzavudUrovo);
            Trial.Score(2);
            Player.Saves();
        }, data);
        Fresh.Run(static () =>
        {
            Globals.ClearLastPlayedGameMode();
            Start();
            Fresh.Play("press Play again\nuntil Back\nwait 0.5\nsee Relax");
            Assert.Equal(GameMode.PenaltySaveRelax, Scenes.FindComponent<GMMenu>()!.gameMode);
            Fresh.TakeErrors();
        }, data);
    }

    [Fact]
    public void The_choice_of_a_way_to_play_leads_into_a_run_and_practice_is_still_to_come() => Fresh.Run(static () =>
    {
        Start();
        MenuScreen.instance!.Hide(false);
        GameModeSelectScreen.LoadAndShow(MenuScreen.instance);
        // Practice leads nowhere: after the press "Best score" is still there to be chosen.
        Fresh.Play("until Best score\nwait 0.5\npress Practice\nwait 0.5\nsee Best score\npress Best score\nuntil pause");
        Assert.Equal((GameMode.HighScore, 1), (Globals.gameMode, Time.TimeScale));
        Fresh.TakeErrors();
    });

    [Fact]
    public void Each_mode_is_played_from_its_own_menu_one_after_the_other() => Fresh.Run(static () =>
    {
        Start();
        UserSettings.TimingHint = false;
        foreach (var (name, mode) in new[]
            { ("Strike Turbo", GameMode.VuvodidOzavudUrovo), ("Save Relax", GameMode.PenaltySaveRelax),
                ("Strike Relax", GameMode.PenaltyStrikeRelax), ("Save Turbo", GameMode.PenaltySaveTurbo) })
        {
            Fresh.Play($"press {name}\nuntil Back\nwait 0.5\npress Play\nwait 4");
            Assert.Equal((mode, mode, 1, true), (Globals.gameMode, Globals.gameModeLast, Time.TimeScale, InPlay.HudUICam.Enabled));
            Fresh.Play("until pause\nwait 1\npress pause\nwait 0.5\npress Menu\nuntil Back\nwait 0.5\npress Back\nuntil Settings\nwait "
                + "0.5");
            // Exactly one active screen shows that the way back left no menu or match page open
            // behind the main menu, which would pile up over the four rounds.
            Assert.Equal((GameMode.None, 1), (Globals.gameMode, BaseScreen.GetTotalActiveScreens()));
        }
        Fresh.TakeErrors();
    });

    [Fact]
    public void All_menus_try_each_notice_until_one_shows_then_keep_quiet_and_refresh_once_after_any_news() => Fresh.Run(static () =>
    {
        Scenes.Load("Splash");
        // Stops as soon as the menu is active, so that the chain can be replaced before it tries
        // its first notice.
        Fresh.StepUntil(static () => MenuScreen.instance is { ActiveAndEnabled: true });
        // What is due at the start leaves the menu time to come in.
        float seen = -1;
        // Notes how visible the menu is when a notice is tried, with 0 while its camera is off. An
        // alpha is not below zero, so the step answers false and shows nothing. The assert expects
        // 1, a menu that has fully come in.
        PopUpChain.Steps = [m => (seen = m.uiCam!.Visible ? Find("Settings").Get<Guise>()?.Alpha ?? 1 : 0) < 0];
        Fresh.Play("until Settings\nwait 0.5");
        Assert.Equal(1, seen);
        var tried = new List<string>();
        // The chain goes on after a false and stops at the first true, so "offer" must never be
        // tried.
        PopUpChain.Steps = [m => Tries(m, "nothing", false), m => Tries(m, "present", true), m => Tries(m, "offer", true)];
        Fresh.Play("press Save Relax\nuntil Back\nwait 0.5");
        Assert.Equal(["MenuPenaltySaveRelaxScreen: nothing", "MenuPenaltySaveRelaxScreen: present"], tried);
        RefreshesOnce(GMMenu.instance!);
        tried.Clear();
        Fresh.Play("key Escape\nuntil Settings\nwait 0.5\npress Save Relax\nuntil Back\nwait 0.5");
        // Coming back soon afterwards tries nothing, in neither menu; after the 20 seconds below
        // the chain starts again.
        Assert.Empty(tried);
        Fresh.Play("wait 20\nkey Escape\nuntil Settings\nwait 0.5");
        Assert.Equal(["Menu: nothing", "Menu: present"], tried);
        RefreshesOnce(MenuScreen.instance!);
        // A menu that is not in front does not refresh itself.
        Assert.Equal(0, RefreshesOf(GMMenu.instance!));

        bool Tries(BaseScreen menu, string notice, bool shows)
        {
            tried.Add($"{menu.screenName}: {notice}");
            return shows;
        }

        static void RefreshesOnce(BaseScreen menu) => Assert.Equal(1, RefreshesOf(menu));

        // Puts a counter in place of the menu's own refresh, spends energy three times and gives
        // it five frames. Three pieces of news must end in one refresh. The real one is put back
        // afterwards, since the test goes on with the same menu.
        static int RefreshesOf(BaseScreen menu)
        {
            int refreshes = 0;
            var news = menu.Node.Need<MenuNews>();
            var refresh = news.Refresh;
            news.Refresh = () => refreshes++;
            for (int i = 0; i < 3; i++) EnergyService.Get()!.ConsumeEnergy(1, "Test");
            Fresh.Steps(5);
            news.Refresh = refresh;
            return refreshes;
        }
    });

    [Fact]
    public void Power_ups_in_reach_come_first_and_only_the_next_one_shows_its_lock() => Fresh.Run(static () =>
    {
        Player.ArrivesAndIsReady();
        // Without settings for power-ups there is no bar.
        Assert.False(PowerupBar.IsThere());
        // The settings may leave some out.
        (string Key, int Level)[] all = [("BattingPowerupTiming", 9), ("BattingPowerupGaps", 1), ("BowlingPowerupAero", 4),
            ("BowlingPowerupSpeed", 1), ("FieldingPowerupReflex", 5)];
        Player.GetsSettings("{\"Upgradables\":["
            + string.Join(",", all.Select(static p =>
            $$"""{"Key":"{{p.Key}}","UnlockAtXP":{{p.Level}},"InitBalance":2,"MaxBalance":5,"Upgrades":[]}""")) + "]}");
        var bar = PowerupBar.Build(Scenes.Persistent.Add("Menu"), "");
        bar.UpdateUI();
        var tiles = bar.Node.GetAllBelow<Button>();
        // The two unlocked at level 1 come first although the settings begin with one for level 9.
        // Three are out of reach, yet there is a single lock.
        Assert.Equal(["icon/gaps", "icon/speed", "icon/lock"], tiles.Select(static b => b.Node.GetBelow<Sprite>()!.Name));
        // Only the two open tiles carry their balance of 2; the lock has no number.
        Assert.Equal(["2", "2"], tiles.SelectMany(static b => b.Node.GetAllBelow<Label>()).Select(static l => l.Text));
    });

    [Fact]
    public void Keys_come_back_to_what_led_away_from_a_page_and_to_play_in_a_menu() => Fresh.Run(static () =>
    {
        Start();
        PlayerProgressService.Get()!.ProgressFromString("""
            {"Commodities":{"Diamonds":90,"Lives":900},"ProgressIndices":{"XP":900},"Stats":{"VuvodidOzavudUrovo":{"totalKicksLeft":9} } }
            """);
        // Each pair holds steps and the button that must have the focus after them. They form one
        // walk, each starting where the last one ended, so a pair cannot be moved or taken out
        // alone.
        foreach (var (steps, focus) in (ReadOnlySpan<(string, string)>)[("press Settings", "Sound"),
            // Struck twice, the back key leaves one page.
            ("press Language\nwait 0.6\nkey Escape\nwait 0.1\nkey Escape", "Language"), ("key Escape", "Play again"),
            ("press Upgrades", "btnUpgrade"), ("press btnPlusCoach\nwait 0.6\nkey Escape", "btnPlusCoach"),
            // A player who has paid is led out.
            ("press btnUpgrade\nwait 0.6\npress btnUpgrade", "Back"), ("key Escape", "Play again"),
            ("press Upgrades\nwait 0.6\npress btnPlusCoach\nwait 0.6\nkey Escape", "btnPlusCoach"), ("key Escape", "Play again"),
            ("press Statistics", "Total"), ("key Escape", "Play again"), ("press Achievements", "VuvodidOzavudUrovo"),
            ("key Escape", "Play again")])
        {
            Fresh.Play(steps + "\nwait 0.6\nkey LeftShift\nwait 0.1");
            // The steps are compared with themselves only so that a failure names the pair it
            // happened in.
            Assert.Equal((steps, focus), (steps, string.Join(", ", BaseScreen.OnTop!.Node.GetAllBelow<Button>()
                .Where(static b => b.HasFocus).Select(static b => b.Node.Name))));
        }
        Fresh.TakeErrors();
    });

    /// <summary>Nobody has laid it out.</summary>
    private sealed class NowhereScreen : BaseScreen;

    [Fact]
    public void A_screen_that_cannot_be_had_is_named_and_the_menu_comes_back() => Fresh.Run(static () =>
    {
        Start();
        MenuScreen.instance!.Hide(false);
        // The menu was hidden before, so after the message it has to be shown again or the player
        // would be left with nothing.
        NowhereScreen.LoadAndShow(null);
        Fresh.Play("wait 0.5\npress msgOK\nuntil Settings");
        Assert.True(MenuScreen.IsActive() && NowhereScreen.CannotLoad());
        Fresh.Play("wait 0.5\npress Play\nuntil pause");
        NowhereScreen.LoadAndShow(GameScreen.instance);
        Fresh.Play("wait 0.5\npress msgOK\nuntil Settings\nwait 0.5");
        // From inside a match the same failure must end the match as well: no mode, no game
        // screen, and the menu as the one active screen.
        Assert.Equal((GameMode.None, 1, false), (Globals.gameMode, BaseScreen.GetTotalActiveScreens(), GameScreen.IsActive()));
        Fresh.TakeErrors();
    });
}
