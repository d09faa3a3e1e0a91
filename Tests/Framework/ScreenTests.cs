/*
 * Checks how screens share the time scale, touch, the list of active screens and the order of
 * cameras. Four small screens are declared here, each with a layout that Scenes.Load finds by its
 * scene name. Start loads them all and shows Play, which stays up as the screen below while the
 * tests open and close the others over it. Tests that need a scene to be missing or loaded late
 * set up their own instead.
 */
using DuridaRuvir;

namespace Tests;

public class ScreenTests
{
    private sealed class Play : BaseScreen
    {
        public override bool IsMatch => true;

        [Scene("Test Play")]
        private static void Layout(Scene scene) => scene.Screen<Play>("Test Play");
    }

    private sealed class Menu : BaseScreen
    {
        [Scene("Test Menu")]
        private static void Layout(Scene scene) => scene.Screen<Menu>("Test Menu");
    }

    private sealed class Pause : BaseScreen
    {
        [Scene("Test Pause")]
        private static void Layout(Scene scene) => scene.Screen<Pause>("Test Pause");
    }

    /// <summary>Has no way in or out.</summary>
    private sealed class Shop : BaseScreen
    {
        public readonly List<string> Heard = [];

        [Scene("Test Shop")]
        private static void Layout(Scene scene) => scene.Screen<Shop>("Test Shop");
        /// <summary>
        /// Without a tween, showing and hiding are complete when the call returns, so tests check
        /// Shop without running frames.
        /// </summary>
        protected override bool ShouldUseTweenInOut() => false;
        protected override void OnShown() => Heard.Add("shown");
        protected override void OnHidden() => Heard.Add("hidden");
    }

    /// <summary>
    /// Leaves exactly one active screen, Play, with its way in finished after 30 frames. The counts
    /// in the tests build on that.
    /// </summary>
    private static void Start()
    {
        Services.Start();
        foreach (var name in (string[])["Test Play", "Test Menu", "Test Pause", "Test Shop"]) Scenes.Load(name);
        Play.instance!.Show();
        Fresh.Steps(30);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Time_touch_and_list_are_right_again_whatever_order_screens_close_in(int seed) => Fresh.Run(() =>
    {
        Start();
        var dialogs = DialogService.Get();
        BaseScreen[] others = [Menu.instance!, Pause.instance!, Shop.instance!];
        for (int round = 0; round < 40; round++)
        {
            // Set while only Play is up, to 0.25 in rounds 0, 3, 6 and so on. Whatever opens later
            // has to give back this pace and not simply 1.
            float pace = Time.TimeScale = round % 3 == 0 ? 0.25f : 1;
            for (int i = 0; i < 8; i++)
            {
                var screen = others[Rng.Range(0, others.Length)];
                // The upper bound is exclusive: 0 hides, 1 opens a message that pauses time, 2 and
                // 3 show, so screens open more often than they close.
                switch (Rng.Range(0, 4))
                {
                    case 0: screen.Hide(false); break;
                    case 1: dialogs.ShowMessge("Sure?", "", MessageBoxType.OK, null, null, bPauseResumeTimeScale: true); break;
                    default: screen.Show(); break;
                }
                // Between 0 and 19 frames, so the next action can hit a screen that is still on
                // its way in or out.
                Fresh.Steps(Rng.Range(0, 20));
            }
            // In about half of the rounds the message closes before the screens, otherwise after
            // them, so its pause ends both inside and outside theirs.
            if (Rng.Range(0, 2) == 0) dialogs.GetMessageDialogGame()?.CloseImmediate();
            // Shuffled, and screens that are already hidden are hidden again, which must not count
            // twice.
            foreach (var screen in others.OrderBy(_ => Rng.Value).ToArray()) screen.Hide(false);
            dialogs.GetMessageDialogGame()?.CloseImmediate();
            Fresh.Steps(20);
            Assert.Equal(pace, Time.TimeScale);
            Assert.Equal(1, BaseScreen.GetTotalActiveScreens());
            Assert.True(Play.instance!.IsTouchEnabled());
            Assert.DoesNotContain(others, s => s.Node.ActiveInTree || s.IsTouchEnabled() || s.IsTweening());
        }
    }, seed: seed);

    [Fact]
    public void A_screen_shown_twice_counts_once_and_gives_back_the_pace_it_found() => Fresh.Run(() =>
    {
        Start();
        Shop.instance!.Show();
        // Time stands at 0 by now. If the second call took that for the pace to restore, hiding
        // would leave the game stopped.
        Shop.instance!.Show();
        Assert.Equal((0f, 2), (Time.TimeScale, BaseScreen.GetTotalActiveScreens()));
        Shop.instance!.Hide(false);
        Assert.Equal((1f, 1), (Time.TimeScale, BaseScreen.GetTotalActiveScreens()));
    });

    [Fact]
    public void The_screen_shown_last_lies_on_top() => Fresh.Run(() =>
    {
        Start();
        // Both orders are tried, so that the order in which the scenes were loaded cannot decide
        // the result.
        foreach (var (first, second) in ((BaseScreen, BaseScreen)[])[(Menu.instance!, Pause.instance!), (Pause.instance!, Menu.instance!)])
        {
            // Both in one frame.
            first.Show();
            second.Show();
            Fresh.Steps(30);
            // The last camera in the list is the one on top.
            Assert.Same(second.uiCam, UICamera.Active[^1]);
            // Called back while it is still going.
            first.Hide(false);
            // Two frames are too few for the way out, so the screen turns round halfway and still
            // has to come to the top.
            Fresh.Steps(2);
            first.Show();
            Fresh.Steps(30);
            Assert.Same(first.uiCam, UICamera.Active[^1]);
            first.Hide(false);
            second.Hide(false);
            Fresh.Steps(30);
        }
    });

    [Fact]
    public void A_screen_that_loads_ahead_disturbs_nobody_and_is_told_once_that_it_goes() => Fresh.Run(() =>
    {
        Player.ArrivesAndIsReady();
        Scenes.Load("Settings");
        UISettings.instance!.Show();
        Fresh.Steps(30);
        UIToolTip.Show("Look here", UISettings.instance!.Node.FindDeep("Sound")!);
        // Loading must not count as showing: the open tooltip stays, and hiding a screen that was
        // not shown tells it nothing.
        Scenes.Load("Test Shop");
        Fresh.Steps(30);
        Assert.True(UIToolTip.IsOpen());
        var shop = Shop.instance!;
        shop.Hide(false);
        Assert.Empty(shop.Heard);
        shop.Show();
        shop.Hide(false);
        // Already hidden, so no second "hidden" is heard.
        shop.Hide(false);
        Assert.Equal(["shown", "hidden"], shop.Heard);
    });

    [Fact]
    public void A_screen_asked_for_before_its_scene_is_there_comes_with_its_back_and_close() => Fresh.Run(() =>
    {
        Services.Start();
        Scenes.Load("Test Play");
        Scenes.Load("Test Menu");
        // The first argument is the screen to go back to, the second the one for closing. Both
        // have to be remembered until the scene is there, separately for two screens asked for
        // together.
        Shop.LoadAndShow(Play.instance, Menu.instance);
        Pause.LoadAndShow(Menu.instance);
        Assert.False(Shop.IsActive());
        Fresh.StepUntil(() => Shop.IsActive() && Pause.IsActive());
        var (shop, pause) = (Shop.instance!, Pause.instance!);
        Assert.Equal((Play.instance, Menu.instance), (shop.screenBack, shop.screenClose));
        Assert.Equal((Menu.instance, null), (pause.screenBack, pause.screenClose));
        Assert.Equal(["shown"], shop.Heard);

        // Play was loaded but not shown by this test, so it is active now because the hide went to
        // the back screen and not to the close screen, Menu.
        shop.Hide(true, true);
        Assert.True(Play.IsActive());
        Assert.False(Menu.IsActive());
        Assert.False(Shop.IsActive());
    });
}
