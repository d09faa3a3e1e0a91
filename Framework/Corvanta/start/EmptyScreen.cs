namespace DuridaRuvir;

/// <summary>The first scene: shows a logo, when there is one, while the splash gets ready, and gives way to it.</summary>
public sealed class EmptyScreen : Component
{
    /// <summary>Template of a logo that the game opens with; empty for none.</summary>
    public string pathLogo { get; set; } = "";
    public float logoSecs { get; set; } = 2;

    [Scene("Empty")]
    private static void Layout(Scene scene) => scene.Add("EmptyScreen", static n =>
    {
        n.Add<UICamera>(static c => (c.Order, c.Enabled) = (CanvasOrder.Dialog - 2, false));
        n.Add<EmptyScreen>();
        // The stadium takes a moment to build: until then its sky is there, and no black window.
        n.Add("Canvas").At(-640, -360).Gradient(true, (0, Color.Rgb(0x1B2A8C)), (1, Palette.Ink));
    });

    protected override void FirstFrame() => Run(corStart());

    private async Routine corStart()
    {
        await Wait.NextFrame;
        bool logo = pathLogo.Length > 0 && Resources.Instantiate(pathLogo, Node) is not null;
        if (pathLogo.Length > 0 && !logo) Log.Error("Failed loading logo: " + pathLogo);
        if (Scenes.LoadAsync(GDPRScreen.ComesFirst ? "GDPRScreen" : "Splash", allowActivation: false) is not { } splash)
            return;
        if (logo) await Wait.RealSeconds(logoSecs);
        splash.AllowActivation = true;
        await splash;
        Scenes.Unload(Node.Scene!);
    }
}
