/*
 * Fixes a number for each kind of upgradable, from skill to vault.
 */
namespace DuridaRuvir;

public enum eUpgradableType { Skill = 0, Powerup = 1, Energy = 2, GemMine = 3, GoldMine = 4, GemVault = 5, GoldVault = 6 }
