namespace DuridaRuvir;

public sealed class GMHUDPenaltySave : GMHUDPenaltyStrSavBase
{
    public override bool IsGoalCellSelectorFlipped() => true;
    public static Node Layout(Mode mode) => Build<GMContPenaltySave, GMHUDPenaltySave>(mode);
}
