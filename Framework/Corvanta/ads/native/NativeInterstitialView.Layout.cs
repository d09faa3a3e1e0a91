/*
 * Builds the interstitial's scene and fills the fields that the view's other methods use. The
 * countdown label and the close button share nearly one spot, because corCountDown shows only one
 * of them at a time.
 */
namespace DuridaRuvir;

public sealed partial class NativeInterstitialView
{
    private NativeAdView nativeAdView = null!;
    private Button btnClose = null!;
    private Label lblCountdown = null!;

    [Scene("NativeInterstitial")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<NativeInterstitialView>("NativeInterstitial", CanvasOrder.Advert, popUp: true);
        at.Veil(0.9f);
        s.nativeAdView = NativeAdView.LayOut(at, Key, 880, 440).At(200, 80);
        s.btnClose = at.Icon("close", 34, Palette.Chalk).Clickable(nameof(OnBtnClose)).Named("Close").At(1180, 40);
        (s.btnClose.Margin, s.btnClose.LastToFocus) = (12, true);
        s.lblCountdown = at.Number("", 30).Aligned(TextAlign.Center, 60).At(1168, 44);
    }
}
