namespace DuridaRuvir;

public sealed class GMHUDPenaltySave : GMHUDPenaltyStrSavBase
{
    public override bool IsGoalCellSelectorFlipped() => true;
    public static Node Layout<T>(string name) where T : GMContPenaltyStrSavBase, new() => Build<T, GMHUDPenaltySave>(name, strikes: false);
}
