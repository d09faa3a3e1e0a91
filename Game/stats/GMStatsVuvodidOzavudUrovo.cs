/*
 * Ties the striker statistics to the VuvodidOzavudUrovo mode, adding no members.
 */
namespace DuridaRuvir;

public sealed class GMStatsVuvodidOzavudUrovo() : GMStatsPenaltyStrike("VuvodidOzavudUrovo", GameMode.VuvodidOzavudUrovo);
