/*
 * Starts loading the game scene once its own first frame has come, shows the progress on a label
 * and unloads itself when the load is done.
 */
namespace DuridaRuvir;

/// <summary>A bare scene that only loads the match and counts along; nothing opens it.</summary>
public sealed class Loader : Component
{
    private LoadOperation? asyncOp;
    private int counter;
    private Label lblProgress = null!;

    [Scene("Loading")]
    private static void Layout(Scene scene)
    {
        var (loader, at) = scene.Screen<Loader>("Loading");
        loader.lblProgress = at.Text("", 20).At(10, 10);
    }

    protected override void FirstFrame() => CallAfter(0, LoadGame);

    private void LoadGame()
    {
        Util.SetBackgroundThreadPriority(1);
        asyncOp = Scenes.LoadAsync("Game");
    }

    protected override void Update()
    {
        // True before the load has begun and again after it has ended.
        if (asyncOp is null) return;
        lblProgress.Text = Util.Format("Loading {0}% ({1})", asyncOp.Progress, ++counter);
        if (!asyncOp.IsDone) return;
        // Cleared so that later updates do not ask for the unload again.
        asyncOp = null;
        Scenes.Unload(Node.Scene!);
    }
}
