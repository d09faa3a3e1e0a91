/*
 * Ties the striker statistics to the PenaltyStrikeRelax mode, adding no members.
 */
namespace DuridaRuvir;

public sealed class GMStatsPenaltyStrikeRelax() : GMStatsPenaltyStrike("PenaltyStrikeRelax", GameMode.PenaltyStrikeRelax);
