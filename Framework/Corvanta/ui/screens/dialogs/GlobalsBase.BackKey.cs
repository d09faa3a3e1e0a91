namespace DuridaRuvir;

public partial class GlobalsBase
{
    private static double lastBack = double.NegativeInfinity;

    /// <summary>The player wants to go back, and nothing lies over the asking screen. Screens ask every frame.</summary>
    public static bool HandleEscapeKey(bool bIsInTweenInOut) =>
        !bIsInTweenInOut && Input.Released(Key.Escape) && !DialogService.Get().IsDialogActive() && !UIToolTip.IsOpen()
            && !Util.IsTutorialOpen() && !NativeInterstitialView.IsOpen();

    /// <summary>A back key struck twice in a row means nothing to what the first stroke has opened.</summary>
    internal static bool IsSecondBack(double cameAt)
    {
        if (cameAt >= lastBack && Input.IsEcho(lastBack, cameAt)) return true;
        lastBack = Time.RealTime;
        return false;
    }
}
