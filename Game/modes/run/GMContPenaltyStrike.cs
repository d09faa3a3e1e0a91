namespace DuridaRuvir;

/// <summary>The player kicks, the computer keeps goal.</summary>
public abstract class GMContPenaltyStrike : GMContPenaltyStrSavBase
{
    public override bool IsPlayerStriking() => true;
    protected override CharacterBase CharacterCPU => Globals.keeper;
}
