/*
 * Steps through the scenes whose names lack "Test", with buttons for back and next on a screen
 * that stays while the others change. FirstFrame starts the game's services if nobody has and
 * opens the first scene. The buttons lead to corOpen as well, which checks the index, waits for
 * the player's progress, unloads what is there and loads the new scene by name.
 */
namespace DuridaRuvir;

/// <summary>
/// All scenes one after another, in the order of their names: <c>--scene NextSceneTest</c>. A third button hides what it was given.
/// </summary>
public sealed class NextScene : Component
{
    /// <summary>
    /// Leaving out names with "Test" also keeps this scene from opening itself. Ordinal order is
    /// the same under every system language.
    /// </summary>
    private static readonly string[] names = [.. Scenes.Names.Where(static n => !n.Contains("Test")).Order(StringComparer.Ordinal)];

    private Button btnPrev = null!, btnNext = null!;
    public List<Node> gosToHideUnhide { get; } = [];
    private Label lblName = null!;
    /// <summary>
    /// Index into names, and -1 until the first scene is opened; Next then asks for 0, and Back for
    /// -2, which corOpen refuses.
    /// </summary>
    private int scene = -1;

    [Scene("NextSceneTest")]
    private static void Layout(Scene scene)
    {
        var (stepper, at) = scene.Screen<NextScene>("NextSceneTest", CanvasOrder.Console);
        var row = at.Row(8, Pivot.Bottom).At(640, 712);
        stepper.btnPrev = row.Square("back", nameof(OnBtnPrevScene), 40).Named("btnPrev");
        stepper.btnNext = row.Square("next", nameof(OnBtnNextScene), 40).Named("btnNext");
        row.Square("monitor", nameof(OnBtnHideUnhide), 40).Named("btnHideUnhide");
        stepper.lblName = at.Text("", 20).At(560, 640);
        stepper.gosToHideUnhide.Add(stepper.lblName.Node);
        foreach (var b in row.GetAllBelow<Button>()) b.SkipFocus = true;
    }

    protected override void FirstFrame()
    {
        Time.TargetFrameRate = 9999;
        if (!TimerService.IsInitialized()) GameServices.Start();
        Run(corOpen(0));
    }

    private void OnBtnPrevScene() => Run(corOpen(scene - 1));
    private void OnBtnNextScene() => Run(corOpen(scene + 1));

    private void OnBtnHideUnhide()
    {
        foreach (var n in gosToHideUnhide) n.SetActive(!n.ActiveSelf);
    }

    private async Routine corOpen(int index)
    {
        // An index beyond either end changes nothing, so the callers can add or subtract 1 without
        // checking.
        if (index < 0 || index >= names.Length) return;
        while (!PlayerProgressService.IsInitialized()) await Wait.NextFrame;
        scene = index;
        btnPrev.Node.SetActive(scene > 0);
        btnNext.Node.SetActive(scene < names.Length - 1);
        lblName.Text = names[scene];
        BaseScreen.HideAllActiveScreens();
        // A scene may have brought others.
        foreach (var old in Scenes.Loaded.Where(s => s != Node.Scene).ToArray()) Scenes.Unload(old);
        await Wait.NextFrame;
        // The roots are copied before their screens are shown, so that the loop keeps to those
        // found on loading. A scene that cannot be had gives an empty loop.
        foreach (var root in Scenes.Load(names[scene])?.Roots.ToArray() ?? [])
            root.GetBelow<BaseScreen>(includeInactive: true)?.Show();
    }
}
