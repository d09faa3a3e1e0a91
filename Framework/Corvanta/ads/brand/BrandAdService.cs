namespace DuridaRuvir;

/// <summary>Adverts on the boards round the pitch. The boards carry our own pictures.</summary>
public sealed class BrandAdService : Service<BrandAdService, Service.Nobody>
{
    public static void BannersShow(bool bShow) { }
    public static void OnCameraChanged(Camera camera) { }
    public static void OnDeliveryStart() { }
    public static void OnFadeOutComplete() { }
    public static void OnPersonalizedAdsSettingsChanged(bool bUse) { }
    public static void OnPerformanceCriticalSectionStart() { }
    public static void OnPerformanceCriticalSectionEnd() { }
    public static void OnScreenShown() { }
}
