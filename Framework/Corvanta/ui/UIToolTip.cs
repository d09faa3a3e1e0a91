namespace DuridaRuvir;

/// <summary>A speech bubble that points at something on a screen.</summary>
public sealed partial class UIToolTip : Component
{
    public static void Show(string tipText, Node goToPoint, bool bPauseUnpause = false) { }
    public static void OnScreenClosed() { }
}
