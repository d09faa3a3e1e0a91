namespace DuridaRuvir;

/// <summary>The full-screen native advert. It never opens.</summary>
public sealed class NativeInterstitialView
{
    public static NativeInterstitialView? inst => null;
    public static bool bShowBannerAlso;
    public InterstitialObserver? observer { get; set; }
    public static bool IsOpen() => false;
    public static bool Show(string src, Node? goHideUnhide = null) => false;
}
