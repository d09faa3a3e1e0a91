/*
 * Assembles the splash scene as two separate roots: a backdrop with stadium and figures, and a UI
 * root carrying the controller of type T. The split matters at the end of the start-up, when
 * CheckPixel destroys the scene's roots but spares the one in s_uiRootSplash.
 */
namespace DuridaRuvir;

public partial class Splash
{
    /// <summary>Builds the scene round the game's own controller.</summary>
    /// <param name="words">Puts down what the menu will show at the same place.</param>
    protected static T Layout<T>(Scene scene, Action<Node>? words = null) where T : Splash, new()
    {
        var backdrop = new Node("SplashBackdrop");
        s_uiRootSplash = backdrop;
        var stadium = Resources.Instantiate("Stadium", backdrop);
        // Nobody shoots here: its net hangs still and costs nothing.
        Resources.Instantiate("Stadium/Goal", backdrop)?.Need<ClothUpdater>().Halted = true;
        Figures = Resources.Instantiate("Backdrops/menu", backdrop);
        scene.Add(backdrop);

        var root = new Node("UIRootSplash");
        root.Add<UICamera>(c => (c.Order, c.Enabled) = (CanvasOrder.Dialog - 1, false));
        // CheckPixel finds this node by its name to hand it to ScreenMotion.
        var fade = root.Add("Fade", n => n.Add<Panel>());
        var at = fade.Add("Canvas").At(-640, -360);
        var s = root.Add<T>();
        SplashShade.Build(at).KeepToWords();
        words?.Invoke(at);
        s.lblTip = at.Text("", 20, width: 470).At(40, 560);
        s.lblVersion = at.Text("", 17, Face.Bold, Palette.Chalk).Aligned(TextAlign.Right).At(1240, 672);
        // Pinned by its right edge at 950, where the bar ends (40 + 910), so any width it gets
        // extends leftwards.
        var rest = at.Fill(0, 8, Palette.Ink.WithAlpha(0.55f), 4).At(950, 680).Need<Box>();
        rest.Pivot = Pivot.TopRight;
        var bar = at.Bar(910, 8, Palette.Chalk, Palette.Ink.WithAlpha(0)).At(40, 680);
        s.sldProgress = bar.Node.Add<SplashBar>(b => (b.Bar, b.Rest) = (bar, rest));
        s.sldProgress.Ball = Figures?.Find("Ball");
        s.sldProgress.Stadium = stadium;
        (s.appsettingsBasePath, s.gameID) = (Deployment.FolderOf("SettingsBaseAddress"), Deployment.Json["GameId"].AsText);
        s.tpInitAnims = [fade.Add(new TweenAlpha { From = 0, To = 1, Duration = 0.25f, Ease = Ease.OutCubic })];
        // Added only now because Wake already uses sldProgress and the base path set above.
        scene.Add(root);
        return s;
    }
}
