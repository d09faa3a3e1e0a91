/*
 * Runs the start of the game from the splash scene to the menu, with a small splash and menu of
 * its own in place of the real scenes. Loading TestSplash sets off the chain: the splash starts
 * the services, loads the scene named in Menus and leaves only its backdrop behind. The tests then
 * step frames until the menu or a dialog is up, and compare times, labels and logged errors.
 * Whatever the start reads, such as Menus, Deployment, the graphics device or the data folder, has
 * to be set before Scenes.Load.
 */
using DuridaRuvir;

namespace Tests;

public class StartUpTests
{
    private sealed class TestSplash : Splash
    {
        [Scene("TestSplash")]
        private static void Build(Scene scene)
        {
            // No hold on later launches and three seconds more on the first; the comparison of the
            // two launches rests on this difference.
            var s = Layout<TestSplash>(scene);
            (s.menuScene, s.splashHoldTime, s.firstLaunchAdditionalSplashHoldTime) = (Menus, 0, 3);
        }
    }

    private sealed class TestMenu : Menu
    {
        [Scene("TestMenu")]
        private static void Build(Scene scene) => scene.Screen<TestMenu>("TestMenu");

        /// <summary>
        /// Adds one scene that exists and one that does not. The missing one may cost a logged
        /// error but must not keep the menu from appearing.
        /// </summary>
        protected override void DelayedLoads(List<LoadOperation> lstProgressOps)
        {
            Splash.LoadSceneAsyncAdditive("LoadingAPScreen", lstProgressOps);
            Splash.LoadSceneAsyncAdditive("NoSuchScreen", lstProgressOps);
            base.DelayedLoads(lstProgressOps);
        }
    }

    /// <summary>
    /// Read when the TestSplash scene is built, so a change after Scenes.Load comes too late.
    /// </summary>
    private static string Menus = "TestMenu";

    [Fact]
    public void The_splash_brings_the_services_then_the_menu_and_leaves_its_picture()
    {
        var data = Fresh.Folder();
        var seconds = new List<double>();
        // Both launches share the data folder, so the second one is no first launch and skips the
        // additional hold.
        for (int launch = 0; launch < 2; launch++)
            Fresh.Run(() =>
            {
                Scenes.Load("TestSplash");
                Fresh.StepUntil(static () => Menu.instance is { Node.ActiveInTree: true, uiCam.Visible: true }
                    && PlayerProgressService.IsInitialized(), 10);
                seconds.Add(Time.RealTime);
                // The ball comes to the foot.
                Fresh.Steps(20);
                Assert.Equal(["SplashBackdrop"], Scenes.Find("TestSplash")!.Roots.Select(static r => r.Name));
                Assert.True(HUDFPS.unscaledTime > 0 && TimerService.IsInitialized() && AppSettingsService.IsInitialized());
                Assert.NotNull(BaseScreen.Instance<LoadingAPScreen>());
                var backdrop = Scenes.Find("TestSplash")!.Roots[0];
                Splash.ShowSplash(false);
                Assert.False(backdrop.ActiveInTree);
                // Takes the error that the missing scene is meant to cause and checks that it was
                // logged.
                Assert.Contains(Fresh.TakeErrors(), static l => l.Contains("LoadScene failed: NoSuchScreen"));
            }, data);
        Assert.InRange(seconds[1], 0, 3);
        Assert.True(seconds[0] > seconds[1] + 1, "Only the first launch leaves time to read");
    }

    /// <summary>
    /// A device that renders blank pictures and answers a capture with a single pixel, whose blue
    /// part the test chooses.
    /// </summary>
    private sealed class Corner(int color) : IGraphicsDevice
    {
        public int DrawCalls => 0;
        public int Triangles => 0;
        public Texture Render(Camera camera, int width, int height) => new(width, height);
        public Texture Capture(Rect? region = null, bool anew = false) => new(1, 1, [0, 0, (byte)color, 255]);
    }

    /// <summary>A machine that draws nothing, or in odd colours, starts the game all the same.</summary>
    [Theory]
    [InlineData("true", 255, false)]
    [InlineData("true", 0, true)]
    [InlineData("\"perhaps\"", 0, false)]
    public void Who_wants_it_learns_whether_anything_is_drawn(string asked, int blue, bool waits) => Fresh.Run(() =>
    {
        // Only a true value turns the check on: "perhaps" starts without delay although the pixel
        // is black. With true, a black pixel costs more than six seconds and an error, but the
        // menu still comes.
        Deployment.Json["ReadPixelsCheck"] = Json.Parse(asked)!;
        Graphics.Device = new Corner(blue);
        Menus = "TestMenu";
        Scenes.Load("TestSplash");
        Fresh.StepUntil(static () => Menu.instance is { Node.ActiveInTree: true, uiCam.Visible: true }, 20);
        Assert.Equal((waits, waits), (Time.RealTime > 6, Fresh.TakeErrors().Any(static l => l.Contains("Nothing is drawn"))));
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_stops_the_start_is_said_in_the_window(bool sceneIsMissing) => Fresh.Run(() =>
    {
        bool left = false;
        var room = Platform.DataFolder;
        // Stands in for leaving the program, which would end the test run too, and notes that it
        // was asked for.
        Platform.Exit = () => left = true;
        // Two ways to fail: a menu scene that does not exist, or a data folder that cannot be
        // made, because /dev/null is no directory.
        if (sceneIsMissing) Menus = "Nowhere";
        else Platform.DataFolder = "/dev/null/folder";
        Scenes.Load("TestSplash");
        Fresh.StepUntil(static () => DialogService.Get().IsDialogActive(), 10);
        Fresh.Steps(30);
        var texts = UICamera.Active.SelectMany(static c => c.Node.GetAllBelow<Label>()).Select(static l => l.Text).ToList();
        Assert.Contains(texts, t => t.Contains(sceneIsMissing ? "Nowhere" : Loc("msgWriteChkBody")));
        // Tells how far the start came: a missing menu is noticed after the services are up, an
        // unusable folder before.
        Assert.Equal(sceneIsMissing, AppSettingsService.IsInitialized());
        Assert.False(left);
        Fresh.TakeErrors();
        if (!sceneIsMissing)
        {
            // Somebody made room.
            Platform.DataFolder = room;
            // No button is pressed here. The start tries again by itself, and the dialog goes away
            // once the folder can be written.
            Fresh.StepUntil(static () => Menu.instance is { Node.ActiveInTree: true, uiCam.Visible: true }, 12);
            Assert.False(DialogService.Get().IsDialogActive());
            Fresh.TakeErrors();
            return;
        }
        Scenes.FindComponent<MessageDialog>()!.Node.GetAllBelow<Button>().First(static b => b.Node.Name == "msgOK").Click();
        Fresh.Steps(30);
        Assert.True(left);
    });

    /// <summary>
    /// The limit lies between 400/720 (0.556) and 403/720 (0.560). Beyond it the height becomes
    /// 1000, and the width follows in the same proportion: 1000 × 640 / 360 is 1778 when rounded.
    /// </summary>
    [Theory]
    [InlineData(403, 720, 640, 360)]
    [InlineData(400, 720, 1778, 1000)]
    public void A_background_picture_grows_with_a_window_that_is_very_tall(int width, int height, int pictureWidth, int pictureHeight) =>
        Fresh.Run(() =>
    {
        Screen.SetSize(width, height);
        var picture = Scenes.Persistent.Add("Ground").Add("Picture").Add<Sprite>(static s => (s.Width, s.Height) = (640, 360));
        Splash.AdjustSplashSpriteForSuperWide(picture);
        // Without a picture the call has to do nothing and must not throw.
        Splash.AdjustSplashSpriteForSuperWide(null);
        Assert.Equal((pictureWidth, pictureHeight), ((int)MathF.Round(picture.Width), (int)picture.Height));
    });
}
