namespace DuridaRuvir;

/// <summary>
/// The challenges of one mode: all that there are, the two of today, and the coins that wait for the player.
/// </summary>
public sealed partial class GMDailyChallenges(Mode mode)
{
    private const int AtOnce = 2;
    /// <summary>Where the counts of the day are kept.</summary>
    public const string Counts = "DailyChallenges";
    private const string Coins = "DailyChallenges.nCoinsPendingCollection";

    private readonly List<DailyChallenge> challenges = [], activeChallenges = [];
    private int nCoinsPendingCollection;

    private GMHSStatsBase? Run => StatsService.Get()?.GetGMHSStats(mode.Id);
    private GMMatchesStatsBase? Matches => StatsService.Get()?.GetGMMatchesStats(mode.Id);

    public GameMode GetGameMode() => mode.Id;
    public string GetDCGameKey() => "DailyChallenge_" + Util.ToString((int)mode.Id);
    public IReadOnlyList<DailyChallenge> GetActiveChallenges() => activeChallenges;
    public int GetCoinsPendingCollection() => nCoinsPendingCollection;

    /// <summary>Everything is done when there is nothing to do.</summary>
    public bool AllActiveChallengesCompleted(out float percent)
    {
        bool all = true;
        percent = activeChallenges.Count == 0 ? 100 : 0;
        foreach (var c in activeChallenges)
        {
            all &= c.IsCompleted(out float part);
            percent += part / activeChallenges.Count;
        }
        return all;
    }

    /// <summary>Up to the room in the chest; what does not fit is lost. With no room at all everything goes on waiting.</summary>
    public void CollectPendingCoins()
    {
        if (nCoinsPendingCollection == 0 || !CommodityService.CreditSC1(nCoinsPendingCollection, GetDCGameKey(), bOverFill: false)) return;
        nCoinsPendingCollection = 0;
        PlayerProgressService.SaveNow();
    }

    // ---- kicks

    public void KickResult(in SettledKick kick)
    {
        if (Globals.match is { bIsReplaying: true } || activeChallenges.Count == 0) return;
        var match = Matches?.GetCurrMatchStats();
        var now = new Standing(Run?.GetCurrStat1() ?? 0, Run?.GetCurrStat2() ?? 0,
            match?.GetResult() == MatchFinishState.Won ? match.tStats.KicksASide : 0);
        foreach (var c in activeChallenges)
        {
            if (c.NLeft == 0 || !c.Counts(kick, now) || !c.Step()) continue;
            nCoinsPendingCollection += c.GetRewardCoins();
            SoundList.PlayChallengeCompleteSound();
        }
    }

    /// <summary>The run is 1 to 10 points short of one of today's scores.</summary>
    public bool IsCloseToChallengeScoreTarget(int score) =>
        activeChallenges.Exists(c => c.Kind.Score - score is >= 1 and <= 10);

    // ---- keeping

    /// <param name="l">The whole document.</param>
    /// <param name="today">Its challenges are those of today. Otherwise those that are on here stay, and are begun anew.</param>
    public void Keep(Ledger l, bool today)
    {
        l = l[mode.Name];
        l.Keep(Coins, ref nCoinsPendingCollection);
        l = l[Counts];
        if (l.Reads)
        {
            if (today && !HoldsToday(l.Node)) TakeChallenges(l.Node);
            foreach (var c in activeChallenges)
                c.NLeft = c.NSeen = today ? Math.Clamp(l.Node[c.Key].AsInt, 0, c.GetNTarget()) : c.GetNTarget();
            return;
        }
        if (!HoldsToday(l.Node)) l.Node.Clear();
        foreach (var c in activeChallenges)
        {
            l.Put(c.Key, c.NLeft);
            l.Put(c.KeyTarget, c.GetNTarget());
        }
    }

    public bool HasCounts(Json document) => document[mode.Name][Counts].Count > 0;

    private bool HoldsToday(Json counts)
    {
        for (int i = 0; i < activeChallenges.Count; i++)
            if (counts.Count <= i * 2 || counts.Keys[i * 2] != activeChallenges[i].Key
                || counts[activeChallenges[i].KeyTarget].AsInt != activeChallenges[i].GetNTarget()) return false;
        return counts.Count == activeChallenges.Count * 2;
    }

    /// <summary>Those that the settings no longer have are gone.</summary>
    private void TakeChallenges(Json counts)
    {
        ReInitChallenges();
        activeChallenges.Clear();
        foreach (var key in counts.Keys)
            if (activeChallenges.Count < AtOnce && challenges.Find(c => c.Key == key && c.GetNTarget() == counts[c.KeyTarget].AsInt)
                is { } c) activeChallenges.Add(c);
    }

    public void Clear()
    {
        activeChallenges.Clear();
        nCoinsPendingCollection = 0;
    }
}
