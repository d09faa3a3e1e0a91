/*
 * Ties the keeper statistics to the PenaltySaveRelax mode, adding no members.
 */
namespace DuridaRuvir;

public sealed class GMStatsPenaltySaveRelax() : GMStatsPenaltySave("PenaltySaveRelax", GameMode.PenaltySaveRelax);
