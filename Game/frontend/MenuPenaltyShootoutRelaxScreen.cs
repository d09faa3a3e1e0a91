/*
 * Lays out the menu of PenaltyShootoutRelax through the shared generic shoot-out layout.
 */
namespace DuridaRuvir;

public sealed class MenuPenaltyShootoutRelaxScreen : GMMenuShootout
{
    [Scene("MenuPenaltyShootoutRelax")]
    private static void Layout(Scene scene) => Layout<MenuPenaltyShootoutRelaxScreen>(scene, GameMode.PenaltyShootoutRelax, "Shoot-out");
}
