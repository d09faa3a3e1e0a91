namespace DuridaRuvir;

/// <summary>The player's runs as the striker.</summary>
public sealed class UIStatsPenaltyStrike : UIStatsPenaltyRun;
