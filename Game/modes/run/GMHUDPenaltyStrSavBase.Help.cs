/*
 * Marks score, speed and milestone strip as help topics; LayOutRun must have made their nodes
 * before this runs.
 */
namespace DuridaRuvir;

public abstract partial class GMHUDPenaltyStrSavBase
{
    protected override void LayOutHelp(Node at, bool strikes)
    {
        HelpTopic.Score.Mark(at, lblGoals.Node.Parent!.Parent!, 110, 106);
        HelpTopic.Speed.Mark(at, lblLevel.Node.Parent!, 43, 66);
        HelpTopic.Rewards.Mark(at, milestoneItems[0].Node.Parent!, 122, 98);
        base.LayOutHelp(at, strikes);
    }
}
