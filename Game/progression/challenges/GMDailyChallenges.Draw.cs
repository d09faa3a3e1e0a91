namespace DuridaRuvir;

// Which challenges there are, and which of them fit the player today.
public sealed partial class GMDailyChallenges
{
    private const int CoinsWithoutMilestones = 100;

    /// <summary>Scores worth aiming at, by the best that the player has reached.</summary>
    private static readonly (int Below, int Low, int High)[] Scores =
    [
        (25, 25, 50), (50, 50, 100), (100, 50, 200), (200, 100, 200), (300, 100, 300), (500, 200, 500), (800, 300, 800), (1000, 500, 1000),
        (int.MaxValue, 800, 1200),
    ];

    /// <summary>The mode's own list, or one that it shares with others.</summary>
    private Json Definitions
    {
        get
        {
            var modes = AppSettingsService.Get()?.GetJson()?["GameMode"] ?? Json.NewObject();
            var own = modes[mode.Name]["DailyChallenges"];
            return own.IsArray ? own : modes["CommonData"][modes[mode.Name]["DailyChallenges-CommonDataKey"].AsText];
        }
    }

    public void ReInitChallenges()
    {
        challenges.Clear();
        int baseCoins = CoinsWithoutMilestones;
        Run?.GetFirstSpecialMilestoneCoinsDiamonds(out baseCoins, out _);
        foreach (var definition in Definitions.Items)
        {
            var c = new DailyChallenge(this, definition.AsText, baseCoins);
            if (c.IsReadable) challenges.Add(c);
            else UtilExt.GA_LogExceptionFormat("{0}: a challenge without a target: {1}", false, mode.Name, definition.AsText);
        }
    }

    /// <summary>Draws two of different types.</summary>
    public void ReInitCurrChallenges()
    {
        activeChallenges.Clear();
        var candidates = challenges.FindAll(Fits).GroupBy(static c => c.GetType()).OrderBy(static g => g.Key)
            .Select(static g => g.ToList().PickRandom()).ToList();
        while (candidates.Count > 0 && activeChallenges.Count < AtOnce)
        {
            var drawn = candidates.PickRandom();
            candidates.Remove(drawn);
            activeChallenges.Add(drawn);
            drawn.LogGAEvent();
        }
    }

    /// <summary>No ladder that is shut or climbed, no score far from the player's best.</summary>
    private bool Fits(DailyChallenge c)
    {
        if (c.Kind.Score > 0 && Run is { } run)
        {
            var (_, low, high) = Array.Find(Scores, s => run.GetTopScore() < s.Below);
            return c.Kind.Score >= low && c.Kind.Score <= high;
        }
        return Matches?.Tournaments.FirstOrDefault(t => t.KicksASide == c.Kind.KicksASide) is not { } ladder
            || !ladder.IsLocked() && !ladder.IsWon();
    }
}
