namespace DuridaRuvir;

// The computer bowls: it chooses the whole ball and then presses what a player would.
public sealed partial class BowlingController
{
    public bool bMakeHSModeBattingEasy, bAITightenFielding, bAITightenBowling;

    public void AutoSelectPitchCoords() { }
    public void AutoPitchCell() { }
    public void AutoSwingDirSelect() { }
    public void AutoSwingAmountSelect() { }
    public void AutoSpeedSelect() { }
    public void AutoPowerupSelect() { }
    public bool AITightenFielding() => bAITightenFielding;
}
