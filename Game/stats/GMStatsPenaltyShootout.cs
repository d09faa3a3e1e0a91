namespace DuridaRuvir;

public abstract class GMStatsPenaltyShootout(string asKey, GameMode gm) : GMMatchesStatsBase(asKey, gm);
