namespace DuridaRuvir;

/// <summary>
/// The tournament that the screens between two matches are about: the one chosen last. While a match is on it is that match's.
/// </summary>
internal static class TournamentFlow
{
    private static TournamentStats? chosen;

    public static TournamentStats Tournament
    {
        get => StatsService.Get()!.GetCurrMatchStats()?.tStats
            ?? (chosen ??= StatsService.Get()!.GetGMMatchesStats(GameMode.PenaltyShootoutTurbo)!.Tournaments[0]);
        set => chosen = value;
    }

    public static MatchStats Match => Tournament.currMatchStats;
}
