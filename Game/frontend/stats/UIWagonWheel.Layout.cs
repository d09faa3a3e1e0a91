/*
 * Builds the screen's nodes and stores the wheel and the picture region in the instance; both
 * fields are null until then, so Layout must run before Show or sharing.
 */
namespace DuridaRuvir;

public sealed partial class UIWagonWheel
{
    private ShotWheel wheel = null!;
    private StatsPicture captureRegionBC = null!;

    [Scene("WagonWheel")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UIWagonWheel>("WagonWheel");
        at.Dim().Node.Add<EmptyStand>();
        at.Header("statsWheel", nameof(OnBtnClose));
        s.captureRegionBC = StatsPicture.Build(at, 300);
        at.Row(0, Pivot.TopRight, "Share").At(1240, 28).Side("Share", "share", nameof(OnBtnShareFB), 52);
        s.wheel = ShotWheel.Build(at);
    }
}
