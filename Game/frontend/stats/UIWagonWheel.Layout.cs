namespace DuridaRuvir;

public sealed partial class UIWagonWheel
{
    private ShotWheel wheel = null!;
    private Node captureRegionBC = null!;

    [Scene("WagonWheel")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UIWagonWheel>("WagonWheel");
        at.Dim().Node.Add<EmptyStand>();
        at.Header("statsWheel", nameof(OnBtnClose));
        s.captureRegionBC = at.Fill(1240, 600, Palette.Ink.WithAlpha(0), 0, "Shared").At(20, 84);
        at.Row(0, Pivot.TopRight, "Share").At(1240, 28).Side("Share", "share", nameof(OnBtnShareFB), 52);
        s.wheel = ShotWheel.Build(at);
    }
}
