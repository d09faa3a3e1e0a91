namespace DuridaRuvir;

/// <summary>Something worth reaching, in one or more tiers, each with a reward in diamonds.</summary>
public sealed partial class Achievement
{
    public string title = "", description = "", icon = "";
    public List<int> progressTragets = [], rewards = [], rewardsClaimed = [], rewardsUnlocked = [];
    public int progress, currTargetIndx;
}
