/*
 * Shows the saving run: the goal cell selector is flipped and the saving hints are attached to the
 * shared display.
 */
namespace DuridaRuvir;

public sealed class GMHUDPenaltySave : GMHUDPenaltyStrSavBase
{
    public override bool IsGoalCellSelectorFlipped() => true;
    protected override GMHintsPenaltyStrSavBase AddHints(Node root) => root.Add<GMHintsPenaltySave>();
    public static Node Layout(Mode mode) => Build<GMContPenaltySave, GMHUDPenaltySave>(mode);
}
