namespace DuridaRuvir;

public abstract partial class GMHUDPenaltyStrSavBase
{
    protected override void LayOutHelp(Node at, bool strikes)
    {
        CSHButton.Build(at, lblGoals.Node.Parent!.Parent!, 110, 106, "Score", "cshScore", "Help/score");
        CSHButton.Build(at, lblLevel.Node.Parent!, 43, 66, "Speed", "cshSpeed", "Help/speed");
        CSHButton.Build(at, milestoneItems[0].Node.Parent!, 122, 98, "Rewards ahead", "cshRewards", "Help/rewards");
        base.LayOutHelp(at, strikes);
    }
}
