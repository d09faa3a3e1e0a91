/*
 * Lays out the menu of PenaltySaveTurbo through the shared generic layout.
 */
namespace DuridaRuvir;

public sealed class MenuPenaltySaveTurboScreen : GMMenu
{
    [Scene("MenuPenaltySaveTurbo")]
    private static void Layout(Scene scene) => Layout<MenuPenaltySaveTurboScreen>(scene, GameMode.PenaltySaveTurbo, "Save");
}
