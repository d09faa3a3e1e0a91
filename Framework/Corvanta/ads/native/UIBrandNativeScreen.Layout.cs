/*
 * Lays out the pop-up with its close button and adds the card to nativeAds, whose entry 0 OnShown
 * checks to decide whether the screen stays open.
 */
namespace DuridaRuvir;

public sealed partial class UIBrandNativeScreen
{
    [Scene("BrandNativeScreen")]
    private static void Layout(Scene scene)
    {
        var (s, at) = scene.Screen<UIBrandNativeScreen>("BrandNativeScreen", CanvasOrder.PopUp, popUp: true);
        at.Veil();
        s.nativeAds.Add(NativeAdView.LayOut(at, "BrandNativeInterstitial", 880).At(200, 316));
        var close = at.Icon("close", 32, Palette.Chalk).Clickable(nameof(OnBtnClose)).Named("Close").At(1048, 270);
        (close.Margin, close.LastToFocus) = (12, true);
    }
}
