/*
 * Ties the keeper statistics to the PenaltySaveTurbo mode, adding no members.
 */
namespace DuridaRuvir;

public sealed class GMStatsPenaltySaveTurbo() : GMStatsPenaltySave("PenaltySaveTurbo", GameMode.PenaltySaveTurbo);
