/*
 * Ties the shoot-out statistics to the PenaltyShootoutRelax mode.
 */
namespace DuridaRuvir;

public sealed class GMStatsPenaltyShootoutRelax() : GMStatsPenaltyShootout("PenaltyShootoutRelax", GameMode.PenaltyShootoutRelax);
