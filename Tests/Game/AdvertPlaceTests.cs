/*
 * Checks where advert cards appear and what happens when the advert network misbehaves. A test
 * device and, where needed, fake adverts or web answers are put into Platform before the game
 * starts, then settings arrive and screens are opened by code or by script. Results are read from
 * the node tree, from the status of a card or from the logged errors. A loaded card is awaited
 * before the screens are opened, since without one an empty place would prove nothing.
 */
using System.Reflection;
using DuridaRuvir;

namespace Tests;

/// <summary>Where cards may stand on screens. As the game ships, nobody meets one there.</summary>
public class AdvertPlaceTests
{
    /// <summary>
    /// Inactive nodes are searched too, so a card that still counts as shown inside a hidden screen
    /// is found.
    /// </summary>
    private static int Shown(Node root) => root.GetAllBelow<NativeAdView>(includeInactive: true).Count(static v => v.IsShown());

    /// <summary>
    /// Runs the same walk with the places switched on and off; when off, each expected count
    /// becomes 0.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Cards_stand_at_the_end_of_lists_and_in_two_questions_only_where_they_are_switched_on(bool on) => Fresh.Run(() =>
    {
        Platform.Device = new TestDevice();
        Player.ArrivesAndIsReady();
        Scenes.Load("SoundList");
        if (on)
            Player.GetsSettings("""
                {"AdsService": {"NativeActivation": {"k1": 9999, "k3": 1},
                 "NativeAdPlacementIds_Android": {"Disabled": "Leaderboards", "FullyLoaded": ["Native_A:Affiliate,Board"]}}}
                """);
        // Waits in both cases until a card is ready, so a count of 0 means that the place is
        // closed and not that the card came late.
        Fresh.StepUntil(() => NativeAdManager.inst.GetFullyLoadedUnshownAd(on) is not null, 40);
        // The leaderboards expect no card even when all is switched on, because the settings name
        // them under Disabled.
        foreach (var (name, open, cards) in ((string, Action, int)[])
        [
            ("Achievements", static () => UIAchievements.LoadAndShow(null, GameMode.None), 1),
            ("Leaderboards", static () => BaseScreen.Open<UILeaderboards>(null), 0),
            ("Upgrades", static () => BaseScreen.Open<UIUpgrades>(null), 1),
        ])
            for (int time = 0; time < 2; time++)
            {
                // Opened twice, to show that hiding a screen gives its card back and the place can
                // be filled again.
                open();
                Fresh.StepUntil(static () => BaseScreen.OnTop is not null, 5);
                Fresh.Steps(20);
                var screen = BaseScreen.OnTop!;
                // Name and round stand on both sides only to appear in the message when the counts
                // differ.
                Assert.Equal((name, time, on ? cards : 0), (name, time, Shown(screen.Node)));
                screen.Hide(false);
                Fresh.Steps(30);
                Assert.Equal(0, Shown(screen.Node));
            }
        // Only the questions named appQuit and FBLogin carry a card; an empty source or one named
        // after a screen gets none.
        foreach (var (src, cards) in ((string, int)[])[("appQuit", 1), ("", 0), ("Leaderboards", 0), ("FBLogin", 1)])
        {
            DialogService.Get().ShowMessge("a", "b", MessageBoxType.OK, null, null, nativeAdSrc: src);
            var dialog = DialogService.Get().GetMessageDialogGame()!;
            Assert.Equal((src, on ? cards : 0), (src, Shown(dialog.Node)));
            Fresh.Steps(10);
            // No step follows, so the card has to go within the closing call itself.
            dialog.CloseImmediate();
            Assert.Equal(0, Shown(dialog.Node));
        }
    });

    /// <summary>
    /// Follows one card from loaded to seen to released, twice, so that the second round depends on
    /// a new card becoming ready after the first was used.
    /// </summary>
    [Fact]
    public void The_boards_card_opens_with_all_its_words_and_goes_once_seen() => Fresh.Run(static () =>
    {
        Platform.Device = new TestDevice();
        Player.ArrivesAndIsReady();
        Scenes.Load("SoundList");
        for (int time = 0; time < 2; time++)
        {
            Fresh.StepUntil(static () => NativeAdManager.inst.GetFullyLoadedUnshownAd(false) is not null, 100);
            var card = NativeAdManager.inst.GetFullyLoadedUnshownAd(false)!;
            // Kept before the screen opens, to compare the labels with what the card promised
            // while it was still unshown.
            var title = card.adUnit.title;
            UIBrandNativeScreen.LoadAndShow(null, card);
            Fresh.StepUntil(static () => UIBrandNativeScreen.IsActive(), 5);
            Fresh.Steps(90);
            var screen = UIBrandNativeScreen.instance!;
            Assert.Contains(screen.Node.GetAllBelow<Label>(), l => l.Text == title);
            Assert.Equal(BaseNativeAd.LoadStatus.ImpressionLogged, card.status);
            screen.Node.GetAllBelow<Button>().Find(static b => b.Node.Name == "Close")!.Click();
            Fresh.Steps(40);
            // Closing has to end the screen and also set the card back to None; a card left at
            // ImpressionLogged would still count as used.
            Assert.Equal((false, BaseNativeAd.LoadStatus.None), (UIBrandNativeScreen.IsActive(), card.status));
        }
    });

    /// <summary>Is there, starts and may serve adverts; all else throws, also whatever one asks of these adverts.</summary>
    private class Throws : DispatchProxy
    {
        private bool serves;
        /// <summary>
        /// Holds names and not calls, and is shared with the adverts handed out, so a method that
        /// throws ten times is in it once.
        /// </summary>
        private HashSet<string> tried = [];

        public static T New<T>(bool serves, HashSet<string> tried) where T : class
        {
            // Create takes no arguments for the proxy, so the two fields are set afterwards. The
            // cast goes by way of object because T and Throws are unrelated to the compiler.
            var made = Create<T, Throws>();
            (((Throws)(object)made).serves, ((Throws)(object)made).tried) = (serves, tried);
            return made;
        }

        /// <summary>
        /// Receives each interface call by name. The answers to Start and Load are posted to the
        /// main thread and so arrive later, not inside the call. Load falls through to the throw
        /// when the network does not serve.
        /// </summary>
        protected override object? Invoke(MethodInfo? call, object?[]? with)
        {
            switch (call!.Name)
            {
                case "get_IsThere":
                    return true;
                case "Start":
                    MainThread.Post((Action)with![1]!);
                    return null;
                case "Load" when serves:
                    MainThread.Post(() => ((Action<IAdvert?>)with![3]!)(New<IAdvert>(serves, tried)));
                    return null;
            }
            // Noted before throwing, since the caller may swallow the exception and the test still
            // has to know what was called.
            tried.Add(call.Name);
            throw new InvalidOperationException(call.Name);
        }
    }

    /// <summary>
    /// A network that does not serve already throws at Load. One that serves hands out adverts, so
    /// the game gets as far as Show and fails there.
    /// </summary>
    [Theory]
    [InlineData(false, "Load")]
    [InlineData(true, "Show")]
    public void A_network_that_throws_at_every_call_takes_no_screen_away(bool serves, string call) => Fresh.Run(() =>
    {
        var tried = new HashSet<string>();
        (Platform.Device, Platform.Adverts) = (new TestDevice { HasNetwork = true }, Throws.New<IAdverts>(serves, tried));
        Scenes.Load("Splash");
        Fresh.Play("until Settings");
        Player.GetsSettings("""
            {"AdsService": {"BannerEnabled": true, "InterstitialEnabled": true, "AdMobUnitIds_Android": {"Med":
             {"Rewarded": ["r"], "Interstitial": ["i"], "Banner": ["a", "b"]}}}}
            """);
        // Three rounds through the menu repeat the failing calls. Each script also waits for the
        // buttons of the next screen, so a screen that stays away fails the test.
        for (int time = 0; time < 3; time++)
            Fresh.Play("""
                wait 5
                press Achievements
                until Back
                wait 3
                press Back
                until Play
                wait 1
                """);
        Fresh.Play("press Strike Turbo\nuntil Back\nwait 0.5\npress Play\nuntil pause");
        Assert.Contains(call, tried);
        // One logged error for each different method name: a call that fails again in a later
        // round must not be logged again.
        Assert.Equal(tried.Count, Fresh.TakeErrors().Count(static line => line.StartsWith("InvalidOperationException: ")));
    });

    /// <summary>A player who comes back to the main menu, and never opens the menu of a mode, is heard of too.</summary>
    [Fact]
    public void The_main_menu_asks_where_the_player_is() => Fresh.Run(static () =>
    {
        var web = new Web { ["https://example.org/where"] = """{"country_code": "PT"}""" };
        (Platform.Device, Platform.Http) = (new TestDevice { HasNetwork = true }, web);
        Scenes.Load("Splash");
        Fresh.Play("until Settings");
        // The settings arrive while the main menu already stands. The script then leaves for the
        // achievements and comes back without opening a mode, and the country must be known by
        // then.
        Player.GetsSettings("""{"AdsService": {"GeoIP": {"URL": "https://example.org/where", "MinGPTM": 0, "FetchPeriodHrs": 24}}}""");
        Fresh.Play("wait 1\npress Achievements\nuntil Back\nwait 0.5\npress Back\nuntil Play\nwait 1");
        Assert.Equal("PT", AdsService.GetLocCountryCode());
    });
}
