/*
 * Ties the shoot-out statistics to the PenaltyShootoutTurbo mode.
 */
namespace DuridaRuvir;

public sealed class GMStatsPenaltyShootoutTurbo() : GMStatsPenaltyShootout("PenaltyShootoutTurbo", GameMode.PenaltyShootoutTurbo);
