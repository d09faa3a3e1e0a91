/*
 * Remembers the milestone it was last given and shows no change for it. The reward routines just
 * wait one frame, so a caller awaiting them goes on.
 */
namespace DuridaRuvir;

/// <summary>A milestone ahead: the score to reach and what it pays.</summary>
public sealed partial class UISaveMeMilestoneRewardItem : Component, IRewardPiece
{
    public Milestone? milestone;
    public static UISaveMeMilestoneRewardItem Build(Node at) => at.Milestone("", "coin", "").Add<UISaveMeMilestoneRewardItem>();
    public void PopulateUI(Milestone m) => milestone = m;
    /// <summary>
    /// The milestone is already set before the wait.
    /// </summary>
    public async Routine corRefreshMilestone(Milestone m) { PopulateUI(m); await Wait.NextFrame; }
    public async Routine corCollectRew(int n, int outOfN, int cap) => await Wait.NextFrame;
    public async Routine corWasteRew(int n) => await Wait.NextFrame;
}
