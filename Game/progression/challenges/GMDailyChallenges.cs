namespace DuridaRuvir;

/// <summary>
/// The challenges of one mode: all that there are, the two of today, and the coins that wait for the player. Which ones are on is kept on
/// this machine, how far they are and what they have earned with the progress.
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

    public void Keep(Ledger l)
    {
        l = l[mode.Name];
        l.Keep(Coins, ref nCoinsPendingCollection);
        l = l[Counts];
        if (!l.Reads && !HoldsToday(l.Node)) l.Node.Clear();
        foreach (var c in activeChallenges)
        {
            int target = c.GetNTarget(), left = c.NLeft;
            l.Keep(c.Key, ref left, otherwise: target);
            l.Keep(c.KeyTarget, ref target, otherwise: target);
            // Another machine may have drawn the same with another target.
            if (l.Reads) c.NLeft = c.NSeen = target == c.GetNTarget() ? Math.Clamp(left, 0, target) : c.GetNTarget();
        }
    }

    private bool HoldsToday(Json counts)
    {
        foreach (var c in activeChallenges)
            if (!counts.Has(c.Key)) return false;
        return counts.Count == activeChallenges.Count * 2;
    }

    private string PrefOf(int i) => $"{GetDCGameKey()}.Active.{Util.ToString(i)}.";

    public void SaveCurrentChallenges()
    {
        Prefs.SetInt(GetDCGameKey() + ".nActive", activeChallenges.Count);
        for (int i = 0; i < activeChallenges.Count; i++)
        {
            Prefs.SetText(PrefOf(i) + "type", activeChallenges[i].Key);
            Prefs.SetInt(PrefOf(i) + "target", activeChallenges[i].GetNTarget());
        }
    }

    /// <summary>Those that the settings no longer have are gone.</summary>
    public void ReadCurrentChallenges()
    {
        ReInitChallenges();
        activeChallenges.Clear();
        for (int i = 0; i < Math.Min(Prefs.GetInt(GetDCGameKey() + ".nActive"), AtOnce); i++)
        {
            var (name, target) = (Prefs.GetText(PrefOf(i) + "type"), Prefs.GetInt(PrefOf(i) + "target"));
            if (name.Length > 0 && challenges.Find(c => c.GetType() == DailyChallenge.StringToType(name) && c.GetNTarget() == target)
                is { } c && !activeChallenges.Contains(c)) activeChallenges.Add(c);
        }
    }

    public void Clear()
    {
        Prefs.SetInt(GetDCGameKey() + ".nActive", 0);
        activeChallenges.Clear();
        Keep(Ledger.Empty);
    }
}
