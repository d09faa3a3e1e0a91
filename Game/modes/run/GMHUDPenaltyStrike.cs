namespace DuridaRuvir;

public sealed class GMHUDPenaltyStrike : GMHUDPenaltyStrSavBase
{
    public override bool IsGoalCellSelectorFlipped() => false;
    public static Node Layout(Mode mode) => Build<GMContPenaltyStrike, GMHUDPenaltyStrike>(mode);
}
