namespace DuridaRuvir;

/// <summary>The computer kicks, the player keeps goal.</summary>
public sealed class GMContPenaltySave : GMContPenaltyStrSavBase
{
    protected override CharacterBase CharacterCPU => Globals.striker;
}
