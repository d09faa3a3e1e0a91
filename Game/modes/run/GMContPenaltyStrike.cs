namespace DuridaRuvir;

/// <summary>The player kicks, the computer keeps goal.</summary>
public sealed class GMContPenaltyStrike : GMContPenaltyStrSavBase
{
    protected override CharacterBase CharacterCPU => Globals.keeper;
}
