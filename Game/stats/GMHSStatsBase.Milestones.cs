namespace DuridaRuvir;

// The ladder of scores worth reaching: rewards every few points, a special one every larger step,
// and the scores of friends and of the week's best.
public abstract partial class GMHSStatsBase
{
    /// <summary>Ranks of the week's list that become milestones.</summary>
    private static readonly int[] WeeklyRanks = [1, 2, 3, 5, 10, 15, 20, 30, 40, 50];

    private int milestoneEveryN = 5, milestoneSplEveryN = 25;
    private List<Milestone> milestoneRews = [], milestoneRewsSpl = [];
    /// <summary>Highest score first, so that the next one is at the end.</summary>
    private readonly List<Milestone> milestoneStack = [];
    private Milestone? milestoneSplNext;
    private bool bRebuildMilestoneStack;
    /// <summary>
    /// Scores up to which rewards were handed out to be paid. What was never paid is handed out again after the next start.
    /// </summary>
    private int handedTo, specialHandedTo;

    public int GetMilestoneSplEveryN() => milestoneSplEveryN;

    /// <summary>New scores of others arrived: the ladder takes them in at the next check.</summary>
    public void OnScoresFetched() => bRebuildMilestoneStack = true;

    public override void UpdateFromAppSettings(Json jn)
    {
        var own = mode.Setting("Milestones", jn);
        var special = own["SpecialReward"];
        // A spacing of nothing would put every milestone at the same score.
        milestoneEveryN = Math.Max(1, own["EveryN"].AsInt);
        milestoneSplEveryN = Math.Max(1, special["EveryN"].AsInt);
        milestoneRews = ReadAlternatingRewards(own["AlternatingReward"]);
        milestoneRewsSpl = ReadAlternatingRewards(special["AlternatingReward"]);
    }

    private static List<Milestone> ReadAlternatingRewards(Json list)
    {
        var rewards = new List<Milestone>();
        foreach (var entry in list.Items)
        {
            var word = entry[0].AsText;
            if (word is not ("SC" or "HC")) Log.Error("ReadAlternatingRewards, Unknown eMilestoneType: " + word);
            rewards.Add(new Milestone
            {
                type = word == "HC" ? eMilestoneType.Diamionds : eMilestoneType.Coins,
                amount = Math.Max(0, entry[1].AsInt)
            });
        }
        return rewards;
    }

    public void BuildMilestoneStack()
    {
        (handedTo, specialHandedTo) = (innStats.MilestonesPaidTo, innStats.SpecialPaidTo);
        RebuildMilestoneStack();
    }

    private void RebuildMilestoneStack()
    {
        bRebuildMilestoneStack = false;
        milestoneStack.Clear();
        int s = GetCurrStat1();
        if (LeaderboardsService.Get() is { } boards)
        {
            AddFriends(boards.GetFriendsScore(gm), boards.GetFBIDToWeeklyScoreMap(gm), s);
            AddWeek(boards.GetWeeklyTopScores(gm), s);
        }
        milestoneSplNext = null;
        RefillMilestoneStackIfNeeded();
    }

    private void AddFriends(IReadOnlyList<string>? lines, IReadOnlyDictionary<string, string>? weekly, int s)
    {
        foreach (var line in lines ?? [])
        {
            var fields = line.Split(',');
            // A line without a score says nothing worth reaching.
            if (!int.TryParse(fields[0], NumberStyles.Integer, CultureInfo.InvariantCulture, out int f) || f <= s) continue;
            milestoneStack.Add(new Milestone { runs = f, type = eMilestoneType.Friend, friendData = line });
            if (fields.Length < 3 || weekly is null || !weekly.TryGetValue(fields[2], out var text)) continue;
            int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int w);
            if (w != f && w > s) milestoneStack.Add(new Milestone { runs = w, type = eMilestoneType.FriendWeekly, friendData = line });
        }
    }

    private void AddWeek(IReadOnlyList<string>? lines, int s)
    {
        for (int i = 0; lines is not null && i < lines.Count && i < WeeklyRanks[^1]; i++)
            if (WeeklyRanks.Contains(i + 1)
                && int.TryParse(lines[i].Split(',')[0], NumberStyles.Integer, CultureInfo.InvariantCulture, out int r) && r > s)
                milestoneStack.Add(new Milestone { runs = r, type = eMilestoneType.TopWeekly, friendData = lines[i], amount = i + 1 });
    }

    private void RefillMilestoneStackIfNeeded()
    {
        int s = handedTo, n = milestoneEveryN, count = 0, highest = 0;
        foreach (var m in milestoneStack)
            if (m.type is eMilestoneType.Coins or eMilestoneType.Diamionds)
            {
                count++;
                highest = Math.Max(highest, m.runs);
            }
        if (count <= 2 && milestoneRews.Count > 0)
        {
            int start = n + Math.Max(n * (s / n), highest);
            for (int at = start; at <= start + 2 * n; at += n)
                milestoneStack.Add(new Milestone(milestoneRews[at / n % milestoneRews.Count]) { runs = at });
        }
        milestoneStack.Sort(static (a, b) => b.runs.CompareTo(a.runs));
        if (milestoneSplNext is null && milestoneRewsSpl.Count > 0)
        {
            int step = specialHandedTo / milestoneSplEveryN + 1;
            milestoneSplNext = new Milestone(milestoneRewsSpl[(step - 1) % milestoneRewsSpl.Count]) { runs = step * milestoneSplEveryN };
        }
    }

    /// <summary>Something is there to be handed out.</summary>
    public bool HasReachedMilestone => GetCurrStat1() is var s && (milestoneStack.Count > 0 && milestoneStack[^1].runs <= s
        || milestoneSplNext is not null && s >= milestoneSplNext.runs);

    /// <summary>Hands out what the run's score has reached, in rising order.</summary>
    public void ProcessMilestoneReward(List<Milestone> milestonesPoped, out Milestone? milestoneSplReached)
    {
        milestonesPoped.Clear();
        milestoneSplReached = null;
        int s = GetCurrStat1();
        while (milestoneStack.Count > 0 && milestoneStack[^1].runs <= s)
        {
            milestonesPoped.Add(milestoneStack[^1]);
            milestoneStack.RemoveAt(milestoneStack.Count - 1);
        }
        if (milestoneSplNext is not null && s >= milestoneSplNext.runs) (milestoneSplReached, milestoneSplNext) = (milestoneSplNext, null);
        handedTo = specialHandedTo = s;
        if (bRebuildMilestoneStack) RebuildMilestoneStack();
        else RefillMilestoneStackIfNeeded();
    }

    /// <summary>The next three, the special one among them when it is near.</summary>
    public void GetPendingMilestones(List<Milestone> lst)
    {
        lst.Clear();
        int n = Math.Min(milestoneStack.Count, milestoneSplNext is null ? 3 : 2);
        for (int i = 1; i <= n; i++) lst.Add(milestoneStack[^i]);
        if (milestoneSplNext is null) return;
        lst.Add(milestoneSplNext);
        lst.Sort(static (a, b) => a.runs != b.runs ? a.runs.CompareTo(b.runs) : b.amount.CompareTo(a.amount));
    }

    /// <summary>In the same frame as the money, so that both are saved or neither.</summary>
    public void OnMilestonePaid(Milestone m, bool special)
    {
        innStats.OnMilestonePaid(m.runs, special);
        PlayerProgressService.SaveNow();
    }

    /// <summary>A milestone is paid before the next kick: whoever ends his run until then gets it with the end.</summary>
    private void PayWhatIsOwed()
    {
        BuildMilestoneStack();
        List<Milestone> owed = [];
        ProcessMilestoneReward(owed, out var special);
        if (special is not null) owed.Add(special);
        foreach (var m in owed)
            if (m.type is eMilestoneType.Coins or eMilestoneType.Diamionds)
                RewardPayment.Credit(m.type == eMilestoneType.Coins ? eCurrency.SC1 : eCurrency.HC, m.amount, "MilestoneReward", this);
    }

    public void GetFirstMilestoneCoinsDiamonds(out int coins, out int diamonds) => LastOfEach(milestoneRews, out coins, out diamonds);
    public void GetFirstSpecialMilestoneCoinsDiamonds(out int coins, out int diamonds) =>
        LastOfEach(milestoneRewsSpl, out coins, out diamonds);

    private static void LastOfEach(List<Milestone> rewards, out int coins, out int diamonds)
    {
        coins = diamonds = 0;
        foreach (var m in rewards)
            if (m.type == eMilestoneType.Coins) coins = m.amount;
            else diamonds = m.amount;
    }
}
