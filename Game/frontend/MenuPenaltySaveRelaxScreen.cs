/*
 * Lays out the menu of PenaltySaveRelax through the shared generic layout.
 */
namespace DuridaRuvir;

public sealed class MenuPenaltySaveRelaxScreen : GMMenu
{
    [Scene("MenuPenaltySaveRelax")]
    private static void Layout(Scene scene) => Layout<MenuPenaltySaveRelaxScreen>(scene, GameMode.PenaltySaveRelax, "Save");
}
