namespace DuridaRuvir;

/// <summary>Something worth reaching, in a few tiers, each with a star and a reward in diamonds.</summary>
public sealed partial class Achievement
{
    public GMAchievements gmAchvs = null!;
    public string title = "", description = "";
    public string icon { get; set { field = value; IconPath = "icon/" + value; } } = "";
    /// <summary>As it is drawn.</summary>
    public string IconPath { get; private set; } = "";
    /// <summary>The progress that each tier takes, rising, and the diamonds it pays.</summary>
    public IReadOnlyList<int> progressTragets = [], rewards = [];
    /// <summary>Of each tier 1 when its reward was collected.</summary>
    public readonly List<int> rewardsClaimed = [];
    /// <summary>So many tiers may be collected: what was reached once stays so, also when the kick was taken back.</summary>
    public int rewardsUnlocked;
    public int progress, currTargetIndx;

    /// <summary>Of lists of unequal length the shorter one counts.</summary>
    public int Tiers => Math.Min(progressTragets.Count, rewards.Count);
    private bool IsClaimed(int tier) => tier < rewardsClaimed.Count && rewardsClaimed[tier] != 0;

    /// <summary>False, and nothing changes, for tiers that do not rise or that take something away.</summary>
    public bool SetTiers(IReadOnlyList<int> targets, IReadOnlyList<int> pays)
    {
        int n = Math.Min(targets.Count, pays.Count);
        for (int i = 0; i < n; i++)
            if (targets[i] <= (i == 0 ? 0 : targets[i - 1]) || pays[i] < 0) return false;
        if (n == 0) return false;
        (progressTragets, rewards) = (targets, pays);
        Recount();
        return true;
    }

    // ---- progress

    /// <summary>Whether it reaches a tier for the first time.</summary>
    public bool UpdateProgress(int value)
    {
        progress = value;
        currTargetIndx = 0;
        while (currTargetIndx < Tiers && progress >= progressTragets[currTargetIndx]) currTargetIndx++;
        if (currTargetIndx <= rewardsUnlocked) return false;
        rewardsUnlocked = currTargetIndx;
        return true;
    }

    private void Recount()
    {
        rewardsUnlocked = 0;
        UpdateProgress(progress);
    }

    // ---- rewards, the lowest tier first

    /// <summary>The lowest tier that waits to be collected, or -1.</summary>
    public int GetPendingRewardIndex()
    {
        for (int i = 0; i < Math.Min(rewardsUnlocked, Tiers); i++)
            if (!IsClaimed(i)) return i;
        return -1;
    }

    public bool IsRewardClaimPending() => GetPendingRewardIndex() >= 0;
    public int GetPendingReward() => GetPendingRewardIndex() is >= 0 and var i ? rewards[i] : 0;

    public int GetTotalRewardsPendingClaim()
    {
        int n = 0;
        for (int i = 0; i < Math.Min(rewardsUnlocked, Tiers); i++)
            if (!IsClaimed(i)) n++;
        return n;
    }

    /// <summary>Pays the lowest tier that waits; false when none does.</summary>
    public bool OnRewardClaimed()
    {
        int tier = GetPendingRewardIndex();
        if (tier < 0) return false;
        while (rewardsClaimed.Count <= tier) rewardsClaimed.Add(0);
        rewardsClaimed[tier] = 1;
        CommodityService.CreditHC(rewards[tier], "AchievementRewardClaim");
        return true;
    }

    // ---- keeping

    public void Clear() => Keep(Ledger.Empty);

    public void Keep(Ledger l)
    {
        int kept = rewardsUnlocked > currTargetIndx ? Math.Max(progress, progressTragets[rewardsUnlocked - 1]) : progress;
        l.Keep("Progress", ref kept);
        if (!l.Reads)
        {
            while (rewardsClaimed.Count < Tiers) rewardsClaimed.Add(0);
            l.Keep("RewardsClaimed", rewardsClaimed);
            return;
        }
        rewardsClaimed.Clear();
        // One that cannot be read was collected: nothing is paid twice.
        foreach (var flag in l.Node["RewardsClaimed"].AsText.Split(',', StringSplitOptions.RemoveEmptyEntries
            | StringSplitOptions.TrimEntries)) rewardsClaimed.Add(flag == "0" ? 0 : 1);
        progress = kept;
        Recount();
    }
}
