/*
 * Shows the striking run: the goal cell selector is not flipped and the striking hints are
 * attached to the shared display.
 */
namespace DuridaRuvir;

public sealed class GMHUDPenaltyStrike : GMHUDPenaltyStrSavBase
{
    public override bool IsGoalCellSelectorFlipped() => false;
    protected override GMHintsPenaltyStrSavBase AddHints(Node root) => root.Add<GMHintsPenaltyStrike>();
    public static Node Layout(Mode mode) => Build<GMContPenaltyStrike, GMHUDPenaltyStrike>(mode);
}
