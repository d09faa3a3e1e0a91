namespace DuridaRuvir;

/// <summary>
/// What a player would miss: these numbers are on both cards when he has to choose between two sets of progress. As long as they are the
/// same, nothing was done.
/// </summary>
public readonly record struct PlayerHas(int Stat1, int Stat2, int Diamonds, int Coins)
{
    public static PlayerHas Now =>
        new(Util.GetTotalStat1(), Util.GetTotalStat2(), CommodityService.GetHCBalance(), CommodityService.GetSC1Balance());

    /// <summary>Has neither taken nor faced a kick.</summary>
    public bool IsNewcomer => Stat1 == 0 && Stat2 == 0;
    /// <summary>32 letters, for the mark of a copy.</summary>
    public string Code => $"{Stat1:x8}{Stat2:x8}{Diamonds:x8}{Coins:x8}";
    /// <summary>Nobody takes a kick back. By two codes; one that is empty says nothing.</summary>
    public static bool HasFewerKicks(string code, string other) =>
        code.Length > 0 && other.Length > 0 && string.CompareOrdinal(code, 8, other, 8, 8) < 0;
}
