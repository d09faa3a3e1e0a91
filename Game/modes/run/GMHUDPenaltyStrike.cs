namespace DuridaRuvir;

public sealed class GMHUDPenaltyStrike : GMHUDPenaltyStrSavBase
{
    public override bool IsGoalCellSelectorFlipped() => false;
    public static Node Layout<T>(string name) where T : GMContPenaltyStrSavBase, new() => Build<T, GMHUDPenaltyStrike>(name, strikes: true);
}
