/*
 * Turns tiers, progress and rewards into what is shown, worked out anew at each call, so nothing
 * needs refreshing after a change.
 */
namespace DuridaRuvir;

// What the player reads: of the tier that waits to be collected, or else of the next one.
public sealed partial class Achievement
{
    private bool IsComplete => currTargetIndx >= Tiers;
    /// <summary>
    /// Stays on the last tier once all are reached: of 3 tiers, index 3 becomes 2. There must be at
    /// least one tier, or this is -1.
    /// </summary>
    private int NextTier => Math.Min(currTargetIndx, Tiers - 1);

    public string GetTitleLoc() => Loc(title);
    public string GetIcon() => icon;
    public int GetProgress() => progress;
    public int GetTotalTargetsAchieved() => currTargetIndx;
    public int GetTargetReward() => rewards[NextTier];
    public float GetTargetProgress() => IsComplete ? 1 : progress / (float)progressTragets[NextTier];

    public string GetDescriptionLoc()
    {
        int tier = GetPendingRewardIndex();
        // The line for a finished achievement appears only after the last reward was collected,
        // since until then tier is 0 or more.
        var done = tier < 0 && IsComplete ? Loc("achAllFinish") + "\n" : "";
        return done + Util.FormatUI(Loc(description), CurrencyBar.Written(progressTragets[tier < 0 ? NextTier : tier]));
    }

    public string TargetProgressText() => Share(Math.Min(progress, progressTragets[NextTier]), progressTragets[NextTier]);
    public string GetPendingRewardProgressText() =>
        GetPendingRewardIndex() is >= 0 and var i ? Share(progressTragets[i], progressTragets[i]) : "";
    private static string Share(int part, int whole) => $"{CurrencyBar.Written(part)} / {CurrencyBar.Written(whole)}";
}
