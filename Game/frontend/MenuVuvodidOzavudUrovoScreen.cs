/*
 * Lays out the menu of VuvodidOzavudUrovo through the shared generic layout, worded "Strike".
 */
namespace DuridaRuvir;

public sealed class MenuVuvodidOzavudUrovoScreen : GMMenu
{
    [Scene("MenuVuvodidOzavudUrovo")]
    private static void Layout(Scene scene) => Layout<MenuVuvodidOzavudUrovoScreen>(scene, GameMode.VuvodidOzavudUrovo, "Strike");
}
