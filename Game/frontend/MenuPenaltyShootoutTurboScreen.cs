/*
 * Lays out the menu of PenaltyShootoutTurbo through the shared generic shoot-out layout.
 */
namespace DuridaRuvir;

public sealed class MenuPenaltyShootoutTurboScreen : GMMenuShootout
{
    [Scene("MenuPenaltyShootoutTurbo")]
    private static void Layout(Scene scene) => Layout<MenuPenaltyShootoutTurboScreen>(scene, GameMode.PenaltyShootoutTurbo, "Shoot-out");
}
