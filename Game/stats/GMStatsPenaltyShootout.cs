/*
 * Concrete shoot-out statistics, with all behaviour inherited from GMMatchesStatsBase.
 */
namespace DuridaRuvir;

public sealed class GMStatsPenaltyShootout(Mode mode) : GMMatchesStatsBase(mode);
