namespace DuridaRuvir;

/// <summary>So many points, and what they open.</summary>
public sealed record APMysteryBoxMilestone(int nPts, IReadOnlyList<MysteryBoxReward> rewards);

/// <summary>
/// A box that fills with kicks. Full, it waits until the player opens it; then it goes on with its next milestone from nothing, and after
/// the last one again and again with those that the settings repeat.
/// </summary>
public sealed class MysteryBox(string name)
{
    private List<APMysteryBoxMilestone> milestones = [];
    private int iCurrMilestone, ptsProgress, iMilestoneAfterLast;

    /// <summary>What its rewards are booked under.</summary>
    public string Name => name;
    /// <summary>Without milestones there is no box.</summary>
    public bool IsThere => milestones.Count > 0;

    /// <summary>Settings may have taken away the milestone it had come to: then it is at the last.</summary>
    public int GetCurrMilestoneIndx() => Math.Clamp(iCurrMilestone, 0, Math.Max(0, milestones.Count - 1));

    private int PtsMax => IsThere ? milestones[GetCurrMilestoneIndx()].nPts : 0;
    public IReadOnlyList<MysteryBoxReward> GetCurrMilestoneReward() => IsThere ? milestones[GetCurrMilestoneIndx()].rewards : [];
    public int GetPtsNeeded() => Math.Max(0, PtsMax - ptsProgress);
    public bool IsRewardReady() => IsThere && GetPtsNeeded() == 0;

    public float GetProgressF(out int pts, out int ptsMax)
    {
        (pts, ptsMax) = (ptsProgress, PtsMax);
        return ptsMax > 0 ? (float)pts / ptsMax : 0;
    }

    /// <summary>A full box takes no more.</summary>
    public void Progress(int pts)
    {
        if (GetPtsNeeded() > 0) ptsProgress += pts;
    }

    public void OnRewardCollected()
    {
        int next = GetCurrMilestoneIndx() + 1;
        (iCurrMilestone, ptsProgress) = (next < milestones.Count ? next : iMilestoneAfterLast, 0);
        iCurrMilestone = GetCurrMilestoneIndx();
    }

    public void Keep(Ledger l)
    {
        l.Keep("iCurrMilestone", ref iCurrMilestone);
        l.Keep("ptsProgress", ref ptsProgress);
    }

    // ---- settings

    /// <summary>What the player has gathered stays.</summary>
    public void UpdateAppSettings(Json jn)
    {
        iMilestoneAfterLast = jn["iMilestoneAfterLast"].AsInt;
        milestones = [];
        foreach (var text in jn["Milestones"].Items)
            if (Parse(text.AsText) is { } milestone) milestones.Add(milestone);
            else UtilExt.GA_LogExceptionFormat("{0}: a milestone that cannot be read: {1}", false, name, text.AsText);
    }

    /// <summary>"15,1:4,9:50-24": points, then each reward with its number, amount and, for an offer, hours.</summary>
    public static APMysteryBoxMilestone? Parse(string text)
    {
        var fields = text.Split(',');
        if (!Util.TryParseInt(fields[0], out int pts) || pts <= 0) return null;
        var rewards = new List<MysteryBoxReward>();
        foreach (var field in fields.Skip(1))
        {
            if (ParseReward(field) is not { } reward) return null;
            if (reward.val > 0) rewards.Add(reward);
        }
        return rewards.Count > 0 ? new(pts, rewards) : null;
    }

    private static MysteryBoxReward? ParseReward(string text)
    {
        if (text.Split(':') is not [var type, var amount]) return null;
        int dash = amount.LastIndexOf('-');
        var (first, second) = dash > 0 ? (amount[..dash], amount[(dash + 1)..]) : (amount, "0");
        return Util.TryParseInt(type, out int number) && Enum.IsDefined((eMysteryBoxRewardType)number)
            && Util.TryParseFloat(first, out float val) && Util.TryParseFloat(second, out float val2)
            ? new((eMysteryBoxRewardType)number, val, val2) : null;
    }
}
