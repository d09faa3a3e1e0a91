/*
 * Lays out the menu of PenaltyStrikeRelax through the shared generic layout, worded "Strike".
 */
namespace DuridaRuvir;

public sealed class MenuPenaltyStrikeRelaxScreen : GMMenu
{
    [Scene("MenuPenaltyStrikeRelax")]
    private static void Layout(Scene scene) => Layout<MenuPenaltyStrikeRelaxScreen>(scene, GameMode.PenaltyStrikeRelax, "Strike");
}
