namespace DuridaRuvir;

/// <summary>The shop. While its scene does not exist there is none, and no way leads to it.</summary>
public sealed partial class UIShop
{
    /// <summary>Runs once when the shop closes.</summary>
    public static Action? callbackOnClosed;
    /// <summary>The item that the shop scrolls to when it next opens.</summary>
    public static string strScrollTo = "";

    public static bool IsThere() => Scenes.CanLoad("Shop");
    public static int GetNotificationCount() => 0;
    public static void LoadAndShow(BaseScreen? scrBack, string referer) { }
}
