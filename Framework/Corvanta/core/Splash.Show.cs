namespace DuridaRuvir;

// The splash stays as the backdrop of the menus.
public sealed partial class Splash
{
    public static bool s_UseShowHideTween;
    public static void ShowSplash(bool show) { }
}
