namespace DuridaRuvir;

/// <summary>
/// How a tournament is won: three times against each of the 30 best nations without the player's own, the weakest first. Whoever wants to
/// know the next opponent, the level or how far it is asks here, so that all agree, also after the player has changed his country.
/// </summary>
public sealed class NationLadder
{
    public const int Nations = 30, WinsEach = 3, Matches = Nations * WinsEach;
    /// <summary>A bit for each match won against a nation; older games had a fourth match.</summary>
    private const int AnyMatch = 15;

    /// <summary>By world rank.</summary>
    private readonly int[] matchWins = new int[Nations + 1];

    private static CricketPlayingNations.Data[] opponents = [];
    private static string? opponentsOf;

    /// <summary>The strongest first.</summary>
    private static CricketPlayingNations.Data[] Opponents
    {
        get
        {
            string own = Globals.PlayerCountry();
            if (opponentsOf != own) (opponentsOf, opponents) = (own, OpponentsOf(own));
            return opponents;
        }
    }

    private static CricketPlayingNations.Data[] OpponentsOf(string own) =>
        [.. WorldCupModeConfig.Get().cpn.top31Sorted.Where(n => n.countryCode != own).Take(Nations)];

    private int WinsAgainst(CricketPlayingNations.Data nation) =>
        Math.Min(WinsEach, System.Numerics.BitOperations.PopCount((uint)(matchWins[nation.worldRank - 1] & AnyMatch)));

    /// <summary>The weakest nation that is not beaten three times; the strongest of all once the tournament is won.</summary>
    public CricketPlayingNations.Data Next
    {
        get
        {
            var all = Opponents;
            for (int i = all.Length - 1; i > 0; i--)
                if (WinsAgainst(all[i]) < WinsEach) return all[i];
            return all[0];
        }
    }

    /// <summary>Which of the matches against the next nation comes: the first that is not won.</summary>
    public int NextVariation => IsWon ? 0 : System.Numerics.BitOperations.TrailingZeroCount(~matchWins[Next.worldRank - 1]);
    /// <summary>1 to 3, for the player.</summary>
    public int NextMatchNum => Math.Min(WinsEach, WinsAgainst(Next) + 1);

    public int Won
    {
        get
        {
            int won = 0;
            foreach (var nation in Opponents) won += WinsAgainst(nation);
            return won;
        }
    }

    public bool IsWon => Won == Matches;

    public void OnWon()
    {
        if (!IsWon) matchWins[Next.worldRank - 1] |= 1 << NextVariation;
    }

    public void Keep(Ledger l) => l.Keep("MatchWins", matchWins);
}
